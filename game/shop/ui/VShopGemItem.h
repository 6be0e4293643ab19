// The card of a heap of gems.
#pragma once
#include "game/shop/ui/VShopItemBase.h"

// The gift that a festival adds to a heap of gems.
class VShopItemFestivalGiveItem : public VComponentBase {
public:
    void Init(Row<VTableFestival::Entry> festival);

private:
    NODE(Image, markFestival, icon);
    NODE(Text, txtNum);
};

class VShopGemItem : public VShopItemBase {
public:
    virtual void InitFestivalUI(Row<VTableFestival::Entry> festival);

private:
    void InitUI() override;
    void UpdatePrice();
    ON(GameEvents::IAP_InitSuccess) { UpdatePrice(); }

    OPTIONAL_NODE(SceneObject, markHot, markBest);
    NODE(SceneObject, markDouble, gem, doubleGem);
    NODE(Image, icon, doubleIcon);
    NODE(Text, txtGem, txtPrice, txtGiftNum, txtDoubleGem, txtDoubleMarkGem);
    NODE(VShopItemFestivalGiveItem, festivalRoot);
};
