#include <gtest/gtest.h>

#include "tests/clips/Screens.h"

namespace {

// The main timeline waits on its first frame while the movie comes.
class Loading : public Screens {
  public:
    explicit Loading(double loaded) : Screens("BeginGame2") {
        Main::gameLoaded = false;
        load(loaded);
        Main::Root->gotoAndStop(1);
    }
    void load(double part) {
        host.loaded = part;
        host.frames(3);  // one counts, the next looks
    }
    std::string count() const { return clip("mcPreloader.mcLoader.txtPorcentaje")->text(); }
};

}  // namespace

TEST(Preloader, TheTitleBeginsWhenMovieAndAdvertAreThere) {
    Loading loading(0.001);
    EXPECT_EQ(loading.count(), "1 %");
    loading.load(0.42);
    EXPECT_EQ(loading.count(), "42 %");
    EXPECT_EQ(loading.frame("mcPreloader.mcLoader.mcHuellas"), 5);  // four steps
    loading.load(0.999);
    EXPECT_EQ(loading.count(), "99 %");
    EXPECT_FALSE(Main::gameLoaded);
    loading.load(1);
    EXPECT_TRUE(Main::gameLoaded);
    EXPECT_FALSE(loading.shown("mcPreloader.mcLoader.txtPorcentaje"));
    EXPECT_EQ(Main::Root->frame(), 1);  // the advert goes on

    Main::gameLoaded = false;
    Main::adEndedBeforeLoad = true;
    loading.load(1);
    EXPECT_GT(Main::Root->frame(), 1);
}

TEST(Preloader, CreepsOnWhileNobodyKnowsHowMuchIsToCome) {
    Loading loading(0);
    EXPECT_EQ(loading.count(), "0 %");
    loading.host.frames(2 * 50);  // the clip has two frames
    EXPECT_EQ(loading.count(), "1 %");
    loading.host.frames(2 * 50 * 120);
    EXPECT_EQ(loading.count(), "99 %");
    EXPECT_FALSE(Main::gameLoaded);
}
