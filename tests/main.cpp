// Runs each test in a process of its own, as many at once as there are cores: much of the game is process-wide state.
//   tests [part of a name ...]     --list          TIMES=1 also tells how much of a core each has taken, and what it
//                                                  has printed
//                                                  LOG=1 prints what the game logs
//                                                  SCREEN=2340,1080,90: on a phone with a notch
//                                                  LIMIT=3600: each may take so many seconds, in place of 600
//                                                  JOBS=1: so many at once
#include <array>
#include <cstdio>
#include <cstdlib>
#include <thread>

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

static unsigned secondsForOne() {
    const char* limit = std::getenv("LIMIT");
    return limit ? static_cast<unsigned>(std::strtoul(limit, nullptr, 10)) : 600;
}

struct Running {
    std::string name;
    std::FILE* output;
};

// These take longest, in this order, so they begin first: else all cores but one would idle at the end.
static size_t placeOf(const std::string& name) {
    static constexpr std::array all{
        "Killed.",     "LateAnswers.",      "WrongClock.", "PaidOnce.",    "Bots.",         "Opening.Who", "AllRooms.",
        "TwoPlayers.", "Journey.",          "MonkeyAt",    "Visit.",       "PalaceSeason.", "TwoPhones.",  "LocalSave.",
        "TwoMonths.",  "ClubTreasure.Pays", "Promises.",   "BusyHome.Not", "SoundFiles.",   "Economy.",    "Turns.Of"};
    auto isPartOfIt = [&](const char* part) { return name.find(part) != name.npos; };
    return static_cast<size_t>(std::ranges::find_if(all, isPartOfIt) - all.begin());
}

static std::vector<std::string> chosen(const std::vector<std::string>& parts) {
    std::vector<std::string> names;
    auto& all = *testing::UnitTest::GetInstance();
    for (int s = 0; s < all.total_test_suite_count(); ++s) {
        auto& suite = *all.GetTestSuite(s);
        for (int t = 0; t < suite.total_test_count(); ++t) {
            std::string name = std::string(suite.name()) + "." + suite.GetTestInfo(t)->name();
            auto asked = [&](auto& part) { return name.find(part) != name.npos; };
            if (parts.empty() || std::any_of(parts.begin(), parts.end(), asked)) names.push_back(name);
        }
    }
    std::ranges::stable_sort(names, {}, placeOf);
    return names;
}

static pid_t start(const Running& test) {
    std::fflush(nullptr);
    pid_t child = _Fork();  // no other thread runs, so the sanitizer need not lock its megabytes of tables
    if (child != 0) return child;
    dup2(fileno(test.output), 1);
    dup2(fileno(test.output), 2);
    alarm(secondsForOne());
    testing::GTEST_FLAG(filter) = test.name;
    std::exit(RUN_ALL_TESTS());
}

static void print(std::FILE* output) {
    std::rewind(output);
    char part[4096];
    for (size_t n; (n = std::fread(part, 1, sizeof part, output)) > 0;) std::fwrite(part, 1, n, stdout);
}

static double secondsOf(const rusage& used) {
    auto seconds = [](timeval time) {
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_usec) / 1e6;
    };
    return seconds(used.ru_utime) + seconds(used.ru_stime);
}

static size_t mostAtOnce() {
    const char* jobs = std::getenv("JOBS");
    return jobs ? std::strtoul(jobs, nullptr, 10) : std::max(1u, std::thread::hardware_concurrency());
}

// Answers how many have failed.
static size_t run(const std::vector<std::string>& names) {
    const size_t most = mostAtOnce();
    size_t next = 0;
    size_t failed = 0;
    std::map<pid_t, Running> running;
    while (next < names.size() || !running.empty()) {
        while (next < names.size() && running.size() < most) {
            const Running test{names[next++], std::tmpfile()};
            running[start(test)] = test;
        }
        int status = 0;
        rusage used{};
        pid_t child = wait4(-1, &status, 0, &used);
        auto done = running.find(child);
        if (done == running.end()) continue;
        if (std::getenv("TIMES")) std::printf("%6.2f s %s\n", secondsOf(used), done->second.name.c_str());
        if (status != 0) {
            ++failed;
            std::printf("FAILED %s%s\n", done->second.name.c_str(),
                        WIFSIGNALED(status) && WTERMSIG(status) == SIGALRM ? " (took too long)" : "");
        }
        if (status != 0 || std::getenv("TIMES") || std::getenv("LOG")) print(done->second.output);
        std::fclose(done->second.output);
        running.erase(done);
    }
    return failed;
}

int main(int argc, char** argv) {
    testing::GTEST_FLAG(brief) = true;
    testing::InitGoogleTest(&argc, argv);
    const std::vector<std::string> parts(argv + 1, argv + argc);
    if (!parts.empty() && parts[0] == "--list") {
        for (auto& name : chosen({})) std::puts(name.c_str());
        return 0;
    }
    const std::vector<std::string> names = chosen(parts);
    const size_t failed = run(names);
    std::printf("%zu passed, %zu failed\n", names.size() - failed, failed);
    return failed > 0 || names.empty();
}
