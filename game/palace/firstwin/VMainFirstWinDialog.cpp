#include "game/palace/firstwin/VMainFirstWinDialog.h"

#include "game/activities/VActivityHelper.h"
#include "game/palace/firstwin/VFirstWinHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFirstWinDialog, "Main_First_Win_Dialog");

std::string VMainFirstWinDialog::ActivityTag() const { return VFirstWinHelper::ActivityTag; }

void VMainFirstWinDialog::Start() {
    VLocalizeLabel::SetText(TxtDesc, "TID_CODE_PALACE_FIRST_WIN_DESC", VFirstWinHelper::FirstItem().count);
    TxtCountDown->Init([] { return VActivityHelper::GetActivityEndCountdown(VFirstWinHelper::ActivityTag); });
}
