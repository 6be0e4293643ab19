// The home: whose it is, which room stands on the screen, and how it gets there. What happens in the room is the
// business of the other logics in this folder.
#pragma once
#include <list>

#include "game/home/records/VOwnedHousesData.h"

class IMainDialog;
class VSocialFriendInfo;

class VGameHomeLogic : public VLogicBase {
public:
    static constexpr const char* kMainDialog = "Main_Dialog";

    static VOwnedHousesData& OwnHouses();
    Ref<VOwnedHousesData> GetOwnedHousesData() const;  // the player's, or those of the friend whom he visits
    Ref<VRoomData> GetRoomData() const;
    Shared<VSocialFriendInfo> FriendInfo() const { return _visit ? _visit->friendInfo : nullptr; }
    static bool CheckRoomBundleIsReady(Row<VTableRoom::Entry> entry);

    Ref<IMainDialog> GetMainDialog() const { return _mainDialog; }
    Ref<VRoomView> GetRoomView() const;
    Ref<VFurnitureGroupView> GetFurnitureGroupViewForId(int furGroupId) const;

    bool isPlayingRoomFinishAnim() const { return _isPlayingRoomFinish; }
    void SetPlayingRoomFinish(bool isPlaying) { _isPlayingRoomFinish = isPlaying; }
    int currentWatchingRVFurnitureItem() const { return _watchedItem; }  // for the analytics of the video

    struct Entering {
        Callback<Ref<VRoomView>> callBack = {};  // the room is built
        bool showWaiting = false;                // while its bundles load
        bool showFade = false;
        Callback<> onCovered = {};   // only with the fade
        Callback<> onFinished = {};  // the room can be seen
        std::string reason = {};     // for the dialogs that open by themselves
    };
    struct Visit {
        Shared<VSocialFriendInfo> friendInfo;
        Own<VOwnedHousesData> houses;
    };
    void EnterHome(const Entering& how);     // the current room of the home that is shown
    void EnterOwnHome(const Entering& how);  // also from a visit
    void EnterOwnRoom(Row<VTableRoom::Entry> room, const Entering& how);
    void EnterFriendsHome(Visit visit, const Entering& how);

private:
    // ---- VGameHomeLogic.cpp: questions, and what takes a few lines ----
    void registerEvents() override;
    ON(GameEvents::IsInMySweetHome, e) { e.callback(!_visit, GetOwnedHousesData().get()); }
    ON(GameEvents::VGH_IsDecorationMode, e);
    ON(GameEvents::CheckCoinEnoughUnlockAllMainFur, e);
    ON(GameEvents::GetFurnitureGroupView, e) { e.callBack(GetFurnitureGroupViewForId(e.furGroupId)); }
    ON(GameEvents::VGH_EnterPhotoMode) { m_inPhotoMode = true; }
    ON(GameEvents::VGH_ExitPhotoMode) { m_inPhotoMode = false; }
    ON(GameEvents::VGH_IsInPhotoMode, e) { e.isInPhotoMode(m_inPhotoMode); }
    ON(GameEvents::VGH_MainDialogDestroyed) { m_inPhotoMode = false; }  // else the next room's marks would stay away
    ON(GameEvents::SetRVFurnitureItem, e) { _watchedItem = e.furnitureItemId; }
    ON(GameEvents::EraseStartGame);
    ON(GameEvents::ShowSettingDialog);
    ON(GameEvents::ShowEnergyDialog, e);
    ON(GameEvents::RoomFirstDecoration, e);
    ON(PalaceEvents::RefreshPalaceKeyInRoom);
    ON(GameEvents::UserDataStableFromServer, e);
    void showDecorationModelRedPoint(bool isShown);

    // ---- EnteringHome.cpp ----
    ON(GameEvents::LoadingFinish) { KeepSpares(); }  // while the bar of the login screen comes to its end
    ON(GameEvents::NewRoomUnlocked) { KeepSpares(); }
    ON(GameEvents::UserDataLoaded);
    ON(GameEvents::UserDataLoadForceEnterHome) { _isForceEnterHome = true; }
    ON(GameEvents::GameStart) { CheckFirstEnterMain(FirstEntry::LoginIsLeft); }
    ON(GameEvents::GameToHome, e);
    ON(GameEvents::GoToRoomForId, e);
    ON(GameEvents::BackToCurRoom, e);
    ON(GameEvents::BackToMainRoom);
    ON(GameEvents::ClearCurrentRoomData);
    ON(GameEvents::CheckRoomBundleIsReadyForId, e);
    static void unlockRoomsOfTheStory(bool isNews);
    void settleOwnHome();
    void leaveRoomThatCannotBeShown();
    Routine EnterHomeForFirstTimeCo(Callback<> callback);
    Routine EnterHomeInNextFrame();
    Routine LoadEnterRoomCo(Ref<VRoomData> roomData);
    void loadWhenPreloaded(const Entering& how, const Callback<>& done);
    Routine LoadEnterRoom(int entry, std::string reason);
    void KeepSpares() const;

    struct Awaited {  // answered in any case, the last member first
        int entry;
        Owed<> isSeen;
        Hold waiting;
        Owed<Ref<VRoomView>> isBuilt;
        Awaited(int number, const Callback<>& whenSeen, Hold wait, const Callback<Ref<VRoomView>>& whenBuilt)
            : entry(number), isSeen(whenSeen), waiting(std::move(wait)), isBuilt(whenBuilt, nullptr) {}
    };
    std::list<Awaited> takeWhoWaitFor(int entry);
    void Removed() override { _awaited.clear(); }  // a function that it keeps of its own would keep it

    // FirstEnterMain is sent once: when the room stands and the player has left the login screen, in either order.
    MEMBER_ENUM(FirstEntry, Awaited, RoomStands, LoginIsLeft, Told)
    void CheckFirstEnterMain(FirstEntry step);

    std::optional<Visit> _visit;  // none: he is in his own home
    Ref<IMainDialog> _mainDialog;
    bool m_inPhotoMode = false, _isPlayingRoomFinish = false;
    int _watchedItem = 0;

    std::list<Awaited> _awaited;
    int _lastEntry = 0, _entryOnScreen = 0;
    Ref<VRoomData> _loadedRoom;
    RoutineHandle _enterHomeCo, _loading;
    bool _hasHomeEverLoaded = false;  // a load during the first entry begins that anew
    bool _isForceEnterHome = false;   // the next load replaces the room, whatever it brings
    bool _isNewInstallUser = false;   // only the first room's art is on the device
    FirstEntry _firstEntry = FirstEntry::Awaited;
};
