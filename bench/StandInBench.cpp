#include <benchmark/benchmark.h>

#include <thread>

#include "game/network/VGameNetwork.h"
#include "standin/server/Transport.h"

namespace {
using Stopwatch = std::chrono::steady_clock;

// As long as the save of somebody who has played for years.
std::string fullSave() {
    std::string save = R"({"all":[0)";
    while (save.size() < 1'300'000) save += R"(,{"furnitureGroupId":10001,"state":"decorated","owned":[1,2]})";
    return save + "]}";
}

// What the stand-in costs the game's thread, in all the frames until the save is answered.
void StandInTakesAFullSave(benchmark::State& state) {
    standin::Transport transport("/tmp/nookly-bench/standin");
    transport.answersOnAThread = true;
    std::string token = transport.server.accounts.NewToken("1");
    std::string body = R"({"files":[{"data_id":"1","data":)" + fullSave() + R"(,"ver_map":{"device":1}}]})";
    for (auto _ : state) {
        auto request = WebRequest::Post("https://game.invalid/v2/file/save_file", body);
        request->headers = {{"authorization", "bearer " + token}, {"checksumflag", VGameNetwork::CalcSum(body)}};
        std::chrono::duration<double> spent{};
        for (transport.Start(request); !request->IsDone(); std::this_thread::sleep_for(std::chrono::milliseconds(16))) {
            auto began = Stopwatch::now();
            transport.Poll();
            spent += Stopwatch::now() - began;
        }
        if (request->answer.find("\"OK\"") == std::string::npos) state.SkipWithError("the save was refused");
        state.SetIterationTime(spent.count());
    }
}
BENCHMARK(StandInTakesAFullSave)->UseManualTime()->Iterations(40)->Unit(benchmark::kMillisecond);

// The client's own share of the frame in which a save goes out.
void ChecksumOfAFullSave(benchmark::State& state) {
    std::string save = fullSave();
    for (auto _ : state) benchmark::DoNotOptimize(VGameNetwork::CalcSum(save));
}
BENCHMARK(ChecksumOfAFullSave)->Unit(benchmark::kMillisecond);
}  // namespace
