// Two more packs of one festival's currency, for players who have bought its sale package.
#pragma once
#include "game/festival/packs/VFestivalPackButton.h"
#include "game/shop/festivalsale/VIapPackItemBase.h"
#include "game/ui/VGameDialogBase.h"

class VHalloweenSalePackageItem : public VIapPackItemWithFestivalCurrency {
public:
    void OnBuy() override;

private:
    void InitUI() override;
    void UpdateSoldOutStyle() override;
    bool IsBoughtOnce() const;
    OPTIONAL_NODE(SceneObject, markOnce);
    OPTIONAL_NODE(Image, icon);
};

class VMainHalloweenExtraSalePackageDialog : public VGameDialogBase {
public:
    void Init();

private:
    ON(GameEvents::IAP_PurchaseSuccessFinal) { OnClose(); }
    bool RefreshLeftTime();
    NODE(VHalloweenSalePackageItem, limitIapItem, commonIapItem);
    OPTIONAL_NODE(Text, txtLeft);
};

namespace GameEvents::view::widget {
class VHalloWeenExtraSalePackButton : public VFestivalPackButton {
public:
    static constexpr const char* FestivalId = "halloween_2018";
    static bool IsItsFestival();
    static bool IsOffered();  // eight hours after the sale package was bought; sooner in the festival's last two days

private:
    ON(RefreshHalloweenButton) { InitEntry(); }
    bool hasPack(Festival) const override { return IsOffered(); }
    std::string iconOf(Festival) const override {
        return Format("Festival/{0}/Icon/icon_festival_package_2", FestivalId);
    }
    void showPack() const override { Send<HalloweenExtraSalePackShowDialog>(); }
};
}  // namespace GameEvents::view::widget
