#include "game/festival/VMainFestivalRoomKeepDialog.h"

#include "game/festival/FestivalCurrencyName.h"
#include "game/festival/FestivalRoomFace.h"
#include "game/festival/SecondRoomOpens.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/FlyingReward.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/DialogColors.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalRoomKeepDialog, "Main_Festival_Room_Keep_Dialog");
TYPE_NAME(VMainFestivalRoomNextDialog, "Main_Festival_Room_Next_Dialog");
TYPE_NAME(VMainFestivalRoomLockDialog, "Main_Festival_Room_Lock_Dialog");
TYPE_NAME(VMainFestivalRoomCompleteDialog, "VMainFestivalRoomCompleteDialog");
TYPE_NAME(VMainFestivalRoomCountDown, "VMainFestivalRoomCountDown");

using Helper = VFestivalHelper;

// ---- the last days ----
void VMainFestivalRoomKeepDialog::Init(Ref<VRoomData> room) {
    const std::string festivalId = Helper::GetFestivalIdForRoomId(room->id());
    roomIcon->sprite = FestivalRoomFace::PictureOf(room->entry());
    if (roomTitle) VLocalizeLabel::SetText(roomTitle, room->entry()->Title);
    furnitureProgressText->text = Format("{0}/{1}", room->FurnitureOwnedCount(), room->FurnitureNextRoom());
    const int64_t missing =
        int64_t{room->GetFurGroupAllUnlockStillPriceNum()} - Helper::GetFestivalCurrencyCountForId(festivalId);
    startGameGo->SetActive(missing >= 1);
    decorateGo->SetActive(missing < 1);
    if (missing < 1)
        VLocalizeLabel::SetText(desc, "TID_UI_FESTIVAL_ROOM_KEEP_DESC_2");
    else
        VLocalizeLabel::SetText(desc, "TID_UI_FESTIVAL_ROOM_KEEP_DESC_1", missing, FestivalCurrencyName(festivalId));
    VLocalizeLabel::SetText(currencyDesc, "TID_UI_GET_CURRENCY", FestivalCurrencyName(festivalId));
}

void VMainFestivalRoomKeepDialog::OnClickGetCurrency() {
    Send(GameEvents::ShowFestivalCurrencyPackage::Create());
    OnClose();
}

void VMainFestivalRoomKeepDialog::OnClickStartGame() { VGameStartButton::CloseAndPrepareNextLevel(this); }

// ---- the whole house ----
void VMainFestivalRoomCompleteDialog::Init(const std::string& festivalId) {
    auto festival = HouseQueries::GetFestivalByFestivalId(festivalId);
    if (!festival) return;
    WearColors(*object, festivalId);
    VFestivalData& record = *VUserData::Current()->festivalData;
    const bool hasCurrencyLeft = !common || Helper::GetFestivalCurrencyCountForId(festivalId) > 0;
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

// ---- the next room ----
void VMainFestivalRoomNextDialog::Init(const std::string& description, const std::string& title,
                                       const std::string& button) {
    VLocalizeLabel::SetText(txtDesc, description);
    if (!title.empty()) VLocalizeLabel::SetText(txtTitle, title);
    if (!button.empty()) VLocalizeLabel::SetText(txtButton, button);
}

void VMainFestivalRoomNextDialog::InitForUnlockCountdown(Row<VTableRoom::Entry> room) {
    _entry = room;
    showCountdown();
    Repeat(1, [this] {
        if (Helper::CurrentFestivalSecondRoomUnlockCountdown() >= 1) return showCountdown();
        Send<GameEvents::ForceCheckFestivalRoom>();
        OnClose();
    });
}

void VMainFestivalRoomNextDialog::showCountdown() {
    const int seconds = ToInt(Helper::CurrentFestivalSecondRoomUnlockCountdown());
    VLocalizeLabel::SetText(txtDesc, "TID_CODE_FESTIVAL_ROOM_LOCK_TIPS", GameUtils::Localization(_entry->Title),
                            GameUtils::DurationToHMSOrDayUnified(seconds));
}

void VMainFestivalRoomNextDialog::OnGoto() {
    auto goOn = [] {
        if (Helper::ShouldDisplayOvertimeSalePack(true))
            Helper::ShowFestivalOvertimePack(true, "click");
        else
            VGameStartButton::PrepareNextLevel();
    };
    CloseAndPreserveMask(loose(goOn), !VEliteTournamentHelper::IsEventRunning());
}

void VMainFestivalRoomLockDialog::InitForFTE(const std::string&) {
    auto first = VTableManager::GetRoomByID(Helper::CurrentFestivalFirstRoom1());
    auto second = VTableManager::GetRoomByID(Helper::CurrentFestivalFirstRoom2());
    auto festival = HouseQueries::GetFestivalByFestivalId(Helper::CurrentRunningFestival());
    if (!first || !second || !festival) return;
    roomIcon->sprite = FestivalRoomFace::PictureOf(second);
    const std::string title = GameUtils::Localization(second->Title);
    if (festival->Room2UnlockType == SecondRoomOpens::HoursAfterStart)
        VLocalizeLabel::SetText(
            desc, "TID_CODE_FESTIVAL_LOCK_DESC_2", title,
            GameUtils::DurationToHMSOrDayUnified(ToInt(Helper::CurrentFestivalSecondRoomUnlockCountdown())));
    else
        VLocalizeLabel::SetText(desc, "TID_CODE_FESTIVAL_LOCK_DESC", title);
}

// ---- the time left ----
static std::optional<double> secondsLeftFor(const std::string& id) {
    const bool isFurnished = VUserData::Current()->festivalData->IsReceiveCompleteReward(id);
    if (id.empty() || isFurnished) return {};  // the counter above it has gone too
    if (!Helper::IsFestivalExpired(id) && id == Helper::CurrentRunningFestival())
        return Helper::CurrentRunningFestivalLeftSecs();
    if (Helper::IsFestivalOvertimeAndPurchased(id)) return Helper::FestivalOvertimeCountdown();
    if (VHouseReturnHelper::CheckIsPlayHouseReturnFestival(id)) return VHouseReturnHelper::GetEndCountdown();
    return {};
}

void VMainFestivalRoomCountDown::refresh() {
    auto room = VRoomChapterHelper::OwnShownRoom();
    const auto seconds = secondsLeftFor(room ? Helper::GetFestivalIdForRoomId(room->id()) : "");
    timeGo->SetActive(seconds.has_value());
    if (seconds) textCountDown->text = GameUtils::DurationToHMSOrDayUnified(ToInt(*seconds));
}
