#include "game/festival/VMainFestivalRoomCompleteDialog.h"

#include "game/festival/FestivalCurrencyName.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/playerdata/FlyingReward.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/DialogColors.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalRoomCompleteDialog, "VMainFestivalRoomCompleteDialog");

void VMainFestivalRoomCompleteDialog::Init(const std::string& festivalId) {
    auto festival = HouseQueries::GetFestivalByFestivalId(festivalId);
    if (!festival) return;
    WearColors(*object, festivalId);
    VFestivalData& record = *VUserData::Current()->festivalData;
    const bool hasCurrencyLeft = !common || VFestivalHelper::GetFestivalCurrencyCountForId(festivalId) > 0;
    if (hasCurrencyLeft)
        VLocalizeLabel::SetText(descText, "TID_CODE_FESTIVAL_ROOM_COMPLETE_DESC", FestivalCurrencyName(festivalId));
    else
        VLocalizeLabel::SetText(descText, "TID_CODE_FESTIVAL_ROOM_COMPLETE_2_DESC");
    auto item = VTableManager::GetItemByID(festival->RoomCompRewardId);
    if (!item) return;
    const int count = festival->RoomCompRewardNum;
    const VItemType kind = VUserDataUtils::GetSubType(item);
    const bool isTime = kind == VItemType::UNLIMITED_BOOSTER || kind == VItemType::UNLIMITED_ENERGY;
    rewardIcon->sprite = item->Icon;
    rewardNum->text = isTime ? GameUtils::UnlimitedEnergyDurationToHMS(count) : Format("x{0}", count);
    if (record.IsReceiveCompleteReward(festivalId)) return;  // two occasions may have waited for the same dialog
    const FlyingReward reward = FlyingReward::Grant(item->Id, count, "festival_room_complete");
    record.ReceiveCompleteReward(festivalId);
    ClosedEvent += loose([reward] { reward.Fly({}); });
}
