#include "game/shop/recharge/VTotalRechargeIcon.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/shop/ShopCells.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VTotalRechargeIcon, "Button-total-recharge");
static const HomeButton totalRechargeIcon("Button-total-recharge", HomeColumn::Left, 10, [] {
    return VGameTableTools::GetMinShowLevelForEventType(VTotalRechargeHelper::ActivityTag);
});

void VTotalRechargeIcon::Start() {
    Listen<TotalRechargeEvent::EventState>([this](auto&) { InitStatus(); });
    Listen<UserDataProps::Level>([this](auto&) { InitStatus(); });
    Listen<TotalRechargeEvent::NotifyAddCharge>([this](auto&) { InitStatus(); });
    Listen<TotalRechargeEvent::NotifyClaimReward>([this](auto&) { InitStatus(); });
    InitStatus();
}

void VTotalRechargeIcon::InitStatus() {
    StopRoutines();
    auto event = VTotalRechargeHelper::UserData().IsOpen() ? VTotalRechargeHelper::CurrentEventEntry() : nullptr;
    const bool shows = event && VUserData::Current()->GetLevel() >= event->ShowLevel;
    object->SetActive(shows);
    if (!shows) return;
    ShopCells::SetSprite(imgIcon, event->Icon);
    goClaimable->SetActive(!VTotalRechargeHelper::GetClaimableReward().empty());
    Repeat(0.5, [this] { UpdateCountdown(); });
    UpdateCountdown();
}

void VTotalRechargeIcon::UpdateCountdown() {
    const int left = VTotalRechargeHelper::GetEndCountdown();
    txtTime->text = GameUtils::DurationToHMSOrDayUnified(left);
    if (left <= 0) object->SetActive(false);
}

void VTotalRechargeIcon::OnClick() {
    Send<GameEvents::CheckMainDialogMenu>();
    if (VTotalRechargeHelper::UserData().IsOpen())
        Send(TotalRechargeEvent::OpenTotalRechargeDialog::Create(Callback<>()));
}
