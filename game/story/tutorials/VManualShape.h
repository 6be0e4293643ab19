// Makes the image beside it, which covers the screen, a shade with holes in it.
#pragma once
#include "engine/ui/Image.h"

struct RectWithMargin {
    Box rect;          // in the world
    float margin = 0;  // a soft rim around it
    bool operator==(const RectWithMargin&) const = default;
};

class VManualShape : public Component {
public:
    List<RectWithMargin> rectList;
    void updateRectShape(bool forceUpdate);  // without holes only when forced

    OPTIONAL_NODE(SceneObject, maskSource);
    void updateSpriteInSceneObject();  // holes in the shapes of the images there

private:
    void Wake() override;
};
