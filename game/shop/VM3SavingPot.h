// Shows what a won level has put into the piggy bank, and closes by itself.
#pragma once
#include "game/shop/BankSavingState.h"
#include "game/ui/VUIManager.h"
#include "game/ui/widgets/NumberAnim.h"

class VM3SavingPot : public VGameDialogBase {
    CLICK(OnClickClose);
    void Start() override;
    void Frame() override;
    Routine Save(BankSavingState saving);

    NODE(SceneObject, transPiggyBank, transPiggyBankCurrencyObject, transPiggyBankFullObject, transEarnings);
    NODE(Text, txtCurrencyCount, txtEarningCount);
    std::optional<NumberAnim> _saved, _earned;
    bool _isLeaving = false;  // a tap may come just before it closes by itself
};
