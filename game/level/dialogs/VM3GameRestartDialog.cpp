#include "game/level/dialogs/VM3GameRestartDialog.h"

#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VM3ConstantWinBaseContainer.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/level/PlayRules.h"
#include "game/level/modes/LevelStart.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VM3GameRestartDialog, "Game_Lose_Restart_Dialog");

bool VM3GameRestartDialog::IsEnergyEnough() { return VMatch3::LevelStart::HasEnergy(); }

void VM3GameRestartDialog::Init(VMatch3::VGameMode mode, int id, int index, const std::string& selectBoosterId) {
    VM3StartBaseDialog::Init(mode, id, index, selectBoosterId);
    ShowCoinsOrGoals();
    ForceSelectBooster(selectBoosterId);
    power->text = std::to_string(-VGameRuntime::GameConfig()->EnterLife);
    for (auto& part : {cost, costNote}) part->SetActive(!VUserData::Current()->energyData->hasUnlimitedEnergy());
    energyBar->SetActive(!IsEnergyEnough());
    videoRestart->SetActive(CanPlayWithVideo());
    if (!SetConstantContainer() || !VMatch3::IsMainLine(_mode)) return;
    const bool isReducing = VConstantWinHelper::IsReducing(VUserData::Current()->constantWinData->winType());
    if (isReducing)
        compContainer->InitUi(true);
    else
        compContainer->Init();
}

void VM3GameRestartDialog::Play() {
    if (_isLeaving) return;
    if (!IsEnergyEnough()) return Send(GameEvents::ShowEnergyDialog::Create({}));
    _isLeaving = true;
    ResetRecommendBoosterTime();
    StartLevel(GetUsedBoosters(), true);
}

void VM3GameRestartDialog::OnVideoPlay() {
    if (_isLeaving) return;
    if (!IsEnergyEnough()) return Send(GameEvents::ShowEnergyDialog::Create({}));
    StartAfterVideo(false);
}

void VM3GameRestartDialog::OnClose() {
    if (_isLeaving) return;
    VUIManager::PopDialog(this, loose([mode = _mode] {
        Send(GameEvents::EraseEndLevel::Create(mode));
        RoutineExtensions::DoDelay([] { Send(VUIEvents::SetGameEndCoverBg::Create(false)); }, 0.4);
    }));
    PlayDisappear();
}
