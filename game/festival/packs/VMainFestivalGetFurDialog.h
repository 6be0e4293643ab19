// Sells a look of a festival's furniture in one of three ways: for gems, on its wheel, or in a pack of the room.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalGetFurDialog : public VGameDialogBase {
public:
    using Group = Row<VTableFurnitureGroup::Entry>;
    void Init(Group group, int look, Callback<> confirm, Callback<> cancel);  // looks count from 1
    void OnClose() override;
    CLICK(OnCostGem);
    CLICK(OnWheel);
    CLICK(OnIAP) { Send(GameEvents::IAP_BuyProduct::Create(_pack, "pop_up")); }

private:
    ON(GameEvents::FestivalEnd) { OnClose(); }
    ON(GameEvents::IAP_PurchaseSuccessFinal, e) {
        if (_pack && e.id == _pack->Id) CloseDialog();
    }
    void Enabled() override {
        Repeat(1, [this] { UpdateCountdown(); });
    }
    void UpdateCountdown();

    NODE(Text, txtPrice, txtPackPrice, txtCountdown);
    NODE(SceneObject, content, limitedPack);
    NODE(Image, imgDisplay);
    Group _group;
    int _look = 0;
    ProductOffer _pack;  // none: the room has no such pack
    Callback<> _confirm, _cancel;
};
