/*
 * Gives the game's characters their start scenes, facings and changeable parts from one table.
 * setupMovieCharacters looks up the clip of each row in the engine and hands the character to
 * setUp, which copies the row into it; a row without a character is passed over. The first row is
 * special: it is the character that the game starts with, and its scene can be replaced from Main.
 */
#include "app/People.h"

#include <string_view>
#include <vector>

#include "engine/people/MovieCharacter.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

// Parts that take turns carry opposite conditions, such as DORLA_AMARGA for one and
// DONTHAVE@DORLA_AMARGA for the other. Where three share a place, as on the arm of mcZuzi, the
// plain one names both others, joined by a semicolon. A dot in the path leads to a clip within a
// clip.
struct Part {  // of his clip, shown while the condition holds
    std::string_view path, condition;
};

// The views point at string literals, so the rows own no text. Clip and scene are given in every
// row; what is left out stays empty.
struct Person {
    std::string_view clip, startScene;
    std::string_view position = {};  // a facing, or a label of his clip
    std::string_view sideArtFaces = {};
    std::string_view guide = {};
    std::vector<Part> parts = {};
};

// mcTobal must stay first, because setUp finds the start character by comparing with people[0].
// The order of the others has no meaning for setUp.
const Person people[] = {
    {"mcTobal", "CUARTO_DORMITORIO", "LEFT", "", "mcGuiaSienta"},
    {"mcArana", "CUARTO_ARANA"},
    {"mcGordo", "CUARTO_GORDO"},
    {"mcChuky", "CUARTO_CHUKY"},
    {"mcGallina", "CUARTO_GALLINA"},
    {"mcZombie1", "CUARTO_ARRIBA_ZOMBIES"},
    {"mcZombie2", "CUARTO_ARRIBA_ZOMBIES"},
    {"mcGanador", "CUARTO_DESPUES_GALLINA"},
    {"mcMuneco", "CUARTO_CHARLIE"},
    {"mcPayaso", "CUARTO_PAYASO"},
    {.clip = "mcEnfermera",
     .startScene = "CUARTO_SKATE",
     .parts = {{"mcBrazoEnfer1", "DONTHAVE@BRAZO_ENFER2"}, {"mcBrazoEnfer2", "BRAZO_ENFER2"}}},
    {"mcParvu", "CUARTO_PARVU"},
    {"mcNovia", "CUARTO_PARVU"},
    {"mcNovio", "CUARTO_PARVU"},
    {.clip = "mcDorla",
     .startScene = "CUARTO_YANDERE",
     .sideArtFaces = "RIGHT",
     .parts = {{"mcCuerpoDorlaNormal", "DONTHAVE@DORLA_AMARGA"}, {"mcCuerpoDorlaAmarga", "DORLA_AMARGA"}}},
    {.clip = "mcZuzi",
     .startScene = "CUARTO_ZUZI",
     .position = "LEFT",
     .sideArtFaces = "RIGHT",
     .parts = {{"mcBrazoZuzi.mcMazo", "BRAZO_ZUZI_MAZO"},
               {"mcBrazoZuzi.mcFierro", "BRAZO_ZUZI_FIERRO"},
               {"mcBrazoZuzi.mcNormal", "DONTHAVE@BRAZO_ZUZI_MAZO;DONTHAVE@BRAZO_ZUZI_FIERRO"}}},
    {"mcYandere", "CUARTO_YANDERE", "Inicio", "RIGHT"},
    {"mcTobalRala", "CUARTO_RALA", "", "RIGHT"},
    {"mcSnoutixFinal", "CUARTO_RALA"},
    {"mcMono", "CUARTO_MONO"},
    {"mcFoxy", "CUARTO_FOXY"},
    {"mcPizza", "CUARTO_PIZZA"},
    {"mcConejo", "CUARTO_CONEJO"},
    {"mcVelk", "CUARTO_PREVIO_SKATE", "RIGHT"},
};

void setUp(const Person& person, MovieCharacter& character) {
    for (const Part& part : person.parts) character.AddDisfraz(part.path, part.condition);
    // An empty facing leaves what the character already has, here and in the next line. Guide and
    // scene are written in any case, even when empty.
    if (!person.position.empty()) character.Position = person.position;
    if (!person.sideArtFaces.empty()) character.LateralArtFacing = person.sideArtFaces;
    character.StartGuide = person.guide;
    character.StartCharacter = person.clip == people[0].clip;
    character.StartScene = person.startScene;
    // With a StartSceneName, mcTobal begins there instead of in CUARTO_DORMITORIO; the others keep
    // the scenes of the table.
    if (character.StartCharacter && !Main::StartSceneName.empty())
        character.StartScene = Main::StartSceneName;
}

}  // namespace

void setupMovieCharacters() {
    for (const Person& person : people)
        if (MovieCharacter* character = Engine::FindMovieCharacter(person.clip)) setUp(person, *character);
}
