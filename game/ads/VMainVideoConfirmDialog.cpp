#include "game/ads/VMainVideoConfirmDialog.h"

#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/RoomPictures.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainVideoConfirmDialog, "Main_Video_Confirm_Dialog");

void VMainVideoConfirmDialog::Init(Ref<VFurnitureGroupView> view, int selectShowId) {
    const bool rvAvailable = Ask<GameEvents::VGA_CheckRvAvailability>(VRvType::getFurniture);
    _view = view;
    _currentSelectShowId = selectShowId;
    _group = view->GetData()->entry();
    _itemId = _group->GetSelectShowByIndex(selectShowId - 1);
    _price = _group->GetShowPriceNumByIndex(selectShowId - 1);
    _waiting = VTableManager::GetRoomByID(_group->RoomId)->FurnitureVideoWaiting;

    const char* offer = _waiting < 1 ? "TID_UI_FURNITURE_AD_SPE" : "TID_UI_FURNITURE_AD";
    VLocalizeLabel::SetText(contentLabel, rvAvailable ? offer : "TID_CODE_FURNITURE_AD_NOT_READY");
    VLocalizeLabel::SetText(timeLabel, "TID_CODE_FURNITURE_AD", GameUtils::DurationToHMSOrDayUnified(_waiting));
    timeLabel->object->SetActive(rvAvailable && _waiting >= 1);
    priceLabel->text = std::to_string(_price);
    priceIcon->sprite = VResourceManagerEx::LoadImageOrRaw(VGameTableTools::GetItemIcon(PaidItemId()));
    InitFurnitureIcon();

    Send(GameEvents::VGA_PrepareRvForRvType::Create(VRvType::getFurniture));
    Send(GameEvents::SetRVFurnitureItem::Create(_itemId));
    noAd->SetActive(!rvAvailable);
    noAdButton->SetActive(!rvAvailable);
    watchButton->SetActive(rvAvailable);
}

void VMainVideoConfirmDialog::InitFurnitureIcon() {
    std::string icon;
    if (auto item = VTableManager::GetItemByID(_itemId); item && !item->Icon.empty())
        icon = VResourceManagerEx::LoadImageOrRaw(item->Icon);
    FurnitureIcon->overrideSprite = icon;
    auto furniture = VTableManager::GetFurnitureByID(_itemId);
    if (!icon.empty() || !furniture) return;
    auto show = [this](std::string picture) {
        if (FurnitureIcon) FurnitureIcon->overrideSprite = std::move(picture);
    };
    LoadRoomPicture(furniture->Icon, own(show));
}

void VMainVideoConfirmDialog::WatchRV() {
    if (!Ask<GameEvents::VGA_CheckRvAvailability>(VRvType::getFurniture)) return GameUtils::Prompt("TID_UI_NO_VIDEO");
    VRvExtra extra;
    extra.rewarded = own([this](bool watched) {
        if (watched) OnWatched();
    });
    Send(GameEvents::VGA_TryShowRv::Create(VRvType::getFurniture, extra));
}

// This dialog, and even the room, may have gone during the video.
void VMainVideoConfirmDialog::OnWatched() {
    auto record = VUserData::Current()->ownedHouses->GetFurGroupDataById(_group->Id);
    if (_waiting >= 1) {
        record->UpdateCountDownGetIds(_currentSelectShowId, StableTime::Now());
        if (!gone()) OnCloseAndOpenSelectPanel();
        return Send<GameEvents::CheckCountDownFurniture>();
    }
    popDialogNeedUpdateAllRoomUis = false;
    if (!gone()) CloseDialog();
    if (_view) {
        Send(GameEvents::RVFurnitureWatchSuccessByNotWaitting::Create(_view, _currentSelectShowId, true, 0));
    } else {
        record->addOwnedSelectShowId(_currentSelectShowId, true);
        record->notifyDataChange();
    }
    GameUtils::Prompt("TID_UI_VIDEO_FURNITURE_GET");
}

PriceKind VMainVideoConfirmDialog::KindOfPrice() const { return PriceKindOf(_group, _currentSelectShowId - 1); }

// Looks whose kind has no currency cost coins when there is no video.
static VItemType currencyWithoutVideo(PriceKind kind) {
    const VItemType currency = CurrencyOf(kind);
    return currency == VItemType::INVALID ? VItemType::COIN : currency;
}

int VMainVideoConfirmDialog::PaidItemId() const {
    if (KindOfPrice() == PriceKind::Festival) return _group->GetShowPriceCurByIndex(_currentSelectShowId - 1);
    return VGameTableTools::GetItemIdOfType(currencyWithoutVideo(KindOfPrice()));
}

void VMainVideoConfirmDialog::Buy() {
    const int paidItemId = PaidItemId();
    Callback<bool> answer = own([this, paidItemId](bool paid) {
        if (paid) OnPaid(paidItemId);
    });
    if (KindOfPrice() != PriceKind::Festival) {
        const VItemType currency = currencyWithoutVideo(KindOfPrice());
        return Send(GameEvents::UserCheckAndCostItem::Create(currency, _price, answer, "furniture"));
    }
    auto furniture = _view->GetData()->getDecoratedFurnitureEntry(_currentSelectShowId);
    const std::string result = furniture ? std::to_string(furniture->Id) : "";
    Send(GameEvents::UserCheckAndCostItem::Create(paidItemId, _price, answer, "furniture", result));
}

void VMainVideoConfirmDialog::OnPaid(int paidItemId) {
    popDialogNeedUpdateAllRoomUis = false;
    if (Ask<GameEvents::VGH_IsDecorationMode>()) {
        DialogType = DialogTypes::None;  // else its close would bring back the home's whole display
        Send(GameEvents::AdjustUIOnDecorationMode::Create(true));
    }
    if (!gone()) CloseDialog();
    Send(GameEvents::RVFurnitureBuySuccess::Create(_view, _currentSelectShowId, paidItemId));
}

void VMainVideoConfirmDialog::OnCloseAndOpenSelectPanel() {
    CloseDialog();
    Send(GameEvents::VGH_OpenSelectFurniturePanel::Create(_itemId));
}
