#include "game/home/housereturn/VHouseReturnHelper.h"

#include "engine/core/Random.h"
#include "engine/scene/Application.h"
#include "game/activities/VActivityHelper.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"

namespace {
namespace Tables = VTableManager;
using Tools = VGameTableTools;
using Helper = VHouseReturnHelper;

VHouseReturnState savedState() {
    auto data = Helper::HouseReturnData();
    return data ? *data->State : VHouseReturnState::CLOSE;
}

Ref<VRoomData> ownRoom(int roomId) {
    auto player = VUserData::Current();
    return player ? player->ownedHouses->getUnlockedRoom(roomId) : nullptr;
}

bool isDecorated(int roomId) {
    auto room = ownRoom(roomId);
    return room && room->decorated();
}

int currentRoomId() {
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    return room ? room->id() : VRoomData::INVALID_ROOM_ID;
}
}  // namespace

// ---- the period ----

Ptr<VHouseReturnData> VHouseReturnHelper::HouseReturnData() {
    auto player = VUserData::Current();
    return player ? player->HouseReturnData.get() : nullptr;
}

VHouseReturnData& VHouseReturnHelper::Data() { return *HouseReturnData(); }

std::string VHouseReturnHelper::GetFurniturePackagePanelPopupKey(int packageId) {
    return Format(FurniturePackagePopupKey, *HouseReturnData()->Id, packageId);
}

HouseReturn::HouseReturnState VHouseReturnHelper::GetCurState() {
    using Shown = HouseReturn::HouseReturnState;
    if (!HouseReturnData()) return Shown::None;
    switch (savedState()) {
        case VHouseReturnState::CLOSE: return Shown::OutOfTime;
        case VHouseReturnState::NOTICE: return Shown::InTimeLock;
        case VHouseReturnState::OPEN: return Shown::OpenUnChooseRoom;
        case VHouseReturnState::PLAY: return Shown::Activting;
    }
    return Shown::None;
}

bool VHouseReturnHelper::IsEventPlay() { return savedState() == VHouseReturnState::PLAY; }
bool VHouseReturnHelper::IsEventOpenOrPlay() { return savedState() == VHouseReturnState::OPEN || IsEventPlay(); }
int VHouseReturnHelper::GetPreNoticeCountDown() { return VActivityHelper::GetActivityStartCountdown(ActivityTag); }
int VHouseReturnHelper::GetEndCountdown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }

Row<VTableHouseReturn::Entry> VHouseReturnHelper::GetCurHouseReturnEntry() {
    auto data = HouseReturnData();
    return data ? GetHouseReturnEntry(data->HouseReturnId()) : nullptr;
}

bool VHouseReturnHelper::CheckPreRoomDecorate(Room& preRoom) {
    preRoom = nullptr;
    auto period = GetCurHouseReturnEntry();
    if (!period) return false;
    if (period->PreRoom < 1) return true;
    preRoom = Tables::GetRoomByID(period->PreRoom);
    return isDecorated(period->PreRoom);
}

// ---- its festival ----

std::string VHouseReturnHelper::GetCurFestivalIdAndRoomIds(List<int>& roomIds) {
    roomIds.clear();
    auto data = HouseReturnData();
    if (!data || data->HouseReturnId() < 1) return {};
    if (data->FestivalId().empty()) return GetCanFestivalId(data->HouseReturnId(), roomIds);
    roomIds = data->RoomIds();
    return data->FestivalId();
}

std::string VHouseReturnHelper::GetCurFestivalId() {
    List<int> roomIds;
    return GetCurFestivalIdAndRoomIds(roomIds);
}

List<int> VHouseReturnHelper::GetCurRoomIds() {
    List<int> roomIds;
    GetCurFestivalIdAndRoomIds(roomIds);
    return roomIds;
}

Helper::Festival VHouseReturnHelper::GetCurFestivalEntry() {
    std::string festivalId = GetCurFestivalId();
    return festivalId.empty() ? nullptr : Tools::GetFestivalByFestivalId(festivalId);
}

Row<VTableHouse::Entry> VHouseReturnHelper::GetCurHouseEntry() {
    auto festival = GetCurFestivalEntry();
    return festival ? Tables::GetHouseByID(festival->FestivalHouseId) : nullptr;
}

static bool mayComeBack(Helper::Festival festival) {
    if (festival->FestivalReturnPriority < 0) return false;
    const GameDate now = GameDate::Now();
    const GameDate start = VFestivalHelper::GetFestivalStartTime(festival->PlatformId);
    const double days = (now - start) / VTimeUtils::One_Day_Second;
    const std::string last = Helper::HouseReturnData()->LastHouseReturnFes();
    Log::Info("VHouseReturnLogic GetCanFestivalId find {0}-{1}={2} last:{3} cur:{4} Priority:{5}",
              now.Text("yyyyMMddHH:mm:ss"), start.Text("yyyyMMddHH:mm:ss"), days, last, festival->PlatformId,
              festival->FestivalReturnPriority);
    if (days <= Helper::FESTIVAL_INTERVAL_EVENT_DAYS || festival->PlatformId == last) return false;
    Log::Info("VHouseReturnLogic GetCanFestivalId addListFes:{0}", festival->PlatformId);
    return !Helper::GetFestivalCanHouseReturnRoomIds(festival).empty();
}

// By lot, but always the same for one player: the announcement must not promise another festival than the one that
// comes.
static Helper::Festival draw(Rows<VTableFestival> festivals) {
    if (festivals.Count() == 1) return festivals[0];
    const int seed = VUserData::Current()->LocalRecordDataCreateTime;
    Random::Seeded forThisPlayer(seed);
    const int index = Random::Range(0, festivals.Count());
    auto drawn = SortedBy(&VTableFestival::Entry::PlatformId, festivals)[static_cast<size_t>(index)];
    Log::Info("VHouseReturnLogic GetCanFestivalId dataCreationTime:{0} index:{1} fesId:{2}", seed, index,
              drawn->PlatformId);
    return drawn;
}

std::string VHouseReturnHelper::GetCanFestivalId(int houseReturnId, List<int>& roomIds) {
    roomIds.clear();
    if (!HouseReturnData() || !GetHouseReturnEntry(houseReturnId)) return {};
    auto candidates =
        SortedBy(&VTableFestival::Entry::FestivalReturnPriority, Where(Tools::GetFestivals(), mayComeBack));
    if (candidates.empty()) return {};
    const int priority = candidates[0]->FestivalReturnPriority;
    Festival chosen = draw(Where(candidates, [&](auto one) { return one->FestivalReturnPriority == priority; }));
    roomIds = GetFestivalCanHouseReturnRoomIds(chosen);
    Log::Info("VHouseReturnLogic GetCanFestivalId find fesId:{0}", chosen->PlatformId);
    return chosen->PlatformId;
}

List<int> VHouseReturnHelper::GetFestivalCanHouseReturnRoomIds(Festival festival) {
    List<int> roomIds;
    if (!festival || !VUserData::Current()) return roomIds;
    for (Room room : Tools::GetRoomsOfHouse(Tables::GetHouseByID(festival->FestivalHouseId)))
        if (!ownRoom(room->Id) || VRoomChapterHelper::IsFestivalRoomExpired(room, true)) roomIds.push_back(room->Id);
    return roomIds;
}

Rows<VTableStory> VHouseReturnHelper::GetFesRoomStorys(int roomId) {
    if (VFestivalHelper::GetFestivalIdForRoomId(roomId).empty()) return {};
    return Where(Tables::GetStory().entries, [roomId](auto story) { return story->RoomId == roomId; });
}

bool VHouseReturnHelper::CheckFestivalRoomAllDecorated(const std::string& festivalId) {
    return Tools::GetFestivalHouse(festivalId) &&
           std::ranges::all_of(Tools::GetFestivalRooms(festivalId), [](Room room) { return isDecorated(room->Id); });
}

bool VHouseReturnHelper::IsRoomKept(int roomId) {
    auto room = ownRoom(roomId);
    return room && room->IsFestivalRoomReserve();
}

// ---- where the player is ----

bool VHouseReturnHelper::CheckIsPlayHouseReturnFestival(const std::string& festivalId) {
    return IsEventPlay() && !festivalId.empty() && VRoomChapterHelper::IsInMySweetHome() &&
           festivalId == GetCurFestivalId();
}

bool VHouseReturnHelper::CheckIsPlayHouseReturnRoom(int roomId) {
    return CheckIsPlayHouseReturnFestival(VFestivalHelper::GetFestivalIdForRoomId(roomId)) &&
           GetCurRoomIds().Contains(roomId);
}

bool VHouseReturnHelper::IsInHouseReturnRoom() { return IsEventPlay() && CheckIsPlayHouseReturnRoom(currentRoomId()); }

bool VHouseReturnHelper::IsInHouseReturnFestival() {
    return IsEventPlay() && CheckIsPlayHouseReturnFestival(VFestivalHelper::GetFestivalIdForRoomId(currentRoomId()));
}

// ---- its bundles ----

std::string VHouseReturnHelper::GetEventBundleName() {
    auto data = HouseReturnData();
    auto event = data ? Tables::GetEventByID(data->EventId()) : nullptr;
    return event ? event->OtaBundle : "";
}

bool VHouseReturnHelper::IsEventResourceDownloadedOrReady(bool checkReady) {
    std::string bundle = GetEventBundleName();
    return !bundle.empty() && IsThere(VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(bundle)), checkReady);
}

bool VHouseReturnHelper::IsFestivalDownloadedOrReady(const std::string& festivalId, bool checkReady) {
    return !festivalId.empty() &&
           (VFestivalHelper::IsNotOtaResource(festivalId) ||
            IsThere(VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(festivalId)), checkReady));
}

bool VHouseReturnHelper::IsFestivalDownloadedOrReady(bool checkReady) {
    return IsFestivalDownloadedOrReady(GetCurFestivalId(), checkReady);
}

bool VHouseReturnHelper::IsRoomResourceDownloadedOrReady(const List<int>& roomIds, bool checkReady) {
    return HouseReturnData() && !roomIds.empty() && std::ranges::all_of(roomIds, [checkReady](int roomId) {
        bool isReady = false;  // also for a room about which nobody answers
        Send(GameEvents::CheckRoomDownloadState::Create(
            roomId, loose([&](VResourceStatus status, float, float, bool) { isReady = IsThere(status, checkReady); })));
        return isReady;
    });
}

bool VHouseReturnHelper::IsRoomResourceDownloadedOrReady(bool checkReady) {
    return IsRoomResourceDownloadedOrReady(GetCurRoomIds(), checkReady);
}

bool VHouseReturnHelper::IsResourceForOpenReady(const std::string& festivalId, const List<int>& roomIds) {
    const bool event = IsEventResourceDownloadedOrReady(true);
    const bool festival = IsFestivalDownloadedOrReady(festivalId, true);
    const bool rooms = IsRoomResourceDownloadedOrReady(roomIds, false);
    Log::Info("<VHouseReturnHelper.IsResourceForOpenReady> Event = '{0}', Festival = '{1}', Room = '{2}'", event,
              festival, rooms);
    return event && festival && rooms;
}

bool VHouseReturnHelper::IsResourceForOpenReady() {
    List<int> roomIds;
    std::string festivalId = GetCurFestivalIdAndRoomIds(roomIds);
    return IsResourceForOpenReady(festivalId, roomIds);
}

std::string VHouseReturnHelper::GetHouseReturnFestivalImage(const std::string& imageName) {
    if (!IsEventPlay() || !IsResourceForOpenReady()) return {};
    std::string festivalId = GetCurFestivalId();
    std::string sprite = VResourceManagerEx::LoadImageOrRaw(Format("Festival/{0}/UI/{1}_{0}", festivalId, imageName));
    if (sprite.empty())
        Log::Info("VHouseReturnLogic Festvial Image could not be found: {0}, {1}", festivalId, imageName);
    return sprite;
}

// ---- its currency ----

int VHouseReturnHelper::CurrentFestivalCurrencyId() {
    auto festival = GetCurFestivalEntry();
    return festival ? festival->CurrencyId : 0;
}

std::string VHouseReturnHelper::CurrentFestivalCurrencyIcon() {
    auto item = Tables::GetItemByID(CurrentFestivalCurrencyId());
    return item ? item->Icon : "";
}

bool VHouseReturnHelper::IsCurrencyEnough(const std::string& festivalId) {
    auto data = HouseReturnData();
    return data && data->IsCurrencyEnough(festivalId);
}

bool VHouseReturnHelper::CheckFestivalCurrencyEnough() {
    auto festival = GetCurFestivalEntry();
    if (!festival) return false;
    const int total = VFestivalHelper::GetAllRoomConsumeCurrencyTotalNum(festival->PlatformId);
    const int spent = VFestivalHelper::GetUnlockRoomConsumeCurrencyTotalNum(festival->PlatformId);
    Send(GameEvents::DebugSetValue::Create("houseReturn CurrencyEnough", Format("total:{0} use:{1}", total, spent)));
    return VUserData::Current()->GetFestivalCurrencys(festival->PlatformId) >= total - spent;
}

bool VHouseReturnHelper::CheckConvertFestivalCurrencyUseDiamond(int roomId, bool& isRoomReturn) {
    auto room = ownRoom(roomId);
    isRoomReturn = room && room->IsRoomReturn();
    std::string festivalId = VFestivalHelper::GetFestivalIdForRoomId(roomId);
    if (!isRoomReturn || festivalId.empty() || !room->IsFestivalRoomReserve()) return false;
    return savedState() == VHouseReturnState::CLOSE || GetCurFestivalId() != festivalId;
}

Helper::Product VHouseReturnHelper::GetCurCoinPackageIapEntry() {
    auto period = GetCurHouseReturnEntry();
    return period ? Tables::GetIapStoreByID(period->CurrencyPckIapId) : nullptr;
}

// In the game's zone: a flight changes nothing.
int64_t VHouseReturnHelper::LocalSeconds() { return static_cast<int64_t>(GameDate::Of(PhoneTime::Now()) - GameDate()); }

bool VHouseReturnHelper::CanOpenCoinPackageDialog(bool isCheckShowSec) {
    if (!Application::hasNetwork || !IsEventPlay() || !IsResourceForOpenReady()) return false;
    auto festival = GetCurFestivalEntry();
    if (!festival) {
        Log::Error("cant find house return festival entry");
        return false;
    }
    if (IsCurrencyEnough(festival->PlatformId) || CheckFestivalCurrencyEnough() || !IsInHouseReturnFestival())
        return false;
    if (auto pack = GetCurCoinPackageIapEntry(); !pack || Tools::IsSoldOut(pack)) return false;
    const int64_t lastOffer = HouseReturnData()->LastAutoShowCoinPackageSec;
    return !isCheckShowSec || lastOffer == 0 || LocalSeconds() - lastOffer > Tables::GetGameConfigByID(1)->ReturnCoinCd;
}
