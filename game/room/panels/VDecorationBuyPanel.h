// Offers a furniture group that is not bought yet. It only asks: the home logic pays.
#pragma once
#include "game/room/panels/VDecorationPanelBase.h"
#include "game/room/panels/VDecorationPriceLine.h"

class VDecorationBuyPanel : public VDecorationPanelBase {
public:
    // How the tables number the price of a group. Nobody reads these: PriceKindOf knows the numbers too.
    static constexpr int KEY_PRICE_TYPE_COIN = 0, KEY_PRICE_TYPE_GEM = 1, KEY_PRICE_TYPE_SPECIAL = 2,
                         KEY_PRICE_TYPE_TICKET = 3, KEY_PRICE_TYPE_FESTIVAL = 4, KEY_PRICE_TYPE_PET_ICON = 5;

    virtual void initialize(Ref<VFurnitureGroupView> view);
    CLICK(onBuy, virtual);
    void onCancel() override;
    CLICK(OnBeside);
    void forceClose() { _isClosing = false; }  // its buttons work again: the auto-player does not wait for clips

    // ---- previews of the furniture: no player sees their button yet ----
    CLICK(OnPreview);
    CLICK(OnCancelPreivew);
    void UpdatePriviewButton(bool isLeft);

protected:
    using Price = std::pair<int, int>;  // in the group's own currency, and in gems
    virtual Price PriceNow() const;
    bool HasNewPrice() const;
    void OfferAnew();
    Ref<VFurnitureGroupView> m_view;
    Row<VTableFurnitureGroup::Entry> _entry;
    bool _isPreviewing = false;

private:
    void Wake() override;
    void Start() override;
    void ShowPrice();
    void ShowMarks();
    void Place();
    void ShowPreviewing(bool previewing);
    bool MayBeBought() const;

    NODE(Text, furnitureGroupNameText);
    NODE(VCurrencyMarks, currency);
    OPTIONAL_NODE(Text, costText);        // a price in gems
    OPTIONAL_NODE(Text, costCommonText);  // a price in anything else
    OPTIONAL_NODE(Text, festivalGemText, specialDesc);
    OPTIONAL_NODE(SceneObject, festivalGemObj, giftTip, freeTag, previewBgObj, commonBgObj);
    NODE(SceneObject, topTriangle, bottomTriangle, leftTriangle, rightTriangle);
    NODE(SceneObject, previewButton, previewingButton, previewBg, aniMark, newTag);
    PROP(float, orginPreviewPosX) = 0;

    Price _shownPrice;
    Vector3 _topTriangleAtRest, _bottomTriangleAtRest, _leftTriangleAtRest, _rightTriangleAtRest;
};
