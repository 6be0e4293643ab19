#include "game/palace/dialogs/PalaceLabels.h"

#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceEnergyHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/dialogs/VMainPalaceGetTicketDialog.h"
#include "game/palace/dialogs/VMainPalaceStarDialogs.h"
#include "game/runtime/GameUtils/Text.h"

FLY_TARGET(VUserPalaceEnergyLabel);
FLY_TARGET(VUserPalaceStarLabel);
FLY_TARGET(VUserPalaceTicketLabel);

// ---- energy ----
int VUserPalaceEnergyLabel::ResourceCount() const { return VPalaceEnergyHelper::EnergyData().EnergyNum(); }
std::string VUserPalaceEnergyLabel::FormatString() const {
    return "{0}/" + std::to_string(VPalaceEnergyHelper::MaxEnergy());
}

void VUserPalaceEnergyLabel::UpdateUi() {
    if (RestoreTip) RestoreTip->SetActive(!VPalaceEnergyHelper::IsEnergyFull());
}

void VUserPalaceEnergyLabel::OnClick() { VPalaceEnergyHelper::ShowGetEnergyDialog(); }

// ---- stars and tickets ----
int VUserPalaceStarLabel::ResourceCount() const { return VPalaceHelper::PalaceData().StarData.StarNum(); }
void VUserPalaceStarLabel::OnClick() {
    if (VPalaceHelper::CurPalaceTimeState() == VPalaceTimeState::Expired)
        GameUtils::Prompt("TID_UI_PALACE_FINISHED_STAR_TIP");
    else
        VPalaceDialogHelper::PushPalaceDialog<VMainPalaceStarHelpDialog>(VMainPalaceStarHelpDialog::TemplateName)
            ->Init();
}

int VUserPalaceTicketLabel::ResourceCount() const { return VPalaceHelper::PalaceData().TicketData.TicketNum(); }
void VUserPalaceTicketLabel::OnClick() {
    using Occasion = VMainPalaceGetTicketDialog::GetPalaceTicketDialogPoppedByType;
    VMainPalaceGetTicketDialog::Show(Occasion::TicketLabel);
}
