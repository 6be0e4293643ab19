#include "tools/levels/Playing.h"

#include "game/level/modes/LevelStart.h"
#include "game/match3/model/VEraseRandom.h"

using namespace VMatch3;

Page PageOf(const std::string& file) {
    const auto text = Resources::Text("Levels/" + file);
    if (!text) throw Error("there is no level " + file);
    return VEraseMapData::Read(*text, file);
}

int Given(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

Boosters BoostersOfStreak(int wins) {
    constexpr int longest = 3;  // from then on a streak places the same
    Boosters boosters;
    for (auto row : VTableManager::GetConstantWin().entries) {
        if (row->Type != "common" || row->ConstantWinLevel != std::min(wins, longest)) continue;
        for (auto& booster : row->ExtraBooster)
            if (!booster.empty()) boosters.push_back({ReplaceBoosterGetType::FESTIVAL, booster});
    }
    return boosters;
}

bool HasEnergy(int level) { return level == 0 || level >= VTableManager::GetGameConfigByID(1)->M3EnergyOpenLevel; }

void PlayWith(const Settings& settings, bool hasEnergy, int seed, const Boosters& boosters, int strength,
              const Look& look) {
    VEraseRandom::generator.SetSeed(seed);
    Random::Seed(seed);
    VBotTask task(settings->mapData, settings, boosters, strength, std::getenv("GOALS") != nullptr);
    task.flow.Configure({.isEditor = hasEnergy, .IsAiRun = true});  // only the editor has energy at every level
    settings->tourmentElement = VTableManager::GetTournamentByID(1)->Target;
    task.Run();
    look(task);
}

void Play(const Page& page, bool hasEnergy, int seed, const Look& look) {
    Settings settings = LevelStart::NewSettings(page);
    settings->SetPlayCount(1 + Given("LOSSES", 0));
    PlayWith(settings, hasEnergy, seed, BoostersOfStreak(Given("STREAK", 0)), Given("STRENGTH", strongest), look);
}
