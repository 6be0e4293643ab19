// What the VHouseReturnLogic tells the player: that the event has begun, where it is played, that it ends, and that
// rooms are gone.
#include "game/events/Ask.h"
#include "game/festival/FestivalHouse.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnLogic.h"
#include "game/home/housereturn/VMainReturnHouseDialog.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

namespace {
using Helper = VHouseReturnHelper;
using Dialog = Ref<VGameDialogBase>;
constexpr const char* MAIN_DIALOG = "Main_Return_House_Dialog";

Ref<VCommonMessageDialog> showMessage(const char* title, const char* message, bool showsTitle) {
    auto dialog = VCommonMessageDialog::Show(false, {});
    VLocalizeLabel::SetText(dialog->titleLabel, title);
    VLocalizeLabel::SetText(dialog->messageLabel, message);
    VLocalizeLabel::SetText(dialog->buttonOneLabel, "TID_UI_CONFIRM");
    dialog->titleBar->SetActive(showsTitle);
    return dialog;
}

Dialog showFirstVisitTip() {
    const std::string key = Format("return_house_tips_pop_{0}", *Helper::Data().Id);
    if (!Helper::IsInHouseReturnRoom() || Preferences.GetInt(key) != 0) return nullptr;
    Preferences.SetInt(key, 1);
    return showMessage("", "TID_UI_COIN_GET_NOTICE_1_DESC", false);
}

Dialog showRoomsGone() {
    if (Helper::Data().LastEndShowId < 1) return nullptr;
    Helper::Data().LastEndShowId = -1;
    if (std::ranges::all_of(Helper::Data().RoomIds(), Helper::IsRoomKept)) return nullptr;
    return showMessage("TID_UI_DISAPPEAR_TITLE", "TID_UI_DISAPPEAR_DESC", true);
}

bool isDueForPlay() {
    if (!Helper::IsEventPlay()) return false;
    const int shownId = Preferences.GetInt(Helper::ShowHouseReturnDialogKey);
    Log::Info("<VHouseReturnLogic.house_return_start> decorate showId:{0} id:{1}", shownId, *Helper::Data().Id);
    return shownId != Helper::Data().Id;
}

bool isDueWhileWaiting() {
    Helper::Room preRoom;
    const int shownId = Preferences.GetInt(Helper::PreFesShowHouseReturnDialogKey);
    const bool isReady = Helper::IsResourceForOpenReady();
    const bool isPreRoomDone = Helper::CheckPreRoomDecorate(preRoom);
    Log::Info(
        "<VHouseReturnLogic.house_return_start> pre showId:{0} id:{1} isOtaReady:{2} isPreRoomDecorate:{3} "
        "IsEventOpenOrPlay:{4}",
        shownId, *Helper::Data().Id, isReady, isPreRoomDone, Helper::IsEventOpenOrPlay());
    const std::string timeKey = Format(Helper::PreFestivalStartTimeKey, *Helper::Data().Id);
    if (isPreRoomDone || !isReady || shownId == Helper::Data().Id || !Helper::IsEventOpenOrPlay() ||
        !Preferences.Has(timeKey))
        return false;
    const int overdue = StableTime::Now() - StableTime(Preferences.GetInt(timeKey));
    Log::Info("<VHouseReturnLogic.house_return_start> pre offsetTime:{0}", overdue);
    return overdue >= 0;
}

// Leads to the first room of the festival that he has not finished. A festival has one or two.
void goToFestivalRoom() {
    VOwnedHousesData& houses = *VUserData::Current()->ownedHouses;
    const auto rooms = FestivalHouse::GetFestivalRooms(Helper::GetCurFestivalId());
    if (rooms.empty() || rooms.Count() > 2) return;
    auto target = houses.getUnlockedRoom(rooms.front());
    if (!target || target->decorated()) target = houses.getUnlockedRoom(rooms.back());
    if (!target || target == houses.currentRoom() || !Ask<GameEvents::CheckRoomBundleIsReadyForId>(target->id()))
        return;
    Send(GameEvents::GoToRoomForId::Create(target->id()));
}
}  // namespace

void VHouseReturnLogic::offerPopUps() {
    OfferPopDialog(this, VPopEvent::house_return_start, showStart);
    OfferPopDialog(this, VPopEvent::return_house_tips, showFirstVisitTip);
    OfferPopDialog(this, VPopEvent::house_return_notice, [this] { return showEndWarning(); });
    OfferPopDialog(this, VPopEvent::return_house_disappear, showRoomsGone);
    OfferPopDialog(this, VPopEvent::house_return_coin, ShowFestivalCurrencyCompleteDialog);
    OfferPopDialog(this, VPopEvent::house_return_fes_furniture_package,
                   [](VPopCondition condition) { return TryPopFurniturePackageDialogCallback(NameOf(condition)); });
    OfferNotice(this, Notice::FurniturePack, [] { return bool(TryPopFurniturePackageDialogCallback("furniture")); });
}

// ---- its main dialog, and the way to its rooms ----

// Once when play begins, and once before if that takes long. Not for who has found the rooms himself.
Dialog VHouseReturnLogic::showStart() {
    const bool isInRoom = Helper::IsInHouseReturnRoom();
    Log::Info("<VHouseReturnLogic.house_return_start> isShowShortcutUi:{0} isInHouseReturnRoom:{1}",
              *Helper::Data().IsShowShortcutUi, isInRoom);
    if (Helper::Data().IsShowShortcutUi || isInRoom) return nullptr;
    const bool forPlay = isDueForPlay();
    const bool forWaiting = isDueWhileWaiting();
    Log::Info("<VHouseReturnLogic.house_return_start> isDecorateShow:{0} isPreFesShow:{1}", forPlay, forWaiting);
    if (!forPlay && !forWaiting) return nullptr;
    Dialog dialog = ShowMainReturnHouseDialog();
    if (forPlay) Preferences.SetInt(Helper::ShowHouseReturnDialogKey, Helper::Data().Id);
    if (forWaiting) Preferences.SetInt(Helper::PreFesShowHouseReturnDialogKey, Helper::Data().Id);
    Log::Info("<VHouseReturnLogic.house_return_start> save {0}", !forWaiting ? "Decorate"
                                                                 : forPlay   ? "Decorate and PreFes"
                                                                             : "PreFes");
    return dialog;
}

void VHouseReturnLogic::On(HouseReturnEvents::HouseReturnClickMainBtn&) {
    if (!Helper::IsResourceForOpenReady())
        Send(GameEvents::ShowDownloadingDetail::Create([] { return Helper::IsResourceForOpenReady(); },
                                                       [] { Send<HouseReturnEvents::HouseReturnClickMainBtn>(); }));
    else if (Helper::Data().State != VHouseReturnState::CLOSE)
        ShowMainReturnHouseDialog();
}

Dialog VHouseReturnLogic::ShowMainReturnHouseDialog() {
    const std::string festivalId = Helper::GetCurFestivalId();  // whose colours the dialog wears
    if (festivalId.empty()) return nullptr;
    auto dialog = VUIManager::PushDialog<VMainReturnHouseDialog>(MAIN_DIALOG, {.bundleName = festivalId});
    dialog->Init();
    UpdateShowShortcutUiData();
    return dialog;
}

void VHouseReturnLogic::UpdateShowShortcutUiData() {
    if (Helper::IsEventPlay() && (VUIManager::FindDialogByName(MAIN_DIALOG) || Helper::IsInHouseReturnRoom()))
        Helper::Data().IsShowShortcutUi = true;
}

// Who stands in a returned room needs no dialog that leads there.
void VHouseReturnLogic::UpdateShowHouseReturnDialogKey() {
    if (!Helper::IsInHouseReturnRoom()) return;
    Log::Info("<VHouseReturnLogic.UpdateShowHouseReturnDialogKey> {0} != {1}",
              Preferences.GetInt(Helper::ShowHouseReturnDialogKey), *Helper::Data().Id);
    Preferences.SetInt(Helper::ShowHouseReturnDialogKey, Helper::Data().Id);
}

void VHouseReturnLogic::On(HouseReturnEvents::CheckJumpHouseReturnFesRoom&) {
    if (Helper::Data().State == VHouseReturnState::CLOSE) return GameUtils::Prompt("TID_UI_RETURN_HOUSE_END_TIPS");
    if (!Helper::IsResourceForOpenReady()) return GameUtils::Prompt("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD");
    if (Helper::IsEventPlay()) return goToFestivalRoom();
    Helper::Room preRoom;
    if (Helper::Data().State != VHouseReturnState::OPEN || Helper::CheckPreRoomDecorate(preRoom) || !preRoom) return;
    Send(GameEvents::PromptShowTip::Create(
        GameUtils::Localization("TID_CODE_RETURN_HOUSE_OPEN_TIPS", GameUtils::Localization(preRoom->Title))));
}

// ---- near its end, once a day ----

Dialog VHouseReturnLogic::showEndWarning() {
    constexpr const char* lastDayKey = "house_return_notice_last_tip_time";
    auto period = Helper::GetCurHouseReturnEntry();
    if (!Helper::IsEventOpenOrPlay() || !period || Helper::CheckFestivalRoomAllDecorated(Helper::GetCurFestivalId()))
        return nullptr;
    const int today = VTimeUtils::TimeToDateInt(GameDate::Now());
    if (Preferences.GetInt(lastDayKey) == today || Helper::GetEndCountdown() >= period->EndNotice) return nullptr;
    Preferences.SetInt(lastDayKey, today);
    auto dialog = showMessage("TID_UI_HOUSE_RETURN_WARNING_TITLE", "", false);
    const std::string title = GameUtils::Localization(VTableManager::GetEventByID(Helper::Data().EventId())->Title);
    StartRoutine(ActiveNoticeUpDateTimer(dialog, "TID_CODE_HOUSE_RETURN_WARNING_DESC", title));
    return dialog;
}

Routine VHouseReturnLogic::ActiveNoticeUpDateTimer(Ref<VCommonMessageDialog> dialog, std::string format,
                                                   std::string title) {
    while (dialog) {
        VLocalizeLabel::SetText(dialog->messageLabel, format, title,
                                GameUtils::DurationToHMSOrDayUnified(Helper::GetEndCountdown()));
        co_await Seconds(1);
    }
}
