#include "game/palace/dialogs/VMainPalaceGetEnergyDialog.h"

#include "game/events/Ask.h"
#include "game/palace/VPalaceEnergyHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainPalaceGetEnergyDialog, VMainPalaceGetEnergyDialog::TemplateName);

void VMainPalaceGetEnergyDialog::Init() {
    EnergyNum->text = GameUtils::FormatX(VGameRuntime::GameConfig()->PalaceEnergyBuy);
    GemNum->text = GameUtils::FormatX(VGameRuntime::GameConfig()->PalaceEnergyCost);
}

// He may buy several times, until it is full.
void VMainPalaceGetEnergyDialog::OnClickBuy() {
    if (VPalaceEnergyHelper::IsEnergyFull()) {
        GameUtils::Prompt("TID_CODE_ENERGY_FULL");
        return CloseDialog();
    }
    if (Ask<PalaceEvents::CheckBuyPalaceEnergyGemEnough>())
        return Send(PalaceEvents::BuyPalaceEnergy::Create(true, {}));
    VUIManager::PopDialog(this);
    Send(GameEvents::ShowItemShop::Create(VItemType::GEM));
}
