#include "game/social/invitations/VMainInvitePlayerNewDialog.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shop/VMainShopDialog.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/invitations/VMainInviteBindDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainInviteTaskItem, "VMainInviteTaskItem");
TYPE_NAME(VMainInvitePlayerNewDialog, VMainInvitePlayerNewDialog::TemplateName);

using Helper = VInviteNewerHelper;

static VInviteNewerQuestData& quests() { return Helper::InviteNewerData()->QuestData; }

// To enter the code of who has invited him is a task too. It has a button in place of a row.
static Helper::Task bindTask() {
    return VTableManager::GetInviteTaskByID(VGameTableTools::GetInviteTaskIdByTaskType("bind"));
}

static void claim(Helper::Task task) {
    auto take = [task] {
        quests().ClaimReward(task);
        Send<GameEvents::UpdateNewInviteReward>();
    };
    auto shown = [task] {
        if (!Helper::IsOpen() && !quests().HasReward()) Send(GameEvents::CloseInviteNewerDialog::Create({}));
        Send(GameEvents::InviteNewerFinishTask::Create(task->Id));
    };
    auto answered = [waiting = VMainWaitingDialog::Wait()](ServerErrCode code) {
        waiting.End();
        if (code != ServerErrCode::OK) GameUtils::Prompt("TID_CODE_REWARD_NO_INTERNET");
    };
    Helper::Ask({{task->Reward}, loose(take), "TID_CODE_YOU_GET_INVITE_FRIENDS_REWARD", loose(shown)}, loose(answered));
}

// ---- a task ----

void VMainInviteTaskItem::Init(Helper::Task task, Ref<VSimpleRewardBubble> bubble) {
    _entry = task;
    _bubble = std::move(bubble);
    VLocalizeLabel::SetText(desc, task->Desc, task->Param);
    SetReward();

    const bool isClaimed = quests().IsClaimed(task), canClaim = quests().CanClaimReward(task);
    const bool leadsSomewhere = !task->RelevantDialog.empty() && task->TaskType != "share";
    VLocalizeLabel::SetPlainText(progress, isClaimed ? "" : ProgressText());
    finish->SetActive(isClaimed);
    claimButton->SetActive(canClaim);
    goButton->SetActive(!isClaimed && !canClaim && leadsSomewhere);
    noFinish->SetActive(!isClaimed && !canClaim && !leadsSomewhere);
}

// Several things are a chest, which tells of them when it is tapped.
void VMainInviteTaskItem::SetReward() {
    const auto chest = VTableManager::GetChestByID(_entry->Reward);
    const auto items = VChestUtils::AllThatMayCome(chest);
    reward->object->SetActive(!items.empty());
    if (items.empty()) return;
    reward->Init(items[0].ItemEntry->Id, items[0].Count);
    if (items.Count() == 1) return;
    reward->ImageIcon->sprite = VResourceManager::CreateSync<Sprite>(chest->Icon);
    reward->UnlimitedMark->SetActive(false);
    VLocalizeLabel::SetPlainText(reward->TextNumber, "");
}

void VMainInviteTaskItem::OnClickBubble() {
    _bubble->ShowChest(_entry->Id, _entry->Reward, reward->object->WorldPosition());
}

void VMainInviteTaskItem::On(GameEvents::InviteNewerFinishTask& e) {
    if (_entry && e.taskId == _entry->Id && finish->Active())
        PlayObjectAnimation(finish, "Main_Invite_Player_New_Dialog_finishi");
}

std::string VMainInviteTaskItem::ProgressText() const {
    using GameUtils::Localization;
    if (Helper::IsInvitersTask(_entry))
        return Localization("TID_CODE_INVITE_REWARD_NUM", _entry->TotalMaxTime - quests().GetTaskTotalClaim(_entry));
    return Localization("TID_CODE_INVITE_REWARD_NUM2", std::min(quests().GetTaskProgress(_entry), _entry->Param),
                        _entry->Param);
}

void VMainInviteTaskItem::OnClaimReward() { claim(_entry); }

void VMainInviteTaskItem::OnClickGo() {
    Callback<> go;
    if (_entry->TaskType == "level" || _entry->TaskType == "booster") go = loose(&VGameStartButton::PrepareNextLevel);
    if (_entry->TaskType == "pay")
        go = loose([] {
            if (VMainShopDialog::Show()) Send(BiEvents::VGB_SendBeginnerBi::Create("iap_shop"));
        });
    Send(GameEvents::CloseInviteNewerDialog::Create(go));
}

// ---- the dialog ----

void VMainInvitePlayerNewDialog::Start() {
    tasks->Init(0, [this](ListView& list, int i) {
        auto row = list.NewRow("item");
        row->object->Get<VMainInviteTaskItem>()->Init(_shown[i], bubble);
        return row;
    });
    pages->object->SetActive(Helper::HasOwnPage());
    const bool isNew = Helper::GetPlayerType() == Helper::PlayerType::NEWER_PLAYER;
    for (const auto& title : pageTitles)
        VLocalizeLabel::SetText(title, isNew ? "TID_CODE_INVITE_TASK_TITLE_1" : "TID_CODE_INVITE_TASK_TITLE_2");
    Listen(pages->SelectChanged, [this](int index) {
        _isOfInvited = index == 1;
        Refresh();
        tasks->MoveTo(0);  // the other list begins with what he can take
    });
    Refresh();
    Repeat(1, [this] { UpdateCountdown(); });
    ClosedEvent += loose([] { Helper::LoadInviteInfo(); });
}

Helper::PlayerType VMainInvitePlayerNewDialog::ShownType() const {
    return _isOfInvited ? Helper::GetPlayerType() : Helper::PlayerType::INVITE;
}

void VMainInvitePlayerNewDialog::Refresh() {
    const VInviteNewerData& data = *Helper::InviteNewerData();
    _shown = Helper::GetPlayerTypeTasks(ShownType());
    tasks->SetItemCount(_shown.Count(), false);
    tasks->RefreshAllShown();
    inviterPart->SetActive(!_isOfInvited);
    VLocalizeLabel::SetText(txtInviteCode, "TID_CODE_MY_INVITE_NUM", *data.InviteNewerCode);
    VLocalizeLabel::SetText(txtInviteNumber, "TID_CODE_INVITE_SUCCESS_NUM", data.InvitedUserIds->Count());

    const Helper::Task bind = bindTask();
    const bool canClaim = bind && quests().CanClaimReward(bind);
    goBind->SetActive(_isOfInvited && bind && (canClaim || Helper::CanBind()));
    VLocalizeLabel::SetText(txtBindCode, canClaim ? "TID_CODE_INVITE_GET_REWARD" : "TID_CODE_INVITE_BIND");
    UpdateCountdown();
}

void VMainInvitePlayerNewDialog::UpdateCountdown() {
    VLocalizeLabel::SetPlainText(txtCountDown, Helper::TimeLeft(ShownType()));
}

// Who goes elsewhere is not followed by what he has won here.
void VMainInvitePlayerNewDialog::On(GameEvents::CloseInviteNewerDialog& e) {
    if (e.go) ChestRewards::LandAtOnce(this);
    CloseAndPreserveMask(e.go, false);
}

void VMainInvitePlayerNewDialog::OnCopyCode() { Helper::CopyCode(); }

// The task counts the wish to share. The dialog comes back once he has shared.
void VMainInvitePlayerNewDialog::OnShare() {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_CODE_FRIEND_INVITE_NO_INTERNET");
    Send(GameEvents::CloseInviteNewerDialog::Create(
        loose([] { Send(GameEvents::ShareInviteNewer::Create(loose([] { Helper::ShowInviteNewerDialog(); }))); })));
    Send(GameEvents::AddNewInviteTaskProgress::Create("share", 1));
    Send(BiEvents::VGB_ShowCode::Create("", "invite"));
}

void VMainInvitePlayerNewDialog::OnBind() {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_CODE_FRIEND_INVITE_NO_INTERNET");
    const Helper::Task bind = bindTask();
    if (quests().CanClaimReward(bind)) return claim(bind);
    VUIManager::PushDialog<VMainInviteBindDialog>("Main_Invite_Bind_New_Dialog");
}
