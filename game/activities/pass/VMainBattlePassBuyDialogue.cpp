#include "game/activities/pass/VMainBattlePassBuyDialogue.h"

#include "engine/io/Store.h"
#include "game/activities/pass/PassDialogs.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ShopCells.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBattlePassBuyDialogue, "VMainBattlePassBuyDialogue");
TYPE_NAME(VMainNewBattlePassBuyDialog, "VMainNewBattlePassBuyDialog");

using Helper = VBattlePassHelper;

void VMainBattlePassBuyDialogue::Start() {
    if (!Preferences.Has(BattlePassBuyHelpDialogOpenedKey)) {
        Preferences.SetString(BattlePassBuyHelpDialogOpenedKey, "true");
        Preferences.Save();
    }
    Init();
    Listen<BattlePassProp::State>([this](auto&) {
        if (!Helper::IsActivityOpen()) OnClose();
    });
}

void VMainBattlePassBuyDialogue::Init() {
    auto pass = Helper::GetBattlePassEntry();
    if (!pass) return Log::Error("Happened again??");  // the season has no row
    if (auto event = Helper::GetBattlePassEvtEntry())
        VLocalizeLabel::SetText(m_TitleTips, "TID_CODE_BATTLE_PASS_BUY_PRICILEGE_EXTRA_DESC",
                                GameUtils::Localization(event->Title));
    const std::string name = GameUtils::Localization(pass->PassName);
    VLocalizeLabel::SetText(m_Title, pass->PassName);
    VLocalizeLabel::SetText(m_DesText, "TID_UI_BATTLE_PASS_BUY_DES", name);
    VLocalizeLabel::SetText(m_Tips2Text, "TID_CODE_BATTLE_PASS_BUY_TIPS_2", name);
    _pass = ProductOffer(VTableManager::GetIapStoreByID(pass->IapId));
    for (auto& plane : {energyPlane, energyPlaneTip}) ShopCells::Show(plane, Helper::IsHaveExtraEnergyPlane(pass));

    const bool isBought = Helper::EventData()->isBoughtCredit;
    if (isBought)
        ShopCells::SetText(m_BuyButtonText, PassTheme::Of(Helper::GetBattlePassType(pass->Id)).onText);
    else if (_pass)
        VLocalizeLabel::SetPlainText(m_BuyButtonText, VBattlePassData::GetLocalizedPrice(_pass));
    else
        Log::Error("Get Battle Pass Price Error!");
    ShowBought(isBought);
    PassDialogs::ShowLook(avatar, avatarFrame);
    InitExtraUi(pass);
}

void VMainBattlePassBuyDialogue::ShowBought(bool isBought) {
    m_BuyButtonObj->SetActive(!isBought);
    m_PassOnObj->SetActive(isBought);
}

void VMainBattlePassBuyDialogue::OnBuy() {
    if (Helper::IsActivityOpen())
        Send(GameEvents::IAP_BuyProduct::Create(_pass, ""));
    else
        GameUtils::Prompt("TID_CODE_FESTIVAL_TICKET_NOT_AVAILABLE");
}

// ---- with all that the paid track gives ----

void VMainNewBattlePassBuyDialog::InitExtraUi(Pass battlePassEntry) {
    const auto totals = Helper::GetBattlePassTotalItemNum(battlePassEntry->Id, true);
    auto show = [&](const Ref<Text>& label, VItemType kind) {
        VLocalizeLabel::SetPlainText(label, Format("X{0}", totals.Get(kind)));
    };
    show(gemNumText, VItemType::GEM);
    show(boosterNumText, VItemType::BOOSTER);
    show(baseCoinNumText, VItemType::COIN);
    show(petCoinNumText, VItemType::PET_COIN);
    VLocalizeLabel::SetPlainText(unlimitedBoosterNumText,
                                 GameUtils::UnlimitedEnergyDurationToHMS(totals.Get(VItemType::UNLIMITED_BOOSTER)));
    const bool hasOnlyPetCoins = totals.Get(VItemType::PET_COIN) > 0 && totals.Get(VItemType::COIN) < 1;
    coinDecorObj->SetActive(!hasOnlyPetCoins);
    petCoinDecorObj->SetActive(hasOnlyPetCoins);

    PassDialogs::ShowFreeMoves(extraRewardObj, moreStepImg);
}
