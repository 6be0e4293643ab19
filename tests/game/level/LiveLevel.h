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

    // ---- the way in ----
    // Until the board waits for a player who has come so far: from ErasePrepare, through the dialog if there is one.
    void Enter(int level);
    // With these pages, and without the dialog.
    void Enter(int level, const VMatch3::VEraseRuntimeData::Pages& pages,
               const List<VMatch3::ReplaceBooster>& boosters = {});
    void AwaitBoard();            // until it waits for the player
    void ReachLevel(int level);   // changes only the player's record
    static void KnowItsLesson();  // from then on his next level has nothing to teach him
    static VMatch3::VEraseRuntimeData::Pages PagesOf(int level);
    static void MakeHard(int level) { const_cast<int&>(VTableManager::GetM3LevelByID(level)->HardLevel) = 1; }

    // ---- on the board ----
    static Ref<VMatch3::VEraseMapController> Controller() { return VMatch3::VEraseManager::eraseController; }
    static VMatch3::VEraseRuntimeData& Play() { return *Controller()->eraseRuntime(); }
    static Ref<VMatch3::VEraseGameDialog> Hud() { return Controller()->gameUI(); }
    static Vector2 PlaceOf(Cell cell);
    static void Drag(Cell from, Cell to);
    static void BeginMove();  // makes the move that the board would hint at
    // Reaches the goal with a move, unless something lies on the board and takes the touch.
    static void BeginLastMove();
    static bool IsPlayable();  // the board waits, and nothing moves or lies on it
    static bool Settle();      // waits until the board is playable; false when the play has ended instead
    static bool MakeMove() {
        BeginMove();
        return Settle();
    }

    // ---- the way out ----
    static void ReachGoal();  // with the next move, whatever it does
    void RunOutOfMoves();
    void Win();          // until the result is in
    void Lose();         // until the result is in; declines the offer to go on
    void Leave();        // closes the dialogs as they come, until the home is uncovered
    void AwaitResult();  // after the last move: declines what is offered until the result is in
    static void DeclineWhatIsOffered();
    static void RemoveTop();  // the dialog in front goes without an answer

    // ---- dialogs ----
    static Vector2 ButtonOf(const std::string& handler);  // where the dialog in front has the button that calls it
    static void Tap(const std::string& handler);

    static bool RunUntil(const Function<bool()>& done, double seconds = 60);
    static std::string Top();                        // the name of the dialog in front
    static bool WaitFor(const std::string& dialog);  // until it is in front, and has opened
    VMatch3::VM3UserData& Record() const { return *user->m3UserData; }
    int Energy() const { return user->energyData->curValue(); }

    List<bool> results;  // for each play that has ended, whether it was won
    int homecomings = 0;
    bool isFading = false;
};
