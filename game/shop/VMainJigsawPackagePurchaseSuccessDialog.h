// Shows what the box of a festival's package held.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainJigsawPackagePurchaseSuccessDialog : public VMainPurchaseSuccessDialog {
public:
    void ShowsDrawn(const List<VChestRewardItem>& drawn) override { _drawn = drawn; }
    void OnClose() override;
    void OnDisappearFinished() override { VGameDialogBase::OnDisappearFinished(); }  // the next package follows

private:
    void InitUI(Product entry) override;
    void AddCurrencyCell(const VRewardData& reward);

    List<VChestRewardItem> _drawn;
};
