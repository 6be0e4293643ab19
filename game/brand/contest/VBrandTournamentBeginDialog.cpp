#include "game/brand/contest/VBrandTournamentBeginDialog.h"

#include "game/brand/contest/VBrandTourHelper.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VBrandTournamentBeginDialog, "Main_Brand_Tournament_Begin_Dialog");
TYPE_NAME(VMainBrandPkBeginDialog, "Main_Brand_Pk_Begin_Dialog");

std::string VBrandTournamentBeginDialog::ActivityTag() const { return VBrandTourHelper::ActivityTag; }

void VBrandTournamentBeginDialog::Start() {
    const bool isInBrand = VBrandHelper::IsInBrand();
    auto event = VBrandTourHelper::EventEntry();
    VLocalizeLabel::SetText(title, event->Title);
    VLocalizeLabel::SetText(desc, isInBrand ? "TID_CODE_BRAND_EVENT_DESC_1" : "TID_CODE_BRAND_EVENT_DESC_2",
                            GameUtils::Localization(event->Title));
    VLocalizeLabel::SetText(btnDesc, isInBrand ? "TID_CODE_GO" : "TID_CODE_JOIN_BRAND");
    countdownMono->Init([] { return VBrandTourHelper::GetEndCountdown(); });
}

void VBrandTournamentBeginDialog::OnClickGo() {
    if (std::exchange(_hasClick, true)) return;
    if (VBrandHelper::IsInBrand()) return VGameStartButton::CloseAndPrepareNextLevel(Ref<VGameDialogBase>(this));
    OnClose();
    if (!VBrandHelper::IsResourceDownloaded()) return GameUtils::Prompt("TID_CODE_BRAND_DOWNLOADING");
    Send(BrandEvents::TryOpenBrandDialog::Open());
}
