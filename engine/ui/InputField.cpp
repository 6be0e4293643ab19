#include "engine/ui/InputField.h"

#include "engine/host/Input.h"
#include "engine/scene/Template.h"
#include "engine/ui/Selection.h"
#include "engine/view/Literal.h"

TYPE_NAME(InputField, "InputField");

static bool startsLetter(char c) { return (c & 0xC0) != 0x80; }  // of UTF-8

static void cutTo(int limit, std::string& t) {
    int letters = 0;
    for (size_t i = 0; i < t.size() && limit > 0; ++i)
        if (startsLetter(t[i]) && ++letters > limit) t.resize(i);
}

static std::string marked(const std::string& text) { return "<color=#7FB6FF>" + text + "</color>"; }

void InputField::Set(std::string t) {
    cutTo(characterLimit, t);
    if (t == text) return;
    text = std::move(t);
    onValueChanged(text);
}

void InputField::Focus() {
    if (!interactable || IsFocused()) return;
    if (focused) focused->EndEdit();
    focused = this;
    isSelected_ = false;
    if (selectsAll) SelectAll();
    Input::keyboard = true;
    Selection::Set(object);
}

void InputField::EndEdit() {
    if (!IsFocused()) return;
    focused = nullptr;
    Input::keyboard = false;
    onEndEdit(text);
}

void InputField::Frame() {
    if (!IsFocused()) return;
    if (Selection::Current() != object) return EndEdit();
    std::string now = text;
    for (char c : Input::typed) {
        if (c == '\n') {
            Set(now);
            return EndEdit();
        }
        if (std::exchange(isSelected_, false)) {
            now.clear();
            if (c == '\b') continue;
        }
        if (c != '\b') {
            now += c;
            continue;
        }
        cutTo(characterLimit, now);
        while (!now.empty() && !startsLetter(now.back())) now.pop_back();
        if (!now.empty()) now.pop_back();
    }
    Set(std::move(now));
}

void InputField::LateFrame() {
    const std::string shown = Literal(text);
    if (txtInput) txtInput->text = IsFocused() ? (isSelected_ ? marked(shown) : shown) + Input::composing + "|" : shown;
    if (txtPlaceholder) txtPlaceholder->object->SetActive(text.empty() && !IsFocused());
}
