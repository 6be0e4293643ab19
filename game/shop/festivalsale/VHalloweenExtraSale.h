// For who has bought the sale package of one festival: two more packs of its currency, for a time.
#pragma once
#include "game/runtime/VTimerManager.h"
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
class VHalloWeenExtraSalePackButton : public VComponentBase {
public:
    CLICK(OnShowFestivalExtraSalePackDialog);

private:
    void Start() override;
    void Removed() override { _tick.Stop(); }
    void InitEntry();
    static double GetInterval();  // seconds until it is offered; below 0: it is
    bool CheckButton();           // true when the festival is over

    NODE(Text, leftTimeLabel);
    NODE(Image, Icon);
    NODE(SceneObject, animRoot);
    VelSDK::LoopedCallback _tick;
};
}  // namespace GameEvents::view::widget
