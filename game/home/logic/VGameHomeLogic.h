// The home: whose it is, which room stands on the screen, and all that happens between a tap on a furniture group and
// its new look. It has a .cpp for each of its themes, named below.
#pragma once
#include "game/home/logic/BuyItemData.h"
#include "game/home/logic/VNewRoomHint.h"
#include "game/home/records/VOwnedHousesData.h"

class IMainDialog;
class VDecorationBuyPanel;
class VDecorationSelectPanel;
class VSocialFriendInfo;

class VGameHomeLogic : public VLogicBase {
public:
    using NewRoomHint = VNewRoomHint;
    using BuyItemData = ::BuyItemData;
    using GroupView = Ref<VFurnitureGroupView>;
    static constexpr const char* kMainDialog = "Main_Dialog";
    static constexpr int NUMBER_OF_SELECT_SHOW_IDS = 4;

    // ---- what is shown ----
    Ref<IMainDialog> GetMainDialog() const { return _mainDialog; }
    Ref<VOwnedHousesData> GetOwnedHousesData() const;  // the player's, or those of the friend whom he visits
    Ref<VRoomData> GetRoomData() const;
    bool IsInRoom(int roomId) const;  // of his own
    Shared<VSocialFriendInfo> FriendInfo() const { return _friendInfo; }
    GroupView GetFurnitureGroupViewForId(int furGroupId) const;
    static bool CheckRoomBundleIsReady(Row<VTableRoom::Entry> entry);

    bool isPlayingRoomFinishAnim = false;    // the room's view sets it
    int currentWatchingRVFurnitureItem = 0;  // for the analytics of the video

    // ---- EnteringHome.cpp ----
    struct Entering {
        Callback<Ref<VRoomView>> callBack = {};  // the room is built
        bool showWaiting = false;                // while its bundles load
        bool showFade = false;
        Callback<> onCovered = {};   // only with the fade
        Callback<> onFinished = {};  // the room can be seen
        std::string reason = {};     // for the dialogs that open by themselves
    };
    void EnterHome(const Entering& how);  // the current room of the home that is shown

    // ---- Decoration.cpp ----
    void SelectFurnitureGroup(GroupView view, Row<VTableFurniture::Entry> furnitureEntry, bool isBuy);
    static bool CheckDecorationBuyTwoCurrency(GroupView view);
    static void BuyItemDatas(const List<BuyItemData>& buyItemDatas, const Function<void(bool)>& callBack,
                             const std::string& solt, int furnitureOrGroupId);
    void TryFurClosedCheckJob(bool isFirst, bool isShowProgressPanelEnd, bool isShowFurRewardEnd,
                              Ref<VFurnitureGroupData> furnitureGroupData, Callback<> callBack);

private:
    Ref<IMainDialog> _mainDialog;
    Shared<VSocialFriendInfo> _friendInfo;
};
