// Which assets and bundles rooms, events and the start of the game need.
#include "game/account/VPrivilegeManager.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/hotupdate/VResourceLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VAssetBundleDesc.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameSettings.h"
#include "game/tables/VGameTableTools.h"

using Assets = VResourceLogic::Assets;
using Group = Row<VTableFurnitureGroup::Entry>;

static void addFurniture(Assets& assets, int furnitureId) {
    if (auto furniture = VTableManager::GetFurnitureByID(furnitureId)) assets.push_back(furniture->ArtRes);
}

static void addPreview(Assets& assets, Group group) {
    if (!GameUtils::IsConfigStringNull(group->ShowPreviewPic)) assets.push_back(group->ShowPreviewPic);
}

// ---- rooms ----
int VResourceLogic::GetCurrentRoomId() {
    auto player = VUserData::Current();
    auto house = player ? player->ownedHouses->GetCurHouse() : nullptr;
    auto room = house ? house->currentRoom() : nullptr;
    return room && room->entry() ? room->id() : VOwnedHousesData::FIRST_ROOM_ID;
}

static void addAllLooks(Assets& assets, Group group) {
    addFurniture(assets, group->DefaultShow);
    for (int furniture : group->SelectShow) addFurniture(assets, furniture);
    addPreview(assets, group);
}

static void addShownLook(Assets& assets, Group group, const Ref<VFurnitureGroupData>& data) {
    if (!data) return;
    if (auto chosen = data->decoratedFurnitureEntry())
        assets.push_back(chosen->ArtRes);
    else
        addFurniture(assets, data->decorated() && group->DefaultShow < 1 ? group->SelectShow[0] : group->DefaultShow);
    if (!data->unlocked()) addPreview(assets, group);
}

Assets VResourceLogic::GetRoomRelatedAssetNames(int roomId, bool onlyShow) {
    if (VAssetBundleDesc::IsWholeRoomBundle(roomId)) return {Format("room{0}", roomId)};
    const auto row = VTableManager::GetRoomByID(roomId);
    if (!row) return {};
    const auto player = VUserData::Current();
    const Ref<VRoomData> room = player ? player->ownedHouses->getUnlockedRoom(row) : nullptr;
    auto dataOf = [&](Group group) { return room ? room->getFurnitureGroup(group->Id) : nullptr; };

    auto groups = SortedBy(&VTableFurnitureGroup::Entry::Order, VGameTableTools::GetFurGroupsByRoomId(roomId));
    std::ranges::stable_partition(groups, [&](Group group) {
        auto data = dataOf(group);
        return data && !data->locked();
    });
    Assets assets{row->BgRes + "/RoomAnchor", row->BgRes + "/RoomDialog"};
    for (Group group : groups)
        if (onlyShow)
            addShownLook(assets, group, dataOf(group));
        else
            addAllLooks(assets, group);
    return assets;
}

Assets VResourceLogic::GetEnterRoomPreloadAssetNames(int roomId) {
    Assets assets = GetRoomRelatedAssetNames(roomId, true);
    if (auto house = VGameTableTools::FindHouseForRoom(roomId)) assets.push_back(Format("house_{0}", house->Id));
    assets.push_back("house_common");
    if (!VGameTableTools::RoomStoryCharacterInPakcage(roomId)) assets.push_back("character_common");
    if (auto petRoom = VPetHelper::GetPetRoomEntry(); petRoom && petRoom->Id == roomId) assets.push_back("pet");
    return assets;
}

bool VResourceLogic::CheckRoomBundlePreloadDone(int roomId) {
    auto isReady = [](const auto& bundle) { return IsThere(VResourceManagerEx::CheckAssetState(bundle), true); };
    return std::ranges::all_of(VResourceManagerEx::GetAssetBundleNames(GetEnterRoomPreloadAssetNames(roomId)), isReady);
}

// ---- events ----
std::string VResourceLogic::NeededFestivalId() {
    const std::string id = VFestivalHelper::GetRecentFestivalIdThatNeedResource();
    return id.empty() && VFestivalHelper::IsDuringFestivalOvertime() ? VFestivalHelper::LatestFestival() : id;
}

static Assets bundlesOfEvents(bool includePreNotice) {
    Assets bundles;
    for (int id : VActivityHelper::CurrentActivities(includePreNotice))
        if (auto event = VTableManager::GetEventByID(id); event && !event->OtaBundle.empty())
            bundles.push_back(event->OtaBundle);
    return bundles;
}

bool VResourceLogic::IsActivityBundle(const std::string& bundleName) {
    return bundlesOfEvents(false).Contains(bundleName);
}

// ---- the start ----
Assets VResourceLogic::FestivalsForReviewers() {
    if (!VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenHouseReturn)) return {};
    return {"qixi_2019", "summernight_2019"};
}

static void addFeatures(Assets& names) {
    for (const std::string& festival : VResourceLogic::FestivalsForReviewers()) names.push_back(festival);
    for (const std::string& bundle : bundlesOfEvents(true))
        if (VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(bundle)) == VResourceStatus::BundleUnuse)
            names.push_back(bundle);
    for (const std::string& festival : {VResourceLogic::NeededFestivalId(), VHouseReturnHelper::GetCurFestivalId()}) {
        if (festival.empty()) continue;
        names.push_back(festival);
        if (auto house = VGameTableTools::GetFestivalHouse(festival)) names.push_back(Format("house_{0}", house->Id));
    }
}

Assets VResourceLogic::GetPreloadBundleNames() {
    Assets names;
    for (const VAssetBundleDesc& desc : VAssetBundleDesc::descs)
        if (!desc.isRemote) names.push_back(desc.bundle);
    names.push_back("localize_" + Lower(VGameSettings::GetSavedLanguage()));
    for (const char* name : {"localize_chs",
                             "localize_en",
                             "localize_common",
                             "music",
                             "raw_image",
                             "share",
                             "inpack_room_icon",
                             "inpack_help_icon",
                             "inpack_event_icon",
                             "inpack_notification_icon",
                             "inpack_house_icon",
                             "inpack_video_icon",
                             "room_icon",
                             "character_common",
                             "pet_base",
                             "achievement",
                             "pet",
                             "brand",
                             "m3background",
                             "reduce_special",
                             "share_ota"})
        names.push_back(name);
    if (VUserData::Current()) addFeatures(names);
    return names;
}
