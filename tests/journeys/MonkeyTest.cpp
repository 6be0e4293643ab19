// Somebody who presses everything, on a phone that sleeps, loses the server and is switched off.
//   MONKEY_SEED=7 MONKEY_HOURS=5 MONKEY_LEVEL=20 ./test Monkey           tools/monkey does so in the optimised build
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "tests/Looks.h"
#include "tests/RealGame.h"
#include "tests/game/home/Homes.h"
#include "tests/journeys/Monkey.h"

namespace {
class MonkeyAtPlay : public RealGame {
protected:
    static double Setting(const char* name, double usual) {
        const char* value = std::getenv(name);
        return value ? std::strtod(value, nullptr) : usual;
    }

    // As one who has played the levels before this one, and spent what they brought.
    void ComeAsFarAs(int level) {
        Start();
        PassTheOpening();
        Player().SetFinishedLevel(level - 1);
        Player().SetLevel(level);
        Player().ModifyCoins(500, true);
        Player().ModifyGems(50, true);
        for (int groups = level; groups > 0; --groups) Furnish(Player().ownedHouses->newestMainRoom(), 1);
        World::Run(2);
    }

    void PlayOneRun(Monkey& monkey, double seconds) {
        Start();
        CheckBelongings();
        monkey.atTimes = [&] {
            CheckBelongings();
            SomethingHappens(monkey);
        };
        monkey.isSomethingWrong = [] { return HasFailure() || Log::errors > 0 || !Debts().empty(); };
        EXPECT_EQ(monkey.Play(seconds), "") << "nothing helps any more";
        EXPECT_EQ(Join(Debts(), ", "), "");
        ExpectNoErrorsLogged();
        CheckBelongings();
        if (!HasFailure()) return;
        Shot("monkey_failed");
        std::printf("%s\n", monkey.Diary().c_str());
        for (size_t i = Log::lines.size() - std::min<size_t>(Log::lines.size(), 40); i < Log::lines.size(); ++i)
            std::printf("%s\n", Log::lines[i].c_str());
    }

private:
    static void Skip(double seconds) {
        Clock::SetUtc(Clock::Utc().AddSeconds(seconds));
        Clock::upTime += seconds;
    }

    static void SomethingHappens(Monkey& monkey) {
        const double choice = monkey.Chance();
        if (choice < 0.4) return SwitchServer(Network().isDown);
        Application::paused(true);
        Skip(choice < 0.7 ? 3600 * monkey.Chance() : 3 * 86400 * monkey.Chance());
        Application::paused(false);
    }

    static List<std::string> Debts() {
        List<std::string> all;
        auto check = [&](const std::string& what, int64_t balance) {
            if (balance < 0) all.push_back(Format("{0} {1}", balance, what));
        };
        check("coins", Player().GetCoins());
        check("gems", Player().GetGems());
        check("energy", Player().energyData->curValue());
        for (auto row : VTableManager::GetBooster().entries)
            check(row->Id, Player().m3UserData->GetBoosterCount(row->Id));
        return all;
    }

    // What nobody can lose, by player: he may have signed in to another account.
    static List<std::string> Belongings() {
        List<std::string> all;
        for (int level = 1; level <= Player().GetFinishedLevel(); ++level) all.push_back(Format("level {0}", level));
        for (const Ref<VRoomData>& room : Player().ownedHouses->GetAllUnlockRoomDatas()) {
            all.push_back(Format("room {0}", room->id()));
            for (auto& group : room->furnitureGroups())
                if (group->decorated()) all.push_back(Format("furniture {0}", group->id()));
        }
        return all;
    }
    std::string Notebook() const { return Format("{0}/belongings-{1}", dataFolder, Player().GetUserId()); }
    void CheckBelongings() const {  // against those of the last time
        const List<std::string> now = Belongings();
        for (const std::string& owned : Split(Files::Read(Notebook()).value_or(""), '\n'))
            EXPECT_TRUE(owned.empty() || now.Contains(owned)) << owned << " is gone";
        Files::Write(Notebook(), Join(now, "\n"));
    }
};
}  // namespace

TEST_F(MonkeyAtPlay, FindsNoDeadEndAndLosesNothing) {
    const auto seed = static_cast<unsigned>(Setting("MONKEY_SEED", 1));
    const double seconds = 3600 * Setting("MONKEY_HOURS", 0.1);
    if (const int level = static_cast<int>(Setting("MONKEY_LEVEL", 1)); level > 1)
        EarlierRun([&] { ComeAsFarAs(level); });
    double played = 0;
    for (unsigned run = 0; played < seconds && !HasFailure(); ++run) {
        Monkey monkey(seed * 1000 + run);
        const double length = 30 + 600 * monkey.Chance();
        EarlierRun([&] { PlayOneRun(monkey, length); });
        if (HasFailure()) std::printf("seed %u, run %u, after %.0f s\n", seed, run, played);
        played += length;
    }
    Start();
    World::Run(30);  // until the lists of content are compared
}
