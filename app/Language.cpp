#include "app/Language.h"

#include <algorithm>
#include <iterator>

namespace {

struct Language {
    std::string_view code, name;
    bool spoken = true;  // the game has texts in it
};

constexpr Language languages[] = {
    {"en", "English"},  {"es", "Spanish"}, {"pt", "Portugues"},    {"fr", "Frances"},        {"de", "Aleman"},
    {"it", "Italiano"}, {"ru", "Ruso"},    {"zh", "Chino", false}, {"ja", "Japones", false},
};

template <class Test>
const Language& find(Test test) {
    const auto* found = std::find_if(std::begin(languages), std::end(languages), test);
    return found == std::end(languages) ? languages[0] : *found;
}

}  // namespace

std::string languageOfDevice(std::string_view code) {
    return std::string(find([code](const Language& one) { return one.spoken && one.code == code; }).name);
}

std::string languageIsoCode(std::string_view name) {
    return std::string(find([name](const Language& one) { return one.name == name; }).code);
}
