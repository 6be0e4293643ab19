#include "game/match3/game/VEraseRuntimeData.h"

#include "game/match3/model/VEraseDefine.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VM3LevelStatisticsData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"

namespace VMatch3 {
using R = VEraseRuntimeData;
using N = VElementName;
using M = VGameMode;
constexpr int Bonus_Time_Scale = 3;  // seconds for one step of the bonus mode

static Row<VTableGameConfig::Entry> config() { return VTableManager::GetGameConfigByID(1); }
static int playerLevel() {
    auto player = VUserData::Current();
    return player ? player->GetLevel() : 1;
}

R::VEraseRuntimeData(int level, Pages pages, List<ReplaceBooster> items, Shared<VEraseMapExtraData> settings, M mode,
                     bool editor)
    : UUID(VPlatformUtils::GenUUID(10)),
      gameMode(mode),
      isEditor(editor),
      extraMapData(std::move(settings)),
      usedItems(std::move(items)),
      levelId(level),
      stageId(level),
      mapDatas(std::move(pages)),
      useBoosterCount(usedItems.Count()),
      introCellFinished_(mapDatas.size()) {}

void R::Start() {
    state = State::RUNNING;
    if (currentPage == 0) startTime = VTimeUtils::GetLocalStableTime();
}
void R::End() {
    if (isInMainPage()) endTime = VTimeUtils::GetLocalStableTime();
    state = State::ENDED;
}

// ---- pages ----
void R::LoadPage(int page, const VEraseMap& map) {
    if (!mapDatas.Has(page)) return;
    currentPage = page;
    goal.Load(mapData(), map);
    moveLeft = moveTotal = timeTotal = mapData().limit;
    timeLeft = static_cast<float>(timeTotal);
    if (gameMode == M::CHALLENGE) {
        auto stage = VTableManager::GetM3StageWeeklyByID(stageId);
        recommendMoveLeft = stage ? stage->RecommendMoves : 0;
        if (extraMapData) moveLeft = extraMapData->moveLeft;
    } else if (extraMapData && isInMainPage() && !goal.IsCoinGoal) {
        moveLeft = std::max(1, moveLeft + extraMapData->moveDelta);
    }
    static_cast<PageCounters&>(*this) = {};
    MoveChangeEvent();
    ScoreUpdateEvent();
    moveRealLimit = moveLeft;
}
bool R::NextPage(const VEraseMap& map) {
    if (!HasNextPage()) return false;
    LoadPage(currentPage + 1, map);
    return true;
}
List<VCoordinate> R::GetAndFinishIntroCell(const std::string& key) {
    if (mapData().introCellKey != key || std::exchange(introCellFinished_[static_cast<size_t>(currentPage)], true))
        return {};
    return mapData().introCells;
}

// ---- moves and seconds ----
float R::GetMoveOrTimeProcess() const {
    return (isTimed() ? timeLeft : static_cast<float>(moveLeft)) / static_cast<float>(mapData().limit);
}
void R::DoMove() {
    if (isTimed()) return;
    if (!extraMapData || !extraMapData->isUnlimitedStep) {
        moveLeft = std::max(moveLeft - 1, 0);
        recommendMoveLeft = std::max(recommendMoveLeft - 1, 0);
    }
    ++moveUsed;
    // Who has spent so many moves has failed once, whatever follows.
    if (!isEditor && !IsRecordedFail &&
        moveUsed >= RoundToInt(static_cast<float>(config()->FailConditionStepRate * moveRealLimit) / 100)) {
        IsRecordedFail = true;
        if (auto statistics = VM3LevelStatisticsData::Current()) statistics->LevelFailed(gameMode);
    }
    MoveChangeEvent();
}
void R::DecreaseTime(float seconds) {
    if (!isTimed()) return;
    timeLeft -= seconds;
    if (timeLeft <= 0) timeLeft = -0.000001f;
    MoveChangeEvent();
}

void R::noteReason(const std::string& reason) {
    if (reason == "after_game_video")
        watchAfterGameVideo = true;
    else
        buyStepAfterVideo |= watchAfterGameVideo;
    MoveChangeEvent();
}
void R::AddMove(int count, const std::string& reason) { moveLeft += count, noteReason(reason); }
void R::AddTime(int seconds, const std::string& reason) { timeLeft += static_cast<float>(seconds), noteReason(reason); }
void R::UserBooster(const std::string&) {
    ++useBoosterCount;
    Send(GameEvents::DebugSetValue::Create("use booster count", std::to_string(useBoosterCount)));
    useBoosterAfterVideo |= watchAfterGameVideo;
}

void R::RecordLevelSuccess() {  // before the bonus mode spends them
    if (isTimed() && successTimeLeft < 0) successTimeLeft = static_cast<int>(timeLeft);
    if (!isTimed() && successMoveLeft < 0) successMoveLeft = moveLeft;
}

void R::CostMoveOrTime(int count) {
    if (isTimed()) {
        timeLeft = std::max(1.0f, timeLeft - static_cast<float>(count));
    } else if (extraMapData && extraMapData->isUnlimitedStep) {
        moveUsed += count;
    } else {
        int before = std::exchange(moveLeft, std::max(1, moveLeft - count));
        moveUsed += before - moveLeft;
        recommendMoveLeft = std::max(1, recommendMoveLeft - count);
    }
    MoveChangeEvent();
}
void R::DebugFinish() { isTimed() ? void(timeLeft = 0) : goal.DebugFinshGoal(); }

// ---- scores ----
bool R::isEnergyOpen() const { return playerLevel() >= config()->M3EnergyOpenLevel; }
void R::IncreaseLevelScore(int points) { levelScore += points, ScoreUpdateEvent(); }
void R::IncreaseScore(int points) {
    energyScore += points;
    EraseStatisticsData.increasedScore += points;
    EnergyScoreUpdateEvent();
}

// ---- the bonus mode ----
bool R::paysCoins() const {
    bool isMaster = gameMode == M::MASTER || gameMode == M::ELITE;
    return gameMode == M::NORMAL || (isMaster && extraMapData && extraMapData->IsMasterAddCoin);
}
int R::RewardBasicCoin() const {
    if (gameMode == M::EXTRALEVEL || (gameMode == M::ELITE && !paysCoins())) return 0;
    bool asMainLevel = gameMode != M::NORMAL && paysCoins();
    auto row = VTableManager::GetM3LevelByID(asMainLevel ? playerLevel() : levelId);
    return row ? row->RewardBasicCoin : 0;
}

static bool hasBonusSteps(M mode) { return mode == M::NORMAL || mode == M::MASTER || mode == M::ELITE; }
int R::GetBonusStep() const {
    if (!hasBonusSteps(gameMode)) return recommendMoveLeft;
    if (isTimed()) return RoundToInt(timeLeft / Bonus_Time_Scale);
    return extraMapData && extraMapData->isUnlimitedStep ? 0 : moveLeft;
}
void R::DoBonusOnce() {
    if (hasBonusSteps(gameMode)) {
        if (isTimed())
            timeLeft = std::max(0.0f, timeLeft - Bonus_Time_Scale);
        else
            moveLeft = std::max(moveLeft - 1, 0);
    } else if (gameMode == M::CHALLENGE) {
        recommendMoveScore = std::max(recommendMoveLeft, recommendMoveScore);
        recommendMoveLeft = std::max(recommendMoveLeft - 1, 0);
    } else {
        return;
    }
    MoveChangeEvent();
}
void R::IncreaseBonus(N special) {
    if (paysCoins()) bonusScore += VEraseDefine::MagicToCoin(special, levelId, RewardBasicCoin());
    if (gameMode == M::CHALLENGE) bonusScore += static_cast<float>(VEraseDefine::MagicToTicket(bonusCount));
    ++bonusCount;
}
void R::IncreateEnergyBonus() {
    if (paysCoins()) bonusScore += VEraseDefine::EnergyToCoin(levelId, RewardBasicCoin());
    if (gameMode == M::CHALLENGE) bonusScore += static_cast<float>(VEraseDefine::EnergyToTicket());
}

// ---- what happens on the board ----
bool R::hasFestivalActivity() const {
    return extraMapData && extraMapData->currencyId >= 1 && extraMapData->currencyPercent > 0;
}
void R::countSpecial(N name, int count) {
    VEraseStatistics& s = EraseStatisticsData;
    switch (name) {
        case N::LINE_H:
        case N::LINE_V: s.makeLineErase += count; break;
        case N::BOMB: s.makeBomb += count; break;
        case N::COLOR_ERASE: s.makeColorErase += count; break;
        case N::SQUARE_ERASE: s.makeSquare += count; break;
        default: break;
    }
}
static const char* combineKey(N special) {
    switch (special) {
        case N::LINE_H: return VEraseDefine::TRACKING_COMBINE_HORIZONTAL_ERASE;
        case N::LINE_V: return VEraseDefine::TRACKING_COMBINE_VERTICAL_ERASE;
        case N::BOMB: return VEraseDefine::TRACKING_COMBINE_BOMB;
        case N::COLOR_ERASE: return VEraseDefine::TRACKING_COMBINE_COLOR_ERASE;
        case N::SQUARE_ERASE: return VEraseDefine::TRACKING_COMBINE_MISSILE;
        default: return nullptr;
    }
}
void R::IncreaseSpecial(const List<N>& made, bool inBonus) {
    combineSpecial += made.Count();
    if (inBonus) {
        bonusTimeSpecial += made.Count();
        return;
    }
    EraseStatisticsData.genSpecialCount += made.Count();
    for (N name : made) {
        countSpecial(name, 1);
        if (auto key = combineKey(name)) ++eraseTracking[std::string("combine.") + key];
    }
}
void R::ColorEraseGenSpecial(const Dict<N, int>& made, bool inBonus) {
    if (inBonus) return;
    for (auto& [name, count] : made) countSpecial(name, count);
}
void R::IncreaseFiveSecondCreatePronCount(int specials) {
    constexpr double seconds = 5;
    if (specials == 0) return;
    while (!lastSpecials.empty() && lastSpecials.front().first + seconds <= Clock::time) lastSpecials.pop_front();
    lastSpecials.emplace_back(Clock::time, specials);
    int sum = 0;
    for (auto& s : lastSpecials) sum += s.second;
    FiveSecondCreateMaxPronCount = std::max(FiveSecondCreateMaxPronCount, sum);
}
void R::TrackingActivate(const Dict<std::string, int>& keys) {
    for (auto& [key, count] : keys) eraseTracking["activate." + key] += count;
}

// ---- what timed events count ----
void R::IncreateJuice(N name) {
    if (!extraMapData || !extraMapData->juiceList.Contains(name)) return;
    bool isNew = !EraseStatisticsData.juiceElements.Has(name);
    int count = ++EraseStatisticsData.juiceElements[name];
    Log::Info("IncreateJuice {0} Name:{1} Count:{2}", isNew ? "add" : "increate", name, count);
}
bool R::IncreateTourmentErase(N name) {
    bool counts = name == N::NORMAL_E && extraMapData && extraMapData->tourmentElement == "red";
    if (counts) IncreaseTourment();
    return counts;
}
bool R::IncreateTourmentGen(N name) {
    bool counts = name == N::SQUARE_ERASE && extraMapData && extraMapData->tourmentElement == "square";
    if (counts) IncreaseTourment();
    return counts;
}
void R::IncreaseBrandTour() {
    int score = ++EraseStatisticsData.BrandTourScore;
    Log::Info("<BrandTour> Score One! {0} {1}", extraMapData ? extraMapData->BrandTourTarget : "", score);
}
void R::IncreaseBrandTreasure() {
    int score = ++EraseStatisticsData.BrandTreasureScore;
    Log::Info("<BrandTreasure> Score One! {0} {1}", extraMapData ? extraMapData->BrandTreasureTarget : "", score);
}
}  // namespace VMatch3
