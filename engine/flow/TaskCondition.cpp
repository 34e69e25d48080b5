/*
 * Chooses which branch of a conditional task to start, and tests lists of flags for the engine.
 * Branches are tried in order, and evaluate() runs a ConditionTest for each term until one fails.
 * A failure with a missing zone stops all tasks; an ordinary one moves on to the next branch.
 */
#include "engine/flow/ConditionCodes.h"
#include "engine/flow/ConditionTests.h"
#include "engine/flow/Task.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/UpperCase.h"

namespace {

enum class Answer { No, Yes, Lost };

// Terms are joined by ";" and must all hold.
Answer evaluate(const Task& task, const TaskBranch& branch) {
    for (const std::string& term : Engine::Split(branch.Condition, ";")) {
        ConditionTest test(task, branch, term);
        if (!test.holds()) return test.zoneMissing ? Answer::Lost : Answer::No;
    }
    return Answer::Yes;
}

}  // namespace

// Starts the target of the first branch whose condition holds.
void Task::PerformCondition() {
    for (size_t i = 0; i < Branches.size(); ++i) {
        const TaskBranch& branch = *Branches[i];
        // ELSE matches without any test, so a branch listed after it is never reached.
        if (branch.Condition == ELSE) {
            Main::Log("Entra al ELSE");
        } else {
            const Answer answer = evaluate(*this, branch);
            if (answer == Answer::Lost) {
                Finish();
                return Engine::StopAllTasks();
            }
            if (answer == Answer::No) continue;
            Main::Log("Se cumplió la condición(" + std::to_string(i) + ")= <" + branch.Condition + ">");
        }
        StartTaskByName(branch.Target);
        return Finish();
    }
    Main::Log(
        "FATAL ERROR !!!! No se lanzo ninguna tarea!!! Tal vez no hay una condicion ELSE en el "
        "condicional!!!!");
    Finish();
}

bool Engine::CheckConditions(std::string_view text) {
    if (text.empty()) return true;
    for (const std::string& term : Split(text, ";")) {
        const size_t at = term.find('@');
        // A term without "@" asks for the flag to be set: "llave" is the same as HAVE, "@" and
        // "llave". Only the flag goes through upperCase; the word before "@" must match exactly.
        const std::string test = at == term.npos ? std::string(HAVE) : term.substr(0, at);
        const std::string flag = upperCase(at == term.npos ? term : term.substr(at + 1));
        if (test == HAVE && !HasFlag(flag)) return false;
        if (test == DONTHAVE && HasFlag(flag)) return false;
    }
    return true;
}
