#include "game/activities/streak/VConstantWinFlagsUI.h"

TYPE_NAME(VConstantWinFlagsUI, "VConstantWinFlagsUI");

void VConstantWinFlagsUI::ConstantWinCount(int level) {
    for (int i = 0; i < flags.Count(); ++i) flags[i]->SetActive(i == IndexOf(level));
}

void VConstantWinFlagsUI::PlayConstantWinTip(int level) {
    ConstantWinCount(level);
    if (level < 0) return;
    PlayObjectAnimation(flags[IndexOf(level)], "pop");
    if (!tipSound.empty()) Send(GameEvents::PlaySound::Create(tipSound));
}

void VConstantWinFlagsUI::HideConstantWinTip(int level, Action whenItIsGone) {
    if (level < 0 || !flags[IndexOf(level)]->ActiveItself()) return whenItIsGone();
    PlayObjectAnimation(flags[IndexOf(level)], "disappear", std::move(whenItIsGone));
}

void VConstantWinFlagsUI::PlayStay() {
    if (flags.back()->ActiveItself()) PlayObjectAnimation(flags.back(), stayClip);
}
