#include "game/tournament/leaderboards/VRankHelper.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"

namespace {
constexpr int64_t POINTS_OF_A_STAGE = 100'000, MOST_MOVES = 50'000;
constexpr int LAST_STAGE_THAT_COUNTS = 15;
}  // namespace

std::string VRankHelper::GetRankIdByType(RankType type) {
    if (type == RankType::Beauty) return RANK_ID_BEAUTY;
    return type == RankType::Level ? RANK_ID_LEVEL : RANK_ID_CHALLENGE;
}

// ---- scores ----

int64_t VRankHelper::GetChallengeRankScore(int stage, int usedStep) {
    return std::clamp(stage, 0, LAST_STAGE_THAT_COUNTS) * POINTS_OF_A_STAGE + MOST_MOVES -
           std::min<int64_t>(MOST_MOVES, usedStep);
}

VRankHelper::ChallengeResult VRankHelper::ParseChallengeRankScore(int64_t score) {
    return {static_cast<int>(score / POINTS_OF_A_STAGE), static_cast<int>(MOST_MOVES - score % POINTS_OF_A_STAGE)};
}

int64_t VRankHelper::GetOwnScore(RankType type) {
    Ref<VUserData> player = VUserData::Current();
    if (type == RankType::Level) return player->GetLevel();
    if (type == RankType::Beauty) return player->ownedHouses->FurnitureOwnedCount();
    return GetChallengeRankScore(VChallengeHelper::GetCurrentStageId(), player->challengeData->stepUsed);
}

// ---- the table of rewards ----

int VRankHelper::GetMaxRankRegion() {
    int last = 0;
    for (const Region& region : VTableManager::GetRankings().entries)
        if (region->RankShow >= 1) last = std::max(last, region->RightRankRegion);
    return last;
}

int VRankHelper::GetLastRankRegion() {
    const auto& regions = VTableManager::GetRankings().entries;
    return regions.Count() == 0 ? 0 : regions[regions.Count() - 1]->RightRankRegion;
}

List<VRankHelper::Reward> VRankHelper::GetRewards(RankType type, Region region) {
    const auto& items = type == RankType::Beauty  ? region->LuxuryItem
                        : type == RankType::Level ? region->LevelItem
                                                  : region->ChStageItem;
    const auto& counts = type == RankType::Beauty  ? region->LuxuryNum
                         : type == RankType::Level ? region->LevelNum
                                                   : region->ChStageNum;
    List<Reward> rewards;
    for (size_t i = 0; i < items.size(); ++i)
        if (items[i] > 0) rewards.push_back({items[i], counts[i]});
    return rewards;
}

// ---- the player's own row ----

int64_t VRankHelper::AppendSelf(RankType type, UIRankData::Rows& rows) {
    constexpr int64_t notThere = -1;
    Ref<VUserData> player = VUserData::Current();
    const bool isChallenge = type == RankType::Challenge;
    if (isChallenge && player->challengeData->state != VPeriodState::OPEN) {
        const int64_t shown = GetMaxRankRegion();
        std::erase_if(rows, [shown](const auto& row) { return shown > 0 && row->rank >= shown; });
        return notThere;
    }
    auto own = Shared<UIRankItemData>::Make(player->GetUserId(), GetOwnScore(type), RANK_OF_NOBODY);
    own->outRank = true;
    if (isChallenge) own->stepLeft = player->challengeData->stepLeft;
    rows.push_back(own);
    return RANK_OF_NOBODY;
}
