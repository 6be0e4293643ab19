#include "game/shell/maindialog/VMatch3Button.h"

#include "game/tournament/VEliteTournamentHelper.h"

TYPE_NAME(VMatch3Button, "VMatch3Button");

void VMatch3Button::Start() {
    Send(GameEvents::IsM3Clear::Create(own([this](bool cleared, bool /*firstTime*/) { RefreshUnlessElite(cleared); })));
    Listen<GameEvents::AllClearAnimationFinished>([this](auto&) { RefreshUnlessElite(true); });
}

void VMatch3Button::RefreshUnlessElite(bool cleared) {
    if (VEliteTournamentHelper::IsEventRunning())
        Hide();
    else
        Refresh(cleared);
}

void VMatch3Button::Refresh(bool cleared) {
    goCurrentLevel->SetActive(!cleared);
    goRecycleIcon->SetActive(cleared);
}

void VMatch3Button::Hide() {
    goCurrentLevel->SetActive(false);
    goRecycleIcon->SetActive(false);
}
