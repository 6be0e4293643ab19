#include "game/room/FurnitureEffects.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Images.h"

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
