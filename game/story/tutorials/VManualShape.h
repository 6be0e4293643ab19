// A shade over the whole screen, with holes in it.
#pragma once
#include "engine/ui/Image.h"

struct RectWithMargin {
    Box rect;          // in the world
    float margin = 0;  // a soft rim around it
    bool operator==(const RectWithMargin&) const = default;
};

class VManualShape : public Image {
public:
    const List<RectWithMargin>& Holes() const { return rectList; }
    void SetHoles(List<RectWithMargin> holes);
    void updateRectShape();

    OPTIONAL_NODE(SceneObject, maskSource);
    void updateSpriteInSceneObject();  // cuts the images below maskSource out instead; no tutorial does so yet

    Box textureArea{0, 0, 1, 1};  // the part of the screen that the texture covers: the holes; all else is shade

private:
    void Wake() override;
    void Draw(Pen& pen) override;

    List<RectWithMargin> rectList;
};
