// On the official channel the player chooses how to pay.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainShopPayTypeDialog : public VGameDialogBase {
public:
    void Init(const ProductOffer& chosen, std::string openedFrom);
    void OnClickPay(const std::string& store);

private:
    CLICK(OnWeixin) { OnClickPay("Weixin"); }
    CLICK(OnAlipay) { OnClickPay("Alipay"); }
    void UpdatePrice();

    NODE(Text, txtPrice);
    ProductOffer product;
    std::string slot;
};
