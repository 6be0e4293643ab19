// Somebody who comes back after days or months, and closes what opens by itself. Then he stays at home, or plays at
// once.
//   ABSENCES=all TIMES=1 ./test Absence      of all lengths, at all stages, and tells what has opened
#include "game/debug/SamplePlayer.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/VUIManager.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Newcomer.h"

namespace {
// The variable counts as soon as it exists, whatever its value. Without it one stage and one
// length are tried.
bool isEachWanted() { return std::getenv("ABSENCES"); }
List<int> stages() { return isEachWanted() ? List<int>{6, 12, 20, 40, 60} : List<int>{40}; }
List<int> lengths() { return isEachWanted() ? List<int>{1, 3, 7, 15, 40, 100, 200} : List<int>{40}; }

struct Absence : RealGame, testing::WithParamInterface<int> {
    // One dialog that opened by itself: its name, the second of the visit in which it came, and
    // whether a level had been opened by then.
    struct Window {
        std::string name;
        int second = 0;
        bool isAfterALevel = false;
    };

    // Prepares a player with a past: on the first day he is brought to the level and only looks
    // around at home, and a day later he also plays. Each day is a run of its own with its own
    // start. The festivals are dated first, from the present moment of the clock.
    void PlayForTwoDays(int level) {
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        EarlierRun([level] {
            Start();
            SamplePlayer::BecomeOneAt(level);
            Pass(5);
            ComeHome(false);
        });
        SkipTime(VTimeUtils::One_Day_Second);
        EarlierRun([] {
            Start();
            ComeHome(true);
        });
    }

    // All that opens in his first two minutes without a wish of his.
    static List<Window> ComeHome(bool plays) {
        constexpr double aWhile = 120;
        const double start = Clock::realTime;
        // The listener copies these handles, and both copies lead to the same list and the same
        // flag. It therefore refers to no local variable of this function, which it could outlive.
        auto windows = Shared<List<Window>>::Make();
        auto hasPlayed = Shared<bool>::Make(false);
        VEventManager::Instance()->Listen<VUIEvents::DialogPush>([=](auto& e) {
            // A push without a dialog counts as one of a level.
            const std::string name = e.dialog ? e.dialog->dialogName : "Game_Dialog";
            const bool isOfALevel = name.starts_with("Game_") || name.starts_with("M3_");
            *hasPlayed |= isOfALevel;
            // Dialogs of a level set the flag but are not listed, and neither are the home screen
            // and the empty dialog, since they are no interruption.
            const bool isNone = isOfALevel || name.starts_with("Main_Dialog") || name == "Common_Empty_Dialog";
            if (!isNone) windows->push_back({name, RoundToInt(Clock::realTime - start), *hasPlayed});
        });
        Newcomer manners;
        manners.skipsStories = true;
        manners.movesAPiece = &LiveLevel::BeginLastMove;
        manners.wantsHome = !plays;
        manners.whenAtHome = [plays] {
            if (plays) Newcomer::TapButton(VUIManager::GetTop()->object, "OnMatch3");
        };
        for (; Clock::realTime < start + aWhile; Pass(0.5)) manners.DoWhatTheScreenAsks();
        return *windows;
    }

    // Before his first level no window may come twice, and there may be seven different ones at
    // most. Later windows may repeat. Today's gift may come at any time of the visit, but if both
    // the absence and the level reach the configured limits, the welcome has to be the very first.
    static void ExpectAPleasantReturn(int days, const List<Window>& windows) {
        constexpr int mostAtHisStart = 7;  // with what he is owed: that does not wait for another occasion
        const List<std::string> calendars{"Main_Monthly_Login_Dialog", "Main_7days_Dialog", "Main_8days_Dialog",
                                          "Main_Weekend_Reward_Dialog"};
        auto config = VGameRuntime::GameConfig();
        Set<std::string> atHisStart;
        bool hasHadTodaysGift = false;
        for (const Window& window : windows) {
            hasHadTodaysGift |= calendars.Contains(window.name);
            // Add returns false for a name that is already in the set.
            if (!window.isAfterALevel) EXPECT_TRUE(atHisStart.Add(window.name)) << window.name << " comes twice";
        }
        EXPECT_LE(atHisStart.Count(), mostAtHisStart);
        EXPECT_TRUE(hasHadTodaysGift);
        if (days >= config->PlayerBackTime && Player().GetLevel() >= config->PlayerBackLevel)
            EXPECT_EQ(windows[0].name, "Main_Player_Back_Dialog");
    }
};
}  // namespace

TEST_P(Absence, EndsWithAWelcomeAndNothingComesTwice) {
    PlayForTwoDays(GetParam());
    for (const int days : lengths())
        for (const bool plays : {false, true}) {
            // Each pair of length and way to play runs in a copy of the game, so the skipped days
            // don't add up: 3 days after 1 day would otherwise be 4.
            auto comeBack = [=] {
                SkipTime(days * VTimeUtils::One_Day_Second);
                Start();
                const List<Window> windows = ComeHome(plays);
                std::string told;
                for (const Window& window : windows) told += Format(" {0}:{1}", window.second, window.name);
                std::printf("level %d, %d days%s:%s\n", GetParam(), days, plays ? ", plays" : "", told.c_str());
                ExpectAPleasantReturn(days, windows);
                // The result is told by the expectations and the printed line, so the returned
                // text stays empty.
                return std::string();
            };
            InACopy(comeBack, true);
        }
}
INSTANTIATE_TEST_SUITE_P(Level, Absence, testing::ValuesIn(stages()));
