#include "game/festival/FestivalHouse.h"

#include "game/festival/FestivalNow.h"
#include "game/festival/FestivalOvertime.h"
#include "game/festival/FestivalTimes.h"
#include "game/festival/SecondRoomOpens.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/HouseQueries.h"

static Row<VTableHouse::Entry> houseOf(const std::string& id) { return HouseQueries::GetFestivalHouse(id); }
static Row<VTableFestival::Entry> festivalOf(const std::string& id) {
    return HouseQueries::GetFestivalByFestivalId(id);
}

static Ptr<VOwnedHousesData> ownHouses() {
    auto player = VUserData::Current();
    return player ? player->ownedHouses.get() : nullptr;
}

// In the order of the house.
static List<Ref<VRoomData>> unlockedRoomsOf(Row<VTableHouse::Entry> house) {
    List<Ref<VRoomData>> rooms;
    auto houses = ownHouses();
    if (!house || !houses) return rooms;
    for (int roomId : house->Room)
        if (Ref<VRoomData> room = roomId > 0 ? houses->getUnlockedRoom(roomId) : nullptr) rooms.push_back(room);
    return rooms;
}

static Row<VTableHouse::Entry> houseOfRow(int festivalRowId) {
    auto festival = VTableManager::GetFestivalByID(festivalRowId);
    return festival ? VTableManager::GetHouseByID(festival->FestivalHouseId) : nullptr;
}

int FestivalHouse::GetFestivalFirstRoomId(const std::string& id) {
    auto house = houseOf(id);
    return house ? house->Room[0] : -1;
}

int FestivalHouse::CurrentFestivalFirstRoom1() { return GetFestivalFirstRoomId(FestivalNow::CurrentRunningFestival()); }
int FestivalHouse::CurrentFestivalFirstRoom2() {
    auto house = houseOf(FestivalNow::CurrentRunningFestival());
    return house ? house->Room[1] : -2;
}

int FestivalHouse::GetFestivalRoomCount(const std::string& id) {
    auto house = houseOf(id);
    return house ? static_cast<int>(std::ranges::count_if(house->Room, [](int room) { return room > 0; })) : 0;
}

Rows<VTableRoom> FestivalHouse::GetFestivalRooms(const std::string& id) { return HouseQueries::GetFestivalRooms(id); }

List<Ref<VRoomData>> FestivalHouse::GetFestivalAllUnlockRooms(const std::string& id) {
    return unlockedRoomsOf(houseOf(id));
}

bool FestivalHouse::CheckFestivalAllUnlockRooms(const std::string& id) {
    const auto rooms = GetFestivalAllUnlockRooms(id);
    return rooms.Count() == GetFestivalRoomCount(id) &&
           std::ranges::all_of(rooms, [](auto& room) { return room->IsFestivalRoomReserve(); });
}

int FestivalHouse::GetFestivalLastUnlockRoomId(const std::string& id) {
    if (!festivalOf(id)) return -1;
    if (!houseOf(id)) return 0;
    const auto rooms = GetFestivalAllUnlockRooms(id);
    return rooms.empty() ? -1 : rooms.back()->id();
}

Ref<VRoomData> FestivalHouse::GetNewestUnlockedRoom(int festivalRowId) {
    const auto rooms = unlockedRoomsOf(houseOfRow(festivalRowId));
    return rooms.empty() ? nullptr : rooms.back();
}

bool FestivalHouse::HasFestivalRoomEntered(int festivalRowId) {
    return std::ranges::any_of(unlockedRoomsOf(houseOfRow(festivalRowId)), [](auto& room) {
        return room->blueprintDisplayed() || room->GetOwnedFurGroupCount(true, {}) > 0;
    });
}

Ref<VRoomData> FestivalHouse::GetFestivalRoomData(const std::string& id) {
    for (auto& room : GetFestivalAllUnlockRooms(id))
        if (!room->allDecorated()) return room;
    return nullptr;
}

std::string FestivalHouse::GetFestivalIdForRoomId(int roomId) {
    auto festival = HouseQueries::GetFestivalForRoom(VTableManager::GetRoomByID(roomId));
    return festival ? festival->PlatformId : "";
}

Row<VTableItem::Entry> FestivalHouse::GetItemFestivalForRoomId(int roomId) {
    auto festival = HouseQueries::GetFestivalForRoom(VTableManager::GetRoomByID(roomId));
    return festival ? VTableManager::GetItemByID(festival->CurrencyId) : nullptr;
}

bool FestivalHouse::CheckFestivalLastUnlockRoomDecorated(const std::string& id) {
    const auto rooms = GetFestivalAllUnlockRooms(id);
    return !rooms.empty() && rooms.back()->AllDecoratedAndSelectId();
}

bool FestivalHouse::IsFestivalAllRoomsDecorated(int festivalRowId) {
    auto festival = VTableManager::GetFestivalByID(festivalRowId);
    auto houses = ownHouses();
    if (!festival || !houses) return false;
    const auto& rooms = HouseQueries::GetFestivalRooms(festival->PlatformId);
    return !rooms.empty() && std::ranges::all_of(rooms, [&](auto row) {
        auto room = houses->getUnlockedRoom(row);
        return room && room->allDecorated();
    });
}

// ---- the second room ----
static double secondsUntil(GameDate target) { return std::max(0.0, target - FestivalTimes::Now()); }

double FestivalHouse::GetFestivalSecondRoomUnlockCountdown(const std::string& id) {
    auto festival = festivalOf(id);
    auto houses = ownHouses();
    if (!festival || !houses || GetFestivalRoomCount(id) <= 1) return 0;
    auto first = houses->getUnlockedRoom(GetFestivalFirstRoomId(id));
    if (!first || !first->AllDecoratedAndSelectId()) return 0;
    const int parameter = festival->Room2UnlockPara;
    if (festival->Room2UnlockType == SecondRoomOpens::DayAfterFirstRoom) {
        // So late in a festival the second room opens without a wait.
        if (FestivalNow::CurrentRunningFestivalLeftSecs() < festival->Room2UnlockLeftTime) return 0;
        const GameDate finished = GameDate::FromStamp(first->RoomDecorationFinishTime());
        return secondsUntil(VTimeUtils::GetNextDayXHour(finished, parameter));
    }
    if (festival->Room2UnlockType == SecondRoomOpens::HoursAfterStart)
        return secondsUntil(FestivalTimes::GetFestivalStartTime(id).AddSeconds(parameter * 3600.0));
    return 0;
}

double FestivalHouse::CurrentFestivalSecondRoomUnlockCountdown() {
    return GetFestivalSecondRoomUnlockCountdown(FestivalNow::CurrentRunningFestival());
}

// ---- what is dropped after a festival ----
static bool isDropped(int roomId, const VOwnedHousesData& houses) {
    auto room = houses.getUnlockedRoom(roomId);
    if (room && room->IsFestivalRoomReserve()) return false;
    if (room && !room->IsRoomReturn()) return true;
    return !VHouseReturnHelper::CheckIsPlayHouseReturnRoom(roomId);
}

List<int> FestivalHouse::DeprecatedFestivalRoomIds(Ptr<VOwnedHousesData> friendOwnedHousesData) {
    List<int> dropped;
    auto houses = friendOwnedHousesData ? friendOwnedHousesData : ownHouses();
    if (!houses) return dropped;
    const std::string running = FestivalNow::CurrentRunningFestival();
    for (auto festival : HouseQueries::GetFestivals()) {
        const std::string& id = festival->PlatformId;
        if (id == running || !FestivalTimes::IsFestivalExpired(id) || FestivalOvertime::IsDuringFestivalOTGenerally(id))
            continue;
        for (auto room : HouseQueries::GetFestivalRooms(id))
            if (isDropped(room->Id, *houses)) dropped.push_back(room->Id);
    }
    return dropped;
}

bool FestivalHouse::CheckDeprecatedFestivalRoom(int roomId, Ptr<VOwnedHousesData> friendOwnedHousesData) {
    if (GetFestivalIdForRoomId(roomId).empty()) return false;
    return DeprecatedFestivalRoomIds(friendOwnedHousesData).Contains(roomId);
}

// ---- the home ----
bool FestivalHouse::ShouldShowFestivalRoomShortcut() {
    if (!FestivalNow::FestivalActive() && !FestivalOvertime::IsDuringFestivalOTGenerally()) return false;
    std::string id = FestivalNow::CurrentRunningFestival();
    if (id.empty()) id = FestivalNow::LatestFestival();
    return bool(First(VTableManager::GetStory().entries, [&](auto story) {
        return story->FestivalId == id && VUserData::Current()->IsStoryPassed(story->Id);
    }));
}

void FestivalHouse::RecordDetailDialogOpen() {
    if (FestivalNow::FestivalActive())
        Preferences.SetInt(GetStoryTriggerKey(FestivalNow::CurrentRunningFestival()), GameDate::Now().DayOfYear());
}
