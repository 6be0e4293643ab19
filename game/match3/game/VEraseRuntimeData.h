// The state of one play of a level: its pages, what is left to do it with, and what happened so far. Nothing of it is
// saved. Who asks may read all fields; who changes one uses its operation, if there is one.
#pragma once
#include "game/match3/game/VEraseGoal.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/game/VEraseStatistics.h"
#include "game/runtime/Clocks.h"

namespace VMatch3 {
struct PageCounters {  // each page starts them anew
    int levelScore = 0;
    int energyScore = 0;                           // fills the energy item
    float bonusScore = 0;                          // coins of the bonus mode, or tickets of a challenge
    int bonusCount = 0;                            // specials that went off in it
    int combineSpecial = 0, bonusTimeSpecial = 0;  // specials made in all, and in the bonus mode
    int EncourageAudioTime = 0, GreatAudioTime = 0, PrefectAudioTime = 0;  // praises in all, and of two kinds
    int FiveSecondCreateMaxPronCount = 0;                                  // the most specials made within five seconds
    std::deque<std::pair<double, int>> lastSpecials;                       // when, and how many
    VEraseStatistics EraseStatisticsData;
};

class VEraseRuntimeData : public PageCounters {
public:
    MEMBER_ENUM(State, INIT, RUNNING, ENDED)
    using Pages = List<Shared<VEraseMapData>>;

    VEraseRuntimeData(int levelId, Pages pages, List<ReplaceBooster> usedItems, Shared<VEraseMapExtraData> extraMapData,
                      VGameMode gameMode, bool isEditor);
    explicit VEraseRuntimeData(Shared<VEraseMapData> page, Shared<VEraseMapExtraData> settings = nullptr)
        : VEraseRuntimeData(0, {std::move(page)}, {}, std::move(settings), VGameMode::NORMAL, true) {}  // for a bot

    // ---- which play it is ----
    const std::string UUID;  // for the statistics
    const VGameMode gameMode;
    const bool isEditor;                            // a test, a bot: nobody's record
    const Shared<VEraseMapExtraData> extraMapData;  // may be missing
    template <class T> Ptr<const T> Noted() const { return extraMapData ? extraMapData->Noted<T>() : nullptr; }
    const List<ReplaceBooster> usedItems;  // placed before the level
    int levelId, stageId;                  // a challenge has a stage, and the player's level
    int challengeId = 0, stageLevelIndex = 0;
    int constantWinId = 0;  // the row of the win streak
    int glodMultiply = 1;   // of the coins
    StableTime startTime, endTime;
    State state = State::INIT;
    bool hasEnded() const { return state == State::ENDED; }
    bool IsLevelEnded() const { return hasEnded() || IsLimitReached(); }
    void Start();
    void Continue() {
        state = State::RUNNING;
        hasPaidToGoOn = false;
    }
    void End();

    // ---- pages ----
    const Pages mapDatas;
    int currentPage = 0;
    VEraseGoal goal;  // of the page
    const VEraseMapData& mapData() const { return *mapDatas[static_cast<size_t>(currentPage)]; }
    VMapMode mode() const { return mapData().mode; }
    int totalPage() const { return mapDatas.Count(); }
    bool isInMainPage() const { return currentPage + 1 == totalPage(); }
    bool HasNextPage() const { return currentPage + 1 < totalPage(); }
    int CurrentPart() const;  // from 1 on; each page has one, or one for each of its areas
    int PartCount() const;
    void LoadPage(int page, const VEraseMap& map);
    bool NextPage(const VEraseMap& map);
    List<VCoordinate> GetAndFinishIntroCell(const std::string& key);  // a page hands them out once

    // ---- moves and seconds ----
    int moveLeft = 0, moveTotal = 0;
    int moveRealLimit = 0;       // with the changes for this play
    int moveUsed = 0;            // on all pages
    int recommendMoveLeft = 0;   // of those that a challenge recommends
    int recommendMoveScore = 0;  // recommendMoveLeft when the bonus mode began
    float timeLeft = 0;
    int timeTotal = 0;
    int successMoveLeft = -1, successTimeLeft = -1;  // when the goal was met
    bool IsRecordedFail = false;                     // the play counts as a failed one
    Signal<> MoveChangeEvent;
    bool IsLimitReached() const { return mode() == VMapMode::TIME ? timeLeft <= 0 : moveLeft < 1; }
    float GetMoveOrTimeProcess() const;
    void DoMove();
    void RecordFail();  // once, whatever follows
    void RecordFailOfMostMoves();
    void DecreaseTime(float seconds);
    void AddMove(int count, const std::string& reason);
    void AddTime(int seconds, const std::string& reason);
    void RecordLevelSuccess();
    void CostMoveOrTime(int count);  // for testers
    void DebugFinish();

    // ---- continues, videos, boosters ----
    int ContinueTimes = 0, watchedRvTimes = 0;
    bool watchAfterGameVideo = false, useBoosterAfterVideo = false, buyStepAfterVideo = false;
    int useBoosterCount;
    int gemCost = 0;
    bool hasPaidToGoOn = false;  // what he has bought is still on its way
    void increaseContinueTimes() { ++ContinueTimes; }
    void increaseWatchedRvTimes() { ++watchedRvTimes; }
    bool canWatchRv() const { return watchedRvTimes < 1; }
    void UserBooster(const std::string& boosterId);
    void CostGemInGame(int gems) { gemCost += gems; }

    // ---- scores ----
    Signal<> ScoreUpdateEvent, EnergyScoreUpdateEvent;
    bool isEnergyOpen() const;  // the player has come far enough for the energy item
    void IncreaseLevelScore(int points);
    void IncreaseScore(int points);  // of the energy
    void ClearEnergyScore() { energyScore = 0; }

    // ---- the bonus mode ----
    bool paysCoins() const;
    int RewardBasicCoin() const;
    int GetBonusStep() const;  // pieces that it may turn into specials
    void DoBonusOnce();
    void CountSavedMoves();  // of a challenge: each that he was allowed and did not need
    void IncreaseBonus(VElementName special);
    void IncreateEnergyBonus();

    // ---- what happens on the board ----
    int autoShuffCount = 0, festivalCurrencyCount = 0, bakeCakeForkCount = 0;
    int festivalCurrencyPaid = 0;  // hard levels and the end of a festival pay a multiple
    int gemsPaid = 0;
    int attempts = 0;                      // when it was won: with this one
    Dict<std::string, int> eraseTracking;  // "activate.bomb", "combine.missile"
    bool hasFestivalActivity() const;
    void AutoShuff() { ++autoShuffCount; }
    void IncreaseSpecial(const List<VElementName>& made, bool inBonus);
    void ColorEraseGenSpecial(const Dict<VElementName, int>& made, bool inBonus);
    void IncreaseFiveSecondCreatePronCount(int specials);
    void SpecialSwap() { ++EraseStatisticsData.specialSwap; }
    void TrackingActivate(const Dict<std::string, int>& keys);
    void TrackingEnergyBooster() { ++eraseTracking["activate.energy_missile"]; }
    void IncreaseGreatTime() { ++GreatAudioTime; }
    void IncreasePrefectTime() { ++PrefectAudioTime; }
    void IncreaseEncourageTime() { ++EncourageAudioTime; }

    // ---- what timed events count ----
    void IncreateJuice(VElementName name);
    bool IncreateTourmentErase(VElementName name);  // whether it counts
    bool IncreateTourmentGen(VElementName name);
    void IncreaseTourment() { ++EraseStatisticsData.tournamentScore; }
    void IncreaseBrandTour();
    void IncreaseBrandTreasure();
    void increaseFestivalCurrency() { ++festivalCurrencyCount; }
    void increaseBakeCakeFork() { ++bakeCakeForkCount; }

    // A win is booked with its last goal, and once more at the end of the bonus: what has come since the last time.
    int TakeNew(const std::string& what, int total);

private:
    bool isTimed() const { return mode() == VMapMode::TIME; }
    bool isCounted(VElementName name) const;  // by a tournament, or a contest of clubs
    void noteReason(const std::string& reason);
    void countSpecial(VElementName name, int count);
    std::vector<char> introCellFinished_;  // by page
    Dict<std::string, int> taken_;
};
}  // namespace VMatch3
