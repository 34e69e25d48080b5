#include "clips/LanguageFrame.h"

#include "app/Main.h"

void showLanguageFrame(Clip& clip, std::string_view source) {
    if (clip.gotoAndStop(Main::Language)) return;
    Main::Log("FATAL ERROR: No se pudo encontrar la etiqueta: " + Main::Language +
              " en el movie: " + clip.name() + " SOURCE: " + std::string(source) + " !!!!!!!!!!!!!!!!!!!!");
    if (const Clip* parent = clip.parent()) {
        Main::Log("Mov.parent.name=" + parent->name());
        if (parent->parent()) Main::Log("Mov.parent.parent.name=" + parent->parent()->name());
    }
    (void)clip.gotoAndStop("English");
}
