#include "game/activities/streak/VConstantWinPalaceHelper.h"

#include "game/activities/streak/VGameConstantWinBaseDialog.h"

using PalaceStreak = VConstantWinPalaceHelper;

static void changeWins(int count) {
    VConstantWinPalaceData& streak = *PalaceStreak::EventData();
    const int before = streak.GetConstantWinLevel();
    streak.SetConstantWinCount(count);
    const int now = streak.GetConstantWinLevel();
    if (now != before)
        Send(BiEvents::VGB_ConstantWin::Create(now - before, now, streak.WinType(), std::to_string(streak.EventId())));
}

std::string PalaceStreak::TemplatePath(const std::string& name) {
    return BundleName().empty() ? "Widgets/" + name : Format("Event/{0}/Templates/{1}", BundleName(), name);
}

void PalaceStreak::ProcessGameSuccess() { changeWins(EventData()->ConstantWinCount() + 1); }

void PalaceStreak::ProcessGameFail() {
    const bool hadWins = EventData()->ConstantWinCount() > 0;
    changeWins(0);
    if (!hadWins) EventData()->MarkAnimationPlayed();
}

void PalaceStreak::ProcessConstantWinWhenForceQuit() {
    changeWins(0);
    EventData()->MarkAnimationPlayed();
}

Ref<VGameDialogBase> PalaceStreak::ShowConstantWinDetailDialog() {
    return VUIManager::PushDialog<VGameDialogBase>("Main_Palace_Constant_Dialog", {.bundleName = BundleName()});
}

Ref<VGameConstantWinBaseDialog> PalaceStreak::ShowInGameConstantWinDialog() {
    constexpr const char* name = "Game_Palace_Constant_Win_Dialog";
    if (!VUIManager::HasDialog(name, BundleName())) return nullptr;
    return VUIManager::PushDialog<VGameConstantWinBaseDialog>(name, {.bundleName = BundleName()});
}
