// Offers the one or two larger packs of the running festival.
#pragma once
#include "game/shop/festivalsale/VIapPackItemBase.h"
#include "game/ui/VGameDialogBase.h"

class VMainFestivalIapPackageBase : public VGameDialogBase {
public:
    void Init();

protected:
    virtual List<Ref<VIapPackItemBase>> items() const { return {}; }

private:
    ON(GameEvents::IAP_PurchaseVerified) { OnClose(); }
    ON(GameEvents::FestivalEnd) { OnClose(); }
    void RefreshLeftTime();

    NODE(Text, txtLeftTime);
};

class VMainFestivalIapPackageDialog : public VMainFestivalIapPackageBase {
    List<Ref<VIapPackItemBase>> items() const override { return {package1, package2}; }
    NODE(VIapPackItemBase, package1, package2);
};

class VMainFestivalIapSinglePackageDialog : public VMainFestivalIapPackageBase {
    List<Ref<VIapPackItemBase>> items() const override { return {package1}; }
    NODE(VIapPackItemBase, package1);
};
