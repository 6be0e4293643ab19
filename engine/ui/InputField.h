#pragma once
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"

// A line that the player writes.
class InputField : public Component, public PressHandler {
public:
    PROP(std::string, text);        // set it with Set
    PROP(int, characterLimit) = 0;  // letters; 0: none
    PROP(bool, interactable) = true;
    PROP(bool, selectsAll) = false;                 // what is typed first takes the place of all that it holds
    OPTIONAL_NODE(Text, txtInput, txtPlaceholder);  // show what it holds, and a hint while it is empty
    Signal<std::string> onValueChanged, onEndEdit;
    void Set(std::string t);  // cut to the limit
    void Focus();             // what is typed goes here from now on
    void SelectAll() { isSelected_ = !text.empty(); }
    void EndEdit();
    bool IsFocused() const { return focused.get() == this; }

private:
    static inline Ref<InputField> focused;
    void OnPointerClick(const Pointer&) override { Focus(); }
    void Frame() override;
    void LateFrame() override;
    void Disabled() override { EndEdit(); }
    void ShowText();
    std::string From(size_t letter) const;  // what it shows from that letter on
    std::string written_;                   // the text as it is shown: all of it, or its end
    Vector2 room_;
    bool isSelected_ = false;
};
