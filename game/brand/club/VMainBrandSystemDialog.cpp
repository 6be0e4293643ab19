#include "game/brand/club/VMainBrandSystemDialog.h"

#include "game/brand/club/VMainBrandDetailsDialog.h"
#include "game/brand/club/VMainBrandSettingDialog.h"
#include "game/brand/find/VMainBrandLogoDialog.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBrandSystemDialog, "Main_Brand_System_Dialog");

void VMainBrandSystemDialog::Wake() {
    VBrandTabs::Wake();
    ShowClub();
    RefreshUnreadMsg();
}

void VMainBrandSystemDialog::Start() {
    Tabs->SetSelect(0);
    Send<BrandEvents::BrandTakeFirstJoinGift>();
}

void VMainBrandSystemDialog::OnSelectChanged(int index) {
    constexpr int ranks = 2;
    VBrandTabs::OnSelectChanged(index);
    club->SetNameShown(index != ranks);  // there it stands in the list
}

void VMainBrandSystemDialog::ShowClub() {
    if (auto brand = VBrandHelper::DetailData()) club->Show(*brand);
    btnLogo->SetActive(VBrandHelper::IsLeader(VUserData::Current()->GetUserId()));
    RefreshActiveUsers();
}

void VMainBrandSystemDialog::RefreshActiveUsers() {
    const auto brand = VBrandHelper::DetailData();
    const int active = std::max<int>(1, VBrandHelper::activeMemberCount());
    const int members = std::max(active, brand ? brand->CurrentMemberCount() : 0);
    VLocalizeLabel::SetText(txtOnline, "TID_CODE_BRAND_ONLINE", Format("{0}/{1}", active, members));
}

void VMainBrandSystemDialog::RefreshUnreadMsg() {
    const int unread = VBrandHelper::unreadMsgCount();
    chatRedPoint->SetActive(unread > 0);
    txtUnreadMsgCount->text = GameUtils::FormatNumberWithPlus(unread);
}

void VMainBrandSystemDialog::OnClickInfo() { VMainBrandDetailsDialog::Show(); }

void VMainBrandSystemDialog::OnSelectLogo() {
    if (auto brand = VBrandHelper::DetailData())
        VMainBrandLogoDialog::Open(loose(&VMainBrandSettingDialog::SaveLogo), brand->LogoId());
}

void VMainBrandSystemDialog::On(BrandEvents::QuitBrandResult& e) {
    if (e.res == ServerErrCode::OK && e.userId == VUserData::Current()->GetUserId()) OnClose();
}
