// What the home tells of rooms unasked: the name and the blueprint of the one that he enters, and that there are new
// ones.
#pragma once
#include "game/home/logic/VNewRoomHint.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VGameDialogBase;

class VRoomNewsLogic : public VLogicBase {
public:
    // The newest room that the installed version knew of, to see what an update has brought.
    static constexpr const char* KEY_LATEST_VER_ROOM_INFO = "LATEST_VER_ROOM_INFO";
    static constexpr const char* VAL_LATEST_VER_ROOM_INFO = "NativeVer:{0},Room:{1}";
    static constexpr const char* KEY_LATEST_ROOM = "LATEST_ROOM";
    static constexpr const char* KEY_PRE_LATEST_ROOM = "PRE_LATEST_ROOM";

    void RenewHint();                                            // after a load
    static void WithdrawModelDot(const VRoomData& enteredRoom);  // once he is in the second house

private:
    using NewRoomHint = VNewRoomHint;

    void registerEvents() override;
    void offerPopUps();

    // ---- the dot that leads to a new room ----
    ON(GameEvents::VGH_CheckNewRoomHint, e) { e.callback(&_newRoomHint); }
    ON(GameEvents::NewRoomUnlocked, e);
    ON(GameEvents::VGH_UnlockANewRoom, e) { _newRoomHint.unlockANewRoom(e.roomId); }
    ON(GameEvents::VGH_TryClearNewRoomHintWhenEnterRoom, e) { _newRoomHint.enterRoom(e.roomId); }
    ON(GameEvents::VGH_EnterMainRoomChapterDialog, e);
    ON(GameEvents::FestivalEnd) { CheckClearFestivalNewRoomHint(); }
    void CheckClearFestivalNewRoomHint();
    void hintAtUntouchedRoom();

    // ---- the dot at decoration mode ----
    ON(GameEvents::RoomFirstDecoration, e);
    static void showModelDot(bool isShown);

    // ---- the room that he enters ----
    ON(GameEvents::CheckShowRoomName) { DelayCheckShowRoomName(); }
    ON(GameEvents::FirstEnterMain) { DelayCheckShowRoomName(); }
    void DelayCheckShowRoomName();
    void CheckShowRoomName();
    static Ref<VGameDialogBase> showBlueprint();

    // ---- further rooms ----
    ON(GameEvents::AllDecorationAnimFinished, e);
    ON(GameEvents::EraseExitGame, e);
    ON(PopDialogEvents::PopEnterOrExitCondition, e);
    static bool NeedNewRoomIntro();

    NewRoomHint _newRoomHint;
    bool _shouldCheckShowRoomName = false;             // an advert was in the way
    PerPlayer<bool> _isEventRoomPopCondition = false;  // a level was just left: a new event room waits for its turn
    PerPlayer<std::optional<int>> _unlockRoomId;       // the event room that waits
};
