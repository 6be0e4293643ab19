// Somebody touches whatever he finds, and the game ends in the middle of it. A copy of him is left in peace there, and
// comes home. Where that brings him something, he must have the same when the game ends and he begins again: all that
// was on its way to him, and nothing twice.
//   MONKEY_SEED=7 MONKEY_HOURS=1 LIMIT=7200 ./test Killed
#include <filesystem>

#include "engine/core/Random.h"
#include "engine/data/Json.h"
#include "engine/host/Input.h"
#include "engine/io/Files.h"
#include "game/debug/SamplePlayer.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "standin/device/AdvertScreen.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Ledger.h"
#include "tests/journeys/Monkey.h"
#include "tests/journeys/Newcomer.h"

namespace {
namespace fs = std::filesystem;

struct Killed : RealGame {
    ~Killed() override { fs::remove_all(Moments()); }

    static double Setting(const char* name, double usual) {
        const char* value = std::getenv(name);
        return value ? std::strtod(value, nullptr) : usual;
    }

    // Stories are told at their next occasion.
    static Json Belongings() {
        Ledger::Counts all = Ledger::Possessions();
        std::erase_if(all, [](auto& one) { return one.first.starts_with("story "); });
        all["tickets"] = Player().GetTickets();
        all["pet coins"] = Player().GetPetCoins();
        for (auto item : VTableManager::GetItem().entries)
            if (item->Type == "festival_currency")
                all[item->TypeParam] = Player().GetFestivalCurrencys(item->TypeParam);
        return all;
    }

    // What these may bring he has still to earn.
    static bool IsBusy() {
        return LiveLevel::Controller() || World::Find<standin::AdvertScreen>() || IsShown("假装付款");
    }

    // Without taking or buying anything. False when he is led into something else.
    static bool ComesHome() {
        Newcomer manners;
        manners.skipsStories = manners.wantsHome = true;
        manners.movesAPiece = manners.whenAtHome = [] {};
        auto isAtHome = [] {
            return LiveLevel::Top() == "Main_Dialog" && !VStoryLogic::IsRunningOrDue() &&
                   !VGameRuntime::IsIntroRunning();
        };
        for (int step = 0; step < 40 && !IsBusy(); ++step) {
            if (isAtHome()) Pass(3);  // something may open by itself
            if (isAtHome()) return true;
            const bool isLed = VStoryLogic::IsRunningOrDue() || VGameRuntime::IsIntroRunning();
            isLed || step % 4 == 3 ? manners.DoWhatTheScreenAsks() : Input::PressBack();
            Pass(1);
        }
        return false;
    }

    std::string Moments() const { return dataFolder + "-moments"; }
    std::string Folder(int moment, bool isInPeace) const {
        return Format("{0}/{1}{2}", Moments(), moment, isInPeace ? " in peace" : "");
    }

    void LookAhead(const Monkey& monkey) {
        ++_looks;
        const std::string brings = InACopy([&] {
            const Json before = Belongings();
            if (!ComesHome() || Belongings() == before) return "";
            KeepCopy(Folder(_moments, true));
            return "something";
        });
        if (brings.empty()) return;
        KeepCopy(Folder(_moments, false));
        Files::Write(Folder(_moments++, false) + "/diary", monkey.Diary());
    }

    void Play(unsigned seed, double seconds) {
        VMatch3::VEraseRandom::generator.SetSeed(static_cast<int>(seed));
        Random::Seed(static_cast<int>(seed));
        Start();
        Monkey monkey(seed);
        monkey.waits = [&](double wait) {  // and the game ends at some frame of it
            const double end = Clock::realTime + wait, moment = Clock::realTime + wait * monkey.Chance();
            while (Clock::realTime < moment) World::Frame();
            if (!IsBusy()) LookAhead(monkey);
            while (Clock::realTime < end) World::Frame();
        };
        monkey.Play(seconds);
        std::printf("%d moments, %d of them brought something\n", _looks, _moments);
    }

    Json HasAfterANewStart(const std::string& folder) {
        fs::remove_all(dataFolder);
        GoOnFromCopy(folder);
        EarlierRun([&] {
            Start();
            ComesHome();
            Files::Write(folder + "/has", PrintJson(Belongings()));
        });
        const Json has = ParseJson(Files::Read(folder + "/has").value_or(""));
        KeepCopy(folder);  // the next start goes on from there
        return has;
    }

    // Few windows open at a start, so what he is owed may need another one.
    std::string WhatIsLostAt(int moment) {
        constexpr int starts = 4;
        std::string lost = WhatIsMissingAt(moment);
        for (int start = 1; start < starts && !lost.empty(); ++start) lost = WhatIsMissingAt(moment);
        return lost;
    }

    std::string WhatIsMissingAt(int moment) {
        const Json inPeace = HasAfterANewStart(Folder(moment, true)), killed = HasAfterANewStart(Folder(moment, false));
        std::string told;
        for (auto& [what, count] : inPeace.items())
            if (killed.value(what, Json()) != count)
                told += Format("{0}: {1}, and in peace {2}\n", what, PrintJson(killed.value(what, Json())),
                               PrintJson(count));
        return told;
    }

    int _moments = 0, _looks = 0;
};
}  // namespace

TEST_F(Killed, AtAnyMomentHeHasWhatWasOnItsWay) {
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    Server().settings.runsEverything = true;
    EarlierRun([] {
        Start();
        SamplePlayer::BecomeOneAt(45);
        Send<GameEvents::EraseCheckBoosterUnlock>();  // what his next level brings, whenever he begins it
        Player().ModifyCoins(200'000, true);
        Player().ModifyGems(20'000, true);
        Pass(5);
    });
    EarlierRun([] {  // what opens at each start has come by then
        Start();
        EXPECT_TRUE(ComesHome());
        Pass(5);
    });
    EarlierRun([&] { Play(static_cast<unsigned>(Setting("MONKEY_SEED", 1)), 3600 * Setting("MONKEY_HOURS", 0.02)); });
    for (int moment = 0; fs::exists(Folder(moment, true)); ++moment)
        EXPECT_EQ(WhatIsLostAt(moment), "") << "after\n" << Files::Read(Folder(moment, false) + "/diary").value_or("");
}
