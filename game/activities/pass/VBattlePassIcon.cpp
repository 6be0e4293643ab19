#include "game/activities/pass/VBattlePassIcon.h"

#include "game/activities/EventNow.h"
#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VBattlePassIcon, "VBattlePassIcon");
static const HomeButton battlePassIcon("Button-battle-pass", HomeColumn::Right, 240, "battle_pass");

using Helper = VBattlePassHelper;

void VBattlePassIcon::Start() {
    VEventButtonOTA::Start();
    Listen<BattlePassProp::State>([this](auto&) { FollowSeason(); });
    Listen<GameEvents::LoginFinished>([this](auto&) { UpdateCountDownUI(); });
    Listen<DoublePointEvents::UpdateState>([this](auto&) { ShowDoublePoints(); });
}

void VBattlePassIcon::FollowSeason() {
    ShowIconOf(Helper::GetBattlePassEvtEntry(), Icon);
    UpdateUI();
}

bool VBattlePassIcon::ShouldShowButton() const { return Helper::IsActivityOpen() && IsBundleReady(); }

void VBattlePassIcon::UpdateUI() {
    VEventButtonOTA::UpdateUI();
    ShowDoublePoints();
}

void VBattlePassIcon::ShowDoublePoints() { doublePoint->SetActive(VBattlePassDoublePointHelper::IsActivityOpen()); }

void VBattlePassIcon::RefreshAddScoreUI() { TxtAddScore->text = "+" + std::to_string(Helper::GetAndClearLastScore()); }

void VBattlePassIcon::ClickAction() {
    const EventNow now = EventNow::Of(ActivityTag());
    if (!now.runs) return;
    if (!now.CanShow()) return GameUtils::Prompt("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD");
    if (Helper::IsActivityOpen()) Send<GameEvents::ClickBattlePassIcon>();
}
