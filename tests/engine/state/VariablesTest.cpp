/*
 * Checks Engine's dynamic variables: how values are stored, how references in texts are filled in,
 * when a text stands for a clip, and which names are answered from the running friend. The fixture
 * starts one room, whose door and hero serve as the clips and items to be found.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

class Variables : public ::testing::Test {
  protected:
    Variables() { play.begin(); }
    OneRoom play;
};

TEST_F(Variables, HoldTextsAndKeepTheirPlace) {
    Engine::SetDynVar("PUNTOS", 3);
    Engine::SetDynVar("OTRO", "A");
    // Setting a name again replaces its value without a new entry, so the count stays at two.
    // Numbers are kept as text, and names tell capitals from small letters.
    Engine::SetDynVar("PUNTOS", 4.5);
    EXPECT_EQ(Engine::DynamicVars.count(), 2);
    EXPECT_EQ(Engine::GetDynVar("PUNTOS").kind(), Value::Kind::Text);
    EXPECT_EQ(Engine::GetDynVar("PUNTOS").text(), "4.5");
    EXPECT_FALSE(Engine::GetDynVar("puntos").isSet());
}

TEST_F(Variables, AreFilledIntoTexts) {
    Engine::SetDynVar("N", 2);
    Engine::SetDynVar("CAJA_2", "ABIERTA");
    Engine::SetDynVar("CAJA_<N>_X", "NUEVA");  // a name may hold references, too
    // Inner references are filled in first: <CAJA_<N>> becomes <CAJA_2> and then ABIERTA. A
    // bracket without its partner stays as it is.
    struct {
        const char *text, *expanded;
    } const cases[] = {
        {"plain", "plain"},
        {"<N>", "2"},
        {"*N", "2"},
        {"<CAJA_<N>>", "ABIERTA"},
        {"La caja <N> esta <CAJA_<N>>.", "La caja 2 esta ABIERTA."},
        {"<CAJA_2_X>", "NUEVA"},
        {"x<NADA>y", "xundefinedy"},
        {"<N", "<N"},
        {"N>", "N>"},
        {"a < b <N>", "a < b 2"},
        {"> 1 <N>", "> 1 2"},
        {"", ""},
    };
    for (const auto& one : cases) EXPECT_EQ(Engine::ExpandText(one.text).text(), one.expanded) << one.text;
    // A text that is nothing but an unknown reference gives an unset value; inside a longer text
    // the same reference becomes "undefined".
    EXPECT_FALSE(Engine::ExpandText("<NADA>").isSet());
    EXPECT_FALSE(Engine::ExpandText("*NADA").isSet());
}

TEST_F(Variables, StandForClipsWhenTheyHoldAPath) {
    Clip* door = play.door->mc;
    Engine::SetDynVar("DONDE", "Main.Root.mcCuartoUno.mcPuerta");
    EXPECT_EQ(Engine::ExpandText("Main.Root.mcCuartoUno.mcPuerta").clip(), door);
    // A variable that holds a path gives the clip itself, just as the path does when written out.
    EXPECT_EQ(Engine::ExpandText("<DONDE>").clip(), door);
    EXPECT_EQ(Engine::ExpandText("*DONDE").clip(), door);
    EXPECT_FALSE(Engine::ExpandText("Main.Root.mcNada.mcPuerta").isSet());
}

TEST_F(Variables, NameWhatTheFriendWasStartedWith) {
    Friend* flow = play.flow();
    Task* task = flow->AddTask("T", NOP, "", "", START);
    EXPECT_EQ(Engine::GetDynVar("DRAGGED_ITEM", task).text(), "");
    // As long as the friend has no DragItem, the last item dragged in the inventory answers. The
    // friend's own item goes first once it is set, and without a task the inventory answers again.
    Inventario::LastItemDragged = play.hero;
    EXPECT_EQ(Engine::GetDynVar("DRAGGED_ITEM", task).text(), "TOBAL_UNO");
    flow->DragItem = flow->TargetItem = play.door;
    EXPECT_EQ(Engine::GetDynVar("DRAGGED_ITEM", task).text(), "PUERTA");
    EXPECT_EQ(Engine::GetDynVar("CLICKED_ITEM", task).text(), "PUERTA");
    EXPECT_EQ(Engine::GetDynVar("DRAGGED_ITEM").text(), "TOBAL_UNO");
    // CLICKED_ITEM has no such fallback.
    EXPECT_EQ(Engine::GetDynVar("CLICKED_ITEM").text(), "");
}
