#include "game/activities/weekly/VUserChallengeData.h"
#include "game/activities/weekly/VWeeklyChallengeForeshowDialog.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VM3UserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/shop/VMainShopDialog.h"
#include "game/tables/defs/VTablePalaceCollection.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/activities/extralevel/RunExtraLevels.h"
#include "tests/game/playerdata/LivePlayer.h"

using enum VItemType;
using namespace GameEvents;

namespace {
struct Items : LivePlayer {
    Items() {
        AddItems({{"501", "festival_currency", "moon"},
                  {"502", "head_sculpture", "4"},
                  {"503", "head_frame", "5"},
                  {"504", "extra_level_energy", ""},
                  {"505", "palace_collection", "1"},
                  {"506", "furniture_package", "101;10101"},
                  {"507", "booster", "of_tomorrow"},
                  {"508", "furniture", "9"}});
        Fill(VTableManager::GetPalaceCollection(), {{{"ID_ID", "1"}, {"ID_CHAPTER_ID", "5"}}});
    }
    template <class Which> static int64_t Balance(Which item) {
        int64_t balance = -1;
        Send(GetCurrencyCount::Create(item, loose([&](int64_t count) { balance = count; })));
        return balance;
    }
    template <class Which> static std::optional<bool> Pay(Which item, int count) {
        std::optional<bool> paid;
        Send(UserCheckAndCostItem::Create(item, count, loose([&](bool ok) { paid = ok; }), "shop", "won"));
        return paid;
    }
    static std::string Open() { return VUIManager::DumpUIStack(); }
    static std::string WithoutCommonOnes(const std::string& reports) {
        auto all = Split(reports, ';');
        return std::string(Trim(Join(List<std::string>(all.begin() + 2, all.end()), ";")));
    }
};
}  // namespace

TEST_F(Items, EachKindIsGrantedAndReportedInItsWay) {
    Fill(VTableManager::GetEvent(), {{{"ID_ID", std::to_string(EXTRA_LEVELS)}, {"ID_EVENT_PARAM2", "1"}}});
    Fill(VTableManager::GetExtraLevel(), {{{"ID_ID", "1"}, {"ID_MAX_ENERGY", "3"}}});
    RunExtraLevels();
    user->ExtraLevelData->DecreaseEnergy(3);
    auto& palace = *user->PalaceData;
    auto& heads = *user->headIconManagerData;
    const struct {
        int item;
        Function<int64_t()> now;
        int64_t is;
        std::string reports;
    } cases[] = {
        {1, [&] { return user->GetCoins(); }, 203,
         Format("coin_gain 203 3 mail {0}; gt_get_coins 1 coin mail 3 203", VGameRuntime::CoinLimit())},
        {2, [&] { return user->GetGems(); }, 53, "gem_gain 50 3 mail; gt_get_coins 1 gem mail 3 53"},
        {3, [&] { return user->energyData->curValue(); }, 8, "gt_get_coins 1 energy mail 3 5"},
        {5, [&] { return user->energyData->unlimitedEnergyRemainingTime(); }, 3, ""},
        {6, [&] { return user->GetTickets() * 10 + user->challengeData->ticketsInChallenge(); }, 33, ""},
        {17, [&] { return user->m3UserData->GetBoosterCount("in_shuffle"); }, 3,
         "booster_gain mail in_shuffle 0 3 7 none"},
        {20, [&] { return user->GetPetCoins(); }, 3, "pet_coin_gain 3 3 mail"},
        {21, [&] { return user->m3UserData->ifBoosterUnlimted("pre_line_erase"); }, true, ""},
        {101, [&] { return user->ownedHouses->ownedFurniture(1011); }, true, ""},
        {10101, [&] { return user->ownedHouses->ownedFurnitureGroup(101); }, true, ""},
        {401, [&] { return palace.EnergyData.EnergyNum(); }, 3, ""},
        {402, [&] { return palace.StarData.StarNum(); }, 3, "palace_star_gain 3 3 mail"},
        {403, [&] { return palace.TicketData.TicketNum(); }, 3, "palace_ticket_gain 3 3 mail"},
        {404, [&] { return palace.KeyData.KeyNum(); }, 3, ""},
        {405, [&] { return palace.PalaceDebrisCount(); }, 3, ""},
        {501, [&] { return user->GetFestivalCurrencys("moon"); }, 3, "currency_gain 3 3 level"},
        {502, [&] { return heads.IsCollected(VDecoratorType::HeadSculpture, 4); }, true, ""},
        {503, [&] { return heads.IsCollected(VDecoratorType::HeadFrame, 5); }, true, ""},
        {504, [&] { return user->ExtraLevelData->energy(); }, 3, ""},
        {505, [&] { return palace.CollectionData.CollectionIds().Count(); }, 1,
         "palace_collection_gain 505 5 mail 1 1"},
    };
    Hear<FrunitureGroupViewUpdate>([](auto& e) { return Format("group {0}", e.furnitureGroupId); });
    Hear<BiEvents::VGB_SendClaimCurrencyBi>(
        [](auto& e) { return Format("{0} had {1}", *e.currencyType, e.currencyBefore); });
    Hear<PalaceEvents::ShowCollectionEntrance>("entrance");
    for (auto& c : cases) {
        Send(UserAddItem::Create(c.item, 3, "mail", false, "", 7));
        EXPECT_EQ(c.now(), c.is) << c.item;
        EXPECT_EQ(WithoutCommonOnes(Reports()), c.reports) << c.item;
    }
    Send(UserAddItem::Create(505, 1, "mail"));
    EXPECT_TRUE(Logged("collectionItemIds Contains Id:1"));
    EXPECT_EQ(Heard(), "group 101; moon had 0; entrance");
}

TEST_F(Items, EachKindHasARow) {
    for (VItemType kind : AllOf<VItemType>()) EXPECT_EQ(ItemKind::Of(kind).type, kind) << NameOf(kind);
}

TEST_F(Items, WhatGivesNothingIsOnlyReported) {
    const std::string before = user->ToJsonString();
    const std::pair<int, const char*> cases[] = {
        {4, "add_item 4 2 0 mail; gt_get_item 1 BEAUTY 美观度 mail 2"},
        {506, "add_item 13 2 0 mail; gt_get_item 1 FURNITURE_PACKAGE new mail 2"},
        {507, "add_item 6 2 0 of_tomorrow mail; gt_get_item 1 BOOSTER new mail 2"},
        {508, "add_item 7 2 0 9 mail; gt_get_item 1 FURNITURE new mail 2"},
        {999, "add_item 0 2 0 mail; gt_get_item 1 INVALID mail 2"},
    };
    for (auto& [item, reports] : cases) {
        Send(UserAddItem::Create(item, 2, "mail"));
        EXPECT_EQ(Reports(), reports);
    }
    EXPECT_TRUE(Logged("nobody can be given the item 999"));
    Send(UserAddItem::Create(COIN, 0, "mail"));
    EXPECT_EQ(Reports(), "");
    Send(UserAddItem::Create(PALACE_COLLECTION, 1, "mail"));
    EXPECT_TRUE(Logged("[Palace] ItemEntry is null itemId:0"));
    Send(UserAddItem::Create(TICKET, -1, "mail"));
    EXPECT_EQ(user->challengeData->ticketsInChallenge(), 0);
    EXPECT_EQ(user->ToJsonString(), before);
}

TEST_F(Items, IdAndKindCompleteEachOther) {
    const struct {
        VItemType type;
        int id;
        const char* becomes;
    } cases[] = {
        {GEM, 0, "GEM 2 "},           {INVALID, 17, "BOOSTER 17 in_shuffle"}, {BOOSTER, 0, "BOOSTER 11 pre_line_erase"},
        {BOOSTER, 17, "BOOSTER 17 "}, {HEAD_FRAME, 0, "HEAD_FRAME 0 "},       {INVALID, 999, "INVALID 999 "}};
    for (auto c : cases) {
        std::string param = VUserDataLogic::ResolveItemInfo(c.type, c.id);
        EXPECT_EQ(Format("{0} {1} {2}", NameOf(c.type), c.id, param), c.becomes);
    }
}

TEST_F(Items, WhatIsParkedArrivesWithTheNextFlyOfItsKind) {
    for (VItemType kind : {GEM, TICKET, PET_COIN}) {
        int64_t before = Balance(kind);
        Send(UserAddItem::Create(kind, 50, "chest", true));
        World::Run(1);
        EXPECT_EQ(Balance(kind), before);
        Send(UserAddItemWithAnim::Create(kind, 0, ""));
        World::Run(0.2);
        EXPECT_EQ(Balance(kind), before + 50);
    }
    EXPECT_NE(Reports().find("pet_coin_gain 50 50 chest"), std::string::npos);
}

TEST_F(Items, CountersHoldUntilTheIconHasLanded) {
    HearFlies();
    Hear<UserDataProps::Coin>("granted");
    Hear<PalaceEvents::CollectionTargetUpdatePos>("place");
    Hear<PalaceEvents::CollectionEntranceAppearAnim>("appear");
    Hear<PalaceEvents::CollectionEntranceHintAnim>("hint");
    const struct {
        int item, count;
        const char *atOnce, *later, *onLanding;
    } cases[] = {
        {1, 9, "hold COIN; granted", "fly 1 x9 from 4,5 whoosh", "count COIN, done"},
        {1, 0, "", "fly 1 x0 from 4,5 whoosh", "count COIN, done"},
        {3, 1, "hold ENERGY", "fly 3 x1 from 4,5 whoosh", "jump ENERGY, done"},
        {401, 1, "hold PALACE_ENERGY", "fly 401 x1 from 4,5 whoosh", "jump PALACE_ENERGY, done"},
        {505, 1, "hold PALACE_COLLECTION", "place; appear; fly 505 x1 from 4,5 whoosh",
         "count PALACE_COLLECTION; hint, done"},
    };
    for (auto& c : cases) {
        Send(UserAddItemWithAnim::Create(c.item, c.count, "level", {4, 5, 0}, "", 0, loose([&] { heard += ", done"; }),
                                         "whoosh"));
        World::Run(0.05);
        EXPECT_EQ(Heard(), c.atOnce);
        World::Run(0.1);
        EXPECT_EQ(Heard(), c.later);
        Land();
        EXPECT_EQ(Heard(), c.onLanding);
    }
    EXPECT_EQ(user->GetCoins(), 209);
}

TEST_F(Items, AreSpentOnlyWhenThereIsEnough) {
    user->ModifyCoins(-200, false);
    user->ModifyGems(-50, false);
    Hear<BiEvents::VGB_SendConsumeTicketBi>([](auto& e) { return Format("{0} {1}", e.ticketBefore, e.cost); });
    const std::pair<int, const char*> cases[] = {
        {1, "coin_cost 1 29 shop; gt_cost_coins 1 coin shop 29 1"},
        {2, "gem_cost 30 29 shop; gt_cost_coins 1 gem shop 29 1"},
        {6, ""},
        {17, ""},
        {20, "pet_coin_cost 1 29 shop"},
        {402, "currency_cost 30 29 shop won; palace_star_cost 29 1"},
        {403, "palace_ticket_cost 29 1"},
        {501, "currency_cost 30 29 shop moon won"},
    };
    for (auto& [item, reports] : cases) {
        SCOPED_TRACE(item);
        auto owned = [&, item = item] {
            return item == 17 ? user->m3UserData->GetBoosterCount("in_shuffle") : Balance(item);
        };
        Send(UserAddItem::Create(item, 30, "mail"));
        Reports();
        EXPECT_EQ(Pay(item, 31), false);
        EXPECT_EQ(owned(), 30);
        Reports();
        EXPECT_EQ(Pay(item, 29), true);
        EXPECT_EQ(Reports(), reports);
        EXPECT_EQ(Pay(item, 1), true);
        EXPECT_EQ(owned(), 0);
    }
    EXPECT_EQ(Heard(), "30 29; 1 1");
    EXPECT_EQ(Pay(507, 0), false);
    EXPECT_NE(Pay(ENERGY, 1), true);
    EXPECT_TRUE(Logged("ENERGY"));
}

TEST_F(Items, ANegativePricePaysNobody) {
    const std::string before = user->ToJsonString();
    for (int item : {1, 2, 6, 17, 20, 402, 403, 501}) EXPECT_EQ(Pay(item, -5), false) << item;
    EXPECT_EQ(user->ToJsonString(), before);
    EXPECT_EQ(Balance(402) + Balance(403), 0);
    EXPECT_EQ(Open() + Reports(), "");
}

TEST_F(Items, APriceIsOnlyCompared) {
    auto covers = [](auto item, int price, bool withShop = false) {
        bool covered = false;
        Send(UserCheckCurrencyEnough::Create(item, price, loose([&](bool is) { covered = is; }), withShop));
        return covered;
    };
    Send(UserAddItem::Create(501, 4, ""));
    Send(UserAddItem::Create(17, 4, ""));
    EXPECT_TRUE(covers(COIN, 200, true) && covers(501, 4) && covers(BEAUTY, 0));
    EXPECT_FALSE(covers(COIN, 201) || covers(501, 5) || covers(FESTIVAL_CURRENCY, 1) || covers(17, 1) ||
                 covers(999, 1));
    EXPECT_EQ(Open(), "");
    EXPECT_FALSE(covers(COIN, 201, true));
    EXPECT_EQ(Open(), "Main_Get_Coin_Dialog\n");
    EXPECT_EQ(user->GetCoins(), 200);

    Send(ShowItemShop::Create(PET_COIN));
    EXPECT_EQ(Open(), "Main_Get_Coin_Dialog\n");
    covers(PET_COIN, 1, true);
    EXPECT_EQ(Open(), "Main_Pet_Coin_Get_Dialog\nMain_Get_Coin_Dialog\n");
}

TEST_F(Items, WhoLacksThemIsShownWhereToGetMore) {
    Hear<PromptShowTip>([](auto& e) { return e.text; });
    Hear<FestivalCurrency>("festival");
    auto shown = [&](VItemType kind) {
        VUIManager::ClearDialogs();
        Send(ShowItemShop::Create(kind));
        return Heard() + std::string(Trim(Open()));
    };
    EXPECT_EQ(shown(ENERGY), "Main_Energy_Details_Dailog");
    EXPECT_EQ(shown(BEAUTY), "美观度不足");
    EXPECT_EQ(shown(FESTIVAL_CURRENCY), "festival");
    EXPECT_EQ(shown(BOOSTER), "");

    EXPECT_EQ(shown(GEM), "网络连接失败，请检查网络");
    VGameRuntime::SetLoggedIn(true);
    EXPECT_EQ(shown(GEM), "Main_Special_Noshop_Dialog");
    VGameRuntime::server.IsIAPEnabled = true;
    EXPECT_EQ(shown(GEM), "Main_Shop_Dialog");
    EXPECT_EQ(VUIManager::GetTop().as<VMainShopDialog>()->slot, "no_gem");

    user->challengeData->CloseChallenge();
    EXPECT_EQ(shown(TICKET), "Main_Weekly_Challenge_Foreshow_Dialog");
    World::Run(1);
    Shot("no_tickets");
    ExpectUsable(VUIManager::GetTop());
    Pay(TICKET, 1);
    EXPECT_EQ(VUIManager::GetDialogDepth(), 1);
    EXPECT_EQ(VUIManager::GetTop().as<VWeeklyChallengeForeshowDialog>()->GetScenario(),
              VWeeklyChallengeForeshowScenario::NotEnoughTicket);
    user->challengeData->state = VPeriodState::OPEN;
    EXPECT_EQ(shown(TICKET), "Main_Get_Coin_Dialog");
    EXPECT_FALSE(VUIManager::GetTop()->object->FindBelow("lblCoinTitle")->Active());
}
