#include "engine/data/Json.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/social/friends/FriendRequests.h"
#include "game/ui/VUIManager.h"
#include "standin/server/ClubLife.h"
#include "tests/Looks.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/brand/InAClub.h"

namespace {
std::string presentClub() { return VBrandHelper::BrandData()->GuildId(); }
std::string self() { return VUserData::Current()->GetUserId(); }

void write(const std::string& text) {
    Send(BrandEvents::SendChatMsg::Create(text));
    World::Run(1);
}
}  // namespace

TEST_F(InAClub, WhatHappensInOneDoesNotFollowIntoTheNext) {
    StartAtLevel(35);
    JoinClub("7001");
    ASSERT_EQ(presentClub(), "7001");
    EXPECT_FALSE(VBrandHelper::BrandData()->IsOwner());
    EXPECT_GT(VBrandHelper::DetailData()->MemberInfo().Count(), 10);
    EXPECT_EQ(VBrandHelper::DetailData()->GetSelfRole(), "member");
    const int before = VBrandHelper::cachedChatInfos().Count();
    EXPECT_GT(before, 3) << "others have written today";
    write("大家好 <b>100%</b>");
    EXPECT_EQ(MessagesFrom(self()).substr(MessagesFrom(self()).find("大")), "大家好 <b>100%</b>");
    OnTheCalendar::Skip(180);
    World::Run(5);
    EXPECT_GT(VBrandHelper::cachedChatInfos().Count(), before + 1) << "somebody answers";

    LeaveClub();
    EXPECT_EQ(presentClub(), "");
    EXPECT_EQ(VBrandHelper::cachedChatInfos().Count(), 0);
    JoinClub("7002");
    EXPECT_EQ(presentClub(), "7002");
    for (const auto& message : VBrandHelper::cachedChatInfos())
        EXPECT_TRUE(message->UserId() == self() || !message->UserId().starts_with("7001")) << message->UserId();
    EXPECT_EQ(MessagesFrom(self()).find("大家好"), std::string::npos);
}

TEST_F(InAClub, WhatOthersWriteComesAlsoToAPhoneWhoseDateIsAhead) {
    constexpr int daysAhead = 3;
    PlayUntil(35);
    RunAndKill([] { JoinClub("7001"); });
    Network().phonesClockIsAhead = daysAhead * VTimeUtils::One_Day_Second;
    Clock::SetUtc(Clock::Utc().AddDays(daysAhead));
    SwitchServer(false);
    Start();
    World::Run(5);
    SwitchServer(true);
    ASSERT_TRUE(RunUntil([] { return VGameRuntime::HasLoggedIn(); }, 120));
    World::Run(3);
    write("大家好");
    const int before = VBrandHelper::cachedChatInfos().Count();
    OnTheCalendar::Skip(180);
    World::Run(5);
    EXPECT_GT(VBrandHelper::cachedChatInfos().Count(), before) << "somebody answers";
}

TEST_F(InAClub, ADateThatWasSetBackDelaysNoNewsOfItsMembers) {
    StartAtLevel(35);
    JoinClub("7001");
    VBrandHelper::SaveLastRefreshMemberData();
    EXPECT_FALSE(VBrandHelper::ShouldRefreshMemberData(false));
    Clock::SetUtc(Clock::Utc().AddDays(-1));
    EXPECT_TRUE(VBrandHelper::ShouldRefreshMemberData(false));
}

TEST_F(InAClub, ADateThatWasSetBackWhileAMessageIsOnItsWayDelaysNone) {
    StartAtLevel(35);
    JoinClub("7001");
    Network().holds = [](const WebRequest& request) { return request.url.ends_with("/send_chat_message"); };
    write("大家好");
    Clock::SetUtc(Clock::Utc().AddDays(-1));
    PutMessage("7001", {{"user_id", "700101"}, {"msg_type", standin::ClubLife::Text}, {"content", "Hello"}});
    World::Run(40);
    EXPECT_NE(MessagesFrom("700101").find("Hello"), std::string::npos);
}

TEST_F(InAClub, AnyOpenOneTakesAPlayerWhoDoesNotChoose) {
    StartAtLevel(35);
    int joined = 0;
    VEventManager::Instance()->Listen<BrandEvents::QuickJoinBrandResult>([&](auto&) { ++joined; });
    Send<BrandEvents::QuickJoinBrand>();
    World::Run(2);
    EXPECT_EQ(joined, 1);
    EXPECT_EQ(VBrandHelper::DetailData()->GuildId(), presentClub());
    EXPECT_FALSE(presentClub().empty());
    EXPECT_FALSE(VBrandHelper::cachedChatInfos().empty());
}

TEST_F(InAClub, IsNotLeftForAnAnswerFromBeforeItWasJoined) {
    StartAtLevel(35);
    bool isHeld = true;
    Network().holds = [&](const WebRequest& request) {
        return isHeld && request.url.find("/guild/check") != std::string::npos;
    };
    Send<BrandEvents::CheckBrand>();
    World::Run(1);
    JoinClub("7001");
    isHeld = false;
    World::Run(2);
    EXPECT_EQ(presentClub(), "7001");
}

TEST_F(InAClub, IsFoundedForGemsAndFillsWithMembersWhomItsLeaderMayRemove) {
    StartAtLevel(35);
    Player().ModifyGems(100, true);
    const int gems = Player().GetGems();
    AskToFound();
    World::Run(1);
    EXPECT_TRUE(VBrandHelper::BrandData()->IsOwner());
    EXPECT_EQ(Player().GetGems(), gems - VGameRuntime::GameConfig()->BrandCreatGem);
    const std::string founded = presentClub();

    OnTheCalendar::Skip(3600);
    World::Run(5);
    Send<BrandEvents::CheckBrand>();
    World::Run(2);
    const auto members = VBrandHelper::DetailData()->MemberInfo();
    ASSERT_GE(members.Count(), 3);
    Send(BrandEvents::OnQuitBrand::Create(members[1].UserID()));
    World::Run(1);
    Send<BrandEvents::CheckBrand>();
    World::Run(2);
    EXPECT_EQ(presentClub(), founded);
    const auto isTheRemoved = [&](const auto& member) { return member.UserID() == members[1].UserID(); };
    EXPECT_TRUE(std::ranges::none_of(VBrandHelper::DetailData()->MemberInfo(), isTheRemoved));
}

TEST_F(InAClub, IsNotFoundedByANameThatIsTaken) {
    StartAtLevel(35);
    JoinClub("7001");
    const std::string name = VBrandHelper::DetailData()->Name();
    LeaveClub();
    Player().ModifyGems(100, true);
    const int64_t gems = Player().GetGems();
    AskToFound(name);
    EXPECT_TRUE(RunUntil([] { return IsShown("这个名字已经有俱乐部在用了"); }, 5));
    EXPECT_EQ(Player().GetGems(), gems);
}

TEST_F(InAClub, AFoundingWhoseAnswerIsLostIsPaidOnce) {
    PlayUntil(35);
    RunAndKill([] {
        Player().ModifyGems(100, true);
        LoseAnswersOf({"/guild/create", "/guild/check"});
        AskToFound();
        World::Run(3);
        EXPECT_EQ(presentClub(), "");
    });
    EXPECT_EQ(Spent(), 0);
    for (int run : {1, 2}) {
        SCOPED_TRACE(run);
        RunAndKill([] { EXPECT_TRUE(VBrandHelper::BrandData()->IsOwner()); });
        EXPECT_EQ(Spent(), 50);
    }
}

TEST_F(InAClub, AFoundingWhoseAnswerIsLateTakesWhatIsLeftOfHisGems) {
    PlayUntil(35);
    RunAndKill([] {
        Player().ModifyGems(100, true);
        LoseAnswersOf({"/guild/create", "/guild/check"});
        AskToFound();
        World::Run(3);
        Player().ModifyGems(20 - Player().GetGems(), true);
    });
    ComeHome();
    EXPECT_TRUE(VBrandHelper::BrandData()->IsOwner());
    EXPECT_EQ(Player().GetGems(), 0);
}

TEST_F(InAClub, AFoundingThatIsTriedAgainAfterLostAnswersIsPaidToo) {
    StartAtLevel(35);
    Player().ModifyGems(100, true);
    const auto gems = Player().GetGems();
    auto found = [] {
        AskToFound();
        World::Run(3);
    };
    LoseAnswersOf({"/guild/create", "/guild/check"});
    found();
    EXPECT_EQ(presentClub(), "");
    LoseAnswersOf({});
    found();
    EXPECT_TRUE(VBrandHelper::BrandData()->IsOwner());
    EXPECT_EQ(Player().GetGems(), gems - 50);
}

TEST_F(InAClub, ALeavingWhoseAnswerIsLostLeavesNothingOfTheClub) {
    StartAtLevel(35);
    JoinClub("7001");
    Send(BrandEvents::TryOpenBrandDialog::Open());
    World::Run(2);
    LoseAnswersOf({"/guild/leave"});
    LeaveClub();
    World::Run(1);
    EXPECT_EQ(presentClub(), "");
    EXPECT_FALSE(VBrandHelper::DetailData());
    EXPECT_EQ(VBrandHelper::cachedChatInfos().Count(), 0);
    EXPECT_FALSE(IsOpen("Main_Brand_System_Dialog"));
}

TEST_F(InAClub, MembersHelpWithEnergyAndAreHelped) {
    StartAtLevel(35);
    JoinClub("7002");
    Send<BrandEvents::RequestHelp>();
    World::Run(1);
    EXPECT_GT(VBrandHelper::RequestCD(), VGameRuntime::GameConfig()->BrandEnergyCooldow - 5);
    const int zone = Clock::zone;
    Clock::zone -= 13 * 3600;  // he flies home
    EXPECT_LE(VBrandHelper::RequestCD(), VGameRuntime::GameConfig()->BrandEnergyCooldow);
    EXPECT_GT(VBrandHelper::RequestCD(), VGameRuntime::GameConfig()->BrandEnergyCooldow - 5);
    Clock::zone = zone;
    OnTheCalendar::Skip(600);
    World::Run(5);
    EXPECT_EQ(VBrandHelper::BrandData()->TodayAcceptHelpCount, standin::ClubLife::HelpersNeeded);

    VBrandHelper::Message call;
    for (int tries = 0; tries < 24 && !call; ++tries) {
        OnTheCalendar::Skip(600);
        World::Run(5);
        for (const auto& message : VBrandHelper::cachedChatInfos()) {
            if (!message->supportInfo || message->UserId() == self()) continue;
            message->supportInfo->Refresh();  // others may have helped already
            if (message->ShouldDisplay()) call = message;
        }
    }
    ASSERT_TRUE(call) << "others ask too";
    Send(BrandEvents::HelpSupport::Create(call));
    World::Run(1);
    EXPECT_TRUE(VBrandHelper::GetSupportInfo(call->supportInfo->support_id)->is_supported);

    auto helpsOfPlayer = [] {
        Send(BrandEvents::GetBrandInfo::Create(true, false, {}));
        World::Run(1);
        const auto& members = VBrandHelper::DetailData()->MemberInfo();
        return std::ranges::find(members, self(), &VJson::VBrandMemberInfo::UserID)->WeeklyHelpCount();
    };
    EXPECT_EQ(helpsOfPlayer(), 1);
    OnTheCalendar::PassDays(7);
    EXPECT_EQ(helpsOfPlayer(), 0) << "they are those of this week";
}

TEST_F(InAClub, ADayBringsNoMoreEnergyThanItsLimitHoweverOftenHeCalls) {
    StartAtLevel(35);
    JoinClub("7002");
    auto call = [](double hoursLater) {
        OnTheCalendar::Skip(hoursLater * VTimeUtils::One_Hour_Second);
        Send<BrandEvents::RequestHelp>();
        World::Run(1);
    };
    call(13);  // at night, when nobody helps
    call(0);   // on his other phone, which has not heard of it
    call(4.5);
    call(4);  // all have helped by now
    EXPECT_TRUE(IsShown("今天收到的体力已达上限"));
    Send<BrandEvents::GetSupportInfo>();
    World::Run(1);
    EXPECT_EQ(VBrandHelper::BrandData()->TodayAcceptHelpCount, VGameRuntime::GameConfig()->BrandEnergyLimit);
}

TEST_F(InAClub, WhoPlaysOverMidnightMayCallForEnergyAgain) {
    StartAtLevel(35);
    JoinClub("7002");
    VBrandHelper::BrandData()->TodayAcceptHelpCount = 5;  // yesterday, and nobody has called since
    Send(BrandEvents::TryOpenBrandDialog::Open());
    World::Run(3);
    EXPECT_EQ(VBrandHelper::BrandData()->TodayAcceptHelpCount, 0);
}

TEST_F(InAClub, WhereNobodyHasCalledForEnergyTheFirstCallIsHeard) {
    StartAtLevel(35);
    JoinClub("7002");
    standin::Accounts& accounts = Server().accounts;
    accounts.State("clubs")["all"]["7002"].erase("helped");
    accounts.Save();
    accounts.Reload();  // its state is as tight now as after a start
    Send<BrandEvents::RequestHelp>();
    World::Run(1);
    EXPECT_GT(VBrandHelper::RequestCD(), 0);
}

TEST_F(InAClub, ARemovedPlayerIsToldAndHasToWait) {
    StartAtLevel(35);
    JoinClub("7003");
    Json& clubs = Server().accounts.State("clubs");
    Json& members = clubs["all"]["7003"]["members"];
    members.erase(members.size() - 1);
    clubs["players"][self()]["removed"] = ServerTime::Now().Number();
    OnTheCalendar::Skip(100);
    World::Run(5);
    EXPECT_EQ(presentClub(), "") << "the look for news tells";
    JoinClub("7003");
    EXPECT_EQ(presentClub(), "") << "not at once";
    OnTheCalendar::Skip(3700);
    World::Run(5);
    JoinClub("7003");
    EXPECT_EQ(presentClub(), "7003");
}

TEST_F(InAClub, WhoIsNotTakenReadsWhyNot) {
    StartAtLevel(35);
    Json& clubs = Server().accounts.State("clubs")["all"];
    clubs["7001"]["mode"] = standin::Club::Closed;
    clubs["7002"]["level"] = 36;
    Json& members = clubs["7003"]["members"];
    while (std::ssize(members) < standin::Club::MostMembers) members.push_back(clubs["7004"]["members"][0]);
    for (auto [club, why] : {std::pair{"7001", "暂时不能加入俱乐部"},
                             {"7002", "你的关卡进度还不满足加入条件"},
                             {"7003", "俱乐部已满员"},
                             {"8999", "俱乐部已解散"}}) {
        AskToJoin(club);
        EXPECT_TRUE(RunUntil([why] { return IsShown(why); }, 3)) << why;
        EXPECT_EQ(presentClub(), "");
    }
}

TEST_F(InAClub, WhoReadsThatHeLeadsItNowMayEditIt) {
    StartAtLevel(35);
    JoinClub("7003");
    Json& members = Server().accounts.State("clubs")["all"]["7003"]["members"];
    std::swap(members.front(), members.back());
    PutMessage("7003", {{"user_id", self()},
                        {"msg_type", standin::ClubLife::Line},
                        {"extra", {{"sysType", standin::ClubLife::NewLeader}}}});
    ASSERT_FALSE(VBrandHelper::BrandData()->IsOwner());
    OnTheCalendar::Skip(100);
    World::Run(5);
    EXPECT_TRUE(VBrandHelper::BrandData()->IsOwner());
}

TEST_F(InAClub, WhoHasLeftKeepsHisNameInTheChat) {
    const std::string another = "10000099";
    StartAtLevel(35);
    JoinClub("7001");
    Server().accounts.State("clubs")["players"][another] = {{"nick_name", "小满"}};
    PutMessage("7001", {{"user_id", another}, {"msg_type", standin::ClubLife::Text}, {"content", "再见"}});
    Send<BrandEvents::CheckBrand>();
    World::Run(2);
    ASSERT_EQ(MessagesFrom(another), "再见");
    const auto writer = VBrandHelper::GetChatMemberInfo(another);
    EXPECT_EQ(writer ? writer->NickName() : "", "小满");
}

TEST_F(InAClub, AnInvitationIntoOneThatIsGoneDoesNotBlameTheNetwork) {
    StartAtLevel(35);
    VUIManager::ClearDialogsTillLevel(1);
    FriendRequests::OpenBrand("8999");
    World::Run(0.6);
    EXPECT_TRUE(IsShown("俱乐部已解散"));
    EXPECT_FALSE(IsShown("网络未连接，请检查网络后再试"));
}

TEST_F(InAClub, TwoThousandMessagesAreThereInOrderAndOnce) {
    StartAtLevel(35);
    JoinClub("7001");
    Json& club = Server().accounts.State("clubs")["all"]["7001"];
    const int64_t first = Server().accounts.State("clubs")["messages"].get<int64_t>() + 1;
    Json messages = Json::array();
    for (int i = 0; i < 2000; ++i)
        messages.push_back({{"global_seq_id", first + i},
                            {"user_id", "700101"},
                            {"msg_type", standin::ClubLife::Text},
                            {"create_time", ServerTime::Now().Number()},
                            {"content", std::to_string(i)}});
    club["messages"] = messages;
    Server().accounts.State("clubs")["messages"] = first + 1999;
    Send(BrandEvents::GetChatList::Create(0));
    Send(BrandEvents::GetChatList::Create(first + 900));  // two answers that overlap
    write("2000");
    World::Run(2);
    ASSERT_EQ(VBrandHelper::cachedChatInfos().Count(), 2001);
    for (int i = 0; i <= 2000; ++i) ASSERT_EQ(VBrandHelper::cachedChatInfos()[i]->Content(), std::to_string(i));

    Send(BrandEvents::TryOpenBrandDialog::Open());
    World::Run(3);
    EXPECT_EQ(VBrandHelper::unreadMsgCount(), 0) << "he has seen the last one";
}

TEST_F(InAClub, WhatHeHasWrittenStaysWhenAListFromBeforeArrives) {
    StartAtLevel(35);
    JoinClub("7001");
    bool isHeld = true, hasArrived = false;
    Network().holds = [&](const WebRequest& request) {  // the answer, not the request
        return isHeld && request.url.ends_with("/get_chat_list") && std::exchange(hasArrived, true);
    };
    Send(BrandEvents::GetChatList::Create(0));
    World::Run(1);
    write("有人在吗");
    isHeld = false;
    World::Run(2);
    EXPECT_NE(MessagesFrom(self()).find("有人在吗"), std::string::npos) << MessagesFrom(self());
}

TEST_F(InAClub, WhomHeHasHelpedStaysHelpedWhenAListFromBeforeArrives) {
    StartAtLevel(35);
    JoinClub("7001");
    Json& clubs = Server().accounts.State("clubs");
    const int64_t id = clubs["messages"].get<int64_t>() + 1;
    clubs["all"]["7001"]["calls"][std::to_string(id)] = {
        {"id", id}, {"creator", "700101"}, {"time", ServerTime::Now().Number()}, {"helpers", Json::array()}};
    PutMessage("7001", {{"user_id", "700101"}, {"msg_type", standin::ClubLife::Call}, {"call", id}});
    Send<BrandEvents::CheckBrand>();
    World::Run(1);
    ASSERT_TRUE(VBrandHelper::GetSupportInfo(id));
    bool isHeld = true, hasArrived = false;
    Network().holds = [&](const WebRequest& request) {  // the answer, not the request
        return isHeld && request.url.ends_with("/get_chat_list") && std::exchange(hasArrived, true);
    };
    Send(BrandEvents::GetChatList::Create(0));
    World::Run(0.1);
    Send(BrandEvents::HelpSupport::Create(VBrandHelper::cachedChatInfos().back()));
    World::Run(1);
    EXPECT_TRUE(VBrandHelper::GetSupportInfo(id)->is_supported);
    isHeld = false;
    World::Run(2);
    EXPECT_TRUE(VBrandHelper::GetSupportInfo(id)->is_supported);
}

TEST_F(InAClub, GetsThePresentOfABattlePassAlsoWhenTheFirstMessageIsLost) {
    auto presents = [] {
        return std::ranges::count_if(Server().accounts.State("clubs")["all"]["7001"]["messages"],
                                     [](const Json& message) { return message.contains("battle_pass_gift"); });
    };
    PlayUntil(35);
    RunAndKill([] {
        JoinClub("7001");
        SwitchServer(false);
        auto product = IapTableEntryExtension::GetPlatformIdentifier(VBattlePassHelper::GetBattlePassIapEntry());
        Send(GameEvents::IAP_PurchaseVerified::Create(product, "order", VIAPSource{}, "", {}, ""));
        World::Run(1);
    });
    EXPECT_EQ(presents(), 0);
    for (int start = 0; start < 2; ++start) RunAndKill([] {});
    EXPECT_EQ(presents(), 1);
}
