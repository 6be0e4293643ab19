// Small steps on texts.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/List.h"

List<std::string> Split(std::string_view text, char at);  // keeps empty pieces; an empty text is one empty piece
std::string Join(const List<std::string>& pieces, std::string_view between);
std::string_view Trim(std::string_view text);
std::string Lower(std::string_view text);  // ASCII letters
std::string Upper(std::string_view text);
std::string Replace(std::string_view text, std::string_view old, std::string_view by);  // every one

// UTF-8 as whole characters. A broken byte reads as U+FFFD.
std::u32string Characters(std::string_view utf8);
std::string Utf8(std::u32string_view characters);
