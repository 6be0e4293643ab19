// How level files write names of the board and places on it.
#pragma once
#include "engine/core/Error.h"
#include "engine/core/List.h"
#include "engine/core/NamedEnum.h"
#include "game/match3/model/VCoordinate.h"

namespace VMatch3 {
// Raises an error for what is no name. Numbers and "COUNT" are none, though ParseEnum takes them for members.
template <class E> E ParseName(const std::string& text) {
    const std::optional<E> member = ParseEnum<E>(text);
    if (member && NameOf(*member) == text && text != "COUNT" && std::isalpha(text[0])) return *member;
    throw Error("no such name: \"" + text + "\"");
}

template <class E> List<E> ParseNames(const List<std::string>& texts) {
    List<E> all;
    for (const std::string& text : texts) all.push_back(ParseName<E>(text));
    return all;
}

// Where a cell stands in each list that has one entry for every cell.
inline size_t PlaceInFile(VCoordinate co, int width) { return static_cast<size_t>(co.x + co.y * width); }
}  // namespace VMatch3
