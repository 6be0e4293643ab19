// The rules engine of one running board: takes the player's operations, lets them travel over the timeline, and decides
// when a chain of reactions is over.
#pragma once
#include "game/match3/engine/VMatchSegment.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
// The host of a flow. It tells the rest of the game what shall be known there: a bot's flow is nobody else's business.
class IEraseFlowListener {
public:
    virtual ~IEraseFlowListener() = default;
    // The flow stands still after these, until the host goes on with it. They may start the next page at once.
    virtual void EraseEnd(bool /*success*/) {}
    virtual bool WaitForEnterBonusMode() { return false; }  // true: the host calls EnterBonusMode when it is ready
    virtual void WaitForInput() {}
    virtual void AreaClear(bool /*changed*/) {}  // its goal is reached; changed: what stays behind was cleared

    virtual bool IsTutorialRunning() { return false; }  // while one runs, nothing matches before all has fallen

    virtual void SwapFinish() {}
    virtual void DoubleTapFinish() {}
    virtual void BlockOperationDone() {}
    virtual void MatchAnimDone() {}                        // a message was delivered
    virtual void MagicExplore(VEraseElement&) {}           // a special fired in the bonus mode
    virtual bool FestivalFlyCompleted() { return false; }  // the level is over: nothing flies to the counter any more
    virtual void EnergyItemExplore(bool /*inBonus*/, VCoordinate) {}  // a spade of the energy item has landed
    virtual void SyncFestivalCurrency(VEraseElement&) {}              // the counter takes one without a flight
    virtual void AddFestivalCurrency() {}
    virtual void AddBakeCakeFork() {}
};

class VEraseFlow {
public:
    MEMBER_ENUM(BonusMode, INIT, WAITING, RUNNING)
    static constexpr double ComboMaxInterval = 1.5;
    struct Settings {
        bool isEditor = false;  // no cool-down for hits of one origin, energy at every level
        bool IsAiRun = false;   // a bot plays: resting elements don't look for matches of their own
    };

    VEraseFlow(VEraseRuntimeData& runtime, EraseAnimSink& anims, IEraseFlowListener* listener = nullptr);
    void Configure(Settings settings) { settings_ = settings; }
    void SetBoard(VEraseMap& map) { eraseMap_ = &map; }  // for who only lets pieces fall; Start does so too

    // ---- what handlers and segments work with ----
    VEraseMap& eraseMap() const { return *eraseMap_; }  // from Start on
    VEraseRuntimeData& runtime() const { return *runtime_; }
    EraseAnimSink& prefinedAnim() const { return *prefinedAnim_; }
    IEraseFlowListener& listener() const { return *listener_; }
    VTimelineExecutor& timeline() { return timeline_; }
    const VTimelineExecutor& timeline() const { return timeline_; }

    // ---- where it stands ----
    bool isEditor() const { return settings_.isEditor; }
    bool IsAiRun() const { return settings_.IsAiRun; }
    bool isRunning() const { return isRunning_; }
    bool isWaitingForInput() const { return isWaitingForInput_; }
    bool isInBonusMode() const { return bonusMode_ == BonusMode::RUNNING; }
    bool isBonusModeWaiting() const { return bonusMode_ == BonusMode::WAITING; }
    int comboEraseRound() const { return comboEraseRound_; }
    int operationRound() const { return operationRound_; }  // moves made on this sub-area
    void SetOperationRound(int round);
    int autoEraseRound() const { return autoEraseRound_; }  // how often this chain found matches that no move made
    void ResetAutoEraseRound() { autoEraseRound_ = 0; }
    bool hintPlayedThisRound() const { return hintPlayedThisRound_; }
    void SetHintPlayedThisRound() { hintPlayedThisRound_ = true; }

    // Operations and automatic matches wait until all who block them have unblocked them.
    int operationBlockCount() const { return operationBlockCount_; }
    void BlockOperations() { ++operationBlockCount_; }
    void UnblockOperations();

    // Nothing that is done in a forecast may last. One may lie in another.
    bool IsForecasting() const { return forecasts_ > 0; }
    void BeginForecast() { ++forecasts_; }
    void EndForecast() { --forecasts_; }

    const List<int>& erasedPhoneLines() const { return erasedPhoneLines_; }  // in the current move
    void AddErasedPhoneLine(int line) { erasedPhoneLines_.push_back(line); }
    void ClearErasedPhoneLines() { erasedPhoneLines_.clear(); }

    // ---- the host ----
    void Start(VEraseMap& map, bool hasBonusMode);  // also for the next page
    bool Swap(VCoordinate from, VCoordinate to);    // false when it is refused or goes back
    bool DoubleTap(VCoordinate co);
    void DisableDrop() { dropEnable_ = false; }
    void Continue();  // after more moves or seconds were bought
    void ForceEndGame();
    void NextArea();
    void DecreaseTime(float seconds);
    bool EnterBonusMode();  // false when the flow does not wait for that

    // ---- boosters; false when there is nothing to use one on ----
    bool Spade(VCoordinate co);
    bool BoomSet(VCoordinate co);
    bool CrossErase(VCoordinate co);
    bool Shuffle(VCoordinate co);
    bool NormalErase(VCoordinate co, uint32_t delay);  // without the hammer
    bool LineEraseH(VCoordinate co) { return lineErase(co, true); }
    bool LineEraseV(VCoordinate co) { return lineErase(co, false); }
    // Puts the specials of these boosters on the board, and gives their number. Those from before the level come in the
    // order of their worth.
    int ReplaceBoosterItems(bool isPreBooster, List<ReplaceBooster>& boosters, bool boosterBeside);
    // A win streak turns pieces into specials, or sends planes that clear cells.
    struct ConstantWinReward {
        List<ReplaceBooster> boosters;
        int addSteps = 0;
        Dict<VCoordinate, VElementName> cells;
    };
    ConstantWinReward GetConstantWinAffectZCoordinate(Row<VTableConstantWin::Entry> row, bool replace);
    bool ConstantWinBoosterAction(const Dict<VCoordinate, VElementName>& cells, bool replace);

    // ---- segments and rules ----
    void DealOnePattern(const VEraseMsg& msg, VEraseMsgResponse& response);  // to the elements on its cells
    List<VEraseElement*> PlayRsp(VEraseMsgResponse& response);               // what it made or changed
    // The message goes out after its delay. The caller says where it comes from.
    void InsertMatchSegment(const MsgPtr& msg, MatchingState state = MatchingState::Defualt, Action onTrigger = {});
    void InsertMatchSegments(const Msgs& msgs, MatchingState state = MatchingState::Defualt);
    Msgs AutoMatchPattern();
    void TryToAutoMatchPattern(VEraseElement& e);
    const VEraseMap::Elements* DropOneSeg(bool& finished);  // none when nothing moved
    void ChainOver(bool initChain);
    void WaitForInput();
    int Combo();
    void ChargeMove();  // when its swap or tap is over

protected:
    BonusMode bonusMode_ = BonusMode::INIT;

private:
    // An operation begins.
    void leaveInput() { isWaitingForInput_ = hintPlayedThisRound_ = false; }
    void beginMove();
    bool hasMoveLeft() const;    // for one more, while others are under way; for the first one the host asks
    bool FireWhatStaysBehind();  // when the board goes on to its next area
    bool PlaceUsablePiece();     // false: there is no room for one
    bool IsBonusTimeReachMax() const;
    bool mayMatch() const { return operationBlockCount_ == 0 && !IsBonusTimeReachMax(); }
    void countMatches();
    void BonusModeChain();
    void EndGame(bool success);

    // Boosters.
    MsgPtr strike(VCoordinate co, uint32_t delay);
    bool lineErase(VCoordinate co, bool isRow);
    void playSpecials(VEraseMsgResponse& specials);
    bool ConstantWinBoosterReplace(const Dict<VCoordinate, VElementName>& cells);
    bool PreClear(const Dict<VCoordinate, VElementName>& cells);

    // Playing a response.
    void count(const VEraseMsgResponse& response);
    bool erase(VEraseElement& e);
    VEraseElement* generate(const VEraseMsgResponse::GenData& gen, VEraseMsgResponse& response);
    VEraseElement* modify(const VEraseMsgResponse::ModifyData& change, VEraseMsgResponse& response);
    void place(VEraseElement& made, VCoordinate co);
    void collect(VElementName name);
    void giveEnergy(const VEraseElement& e);
    void IncreateErase(VEraseElement& e, float delay);
    void IncreateGen(const VEraseElement& e);
    void IncreaseFestivalCurrency(VEraseElement& e);
    void IncreaseBakeCakeFork(VEraseElement& e);
    bool TopElementAffectSlideDrop(VCoordinate co) const;
    void clearDecorationAreas();
    void UpdatePhoneAfterDecorationAreaClear(const DecorationArea& area);

    VEraseMap* eraseMap_ = nullptr;
    VEraseRuntimeData* const runtime_;
    EraseAnimSink* const prefinedAnim_;
    IEraseFlowListener* const listener_;
    Settings settings_;
    VTimelineExecutor timeline_;

    bool isRunning_ = false, isWaitingForInput_ = false, hintPlayedThisRound_ = false;
    int autoEraseRound_ = 0, comboEraseRound_ = 1, operationRound_ = 0;
    int operationBlockCount_ = 0, forecasts_ = 0;
    List<int> erasedPhoneLines_;
    bool hasBonusMode_ = false, dropEnable_ = true;
    bool hasEnded_ = false;  // the clock must not end it again
    int areaFirings_ = 0;
    int movesToCharge_ = 0;
    double lastComboTime_ = 0;
};
}  // namespace VMatch3
