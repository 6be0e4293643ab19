// The game itself, from the start of its process, in computing time: whatever else the machine is doing. Its player has
// won all levels, and every event of the calendar runs. The start shall take 200 ms, a frame at rest 0.1.
#include <benchmark/benchmark.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/io/Files.h"

namespace {
const std::string data = "/tmp/nookly-bench/start";

double secondsOf(const timeval& t) { return static_cast<double>(t.tv_sec) + static_cast<double>(t.tv_usec) / 1e6; }

// Without a window. Answers what it has computed; below 0 when it has failed.
double play(int gameSeconds, const std::vector<const char*>& options = {}) {
    const std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("nookly"),
                      seconds = Format("{0}", gameSeconds);
    const pid_t process = fork();
    if (process == 0) {
        std::vector<const char*> words{"nookly", "--headless", "--seconds", seconds.c_str(), "--data", data.c_str()};
        words.insert(words.end(), options.begin(), options.end());
        words.push_back(nullptr);
        setenv("GLIBC_TUNABLES", "glibc.malloc.hugetlb=1", true);  // as ./run does
        execv(game.c_str(), const_cast<char**>(words.data()));
        _exit(127);
    }
    int status = 0;
    rusage used{};
    wait4(process, &status, 0, &used);
    return status == 0 ? secondsOf(used.ru_utime) + secondsOf(used.ru_stime) : -1;
}

constexpr int untilHome = 20;  // the loading screen and an advert have their time

void makeReturningPlayer() {
    std::filesystem::remove_all(data);
    Files::Write(data + "/standin.json", R"({"runsEverything": true})");
    play(30, {"--debug", "--level", "1000"});
    play(untilHome);  // what only the first start does, such as reading each bundle in full
}

void StartToTheHome(benchmark::State& state) {
    makeReturningPlayer();
    for (auto _ : state) {
        const double computed = play(untilHome);
        if (computed < 0) return state.SkipWithError("the game has failed");
        state.SetIterationTime(computed);
    }
}
BENCHMARK(StartToTheHome)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

// Every logic is awake, and nothing is drawn.
void FrameOfTheHomeAtRest(benchmark::State& state) {
    constexpr int minutes = 20, frames = minutes * 60 * 60;
    makeReturningPlayer();
    for (auto _ : state) {
        const double start = play(untilHome), all = play(untilHome + minutes * 60);
        if (start < 0 || all < start) return state.SkipWithError("the game has failed");
        state.SetIterationTime((all - start) / frames);
    }
}
BENCHMARK(FrameOfTheHomeAtRest)->UseManualTime()->Iterations(3)->Unit(benchmark::kMicrosecond);
}  // namespace
