// Tells how coins are earned and leads to the next level, or the same for tickets and the weekly challenge.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainGetCoinDialog : public VGameDialogBase {
public:
    static void ShowForTickets();
    void Init(bool isCoin);
    CLICK(OnConfirm);

private:
    void Start() override { Init(_isCoin); }

    NODE(Text, lblCoinTitle, lblCoinContent);
    NODE(Image, imgCoinContent);
    NODES(SceneObject, ticketParts);  // shown in place of title, text and picture of the coins
    bool _isCoin = true;
};
