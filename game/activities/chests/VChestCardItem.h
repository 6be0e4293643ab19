// A card of the VMainChestOpenDialog.
#pragma once
#include "game/activities/chests/VChestConfig.h"
#include "game/runtime/VComponentBase.h"

class VChestCardItem : public VComponentBase {
public:
    enum class EClaimedState {
        NotClaimed = -1,
        Claimed,
        OpenClaimed,  // bought after it was shown
        WaitClaimed   // greyed: what the player has missed
    };

    void Init(Shared<VChestConfig> chestConfig, int cardIndex);
    void SetNotClaimed();
    void SetClaimed(EClaimedState state, Row<VTableItem::Entry> itemCfg, int rewardNum);
    void ShowReward(EClaimedState state, int rewardIdx);
    void SetStatus(const std::string& textId);
    void Lock();  // he turns it no more
    CLICK(OnClaimClicked);

private:
    NODE(SceneObject, goNotClaimed, goClaimed, goChosen, goMask);
    NODE(Image, imgReward);
    NODE(Text, txtRewardNum, txtRewardName, txtClaimStat);

    Shared<VChestConfig> _chestConfig;
    int _cardIndex = 0;
    EClaimedState _claimedState = EClaimedState::NotClaimed;
};
