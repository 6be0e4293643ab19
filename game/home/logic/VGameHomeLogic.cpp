#include "game/home/logic/VGameHomeLogic.h"

#include "game/events/Ask.h"
#include "game/home/chapters/VRoomChapterLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VAssetBundleDesc.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/VRoomView.h"
#include "game/shell/maindialog/IMainDialog.h"
#include "game/tables/VGameTableTools.h"

LOGIC(VGameHomeLogic, 90);

// ---- what is shown ----

VOwnedHousesData& VGameHomeLogic::OwnHouses() { return *VUserData::Current()->ownedHouses; }

Ref<VOwnedHousesData> VGameHomeLogic::GetOwnedHousesData() const {
    if (_visit) return _visit->houses.get();
    return VUserData::Current() ? &OwnHouses() : nullptr;
}

Ref<VRoomData> VGameHomeLogic::GetRoomData() const {
    auto houses = GetOwnedHousesData();
    return houses ? houses->currentRoom() : nullptr;
}

Ref<VRoomView> VGameHomeLogic::GetRoomView() const { return _mainDialog ? _mainDialog->GetRoomView() : nullptr; }

bool VGameHomeLogic::isPlayingRoomFinishAnim() { return Ask<GameEvents::IsPlayingAllFinishAnim>(); }

Ref<VFurnitureGroupView> VGameHomeLogic::GetFurnitureGroupViewForId(int furGroupId) const {
    auto room = GetRoomView();
    return room ? room->GetFurnitureGroupView(furGroupId) : nullptr;
}

void VGameHomeLogic::On(GameEvents::VGH_IsDecorationMode& e) {
    e.callBack(!_visit && GetRoomView() && GetRoomView()->IsDecorationMode());
}

void VGameHomeLogic::On(GameEvents::CheckCoinEnoughUnlockAllMainFur& e) {
    const int64_t left = VUserData::Current()->GetCoins() - VGameTableTools::GetAllMainRoomLockFurConsumeCoinTotalNum();
    e.callBack(left >= 0, left);
}

// ---- can it be shown? ----

bool VGameHomeLogic::CheckRoomBundleIsReady(Row<VTableRoom::Entry> entry) {
    if (!entry) return false;
    auto bundles = VResourceManager::GetRoomRelatedAssetNamesWithoutFurniture(entry->Id);
    const bool areKnown = VAssetBundleDesc::RoomIsInResource(entry->Id) ||
                          VAssetBundleDesc::LegalRoomBundles(bundles) || VResourceManagerEx::diffInited;
    const bool needsLatest = VRoomChapterLogic::CheckRoomNeedLatestResource(entry->Id);
    return areKnown && std::ranges::none_of(bundles, [&](auto bundle) {
        return VResourceManager::IsAssetNotReady(bundle, needsLatest);
    });
}

void VGameHomeLogic::On(GameEvents::CheckRoomBundleIsReadyForId& e) {
    e.callBack(CheckRoomBundleIsReady(VTableManager::GetRoomByID(e.roomId)));
}
