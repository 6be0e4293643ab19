// Keeps content back that the player cannot reach yet, and drops what is over, also from the device.
#include "game/account/VPrivilegeManager.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/hotupdate/VResourceLogic.h"
#include "game/palace/PalaceSchedule.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VAssetBundleDesc.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/loading/VBundleCache.h"
#include "game/resources/loading/VResourceLoader.h"
#include "game/resources/records/VResourceRecord.h"
#include "game/tables/VGameTableTools.h"

using RoomRow = Row<VTableRoom::Entry>;

// ---- rooms ----
VResourceLogic::RoomsByUse VResourceLogic::FilterRoomResourceListData() {
    RoomsByUse rooms;
    auto byOrder = SortedBy(&VTableRoom::Entry::Order, Where(VTableManager::GetRoom().entries));
    std::ranges::reverse(byOrder);
    RoomRow newestMain, newestEvent;
    for (RoomRow room : byOrder) {
        const bool isMain = room->Type == VGameTableTools::ROOM_TYPE_MAIN;
        if (room->IsForeshow == 1 || (!isMain && room->Type != VGameTableTools::ROOM_TYPE_EVENT)) continue;
        if (!VUserData::Current()->ownedHouses->isRoomUnlocked(room)) {
            (isMain ? rooms.lockedMain : rooms.lockedEvent)[room->Id] = room;
            continue;
        }
        rooms.unlocked.push_back(room);
        RoomRow& newest = isMain ? newestMain : newestEvent;
        if (!newest || room->Id > newest->Id) newest = room;
    }
    auto keepNext = [&](RoomRow newest, auto& locked) {
        if (!newest) return;
        rooms.next.push_back(newest->NextRoom);
        locked.Remove(newest->NextRoom);
    };
    keepNext(newestMain, rooms.lockedMain);
    keepNext(newestEvent, rooms.lockedEvent);
    return rooms;
}

static void holdBack(int roomId) {
    for (const std::string& asset : VResourceLogic::GetRoomRelatedAssetNames(roomId, false))
        VResourceManagerEx::MoveFromUpdateToWaitList(asset);
}

// ---- what is over ----
namespace {
class Discarding {
public:
    // False for a loaded bundle, which stays until the game ends.
    bool DropUnlessLoaded(const std::string& bundle) {
        const VAssetBundleName name(bundle);
        if (VResourceManagerEx::ResourceLoader().GetResourceObject(name)) return false;
        Drop(name);
        return true;
    }
    void Drop(const VAssetBundleName& name) {
        VResourceManagerEx::RemoveUpdateInfo(name);
        if (VResourceManagerEx::diffInited &&
            VResourceManagerEx::ClearAllCachedVersions(name, VResourceStatus::ResourceDiscard))
            _hasCleared = true;
    }
    ~Discarding() {
        if (_hasCleared) VResourceManagerEx::SaveResourceRecord();
    }

private:
    bool _hasCleared = false;
};
}  // namespace

static void dropRoomsOfPastFestivals(Discarding& discarding) {
    const List<int> returned = VHouseReturnHelper::GetCurRoomIds();
    Set<std::string> bundles;
    for (int roomId : VFestivalHelper::DeprecatedFestivalRoomIds()) {
        if (returned.Contains(roomId)) continue;
        for (const std::string& asset : VResourceLogic::GetRoomRelatedAssetNames(roomId, false))
            if (auto bundle = VResourceManagerEx::GetResourceInfoForAssetName(asset))
                bundles.Add(bundle->AssetBundleName.FullName());
    }
    for (const std::string& bundle : bundles)
        if (discarding.DropUnlessLoaded(bundle)) Log::Info("------clear room assetbundle:{0}", bundle);
}

static void dropPastFestivals(Discarding& discarding) {
    if (VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenHouseReturn)) return;
    for (auto festival : VTableManager::GetFestival().entries) {
        const std::string& id = festival->PlatformId;
        if (!VFestivalHelper::IsFestivalExpired(id) || VFestivalHelper::IsDuringFestivalOTGenerally(id) ||
            id == VHouseReturnHelper::GetCurFestivalId())
            continue;
        discarding.Drop(VAssetBundleName(id));  // also a loaded one, unlike a room's: no screen shows it any more
        Log::Info("------clear festival assetbundle:{0}", id);
    }
}

static void dropWhatIsOver() {
    Discarding discarding;
    dropRoomsOfPastFestivals(discarding);
    dropPastFestivals(discarding);
}

void VResourceLogic::FilterUpdateResourceListForRoom() {
    const RoomsByUse rooms = FilterRoomResourceListData();
    for (auto& [id, room] : rooms.lockedMain) {
        Log::Info("VResourceManager ChangeUpdateResource locked roomId:{0}", id);
        holdBack(id);
    }
    for (auto& [id, room] : rooms.lockedEvent)  // in a house that he has, any of them may open soon
        if (auto house = VGameTableTools::FindHouseForRoom(id);
            house && !VUserData::Current()->ownedHouses->isHouseUnlocked(house))
            holdBack(id);
    dropWhatIsOver();
    if (VFestivalHelper::IsDuringFestivalOvertime())
        Send(GameEvents::ResourceChangeFestivalPriority::Create(VFestivalHelper::LatestFestival()));
}

void VResourceLogic::FilterPalaceResource() {
    Assets past;
    for (auto palace : VTableManager::GetPalace().entries) {
        if (!PalaceSchedule::IsPalaceExpired(palace->Id)) continue;
        past.push_back(palace->OtaBundle);
        if (VUserData::Current()->PalaceData->CollectionData.CollectionIds().Empty())
            past.push_back(palace->CollectionOtaBundle);
        for (auto chapter : PalaceSchedule::GetPalaceChapterEntries(palace->Id))
            past.push_back(chapter->ChapterOtaBundle);
    }
    Discarding discarding;
    for (const std::string& bundle : past)
        if (!bundle.empty()) discarding.DropUnlessLoaded(bundle);
}

// What ships with the app in single files is not needed as a bundle, until the server has newer content.
void VResourceLogic::FilterUpdateResourceListForInPackageResource() {
    const uint32_t version = VResourceManagerEx::ResourceRecord().Version;
    if (version > VOTAConfig::OTAVersion) return;
    Log::Info("FilterUpdateResourceListForInPackageResource, checking, {0}, {1}", version, VOTAConfig::OTAVersion);
    for (const VAssetBundleDesc& desc : VAssetBundleDesc::resourceBundles) {
        Log::Info("FilterUpdateResourceListForInPackageResource, skipping {0}", desc.bundle);
        VResourceManagerEx::RemoveUpdateInfo(VAssetBundleName(desc.bundle));
        VBundleCache::ClearAllCachedVersions(VAssetBundleName(desc.bundle));
    }
}
