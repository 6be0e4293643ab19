// A main level is won or lost.
#include "game/ads/VAdLogic.h"
#include "game/level/BoosterRules.h"
#include "game/level/dialogs/VM3BoosterRecommendDialog.h"
#include "game/level/modes/LevelFade.h"
#include "game/level/modes/LevelResults.h"
#include "game/level/modes/VEraseGameLogic.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Geometry.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

namespace VMatch3 {
using namespace LevelResults;

static bool IsMainLevel(const VEraseRuntimeData& play) { return play.gameMode == VGameMode::NORMAL && !play.isEditor; }

void VEraseGameLogic::On(GameEvents::EraseGameFinish& e) {
    if (!IsMainLevel(*e.runtime)) return;
    if (TakeResult(e))
        GameSuccess(e.runtime);
    else
        GameFail(e.runtime, e.option);
}

// ---- won ----
static Awards PayForLevel(VEraseRuntimeData& play) {
    auto level = VTableManager::GetM3LevelByID(play.levelId);
    Awards awards{.coins = LevelCoins(play), .bonusCoins = BonusCoins(play)};
    PayCoins(play, awards.coins, "level");
    if (level) awards.gems = PayGems(play, level->GemReward, level->HardLevel);  // else new tables have taken it back
    awards.festivalCurrency = PayFestivalCurrency(play, FestivalMultiplier(play));
    return awards;
}

void VEraseGameLogic::On(GameEvents::EraseLevelWon& e) {
    if (!IsMainLevel(*e.runtime)) return;
    const Shared<VEraseRuntimeData> runtime = e.runtime;
    VEraseRuntimeData& play = *runtime;
    auto player = VUserData::Current();
    play.attempts = player->m3UserData->GetPlayCount(play.levelId);

    BookMainLineWin(play);
    player->m3UserData->statisticsInfo.LevelSuccess(VGameMode::NORMAL);
    CountWin(play);
    UpdateUserAbility(play);
    player->m3UserData->LevelFinish(play.levelId);
    if (auto intro = VGameTableTools::GetLevelIntro(play.levelId, true);
        intro && !GameUtils::IsConfigStringNull(intro->Type))
        player->SetLevelIntroTypePassed(intro->Type);
    Send(GameEvents::FinishM3Level::Create(play.levelId));

    FeedPiggyBank(PayForLevel(play).coins, GetTableLvRewardBasicCoin(play.levelId));
    PayLostLevelBonus(play);
    VEraseStepHelper::OnProcessGameSuccess(runtime);
    GrantPalaceKey();
}

// All is granted before the first dialog: the player may quit the game at any of them.
void VEraseGameLogic::GameSuccess(const Shared<VEraseRuntimeData>& runtime) {
    VEraseRuntimeData& play = *runtime;
    BeginResult(play);
    // What he has spent since the last goal counts for no other level.
    VUserData::Current()->m3UserData->statisticsInfo.LevelSuccess(VGameMode::NORMAL);
    const Awards awards = PayForLevel(play);
    VEraseStepHelper::OnProcessBonus(runtime);
    FeedPiggyBankInAll(awards.coins, GetTableLvRewardBasicCoin(play.levelId), loose([=] {
        ShowLevelComplete(runtime, awards.coins, loose([=] { LevelFade::LeaveWon(runtime); }));
    }));
    SendDebugCounts(0);
    ReportWin(play, awards);
    ReportBoosters(runtime);
}

int VEraseGameLogic::GetTableLvRewardBasicCoin(int level) {
    for (; level >= 1; --level)
        if (auto row = VTableManager::GetM3LevelByID(level); row && row->RewardBasicCoin > 0)
            return row->RewardBasicCoin;
    return 0;
}

// ---- lost ----
void VEraseGameLogic::GameFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option) {
    VEraseRuntimeData& play = *runtime;
    VM3UserData& record = *VUserData::Current()->m3UserData;
    BeginLoss(play);
    play.RecordFailOfMostMoves();
    if (play.extraMapData->isEnergyUnlimited && Any(option & VEraseExitOption::MANUALLY_EXIT))
        record.IncreaseNoProtectFail(play.levelId);  // or free tries would buy an easier level
    record.ClearComboWin();
    VEraseStepHelper::OnProcessGameFail(runtime, option);
    SendDebugCounts(record.GetPlayCount(play.levelId));
    ReportLoss(play, option);
    ReportBoosters(runtime);
    Delay(0.05, [this, levelId = play.levelId] { OfferRestart(levelId); });
}

void VEraseGameLogic::OfferRestart(int levelId) {
    auto afterOffer = own([this, levelId](Ref<VGameDialogBase> package) {
        if (package)
            Listen(package->ClosedBeginEvent, [this, levelId] { RestartSoon(levelId); });
        else
            Send(GameEvents::VGA_ShowInterstitial::Create(
                VAdLogic::INTERSTITIAL_SLOT_LEVEL_FAILED,
                IfStillThere(own([=, this] { RecommendAndRestart(levelId); }))));
    });
    Send(GameEvents::BeginnerPackageTryRecommmend::Create("fail", afterOffer));
}

void VEraseGameLogic::RecommendAndRestart(int levelId) {
    const std::string booster = BoosterRules::CheckRecommendBooster(levelId);
    if (booster.empty()) return RestartSoon(levelId);
    VUIManager::PushDialog<VM3BoosterRecommendDialog>("Game_Booster_Recommend_Dialog")
        ->Init(booster, own([=, this](const std::string& chosen) { RestartSoon(levelId, chosen); }));
    BoosterRules::RecodeRecommendBooster(levelId);
}

void VEraseGameLogic::RestartSoon(int levelId, const std::string& boosterId) {
    Delay(0.2, IfStillThere(loose([=] { ShowRestart(VGameMode::NORMAL, levelId, boosterId); })));
}

// ---- how good the player is ----
// The limits are 0.25, 0.45 and 0.9. The little more lets a rate through that is exactly one of them.
auto VEraseGameLogic::GetPerformence(const VTableM3Level::Entry& level, int attempts) -> M3Performence {
    const float passRate = level.StandardPassRate, tries = static_cast<float>(attempts);
    if (attempts > level.ConstantFailTimes + 2) return M3Performence::TERRIBLE;
    if (attempts > level.ConstantFailTimes) return M3Performence::BAD;
    if (tries > std::ceil(1.1f / passRate)) return M3Performence::SOSO;
    if (passRate <= 0.250001f && std::floor(0.250001f / passRate) >= tries) return M3Performence::EXCELLENT;
    if (passRate <= 0.450001f && std::floor(0.90001f / passRate) > tries) return M3Performence::GOOD;
    return M3Performence::NORMAL;
}

float VEraseGameLogic::GetAbilityDt(M3Performence performance, const VTableM3Level::Entry& level, int attempts) {
    const float expected = 1 / level.StandardPassRate;
    const float ahead = (expected - static_cast<float>(attempts)) / expected;
    switch (performance) {
        case M3Performence::EXCELLENT: return ahead >= 0.95f ? 0.25f : ahead * 0.25f;
        case M3Performence::GOOD: return ahead * 0.25f;
        case M3Performence::SOSO:
        case M3Performence::BAD: return std::max(-0.5f, ahead * 0.3f);
        case M3Performence::TERRIBLE: return std::max(-0.5f, ahead * 0.4f);
        default: return 0;
    }
}

static float ToFiveDecimals(double value) { return static_cast<float>(std::round(value * 1e5) / 1e5); }

void VEraseGameLogic::UpdateUserAbility(const VEraseRuntimeData& runtime) {
    auto level = VTableManager::GetM3LevelByID(runtime.levelId);
    if (runtime.goal.IsCoinGoal || runtime.levelId < VGameRuntime::GameConfig()->M3DifficultyOpenLevel || !level)
        return;
    if (GameUtils::FloatEqual(level->StandardPassRate, 0))
        return DEBUG_INFO("ability", "pass rate is 0, no need to update!");

    VM3UserData& record = *VUserData::Current()->m3UserData;
    const int attempts = record.GetPlayCount(runtime.levelId);
    const M3Performence performance = GetPerformence(*level, attempts);
    const float before = record.GetAbility();
    const float after = ToFiveDecimals(std::clamp<double>(before + GetAbilityDt(performance, *level, attempts), 0, 3));
    record.SetAbility(after);
    DEBUG_INFO("ability", Format("PlayCount: {0} Performence: {1}({2}) Ability: {3}->{4}", attempts, performance,
                                 static_cast<int>(performance), before, after));
    const int difficulty = runtime.extraMapData ? runtime.extraMapData->difficulty : 0;
    Send(BiEvents::VGB_SendM3DifficultyBi::Create(difficulty, attempts, ToFiveDecimals(after - before), after));
}
}  // namespace VMatch3
