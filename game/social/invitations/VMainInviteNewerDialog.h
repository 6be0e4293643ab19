// The invitations of a period that is played for a score: those who were invited fill a bar with chests on it.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/social/invitations/VInviteNewerHelper.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VInviteNewerChestItem : public VComponentBase {
public:
    void Init(Ref<VSimpleRewardBubble> bubble, int rewardIndex);
    CLICK(OnChest);

private:
    void UpdateState();
    NODE(SceneObject, open, close, ready);
    NODE(Text, needCount);
    Ref<VSimpleRewardBubble> _bubble;
    int _rewardIndex = 0;
};

class VMainInviteNewerDialog : public VEventDialog {
public:
    CLICK(OnCopyCode);
    CLICK(OnInviteFriend);
    CLICK(OnHelp);
    CLICK(OnBind);

private:
    std::string ActivityTag() const override { return VInviteNewerHelper::activityTag; }
    ON(GameEvents::UpdateInivtedCount) { Refresh(); }
    ON(GameEvents::UseInviteCodeSuccess) { goBind->SetActive(false); }
    void Start() override;
    void Refresh();
    void UpdateCountdown();

    NODE(Text, friendPageCountDown, myInviteCode, txtScores, txtRule);
    NODE(Image, imgProcces);
    NODE(SceneObject, goBind);
    NODE(VSimpleRewardBubble, cpBubble);
    NODES(VInviteNewerChestItem, chestList);
};
