// What the inputs of the debug dialog do with a text, once it is written.
//
//   Typed(name)                                  any text
//   Typed(count)                                 a number; an empty text changes nothing, any other is an error
//   Typed(count, {.empty = Unread::Fails})       an empty one too
//   Typed(count, {.empty = Unread::Clears})      an empty one is 0
//   Typed(count, {.otherwise = 0})               what is no number counts as 0
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Number.h"

using TextHandler = Function<void(const std::string&)>;

enum class Unread { Keeps, Clears, Fails };
struct TypedNumber {
    Unread empty = Unread::Keeps;
    std::optional<int> otherwise = {};
};

inline TextHandler Typed(std::string& target) {
    return [&target](const std::string& text) { target = text; };
}

template <class Number>
    requires std::is_arithmetic_v<Number>
TextHandler Typed(Number& target, TypedNumber rule = {}) {
    return [&target, rule](const std::string& text) {
        if (text.empty() && rule.empty == Unread::Clears) target = {};
        if (text.empty() && rule.empty != Unread::Fails) return;
        if (TryParse(text, target)) return;
        if (!rule.otherwise) throw Error("\"" + text + "\" is no number");
        target = static_cast<Number>(*rule.otherwise);
    };
}
