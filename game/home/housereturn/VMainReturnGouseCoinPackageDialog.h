// Sells the currency of the festival that has come back: it shows the festival's own pack at the price of the event's.
#pragma once
#include "game/tables/defs/VTableHouseReturn.h"
#include "game/ui/VGameDialogBase.h"

class VMainReturnGouseCoinPackageDialog : public VGameDialogBase {
public:
    using Period = Row<VTableHouseReturn::Entry>;
    using Festival = Row<VTableFestival::Entry>;
    static void Show(Period entry, Festival fesEntry);  // unless it is open
    void Init(Period entry, Festival fesEntry);
    CLICK(OnClickBuyButton) { Send(GameEvents::IAP_BuyProduct::Create(_pack, "pop_up")); }

private:
    ON(GameEvents::IAP_PurchaseSuccessFinal) { OnClose(); }
    ON(HouseReturnEvents::UpdateState, e);
    void Enabled() override {
        Repeat(1, [this] { UpdateCountdown(); });
    }
    void UpdateCountdown();
    void UpdateBuyIapUi();

    NODE(Text, Title, txtCountdown, CoinCount, CoinPackDescription, txtPrice, extraTxt);
    NODE(SceneObject, extraRoot);
    NODE(Image, CoinSprite);
    ProductOffer _pack;
    bool _isForReviewers = false;  // who may see it while no event runs
};
