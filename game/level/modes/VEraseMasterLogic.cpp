#include "game/level/modes/VEraseMasterLogic.h"

#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/level/modes/LevelFade.h"
#include "game/level/modes/LevelResults.h"
#include "game/level/modes/LevelStart.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/tournament/VEliteTournamentHelper.h"

TYPE_NAME(VMatch3::VEraseMasterLogic, "VMatch3::VEraseMasterLogic");

namespace VMatch3 {
using namespace LevelResults;

void VEraseMasterLogic::On(GameEvents::MaterPrepare& e) {
    LevelStart::WhenThereIsEnergy(loose([levelId = e.levelId] {
        Send<GameEvents::EraseCheckBoosterUnlock>();
        LevelStart::ShowPregameDialog(VGameMode::MASTER, levelId);
    }));
}

void VEraseMasterLogic::On(GameEvents::ErasePlayMaster& e) {
    LevelFade::Enter(e.eraseMapDatas, e.endLastGame,
                     own([this, e] { return PlayGame(e.mainLevelFileName, e.levelId, e.usedItems, e.eraseMapDatas); }));
}

bool VEraseMasterLogic::PlayGame(const std::string& mainLevelFileName, int levelId,
                                 const List<ReplaceBooster>& usedItems, const VEraseRuntimeData::Pages& eraseMapDatas) {
    if (!LevelStart::HasEnergy()) return false;
    _isEnergyUnlimited = !LevelStart::TakeEnergy();
    MasterLevels::Start(mainLevelFileName, levelId, usedItems, eraseMapDatas, VGameMode::MASTER, "master");
    return true;
}

void VEraseMasterLogic::On(GameEvents::EraseGameFinish& e) {
    const Shared<VEraseRuntimeData> runtime = e.runtime;
    if (runtime->gameMode != VGameMode::MASTER) return;
    LevelFade::PauseMusic(true);
    VUserData::Current()->energyData->ClearTempEnergy();
    if (!e.success) return MasterLevels::GameFail(runtime, e.option);
    Send(GameEvents::PrepareGameSuccess::Create(runtime));
    GameSuccess(runtime);
}

static int PayForMasterLevel(VEraseRuntimeData& play) {
    const int coins = play.extraMapData->IsMasterAddCoin ? LevelCoins(play) : 0;
    PayCoins(play, coins, "master_level");
    PayFestivalCurrency(play, FestivalMultiplier(play));
    return coins;
}

void VEraseMasterLogic::On(GameEvents::EraseLevelWon& e) {
    if (e.runtime->gameMode != VGameMode::MASTER) return;
    const Shared<VEraseRuntimeData> runtime = e.runtime;
    MasterLevels::BookWin(runtime, PayForMasterLevel(*runtime), !_isEnergyUnlimited);
    VM3UserData& record = *VUserData::Current()->m3UserData;
    record.IncreateMasterPassed();
    record.SetMasterFailedLevel(0);
    record.PassMasterLevel(runtime->levelId);
    PayLostLevelBonus(*runtime);
}

void VEraseMasterLogic::GameSuccess(const Shared<VEraseRuntimeData>& runtime) {
    VEraseRuntimeData& play = *runtime;
    BeginResult(play);
    const int coins = PayForMasterLevel(play);
    MasterLevels::ShowWin(runtime, coins, loose([runtime] { LevelFade::LeaveWon(runtime); }));
    ReportWin(play, {.gems = VLostLevelHelp::GetUnSafeLvBonusGem(), .festivalCurrency = play.festivalCurrencyPaid});
    ReportBoosters(runtime);
}

void VEraseMasterLogic::On(GameEvents::EraseEndLevel& e) {
    if (e.Mode == VGameMode::MASTER) LevelFade::LeaveLost();
}

// ---- with the elite levels ----
void MasterLevels::Start(const std::string& fileName, int levelId, const List<ReplaceBooster>& usedItems,
                         const VEraseRuntimeData::Pages& pages, VGameMode mode, const std::string& playType) {
    VM3UserData& record = *VUserData::Current()->m3UserData;
    CountQuest(VDailyTaskType::ChanllengeNLevels, 1);
    record.StartLevel(levelId);

    auto settings = LevelStart::NewSettings(pages.back());
    settings->mainLevelFileName = fileName;
    settings->playType = playType;
    LevelStart::AddTimedEvents(*settings);
    if (mode == VGameMode::MASTER) LevelStart::AddUnlimitedSteps(*settings, levelId);
    settings->IsMasterAddCoin = !LevelStart::AskCoinsForFurniture().suffice;
    record.IncreaseLevelFail(levelId);
    LevelStart::LaunchMainLine(levelId, pages, settings, usedItems, mode);
}

static int BasicCoins() {
    auto mainLevel = VTableManager::GetM3LevelByID(VUserData::Current()->GetLevel());
    return mainLevel ? mainLevel->RewardBasicCoin : 0;
}

void MasterLevels::BookWin(const Shared<VEraseRuntimeData>& runtime, int coins, bool energyWasTaken) {
    runtime->attempts = VUserData::Current()->m3UserData->GetPlayCount(runtime->levelId);
    BookMainLineWin(*runtime);
    CountWin(energyWasTaken);
    VEraseStepHelper::OnProcessGameSuccess(runtime);
    GrantPalaceKey();
    FeedPiggyBank(coins > 0 ? coins : BasicCoins(), BasicCoins());
}

void MasterLevels::ShowWin(const Shared<VEraseRuntimeData>& runtime, int coins, const Callback<>& whenClosed) {
    VEraseStepHelper::OnProcessBonus(runtime);
    SendDebugCounts(0);
    const int basicCoins = BasicCoins();
    FeedPiggyBankInAll(coins > 0 ? coins : basicCoins, basicCoins,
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
        if (isOver) return Send(GameEvents::EraseEndLevel::Create(mode, {}, {}));
        ShowRestart(mode, levelId);
    }));
}
}  // namespace VMatch3
