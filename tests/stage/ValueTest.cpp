/*
 * Checks how a value turns into a flag, a number or a text, and when two values of different kinds
 * count as equal. The tests are mostly tables of cases, with numbers and texts first, since the
 * conversions and the comparison of a number with a text build on them. NaN differs even from
 * itself, so the tables that expect it ask isnan() instead of comparing. The last test is about
 * what values share and about functions that change the value they are held by.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "stage/Value.h"

namespace stage {
namespace {

constexpr double nan = std::numeric_limits<double>::quiet_NaN();
constexpr double infinity = std::numeric_limits<double>::infinity();

TEST(Value, NumbersBecomeTheirShortestText) {
    // Each text has just the digits needed to read back the same number. Exponents begin at 1e21
    // for large numbers and below 0.000001 for small ones, and zero loses its sign.
    const std::pair<double, const char*> cases[] = {
        {0, "0"},
        {-0.0, "0"},
        {3, "3"},
        {-12.35, "-12.35"},
        {0.5, "0.5"},
        {12.0305, "12.0305"},
        {-99.00005, "-99.00005"},
        {0.1 + 0.2, "0.30000000000000004"},
        {1.0 / 3, "0.3333333333333333"},
        {100, "100"},
        {999999999999999, "999999999999999"},
        {1e15, "1000000000000000"},
        {123456789012345680000.0, "123456789012345680000"},
        {1e21, "1e+21"},
        {-1.5e300, "-1.5e+300"},
        {0.000001, "0.000001"},
        {0.00000123, "0.00000123"},
        {0.0000001, "1e-7"},
        {1.25e-7, "1.25e-7"},
        {5e-324, "5e-324"},
        {std::numeric_limits<double>::min(), "2.2250738585072014e-308"},
        {std::numeric_limits<double>::max(), "1.7976931348623157e+308"},
        {std::ldexp(1, -44), "5.684341886080802e-14"},  // the nearest 16 digits would read as another number
        {nan, "NaN"},
        {infinity, "Infinity"},
        {-infinity, "-Infinity"},
    };
    for (const auto& [number, text] : cases) {
        EXPECT_EQ(numberText(number), text);
        // Reading the text again must give exactly the same number, to the last bit; -0.0 and 0
        // compare as equal.
        if (!std::isnan(number)) {
            EXPECT_EQ(textNumber(text), number) << text;
        }
    }
}

TEST(Value, TextsAreNumbersOnlyAsAWhole) {
    // Blanks around a number are skipped, and nothing but blanks is 0. Too large a number becomes
    // infinite and too small a one 0, but a zero stays 0 whatever its exponent. The last case is 2
    // to the 53rd plus 1, which a double can't hold, so it goes to the even neighbour.
    const std::pair<const char*, double> numbers[] = {
        {"", 0},
        {" \t\r\n", 0},
        {"\u00a0"
         "7 ",
         7},
        {"007", 7},
        {"+5", 5},
        {"-.5", -0.5},
        {"5.", 5},
        {"1e3", 1000},
        {"1.5E-2", 0.015},
        {"0x1F", 31},
        {"1e999", infinity},
        {"1e-999", 0},
        {"0e99999999999999999999", 0},
        {"-Infinity", -infinity},
        {"9007199254740993", 9007199254740992},
    };
    for (const auto& [text, number] : numbers) EXPECT_EQ(textNumber(text), number) << '"' << text << '"';

    // One wrong character spoils the whole text, even after good digits. Hexadecimal takes no
    // sign, and "inf" and "nan" are refused although the C library's strtod would read them.
    for (const char* text : {"PUERTA", "12abc", "1 2", "1,5", ".", "-", "--5", "+", "1e", "1e+", "e5", "0x",
                             "0xg", "-0x10", "1.5.2", "inf", "nan", "1_000"}) {
        EXPECT_TRUE(std::isnan(textNumber(text))) << '"' << text << '"';
    }
}

TEST(Value, ReadsAsEveryKind) {
    const struct {
        Value value;
        bool flag;
        double number;
        const char* text;
    } cases[] = {
        {Value(), false, nan, ""},   {true, true, 1, "true"}, {false, false, 0, "false"},
        {7.5, true, 7.5, "7.5"},     {0, false, 0, "0"},      {nan, false, nan, "NaN"},
        {"", false, 0, ""},          {"0", true, 0, "0"},     {"false", true, nan, "false"},
        {List{1, 2}, true, nan, ""},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(c.value.flag(), c.flag) << c.text;
        EXPECT_EQ(c.value.text(), c.text);
        if (std::isnan(c.number)) {
            EXPECT_TRUE(std::isnan(c.value.number())) << c.text;
        } else {
            EXPECT_EQ(c.value.number(), c.number) << c.text;
        }
    }
}

TEST(Value, ComparesLoosely) {
    struct Thing : Object {
    } one, other;
    const Value list = List{1}, sameList = list, otherList = List{1};
    // A number and a text are compared as numbers, so 5 equals " 5.0 ", and a flag counts as 1 or
    // 0. A null object is the same as no value.
    const std::pair<Value, Value> equal[] = {
        {Value(), Value()},
        {5, "5"},
        {5, " 5.0 "},
        {true, 1},
        {true, "1"},
        {false, 0},
        {false, ""},
        {0, ""},
        {"a", "a"},
        {0.0, -0.0},
        {&one, &one},
        {list, sameList},
        {Value(static_cast<Object*>(nullptr)), Value()},
    };
    for (const auto& [a, b] : equal) {
        // Tried both ways round, since each order of two kinds may take its own path.
        EXPECT_TRUE(looselyEqual(a, b)) << a.text() << " and " << b.text();
        EXPECT_TRUE(looselyEqual(b, a)) << b.text() << " and " << a.text();
    }
    // No value equals nothing but itself, not even 0 or an empty text. Two texts are compared
    // letter by letter, so "5" and "5.0" differ though both equal 5. Lists are equal only if they
    // are the same list, not if they hold the same things.
    const std::pair<Value, Value> different[] = {
        {Value(), 0},   {Value(), ""}, {Value(), false},  {nan, nan}, {nan, "NaN"},
        {"5", "5.0"},   {"a", "A"},    {true, "true"},    {true, 2},  {1, "PUERTA"},
        {&one, &other}, {&one, true},  {list, otherList}, {list, 1},  {list, &one},
    };
    for (const auto& [a, b] : different) {
        EXPECT_FALSE(looselyEqual(a, b)) << a.text() << " and " << b.text();
        EXPECT_FALSE(looselyEqual(b, a)) << b.text() << " and " << a.text();
    }
}

TEST(Value, ListsAreSharedAndFunctionsMayReplaceThemselves) {
    const Value list = List{1, "two"};
    const Value other = list;
    // Both values refer to one list, so what is added through one is seen through the other, even
    // though both are const.
    other.list()->push_back(3);
    EXPECT_EQ(list.list()->size(), 3u);

    Value call = Function([&](const List& arguments) {
        // Empties the very value that holds this function while it runs. The call must keep the
        // function and its arguments alive until it returns.
        call = Value();
        return arguments.at(0);
    });
    EXPECT_EQ(call.call({"back"}).text(), "back");
    EXPECT_FALSE(call.isSet());
    // Calling a value that holds no function does nothing and gives no value.
    EXPECT_FALSE(call.call().isSet());
}

}  // namespace
}  // namespace stage
