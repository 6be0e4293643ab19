#include "game/activities/extralevel/VMainExtraLevelDialog.h"

#include "engine/ui/CanvasGroup.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/runtime/WaitForTask.h"
#include "game/shop/VMainShopDialog.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainExtraLevelDialog, VMainExtraLevelDialog::TEMPLATE);

using Helper = VExtraLevelHelper;

void VMainExtraLevelDialog::Start() { TxtTime->Init(&Helper::GetCountDown); }

void VMainExtraLevelDialog::Init(int levelIndex) {
    _oldIndex = levelIndex;
    UpdateButtonBlockRaycast(true);
    UpdateDefaultUi(levelIndex);
    Listen(AppearEvent, [this, levelIndex] { Welcome(levelIndex); });
    Send<GameEvents::PlayHomeMusic>();
    Send(GameEvents::PauseMusic::Create(false, VWhereSwitchMusic::game));
}

// What he was not given yet comes first, else the help at his first visit.
void VMainExtraLevelDialog::Welcome(int levelIndex) {
    const List<int> chests = Helper::GetUnclaimedRewardChestIds(levelIndex);
    if (chests.empty()) {
        if (Preferences.GetInt(Helper::GetShowFirstHelpKey()) == 0) OnClickHelp();
        return UpdateButtonBlockRaycast(false);
    }
    Helper::ShowChestRewardDialog(chests, own([this, levelIndex] {
        if (gone()) return;
        UpdateDefaultUi(levelIndex);
        UpdateButtonBlockRaycast(false);
    }));
}

void VMainExtraLevelDialog::UpdateButtonBlockRaycast(bool protecting) {
    Log::Info("VExtraLevelLogic MainExtraLevelDialogFromInterrupting protecting:{0}", protecting);
    object->GetOrAdd<CanvasGroup>()->interactable = !protecting;
}

void VMainExtraLevelDialog::UpdateDefaultUi(int levelIndex) {
    rewardProgress->UpdateProgressUi(levelIndex);
    extraLevelPage->ShowPages(levelIndex);
    UpdateLevelNumUi(levelIndex);
}

void VMainExtraLevelDialog::UpdateLevelNumUi(int levelIndex) {
    VLocalizeLabel::SetText(levelText, "TID_CODE_LEVEL",
                            std::clamp(levelIndex + 1, 1, std::max(1, Helper::MaxLevelNum())));
}

// ---- after a level ----

Routine VMainExtraLevelDialog::PassLevel(int levelIndex, Callback<> next) {
    if (_oldIndex >= levelIndex) co_return next();
    UpdateButtonBlockRaycast(true);
    co_await extraLevelPage->Draw(levelIndex);
    co_await rewardProgress->MoveTo(levelIndex);
    co_await GiveChests(Helper::GetUnclaimedRewardChestIds(levelIndex));
    UpdateDefaultUi(levelIndex);
    if (Helper::IsEventClose()) co_return Helper::ShowTimeOutDialog();
    if (Helper::IsEventCompleted()) co_return Send(ExtraLevelEvents::ExtraLevelBackToMainRoom::Create({}));
    UpdateButtonBlockRaycast(false);
    next();
}

Routine VMainExtraLevelDialog::GiveChests(List<int> chestIds) {
    if (chestIds.empty()) co_return;
    co_await WaitForTask([&](const Callback<>& closed) { Helper::ShowChestRewardDialog(chestIds, closed); });
    rewardProgress->UpdateChest();
    co_await Seconds(2);  // until they have landed
}

// The picture is lost only when the run begins anew.
Routine VMainExtraLevelDialog::FailLevel(int levelIndex, Callback<> next) {
    if (Helper::IsEventClose()) {
        UpdateDefaultUi(levelIndex);
        co_return Helper::ShowTimeOutDialog();
    }
    if (levelIndex == 0 && _oldIndex > 0) {
        UpdateButtonBlockRaycast(true);
        Send(GameEvents::PlaySound::Create(drawLostAudioName));
        PlayAnimation(failAnimClip);
        co_await extraLevelPage->Fade();
        co_await rewardProgress->MoveTo(0);
    }
    UpdateButtonBlockRaycast(false);
    UpdateDefaultUi(levelIndex);
    if (Helper::IsEmptyEnergy()) co_return Helper::ShowEnergyDialog();
    next();
}

// ---- buttons ----

void VMainExtraLevelDialog::OnClickBackMain() {
    CloseDialog();
    Send(ExtraLevelEvents::ExtraLevelBackToMainRoom::Create({}));
}

void VMainExtraLevelDialog::OnClickHelp() {
    Helper::ShowHelpDialog();
    Preferences.SetInt(Helper::GetShowFirstHelpKey(), 1);
}

void VMainExtraLevelDialog::OnClickGem() { VMainShopDialog::ShowFromGemCounter(); }
