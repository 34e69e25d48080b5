/*
 * Resolves the SVG settings of an element into the fill and stroke of a path. Classes and
 * gradients are gathered first through readStyle and addGradient; apply then adds an element's own
 * settings to a Look, and paint turns that Look into the paints of a path. The path needs its
 * outline before paint, because gradients may be measured against its box. Problems come back as
 * text, and an empty string means success.
 */
#include "tools/movie/SvgPaint.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <numbers>

#include "tools/movie/SvgPath.h"

namespace movie {

using stage::Matrix;
using stage::Paint;
using stage::Path;

namespace {

// Only these settings are stored in a Look. Opacity is missing because it multiplies from element
// to element instead of being replaced.
constexpr std::array inherited{"fill",           "fill-opacity", "fill-rule",      "stroke",
                               "stroke-opacity", "stroke-width", "stroke-linecap", "stroke-linejoin"};

std::string_view trim(std::string_view text) {
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.front()))) text.remove_prefix(1);
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.remove_suffix(1);
    return text;
}

using Settings = std::vector<std::pair<std::string, std::string>>;

// Splits at semicolons, then at the first colon of each piece. Pieces without a colon are dropped,
// so a trailing or doubled semicolon does no harm.
Settings readSettings(std::string_view css) {
    Settings settings;
    while (!css.empty()) {
        const size_t end = std::min(css.find(';'), css.size());
        const std::string_view one = css.substr(0, end);
        css.remove_prefix(std::min(end + 1, css.size()));
        const size_t colon = one.find(':');
        if (colon != one.npos) settings.emplace_back(trim(one.substr(0, colon)), trim(one.substr(colon + 1)));
    }
    return settings;
}

// "50%" gives 0.5 and "3px" gives 3. Text that doesn't hold exactly one number gives `otherwise`,
// without a message.
double number(std::string_view text, double otherwise) {
    std::vector<double> numbers;
    if (!text.empty() && text.back() == '%')
        return readNumbers(text.substr(0, text.size() - 1), numbers) && numbers.size() == 1 ? numbers[0] / 100
                                                                                            : otherwise;
    if (text.ends_with("px")) text.remove_suffix(2);
    return readNumbers(text, numbers) && numbers.size() == 1 ? numbers[0] : otherwise;
}

// The result points into the Look or is `otherwise` itself, so it must not outlive either of them.
std::string_view valueOf(const Look& look, std::string_view key, std::string_view otherwise) {
    const auto found = look.values.find(key);
    return found == look.values.end() ? otherwise : std::string_view(found->second);
}

stage::Colour fade(stage::Colour colour, double opacity) {
    const double alpha = (colour & 0xff) * std::clamp(opacity, 0.0, 1.0);
    return (colour & 0xffffff00u) | uint32_t(std::lround(alpha));
}

// Settings that change the picture in a way that the movie can't keep.
bool refused(std::string_view key, std::string_view value) {
    // These values switch a setting off, so an element may carry them.
    if (value == "none" || value == "normal") return false;
    for (const char* word : {"filter", "clip-path", "mask", "mix-blend-mode", "stroke-dasharray",
                             "marker-start", "marker-mid", "marker-end", "marker"})
        if (key == word) return true;
    return false;
}

}  // namespace

// These classes exist before any style is read. As apply goes through the rules in order, a later
// rule of the same name overrides them setting by setting.
SvgPaint::SvgPaint() {
    readStyle(
        ".o{stroke:#190f2b;stroke-width:3;stroke-linejoin:round;stroke-linecap:round}"
        ".t{stroke:#190f2b;stroke-width:2;stroke-linejoin:round;stroke-linecap:round}"
        ".n{fill:none}");
}

// Stops at the first rule it can't read and reports it; the rules before that one stay in force.
std::string SvgPaint::readStyle(std::string_view css) {
    for (;;) {
        css = trim(css);
        if (css.starts_with("/*")) {
            css.remove_prefix(std::min(css.find("*/", 2), css.size() - 2) + 2);
            continue;
        }
        if (css.empty()) return {};
        const size_t open = css.find('{'), close = css.find('}');
        if (open == css.npos || close == css.npos || close < open) return "style: a rule is not closed";
        std::string_view names = css.substr(0, open);
        const Settings settings = readSettings(css.substr(open + 1, close - open - 1));
        while (!names.empty()) {
            const size_t comma = std::min(names.find(','), names.size());
            const std::string_view name = trim(names.substr(0, comma));
            names.remove_prefix(std::min(comma + 1, names.size()));
            // Matching is by a single class name only, so selectors with descendants, ids, states
            // or attributes are turned down here instead of being misread.
            if (name.size() < 2 || name[0] != '.' || name.find_first_of(" .#>:[", 1) != name.npos)
                return "style: only simple rules like \".name{…}\", not \"" + std::string(name) + "\"";
            // A list such as ".a,.b{…}" becomes one rule for each name, each with its own copy of
            // the settings.
            rules_.push_back({std::string(name.substr(1)), settings});
        }
        css.remove_prefix(close + 1);
    }
}

// The node is only a handle, so the pugixml document must stay alive while paths are painted.
// References between gradients are followed at that time, so they may be added in any order.
void SvgPaint::addGradient(pugi::xml_node node) { gradients_.emplace(node.attribute("id").value(), node); }

// Later settings win: first the attributes, then the classes, then the style attribute. With
// fill="white", a class that says fill:none and style="fill:black", the fill is black. After a
// problem the remaining settings are still applied, and the last problem is the one returned.
std::string SvgPaint::apply(pugi::xml_node node, Look& look) const {
    std::string wrong;
    double opacity = 1;
    auto set = [&](std::string_view key, std::string_view value) {
        // Nothing is stored, so the value already in the Look stays.
        if (value == "inherit") return;
        if (key == "opacity") opacity = number(value, 1);
        if (refused(key, value)) wrong = std::string(key) + " can't be used";
        if (std::find(inherited.begin(), inherited.end(), key) != inherited.end())
            look.values[std::string(key)] = value;
        // Hiding is expressed as opacity 0, for which paintOf gives neither fill nor stroke.
        if ((key == "display" && value == "none") || (key == "visibility" && value == "hidden")) opacity = 0;
    };
    for (pugi::xml_attribute a : node.attributes()) set(a.name(), a.value());
    // The spaces at both ends let the search below match whole names: " n " isn't found in " no ".
    const std::string classes = std::string(" ") + node.attribute("class").value() + " ";
    for (std::string_view rest = trim(classes); !rest.empty();) {
        const size_t end = std::min(rest.find(' '), rest.size());
        const std::string_view name = rest.substr(0, end);
        rest = trim(rest.substr(end));
        if (std::none_of(rules_.begin(), rules_.end(), [&](const Rule& r) { return r.name == name; }))
            wrong = "there is no class \"" + std::string(name) + "\"";
    }
    // The order of the rules decides which one wins, not the order of names in the class
    // attribute.
    for (const Rule& rule : rules_)
        if (classes.find(" " + rule.name + " ") != classes.npos)
            for (const auto& [key, value] : rule.settings) set(key, value);
    for (const auto& [key, value] : readSettings(node.attribute("style").value())) set(key, value);
    // An element at 0.5 inside a group at 0.5 ends at 0.25.
    look.opacity *= opacity;
    return wrong;
}

// Expects a path whose paints are still None, because paintOf leaves a paint untouched when there
// is nothing to draw.
std::string SvgPaint::paint(const Look& look, Path& path) const {
    std::string wrong = paintOf(look, "fill", path, path.fill);
    const double width = number(valueOf(look, "stroke-width", "1"), 1);
    // The stroke is worked out even if the fill failed, but the fill's message takes precedence.
    if (width > 0)
        if (const std::string also = paintOf(look, "stroke", path, path.stroke); wrong.empty()) wrong = also;
    // Depends on the stroke's paint being settled above: a path without one gets width 0, whatever
    // the settings say.
    path.strokeWidth = path.stroke.kind == Paint::Kind::None ? 0 : float(width);
    const std::string_view cap = valueOf(look, "stroke-linecap", "butt");
    path.cap = cap == "round" ? Path::Cap::Round : cap == "square" ? Path::Cap::Square : Path::Cap::Butt;
    const std::string_view join = valueOf(look, "stroke-linejoin", "miter");
    path.join = join == "round" ? Path::Join::Round : join == "bevel" ? Path::Join::Bevel : Path::Join::Miter;
    path.evenOdd = valueOf(look, "fill-rule", "nonzero") == "evenodd";
    return wrong;
}

std::string SvgPaint::paintOf(const Look& look, std::string_view which, const Path& path,
                              Paint& paint) const {
    // Without a setting, a fill is black and a stroke is absent, as SVG has it.
    const std::string_view value = valueOf(look, which, which == "fill" ? "#000000" : "none");
    const double opacity = look.opacity * number(valueOf(look, std::string(which) + "-opacity", "1"), 1);
    // Returns before the value is read, so a bad colour on something invisible isn't reported.
    if (value == "none" || value == "transparent" || opacity <= 0) return {};
    if (value.starts_with("url(#")) {
        // For "url(#sky)" the bracket is at 8, so three characters from 5 give "sky".
        const size_t end = value.find(')');
        return gradient(value.substr(5, end == value.npos ? end : end - 5), opacity, path, paint);
    }
    const std::string wrong = readColour(value, paint.colour);
    paint.colour = fade(paint.colour, opacity);
    if (wrong.empty()) paint.kind = Paint::Kind::Solid;
    return wrong;
}

std::string SvgPaint::gradient(std::string_view id, double opacity, const Path& path, Paint& paint) const {
    // Editors keep stops and places in different elements that refer to each other.
    std::vector<pugi::xml_node> chain;
    for (std::string next(id); !next.empty();) {
        const auto found = gradients_.find(next);
        // The limit ends references that run in a circle: a chain may have nine elements, and a
        // tenth is refused.
        if (found == gradients_.end() || chain.size() > 8) return "there is no gradient \"" + next + "\"";
        chain.push_back(found->second);
        const pugi::xml_attribute href = found->second.attribute("href")
                                             ? found->second.attribute("href")
                                             : found->second.attribute("xlink:href");
        // Only references within the document are followed. A missing attribute has an empty
        // value, which ends the chain.
        next = href.value()[0] == '#' ? href.value() + 1 : "";
    }
    // The nearest element of the chain that has the attribute wins, so a gradient's own settings
    // beat those it refers to.
    auto setting = [&](const char* name, const char* otherwise) {
        for (pugi::xml_node node : chain)
            if (node.attribute(name)) return node.attribute(name).value();
        return otherwise;
    };
    // The first element alone decides the kind; those it refers to only lend settings and stops.
    const bool linear = std::string_view(chain[0].name()) == "linearGradient";
    Matrix box;
    if (std::strcmp(setting("gradientUnits", "objectBoundingBox"), "userSpaceOnUse") != 0) {
        const stage::Rect r = outlineBox(path);
        // Places are fractions of the path's box: with x 20 and width 100, "50%" lands on 70. In
        // userSpaceOnUse the box stays the identity.
        box = {r.width, 0, 0, r.height, r.x, r.y};
    }
    Matrix own;
    if (std::string wrong = readTransform(setting("gradientTransform", ""), own); !wrong.empty())
        return wrong;
    auto at = [&](const char* name, const char* otherwise) { return number(setting(name, otherwise), 0); };
    Matrix unit;
    if (linear) {
        const double x = at("x1", "0"), y = at("y1", "0"), dx = at("x2", "100%") - x, dy = at("y2", "0") - y;
        // Sends (0, 0) to the start and (1, 0) to the end of the gradient. The second axis is the
        // first one turned by a right angle and equally long, so the colour bands stand square to
        // the line.
        unit = {dx, dy, -dy, dx, x, y};
    } else {
        const double r = at("r", "50%"), x = at("cx", "50%"), y = at("cy", "50%");
        // A missing fx or fy falls back to the centre and differs by 0. Otherwise one per cent of
        // the radius is tolerated: 0.005 for a radius of 0.5.
        if (std::abs(number(setting("fx", ""), x) - x) + std::abs(number(setting("fy", ""), y) - y) >
            r * 0.01)
            return "a radial gradient's focus must be its centre";
        unit = {r, 0, 0, r, x, y};
    }
    if (std::strcmp(setting("spreadMethod", "pad"), "pad") != 0) return "a gradient can't repeat";
    paint.kind = linear ? Paint::Kind::Linear : Paint::Kind::Radial;
    // Read from the right: the unit gradient is placed, then transformed by its own setting, and
    // only then stretched to the box.
    paint.gradient = box * own * unit;
    for (pugi::xml_node node : chain) {
        for (pugi::xml_node stop : node.children("stop")) {
            std::string colour = "#000000", stopOpacity = "1";
            auto set = [&](std::string_view key, const std::string& value) {
                if (key == "stop-color") colour = value;
                if (key == "stop-opacity") stopOpacity = value;
            };
            for (pugi::xml_attribute a : stop.attributes()) set(a.name(), a.value());
            for (const auto& [key, value] : readSettings(stop.attribute("style").value())) set(key, value);
            Paint::Stop s{float(number(stop.attribute("offset").value(), 0)), 0};
            if (std::string wrong = readColour(colour, s.colour); !wrong.empty()) return wrong;
            // The opacity of the shape goes into each stop, on top of the stop's own.
            s.colour = fade(s.colour, opacity * number(stopOpacity, 1));
            // Offsets may not run backwards: 0.6 followed by 0.4 becomes 0.6 and 0.6, a hard edge.
            if (!paint.stops.empty()) s.offset = std::max(s.offset, paint.stops.back().offset);
            paint.stops.push_back(s);
        }
        // Stops come from the first element that has any and are never mixed with those further
        // along the chain.
        if (!paint.stops.empty()) return {};
    }
    // The kind was set before the stops were looked for, so it is taken back here.
    paint.kind = Paint::Kind::None;
    return "gradient \"" + std::string(id) + "\" has no stops";
}

// Each step is multiplied on the right, so the last one written acts first: "translate(10)
// scale(2)" takes x = 3 to 6 and then to 16. On failure the matrix holds the steps read so far.
std::string readTransform(std::string_view text, Matrix& matrix) {
    matrix = {};
    for (text = trim(text); !text.empty();) {
        const size_t open = text.find('('), close = text.find(')');
        std::vector<double> n;
        if (open == text.npos || close == text.npos || close < open ||
            !readNumbers(text.substr(open + 1, close - open - 1), n))
            return "transform: \"" + std::string(text) + "\" can't be read";
        const std::string_view kind = trim(text.substr(0, open));
        const double turn = n.empty() ? 0 : n[0] * std::numbers::pi / 180;
        if (kind == "translate" && (n.size() == 1 || n.size() == 2)) {
            matrix = matrix * Matrix{1, 0, 0, 1, n[0], n.size() > 1 ? n[1] : 0};
        } else if (kind == "scale" && (n.size() == 1 || n.size() == 2)) {
            // With one number, back() is that same number, so both axes scale alike.
            matrix = matrix * Matrix{n[0], 0, 0, n.back(), 0, 0};
        } else if (kind == "rotate" && (n.size() == 1 || n.size() == 3)) {
            const Matrix spin{std::cos(turn), std::sin(turn), -std::sin(turn), std::cos(turn), 0, 0};
            const double x = n.size() == 3 ? n[1] : 0, y = n.size() == 3 ? n[2] : 0;
            // Turns about the given point: it is moved to the origin, turned and moved back.
            // Without a point this is the origin itself.
            matrix = matrix * Matrix{1, 0, 0, 1, x, y} * spin * Matrix{1, 0, 0, 1, -x, -y};
        } else if (kind == "skewX" && n.size() == 1) {
            matrix = matrix * Matrix{1, 0, std::tan(turn), 1, 0, 0};
        } else if (kind == "skewY" && n.size() == 1) {
            matrix = matrix * Matrix{1, std::tan(turn), 0, 1, 0, 0};
        } else if (kind == "matrix" && n.size() == 6) {
            matrix = matrix * Matrix{n[0], n[1], n[2], n[3], n[4], n[5]};
        } else {
            return "transform: \"" + std::string(text.substr(0, close + 1)) + "\" can't be read";
        }
        text.remove_prefix(close + 1);
        while (!text.empty() && (std::isspace(static_cast<unsigned char>(text[0])) || text[0] == ','))
            text.remove_prefix(1);
    }
    return {};
}

// Gives red, green, blue and alpha from the highest byte to the lowest. "#1af" doubles to 11aaff
// and gets ff for full opacity. Other colour names than the two here are an error, and the colour
// is then left as it was.
std::string readColour(std::string_view text, stage::Colour& colour) {
    static const std::map<std::string_view, std::string_view> words{{"white", "#ffffff"},
                                                                    {"black", "#000000"}};
    if (const auto word = words.find(text); word != words.end()) text = word->second;
    const bool hex = text.size() > 1 && text[0] == '#' &&
                     std::all_of(text.begin() + 1, text.end(),
                                 [](char c) { return std::isxdigit(static_cast<unsigned char>(c)); });
    std::string digits(hex ? text.substr(1) : "");
    if (digits.size() == 3 || digits.size() == 4) {
        std::string twice;
        for (char c : digits) twice += {c, c};
        digits = twice;
    }
    if (digits.size() == 6) digits += "ff";
    if (digits.size() != 8) return "colour \"" + std::string(text) + "\" is not like #190f2b";
    colour = uint32_t(std::strtoul(digits.c_str(), nullptr, 16));
    return {};
}

}  // namespace movie
