#include "game/festival/packs/VMainFestivalFurniturePackageAwardDialog.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/shop/ShopCells.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalFurniturePackageAwardDialog, "Main_Festival_Furniture_Package_Award_Dialog");

void VMainFestivalFurniturePackageAwardDialog::Init(Row<VTableIapStore::Entry> entry, Callback<> callback) {
    const std::string awarded = VResourceManagerEx::LoadImageOrRaw(entry->IconRes + "_get");
    ShopCells::SetWholeSprite(imgDisplay, awarded.empty() ? entry->IconRes : awarded);
    VLocalizeLabel::SetText(title, entry->Title);
    ClosedEvent += std::move(callback);
    // The panel of looks may have hidden the home's buttons before.
    ClosedEvent +=
        loose([] { Send(GameEvents::AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(false)); });
}
