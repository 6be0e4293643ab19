// The invitations of a period that is played for tasks: a page for who invites, one for who was invited or has come
// back.
#pragma once
#include "engine/ui/ListView.h"
#include "game/activities/VEventDialog.h"
#include "game/social/invitations/VInviteNewerHelper.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"
#include "game/ui/widgets/TabControl.h"

class VMainInviteTaskItem : public VComponentBase {
public:
    void Init(VInviteNewerHelper::Task task, Ref<VSimpleRewardBubble> bubble);
    CLICK(OnClickBubble);
    CLICK(OnClaimReward);
    CLICK(OnClickGo);

private:
    ON(GameEvents::InviteNewerFinishTask, e);
    void SetReward();
    std::string ProgressText() const;
    NODE(VSimpleRewardItem, reward);
    NODE(Text, desc, progress);
    NODE(SceneObject, claimButton, goButton, finish, noFinish);
    VInviteNewerHelper::Task _entry;
    Ref<VSimpleRewardBubble> _bubble;
};

class VMainInvitePlayerNewDialog : public VEventDialog {
public:
    static constexpr const char* TemplateName = "Main_Invite_Player_New_Dialog";
    CLICK(OnCopyCode);
    CLICK(OnShare);
    CLICK(OnBind);

private:
    std::string ActivityTag() const override { return VInviteNewerHelper::activityTag; }
    ON(GameEvents::RefreshInviteNewerDialog) { Refresh(); }
    ON(GameEvents::UpdateNewInviteReward) { Refresh(); }
    ON(GameEvents::CloseInviteNewerDialog, e);
    void Start() override;
    void Refresh();
    void UpdateCountdown();
    VInviteNewerHelper::PlayerType ShownType() const;

    NODE(TabControl, pages);
    NODES(Text, pageTitles);  // both looks of the second page's tab
    NODE(ListView, tasks);
    NODE(VSimpleRewardBubble, bubble);
    NODE(SceneObject, inviterPart, goBind);
    NODE(Text, txtInviteCode, txtInviteNumber, txtCountDown, txtBindCode);
    bool _isOfInvited = false;  // the second page
    List<VInviteNewerHelper::Task> _shown;
};
