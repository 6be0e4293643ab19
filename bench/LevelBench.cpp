// A real level with its HUD, drawn. Its frames shall take 4 ms as a rule and never 10, its start 50 ms, and fifty
// levels must leave no more behind than five.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <thread>

#include "bench/Frames.h"
#include "engine/host/Host.h"
#include "engine/view/Painters.h"
#include "game/board/VEraseElementPool.h"
#include "game/board/VEraseMapBoard.h"
#include "game/board/anim/VAnimationPlayer.h"
#include "game/board/anim/VPredefinedAnim.h"
#include "game/level/VEraseLogic.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/VLocalizationManager.h"

namespace {
using namespace VMatch3;

constexpr int levelId = 5;

struct Level {
    Own<VUserData> player;
    Ref<SceneObject> logic = SceneObject::Make("logic");

    Level() {
        Log::echo = std::getenv("LOG");
        Host::OpenMemory();
        Painters::Start();
        VTableManager::AddLoadTableTasks("Tables", 0, {});
        VLocalizationManager::Instance()->Init();
        player = Own<VUserData>::Make();
        player->BecomeCurrent();
        logic->Add<VEraseLogic>();
    }
    ~Level() {
        Destroy(logic);
        World::Run(1);
        Host::Close();
    }

    static VEraseMapController& Controller() { return *VEraseManager::eraseController; }

    // The milliseconds from under the fade's cover to the first frame of the board.
    static double Open(int seed) {
        VEraseRandom::generator.SetSeed(seed);
        Random::Seed(seed);
        const std::string file = VTableManager::GetM3LevelByID(levelId)->LevelFile;
        const Shared<VEraseMapData> page = VEraseMapData::Read(Resources::Text("Levels/" + file).value(), file);
        page->targets[0].count += 500;  // nothing shall end the play
        bool isLoaded = false;
        double opening = frame([&] { VEraseElementPool::Instance()->Preload(*page, loose([&] { isLoaded = true; })); });
        while (!isLoaded) opening += frame();
        while (Painters::AreBusy()) frame();
        opening += frame([&] {
            const auto settings = Shared<VEraseMapExtraData>::Make(page);
            Send(GameEvents::EraseStartGame::Create(levelId, {page}, settings, {}, 0, VGameMode::NORMAL));
        });
        while (!Controller().CanUserBooster() || Painters::AreBusy()) frame();
        return opening;
    }

    static void Close() {
        Send<GameEvents::EraseEndGame>();
        World::Run(0.5);
    }

    // Two pieces are put into the middle of the board and swapped: the time of each frame until all is still.
    static List<double> Play(VElementName first, VElementName second, bool atThePaceOfAWindow = false) {
        VEraseMap& map = *Controller().eraseMap();
        VPredefinedAnim& anims = *Controller().eraseMapBoard()->prefinedAnim();
        VCoordinate co{map.width / 2, map.height / 2};
        for (VElementName name : {first, second}) {
            anims.ReleaseElementView(*map.RemoveElement(co, VElementLayer::OBJECT));
            map.SetElement(co, map.factory.Create(name), true);
            anims.CreateElementView(*map.GetElement(co, VElementLayer::OBJECT));
            co.x -= 1;
        }
        List<double> times{frame([&] { Controller().DragElement(co + VDirection::RIGHT, VDirection::RIGHT); })};
        while (!Controller().CanUserBooster()) {
            times.push_back(frame());
            if (atThePaceOfAWindow) std::this_thread::sleep_for(std::chrono::milliseconds(12));
        }
        return times;
    }
};

// The same play several times: each frame counts with its usual time. "first" is the worst frame of the first play, in
// which nothing of its effects is painted yet.
void DrawLevel(benchmark::State& state, VElementName first, VElementName second) {
    constexpr int plays = 5, seed = 7;
    Level running;
    for (auto _ : state) {
        std::vector<List<double>> times;
        List<double> openings, usual;
        for (int play = 0; play < plays; ++play) {
            openings.push_back(Level::Open(seed));
            const List<double> frames = Level::Play(first, second, play == 0);
            if (play == 0) state.counters["first"] = std::ranges::max(frames);
            times.resize(play == 0 ? frames.size() : std::min(times.size(), frames.size()));
            for (size_t i = 0; i < times.size(); ++i) times[i].push_back(frames[i]);
            shot("level");
            Level::Close();
        }
        for (auto& ofFrame : times) usual.push_back(median(ofFrame));
        state.counters["frames"] = static_cast<double>(usual.size());
        state.counters["median"] = median(usual);
        state.counters["worst"] = std::ranges::max(usual);
        state.counters["start"] = median(openings);
        state.counters["firstStart"] = openings[0];
        state.SetIterationTime(median(usual) / 1e3);
    }
}
#define PLAY(name, ...) \
    BENCHMARK_CAPTURE(DrawLevel, name, __VA_ARGS__)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond)
PLAY(Rocket, VElementName::LINE_H, VElementName::NORMAL_A);
PLAY(TwoBombs, VElementName::BOMB, VElementName::BOMB);
PLAY(WholeBoard, VElementName::COLOR_ERASE, VElementName::COLOR_ERASE);
PLAY(AColourOfBombs, VElementName::COLOR_ERASE, VElementName::BOMB);

// Kilobytes and scene objects that fifty levels leave beyond what five do.
void FiftyLevels(benchmark::State& state) {
    auto objects = [] {
        double count = 0;
        for (List<Ref<SceneObject>> open = World::Top(); !open.empty(); ++count)
            for (auto& child : open.Take(open.size() - 1)->Children()) open.push_back(child);
        return count;
    };
    auto kilobytes = [] { return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd) / 1024; };
    Level running;
    for (auto _ : state) {
        double objectsAfterFive = 0, kilobytesAfterFive = 0;
        for (int played = 1; played <= 50; ++played) {
            Level::Open(played % 5);
            Level::Play(VElementName::BOMB, VElementName::LINE_H);
            Level::Close();
            if (played != 5) continue;
            objectsAfterFive = objects();
            kilobytesAfterFive = kilobytes();
        }
        state.counters["moreObjects"] = objects() - objectsAfterFive;
        state.counters["moreKilobytes"] = kilobytes() - kilobytesAfterFive;
    }
}
BENCHMARK(FiftyLevels)->Iterations(1)->Unit(benchmark::kSecond);
}  // namespace
