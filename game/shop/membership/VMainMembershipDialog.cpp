#include "game/shop/membership/VMainMembershipDialog.h"

#include "game/level/dialogs/VM3BuyBoosterDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/shop/membership/VMemberShipLogic.h"

TYPE_NAME(VMainMembershipDialog, "Main_Membership_Dialog");
TYPE_NAME(VMainMembershipItem, "VMainMembershipItem");
TYPE_NAME(VMainMembershipButton, "VMainMembershipButton");
static const HomeButton membershipButton("Button-vip", HomeColumn::Right, 90, HomeButton::Always);

void VMainMembershipDialog::Start() {
    compDailyGemItem->Init();
    boosterItem->Init();
    Listen<MemberShipProps::State>([this](auto& e) {
        if (!e.isMember) OnClose();
    });
    Listen<GameEvents::IAP_PurchaseSuccessFinal>([this](auto&) { OnClose(); });
}

// The page may have been opened from the sale of a booster that was missing in a level: he may have bought it here.
void VMainMembershipDialog::OnClose() {
    if (isClosing) return;
    for (const char* name : {"Game_Buy_Booster_Dialog", "Game_Buy_Booster_2type_Dialog"})
        if (auto sale = VUIManager::FindDialogByName(name).as<VM3BuyBoosterDialog>())
            sale->CheckBoosterAndClose(boosterItem->GemCost());
    VGameDialogBase::OnClose();
}

// ---- the gems of the day ----

void VMainMembershipItem::Init() {
    goOnline->SetActive(VGameRuntime::HasLoggedIn());
    goOffline->SetActive(!VGameRuntime::HasLoggedIn());
}

void VMainMembershipItem::Start() {
    if (auto terms = VMemberShipLogic::Terms()) txtGemNum->text = std::to_string(terms->MemLoginRewardGem);
    Listen<MemberShipProps::HaveMemberDailyGem>([this](auto& e) {
        btnCollect->object->SetActive(e.have);
        txtCollected->object->SetActive(!e.have);
    });
}

void VMainMembershipItem::OnClickCollect() {
    Send(GameEvents::GetMemberShipDailyGem::Create(btnCollect->object->WorldPosition()));
}
