#include "game/level/dialogs/VM3GameTargetDisplayDialog.h"

#include "game/level/VEraseManager.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMatch3::VM3GameTargetDisplayDialog, "Game_Target_Display_Dialog");

namespace VMatch3 {
using namespace LevelDialogs;

void VM3GameTargetDisplayDialog::Init(Shared<VEraseRuntimeData> eraseRuntimeData, bool isEditor, Callback<> callback) {
    _isEditor = isEditor;
    _callback = std::move(callback);
    const bool isCoinLevel = eraseRuntimeData->goal.IsCoinGoal;
    normalLevelRoot->SetActive(!isCoinLevel);
    coinLevelRoot->SetActive(isCoinLevel);
    gemIcon->SetActive(isCoinLevel);
    if (isCoinLevel)
        InitCoinLevel(eraseRuntimeData->levelId);
    else
        InitNormalLevel(*eraseRuntimeData);
    PlayOpenAnimation();
}

void VM3GameTargetDisplayDialog::InitCoinLevel(int levelId) {
    auto config = VGameRuntime::GameConfig();
    _autoContinue = levelId < config->M3CoinLevelMultiplyStart;
    Translate(coinDescText, _autoContinue ? "TID_UI_MULTIPLY_COINS_DESC" : "TID_UI_MULTIPLY_COINS_DESC_2");
    for (const Node& button : btnX) button->SetActive(!_autoContinue);
    for (int i = 0; i < gemText.Count(); ++i) Write(gemText[i], config->GetM3CoinLevelMultiplyGemByIndex(i));
    _portraitAnimation = coinAnimation;
}

void VM3GameTargetDisplayDialog::InitNormalLevel(const VEraseRuntimeData& play) {
    auto slots = ShowTargets(targets, play.goal.targets, play.goal.swapSepcialTarget);
    for (int i = 0; i < slots.Count(); ++i) slots[i].ShowMissing(play.goal.targets[i].totalNeed);
    _autoContinue = true;
    _portraitAnimation = targetAnimation;
}

void VM3GameTargetDisplayDialog::PlayOpenAnimation() {
    if (!_portraitAnimation) return;
    _portraitAnimation->speed = 1 / VEraseManager::timeScale;
    _portraitAnimation->Play("open", false, loose([portrait = _portraitAnimation] {
        if (portrait) portrait->Play("idle", true);
    }));
}

void VM3GameTargetDisplayDialog::OnLoseTop() {
    VGameDialogBase::OnLoseTop();
    ShowIf(_portraitAnimation, false);
}

void VM3GameTargetDisplayDialog::OnBecomeTop(bool fromPush) {
    VGameDialogBase::OnBecomeTop(fromPush);
    ShowIf(_portraitAnimation, true);
}

void VM3GameTargetDisplayDialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    if (_autoContinue) OnClose();
}

void VM3GameTargetDisplayDialog::OnClose() {
    if (std::exchange(_isLeaving, true)) return;
    if (_portraitAnimation) _portraitAnimation->Play("close");
    PlayAnimation("UI_Target_disappear", [this] { VUIManager::PopDialog(this, std::exchange(_callback, nullptr)); },
                  true);
}

void VM3GameTargetDisplayDialog::Buy(int index, const char* slot) {
    if (_isLeaving) return;
    if (_isEditor) return OnClickX1();
    auto config = VGameRuntime::GameConfig();
    Callback<bool> paid = own([this, multiply = config->GetM3CoinLevelMultiplyRatioByIndex(index)](bool success) {
        if (!success) return;
        PlaySound("ui_gem");
        Choose(multiply);
    });
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, config->GetM3CoinLevelMultiplyGemByIndex(index), paid,
                                                  slot));
}

void VM3GameTargetDisplayDialog::Choose(int multiply) {
    if (_isLeaving) return;
    Send(GameEvents::GoldMultiply::Create(multiply));
    OnClose();
}
}  // namespace VMatch3
