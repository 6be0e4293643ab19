// A saved enumeration, written as the name of its value. A name that nobody knows reads as the value in the mark.
//
//   SAVED_BY_NAME(State::CLOSE, _state) = State::OPEN;
#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/data/Record.h"
#include "game/runtime/GameUtils/Data.h"

namespace engine {
template <auto unknown> const Codec& byNameOr() {
    using Value = decltype(unknown);
    constexpr auto write = [](const void* value, JsonWriter& to, JsonStyle style) {
        const std::string name = NameOf(*static_cast<const Value*>(value));
        return codec<std::string>().write(&name, to, style);
    };
    constexpr auto read = [](void* value, const Json& from, JsonStyle style) {
        std::string name;
        codec<std::string>().read(&name, from, style);
        *static_cast<Value*>(value) = GameUtils::TryParseEnum(name, unknown);
    };
    static constexpr Codec byName{write, read};
    return byName;
}
}  // namespace engine

#define SAVED_BY_NAME(unknown, name) ENGINE_SAVED(#name, name, &::engine::byNameOr<unknown>, decltype(unknown))
