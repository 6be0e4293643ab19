#include "game/social/invitations/VMainInviteBindDialog.h"

#include "engine/core/Text.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/profile/VMainNameChangeDialog.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/invitations/VInviteNewerHelper.h"
#include "game/social/invitations/VInviteNewerLogic.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainInviteBindDialog, "Main_Invite_Bind_Dialog");

using Helper = VInviteNewerHelper;

void VMainInviteBindDialog::Start() {
    inputField->characterLimit = MAX_LENGTH;
    Listen(inputField->onEndEdit, [this](const std::string& text) {
        inputField->Set(GameUtils::LimitStringLen(VMainNameChangeDialog::WithoutEmojiAndWhitespace(text), MAX_LENGTH));
    });
    auto row = Helper::CurrentInviteEntry();
    const int gems = row ? row->BeInvitedGemNum : 0;
    if (gems > 0)
        VLocalizeLabel::SetText(codePageDesc, "TID_CODE_INVITE_BIND_DESC", gems);
    else
        VLocalizeLabel::SetText(codePageDesc, "TID_CODE_INVITE_BIND_NEW_DESC1");
}

void VMainInviteBindDialog::OnSubmit() {
    inputField->EndEdit();
    const std::string code(Trim(inputField->text));
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_CODE_FRIEND_NO_INTERNET");
    if (code.empty()) return GameUtils::Prompt("TID_CODE_PLEASE_ENTER_INVITATION_CODE");
    if (code == *Helper::InviteNewerData()->InviteNewerCode)
        return GameUtils::Prompt("TID_CODE_INVITATION_CODE_NOT_ALLOWED");
    if (std::exchange(clicking, true)) return;
    auto answered = own([this, code, same = SamePlayer(), waiting = VMainWaitingDialog::Wait()](bool success) {
        waiting.End();
        if (same) OnAnswer(code, success);
    });
    VGameNetwork::UseInviteCode(Helper::InviteNewerData()->InviteId(), code, answered);
}

// The code counts although the dialog may have gone.
void VMainInviteBindDialog::OnAnswer(const std::string& code, bool success) {
    clicking = false;
    VInviteNewerData& data = *Helper::InviteNewerData();
    if (!success) {
        data.AddUseFailCode(code);
        return GameUtils::Prompt("TID_CODE_INVITATION_CODE_WRONG");
    }
    data.InviteCodeInput = true;
    if (data.CanReturnPlayer()) data.ReturnPlayer = true;
    Send(GameEvents::AddNewInviteTaskProgress::Create("bind", 1));
    Send(BiEvents::VGB_BindCode::Create(code, data.CanReturnPlayer() ? "older" : "newer"));
    Send<GameEvents::UseInviteCodeSuccess>();
    Thank(code);
    if (!gone()) CloseDialog();
}

// A code is the id of the player who gave it. He is asked to become a friend.
void VMainInviteBindDialog::Thank(const std::string& code) {
    auto row = Helper::CurrentInviteEntry();
    if (!row || row->BeInvitedGemNum < 1) return Helper::SendFriendApply(code);
    const auto gem = VTableManager::GetItemByID(VGameTableTools::GetItemIdOfType(VItemType::GEM));
    VGameRuntime::GetLogic<VInviteNewerLogic>()->Give({{-1, gem, row->BeInvitedGemNum}},
                                                      "TID_CODE_YOU_GET_INVITE_REWARD",
                                                      loose([code] { Helper::SendFriendApply(code); }));
}
