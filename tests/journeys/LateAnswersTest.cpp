// Whatever the game asks the server for: the player logs out while the answer is on its way, and nothing of it may
// reach the account that is there then.
//   MONKEY_SEED=7 MONKEY_HOURS=1 ./test LateAnswers
#include <filesystem>

#include <sys/wait.h>
#include <unistd.h>

#include "engine/core/Random.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/debug/SamplePlayer.h"
#include "game/match3/model/VEraseRandom.h"
#include "standin/server/FestivalDates.h"
#include "tests/Pass.h"
#include "tests/game/account/Accounts.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Monkey.h"

namespace {
namespace fs = std::filesystem;

struct LateAnswers : Accounts {
    static double Setting(const char* name, double usual) {
        const char* value = std::getenv(name);
        return value ? std::strtod(value, nullptr) : usual;
    }

    // In a copy of this process, and of all that it has written. What it answers comes back.
    std::string InACopy(const Function<std::string()>& play) const {
        const std::string before = Format("{0}-{1}", dataFolder, getpid()), answer = before + "/answer";
        Files::Flush();
        fs::copy(dataFolder, before, fs::copy_options::recursive);
        std::fflush(nullptr);
        const pid_t copy = fork();
        if (copy == 0) {
            std::string told = "it has failed";
            engine::guard("a copy", [&] { told = play(); });
            Files::Flush();
            Files::Write(answer, told);
            std::fflush(nullptr);
            _exit(0);
        }
        int status = 0;
        waitpid(copy, &status, 0);
        EXPECT_EQ(status, 0) << "after " << Join(_paths, " ");
        const std::string told = Files::Read(answer).value_or("");
        fs::remove(answer);
        fs::remove_all(dataFolder);
        fs::rename(before, dataFolder);
        return told;
    }

    // One with a number, and the phone's own; both are far in the game.
    static void TwoPlayers() {
        StartSettled();
        SamplePlayer::BecomeOneAt(45);
        Pass(5);
        SignIn(Number);
        Settle();
        LogOut();
        SamplePlayer::BecomeOneAt(45);
        Pass(5);
        SwitchTo(Number);
        Pass(5);
    }

    void HoldWhatIsNew() {
        Network().holds = [this](const WebRequest& request) {
            if (_held.Contains(&request)) return true;
            const std::string path = Split(request.url, '?')[0];
            if (_isPlaying && Concerns(path) && !_known.Has(path) &&
                !_paths.Contains(path)) {  // the server still gets it
                _held.push_back(&request);
                _paths.push_back(path);
            }
            return false;
        };
    }
    static bool Concerns(const std::string& path) {
        for (const char* other : {"//content", "//events", "/login/login", "/save_file", "/get_dyn_tables"})
            if (path.find(other) != path.npos) return false;
        return true;
    }
    void LetGo() {
        _held.clear();
        _paths.clear();
    }

    // That it was saved once more changes nothing for him.
    static std::string Difference(const std::string& without, const std::string& with) {
        Json saves[] = {ParseJson(without), ParseJson(with)};
        for (Json& moments : saves)
            for (Json& save : moments)
                for (const char* count : {"_versionMap", "_progressId", "_syncId", "_rencentLocalStableTime"})
                    save.erase(count);
        std::string told;
        for (const Json& one : Json::diff(saves[0], saves[1])) told += "  " + PrintJson(one).substr(0, 300) + "\n";
        return told;
    }
    // At once, and later, when the server may have put it right.
    std::string WhatItChanges() {
        std::string saves[2];
        for (const bool arrives : {false, true})
            saves[arrives] = InACopy([&] {
                if (arrives) LetGo();
                Pass(0.5);
                const std::string atOnce = Player().ToJsonString();
                Pass(5);
                return Format("[{0},{1}]", atOnce, Player().ToJsonString());
            });
        return Difference(saves[0], saves[1]);
    }
    std::string WhatReachesTheOther() {
        _isPlaying = false;
        const std::string first = Player().GetUserId();
        first == OwnerOf(Number) ? LogOut() : SwitchTo(Number);
        if (Player().GetUserId() == first) return "he is still there\n";
        return WhatItChanges();
    }
    void LogOutMeanwhile() {
        if (_held.empty() || LiveLevel::Controller()) return LetGo();
        const std::string paths = Join(_paths, " ");
        const std::string reached = InACopy([&] { return WhatReachesTheOther(); });
        EXPECT_EQ(reached, "") << "of the answers to " << paths;
        for (const std::string& path : _paths) _known.Add(path);
        LetGo();
    }

    bool _isPlaying = true;
    List<const WebRequest*> _held;
    List<std::string> _paths;  // of those
    Set<std::string> _known;
};
}  // namespace

TEST_F(LateAnswers, ConcernNobodyElse) {
    const auto seed = static_cast<unsigned>(Setting("MONKEY_SEED", 1));
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    Server().settings.runsEverything = true;
    SkipOpening();
    EarlierRun(&TwoPlayers);
    VMatch3::VEraseRandom::generator.SetSeed(static_cast<int>(seed));
    Random::Seed(static_cast<int>(seed));
    HoldWhatIsNew();
    Start();
    Monkey monkey(seed);
    monkey.isSomethingWrong = [&] {
        LogOutMeanwhile();
        return false;
    };
    EXPECT_EQ(monkey.Play(3600 * Setting("MONKEY_HOURS", 0.1)), "");
    Network().holds = {};
}
