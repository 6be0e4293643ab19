// Shows what a purchase brought. The player has it already.
#pragma once
#include "game/shop/IIapPurchaseSuccessDialog.h"
#include "game/shop/VRewardData.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainPurchaseSuccessDialog : public VGameDialogBase, public IIapPurchaseSuccessDialog {
public:
    using Product = Row<VTableIapStore::Entry>;
    void SetGivingFestival(Row<VTableFestival::Entry> festival) override { _giver = festival; }
    void Init(Product entry, Callback<> callback) override;
    void OnClose() override;

    Product _entry;

protected:
    virtual void InitUI(Product entry);
    void AddBoosterCell(const VRewardData& reward);
    void HideBoosterPattern();

    Row<VTableFestival::Entry> _giver;
    OPTIONAL_NODE(Text, title);
    OPTIONAL_NODE(Image, furnitureIcon);
    OPTIONAL_NODE(SceneObject, furnitureObj, currencyItem, avatarItem);
    OPTIONAL_NODE(VSimpleRewardItem, boosterItem);

private:
    void ShowFurniture(Product entry);
    void AddCell(const VRewardData& reward);

    Callback<> _callback;
    int _boosterCellCount = 0;
    int _multi = 1;  // a festival's gift to who buys a package
};
