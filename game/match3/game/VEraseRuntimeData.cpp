#include "game/match3/game/VEraseRuntimeData.h"

#include "game/match3/model/VEraseDefine.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VM3LevelStatisticsData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableM3StageWeekly.h"

namespace VMatch3 {
constexpr int Bonus_Time_Scale = 3;  // seconds for one step of the bonus mode

static Row<VTableGameConfig::Entry> config() { return VTableManager::GetGameConfigByID(1); }
static int playerLevel() {
    auto player = VUserData::Current();
    return player ? player->GetLevel() : 1;
}

VEraseRuntimeData::VEraseRuntimeData(int level, Pages pages, List<ReplaceBooster> items,
                                     Shared<VEraseMapExtraData> settings, VGameMode mode, bool editor)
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

void VEraseRuntimeData::Start() {
    state = State::RUNNING;
    if (currentPage == 0) startTime = StableTime::Now();
}

void VEraseRuntimeData::End() {
    if (isInMainPage()) endTime = StableTime::Now();
    state = State::ENDED;
}

// ---- pages ----
void VEraseRuntimeData::LoadPage(int page, const VEraseMap& map) {
    if (!mapDatas.Has(page)) return;
    currentPage = page;
    goal.Load(mapData(), map);
    moveLeft = moveTotal = timeTotal = mapData().limit;
    timeLeft = static_cast<float>(timeTotal);
    if (gameMode == VGameMode::CHALLENGE) {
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

bool VEraseRuntimeData::NextPage(const VEraseMap& map) {
    if (!HasNextPage()) return false;
    LoadPage(currentPage + 1, map);
    return true;
}

List<VCoordinate> VEraseRuntimeData::GetAndFinishIntroCell(const std::string& key) {
    if (mapData().introCellKey != key || std::exchange(introCellFinished_[static_cast<size_t>(currentPage)], true))
        return {};
    return mapData().introCells;
}

// ---- moves and seconds ----
float VEraseRuntimeData::GetMoveOrTimeProcess() const {
    return (isTimed() ? timeLeft : static_cast<float>(moveLeft)) / static_cast<float>(mapData().limit);
}

void VEraseRuntimeData::DoMove() {
    if (isTimed()) return;
    if (!extraMapData || !extraMapData->isUnlimitedStep) {
        moveLeft = std::max(moveLeft - 1, 0);
        recommendMoveLeft = std::max(recommendMoveLeft - 1, 0);
    }
    ++moveUsed;
    RecordFailOfMostMoves();
    MoveChangeEvent();
}

void VEraseRuntimeData::RecordFail() {
    if (std::exchange(IsRecordedFail, true)) return;
    if (auto statistics = VM3LevelStatisticsData::Current()) statistics->LevelFailed(gameMode);
}

void VEraseRuntimeData::RecordFailOfMostMoves() {
    const int most = RoundToInt(static_cast<float>(config()->FailConditionStepRate * moveRealLimit) / 100);
    if (!isEditor && moveUsed >= most) RecordFail();
}

void VEraseRuntimeData::DecreaseTime(float seconds) {
    if (!isTimed()) return;
    timeLeft -= seconds;
    if (timeLeft <= 0) timeLeft = -0.000001f;  // hardly below 0: seconds that are added later count in full
    MoveChangeEvent();
}

void VEraseRuntimeData::noteReason(const std::string& reason) {
    if (reason == "after_game_video")
        watchAfterGameVideo = true;
    else
        buyStepAfterVideo |= watchAfterGameVideo;
    MoveChangeEvent();
}

void VEraseRuntimeData::AddMove(int count, const std::string& reason) {
    moveLeft += count;
    noteReason(reason);
}

void VEraseRuntimeData::AddTime(int seconds, const std::string& reason) {
    timeLeft += static_cast<float>(seconds);
    noteReason(reason);
}

void VEraseRuntimeData::UserBooster(const std::string&) {
    ++useBoosterCount;
    Send(GameEvents::DebugSetValue::Create("use booster count", std::to_string(useBoosterCount)));
    useBoosterAfterVideo |= watchAfterGameVideo;
}

static int partsBefore(const VEraseRuntimeData::Pages& pages, int page) {
    int parts = 0;
    for (int i = 0; i < page; ++i) parts += pages[i]->subAreas.Count() + 1;
    return parts;
}

int VEraseRuntimeData::CurrentPart() const { return partsBefore(mapDatas, currentPage) + goal.subAreaIndex + 1; }
int VEraseRuntimeData::PartCount() const { return partsBefore(mapDatas, totalPage()); }

void VEraseRuntimeData::RecordLevelSuccess() {  // before the bonus mode spends them
    if (isTimed() && successTimeLeft < 0) successTimeLeft = static_cast<int>(timeLeft);
    if (!isTimed() && successMoveLeft < 0) successMoveLeft = moveLeft;
}

void VEraseRuntimeData::CostMoveOrTime(int count) {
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

void VEraseRuntimeData::DebugFinish() {
    if (isTimed())
        timeLeft = 0;
    else
        goal.DebugFinshGoal();
}

// ---- scores ----
bool VEraseRuntimeData::isEnergyOpen() const { return playerLevel() >= config()->M3EnergyOpenLevel; }
void VEraseRuntimeData::IncreaseLevelScore(int points) {
    levelScore += points;
    ScoreUpdateEvent();
}

void VEraseRuntimeData::IncreaseScore(int points) {
    energyScore += points;
    EraseStatisticsData.increasedScore += points;
    EnergyScoreUpdateEvent();
}

// ---- the bonus mode ----
bool VEraseRuntimeData::paysCoins() const {
    bool isMaster = gameMode == VGameMode::MASTER || gameMode == VGameMode::ELITE;
    return gameMode == VGameMode::NORMAL || (isMaster && extraMapData && extraMapData->IsMasterAddCoin);
}

int VEraseRuntimeData::RewardBasicCoin() const {
    if (gameMode == VGameMode::EXTRALEVEL || (gameMode == VGameMode::ELITE && !paysCoins())) return 0;
    bool asMainLevel = gameMode != VGameMode::NORMAL && paysCoins();
    auto row = VTableManager::GetM3LevelByID(asMainLevel ? playerLevel() : levelId);
    return row ? row->RewardBasicCoin : 0;
}

static bool hasBonusSteps(VGameMode mode) {
    return mode == VGameMode::NORMAL || mode == VGameMode::MASTER || mode == VGameMode::ELITE;
}

int VEraseRuntimeData::GetBonusStep() const {
    if (!hasBonusSteps(gameMode)) return recommendMoveLeft;
    if (isTimed()) return RoundToInt(timeLeft / Bonus_Time_Scale);
    return extraMapData && extraMapData->isUnlimitedStep ? 0 : moveLeft;
}

void VEraseRuntimeData::DoBonusOnce() {
    if (hasBonusSteps(gameMode)) {
        if (isTimed())
            timeLeft = std::max(0.0f, timeLeft - Bonus_Time_Scale);
        else
            moveLeft = std::max(moveLeft - 1, 0);
    } else if (gameMode == VGameMode::CHALLENGE) {
        recommendMoveScore = std::max(recommendMoveLeft, recommendMoveScore);
        recommendMoveLeft = std::max(recommendMoveLeft - 1, 0);
    } else {
        return;
    }
    MoveChangeEvent();
}

void VEraseRuntimeData::CountSavedMoves() {
    while (gameMode == VGameMode::CHALLENGE && recommendMoveLeft > 0) DoBonusOnce();
}

void VEraseRuntimeData::IncreaseBonus(VElementName special) {
    if (paysCoins()) bonusScore += VEraseDefine::MagicToCoin(special, levelId, RewardBasicCoin());
    if (gameMode == VGameMode::CHALLENGE) bonusScore += static_cast<float>(VEraseDefine::MagicToTicket(bonusCount));
    ++bonusCount;
}

void VEraseRuntimeData::IncreateEnergyBonus() {
    if (paysCoins()) bonusScore += VEraseDefine::EnergyToCoin(levelId, RewardBasicCoin());
    if (gameMode == VGameMode::CHALLENGE) bonusScore += static_cast<float>(VEraseDefine::EnergyToTicket());
}

// ---- what happens on the board ----
bool VEraseRuntimeData::hasFestivalActivity() const {
    return extraMapData && extraMapData->currencyId >= 1 && extraMapData->currencyPercent > 0;
}

void VEraseRuntimeData::countSpecial(VElementName name, int count) {
    VEraseStatistics& s = EraseStatisticsData;
    switch (name) {
        case VElementName::LINE_H:
        case VElementName::LINE_V: s.makeLineErase += count; break;
        case VElementName::BOMB: s.makeBomb += count; break;
        case VElementName::COLOR_ERASE: s.makeColorErase += count; break;
        case VElementName::SQUARE_ERASE: s.makeSquare += count; break;
        default: break;
    }
}

static const char* combineKey(VElementName special) {
    switch (special) {
        case VElementName::LINE_H: return VEraseDefine::TRACKING_COMBINE_HORIZONTAL_ERASE;
        case VElementName::LINE_V: return VEraseDefine::TRACKING_COMBINE_VERTICAL_ERASE;
        case VElementName::BOMB: return VEraseDefine::TRACKING_COMBINE_BOMB;
        case VElementName::COLOR_ERASE: return VEraseDefine::TRACKING_COMBINE_COLOR_ERASE;
        case VElementName::SQUARE_ERASE: return VEraseDefine::TRACKING_COMBINE_MISSILE;
        default: return nullptr;
    }
}

void VEraseRuntimeData::IncreaseSpecial(const List<VElementName>& made, bool inBonus) {
    combineSpecial += made.Count();
    if (inBonus) {
        bonusTimeSpecial += made.Count();
        return;
    }
    EraseStatisticsData.genSpecialCount += made.Count();
    for (VElementName name : made) {
        countSpecial(name, 1);
        if (auto key = combineKey(name)) ++eraseTracking[std::string("combine.") + key];
    }
}

void VEraseRuntimeData::ColorEraseGenSpecial(const Dict<VElementName, int>& made, bool inBonus) {
    if (inBonus) return;
    for (auto& [name, count] : made) countSpecial(name, count);
}

void VEraseRuntimeData::IncreaseFiveSecondCreatePronCount(int specials) {
    constexpr double seconds = 5;
    if (specials == 0) return;
    while (!lastSpecials.empty() && lastSpecials.front().first + seconds <= Clock::time) lastSpecials.pop_front();
    lastSpecials.emplace_back(Clock::time, specials);
    int sum = 0;
    for (auto& s : lastSpecials) sum += s.second;
    FiveSecondCreateMaxPronCount = std::max(FiveSecondCreateMaxPronCount, sum);
}

void VEraseRuntimeData::TrackingActivate(const Dict<std::string, int>& keys) {
    for (auto& [key, count] : keys) eraseTracking["activate." + key] += count;
}

int VEraseRuntimeData::TakeNew(const std::string& what, int total) {
    int& taken = taken_[what];
    return total > taken ? total - std::exchange(taken, total) : 0;
}

// ---- what timed events count ----
void VEraseRuntimeData::IncreateJuice(VElementName name) {
    if (!extraMapData || !extraMapData->juiceList.Contains(name)) return;
    bool isNew = !EraseStatisticsData.juiceElements.Has(name);
    int count = ++EraseStatisticsData.juiceElements[name];
    Log::Info("IncreateJuice {0} Name:{1} Count:{2}", isNew ? "add" : "increate", name, count);
}

bool VEraseRuntimeData::isCounted(VElementName name) const {
    return extraMapData && !extraMapData->tourmentElement.empty() &&
           VEraseDefine::PieceNamed(extraMapData->tourmentElement) == name;
}

bool VEraseRuntimeData::IncreateTourmentErase(VElementName name) {
    bool counts = VEraseDefine::IsNormalElement(name) && isCounted(name);
    if (counts) IncreaseTourment();
    return counts;
}

bool VEraseRuntimeData::IncreateTourmentGen(VElementName name) {
    bool counts = name == VElementName::SQUARE_ERASE && isCounted(name);
    if (counts) IncreaseTourment();
    return counts;
}

void VEraseRuntimeData::IncreaseBrandTour() {
    int score = ++EraseStatisticsData.BrandTourScore;
    Log::Info("<BrandTour> Score One! {0} {1}", extraMapData ? extraMapData->BrandTourTarget : "", score);
}

void VEraseRuntimeData::IncreaseBrandTreasure() {
    int score = ++EraseStatisticsData.BrandTreasureScore;
    Log::Info("<BrandTreasure> Score One! {0} {1}", extraMapData ? extraMapData->BrandTreasureTarget : "", score);
}
}  // namespace VMatch3
