#include "game/festival/packs/VMainFestivalFurniturePackageDialog.h"

#include "game/festival/FestivalNow.h"
#include "game/festival/packs/VFestivalIapPackageHelper.h"
#include "game/festival/packs/VMainFestivalFurniturePreviewDialog.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/room/VRoomView.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/tables/queries/ShopQueries.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalFurniturePackageDialog, "VMainFestivalFurniturePackageDialog");
TYPE_NAME(VMainFestivalFurniturePackageItem, "VMainFestivalFurniturePackageItem");
TYPE_NAME(VMainFestivalFurniturePackageBonus, "VMainFestivalFurniturePackageBonus");

// ---- the dialog ----
static void recordShown(int roomId) {  // only noted: nothing reads it
    const std::string festivalId = FestivalNow::CurrentRunningFestival();
    Preferences.SetInt(Format("festival_furniture_package_pop_date_for {0} {1}", festivalId, roomId),
                       VTimeUtils::TimeToDateInt(GameDate::Now()));
}

void VMainFestivalFurniturePackageDialog::Init(const std::string& festivalId, int iapId1, int iapId2, int furnitureId,
                                               Callback<> closeCallback, const std::string& popSlot) {
    _parameter = {festivalId, iapId1, iapId2, furnitureId, std::move(closeCallback)};
    auto room = VRoomChapterHelper::OwnShownRoom();
    for (auto [iapId, item] : {std::pair(iapId1, compItem1), {iapId2, compItem2}}) {
        if (item) item->object->SetActive(iapId > 0);
        if (!item || iapId <= 0) continue;
        if (VTableManager::GetIapStoreByID(iapId)) Send(BiEvents::VGB_PackagePop::Create(iapId, popSlot));
        item->Init(this, iapId, BuyIdOf(iapId));
    }
    const bool isUnfinished = VHouseReturnHelper::IsEventPlay() && room && !room->decorated();
    ShopCells::Show(tipDesc, isUnfinished);
    if (isUnfinished) ShopCells::SetText(tipDesc, "TID_IAP_FESTIVAL_FURNITURE_PACK_BUY_DESC_1");
    UpdateCountdown();
    if (room) recordShown(room->id());
}

int VMainFestivalFurniturePackageDialog::BuyIdOf(int iapId) const {
    auto room = VRoomChapterHelper::OwnShownRoom();
    const bool hasReturned = room && VHouseReturnHelper::CheckIsPlayHouseReturnFestival(_parameter.FestivalId);
    return hasReturned ? VHouseReturnHelper::ConvertFesFurIapIdToBuyIapId(iapId, room->entry()) : -1;
}

int VMainFestivalFurniturePackageDialog::SecondsLeft(const std::string& festivalId) {
    if (festivalId == FestivalNow::CurrentRunningFestival())
        return std::max(0, ToInt(FestivalNow::CurrentRunningFestivalLeftSecs()));
    const bool hasReturned = festivalId == VHouseReturnHelper::GetCurFestivalId();
    return hasReturned ? std::max(0, VHouseReturnHelper::GetEndCountdown()) : 0;
}

void VMainFestivalFurniturePackageDialog::UpdateCountdown() {
    const int seconds = SecondsLeft(_parameter.FestivalId);
    txtCountdown->text = GameUtils::DurationToHMSOrDayUnified(seconds);
    if (seconds < 1) OnClose();
}

void VMainFestivalFurniturePackageDialog::SetIntervalBeforePreview() {
    for (auto& item : {compItem1, compItem2})
        if (item) item->SetIntervalBeforePreview();
}

void VMainFestivalFurniturePackageDialog::OnClose() {
    if (isClosing) return;
    CloseDialog();
    std::exchange(_parameter.CloseCallback, nullptr)();
}

// ---- a pack ----
void VMainFestivalFurniturePackageItem::Init(Ref<VMainFestivalFurniturePackageDialog> dialog, int iapId, int buyId) {
    _dialog = dialog;
    _shown = VTableManager::GetIapStoreByID(iapId);
    if (!_shown) return Log::Error("No entry found for iap id '{0}'!", iapId);
    ShopCells::SetText(txtDescription, _shown->Description);
    ShopCells::SetText(packTitle, _shown->Title);
    ShopCells::SetWholeSprite(imgDisplay, _shown->IconRes);
    Product sold = VTableManager::GetIapStoreByID(buyId);
    _pack = sold ? ProductOffer(sold, _shown) : ProductOffer(_shown);
    UpdateBuyIapUi();
}

void VMainFestivalFurniturePackageItem::UpdateBuyIapUi() {
    ShopCells::Show(DisCountRoot, _pack->ExtraPercent > 0);
    if (txtDiscount) ProductFace::ShowDiscount(txtDiscount, _pack);
    txtPrice->text = _pack.Price();
    if (txtOriginalPrice) txtOriginalPrice->text = _pack.PriceWithoutDiscount();

    const bool isSoldOut = ShopQueries::IsSoldOut(_pack);
    ShopCells::Show(goBought, isSoldOut);
    btnBuy->object->SetActive(!isSoldOut || !goBought);
    btnBuy->interactable = !isSoldOut;
    if (isSoldOut) VLocalizeLabel::SetText(txtPrice, "TID_UI_FESTIVAL_FURNITURE_PACK_IS_BUY");

    ShopCells::Show(compBonus, _pack->BonusId > 0);
    if (compBonus && _pack->BonusId > 0) compBonus->Init(_pack->BonusId, _pack->BonusNum);
}

void VMainFestivalFurniturePackageItem::OnClickBuy() { Send(GameEvents::IAP_BuyProduct::Create(_pack, "pop_up")); }

void VMainFestivalFurniturePackageItem::SetIntervalBeforePreview() { _nextPreviewTime = Clock::realTime + 1; }

void VMainFestivalFurniturePackageItem::OnClickPreview() {
    if (Clock::realTime < _nextPreviewTime) return;
    _nextPreviewTime = Clock::realTime + 2;
    const List<int> furniture = _shown ? VFestivalIapPackageHelper::FurnitureIn(_shown->Id) : List<int>();
    auto room = VMainFestivalFurniturePreviewDialog::ShownRoom();
    if (furniture.empty() || !room) return;
    auto loaded = loose([dialog = _dialog, furniture, pack = _pack] {
        if (!dialog) return;
        const std::string name = dialog->dialogName;
        const auto parameter = dialog->Parameter();
        dialog->CloseDialog();
        auto preview = VUIManager::PushDialogIfNotExist<VMainFestivalFurniturePreviewDialog>(
            "Main_Festival_Furniture_Preview_Dialog");
        if (preview) preview->Init(furniture, name, parameter, pack);
    });
    room->PreloadFurniturePreview(furniture, loaded, [] { GameUtils::Prompt("TID_UI_NO_FURNITURE_PREVIEW_DESC"); });
}

// ---- its bonus ----
void VMainFestivalFurniturePackageBonus::Init(int itemId, int count) {
    auto item = VTableManager::GetItemByID(itemId);
    if (!item)
        return Log::Error("<FurniturePackage> VMainFestivalFurniturePackageBonus.Init: Invalid Item Id '{0}'!", itemId);
    VLocalizeLabel::SetText(BonusTitle, item->Title);
    BonusNum->text = std::to_string(count);
    BonusIcon->sprite = item->Icon;
}
