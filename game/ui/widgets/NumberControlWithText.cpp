/*
 * Keeps the number on a plain text, with the maximum behind a slash if wanted: for 3 of 10 it
 * writes 3/10 and reads back only the 3.
 */
#include "game/ui/widgets/NumberControlWithText.h"

TYPE_NAME(NumberControlWithText, "NumberControlWithText");

std::string NumberControlWithText::DisplayValue() const {
    return ShowMaxValue ? Split(InputValue->text, '/')[0] : InputValue->text;
}

void NumberControlWithText::SetDisplayValue(const std::string& text) {
    InputValue->text = ShowMaxValue ? Format("{0}/{1}", text, MaxValue) : text;
}
