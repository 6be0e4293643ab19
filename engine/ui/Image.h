#pragma once
#include "engine/ui/Graphic.h"

class Image : public Graphic {
public:
    PROP(std::string, sprite);          // a picture's name
    PROP(std::string, overrideSprite);  // shown instead while it is set
    PROP(float, fill) = 1;              // the part that is shown, from the left
    PROP(float, hitAlpha) = 0;          // touches go through where the picture is less solid than this
    Shared<Texture> texture;            // shown instead of any sprite: what a camera sees, a photo

    const std::string& Shown() const { return overrideSprite.empty() ? sprite : overrideSprite; }
    void SetNativeSize();  // as large as the picture itself
    Vector2 PreferredSize() const override;
    bool Hit(Vector2 point) const override;

private:
    void Draw(Pen& pen) override;
};
