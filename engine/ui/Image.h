#pragma once
#include "engine/scene/SceneObject.h"

class Image : public Component {
public:
    PROP(std::string, sprite);  // a picture's name
    PROP(Color, color);
    PROP(float, fill) = 1;      // the part that is shown
};
