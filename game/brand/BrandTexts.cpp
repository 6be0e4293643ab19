/*
 * Keeps what a player types within a length and a set of signs, counting characters rather than
 * bytes so that names in any script get their full length.
 */
#include "game/brand/BrandTexts.h"

#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"

void BrandTexts::Limit(const Ref<InputField>& input, int letters, Callback<std::string> onChange) {
    constexpr int room = 5;  // for emoji, which are taken out again
    input->characterLimit = letters + room;
    for (auto& label : {input->txtInput, input->txtPlaceholder})
        if (label) GameUtils::ReplaceSystemChsFont(label);
    input->onValueChanged += loose([input, letters, onChange](const std::string& typed) {
        const std::string text = Utf8(Characters(GameUtils::FilterEmoji(typed)).substr(0, letters));
        // The cleaned text comes back unchanged and goes on to onChange, which therefore gets no
        // overlong text: with letters at 10, 12 typed characters are first cut to 10.
        if (text != typed) return input->Set(text);  // calls this function again
        onChange(text);
    });
}

bool BrandTexts::HasForbiddenSign(const std::string& text) {
    // A dot or space is refused only at the end: "a.b" passes, "ab." does not.
    return text.find_first_of("\t*?|\\/:\"'<>#{}%~&[]") != text.npos || text.ends_with('.') || text.ends_with(' ');
}

bool BrandTexts::IsAllowed(const std::string& text) {
    return !HasForbiddenSign(text) && !VGameTableTools::IsNickNameBadWord(text);
}

int BrandTexts::Length(const std::string& text) { return static_cast<int>(Characters(text).size()); }
