/*
 * A number control whose value stands on a text and changes by its buttons or by code.
 */
#pragma once
#include "engine/ui/Text.h"
#include "game/ui/widgets/NumberControlBase.h"

class NumberControlWithText : public NumberControlBase<Text> {
public:
    PROP(bool, ShowMaxValue) = false;  // 3/10

    std::string DisplayValue() const override;
    void SetDisplayValue(const std::string& text) override;
};
