// The queue of dialogs that open by themselves. At an occasion it walks that condition's rows of the table pop_dialog,
// asks the features whether they have a dialog for each (see OfferPopDialog), and waits until that has closed.
//
// A player who has just arrived wants to see his home: one window comes by itself, the others at the next occasion.
// Only what he is owed waits for nothing. So no rule may wait for its window: what would begin with its announcement
// begins with PopEnterOrExitCondition, which every run sends first.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"
#include "game/tables/defs/VTablePopDialog.h"

class VPopDialogLogic : public VLogicBase {
public:
    using PopCondition = VPopCondition;
    using PopEvent = VPopEvent;
    // What a row's `eat` means, as the head of pop_dialog.txt explains:
    //   NoEat    no window: something flies, or he has asked for it
    //   Eat      its dialog ends the run
    //   BeEaten  opens only as the first of a run, and not when enough has opened
    //   Waits    does not open when enough has opened
    //   Owed     a window that waits for nothing
    MEMBER_ENUM(EatType, NoEat, Eat, BeEaten, Waits, Owed)
    static constexpr int Try_Pop_Dialog_Max_Count = 5;

    // From the first dialog of a run to its end, also while it waits between two.
    static bool ShowingPopDialog() { return _showingRuns > 0; }

    // For others who open something that he has not asked for.
    static bool HasOpenedEnough();
    static bool IsLoginRunDue();  // it waits until the home is calm, or for the login
    static void CountWindow();

private:
    static constexpr int windowsAtATime = 1;
    using PopRow = Row<VTablePopDialog::Entry>;
    struct Run {
        PopCondition condition{};
        Callback<> onEnd;
        int index = 0;                        // of the row that is asked next
        bool hasPopped = false;               // one of its dialogs was shown
        Hold showing{};                       // from its first dialog to its end
        List<Ref<VGameDialogBase>> screen{};  // the dialogs that were open when it began
        int levels = 0;                       // how many had been begun when it began
    };

    ON(PopDialogEvents::PopCondition, e);
    ON(GameEvents::NewRoomUnlocked) { StartRun(PopCondition::unlock_home); }
    ON(GameEvents::LoginFinished, e);
    ON(GameEvents::LoginUIClosed, e);
    ON(GameEvents::ErasePrepare) { BeginLevel(); }
    ON(GameEvents::ErasePrepareLevel) { BeginLevel(); }
    ON(GameEvents::ChallengePrepare) { BeginLevel(); }
    ON(GameEvents::ExtraLevelPrepare) { BeginLevel(); }
    ON(GameEvents::MaterPrepare) { BeginLevel(); }
    void registerEvents() override;

    void BeginLevel();
    void StartLoginRun();
    void StartRun(PopCondition condition, Callback<> onCompleted = {});
    Routine StartRunLater(PopCondition condition, Callback<> onCompleted);
    bool IsBackWhereItBegan() const;
    void PopDialogs(Run run);
    Ref<VGameDialogBase> AskFor(const Run& run, PopRow row);
    bool MustWait(const Run& run, PopRow row) const;
    bool HasLedAway(const Run& run) const;
    void WaitFor(const Ref<VGameDialogBase>& dialog, Run run, PopRow row);
    void EndRun(const Run& run);
    void EndRunThatLedAway(const Run& run);
    void LeaveRun(PopCondition condition);
    void PopQueueEnd(PopCondition condition);

    Ref<VGameDialogBase> HoldForAfterLevelAnimations();
    void RetainAfterLevelAnimation();
    void ReleaseAfterLevelAnimation();

    static inline int _showingRuns = 0;
    int _levelsBegun = 0;
    PerPlayer<int> _windowsLeft = windowsAtATime;
    PerPlayer<bool> _hasLoggedIn = false;
    PerPlayer<bool> _isLevelCounted = false;  // windows count from the level's start, so also those on the way home
    List<Ref<VGameDialogBase>> _screen;       // the dialogs that were open before the queue opened the first
    PerPlayer<bool> _shouldNotifyLoginFinishedWhenLoadingClosed = false;
    PerPlayer<bool> _loginRunWaits = false;  // until the home is calm
    bool _isGameComplete = false;            // else features may lack, as in most tests
    int _afterLevelAnimationHolderCount = 0;
    Ref<VGameDialogBase> _afterLevelAnimationMask;
    Dict<PopCondition, List<PopRow>> _popEvents;
    Dict<PopCondition, int> _curTryPopCounts;  // dialogs that the occasion's run has shown
    Dict<PopCondition, int> _popEnterCnt;      // runs of the occasion that have not ended
};
