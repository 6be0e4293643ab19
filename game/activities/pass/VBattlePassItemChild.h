// One reward of the battle pass, on the free or the paid track. A tap claims it, or tells what it is.
#pragma once
#include "game/activities/pass/PassReward.h"

class VBattlePassItemChild : public PassReward {
public:
    void Init(int currentRewardLevel, int rewardLevel, bool isFree);
    CLICK(OnClaim);
    CLICK(OnBg);
    static std::string GetBattlePassTip1();  // text id: why he should buy the pass
    void ShowClaimBtn();

private:
    bool IsPaidFor() const;  // free, or the pass is his
    bool IsSingle(VItemType kind) const;
    bool IsLook() const { return IsSingle(VItemType::HEAD_SCULPTURE) || IsSingle(VItemType::HEAD_FRAME); }
    void ShowState(int currentRewardLevel);
    void ShowClaimed(bool isClaimed);
    void BindTutorial();
    void ShowReward();
    void ShowFrame(const std::string& path) override;
    void OnClaimed(bool success, int chestId);
    void ShowNewLook() const;
    void AskForBubble(const std::string& description, bool showDetail, int chestId) const;
    static std::string PassTip();

    NODE(SceneObject, check, locked, btnClaim);
    NODE(Image, avatarFrame);
    OPTIONAL_NODE(SceneObject, lizi, specialBg);  // sparks and background of the big rewards
    OPTIONAL_NODE(Image, chestRewardIcon);        // for several at once

    int _rewardLevel = 0, _chestId = -1;
    bool _isFree = false;
    List<VChestRewardItem> _chestRewardItemList;
};
