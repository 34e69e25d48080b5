#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "stage/Ref.h"

namespace stage {

class Clip;
class Value;

// What a value may point to besides clips: the records of the game's model. Registries own them.
class Object {
  public:
    virtual ~Object() = default;
};

using List = std::vector<Value>;
using Function = std::function<Value(const List& arguments)>;

// A value that may be unset: a clip's run-time property, a flag or variable of the game, a field of a saved
// game. Values compare loosely, as the game's content expects: "5" equals 5, true equals 1, and unset
// equals only unset. Reading a value as another kind converts it by the same rules and never fails.
class Value {
  public:
    enum class Kind { Unset, Flag, Number, Text, List, Clip, Object, Function };

    Value() = default;
    Value(bool flag) : data_(flag) {}
    Value(int number) : data_(double(number)) {}
    Value(double number) : data_(number) {}
    Value(const char* text) : data_(std::string(text)) {}
    Value(std::string_view text) : data_(std::string(text)) {}
    Value(std::string text) : data_(std::move(text)) {}
    Value(List list) : data_(std::make_shared<List>(std::move(list))) {}
    Value(Clip* clip);  // a null pointer gives an unset value, here and below
    Value(const Ref<Clip>& clip) : Value(clip.get()) {}
    Value(Object* object);
    Value(Function function) : data_(std::make_shared<Function>(std::move(function))) {}

    Kind kind() const { return Kind(data_.index()); }
    bool isSet() const { return kind() != Kind::Unset; }

    bool flag() const;         // unset, false, 0, not-a-number and "" are false
    double number() const;     // unset and texts that are no number give not-a-number; "" gives 0
    std::string text() const;  // numbers as numberText; unset gives ""
    Clip* clip() const;        // null when the value is no clip
    Object* object() const;    // null when the value is no object
    template <class T>
    T* as() const {
        return dynamic_cast<T*>(object());
    }
    List* list() const;  // lists are shared, not copied
    Value call(const List& arguments = {}) const;

  private:
    std::variant<std::monostate, bool, double, std::string, std::shared_ptr<List>, Ref<Counted>, Object*,
                 std::shared_ptr<Function>>
        data_;
};

bool looselyEqual(const Value& a, const Value& b);

// The shortest decimal text that reads back as the same number: 3, 0.5, -12.35, 1e+21, NaN.
std::string numberText(double number);
// The number that a whole text stands for, not-a-number when it stands for none.
double textNumber(std::string_view text);

}  // namespace stage
