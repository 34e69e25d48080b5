#pragma once

#include <algorithm>
#include <cmath>
#include <iterator>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/save/Escape.h"
#include "engine/save/SaveCodec.h"
#include "engine/scene/Item.h"
#include "engine/scene/ItemOrName.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// Each class has one table of the fields that saved games keep, which serves writing and reading. A record
// holds the values only, in the order of the rows: another table can't read it (Fingerprint).
template <class Owner>
struct Field {
    std::string_view name;
    Value (*get)(const Owner&);
    bool (*set)(Owner&, const Value&);  // false for a value that the field can't have
};

namespace saved {

template <class T>
inline constexpr bool isFlagNumberOrText =
    std::is_arithmetic_v<T> || std::is_same_v<T, std::string> || std::is_same_v<T, Value>;

// What a field says as a value

template <class T>
Value valueOf(const T& field) {
    static_assert(isFlagNumberOrText<T>);
    if constexpr (std::is_same_v<T, std::string>)
        return field.empty() ? Value() : Value(field);  // an empty text is one that nobody has set
    else
        return field;
}
inline Value valueOf(const ClipRef& field) { return field; }
template <class T>
Value valueOf(T* const& field) {
    return static_cast<stage::Object*>(field);
}
inline Value valueOf(const ItemOrName& field) {
    Item* const item = field;
    return item ? valueOf(item) : valueOf(field.name());
}
template <class T>
Value valueOf(const std::optional<T>& field) {
    return field ? valueOf(*field) : Value();
}
template <class T>
Value valueOf(const std::vector<T>& field) {
    stage::List list;
    for (const T& element : field) list.push_back(valueOf(element));
    return list;
}
// Counts from 1: place 0 is empty.
template <class T>
Value valueOf(const Numbered<T>& field) {
    stage::List list;
    if (!field.empty()) list.emplace_back();
    for (const T& element : field) list.push_back(valueOf(element));
    return list;
}

// And back. An unset value empties the field.

inline bool take(bool& field, const Value& value) {
    field = value.flag();
    return !value.isSet() || value.kind() == Value::Kind::Flag;
}
inline bool take(int& field, const Value& value) {
    const double number = value.isSet() ? value.number() : 0;
    if (!(std::abs(number) <= std::numeric_limits<int>::max())) return false;
    field = int(number);
    return !value.isSet() || value.kind() == Value::Kind::Number;
}
// One that is no number, or of no use, leaves the field as a new game has it.
inline bool take(double& field, const Value& value) {
    constexpr double largest = 1e9;
    const double number = value.isSet() ? value.number() : 0;
    if (std::abs(number) <= largest) field = number;
    return !value.isSet() || value.kind() == Value::Kind::Number;
}
inline bool take(std::string& field, const Value& value) {
    field = value.text();
    return !value.isSet() || value.kind() == Value::Kind::Text;
}
inline bool take(Value& field, const Value& value) {
    field = value;
    return true;
}
inline bool take(ClipRef& field, const Value& value) {
    field = value.clip();
    return !value.isSet() || field;
}
template <class T>
bool take(T*& field, const Value& value) {
    field = value.as<T>();
    return !value.isSet() || field;
}
inline bool take(ItemOrName& field, const Value& value) {
    Item* const item = value.as<Item>();
    field = item ? ItemOrName(item) : ItemOrName(std::string_view(value.text()));
    return !value.isSet() || item || value.kind() == Value::Kind::Text;
}
template <class T>
bool take(std::optional<T>& field, const Value& value) {
    if (!value.isSet()) {
        field.reset();
        return true;
    }
    T content{};
    const bool fits = take(content, value);
    field = content;
    return fits;
}

template <class T>
inline constexpr bool isReference = std::is_pointer_v<T> || std::is_same_v<T, ClipRef>;

// References to what the game no longer has are left out.
template <class T, class Add>
bool takeElements(const Value& value, size_t first, Add add) {
    const stage::List* list = value.list();
    for (size_t i = first; list && i < list->size(); ++i) {
        T element{};
        if (!take(element, (*list)[i])) return false;
        if constexpr (isReference<T>)
            if (!element) continue;
        add(std::move(element));
    }
    return !value.isSet() || list;
}
template <class T>
bool take(std::vector<T>& field, const Value& value) {
    field.clear();
    return takeElements<T>(value, 0, [&field](T element) { field.push_back(std::move(element)); });
}
template <class T>
bool take(Numbered<T>& field, const Value& value) {
    field.clear();
    return takeElements<T>(value, 1, [&field](T element) { field.add(std::move(element)); });
}

// Rows

template <class Owner, auto place>
auto& in(Owner& owner) {
    if constexpr (std::is_member_pointer_v<decltype(place)>)
        return owner.*place;
    else
        return *place;  // of a static class
}

template <class Owner>
bool ignore(Owner&, const Value&) {
    return true;
}

template <class Owner, auto place>
constexpr Field<Owner> kept(std::string_view name) {
    return {name, [](const Owner& owner) { return valueOf(in<const Owner, place>(owner)); },
            [](Owner& owner, const Value& value) { return take(in<Owner, place>(owner), value); }};
}

// A number that has a meaning within bounds only. Others count as the nearest, and never cost a saved game.
template <class Owner, auto place, int least, int most>
constexpr Field<Owner> within(std::string_view name) {
    return {name, [](const Owner& owner) { return valueOf(in<const Owner, place>(owner)); },
            [](Owner& owner, const Value& value) {
                auto& field = in<Owner, place>(owner);
                if (!take(field, value)) return false;
                field = std::clamp<std::decay_t<decltype(field)>>(field, least, most);
                return true;
            }};
}

template <class List>
int countOf(const List& list) {
    if constexpr (requires { list.count(); })
        return list.count();
    else
        return int(list.size());
}

// Written for the record's sake: the game knows it already, or has no use for it.
template <class Owner, auto place>
constexpr Field<Owner> written(std::string_view name) {
    return {name, [](const Owner& owner) { return valueOf(in<const Owner, place>(owner)); }, ignore<Owner>};
}
template <class Owner, auto list>
constexpr Field<Owner> counted(std::string_view name) {
    return {name, [](const Owner& owner) { return Value(countOf(in<const Owner, list>(owner))); },
            ignore<Owner>};
}
template <class Owner, auto start>
constexpr Field<Owner> unused(std::string_view name) {
    return {name,
            [](const Owner&) {
                if constexpr (std::is_null_pointer_v<decltype(start)>)
                    return Value();
                else
                    return Value(start);
            },
            ignore<Owner>};
}

// Records

inline constexpr std::initializer_list<std::string_view> separators = {Engine::CRLF, Engine::RecordSeparator,
                                                                       Engine::SavePartSeparator};

template <class Owner, size_t count>
std::string write(const Owner& owner, const Field<Owner> (&fields)[count]) {
    std::string record;
    for (const Field<Owner>& field : fields) {
        const Value value = field.get(owner);
        const std::string encoded = SaveCodec::encodeValue(value, field.name);
        const bool holdsText = value.kind() == Value::Kind::Text || value.kind() == Value::Kind::List;
        record += holdsText ? escaped(encoded, separators) : encoded;
        record += Engine::CRLF;
    }
    return record;
}

// Records hold no names, so a table with other rows can't read them: this is part of the game's fingerprint.
template <class Owner, size_t count>
std::string namesOf(const Field<Owner> (&fields)[count]) {
    std::string names;
    for (const Field<Owner>& field : fields) names.append(field.name).append("\n");
    return names;
}

// The last line may be missing, and more lines than fields may follow.
template <class Owner, size_t count>
bool read(std::string_view record, Owner& owner, const Field<Owner> (&fields)[count]) {
    bool ended = false;
    for (const Field<Owner>& field : fields) {
        if (ended) {
            Main::Log("Falta el campo " + std::string(field.name));
            return false;
        }
        const size_t end = record.find(Engine::CRLF);
        ended = end == record.npos;
        const std::string_view line = record.substr(0, end);
        if (!field.set(owner, SaveCodec::GetVarValue(unescaped(line)))) {
            Main::Log("El campo " + std::string(field.name) + " no puede valer " + std::string(line));
            return false;
        }
        record.remove_prefix(ended ? record.size() : end + Engine::CRLF.size());
    }
    return true;
}

}  // namespace saved

// Rows of the tables, by the field's own name
#define KEPT(owner, field) saved::kept<owner, &owner::field>(#field)
#define WITHIN(owner, field, least, most) saved::within<owner, &owner::field, least, most>(#field)
#define WRITTEN(owner, field) saved::written<owner, &owner::field>(#field)
#define COUNTED(owner, list) saved::counted<owner, &owner::list>("n" #list)
#define UNUSED(owner, name, start) saved::unused<owner, start>(#name)  // as it starts
