// How a room comes onto the screen: its bundles, a new main dialog, its view, and then the dialogs that are due.
#pragma once
#include <list>

#include "game/home/logic/VGameHomeLogic.h"

class VEnteringHomeLogic : public VLogicBase {
public:
    static constexpr const char* kMainDialog = "Main_Dialog";

    struct Entering {
        Callback<Ref<VRoomView>> callBack = {};  // the room is built
        bool showWaiting = false;                // while its bundles load
        bool showFade = false;
        Callback<> onCovered = {};   // only with the fade
        Callback<> onFinished = {};  // the room can be seen
        std::string reason = {};     // for the dialogs that open by themselves
    };
    void EnterHome(const Entering& how);     // the current room of the home that is shown
    void EnterOwnHome(const Entering& how);  // also from a visit
    void EnterOwnRoom(Row<VTableRoom::Entry> room, const Entering& how);
    void EnterFriendsHome(VGameHomeLogic::Visit visit, const Entering& how);

private:
    // ---- when a save was loaded ----
    ON(GameEvents::UserDataLoaded);
    ON(GameEvents::UserDataLoadForceEnterHome) { _isForceEnterHome = true; }
    void settleOwnHome();
    void leaveRoomThatCannotBeShown();
    Routine EnterHomeForFirstTimeCo(Callback<> callback);
    Routine EnterHomeInNextFrame();
    Routine LoadEnterRoomCo(Ref<VRoomData> roomData);

    // ---- every other time ----
    ON(GameEvents::GameToHome, e);
    ON(GameEvents::GoToRoomForId, e);
    ON(GameEvents::BackToCurRoom, e);
    ON(GameEvents::BackToMainRoom);
    ON(GameEvents::ClearCurrentRoomData);
    void loadWhenPreloaded(const Entering& how, const Callback<>& done);
    Routine LoadEnterRoom(int entry, std::string reason);

    struct Awaited {  // answered in any case, the last member first
        int entry;
        Owed<> isSeen;
        Hold waiting;
        Owed<Ref<VRoomView>> isBuilt;
        Awaited(int number, const Callback<>& whenSeen, Hold wait, const Callback<Ref<VRoomView>>& whenBuilt)
            : entry(number), isSeen(whenSeen), waiting(std::move(wait)), isBuilt(whenBuilt, nullptr) {}
    };
    std::list<Awaited> takeWhoWaitFor(int entry);
    void Removed() override { _awaited.clear(); }  // functions of its own that it keeps would keep it alive

    // ---- ahead of the next time ----
    ON(GameEvents::LoadingFinish) { KeepSpares(); }  // while the bar of the login screen comes to its end
    ON(GameEvents::NewRoomUnlocked) { KeepSpares(); }
    static void KeepSpares();

    // FirstEnterMain is sent once: when the room stands and the player has left the login screen, in either order.
    MEMBER_ENUM(FirstEntry, Awaited, RoomStands, LoginIsLeft, Told)
    ON(GameEvents::GameStart) { CheckFirstEnterMain(FirstEntry::LoginIsLeft); }
    void CheckFirstEnterMain(FirstEntry step);

    std::list<Awaited> _awaited;
    int _lastEntry = 0, _entryOnScreen = 0;
    Ref<VRoomData> _loadedRoom;
    RoutineHandle _enterHomeCo, _loading;
    bool _hasHomeEverLoaded = false;  // false during the first entry: a load then begins it anew
    bool _isForceEnterHome = false;   // the next load replaces the room, whatever it brings
    bool _isNewInstallUser = false;   // only the first room's art is on the device
    FirstEntry _firstEntry = FirstEntry::Awaited;
};
