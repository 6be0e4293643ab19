#include "game/level/dialogs/VM3BuyBooster2TypeDialog.h"

TYPE_NAME(VM3BuyBooster2TypeDialog, "Game_Buy_Booster_2type_Dialog");

void VM3BuyBooster2TypeDialog::InitUI() {
    VM3BuyBoosterDialog::InitUI();
    onePrice->text = std::to_string(boosterEntry->BuyPriceS);
    originalPrice->text = std::to_string(boosterEntry->BuyPriceS * boosterEntry->BuyNum);
    if (!boosterEntry->Resource.empty()) oneImage->sprite = boosterEntry->Resource;
}

void VM3BuyBooster2TypeDialog::OnBuyOne() {
    if (boosterEntry) BuyBooster(1, boosterEntry->BuyPriceS);
}
