// Products of the store as the dialogs of festivals show them: a name, a price beside the full one, how often they may
// be bought, and what they hold.
#pragma once
#include "engine/ui/Button.h"
#include "game/runtime/VComponentBase.h"
#include "game/shop/festivalsale/VSaleFurnitureItem.h"

class VIapPackItemBase : public VComponentBase {
public:
    using Product = Row<VTableIapStore::Entry>;
    void Init(Product entry, const std::string& slot);  // without a product the item hides
    static std::string GetTagLoclizeKeyByLimitType(int buyLimitType);
    CLICK(OnBuy, virtual);

    ProductOffer packageEntry;

protected:
    virtual void InitUI();
    virtual void UpdateExtra();
    virtual void UpdatePrice();
    virtual void UpdateSoldOutStyle();

    NODE(Text, txtTitle, txtPrice, txtOrgPrice, txtExtra);
    OPTIONAL_NODE(Text, txtTag);
    NODE(Button, btnBuy);
    OPTIONAL_NODE(SceneObject, boughtRoot);

private:
    ON(GameEvents::IAP_InitSuccess);
    std::string _slot;
};

class VIapPackItemEnergy : public VIapPackItemBase {
    void InitUI() override;
    NODE(Text, CDText);
};

class VIapPackItemWithFestivalCurrency : public VIapPackItemBase {
protected:
    void InitUI() override;
    NODE(SceneObject, currencyItem);
    OPTIONAL_NODE(SceneObject, gemItem, boosterItem);
};

class VIapPackItemWithFurniture : public VIapPackItemBase {
    void InitUI() override;
    void InitFurnitures();
    NODE(VSaleFurnitureItem, furnitureItem);
    OPTIONAL_NODE(SceneObject, currencyItem, boosterItem);
};
