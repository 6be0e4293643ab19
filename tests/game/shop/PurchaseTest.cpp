#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/wheels/VGiftWheelData.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/runtime/Clocks.h"
#include "game/shop/VMainPurchaseSuccessDialog.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/bank/VPiggyBankData.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/shop/purchase/VPurchaseLogic.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/tables/defs/VTableBank.h"
#include "game/tables/defs/VTableHouseReturn.h"
#include "game/tables/defs/VTableJigsawPackage.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/Templates.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/home/Homes.h"
#include "tests/game/playerdata/LivePlayer.h"

using namespace GameEvents;

namespace {
struct Purchases : LivePlayer {
    Purchases() {
        AddItems({{"501", "festival_currency", "moon"},
                  {"502", "head_sculpture", "4"},
                  {"503", "head_frame", "5"},
                  {"506", "furniture_package", "101;10101"}});
        Fill(VTableManager::GetFestival(), {{{"ID_ID", "3"},
                                             {"ID_PLATFORM_ID", "moon"},
                                             {"ID_PLATFORM", "ALL"},
                                             {"ID_IAP_PCK_REWARD_MULTI", "2"},
                                             {"ID_IAP_PCK_REWARD_TIMES", "1"},
                                             {"ID_IAP_GEM_GIVEAWAY_ID", "501"},
                                             {"ID_IAP_GEM_GIVEAWAY_NUM", "40"},
                                             {"ID_IAP_GEM_GIVEAWAY_TIMES", "1"},
                                             {"ID_CURRENCY_PACKAGE_ID", "2"},
                                             {"ID_FESTIVAL_ROOM_ID_1", "9"},
                                             {"ID_FURNITURE_PACKAGE_ROOM1_ID_1", "2"},
                                             {"ID_OVERTIME_IAP_ID", "1"}}});
        Add<VPurchaseLogic>();
        HearFlies();
    }
    // Sells product 1 with these cells. Product 2 is what a house that returns has from its festival.
    static void Sell(const char* type, Cells cells = {}) {
        cells.insert(cells.end(), {{"ID_ID", "1"}, {"ID_TYPE", type}, {"ID_PRODUCT_IDENTIFIER_ANDROID", "sku"}});
        Fill(VTableManager::GetIapStore(),
             {cells, {{"ID_ID", "2"}, {"ID_TYPE", "festival"}, {"ID_GEM_NUM", "70"}, {"ID_ITEM_ID", "506"}}});
    }
    static bool Buy(int id = 1, const std::string& data = {}) { return Arrives(Format("t{0}", ++orders), id, data); }
    static bool Arrives(const std::string& order, int id = 1, const std::string& data = {}) {
        VUIManager::ClearDialogs();
        std::optional<bool> granted;
        Send(
            UserAcceptIAP::Create(id, order, VIAPSource::Resume, data, loose([&](bool ok) { granted = ok; }), "store"));
        return granted.value();
    }
    static std::string Top() { return VUIManager::GetTop() ? VUIManager::GetTop()->dialogName : ""; }
    static void Close() { VUIManager::GetTop()->OnClose(); }
    static inline int orders = 0;
    int Boosters(const char* name) { return user->m3UserData->GetBoosterCount(name); }
};
}  // namespace

TEST_F(Purchases, AreGrantedAtOnceAndFlyWhenTheDialogCloses) {
    Sell("package", {{"ID_GEM_NUM", "100"}, {"ID_IN_SHUFFLE", "3"}, {"ID_ITEM_ID", "3"}, {"ID_ITEM_NUM", "4"}});
    EXPECT_TRUE(Buy());
    World::Run(5);
    EXPECT_EQ(Heard(), "hold GEM; hold ENERGY");
    EXPECT_EQ(user->GetGems(), 150);
    EXPECT_EQ(Boosters("in_shuffle"), 3);
    EXPECT_EQ(user->energyData->curValue(), 9);

    Reports();
    Close();
    EXPECT_EQ(Reports(), "iap_step claimed sku t1 store");
    Hear<PlaySound>([](auto& e) { return e.audioName; });
    World::Run(0.25);
    EXPECT_EQ(Heard(), "");
    for (auto* next :
         {"ui_purchase; fly 2 x100 from 0,0", "fly 17 x3 from 0,-200", "ui_purchase; fly 3 x4 from 173,-100"}) {
        World::Run(0.1);
        EXPECT_EQ(Heard(), next);
    }
    Land();
    EXPECT_EQ(Heard(), "count GEM; count ENERGY");
}

TEST_F(Purchases, TheFirstGemsCountTwiceAndAFestivalAddsItsGiftOnce) {
    RunFestival("moon");
    Sell("gem", {{"ID_GEM_NUM", "100"}, {"ID_FIRST_DOUBLE", "1"}});
    Buy();
    EXPECT_EQ(user->GetGems(), 250);
    EXPECT_NE(Reports().find("moon iap_festival_gift"), std::string::npos);
    Buy();
    EXPECT_EQ(user->GetGems(), 350);
    EXPECT_EQ(user->GetFestivalCurrencys("moon"), 40);
    EXPECT_EQ(user->iapData->GetProductBuyCount(1), 2);
}

TEST_F(Purchases, BringWhatWasPromisedThoughSeveralWereOrderedAtATime) {
    RunFestival("moon");
    Sell("gem", {{"ID_GEM_NUM", "100"}, {"ID_FIRST_DOUBLE", "1"}});
    OrderNote order = OrderNote::Of(VTableManager::GetIapStoreByID(1));
    for (const char* id : {"one", "two"}) {
        order.id = id;
        VOrderNotes::OfPresentPlayer().Add(order);
    }
    for (const char* id : {"one", "two"}) {
        EXPECT_TRUE(Arrives(id));
        EXPECT_TRUE(IsShown("x200"));
    }
    EXPECT_EQ(user->GetGems(), 450);
    EXPECT_EQ(user->GetFestivalCurrencys("moon"), 80);
}

TEST_F(Purchases, BringWhatWasPromisedThoughTheTablesHaveLostIt) {
    RunFestival("moon");
    Fill(VTableManager::GetJigsawPackage(), {{{"ID_ID", "4"}, {"ID_IAP_PARAM", "1"}, {"ID_PCK_REWARD", "3"}}});
    const struct {
        const char* type;
        Cells cells;
        int gems;
        Function<bool()> isOwned;
    } cases[] = {
        {"gem", {{"ID_GEM_NUM", "100"}}, 100, [&] { return user->GetFestivalCurrencys("moon") == 40; }},
        {"package", {{"ID_GEM_NUM", "10"}, {"ID_IN_SHUFFLE", "3"}}, 20, [&] { return Boosters("in_shuffle") == 6; }},
        {"beginner",
         {{"ID_ITEM_ID", "506"}, {"ID_ITEM_NUM", "1"}, {"ID_CHEST_ID", "3"}},
         10,
         [&] { return user->ownedHouses->ownedFurniture(1011); }},
        {"festival", {}, 10, [] { return true; }},
        {"bank", {}, 180, [] { return true; }},
    };
    Fill(VTableManager::GetBank(),
         {{{"ID_ID", "6"}, {"ID_BANK_CURRENCY", "2"}, {"ID_IAP_PCK_ID", "1"}, {"ID_BANK_GOLD_MIN_NUM", "180"}}});
    VOrderNotes& notes = VOrderNotes::OfPresentPlayer();
    for (auto& c : cases) {
        Sell(c.type, c.cells);
        OrderNote order = OrderNote::Of(VTableManager::GetIapStoreByID(1));
        order.id = c.type;
        notes.Add(order);
    }
    notes.FromJsonString(std::string(notes.ToJsonString()));
    const List<Table*> changed{&VTableManager::GetIapStore(), &VTableManager::GetFestival(), &VTableManager::GetChest(),
                               &VTableManager::GetBank(), &VTableManager::GetJigsawPackage()};
    for (Table* table : changed) table->LoadTable("");
    Put(VTableManager::GetItem(), {{{"ID_ID", "506"}, {"ID_TYPE", "furniture_package"}}});
    for (auto& c : cases) {
        const auto before = user->GetGems();
        EXPECT_TRUE(Arrives(c.type));
        EXPECT_EQ(user->GetGems(), before + c.gems) << c.type;
        EXPECT_TRUE(c.isOwned()) << c.type;
    }
}

TEST_F(Purchases, OnlyTheLatestOpenOrdersKeepWhatTheirWindowSaid) {
    Sell("gem", {{"ID_GEM_NUM", "100"}});
    VOrderNotes& notes = VOrderNotes::OfPresentPlayer();
    const OrderNote order = OrderNote::Of(VTableManager::GetIapStoreByID(1));
    for (int i = 0; i < 50; ++i) notes.Add(order);
    EXPECT_EQ(std::ranges::count_if(notes.NotGranted(), [](auto& note) { return note.rows.has_value(); }), 12);
}

// The order "bought" was granted in the save that he gives up.
TEST_F(Purchases, WhatIsRepaidIsWhatHeHadBoughtThoughTheTablesHaveChanged) {
    Sell("gem", {{"ID_GEM_NUM", "100"}});
    OrderNote order = OrderNote::Of(VTableManager::GetIapStoreByID(1));
    Own<VUserData> givenUp = Own<VUserData>::Make();
    givenUp->FromJsonString(R"({"_consumedTransactions": ["bought"]})");
    for (const char* id : {"bought", "ordered later"}) {
        order.id = id;
        givenUp->Get<VOrderNotes>()->Add(order);
    }
    VOrderNotes::OfPresentPlayer().TakeOver(*givenUp);
    Sell("gem", {{"ID_GEM_NUM", "10"}});
    EXPECT_TRUE(Arrives("bought"));
    EXPECT_EQ(user->GetGems(), 150);
}

TEST_F(Purchases, TheGuideToTheirFurnitureCountsTheFirstGemsTwiceToo) {
    Sell("package", {{"ID_GEM_NUM", "100"}, {"ID_FIRST_DOUBLE", "1"}, {"ID_ITEM_ID", "10101"}, {"ID_ITEM_NUM", "1"}});
    for (const char* gems : {"x200", "x100"}) {
        Buy();
        EXPECT_EQ(Top(), "Main_Furniture_Guide_Dialog");
        EXPECT_TRUE(IsShown(gems));
    }
}

TEST_F(Purchases, AFestivalMultipliesAPackageButNotItsFurniture) {
    RunFestival("moon");
    Sell("package", {{"ID_GEM_NUM", "10"},
                     {"ID_IN_SHUFFLE", "3"},
                     {"ID_UNLIMITED_ENERGY", "600"},
                     {"ID_ITEM_FURNITURE_ID", "101"},
                     {"ID_ITEM_FURNITURE_NUM", "1"}});
    Buy();
    EXPECT_EQ(user->GetGems(), 70);
    EXPECT_EQ(Boosters("in_shuffle"), 6);
    EXPECT_EQ(user->energyData->unlimitedEnergyRemainingTime(), 1200);
    Heard();
    Close();
    World::Run(1);
    EXPECT_EQ(Heard(),
              "fly 2 x20 from 0,0; fly 5 x1200 from 0,-200; fly 17 x3 from 173,-100; fly 101 x1 from -173,-100");
    Buy();
    EXPECT_EQ(user->GetGems(), 80);
}

TEST_F(Purchases, AFestivalKeepsWhatItPromisedInAnEarlierVersionOfTheGame) {
    Sell("package", {{"ID_GEM_NUM", "10"}});
    Preferences.SetString("festival_of_order_for 1", "moon");
    for (int balance : {70, 80}) {
        Buy();
        EXPECT_EQ(user->GetGems(), balance);
    }
}

TEST_F(Purchases, ShowWhatTheyBroughtThoughTheFestivalHasTurnedSince) {
    Preferences.SetString("festival_of_order_for 1", "moon");
    Sell("package", {{"ID_GEM_NUM", "10"}});
    Buy();
    EXPECT_TRUE(IsShown("x20"));
    Preferences.SetString("festival_of_order_for 1", "moon");
    Sell("gem", {{"ID_GEM_NUM", "10"}});
    user->festivalData->FromJson({});
    Buy();
    EXPECT_TRUE(IsShown("x40"));
}

TEST_F(Purchases, TheMainItemIsGivenAsItsKindWants) {
    const struct {
        const char* item;
        Function<bool()> isOwned;
        const char* seen;
    } cases[] = {
        {"1", [&] { return user->GetCoins() == 202; }, "hold COIN; fly 1 x2 from 0,0; count COIN"},
        {"14", [&] { return Boosters("in_one_erase") == 2; }, "fly 14 x2 from 0,0"},
        {"21", [&] { return user->m3UserData->ifBoosterUnlimted("pre_line_erase"); }, ""},
        {"501", [&] { return user->GetFestivalCurrencys("moon") == 2; },
         "hold FESTIVAL_CURRENCY; fly 501 x2 from 0,0; count FESTIVAL_CURRENCY"},
        {"506", [&] { return user->ownedHouses->ownedFurniture(1011) && user->ownedHouses->ownedFurnitureGroup(101); },
         ""},
    };
    for (auto& c : cases) {
        Sell("package", {{"ID_ITEM_ID", c.item}, {"ID_ITEM_NUM", "2"}});
        Buy();
        EXPECT_TRUE(c.isOwned()) << c.item;
        Close();
        World::Run(1);
        Land();
        EXPECT_EQ(Heard(), c.seen);
    }
}

TEST_F(Purchases, EachHasItsDialog) {
    auto item = [](const char* id) { return Cells{{"ID_ITEM_ID", id}}; };
    const struct {
        const char* type;
        Cells cells;
        const char* dialog;
    } cases[] = {
        {"gem", item("101"), "Main_Purchase_Success_2_Dialog"},
        {"energy", {}, "Main_Purchase_Success_2_Dialog"},
        {"festival", item("501"), "Main_Purchase_Success_2_Dialog"},
        {"festival", {{"ID_ITEM_ID", "501"}, {"ID_GEM_NUM", "1"}}, "Main_Purchase_Success_Dialog"},
        {"bank", {{"ID_ITEM_ID", "10101"}, {"ID_ITEM_NUM", "1"}}, "Main_Furniture_Guide_Dialog"},
        {"bank", {}, "Main_Bank_open"},
        {"battle_pass", {}, "Main_Battle_Pass_Get_Dialog"},
        {"festival", {{"ID_ITEM_ID", "506"}, {"ID_ICON_RES", "gift"}}, "Main_Festival_Furniture_Package_Award_Dialog"},
        {"return_house", {}, "Main_Purchase_Success_Dialog"},
    };
    RunFestival("moon");
    user->battlePassData->Open(20260101, 1, 1, true);
    for (auto& c : cases) {
        Sell(c.type, c.cells);
        EXPECT_TRUE(Buy());
        EXPECT_EQ(Top(), c.dialog) << c.type;
        World::Run(1);
        Shot(Format("bought_{0}", c.dialog));
        ExpectUsable(VUIManager::GetTop());
    }
    Sell("festival");
    RunFestivalOvertime("moon");
    AddTemplate("Festival/moon/Dialogs/Main_Festival_Overtime_Package_Success_Dialog",
                "{FestivalProlonged, face: winter, head: penguin, currency: snowflake}");
    Buy();
    EXPECT_EQ(Top(), "Main_Festival_Overtime_Package_Success_Dialog");
    Fill(VTableManager::GetJigsawPackage(), {{{"ID_ID", "4"}, {"ID_IAP_PARAM", "1"}, {"ID_PCK_REWARD", "3"}}});
    Buy();
    EXPECT_EQ(Top(), "Main_Jigsaw_Package_Purchase_Success_Dialog");
}

TEST_F(Purchases, TheBoxOfAFestivalsPackageNeedsNoDialog) {
    RunFestival("moon");
    Fill(VTableManager::GetJigsawPackage(), {{{"ID_ID", "4"}, {"ID_IAP_PARAM", "1"}, {"ID_PCK_REWARD", "3"}}});
    Sell("festival");
    EXPECT_TRUE(Buy());
    EXPECT_TRUE(IsShown("x10"));
    Close();
    EXPECT_EQ(user->GetGems(), 60);
    AddTemplate("Dialogs/Main_Jigsaw_Package_Purchase_Success_Dialog", "{Screen, class: VCommonEmptyDialog}");
    EXPECT_TRUE(Buy());
    EXPECT_TRUE(Logged("Main_Jigsaw_Package_Purchase_Success_Dialog"));
    EXPECT_EQ(user->GetGems(), 70);
}

TEST_F(Purchases, PaidOvertimeNeedsNoDialog) {
    RunFestivalOvertime("moon");
    SetFestivalLoaded(false);
    Hear<LoadFesivalResAndDo>("load");
    Sell("festival", {{"ID_ITEM_ID", "1"}, {"ID_ITEM_NUM", "5"}});
    EXPECT_TRUE(Buy());
    EXPECT_EQ(Top(), "");
    EXPECT_TRUE(user->festivalData->OvertimePackExpireTime() > 0);
    World::Run(3);
    EXPECT_EQ(Heard(), "hold COIN; load; count COIN");
}

TEST_F(Purchases, ThePassOfThePastFestivalKeepsTheNextOneOpen) {
    Put(VTableManager::GetFestival(), {{{"ID_ID", "4"},
                                        {"ID_PLATFORM_ID", "sun"},
                                        {"ID_PLATFORM", "ALL"},
                                        {"ID_OVERTIME_IAP_ID", "9"},
                                        {"ID_OVERTIME_DAYS", "7"}}});
    RunFestival("sun");
    SkipTime(3600);
    VFestivalHelper::ClearLatestFestivalOldData();
    ASSERT_EQ(VFestivalHelper::LatestFestival(), "sun");
    AddTemplate("Festival/sun/Dialogs/Main_Festival_Overtime_Package_Success_Dialog",
                "{FestivalProlonged, face: winter, head: penguin, currency: snowflake}");
    Sell("festival", {{"ID_ITEM_ID", "1"}, {"ID_ITEM_NUM", "5"}});
    Buy();
    const GameDate end = VFestivalHelper::GetFestivalEndTime("sun");
    EXPECT_EQ(user->festivalData->OvertimePackExpireTimeDt(), std::max(end, GameDate::Now()).AddDays(7));
}

TEST_F(Purchases, ADialogThatFailsLosesNothing) {
    AddTemplate("Dialogs/Main_Purchase_Success_2_Dialog", "{Screen, class: VCommonEmptyDialog}");
    RunFestival("moon");
    Sell("gem", {{"ID_GEM_NUM", "5"}});
    EXPECT_TRUE(Buy());
    EXPECT_TRUE(Logged("Main_Purchase_Success_2_Dialog"));
    EXPECT_EQ(user->festivalData->GetFestivalGiftGiveCount("moon", 1), 1);
    EXPECT_EQ(Heard(), "hold GEM; hold FESTIVAL_CURRENCY; count GEM; count FESTIVAL_CURRENCY");
}

TEST_F(Purchases, AContentThatFailsTakesNoOtherWithIt) {
    Sell("package", {{"ID_GEM_NUM", "5"}, {"ID_IN_SHUFFLE", "3"}, {"ID_ITEM_ID", "1"}, {"ID_ITEM_NUM", "2"}});
    SubRecord<VMatch3::VM3UserData> missing;
    std::swap(user->m3UserData, missing);
    EXPECT_TRUE(Buy());
    std::swap(user->m3UserData, missing);
    EXPECT_TRUE(Logged("VM3UserData is empty"));
    EXPECT_EQ(user->GetGems(), 55);
    EXPECT_EQ(user->GetCoins(), 202);
}

TEST_F(Purchases, ABoosterPackThatComesLateOnlyFlies) {
    Sell("booster", {{"ID_PRE_LINE_ERASE", "2"}});
    EXPECT_TRUE(Buy());
    World::Run(3);
    EXPECT_EQ(Top(), "");
    EXPECT_EQ(Boosters("pre_line_erase"), 2);
    EXPECT_TRUE(Heard().starts_with("fly "));
}

TEST_F(Purchases, AChestsCountersWaitForTheDialogOnly) {
    Fill(VTableManager::GetChest(),
         {{{"ID_ID", "2"}, {"ID_ITEM_ID_1", "1"}, {"ID_NUM_1", "200"}, {"ID_ITEM_ID_2", "2"}, {"ID_NUM_2", "10"}}});
    Sell("package", {{"ID_GEM_NUM", "5"}, {"ID_CHEST_ID", "2"}});
    Buy();
    EXPECT_EQ(user->GetCoins() + user->GetGems(), 400 + 65);
    EXPECT_NE(Reports().find("add_item 1 200 2 iap"), std::string::npos);
    EXPECT_EQ(Heard(), "hold GEM; hold COIN; hold GEM");
    Close();
    World::Run(1);
    Land();
    EXPECT_EQ(Heard(), "count COIN; count GEM; fly 2 x5 from 0,0; count GEM");
}

TEST_F(Purchases, APiggyBankPaysWhatWasInItAndAPassIsOpened) {
    Fill(VTableManager::GetBank(), {{{"ID_ID", "6"}, {"ID_BANK_CURRENCY", "2"}, {"ID_IAP_PCK_ID", "1"}}});
    user->piggyBankData->BankId = 6;
    user->piggyBankData->CurrencyNum = 300;
    Hear<BankIAPBought>("bank");
    Sell("bank");
    Buy();
    EXPECT_EQ(user->GetGems(), 350);
    World::Run(1.6);  // the bank breaks
    Close();
    World::Run(1.35);
    Land();
    EXPECT_EQ(Heard(), "hold GEM; bank; fly 2 x300 from 0,0; count GEM");

    Fill(VTableManager::GetBattlePass(), {{{"ID_ID", "1"}, {"ID_IAP_ID", "1"}}});
    user->battlePassData->Open(20260101, 1, 1, true);
    Hear<BattlePassBuy>("pass");
    Sell("battle_pass");
    Buy();
    EXPECT_EQ(Heard(), "pass");
}

TEST_F(Purchases, APiggyBankPaysWhatItHeldWhenItWasOrderedAndAtLeastWhatItMustHold) {
    Fill(VTableManager::GetBank(),
         {{{"ID_ID", "6"}, {"ID_BANK_CURRENCY", "2"}, {"ID_IAP_PCK_ID", "1"}, {"ID_BANK_GOLD_MIN_NUM", "180"}}});
    Sell("bank");
    VPiggyBankData& bank = *user->piggyBankData;
    bank.ResetBank(5, 20260101, 6, true, true);
    bank.CurrencyNum = 300;
    OrderNote note = OrderNote::Of(VTableManager::GetIapStoreByID(1));
    note.id = Format("t{0}", orders + 1);
    VOrderNotes::OfPresentPlayer().Add(note);
    bank.ClearBank(true);
    Buy();
    EXPECT_EQ(user->GetGems(), 350) << "though its period has ended";
    Buy();
    EXPECT_EQ(user->GetGems(), 530) << "on a phone that has not seen the order";
}

// The store has not given the order an id yet when he gives up the save in which he made it.
TEST_F(Purchases, AnOrderWithoutANameIsForWhatItWasInTheSaveThatIsGivenUp) {
    Fill(VTableManager::GetBank(), {{{"ID_ID", "6"}, {"ID_BANK_CURRENCY", "2"}, {"ID_IAP_PCK_ID", "1"}}});
    Sell("bank");
    auto product = VTableManager::GetIapStoreByID(1);
    VPiggyBankData& bank = *user->piggyBankData;
    bank.ResetBank(5, 20260101, 6, true, true);
    bank.CurrencyNum = 300;
    OrderNote order = OrderNote::Of(product);
    order.store = "store";
    order.time -= 60;
    Own<VUserData> givenUp = Own<VUserData>::Make();
    givenUp->Get<VOrderNotes>()->Add(order);

    bank.ClearBank(true);
    VOrderNotes& notes = VOrderNotes::OfPresentPlayer();
    OrderNote later = OrderNote::Of(product);
    later.id = "later";
    notes.Add(later);
    for (int times = 0; times < 2; ++times) notes.TakeOverOpen(*givenUp);
    EXPECT_EQ(notes.NotGranted().Count(), 2);
    EXPECT_EQ(notes.LatestOf(product)->id, "later");
    Buy();
    EXPECT_EQ(user->GetGems(), 350);
}

// The game ended before the goods of an order were granted. Then another phone's save is taken, which knows the order.
TEST_F(Purchases, WhatIsOwedToHimIsOwedInTheNextSaveToo) {
    Sell("gem");
    OrderNote order = OrderNote::Of(VTableManager::GetIapStoreByID(1));
    order.id = "bought";
    VOrderNotes& notes = VOrderNotes::OfPresentPlayer();
    notes.Add(order);
    Own<VUserData> givenUp = Own<VUserData>::Make();
    order.isOwed = true;
    givenUp->Get<VOrderNotes>()->Add(order);
    notes.TakeOver(*givenUp);
    EXPECT_EQ(notes.Owed().Count(), 1);
}

TEST_F(Purchases, ALatePaymentIsForWhatItsOwnOrderWasFor) {
    Sell("gem");
    auto product = VTableManager::GetIapStoreByID(1);
    VOrderNotes& notes = VOrderNotes::OfPresentPlayer();
    OrderNote order = OrderNote::Of(product);
    for (const char* id : {"of last week", "cancelled this week"}) {
        order.id = id;
        notes.Add(order);
        order.time += 60;
    }
    notes.NoteOf({order.product, "of last week", "store"});
    EXPECT_EQ(notes.BeingGranted(product)->id, "of last week");
}

TEST_F(Purchases, AReturningHouseSellsItsFestivalsContents) {
    Sell("return_house");
    user->HouseReturnData->FromJsonString(R"({"_houseReturnId": 1, "_festivalId": "moon", "_roomIds": ["9"]})");
    user->HouseReturnData->State = VHouseReturnState::PLAY;
    const std::pair<const char*, const char*> packs[] = {
        {"ID_CURRENCY_PCK_IAP_ID", "Main_Purchase_Success_2_Dialog"},
        {"ID_FURNITURE_PCK_ROOM1_PART_IAP_ID", "Main_Festival_Furniture_Package_Award_Dialog"}};
    for (auto [column, dialog] : packs) {
        Fill(VTableManager::GetHouseReturn(), {{{"ID_ID", "1"}, {column, "1"}}});
        Buy();
        EXPECT_EQ(Top(), dialog);
        if (auto shown = VUIManager::GetTop().as<VMainPurchaseSuccessDialog>()) EXPECT_EQ(shown->_entry->Id, 2);
    }
    EXPECT_EQ(user->GetGems(), 190);
    EXPECT_EQ(user->iapData->GetProductBuyCount(1), 2);
}

TEST_F(Purchases, NewHeadDecorationsAreShownAfterwards) {
    Fill(VTableManager::GetHeadSculpture(), {{{"ID_ID", "4"}, {"ID_GET_DESC", "TID_BONUS"}}});
    Hear<CheckShowNotificationDialog>("another prompt");
    Sell("beginner", {{"ID_ITEM_ID", "503"}, {"ID_ITEM_NUM", "1"}, {"ID_BONUS_ID", "502"}, {"ID_BONUS_NUM", "1"}});
    Buy();
    EXPECT_NE(Reports().find("add_item 16 1 0 4 TID_BONUS"), std::string::npos);
    Close();
    World::Run(1.9);
    EXPECT_EQ(Top(), "Common_Empty_Dialog");
    World::Run(1.5);
    EXPECT_EQ(VUIManager::DumpUIStack(), "Main_Change_New_Frame_Dialog\n");
    EXPECT_TRUE(VUIManager::GetTop()->object->FindBelow("AvatarList[1]")->Active()) << "it shows both";
    EXPECT_EQ(Heard(), "");
}

TEST_F(Purchases, PromptsFollowWhenTheFliesAreOver) {
    Hear<VGH_ProtectMainDialogFromInterrupting>([](auto& e) { return std::string(e.protecting ? "protect" : "free"); });
    Hear<CheckShowNotificationDialog>([](auto& e) {
        e.dialogCallBack(nullptr);
        return NameOf(e.requestType);
    });
    Hear<GiftWheelCheckShowWheelDialog>("wheel");
    const std::tuple<const char*, VGiftWheelState, const char*> cases[] = {
        {"gem", VGiftWheelState::CLOSE, ""},
        {"gem", VGiftWheelState::OPEN, "wheel; free"},
        {"beginner", VGiftWheelState::CLOSE, "wheel; BeginnerFestivalIapGift; free"},
    };
    for (auto& [type, wheel, later] : cases) {
        wheel == VGiftWheelState::OPEN ? user->GiftWheelData->Reopen() : user->GiftWheelData->Close();
        Sell(type);
        Buy();
        Close();
        World::Run(1.9);
        EXPECT_EQ(Heard(), *later ? "protect" : "");
        World::Run(3);
        EXPECT_EQ(Heard(), later);
    }
}

TEST_F(Purchases, ASubscriptionIsRecordedFromWhatTheStoreTells) {
    auto& subscriptions = *user->subscriptionData;
    Hear<IAP_PurchaseSubscriptionSuccess>(
        [](auto& e) { return Format("{0} {1} {2}", e.id, e.firstPurchase, NameOf(e.source)); });
    Sell("member_card", {{"ID_PRODUCT_TYPE", "2"}, {"ID_GEM_NUM", "5"}});
    const std::string runs = R"({"subscriptions": [{"product_id": "sku", "auto_renewing": true}]})";
    const std::string isOver = R"({"subscriptions": [{"product_id": "sku", "is_active": true, "expire_time": "9"}]})";
    for (auto& data : {runs, runs, std::string("no JSON"), isOver}) EXPECT_TRUE(Buy(1, data));
    EXPECT_EQ(Heard(), "1 True Resume; 1 False Resume");
    EXPECT_TRUE(subscriptions.IsSubscriptionPurchased(1));
    EXPECT_EQ(user->GetGems(), 50);
}

TEST_F(Purchases, WhatIsNotForSaleIsRefused) {
    Sell("gem", {{"ID_PRODUCT_TYPE", "1"}, {"ID_GEM_NUM", "5"}});
    EXPECT_FALSE(Buy(1));
    EXPECT_TRUE(Logged("product type NonConsumable is not support!"));
    EXPECT_FALSE(Buy(99));
    EXPECT_EQ(user->GetGems(), 50);
}
