// A season and its chapters open and end by the clock, with and without the server, wherever the player is.
#include "game/palace/VPalaceEnergyHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"
#include "tests/Pass.h"
#include "tests/game/home/Homes.h"
#include "tests/game/palace/Season.h"
#include "tests/game/playerdata/LivePlayer.h"

using State = VPalaceTimeState;

namespace {
struct Seasons : LivePlayer, testing::WithParamInterface<int> {
    Seasons() {
        Clock::zone = GetParam() * 3600;
        const Cells dates{{"ID_START_MONTH", "3"},    {"ID_START_DAY", "10"},
                          {"ID_END_YEAR", "2026"},    {"ID_END_MONTH", "4"},
                          {"ID_END_DAY", "20"},       {"ID_UNLOCK_LEVEL", "12"},
                          {"ID_PREVIEW_LEVEL", "10"}, {"ID_FINISH_COUNT_DOWN", "86400"}};
        Season::FillTables(dates, {{"ID_CHAPTER_START_MONTH", "3"}, {"ID_CHAPTER_START_DAY", "10"}},
                           {{"ID_CHAPTER_START_MONTH", "4"}});
        const_cast<VTableGameConfig::Entry&>(*VGameRuntime::GameConfig()).PalaceEnergyMax = 5;
        ReachLevel(12);
        Hear<PalaceEvents::PalacePreNoticeStart>("announced");
        Hear<PalaceEvents::PalaceStart>("open");
        Hear<PalaceEvents::PalaceEnd>("end");
        Hear<PalaceEvents::PalaceChapterPreNoticeStart>(
            [](auto& e) { return Format("{0} announced", e.palaceChapterId); });
        Hear<PalaceEvents::PalaceChapterStart>([](auto& e) { return Format("{0} open", e.palaceChapterId); });
    }
    static GameDate Date(int month, int day) { return GameDate::Of(2026, month, day); }
    // Without a frame, as when the device sleeps; then the timers have their turn.
    static void GoTo(GameDate gameDay) {
        SkipTime(gameDay - GameDate::Now());
        World::Run(2.1);
    }
    void LogIn() {
        Season::LogIn();
        Send(GameEvents::UserDataStableFromServer::Create(true));
    }
    // A kill, and the next start, which has not reached the server yet.
    void StartAgain() {
        VGameRuntime::SetLoggedIn(false);
        user->Load(ToJson(*user));
        user->DoNotifyDataChange();
        Send<GameEvents::UserDataLoaded>();
        Heard();
    }
    void ReachLevel(int level) {
        user->SetFinishedLevel(level - 1);
        user->SetLevel(level);
    }
    static constexpr int NEXT = 2;  // from May on
    static void PutTheNextOne() {
        Put(VTableManager::GetPalace(), {{{"ID_ID", "2"},
                                          {"ID_OTA_PATH", "Event"},
                                          {"ID_OTA_BUNDLE", "palace"},
                                          {"ID_START_YEAR", "2026"},
                                          {"ID_START_MONTH", "5"},
                                          {"ID_START_DAY", "1"},
                                          {"ID_END_YEAR", "2026"},
                                          {"ID_END_MONTH", "7"},
                                          {"ID_END_DAY", "1"},
                                          {"ID_CHAPTER_1", "6"},
                                          {"ID_CHAPTER_2", "-1"},
                                          {"ID_CHAPTER_3", "-1"},
                                          {"ID_CHAPTER_4", "-1"}}});
        VGameTableTools::Reset();
    }
    static State Now() { return VPalaceHelper::CurLogicPalaceTimeState(); }
    Ref<VPalaceLogic> palace = Add<VPalaceLogic>();
    static VPalaceData& Record() { return Season::Record(); }
};
INSTANTIATE_TEST_SUITE_P(InTwoZones, Seasons, testing::Values(8, -5));
}  // namespace

TEST_P(Seasons, AWholeSeason) {
    LogIn();
    GoTo(Date(3, 7));
    EXPECT_EQ(Now(), State::NotYetCome);
    GoTo(Date(3, 8));
    EXPECT_EQ(Heard(), "announced");
    EXPECT_NEAR(VPalaceHelper::CurrentPalaceStartCountDown(), 2 * 86400, 5);
    GoTo(Date(3, 10));
    EXPECT_EQ(Heard(), "open; 5 open");
    EXPECT_EQ(Record().CurPalaceTime().UniqueId(), 20260310);
    EXPECT_EQ(VPalaceEnergyHelper::EnergyData().EnergyNum(), 5);

    StartAgain();
    World::Run(3);
    EXPECT_EQ(Now(), State::LocalRunning);
    EXPECT_FALSE(user->ShouldNotifyDataChange()) << "a start changes nothing before the login,";
    LogIn();
    World::Run(3);
    EXPECT_EQ(Now(), State::Running);
    EXPECT_FALSE(user->ShouldNotifyDataChange()) << "nor after it on the same day";
    EXPECT_EQ(Heard(), "");

    EXPECT_TRUE(VPalaceEnergyHelper::EnergyData().DecreaseEnergy(4));
    StartAgain();
    GoTo(Date(3, 11).AddSeconds(-60));
    EXPECT_EQ(VPalaceEnergyHelper::EnergyData().EnergyNum(), 1);
    GoTo(Date(3, 11));
    EXPECT_EQ(VPalaceEnergyHelper::EnergyData().EnergyNum(), 5) << "each game day, also offline";

    GoTo(Date(3, 30));
    EXPECT_EQ(Heard(), "6 announced");
    EXPECT_EQ(VPalaceHelper::GetNewestPalaceChapter()->PalaceChapterId(), Season::Later) << "its jigsaw can be laid";
    GoTo(Date(4, 1));
    EXPECT_EQ(Record().GetRunningPalaceChapters().Count(), 1) << "only the server opens a chapter";
    LogIn();
    World::Run(2);
    EXPECT_EQ(Record().GetRunningPalaceChapters().Count(), 2);
    EXPECT_EQ(VPalaceHelper::GetTryEnterPalaceChapters(Season::Id)[0]->Id, Season::Later);

    StartAgain();
    GoTo(Date(4, 20).AddSeconds(-10));
    EXPECT_EQ(Now(), State::LocalRunning);
    GoTo(Date(4, 20).AddSeconds(1));
    EXPECT_EQ(Heard(), "end");
    EXPECT_EQ(Now(), State::Expired);
    EXPECT_FALSE(Record().IsPalaceExpired(Season::Id));
    LogIn();
    EXPECT_TRUE(Record().IsPalaceExpired(Season::Id));
    EXPECT_TRUE(Record().CurPalaceTime().IsCorrectExpired());
    World::Run(5);
    EXPECT_EQ(Heard(), "");
}

TEST_P(Seasons, WhoHearsOfTheEndFindsItRecorded) {
    LogIn();
    GoTo(Date(3, 20));
    GoTo(Date(4, 20).AddSeconds(-10));
    Hear<PalaceEvents::PalaceEnd>([](auto& e) { return Record().IsPalaceExpired(e.palaceId) ? "over" : "not yet"; });
    Heard();
    World::Run(12);
    EXPECT_EQ(Heard(), "over; end");
}

TEST_P(Seasons, ChestsThatHeHasReachedAndNotOpenedAreHisAtTheEnd) {
    Put(VTableManager::GetChest(), {{{"ID_ID", "831"}, {"ID_ITEM_ID_1", "1"}, {"ID_NUM_1", "50"}}});
    LogIn();
    GoTo(Date(3, 20));
    for (int level = 0; level < 3; ++level) Record().ProgressData.PassedMainLevel(Season::Chapter);
    const int64_t coins = user->GetCoins();
    GoTo(Date(4, 20).AddSeconds(1));
    EXPECT_EQ(user->GetCoins(), coins + 50);
    StartAgain();
    LogIn();
    World::Run(3);
    EXPECT_EQ(user->GetCoins(), coins + 50);
}

TEST_P(Seasons, ALevelThatOutlastsItStillBringsItsChest) {
    Put(VTableManager::GetChest(), {{{"ID_ID", "831"}, {"ID_ITEM_ID_1", "1"}, {"ID_NUM_1", "50"}}});
    LogIn();
    GoTo(Date(3, 20));
    for (int level = 0; level < 2; ++level) Record().ProgressData.PassedMainLevel(Season::Chapter);
    const int64_t coins = user->GetCoins();
    GoTo(Date(4, 20).AddSeconds(1));
    EXPECT_EQ(user->GetCoins(), coins);
    Record().ProgressData.PassedMainLevel(Season::Chapter);
    World::Run(3);
    EXPECT_EQ(user->GetCoins(), coins + 50);
}

TEST_P(Seasons, WhoComesLate) {
    struct {
        int level;
        GameDate day;
        bool hasSeenPreview;
        State state;
    } cases[] = {{12, Date(3, 20), false, State::Running},
                 {11, Date(3, 20), false, State::PreNotice},
                 {9, Date(3, 20), false, State::NotYetCome},
                 {12, Date(4, 19).AddSeconds(9), false, State::NotYetCome},
                 {12, Date(4, 19).AddSeconds(9), true, State::Running}};
    LogIn();
    for (auto& c : cases) {
        user->PalaceData->FromJsonString("{}");
        Record().CurPalaceTime().Reset();
        ReachLevel(c.level);
        if (c.hasSeenPreview) {
            Record().CurPalaceTime().UpdateData(Season::Id, State::NotYetCome);
            Record().RecordTriggerPreview(Season::Id);
        }
        GoTo(c.day);
        EXPECT_EQ(Now(), c.state) << c.level << " " << c.day.Text();
    }
}

TEST_P(Seasons, BeforeTheFirstLoginNothingOpens) {
    GoTo(Date(3, 20));
    EXPECT_EQ(Now(), State::LocalPreNotice);
    EXPECT_EQ(Record().CurPalaceTime().UniqueId(), 0);
    Heard();
    LogIn();
    EXPECT_EQ(Now(), State::Running);
    EXPECT_EQ(Record().GetRunningPalaceChapters().Count(), 1);
}

// Nobody saw the last one end: the game was closed.
TEST_P(Seasons, TheNextOneKeepsWhatHeHasAndBeginsAnewOnTheMap) {
    LogIn();
    GoTo(Date(3, 10));
    Record().ProgressData.PassedMainLevel(Season::Chapter);
    Record().StarData.IncreaseStar(3);
    Record().TicketData.IncreaseTicket(8);
    Record().KeyData.IncreaseKeyNumber(2);
    Record().SetPalaceDebrisCount(5);
    EXPECT_TRUE(VPalaceEnergyHelper::EnergyData().DecreaseEnergy(4));
    StartAgain();
    PutTheNextOne();
    GoTo(Date(5, 2));
    EXPECT_EQ(Record().CurPalaceTime().UniqueId(), 20260310) << "only the server opens one";
    for (int login = 0; login < 2; ++login) {
        LogIn();
        World::Run(3);
        EXPECT_EQ(Record().CurPalaceTime().PalaceId(), NEXT);
        EXPECT_EQ(Record().CurPalaceTime().UniqueId(), 20260501);
        EXPECT_TRUE(Record().IsPalaceExpired(Season::Id));
        EXPECT_EQ(Format("energy {0}, stars {1}, tickets {2}, keys {3}, debris {4}, levels {5}",
                         VPalaceEnergyHelper::EnergyData().EnergyNum(), Record().StarData.StarNum(),
                         Record().TicketData.TicketNum(), Record().KeyData.KeyNum(), Record().PalaceDebrisCount(),
                         Record().ProgressData.ActivatedChapters().Count()),
                  "energy 5, stars 3, tickets 8, keys 2, debris 5, levels 0");
        StartAgain();
    }
}

TEST_P(Seasons, AWrongDateDoesNotBeginTheNextOne) {
    PutTheNextOne();
    LogIn();
    GoTo(Date(3, 12));
    Record().ProgressData.PassedMainLevel(Season::Chapter);
    const DateTime rightTime = Clock::Utc();
    VTimeUtils::SyncServerTime(0);  // as in a new run
    Preferences.SetInt("tu.syncs.serverTime", static_cast<int>(rightTime.Unix()));
    StartAgain();
    GoTo(Date(5, 2));
    Clock::SetUtc(rightTime);
    LogIn();
    World::Run(3);
    EXPECT_EQ(Now(), State::Running);
    EXPECT_EQ(Record().CurPalaceTime().PalaceId(), Season::Id);
    EXPECT_EQ(Record().ProgressData.ActivatedChapters().Count(), 1) << "with the levels that he has won";
}

TEST_P(Seasons, AStartThatWasWrongForADayTakesNothing) {
    LogIn();
    GoTo(Date(3, 21));
    Record().ProgressData.PassedMainLevel(Season::Chapter);
    for (const char* day : {"11", "25", "10"}) {
        StartAgain();
        Put(VTableManager::GetPalace(), {{{"ID_ID", "1"}, {"ID_START_DAY", day}}});
        VGameTableTools::Reset();
        LogIn();
        World::Run(3);
        EXPECT_EQ(Record().ProgressData.ActivatedChapters().Count(), 1) << day;
    }
    EXPECT_EQ(Now(), State::Running);
}

TEST_P(Seasons, AnEndThatWasWrongForADayClosesItForADay) {
    LogIn();
    GoTo(Date(3, 21));
    Record().ProgressData.PassedMainLevel(Season::Chapter);
    for (auto [month, state] : {std::pair("3", State::Expired), {"4", State::Running}}) {
        StartAgain();
        Put(VTableManager::GetPalace(), {{{"ID_ID", "1"}, {"ID_END_MONTH", month}}});
        VGameTableTools::Reset();
        LogIn();
        World::Run(3);
        EXPECT_EQ(Now(), state);
    }
    EXPECT_EQ(Record().GetRunningPalaceChapters().Count(), 1);
    EXPECT_EQ(Record().ProgressData.ActivatedChapters().Count(), 1) << "with the levels that he has won";
}
