#include "engine/ui/InputField.h"

#include "engine/host/Input.h"
#include "engine/scene/Template.h"

TYPE_NAME(InputField, "InputField");

static bool startsLetter(char c) { return (c & 0xC0) != 0x80; }  // of UTF-8

void InputField::Set(std::string t) {
    int letters = 0;
    for (size_t i = 0; i < t.size() && characterLimit > 0; ++i)
        if (startsLetter(t[i]) && ++letters > characterLimit) t.resize(i);
    if (t == text) return;
    text = std::move(t);
    onValueChanged(text);
}

void InputField::Focus() {
    if (!interactable || IsFocused()) return;
    if (focused) focused->EndEdit();
    focused = this;
    Input::keyboard = true;
}

void InputField::EndEdit() {
    if (!IsFocused()) return;
    focused = nullptr;
    Input::keyboard = false;
    onEndEdit(text);
}

void InputField::Frame() {
    if (!IsFocused()) return;
    std::string now = text;
    for (char c : Input::typed) {
        if (c == '\n') {
            Set(now);
            return EndEdit();
        }
        if (c != '\b') {
            now += c;
            continue;
        }
        while (!now.empty() && !startsLetter(now.back())) now.pop_back();
        if (!now.empty()) now.pop_back();
    }
    Set(std::move(now));
}
