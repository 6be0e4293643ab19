// The longest frame while two lists of 2,000 bundles with ten assets each are compared.
#include <benchmark/benchmark.h>

#include "bench/Frames.h"
#include "engine/io/Files.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/records/VResourceChecker.h"
#include "game/runtime/VGameConfig.h"

namespace {
constexpr int count = 2000, assetsEach = 10;

void writeList(const std::string& path, uint32_t version, int changed) {
    VResourceRecord list;
    list.Version = version;
    for (int i = 0; i < count; ++i) {
        const VAssetBundleName name(Format("room{0}", i));
        const std::string content = Format("{0} {1}", i, i < changed ? version : 0);
        list.SetBundle(Shared<VAssetBundleInfo>::Make(name, VLoadType::LoadFromCache, 1000 + i, Hash128::Of(content),
                                                      false, static_cast<int>(version)));
        for (int asset = 0; asset < assetsEach; ++asset)
            list.SetAsset(Format("assets/resources/rooms/room{0}/furniture_{1}", i, asset), name);
    }
    Files::Write(path, list.Bytes());
}

// With a record of what is installed the game goes on at once, and the comparison beside it takes small steps; a first
// start shows a bar, and takes large ones.
void ComparisonOf2000Bundles(benchmark::State& state) {
    const bool isFirst = state.range(0) != 0;
    const std::string folder = "/tmp/nookly-bench-bundles", content = Resources::Folder();
    Files::SetDataFolder(folder);
    Files::UseThread(true);
    Resources::SetFolder(folder + "/app");
    Log::verbose = false;
    double longest = 0, frames = 0;
    for (auto _ : state) {
        Preferences.SetString("GAME_ENGINE_VERSION", VGameConfig::ENGINE_VERSION);  // else all is cleared first
        writeList(folder + "/app/ota/list", 430, 0);
        writeList(folder + "/list", 431, 200);
        if (isFirst)
            Files::Delete(folder + "/resource");
        else
            writeList(folder + "/resource", 430, 0);
        VResourceManagerEx::ResourceRecord() = {};
        auto checker = Own<VResourceChecker>::Make();
        const RoutineHandle comparison =
            RoutineManager::Instance()->StartRoutine(checker->InitCheckResourcesCo(Shared<InitTask>::Make(), {}));
        for (; comparison.Running(); ++frames) {
            const double start = milliseconds();
            World::Frame();
            longest = std::max(longest, milliseconds() - start);
        }
    }
    state.counters["longest frame, ms"] = longest;
    state.counters["frames"] = benchmark::Counter(frames, benchmark::Counter::kAvgIterations);
    Files::UseThread(false);
    Resources::SetFolder(content);
}
BENCHMARK(ComparisonOf2000Bundles)->Arg(0)->Arg(1)->Iterations(3)->Unit(benchmark::kMillisecond);
}  // namespace
