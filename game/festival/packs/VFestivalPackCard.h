// What the cards of a festival's packs share: a price beside a discount, and cells for what a pack holds.
#pragma once
#include "engine/ui/Button.h"
#include "game/runtime/VComponentBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VFestivalPackCard : public VComponentBase {
protected:
    using Product = Row<VTableIapStore::Entry>;
    void showPrice(const ProductOffer& product);
    void showReward(Row<VTableItem::Entry> item, int count);  // gems have a place of their own
    void hideRewards();                                       // until some are shown

    NODE(SceneObject, goDiscount, goSoldOut, goDiamondItem);
    NODE(Text, txtDiscount, txtPrice, txtDiamondNum);
    NODE(VSimpleRewardItem, goItemTemplate);
};
