#include "game/activities/wheels/VGiftWheelProgress.h"

#include "game/activities/wheels/VGiftWheelData.h"
#include "game/activities/wheels/VGiftWheelHelper.h"

TYPE_NAME(VGiftWheelProgress, "VGiftWheelProgress");

void VGiftWheelProgress::UpdateUi() {
    const VGiftWheelData& record = VGiftWheelHelper::GiftWheelData();
    const int needed = record.YuanPerSpin(), spent = record.YuanTowardsNext();
    object->SetActive(needed > 0);
    if (needed < 1) return;
    progressText->text = Format("{0}/{1}", spent, needed);
    progressImage->fill = static_cast<float>(spent) / static_cast<float>(needed);
}
