// Names, descriptions and words to search for, as clubs allow them.
#pragma once
#include "engine/ui/InputField.h"

namespace BrandTexts {
// What is typed loses its emoji and all behind its last letter allowed. The callback hears each change.
void Limit(const Ref<InputField>& input, int letters, Callback<std::string> onChange = {});
bool HasForbiddenSign(const std::string& text);
bool IsAllowed(const std::string& text);  // without forbidden signs and bad words
int Length(const std::string& text);      // in letters
}  // namespace BrandTexts
