// How the panel of looks is left: with the look, without it, or to where it can be won.
#include "engine/io/Resources.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/activities/luckydraw/VMainPalaceLuckyDrawDialog.h"
#include "game/ads/VMainVideoConfirmDialog.h"
#include "game/ads/VMainVideoFurnitureConfirmDialog.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/packs/VMainFestivalGetFurDialog.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/VMainShopDialog.h"
#include "game/shop/VMainSpecialNoShopDialog.h"
#include "game/ui/VUIManager.h"

// Opens the panel on this look again, when the player comes back from another dialog.
static Callback<> reopening(const LookOffer& offer) {
    return loose([id = offer.furniture->Id] { Send(GameEvents::VGH_OpenSelectFurniturePanel::Create(id)); });
}

void VDecorationSelectPanel::onCancel() {
    const bool isOnItsWay = OfferOf(_currentSelectShowId).CountsDown();
    if (_isClosing || _isTaught || (HasToChoose() && !isOnItsWay)) return;
    if (isOnItsWay) GameUtils::Prompt("TID_UI_WAITING_TIPS");
    Send(GameEvents::FinishDecorationSelect::Create(false, _view, _currentSelectShowId, object, _isBuy));
    Send(GameEvents::PlaySound::Create(ButtonSound::Close));
    Send<GameEvents::ShowNextCountDownFinishFurniture>();
}

void VDecorationSelectPanel::onConfirm() {
    if (_isClosing) return;
    const LookOffer offer = OfferOf(_currentSelectShowId);
    if (!offer.furniture) return;
    // Confirmed before the first look was seen: that has to come now, for it ends the pause of the group's icon.
    if (_defaultChoice.Running() || _firstPreview.Running()) ShowFirstLook();

    if (offer.owned) return Apply();
    // The festival may have ended, or new tables may have come: then the player sees the new price first.
    if (offer.group != _pricedBy ||
        VFestivalHelper::ConvertFestivalCurrency(offer.group, offer.index) != _festivalPrice)
        return updateFurnitureNodes();
    // New tables come before the pictures: nobody pays for a look that cannot be seen yet.
    if (!offer.IsFree() && !Resources::Has(offer.furniture->ArtRes))
        return GameUtils::Prompt("TID_CODE_OTA_RES_DOWNLOAD_STAGE2");
    if (offer.wheel) return OfferWheelLook(offer);
    switch (offer.kind) {
        case PriceKind::LuckyDraw: return OpenLuckyDraw(offer);
        case PriceKind::FurniturePack: return OfferFurniturePack(offer);
        case PriceKind::TotalRecharge:
            PutBackAndHide();
            return Send(TotalRechargeEvent::OpenTotalRechargeDialog::Create(reopening(offer)));
        case PriceKind::Story: return GameUtils::Prompt("TID_CODE_FURNITURE_LOCKED");
        default: break;
    }
    if (offer.CountsDown() || offer.video) return onWatch();

    switch (offer.kind) {
        case PriceKind::Gem:
            if (offer.IsFree()) return Apply();
            PlayHideAnimation();
            return VUIManager::PushDialog<VMainVideoFurnitureConfirmDialog>("Main_Video_Furniture_Comfirm_Dialog")
                ->Init(Applying(offer), reopening(offer), offer.price);
        case PriceKind::FestivalCurrencyPack:
            return WhenDownloaded([] { return VFestivalHelper::IsResourceLoaded(); }, [&] {
                PlayHideAnimation();
                Send(GameEvents::ShowFestivalCurrencyPackage::Create(offer.furniture->Id));
            });
        case PriceKind::ExtraLevel:
            return WhenDownloaded(&VExtraLevelHelper::IsOtaBundleReady, [] {
                Send(ExtraLevelEvents::EnterExtraLevel::Create(VExtraLevelPositionReason::INIT, {}));
            });
        default: return Apply();
    }
}

void VDecorationSelectPanel::onWatch() {
    if (OfferOf(_currentSelectShowId).CountsDown()) return GameUtils::Prompt("TID_UI_WAITING_TIPS");
    PlayHideAnimation();
    Send(GameEvents::PlaySound::Create(ButtonSound::Close));
    VUIManager::PushDialog<VMainVideoConfirmDialog>("Main_Video_Confirm_Dialog")->Init(_view, _currentSelectShowId);
}

// ---- with the look ----

// For a dialog that shows the look's price. Should new tables come meanwhile, the player sees the new price first.
Callback<> VDecorationSelectPanel::Applying(const LookOffer& offer) {
    return own([this, offer] {
        if (gone() || !_view) return;
        if (offer.group != _view->groupEntry()) return reopening(offer)();
        Apply();
    });
}

void VDecorationSelectPanel::Apply() {
    const LookOffer offer = OfferOf(_currentSelectShowId);
    if (!offer.owned && !HasGemsOrOfferMore(offer)) return;
    _view->GetData()->clearCountDownFinishIndexIds();
    _view->ShowFurnitureOutline();
    Send(GameEvents::FinishDecorationSelect::Create(true, _view, _currentSelectShowId, object, _isBuy));
    Send(GameEvents::PlaySound::Create(ButtonSound::Close));
    Send(GameEvents::IntroClickTarget::Create(bindIntroSteps, false));
    // The gems that are left now count, whatever the currency of the price was.
    if (_view && _view->GetRoomView()->IsDecorationMode() && VUserData::Current()->GetGems() < offer.price)
        _furnitureBeforeShop = offer.furniture->Id;
}

// Who has too few is shown where to get more.
bool VDecorationSelectPanel::HasGemsOrOfferMore(const LookOffer& offer) const {
    if (offer.kind != PriceKind::Gem || VUserData::Current()->GetGems() >= offer.price) return true;
    if (VGameRuntime::IsIAPEnabled()) {
        VMainShopDialog::Show("no_gem");
    } else if (VGameRuntime::HasLoggedIn()) {
        VMainSpecialNoShopDialog::ShowDialogFromGame();
    } else {
        GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
    }
    reopening(offer)();
    return false;
}

// ---- to where it is won ----

void VDecorationSelectPanel::OfferWheelLook(const LookOffer& offer) {
    WithFestivalResources([this, offer] {
        PlayHideAnimation();
        VUIManager::PushDialog<VMainFestivalGetFurDialog>("Main_Festival_Get_fur_Dialog")
            ->Init(offer.group, offer.index + 1, Applying(offer), reopening(offer));
    });
}

void VDecorationSelectPanel::OpenLuckyDraw(const LookOffer& offer) {
    onCancel();
    if (!VLuckyDrawHelper::CurrentEventCfg()) return GameUtils::Prompt("TID_UI_PALACE_LUCKY_DRAW_NOT_OPEN");
    if (!VLuckyDrawHelper::IsBundleReady()) return GameUtils::Prompt("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD");
    PutBackAndHide();
    if (auto draw = VMainPalaceLuckyDrawDialog::Show()) draw->SetCloseCallback(reopening(offer));
}

void VDecorationSelectPanel::OfferFurniturePack(const LookOffer& offer) {
    if (!VHouseReturnHelper::IsEventPlay() || !VHouseReturnHelper::IsInHouseReturnRoom()) {
        return WithFestivalResources([this, offer] {
            PutBackAndHide();
            Send(GameEvents::ShowFestivalFurniturePackage::Create(reopening(offer), offer.furniture->Id));
        });
    }
    if (!VHouseReturnHelper::IsResourceForOpenReady()) return GameUtils::Prompt("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD");
    PutBackAndHide();
    Send(HouseReturnEvents::ShowHouseReturnFurniturePackage::Create(reopening(offer), offer.furniture->Id));
}

void VDecorationSelectPanel::PutBackAndHide() {
    _view->UpdateUI();
    PlayHideAnimation();
}

// Goes now, or confirms again after the download.
void VDecorationSelectPanel::WhenDownloaded(Function<bool()> isReady, const Action& go) {
    if (isReady()) return go();
    Send(GameEvents::ShowDownloadingDetail::Create(isReady, loose([panel = Ref(this)] {
        if (panel) panel->onConfirm();
    })));
}

void VDecorationSelectPanel::WithFestivalResources(Action go) {
    Send(GameEvents::LoadFesivalResAndDo::Create(own([this, go](bool loaded) {
        if (!loaded) return Log::Info("Festival resources is not loaded yet");
        if (!gone() && _view) go();
    })));
}
