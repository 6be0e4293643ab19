#include "game/room/FurnitureTags.h"

#include "engine/data/Codec.h"
#include "game/room/VFurnitureEffectType.h"
#include "game/runtime/RoutineExtensions.h"

TYPE_NAME(VFurnitureInfo, "VFurnitureInfo");
TYPE_NAME(VFurnitureImgTag, "VFurnitureImgTag");
TYPE_NAME(VFurnitureTag, "VFurnitureTag");
TYPE_NAME(VFurnitureEffectType, "VFurnitureEffectType");
FLY_TARGET(VFurnitureTarget);

template <> const engine::Codec& engine::codec<VFurEffectType>() { return byName<VFurEffectType>(); }
template <> const engine::Codec& engine::codec<VInitedBool>() { return byName<VInitedBool>(); }

List<Ref<Image>> MainImagesOf(const Ref<SceneObject>& art) {
    List<Ref<Image>> images;
    for (const char* name : {"shadow", "image"})
        if (auto node = art->Find(name); node && node->Get<Image>()) images.push_back(node->Get<Image>());
    return images;
}

void SetArtAlpha(const Ref<SceneObject>& art, float alpha) {
    for (auto& image : MainImagesOf(art))
        for (auto& part : image->object->GetBelow<Image>(true)) part->color.a = alpha;
}

// No tween: one that is killed would leave the furniture unseen.
static Routine fadeIn(Ref<SceneObject> art) {
    constexpr float seconds = 0.2f;
    for (float alpha = 0; art && alpha < 1;) {
        alpha = Clamp01(alpha + Clock::delta / seconds);
        SetArtAlpha(art, alpha);
        co_await NextFrame();
    }
}

void StartFadeIn(const Ref<SceneObject>& art) { RoutineManager::Instance()->StartRoutine(fadeIn(art)); }
