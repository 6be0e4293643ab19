#include "game/festival/packs/VMainFestivalCurrencyPackageDialog.h"

#include "game/activities/pet/VPetHelper.h"
#include "game/festival/FestivalNow.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/festival/packs/VFestivalCurrencyPackageLogic.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ProductFace.h"
#include "game/tables/queries/HouseQueries.h"
#include "game/tables/queries/ShopQueries.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalCurrencyPackageDialog, "VMainFestivalCurrencyPackageDialog");
TYPE_NAME(VMainFestivalCurrencyPackageItem, "VMainFestivalCurrencyPackageItem");

// ---- the dialog ----
void VFestivalCurrencyPacks::Init(const std::string& popSlot, int furnitureItemId) {
    _furnitureItemId = furnitureItemId;
    auto festival = HouseQueries::GetFestivalByFestivalId(FestivalNow::CurrentRunningFestival());
    if (!festival) {
        Log::Error("VMainFestivalCurrencyPackageDialog: No entry found for festival id '{0}'!",
                   FestivalNow::CurrentRunningFestival());
        return;
    }
    Product packs[2];
    for (int i : {0, 1}) {
        packs[i] = VTableManager::GetIapStoreByID(VFestivalCurrencyHelper::GetCurrencyPckIapByIndex(festival, i));
        if (packs[i]) Send(BiEvents::VGB_PackagePop::Create(packs[i]->Id, popSlot));
    }
    showPacks(festival, packs[0], packs[1]);
    UpdateCountdown();
    Repeat(1, [this] { UpdateCountdown(); });
    VFestivalCurrencyPackageLogic::RecordShown();
}

void VFestivalCurrencyPacks::UpdateCountdown() {
    txtCountdown->text = GameUtils::DurationToHMSOrDayUnified(ToInt(FestivalNow::CurrentRunningFestivalLeftSecs()));
}

// The panel of looks, from which he may have come, has hidden the home's buttons.
void VFestivalCurrencyPacks::On(GameEvents::IAP_PurchaseSuccessFinal&) {
    CloseDialog();
    if (_furnitureItemId > 0)
        Send(GameEvents::AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(false));
}

void VFestivalCurrencyPacks::OnClose() {
    if (isClosing) return;
    CloseDialog();
    if (_furnitureItemId > 0) Send(GameEvents::VGH_OpenSelectFurniturePanel::Create(_furnitureItemId));
}

void VMainFestivalCurrencyPackageDialog::showPacks(Festival festival, Product first, Product second) {
    compItem1->Init(festival, first);
    compItem2->Init(festival, second);
}

// ---- a pack ----
void VMainFestivalCurrencyPackageItem::Init(Row<VTableFestival::Entry> festival, Product product) {
    _festival = festival;
    _product = ProductOffer(product);
    object->SetActive(bool(product));
    if (!product) return;
    VLocalizeLabel::SetText(txtTitle, product->Title);
    showPrice(_product);
    const bool isSoldOut = ShopQueries::IsSoldOut(product);
    goSoldOut->SetActive(isSoldOut);
    btnBuy->object->SetActive(!isSoldOut);
    if (isSoldOut) goDiscount->SetActive(false);

    hideRewards();
    showReward(VTableManager::GetItemByID(product->ItemId), product->ItemNum);
    const VRewardData gems = ProductFace::Gems(product->GemNum);
    showReward(gems.Item, gems.Count);
    for (const VRewardData& booster : ProductFace::Boosters(product)) showReward(booster.Item, booster.Count);
    showFurniture();
}

void VMainFestivalCurrencyPackageItem::showFurniture() {
    auto furniture = _festival->PreviewRes.empty() ? nullptr : VTableManager::GetItemByID(_product->ItemFurnitureId);
    imgFurniture->object->SetActive(bool(furniture));
    txtDesc->object->SetActive(furniture && !_product->Description.empty());
    if (!furniture) return;
    imgFurniture->sprite = furniture->Icon;
    if (!_product->Description.empty()) VLocalizeLabel::SetText(txtDesc, _product->Description);
}

void VMainFestivalCurrencyPackageItem::OnClickBuy() {
    if (!ShopQueries::IsSoldOut(_product)) Send(GameEvents::IAP_BuyProduct::Create(_product, "pop_up"));
}

// The packs may bring furniture for the pet's room. Whether there is any to look at depends on the first pack, also for
// the second one.
void VMainFestivalCurrencyPackageItem::OnClickPreview() {
    auto first = VTableManager::GetIapStoreByID(VFestivalCurrencyHelper::GetCurrencyPckIapByIndex(_festival, 0));
    if (!first || first->ItemFurnitureId < 1) return;
    if (VPetHelper::GetCurPetState() != Pet::EPetUnlockState::UnlockPetRoom)
        GameUtils::Prompt("TID_UI_EXTRA_LEVEL_PET_PREVIEW_UNLOCK");
    else if (!_festival->PreviewRes.empty())
        VUIManager::PushDialog<VGameDialogBase>(_festival->PreviewRes);
}
