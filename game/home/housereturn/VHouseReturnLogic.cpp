#include "game/home/housereturn/VHouseReturnLogic.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderLogic.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomBaseBundle.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/tables/VGameTableTools.h"

LOGIC(VHouseReturnLogic, 790);

namespace {
using Helper = VHouseReturnHelper;
using State = VHouseReturnState;
constexpr const char* TAG = Helper::ActivityTag;

// The rows of a period.
struct Period {
    explicit Period(const EventNow& now) : eventId(now.row->Id) {
        if (int id = -1; TryParse(now.parameter, id)) row = Helper::GetHouseReturnEntry(id);
    }
    int eventId;
    Row<VTableHouseReturn::Entry> row;
};

bool IsEventCorrectClose() { return Helper::Data().Id < 1 || Helper::Data().Id == Helper::Data().CloseUniqueId(); }

// Before the calendar has come, a period only seems to be over.
void Close() {
    const bool isCertain = VEventHelper::IsActivityAndCalenderInit();
    Log::Info(
        "[VHouseReturnLogic.Close] Close ActivityAndCalenderInit CloseUniqueId = '{0}', UniqueId = '{1}' "
        "oldState:{2} IsActivityAndCalenderInit:{3}",
        Helper::Data().CloseUniqueId(), *Helper::Data().Id, NameOf(*Helper::Data().State), isCertain);
    if (isCertain && Helper::Data().Close()) {
        Log::Info("[VHouseReturnLogic.Close] Close Event OK CloseUniqueId = '{0}', UniqueId = '{1}'",
                  Helper::Data().CloseUniqueId(), *Helper::Data().Id);
        return;
    }
    Helper::Data().State = State::CLOSE;
    Log::Info("[VHouseReturnLogic.Close] ActivityAndCalender  IsActivityAndCalenderInit:{0} change close state",
              isCertain);
}

bool CheckBlockedOpenOrNoticeEvent(Row<VTableHouseReturn::Entry> row) {  // no festival is left for this player
    List<int> roomIds;
    return Helper::GetCanFestivalId(row->Id, roomIds).empty();
}

void announce(const Period& period) {
    Log::Info("<VHouseReturnLogic.SetHouseReturnState> PreNotice, EventId = '{0}'", period.eventId);
    if (!period.row) return;
    if (!IsEventCorrectClose()) {
        Log::Info(
            "<VHouseReturnLogic.SetHouseReturnState> {0} PreNotice not Correct close event oldUniqueId{1} "
            "CloseUniqueId:{2}",
            NameOf(State::NOTICE), *Helper::Data().Id, Helper::Data().CloseUniqueId());
        Close();
    } else if (CheckBlockedOpenOrNoticeEvent(period.row)) {
        Log::Info("<VHouseReturnLogic.SetHouseReturnState> PreNotice not match fesId");
        Helper::Data().State = State::CLOSE;
    } else {
        Log::Info("<VHouseReturnLogic.SetHouseReturnState> PreNotice: EventId = '{0}', HouseReturnId = '{1}'",
                  period.eventId, period.row->Id);
        Helper::Data().PreNotice(period.eventId, period.row->Id);
    }
}

void begin(const Period& period, int uniqueId) {
    if (!IsEventCorrectClose()) {  // the next refresh opens the new one
        Log::Info(
            "<VHouseReturnLogic.SetHouseReturnState> {0} NewEvent not Correct close event oldUniqueId{1} "
            "CloseUniqueId:{2} NewUniqueId:{3} ",
            NameOf(State::OPEN), *Helper::Data().Id, Helper::Data().CloseUniqueId(), uniqueId);
        Close();
        return;
    }
    List<int> roomIds;
    const std::string festivalId = Helper::GetCanFestivalId(period.row->Id, roomIds);
    if (festivalId.empty()) {
        Log::Info("<VHouseReturnLogic.SetHouseReturnState> {0} not match fesId", NameOf(State::OPEN));
        Helper::Data().State = State::CLOSE;
        Helper::Data().RestId = uniqueId;
        return;
    }
    Helper::Data().Open(State::OPEN, period.eventId, uniqueId, period.row->Id);
    if (!VHouseReturnLogic::OpenNewFestival(festivalId, roomIds)) Helper::Data().State = State::CLOSE;
    Log::Info(
        "<VHouseReturnLogic.SetHouseReturnState> OPEN: EventId = '{0}', UniqueId = '{1}', HouseReturnId = '{2}' "
        "fesId:{3} roomCount:{4}",
        period.eventId, uniqueId, period.row->Id, festivalId, roomIds.Count());
}

// Only the server's clock begins a period.
void run(const EventNow& now) {
    Log::Info("<VHouseReturnLogic.SetHouseReturnState> Running, OldUniqueId = '{0}', NewUniqueId = '{1}'",
              *Helper::Data().Id, now.uniqueId);
    const Period period(now);
    if (Helper::Data().Id == now.uniqueId)
        Helper::Data().State = State::OPEN;
    else if (now.isOnline && period.row)
        begin(period, now.uniqueId);
}

void playWhenReady() {
    if (Helper::Data().FestivalId().empty() || Helper::Data().RoomIds().empty()) {
        Helper::Data().State = State::CLOSE;
        return;
    }
    Helper::Room preRoom;
    const bool isOtaReady = Helper::IsResourceForOpenReady();
    const bool isPreRoomDecorate = Helper::CheckPreRoomDecorate(preRoom);
    Log::Info("<VHouseReturnLogic.SetHouseReturnState> check isOtaReady:{0} isPreRoomDecorate:{1}", isOtaReady,
              isPreRoomDecorate);
    if (!isOtaReady || !isPreRoomDecorate) return;
    Log::Info("<VHouseReturnLogic.SetHouseReturnState> PLAY");
    Helper::Data().State = State::PLAY;
}

// The period waits for a room of the festival that runs now, and he may play that.
bool waitsForRunningFestival() {
    Helper::Room preRoom;
    if (Helper::CheckPreRoomDecorate(preRoom) || !preRoom) return false;
    auto festival = VGameTableTools::GetFestivalForRoom(preRoom);
    return festival && festival->PlatformId == VFestivalHelper::CurrentRunningFestival() &&
           VUserData::Current()->GetLevel() >= festival->Level;
}

List<std::string> festivalBundles() {
    const std::string festivalId = Helper::GetCurFestivalId();
    if (festivalId.empty()) return {};
    List<std::string> bundles{festivalId};
    if (auto house = Helper::GetCurHouseEntry()) bundles.push_back(Format("house_{0}", house->Id));
    return bundles;
}
}  // namespace

void VHouseReturnLogic::registerEvents() {
    VEventHelper::RegisterEventHandle(Ref<VHouseReturnLogic>(this));
    Listen(VResourceManagerEx::ResourceUpdateChange, OnResourceUpdateChange);
    if (VActivityHelper::IsInitialized()) UpdateHouseReturnData();
    offerPopUps();
}

int VHouseReturnLogic::CurrentEventId() const { return Helper::Data().EventId(); }

// ---- the period ----

void VHouseReturnLogic::onActivity(const std::string& tag, const char* what) {
    if (tag != TAG) return;
    Log::Info("<VHouseReturnLogic.RegisterEvents> On {0}.", what);
    UpdateHouseReturnData();
}

void VHouseReturnLogic::On(GameEvents::LoginFinished&) {
    onActivity(TAG, "LoginFinished");
    Helper::Data().LastAutoShowCoinPackageSec = 0;
}

void VHouseReturnLogic::On(GameEvents::RoomDecoratedMark& e) {
    auto period = Helper::GetCurHouseReturnEntry();
    if (e.data && Helper::Data().State != State::CLOSE && period && period->PreRoom == e.data->id())
        UpdateHouseReturnData();
}

void VHouseReturnLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    using enum VPopCondition;
    if (!e.isEnter) return;
    if (e.condition == enter_home) {
        UpdateShowHouseReturnDialogKey();
        UpdateShowShortcutUiData();
    }
    const bool hasMoved = e.condition == m3_pass || e.condition == m3_fail || e.condition == switch_room;
    if (hasMoved || e.condition == logged_in) TryClearHouseReturnData();
    if (hasMoved && Helper::Data().State != State::CLOSE && !Helper::IsFestivalDownloadedOrReady(true))
        PreloadFestivalResource();
}

void VHouseReturnLogic::UpdateHouseReturnData() {
    TryClearHouseReturnData();
    SetHouseReturnState(EventNow::Of(TAG));
    Log::Info("<VHouseReturnLogic.UpdateHouseReturnData> Send UpdateState: '{0}'!", NameOf(*Helper::Data().State));
    Send(HouseReturnEvents::UpdateState::Create(Helper::Data().State));
    if (Helper::Data().State == State::CLOSE) return;
    Send(GameEvents::EventOpen::Create(TAG));
    Send(GameEvents::ResourceChangeFestivalPriority::Create(Helper::GetCurFestivalId()));
}

void VHouseReturnLogic::SetHouseReturnState(const EventNow& now) {
    if (now.runs && now.isUnlocked)
        run(now);
    else if (now.IsAnnounced())
        announce(Period(now));
    else
        Close();
    if (Helper::Data().State != State::OPEN) return;
    playWhenReady();
    UpdatePreFestivalStartTime();
}

bool VHouseReturnLogic::OpenNewFestival(const std::string& festivalId, const List<int>& roomIds) {
    if (!Helper::Data().OpenHouseReturn(festivalId, roomIds)) {
        Log::Error("<VHouseReturnLogic.OpenNewFestival> fes:{0} roomIds:{1}", festivalId, roomIds.Count());
        return false;
    }
    Send(BiEvents::VGB_HouseReturn::Create(festivalId));
    if (roomIds.Contains(VFestivalHelper::GetFestivalFirstRoomId(festivalId))) {
        auto festival = VGameTableTools::GetFestivalByFestivalId(festivalId);
        Send(GameEvents::UserAddItem::Create(festival->CurrencyId, festival->FestivalInitialCurNum, "festival_start"));
    }
    return true;
}

void VHouseReturnLogic::TryClearHouseReturnData() {
    if (!Helper::HouseReturnData() || !VGameRuntime::HasLoggedIn() || !VCalenderLogic::Initialized()) return;
    if (Helper::Data().State != State::CLOSE || Helper::Data().LastEndId() <= 0) return;
    const EventNow now = EventNow::Of(TAG);
    if (!now.runs || now.uniqueId != Helper::Data().LastEndId()) Helper::Data().TryEndClearData();
}

// From when on its dialog may open although the period still waits.
void VHouseReturnLogic::UpdatePreFestivalStartTime() {
    if (!Helper::HouseReturnData() || Helper::Data().State != State::OPEN || Helper::Data().IsShowShortcutUi) return;
    const std::string key = Format(Helper::PreFestivalStartTimeKey, *Helper::Data().Id);
    if (Preferences.GetInt(key, -1) <= 0 && waitsForRunningFestival())
        Preferences.SetInt(key, (StableTime::Now() + Helper::GetCurHouseReturnEntry()->PopDelayTime * 60).Number());
    const int time = Preferences.GetInt(key, -1);
    Send(GameEvents::DebugSetValue::Create(
        "houseReturn PreFesShowTime",
        time > 0 ? Format("{0} {1}", time, LocalDate::Of(StableTime(time)).Text()) : "-1"));
}

// ---- its rooms ----

void VHouseReturnLogic::UpdateRoomReturnFlag(Ref<VRoomData> room) {
    if (room && Helper::CheckIsPlayHouseReturnRoom(room->id())) room->ChangeRoomReturn(true);
}

void VHouseReturnLogic::On(GameEvents::FurDecoPanelClosed& e) {
    if (e.furGroupData) UpdateRoomReturnFlag(e.furGroupData->roomData());
}

// The store may answer long after the order, when the festival is away again.
static void keepPaidCurrency(Helper::Product pack) {
    auto festival = First(VGameTableTools::GetFestivals(), [pack](auto festival) {
        return festival->CurrencyId != 0 && festival->CurrencyId == pack->ItemId;
    });
    if (!festival) return;
    const std::string& id = festival->PlatformId;
    const bool isHere = !VFestivalHelper::IsFestivalExpired(id) || VFestivalHelper::IsDuringFestivalOTGenerally(id) ||
                        (Helper::IsEventPlay() && Helper::GetCurFestivalId() == id);
    if (!isHere) Helper::Data().KeepCurrency(id);
}

// A returned room whose pack was bought stays for good.
void VHouseReturnLogic::On(GameEvents::IAP_PurchaseSuccessFinal& e) {
    const auto contents = Helper::ContentsOf(e.id);
    const auto pack = contents ? contents : VOrderNotes::OfPresentPlayer().Bought(e.id);
    if (!pack) return;
    keepPaidCurrency(pack);
    auto room = VUserData::Current()->ownedHouses->getUnlockedRoom(contents ? Helper::RoomOfPack(contents->Id) : -1);
    Log::Info("VHouseReturnLogic IAP_PurchaseSuccessFinal roomId:{0} iapId:{1}", room ? room->id() : -1, e.id);
    if (!room) return;
    room->ChangeRoomReturn(true);
    room->SetIsBuyRoomReturnIap(true);
}

// ---- its bundles ----

void VHouseReturnLogic::PreloadFestivalResource() {
    if (auto bundles = festivalBundles(); !bundles.empty()) StartRoutine(preload(bundles));
}

Routine VHouseReturnLogic::preload(List<std::string> bundles) {
    co_await VResourceManagerEx::PreloadResources(bundles, {});
    UpdateHouseReturnData();
}

void VHouseReturnLogic::On(GameEvents::ActivityBundleLoaded& e) {
    if (e.activityTag != TAG) return;
    if (Helper::IsEventResourceDownloadedOrReady(false))
        PreloadFestivalResource();
    else
        UpdateHouseReturnData();
}

void VHouseReturnLogic::On(GameEvents::UpdateRoomDownloadState& e) {
    auto bundle = e.roomBaseBundle;
    if (bundle && bundle->RoomBundleStatus() == VResourceStatus::BundleUnuse &&
        Helper::GetCurRoomIds().Contains(bundle->roomId))
        UpdateHouseReturnData();
}

void VHouseReturnLogic::OnResourceUpdateChange(const Shared<VUpdateTask>& task, const std::string& /*errMsg*/) {
    if (!Helper::HouseReturnData() || Helper::Data().State == State::CLOSE) return;
    if (!task || !task->UserData || task->Status != VTaskStatus::Done) return;
    const VAssetBundleName& bundle = task->UserData->AssetBundleName;
    if (!festivalBundles().Contains(bundle.FullName())) return;
    VResourceManagerEx::UnloadAsset(bundle, true);
    VResourceManagerEx::LoadBundle(bundle,
                                   {UpdateHouseReturnData, [](auto&&...) { Log::Error("Festival Res load Failed"); }});
}
