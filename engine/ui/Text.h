#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/ui/Graphic.h"

NAMED_ENUM(TextAlign, Left, Center, Right)
template <> const engine::Codec& engine::codec<TextAlign>();

// Knows <b>, <size=40> and <color=#FF655D>, with two more digits for the alpha.
class Text : public Graphic {
public:
    PROP(std::string, text);
    PROP(std::string, style) = "body";         // of the theme; a colour other than white replaces the style's own
    PROP(float, fontSize) = 0;                 // 0: the style's
    PROP(Color, outlineColor) = {0, 0, 0, 0};  // transparent: the style's
    PROP(TextAlign, align) = TextAlign::Center;
    PROP(bool, wrap) = false;  // breaks long lines; otherwise they shrink to fit
    PROP(int, revealed) = -1;  // so many characters are shown; -1: all
    Vector2 PreferredSize() const override;

private:
    void Draw(Pen& pen) override;
};
