#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/events/VGameEvent.h"
#include "game/home/HomeTypes.h"
#include "game/resources/VResourceStatus.h"

class VFurnitureGroupData;
class VFurnitureGroupView;
class VNewRoomHint;
class VOwnedHousesData;
class VRoomBaseBundle;
class VRoomData;
class VRoomView;

namespace HouseReturnEvents {
EVENT(CheckJumpHouseReturnFesRoom){};  // to the festival room of the house that came back
EVENT(HouseReturnClickMainBtn){};
EVENT(PreloadHouseReturnFestivalRes){};  // Nobody sends this: the logic loads them when a house returns.
EVENT(ShowHouseReturnCoinPackage){};
EVENT(ShowHouseReturnFurniturePackage) {
    Callback<> closeCallback;
    int furnitureId{}, roomId{};  // -1: whichever is due, in the current room
    MAKER Create(Callback<> closeCallback = {}, int furnitureId = -1, int roomId = -1) {
        return FILL(closeCallback, furnitureId, roomId);
    }
    UNHEARD(closeCallback());
};
EVENT(TryAutoShowReturnCoinPackage){};
EVENT(UpdateHouseReturnCurrencyEnoughData){};  // he has enough for all that is left
EVENT(UpdateState) {
    VHouseReturnState State{};
    CREATE(State);
};
}  // namespace HouseReturnEvents

namespace RoomListEvent {
EVENT(EnterHome) {
    Ref<SceneObject> RoomIcon;
    Callback<> CallbackAfter;
    CREATE(RoomIcon, CallbackAfter);
    UNHEARD(CallbackAfter());
};
EVENT(NotifyHouseListRefreshMask){};  // neither sent nor heard yet
EVENT(NotifyRefreshMask){};           // an icon has a new material; neither sent nor heard yet
EVENT(NotifySwitchRoom) {
    int RoomId{};
    CREATE(RoomId);
};
EVENT(SetListViewTouchEnable) {
    bool Enable{};
    CREATE(Enable);
};
EVENT(SwitchHouse) {
    int HouseId{};
    bool IsForcibly{};  // also when it is the one shown
    CREATE(HouseId, IsForcibly);
};
EVENT(SwitchRoom) {
    int PreviousRoomId{}, CurrentRoomId{};
    CREATE(PreviousRoomId, CurrentRoomId);
};
}  // namespace RoomListEvent

namespace GameEvents {
EVENT(AllDecorationAnimFinished) {
    int roomId{};
    CREATE(roomId);
};
EVENT(BackToCurRoom) {
    bool showWaiting{};
    Callback<Ref<VRoomView>> onLoadFinished;
    bool popSwitchRoom{};
    Callback<bool> finishCallBack;
    CREATE(popSwitchRoom, showWaiting, finishCallBack, onLoadFinished);
    UNHEARD(onLoadFinished(nullptr); finishCallBack(false));
};
EVENT(BackToMainRoom){};  // the newest of the main houses
EVENT(BackToRoom){};      // a second after a room was entered
// Lends the room's toys to another root while the pet plays.
EVENT(BorrowToyFurnitures) {
    Ref<SceneObject> TempRoot;
    CREATE(TempRoot);
};
// Neither sent nor heard yet.
EVENT(CameraControlEnable) {
    bool enable{};
    CREATE(enable);
};
// Neither sent nor heard yet.
EVENT(CameraSetState) {
    MEMBER_ENUM(OPType, Reset, LookAt)
    OPType opType{};
    Vector3 pos, forward;
    Callback<> callback;
    float distance{}, duration{};
    CREATE(opType, pos, forward, distance, duration, callback);
    UNHEARD(callback());
};
EVENT(CheckCoinEnoughUnlockAllMainFur) {
    Callback<bool, int64_t> callBack;  // the coins suffice, and how many are left over
    CREATE(callBack);
    UNHEARD(callBack(false, 0));
};
EVENT(CheckCountDownFurniture){};
// Celebrates the room when this was its last group.
EVENT(CheckPlayRoomAllFinish) {
    int furGroupId{};
    CREATE(furGroupId);
};
EVENT(CheckRoomBundleIsReadyForId) {
    int roomId{};
    Callback<bool> callBack;
    CREATE(roomId, callBack);
    UNHEARD(callBack(true));
};
EVENT(CheckRoomDownloadState) {
    int roomId{};
    // Gets the status, the progress, the seconds so far and whether it failed. Not called for a room without a bundle.
    Callback<VResourceStatus, float, float, bool> updateCallBack;
    CREATE(roomId, updateCallBack);
};
EVENT(CheckShowRoomName){};
EVENT(ClearCurrentRoomData){};  // only debug tools send this
// A room was entered: what the last one needed can go.
EVENT(ClearRoomCache) {
    int roomId{};
    CREATE(roomId);
};
EVENT(CloseRoomListUI) {
    ::Callback<> Callback;
    CREATE(Callback);
    UNHEARD(Callback());
};
EVENT(CurrentlyEnterHome){};
EVENT(DecoratedModelGuideFinish){};
// The bar of the decoration mode comes or goes.
EVENT(DecorationModeButtonRefersh) {
    bool show{};
    CREATE(show);
};
// Puts the room first among the downloads.
EVENT(DownloadRoom) {
    int roomId{};
    // Gets the status, the progress, the seconds so far and whether it failed, once and only for a room with a bundle.
    Callback<VResourceStatus, float, float, bool> updateCallBack;
    CREATE(roomId, updateCallBack);
};
EVENT(EnterRoomDecorationMode){};
EVENT(EnterRoomDecorationModeAnimFinished){};
EVENT(ExitRoomDecorationMode){};
EVENT(FinishDecorationSelect) {
    bool confirmed{};
    Ref<VFurnitureGroupView> furnitureGroupView;
    int selectShowId{};  // the chosen look
    Ref<SceneObject> panel;
    bool isBuy{};
    CREATE(confirmed, furnitureGroupView, selectShowId, panel, isBuy);
};
EVENT(FirstEnterMain){};  // once a run
// Neither sent nor heard yet.
EVENT(ForceBeautyAnim) {
    Row<VTableFurniture::Entry> newFur;
    CREATE(newFur);
};
EVENT(ForceCheckFestivalRoom){};
EVENT(ForceExitDecorationMode){};
EVENT(FrunitureGroupViewUpdate) {
    int furnitureGroupId{};
    CREATE(furnitureGroupId);
};
EVENT(FurDecoPanelClosed) {
    bool isBuy{}, isFirstSelectFurniture{};
    Ptr<VFurnitureGroupData> furGroupData;
    CREATE(isBuy, isFirstSelectFurniture, furGroupData);
};
EVENT(FurnitureCountDownFinish) {
    int furnitureGroupId{};
    CREATE(furnitureGroupId);
};
// A furniture group can be bought from now on.
EVENT(FurnitureGroupUnlocked) {
    Ptr<VFurnitureGroupData> furnitureGroupData;
    CREATE(furnitureGroupData);
};
EVENT(GameStart){};
EVENT(GetFurnitureGroupView) {
    int furGroupId{};
    Callback<Ref<VFurnitureGroupView>> callBack;
    CREATE(furGroupId, callBack);
    UNHEARD(callBack(nullptr));
};
EVENT(GoBackToMySweetHome){};
EVENT(GoToMyPetRoom){};
EVENT(GoToRoomForId) {
    int roomId{};
    bool showFade{}, showWaiting{};
    Callback<> onCovered;  // while nothing can be seen
    Callback<> onFinished;
    Callback<Ref<VRoomView>> onLoadFinished;
    std::string enterHomeReason;
    bool blockPopDialog{};
    MAKER Create(int roomId, bool showWaiting = true, bool showFade = false, Callback<> onCovered = {},
                 Callback<> onFinished = {}, Callback<Ref<VRoomView>> onLoadFinished = {},
                 std::string enterHomeReason = {}, bool blockPopDialog = false) {
        return FILL(roomId, showWaiting, showFade, onCovered, onFinished, onLoadFinished, enterHomeReason,
                    blockPopDialog);
    }
    UNHEARD(onCovered(); onFinished(); onLoadFinished(nullptr));
};
// Does the room shown have toys for the pet?
EVENT(HaveToyFurnitures) {
    Callback<bool> ResultCallback;
    CREATE(ResultCallback);
    UNHEARD(ResultCallback(false));
};
EVENT(HideAllRoomUis) {
    bool needAction{};
    CREATE(needAction);
};
EVENT(HomeEnterViewMode){};
EVENT(HomeExitViewMode){};
EVENT(HomeSelectFurnitureGroup) {
    Ref<VFurnitureGroupView> view;
    std::string roomType;
    CREATE(view, roomType);
};
EVENT(HomeToMatch){};  // neither sent nor heard yet
EVENT(IsInMySweetHome) {
    Callback<bool, Ptr<VOwnedHousesData>> callback;  // whether they are the player's own, and the houses shown
    CREATE(callback);
    UNHEARD(callback(false, nullptr));
};
EVENT(IsPlayingAllFinishAnim) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(MainDecorationBuyOpened) {
    int furGroupId{};
    CREATE(furGroupId);
};
// The panel that sells this group is about to open.
EVENT(MainDecorationBuyWillOpen) {
    int furGroupId{};
    CREATE(furGroupId);
};
EVENT(MainDecorationSelectOpened) {
    int furGroupId{};
    CREATE(furGroupId);
};
// Opens the chests and flies their rewards one by one. Nobody sends it: dialogs do so with ChestRewards.
EVENT(PauseUserAddItemFlyResourceAnim) {
    Callback<Callback<>, List<VChestRewardItem>> initCallBack;  // gets what starts the flight, and the rewards
    Callback<> endCallBack;
    List<int> chestIds;
    bool isBlock{};
    std::string slot;
    bool addItem{};
    MAKER Create(std::string slot, List<int> chestIds, bool isBlock = false,
                 Callback<Callback<>, List<VChestRewardItem>> initCallBack = {}, Callback<> endCallBack = {},
                 bool addItem = true) {
        return FILL(slot, chestIds, isBlock, initCallBack, endCallBack, addItem);
    }
    UNHEARD(initCallBack({}, {}); endCallBack());
};
EVENT(PhotoCloseButtonShowUp){};  // Nobody sends this: the template of a tutorial can wait for it.
EVENT(PlayRoomAllFinishAnim) {
    bool animStart{};  // false: it is over
    CREATE(animStart);
};
EVENT(PriceBecameFree){};  // Nobody sends this: the template of a tutorial can wait for it.
// A group that no currency buys: its table row says how else.
EVENT(ProcessFurnitureGroupSpecialWay) {
    std::string specialType;
    int specialParam{};
    Callback<bool> callback;
    bool showDialog{};
    MAKER Create(std::string specialType, int specialParam, Callback<bool> callback, bool showDialog = true) {
        return FILL(specialType, specialParam, callback, showDialog);
    }
    UNHEARD(callback(false));
};
// A look that a video gives was paid for instead.
EVENT(RVFurnitureBuySuccess) {
    Ref<VFurnitureGroupView> furnitureGroupView;
    int selectShowId{}, itemId{};
    CREATE(furnitureGroupView, selectShowId, itemId);
};
// A video or a wheel has brought a look that he gets at once.
EVENT(RVFurnitureWatchSuccessByNotWaitting) {
    Ref<VFurnitureGroupView> furnitureGroupView;
    int selectShowId{};
    bool isWatchingVideo{};
    float delayDecFur{};
    MAKER Create(Ref<VFurnitureGroupView> furnitureGroupView, int selectShowId, bool isWatchingVideo = true,
                 float delayDecFur = 0) {
        return FILL(furnitureGroupView, selectShowId, isWatchingVideo, delayDecFur);
    }
};
EVENT(RefreshRoomDownloadState) {
    VResourceStatus resourceStatus{};
    int roomId{};
    float progress{}, downloadTime{};
    bool isDownloadError{};
    CREATE(roomId, resourceStatus, progress, downloadTime, isDownloadError);
};
EVENT(RefreshShadow){};  // neither sent nor heard yet
EVENT(ReturnToyFurnitures) {
    float delay{};
    CREATE(delay);
};
EVENT(RoomDecoratedDebug){};  // neither sent nor heard yet
// The first look of the room was chosen.
EVENT(RoomFirstDecoration) {
    Ptr<VRoomData> data;
    CREATE(data);
};
EVENT(RoomPanelEnterAnimShown){};  // Nobody sends this: the template of a tutorial can wait for it.
// Neither sent nor heard yet.
EVENT(SceneTargetMove) {
    MEMBER_ENUM(MoveAction, START, MOVED, END)
    MoveAction action{};
    CREATE(action);
};
EVENT(SendLikeInRoom){};
// Remembers what the next rewarded video pays for.
EVENT(SetRVFurnitureItem) {
    int furnitureItemId{};
    CREATE(furnitureItemId);
};
EVENT(ShowLockLevelTip) {
    Ptr<VRoomData> roomData;
    Row<VTableRoom::Entry> lockEntry;
    CREATE(roomData, lockEntry);
};
EVENT(ShowNextCountDownFinishFurniture){};
EVENT(ShowOrHideImportantElementsMask) {
    bool isShow{};
    bool isPlusFollow{};  // the plus buttons hide with it
    MAKER Create(bool isShow, bool isPlusFollow = true) { return FILL(isShow, isPlusFollow); }
};
EVENT(ShowSettingDialog){};
EVENT(TryBuyFurnitureGroup) {
    bool confirmed{};  // false: the player let it be
    Ref<VFurnitureGroupView> furnitureGroupView;
    CREATE(confirmed, furnitureGroupView);
};
EVENT(TryBuyFurnitureResult) {
    bool result{};
    CREATE(result);
};
// The bar of the room's progress has closed: what has waited for it follows.
EVENT(TryShowFurProgressEndTrigger) {
    Ptr<VFurnitureGroupData> furnitureGroupData;
    Callback<> callBack;
    bool isShowFurRewardEnd{};
    CREATE(isShowFurRewardEnd, furnitureGroupData, callBack);
    UNHEARD(callBack());
};
EVENT(UpdateAllRoomUis) {
    bool needAction{};
    MAKER Create(bool needAction = true) { return FILL(needAction); }
};
EVENT(UpdateDecorationProcess){};
EVENT(UpdateRoomDownloadState) {
    Ptr<VRoomBaseBundle> roomBaseBundle;
    CREATE(roomBaseBundle);
};
EVENT(UserDataLoadForceEnterHome){};
EVENT(VGH_AllMainDialogUiElementAnimationCompleted) {
    bool isVisible{};
    CREATE(isVisible);
};
EVENT(VGH_ChangeFurniture) {
    Row<VTableFurniture::Entry> previousFurnitureEntry, currentFurnitureEntry;
    int furnitureOwnedCount{};
    CREATE(previousFurnitureEntry, currentFurnitureEntry, furnitureOwnedCount);
};
// What the player has not seen yet of the new rooms.
EVENT(VGH_CheckNewRoomHint) {
    Callback<Ptr<VNewRoomHint>> callback;
    CREATE(callback);
};
EVENT(VGH_EnterHomeAndOpenFurniturePanel) {
    int itemId{};
    CREATE(itemId);
};
// Opens the room list at this room.
EVENT(VGH_EnterMainRoomChapterDialog) {
    int roomId{};
    bool isEnterFromEvent{};
    MAKER Create(int roomId, bool isEnterFromEvent = false) { return FILL(roomId, isEnterFromEvent); }
};
EVENT(VGH_EnterPhotoMode){};
EVENT(VGH_ExitPhotoMode){};
EVENT(VGH_FirstFurnitureSetInFurnitureGroup) {
    Row<VTableFurniture::Entry> furnitureEntry;
    CREATE(furnitureEntry);
};
EVENT(VGH_FurnitureSetInFurnitureGroup) {
    Row<VTableFurniture::Entry> FurnitureEntry;
    CREATE(FurnitureEntry);
};
EVENT(VGH_IsDecorationMode) {
    Callback<bool> callBack;
    CREATE(callBack);
    UNHEARD(callBack(false));
};
EVENT(VGH_IsInPhotoMode) {
    Callback<bool> isInPhotoMode;
    CREATE(isInPhotoMode);
    UNHEARD(isInPhotoMode(false));
};
EVENT(VGH_MainDialogDestroyed){};
EVENT(VGH_NewRoomHintChanged) {
    Ptr<VNewRoomHint> newRoomHint;
    CREATE(newRoomHint);
};
EVENT(VGH_OpenSelectFurniturePanel) {
    int itemId{};
    CREATE(itemId);
};
// The player has seen the room.
EVENT(VGH_TryClearNewRoomHintWhenEnterRoom) {
    int roomId{};
    CREATE(roomId);
};
EVENT(VGH_UnlockANewRoom) {
    int roomId{};
    CREATE(roomId);
};
EVENT(VGTP_ClearFtueShowFlag){};  // Nobody sends this: the testers' panel has no button yet that shows that tip again.
EVENT(VGTP_CloseRoomPhotoDialog){};  // it has closed
EVENT(VGTP_ExitPhotoMode){};
// May pictures be saved to the device?
EVENT(VGTP_RequestGalleryPermission) {
    Callback<bool> callBack;
    CREATE(callBack);
    UNHEARD(callBack(false));
};
EVENT(VGTP_ShowFtueWhenFirstEnterPhotoMode){};  // Nobody sends this: no dialog asks for that tip yet.
EVENT(VGTP_ShowMainRoomPhotoDialog) {
    bool isDecorate{};
    Callback<> callback;
    bool isOwnedPermission{};
    CREATE(isDecorate, callback, isOwnedPermission);
    UNHEARD(callback());
};
}  // namespace GameEvents
