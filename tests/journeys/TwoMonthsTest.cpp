// Somebody who has won all levels comes back each day, closes what opens by itself, and once a week wins two more
// levels: those take most of the time.
//   DAYS=60 TIMES=1 ./test TwoMonths     tells of each day; else it is only the first few
#include "engine/host/Input.h"
#include "engine/io/Files.h"
#include "game/activities/VCalenderData.h"
#include "game/debug/SamplePlayer.h"
#include "game/platform/analytics/VTrackingManager.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Ledger.h"
#include "tests/journeys/Newcomer.h"

namespace {
struct TwoMonths : RealGame {
    static constexpr int mostPopUps = 7;  // before he plays, with what he is owed
    static constexpr int mostHammersADay = 10, largestSave = 2'000'000;

    static int Hammers() { return Player().m3UserData->GetBoosterCount("in_one_erase"); }  // most rewards have some
    std::string Chronicle() const { return dataFolder + "/chronicle"; }

    void LiveOneDay(int day) {
        auto& ledger = VTrackingManager::RegisterProvider<Ledger>(dataFolder + "/ledger");
        Start();
        const int hammers = Hammers();
        WatchWhatOpensByItself();
        PlayUntilDone(day, ledger);
        EXPECT_LE(popUps.Count(), mostPopUps) << "on day " << day << ": " << Join(popUps, ", ");
        Pass(2);
        EXPECT_LE(Hammers(), hammers + mostHammersADay) << "something pays again and again on day " << day;
        NoteDay(day);
    }

    void WatchWhatOpensByItself() {
        VEventManager::Instance()->Listen<VUIEvents::DialogPush>([this](auto& e) {
            const bool isBoard = !e.dialog;
            hasPlayed |= isBoard || e.dialog->dialogName == "Game_Start_Dialog";
            const bool isSeen = !hasPlayed && !e.dialog->isFullScreen &&
                                e.dialog->dialogName != "Common_Empty_Dialog" && e.dialog->dialogName != "Main_Dialog";
            if (isSeen) popUps.push_back(e.dialog->dialogName);
        });
    }

    void PlayUntilDone(int day, Ledger& ledger) {
        const int wanted = day % 7 == 0 ? 2 : 0;
        VEventManager::Instance()->Listen<GameEvents::EraseGameFinish>([this](auto& e) { won += e.success; });
        Newcomer manners;
        manners.skipsStories = true;
        manners.movesAPiece = &LiveLevel::BeginLastMove;
        bool isDone = false;
        manners.whenAtHome = [&] {
            hasPlayed = true;
            isDone = won >= wanted;
            if (!isDone) Newcomer::TapButton(VUIManager::GetTop()->object, "OnMatch3");
        };
        std::string complaint;
        for (const double end = Clock::realTime + 1200; !isDone && complaint.empty() && !HasFailure(); Pass(0.5)) {
            const bool wantsHome = won >= wanted && !LiveLevel::Controller() && LiveLevel::Top() != "Main_Dialog";
            const bool isTold = VGameRuntime::IsIntroRunning() || VStoryLogic::IsRunningOrDue();
            if (wantsHome && !isTold) Input::PressBack();
            if (wantsHome) Newcomer::TapButton(VUIManager::GetTop()->object, "OnClickReward");
            manners.DoWhatTheScreenAsks();
            complaint = ledger.Complaint();
            if (Clock::realTime < end) continue;
            Shot("months_stuck");
            ADD_FAILURE() << "day " << day << " does not end, " << won << " levels won, over "
                          << VUIManager::DumpUIStack();
        }
        EXPECT_EQ(complaint, "") << "on day " << day;
    }

    void NoteDay(int day) const {
        const auto size = Files::Size(VUserDataLogic::localFilePath() + VUserData::GetClientId());
        EXPECT_LT(size, largestSave);
        std::string lines = Files::Read(Chronicle()).value_or("");
        const auto& running = Player().calenderData->runningEvents();
        for (auto& period : running) lines += Format("{0} {1} {2}\n", day, period->eventId, period->dateStartTime);
        Files::Write(Chronicle(), lines);
        if (std::getenv("DAYS"))
            std::printf("day %d: %d events, a save of %ld kB, and by itself opened %s\n", day, running.Count(),
                        static_cast<long>(size / 1000), Join(popUps, ", ").c_str());
    }

    // No period of an event begins again once it was over.
    void ExpectWholePeriods() const {
        Dict<std::string, int> lastDays;
        for (const std::string& line : Split(Files::Read(Chronicle()).value_or(""), '\n')) {
            if (line.empty()) continue;
            const int day = ParseInt(Split(line, ' ')[0]);
            const std::string period = line.substr(line.find(' '));
            if (lastDays.Has(period)) EXPECT_EQ(lastDays[period], day - 1) << "the event" << period << " has paused";
            lastDays[period] = day;
        }
        EXPECT_GT(lastDays.Count(), 10);
    }

    // Of one day: each is played in a process of its own.
    List<std::string> popUps;
    bool hasPlayed = false;
    int won = 0;
};
}  // namespace

TEST_F(TwoMonths, PassDayByDay) {
    const char* days = std::getenv("DAYS");
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    EarlierRun([] {
        Start();
        SamplePlayer::BecomeOneAt(std::numeric_limits<int>::max());
        Pass(5);
    });
    for (int day = 0; day < (days ? ParseInt(days) : 3) && !HasFailure(); ++day) {
        EarlierRun([&] { LiveOneDay(day); });
        SkipTime(86400);
    }
    ExpectWholePeriods();
}
