#include "game/tournament/VEliteLevelHelper.h"

#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableEliteM3Level.h"
#include "game/tables/defs/VTableEliteM3LevelLoop.h"
#include "game/tables/queries/Search.h"
#include "game/tournament/VEliteTournamentHelper.h"

namespace {
using M3Level = Row<VTableM3Level::Entry>;

// ---- levels that were played lately ----

std::string recentFile() { return Files::DataFolder() + "/elite_repeat_levels"; }

List<std::string> recentLevels() {
    List<std::string> names = Split(Files::Read(recentFile()).value_or(""), '\n');
    std::erase(names, "");
    return names;
}

void remember(const std::string& levelFile) {
    List<std::string> names = recentLevels();
    names.push_back(levelFile);
    const int most = std::max(0, VTableManager::GetGameConfigByID(1)->EliteLevelUnrepeat);
    std::string text;
    for (int i = std::max(0, names.Count() - most); i < names.Count(); ++i) text += names[i] + "\n";
    Files::Write(recentFile(), text);
}

// ---- how hard a level is ----

struct Band {
    float min = 0, max = 0;
};

// The table has 5 plus a fifth of the percents.
float passRateOf(M3Level level) { return (level->PassRate - 5) * 5 / 100; }
bool isIn(M3Level level, Band band) { return passRateOf(level) >= band.min && passRateOf(level) <= band.max; }
std::pair<float, float> distance(M3Level level, Band band) {
    const float toMax = std::fabs(passRateOf(level) - band.max);
    return {std::fabs(passRateOf(level) - band.min) + toMax, toMax};
}

// One of the wanted difficulty; else the nearest one. Never one that came lately.
M3Level pickLevel(Band band) {
    const List<std::string> recent = recentLevels();
    List<M3Level> pool = Where(VTableManager::GetM3Level().entries, [&recent](auto level) {
        return level->IsEliteLoopLevel == 1 && !recent.Contains(level->LevelFile);
    });
    if (pool.empty()) return nullptr;
    const List<M3Level> fitting = Where(pool, [band](auto level) { return isIn(level, band); });
    if (!fitting.empty()) return GameUtils::RandomElement(fitting);
    Log::Info("[VEliteLevelHelper] try to find the nearest level");
    return *std::ranges::min_element(pool, {}, [band](M3Level level) { return distance(level, band); });
}
}  // namespace

void VEliteLevelHelper::ForgetRecentLevels() { Files::Write(recentFile(), ""); }

bool VEliteLevelHelper::PrepareLevel(int level) {
    auto record = VEliteTournamentHelper::EventData();
    if (record->CurrentLevelData.LevelId == level) return true;
    auto tournament = VEliteTournamentHelper::EliteTourEntry();
    const std::optional<Level> chosen = tournament ? GetLevelFile(level, tournament->EliteLineId) : std::nullopt;
    if (chosen) record->StartLevel(*chosen);
    return bool(chosen);
}

std::optional<VEliteLevelHelper::Level> VEliteLevelHelper::GetLevelFile(int level, int eliteLineId) {
    auto line = VTableManager::GetEliteLineByID(eliteLineId);
    if (!line || level < 1) return {};
    if (level > line->LevelCount) return GetLoopLevel(level, *line);
    auto row = VTableManager::GetEliteM3LevelByID(line->GetLevelByIndex(level - 1));
    if (!row) return {};
    remember(row->LevelFile);
    Level chosen;
    chosen.LevelId = level;
    chosen.LevelFile = row->LevelFile;
    chosen.HardLevel = row->HardLevel;
    chosen.RewardBasicGem = line->RewardBasicGem;
    return chosen;
}

std::optional<VEliteLevelHelper::Level> VEliteLevelHelper::GetLoopLevel(int level, const VTableEliteLine::Entry& line) {
    auto steps =
        Where(VTableManager::GetEliteM3LevelLoop().entries, [&line](auto row) { return row->Group == line.LoopType; });
    if (steps.empty()) return {};
    std::ranges::stable_sort(steps, {}, [](auto row) { return row->Order; });
    auto step = steps[(level - 1 - line.LevelCount) % steps.Count()];
    auto row = pickLevel(
        {static_cast<float>(step->ExpectPassRateMin) / 100, static_cast<float>(step->ExpectPassRateMax) / 100});
    if (!row) {
        Log::Info("[VEliteLevelHelper] cant find right level!");
        return {};
    }
    remember(row->LevelFile);
    Log::Info("[VEliteLevelHelper] find the level:{0},{1},{2}", row->Id, row->LevelFile, row->HardLevel);
    Level chosen;
    chosen.LevelId = level;
    chosen.IsLoopLevel = true;
    chosen.LevelFile = row->LevelFile;
    chosen.HardLevel = step->HardLevel;
    chosen.RewardBasicGem = line.RewardBasicGem;
    return chosen;
}

std::string VEliteLevelHelper::DumLoopLevels(int count) {
    ForgetRecentLevels();
    auto tournament = VEliteTournamentHelper::EliteTourEntry();
    std::string lines;
    for (int level = 1; tournament && level <= count; ++level)
        if (auto chosen = GetLevelFile(level, tournament->EliteLineId))
            lines += Format("level:{0}\thard:{1}\tloop:{2}\tfile:{3}\n", chosen->LevelId, chosen->HardLevel,
                            chosen->IsLoopLevel, chosen->LevelFile);
    return lines;
}
