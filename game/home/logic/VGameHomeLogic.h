// The home that is shown: whose it is, and which room of it stands on the screen. The VEnteringHomeLogic brings it
// there, and what happens in the room is the business of the other logics in this folder.
#pragma once
#include "game/home/records/VOwnedHousesData.h"

class IMainDialog;
class VRoomView;
class VSocialFriendInfo;

class VGameHomeLogic : public VLogicBase {
public:
    static VOwnedHousesData& OwnHouses();
    Ref<VOwnedHousesData> GetOwnedHousesData() const;  // the player's, or those of the friend whom he visits
    Ref<VRoomData> GetRoomData() const;
    static bool CheckRoomBundleIsReady(Row<VTableRoom::Entry> entry);

    // ---- a friend's home ----
    struct Visit {
        Shared<VSocialFriendInfo> friendInfo;
        Own<VOwnedHousesData> houses;
    };
    void BeginVisit(Visit visit) { _visit = std::move(visit); }
    void EndVisit() { _visit.reset(); }
    bool IsVisiting() const { return _visit.has_value(); }
    Shared<VSocialFriendInfo> FriendInfo() const { return _visit ? _visit->friendInfo : nullptr; }

    // ---- the screen ----
    void SetMainDialog(const Ref<IMainDialog>& dialog) { _mainDialog = dialog; }
    Ref<IMainDialog> GetMainDialog() const { return _mainDialog; }
    Ref<VRoomView> GetRoomView() const;
    Ref<VFurnitureGroupView> GetFurnitureGroupViewForId(int furGroupId) const;
    static bool isPlayingRoomFinishAnim();  // also in the palace's rooms

private:
    ON(GameEvents::IsInMySweetHome, e) { e.callback(!_visit, GetOwnedHousesData().get()); }
    ON(GameEvents::CheckRoomBundleIsReadyForId, e);
    ON(GameEvents::CheckCoinEnoughUnlockAllMainFur, e);
    ON(GameEvents::GetFurnitureGroupView, e) { e.callBack(GetFurnitureGroupViewForId(e.furGroupId)); }
    ON(GameEvents::VGH_IsDecorationMode, e);

    std::optional<Visit> _visit;  // none: he is in his own home
    Ref<IMainDialog> _mainDialog;
};
