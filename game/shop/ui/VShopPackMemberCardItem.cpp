#include "game/shop/ui/VShopPackMemberCardItem.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ShopCells.h"
#include "game/shop/membership/MembershipRewards.h"
#include "game/shop/membership/VUserMemberShipData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VShopPackMemberCardItem, "VShopPackMemberCardItem");

void VShopPackMemberCardItem::InitUI() {
    auto membership = VGameTableTools::GetMemberShioEntryByIapId(entry->Id);
    VLocalizeLabel::SetText(offTxt, "TID_CODE_SALE",
                            GameUtils::ConvertExtraToOffByLanguage(static_cast<float>(membership->ShowSaleOff), 0));
    const bool isDaily = VUserData::Current()->memberShipData->isFirstRewardCollected();
    VLocalizeLabel::SetText(desc, isDaily ? "TID_UI_MEMBERSHIP_DAILY_GIFT_DESC" : "TID_UI_MEMBERSHIP_ONCE_REWARD_DESC");
    const auto rewards = isDaily ? MembershipRewards::Daily(membership) : MembershipRewards::Once(membership);
    if (rewards.empty() || rewards.Count() > 3) Log::Error("奖励数量错误： {0}", rewards.Count());

    for (const auto& place : {gemRewardObj, energyRewardObj, boosterRewardObj}) place->SetActive(false);
    bool hasMainReward = false;
    for (const VRewardData& reward : rewards) {
        const bool isGem = reward.Item->Type == "gem";
        if ((isGem || reward.Item->Type == "unlimited_energy") && !std::exchange(hasMainReward, true))
            SetReward(isGem ? gemRewardObj : energyRewardObj, reward);
        else
            SetReward(boosterRewardObj->ActiveItself() ? ShopCells::Add(boosterRewardObj) : boosterRewardObj, reward);
    }
}

void VShopPackMemberCardItem::SetReward(const Ref<SceneObject>& place, const VRewardData& reward) {
    place->SetActive(true);
    imgNoReward->object->SetActive(false);
    ShopCells::Fill(place, reward.Item->Icon,
                    reward.Item->Type == "gem" ? std::to_string(reward.Count)
                                               : ShopCells::AmountOf(reward, GameUtils::UnlimitedEnergyDurationToHMS));
}

void VShopPackMemberCardItem::OnBuy() {
    using enum MembershipIntroScenario;
    Send(GameEvents::OpenMemberShipBuyDialog::Create(slot == "iap_shop" ? FromShop : FromPopUpShop, Callback<>()));
    if (MarkShop()) VUIManager::PopDialog(parent);
}
