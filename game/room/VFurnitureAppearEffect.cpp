#include "game/room/VFurnitureAppearEffect.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Scene.h"

TYPE_NAME(VFurnitureAppearEffect, "VFurnitureAppearEffect");
TYPE_NAME(VFurnitureAppearEffectProps, "VFurnitureAppearEffectProps");

namespace FurnitureEffects {
void Place(const Ref<SceneObject>& node, Vector3 position, Vector3 rotation, Vector3 scale) {
    node->position = position;
    node->rotation = rotation;
    node->scale = scale;
}

Ref<SceneObject> MakeBeside(const Ref<SceneObject>& props, const std::string& path) {
    auto effect = VResourceManager::CreateSync<SceneObject>(path, props->Parent());
    if (!effect) return nullptr;
    effect->name = "fx";
    Place(effect, props->position, props->rotation, props->scale);
    return effect;
}

List<Ref<ParticleSystem>> SystemsNamed(const Ref<SceneObject>& effect, std::string_view word) {
    List<Ref<ParticleSystem>> systems;
    for (auto& child : effect->Children()) {
        auto has = [&](std::string_view part) { return child->name.find(part) != std::string::npos; };
        auto system = child->Get<ParticleSystem>();
        if (system && has(word) && (word == "lizi" || !has("lizi"))) systems.push_back(system);
    }
    return systems;
}

void ShowPicture(ParticleSystem& system, const std::string& path) {
    if (path.empty()) return;
    for (bool ignoreSuffix : {false, true}) {
        auto picture =
            VResourceManagerEx::LoadImageOrRaw(GameUtils::GetRoomRawImgPathByOriginalPath(path, ignoreSuffix));
        if (picture.empty()) continue;
        system.sprite = picture;
        return;
    }
}
}  // namespace FurnitureEffects

using namespace FurnitureEffects;

static const char* templateOf(VFurEffectType type) {
    if (VFurnitureEffectType::IsOnFloor(type)) return "Rooms/Common/effect/fx_appear";
    if (VFurnitureEffectType::IsOnWall(type)) return "Rooms/Common/effect/fx_appear_wall";
    return "Rooms/Common/effect/fx_appear_fur";
}

Ref<SceneObject> VFurnitureAppearEffectProps::GenerateFurnitureAppearEffect(VFurEffectType type) {
    if (std::exchange(_recovered, true)) return nullptr;
    auto effect = MakeBeside(object, templateOf(type == VFurEffectType::None ? effectType : type));
    if (!effect) return nullptr;
    effect->SetActive(false);
    effect->Get<VFurnitureAppearEffect>()->ApplyProps(*this);
    return effect;
}

void VFurnitureAppearEffect::FindSystems(std::string_view burstName) {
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
    GameUtils::RemoveAllChildrenImmediate(object);
}
