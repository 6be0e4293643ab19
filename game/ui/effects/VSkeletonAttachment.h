// Puts pictures of the game's choice into slots of the skeleton beside it: a festival's coin into the rider's hand.
#pragma once
#include "engine/motion/Skeleton.h"
#include "engine/view/Material.h"

struct VSkeletonAttachData : JsonDataBase<VSkeletonAttachData> {
    SAVED(std::string, slot);
    SAVED(std::string, key);  // what the skin has in that slot
    SAVED(std::string, attachSprite);
};

class VSkeletonAttachment : public Component {
public:
    PROP(std::string, skinName);             // the skin that is worn with these pictures
    PROP(Shared<Material>, sourceMaterial);  // the material that these pictures are drawn with
    PROP(List<VSkeletonAttachData>, skeletonAttachDatas);

    void SetAttachSprite();
    void SetAttachAllSprite(const std::string& path);  // nothing changes when there is no such picture
    Ref<Skeleton> GetSkeleton() const { return object->Get<Skeleton>(); }

private:
    void Start() override { SetAttachSprite(); }
    void Removed() override;
    std::optional<Skeleton::Skin> customSkin;
};
