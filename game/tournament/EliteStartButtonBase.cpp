#include "game/tournament/EliteStartButtonBase.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/tournament/VEliteTournamentHelper.h"

bool EliteStartButtonBase::RefreshState() {
    const bool covers = VEliteTournamentHelper::IsEventRunning() && !AllowPlay;
    object->SetActive(covers);
    if (covers) OnRefresh(VEliteTournamentHelper::HaveNewVersion());
    return covers;
}

bool EliteStartButtonBase::OnClick() {
    if (!VEliteTournamentHelper::IsEventRunning()) return false;
    if (AllowPlay)
        Send(GameEvents::ErasePrepareLevel::Create(VEliteTournamentHelper::EventData()->Level + 1,
                                                   VMatch3::VGameMode::ELITE, {}));
    else
        GameUtils::Prompt("TID_CODE_LEVEL_COMING_SOON_TIPS");
    return true;
}
