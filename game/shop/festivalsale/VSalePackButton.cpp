#include "game/shop/festivalsale/VSalePackButton.h"

#include "game/festival/VFestivalHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/shop/ShopCells.h"
#include "game/shop/festivalsale/VSalePackageHelper.h"
#include "game/tables/VGameTableTools.h"

namespace GameEvents::view::widget {
TYPE_NAME(VSalePackButton, "Button-festival-sale");
static const HomeButton salePackButton("Button-festival-sale", HomeColumn::Left, 40, HomeButton::WithFestival);

void VSalePackButton::Start() {
    Listen<FestivalStateUpdated>([this](auto&) { InitEntry(); });
    Listen<FestivalResLoadSuccess>([this](auto&) { InitEntry(); });
    Listen<SalePackageStateChanged>([this](auto&) { InitEntry(); });
    Listen<UserDataProps::Level>([this](auto&) { InitEntry(); });
    InitEntry();
    PlayObjectAnimation(animRoot, "UI_main_beginnerpack_idle");
}

void VSalePackButton::InitEntry() {
    const bool isOffered = VFestivalHelper::FestivalActive() && VSalePackageHelper::HaveSalePackage() &&
                           !VSalePackageHelper::IsSalePackageSoldOut();
    const bool isLoaded = VFestivalHelper::IsResourceLoaded();
    object->SetActive(isOffered && isLoaded);
    if (isOffered && !isLoaded) return Send(LoadFesivalResAndDo::Create());
    if (!isOffered) return;
    ShopCells::SetSprite(Icon, VSalePackageHelper::GetCurrentSalePackage()->Icon);
    CheckButton();
    if (_tickCallback.Running()) return;
    _tickCallback = VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(
        1, loose([self = Ref(this)] { return !self || self->CheckButton(); }));
}

bool VSalePackButton::CheckButton() {
    const bool isOver = !VFestivalHelper::FestivalActive();
    const int left = ToInt(VFestivalHelper::CurrentRunningFestivalLeftSecs());
    if (isOver || left < 1) object->SetActive(false);
    leftTimeLabel->text = GameUtils::DurationToHMSOrDayUnified(std::max(0, left));
    ExpireObj->SetActive(
        VGameTableTools::IsPackageNeedToShowExpireReminder(left, VGameRuntime::GameConfig()->PackageNoticeTime));
    return isOver;
}

void VSalePackButton::OnShowDetailDialog() {
    Send<CheckMainDialogMenu>();
    if (VFestivalHelper::IsResourceDownloaded()) return Send(SalePackShowDialog::Create(false));
    GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
}
}  // namespace GameEvents::view::widget
