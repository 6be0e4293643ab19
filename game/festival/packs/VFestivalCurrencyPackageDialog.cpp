// Sells the packs of a festival's currency with a character of that festival beside them.
#include "game/festival/packs/VMainFestivalCurrencyPackageDialog.h"
#include "game/resources/VResourceManager.h"
#include "game/shop/festivalsale/VIapPackItemBase.h"

using VFestivalCurrencyPackageItem = VIapPackItemWithFestivalCurrency;

class VFestivalCurrencyPackageDialog : public VFestivalCurrencyPacks {
public:
    void OnClose() override;

private:
    void showPacks(Festival festival, Product first, Product second) override;

    NODE(VFestivalCurrencyPackageItem, package1, package2);
    NODE(SceneObject, decorateRoot);
    Ref<SceneObject> _character;
};
TYPE_NAME(VFestivalCurrencyPackageDialog, "VFestivalCurrencyPackageDialog");

void VFestivalCurrencyPackageDialog::showPacks(Festival festival, Product first, Product second) {
    package1->Init(first, "pop_up");
    package2->Init(second, "pop_up");
    if (festival->CharacterTemplateRes.empty()) return;
    _character = VResourceManager::CreateSync<SceneObject>(festival->CharacterTemplateRes, decorateRoot);
    PlayObjectAnimation(_character, "open");
}

void VFestivalCurrencyPackageDialog::OnClose() {
    if (isClosing) return;
    PlayObjectAnimation(_character, "close");
    Send<GameEvents::SalePackDialogClosed>();
    VFestivalCurrencyPacks::OnClose();
}
