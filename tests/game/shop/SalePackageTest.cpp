// What a festival has on sale.
#include "engine/data/Json.h"
#include "engine/scene/Application.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/shop/festivalsale/VHalloweenExtraSale.h"
#include "game/shop/festivalsale/VSalePackageData.h"
#include "game/shop/festivalsale/VSalePackageHelper.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"
#include "tests/Templates.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/home/Homes.h"
#include "tests/game/shell/Pop.h"
#include "tests/game/shop/Customer.h"

namespace {
constexpr int package = 1;

struct SalePackages : Customer {
    void ArriveInFestival() {
        ArriveAt(12);
        Fill(VTableManager::GetFestival(), {{{"ID_ID", "1"},
                                             {"ID_PLATFORM_ID", "winter_joy"},
                                             {"ID_PLATFORM", "ALL"},
                                             {"ID_TITLE", "TID_UI_SALE_PACKAGE"},
                                             {"ID_FESTIVAL_ICON", "snowflake"},
                                             {"ID_ROOM_BUTTON_NAME", "TID_HOUSE_2801"},
                                             {"ID_SALE_PACKAGE_ID", "1"}}});
        VGameTableTools::Reset();
        RunFestival("winter_joy", 90000);
        Player().ModifyCoins(2000, true);
    }
    static int Bought() { return Player().salePackageData->GetPackageBuyCount(package); }
    static Ref<SceneObject> Part(const char* name) { return VUIManager::GetTop()->object->FindBelow(name); }
    static Ref<VGameDialogBase> PopUp() {
        auto opened = Pop(VPopEvent::sale_package, VPopCondition::m3_pass);
        World::Run(1);
        return opened;
    }
};
}  // namespace

TEST_F(SalePackages, BothPartsAreBoughtOnce) {
    ArriveInFestival();
    Send(GameEvents::SalePackShowDialog::Create(false));
    World::Run(1);
    LookAt("sale_package");
    EXPECT_TRUE(Part("uiFestival")->Active());
    const int64_t gems = Player().GetGems(), coins = Player().GetCoins();
    const int hammers = Player().m3UserData->GetBoosterCount("in_one_erase");
    auto buy = ButtonOf(Part("commonItem"), "OnBuy");
    TapOn(buy);
    TapOn(buy);
    EXPECT_EQ(Player().GetCoins(), coins - 600);
    EXPECT_EQ(Player().GetGems(), gems + 30);
    EXPECT_EQ(Player().m3UserData->GetBoosterCount("in_one_erase"), hammers + 3);
    EXPECT_GT(Player().energyData->unlimitedEnergyRemainingTime(), 3500);
    EXPECT_EQ(Bought(), 1);
    World::Run(3);
    ASSERT_EQ(Top(), "Main_Purchase_Success_Fur_Dialog") << VUIManager::DumpUIStack();
    LookAt("sale_package_bought");
    Tap("OnClose");
    World::Run(2);
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_FALSE(VSalePackageHelper::IsSalePackageSoldOut());

    Send(GameEvents::SalePackShowDialog::Create(true));
    World::Run(1);
    LookAt("sale_package_half");
    const auto promised = AmountsIn(Part("iapItem"));
    TapOn(ButtonOf(Part("iapItem"), "OnBuy"));
    World::Run(1);
    Pay();
    EXPECT_EQ(AmountsIn(VUIManager::GetTop()->object), promised);
    EXPECT_EQ(Player().GetGems(), gems + 30 + 420);
    EXPECT_FALSE(IsOpen("Main_Sale_Package_Dialog"));
    EXPECT_TRUE(VSalePackageHelper::IsSalePackageSoldOut());
}

TEST_F(SalePackages, WhoCannotPayKeepsAllAndTheHomeIsFreeAgain) {
    ArriveInFestival();
    Player().SetCoins(10);
    Send(GameEvents::SalePackShowDialog::Create(false));
    World::Run(1);
    TapOn(ButtonOf(Part("commonItem"), "OnBuy"));
    World::Run(3);
    EXPECT_EQ(Bought(), 0);
    EXPECT_EQ(Player().GetCoins(), 10);
    CloseAll();
    Tap("OnSetting");
    EXPECT_EQ(Top(), "Main_Settings_Dialog");
}

TEST_F(SalePackages, WhatWasPaidForIsHisWhateverHappensToTheDialog) {
    ArriveInFestival();
    const int64_t gems = Player().GetGems();
    Send(GameEvents::SalePackBuy::Create(package));
    EXPECT_EQ(Player().GetGems(), gems + 30);
    World::Run(2);
    EXPECT_EQ(Top(), "Main_Purchase_Success_Fur_Dialog");
}

TEST_F(SalePackages, TheDialogOpensByItselfOnceInAFestival) {
    ArriveInFestival();
    SetFestivalLoaded(false);
    EXPECT_FALSE(PopUp()) << "its pictures are not here yet";
    SetFestivalLoaded(true);
    ASSERT_TRUE(PopUp());
    Tap("OnClose");
    EXPECT_FALSE(PopUp());

    bool isOnSale = false;
    auto ask = [&](int packId) {
        Send(GameEvents::OpenDialogIfPackageIsOnSale::Create(VFurnitureGroupGetWay::sale_pck, packId,
                                                             loose([&](bool is) { isOnSale = is; }), false));
        return isOnSale;
    };
    EXPECT_TRUE(ask(package));
    EXPECT_FALSE(ask(package + 1));
}

TEST(SalePackageRecord, KeepsItsForm) {
    GameEvents::model::VSalePackageData record;
    record.FromJsonString(R"({"packages":[{"id":5,"buyCount":2}]})");
    EXPECT_EQ(record.GetPackageBuyCount(5), 2);
    EXPECT_EQ(record.ToJsonString(), R"({"packages":[{"id":5,"buyCount":2}]})");
    for (const char* broken : {R"({"packages":"none"})", "{}"}) {
        record.FromJsonString(broken);
        EXPECT_EQ(record.ToJsonString(), R"({"packages":[]})") << broken;
    }
}

TEST_F(SalePackages, TheButtonAtHomeLastsAsLongAsTheOffer) {
    ArriveInFestival();
    auto atHome = VUIManager::LoadButton("Button-festival-sale");
    atHome->SetParent(VUIManager::GetTop()->object);
    World::Run(1.2);
    ASSERT_TRUE(atHome->Active());
    Shot("sale_package_button");
    Application::hasNetwork = false;
    Send<GameEvents::SalePackageStateChanged>();
    EXPECT_TRUE(atHome->Active()) << "a tap says what is missing";
    Application::hasNetwork = true;
    TapOn(atHome);
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Sale_Package_Dialog");
    Tap("OnClose");
    EndFestival();
    World::Run(1.2);
    EXPECT_FALSE(atHome->Active());
}

TEST_F(SalePackages, OneFestivalHasMoreForWhoBoughtItsPackage) {
    ArriveInFestival();
    RunFestival("halloween_2018", 90000);
    int opened = 0;
    VEventManager::Instance()->Listen<GameEvents::HalloweenExtraSalePackShowDialog>([&](auto&) { ++opened; });
    auto button = VUIManager::LoadButton("Button-halloween-extra-sale");
    button->SetParent(VUIManager::GetTop()->object);
    auto isOffered = [&] {
        Send<GameEvents::RefreshHalloweenButton>();
        World::Run(0.1);
        return button->Active();
    };
    EXPECT_FALSE(isOffered());
    Player().halloWeenExtraSaleValid = true;
    Player().iapData->BuyProduct(20001, PhoneTime::Now());
    RunFestival("halloween_2018", 5 * 86400);
    EXPECT_FALSE(isOffered()) << "eight hours have to pass";
    RunFestival("halloween_2018", 86400);
    EXPECT_TRUE(isOffered()) << "or the festival to be nearly over";
    TapOn(button);
    EXPECT_EQ(opened, 1);
}

TEST_F(SalePackages, ProductsInFestivalDialogsShowWhatTheyHold) {
    ArriveInFestival();
    Put(VTableManager::GetIapStore(), {{{"ID_ID", "9002"},
                                        {"ID_TYPE", "festival"},
                                        {"ID_TITLE", "TID_IAP_FESTIVAL"},
                                        {"ID_ITEM_ID", "6"},
                                        {"ID_ITEM_NUM", "200"},
                                        {"ID_PURCHASE_DOLLAR", "6"},
                                        {"ID_EXTRA_PERCENT", "50"},
                                        {"ID_BUY_LIMIT_TYPE", "1"},
                                        {"ID_BUY_MAX_NUM", "1"},
                                        {"ID_MARK_TYPE", "3"}},
                                       {{"ID_ID", "9003"},
                                        {"ID_TYPE", "festival"},
                                        {"ID_TITLE", "TID_IAP_FESTIVAL"},
                                        {"ID_ITEM_ID", "101"},
                                        {"ID_ITEM_NUM", "1"},
                                        {"ID_GEM_NUM", "60"},
                                        {"ID_UNLIMITED_ENERGY", "7200"},
                                        {"ID_IN_ONE_ERASE", "2"},
                                        {"ID_PURCHASE_DOLLAR", "12"}}});
    AddTemplate("Dialogs/Packs", R"(
{Dialog, class: VGameDialogBase, close: OnClose}:
- {row, gap: 20}:
  - {like: Widgets/Iap_Pack_Energy}
  - {like: Widgets/Iap_Pack_Currency}
  - {like: Widgets/Iap_Pack_Furniture})");
    auto dialog = VUIManager::PushDialog<VGameDialogBase>("Packs");
    const auto packs = dialog->object->GetBelow<VIapPackItemBase>();
    ASSERT_EQ(packs.Count(), 3);
    packs[0]->Init(VTableManager::GetIapStoreByID(9003), "");
    packs[1]->Init(VTableManager::GetIapStoreByID(9002), "");
    packs[2]->Init(VTableManager::GetIapStoreByID(9003), "");
    World::Run(1);
    LookAt("sale_iap_packs");
    for (const char* text : {"2小时", "x200", "限购1次", "x60", "x2"}) EXPECT_TRUE(IsShown(text)) << text;
    Player().iapData->BuyProduct(9002, PhoneTime(1));
    packs[1]->Init(VTableManager::GetIapStoreByID(9002), "");
    EXPECT_FALSE(packs[1]->object->GetBelow<Button>(true).front()->interactable);
}

TEST_F(SalePackages, TheExtraOfferClosesWithItsFestival) {
    ArriveInFestival();
    VUIManager::PushDialog<VMainHalloweenExtraSalePackageDialog>("Main_Festival_Halloween_Cur_Pck_Dailog")->Init();
    World::Run(1);
    LookAt("sale_halloween");
    RunFestival("winter_joy", 0);
    World::Run(2);
    EXPECT_EQ(Top(), "Main_Dialog") << "it does not stay unseen on the stack";
}
