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
