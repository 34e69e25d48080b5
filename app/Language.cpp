#include "app/Language.h"

#include <utility>

std::string languageOfDevice(std::string_view code) {
    static constexpr std::pair<std::string_view, std::string_view> names[] = {
        {"es", "Spanish"}, {"en", "English"},  {"pt", "Portugues"}, {"de", "Aleman"},
        {"fr", "Frances"}, {"it", "Italiano"}, {"ru", "Ruso"},
    };
    for (const auto& [known, name] : names)
        if (known == code) return std::string(name);
    return "English";
}
