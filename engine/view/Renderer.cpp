#include "engine/view/Renderer.h"

#include "engine/data/Codec.h"
#include "engine/view/Pen.h"

template <> const engine::Codec& engine::codec<SortingLayer>() { return byName<SortingLayer>(); }

Material& Renderer::OwnMaterial() {
    if (!own_ || own_ != material)
        material = own_ = material ? Shared<Material>::Make(*material) : Shared<Material>::Make();
    return *own_;
}

const Shared<Material>& Renderer::DrawnMaterial() {
    if (built_ && base_ == material) return drawn_;
    built_ = true;
    base_ = drawn_ = material;
    for (Component* c : object->Components())
        if (auto* m = c->As<MaterialModifier>()) drawn_ = m->GetModifiedMaterial(drawn_);
    return drawn_;
}

float Renderer::Sharpness(const Pen& pen) {
    // As many pixels as it covers: a ray of light is stretched to eight times its length.
    float scale = std::sqrt(Vector2(pen.at.x).Length() * Vector2(pen.at.y).Length());
    constexpr float noise = 1e-6f;  // of turning; the slowest breathing is faster
    steady_ = std::fabs(scale - scale_) <= noise * scale ? steady_ + 1 : 0;
    scale_ = scale;
    constexpr int still = 3;
    if (steady_ >= still && scale > 0.02f) sharpness_ = scale;
    return sharpness_;
}
