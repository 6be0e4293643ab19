#pragma once
#include <string>

#include "engine/core/List.h"

// What names tell. The words that are known stand in content/theme-words.json.
class Words {
public:
    static List<std::string> Split(std::string_view name);  // "txtGemLocal" is txt, gem, local
    static List<std::string> Of(std::string_view name);     // one word for all that mean the same: text, gem, local
    static std::string PictureOf(const List<std::string>& words);  // of the last word that has one
    static std::string PictureOf(std::string_view name) { return PictureOf(Of(name)); }
};
