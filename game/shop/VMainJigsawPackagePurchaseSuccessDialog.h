// Pays the chest of the jigsaw package that was bought, and shows what it held.
#pragma once
#include "game/playerdata/FlyingReward.h"
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainJigsawPackagePurchaseSuccessDialog : public VMainPurchaseSuccessDialog {
public:
    void OnClose() override;
    void OnDisappearFinished() override { VGameDialogBase::OnDisappearFinished(); }  // the next package follows

private:
    void InitUI(Product entry) override;
    void AddCurrencyCell(const VRewardData& reward);

    Row<VTableJigsawPackage::Entry> _jpEntry;
    List<FlyingReward> _held;  // until it closes
};
