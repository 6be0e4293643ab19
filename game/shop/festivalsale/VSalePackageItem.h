// The part of a sale package that costs the festival's currency.
#pragma once
#include "engine/ui/Button.h"
#include "game/runtime/VComponentBase.h"
#include "game/shop/festivalsale/VSaleFurnitureItem.h"
#include "game/shop/festivalsale/VSalePackageHelper.h"

class VSaleBoosterItem : public VComponentBase {
public:
    void Init(Row<VTableItem::Entry> item, int count);

private:
    NODE(Text, txtNum);
    NODE(Image, imgIcon);
};

class VSalePackageItem : public VComponentBase {
public:
    void Init(VSalePackageHelper::Package package);
    CLICK(OnBuy);
    Vector3 GetBuyButtonWorldPos() const { return boughtButton->object->WorldPosition(); }
    void HideBuyButton() { boughtButton->object->SetActive(false); }

private:
    void UpdatePrice();
    void UpdateItems();

    NODE(Image, imgBg, imgPrice, imgOrgPrice);
    NODE(Text, txtTitle, txtPrice, txtOrgPrice, txtExtra);
    NODE(Button, boughtButton);
    NODE(SceneObject, boughtRoot);
    NODE(VSaleBoosterItem, boosterItem);
    NODE(VSaleFurnitureItem, furnitureItem);
    VSalePackageHelper::Package _entry;
};
