#include "game/activities/quests/VDailyTaskButton.h"

#include "game/activities/quests/VDailyTaskData.h"
#include "game/playerdata/VUserData.h"

TYPE_NAME(VDailyTaskButton, "VDailyTaskButton");

void VDailyTaskButton::Enabled() {
    if (VUserData::Current()) UpdateStatus(false);
}

void VDailyTaskButton::On(GameEvents::NewFeatureShown& e) {
    if (e.entry->Id == "daily_quest") UpdateStatus(false);
}

void VDailyTaskButton::On(GameEvents::DailyQuestShowChestIcon&) {
    if (std::exchange(_delayShow, false)) ShowChestIcon();
}

void VDailyTaskButton::UpdateStatus(bool delayShow) {
    const VDailyTaskData& record = *VUserData::Current()->dailyTaskData;
    object->SetActive(record.isDailyTaskAvailable());
    if (!record.isDailyTaskAvailable()) return;
    StopObjectAnimation(goGiftIcon);
    goGiftIcon->SetActive(false);
    const bool hasChest = record.HasChestUnclaimed();
    _delayShow = hasChest && delayShow;
    if (hasChest && !delayShow) ShowChestIcon();
}

void VDailyTaskButton::ShowChestIcon() {
    goGiftIcon->SetActive(true);
    PlayObjectAnimation(goGiftIcon, GiftAnimation);
}
