#include "game/activities/streak/VEraseBtnConstantWin.h"

#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/tournament/VEliteTournamentHelper.h"

TYPE_NAME(VEraseBtnConstantWin, "VEraseBtnConstantWin");

using Helper = VConstantWinHelper;

void VEraseBtnConstantWin::Start() {
    Listen<ConstantWinProp::State>([this](auto&) { ShowFlag(); });
    Listen<ConstantWinProp::ConstantWinCount>([this](auto&) { ShowFlag(); });
}

void VEraseBtnConstantWin::HideAllFlagsUi() { ShowFlagOf(-1); }

void VEraseBtnConstantWin::ShowFlagOf(int level) {
    const int shown = std::min(level, flags.Count() - 1);
    for (int i = 0; i < flags.Count(); ++i) flags[i]->SetActive(i == shown);
}

// A lost streak stays in view until he has been told, and a new level comes only with its dialog.
void VEraseBtnConstantWin::ShowFlag() {
    if (!Helper::Data().IsOpen() || VEliteTournamentHelper::IsEventRunning()) return HideAllFlagsUi();
    const bool showsTheLost = Helper::Data().clearWin && !Helper::IsReducing(Helper::Data().winType());
    int level =
        Helper::GetConstantWinLevel(showsTheLost ? Helper::Data().loseWinCount() : Helper::GetConstantWinCount());
    if (!showsTheLost && level >= 0 && !Helper::Data().IsAnimationPlayed(level)) --level;
    ShowFlagOf(level);
}

void VEraseBtnConstantWin::On(GameEvents::PlayConstantWinTip&) {
    ShowFlag();
    const int level = std::min(Helper::GetConstantWinLevel(Helper::GetConstantWinCount()), flags.Count() - 1);
    if (level < 0 || !flags[level]->ActiveItself()) return;
    PlayObjectAnimation(flags[level], "pop");
    Send(GameEvents::PlaySound::Create("ui_constant_win_get_balloon"));
}

void VEraseBtnConstantWin::On(GameEvents::HideConstantWinTip& e) {
    const int level = std::min(e.index, flags.Count() - 1);
    if (level < 0 || !flags[level]->ActiveItself()) return ShowFlag();
    PlayObjectAnimation(flags[level], "disappear", [this] { ShowFlag(); });
}
