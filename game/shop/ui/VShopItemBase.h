// A card of the shop. It is filled once, from its product and from what the player has bought.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VShopItemBase : public VComponentBase {
public:
    using Product = Row<VTableIapStore::Entry>;
    virtual void Init(Product product, Ref<VGameDialogBase> dialog, std::string openedFrom);
    CLICK(OnBuy, virtual);

    ProductOffer entry;

protected:
    enum MarkType { Hot = 1, Best, Member };
    virtual void InitUI() = 0;
    bool MarkShop();  // tells the shop that the player wanted something; false when the card is in no shop

    Ref<VGameDialogBase> parent;
    std::string slot;
};

// The card of a pack, as opposed to a heap of gems.
class VShopPackItemBase : public VShopItemBase {};
