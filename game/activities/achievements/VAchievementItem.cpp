#include "game/activities/achievements/VAchievementItem.h"

#include "game/activities/achievements/VAchievementHelper.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VAchievementItem, "VAchievementItem");

void VAchievementItem::Init(Entry entry, Callback<> clickCallBack) {
    _entry = entry;
    _clickCallBack = std::move(clickCallBack);
    Refresh();
}

void VAchievementItem::Refresh() {
    const VAchievementData& record = VAchievementHelper::AchievementData();
    const bool isClaimed = record.IsAchievementClaimed(_entry->Id);
    VLocalizeLabel::SetText(txtTitle, _entry->Title);
    txtProgress->text = Format("{0}/{1}", std::min(record.GetProgress(_entry->Id), _entry->Param), _entry->Param);
    txtProgress->object->SetActive(!isClaimed);
    goFinish->SetActive(isClaimed);
    goCanClaim->SetActive(!isClaimed && record.IsAchievementAcommplished(_entry->Id));
    FreeIcons();
    imgIcon->sprite = VResourceManagerEx::LoadImageOrRaw(_entry->Icon);
}

void VAchievementItem::SetSelected(bool isSelected) {
    goChoose->SetActive(isSelected);
    const std::string chosen = isSelected ? VResourceManagerEx::LoadImageOrRaw(_entry->Icon + "_choose") : "";
    VResourceManagerEx::DestroyRawImageTexture(std::exchange(imgIcon->overrideSprite, chosen));
}

void VAchievementItem::Removed() {
    _clickCallBack = nullptr;
    FreeIcons();
}

void VAchievementItem::FreeIcons() {
    while (VResourceManagerEx::DestroyRawImageTexture(imgIcon)) {}  // the chosen look, then the plain one
}
