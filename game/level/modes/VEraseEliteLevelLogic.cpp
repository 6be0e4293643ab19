#include "game/level/modes/VEraseEliteLevelLogic.h"

#include "game/activities/VActivityHelper.h"
#include "game/level/VEraseManager.h"
#include "game/level/modes/LevelFade.h"
#include "game/level/modes/LevelResults.h"
#include "game/level/modes/LevelStart.h"
#include "game/level/modes/MasterLevels.h"
#include "game/match3/game/M3LevelTableEntryExtension.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VEliteLevelHelper.h"
#include "game/tournament/VEliteTournamentHelper.h"

using namespace VMatch3;
using namespace VMatch3::LevelResults;

LOGIC(VEraseEliteLevelLogic, 970);

void VEraseEliteLevelLogic::OnPrepareLevel(const GameEvents::ErasePrepareLevel& e) {
    if (!VEliteLevelHelper::PrepareLevel(e.LevelId)) return GameUtils::Prompt("TID_CODE_LEVEL_COMING_SOON_TIPS");
    VBaseEraseLevelLogic::OnPrepareLevel(e);
}

void VEraseEliteLevelLogic::SetMatch3Background(int levelId) {
    VEliteTourData& tour = *VEliteTournamentHelper::EventData();
    if (!VEliteLevelHelper::PrepareLevel(levelId)) return;
    if (auto page = VGameTableTools::LoadOneMap(tour.CurrentLevelData.LevelFile))
        VEraseManager::SetMatchBackground(*page, tour.Level + 1, GameMode(), false);
}

bool VEraseEliteLevelLogic::PlayGame(const std::string& mainLevelFileName, int levelId,
                                     const List<ReplaceBooster>& usedItems, const Play::Pages& eraseMapDatas) {
    if (!_runningEventsWhenStart) _runningEventsWhenStart = VActivityHelper::CurrentActivities(false);
    if (!LevelStart::HasEnergy()) return false;
    MasterLevels::Start(mainLevelFileName, levelId, usedItems, eraseMapDatas, GameMode(), GetPlayTypeSlot());
    return true;
}

// ---- the result ----
void VEraseEliteLevelLogic::BookWin(const Shared<Play>& runtime) {
    MasterLevels::BookWin(runtime, CalculateAndSendReward(*runtime).coins);
    PayFestivalCurrency(*runtime, FestivalMultiplier(*runtime));
    VEliteTourData& tour = *VEliteTournamentHelper::EventData();
    Send(VEliteTourEvent::AddRankScore::Create(tour.CurrentLevelData.GetLevelScore(), runtime->UUID));
    tour.FinishLevel();
}

void VEraseEliteLevelLogic::GameSuccess(const Shared<Play>& runtime) {
    Play& play = *runtime;
    BeginResult(play);
    const Reward reward = CalculateAndSendReward(play);
    const int festivalCurrency = PayFestivalCurrency(play, FestivalMultiplier(play));
    MasterLevels::ShowWin(runtime, reward.coins, own([=, this] { OnLevelComplete(runtime); }));
    ReportBoosters(runtime);
    ReportWinBesideMainLevels(play, festivalCurrency);
}

auto VEraseEliteLevelLogic::CalculateAndSendReward(Play& runtime) -> Reward {
    const auto& level = VEliteTournamentHelper::EventData()->CurrentLevelData;
    Reward reward;
    if (runtime.extraMapData->IsMasterAddCoin) {
        const int percentMore = M3LevelTableEntryExtension::ExtraOf(level.HardLevel).coinPercent;
        reward.bonusCoins = BonusCoins(runtime);
        // The tournament pays the exact percentage, where other levels round it to a whole multiple.
        reward.coins =
            ToInt((static_cast<float>(percentMore) / 100 + 1) * static_cast<float>(CoinsBeforeHardness(runtime)));
        PayCoins(runtime, reward.coins, "master_tournament");
    }
    reward.gems = PayGems(runtime, level.RewardBasicGem, level.HardLevel);
    return reward;
}

void VEraseEliteLevelLogic::GameFail(const Shared<Play>& runtime, VEraseExitOption option) {
    MasterLevels::GameFail(runtime, option);
}

// ---- after it ----
bool VEraseEliteLevelLogic::HaveNewEventToOpen() const {
    for (int id : VActivityHelper::CurrentActivities(false)) {
        if (_runningEventsWhenStart && _runningEventsWhenStart->Contains(id)) continue;
        Log::Info("[VEraseEliteLevelLogic] HaveNewEventToOpen: evt:{0}", id);
        return true;
    }
    return false;
}

// The ranking comes in place of the level, and the home when the player is done with that.
static void LeaveForRanking(const Callback<>& startMusic, const Callback<>& whenHome) {
    Callback<Callback<>> back = loose([whenHome](Callback<> closeRanking) {
        auto covered = [closeRanking](Callback<> uncover) {
            closeRanking();
            LevelFade::ShowHome();
            uncover();
        };
        LevelFade::Cover(loose(covered), whenHome);
    });
    auto arrive = [startMusic, back](Callback<> uncover) {
        startMusic();
        Send(VEliteTourEvent::ShowEliteRankDialog::Create(back));
        uncover();
    };
    LevelFade::Leave(loose(arrive), {});
}

void VEraseEliteLevelLogic::OnLevelComplete(const Shared<Play>& runtime) {
    if (!HaveNewEventToOpen())
        return LeaveForRanking([] { LevelFade::PauseMusic(false); },
                               loose([runtime] { LevelFade::TryToFlyPalaceKey(*runtime); }));
    VBaseEraseLevelLogic::OnLevelComplete(runtime);
    _runningEventsWhenStart.reset();
}

void VEraseEliteLevelLogic::OnEndLevel(const GameEvents::EraseEndLevel& e) {
    if (!HaveNewEventToOpen())
        return LeaveForRanking([] { Send<GameEvents::PlayHomeMusic>(); }, LevelFade::PopUps(VPopCondition::m3_fail));
    VBaseEraseLevelLogic::OnEndLevel(e);
    _runningEventsWhenStart.reset();
}
