/*
 * Collects digits in the keypad's text field, which is itself the store of what has been typed.
 * Accepting copies the field to the engine's variable and ends the task; clearing empties it.
 * firstFrame wires the buttons once, while Init makes the keypad ready for each showing.
 */
#include "clips/Keypad.h"

#include "clips/Buttons.h"
#include "clips/LanguageFrame.h"
#include "engine/flow/Task.h"
#include "engine/sound/Effects.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr std::string_view codeVariable = "CLAVE_INGRESADA";
constexpr int usualCodeLength = 4;

std::string typed(const Clip& keypad) {
    const Clip* display = keypad.child("txtCodigo");
    return display ? display->text() : "";
}

void display(const Clip& keypad, std::string_view digits) {
    if (Clip* field = keypad.child("txtCodigo")) field->setText(digits);
}

void appendDigit(const Clip& keypad, char digit) {
    Effects::play("tecla");
    const std::string digits = typed(keypad);
    // With a length of 4, a digit is added while the field holds up to 3; a fifth press is heard
    // but adds nothing.
    if (double(digits.size()) < keypad.get("maxCodeLength").number()) display(keypad, digits + digit);
}

void onAcceptClick(const Clip& keypad) {
    Effects::play("tecla");
    Engine::CodigoIngresado = typed(keypad);
    // Written before Finish, so that the code is in place when the flow goes on.
    Engine::SetDynVar(codeVariable, Engine::CodigoIngresado);
    if (Task* task = taskOf(&keypad)) task->Finish();
}

void wireDigitButtons(Clip& keypad) {
    for (char digit = '0'; digit <= '9'; ++digit) {
        Clip* sign = keypad.child(std::string("mcNum") + digit);
        if (Clip* text = childOf(sign, "txtNum")) text->setText(std::string(1, digit));
        letMouseThrough(sign);
        onClick(keypad.child(std::string("btnNum") + digit),
                [&keypad, digit] { appendDigit(keypad, digit); });
    }
}

}  // namespace

void Keypad::firstFrame(Clip& keypad) {
    keypad.set("maxCodeLength", usualCodeLength);
    display(keypad, "");
    wireDigitButtons(keypad);
    onClick(keypad.child("btnAceptarTablero"), [&keypad] { onAcceptClick(keypad); });
    onClick(keypad.child("btnLimpiarTablero"), [&keypad] { display(keypad, ""); });
    for (const std::string_view name : {"txtnum10", "txtnum11", "txtCodigo"})
        letMouseThrough(keypad.child(name));
    writeText(keypad.child("txtnum10"), "keypad.clear", Main::Language);
    writeText(keypad.child("txtnum11"), "keypad.accept", Main::Language);
    closeEndsTask(keypad);
    offer(keypad, "Init", Init);
}

void Keypad::Init(Clip& keypad, const Value&) {
    display(keypad, "");
    const Task* task = taskOf(&keypad);
    // A task that names no length leaves the last one in force, be it the usual 4 or one set by an
    // earlier task.
    if (task && task->ScreenParam.isSet()) keypad.set("maxCodeLength", task->ScreenParam.number());
    // Wipes the code accepted last time, so that closing the keypad without accepting leaves no
    // old answer to be compared.
    Engine::SetDynVar(codeVariable, "UNDEFINED");
}
