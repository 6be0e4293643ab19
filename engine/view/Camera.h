#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/view/Strokes.h"
#include "engine/view/Texture.h"

// Draws what lies around it into a texture, in every frame.
class Camera : public Component {
public:
    PROP(float, size) = 540;  // half the height of what it sees
    Shared<Texture> target;
    PROP(Color, background) = { 0, 0, 0, 0 };
    Box View() const;

private:
    friend class Device;
    void Enabled() override { all_.push_back(this); }
    void Disabled() override { all_.Remove(this); }
    static inline List<Ref<Camera>> all_;
    Strokes strokes_;
};
