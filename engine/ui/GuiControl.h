#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollRect.h"
#include "engine/ui/Toggle.h"

// How large a control of a Gui is, and its colour.
struct GuiLook {
    float width = 0, height = 0;  // 0: as its template says, which mostly leaves it to what it holds
    float most = 0;               // of its width: longer texts wrap or shrink
    bool grow = false;            // takes what is left along its group
    Color color = {};             // of its text; white: as its template says
    bool operator==(const GuiLook&) const = default;
};

// A node behind a Gui: a copy of one in the template that Gui::controls names.
class GuiControl : public Component {
public:
    OPTIONAL_NODE(Text, caption);
    OPTIONAL_NODE(Image, filled);         // of a bar
    OPTIONAL_NODE(SceneObject, content);  // of a group, else its own node holds what stands in it
    Ref<Button> button;
    Ref<Toggle> toggle;
    Ref<InputField> field;

    void Show(const GuiLook& look, bool interactable);
    // Whether somebody pressed or changed it since the last time.
    bool TakeUse() { return std::exchange(used_, false); }
    Ref<SceneObject> Content() const { return content ? content : object; }

private:
    void Wake() override;
    void SetLook(const GuiLook& look);
    GuiLook look_, own_;
    bool used_ = false;
};
