#include "game/brand/find/VMainBrandInviteConfirmDialog.h"

#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/friends/FriendRequests.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBrandInviteConfirmDialog, "Main_Brand_Invite_Confirm_Dialog");

void VMainBrandInviteConfirmDialog::Open(const Shared<VSocialFriendInfo>& info) {
    VUIManager::PushDialogWithFullName<VMainBrandInviteConfirmDialog>("Brand/Dialogs/Main_Brand_Invite_Confirm_Dialog")
        ->Init(info);
}

void VMainBrandInviteConfirmDialog::Init(const Shared<VSocialFriendInfo>& info) {
    _info = info;
    GameUtils::ReplaceSystemChsFont(nameText);
    const auto brand = VBrandHelper::DetailData();
    VLocalizeLabel::SetPlainText(nameText, brand ? PlayersText(brand->Name()) : "");
}

void VMainBrandInviteConfirmDialog::OnClickBrandInvite() {
    if (!Application::hasNetwork) return GameUtils::Prompt("TID_CODE_FRIEND_NO_INTERNET");
    if (_info->Level < VGameRuntime::GameConfig()->BrandUnlockLevel)
        return GameUtils::Prompt("TID_CODE_BRAND_FRIEND_UNLOCK");
    FriendRequests::InviteToBrand(_info);
    OnClose();
}
