/*
 * Builds log lines and keeps them in two strings: gameLog while the main timeline stands on the
 * game's frame, bootLog at other times. Log adds the optional details, stores the line if the
 * version or setting asks for it, and refreshes the panel "txtLog" if that is open. A log left on
 * the main timeline by a loader is taken over when the panel is toggled.
 */
#include "engine/debug/DebugLog.h"

#include <charconv>
#include <ctime>

#include "engine/flow/Friend.h"
#include "engine/loop/Clock.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr int gameFrame = 7;  // of the main timeline
constexpr size_t longestGameLog = 30000;

bool inGame() { return Main::Root && Main::Root->frame() == gameFrame; }

std::string frameInfo() {
    // Without appendFrameInfo a running flow gives its own count, such as "( PF=12)". In the other
    // case the bracket starts with the whole milliseconds since monitoring began, if it is on.
    if (!DebugLog::appendFrameInfo && Engine::curFlowFriend)
        return "( PF=" + std::to_string(Engine::curFlowFriend->PassedFrames) + ")";
    std::string info = "(";
    if (DebugLog::timeMonitoring())
        info += stage::numberText(double(int64_t(secondsNow() * 1000 - DebugLog::monitorStartMs)));
    return info + " ENTERFRAME=" + std::to_string(Engine::NewVersion) + ")";
}

std::string dateText() {
    const std::time_t now = std::time_t(secondsNow());
    char text[64];
    const size_t length = std::strftime(text, sizeof text, "%a %b %e %H:%M:%S %Y", std::localtime(&now));
    return {text, length};
}

void keepTheEnd(std::string& log) {
    if (log.size() <= longestGameLog + 1) return;
    // At 30010 bytes the cut starts at 10 and leaves the last 30000. It moves on past UTF-8
    // continuation bytes, so slightly less may remain.
    size_t cut = log.size() - longestGameLog;
    while (cut < log.size() && (log[cut] & 0xc0) == 0x80) ++cut;  // never within a letter
    log.erase(0, cut);
}

void showInPanel(Clip& panel, std::string_view text) {
    panel.setText(text);
    panel.scrollToEnd();
}

std::string unescape(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        int code = 0;
        const char* digits = text.data() + i + 1;
        // Needs a percent sign and two hex digits after it: "a%20b" becomes "a b", while "%4" at
        // the end and "%4g" stay as they are. The length is tested first, so that from_chars never
        // reads past the text.
        const bool escaped = text[i] == '%' && text.size() - i > 2 &&
                             std::from_chars(digits, digits + 2, code, 16).ptr == digits + 2;
        plain += escaped ? char(code) : text[i];
        if (escaped) i += 2;
    }
    return plain;
}

// Whoever has loaded the movie may have left his own log on it.
void takeLoaderLog() {
    constexpr std::string_view name = "LoaderLog";
    const std::string log = Main::Root ? Main::Root->get(name).text() : "";
    if (log.empty()) return;
    // The loader's lines are older, so they go in front, closed by a dashed line. Emptying the
    // variable afterwards keeps the next toggle from adding them again.
    DebugLog::gameLog = unescape(log) + "\n" + std::string(37, '-') + "\n" + DebugLog::gameLog;
    Main::Root->set(name, "");
}

}  // namespace

void DebugLog::Log(std::string_view message, bool addDate, bool skipSame, std::string_view file,
                   int lineNumber) {
    // skipSame compares the bare message, before frame, date or place are added, and only with the
    // last one logged; A, B, A gives three lines.
    if (!Main::logEnabled || (skipSame && message == lastMessage)) return;
    lastMessage = message;

    std::string line(message);
    if (inGame()) line += frameInfo();
    if (addDate) line += dateText();
    if (appendStackLocation)
        line +=
            " ....[" + std::string(file.substr(file.rfind('/') + 1)) + ":" + std::to_string(lineNumber) + "]";
    line += Engine::CRLF;
    if (Main::TestVersion || Main::SaveLogEnabled) {
        (inGame() ? gameLog : bootLog) += line;
        // Only gameLog is shortened, even when the line has just gone to bootLog.
        keepTheEnd(gameLog);
    }
    Clip* panel = Main::child("txtLog");
    if (panel && panel->visible()) showInPanel(*panel, bothLogs());
}

std::string DebugLog::bothLogs() { return bootLog + std::string(Engine::CRLF) + gameLog; }

void DebugLog::toggleLogPanel() {
    takeLoaderLog();
    Clip* panel = Main::child("txtLog");
    if (!panel) return;
    const bool show = !panel->visible();
    panel->setVisible(show);
    if (!show) return panel->setText("");
    panel->setPosition(10, 30);
    showInPanel(*panel, gameLog);
    panel->selectText();
    Main::_stage->setFocus(panel);
}

bool DebugLog::timeMonitoring() { return monitorStartMs >= 0; }

void DebugLog::setTimeMonitoring(bool on) {
    // Any negative start means that monitoring is off, which is what timeMonitoring tests. The
    // start is set before the two messages, so the time already runs for them.
    monitorStartMs = on ? secondsNow() * 1000 : -1;
    if (!on) return;
    Main::Log("Empieza monitoreo por tiempo");
    Main::Log("Se inicio el monitoreo de tiempo");
}
