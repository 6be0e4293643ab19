#include "game/activities/pass/VBattlePassCardItem.h"

#include "game/activities/pass/VBattlePassHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/ShopCells.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VBattlePassCardItem, "VBattlePassCardItem");

void VBattlePassCardItem::Start() {
    constexpr double untilBooked = 0.5;  // the logic hears of the purchase after this card
    Listen<GameEvents::BattlePassBuy>([this](auto&) { Delay(untilBooked, [this] { UpdateStatusUi(); }); });
    auto pass = VBattlePassHelper::GetBattlePassEntry();
    const bool hasPlane =
        pass && VGameTableTools::IsEnergyPlaneSupport() && VBattlePassHelper::IsHaveExtraEnergyPlane(pass);
    ShopCells::Show(haveEnergy, hasPlane);
    ShopCells::Show(noEnergy, !hasPlane);
}

void VBattlePassCardItem::Enabled() {
    if (VUserData::Current()) UpdateStatusUi();
}

void VBattlePassCardItem::UpdateStatusUi() {
    const bool isBought = VBattlePassHelper::EventData()->isBoughtCredit;
    ShopCells::Show(lockObj, !isBought);
    ShopCells::Show(unlockObj, isBought);
}
