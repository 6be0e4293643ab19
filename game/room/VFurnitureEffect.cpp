/*
 * Builds glowing outlines with sparkles from a list of layouts, one pair of particle systems for
 * each. The props create the template once and ApplyProps clones its first pair until there are
 * enough, then lays each out, from the stored values or, with isAuto, from size and position
 * alone. RecordPropsAndDestroyEffects reads the pairs back into layouts.
 */
#include "game/room/VFurnitureEffect.h"

#include "game/room/FurnitureEffects.h"
#include "game/runtime/GameUtils/Scene.h"

TYPE_NAME(VFurnitureEffect, "VFurnitureEffect");
TYPE_NAME(VFurnitureEffectProps, "VFurnitureEffectProps");

using namespace FurnitureEffects;
using OutlineLayout = VFurnitureEffectProps::outlineWithLizi;

Ref<SceneObject> VFurnitureEffectProps::GenerateFurnitureEffect() {
    // Raised before loading, so a failed attempt isn't repeated until Reset.
    if (std::exchange(_recovered, true)) return nullptr;
    auto effect = MakeBeside(object, "Rooms/Common/effect/fx");
    if (!effect) return nullptr;
    effect->Get<VFurnitureEffect>()->ApplyProps(*this);
    // First among its siblings, so that the furniture is drawn over it.
    effect->SetSiblingIndex(0);
    return effect;
}

static OutlineLayout bySizeAlone(OutlineLayout layout) {
    constexpr float sparklesPerUnit = 0.05f;
    layout.liziTransformLocalPos = layout.outlineTransformLocalPos = layout.autoPos;
    layout.liziTransformLocalRot = {-180, 0, 0};
    layout.liziTransformLocalScale = {1, 1, 1};
    layout.liziShapeScale = layout.size;
    // A size of 300 by 400 has the length 500 and gets 25 sparkles. Fractions are cut off: 30 by
    // 40 gives 2.5, so 2.
    layout.liziMaxParticles = static_cast<int>(layout.size.Length() * sparklesPerUnit);
    layout.outlineStartSize = 1;
    layout.outlineTransformLocalRot = {};
    layout.outlineTransformLocalScale = layout.size;  // particles here face the player: their height is y
    return layout;
}

void VFurnitureEffect::FindSystems() {
    lizi = SystemsNamed(object, "lizi");
    outlines = SystemsNamed(object, "outline");
}

void VFurnitureEffect::ApplyProps(const VFurnitureEffectProps& props) {
    FindSystems();
    // The template brings pair 0, so three layouts need two clones. They are made before the loop
    // below changes pair 0, and so start from the untouched template.
    for (int i = 1; i < props.outlineVFX.Count(); ++i) {
        outlines.push_back(Clone(outlines[0]));
        lizi.push_back(Clone(lizi[0]));
    }
    for (int i = 0; i < props.outlineVFX.Count(); ++i) {
        const OutlineLayout layout = props.isAuto ? bySizeAlone(props.outlineVFX[i]) : props.outlineVFX[i];
        Place(lizi[i]->object, layout.liziTransformLocalPos, layout.liziTransformLocalRot,
              layout.liziTransformLocalScale);
        lizi[i]->area = layout.liziShapeScale;
        // 20 particles that live for 2 seconds need a rate of 10.
        lizi[i]->rate = static_cast<float>(layout.liziMaxParticles) / lizi[i]->lifetime;  // so many live at a time
        Place(outlines[i]->object, layout.outlineTransformLocalPos, layout.outlineTransformLocalRot,
              layout.outlineTransformLocalScale);
        outlines[i]->size = layout.outlineStartSize;
        ShowPicture(*outlines[i], layout.outlineTex);
    }
}

void VFurnitureEffect::RecordPropsAndDestroyEffects() {
    FindSystems();
    auto& layouts = object->GetOrAdd<VFurnitureEffectProps>()->outlineVFX;
    layouts.clear();
    // Outline i belongs to sparkles i, so there must be at least as many outlines.
    for (int i = 0; i < lizi.Count(); ++i) {
        OutlineLayout& layout = layouts.emplace_back();
        // The inverse of ApplyProps: a rate of 10 and a lifetime of 2 give 20 again. Rounding
        // keeps a float just below 20 from becoming 19.
        layout.liziMaxParticles = RoundToInt(lizi[i]->rate * lizi[i]->lifetime);
        layout.liziTransformLocalPos = lizi[i]->object->position;
        layout.liziTransformLocalRot = lizi[i]->object->rotation;
        layout.liziTransformLocalScale = lizi[i]->object->scale;
        layout.liziShapeScale = GetLiziShapeScale(i);
        layout.outlineStartSize = outlines[i]->size;
        layout.outlineTransformLocalPos = outlines[i]->object->position;
        layout.outlineTransformLocalRot = outlines[i]->object->rotation;
        layout.outlineTransformLocalScale = outlines[i]->object->scale;
    }
    GameUtils::RemoveAllChildrenImmediate(object);
}
