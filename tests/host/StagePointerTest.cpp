/*
 * Taps on a small stage where a button lies on a floor that fills it, and looks at which of the
 * two hears the click. Both listen, so a missed button shows up as "floor" and not as silence.
 */
#include <gtest/gtest.h>

#include "host/StagePointer.h"
#include "tests/stage/MovieBuilder.h"

TEST(StagePointer, AFingerReachesTheSmallButtonThatItHasMissedByALittle) {
    MovieBuilder builder;
    builder.clip("Floor").box({0, 0, 800, 600});
    builder.clip("Button").box({0, 0, 20, 20});
    builder.clip("Main").child("Floor", "floor").child("Button", "button", {.x = 400, .y = 300});
    const stage::Movie movie = builder.build();
    stage::Stage stage(movie);
    stage::Clip* main = stage.setRoot("Main");
    main->child("button")->setHandCursor(true);
    constexpr char ears = 0;
    std::string heard;
    for (const char* name : {"floor", "button"})
        main->child(name)->listen(stage::EventType::Click, &ears, [&, name](stage::Event&) { heard = name; });

    StagePointer pointer;
    double time = 0;
    const auto tap = [&](stage::Point point, double reach) {
        heard.clear();
        pointer.move(stage, point);
        pointer.press(stage, time += 10, reach);
        pointer.move(stage, point);
        pointer.release(stage);
        return heard;
    };
    // The button spans 400 to 420 across. 435 is 15 past its edge, within a reach of 20 but not of
    // 0; 445 is 25 past it, too far for either.
    EXPECT_EQ(tap({435, 310}, 20), "button");
    EXPECT_EQ(tap({435, 310}, 0), "floor") << "a mouse";
    EXPECT_EQ(tap({445, 310}, 20), "floor") << "too far";
    EXPECT_EQ(tap({410, 310}, 20), "button");
}
