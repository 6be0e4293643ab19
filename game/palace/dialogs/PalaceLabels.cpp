/*
 * Gives the three counters their balance, their format and what a tap does. The template in the
 * header asks for count and format at the start and again on each change of the property it
 * listens to, then calls UpdateUi. The methods here therefore read the current state and keep none
 * of their own.
 */
#include "game/palace/dialogs/PalaceLabels.h"

#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceEnergyHelper.h"
#include "game/palace/dialogs/VMainPalaceGetTicketDialog.h"
#include "game/palace/dialogs/VMainPalaceStarDialogs.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/queries/ActivityQueries.h"

FLY_TARGET(VUserPalaceEnergyLabel);
FLY_TARGET(VUserPalaceStarLabel);
FLY_TARGET(VUserPalaceTicketLabel);

// ---- energy ----
int VUserPalaceEnergyLabel::ResourceCount() const { return VPalaceEnergyHelper::EnergyData().EnergyNum(); }
std::string VUserPalaceEnergyLabel::FormatString() const {
    // The {0} is left for the count that Sync gets: with a maximum of 5 this returns "{0}/5".
    return "{0}/" + std::to_string(VPalaceEnergyHelper::MaxEnergy());
}

void VUserPalaceEnergyLabel::UpdateUi() {
    // The tip is an optional node, so a counter may come without it.
    if (RestoreTip) RestoreTip->SetActive(!VPalaceEnergyHelper::IsEnergyFull());
}

void VUserPalaceEnergyLabel::OnClick() {
    if (VPalaceEnergyHelper::IsEnergyFull()) return GameUtils::Prompt("TID_CODE_ENERGY_FULL");
    VPalaceEnergyHelper::ShowGetEnergyDialog();
}

// ---- stars and tickets ----
int VUserPalaceStarLabel::ResourceCount() const { return SavedPalace::PalaceData().StarData.StarNum(); }
void VUserPalaceStarLabel::OnClick() {
    if (SavedPalace::CurPalaceTimeState() == VPalaceTimeState::Expired)
        GameUtils::Prompt("TID_UI_PALACE_FINISHED_STAR_TIP");
    else
        VPalaceDialogHelper::PushPalaceDialog<VMainPalaceStarHelpDialog>(VMainPalaceStarHelpDialog::TemplateName)
            ->Init();
}

int VUserPalaceTicketLabel::ResourceCount() const { return SavedPalace::PalaceData().TicketData.TicketNum(); }

// Tickets are for the lucky draw only: before his level opens that, none is sold.
void VUserPalaceTicketLabel::OnClick() {
    auto draw = First(ActivityQueries::GetEventsOfType(VLuckyDrawHelper::ActivityTag));
    // If draw->Level is 20, a player at level 19 gets the prompt with 20 in it, and at 20 the
    // ticket dialog. Without such an event there is no level to compare, and the dialog opens too.
    if (draw && VUserData::Current()->GetLevel() < draw->Level)
        return GameUtils::Prompt("TID_CODE_PALACE_TICKET_LATER", std::to_string(draw->Level));
    using Occasion = VMainPalaceGetTicketDialog::GetPalaceTicketDialogPoppedByType;
    VMainPalaceGetTicketDialog::Show(Occasion::TicketLabel);
}
