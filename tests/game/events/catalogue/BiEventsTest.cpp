#include "game/events/catalogue/BiEvents.h"

#include "engine/data/Json.h"
#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/defs/VTableFeature.h"
#include "standin/device/Device.h"
#include "tests/Reported.h"

using namespace BiEvents;

struct Analytics : Game {
    std::string Record(const std::string& name) const { return reported.Last(name); }
    Reported& reported = Reported::From(Device());
};

struct AnalyticsOfAPlayer : Analytics {
    AnalyticsOfAPlayer() {
        Fill(VTableManager::GetGameConfig(), {{{"ID_ID", "1"}, {"ID_INIT_COIN", "70"}, {"ID_INIT_GEM", "20"}}});
        Fill(VTableManager::GetFeature(), {{{"ID_ID", "1"}}});
        player = Own<VUserData>::Make();
        player->BecomeCurrent();
    }
    static void Move() { Send(VGB_SendPlayStep::Create("u", "swap", 1, 2, 3, 4, 5, 6)); }
    static void Settle(int level, bool success, const List<int>& activities) {
        Send(VGB_SendSettleLevelBi::Create(level, success, 60, 1, 2, 3, 4, 5, 6, 7, 8, "u", 0, "", false, 0, 0,
                                           activities, 9, "r", 0, false, "main", 0, "", "l1"));
    }
    Own<VUserData> player;
};

TEST_F(Analytics, RecordsHoldTheFieldsInTheirOrder) {
    Send(VGB_AddFriend::Create("0123", "sent", std::nullopt, 3));
    EXPECT_EQ(Record("friend_send"), R"({"friendId":"\"0123\"","result":"sent","afterNum":3})");
    EXPECT_TRUE(Logged("friend_send---filed:slot value == null"));
    Send(VGB_Brand_Chest_Begin::Create("e", "a", "open", 5, 7, ""));
    EXPECT_EQ(Record("brand_chest_begin"),
              R"({"eventId":"e","activityId":"a","pointGain":7,"count":5,"action":"open","guildId":""})");
    Send(VGB_SendEnergy::Create());
    EXPECT_EQ(Record("send_energy"), "{}");
    Send(VGB_SendConsumeTicketBi::Create(5, 1, "spin"));  // nobody wants to know
    EXPECT_EQ(Record("ticket_cost"), "");
}

TEST_F(Analytics, WhoeverHearsAnEventTakesItsPlace) {
    std::string heard;
    Add<VGameEventComponent>()->Listen<VGB_RoomIn>([&](VGB_RoomIn& e) { heard = std::to_string(e.roomId); });
    Send(VGB_RoomIn::Create(4));
    EXPECT_EQ(heard, "4");
    EXPECT_EQ(Record("room_in"), "");
}

TEST_F(Analytics, ValuesAreMadeOfWhatTheSenderKnows) {
    auto is = [&](auto event, const char* name, const char* record) {
        Send(event);
        EXPECT_EQ(Record(name), record);
    };
    is(VGB_BattlePassReward::Create(2, false, 9, "free"), "battlepass_reward",
       R"({"process":2,"gainType":"free","chestId":9,"reason":"0"})");
    is(VGB_BoosterTips::Create("in_line_erase", 4, "x"), "booster_tips",
       R"({"slot":"line_erase","steps":4,"flag":"x"})");
    is(VGB_FestivalGift::Create(501, 3, "room"), "festival_gift", R"({"reason":"room","reward":"501,3"})");
    is(VGB_Lost_Recall::Create(1, 2, true, false), "lost_recall",
       R"({"times":1,"flag":"true","count":2,"result":"False"})");
    is(VGB_MemberCardStep::Create("open", static_cast<MembershipIntroScenario>(7)), "member_card",
       R"({"step":"open","reason":""})");
    is(VGB_SendChestOpenBi::Create("level", 1, "free", 5, {{501, 2}}), "chest_open",
       R"({"chestType":"level","chestId":1,"openType":"free","gemAfter":5,"rewards":"{\"501\":\"2\"}"})");
    is(VGB_SendChestOpenBi::Create("level", 1, "free", 5, {}), "chest_open",
       R"({"chestType":"level","chestId":1,"openType":"free","gemAfter":5})");
    EXPECT_TRUE(Logged("chest_open---filed:rewards value == null"));
    is(VGB_SendCumulativeIap::Create("get", 9), "cumulative_iap", R"({"flag":"get","result":"tenth stalls"})");
    is(VGB_SendShareSendBi::Create("room_photo_share"), "share_send", R"({"share_type":"photo"})");
    is(VGB_SendShareSendBi::Create("other"), "share_send", R"({"share_type":"other"})");
    is(VGB_SendTournamentRankEnd::Create("end", "r1", 2, 30, 7, 8, -1), "tournament_end",
       R"({"flag":"r1","ranking":2,"point":30,"stage":"\"\"","action":"end","activityId":"\"7\"","eventId":"\"8\""})");
    is(VGB_SendEnterLevelBi::Create("l", "u", "p", "c", 1, 2, 0, 1, 0, 5), "enter_level",
       R"({"flag":"u","playType":"p","levelName":"l","times":1,"constantSlot":"c","step":"m3_guaranteed_2",)"
       R"("reason":"valid_fail_days,consume_score"})");
}

TEST_F(AnalyticsOfAPlayer, BoostersTellHowHeHasThem) {
    Fill(VTableManager::GetBooster(),
         {{{"ID_ID", "in_one_erase"}}, {{"ID_ID", "in_shuffle"}}, {{"ID_ID", "in_bomb_set"}}});
    auto slot = [](const char* booster, bool hint, const char* given = "") {
        return *VGB_SendBoosterUseBi::Create("main", 3, "u", booster, 2, 1, hint, given)->slot;
    };
    player->m3UserData->SetCurrentLevelBoosterUnlimited("in_one_erase", true);
    for (const char* booster : {"in_one_erase", "in_shuffle"})
        player->m3UserData->IncreaseBoosterUnlimitedTimeStamp(booster, 60);
    EXPECT_EQ(slot("in_one_erase", true), "newer");
    EXPECT_EQ(slot("in_shuffle", true), "active");
    EXPECT_EQ(slot("in_shuffle", false), "unlimited");
    EXPECT_EQ(slot("in_bomb_set", false), "none");
    EXPECT_EQ(slot("in_one_erase", false, "gift"), "gift");
}

TEST_F(AnalyticsOfAPlayer, ASpendingIsReportedToThePublisherToo) {
    player->SetLevel(12);
    Send(VGB_SendConsumeCoinBi::Create(70, 30, "furniture"));
    EXPECT_EQ(Record("coin_cost"), R"({"coinAfter":70,"cost":30,"costType":"furniture"})");
    EXPECT_EQ(Record("gt_cost_coins"),
              R"({"lev":"12","coin_type":"coin","method":"furniture","coin_num":"30","coin_left":"70"})");
    Send(VGB_SendConsumeGemBi::Create(20, 5, "energy"));
    EXPECT_EQ(Record("gt_cost_coins"),
              R"({"lev":"12","coin_type":"gem","method":"energy","coin_num":"5","coin_left":"20"})");
}

TEST_F(Analytics, PurchasesNameTheProduct) {
    Fill(VTableManager::GetIapStore(), {{{"ID_ID", "3"},
                                         {"ID_NAME", "pack3"},
                                         {"ID_TYPE", "beginner"},
                                         {"ID_GEM_NUM", "50"},
                                         {"ID_PURCHASE_DOLLAR", "6"},
                                         {"ID_PRODUCT_IDENTIFIER_ANDROID", "com.pack3"}}});
    Send(VGB_LogPurchase::Create(6.9f, "com.pack3", "t", "shop", false, ""));
    EXPECT_EQ(Device().Called("purchaseEventWithContentType"),
              "purchaseEventWithContentType(beginner, pack3, com.pack3, 3, android, rmb, 6, true)");
    EXPECT_NE(Record("gt_addcash").find(R"("item_name":"pack3","item_num":"1","cash":"600)"), std::string::npos);
    reported.records.clear();
    Send(VGB_LogPurchase::Create(6.9f, "unknown", "t", "shop", false, ""));
    EXPECT_EQ(Device().Called("purchaseEventWithContentType"),
              "purchaseEventWithContentType(, , unknown, 0, , rmb, 6, true)");
    EXPECT_EQ(Record("gt_addcash"), "");
    Send(VGB_SendIapBi::Create("unknown", "shop", 0, false, "t"));
    EXPECT_EQ(Record("iap"), "");
}

TEST_F(Analytics, ALoginTellsTheServersCodeOrItsWords) {
    auto message = [this](const char* error) {
        Send(VGB_SendLoginNetwork::Create("https://a", false, 1.5, 2, error));
        std::string record = Record("login");
        return record.substr(record.find("errorMessage") + 14);
    };
    EXPECT_EQ(message(R"({"err_code":"TryAgain"})"), R"("TryAgain"})");
    EXPECT_EQ(message(R"(no "route")"), R"("no \\\"route\\\""})");
    EXPECT_EQ(message(""), R"(""})");
}

TEST_F(AnalyticsOfAPlayer, ALevelsEndBringsItsStepsAlong) {
    auto runBeginnerEvent = [&](int id) { player->beginnerEventData->FromJson({{"_currentEventId", id}}); };
    Fill(VTableManager::GetM3Level(), {{{"ID_ID", "1"}}, {{"ID_ID", "2"}}, {{"ID_ID", "3"}}});
    auto play = [&](int level, bool success, const List<int>& activities) {
        reported.records.clear();
        Move();
        EXPECT_EQ(Record("play_step"), "");
        Settle(level, success, activities);
        return Record("play_level");
    };
    auto has = [](const std::string& record, const char* part) { return record.find(part) != record.npos; };

    player->SetLevel(2);
    runBeginnerEvent(7);
    std::string won = play(1, true, {9, 3});
    EXPECT_TRUE(has(won, R"("slot":"beginner_event","activityIds":"\"3,7,9\"")")) << won;
    EXPECT_NE(Record("play_step"), "");
    EXPECT_TRUE(has(Record("gt_end_play"), R"("ectype_id":"1","result":"success")"));

    player->SetLevel(3);  // the last there is
    runBeginnerEvent(-1);
    std::string last = play(3, true, {});
    EXPECT_TRUE(has(last, R"("slot":"","activityIds":"\"\"")")) << last;
    EXPECT_TRUE(has(Record("gt_end_play"), R"("ectype_id":"3","result":"fail")"));

    play(201, true, {});
    EXPECT_EQ(Record("play_step"), "");
}

TEST_F(AnalyticsOfAPlayer, ALevelsEndBringsNoStepsOfAnotherPlayer) {
    Move();
    EndsWithPlayer::BeginAnew();
    Settle(1, true, {});
    EXPECT_EQ(Record("play_step"), "");
}

TEST_F(Analytics, ARankIsReportedWhenTheMailHoldsExactlyOne) {
    auto send = [this](const char* extra, const char* rank) {
        reported.records.clear();
        Send(VGB_RankReward::Create(ParseJson(extra), ParseJson(rank)));
        return Record("rank_reward");
    };
    EXPECT_EQ(send(R"({"slot":"level"})", R"({"p":[4]})"), R"({"rankType":"level_rankings","rank":4})");
    EXPECT_EQ(send(R"({"slot":"level"})", R"({"p":[4,5]})"), "");
    EXPECT_EQ(send(R"({"slot":"other"})", R"({"p":[4]})"), "");
    EXPECT_EQ(send("null", "null"), "");
}
