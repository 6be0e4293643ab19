#include "game/level/modes/MasterLevels.h"

#include "game/level/modes/LevelResults.h"
#include "game/level/modes/LevelStart.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/tournament/VEliteTournamentHelper.h"

namespace VMatch3 {
using namespace LevelResults;

void MasterLevels::Start(const std::string& fileName, int levelId, const List<ReplaceBooster>& usedItems,
                         const VEraseRuntimeData::Pages& pages, VGameMode mode, const std::string& playType) {
    VM3UserData& record = *VUserData::Current()->m3UserData;
    CountQuest(VDailyTaskType::ChanllengeNLevels);
    record.StartLevel(levelId);

    auto settings = LevelStart::NewSettings(pages.back());
    LevelStart::TakeEnergy(*settings);
    settings->mainLevelFileName = fileName;
    settings->playType = playType;
    LevelStart::AddTimedEvents(*settings);
    if (mode == VGameMode::MASTER) LevelStart::AddUnlimitedSteps(*settings, levelId);
    settings->IsMasterAddCoin = !LevelStart::AskCoinsForFurniture().suffice;
    record.IncreaseLevelFail(levelId);  // until it is won
    LevelStart::LaunchMainLine(levelId, pages, settings, usedItems, mode);
}

static int BasicCoins() {
    auto mainLevel = VTableManager::GetM3LevelByID(VUserData::Current()->GetLevel());
    return mainLevel ? mainLevel->RewardBasicCoin : 0;
}

// The piggy bank also saves when the player has all the coins that he needs, and the level pays none.
static int CoinsForBank(int coins) { return coins > 0 ? coins : BasicCoins(); }

void MasterLevels::BookWin(const Shared<VEraseRuntimeData>& runtime, int coins) {
    runtime->attempts = VUserData::Current()->m3UserData->GetPlayCount(runtime->levelId);
    BookMainLineWin(*runtime);
    CountWin(*runtime);
    VEraseStepHelper::OnProcessGameSuccess(runtime);
    GrantPalaceKey();
    FeedPiggyBank(CoinsForBank(coins), BasicCoins());
}

void MasterLevels::ShowWin(const Shared<VEraseRuntimeData>& runtime, int coins, const Callback<>& whenClosed) {
    VEraseStepHelper::OnProcessBonus(runtime);
    SendDebugCounts(0);
    FeedPiggyBankInAll(CoinsForBank(coins), BasicCoins(),
                       loose([=] { ShowLevelComplete(runtime, coins, whenClosed); }));
}

void MasterLevels::GameFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option) {
    BeginLoss(*runtime);
    VUserData::Current()->m3UserData->ClearComboWin();
    VEraseStepHelper::OnProcessGameFail(runtime, option);
    ReportLoss(*runtime, option);
    ReportBoosters(runtime);
    AfterFailureAdvert(loose([mode = runtime->gameMode, levelId = runtime->levelId] {
        const bool isOver = mode == VGameMode::ELITE && !VEliteTournamentHelper::IsEventRunning();
        if (isOver) return Send(GameEvents::EraseEndLevel::Create(mode));
        ShowRestart(mode, levelId);
    }));
}
}  // namespace VMatch3
