// Two players take turns on one phone. Each sees what he would see on a phone of his own, and has the same save.
//   MONKEY_SEED=7 MONKEY_HOURS=1 ./test TwoPlayers          what the first or the other one does, and for how long
#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/debug/SamplePlayer.h"
#include "standin/device/PaymentSheet.h"
#include "tests/Pass.h"
#include "tests/journeys/Branches.h"
#include "tests/journeys/LongRun.h"
#include "tests/journeys/Monkey.h"

namespace {
constexpr const char *ANNS = "19900000001", *BOBS = "19900000002";

struct TwoPlayers : Branches {
    TwoPlayers() {
        MakePlayer("ann", ANNS);  // both are alike: whatever one of them sees or gets is due to the other too
        MakePlayer("bob", BOBS);
        BranchHere();
    }
    void MakePlayer(const std::string& phone, const std::string& number) {
        UseDevice(phone);
        EarlierRun([&] {
            Start();
            PassTheOpening();
            SamplePlayer::BecomeOneAt(58);
            Pass(8);
            HearOfFeatures();
            VAchievementHelper::AchievementData().MarkAllAcommplishedUnNoticed();
            Pass(3);
            SignIn(number);
            Pass(5);
        });
    }

    // Counted from the begin of a branch: what is compared happens at the same moment, whatever came before it.
    void WaitUntil(double minutes) { Pass(_begin + minutes * 60 - Clock::Utc().Unix()); }
    void TakeOver(const std::string& number, double minutes) {
        WaitUntil(minutes);
        SwitchTo(number);
        WaitUntil(minutes + 1);
        Begin();
        LookAround();
        End();
    }
    void StartOn(const std::string& phone) {
        UseDevice(phone);
        Start();
        Pass(5);
    }
    void PlayAnyhow() const {
        const auto seed = Setting("MONKEY_SEED", 1u);
        SeedTheGame(seed);
        Monkey monkey(seed);
        monkey.waits = &Pass;
        EXPECT_EQ(monkey.Play(_secondsOfPlay), "");
        // Nobody signs in while a store asks for money.
        if (auto payment = World::Find<standin::PaymentSheet>()) ::Press(payment->object, "OnCancel");
    }
    Outcome Play(const Action& play) {
        return Branch([&] {
            _begin = Clock::Utc().Unix();
            play();
        });
    }

    const double _secondsOfPlay = 3600 * Setting("MONKEY_HOURS", 0.01);
    const double _turn = 10 + _secondsOfPlay / 60;  // minutes
    double _begin = 0;
};

// Each sign-in has numbers and moments of its own.
const List<std::string> ofEachRun{"/_progressId",
                                  "/_syncId",
                                  "/_versionMap",
                                  "LocalStableTime",
                                  "/_valueKeyData",
                                  "OnlineTime",
                                  "/_doublePointData/_round",
                                  "_lastTimeBuyBooster",
                                  "_pickedQuiz",
                                  "_todayQuiz"};
}  // namespace

TEST_F(TwoPlayers, TheSecondMeetsNothingOfTheFirst) {
    const Outcome alone = Play([&] {
        EarlierRun([&] {
            StartOn("ann");
            PlayAnyhow();
        });
        EarlierRun([&] {
            StartOn("bob");
            LogOut();
            TakeOver(BOBS, 2 * _turn);
        });
    });
    const Outcome afterAnn = Play([&] {
        EarlierRun([&] {
            StartOn("ann");
            PlayAnyhow();
            TakeOver(BOBS, 2 * _turn);
        });
    });
    EXPECT_EQ(Join(Differences(afterAnn, alone, ofEachRun), "\n"), "");
}

TEST_F(TwoPlayers, TheFirstFindsAllAsSheLeftIt) {
    const Outcome alone = Play([&] {
        EarlierRun([&] {
            StartOn("ann");
            LookAround();
            LogOut();
            TakeOver(ANNS, 2 * _turn);
        });
    });
    const Outcome afterBob = Play([&] {
        EarlierRun([&] {
            StartOn("ann");
            LookAround();
            WaitUntil(_turn);
            SwitchTo(BOBS);
            PlayAnyhow();
            TakeOver(ANNS, 2 * _turn);
        });
    });
    EXPECT_EQ(Join(Differences(afterBob, alone, ofEachRun), "\n"), "");
}
