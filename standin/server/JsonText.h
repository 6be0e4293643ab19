// Finds a part of a JSON text without building its tree: a save is passed on as it came.
#pragma once
#include <string_view>

namespace standin::JsonText {
// Both are empty when there is no such thing.
std::string_view Member(std::string_view object, std::string_view key);
std::string_view FirstElement(std::string_view array);
}  // namespace standin::JsonText
