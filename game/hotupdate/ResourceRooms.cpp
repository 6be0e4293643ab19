// The bundles of rooms: raised when the player waits for one, released when it opens, unloaded when he leaves it.
#include "engine/view/CalmFrame.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/hotupdate/VResourceLogic.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/tables/VGameTableTools.h"

using enum VResourceLogic::PriorityPeriod;
using enum VResourceLogic::PriorityType;

void VResourceLogic::MoveRoomFromWaitToUpdate(int roomId) {
    Log::Info("VResourceManager ChangeRoomWaitToUpdate  roomId:{0}", roomId);
    for (const std::string& asset : GetRoomRelatedAssetNames(roomId, false))
        VResourceManagerEx::MoveFromWaitToUpdateList(asset);
}

void VResourceLogic::SetRoomBundlesToTop(int roomId) {
    if (roomId == _curTopRoomId) return Log::Info("[VResourceLogic] ResourceSetRoomBundlesToTop already in top!");
    MoveRoomFromWaitToUpdate(roomId);
    if (auto previous = VTableManager::GetRoomByID(_curTopRoomId)) {
        const bool isUnlocked = VUserData::Current()->ownedHouses->isRoomUnlocked(previous);
        SetRoomPriorityToTop(previous->Id == GetCurrentRoomId() ? CURRENT : isUnlocked ? OWNED : COMMING, previous->Id);
    }
    _curTopRoomId = roomId;
    SetRoomPriorityToTop(CURRENT, roomId, CHARACTER);
    VResourceManagerEx::UpdateInfoSort();
}

void VResourceLogic::ReleaseEventRooms(int houseId) {
    const auto houses = VUserData::Current()->ownedHouses.get();
    for (auto room : VGameTableTools::GetRoomsForHouseId(houseId, VGameTableTools::ROOM_TYPE_EVENT))
        if (!houses->isRoomUnlocked(room)) MoveRoomFromWaitToUpdate(room->Id);
    VResourceManagerEx::UpdateInfoSort();
}

// The rooms that open next are released with them.
void VResourceLogic::ReleaseUnlockedRooms() {
    const RoomsByUse rooms = FilterRoomResourceListData();
    for (auto room = rooms.unlocked.rbegin(); room != rooms.unlocked.rend(); ++room) {
        MoveRoomFromWaitToUpdate((*room)->Id);
        SetRoomPriorityToTop((*room)->Id == GetCurrentRoomId() ? CURRENT : OWNED, (*room)->Id);
    }
    for (int roomId : rooms.next) MoveRoomFromWaitToUpdate(roomId);
    InitFestivalPriority();
    VResourceManagerEx::UpdateInfoSort();
}

void VResourceLogic::ChangeFestivalPriority(const std::string& festivalId) {
    if (festivalId.empty()) return;
    if (auto festival = VGameTableTools::GetFestivalByFestivalId(festivalId)) {
        VResourceManagerEx::MoveFromWaitToUpdateList(VAssetBundleName(festivalId));
        if (auto house = VTableManager::GetHouseByID(festival->FestivalHouseId))
            for (auto room : VGameTableTools::GetRoomsOfHouse(house)) MoveRoomFromWaitToUpdate(room->Id);
    }
    InitFestivalPriority(festivalId);
    VResourceManagerEx::UpdateInfoSort();
}

// ---- leaving one ----
static int houseOfFestival() {
    const auto festival = VGameTableTools::GetFestivalByFestivalId(VResourceLogic::NeededFestivalId());
    return festival ? festival->FestivalHouseId : 0;
}

static int houseOfPalace() {
    if (!VPalaceHelper::IsPalaceRunning() && !VPalaceHelper::IsPalacePreNotice()) return 0;
    const auto chapter = VPalaceHelper::GetFirstPalaceChapterEntry(VPalaceHelper::CurPalaceId());
    return chapter ? chapter->HouseId : 0;
}

Routine VResourceLogic::UnloadRoomBundles(int roomId, int houseId) {
    co_await CalmFrame();
    const Ref<VRoomData> room = VUserData::Current()->ownedHouses->getUnlockedRoom(roomId);
    for (int music : room ? room->GetFurnitureBGMS() : VGameTableTools::GetRoomFurnitureBGMS(roomId))
        Send(GameEvents::UnloadAudio::Create(music));
    for (const std::string& asset : GetRoomRelatedAssetNames(roomId, false))
        VResourceManagerEx::UnloadAsset(asset, true);
    if (houseId != -1 && houseId != houseOfFestival() && houseId != houseOfPalace())
        VResourceManagerEx::UnloadAsset(VAssetBundleName(Format("house_{0}", houseId)), true);
    VResourceManagerEx::UnloadUnusedAssets();
}
