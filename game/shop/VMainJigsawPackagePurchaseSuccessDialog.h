// Shows what the box of a festival's package held.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainJigsawPackagePurchaseSuccessDialog : public VMainPurchaseSuccessDialog {
public:
    void SetBoxContents(const List<VChestRewardItem>& contents) override { _contents = contents; }
    void OnClose() override;

private:
    void InitUI(Product entry) override;
    void AddCurrencyCell(const VRewardData& reward);

    List<VChestRewardItem> _contents;
};
