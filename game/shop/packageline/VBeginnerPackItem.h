// A pack in a dialog of its own: what it holds, its price beside the full one, its time.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/runtime/VComponentBase.h"
#include "game/shop/VRewardData.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VBeginnerPackItem : public VComponentBase {
public:
    using Product = Row<VTableIapStore::Entry>;
    virtual void Init(Product entry, std::string slot);
    CLICK(OnBuy);
    void ShowTip(const Ref<VSimpleRewardItem>& boosterCell);  // the booster's name
    void HideTips() { ShowTip(nullptr); }

    bool isClickBuy = false;

protected:
    virtual void InitTitle();
    virtual void UpdateSoldOutStyle();
    virtual void UpdatePrice();
    virtual void UpdateTime();
    virtual void InitCurrencys();
    virtual void InitItems();
    void AddBoosterItem(const VRewardData& booster);
    Ref<VSimpleRewardItem> AddCommonItem(const VRewardData& reward);
    int SecondsLeft() const;

    NODE(VSimpleRewardItem, boosterItem);
    NODE(Button, boughtButton);
    NODE(SceneObject, boughtRoot);
    OPTIONAL_NODE(VSimpleRewardItem, gemItem);
    OPTIONAL_NODE(Text, title, txtTime, txtPrice, txtOrgPrice, txtExtra);
    OPTIONAL_NODE(Image, icon);
    OPTIONAL_NODE(SceneObject, noItemPic);
    ProductOffer _entry;

private:
    void InitUI();
    ON(GameEvents::IAP_InitSuccess);

    std::string _slot;
    PhoneTime _packActiveTime;
    List<Ref<VSimpleRewardItem>> itemList;  // the boosters
    RoutineHandle _timer;
};

class VBeginnerPackLineItem : public VBeginnerPackItem {
    void InitCurrencys() override;
    void UpdateTime() override;
    void UpdateSoldOutStyle() override {}  // a line may sell again what was bought before
};

class VBeginnerPackSingleItem : public VBeginnerPackItem {
    void InitTitle() override;
    void InitCurrencys() override;
    NODE(SceneObject, Title1, Title2);
    OPTIONAL_NODE(Text, GemNum);
};

class VIapLimitPackSingleItem : public VBeginnerPackItem {
    void InitCurrencys() override;
};
