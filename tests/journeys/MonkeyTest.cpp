// Somebody who presses everything, on a phone that sleeps, loses the server and is switched off.
//   MONKEY_SEED=7 MONKEY_HOURS=5 ./test Monkey           tools/monkey does so in the optimised build
#include <filesystem>

#include "engine/core/Random.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "game/debug/SamplePlayer.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/platform/analytics/VTrackingManager.h"
#include "standin/server/FestivalDates.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/RealGame.h"
#include "tests/journeys/Ledger.h"
#include "tests/journeys/Monkey.h"

namespace {
class MonkeyAtPlay : public RealGame {
protected:
    static double Setting(const char* name, double usual) {
        const char* value = std::getenv(name);
        return value ? std::strtod(value, nullptr) : usual;
    }

    // A new player, one made for the tests, or one whom the journey has left: the seed says which.
    void BeginWith(unsigned seed) {
        List<std::string> saves;
        const char* folder = std::getenv("MONKEY_SAVES");
        if (folder && std::filesystem::exists(folder))
            for (auto& save : std::filesystem::directory_iterator(folder)) saves.push_back(save.path());
        std::ranges::sort(saves);
        const int choice = static_cast<int>(seed - 1) % (beginnings.Count() + saves.Count());
        if (choice >= beginnings.Count()) {
            std::printf("seed %u: %s\n", seed, saves[choice - beginnings.Count()].c_str());
            return GoOnFromCopy(saves[choice - beginnings.Count()]);
        }
        const Beginning& beginning = beginnings[choice];
        std::printf("seed %u: level %d on day %d\n", seed, beginning.level, beginning.day);
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        Clock::SetUtc(Clock::Utc().AddDays(beginning.day));
        if (beginning.level == 1) return;
        EarlierRun([&] {
            Start();
            SamplePlayer::BecomeOneAt(beginning.level);
            Pass(5);
        });
    }

    // What it has learned goes on from run to run.
    void Recall(Monkey& monkey) const {
        const Json learned = ParseJson(Files::Read(dataFolder + "/learned").value_or(""));
        if (!learned.contains("touches")) return;
        monkey.touches = learned["touches"].get<std::map<std::string, int>>();
        monkey.dialogs = learned["dialogs"].get<std::map<std::string, int>>();
    }
    void Remember(const Monkey& monkey) const {
        const std::string learned = PrintJson({{"touches", monkey.touches}, {"dialogs", monkey.dialogs}}, 1);
        Files::Write(dataFolder + "/learned", learned);
        if (const char* file = std::getenv("MONKEY_LEARNED")) Files::Write(file, learned);
    }

    void PlayOneRun(Monkey& monkey, double seconds) {
        Recall(monkey);
        auto& ledger = VTrackingManager::RegisterProvider<Ledger>(dataFolder + "/ledger");
        std::string complaint;
        Start();
        monkey.atTimes = [&] { SomethingHappens(monkey); };
        monkey.isSomethingWrong = [&] {
            if (complaint.empty()) complaint = ledger.Complaint();
            return HasFailure() || Log::errors > 0 || !complaint.empty();
        };
        if (!monkey.isSomethingWrong()) EXPECT_EQ(monkey.Play(seconds), "");
        Remember(monkey);
        EXPECT_EQ(complaint, "");
        ExpectNoErrorsLogged();
        if (!HasFailure()) return;
        Shot("monkey_failed");
        std::printf("%s\n", monkey.Diary().c_str());
        for (size_t i = Log::lines.size() - std::min<size_t>(Log::lines.size(), 300); i < Log::lines.size(); ++i)
            std::printf("%s\n", Log::lines[i].c_str());
    }

    static int PurchasesUnderWay() {
        int count = 0;
        for (auto& [id, order] : Server().accounts.State("orders").items()) count += TextOf(order, "state") == "paid";
        return count;
    }

private:
    struct Beginning {
        int level, day;  // of the calendar; festivals begin on the days 0, 28 and 56
    };
    static constexpr int afterTheLast = std::numeric_limits<int>::max();
    static inline const List<Beginning> beginnings{
        {1, 0}, {20, 0}, {40, 28}, {afterTheLast, 56}, {20, 14}, {afterTheLast, 28}, {afterTheLast, 17}, {40, 0}};

    static void SomethingHappens(Monkey& monkey) {
        const double choice = monkey.Chance();
        if (choice < 0.4) return SwitchServer(Network().isDown);
        Application::paused(true);
        World::Frame(choice < 0.7 ? 3600 * monkey.Chance() : 3 * 86400 * monkey.Chance());  // as long as he was away
        Application::paused(false);
    }
};
}  // namespace

TEST_F(MonkeyAtPlay, FindsNoDeadEndAndLosesNothing) {
    const auto seed = static_cast<unsigned>(Setting("MONKEY_SEED", 1));
    const double seconds = 3600 * Setting("MONKEY_HOURS", 0.1);
    BeginWith(seed);
    double played = 0;
    for (unsigned run = 0; played < seconds && !HasFailure(); ++run) {
        Monkey monkey(seed * 1000 + run);
        VMatch3::VEraseRandom::generator.SetSeed(static_cast<int>(seed * 1000 + run));
        Random::Seed(static_cast<int>(seed * 1000 + run));
        const double length = std::min(30 + 1200 * monkey.Chance(), std::max(60.0, seconds - played));
        EarlierRun([&] { PlayOneRun(monkey, length); });
        if (HasFailure()) std::printf("seed %u, run %u, after %.0f s\n", seed, run, played);
        played += length;
    }
    Start();
    World::Run(30);  // until the lists of content are compared
    EXPECT_EQ(PurchasesUnderWay(), 0) << "paid for, and never received";
}
