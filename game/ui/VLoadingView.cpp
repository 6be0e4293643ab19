#include "game/ui/VLoadingView.h"

#include "engine/view/Pictures.h"
#include "game/level/VEraseManager.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/VRandom.h"

TYPE_NAME(VLoadingView, "VLoadingView");

// An image without such a picture keeps that of the template.
static void cover(const List<Ref<Image>>& images, const std::string& path) {
    std::string sprite = VResourceManager::CreateSync<Sprite>(path);
    for (auto& image : images) image->overrideSprite = Pictures::Has(sprite) ? sprite : "";
}

void VLoadingView::Wake() {
    const std::string& background = VMatch3::VEraseManager::CurrentMatchBackground;
    cover(imageWallPage, background + "_di");
    cover(imageJuan, background + "_zhou");
    if (attachPoint) AttachPicture();
}

void VLoadingView::AttachPicture() {
    int i = VRandom::NextRandom(imageNames.Count());
    auto picture = VResourceManager::CreateSync<SceneObject>("Dialogs/loading/" + imageNames[i], attachPoint);
    if (!picture) return Log::Warning("VLoadingView: load of picture {0} failed", i);
    picture->scale = {1, 1, 1};
    picture->SetActive(false);
    Delay(0.5, [picture] {
        picture->SetActive(true);
        picture->GetOrAdd<Animation>()->Play("Change4_loading_1");  // one clip moves them all
    });
}
