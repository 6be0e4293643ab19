#include "game/activities/signin/VMainMonthlyLoginSupplementDialog.h"

#include "game/activities/signin/VMonthlySignInLogic.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VMainMonthlyLoginSupplementDialog, "Main_Monthly_Login_Supplement_Dialog");

void VMainMonthlyLoginSupplementDialog::Init(int day, int itemId, int itemCount) {
    _day = day;
    _month = GameDate::Now().Month();
    RewardIcon->sprite = VGameTableTools::GetItemIcon(itemId);
    RewardNum->text = GameUtils::FormatX(itemCount);
    SupplementPrice->text = std::to_string(VMonthlySignInLogic::SupplementPrice());
}

// Missed days can be made up until their month ends.
void VMainMonthlyLoginSupplementDialog::On(GameEvents::ShowNewDay&) {
    if (GameDate::Now().Month() != _month) OnClose();
}

void VMainMonthlyLoginSupplementDialog::OnClickSupplement() {
    if (!std::exchange(_clickable, false)) return;
    Send(GameEvents::MonthlySupplement::Create(_day, Confirm->WorldPosition()));
}
