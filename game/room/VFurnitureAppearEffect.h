// The burst and the sparkles of a look that is placed. An art carries only the props, which make the effect from a
// template that all furniture shares.
#pragma once
#include "engine/motion/ParticleSystem.h"
#include "game/room/VFurnitureEffectType.h"

class VFurnitureAppearEffectProps : public Component {
public:
    // Inactive, beside this; none when it was made already. None as type: that of these props.
    Ref<SceneObject> GenerateFurnitureAppearEffect(VFurEffectType type);
    void Reset() { _recovered = false; }

    PROP(Vector3, liziTransformLocalScale) = { 1, 1, 1 };
    PROP(Vector3, liziTransformLocalPos);
    PROP(Vector3, liziTransformLocalRot);
    PROP(Vector3, liziShapeScale);  // the sparkles start within
    PROP(Vector3, appearTransformLocalScale) = { 1, 1, 1 };
    PROP(Vector3, appearTransformLocalPos);
    PROP(Vector3, appearTransformLocalRot);
    PROP(std::string, appearTex);
    PROP(VFurEffectType, effectType) = VFurEffectType::None;

private:
    void Start() override { GenerateFurnitureAppearEffect(VFurEffectType::None); }

    bool _recovered = false;
};

class VFurnitureAppearEffect : public Component {
public:
    void ApplyProps(const VFurnitureAppearEffectProps& props);

    // For tools that lay an effect out by hand; there are none yet.
    Vector3 GetLiziShapeScale() const { return lizi->area; }
    void ApplyLiziShapeScale(Vector3 scale) { lizi->area = scale; }
    Ref<SceneObject> GetLiziTransform() const { return lizi->object; }
    void ApplyLiziTransform(Vector3 position, Vector3 rotation, Vector3 scale);
    void RecordPropsAndDestroyEffects();

    OPTIONAL_NODE(ParticleSystem, lizi, appear);  // the sparkles, the burst

private:
    void FindSystems(std::string_view burstName);
};
