// Drives one level: ties the rules, the board view and the display around it together, from the first picture to the
// event that tells how it ended. A level may be closed at any moment, so others hold its controller as a Ref.
#pragma once
#include "game/level/PlayRules.h"
#include "game/match3/engine/VEraseFlow.h"

class VEventListener;

namespace VMatch3 {
class VAnimationPlayer;
class VEraseGameDialog;
class VEraseMapBoard;
class VPredefinedAnim;

class VEraseMapController : public Object, public IEraseFlowListener {
public:
    // INIT: the page waits for its first operation, and its clock stands still.
    MEMBER_ENUM(State, INIT, RUNNING, PAUSED, BONUS_TIME, ENDED)

    VEraseMapController(Shared<VEraseRuntimeData> runtime, Ref<VEraseGameDialog> gameUI);

    State state() const { return _state; }
    bool isEditor() const { return _eraseRuntime->isEditor; }
    const Shared<VEraseRuntimeData>& eraseRuntime() const { return _eraseRuntime; }
    Ptr<VEraseMap> eraseMap() const;  // of the current page
    Ptr<VEraseFlow> eraseFlow() const { return _eraseFlow.get(); }
    const Ref<VEraseMapBoard>& eraseMapBoard() const { return _eraseMapBoard; }
    const Ref<VEraseGameDialog>& gameUI() const { return _gameUI; }  // gone once the level is won
    bool appearAnimPlaying() const { return _appearAnimPlaying; }
    bool isSkipping() const { return _skip.has_value(); }
    bool IsInBonusTime() const { return _state == State::BONUS_TIME; }
    bool isWaitingForInput() const { return _eraseFlow->isWaitingForInput(); }
    bool boosterButtonPressed() const { return _boosterButtonPressed; }
    VCoordinate boosterHintCoordinate() const { return _boosterHintCoordinate; }
    Vector3 FestivalCurrencyPosition() const;
    bool FestivalFlyCompleted() override;
    List<std::string> GetMapAllGroup() const;  // what the help can explain here

    // ---- the course of the level ----
    void Start();
    void FrameUpdate();
    void FixedStepUpdate();
    void Pause(bool disableInput);
    void Resume();
    void Continue(List<ReplaceBooster> boosters, bool boosterBeside);  // moves or seconds were added
    void EnterCheckBoardMode() { BringBoardBack(); }                   // the player looks behind the offer to go on
    void ExitCheckBoardMode() { PutBoardAside({}); }
    void EndGame(VEraseExitOption option);  // the player gives up
    Routine SkipBonusMode();                // start it on the VEraseManager
    bool SettleWin();                       // at once, unseen, when it is certain; false: nothing to settle
    void MapAppear(Callback<> callback);
    void MapDisappear(Callback<> callback);
    void Release();

    // ---- the player; true when something began on the board ----
    bool canOperate() const;
    bool DragElement(VCoordinate co, VDirection direction);
    bool SingleTapElement(VCoordinate co);
    bool DoubleTapElement(VCoordinate co);
    void HideTapEffect();

    // ---- boosters ----
    bool CanUserBooster() const;
    void OnBooster(const std::string& boosterId);
    void OnEndBooster();
    bool BoosterTapElement(VCoordinate co, std::string& boosterId);  // tells the selected one in any case

    // ---- hints ----
    void EnterQuickHintMode();  // for a tutorial: at once, and only moves of red pieces
    void CheckBoosterHint();
    void LiftBoosterHintLimit() { ifBoosterHintStepUnlimit = true; }  // for testers: however many moves are left
    void HideHintEffect();
    void HideBoosterHint();

private:
    // What the rules report.
    void EraseEnd(bool success) override;
    bool WaitForEnterBonusMode() override;
    void WaitForInput() override;
    void AreaClear(bool changed) override;
    bool IsTutorialRunning() override;
    void SwapFinish() override;
    void DoubleTapFinish() override;
    void BlockOperationDone() override;
    void MatchAnimDone() override;
    void MagicExplore(VEraseElement& special) override;
    void EnergyItemExplore(bool inBonus, VCoordinate at) override;
    void SyncFestivalCurrency(VEraseElement& element) override;
    void AddFestivalCurrency() override;
    void AddBakeCakeFork() override;

    // The start of the level, and of each page.
    void Init();
    void StartGame(bool needShowUI);
    void DisplayLevelTarget(Callback<> then);
    void DoStartGame();
    bool ProcessConstantWinPreAction(bool introTriggered);  // true: a win streak completes the start when it is done
    void PlacePreLevelBoosters();
    void ReportPlacedBooster(const ReplaceBooster& booster) const;
    void GameStartAnimationAllDone();
    void AnnounceBoosterUnlock();
    void MoveToNextArea();
    void NextPage();

    // While the player thinks.
    bool IsBoardAtRest() const;
    bool IsInHintState() const;
    bool IsCanPlayQiLang() const;
    void PlayQiLang();
    bool TriggerPraise();
    void HintErase();
    void UpdateTapEffect();

    // Operations.
    bool Swap(VCoordinate from, VCoordinate to);
    bool SingleTap(VCoordinate co);
    bool DoubleTap(VCoordinate co);
    bool FireBooster(VCoordinate co);
    void OnOperate(bool isBooster);

    // The end.
    void TryContinueGame(Callback<> whenDeclined);
    void OfferToContinue(Callback<> whenDeclined);
    void CloseOffer();
    void PutBoardAside(Callback<> then);
    void BringBoardBack();
    void End(bool success);
    void BeginBonusTime();
    void ShowSuccess(Callback<> then);
    void Finish(bool success);
    void ExitMap(bool success, VEraseExitOption option);
    void SendFinish(bool success, VEraseExitOption option);
    void SendWin();  // once
    bool IsWinCertain() const;
    void BookWin();  // once
    void SettleAtOnce();
    void PlayOutAtOnce();
    VEraseExitOption RegularExitOption() const;
    void DoSkipBonusMode();
    void CheckSkipEnd();

    // A step of a sequence, which others call back: it does not run when the level has been closed meanwhile.
    template <class F> auto step(F f) {
        return own([this, f](auto&&... answer) {
            if (!gone()) f(answer...);
        });
    }

    const Shared<VEraseRuntimeData> _eraseRuntime;
    const Ref<VEraseGameDialog> _gameUI;
    List<Own<VEraseMap>> _eraseMaps;
    int _currentPage = 0;
    Ref<VEraseMapBoard> _eraseMapBoard;
    Ref<VAnimationPlayer> _animPlayer;
    Ptr<VPredefinedAnim> _predefinedAnim;
    Own<VEraseFlow> _eraseFlow;

    State _state = State::INIT, _stateBeforePause = State::INIT;
    bool _appearAnimPlaying = true;       // the board shows something, and the player waits
    Shared<VEventListener> _tutorialEnd;  // for the end of the level's tutorial

    static constexpr float _selectDuration = 1.35f;  // real seconds
    VCoordinate _lastTapCoordinate = VCoordinate::invalid;
    std::optional<double> _selectTime;  // of a selection that ends by itself

    bool _boosterButtonPressed = false, ifBoosterHintStepUnlimit = false;
    List<std::string> _freeBoosters;  // of those brought along: their time may end before they are placed
    std::string _boosterId, _hintBoosterId;
    VCoordinate _boosterHintCoordinate = VCoordinate::invalid;

    bool _quickHintMode = false;
    float _hintTime = 3, _noOperationTime = 0;  // seconds until a hint, and since the last operation
    float _qiLangTime, _noQiLangTime = 0;       // idle seconds before the board plays its wave, and so far

    // Pieces go on falling after the last goal: the win is his from then on, but it is sent when the board has gone.
    struct {
        bool isDecided = false;  // by the rules
        bool isBooked = false, isSent = false;
    } _win;
    struct Skip {  // of the bonus: the rest is played out unseen, while the celebration closes
        bool isPlayedOut, isScreenClosed;
    };
    std::optional<Skip> _skip;
    bool _isOfferOpen = false;  // to go on
    bool _isLeaving = false;
};
}  // namespace VMatch3
