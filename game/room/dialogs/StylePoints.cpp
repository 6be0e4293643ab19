// Style points: their counter, and the dialogs behind it.
#include "game/events/Ask.h"
#include "game/festival/FestivalNow.h"
#include "game/festival/VMainFestivalRoomKeepDialog.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/room/dialogs/VBeautyValueComp.h"
#include "game/room/dialogs/VMainBeautyDetailDialog.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/tournament/leaderboards/VMainRankDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

FLY_TARGET(VBeautyValueComp);
TYPE_NAME(VMainBeautyDetailDialog, "Main_Beauty_Detail_Dialog");
TYPE_NAME(VMainBeautyHelpDialog, "Main_Beauty_Help_Dialog");

// Nothing is left to be reached.
static bool isFull(const VRoomData& room) {
    return room.IsFurnitureOwnedCountEnough() || VOwnedHousesData::isRoomTheLastOne(room.entry());
}

static void showPoints(const VRoomData& room, Image& bar, Text& number) {
    int owned = room.FurnitureOwnedCount(), next = room.FurnitureNextRoom();
    const bool isBegun = owned > 0;  // where nothing is to be reached an empty room would look finished
    bar.fill = isFull(room) ? static_cast<float>(isBegun) : static_cast<float>(owned) / static_cast<float>(next);
    number.text = isFull(room) ? std::to_string(owned) : Format("{0} / {1}", owned, next);
}

// None unless the player stands in a room of the running festival.
static Ptr<VRoomData> festivalRoom() { return Ask<GameEvents::FestivalInGetCurRoomData, Ptr<VRoomData>>(); }

// In a festival's last days he is reminded of what its room still lacks: afterwards that costs gems.
static Ptr<VRoomData> roomToFinishInTime() {
    constexpr int lastDays = 2 * VTimeUtils::One_Day_Second;
    if (FestivalNow::CurrentRunningFestivalLeftSecs() > lastDays) return nullptr;
    Ptr<VRoomData> room = festivalRoom();
    return room && !room->AllDecoratedAndSelectId() ? room : nullptr;
}

// ---- the counter ----

void VBeautyValueComp::Wake() {
    decoratedFx->object->SetActive(false);
    festivalReserveFx->object->SetActive(false);
}

void VBeautyValueComp::Start() {
    Listen<GameEvents::UserResSyncAnim>([this](auto& e) {
        if (e.type == GetItemType()) UpdateUi();
    });
    Listen<UserDataProps::Beauty>([this](auto&) { UpdateUi(); });
    Listen<GameEvents::RoomDecoratedMark>([this](auto& e) {
        if (e.data.get() == VRoomChapterHelper::ShownRoom().get()) _isMarkRoomDecorated = true;
    });
    Listen<GameEvents::FurDecoPanelClosed>([this](auto& e) {
        UpdateUi();
        if (e.isFirstSelectFurniture) UpdateFestivalReserveFx();
    });
    Listen<GameEvents::FestivalEnd>([this](auto&) { UpdateFestivalReserveFx(); });
    Listen<VUIEvents::DialogPopFinish>([this](auto&) { UpdateFestivalReserveFx(); });
    Listen<VUIEvents::DialogPush>([this](auto& e) {
        if (e.dialog && e.dialog->isFullScreen) festivalReserveFx->object->SetActive(false);
    });
    UpdateUi();
    UpdateFestivalReserveFx();
    if (!festivalRoom()) return;
    Repeat(1, [this] {
        if (!festivalReserveFx->object->ActiveItself()) UpdateFestivalReserveFx();
    });
}

void VBeautyValueComp::UpdateUi() {
    Ref<VRoomData> room = VRoomChapterHelper::ShownRoom();
    if (!room) return;
    progressBar->object->SetActive(!room->decorated());
    decoratedProgressBar->object->SetActive(room->decorated());
    decoratedIcon->object->SetActive(room->decorated());
    showPoints(*room, room->decorated() ? *decoratedProgressBar : *progressBar, *beautyDesc);
    if (room->decorated() && std::exchange(_isMarkRoomDecorated, false)) PlayDecoratedFx();
}

void VBeautyValueComp::PlayDecoratedFx() {
    decoratedFx->object->SetActive(true);
    decoratedFx->Play();
    Delay(2, [this] { decoratedFx->object->SetActive(false); });
}

bool VBeautyValueComp::CheckShowFestivalReserveFx() {
    Ptr<VRoomData> room = roomToFinishInTime();
    return room &&
           PhoneTime::Now() >= PhoneTime(Preferences.GetInt(Format(kShowFestivalReserveFxNextDay, room->id()), -1));
}

void VBeautyValueComp::UpdateFestivalReserveFx() {
    bool due = CheckShowFestivalReserveFx();
    festivalReserveFx->object->SetActive(due);
    if (due) festivalReserveFx->Play();
}

void VBeautyValueComp::SaveFestivalReserveFxNextDayTime() {
    Preferences.SetInt(Format(kShowFestivalReserveFxNextDay, festivalRoom()->id()),
                       (PhoneTime::Now() + VTimeUtils::One_Day_Second).Number());
}

void VBeautyValueComp::OnClicked() {
    if (!VRoomChapterHelper::IsInMySweetHome() || VGameHomeLogic::isPlayingRoomFinishAnim()) return;
    VUIManager::PushDialog<VMainBeautyDetailDialog>("Main_Beauty_Detail_Dialog")->Init();
    if (!CheckShowFestivalReserveFx()) return;
    SaveFestivalReserveFxNextDayTime();
    UpdateFestivalReserveFx();
}

// ---- the dialogs ----

static const char* descriptionOf(const VRoomData& room) {
    if (room.IsBeautyMax()) return "TID_UI_STYLE_POINTS_SINGLE_ROOM_DESC_3";
    if (room.IsOfType("festival")) {
        return isFull(room) ? "TID_CODE_FESTIVAL_STYLE_POINTS_SINGLE_ROOM_DESC_2"
                            : "TID_CODE_FESTIVAL_STYLE_POINTS_SINGLE_ROOM_DESC_1";
    }
    return isFull(room) ? "TID_UI_STYLE_POINTS_SINGLE_ROOM_DESC_2" : "TID_UI_STYLE_POINTS_SINGLE_ROOM_DESC_1";
}

void VMainBeautyDetailDialog::Init() {
    const VRoomData& room = *VRoomChapterHelper::OwnShownRoom();
    bool hasBar = !room.IsOfType("pet");
    goDecorated->SetActive(hasBar && room.decorated());
    goNotDecorated->SetActive(hasBar && !room.decorated());
    showPoints(room, room.decorated() ? *imgDecorated : *imgNotDecorated, *txtBeautyProgress);
    VLocalizeLabel::SetText(txtBeautyDesc, descriptionOf(room));

    txtFurProgress->text = Format("{0}/{1}", room.FurnitureOwnedCount(), room.FurnitureNextRoom());
    txtFurAllCollected->text = txtFurProgress->text;
    txtFurProgress->object->SetActive(!room.IsBeautyMax());
    txtFurAllCollected->object->SetActive(room.IsBeautyMax());
    ButtonRank->SetActive(VNewFeatureUtils::IsFeatureUnlocked("rank"));
    ShowFestivalKeeping();
}

void VMainBeautyDetailDialog::ShowFestivalKeeping() { festivalReserveGo->SetActive(bool(roomToFinishInTime())); }

void VMainBeautyDetailDialog::OnHelp() {
    VUIManager::PushDialogIfNotExist<VMainBeautyHelpDialog>("Main_Beauty_Help_Dialog");
}

void VMainBeautyDetailDialog::OnRank() {
    VUIManager::PushDialogIfNotExist<VMainRankDialog>("Main_Rank_Dialog");
    OnClose();
}

void VMainBeautyDetailDialog::OnClickFestivalKeep() {
    if (Ptr<VRoomData> room = festivalRoom())
        VUIManager::PushDialog<VMainFestivalRoomKeepDialog>("Main_Festival_Room_Keep_Dialog")->Init(room.get());
    OnClose();
}

void VMainBeautyHelpDialog::Start() {
    VLocalizeLabel::SetText(txt1, "TID_UI_STYLE_POINTS_HELP_CONTENT");
    VLocalizeLabel::SetText(txt2, "TID_UI_WEALTH_HELP_CONTENT");
}
