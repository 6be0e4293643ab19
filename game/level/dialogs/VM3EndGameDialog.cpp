#include "game/level/dialogs/VM3EndGameDialog.h"

#include "game/level/dialogs/DialogParts.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VM3EndGameDialog, "Game_End_Confirm_Dialog");
TYPE_NAME(VM3ExtraEndGameDialog, "Game_Extra_End_Confirm_Dialog");
using namespace LevelDialogs;
using namespace VMatch3;

void VM3EndGameDialog::Init(Shared<VEraseRuntimeData> runtime) {
    _runtime = std::move(runtime);
    InitReprompt(_runtime);
    UpdateTarget();
    ShowDifficulty();
    const int energy = -VGameRuntime::GameConfig()->EnterLife;
    Translate(_showMsg, "TID_UI_END_GAME_INFO", energy);
    Write(_energy, energy);
    const bool isFree = IsOnUnlimitedEnergy();
    ShowIf(_showMsg, !isFree);
    ShowIf(_showUnlimitedMsg, isFree);
}

void VM3EndGameDialog::UpdateTarget() {
    const VEraseGoal& goal = _runtime->goal;
    auto slots = ShowTargets(targets, goal.targets, goal.swapSepcialTarget);
    for (int i = 0; i < slots.Count(); ++i) {
        const bool isReached = goal.targets[i].isFinished();
        slots[i].reach->SetActive(isReached);
        ShowIf(slots[i].root->FindBelow("unReach"), !isReached);
    }
}

void VM3EndGameDialog::ShowDifficulty() {
    const std::optional<int> grade = GradeOf(*_runtime);
    const bool hasFrames = _runtime->gameMode == VGameMode::NORMAL || _runtime->gameMode == VGameMode::ELITE;
    for (auto& text : {_showMsg, _showUnlimitedMsg})  // also in a master level, whose frame is always the normal one
        if (text) text->color = ColorOf(grade.value_or(NORMAL_GRADE));
    if (!hasFrames) return;
    if (!grade) return Log::Error("Level {0} has no difficulty", _runtime->levelId);
    for (const Node& part : normalLevelGos) part->SetActive(grade == NORMAL_GRADE);
    for (const Node& part : hardLevelGos) part->SetActive(grade == HARD_GRADE);
    for (const Node& part : superHardLevelGos) part->SetActive(grade == SUPER_HARD_GRADE);
}

void VM3EndGameDialog::OnPlay() {
    VUIManager::PopDialog("Game_Settings_Dialog");
    OnClose();
}

void VM3EndGameDialog::OnEnd() {
    if (!ShowReprompt(_normalPromptRoot)) DoOnEnd();
}

void VM3EndGameDialog::DoOnEnd() {
    VUIManager::PopDialog(this, [] { Send(GameEvents::EraseExitManually::Create(VEraseExitOption::MANUALLY_EXIT)); });
    Send(VUIEvents::SetGameEndCoverBg::Create(true));
}

void VM3ExtraEndGameDialog::Init(Shared<VEraseRuntimeData> runtime) {
    _runtime = std::move(runtime);
    UpdateTarget();
    CloseTip->SetActive(false);
}

void VM3ExtraEndGameDialog::OnEnd() {
    if (std::exchange(closeClicked, true)) return DoOnEnd();
    CloseTip->SetActive(true);
}
