#include "game/ui/rewards/VSimpleRewardItem.h"

#include "game/activities/VExSimpleRewardItem.h"
#include "game/festival/VFestivalGiftHelper.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/KeepShape.h"

TYPE_NAME(VSimpleRewardItem, "VSimpleRewardItem");

using enum VItemType;

void VSimpleRewardItem::Init(int itemId, int itemNum, bool showPlus, bool showX, bool setNative) {
    ItemId = itemId;
    ItemNum = itemNum;
    ItemEntry = VTableManager::GetItemByID(itemId);
    if (!ItemEntry) return Log::Error("<VSimpleRewardItem.Init> ItemEntry for Id '{0}' is null!", itemId);
    ItemReward = object->Get<VExSimpleRewardItem>();
    if (ItemReward) ItemReward->Init(ItemEntry);
    SetText(showX);
    SetIcon(setNative);
    SetPlus(showPlus);
    SetExUi();
}

void VSimpleRewardItem::Init(const std::string& boosterId, int itemNum, bool showPlus, bool showX, bool setNative) {
    Init(VFestivalGiftHelper::GetBoosterItemId(boosterId), itemNum, showPlus, showX, setNative);
}

void VSimpleRewardItem::SetText(bool showX) {
    auto localize = [this](const std::string& text) { VLocalizeLabel::SetText(TextNumber, text); };
    switch (VUserDataUtils::GetSubType(ItemEntry)) {
        case UNLIMITED_ENERGY:
        case UNLIMITED_BOOSTER: return localize(GameUtils::UnlimitedEnergyDurationToHMS(ItemNum));
        case INKIND_CODE: return localize(ItemEntry->Title);
        case HEAD_SCULPTURE: return localize("TID_UI_HEAD_SCULPTURE");
        case HEAD_FRAME: return localize("TID_UI_HEAD_FRAME");
        default:
            VLocalizeLabel::SetPlainText(TextNumber, showX ? GameUtils::FormatX(ItemNum) : std::to_string(ItemNum));
    }
}

void VSimpleRewardItem::SetIcon(bool setNative) {
    GameUtils::DeleteAvatarTemplate(ImageIcon->object);
    ImageIcon->SetEnabled(true);
    const VItemType type = VUserDataUtils::GetSubType(ItemEntry);
    if (type == HEAD_SCULPTURE) {
        std::string avatar = VGameTableTools::GetAvatarIconPath(ItemEntry);
        if (!avatar.empty()) GameUtils::ShowAvatar(avatar, ImageIcon);
        if (setNative) ImageIcon->SetNativeSize();
    } else if (std::string sprite = VResourceManager::CreateSync<Sprite>(onIconPath(ItemEntry)); !sprite.empty()) {
        ImageIcon->sprite = sprite;
        if (setNative)
            ImageIcon->SetNativeSize();
        else
            KeepShape(ImageIcon);
    } else {
        Log::Error("<VSimpleRewardItem.Init> Icon '{0}' is null!", ItemEntry->Icon);
    }
    if (UnlimitedMark) UnlimitedMark->SetActive(type == UNLIMITED_BOOSTER);
}

void VSimpleRewardItem::SetPlus(bool showPlus) {
    if (PlusMark) PlusMark->SetActive(showPlus);
}

void VSimpleRewardItem::SetExUi() {
    if (ItemReward) ItemReward->SetHeadFrameOrSculptureCollectedFlag();
}

std::string VSimpleRewardItem::GetIconSpecialPath(Item item) {
    const VItemType type = VUserDataUtils::GetSubType(item);
    return item->Icon + (type == PALACE_TICKET ? "_pck" : type == GEM ? "_shop" : "");
}
