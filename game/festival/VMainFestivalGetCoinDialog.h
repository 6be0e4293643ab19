// Tells how to get more of a festival's currency: by levels, and with a pack when there is one.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalGetCoinDialog : public VGameDialogBase {
public:
    MEMBER_ENUM(ShowPackType, None, Sale, Iap, Currency, houseReturn)
    void Init(Row<VTableFestival::Entry> festival, bool lackOfCurrency);
    CLICK(OnShowSalePack);
    CLICK(OnShowPlay);
    void OnClose() override;

private:
    NODE(Text, textTitle, textBuyDesc, textDesc);
    NODE(SceneObject, btnShowSalePack);
    bool _lacksCurrency = false;
    ShowPackType _packType = ShowPackType::None;
};
