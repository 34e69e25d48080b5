/*
 * Converts loose values between flags, numbers and texts, compares them, and writes and reads
 * numbers by hand. Value's accessors switch on the kind held and pass texts to textNumber and
 * numbers to numberText. numberText tries the cheap forms first, whole numbers and then up to four
 * decimals, and only then searches for the shortest digits that read back unchanged. That search
 * and textNumber both read through readDecimal, so what one writes the other reads by the same
 * rule.
 */
#include "stage/Value.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <limits>

#include "stage/Clip.h"

namespace stage {

namespace {

constexpr double notANumber = std::numeric_limits<double>::quiet_NaN();
constexpr double infinity = std::numeric_limits<double>::infinity();

// Numbers are read and written by hand: std::to_chars would add 39 kB to the page, packed.

// strtod and printf follow the machine's language in how they write the decimal point, so neither ever sees
// one: 12.35 goes as 1235e-2.
double readDecimal(const std::string& digits, long exponent) {
    return std::strtod((digits + 'e' + std::to_string(exponent)).c_str(), nullptr);
}

// The digits d1 d2 d3 ... and the exponent that mean 0.d1d2d3... × 10^exponent.
struct Decimal {
    std::string digits;
    int exponent = 0;
};

// Moves the point behind the last digit before reading: digits 1235 with exponent 2 mean 0.1235 ×
// 10^2 and go as 1235e-2.
double valueOf(const Decimal& decimal) {
    return readDecimal(decimal.digits, decimal.exponent - long(decimal.digits.size()));
}

// Rounds to `count` significant digits. Only figures are copied, so the decimal point drops out
// however the machine writes it. printf counts its exponent from behind the first digit, hence the
// + 1: 12.35 prints as 1.235...e+01 and gets exponent 2. The number must be finite, as an infinity
// prints without an exponent.
Decimal toDigits(double number, int count) {
    char buffer[40];
    std::snprintf(buffer, sizeof buffer, "%.*e", count - 1, number);
    const char* e = std::find(buffer, buffer + sizeof buffer, 'e');
    Decimal result{{}, std::atoi(e + 1) + 1};
    std::copy_if(static_cast<const char*>(buffer), e, std::back_inserter(result.digits),
                 [](char c) { return c >= '0' && c <= '9'; });
    return result;
}

// Adds one to the last digit, carrying through nines: 1299 becomes 1300. If all are nines, 999
// turns to 000, gets a 1 in front and loses its last zero, so the count stays and the exponent
// rises.
Decimal nextUp(Decimal decimal) {
    size_t i = decimal.digits.size();
    while (i > 0 && decimal.digits[i - 1] == '9') decimal.digits[--i] = '0';
    if (i > 0) {
        ++decimal.digits[i - 1];
    } else {
        decimal.digits.insert(0, 1, '1').pop_back();
        ++decimal.exponent;
    }
    return decimal;
}

Decimal shortest(double number) {
    // 15 digits, less their last zeros, are the shortest form of every number that they give back, but for
    // the tiniest numbers, which have fewer digits of their own.
    for (int count = number < std::numeric_limits<double>::min() ? 1 : 15; count < 17; ++count) {
        const Decimal nearest = toDigits(number, count);
        // Below a power of two the numbers lie closer together than above it: there the next decimal up may
        // read back as the number when the nearest one doesn't.
        for (Decimal candidate : {nearest, nextUp(nearest)}) {
            if (valueOf(candidate) != number) continue;
            candidate.digits.erase(candidate.digits.find_last_not_of('0') + 1);
            return candidate;
        }
    }
    // Seventeen digits tell any two doubles apart, so this needs no check. 0.1 + 0.2 ends here, as
    // 0.30000000000000004.
    return toDigits(number, 17);
}

// Empty for a number that has more than four decimals. Most have fewer, and `shortest` takes its time.
std::string withFewDecimals(double number) {
    constexpr int64_t scale = 10'000;
    // Up to here the scaled number is at most 1e13, which int64_t holds and a double holds
    // exactly.
    if (number > 1e9) return {};
    const auto scaled = int64_t(std::round(number * scale));
    if (double(scaled) / scale != number) return {};
    // The added scale keeps zeros right behind the point: 0.05 scales to 500, becomes 10500, then
    // 105, and 05 is written.
    std::string decimals = std::to_string(scale + scaled % scale);  // with a 1 where the point comes
    decimals.erase(decimals.find_last_not_of('0') + 1);
    return std::to_string(scaled / scale) + "." + decimals.substr(1);
}

bool isDigit(char c) { return c >= '0' && c <= '9'; }

std::string_view trimmed(std::string_view text) {
    // Blanks, line ends, no-break space and byte order mark.
    constexpr std::string_view blanks[] = {" ",  "\t",     "\n",     "\v",     "\f",
                                           "\r", "\u00a0", "\ufeff", "\u2028", "\u2029"};
    // Starts over until a whole pass removes nothing, since blanks may be mixed in any order. They
    // are compared as strings because some take several bytes.
    const auto cut = [&](auto matches, auto remove) {
        for (bool again = true; again;) {
            again = false;
            for (std::string_view blank : blanks) {
                if (!matches(blank)) continue;
                remove(blank.size());
                again = true;
            }
        }
    };
    cut([&](std::string_view blank) { return text.starts_with(blank); },
        [&](size_t n) { text.remove_prefix(n); });
    cut([&](std::string_view blank) { return text.ends_with(blank); },
        [&](size_t n) { text.remove_suffix(n); });
    return text;
}

// Adds up in a double, so long input loses precision instead of overflowing: ff gives 15 * 16 + 15
// = 255. No digits at all, as in a bare 0x, is not a number.
double hexNumber(std::string_view digits) {
    double result = digits.empty() ? notANumber : 0;
    for (char c : digits) {
        const char lower = char(c | 0x20);
        const int digit = isDigit(c) ? c - '0' : lower >= 'a' && lower <= 'f' ? lower - 'a' + 10 : -1;
        if (digit < 0) return notANumber;
        result = result * 16 + digit;
    }
    return result;
}

bool comparesAsNumber(Value::Kind kind) {
    return kind == Value::Kind::Flag || kind == Value::Kind::Number || kind == Value::Kind::Text;
}

}  // namespace

// Without the test a null pointer would make a value of kind Clip that counts as set and true.
Value::Value(Clip* clip) {
    if (clip) data_ = Ref<Counted>(clip);
}

// Held as a bare pointer: the value doesn't keep the object alive.
Value::Value(Object* object) {
    if (object) data_ = object;
}

bool Value::flag() const {
    switch (kind()) {
        case Kind::Unset:
            return false;
        case Kind::Flag:
            return std::get<bool>(data_);
        case Kind::Number:
            // Not-a-number differs from 0 too, so it needs a test of its own.
            return number() != 0 && !std::isnan(number());
        case Kind::Text:
            // Only the length counts: the text "0" is true, though its number is 0.
            return !std::get<std::string>(data_).empty();
        default:
            return true;
    }
}

double Value::number() const {
    switch (kind()) {
        case Kind::Flag:
            return std::get<bool>(data_);
        case Kind::Number:
            return std::get<double>(data_);
        case Kind::Text:
            return textNumber(std::get<std::string>(data_));
        default:
            return notANumber;
    }
}

std::string Value::text() const {
    switch (kind()) {
        case Kind::Flag:
            return std::get<bool>(data_) ? "true" : "false";
        case Kind::Number:
            return numberText(std::get<double>(data_));
        case Kind::Text:
            return std::get<std::string>(data_);
        default:
            return {};
    }
}

Clip* Value::clip() const {
    const auto* held = std::get_if<Ref<Counted>>(&data_);
    // The cast holds because only the constructor from a Clip stores a Ref<Counted>.
    return held ? static_cast<Clip*>(held->get()) : nullptr;
}

Object* Value::object() const {
    const auto* held = std::get_if<Object*>(&data_);
    return held ? *held : nullptr;
}

List* Value::list() const {
    const auto* held = std::get_if<std::shared_ptr<List>>(&data_);
    return held ? held->get() : nullptr;
}

// Whatever is no function gives an unset value, and so does an empty std::function, which would
// throw if called.
Value Value::call(const List& arguments) const {
    const auto* held = std::get_if<std::shared_ptr<Function>>(&data_);
    if (!held) return {};
    const std::shared_ptr<Function> function = *held;  // it may replace the very property that holds it
    return *function ? (*function)(arguments) : Value();
}

// Flags and numbers leave the switch and meet in the last line, where mixed kinds compare as
// numbers too: "" equals 0, but true doesn't equal "true", which is no number. Not-a-number equals
// nothing, itself included.
bool looselyEqual(const Value& a, const Value& b) {
    using Kind = Value::Kind;
    if (a.kind() == b.kind()) {
        switch (a.kind()) {
            case Kind::Unset:
                return true;
            case Kind::Text:
                // Two texts compare letter by letter: "5" and "5.0" differ, though each equals the
                // number 5.
                return a.text() == b.text();
            case Kind::List:
                // The same list, not the same contents.
                return a.list() == b.list();
            case Kind::Clip:
                return a.clip() == b.clip();
            case Kind::Object:
                return a.object() == b.object();
            case Kind::Function:
                return false;  // nobody compares them
            default:
                break;
        }
    }
    return comparesAsNumber(a.kind()) && comparesAsNumber(b.kind()) && a.number() == b.number();
}

std::string numberText(double number) {
    if (std::isnan(number)) return "NaN";
    if (number < 0) return "-" + numberText(-number);
    if (number == infinity) return "Infinity";
    // Must come before withFewDecimals, which would write 3 as "3." with nothing behind the point.
    if (number < 1e15 && number == std::floor(number)) return std::to_string(int64_t(number));
    if (std::string text = withFewDecimals(number); !text.empty()) return text;

    auto [digits, exponent] = shortest(number);
    const int count = int(digits.size());
    // The digits stand behind the point here, so the written exponent is one less: 1e21 has
    // exponent 22 and gives 1e+21, while 1e20 is written out. 0.000001 has exponent -5 and stays;
    // 1e-7 has -6 and brings its own minus sign.
    if (exponent > 21 || exponent < -5) {
        if (count > 1) digits.insert(1, ".");
        return digits + (exponent > 0 ? "e+" : "e") + std::to_string(exponent - 1);
    }
    if (exponent <= 0) return "0." + std::string(size_t(-exponent), '0') + digits;
    if (exponent >= count) return digits + std::string(size_t(exponent - count), '0');
    return digits.insert(size_t(exponent), ".");
}

double textNumber(std::string_view text) {
    text = trimmed(text);
    if (text.empty()) return 0;
    // Comes before the sign is taken off, so "-0x10" is not a number.
    if (text.starts_with("0x") || text.starts_with("0X")) return hexNumber(text.substr(2));

    const double sign = text[0] == '-' ? -1 : 1;
    if (text[0] == '-' || text[0] == '+') text.remove_prefix(1);
    if (text == "Infinity") return sign * infinity;

    std::string digits;
    // Falls by one for each digit behind the point: 12.35 leaves digits 1235 and exponent -2.
    long exponent = 0;
    size_t at = 0;
    for (; at < text.size() && isDigit(text[at]); ++at) digits += text[at];
    if (at < text.size() && text[at] == '.') {
        for (++at; at < text.size() && isDigit(text[at]); ++at, --exponent) digits += text[at];
    }
    if (digits.empty()) return notANumber;
    if (at < text.size() && (text[at] | 0x20) == 'e') {
        const bool negative = ++at < text.size() && text[at] == '-';
        if (at < text.size() && (text[at] == '-' || text[at] == '+')) ++at;
        if (at == text.size()) return notANumber;
        long written = 0;
        // The cap keeps `written` from overflowing even a 32-bit long, and is still far beyond the
        // range of a double.
        for (; at < text.size() && isDigit(text[at]); ++at)
            written = std::min(written * 10 + text[at] - '0', 100000000L);
        exponent += negative ? -written : written;
    }
    // Anything left over, as in "12px", spoils the whole text.
    return at == text.size() ? sign * readDecimal(digits, exponent) : notANumber;
}

}  // namespace stage
