// The player may also type the number. OnValueChanged then hears it as it is, within the range or not.
#pragma once
#include "engine/ui/InputField.h"
#include "game/ui/widgets/NumberControlBase.h"

class NumberControlWithInputField : public NumberControlBase<InputField> {
public:
    void SetValue(int value) override;
    std::string DisplayValue() const override { return InputValue->text; }
    void SetDisplayValue(const std::string& text) override { InputValue->Set(text); }

private:
    void Wake() override;
    void OnValueChangedInternal(const std::string& text);

    bool _codeChange = false;  // while SetValue writes
};
