#include "engine/ui/GuiControl.h"

#include "engine/scene/Template.h"
#include "engine/ui/layout/LayoutElement.h"

TYPE_NAME(GuiControl, "GuiControl");

void GuiControl::Wake() {
    auto heard = [this](const auto&...) { used_ = true; };
    if ((button = object->Get<Button>())) Listen(button->onClick, heard);
    if ((toggle = object->Get<Toggle>())) Listen(toggle->onValueChanged, heard);
    if ((field = object->Get<InputField>())) Listen(field->onValueChanged, heard);
    const LayoutElement& element = *object->GetOrAdd<LayoutElement>();
    own_ = {element.size.x, element.size.y, element.most, element.grow, caption ? caption->color : Color()};
    look_ = own_;
}

void GuiControl::Show(const GuiLook& look, bool interactable) {
    if (button) button->interactable = interactable;
    if (toggle) toggle->interactable = interactable;
    if (field) field->interactable = interactable;
    SetLook({look.width > 0 ? look.width : own_.width, look.height > 0 ? look.height : own_.height,
             look.most > 0 ? look.most : own_.most, look.grow || own_.grow,
             look.color == Color() ? own_.color : look.color});
}

void GuiControl::SetLook(const GuiLook& look) {
    if (look == look_) return;
    look_ = look;
    LayoutElement& element = *object->Get<LayoutElement>();
    element.size = {look.width, look.height};
    element.most = look.most;
    element.grow = look.grow;
    // The layout takes any size that it did not give itself for one that code wants.
    object->GetOrAdd<Rect>()->size = {look.width > 0 ? look.width : element.given.x,
                                      look.height > 0 ? look.height : element.given.y};
    if (caption) caption->color = look.color;
}
