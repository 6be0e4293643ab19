// Glowing outlines with sparkles, behind a furniture. An art carries only the props, which make the effect; none
// has them yet.
#pragma once
#include "engine/motion/ParticleSystem.h"

class VFurnitureEffectProps : public Component {
public:
    struct outlineWithLizi {
        PROP(Vector3, liziTransformLocalScale) = { 1, 1, 1 };
        PROP(Vector3, liziTransformLocalPos);
        PROP(Vector3, liziTransformLocalRot);
        PROP(Vector3, liziShapeScale);
        PROP(Vector3, outlineTransformLocalScale) = { 1, 1, 1 };
        PROP(Vector3, outlineTransformLocalPos);
        PROP(Vector3, outlineTransformLocalRot);
        PROP(int, liziMaxParticles) = 0;
        PROP(float, outlineStartSize) = 0;
        PROP(Vector2, size);
        PROP(Vector3, autoPos);
        PROP(std::string, outlineTex);
    };

    Ref<SceneObject> GenerateFurnitureEffect();  // none when it was made already
    void Reset() { _recovered = false; }

    GROUPS(outlineWithLizi, outlineVFX);
    PROP(bool, isAuto) = false;  // size and autoPos say all

private:
    void Start() override { GenerateFurnitureEffect(); }

    bool _recovered = false;
};

class VFurnitureEffect : public Component {
public:
    void ApplyProps(const VFurnitureEffectProps& props);

    List<Ref<ParticleSystem>> lizi, outlines;  // in pairs

    // ---- for tools that lay an effect out by hand; there are none yet ----
    Vector3 GetLiziShapeScale(int index) const { return lizi[index]->area; }
    Shared<Material> GetLiziMat(int index) const { return lizi[index]->material; }
    void ApplyLiziMat(int index, const Material& material) { lizi[index]->material = Shared<Material>::Make(material); }
    Ref<SceneObject> GetLiziTransform(int index) const { return lizi[index]->object; }
    void RecordPropsAndDestroyEffects();

private:
    void FindSystems();
};
