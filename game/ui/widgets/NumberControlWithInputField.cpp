#include "game/ui/widgets/NumberControlWithInputField.h"

TYPE_NAME(NumberControlWithInputField, "NumberControlWithInputField");

void NumberControlWithInputField::Wake() {
    Listen(InputValue->onValueChanged, [this](const std::string& text) { OnValueChangedInternal(text); });
    NumberControlBase::Wake();
}

void NumberControlWithInputField::SetValue(int value) {
    _codeChange = true;
    NumberControlBase::SetValue(value);
    _codeChange = false;  // not where the field is heard: it tells nothing when it had this text already
}

void NumberControlWithInputField::OnValueChangedInternal(const std::string& text) {
    if (_codeChange) return;
    if (int number = 0; !TryParse(text, number)) SetValue(MiniValue);
    OnValueChanged(Value());
}
