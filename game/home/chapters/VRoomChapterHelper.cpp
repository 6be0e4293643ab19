#include "game/home/chapters/VRoomChapterHelper.h"

#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"

namespace {
using Tools = VGameTableTools;
using Helper = VRoomChapterHelper;
using House = Helper::House;
using Room = Helper::Room;
using RoomType = Helper::RoomType;

bool isOfType(House house, std::string_view type) { return house && house->HouseType == type; }
bool isMain(House house) { return isOfType(house, Tools::HOUSE_TYPE_MAIN); }
bool isFestival(House house) { return isOfType(house, Tools::HOUSE_TYPE_FESTIVASL); }
bool isPet(House house) { return isOfType(house, Tools::HOUSE_TYPE_PET); }
bool isPalace(House house) { return isOfType(house, Tools::HOUSE_TYPE_PALACE); }

Ref<VRoomData> recordOf(Room room) {
    auto shown = Helper::OwnedHouses();
    return shown ? shown->getUnlockedRoom(room) : nullptr;
}
bool isUnlocked(Room room) { return bool(recordOf(room)); }

List<Room> roomsOf(House house, RoomType type) {
    return Where(Tools::GetRoomsOfHouse(house), [type](Room room) { return Helper::RoomTypeOf(room) == type; });
}

int startDateOf(House house) {
    return VTimeUtils::TimeToDateInt(VFestivalHelper::GetFestivalStartTime(Helper::GetFestivalIdForHouse(house)));
}

bool arePicturesReady(House house) {
    auto isReady = [](const std::string& picture) { return VResourceManagerEx::IsLatestReady(picture); };
    return VFestivalHelper::IsRoomIconLoaded() && isReady(house->HouseBackground) &&
           isReady(house->HouseTitleResource) && isReady(house->HouseLockedIcon);
}

// The latest festival first, but before all the one whose house has come back.
List<House> festivalHouses() {
    auto houses = Where(VOwnedHousesData::sortedEntries(), Helper::IsFestivalHouseAvailable);
    std::ranges::stable_sort(houses, std::greater(), startDateOf);
    if (VHouseReturnHelper::IsEventPlay())
        if (House back = VHouseReturnHelper::GetCurHouseEntry(); houses.Remove(back))
            houses.insert(houses.begin(), back);
    return houses;
}
}  // namespace

RoomType VRoomChapterHelper::RoomTypeOf(Room room) {
    if (!room) return RoomType::Invalid;
    if (room->Type == Tools::ROOM_TYPE_MAIN) return RoomType::Normal;
    if (room->Type == Tools::ROOM_TYPE_EVENT) return RoomType::Event;
    if (room->Type == Tools::ROOM_TYPE_FESTIVAL) return RoomType::Festival;
    if (room->Type == Tools::ROOM_TYPE_PET) return RoomType::Pet;
    return room->Type == Tools::ROOM_TYPE_PALACE ? RoomType::Palace : RoomType::Invalid;
}

// ---- the lists ----

List<House> VRoomChapterHelper::FilterHouseEntries(RoomType roomType) {
    auto all = VOwnedHousesData::sortedEntries();
    auto shown = OwnedHouses();
    switch (roomType) {
        case RoomType::Normal: return Where(all, isMain);
        case RoomType::Event: return Where(all, IsEventRoomContainedForHouse);
        case RoomType::Festival: return festivalHouses();
        case RoomType::Pet:
            return Where(all, [&](House house) { return isPet(house) && shown && shown->isHouseUnlocked(house); });
        case RoomType::Palace: return Where(all, IsPalaceHouseAvailable);
        default: return {};
    }
}

List<Room> VRoomChapterHelper::GetFilterRoomEntries(House house, RoomType roomType) {
    if (roomType == RoomType::Invalid) return {};
    if (roomType == RoomType::Palace && !IsPalaceHouseAvailable(house)) return {};
    auto listed = Where(roomsOf(house, roomType), [](Room room) { return !IsFestivalRoomExpired(room, false); });
    return SortedBy(&VTableRoom::Entry::Order, listed);
}

List<Room> VRoomChapterHelper::DeduplicateForeshowRoomEntries(const List<Room>& rooms, House house) {
    auto listed = Where(rooms, [](Room room) { return !IsForeshowRoomEntry(room); });
    auto isOpenMain = [](House one) { return isMain(one) && !IsForeshowHouseEntry(one); };
    auto comesLater = [&](House other) { return isOpenMain(other) && other->Order > house->Order; };
    if (!isOpenMain(house) || First(VTableManager::GetHouse().entries, comesLater)) return listed;
    if (Room announced = First(rooms, IsForeshowRoomEntry)) listed.push_back(announced);
    return listed;
}

House VRoomChapterHelper::GetNewestUnlockHouse(RoomType roomType) {
    switch (roomType) {
        case RoomType::Normal:
            return Greatest(&VTableHouse::Entry::Order, Where(VOwnedHousesData::sortedEntries(), [](House house) {
                return bool(First(roomsOf(house, RoomType::Normal), isUnlocked));
            }));
        case RoomType::Festival: {
            House newest;
            for (House house : festivalHouses())
                if (!newest || startDateOf(house) >= startDateOf(newest)) newest = house;
            return newest;
        }
        case RoomType::Pet: return Greatest(&VTableHouse::Entry::Order, FilterHouseEntries(RoomType::Pet));
        case RoomType::Palace: return First(FilterHouseEntries(RoomType::Palace));
        default: return nullptr;
    }
}

Room VRoomChapterHelper::GetNewestUnlockRoom(RoomType roomType) {
    if (roomType == RoomType::Palace) return nullptr;
    auto rooms = roomsOf(GetNewestUnlockHouse(roomType), roomType);
    return Greatest(&VTableRoom::Entry::Order,
                    Where(rooms, [](Room room) { return isUnlocked(room) && !IsForeshowRoomEntry(room); }));
}

bool VRoomChapterHelper::IsHouseFullyDecorated(House house, RoomType roomType) {
    if (!house || isPet(house)) return false;
    if (roomType != RoomType::Normal && roomType != RoomType::Event && roomType != RoomType::Festival) return true;
    return std::ranges::all_of(roomsOf(house, roomType), [](Room room) {
        auto record = recordOf(room);
        return !record || record->decorated();
    });
}

bool VRoomChapterHelper::IsAnyEventRoomUnlocked() {
    return bool(First(VTableManager::GetRoom().entries,
                      [](Room room) { return RoomTypeOf(room) == RoomType::Event && isUnlocked(room); }));
}

bool VRoomChapterHelper::IsEventRoomContainedForHouse(House house) {
    return isMain(house) && !roomsOf(house, RoomType::Event).empty();
}

bool VRoomChapterHelper::IsEventRoomUnlockedForHouse(House house) {
    return isMain(house) && First(roomsOf(house, RoomType::Event), isUnlocked);
}

// ---- festivals ----

std::string VRoomChapterHelper::GetFestivalIdForHouse(House house) {
    if (!isFestival(house)) return {};
    auto festival = First(Tools::GetFestivals(), [&](auto festival) { return festival->FestivalHouseId == house->Id; });
    return festival ? festival->PlatformId : "";
}

bool VRoomChapterHelper::IsFestivalHouseInPreNotice(House house) {
    std::string festivalId = GetFestivalIdForHouse(house);
    return isFestival(house) && !VFestivalHelper::IsFestivalExpired(festivalId) &&
           VFestivalHelper::GetFestivalStartCountDown(festivalId) > 0;
}

bool VRoomChapterHelper::IsFestivalHouseInPreNoticeAndResourceReady(House house) {
    return IsFestivalHouseInPreNotice(house) && arePicturesReady(house);
}

// Who took part in the festival keeps its room.
static bool isUntouched(const VRoomData& room, const std::string& festivalId) {
    auto festival = Tools::GetFestivalByFestivalId(festivalId);
    return festival && !room.blueprintDisplayed() && !room.OwnedAnyFurniture() &&
           VFestivalHelper::GetFestivalCurrencyCountForId(festivalId) == festival->FestivalInitialCurNum;
}

bool VRoomChapterHelper::IsFestivalRoomExpired(Room room, bool ignoreHouseReturnPlayCheck) {
    if (RoomTypeOf(room) != RoomType::Festival) return false;
    std::string festivalId = VFestivalHelper::GetFestivalIdForRoomId(room->Id);
    if (!VFestivalHelper::IsFestivalExpired(festivalId) || VFestivalHelper::IsDuringFestivalOTGenerally(festivalId))
        return false;
    // Never a friend's: rooms are wiped on this answer.
    auto player = VUserData::Current();
    auto record = player ? player->ownedHouses->getUnlockedRoom(room) : nullptr;
    if (record && !record->IsRoomReturn()) return isUntouched(*record, festivalId);
    if (record && (record->decorated() || record->IsBuyRoomReturnIap())) return false;
    return ignoreHouseReturnPlayCheck || !VHouseReturnHelper::CheckIsPlayHouseReturnRoom(room->Id);
}

bool VRoomChapterHelper::IsFestivalHouseExpired(House house) {
    return isFestival(house) && std::ranges::all_of(Tools::GetRoomsOfHouse(house),
                                                    [](Room room) { return IsFestivalRoomExpired(room, false); });
}

bool VRoomChapterHelper::IsFestivalHouseAvailable(House house) {
    if (!isFestival(house) || IsFestivalHouseExpired(house)) return false;
    if (VFestivalHelper::GetFestivalState(GetFestivalIdForHouse(house)) == VFestivalState::NotYetCome) return false;
    return !IsFestivalHouseInPreNotice(house) || IsFestivalHouseInPreNoticeAndResourceReady(house);
}

bool VRoomChapterHelper::IsAnyFestivalHouseAvailable() {
    return bool(First(VTableManager::GetHouse().entries, IsFestivalHouseAvailable));
}

// ---- palaces ----

static bool isAnnounced(int palaceId, int chapterId) {
    auto isIt = [chapterId](auto chapter) { return chapter && chapter->Id == chapterId; };
    return First(VPalaceHelper::GetCanRunningChapter(palaceId), isIt) ||
           isIt(VPalaceHelper::GetFirstPalaceChapterEntry(palaceId));
}

bool VRoomChapterHelper::IsPalaceHouseAvailable(House house) {
    if (!isPalace(house)) return false;
    const int chapterId = VPalaceHelper::GetPalaceChapterIdByHouseId(house->Id);
    const int palaceId = VPalaceHelper::GetPalaceIdByChapterId(chapterId);
    const bool isCurrent = palaceId == VPalaceHelper::CurPalaceId();
    if (isCurrent && VPalaceHelper::IsPalacePreNotice())
        return isAnnounced(palaceId, chapterId) && IsPalaceHouseInPreNoticeAndResourceReady(house);

    auto chapter = VUserData::Current()->PalaceData->GetPalaceChapter(chapterId);
    switch (chapter ? chapter->State() : VPalaceTimeState::NotYetCome) {
        case VPalaceTimeState::NotYetCome: return false;
        case VPalaceTimeState::PreNotice:
        case VPalaceTimeState::LocalPreNotice: return IsPalaceHouseInPreNoticeAndResourceReady(house);
        default: return (isCurrent && VPalaceHelper::IsPalaceRunning()) || !IsPalaceHouseExpired(house);
    }
}

bool VRoomChapterHelper::IsPalaceHouseExpired(House house) {
    if (!house) return false;
    auto room = recordOf(VTableManager::GetRoomByID(house->Room[0]));
    return !room || (!room->blueprintDisplayed() && !VUserData::Current()->PalaceData->StarData.Obtained());
}

bool VRoomChapterHelper::IsPalaceHouseInPreNoticeAndResourceReady(House house) {
    return isPalace(house) && arePicturesReady(house);
}
