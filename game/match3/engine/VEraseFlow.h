// The rules engine of one running board: takes the player's operations, lets them travel over the timeline, and decides
// when a chain of reactions is over.
#pragma once
#include "game/match3/engine/VEraseMsg.h"
#include "game/match3/engine/VTimelineExecutor.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
// The host of a flow. It tells the rest of the game what shall be known there: a bot's flow is nobody else's business.
class IEraseFlowListener {
public:
    virtual ~IEraseFlowListener() = default;
    virtual void EraseEnd(bool /*success*/) {}
    virtual void WaitForEnterBonusMode() {}
    virtual void WaitForInput() {}
    virtual void AreaClear(bool /*changed*/) {}

    virtual void SwapFinish() {}
    virtual void DoubleTapFinish() {}
    virtual void BlockOperationDone() {}
};

class VEraseFlow {
public:
    MEMBER_ENUM(BonusMode, INIT, WAITING, RUNNING)
    static constexpr float ComboMaxInterval = 1.5f;

    // What handlers and segments read and count. The board is there from Start on.
    VEraseMap* eraseMap = nullptr;
    VEraseRuntimeData* runtime = nullptr;
    EraseAnimSink* prefinedAnim = nullptr;
    IEraseFlowListener* listener = nullptr;  // never empty
    VTimelineExecutor timeline;
    BonusMode bonusMode = BonusMode::INIT;
    bool isRunning = false, isWaitingForInput = false, hintPlayedThisRound = false;
    bool isEditor = false;       // no cool-down for hits of one origin, energy at every level
    bool IsAiRun = false;        // a bot plays: resting elements don't look for matches of their own
    bool IsForecasting = false;  // nothing that is done now may last
    int autoEraseRound = 0, comboEraseRound = 1;
    int operationBlockCount = 0;  // operations and automatic matches wait while it is above 0
    int operationRound = 0;       // moves made on this sub-area
    List<int> erasedPhoneLines;   // in the current move
    bool isInBonusMode() const { return bonusMode == BonusMode::RUNNING; }
    bool isBonusModeWaiting() const { return bonusMode == BonusMode::WAITING; }

    // The flow of the level on screen, if any: flaps and phones remember its round when they are made.
    static inline VEraseFlow* Running = nullptr;

    VEraseFlow(VEraseRuntimeData& runtime, EraseAnimSink& anims, IEraseFlowListener* listener = nullptr);
    void Start(VEraseMap& map, bool hasBonusMode);
    bool Swap(VCoordinate from, VCoordinate to);
    bool DoubleTap(VCoordinate co);
    void DisableDrop() { dropEnable_ = false; }
    void Continue();
    void ForceEndGame();
    void NextArea();
    void DecreaseTime(float seconds);

    void DealOnePattern(const MsgPtr& msg, VEraseMsgResponse& response);  // to the elements on its cells
    List<VEraseElement*> PlayRsp(VEraseMsgResponse& response);            // what it made or changed
    Msgs AutoMatchPattern();
    void TryToAutoMatchPattern(VEraseElement& e);
    const VEraseMap::Elements* DropOneSeg(bool& finished);  // none when nothing moved
    void ChainOver(bool initChain);
    int Combo();
    bool EnterBonusMode();

    bool Spade(VCoordinate co);
    bool BoomSet(VCoordinate co);
    bool CrossErase(VCoordinate co);
    bool Shuffle(VCoordinate co);

private:
    bool hasBonusMode_ = false, dropEnable_ = true;
    int bonusTimeMaxSpecial_ = 0;
    float lastComboTimestamp_ = 0;
};
}  // namespace VMatch3
