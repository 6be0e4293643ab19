// The home: whose it is, which room stands on the screen, and all that happens between a tap on a furniture group and
// its new look. It has a .cpp for each of its themes, named below.
#pragma once
#include <list>

#include "game/home/logic/BuyItemData.h"
#include "game/home/logic/VNewRoomHint.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/AnotherPlayer.h"

class FlyingReward;
class IMainDialog;
class VDecorationBuyPanel;
class VDecorationSelectPanel;
class VSocialFriendInfo;

class VGameHomeLogic : public VLogicBase {
public:
    using NewRoomHint = VNewRoomHint;
    using BuyItemData = ::BuyItemData;
    using GroupView = Ref<VFurnitureGroupView>;
    using Furniture = Row<VTableFurniture::Entry>;
    static constexpr const char* kMainDialog = "Main_Dialog";
    static constexpr int NUMBER_OF_SELECT_SHOW_IDS = 4;

    Ref<IMainDialog> GetMainDialog() const { return _mainDialog; }
    Ref<VOwnedHousesData> GetOwnedHousesData() const;  // the player's, or those of the friend whom he visits
    Ref<VRoomData> GetRoomData() const;
    bool IsInRoom(int roomId) const;  // of his own
    Shared<VSocialFriendInfo> FriendInfo() const { return _friendInfo; }
    GroupView GetFurnitureGroupViewForId(int furGroupId) const;
    static bool CheckRoomBundleIsReady(Row<VTableRoom::Entry> entry);

    bool isPlayingRoomFinishAnim = false;    // the room's view sets it
    int currentWatchingRVFurnitureItem = 0;  // for the analytics of the video

    struct Entering {
        Callback<Ref<VRoomView>> callBack = {};  // the room is built
        bool showWaiting = false;                // while its bundles load
        bool showFade = false;
        Callback<> onCovered = {};   // only with the fade
        Callback<> onFinished = {};  // the room can be seen
        std::string reason = {};     // for the dialogs that open by themselves
    };
    void EnterHome(const Entering& how);  // the current room of the home that is shown

    // The panel that suits the group. It opens on the furniture, if one is given; isBuy: the group was just bought.
    void SelectFurnitureGroup(GroupView view, Furniture furnitureEntry, bool isBuy);
    static bool CheckDecorationBuyTwoCurrency(GroupView view);
    // All or nothing; what he is short of is offered to him. An empty list is not paid.
    static bool BuyItemDatas(const List<BuyItemData>& buyItemDatas, const std::string& slot, int furnitureOrGroupId);
    void TryFurClosedCheckJob(bool isFirst, bool isShowProgressPanelEnd, bool isShowFurRewardEnd,
                              Ref<VFurnitureGroupData> furnitureGroupData, Callback<> callBack);

private:
    // ---- VGameHomeLogic.cpp: questions, and what takes a few lines ----
    void registerEvents() override;
    ON(GameEvents::IsInMySweetHome, e) { e.callback(_isInOwnHome, GetOwnedHousesData().get()); }
    ON(GameEvents::VGH_IsDecorationMode, e);
    ON(GameEvents::CheckCoinEnoughUnlockAllMainFur, e);
    ON(GameEvents::GetFurnitureGroupView, e) { e.callBack(GetFurnitureGroupViewForId(e.furGroupId)); }
    ON(GameEvents::VGH_EnterPhotoMode) { m_inPhotoMode = true; }
    ON(GameEvents::VGH_ExitPhotoMode) { m_inPhotoMode = false; }
    ON(GameEvents::VGH_IsInPhotoMode, e) { e.isInPhotoMode(m_inPhotoMode); }
    ON(GameEvents::SetRVFurnitureItem, e) { currentWatchingRVFurnitureItem = e.furnitureItemId; }
    ON(GameEvents::EraseStartGame);
    ON(GameEvents::ShowSettingDialog);
    ON(GameEvents::ShowEnergyDialog, e);
    ON(GameEvents::RoomFirstDecoration, e);
    ON(PalaceEvents::RefreshPalaceKeyInRoom);
    ON(GameEvents::UserDataStableFromServer, e);
    static VOwnedHousesData& ownHouses();
    Ref<VRoomView> roomView() const;
    void showDecorationModelRedPoint(bool isShown);

    Ref<IMainDialog> _mainDialog;
    bool m_inPhotoMode = false;

    // ---- EnteringHome.cpp ----
    ON(GameEvents::LoadingFinish);
    ON(GameEvents::UserDataLoaded);
    ON(GameEvents::UserDataLoadForceEnterHome) { _isForceEnterHome = true; }
    ON(GameEvents::GameStart);
    ON(GameEvents::GameToHome, e);
    ON(GameEvents::GoToRoomForId, e);
    ON(GameEvents::BackToCurRoom, e);
    ON(GameEvents::BackToMainRoom);
    ON(GameEvents::ClearCurrentRoomData);
    ON(GameEvents::CheckRoomBundleIsReadyForId, e);
    void unlockRoomsOfTheStory(bool isNews);
    void settleOwnHome();
    void leaveRoomThatCannotBeShown();
    Routine EnterHomeForFirstTimeCo(Callback<> callback);
    Routine EnterHomeInNextFrame();
    Routine LoadEnterRoomCo(Ref<VRoomData> roomData);
    void loadWhenPreloaded(const Entering& how, const Callback<>& done);
    Routine LoadEnterRoom(int entry, std::string reason);
    void KeepSpares();
    void CheckFirstEnterMain();

    struct Awaited {  // answered in any case, the last member first
        int entry;
        Owed<> isSeen;
        Hold waiting;
        Owed<Ref<VRoomView>> isBuilt;
        Awaited(int number, const Callback<>& whenSeen, Hold wait, const Callback<Ref<VRoomView>>& whenBuilt)
            : entry(number), isSeen(whenSeen), waiting(std::move(wait)), isBuilt(whenBuilt, nullptr) {}
    };
    std::list<Awaited> takeWhoWaitFor(int entry);
    std::list<Awaited> _awaited;
    void Removed() override { _awaited.clear(); }  // a function that it keeps of its own would keep it
    int _lastEntry = 0, _entryOnScreen = 0;

    Ref<VRoomData> _loadedRoom;
    RoutineHandle _enterHomeCo, _loading;
    bool _hasHomeEverLoaded = false, _isForceEnterHome = false;
    bool _isNewInstallUser = false;  // only the first room's art is on the device
    bool m_IsGameStart = false, m_HasEnterMain = false, m_HasFistEnterMainSent = false;

    // ---- Visiting.cpp ----
    ON(GameEvents::EnterFriendPetRoom, e) { EnterFriendPetRoom(e.FriendInfo); }
    ON(GameEvents::GoToMyPetRoom) { EnterPetRoom(); }
    ON(GameEvents::GoBackToMySweetHome);
    ON(GameEvents::SendLikeInRoom) { SendLike(); }
    void EnterFriendPetRoom(Shared<VSocialFriendInfo> friendInfo);
    void visit(Shared<VSocialFriendInfo> friendInfo, const Json& savedHouses);
    void EnterPetRoom();
    void endVisit();
    void enterAndShowName();
    void SendLike();

    bool _isInOwnHome = true;
    Own<VOwnedHousesData> _friendsOwnedHouseData;
    Shared<VSocialFriendInfo> _friendInfo;

    // ---- HomePopUps.cpp ----
    ON(GameEvents::VGH_CheckNewRoomHint, e) { e.callback(&_newRoomHint); }
    ON(GameEvents::NewRoomUnlocked, e);
    ON(GameEvents::VGH_UnlockANewRoom, e) { _newRoomHint.unlockANewRoom(e.roomId); }
    ON(GameEvents::VGH_TryClearNewRoomHintWhenEnterRoom, e) { _newRoomHint.enterRoom(e.roomId); }
    ON(GameEvents::VGH_EnterMainRoomChapterDialog, e);
    ON(GameEvents::CheckShowRoomName) { DelayCheckShowRoomName(); }
    ON(GameEvents::FirstEnterMain) { DelayCheckShowRoomName(); }
    ON(GameEvents::AllDecorationAnimFinished, e);
    ON(GameEvents::EraseExitGame, e);
    ON(PopDialogEvents::PopEnterOrExitCondition, e);
    void offerPopUps();
    void hintAtUntouchedRoom();
    void DelayCheckShowRoomName();
    void CheckShowRoomName();
    bool NeedNewRoomIntro() const;
    Ref<VGameDialogBase> showBlueprint() const;

    NewRoomHint _newRoomHint;
    bool _shouldCheckShowRoomName = false;             // an advert was in the way
    PerPlayer<bool> _isEventRoomPopCondition = false;  // a level was just left: a new event room waits for its turn
    PerPlayer<std::optional<int>> _unlockRoomId;       // that room

    // ---- FestivalRooms.cpp ----
    ON(GameEvents::ForceCheckFestivalRoom) { TryUnlockFestivalRoom(); }
    ON(GameEvents::FestivalStart) { TryUnlockFestivalRoom(); }
    ON(GameEvents::FestivalStateUpdated, e);
    ON(GameEvents::FestivalEnd) { CheckClearFestivalNewRoomHint(); }
    void TryUnlockFestivalRoom() const;
    void CheckClearFestivalNewRoomHint();
    static void VerifyFestivalData();

    // ---- DecorationPanels.cpp ----
    ON(GameEvents::HomeSelectFurnitureGroup, e);
    ON(GameEvents::VGH_EnterHomeAndOpenFurniturePanel, e) { EnterHomeAndOpenFurniturePanel(e.itemId); }
    ON(GameEvents::VGH_OpenSelectFurniturePanel, e) { OpenSelectFurnitureId(e.itemId); }
    ON(GameEvents::ProcessFurnitureGroupSpecialWay, e) {
        OnProcessFurnitureGroupSpecialWay(e.specialType, e.specialParam, e.callback, e.showDialog);
    }
    ON(GameEvents::VGH_MainDialogDestroyed) { OnMainDialogDestroyed(); }
    template <class Panel, class... Arguments>
    void showPanel(Ref<Panel>& panel, const std::string& path, GroupView view, Arguments... arguments);
    void SelectUnlockedFurnitureGroup(GroupView view);
    void SelectUnlockedFurnitureGroupSpecial(GroupView view);
    Ref<VDecorationSelectPanel> SelectDecoratedFurnitureGroup(GroupView view, bool isBuy);
    void EnterHomeAndOpenFurniturePanel(int itemId);
    void OpenSelectFurnitureId(int itemId);
    static void OnProcessFurnitureGroupSpecialWay(const std::string& specialType, int specialParam,
                                                  const Callback<bool>& callBack, bool showDialog);
    void OnMainDialogDestroyed();

    // They outlive the main dialog.
    Ref<VDecorationBuyPanel> _decorationBuyPanel, _decorationBuyPanel2, _decorationBuyPanelSpecial;
    std::array<Ref<VDecorationSelectPanel>, NUMBER_OF_SELECT_SHOW_IDS> _decorationSelectPanels;  // by number of looks
    double _lastTimeSelectFurniture = 0;                                                         // milliseconds

    // ---- Decorating.cpp ----
    struct LookChoice;
    ON(GameEvents::TryBuyFurnitureGroup, e);
    ON(GameEvents::FinishDecorationSelect, e);
    ON(GameEvents::RVFurnitureBuySuccess, e) { RVFurnitureBuySuccess(e.furnitureGroupView, e.selectShowId, e.itemId); }
    ON(GameEvents::RVFurnitureWatchSuccessByNotWaitting, e) {
        RVFurnitureWatchSuccessByNotWaitting(e.furnitureGroupView, e.selectShowId, e.isWatchingVideo, 0);
    }
    void offerLooksOfBoughtGroup(GroupView view);
    void FinishDecorationSelect(bool confirmed, GroupView view, int selectShowId, Ref<SceneObject> panel, bool isBuy);
    void buyLook(const LookChoice& choice);
    static void putUp(const LookChoice& choice, bool isWatchingVideo);
    void setPanel(const LookChoice& choice, bool isActive, bool isFirstLook);
    void closePanelAndApply(const LookChoice& choice);
    void RVFurnitureBuySuccess(GroupView view, int selectShowId, int itemId);
    void RVFurnitureWatchSuccessByNotWaitting(GroupView view, int selectShowId, bool isWatchingVideo,
                                              float delayDecFur);
    void applyVideoLook(const LookChoice& choice, bool isWatchingVideo, float delayDecFur);
    void showChosenLook(const LookChoice& choice, bool mayLinger, float delayDecFur);

    // ---- HomeRewards.cpp ----
    ON(GameEvents::FurDecoPanelClosed, e);
    ON(GameEvents::TryShowFurProgressEndTrigger, e) {
        TryFurClosedCheckJob(true, !e.isShowFurRewardEnd, e.isShowFurRewardEnd, e.furnitureGroupData.get(), e.callBack);
    }
    ON(GameEvents::HandleGiftCodeReward, e);
    ON(GameEvents::PauseUserAddItemFlyResourceAnim, e);
    static void keepReachedChest(VRoomData& room);
    bool ShowRoomProgress();
    Routine waitForPalaceReward(float delay, Ref<VFurnitureGroupData> group, Callback<> callBack);
    Routine flyChestRewards(List<FlyingReward> rewards, bool isBlock, Callback<> endCallBack);
    static void CheckRoomCompleteReward();

    Ref<VFurnitureGroupData> _steppedWith;  // its room's bar has yet to show this step

    // ---- CountDownFurniture.cpp ----
    struct CountDown;
    ON(GameEvents::ObtainFurniture, e);
    ON(GameEvents::CheckCountDownFurniture) { RegisterCountDownFurniture(); }
    ON(GameEvents::ShowNextCountDownFinishFurniture) { ShowNextCountDownFinishFurniture(); }
    List<CountDown> runningCountDowns(const char* asker) const;
    void RegisterCountDownFurniture();
    bool GetFirstCountDownFinishFuniture(int& seconds) const;
    Routine CountDownfurniture(int time);
    void CheckCountDownFurniture();
    void ShowNextCountDownFinishFurniture();

    RoutineHandle _countDown;
};
