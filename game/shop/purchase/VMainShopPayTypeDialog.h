// On the official channel the player chooses how to pay.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainShopPayTypeDialog : public VGameDialogBase {
public:
    void Init(int productId, std::string openedFrom);
    void OnClickPay(const std::string& store);

private:
    CLICK(OnWeixin) { OnClickPay("Weixin"); }
    CLICK(OnAlipay) { OnClickPay("Alipay"); }
    void UpdatePrice();

    NODE(Text, txtPrice);
    int id = 0;
    std::string slot;
};
