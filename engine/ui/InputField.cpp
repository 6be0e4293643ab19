#include "engine/ui/InputField.h"

#include "engine/core/Text.h"
#include "engine/host/Input.h"
#include "engine/scene/Template.h"
#include "engine/ui/Selection.h"
#include "engine/ui/layout/LayoutGroup.h"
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
        cutTo(characterLimit, now);  // a letter beyond the limit was never there to be taken away
        while (!now.empty() && !startsLetter(now.back())) now.pop_back();
        if (!now.empty()) now.pop_back();
    }
    Set(std::move(now));
}

std::string InputField::From(size_t letter) const {
    const std::string shown = Literal(Utf8(Characters(text).substr(letter)));
    return IsFocused() ? (isSelected_ ? marked(shown) : shown) + Input::composing + "|" : shown;
}

// Who writes more than the field has room for sees his last words.
void InputField::ShowText() {
    const Ref<LayoutGroup> layout = object->Get<LayoutGroup>();
    const Vector2 room = Rect::AreaOf(object.get()).Size() - (layout ? layout->padding * 2 : Vector2());
    const std::string all = From(0);
    if (all == written_ && room == room_) return;
    written_ = all;
    room_ = room;
    auto heightOf = [&](const std::string& shown) {
        txtInput->text = shown;
        return txtInput->PreferredSize(std::max(1.f, room.x)).y;
    };
    const float most = std::max(room.y, heightOf("|"));
    auto fits = [&](size_t letter) { return heightOf(From(letter)) <= most; };
    if (fits(0)) return;
    size_t tooEarly = 0, late = Characters(text).size();
    while (late - tooEarly > 1) {
        const size_t middle = (tooEarly + late) / 2;
        (fits(middle) ? late : tooEarly) = middle;
    }
    txtInput->text = From(late);
}

void InputField::LateFrame() {
    if (txtInput) ShowText();
    if (txtPlaceholder) txtPlaceholder->object->SetActive(text.empty() && !IsFocused());
}
