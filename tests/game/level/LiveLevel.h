// A player with all that levels need: the logics of every mode, the dialogs, the board, and a finger to play with.
//
//   Enter(3);  while (IsPlayable()) MakeMove();        or:  Enter(3);  Win();  Leave();
#pragma once
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/hud/BoosterBar.h"
#include "game/level/hud/GoalsDisplay.h"
#include "game/level/hud/VEraseGameDialog.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/playerdata/LivePlayer.h"

struct LiveLevel : LivePlayer {
    using Cell = VMatch3::VCoordinate;
    LiveLevel();
    ~LiveLevel() override;

    // ---- the way in; each ends when the board waits for the player ----
    void Enter(int level);  // as a player who has come so far: from ErasePrepare, through the dialog if there is one
    void Enter(int level, const VMatch3::VEraseRuntimeData::Pages& pages,
               const List<VMatch3::ReplaceBooster>& boosters = {});
    void AwaitBoard();
    void ReachLevel(int level);   // only the player's record
    static void KnowItsLesson();  // his next level has nothing to teach him
    static VMatch3::VEraseRuntimeData::Pages PagesOf(int level);
    static void MakeHard(int level) { const_cast<int&>(VTableManager::GetM3LevelByID(level)->HardLevel) = 1; }

    // ---- on the board ----
    static Ref<VMatch3::VEraseMapController> Controller() { return VMatch3::VEraseManager::eraseController; }
    static VMatch3::VEraseRuntimeData& Play() { return *Controller()->eraseRuntime(); }
    static Ref<VMatch3::VEraseGameDialog> Hud() { return Controller()->gameUI(); }
    static Vector2 PlaceOf(Cell cell);
    static void Drag(Cell from, Cell to);
    static void BeginMove();      // the one that the board would hint at
    static void BeginLastMove();  // one that reaches the goal, whatever it does; maybe none, when something lies on it
    static bool IsPlayable();     // the board waits, and nothing moves or lies on it
    static bool Settle();         // until it is playable, and then true; false when the play has ended instead
    static bool MakeMove() {
        BeginMove();
        return Settle();
    }

    // ---- the way out ----
    static void ReachGoal();  // with the next move, whatever it does
    void RunOutOfMoves();
    void Win();          // until the result is in, and its dialog open
    void Lose();         // declines the offer to go on; the same
    void Leave();        // closes the dialogs as they come, until the home is uncovered
    void AwaitResult();  // of a play that has ended: declines what is offered
    static void DeclineWhatIsOffered();
    static void RemoveTop();  // the dialog in front goes without an answer

    // ---- dialogs ----
    static Vector2 ButtonOf(const std::string& handler);  // the one in front that calls it
    static void Tap(const std::string& handler);

    static bool RunUntil(const Function<bool()>& done, double seconds = 60);
    static std::string Top();                        // the name of the dialog in front
    static bool WaitFor(const std::string& dialog);  // until it is in front, and has opened
    VMatch3::VM3UserData& Record() const { return *user->m3UserData; }
    int Energy() const { return user->energyData->curValue(); }

    List<bool> results;  // of the plays so far: won?
    int homecomings = 0;
    bool isFading = false;
};
