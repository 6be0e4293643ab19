#include "game/home/housereturn/HouseReturnFestival.h"

#include "engine/core/Random.h"
#include "game/activities/EventNow.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"

using Helper = VHouseReturnHelper;
using Tools = VGameTableTools;
namespace Tables = VTableManager;

static int currentRoomId() {
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    return room ? room->id() : VRoomData::INVALID_ROOM_ID;
}

std::string HouseReturnFestival::GetCurFestivalIdAndRoomIds(List<int>& roomIds) {
    roomIds.clear();
    auto data = Helper::HouseReturnData();
    if (!data || data->HouseReturnId() < 1) return {};
    if (data->FestivalId().empty()) return GetCanFestivalId(data->HouseReturnId(), roomIds);
    roomIds = data->RoomIds();
    return data->FestivalId();
}

std::string HouseReturnFestival::GetCurFestivalId() {
    List<int> roomIds;
    return GetCurFestivalIdAndRoomIds(roomIds);
}

List<int> HouseReturnFestival::GetCurRoomIds() {
    List<int> roomIds;
    GetCurFestivalIdAndRoomIds(roomIds);
    return roomIds;
}

Helper::Festival HouseReturnFestival::GetCurFestivalEntry() {
    std::string festivalId = GetCurFestivalId();
    return festivalId.empty() ? nullptr : Tools::GetFestivalByFestivalId(festivalId);
}

Row<VTableHouse::Entry> HouseReturnFestival::GetCurHouseEntry() {
    auto festival = GetCurFestivalEntry();
    return festival ? Tables::GetHouseByID(festival->FestivalHouseId) : nullptr;
}

// No house comes twice in a row. The only one that is left comes again after a period without any.
static bool rests(Helper::Festival festival) {
    const VHouseReturnData& data = Helper::Data();
    return festival->PlatformId == data.LastHouseReturnFes() &&
           (data.RestId == 0 || data.RestId == EventNow::Of(Helper::ActivityTag).uniqueId);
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
    if (days <= Helper::FESTIVAL_INTERVAL_EVENT_DAYS || rests(festival)) return false;
    Log::Info("VHouseReturnLogic GetCanFestivalId addListFes:{0}", festival->PlatformId);
    return !Helper::GetFestivalCanHouseReturnRoomIds(festival).empty();
}

// By lot, but always the same for one player: the announcement must not promise another festival than the one that
// comes.
static Helper::Festival draw(Rows<VTableFestival> festivals) {
    if (festivals.Count() == 1) return festivals[0];
    const int seed = VUserData::Current()->LocalRecordDataCreateTime();
    Random::Seeded forThisPlayer(seed);
    const int index = Random::Range(0, festivals.Count());
    auto drawn = SortedBy(&VTableFestival::Entry::PlatformId, festivals)[static_cast<size_t>(index)];
    Log::Info("VHouseReturnLogic GetCanFestivalId dataCreationTime:{0} index:{1} fesId:{2}", seed, index,
              drawn->PlatformId);
    return drawn;
}

std::string HouseReturnFestival::GetCanFestivalId(int houseReturnId, List<int>& roomIds) {
    roomIds.clear();
    if (!Helper::HouseReturnData() || !Helper::GetHouseReturnEntry(houseReturnId)) return {};
    auto candidates =
        SortedBy(&VTableFestival::Entry::FestivalReturnPriority, Where(Tools::GetFestivals(), mayComeBack));
    if (candidates.empty()) return {};
    const int priority = candidates[0]->FestivalReturnPriority;
    Helper::Festival chosen =
        draw(Where(candidates, [&](auto one) { return one->FestivalReturnPriority == priority; }));
    roomIds = GetFestivalCanHouseReturnRoomIds(chosen);
    Log::Info("VHouseReturnLogic GetCanFestivalId find fesId:{0}", chosen->PlatformId);
    return chosen->PlatformId;
}

List<int> HouseReturnFestival::GetFestivalCanHouseReturnRoomIds(Helper::Festival festival) {
    List<int> roomIds;
    if (!festival || !VUserData::Current()) return roomIds;
    for (Helper::Room room : Tools::GetRoomsOfHouse(Tables::GetHouseByID(festival->FestivalHouseId)))
        if (!OwnRoom(room->Id) || VRoomChapterHelper::IsFestivalRoomExpired(room, true)) roomIds.push_back(room->Id);
    return roomIds;
}

Rows<VTableStory> HouseReturnFestival::GetFesRoomStorys(int roomId) {
    if (VFestivalHelper::GetFestivalIdForRoomId(roomId).empty()) return {};
    return Where(Tables::GetStory().entries, [roomId](auto story) { return story->RoomId == roomId; });
}

// ---- its rooms ----

Ref<VRoomData> HouseReturnFestival::OwnRoom(int roomId) {
    auto player = VUserData::Current();
    return player ? player->ownedHouses->getUnlockedRoom(roomId) : nullptr;
}

bool HouseReturnFestival::IsRoomDecorated(int roomId) {
    auto room = OwnRoom(roomId);
    return room && room->decorated();
}

bool HouseReturnFestival::CheckFestivalRoomAllDecorated(const std::string& festivalId) {
    return Tools::GetFestivalHouse(festivalId) &&
           std::ranges::all_of(Tools::GetFestivalRooms(festivalId),
                               [](Helper::Room room) { return IsRoomDecorated(room->Id); });
}

bool HouseReturnFestival::IsRoomKept(int roomId) {
    auto room = OwnRoom(roomId);
    return room && room->IsFestivalRoomReserve();
}

// ---- where the player is ----

bool HouseReturnFestival::CheckIsPlayHouseReturnFestival(const std::string& festivalId) {
    return Helper::IsEventPlay() && !festivalId.empty() && VRoomChapterHelper::IsInMySweetHome() &&
           festivalId == GetCurFestivalId();
}

bool HouseReturnFestival::CheckIsPlayHouseReturnRoom(int roomId) {
    return CheckIsPlayHouseReturnFestival(VFestivalHelper::GetFestivalIdForRoomId(roomId)) &&
           GetCurRoomIds().Contains(roomId);
}

bool HouseReturnFestival::IsInHouseReturnRoom() {
    return Helper::IsEventPlay() && CheckIsPlayHouseReturnRoom(currentRoomId());
}

bool HouseReturnFestival::IsInHouseReturnFestival() {
    return Helper::IsEventPlay() &&
           CheckIsPlayHouseReturnFestival(VFestivalHelper::GetFestivalIdForRoomId(currentRoomId()));
}
