#include "game/level/dialogs/VM3BuyBoosterDialog.h"

#include "game/level/dialogs/DialogParts.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/membership/VUserMemberShipData.h"

TYPE_NAME(VM3BuyBoosterDialog, "Game_Buy_Booster_Dialog");
using namespace LevelDialogs;

void VM3BuyBoosterDialog::Init(const std::string& boosterId, Callback<bool, int> answer, bool withoutGemBar) {
    id = boosterId;
    boosterEntry = VTableManager::GetBoosterByID(id);
    callback = std::move(answer);
    hideGemBar = withoutGemBar;
    if (boosterEntry) InitUI();
}

void VM3BuyBoosterDialog::InitUI() {
    Write(boosterNum, Times(boosterEntry->BuyNum));
    Write(price, boosterEntry->BuyPrice);
    Translate(desc, boosterEntry->Desc);
    Translate(title, boosterEntry->Title);
    if (!boosterEntry->ResourcePck.empty()) icon->sprite = boosterEntry->ResourcePck;
    boosterDiscountObj->SetActive(VUserData::Current()->memberShipData->ShouldShowBoosterDiscountObjForM3(id));
}

void VM3BuyBoosterDialog::OnBuy() {
    if (boosterEntry) BuyBooster(boosterEntry->BuyNum, boosterEntry->BuyPrice);
}

void VM3BuyBoosterDialog::BuyBooster(int buyNum, int gemCost) {
    Callback<bool> paid = own([=, this](bool success) {
        if (!success) return;
        VUserData::Current()->m3UserData->AddBoosterCount(id, buyNum);
        SendBuyBoostersSuccessBI();
        FinishBuy(true, gemCost);
        VUIManager::PopDialog(this);
    });
    Send(GameEvents::BeginnerPackBuyBooster::Create(gemCost, loose([gemCost, paid, slot = id](bool tookOffer) {
        if (!tookOffer) Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, gemCost, paid, slot));
    })));
}

void VM3BuyBoosterDialog::OnClose() {
    CloseDialog();
    FinishBuy(false, 0);
}

void VM3BuyBoosterDialog::OnClickMembership() {
    if (VUserData::Current()->memberShipData->isMember())
        VUIManager::PushDialog<VGameDialogBase>("Main_Membership_Dialog");
    else
        Send(GameEvents::OpenMemberShipBuyDialog::Create(MembershipIntroScenario::FromBooster, {}));
}

void VM3BuyBoosterDialog::CheckBoosterAndClose(int gemCost) {
    if (VUserData::Current()->m3UserData->GetBoosterCount(id) < 1) return;
    object->SetActive(false);
    FinishBuy(true, gemCost);
    VUIManager::PopDialog(this);
}
