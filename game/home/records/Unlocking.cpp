// When a room opens, and how it brings its house.
#include "game/festival/FestivalTimes.h"
#include "game/festival/SecondRoomOpens.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/RecordLists.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceLookups.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"

using Tools = VGameTableTools;

// ---- a room lets the next one open ----

bool VRoomData::IsLevelEnough() const {
    auto player = ownedHousesData()->UserData();
    return player && entry() && player->GetLevel() >= entry()->LevelNextRoom;
}

bool VRoomData::IsPreRoomConditionEnough() const { return ownedHousesData()->isPreRoomUnlockState(entry()); }

bool VRoomData::CheckNextRoomIsForeShow() const {
    auto next = Tools::GetRoomUnlockNextRoomEntry(m_roomId);
    return next && next->IsForeshow == 1;
}

static bool isOver(const std::string& festivalId) {
    return VFestivalHelper::IsFestivalExpired(festivalId) &&
           !VFestivalHelper::IsFestivalOvertimeAndPurchased(festivalId);
}

// What opens is the room after the one that he is in, which mostly is this one.
void VRoomData::tryUnlockNextRoom() {
    if (!CheckNextRoomIsForeShow() && !ownedHousesData()->isNextRoomUnlocked() && IsReady()) {
        bool mayOpen = true;
        if (IsOfType(Tools::ROOM_TYPE_FESTIVAL)) {
            std::string festivalId = VFestivalHelper::GetFestivalIdForRoomId(m_roomId);
            if (isOver(festivalId))
                mayOpen = VHouseReturnHelper::CheckIsPlayHouseReturnFestival(festivalId);
            else if (!Tools::GetFestivalByFestivalId(festivalId))
                return;  // a room without its festival lets none open
            else if (VFestivalHelper::GetFestivalFirstRoomId(festivalId) == m_roomId)
                mayOpen = SecondFestivalRoomUnlockable();
        }
        if (mayOpen) m_houseData->tryUnlockRoom();
    }
    tryUnlockDependentSelfRoom();
}

void VRoomData::tryUnlockDependentSelfRoom() {
    auto dependent = Tools::GetUnlockPreRoomEntry(m_roomId);
    if (ownedHousesData()->isRoomUnlocked(dependent)) ownedHousesData()->tryUnlockRoom(dependent->NextRoom, true, true);
}

// ---- the second room of a festival ----

static bool isNextDayReached(int finishTime, int hour) {
    return FestivalTimes::Now() >= VTimeUtils::GetNextDayXHour(GameDate::FromStamp(finishTime), hour);
}

bool VRoomData::SecondFestivalRoomUnlockable() const {
    std::string festivalId = VFestivalHelper::GetFestivalIdForRoomId(m_roomId);
    auto festival = Tools::GetFestivalByFestivalId(festivalId);
    if (!festival || isOver(festivalId) || VFestivalHelper::GetFestivalFirstRoomId(festivalId) != m_roomId)
        return false;
    switch (festival->Room2UnlockType) {
        case SecondRoomOpens::AtOnce: return true;
        case SecondRoomOpens::DayAfterFirstRoom:
            return VFestivalHelper::GetRunningFestivalLeftSecs(festivalId) <= festival->Room2UnlockLeftTime ||
                   isNextDayReached(m_roomDecorationFinishTime, festival->Room2UnlockPara);
        case SecondRoomOpens::HoursAfterStart:
            return FestivalTimes::Now() >= VFestivalHelper::GetFestivalStartTime(festivalId)
                                               .AddSeconds(festival->Room2UnlockPara * VTimeUtils::One_Hour_Second);
        default: return false;
    }
}

// ---- a room is asked for ----

bool VOwnedHousesData::isPreRoomUnlockState(RoomEntry roomEntry) const {
    if (!roomEntry) return false;
    if (roomEntry->NextPreRoomId == 0) return true;
    auto preRoom = getUnlockedRoom(roomEntry->NextPreRoomId);
    return preRoom && preRoom->FurnitureOwnedCount() >= roomEntry->NextPreRoomMinFurniture;
}

static bool isPalaceChapterRunning(VUserData& player, int roomId) {
    auto chapter = player.PalaceData->GetPalaceChapter(PalaceLookups::GetPalaceChapterIdByRoomId(roomId));
    return chapter && chapter->State() == VPalaceTimeState::Running;
}

bool VOwnedHousesData::CheckRoomCanUnlock(RoomEntry entry) const {
    if (!m_userData || !entry || entry->IsForeshow == 1 || isRoomUnlocked(entry)) return false;
    if (std::string festivalId = VFestivalHelper::GetFestivalIdForRoomId(entry->Id); !festivalId.empty()) {
        if (VFestivalHelper::GetFestivalFirstRoomId(festivalId) == entry->Id)  // who asks knows that it runs
            return m_userData->GetLevel() >= Tools::GetFestivalByFestivalId(festivalId)->Level;
        if (VFestivalHelper::IsFestivalExpired(festivalId)) {
            bool isBack =
                VHouseReturnHelper::IsEventOpenOrPlay() && VHouseReturnHelper::GetCurFestivalId() == festivalId;
            return isBack || VFestivalHelper::IsFestivalOvertimeAndPurchased(festivalId);
        }
    }
    if (entry->Type == Tools::ROOM_TYPE_PALACE && isPalaceChapterRunning(*m_userData, entry->Id)) return true;
    auto before = getUnlockedRoom(Tools::GetUnlockSelfRoomEntry(entry->Id));
    return before && before->IsReady();
}

void VOwnedHousesData::tryUnlockRoom(int unlockRoomId, bool needNotifyDataChange, bool isNotifyNewRoomUnlocked) {
    if (CheckRoomCanUnlock(unlockRoomId)) forceUnlockRoom(unlockRoomId, needNotifyDataChange, isNotifyNewRoomUnlocked);
}

void VOwnedHousesData::forceUnlockRoom(int unlockRoomId, bool needNotifyDataChange, bool isNotifyNewRoomUnlocked) {
    if (auto room = VTableManager::GetRoomByID(unlockRoomId); room && room->IsForeshow == 1) return;
    if (auto house = Tools::FindHouseForRoom(unlockRoomId))
        addHouse(house, unlockRoomId, needNotifyDataChange, isNotifyNewRoomUnlocked);
}

void VOwnedHousesData::tryUnlockHouse(int houseId, int unlockRoomId) {
    if (auto house = VTableManager::GetHouseByID(houseId)) addHouse(house, unlockRoomId, false, true);
}

void VOwnedHousesData::addHouse(HouseEntry entry, int unlockRoomId, bool needNotifyDataChange,
                                bool isNotifyNewRoomUnlocked) {
    auto house = getUnlockedHouse(entry);
    const bool isNew = !house;
    if (isNew) {
        // A house comes only with a room of its own: an empty one could not be entered.
        auto home = VTableManager::GetRoomByID(unlockRoomId) ? Tools::FindHouseForRoom(unlockRoomId) : nullptr;
        if (!home || isRoomUnlocked(VTableManager::GetRoomByID(unlockRoomId))) return;
        if (home->Id != entry->Id) return tryUnlockHouse(home->Id, unlockRoomId);
        m_houses.push_back(Own<VHouseData>::Make(this, entry->Id));
        house = newestHouse();
    }
    house->addRoom(needNotifyDataChange, unlockRoomId, isNotifyNewRoomUnlocked);
    if (m_houses.Count() == 1) m_houseIndex = 0;
    if (isNew) notifyNewHouseUnlocked();
    notifyDataChange();
}
