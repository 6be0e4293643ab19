#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/ui/Graphic.h"
#include "engine/view/ShownPicture.h"
#include "engine/view/Writing.h"

NAMED_ENUM(TextAlign, Left, Center, Right)
template <> const engine::Codec& engine::codec<TextAlign>();

// Knows <size=40> and <color=#FF655D>, with two more digits for the alpha. <b> and <i> are left out and change nothing.
class Text : public Graphic {
public:
    PROP(std::string, text);
    PROP(std::string, style);   // of the theme; a colour other than white replaces the style's own
    PROP(std::string, font);    // a file of the content; without one the theme's, in the style's weight
    PROP(float, fontSize) = 0;  // 0: the style's
    PROP(Color, outlineColor) = { 0, 0, 0, 0 };  // transparent: the style's
    PROP(TextAlign, align) = TextAlign::Center;
    PROP(int, revealed) = -1;                              // so many letters are shown; negative: all
    int Letters() const { return Written({}).Letters(); }  // tags do not count
    Vector2 PreferredSize(float width = 0) const override;
    Vector2 ShownSize() const;  // of its letters and its skin, as they are drawn in its rectangle

private:
    virtual bool IgnoresTagAlpha() const { return false; }  // all letters are as solid as the text's own colour

    struct Looks {
        std::string text, font;
        const TextStyle* style = nullptr;
        float fontSize = 0;
        Color outlineColor;
        Vector2 room;
        bool ignoresTagAlpha = false;
        bool operator==(const Looks&) const = default;
    };
    Writing& Written(Vector2 room) const;  // kept from the last time, or fitted; 0: all the room it wants
    Writing fittedInto(const Vector2& room) const;
    const TextStyle& look() const;
    void Draw(Pen& pen) override;
    struct Kept {
        Looks looks;
        Writing writing;
    };
    mutable Kept kept_[4];  // it is measured and drawn in different rooms, again and again
    mutable size_t oldest_ = 0;
    ShownPicture skin_;
    Writing* seen_ = nullptr;  // a kept one that stays on screen until the letters of the next are painted
};
