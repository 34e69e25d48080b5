#include <gtest/gtest.h>

#include "tests/engine/FullScreen.h"

// In a pose that goes on by itself the head lies one clip deeper.
TEST(CharacterHeads, ALockedFaceReachesEachPose) {
    FullScreen play;
    play.begin();
    Clip* hero = play.tobal->mc;
    const ClipRef head = hero->child("mcCabeza"), loop = play.stage->createEmpty();
    loop->addChild(head);
    hero->addChild(loop);
    play.frames(2);
    EXPECT_EQ(head->frame(), 1);
    play.tobal->LockedExpresion = "Alegre";
    play.frames(2);
    EXPECT_EQ(head->frame(), head->labelFrame("Alegre"));
}
