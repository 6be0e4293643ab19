// A new player in a game that runs: the real tables, and the logic that grants, spends and saves.
#pragma once
#include "game/playerdata/VUserDataLogic.h"
#include "game/ui/VLocalizationManager.h"
#include "tests/Reported.h"

struct LivePlayer : Game {
    LivePlayer() {
        VTableManager::AddLoadTableTasks("Tables", 0, {});
        VLocalizationManager::Instance()->Init();
        user = Own<VUserData>::Make();
        user->BecomeCurrent();
        logic = Add<VUserDataLogic>();
    }

    // Notes events in the order in which they come; a property's present value is left out.
    template <class E, class F> void Hear(F note) {
        std::string before = heard;
        VEventManager::Instance()->Listen<E>([this, note](E& e) {
            const std::string line = note(e);  // may note other events first
            heard += (heard.empty() ? "" : "; ") + line;
        });
        heard = before;
    }
    template <class E> void Hear(const char* note) {
        Hear<E>([note](E&) { return std::string(note); });
    }
    std::string Heard() { return std::exchange(heard, ""); }  // since the last time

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
    std::string heard;
    List<Callback<>> flying;
};
