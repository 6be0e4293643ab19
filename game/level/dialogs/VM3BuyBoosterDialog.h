// Sells a pack of a booster for gems. Answers its opener once: whether he has it now, and for how many gems.
#pragma once
#include "game/ui/VUIManager.h"

class VM3BuyBoosterDialog : public VGameDialogBase {
public:
    virtual void Init(const std::string& boosterId, Callback<bool, int> answer, bool withoutGemBar);
    void CheckBoosterAndClose(int gemCost);  // a membership may have brought it
    CLICK(OnBuy);
    CLICK(OnClickMembership);
    void OnClose() override;

protected:
    virtual void InitUI();
    virtual void SendBuyBoostersSuccessBI() {}
    void BuyBooster(int buyNum, int gemCost);
    void FinishBuy(bool success, int costGem) { std::exchange(callback, nullptr)(success, costGem); }

    NODE(Text, title, boosterNum, price, desc);
    NODE(Image, icon);
    NODE(SceneObject, gemBar, boosterDiscountObj);
    std::string id;
    Row<VTableBooster::Entry> boosterEntry;
    bool hideGemBar = false;  // asked for by the weekly challenge; the bar is shown all the same

private:
    Callback<bool, int> callback;
};
