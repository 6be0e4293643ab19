// Leaves the data folders from which later versions have to go on (UpdateTest.cpp), once for each that is released:
//   SAVES=tests/saves/751a180c ./test LeavesSaves
#include <filesystem>

#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/debug/SamplePlayer.h"
#include "standin/server/FestivalDates.h"
#include "tests/Pass.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/journeys/Branches.h"
#include "tests/journeys/Playthrough.h"

namespace {
template <class Player> struct LeavesSaves : Player {
    void SetUp() override {
        if (!std::getenv("SAVES")) GTEST_SKIP() << "only when a version is released";
    }
    // Without what each phone loads or makes again.
    void Leave(const char* name) const {
        namespace fs = std::filesystem;
        const fs::path folder = fs::path(std::getenv("SAVES")) / name;
        this->KeepCopy(folder);
        for (const char* large : {"bundles", "unpacked"}) fs::remove_all(folder / large);
        std::vector<fs::path> files(fs::recursive_directory_iterator(folder), {});
        for (const fs::path& file : files)
            if (file.extension() == ".wp" || file.filename().string().starts_with("biCache")) fs::remove(file);
    }
};
using LeavesSavesOfNewcomers = LeavesSaves<Playthrough>;
using LeavesSavesOfPlayers = LeavesSaves<Branches>;
}  // namespace

TEST_F(LeavesSavesOfNewcomers, OnTheFirstEvening) {
    EarlierRun([this] {
        Start();
        PlayUntil([] { return Player().GetLevel() >= 4; });
        ComeToRest();
        World::Run(3);
    });
    Leave("first_evening");
}

TEST_F(LeavesSavesOfPlayers, WithAnAccountAndSettings) {
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    EarlierRun([] {
        StartSettled();
        PassTheOpening();
        SamplePlayer::BecomeOneAt(20);
        Pass(8);
        HearOfFeatures();
        Pass(3);
        SignIn(Number);
        Settle();
    });
    EarlierRun([this] {
        Start();
        LookAround();
        Preferences.SetInt("settings.music", 0);
        Pass(20);
    });
    Leave("level_20");
}

TEST_F(LeavesSavesOfPlayers, WithEveryEvent) {
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    Server().settings.runsEverything = true;
    EarlierRun([] {
        Start();
        PassTheOpening();
        SamplePlayer::BecomeOneAt(58);
        Pass(8);
        HearOfFeatures();
        Pass(3);
    });
    EarlierRun([this] {
        Start();
        LookAround();
        Pass(60);
    });
    Leave("level_58");
}

TEST_F(LeavesSavesOfPlayers, OnTwoPhonesThatAreEqual) {
    UseDevice("one");
    EarlierRun([] {
        SkipOpening();
        StartSettled();
        PlayTo(12);
        SignIn(Number);
        Settle();
    });
    UseDevice("two");
    EarlierRun([] {
        SkipOpening();
        StartSettled();
        SwitchTo(Number);
        PlayTo(14);
    });
    UseDevice("one");
    EarlierRun([] {
        StartSettled();
        EXPECT_EQ(Player().GetLevel(), 14);
    });
    Leave("two_phones");
}

TEST_F(LeavesSavesOfPlayers, WithALotteryTicket) {
    OnTheCalendar::SetGameTime(GameDate::Of(2026, 3, 4, 12));
    OnTheCalendar::PutOnCalendar(VLotteryHelper::activityTag, {2721}, 3, 4);
    EarlierRun([] {
        Start();
        ReachLevel(60);
        HearOfFeatures();
        PassTheOpening();
        World::Run(2);
    });
    EarlierRun([] {
        StartSettled();
        EXPECT_TRUE(RunUntil([] { return VLotteryHelper::LotteryData().IsOpen(); }));
        Send(GameEvents::CommitALottery::Create({}));
        Settle();
        EXPECT_TRUE(VLotteryHelper::LotteryData().IsResultAwaited());
    });
    Leave("lottery_ticket");
}
