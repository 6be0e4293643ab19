#include "game/tournament/elite/VEliteTournamentButton.h"

#include "engine/io/Store.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VEliteTournamentButton, "VEliteTournamentButton");
static const HomeButton eliteTournamentButton("Button-Tournament_Elite", HomeColumn::RightBottom, 40,
                                              "all_pass_tournament");

using Elite = VEliteTournamentHelper;

void VEliteTournamentButton::Start() {
    Listen<GameEvents::UserDataLoaded>([this](auto&) { ShowRank(Elite::EventData()->CurSelfRank()); });
    Listen<VEliteTourEvent::SelfRankChanged>([this](auto&) { ShowRank(Elite::EventData()->CurSelfRank()); });
    Listen<VEliteTourEvent::SettlementCompleted>([this](auto&) { UpdateUI(); });
    VEventButton::Start();
}

std::string VEliteTournamentButton::ActivityTag() const { return Elite::ActivityTag; }

bool VEliteTournamentButton::ShouldShowButton() const {
    return (Elite::IsEventRunning() || Elite::IsEventSettling()) && Elite::TournamentEntry();
}

int VEliteTournamentButton::GetCountDown() const {
    const int seconds = Elite::IsEventRunning() ? Elite::GetCountDown() : 0;
    return seconds > 0 ? seconds : -1;
}

void VEliteTournamentButton::UpdateCountDownUI() {
    VEventButton::UpdateCountDownUI();
    if (GetCountDown() < 0) VLocalizeLabel::SetText(TxtTime, "TID_UI_FINISHED");
    DisconnectRoot->SetActive(VGameRuntime::IsOffline());
    TxtRank->object->SetActive(!VGameRuntime::IsOffline());
}

bool VEliteTournamentButton::IsFirstTimeShow() {
    constexpr const char* key = "VEliteTournamentButton_show";
    if (Preferences.GetInt(key) != 0) return false;
    Preferences.SetInt(key, 1);
    return true;
}

// Until he has seen himself climb in the ranking it shows the place from before.
void VEliteTournamentButton::UpdateOtherUI() {
    if (IsFirstTimeShow()) PlayAnimation(FirstTimeShowAnimation);
    const int before = Elite::EventData()->LastSelfRank();
    ShowRank(before >= 1 ? before : Elite::EventData()->CurSelfRank());
}

void VEliteTournamentButton::ShowRank(int rank) {
    VLocalizeLabel::SetPlainText(TxtRank, rank >= 1 ? std::to_string(rank) : "");
}

void VEliteTournamentButton::OnClick() {
    if (!Elite::IsOtaBundleReady()) return GameUtils::Prompt("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD");
    auto top = VUIManager::GetTop();
    if (top && top->dialogName != "Main_Dialog") VUIManager::PopDialog(top);
    Send(VEliteTourEvent::ShowEliteRankDialog::Create({}));
}
