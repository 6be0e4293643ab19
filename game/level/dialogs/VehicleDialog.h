// A dialog after a win, into which the player's vehicle drives.
#pragma once
#include "game/level/dialogs/DialogParts.h"

class Skeleton;

class VehicleDialog : public VGameDialogBase {
protected:
    std::string LoadVehicle();  // answers with the suffix of its kind, which the dialog's clips bear
    void WearPlainSkin();
    void WearFestivalSkin(const std::string& festivalId);
    void DriveIn(const std::string& arriving, const std::string& standing);
    void DriveOut(const std::string& leaving);

private:
    void Wear(const std::string& skin);
    NODE(SceneObject, motorSkeleton, carSkeleton, fancyCarSkeleton);
    Ref<Skeleton> girlAnimation;  // none when its template is missing
};
