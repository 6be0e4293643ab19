#include "game/level/dialogs/VM3PregameDialog.h"

#include "game/activities/streak/VM3ConstantWinBaseContainer.h"
#include "game/level/BoosterRules.h"
#include "game/level/PlayRules.h"
#include "game/level/modes/LevelStart.h"
#include "game/playerdata/VUserData.h"

TYPE_NAME(VM3PregameDialog, "Game_Start_Dialog");
using namespace LevelDialogs;
using namespace VMatch3;

void VM3PregameDialog::Start() {
    Listen<ConstantWinProp::State>([this](auto&) {
        const bool isNew = !compContainer;
        if (SetConstantContainer() && isNew) compContainer->Init();
    });
}

void VM3PregameDialog::Init(VGameMode mode, int id, int index, const std::string& hintBoosterId) {
    VM3StartBaseDialog::Init(mode, id, index, hintBoosterId);
    ShowCoinsOrGoals();
    Translate(goldTitle, "TID_CODE_LEVEL", _levelId);
    InitRecommendBooster(hintBoosterId);
    if (SetConstantContainer()) compContainer->Init();
    videoStart->SetActive(CanPlayWithVideo());
}

void VM3PregameDialog::InitForDailyTask(int dailyTaskId) {
    if (_mode != VGameMode::NORMAL) return;
    VGameDialogBase::InitForDailyTask(dailyTaskId);
    const int level = VUserData::Current()->GetLevel();
    Init(VUserData::IsM3Finished() ? VGameMode::MASTER : VGameMode::NORMAL, level, 0,
         BoosterRules::CheckRecommendBooster(level));
}

void VM3PregameDialog::Play() {
    if (_isLeaving || !_clicks.Accepts()) return;
    PlayDisappear();
    Record();
    if (IsEnergyOut()) return LeaveForEnergy();
    ResetRecommendBoosterTime();
    PlayAnimation(closeAnimName, [this] { StartLevel(GetUsedBoosters(), false); });
}

void VM3PregameDialog::OnVideoPlay() {
    if (_isLeaving || !_clicks.Accepts()) return;
    Record();
    if (!IsEnergyOut()) return StartAfterVideo(true);
    PlayDisappear();
    LeaveForEnergy();
}

void VM3PregameDialog::OnClose() {
    if (_isLeaving) return;
    ClearRecord();
    PlayDisappear();
    CloseDialog();
}

bool VM3PregameDialog::IsEnergyOut() const { return IsMainLine(_mode) && !LevelStart::HasEnergy(); }

void VM3PregameDialog::LeaveForEnergy() {
    VUIManager::PopDialog(this, [] { Send(GameEvents::ShowEnergyDialog::Create({})); });
}

void VM3PregameDialog::Record() {
    if (!IsEnergyOut()) return ClearRecord();
    for (auto& item : boosterItemList)
        Preferences.SetInt(VM3BoosterItem::RecordKey(item->boosterId), item->IsSelected());
}

void VM3PregameDialog::ClearRecord() {
    for (auto& item : boosterItemList) Preferences.SetInt(VM3BoosterItem::RecordKey(item->boosterId), 0);
}
