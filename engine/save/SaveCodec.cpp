/*
 * Encodes a Value as one letter, a separator and a payload, and decodes such texts. encodeValue
 * chooses by the value's kind; GetVarValue chooses by the letter and turns to the table of kinds
 * for registered objects, which are stored as a letter and a registry number. Clips are stored by
 * path, and lists by elements with separators of their own. Markers have no payload: they say why
 * there is no value to store.
 */
#include "engine/save/SaveCodec.h"

#include <algorithm>
#include <cmath>

#include "engine/depth/SortRule.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/Gesture.h"
#include "engine/people/MovieCharacter.h"
#include "engine/people/SceneGroup.h"
#include "engine/save/ClipAddress.h"
#include "engine/save/Escape.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/talk/Dialog.h"
#include "engine/talk/Voice.h"

namespace {

// The first marks a clip held under its own name, the second an object that has no number in the
// lists.
constexpr std::string_view fixedPart = "DESIGN", noValueForIt = "ERROR";

// The objects that a text may name, by their number in the engine's lists
struct Kind {
    // Has to differ from the other kinds' letters and from U, N, S, B, M and A, which have
    // meanings of their own.
    char letter;
    int (*numberOf)(const stage::Object&);  // 0 for objects of other kinds
    stage::Object* (*find)(int number);
};

// An Index of 0 reads as "not of this kind", which fits lists that count from 1.
template <class T>
int numberOf(const stage::Object& object) {
    const T* record = dynamic_cast<const T*>(&object);
    return record ? record->Index : 0;
}

// The registry is a template argument, so the lambda captures nothing and can become a plain
// function pointer.
template <class T, auto registry>
constexpr Kind kind(char letter) {
    return {letter, numberOf<T>, [](int number) -> stage::Object* { return registry->at(number); }};
}

constexpr Kind kinds[] = {
    kind<Item, &Engine::Items>('I'),
    kind<Scene, &Engine::Scenes>('E'),
    kind<Task, &Engine::Tasks>('T'),
    kind<Friend, &Engine::Friends>('F'),
    kind<Voice, &Engine::Voices>('V'),
    kind<SortRule, &Engine::SortRules>('L'),
    kind<Dialog, &Engine::Dialogs>('D'),
    kind<Gesture, &Engine::Gestures>('G'),
    kind<MovieCharacter, &Engine::MovieCharacters>('O'),
    kind<SceneGroup, &Engine::SceneGroups>('Z'),
    {'K', numberOf<Block>,
     [](int number) -> stage::Object* {
         return Engine::DialogAdmin ? Engine::DialogAdmin->Blocks.at(number) : nullptr;
     }},
};

// The first kind that gives a number other than 0 wins. An object of no listed kind, or one with
// Index 0, becomes the ERROR marker.
std::string encodeObject(const stage::Object& object, std::string_view separator) {
    for (const Kind& one : kinds)
        if (const int number = one.numberOf(object))
            return one.letter + std::string(separator) + std::to_string(number);
    return std::string(noValueForIt);
}

// List elements come with an empty name, so they are written by path even where a field would get
// the marker. A clip without a path is written as unset, "U%".
std::string encodeClip(const Clip& clip, std::string_view name, std::string_view separator) {
    if (!name.empty() && clip.name() == name) return std::string(fixedPart);
    const std::string path = ClipAddress::GetMoviePath(&clip);
    return (path.empty() ? "U" : "M") + std::string(separator) + path;
}

// One level deep: the elements have a separator of their own.
std::string encodeList(const stage::List& list, std::string_view name, std::string_view separator) {
    std::string text = "A" + std::string(separator);
    for (const Value& element : list) {
        if (&element != &list.front()) text += Engine::ArrayItemSeparator;
        const std::string encoded = SaveCodec::encodeValue(element, {}, Engine::ArrayValueSeparator);
        // One element that can't be written spoils the whole list: the marker replaces it, so that
        // no shortened list is stored. A text can't be mistaken for the marker, as it begins with
        // S.
        if (encoded == noValueForIt) {
            Main::Log("No se pudo conseguir el elemento del arreglo:" + std::string(name));
            return encoded;
        }
        // Text may contain the item separator, and unescaped it would be split in two by readList.
        text +=
            element.kind() == Value::Kind::Text ? escaped(encoded, {Engine::ArrayItemSeparator}) : encoded;
    }
    return text;
}

// Accepts whole numbers from 1 to below 1e9, so the conversion to int can't overflow. "12" looks
// up place 12; "0", "2.5" and a NaN give an unset value.
Value readObject(const Kind& itsKind, std::string_view payload) {
    const double number = stage::textNumber(payload);
    const bool isPlace = number >= 1 && number < 1e9 && number == std::floor(number);
    return isPlace ? Value(itsKind.find(int(number))) : Value();
}

Value readList(std::string_view payload) {
    stage::List list;
    // Without this, "A%" could come back as a list with one unset element.
    if (payload.empty()) return list;
    for (const std::string& piece : Engine::Split(payload, Engine::ArrayItemSeparator)) {
        // Mirrors encodeList, which escapes text elements only; the other pieces are taken as they
        // are.
        const bool isText = piece.starts_with('S');
        list.push_back(
            SaveCodec::GetVarValue(isText ? unescaped(piece) : piece, Engine::ArrayValueSeparator));
    }
    return list;
}

}  // namespace

// With the default separator an unset value gives "U%", true gives "B%t", and a text abc gives
// "S%abc".
std::string SaveCodec::encodeValue(const Value& value, std::string_view name, std::string_view separator) {
    const auto coded = [separator](char letter, std::string_view payload) {
        return std::string(1, letter).append(separator).append(payload);
    };
    switch (value.kind()) {
        case Value::Kind::Unset:
            return coded('U', "");
        case Value::Kind::Number:
            return coded('N', stage::numberText(value.number()));
        case Value::Kind::Text:
            return coded('S', value.text());
        case Value::Kind::Flag:
            return coded('B', value.flag() ? "t" : "f");
        case Value::Kind::Object:
            return encodeObject(*value.object(), separator);
        case Value::Kind::Clip:
            return encodeClip(*value.clip(), name, separator);
        case Value::Kind::List:
            return encodeList(*value.list(), name, separator);
        case Value::Kind::Function:
            return std::string(SYSTEM);
    }
    return std::string(noValueForIt);
}

// Compares the whole text, so a stored text that reads DESIGN is no marker: it is "S%DESIGN".
bool SaveCodec::isMarker(std::string_view encoded) {
    return encoded == fixedPart || encoded == SYSTEM || encoded == noValueForIt;
}

Value SaveCodec::GetVarValue(std::string_view text, std::string_view separator) {
    // Tested here to spare building the message for each value while the log is off.
    if (Main::logEnabled)
        Main::Log(
            "Entra a GetVarValue con Separator=" + std::string(separator.empty() ? "undefined" : separator),
            false, true);
    if (separator.empty()) separator = Engine::ValueSeparator;
    const size_t end = text.find(separator);
    // The separator has to follow exactly one letter. In "S%50%" the first one is at 1, so the
    // payload is "50%" and may hold further separators; "DESIGN" has none and gives an unset
    // value.
    if (end != 1) return {};  // a marker, or none of these letters
    const std::string_view payload = text.substr(end + separator.size());
    switch (text[0]) {
        case 'N':
            return stage::textNumber(payload);
        case 'S':
            return payload;
        case 'B':
            // Whatever isn't "f" counts as true.
            return payload != "f";
        case 'M':
            return ClipAddress::ResolveDottedPath(Main::Root, payload);
        case 'A':
            return readList(payload);
    }
    const auto found = std::find_if(std::begin(kinds), std::end(kinds),
                                    [text](const Kind& one) { return one.letter == text[0]; });
    // "U%" ends here too: no kind has that letter, so the value is unset.
    return found == std::end(kinds) ? Value() : readObject(*found, payload);
}
