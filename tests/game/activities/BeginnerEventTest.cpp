// A new player's first days: their events, the chest at the end, and the time after them.
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/beginner/VMainBeginnerEventItem.h"
#include "game/activities/beginner/VNewBeginnerEventHelper.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/shell/Pop.h"

namespace {
using Events = VBeginnerEventHelper;
constexpr int NONE = -1, GIFT = 1, STREAK = 2, GARDEN = 3, TOURNAMENT = 4, RACE = 5;  // rows of beginner_event

struct BeginnerEvents : OnTheCalendar {
    BeginnerEvents() {
        SetGameTime(GameDate::Of(2026, 3, 4, 12));
        PutOnCalendar("constant_win", {2501, 2502}, 28);
        PutOnCalendar("tournament", {305, 304}, 28);
        Device().hasAdverts = false;
        EarlierRun([] {
            Start();
            PassTheOpening();
            Record().ResetStatus();
            ReachLevel(4);
            World::Run(3);
        });
    }
    static VBeginnerEventData& Record() { return Events::BeginnerEventData(); }
    static bool IsStreakOpen() { return VConstantWinHelper::Data().IsOpen(); }
    static void ComeToTheTournaments() {
        Enter();
        ReachLevel(22);
        HearOfFeatures();
        for (int id : {GIFT, STREAK, GARDEN}) Record().SkipBeginnerEvent(id);
        PassDays(3);
        CloseAll();
    }
    static void Offer(VPopEvent event) {
        Pop(event, VPopCondition::logged_in);
        World::Run(0.2);
    }
};
}  // namespace

TEST_F(BeginnerEvents, LeadFromEventToEventToTheChest) {
    Enter();
    EXPECT_EQ(Events::CurrentEventId(), GIFT) << "the login began it, without a dialog";
    EXPECT_TRUE(VBeatLevelHelper::Is(VBeatLevelHelper::BEATLEVEL_NEWER));
    ReachLevel(13);
    World::Run(1);
    EXPECT_FALSE(IsStreakOpen()) << "ordinary ones wait";
    for (int i = 0; i < 3; ++i) Send(GameEvents::BeatLevel::Create(VBeatLevelHelper::GetBeatLevelUniqueId(), 1));
    EXPECT_EQ(Events::CurrentEventId(), NONE) << "its chest ends the first";
    Offer(VPopEvent::beginner_event);
    EXPECT_EQ(Events::CurrentEventId(), STREAK);
    EXPECT_TRUE(IsStreakOpen());
    World::Run(2);
    Shot("beginner_step");
    CloseAll();

    PassDays(2);
    EXPECT_EQ(Events::CurrentEventId(), NONE);
    CloseAll();
    Offer(VPopEvent::beginner_event);
    EXPECT_EQ(Events::CurrentEventId(), GARDEN);
    EXPECT_TRUE(IsOpen("Main_Beginner_Event_Dialog"));
    World::Run(2);
    CloseAll();
    Shot("beginner_home");
    Send(BeginnerEvent::ShowMainBeginnerEventDialog::Create(false));
    World::Run(1);
    Shot("beginner_road");
    ExpectUsable(VUIManager::GetTop());
    std::string grey;
    for (const auto& event : VUIManager::GetTop()->object->GetBelow<VMainBeginnerEventItem>())
        grey += event->object->FindBelow<Image>("imgIcon")->material->Get<float>("_grayScale") == 1 ? "1" : "0";
    EXPECT_EQ(grey, "1000") << "only the first is over";
    TapOn("进行中");
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Beat_Level_Flower_Dialog"); }, 3)) << VUIManager::DumpUIStack();
    CloseAll();

    PassDays(2);
    EXPECT_EQ(Events::GetNextBeginnerEvent(), NONE);
    ReachLevel(22);
    Record().SkipBeginnerEvent(TOURNAMENT);
    const int64_t gems = Player().GetGems();
    Offer(VPopEvent::beginner_event);
    EXPECT_EQ(Events::CurrentEventId(), RACE);
    EXPECT_GT(Player().GetGems(), gems) << "the last one has begun: the chest is his";
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Chest_Reward_Dialog"); }, 5));
    World::Run(1.5);
    Shot("beginner_chest");
    CloseAll();

    PassDays(2);
    EXPECT_TRUE(Events::BeginnerEventsFinished());
    const int64_t after = Player().GetGems();
    Offer(VPopEvent::beginner_event);
    EXPECT_EQ(Player().GetGems(), after);
    PassDays(1);
    EXPECT_TRUE(IsStreakOpen()) << "as for everybody";
}

TEST_F(BeginnerEvents, TellTheDayOnWhichTheNextBegins) {
    Enter();
    Send(BeginnerEvent::ShowMainBeginnerEventDialog::Create(false));
    World::Run(1);
    EXPECT_TRUE(IsShown("第22关开启")) << "it takes more than days";
    ReachLevel(22);
    for (int id : {GIFT, STREAK, GARDEN}) Record().SkipBeginnerEvent(id);
    ASSERT_TRUE(Record().OpenBeginnerEvent(TOURNAMENT));  // for three days
    for (const char* begins : {"未解锁", "后天开始", "明天开始"}) {
        CloseAll();
        Send(BeginnerEvent::ShowMainBeginnerEventDialog::Create(false));
        World::Run(1);
        EXPECT_TRUE(IsShown(begins)) << begins;
        PassDays(1);
    }
}

TEST_F(BeginnerEvents, TheirRoadTellsWhatItsChestHoldsAndLeadsIntoTheLevel) {
    Enter();
    Send(BeginnerEvent::ShowMainBeginnerEventDialog::Create(false));
    World::Run(1);
    const auto road = VUIManager::GetTop();
    Press(road->object, "OnClickReward");
    World::Run(0.5);
    Shot("beginner_road_chest");
    EXPECT_TRUE(road->object->FindBelow("cpBubble")->Active());
    Press(road->object, "OnClickStartGame");
    World::Run(2);
    EXPECT_TRUE(IsOpen("Game_Start_Dialog") || IsOpen("Game_Dialog")) << VUIManager::DumpUIStack();
}

TEST_F(BeginnerEvents, TournamentsAreAgainstThreeOthersAndPayBeforeTheNextBegins) {
    using Tournaments = VTournamentHelper;
    ComeToTheTournaments();
    EXPECT_FALSE(Tournaments::IsOpen()) << "that of the calendar waits";
    auto playOne = [](int event, const char* list) {
        Offer(VPopEvent::beginner_event);
        ASSERT_EQ(Events::CurrentEventId(), event);
        EXPECT_TRUE(Tournaments::IsOpen());
        World::Run(2);
        CloseAll();
        Send(GameEvents::AddTournamentScore::Create(true, 2000, 0));
        World::Run(1);
        EXPECT_EQ(Player().tournamentData->CurSelfRank, 1);
        Send<BeginnerEvent::OpenCurrentBeginnerEventDetailDialog>();
        ASSERT_TRUE(RunUntil([list] { return IsOpen(list); }, 5)) << VUIManager::DumpUIStack();
        World::Run(3);
        Shot(Format("beginner_tournament_{0}", event));
        while (VUIManager::GetTop()->dialogName != list) {  // a gift for coming
            VUIManager::OnBackKey();
            World::Run(1.5);
        }
        ExpectUsable(VUIManager::GetTop());
        TapOn("?");
        World::Run(1);
        Shot(Format("beginner_tournament_{0}_help", event));
        EXPECT_NE(VUIManager::GetTop()->dialogName, list);
        ExpectUsable(VUIManager::GetTop());
        CloseAll();
        PassDays(3);
        EXPECT_TRUE(Tournaments::IsSettlementNotCompleted());
        Offer(VPopEvent::beginner_event);
        EXPECT_EQ(Events::CurrentEventId(), NONE) << "first the chest";
        const int64_t gems = Player().GetGems();
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::logged_in, {}));
        EXPECT_TRUE(RunUntil([gems] { return Player().GetGems() > gems; }, 10)) << VUIManager::DumpUIStack();
        World::Run(2);
        Shot(Format("beginner_tournament_{0}_end", event));
        CloseAll();
        EXPECT_FALSE(Tournaments::IsSettlementNotCompleted());
    };
    playOne(TOURNAMENT, "Main_Tournament_Rank_Dialog");
    playOne(RACE, "Main_Race_Rank_Dialog");
    EXPECT_TRUE(Events::BeginnerEventsFinished());
}

TEST_F(BeginnerEvents, AnEndedTournamentPaysItsChestHoweverLateTheCalendarComes) {
    EarlierRun([] {
        ComeToTheTournaments();
        Offer(VPopEvent::beginner_event);
        ASSERT_EQ(Events::CurrentEventId(), TOURNAMENT);
        CloseAll();
        Send(GameEvents::AddTournamentScore::Create(true, 2000, 0));
        World::Run(2);
    });
    Skip(4 * VTimeUtils::One_Day_Second);
    SwitchServer(false);
    EarlierRun([] {
        Start();
        World::Run(2);
        Offer(VPopEvent::beginner_event);
        EXPECT_NE(Events::CurrentEventId(), RACE);
        World::Run(1);
    });
    SwitchServer(true);
    Network().holds = [](const WebRequest& request) { return request.url.ends_with("/get_dyn_tables"); };
    RealGame::Start();
    World::Run(1);
    Offer(VPopEvent::beginner_event);
    EXPECT_EQ(Events::CurrentEventId(), NONE) << "first the chest";
    EXPECT_TRUE(VTournamentHelper::IsSettlementNotCompleted());
}

TEST_F(BeginnerEvents, AVeteransRaceWaitsForTheChestOfHisLastTournament) {
    Enter();
    ReachLevel(120);
    Record().ResetStatus();
    Record().SetPlayerType(VBeginnerEventData::PlayerTypeEnum::VETERAN);
    VTournamentData& tournament = *Player().tournamentData;
    tournament.lastRankId = "a list of the server";
    Offer(VPopEvent::beginner_event);
    EXPECT_EQ(Events::CurrentEventId(), NONE);
    tournament.lastRankId = "";
    Offer(VPopEvent::beginner_event);
    EXPECT_EQ(Events::CurrentEventId(), RACE);
}

// He is online once, and then for days without a network.
TEST_F(BeginnerEvents, EndWithoutANetworkTooAndGoOnWhenTheLoginKnowsBetter) {
    constexpr int daysAhead = 20;
    EarlierRun([] {
        Enter();
        ReachLevel(13);
        Record().SkipBeginnerEvent(GIFT);
        Offer(VPopEvent::beginner_event);
        ASSERT_EQ(Events::CurrentEventId(), STREAK);
        World::Run(2);
    });
    SwitchServer(false);
    const DateTime evening = Clock::Utc();
    for (const bool isRight : {false, true}) {
        Clock::SetUtc(evening.AddDays(isRight ? 2 : daysAhead));
        Clock::upTime = 30;
        const std::string told = InACopy([&]() -> std::string {
            EarlierRun([] {
                Start();
                World::Run(2);
                EXPECT_NE(Events::CurrentEventId(), STREAK) << "its days are over";
                EXPECT_FALSE(IsStreakOpen());
                World::Run(2);
            });
            SwitchServer(true);
            Clock::SetUtc(evening.AddDays(isRight ? 2 : 0).AddSeconds(3600));
            Clock::upTime += 3600;
            Start();
            World::Run(3);
            return Format("{0} {1}", Events::CurrentEventId() == STREAK, IsStreakOpen());
        });
        EXPECT_EQ(told, isRight ? "False False" : "True True") << isRight;
    }
}

TEST_F(BeginnerEvents, OrdinaryEventsWaitALittleAfterThem) {
    Enter();
    const int cooldown = VGameRuntime::GameConfig()->EventNewerCommonCd;
    ASSERT_GT(cooldown, 0);
    Record().SkipBeginnerEvent(GIFT);
    ReachLevel(13);
    Offer(VPopEvent::beginner_event);
    EXPECT_EQ(Events::CurrentEventId(), STREAK);
    Send(BeginnerEvent::SetCurrentBeginnerEventRemainTime::Create(60));
    EXPECT_EQ(Events::GetCurrentEventCountdown(), 60);
    for (int id : {GARDEN, TOURNAMENT, RACE}) Record().SkipBeginnerEvent(id);
    Skip(61);
    World::Run(2);
    EXPECT_TRUE(Events::BeginnerEventsFinished());
    EXPECT_TRUE(Events::IsInBeginnerEventCd("constant_win"));
    EXPECT_FALSE(IsStreakOpen());
    Skip(cooldown);
    World::Run(2);
    EXPECT_TRUE(IsStreakOpen());
}

TEST_F(BeginnerEvents, WhoWasPastThemWhenTheyCameGoesOnAsHeWas) {
    EarlierRun([] {
        Enter();
        ReachLevel(30);
        Record().ResetStatus();
        Record().SetPlayerType(VBeginnerEventData::PlayerTypeEnum::INVALID);
        World::Run(3);
    });
    Start();
    World::Run(3);
    EXPECT_TRUE(Events::BeginnerEventsFinished());
    EXPECT_TRUE(Events::IsRewardClaimed());
    EXPECT_TRUE(IsStreakOpen());
}

TEST_F(BeginnerEvents, TheOtherKindDoesNotBeginByAWrongDateOfThePhone) {
    using New = VNewBeginnerEventHelper;
    const DateTime today = Clock::Utc();
    for (const bool isOnline : {false, true}) {
        SwitchServer(isOnline);
        Clock::SetUtc(today.AddDays(isOnline ? 0 : 60));
        EarlierRun([isOnline] {
            Start();
            Record().PassAll();
            const_cast<VTableFeature::Entry&>(*VGameRuntime::Feature()).BeginnerEventOpen = 1;
            Offer(VPopEvent::new_beginner_event);
            EXPECT_EQ(New::IsRunning(), isOnline);
            if (isOnline) EXPECT_EQ(New::EndTime(), GameDate::Of(2026, 3, 7));
            World::Run(2);
        });
    }
}

TEST_F(BeginnerEvents, TheOtherKindIsTwoEventsThatEndTogether) {
    Enter();
    Record().PassAll();
    const_cast<VTableFeature::Entry&>(*VGameRuntime::Feature()).BeginnerEventOpen = 1;
    using New = VNewBeginnerEventHelper;
    EXPECT_FALSE(New::IsFinished());
    Offer(VPopEvent::new_beginner_event);
    World::Run(1);
    EXPECT_TRUE(New::IsRunning());
    const GameDate end = New::EndTime();
    EXPECT_EQ(end, GameDate::Of(2026, 3, 7));
    PassDays(1);
    ReachLevel(13);
    Offer(VPopEvent::new_beginner_event);
    EXPECT_EQ(New::EndTime(), end) << "it is found once";
    World::Run(1);
    EXPECT_TRUE(IsStreakOpen());
    Skip(end.AddSeconds(60) - GameDate::Now());
    World::Run(1);
    EXPECT_TRUE(New::IsFinished());
    EXPECT_TRUE(New::IsCooldown("constant_win"));
    EXPECT_FALSE(New::IsCooldown("tournament"));
}
