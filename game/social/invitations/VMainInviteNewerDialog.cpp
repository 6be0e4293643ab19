#include "game/social/invitations/VMainInviteNewerDialog.h"

#include "engine/core/Text.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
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
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VInviteNewerChestItem, "VInviteNewerChestItem");
TYPE_NAME(VMainInviteNewerDialog, "Main_Invite_New_Dialog");
TYPE_NAME(VMainInviteBindDialog, "Main_Invite_Bind_Dialog");

using Helper = VInviteNewerHelper;

// ---- a chest ----

void VInviteNewerChestItem::Init(Ref<VSimpleRewardBubble> bubble, int rewardIndex) {
    _bubble = bubble;
    _rewardIndex = rewardIndex;
    auto row = Helper::CurrentInviteEntry();
    VLocalizeLabel::SetPlainText(needCount, std::to_string(row->GetRewardPointNumByIndex(rewardIndex)));
    UpdateState();
}

void VInviteNewerChestItem::UpdateState() {
    const bool isReady = Helper::IsInviteRewradCanClaimForIndex(_rewardIndex);
    const bool isClaimed = Helper::InviteNewerData()->IsProcRewardClaimd(_rewardIndex);
    ready->SetActive(isReady);
    open->SetActive(isClaimed);
    close->SetActive(!isClaimed);
    object->Get<Button>()->interactable = !isClaimed;
    if (isReady) PlayObjectAnimation(close, "chest_full");
}

void VInviteNewerChestItem::OnChest() {
    if (Helper::IsInviteRewradCanClaimForIndex(_rewardIndex))
        return Helper::AskForScoreRewards({_rewardIndex}, loose([waiting = VMainWaitingDialog::Wait()](auto code) {
            waiting.End();
            if (code == ServerErrCode::OK)
                Helper::SendBoundCode();
            else
                GameUtils::Prompt("TID_CODE_REWARD_NO_INTERNET");
        }));
    if (Helper::InviteNewerData()->IsProcRewardClaimd(_rewardIndex)) return;
    _bubble->ShowChest(_rewardIndex, Helper::CurrentInviteEntry()->GetRewardByIndex(_rewardIndex),
                       object->WorldPosition());
}

// ---- the dialog ----

void VMainInviteNewerDialog::Start() {
    goBind->SetActive(Helper::CanBind());
    UpdateCountdown();
    Repeat(1, [this] { UpdateCountdown(); });
    Refresh();
    ClosedEvent += loose([] { Helper::LoadInviteInfo(loose([] { Helper::SendBoundCode(); })); });
}

void VMainInviteNewerDialog::UpdateCountdown() {
    VLocalizeLabel::SetPlainText(friendPageCountDown, Helper::TimeLeft(Helper::PlayerType::INVITE));
}

void VMainInviteNewerDialog::Refresh() {
    const VInviteNewerData& data = *Helper::InviteNewerData();
    VLocalizeLabel::SetPlainText(myInviteCode, data.InviteNewerCode);
    VLocalizeLabel::SetPlainText(txtScores, std::to_string(data.InvitedScores));
    auto row = Helper::CurrentInviteEntry();
    if (!row) return;
    VLocalizeLabel::SetText(txtRule, "TID_CODE_INVITE_SCORE_RULE", row->GetTaskNewPointByIndex(0),
                            row->GetTaskNewPointByIndex(1));
    const int top = std::max(1, row->GetRewardPointNumByIndex(Helper::ScoreRewards - 1));
    auto partOf = [top](int score) { return std::min(1.f, static_cast<float>(score) / static_cast<float>(top)); };
    imgProcces->fill = partOf(data.InvitedScores);
    const float length = imgProcces->object->Get<Rect>()->Size().x;
    for (int i = 0; i < chestList.Count(); ++i) {
        chestList[i]->Init(cpBubble, i);
        chestList[i]->object->position.x = length * (partOf(row->GetRewardPointNumByIndex(i)) - 0.5f);
    }
}

void VMainInviteNewerDialog::OnCopyCode() { Helper::CopyCode(); }

void VMainInviteNewerDialog::OnInviteFriend() {
    Send(GameEvents::ShareInviteNewer::Create({}));
    Send(BiEvents::VGB_ShowCode::Create("", "invite"));
}

void VMainInviteNewerDialog::OnHelp() { VUIManager::PushDialog<VGameDialogBase>("Main_Invite_New_Help_Dialog"); }

void VMainInviteNewerDialog::OnBind() { VUIManager::PushDialog<VMainInviteBindDialog>("Main_Invite_Bind_Dialog"); }

// ---- the code of who has invited him ----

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

void VMainInviteBindDialog::Thank(const std::string& code) {
    auto row = Helper::CurrentInviteEntry();
    if (!row || row->BeInvitedGemNum < 1) return Helper::SendFriendApply(code);
    const auto gem = VTableManager::GetItemByID(VGameTableTools::GetItemIdOfType(VItemType::GEM));
    VGameRuntime::GetLogic<VInviteNewerLogic>()->Give({{-1, gem, row->BeInvitedGemNum}},
                                                      "TID_CODE_YOU_GET_INVITE_REWARD",
                                                      loose([code] { Helper::SendFriendApply(code); }));
}
