/*
 * Maps SDL's keys to the stage's codes, first by ranges, then one by one, with keypad digits and
 * Enter joined to the main ones.
 */
#include "host/desktop/Keys.h"

#include "stage/Event.h"

int stageKey(SDL_Keycode key) {
    using stage::Key;
    // SDL names letters by their small form, the stage by capitals: 'c' is 2 after 'a' and gives
    // 'C'.
    if (key >= SDLK_a && key <= SDLK_z) return key - SDLK_a + 'A';
    if (key >= SDLK_0 && key <= SDLK_9) return key;
    if (key >= SDLK_KP_1 && key <= SDLK_KP_9) return key - SDLK_KP_1 + '1';
    switch (key) {
        // SDL puts the keypad's 0 after its 9, outside the range above.
        case SDLK_KP_0:
            return '0';
        case SDLK_AC_BACK:
            return int(Key::Back);
        case SDLK_BACKSPACE:
            return int(Key::Backspace);
        case SDLK_KP_ENTER:
        case SDLK_RETURN:
            return int(Key::Enter);
        case SDLK_ESCAPE:
            return int(Key::Escape);
        case SDLK_SPACE:
            return int(Key::Space);
        case SDLK_LEFT:
            return int(Key::Left);
        case SDLK_UP:
            return int(Key::Up);
        case SDLK_RIGHT:
            return int(Key::Right);
        case SDLK_DOWN:
            return int(Key::Down);
        case SDLK_DELETE:
            return int(Key::Delete);
        default:
            return 0;
    }
}
