#include "game/social/invitations/VMainInviteNewerDialog.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/invitations/VInviteNewerHelper.h"
#include "game/social/invitations/VMainInviteBindDialog.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VInviteNewerChestItem, "VInviteNewerChestItem");
TYPE_NAME(VMainInviteNewerDialog, "Main_Invite_New_Dialog");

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
