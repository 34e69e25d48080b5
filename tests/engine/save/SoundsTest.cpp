/*
 * Checks when Engine::PlaySound lets a sound start. Until AudioDetected is set, "fondo" starts
 * just when it is forced, while "detect_audio" may play; an undefined name is refused with a log
 * message.
 */
#include <gtest/gtest.h>

#include "tests/World.h"

TEST(Sounds, PlayOnceTheDeviceCan) {
    World world;
    for (const char* name : {"detect_audio", "fondo", "golpe"}) world.sound(name, 5);
    world.start();
    EXPECT_FALSE(Engine::PlaySound("fondo"));
    EXPECT_TRUE(Engine::PlaySound("detect_audio"));
    EXPECT_TRUE(Engine::PlaySound("fondo", 1, true)) << "forced";
    Engine::AudioDetected = true;
    EXPECT_TRUE(Engine::PlaySound("fondo"));

    Main::logEnabled = true;
    EXPECT_FALSE(Engine::PlaySound("nada"));
    EXPECT_EQ(DebugLog::lastMessage,
              "No se ha definido el sonido: nada debe incluirlo con el comando EditSounds");
}

TEST(Sounds, EffectsThatAreOffRunUnheard) {
    World world;
    world.sound("golpe", 1);
    world.start();
    Engine::AudioDetected = true;
    Engine::SoundEffectsEnabled = false;
    const auto effect = Engine::PlaySound("golpe", 1, false, 0, true);
    bool ended = false;
    // Silent or not, the effect must reach its end, or whatever waits for onEnd would hang.
    effect->onEnd = [&ended] { ended = true; };
    world.frames(30);
    EXPECT_TRUE(ended);
}
