// A chest of three cards. One is free; gems turn all, a video one more. The VChestLogic grants each pick at once.
#pragma once
#include "game/activities/chests/VChestCardItem.h"
#include "game/playerdata/FlyingReward.h"
#include "game/ui/VGameDialogBase.h"

class VMainChestOpenDialog : public VGameDialogBase {
public:
    void Init(VChestType chestType, int chestId);
    CLICK(PickAll) { OfferGems(btnPickAllByGem); }
    CLICK(PickRemaining) { OfferGems(btnPickRemainingByGem); }
    CLICK(PickRandomOne);
    void OnClose() override;

private:
    MEMBER_ENUM(Phase, Untouched, OneIsPicked, CardsTurn, MoreArePicked)
    using Rewards = Dict<int, int>;  // how many, by item
    static constexpr int CARD_COUNT = 3;
    static constexpr double GEM_COST_FLY_DURATION = 1.2;

    ON(GameEvents::ChestRewardPicked, e) { PickOneReward(e.rewardIdx, e.cardIndex); }
    ON(GameEvents::DoPickAll, e);
    void PrepareVideos();
    void OfferGems(const Ref<SceneObject>& button);
    void PickOneReward(int rewardIdx, int cardIdx);
    void DoPickAll();
    void DoPickRemaining();
    void DoPickRemainingOne();
    Rewards RewardsAt(const List<int>& rewardIndices) const;
    void Claim(const List<int>& rewardIndices);
    void ShowPhase(const Ref<SceneObject>& panel);
    void LeavePhase(const Ref<SceneObject>& panel, Action afterwards);
    void BiOpenLevelChest() const;

    NODE(SceneObject, goNotClaimed, goOneClaimed, goTwoClaimed, goAllClaimed);
    NODE(SceneObject, goBtnClose, onePickBtn, allPickBtn, btnPickAllByGem, btnPickRemainingByGem);
    NODE(Text, txtClaimAll, txtClaimRemaining);
    NODES(VChestCardItem, cards);

    int _chestId = 0;
    VChestType _chestType{};
    Shared<VChestConfig> _chestCfg;
    Phase _phase = Phase::Untouched;
    List<int> _remainingRewards, _remainingCards;  // after the free pick; each card shows the reward at its place
    Rewards _pickedRewards;
    List<FlyingReward> _held;  // until it closes

    Rewards _biFreeReward, _biTotalReward;
    int _biGemCost = 0;
    bool _biWatchRV = false;
};
