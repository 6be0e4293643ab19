#pragma once
#include "engine/ui/Graphic.h"
#include "engine/view/ShownPicture.h"

class Image : public Graphic {
public:
    PROP(std::string, sprite);          // a picture's name, see Pictures
    PROP(std::string, overrideSprite);  // shown instead while it is set
    PROP(float, fill) = 1;              // the part that is shown, from the left
    PROP(bool, radial) = false;         // that part is a sector: clockwise from the top
    PROP(float, hitAlpha) = 0;          // touches go through where the picture is less solid than this
    Shared<Texture> texture;            // shown instead of any sprite: what a camera sees

    const std::string& Shown() const { return overrideSprite.empty() ? sprite : overrideSprite; }
    // As large as the drawing, photo or texture itself. Other pictures are painted at any size: theirs stays.
    void SetNativeSize();
    Vector2 PreferredSize(float width = 0) const override;
    bool Hit(Vector2 point) const override;

private:
    void Draw(Pen& pen) override;
    ShownPicture picture_;
};
