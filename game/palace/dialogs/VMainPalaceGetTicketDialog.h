// Sells palace tickets for gems, in steps.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/ui/VGameDialogBase.h"

class VMainPalaceGetTicketDialog : public VGameDialogBase {
public:
    enum class GetPalaceTicketDialogPoppedByType { LuckyDrawSpinOnce, LuckyDrawSpinContinuous, TicketLabel };
    // At once, or after the download of what the palace needs.
    static void Show(GetPalaceTicketDialogPoppedByType type);

    CLICK(OnBtnPlus) { OfferWithinLimits(_buyNum + TicketStep()); }
    CLICK(OnBtnMinus) { OfferWithinLimits(_buyNum - TicketStep()); }
    CLICK(OnBtnExchange);
    void OnClose() override;

private:
    void InitType(GetPalaceTicketDialogPoppedByType type);
    void OfferWithinLimits(int tickets);
    void Offer(int tickets);  // also beyond the limits, for a draw that needs more
    static int TicketStep();

    NODE(Text, desc, number, costGem);
    NODE(Button, btnPlus, btnMinus);
    int _buyNum = 0, _costNum = 0;
    static inline PerPlayer<int> _lastBuyNum = 0;  // what he left in the dialog when he closed it
};
