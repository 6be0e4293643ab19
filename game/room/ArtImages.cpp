#include "game/room/ArtImages.h"

#include "game/runtime/RoutineExtensions.h"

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
