#include "game/activities/chests/VMainChestOpenDialog.h"

#include "engine/core/Random.h"
#include "game/ads/VAdLogic.h"
#include "game/ads/VRvComp.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainChestOpenDialog, "Main_Chest_Open_Dialog");

namespace {
using CardState = VChestCardItem::EClaimedState;
constexpr double BETWEEN_CARDS = 0.1, BETWEEN_CARD_FLIGHTS = 0.15;

List<int> cardIndicesWithout(int taken) {
    List<int> indices{0, 1, 2};
    indices.Remove(taken);
    return indices;
}
}  // namespace

void VMainChestOpenDialog::Init(VChestType chestType, int chestId) {
    _chestType = chestType;
    _chestId = chestId;
    _chestCfg = VChestConfig::CreateChestConfig(chestType, chestId);
    PrepareVideos();
    PlaySound("ui_lv_chest");
    onePickBtn->SetActive(false);
    allPickBtn->SetActive(false);
    for (int i = 0; i < CARD_COUNT; ++i) {
        cards[i]->SetNotClaimed();
        cards[i]->Init(_chestCfg, i);
    }
    ShowPhase(goNotClaimed);
    txtClaimAll->text = std::to_string(_chestCfg->GetAllNeedGem());
    txtClaimRemaining->text = txtClaimAll->text;
}

void VMainChestOpenDialog::PrepareVideos() {
    for (auto& video : object->GetBelow<VRvComp>(true)) {
        video->rvType = _chestType == VChestType::CHALLENGE ? VRvType::challengeChest : VRvType::levelChest;
        if (VAdLogic::IsValidRvType(video->rvType)) Send(GameEvents::VGA_PrepareRvForRvType::Create(video->rvType));
        video->OnUpdateInfo();
    }
}

void VMainChestOpenDialog::ShowPhase(const Ref<SceneObject>& panel) {
    for (auto& phase : {goNotClaimed, goOneClaimed, goTwoClaimed, goAllClaimed}) phase->SetActive(phase == panel);
}

void VMainChestOpenDialog::LeavePhase(const Ref<SceneObject>& panel, Action afterwards) {
    _phase = Phase::MoreArePicked;
    for (auto& card : cards) card->SetStatus("TID_CODE_COLLECTED");
    PlaySound("ui_lv_chest_card");
    PlayObjectAnimation(panel, "UI_Cheset_Open_button_disapper", std::move(afterwards));
}

VMainChestOpenDialog::Rewards VMainChestOpenDialog::RewardsAt(const List<int>& rewardIndices) const {
    Rewards rewards;
    for (int index : rewardIndices) rewards[_chestCfg->GetIdByIndex(index)] += _chestCfg->GetNumByIndex(index);
    return rewards;
}

void VMainChestOpenDialog::Claim(const List<int>& rewardIndices) {
    const Rewards rewards = RewardsAt(rewardIndices);
    for (auto& [itemId, count] : rewards) {
        _pickedRewards[itemId] += count;
        FlyingReward held(VUserDataUtils::GetSubType(VTableManager::GetItemByID(itemId)), itemId, count);
        if (held.type != VItemType::GEM) held.HoldCounters();  // those wait beside the balance
        _held.push_back(held);
    }
    Send(GameEvents::ClaimChest::Create(_chestType, _chestId, rewards));
}

// ---- the free card ----

void VMainChestOpenDialog::PickRandomOne() { cards[Random::Range(0, CARD_COUNT)]->OnClaimClicked(); }

void VMainChestOpenDialog::PickOneReward(int rewardIdx, int cardIdx) {
    _phase = Phase::OneIsPicked;
    _biFreeReward = RewardsAt({rewardIdx});
    _remainingRewards = cardIndicesWithout(rewardIdx);
    _remainingCards = cardIndicesWithout(cardIdx);
    PlaySound("ui_lv_chest_card");
    for (int k = 0; k < _remainingCards.Count(); ++k)
        cards[_remainingCards[k]]->ShowReward(CardState::WaitClaimed, _remainingRewards[k]);
    ShowPhase(goOneClaimed);
    goBtnClose->SetActive(true);
    Claim({rewardIdx});
    onePickBtn->SetActive(true);
}

// ---- the others ----

void VMainChestOpenDialog::OfferGems(const Ref<SceneObject>& button) {
    if (_phase < Phase::CardsTurn)
        Send(GameEvents::PickAllChestByGem::Create(_chestType, _chestId, button->WorldPosition()));
}

void VMainChestOpenDialog::On(GameEvents::DoPickAll& e) {
    if (_phase >= Phase::CardsTurn) return;
    const bool hasPickedOne = std::exchange(_phase, Phase::CardsTurn) == Phase::OneIsPicked;
    _biWatchRV = e.type == "video";
    _biGemCost = _biWatchRV ? 0 : _chestCfg->GetAllNeedGem();
    for (int i = 0; i < _chestCfg->IdCount(); ++i)
        _biTotalReward[_chestCfg->GetIdByIndex(i)] += _chestCfg->GetNumByIndex(i);
    for (auto& card : cards) card->Lock();
    if (!hasPickedOne)
        DoPickAll();
    else if (_biWatchRV)
        DoPickRemainingOne();
    else
        DoPickRemaining();
    allPickBtn->SetActive(true);
    onePickBtn->SetActive(false);
}

void VMainChestOpenDialog::DoPickAll() {
    for (int i = 0; i < CARD_COUNT; ++i) {
        cards[i]->SetStatus("TID_CODE_COLLECTED");
        Delay(GEM_COST_FLY_DURATION + BETWEEN_CARDS * i, [this, i] { cards[i]->ShowReward(CardState::Claimed, i); });
    }
    ShowPhase(goAllClaimed);
    Delay(GEM_COST_FLY_DURATION + BETWEEN_CARDS * (CARD_COUNT - 1),
          [this] { LeavePhase(goNotClaimed, [this] { goBtnClose->SetActive(true); }); });
    Claim({0, 1, 2});
}

void VMainChestOpenDialog::DoPickRemaining() {
    for (int k = 0; k < _remainingCards.Count(); ++k)
        Delay(GEM_COST_FLY_DURATION + BETWEEN_CARDS * k,
              [this, k] { cards[_remainingCards[k]]->ShowReward(CardState::OpenClaimed, _remainingRewards[k]); });
    Delay(GEM_COST_FLY_DURATION, [this] { LeavePhase(goOneClaimed, [this] { ShowPhase(goAllClaimed); }); });
    Claim(_remainingRewards);
}

void VMainChestOpenDialog::DoPickRemainingOne() {
    cards[_remainingCards[0]]->ShowReward(CardState::OpenClaimed, _remainingRewards[0]);
    LeavePhase(goOneClaimed, [this] { ShowPhase(goTwoClaimed); });
    Claim({_remainingRewards[0]});
}

// ---- closing ----

void VMainChestOpenDialog::OnClose() {
    if (isClosing || _phase == Phase::CardsTurn) return;
    BiOpenLevelChest();
    for (int i = 0; i < _held.Count(); ++i) {
        auto fly = [reward = _held[i], from = VUserDataUtils::GetAddItemPosOffset(i)] {
            if (reward.type != VItemType::GEM) return reward.Fly(from);
            Send(GameEvents::UserAddItemWithAnim::Create(reward.itemId, 0, "chest", from));
        };
        RoutineExtensions::DoDelay(loose(fly), BETWEEN_CARD_FLIGHTS * i);
    }
    VUIManager::PopDialog(Ref(this), loose([type = _chestType, id = _chestId] {
        Send(GameEvents::ChestDialogClosed::Create(type, id));
    }));
}

void VMainChestOpenDialog::BiOpenLevelChest() const {
    const std::string kind = _chestType == VChestType::CHALLENGE ? "weekly_challenge" : "level";
    const std::string payment = _biWatchRV ? "video" : "gem";
    auto user = VUserData::Current();
    Send(BiEvents::VGB_SendLevelChestOpenBi::Create(kind, _chestId, !_biFreeReward.Empty(), _biGemCost > 0, _biWatchRV,
                                                    _biGemCost, user->GetGems() + user->GetGemsDelay(), _biFreeReward,
                                                    _biTotalReward));
    Send(BiEvents::VGB_SendChestOpenBi::Create(kind, _chestId,
                                               _phase == Phase::MoreArePicked ? payment : std::string("free"),
                                               user->GetGems(), _pickedRewards));
}
