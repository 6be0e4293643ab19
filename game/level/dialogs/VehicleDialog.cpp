#include "game/level/dialogs/VehicleDialog.h"

#include "engine/motion/Skeleton.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/ui/effects/VSkeletonAttachment.h"

std::string VehicleDialog::LoadVehicle() {
    std::string suffix;
    girlAnimation = GameUtils::LoadHouseVehicleSkeleton(suffix);
    if (!girlAnimation) return suffix;
    girlAnimation->speed = 1;
    auto anchor = suffix == "_car" ? carSkeleton : suffix == "_car2" ? fancyCarSkeleton : motorSkeleton;
    GameUtils::MakeParentAndNormal(anchor, girlAnimation->object);
    return suffix;
}

void VehicleDialog::Wear(const std::string& skin) {
    if (!girlAnimation) return;
    girlAnimation->skin = skin;
    girlAnimation->Initialize();
}

void VehicleDialog::WearPlainSkin() {
    // The attachment would put a festival's coins on the vehicle when it starts.
    if (girlAnimation) Destroy(girlAnimation->object->Get<VSkeletonAttachment>());
    Wear(Skeleton::DefaultSkin);
}

void VehicleDialog::WearFestivalSkin(const std::string& festivalId) {
    Wear("skin_festival");
    if (auto attachment = girlAnimation ? girlAnimation->object->Get<VSkeletonAttachment>() : nullptr)
        attachment->SetAttachAllSprite("Icon/common/coin_festival_" + festivalId);
}

void VehicleDialog::DriveIn(const std::string& arriving, const std::string& standing) {
    if (!girlAnimation) return;
    girlAnimation->Play(arriving, false, loose([vehicle = girlAnimation, standing] {
        if (vehicle) vehicle->Play(standing, true);
    }));
}

void VehicleDialog::DriveOut(const std::string& leaving) {
    if (girlAnimation) girlAnimation->Play(leaving);
}
