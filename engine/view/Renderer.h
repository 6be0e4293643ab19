#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/scene/SceneObject.h"
#include "engine/view/Material.h"

NAMED_ENUM(SortingLayer, Default, Ground, Element, Effect, GameUI, UponGameUI, UI)  // the last is in front
template <> const engine::Codec& engine::codec<SortingLayer>();

class Pen;

// Something that can be seen. Within a layer the higher order is in front, and among equals what comes later in the
// tree.
class Renderer : public Component {
public:
    PROP(SortingLayer, sortingLayer) = SortingLayer::Default;
    PROP(int, order) = 0;
    PROP(Color, color);
    PROP(Shared<Material>, material);  // may be shared with others: change OwnMaterial instead

    Material& OwnMaterial();
    const Shared<Material>& DrawnMaterial();  // after all modifiers
    void RebuildMaterial() { built_ = false; }

    virtual void Draw(Pen& pen) = 0;

protected:
    // How large pictures have to be painted: as things are scaled once they stand still, not while they grow or shrink.
    float Sharpness(const Pen& pen);

private:
    Shared<Material> base_, drawn_, own_;
    bool built_ = false;
    float scale_ = 1, sharpness_ = 1;
    int steady_ = 0;  // frames with the same scale
};
