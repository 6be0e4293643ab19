#include "game/festival/FestivalNow.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/festival/packs/VPackageGroupData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/queries/HouseQueries.h"
#include "tests/game/activities/pet/GivePet.h"
#include "tests/game/festival/Festivalgoer.h"
#include "tests/game/home/Homes.h"

namespace {
struct FestivalPacks : Festivalgoer {
    static int Currency(const char* festivalId) { return Player().GetFestivalCurrencys(festivalId); }
    static int64_t Bought(int productId) { return Player().iapData->GetProductBuyCount(productId); }
    static Ref<SceneObject> Part(const char* name) { return VUIManager::GetTop()->object->FindBelow(name); }
    static void PutFurnitureIntoFirstCurrencyPack(const std::string& furnitureId) {
        const auto festival = HouseQueries::GetFestivalByFestivalId("winter_joy");
        const int first = VFestivalCurrencyHelper::GetCurrencyPckIapByIndex(festival, 0);
        Put(VTableManager::GetIapStore(), {{{"ID_ID", std::to_string(first)}, {"ID_ITEM_FURNITURE_ID", furnitureId}}});
    }

    // The product that buys the second package of the group that "summer_sea" sells. The first is free, and the third a
    // prize for both.
    static constexpr int SECOND_PACKAGE = 2821;
};
}  // namespace

TEST_F(FestivalPacks, OfCurrencyAreBoughtOnceEach) {
    ComeOnDay(1);
    const int before = Currency("winter_joy");
    Tap(AtHome("Button-festival-currency"));
    ASSERT_EQ(Top(), "Main_Festival_Cur_Pck_Dailog");
    LookAt("festival_currency_packs");
    Tap(ButtonOf(Part("compItem1"), "OnClickBuy"));
    Pay();
    EXPECT_EQ(Currency("winter_joy"), before + 400);
    LookAt("festival_currency_bought");
    BackHome();
    Tap(AtHome("Button-festival-currency"));
    LookAt("festival_currency_packs_half");
    Tap(ButtonOf(Part("compItem2"), "OnClickBuy"));
    Pay();
    BackHome();
    EXPECT_EQ(Currency("winter_joy"), before + 400 + 1200);
    EXPECT_FALSE(AtHome("Button-festival-currency")) << "both are sold out";
}

TEST_F(FestivalPacks, OfCurrencyLetHimLookAtThePetsFurnitureWhenTheyBringAny) {
    ComeOnDay(1);
    const std::string tip = GameUtils::Localization("TID_UI_EXTRA_LEVEL_PET_PREVIEW_UNLOCK");
    for (const char* furniture : {"0", "101"}) {
        PutFurnitureIntoFirstCurrencyPack(furniture);
        Tap(AtHome("Button-festival-currency"));
        Press(Part("compItem1"), "OnClickPreview");
        World::Run(0.5);
        EXPECT_EQ(IsShown(tip), furniture != std::string("0"));
        BackHome();
    }
}

TEST_F(FestivalPacks, OfCurrencyLeadNowhereWhenTheirFestivalHasNoPreview) {
    ComeOnDay(1);
    GivePet();
    PutFurnitureIntoFirstCurrencyPack("101");
    Tap(AtHome("Button-festival-currency"));
    const std::string packs = Top();
    Press(Part("compItem1"), "OnClickPreview");
    World::Run(0.5);
    EXPECT_EQ(Top(), packs);
}

TEST_F(FestivalPacks, OfCurrencyGoByTheDearestThingEverBought) {
    ComeOnDay(1);
    auto festival = HouseQueries::GetFestivalByFestivalId("winter_joy");
    const std::pair<float, int> tiers[] = {{0, 0}, {17.9f, 0}, {18, 1}, {67, 1}, {68, 2}, {648, 2}};
    for (auto [paid, tier] : tiers)
        EXPECT_EQ(VFestivalCurrencyHelper::TryGetFestivalRankPackIndexByMaxMoney("winter_joy", paid), tier) << paid;
    EXPECT_EQ(VFestivalCurrencyHelper::GetCurrencyPckIapByIndex(festival, 1), 2812);
    Buy(5);  // for 328
    EXPECT_EQ(VFestivalCurrencyHelper::GetCurrencyPckIapByIndex(festival, 1), 2812) << "it stays as it was first";
    VFestivalCurrencyHelper::DebugChangeCurrencyPackFesIdAndIndex("winter_joy", 2);
    EXPECT_EQ(VFestivalCurrencyHelper::GetCurrencyPckIapByIndex(festival, 1), 2816);
}

TEST_F(FestivalPacks, OfAGroupUnlockEachOther) {
    ComeOnDay(29);
    const int before = Currency("summer_sea");
    Tap(AtHome("Button-festival-package-group"));
    LookAt("festival_package_group");
    Tap(ButtonOf(Part("item1"), "OnClickBuy"));
    EXPECT_EQ(Currency("summer_sea"), before + 200);
    LookAt("festival_package_claimed");
    VUIManager::OnBackKey();
    World::Run(2);
    LookAt("festival_package_group_second");
    Tap(ButtonOf(Part("item2"), "OnClickBuy"));
    Pay();
    EXPECT_EQ(Currency("summer_sea"), before + 200 + 1500);
    LookAt("festival_package_bought");
    Tap("OnClose");
    World::Run(2);
    LookAt("festival_package_group_prize");
    Tap(ButtonOf(Part("extraItem"), "OnClickBuy"));
    EXPECT_EQ(Currency("summer_sea"), before + 200 + 1500 + 500);
    VUIManager::OnBackKey();
    World::Run(3);
    EXPECT_EQ(Top(), "Main_Dialog") << "the group closes when all is claimed";
    EXPECT_FALSE(AtHome("Button-festival-package-group"));
}

// An order may be confirmed when its dialog has long been closed.
TEST_F(FestivalPacks, OfAGroupAreHisThoughTheOrderComesLate) {
    ComeOnDay(29);
    auto& groups = *Player().PackageGroupData;
    EXPECT_TRUE(groups.TakePackageReward(1, 0));
    EXPECT_FALSE(groups.TakePackageReward(1, 0));
    Buy(SECOND_PACKAGE);
    BackHome();
    EXPECT_EQ(groups.GetGroupData(1)->GetPackageState(1), PackageState::Sold);
    EXPECT_EQ(groups.GetGroupData(1)->GetPackageState(2), PackageState::Unlock);
}

// A save that he has kept for another one lacks what that had claimed.
TEST_F(FestivalPacks, OfAGroupAreBoughtThoughWhatUnlocksThemIsStillToBeHad) {
    ComeOnDay(29);
    Buy(SECOND_PACKAGE);
    BackHome();
    auto& groups = *Player().PackageGroupData;
    EXPECT_EQ(groups.GetGroupData(1)->GetPackageState(1), PackageState::Sold);
    EXPECT_TRUE(groups.TakePackageReward(1, 0));
    EXPECT_EQ(groups.GetGroupData(1)->GetPackageState(2), PackageState::Unlock);
}

TEST_F(FestivalPacks, TheLargerOnesStandSideBySide) {
    ComeOnDay(29);
    const int before = Currency("summer_sea");
    Tap(AtHome("Button-festival-iap"));
    LookAt("festival_iap_group");
    Tap(ButtonOf(Part("package2"), "OnBuy"));
    Pay();
    EXPECT_EQ(Currency("summer_sea"), before + 4500);
    BackHome();
    EXPECT_TRUE(AtHome("Button-festival-iap"));
}

// Some furniture comes only with a pack, and the currency does not buy it.
TEST_F(FestivalPacks, TheLargerOnesAreSoldToWhoHoldsEnoughCurrencyOnlyWhenHeAsks) {
    ComeOnDay(29);
    EXPECT_TRUE(AtHome("Button-festival-iap"));
    Player().ModifyFestivalCurrencys("summer_sea", 100000);
    Send<GameEvents::FestivalIapPackageStateChanged>();
    EXPECT_FALSE(AtHome("Button-festival-iap"));
    Send(GameEvents::ProcessFurnitureGroupSpecialWay::Create("festival_iap_group", 2831, loose([](bool) {})));
    EXPECT_EQ(Top(), "Main_Festival_Iap_Group_Pck_Dailog");
}

TEST_F(FestivalPacks, OfFurnitureAreLookedAtInTheRoomBefore) {
    ComeOnDay(1);
    EXPECT_FALSE(AtHome("Button-festival-furniture"));
    GoToRoom(2801);
    Tap(AtHome("Button-festival-furniture"));
    LookAt("festival_furniture_pack");
    Tap("OnClickPreview");
    World::Run(1);
    Shot("festival_furniture_preview");
    EXPECT_EQ(Top(), "Main_Festival_Furniture_Preview_Dialog");
    VUIManager::OnBackKey();
    World::Run(1.5);
    EXPECT_EQ(Top(), "Main_Festival_Furniture_Package_Big_Dialog");
    Tap("OnClickBuy");
    Pay();
    LookAt("festival_furniture_bought");
    BackHome();
    Shot("festival_room_with_its_pack");
    auto chair = Player().ownedHouses->GetFurGroupDataById(280105);
    EXPECT_TRUE(chair->hasOwnedSelectShowId(4));
    EXPECT_FALSE(chair->decorated());
    chair->decorate();
    EXPECT_TRUE(Holds(chair->availableSelectShowIds(), 4)) << "what he bought waits until the piece is furnished";
    EXPECT_FALSE(AtHome("Button-festival-furniture"));
}

// After a level of the weekly challenge no home lies below the dialog.
TEST_F(FestivalPacks, OfFurnitureSayWhenThereIsNoRoomToLookAtThem) {
    ComeOnDay(1);
    GoToRoom(2801);
    Tap(AtHome("Button-festival-furniture"));
    VUIManager::ClearDialogsExcept({Top()});
    Tap("OnClickPreview");
    EXPECT_TRUE(IsShown("这件家具暂时无法预览"));
}

TEST_F(FestivalPacks, OfFurnitureLeadBackForTheRewardsForPaying) {
    ComeOnDay(1, 35);
    GoToRoom(2801);
    // Currency comes first where the rewards for paying lead: both packs of it are sold out.
    for (int currency : {2811, 2812}) Player().iapData->BuyProduct(currency, PhoneTime::Now());
    int timesBack = 0;
    Send(TotalRechargeEvent::OpenTotalRechargeDialog::Create(loose([&timesBack] { ++timesBack; })));
    World::Run(1);
    Tap("OnClickCharge");
    EXPECT_EQ(Top(), "Main_Festival_Furniture_Package_Big_Dialog");
    EXPECT_EQ(timesBack, 0);
    BackHome();
    EXPECT_EQ(timesBack, 1);
}

// What packs hold is of little use after their festival.
TEST_F(FestivalPacks, AreNoLongerOfferedWhenTheFestivalIsOver) {
    const auto endsBehind = [](const std::string& dialog) {
        World::Run(1);
        ASSERT_EQ(Top(), dialog);
        PassDays(FestivalNow::CurrentRunningFestivalLeftSecs() / 86400);
        EXPECT_FALSE(IsOpen(dialog)) << VUIManager::DumpUIStack();
    };
    EarlierRun([&] {
        ComeOnDay(9);
        GoToRoom(2801);
        Tap(AtHome("Button-festival-furniture"));
        Tap("OnClickPreview");
        endsBehind("Main_Festival_Furniture_Preview_Dialog");
        EXPECT_FALSE(IsOpen("Main_Festival_Furniture_Package_Big_Dialog"));
    });
    ComeBack();
    PassDays(55);
    BackHome();
    Tap(AtHome("Button-festival-sale"));
    endsBehind("Main_Sale_Package_Dialog");
}

TEST_F(FestivalPacks, OfFurnitureHaveRoomForTheLongestText) {
    ComeOnDay(57);
    GoToRoom(2805);
    Tap(AtHome("Button-festival-furniture"));
    EXPECT_EQ(Top(), "Main_Festival_Furniture_Package_Big_Dialog");
    LookAt("festival_furniture_halloween");
}

TEST_F(FestivalPacks, OfARoomAreOfferedElsewhereToo) {
    ComeOnDay(1);
    EXPECT_FALSE(AtHome("Button-festival-furniture-2")) << "he does not have that room yet";
    Tap(AtHome("Button-festival-furniture-1"));
    ASSERT_EQ(Top(), "Main_Festival_Furniture_Package_Big_Dialog");
    Tap("OnClickPreview");
    EXPECT_TRUE(IsShown("这件家具暂时无法预览"));
    Tap("OnClickBuy");
    Pay();
    BackHome();
    EXPECT_FALSE(AtHome("Button-festival-furniture-1"));
    EXPECT_TRUE(Player().ownedHouses->GetFurGroupDataById(280105)->hasOwnedSelectShowId(4));
}

TEST_F(FestivalPacks, OfOneRoomShowTogether) {
    ComeOnDay(29);
    GoToRoom(2803);
    Tap(AtHome("Button-festival-furniture"));
    EXPECT_EQ(Top(), "Main_Festival_Furniture_Package_Double_Dialog");
    LookAt("festival_furniture_packs");
    Buy(2843);
    BackHome();
    Tap(AtHome("Button-festival-furniture"));
    EXPECT_EQ(Top(), "Main_Festival_Furniture_Package_Small_Dialog");
    LookAt("festival_furniture_pack_small");
}
