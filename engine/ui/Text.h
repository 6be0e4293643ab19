#pragma once
#include "engine/scene/SceneObject.h"

class Text : public Component {
public:
    PROP(std::string, text);
    PROP(Color, color);
};
