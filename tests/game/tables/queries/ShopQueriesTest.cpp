#include "game/festival/VFestivalData.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Clocks.h"
#include "game/shop/purchase/VIAP.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableFeature.h"
#include "game/tables/defs/VTableJigsawPackage.h"
#include "tests/game/playerdata/Player.h"

using Query = VGameTableTools;
namespace Tables = VTableManager;

struct ShopQuery : Player {
    ShopQuery() { Fill(Tables::GetFeature(), {{{"ID_ID", "1"}, {"ID_USE_DESCENDING", "1"}}}); }
    static List<int> Ids(const auto& products) {
        List<int> ids;
        for (auto product : products) ids.push_back(product->Id);
        return ids;
    }
    VUserIAPData::ProductData& RecordOf(int id) {
        user->iapData->InitProduct(id, 0);
        return *std::ranges::find(user->iapData->products, id, &VUserIAPData::ProductData::id);
    }
};

TEST_F(ShopQuery, WhoPaidSeesAnotherOrder) {
    auto pack = [](const char* id, const char* order, const char* paidOrder, const char* shown = "1") {
        return Cells{{"ID_ID", id},
                     {"ID_TYPE", "beginner"},
                     {"ID_IS_SHOW", shown},
                     {"ID_ORDER", order},
                     {"ID_PAID_ORDER", paidOrder}};
    };
    Fill(Tables::GetIapStore(),
         {pack("1", "2", "1"), pack("2", "2", "2"), pack("3", "1", "3"), pack("4", "0", "0", "0")});
    EXPECT_EQ(Ids(Query::GetBeginnerPackEntries()), (List<int>{3, 1, 2}));
    RecordOf(1).purchaseCount = 1;
    EXPECT_EQ(Ids(Query::GetBeginnerPackEntries()), (List<int>{3, 1, 2}));
    Query::Reset();
    EXPECT_EQ(Ids(Query::GetBeginnerPackEntries()), (List<int>{1, 2, 3}));
    RecordOf(1).purchaseCount = 0;  // as for the next player on this phone
    EndsWithPlayer::BeginAnew();
    EXPECT_EQ(Ids(Query::GetBeginnerPackEntries()), (List<int>{3, 1, 2}));
    EXPECT_TRUE(Query::HasActiveBeginnerPack());
}

TEST_F(ShopQuery, HowOftenAndHowLongAProductIsThere) {
    auto product = [](const char* id, const char* type, const char* limit, const char* seconds) {
        return Cells{{"ID_ID", id},
                     {"ID_TYPE", type},
                     {"ID_BUY_LIMIT_TYPE", limit},
                     {"ID_BUY_MAX_NUM", "1"},
                     {"ID_LIMITED_TIME", seconds}};
    };
    Fill(Tables::GetIapStore(),
         {product("1", "gem", "0", "0"), product("2", "gem", "2", "0"), product("3", "gem", "0", "3600"),
          product("4", "gem", "0", "3600"), product("5", "gem", "0", "3600"), product("6", "limited", "0", "0"),
          product("7", "beginner_line", "0", "0"), product("1001", "gem", "1", "0"), product("1002", "gem", "1", "0")});
    PhoneTime now = PhoneTime::Now();
    for (int id : {1, 2}) RecordOf(id).purchaseCount = 5;
    RecordOf(4).activeTime = now - 600;
    RecordOf(5).activeTime = now - 3601;
    struct {
        int id, left;
        bool active, expired;
    } cases[] = {{1, 1, true, false},    {2, 1, true, false},    {3, 0, false, false},
                 {4, 3000, true, false}, {5, 0, false, true},    {6, 1, false, false},
                 {7, 1, false, false},   {1001, 1, true, false}, {1002, 1, true, false}};
    for (auto& c : cases) {
        auto row = Tables::GetIapStoreByID(c.id);
        EXPECT_EQ(Query::GetPackLeftTime(row), c.left) << c.id;
        EXPECT_EQ(Query::IsProductActive(row), c.active) << c.id;
        EXPECT_EQ(Query::IsProductExpired(row), c.expired) << c.id;
    }
    for (int id : {2, 1001}) user->iapData->BuyProduct(id, now);
    RecordOf(6).triggered = true;
    RecordOf(7).running = true;
    for (auto [id, active] : {std::pair(2, false), {6, true}, {7, true}, {1001, false}, {1002, false}})
        EXPECT_EQ(Query::IsProductActive(Tables::GetIapStoreByID(id)), active) << id;
}

TEST_F(ShopQuery, PricesBesideWhatTheyWouldBe) {
    struct {
        const char *price, *percent, *now, *before;
    } cases[] = {{"6", "50", "¥6", "¥12"}, {"6", "20", "¥6", "¥7"},  {"6", "30", "¥6", "¥9"},
                 {"6", "0", "¥6", "¥6"},   {"6", "100", "¥6", "¥6"}, {"0.99", "150", "¥0.99", "¥1"}};
    std::string now, before;
    auto show = [&](const char* price, const char* percent) {
        Fill(Tables::GetIapStore(), {{{"ID_ID", "1"}, {"ID_PURCHASE_DOLLAR", price}, {"ID_EXTRA_PERCENT", percent}}});
        Query::GetSalePackPrice(Tables::GetIapStoreByID(1), now, before);
    };
    for (auto& c : cases) {
        show(c.price, c.percent);
        EXPECT_EQ(now, c.now);
        EXPECT_EQ(before, c.before) << c.price << " " << c.percent;
    }
    VIAP::Instance()->Init({}, {{"", ""}});
    World::Run(0.1);
    VIAP::GetProductWithStoreSpecificID("")->metadata = {"HK$ 1,234.50 起", "", "", "HKD", 1234.5};
    show("6", "50");
    EXPECT_EQ(now, "HK$ 1,234.50 起");
    EXPECT_EQ(before, "HK$ 2469 起");
    VIAP::GetProductWithStoreSpecificID("")->metadata->localizedPriceString = "";
    show("6", "50");
    EXPECT_EQ(now, "");
    EXPECT_EQ(before, "¥2469");
}

TEST_F(ShopQuery, PackagesAreWorthFifties) {
    for (auto [num, fifties] : {std::pair(120.f, 150),
                                {150.f, 150},
                                {150.3f, 200},
                                {160.f, 200},
                                {0.5f, 50},
                                {100.005f, 100},
                                {50.009f, 50},
                                {50.5f, 100},
                                {0.f, 0}})
        EXPECT_EQ(Query::GetRoundBaseOnFifty(num), fifties) << num;
    Fill(Tables::GetSalePackage(), {{{"ID_ID", "1"}, {"ID_CURRENCY_NUM", "90"}, {"ID_EXTRA_PCT", "40"}},
                                    {{"ID_ID", "2"}, {"ID_CURRENCY_NUM", "90"}, {"ID_EXTRA_PCT", "100"}}});
    EXPECT_EQ(Query::GetSalePackPrice(Tables::GetSalePackageByID(1)), "150");
    EXPECT_EQ(Query::GetSalePackPrice(Tables::GetSalePackageByID(2)), "100");
}

TEST_F(ShopQuery, GiftsAndPackagesOfFestivals) {
    Fill(Tables::GetIapStore(), {{{"ID_ID", "1"}, {"ID_TYPE", "gem"}},
                                 {{"ID_ID", "2"}, {"ID_TYPE", "package"}},
                                 {{"ID_ID", "3"}, {"ID_TYPE", "energy"}}});
    Fill(Tables::GetFestival(), {{{"ID_ID", "1"},
                                  {"ID_PLATFORM_ID", "moon"},
                                  {"ID_IAP_GEM_GIVEAWAY_TIMES", "1"},
                                  {"ID_IAP_PCK_REWARD_TIMES", "2"}}});
    for (int product : {1, 2}) user->festivalData->GiveIapFestivalGift("moon", product);
    for (auto [id, gone] : {std::pair(1, true), {2, false}, {3, true}})
        EXPECT_EQ(Query::IsFestivalGiftGone(Tables::GetIapStoreByID(id), Tables::GetFestivalByID(1)), gone) << id;

    Fill(Tables::GetJigsawPackage(), {{{"ID_ID", "8"}, {"ID_IAP_PARAM", "2"}}});
    Fill(Tables::GetJigsawPackageGroup(),
         {{{"ID_ID", "1"}, {"ID_PCK_ID_1", "7"}, {"ID_PCK_ID_2", "8"}, {"ID_PCK_ID_3", "8"}}});
    auto group = Tables::GetJigsawPackageGroupByID(1);
    EXPECT_EQ(Query::GetIndexByPckId(group, 8), 1);
    EXPECT_EQ(Query::GetIndexByIapId(group, 2), 1);  // package 7 has no row
    EXPECT_EQ(Query::GetIndexByIapId(group, 3), -1);
    EXPECT_EQ(Query::GetJigsawPackageIdByIapId(Tables::GetIapStoreByID(2)), 8);
    EXPECT_EQ(Query::GetRandomEnergyEntry()->Id, 3);
}
