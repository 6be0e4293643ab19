#include "game/brand/club/VMainBrandDetailsDialog.h"

#include "game/brand/contest/VBrandTourHelper.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBrandDetailsDialog, "Main_Brand_Details_Dialog");

// After he has moved to another club on another phone it takes a moment until that is known.
void VMainBrandDetailsDialog::Show() {
    if (VBrandHelper::DetailData()) {
        VUIManager::PushDialogWithFullName<VMainBrandDetailsDialog>("Brand/Dialogs/Main_Brand_Details_Dialog");
        return;
    }
    GameUtils::Prompt("TID_CODE_ERROR_NORMAL_DESC");
    VBrandHelper::RefreshDetailData();
}

void VMainBrandDetailsDialog::Wake() {
    const auto brand = VBrandHelper::DetailData();
    club->Show(*brand);
    GameUtils::ReplaceSystemChsFont(txtBrandDesc);
    txtBrandLvl->text = std::to_string(brand->BrandTotalScore());
    txtMemNumber->text = Format("{0}/{1}", brand->CurrentMemberCount(), VGameRuntime::GameConfig()->BrandMemberMax);
    txtBrandId->text = brand->GuildId();
    txtWeeklyHelpCount->text = std::to_string(brand->WeeklyHelpCount());
    btnEdit->SetActive(VBrandHelper::BrandData()->IsOwner());
    Refresh(brand->LogoId(), brand->Desc(), brand->AllowJoin(), brand->MinJoinLevel());
}

void VMainBrandDetailsDialog::Refresh(int logoId, const std::string& desc, int canJoin, int requestLevel) {
    club->ShowLogo(logoId);
    VLocalizeLabel::SetPlainText(txtBrandDesc, PlayersMessage(desc));
    txtBrandRequestLvl->text = std::to_string(requestLevel);
    VLocalizeLabel::SetText(txtBrandState, VJson::VBrandInfo::StateOf(canJoin));
}

void VMainBrandDetailsDialog::OnClickEdit() {
    VUIManager::PushDialogWithFullName<VGameDialogBase>("Brand/Dialogs/Main_Brand_Setting_Dialog");
}

std::string VMainBrandDetailsDialog::QuestionBeforeLeaving() {
    if (VBrandHelper::BrandData()->IsOwner())
        return VBrandHelper::DetailData()->CurrentMemberCount() < 2 ? "TID_CODE_BRAND_DISBAND"
                                                                    : "TID_CODE_BRAND_TRANSFER";
    return VBrandTourHelper::HasPointsToLose() ? "TID_CODE_BRAND_EVENT_LEAVE" : "TID_CODE_BRAND_LEAVE";
}

void VMainBrandDetailsDialog::OnClickQuit() {
    _quitConfirmDlg = VCommonMessageDialog::Show(true, true, loose([](int button) {
        if (button != 0) return;
        if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
        const std::string self = VUserData::Current()->GetUserId();
        Send(BrandEvents::OnQuitBrand::Create(self));
    }));
    _quitConfirmDlg->autoCloseWhenConfirm = false;
    VLocalizeLabel::SetText(_quitConfirmDlg->titleLabel, "TID_CODE_BRAND_LEAVE_TITLE");
    VLocalizeLabel::SetText(_quitConfirmDlg->messageLabel, QuestionBeforeLeaving());
    VLocalizeLabel::SetText(_quitConfirmDlg->buttonLeftLabel, "TID_UI_CONFIRM");
    VLocalizeLabel::SetText(_quitConfirmDlg->buttonRightLabel, "TID_UI_CANCEL");
}

void VMainBrandDetailsDialog::On(BrandEvents::ClubChanged&) {
    if (_quitConfirmDlg) _quitConfirmDlg->OnClose();  // it asked about the former club
    OnClose();
}

void VMainBrandDetailsDialog::On(BrandEvents::QuitBrandResult& e) {
    if (_quitConfirmDlg) _quitConfirmDlg->OnClose();
    if (e.userId == VUserData::Current()->GetUserId()) OnClose();  // also when the server refuses, which a tip tells
}
