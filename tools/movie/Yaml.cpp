/*
 * Reads typed values out of YAML nodes and notes what is wrong with them instead of throwing.
 * After a mistake the caller still gets a usable value, such as an empty map, "", 0 or false, so
 * one run can gather many mistakes. load gives the root, entries splits a map into pairs, and the
 * other readers take the values from there.
 */
#include "tools/movie/Yaml.h"

#include <cmath>
#include <cstdlib>
#include <set>

#include "tools/movie/SvgPath.h"

namespace movie {

YAML::Node Yaml::load(const std::string& path) {
    try {
        YAML::Node node = YAML::LoadFile(path);
        if (node.IsMap()) return node;
        if (node.IsNull()) return YAML::Node(YAML::NodeType::Map);  // nothing yet, or nothing to see
        // A file with a bare value or a list at its top ends here and then goes on as an empty
        // map.
        mistakes_.add({file_, 1}, "this file holds no words");
    } catch (const YAML::ParserException& e) {
        // ParserException derives from YAML::Exception, so it has to be caught first to keep its
        // line. yaml-cpp counts lines from 0, hence the + 1.
        mistakes_.add({file_, e.mark.line + 1}, e.msg);
    } catch (const YAML::Exception& e) {
        mistakes_.add({file_, 0}, e.msg);
    }
    return YAML::Node(YAML::NodeType::Map);
}

Yaml::Entries Yaml::entries(const YAML::Node& map) {
    Entries entries;
    if (!map.IsMap()) {
        if (!map.IsNull()) wrong(map, "here should stand words with their values: {word: value}");
        return entries;
    }
    std::set<std::string> seen;
    for (const auto& entry : map) {
        // A key that is itself a list or a map is read as "".
        const std::string key = entry.first.IsScalar() ? entry.first.Scalar() : "";
        // Both entries are still returned, in the order of the file.
        if (!seen.insert(key).second) wrong(entry.first, "\"" + key + "\" stands here twice");
        entries.emplace_back(key, entry.second);
    }
    return entries;
}

std::string Yaml::text(const YAML::Node& node) {
    if (node.IsScalar()) return node.Scalar();
    wrong(node, "here should stand a single word or text");
    return {};
}

bool Yaml::isNumber(const std::string& text, double& number) {
    char* end = nullptr;
    number = std::strtod(text.c_str(), &end);
    // The whole text has to be the number: "12px" stops at the p and fails. "inf" and "nan" are
    // numbers to strtod, but not finite.
    return !text.empty() && *end == 0 && std::isfinite(number);
}

double Yaml::number(const YAML::Node& node) {
    double n = 0;
    if (!node.IsScalar() || !isNumber(node.Scalar(), n)) {
        wrong(node, "here should stand a number");
        // isNumber leaves what it could read, 12 for "12px", so the value is set back.
        n = 0;
    }
    return n;
}

int Yaml::whole(const YAML::Node& node) {
    const double n = number(node);
    // 60000 itself still passes. 2.5 is noted and then cut to 2.
    if (n != std::floor(n) || std::abs(n) > 60000) wrong(node, "here should stand a whole number");
    return int(n);
}

bool Yaml::flag(const YAML::Node& node) {
    const std::string word = node.IsScalar() ? node.Scalar() : "";
    if (word == "yes" || word == "true") return true;
    if (word != "no" && word != "false") wrong(node, "here should stand yes or no");
    return false;
}

std::vector<double> Yaml::numbers(const YAML::Node& node, size_t least, size_t most) {
    std::vector<double> numbers;
    bool good = true;
    if (node.IsScalar()) {
        good = readNumbers(node.Scalar(), numbers);
    } else if (node.IsSequence()) {
        for (const YAML::Node& one : node) {
            double n = 0;
            // After the first bad element the others aren't read any more and count as 0; the list
            // is thrown away below anyway.
            good = good && one.IsScalar() && isNumber(one.Scalar(), n);
            numbers.push_back(n);
        }
    } else {
        good = false;
    }
    if (!good || numbers.size() < least || numbers.size() > most) {
        wrong(node, "here should stand " +
                        (least == most ? std::to_string(least)
                                       : std::to_string(least) + " to " + std::to_string(most)) +
                        (most == 1 ? " number" : " numbers"));
        // Callers may use the first `least` numbers without asking: "1 2 3" where two are wanted
        // gives 0, 0.
        numbers.assign(least, 0);
    }
    return numbers;
}

}  // namespace movie
