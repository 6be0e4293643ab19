/*
 * Checks how a player is moved from one test group to another and how his actions lead to a user
 * type, driven by game events. A login posts a question to the network, the reply is reported and
 * may put a target into SwitchToGroupLater, and a later level or story event carries out the move.
 * Requests are caught in posts and wait until Answer finishes them, so a test decides when a reply
 * comes. The group is held both in the player's data and in VGameRuntime, and Groups reads the two
 * together.
 */
#include "game/playerdata/VUserTypeLogic.h"

#include "game/platform/analytics/VAttribution.h"
#include "game/playerdata/VUserTypeData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "standin/device/Device.h"
#include "tests/AnsweredByHand.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
struct UserTypeLogic : LivePlayer {
    // The login state, the caught transport and the group are in place before VUserTypeLogic is
    // added, so it starts with all three and no request leaves the test.
    UserTypeLogic() {
        VGameRuntime::SetLoggedIn(true);
        WebTransport::Use(Own<WebTransport>(new AnsweredByHand(posts)));
        Join(84);
        Add<VUserTypeLogic>();
    }
    void Join(int group) {
        user->abTestGroup = group;
        VGameRuntime::SetCurrentABTestGroup(group);
    }
    // Fills the table with a single row. Both texts are lists split at semicolons: the groups that
    // may be entered, and the levels at which a move to 10008 has to wait.
    static void Allow(const char* groups, const char* notAtLevels = "") {
        Fill(VTableManager::GetChangeGroupConfig(),
             {{{"ID_ID", "1"}, {"ID_CAN_CHANGE_GROUP_ID", groups}, {"ID_FOR_10008_NON_CHANGE_LEVEL", notAtLevels}}});
    }
    static void LogIn() { Send<GameEvents::LoginFinished>(); }
    static void FinishStory(int content) { Send(GameEvents::StoryContentFinishBi::Create(content)); }
    std::pair<int, int> Groups() { return {user->abTestGroup, VGameRuntime::CurrentABTestGroup()}; }
    // Takes the first waiting request out of posts and finishes it with status 200. The frame
    // afterwards lets the reply reach the logic before the caller checks anything.
    void Answer(const std::string& reply) {
        auto post = posts.Take(0);
        post->status = 200;
        post->answer = reply;
        post->Finish();
        World::Frame();
    }
    GameUtils::Texts Form(size_t post) { return GameUtils::StringToDictionary(posts[post]->body); }
    List<Shared<WebRequest>> posts;
};
constexpr const char* pay = R"({"status":0,"message":"success","data":{"bgm":"pay"}})";
}  // namespace

TEST_F(UserTypeLogic, OnlyAPayForAnOpenGroupSchedulesAMove) {
    // From group 84 the target is 10008, so "pay" with only 10004 open schedules nothing, and
    // neither does a list with x in it, even though 10008 follows. The last reply is
    // percent-encoded and is read like the plain one. That row has to stay last, because a
    // scheduled move stops further questions and Answer would find no request.
    const struct {
        const char *reply, *open, *reported;
        int target;
    } cases[] = {
        {"", "10008", "error1", -1},
        {R"({"status":0,"message":"success"})", "10008", "error1", -1},
        {R"({"status":4,"message":"no+app","data":{}})", "10008", R"({"status":4,"message":"no+app","data":{}})", -1},
        {R"({"status":0,"message":"success","data":{"bgm":"100%"}})", "10008", "100%", -1},
        {pay, "10004", "pay", -1},
        {pay, "10004;x;10008", "pay", -1},
        {"%7B%22status%22:0,+%22message%22:%22success%22,%22data%22:%7b%22bgm%22:%22pay%22%7D%7D", "10004;10008", "pay",
         10008},
    };
    for (auto& c : cases) {
        Allow(c.open);
        LogIn();
        // Drops what was reported up to here, so that the check below sees only what the reply
        // caused.
        Reports();
        Answer(c.reply);
        EXPECT_EQ(Reports(), std::string("pay_predict ") + c.reported);
        EXPECT_EQ(*user->SwitchToGroupLater, c.target) << c.reply;
    }
    // The last case left 10008 scheduled, and with a move pending a login asks nothing.
    LogIn();
    EXPECT_TRUE(posts.empty());
}

TEST_F(UserTypeLogic, AsksWithWhatTheDeviceKnows) {
    // Of the three logins only two post. The first comes before the advertising id is known and
    // sends no idfa, the second sends "ad", and the third happens while logged out.
    LogIn();
    Device().When(VAttribution::NativeName, "requestAdvertisingId",
                  [](auto& call) { call[0].Listener()->Answer("onAdvertisingId", {"ad"}); });
    VAttribution::Start("");
    World::Frame();
    LogIn();
    VGameRuntime::SetLoggedIn(false);
    LogIn();
    ASSERT_EQ(posts.Count(), 2);
    EXPECT_EQ(posts[0]->url, "https://marketing.invalid/game_sdk/light_game/user/source_ad");
    EXPECT_EQ(Form(0).At("package"), VGameConfig::GetPackageName());
    EXPECT_TRUE(Form(0).Has("app_id") && !Form(0).Has("idfa"));
    EXPECT_EQ(Form(1).At("idfa"), "ad");
    for (auto [group, target] : {std::pair(83, 10008), {86, 10009}, {87, 10010}, {73, 10004}}) {
        Join(group);
        EXPECT_EQ(VUserTypeLogic::GetWillPayUserABTestGroup(), target);
    }
}

TEST_F(UserTypeLogic, TheMoveWaitsForALevelThatAllowsItAndHappensOnce) {
    Allow("10008", "12;x;13");
    user->SwitchToGroupLater = 10008;
    user->ModifyCoins(5, true);
    // Level 13 is on the list, so neither reaching it nor the two story contents move the player.
    // The x in the list is logged and skipped, and the 13 behind it still counts.
    user->SetLevel(13);
    FinishStory(8);
    FinishStory(26);
    EXPECT_TRUE(Logged("Switch >> Illegal non change level: x"));
    EXPECT_EQ(Groups(), std::pair(84, 84));

    user->SetLevel(14);
    EXPECT_EQ(Groups(), std::pair(10008, 10008));
    EXPECT_EQ(*user->SwitchToGroupLater, -1);
    // The 5 coins added above survive this move, unlike in the next test, where the move after
    // story content 10 sets the balance to 200.
    EXPECT_EQ(user->GetCoins(), 205);

    LogIn();
    EXPECT_TRUE(posts.empty());
    // A player who is in 10008 already stays there, even with a new target set by hand.
    user->SwitchToGroupLater = 10004;
    user->SetLevel(15);
    EXPECT_EQ(Groups(), std::pair(10008, 10008));
}

TEST_F(UserTypeLogic, AMoveEarlyInTheStoryStartsTheBalancesAnew) {
    user->SwitchToGroupLater = 10008;
    user->ModifyCoins(5, true);
    // Listening starts after the 5 coins were added, so the only balance heard is the 200 that the
    // move sets.
    Hear<UserDataProps::Coin>([](auto& e) { return Format("{0}", e.count); });
    FinishStory(10);
    EXPECT_EQ(Groups(), std::pair(10008, 10008));
    EXPECT_EQ(Heard(), "200");
}

TEST_F(UserTypeLogic, GroupsWhoseTestIsOverAreMerged) {
    // Each pair is a group and where it ends up once the level is set. Groups 6, 57 and 73 stay as
    // they are, and the others change in both places.
    const std::pair<int, int> cases[] = {{60, 83}, {65, 84}, {8, 0}, {6, 6}, {35, 9}, {46, 36}, {57, 57}, {73, 73}};
    for (auto [group, target] : cases) {
        Join(group);
        user->SetLevel(2);
        EXPECT_EQ(Groups(), std::pair(target, target));
    }
    // Only the player's data gets 60, while the runtime still has 73 from the last case. As long
    // as the two differ, neither the merge of 60 into 83 nor the scheduled move takes place.
    user->abTestGroup = 60;  // its tables are not there yet
    user->SwitchToGroupLater = 10008;
    user->SetLevel(3);
    FinishStory(10);
    EXPECT_EQ(Groups(), std::pair(60, 73));
}

TEST_F(UserTypeLogic, WhatThePlayerDoesReachesHisType) {
    // The tables form a chain: buying "4" meets the condition of the tag payer, and that tag makes
    // the player a friend.
    Fill(VTableManager::GetTag(), {{{"ID_ID", "payer"}, {"ID_GROUP", "g"}}});
    Fill(VTableManager::GetTagCondition(), {{{"ID_ID", "1"},
                                             {"ID_TAG_ID", "payer"},
                                             {"ID_CONDITION_TYPE_1", "buy_iap_id"},
                                             {"ID_CONDITION_PARAM_1", "4"}}});
    Fill(VTableManager::GetUserType(), {{{"ID_ID", "friend"},
                                         {"ID_CONDITION_RELATION", "1"},
                                         {"ID_CONDITION_TYPE_1", "tag"},
                                         {"ID_CONDITION_PARAM_1", "payer"}}});
    user->UserTypeData->BuildUserType(true);
    Send(GameEvents::TryTriggerTag::CreateTagPackLineNotBuy("4"));
    EXPECT_EQ(Reports(), "");
    // The line that was not bought leads to no report. The purchase reports the type once, and the
    // login reports it a second time.
    Send(GameEvents::TryTriggerTag::CreateTagPackLineBuy("4"));
    LogIn();
    EXPECT_EQ(Reports(), "user_type friend-; user_type friend-");
}
