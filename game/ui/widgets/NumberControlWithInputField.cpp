#include "game/ui/widgets/NumberControlWithInputField.h"

TYPE_NAME(NumberControlWithInputField, "NumberControlWithInputField");

void NumberControlWithInputField::Wake() {
    Listen(InputValue->onValueChanged, [this](const std::string& text) { OnValueChangedInternal(text); });
    NumberControlBase::Wake();
}

void NumberControlWithInputField::SetValue(int value) {
    _codeChange = true;
    NumberControlBase::SetValue(value);
    _codeChange = false;  // here: a field that has this text already tells nobody
}

void NumberControlWithInputField::OnValueChangedInternal(const std::string& text) {
    if (_codeChange) return;
    if (int number = 0; !TryParse(text, number)) SetValue(MiniValue);
    OnValueChanged(Value());
}
