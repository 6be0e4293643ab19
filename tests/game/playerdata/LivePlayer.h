// A new player in a game that runs: the real tables, and the logic that grants, spends and saves.
#pragma once
#include "game/playerdata/VUserDataLogic.h"
#include "game/ui/VLocalizationManager.h"
#include "tests/Hearing.h"
#include "tests/Reported.h"

struct LivePlayer : Game, Hearing {
    LivePlayer() {
        VTableManager::AddLoadTableTasks("Tables", 0, {});
        VLocalizationManager::Instance()->Init();
        user = Own<VUserData>::Make();
        user->BecomeCurrent();
        logic = Add<VUserDataLogic>();
    }

    // What the counters are told. A fly lands when the test says so.
    void HearFlies();
    void Land() {
        for (auto& landed : std::exchange(flying, {})) landed();
    }

    std::string Reports() { return reported.Take(); }  // to analytics since the last time: "gem_cost 50 30 shop; ..."
    static void AddItems(std::initializer_list<std::array<const char*, 3>> rows);  // id, type, type_param

    Reported& reported = Reported::From(Device());
    Own<VUserData> user;
    Ref<VUserDataLogic> logic;
    List<Callback<>> flying;
};
