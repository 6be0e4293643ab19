#include "game/level/modes/VEraseMasterLogic.h"

#include "game/level/modes/LevelFade.h"
#include "game/level/modes/LevelResults.h"
#include "game/level/modes/LevelStart.h"
#include "game/level/modes/MasterLevels.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"

LOGIC(VMatch3::VEraseMasterLogic, 200);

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
    MasterLevels::Start(mainLevelFileName, levelId, usedItems, eraseMapDatas, VGameMode::MASTER, "master");
    return true;
}

void VEraseMasterLogic::On(GameEvents::EraseGameFinish& e) {
    if (e.runtime->gameMode != VGameMode::MASTER) return;
    if (TakeResult(e))
        GameSuccess(e.runtime);
    else
        MasterLevels::GameFail(e.runtime, e.option);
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
    MasterLevels::BookWin(runtime, PayForMasterLevel(*runtime));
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
    ReportWinBesideMainLevels(play, play.festivalCurrencyPaid);
    ReportBoosters(runtime);
}

void VEraseMasterLogic::On(GameEvents::EraseEndLevel& e) {
    if (e.Mode == VGameMode::MASTER) LevelFade::LeaveLost();
}
}  // namespace VMatch3
