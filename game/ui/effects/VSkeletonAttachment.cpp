/*
 * Dresses a skeleton in a copy of one of its skins, in which matching slots show other pictures.
 * SetAttachSprite builds and wears the copy; it runs at the start, and again when
 * SetAttachAllSprite has given the same picture to the whole list. Removed passes the pictures to
 * DestroyRawImageTexture.
 */
#include "game/ui/effects/VSkeletonAttachment.h"

#include "engine/data/Codec.h"
#include "game/resources/VResourceManagerEx.h"

TYPE_NAME(VSkeletonAttachment, "VSkeletonAttachment");

static bool isComplete(const VSkeletonAttachData& data) {
    if (data.attachSprite.empty())
        Log::Warning("attachSprite is null");
    else if (data.slot.empty())
        Log::Error("slot is null");
    else if (data.key.empty())
        Log::Error("key is null");
    else
        return true;
    return false;
}

void VSkeletonAttachment::SetAttachSprite() {
    if (skinName.empty()) return Log::Error("slot is null");  // one line for a missing skin and a missing slot
    if (!sourceMaterial) return Log::Error("sourceMaterial is null");
    Ref<Skeleton> skeleton = GetSkeleton();
    if (!skeleton) return Log::Error("not found skeleton");

    if (auto skin = skeleton->skins.Find(skinName)) {
        for (const VSkeletonAttachData& data : skeletonAttachDatas) {
            if (!isComplete(data) || skin->Get(data.slot) != data.key) continue;
            // Copied at the first match and then kept. The skeleton's own skin stays as it was, so
            // the comparison with key above still holds when the pictures are set a second time.
            if (!customSkin) customSkin = *skin;
            (*customSkin)[data.slot] = data.attachSprite;
            skeleton->Slot(data.slot)->material = sourceMaterial;
        }
    }
    if (customSkin) skeleton->Wear(*customSkin);
}

void VSkeletonAttachment::SetAttachAllSprite(const std::string& path) {
    const std::string sprite = VResourceManagerEx::LoadImageOrRaw(path);
    if (sprite.empty()) return;
    for (VSkeletonAttachData& data : skeletonAttachDatas) data.attachSprite = sprite;
    SetAttachSprite();
}

void VSkeletonAttachment::Removed() {
    for (VSkeletonAttachData& data : skeletonAttachDatas)
        if (!data.attachSprite.empty())
            VResourceManagerEx::DestroyRawImageTexture(std::exchange(data.attachSprite, ""));
}
