#include "engine/scene/Application.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/level/dialogs/VM3GameBuyShopDialog.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/shop/VCommonPurchaseSuccessDialog.h"
#include "game/shop/VMainPurchaseSuccessDialog.h"
#include "game/shop/VMainShopDialog.h"
#include "game/shop/VMainSpecialNoShopDialog.h"
#include "game/shop/packageline/PackDialogs.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/ui/VMainRemoveAdDialog.h"
#include "game/tables/defs/VTableJigsawPackage.h"
#include "game/ui/VMainWaitingDialog.h"
#include "tests/Finger.h"
#include "tests/game/home/Homes.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/shop/Customer.h"

struct Shop : Customer {
    static void Open() {
        VMainShopDialog::Show();
        World::Run(1);
    }
    static List<int> Cards() {
        List<int> ids;
        for (const auto& card : VUIManager::GetTop()->object->GetBelow<VShopItemBase>()) ids.push_back(card->entry->Id);
        return ids;
    }
    static void OfferInALevel(Row<VTableIapStore::Entry> product) {
        auto offer = Shared<PackageEntry>::Make();
        offer->IapEntry = product;
        VUIManager::PushDialog<VM3GameBuyShopDialog>("Game_Buy_Shop_Dialog")->Init(offer);
        World::Run(1);
    }
    static void TapCard(int id) {
        TapOn(ButtonOf(VUIManager::GetTop()->object->GetBelow<VShopItemBase>()[Cards().IndexOf(id)]->object, "OnBuy"));
        World::Run(1);
    }
};

TEST_F(Shop, GemsAreBoughtFromTheHome) {
    ArriveAt(4);
    const int64_t before = Player().GetGems();
    Open();
    LookAt("shop");
    EXPECT_EQ(Cards(), (List<int>{11, 12, 1, 2, 3, 4}));
    TapCard(2);
    LookAt("shop_pay_type");
    ComeToTheSheet();
    Shot("shop_sheet");
    TapOn("假装付款");
    World::Run(2.5);
    EXPECT_EQ(Player().GetGems(), before + 640);
    EXPECT_TRUE(IsShown("x640"));
    EXPECT_FALSE(IsOpen("Main_Shop_Dialog"));
    LookAt("shop_gems_bought");
    Tap("OnClose");
    World::Run(3);
    EXPECT_TRUE(IsShown(std::to_string(before + 640)));

    Open();
    EXPECT_EQ(Cards(), (List<int>{12, 13, 2, 3, 4, 5})) << "what is shown first follows what he paid";
    Tap("OnExpand");
    World::Run(1);
    EXPECT_EQ(Cards(), (List<int>{11, 12, 13, 1, 2, 3, 4, 5, 6}));
    Shot("shop_expanded");
    Finger::Pull({700, 0}, {-700, 0});
    World::Run(2);
    TapCard(6);
    Pay();
    EXPECT_EQ(Player().GetGems(), before + 640 + 8200);
}

TEST_F(Shop, APackHoldsWhatItsCardSaysAlsoWhenNewTablesHaveCome) {
    ArriveAt(4);
    const int64_t before = Player().GetGems();
    Open();
    Put(VTableManager::GetIapStore(), {{{"ID_ID", "11"}, {"ID_GEM_NUM", "20"}}});
    TapCard(11);
    Pay();
    EXPECT_EQ(Player().GetGems(), before + 200);
}

TEST_F(Shop, GemsAreBoughtInALevel) {
    ArriveAt(10);
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, static_cast<int>(Player().GetGems()) - 3, {}));
    Send(GameEvents::EraseDirectlyStart::Create(10));
    ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable));
    LiveLevel::Play().moveLeft = 1;
    LiveLevel::BeginMove();
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Continue_Dialog"));
    Tap("OnPurchase");  // he has too few gems, and is led to the shop
    Shot("shop_in_level");
    TapCard(1);
    Pay();
    Tap("OnClose");
    World::Run(2);
    ASSERT_EQ(Top(), "Game_Continue_Dialog");
    LookAt("shop_back_at_moves");
    EXPECT_TRUE(IsShown("63"));
    Tap("OnPurchase");
    ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable));
    EXPECT_EQ(Player().GetGems(), 53);
    EXPECT_EQ(LiveLevel::Play().moveLeft, 5);
}

TEST_F(Shop, NothingChangesWithoutAPaymentOrANetwork) {
    Arrive();
    Open();
    TapCard(1);
    ComeToTheSheet();
    TapOn("不买了");
    World::Run(1);
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
    Application::hasNetwork = false;
    TapCard(1);
    Tap("OnWeixin");
    EXPECT_TRUE(IsShown("网络连接失败，请检查网络"));
    EXPECT_EQ(Top(), "Main_Shop_Dialog");
    EXPECT_FALSE(Player().iapData->IsPaidUser());
}

// The amounts that a product's card in the shop, or its own dialog, shows before it is bought.
static List<std::string> promisedBy(Row<VTableIapStore::Entry> product) {
    List<std::string> promised;
    if (product->Type == "gem" || (product->Type == "package" && product->IsShow == 1)) {
        Shop::Open();
        Shop::Tap("OnExpand");
        World::Run(1);
        const auto cards = VUIManager::GetTop()->object->GetBelow<VShopItemBase>();
        promised = Customer::AmountsIn(cards[Shop::Cards().IndexOf(product->Id)]->object);
        if (product->Type == "gem") {
            int sum = 0;  // a first purchase shows its gift apart
            for (const std::string& part : promised) sum += ParseInt(part);
            promised = {std::to_string(sum)};
        }
    } else if (product->Type == "package") {
        Shop::OfferInALevel(product);
        promised = Customer::AmountsIn(VUIManager::GetTop()->object);
    } else if (!product->Template.empty()) {
        VMainBeginnerPackDetailDialogBase::Show(product, "", "");
        World::Run(1);
        promised = Customer::AmountsIn(VUIManager::GetTop()->object);
    }
    VUIManager::ClearDialogsTillLevel(1);
    World::Run(0.5);
    return promised;
}

TEST_F(Shop, EveryProductShowsAndGrantsWhatItPromises) {
    ArriveAt(4);
    Set<std::string> identifiers;
    int compared = 0;
    for (auto product : VTableManager::GetIapStore().entries) {
        SCOPED_TRACE(product->Name);
        EXPECT_TRUE(identifiers.Add(product->ProductIdentifierAndroid));
        EXPECT_EQ(product->ProductIdentifierIos, product->ProductIdentifierAndroid);
        EXPECT_NE(product->ProductType, 1) << "it would be paid and never granted";
        if (product->GemNum == 0 || product->Type == "festival") continue;  // has other tests

        const auto promised = promisedBy(product);
        const int64_t gemsBefore = Player().GetGems();
        const auto boosters = ProductFace::Boosters(product);
        auto owned = [](const VRewardData& booster) {
            return Player().m3UserData->GetBoosterCount(booster.Item->TypeParam);
        };
        List<int> before;
        for (const VRewardData& booster : boosters) before.push_back(owned(booster));
        Buy(product->Id);
        const int gems = product->GemNum * (1 + product->FirstDouble);
        EXPECT_EQ(Player().GetGems(), gemsBefore + gems);
        EXPECT_TRUE(IsShown(Format("x{0}", gems)));
        for (int i = 0; i < boosters.Count(); ++i) {
            EXPECT_TRUE(IsShown(ShopCells::AmountOf(boosters[i])));
            if (boosters[i].Item->Type == "booster") EXPECT_EQ(owned(boosters[i]), before[i] + boosters[i].Count);
        }
        if (!promised.empty()) EXPECT_EQ(Customer::AmountsIn(VUIManager::GetTop()->object), promised);
        compared += !promised.empty();
        if (product->Id == 13) LookAt("shop_pack_bought");
        VUIManager::GetTop()->OnClose();
        World::Run(0.3);
    }
    EXPECT_EQ(compared, 18) << "products with a card or a dialog of their own";
}

TEST_F(Shop, AnOfferInALevelPromisesASecondHeapOnlyWhereThereIsOne) {
    Arrive();
    OfferInALevel(VTableManager::GetIapStoreByID(1));
    LookAt("shop_level_offer");
    EXPECT_EQ(AmountsIn(VUIManager::GetTop()->object), (List<std::string>{"60"}));
    Tap("OnClose");
    OfferInALevel(VTableManager::GetIapStoreByID(2));
    LookAt("shop_level_offer_doubled");
    EXPECT_EQ(AmountsIn(VUIManager::GetTop()->object), (List<std::string>{"320", "320"}));
}

TEST_F(Shop, APackIsBoughtWithAFinger) {
    ArriveAt(4);
    const int64_t gems = Player().GetGems();
    const int rockets = Player().m3UserData->GetBoosterCount("pre_line_erase");
    Open();
    TapCard(11);
    Pay();
    ASSERT_EQ(Top(), "Main_Purchase_Success_Dialog");
    LookAt("shop_pack_by_finger");
    Tap("OnClose");
    World::Run(2);
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_EQ(Player().GetGems(), gems + 200);
    EXPECT_EQ(Player().m3UserData->GetBoosterCount("pre_line_erase"), rockets + 1);
    EXPECT_GT(Player().energyData->unlimitedEnergyRemainingTime(), 3500);
}

TEST_F(Shop, LeadsToTheBattlePass) {
    constexpr int pass = 81;
    ArriveAt(12);
    Open();
    TapCard(pass);
    EXPECT_EQ(Top(), "Main_Battle_Pass_Buy_Dialog");
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Shop_Dialog");
}

TEST_F(Shop, TheRarerDialogsOfAPurchaseShowWhatItHolds) {
    ArriveAt(4);
    Put(VTableManager::GetIapStore(), {{{"ID_ID", "901"},
                                        {"ID_TITLE", "TID_IAP_PACK_1"},
                                        {"ID_GEM_NUM", "60"},
                                        {"ID_ITEM_ID", "1"},
                                        {"ID_ITEM_NUM", "500"}},
                                       {{"ID_ID", "902"},
                                        {"ID_TITLE", "TID_IAP_PACK_1"},
                                        {"ID_GEM_NUM", "60"},
                                        {"ID_ITEM_ID", "101"},
                                        {"ID_ITEM_NUM", "1"}}});
    Put(VTableManager::GetJigsawPackage(), {{{"ID_ID", "4"}, {"ID_IAP_PARAM", "901"}, {"ID_PCK_REWARD", "3"}}});
    const std::tuple<const char*, int, const char*> cases[] = {
        {"Main_Purchase_Success_3_Dialog", 901, "x500"},
        {"Main_Purchase_Success_4_Dialog", 902, "x60"},
        {"Main_Jigsaw_Package_Purchase_Success_Dialog", 901, "x10"},
    };
    for (auto [name, product, shown] : cases) {
        bool isClosed = false;
        auto dialog = VUIManager::PushDialog<VMainPurchaseSuccessDialog>(name);
        dialog->SetBoxContents(VChestUtils::GenerateChestItems(3));
        dialog->Init(VTableManager::GetIapStoreByID(product), loose([&] { isClosed = true; }));
        World::Run(1);
        LookAt(name);
        EXPECT_TRUE(IsShown(shown)) << name;
        Tap("OnClose");
        EXPECT_TRUE(isClosed);
    }
    auto item = [](int id) { return VTableManager::GetItemByID(id); };
    VUIManager::PushDialog<VCommonPurchaseSuccessDialog>("Main_Purchase_Success_Fur_Dialog")
        ->Init({{item(101), 1}, {item(2), 30}, {item(14), 2}}, "TID_IAP_PACK_1", {});
    World::Run(1);
    LookAt("Main_Purchase_Success_Fur_Dialog");
}

TEST_F(Shop, AClosedShopSaysSoOnceADay) {
    Arrive();
    VMainSpecialNoShopDialog::ShowDialogFromMain();
    World::Run(1);
    LookAt("shop_closed");
    Tap("OnClose");
    VMainSpecialNoShopDialog::ShowDialogFromMain();
    EXPECT_FALSE(IsOpen("Main_Special_Noshop_Dialog"));
    VMainSpecialNoShopDialog::ShowDialogFromGame();
    EXPECT_TRUE(IsOpen("Main_Special_Noshop_Dialog"));
}

TEST_F(Shop, TheOfferAgainstAdvertsLeadsToTheShop) {
    Arrive();
    VUIManager::PushDialog<VMainRemoveAdDialog>("Main_Remove_Ad_Dialog")->Init();
    World::Run(1);
    LookAt("shop_remove_ads");
    EXPECT_EQ(Cards(), (List<int>{11, 1, 2}));
    Tap("OnShop");
    EXPECT_EQ(VUIManager::GetTop().as<VMainShopDialog>()->slot, "pop_up");
}
