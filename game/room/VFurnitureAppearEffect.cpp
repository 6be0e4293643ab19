/*
 * Builds the effect of a newly placed look from props stored on its art. The props choose a shared
 * template by type, create it beside their object and hand themselves to ApplyProps, which finds
 * the two particle systems by name and lays them out. RecordPropsAndDestroyEffects goes the other
 * way, from a laid-out effect back to props.
 */
#include "game/room/VFurnitureAppearEffect.h"

#include "game/room/FurnitureEffects.h"
#include "game/runtime/GameUtils/Scene.h"

TYPE_NAME(VFurnitureAppearEffect, "VFurnitureAppearEffect");
TYPE_NAME(VFurnitureAppearEffectProps, "VFurnitureAppearEffectProps");

using namespace FurnitureEffects;

static const char* templateOf(VFurEffectType type) {
    if (VFurnitureEffectType::IsOnFloor(type)) return "Rooms/Common/effect/fx_appear";
    if (VFurnitureEffectType::IsOnWall(type)) return "Rooms/Common/effect/fx_appear_wall";
    return "Rooms/Common/effect/fx_appear_fur";
}

Ref<SceneObject> VFurnitureAppearEffectProps::GenerateFurnitureAppearEffect(VFurEffectType type) {
    // Start calls this too, so whoever comes first gets the effect and the other gets none. A
    // failed load also counts as made, until Reset.
    if (std::exchange(_recovered, true)) return nullptr;
    auto effect = MakeBeside(object, templateOf(type == VFurEffectType::None ? effectType : type));
    if (!effect) return nullptr;
    effect->SetActive(false);
    effect->Get<VFurnitureAppearEffect>()->ApplyProps(*this);
    return effect;
}

// The shared templates call the burst "outline", whoever lays one out by hand calls it "appear".
void VFurnitureAppearEffect::FindSystems(std::string_view burstName) {
    // Of several systems with one name the last is taken. ApplyProps uses both without a check, so
    // a template has to contain both.
    if (auto found = SystemsNamed(object, "lizi"); !found.empty()) lizi = found.back();
    if (auto found = SystemsNamed(object, burstName); !found.empty()) appear = found.back();
}

void VFurnitureAppearEffect::ApplyProps(const VFurnitureAppearEffectProps& props) {
    FindSystems("outline");
    ApplyLiziTransform(props.liziTransformLocalPos, props.liziTransformLocalRot, props.liziTransformLocalScale);
    ApplyLiziShapeScale(props.liziShapeScale);
    Place(appear->object, props.appearTransformLocalPos, props.appearTransformLocalRot,
          props.appearTransformLocalScale);
    ShowPicture(*appear, props.appearTex);
    // The type sits on the root of the art, one level up. Without it the burst keeps the colour
    // and strength of its template.
    if (auto kind = object->Parent()->Get<VFurnitureEffectType>()) {
        appear->OwnMaterial().Set("_Color", kind->colorForUnfold);
        appear->OwnMaterial().Set("_qiangdu", kind->highlightFactorForUnfold);
    }
}

void VFurnitureAppearEffect::ApplyLiziTransform(Vector3 position, Vector3 rotation, Vector3 scale) {
    Place(lizi->object, position, rotation, scale);
}

void VFurnitureAppearEffect::RecordPropsAndDestroyEffects() {
    FindSystems("appear");
    auto props = object->GetOrAdd<VFurnitureAppearEffectProps>();
    props->liziTransformLocalPos = lizi->object->position;
    props->liziTransformLocalRot = lizi->object->rotation;
    props->liziTransformLocalScale = lizi->object->scale;
    props->liziShapeScale = GetLiziShapeScale();
    props->appearTransformLocalPos = appear->object->position;
    props->appearTransformLocalRot = appear->object->rotation;
    props->appearTransformLocalScale = appear->object->scale;
    // Comes last, because the systems read above are among these children. The picture and the
    // type are not read back; the props keep theirs.
    GameUtils::RemoveAllChildrenImmediate(object);
}
