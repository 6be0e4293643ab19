// The card of a pack: gems and boosters, perhaps only for a time or so many a day.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/shop/ui/VShopItemBase.h"

class VShopPackItem : public VShopPackItemBase {
protected:
    void InitUI() override;

private:
    void UpdatePrice();  // once: only heaps of gems follow the store when its prices come later
    bool IsMemberPack() const;
    void ShowMarks();
    void ShowKind();
    void ShowLimits();
    void Frame() override;

    NODE(Text, txtGem, txtPrice);
    OPTIONAL_NODE(Text, title, title2, title3, txtTime, txtBuyNum, soldOutText);
    OPTIONAL_NODE(Image, icon, markMulti);
    OPTIONAL_NODE(SceneObject, goTimeBackground, boosterItem, beginnerObj, normalObj, memberObj);
    OPTIONAL_NODE(SceneObject, markHot, markBest, markMember, memberBgObj, normalBgObj, buyBtnGo, soldOutBtnGo);
    PhoneTime packActiveTime;
    int lastRemainTime = -1;
};
