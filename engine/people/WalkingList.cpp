/*
 * Adds walking characters to a list and takes them off; both look the MovieName up first, so a
 * double or an absent one changes nothing.
 */
#include "engine/people/MovieCharacter.h"
#include "engine/state/Engine.h"

// Who walks now. A character is known by his clip's name.

namespace {

int placeOf(const MovieCharacter& character) {
    const auto& walkers = Engine::WalkingMovieCharacters;
    // Places count from 1, which leaves 0 for a character that is not listed.
    for (int number = 1; number <= walkers.count(); ++number)
        if (walkers[number]->MovieName == character.MovieName) return number;
    return 0;
}

}  // namespace

void EngineWalk::AddWalkingCharacter(MovieCharacter* character) {
    if (!placeOf(*character)) Engine::WalkingMovieCharacters.add(character);
}

void EngineWalk::RemoveWalkingCharacter(MovieCharacter* character) {
    if (const int number = placeOf(*character)) Engine::WalkingMovieCharacters.removeAt(number);
}
