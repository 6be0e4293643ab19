// A number between a minus and a plus button. T shows it: a text or an input field.
#pragma once
#include "engine/ui/Button.h"

// The shown text is the only store of the number: Value parses it and SetValue writes it, so a
// subclass must be able to read back what it has written.
template <class T> class NumberControlBase : public Component {
public:
    NODE(T, InputValue);
    NODE(Button, AddButton, MinusButton);
    Callback<int> OnValueChanged;  // by the player
    PROP(int, MaxValue) = INT32_MAX;
    PROP(int, MiniValue) = 1;
    PROP(int, OffsetValue) = 1;  // a step

    // The limits are set before SetValue, which clamps to them and switches the buttons by them.
    // OnValueChanged is not called.
    virtual void Init(int minValue, int maxValue, int offset) {
        MiniValue = minValue;
        MaxValue = maxValue;
        OffsetValue = offset;
        SetValue(MiniValue);
    }
    int Value() const {  // 0 when what is shown is no number
        int value = 0;
        TryParse(DisplayValue(), value);
        return value;
    }
    virtual void SetValue(int value) {
        value = Within(value);
        SetDisplayValue(std::to_string(value));
        AddButton->interactable = value < MaxValue;
        MinusButton->interactable = value > MiniValue;
    }
    virtual void Reset() { SetValue(MiniValue); }
    virtual void OnAdd() {
        if (Value() < MaxValue) ChangeBy(OffsetValue);
    }
    virtual void OnMinus() {
        // Negated in 64 bits, where even the lowest int has a positive counterpart.
        if (Value() > MiniValue) ChangeBy(-int64_t{OffsetValue});
    }

    virtual std::string DisplayValue() const = 0;
    virtual void SetDisplayValue(const std::string& text) = 0;

protected:
    void Wake() override {
        Listen(AddButton->onClick, [this] { OnAdd(); });
        Listen(MinusButton->onClick, [this] { OnMinus(); });
        // Starts at the minimum, whatever text the template holds.
        SetValue(MiniValue);
    }

private:
    // Works in 64 bits, so that a step from near INT32_MAX ends at the maximum and does not
    // overflow. With limits of 1 and 10 and a step of 4, 9 goes to 10. Should the limits cross,
    // the maximum wins.
    int Within(int64_t value) const {
        return static_cast<int>(std::min<int64_t>(std::max<int64_t>(value, MiniValue), MaxValue));
    }
    void ChangeBy(int64_t step) {
        SetValue(Within(Value() + step));
        OnValueChanged(Value());
    }
};
