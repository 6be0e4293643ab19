// The game itself, from the start of its process, in computing time: whatever else the machine is doing.
#include <benchmark/benchmark.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

namespace {
const std::string data = "/tmp/nookly-bench/start";

double secondsOf(const timeval& t) { return static_cast<double>(t.tv_sec) + static_cast<double>(t.tv_usec) / 1e6; }

// Without a window. Answers what it has computed; below 0 when it has failed.
double play(int gameSeconds, const std::string& tap = "0,0,0") {
    const std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("nookly"),
                      seconds = Format("{0}", gameSeconds);
    const pid_t process = fork();
    if (process == 0) {
        execl(game.c_str(), "nookly", "--headless", "--seconds", seconds.c_str(), "--tap", tap.c_str(), "--data",
              data.c_str(), nullptr);
        _exit(127);
    }
    int status = 0;
    rusage used{};
    wait4(process, &status, 0, &used);
    return status == 0 ? secondsOf(used.ru_utime) + secondsOf(used.ru_stime) : -1;
}

constexpr int untilHome = 12;  // the loading screen has its time

void makeReturningPlayer() {
    std::filesystem::remove_all(data);
    play(20, "15,1828,999");  // skips the story that a new player begins with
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
