// Offers one product of the store during a level: gems, or a package.
#pragma once
#include "game/shop/PackageEntry.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VM3GameBuyShopDialog : public VGameDialogBase {
public:
    void Init(const Shared<PackageEntry>& packageEntry);
    CLICK(OnClickBuy) { Send(GameEvents::IAP_BuyProduct::Create(_product, "game_continue")); }

private:
    ON(GameEvents::IAP_PurchaseSuccessFinal) { OnClose(); }
    void AddItem(const std::string& itemId, int count);

    NODE(Text, gemText, giveGemText, packageGemText, descText, txtPrice);
    NODE(SceneObject, gemOnlyObj, giveGemObj, packageObj);
    NODE(VSimpleRewardItem, boosterItem);
    ProductOffer _product;
};
