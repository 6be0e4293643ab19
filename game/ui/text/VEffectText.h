// A text whose colour tags may be kept from changing how solid it is.
#pragma once
#include "engine/ui/Text.h"

class VEffectText : public Text {
public:
    PROP(bool, IgnoreRichTextAlpha) = false;

private:
    bool IgnoresTagAlpha() const override { return IgnoreRichTextAlpha; }
};
