#include "game/activities/streak/VConstantWinPalaceStepComHandler.h"

#include "game/activities/streak/VConstantWinPalaceHelper.h"
#include "game/level/dialogs/reprompt/StakePanel.h"
#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VConstantWinPalaceStartComp, "VConstantWinPalaceStartComp");
TYPE_NAME(VConstantWinPalaceCompleteComp, "VConstantWinPalaceCompleteComp");

using PalaceStreak = VConstantWinPalaceHelper;
using Markers = PalaceStreakMarkers;
using Handler = VConstantWinPalaceStepComHandler;

// ---- the markers ----
void Markers::Init(Ref<VGameDialogBase>, Shared<VMatch3::VEraseRuntimeData>) {
    RefreshConstantWinNode(PalaceStreak::EventData()->LastWinCount());
    if (!TxtTime) return;
    UpdateCountdown();
    Repeat(1, [this] { UpdateCountdown(); });
}

void Markers::UpdateCountdown() {
    const int seconds = PalaceStreak::GetCountDown();
    TxtTime->text = GameUtils::DurationToHMSOrDayUnified(std::max(0, seconds));
    if (seconds <= 0) OnTimeIsUp();
}

void Markers::RefreshConstantWinNode(int wins) {
    const auto rows = PalaceStreak::EventData()->GetConstantWinEntries();
    NoConstantWinGo->SetActive(wins < 1);
    for (int i = 0; i < ConstantWinGo.Count(); ++i)
        ConstantWinGo[i]->SetActive(rows.Has(i) && PalaceStreak::EventData()->IsCurrent(rows[i], wins));
}

void Markers::ShowChange() {
    VConstantWinPalaceData& streak = *PalaceStreak::EventData();
    const int most = streak.GetMaxConstantWinCount();
    const int before = std::min(streak.LastWinCount(), most), now = std::min(streak.ConstantWinCount(), most);
    if (streak.LastWinCount() != streak.ConstantWinCount()) streak.MarkAnimationPlayed();
    if (before == now) return;
    PlayAnimation(now < before ? "palace_constant_win_down" : "palace_constant_win_up",
                  [this, now] { RefreshConstantWinNode(now); });
}

void Markers::Appear(const std::string& clip) {
    if (!std::exchange(_hasAppeared, true)) PlayAnimation(clip, [this] { ShowChange(); });
}

// ---- where they stand ----
Ref<VMatch3::IEraseStepComponent> Handler::TryLoadComponent(VMatch3::VEraseStep step, Ref<VGameDialogBase> dialog,
                                                            Shared<VMatch3::VEraseRuntimeData>) {
    using VMatch3::VEraseStep, VMatch3::VEraseStepHelper;
    if (!PalaceStreak::IsEventRunning()) return nullptr;
    auto load = [&](const char* name) {
        return VEraseStepHelper::LoadComponentTemplate(PalaceStreak::TemplatePath(name),
                                                       dialog->object->FindBelow("event_palace_constant_win"), "");
    };
    if (step == VEraseStep::GameStart) return load("game_start_palace_constant_win");
    return step == VEraseStep::GameComplete ? load("game_complete_palace_constant_win") : nullptr;
}

// ---- what becomes of the streak ----
std::string Handler::ActivityTag() const { return PalaceStreak::ActivityTag; }

void Handler::OnProcessPlayGame(int, VMatch3::VEraseMapExtraData& settings) {
    if (!PalaceStreak::IsEventRunning()) return;
    PalaceStreak::EventData()->SaveLastFailed();
    settings.constantWinEntry = PalaceStreak::EventData()->GetConstantWinEntry();
}

void Handler::OnPlayCancelled() { PalaceStreak::EventData()->ForgetLastFailed(); }

std::optional<VMatch3::LevelStake> Handler::AtStake(const VMatch3::VEraseRuntimeData&) const {
    const bool isAtStake = PalaceStreak::IsEventRunning() && PalaceStreak::EventData()->ConstantWinCount() > 0;
    return isAtStake ? std::optional(VMatch3::LevelStake()) : std::nullopt;
}

void Handler::OnProcessGameSuccess(Shared<VMatch3::VEraseRuntimeData>) {
    if (PalaceStreak::IsEventRunning()) PalaceStreak::ProcessGameSuccess();
}

void Handler::OnProcessGameFail(Shared<VMatch3::VEraseRuntimeData>, VMatch3::VEraseExitOption) {
    if (PalaceStreak::IsEventRunning()) PalaceStreak::ProcessGameFail();
}

// In the second confirmation: the step that the player has reached.
class VM3GameContinueRepromptBinderConstantWinPalace : public StakePanel {
    NODES(SceneObject, ConstantWinGos);  // by tier

    void Init(Ref<VGameDialogBase>, Shared<VMatch3::VEraseRuntimeData>) override {
        const int wins = PalaceStreak::EventData()->ConstantWinCount();
        if (wins < 1) return;
        for (int tier = 0; tier < ConstantWinGos.Count(); ++tier)
            ConstantWinGos[tier]->SetActive(tier == PalaceStreak::GetConstantWinLevel(wins));
    }
};
TYPE_NAME(VM3GameContinueRepromptBinderConstantWinPalace, "VM3GameContinueRepromptBinderConstantWinPalace");

static const VMatch3::LevelGuest<VConstantWinPalaceStepComHandler> palaceGuest(1);
