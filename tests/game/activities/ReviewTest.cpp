// The year in review: a book that the demo's calendar opens.
#include "game/activities/review/VMainReviewDialog.h"
#include "game/activities/review/VReviewData.h"
#include "game/activities/review/VReviewHelper.h"
#include "game/brand/members/VBrandData.h"
#include "game/playerdata/EnergyData.h"
#include "game/ui/VUIManager.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/shell/Pop.h"

struct Review : OnTheCalendar {
    Review() {
        Server().settings.calendar->clear();  // others would open before it
        PutOnCalendar("review", {1201, 1202}, 28);
    }
    void Arrive() {
        Device().hasAdverts = false;
        EarlierRun([] {
            Start();
            ReachLevel(Level());
            Player().BrandData->TriggerBrandUnlock();  // the club's invitation would open before the book
            PassTheOpening();
            HearOfFeatures();
            World::Run(2);
        });
        Start();
        PassTheOpening();
        World::Run(3);
    }
    static int Level() { return VTableManager::GetEventByID(1201)->Level; }  // from which on there is one
    static bool IsOnTop(const char* dialog) { return VUIManager::GetTop()->dialogName == dialog; }
    static void Swipe(float from, float to) {
        Finger::Pull({from, 0}, {to, 0});
        World::Run(1.5);
    }
    static std::string Text() {
        std::string all;
        for (const auto& label : VUIManager::GetTop()->object->GetBelow<::Text>()) all += label->text + "\n";
        return all;
    }
};

TEST_F(Review, TellsTheYearPageByPageAndRewardsSharingOnce) {
    Arrive();
    ASSERT_TRUE(VReviewHelper::IsEventRunning());
    while (!RunUntil([] { return IsOnTop(VMainReviewDialog::TEMPLATE); }, 4)) {
        if (IsOnTop("Main_Dialog"))  // others have opened, and one session has only so many
            Send<ReviewEvents::VShowReviewDialog>();
        else
            VUIManager::OnBackKey();
    }
    World::Run(2);
    const std::string levels = Format("通过了{0}关", Level() - 1);
    const std::string told[] = {"年度回顾", "装饰了美好的家", "相伴1天",  levels,
                                "收集了",   "俱乐部",         "新的伙伴", "年度关键词"};
    for (int page = 0; page < 8; ++page) {
        Shot(Format("review_{0}", page + 1));
        ExpectUsable(VUIManager::GetTop());
        EXPECT_NE(Text().find(told[page]), std::string::npos) << page << Text();
        if (page == 0) Swipe(-300, 300);  // there is none before it
        if (page < 7) Swipe(300, -300);
    }
    Swipe(300, -300);
    EXPECT_TRUE(IsShown("分享有礼"));

    const int64_t gems = Player().GetGems();
    TapOn("分享有礼");
    World::Run(3);
    VUIManager::GetTop()->OnClose();
    World::Run(3);
    EXPECT_EQ(Player().GetGems(), gems) << "who looks at the picture has not shared it";
    auto share = [] {
        TapOn("分享有礼");
        World::Run(3);
        TapOn("更多");
        World::Run(1);
        TapOn("发送");
        World::Run(3);
    };
    share();
    ASSERT_TRUE(IsOnTop("Main_Chest_Reward_Dialog")) << VUIManager::DumpUIStack();
    EXPECT_EQ(Player().GetGems(), gems + 20);
    VUIManager::GetTop()->OnClose();
    World::Run(2);
    Shot("review_shared");
    share();
    EXPECT_EQ(Player().GetGems(), gems + 20);
    Swipe(-300, 300);
    VUIManager::OnBackKey();
    World::Run(3);
    EXPECT_FALSE(IsOpen(VMainReviewDialog::TEMPLATE));

    Send<ReviewEvents::VShowReviewDialog>();
    World::Run(3);
    EXPECT_TRUE(IsOnTop(VMainReviewDialog::TEMPLATE)) << "the button opens it again";
    EXPECT_TRUE(VReviewHelper::EventData()->Shared());
}

TEST_F(Review, WaitsForTheStatisticsAndCollectsAnewInTheNextPeriod) {
    int asked = 0;
    Network().tamper = [&](WebRequest& request) {
        if (!request.url.ends_with("/get_user_statistics")) return;
        if (++asked == 1) request.answer = R"({"err_code":"Busy"})";
        if (asked == 2)
            request.answer = R"({"user_achievement":{"first_date":"2024-03-01","coin_gain":7000,"booster_fuse":90}})";
    };
    Arrive();
    VReviewData& review = *VReviewHelper::EventData();
    World::Run(6);
    EXPECT_TRUE(VReviewHelper::IsEventRunning());
    EXPECT_EQ(asked, 2);
    EXPECT_EQ(review.TotalCoin(), 7000);
    EXPECT_EQ(review.FirstDate(), DateTime::Of(2024, 3, 1));
    const int period = review.UniqueId();
    CloseAll();
    PassDays(28);
    World::Run(2);
    EXPECT_GT(review.UniqueId(), period);
    EXPECT_EQ(asked, 3);
    EXPECT_EQ(review.TotalCoin(), Player().GetCoins()) << "the service has forgotten him, but the save has not";
    EXPECT_FALSE(review.LocalDataReady());
    Network().tamper = {};
}

TEST_F(Review, ComesByItselfOnceInAPeriod) {
    const auto comes = [] { return bool(Pop(VPopEvent::user_review_start, VPopCondition::m3_pass)); };
    Arrive();
    CloseAll();
    PassDays(28);
    World::Run(2);
    CloseAll();
    EXPECT_TRUE(comes()) << "in the next one";
    World::Run(1);
    EXPECT_TRUE(IsOnTop(VMainReviewDialog::TEMPLATE));
    CloseAll();
    EXPECT_FALSE(comes());
}

TEST_F(Review, StatisticsThatComeAfterAPeriodDoNotServeTheNextOne) {
    PutOnCalendar("review", {1201, 1202}, 7, 21);
    const char* answer = R"({"err_code":"Busy"})";
    Network().tamper = [&](WebRequest& request) {
        if (request.url.ends_with("/get_user_statistics")) request.answer = answer;
    };
    Arrive();
    CloseAll();
    PassDays(7);
    answer = R"({"user_achievement":{"first_date":"2024-03-01","coin_gain":7000,"booster_fuse":90}})";
    World::Run(12);
    answer = R"({"user_achievement":{"first_date":"2024-03-01","coin_gain":9000,"booster_fuse":90}})";
    PassDays(21);
    World::Run(12);
    EXPECT_TRUE(VReviewHelper::IsEventRunning());
    EXPECT_EQ(VReviewHelper::EventData()->TotalCoin(), 9000);
    Network().tamper = {};
}

TEST_F(Review, KeywordsHoldForWhatThePlayerHasDone) {
    Arrive();
    VReviewData& review = *VReviewHelper::EventData();
    const std::tuple<const char*, std::string, bool> cases[] = {{"default", "", true},
                                                                {"level", std::to_string(Level() - 1), true},
                                                                {"level", std::to_string(Level()), false},
                                                                {"clear_all", "", false},
                                                                {"festival", "1", false},
                                                                {"decorate_all", "", false},
                                                                {"pet_furniture", "1", false},
                                                                {"unknown", "", false}};
    for (auto [type, param, holds] : cases) EXPECT_EQ(review.IsMatchKeyword(type, param), holds) << type << param;
    EXPECT_FALSE(review.IsMatchKeyword("achievement", "many"));
    EXPECT_TRUE(Logged("parse param error in achievement"));
    EXPECT_NE(review.DumpKeywords().find("选中词:"), std::string::npos);
}
