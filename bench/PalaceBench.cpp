// The map of the palace, drawn. Opening it shall take less than 100 ms, a frame of its scrolling less than 8 ms.
#include <benchmark/benchmark.h>

#include "bench/Frames.h"
#include "engine/host/Host.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/view/Painters.h"
#include "game/palace/PalaceLevelNode.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/palace/logic/VPalaceMapLogic.h"
#include "game/palace/map/MainPalaceDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/VLocalizationManager.h"
#include "game/ui/VUIManager.h"

namespace {
constexpr int chapter = 2;

struct Season {
    Own<VUserData> player;
    Ref<SceneObject> logic = SceneObject::Make("logic");

    Season() {
        Log::echo = std::getenv("LOG");
        Host::OpenMemory();
        Clock::SetUtc(DateTime::Of(2026, 3, 4, 4));
        Painters::Start();
        VTableManager::AddLoadTableTasks("Tables", 0, {});
        VLocalizationManager::Instance()->Init();
        player = Own<VUserData>::Make();
        player->BecomeCurrent();
        player->InitUserData();
        player->SetFinishedLevel(44);
        player->SetLevel(45);
        VGameSettings::Instance()->Init();
        logic->Add<VPalaceLogic>();
        logic->Add<VPalaceMapLogic>();
        VTimeUtils::SyncServerTime(static_cast<int>(Clock::Utc().Unix()));
        VGameRuntime::SetLoggedIn(true);
        Send<GameEvents::LoginFinished>();
        World::Run(2.1);  // the palace looks at its dates once a second
    }
    ~Season() {
        Destroy(logic);
        World::Run(1);
        Host::Close();
    }
    static Ref<MainPalaceDialog> Map() {
        return VUIManager::FindDialogByName(MainPalaceDialog::TemplateName).as<MainPalaceDialog>();
    }
    static bool TakesTouches() { return Map() && Map()->object->Get<CanvasGroup>()->blocksRaycasts; }
};

void PalaceMap(benchmark::State& state) {
    Season season;
    for (auto _ : state) {
        bool isOpen = false;
        List<double> scrolling;
        double opening = frame([&] {
            Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, chapter,
                                                       loose([&] { isOpen = true; }), false));
        });
        while (!isOpen) opening += frame();
        if (!Season::Map()) return state.SkipWithError("the map has not opened");
        while (!Season::TakesTouches() || Painters::AreBusy()) frame();
        shot("palace");
        for (const Palace::NodeIndexKey& place : {Palace::NodeIndexKey{5, 4, -1, -1}, {1, 1, -1, -1}}) {
            auto scroll = Season::Map()->StartRoutine(Season::Map()->ScrollTo(place, 3));
            while (scroll.Running()) scrolling.push_back(frame());
            shot(Format("palace_at_{0}", place.sectionIndex));
        }
        state.counters["opening"] = opening;
        state.counters["median"] = median(scrolling);
        state.counters["worst"] = std::ranges::max(scrolling);
        state.SetIterationTime(median(scrolling) / 1e3);
    }
}
BENCHMARK(PalaceMap)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);
}  // namespace
