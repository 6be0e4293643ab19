// The palace's quests: which ones a day brings, and what a won level counts for them.
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/BoardEnums.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/playerdata/VM3LevelStatisticsData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VRandom.h"
#include "game/tables/VGameTableTools.h"

using namespace Jigsaw;
using Quests = VJigsawHelper::Quests;

// ---- a day's quests ----
Quests VJigsawHelper::RandomQuestPoolByTimes(int jigsawId, int times) {
    if (jigsawId == PalaceJigsawId) return RandomPalaceQuestPoolByTimes(times);
    Log::Error("unknown jigsawId:{0}", jigsawId);
    return {};
}

static Quests inOrder(Quests quests) {
    std::ranges::stable_sort(quests, {}, [](auto& quest) { return quest.Cfg->QuestOrder; });
    return quests;
}

static Quests presetFor(int times, const Quests& pool) {
    constexpr int lastPreset = 2;
    Quests preset;
    if (times > lastPreset) return preset;
    for (auto& quest : pool)
        if (quest.Cfg->QuestPreset == times) preset.push_back(quest);
    return preset;
}

static List<Quests> byKind(const Quests& quests) {
    Dict<std::string, Quests> kinds;
    for (auto& quest : quests) kinds[quest.Cfg->QuestType].push_back(quest);
    List<Quests> all;
    for (auto& [type, ofKind] : kinds) all.push_back(ofKind);
    return all;
}

// Kind after kind gives one, until there are enough of each difficulty. So a day is as varied as the pool allows.
Quests VJigsawHelper::RandomPalaceQuestPoolByTimes(int times) {
    Quests pool = VGameTableTools::GetJigsawQuestCfgs(PalaceJigsawId);
    if (Quests preset = presetFor(times, pool); !preset.empty()) return inOrder(preset);
    VelSDK::VGameUtils::Shuffle(pool);
    auto config = VGameRuntime::GameConfig();
    Dict<int, int> missing{{1, config->PalaceQuestEsey}, {2, config->PalaceQuestNormal}, {3, config->PalaceQuestHard}};
    Quests chosen;
    auto fits = [&](const PalaceQuestPackage& quest) {
        auto quota = missing.Find(quest.Cfg->QuestLevel);
        return quota && *quota > 0 && !chosen.Contains(quest);
    };
    const List<Quests> kinds = byKind(pool);
    bool hasAdded = true;
    while (hasAdded) {
        hasAdded = false;
        for (const Quests& kind : kinds) {
            auto next = std::ranges::find_if(kind, fits);
            if (next == kind.end()) continue;
            chosen.push_back(*next);
            --missing[next->Cfg->QuestLevel];
            hasAdded = true;
        }
    }
    return inOrder(chosen);
}

// ---- what a won level counts ----
static QuestType2 colorOf(VMatch3::VElementName name) {
    switch (name) {
        using enum VMatch3::VElementName;
        case NORMAL_A: return QuestType2::blue;
        case NORMAL_B: return QuestType2::yellow;
        case NORMAL_C: return QuestType2::white;
        case NORMAL_D: return QuestType2::green;
        case NORMAL_E: return QuestType2::red;
        case NORMAL_F: return QuestType2::purple;
        default: return QuestType2::none;
    }
}

static QuestType2 specialOf(VMatch3::VElementName name) {
    switch (name) {
        using enum VMatch3::VElementName;
        case LINE_H:
        case LINE_V: return QuestType2::line_erase;
        case BOMB: return QuestType2::bomb;
        case COLOR_ERASE: return QuestType2::color_erase;
        case SQUARE_ERASE: return QuestType2::square_erase;
        default: return QuestType2::none;
    }
}

// The names of pairs stand in this order.
static int rankInPair(VMatch3::VElementGroup group) {
    switch (group) {
        using enum VMatch3::VElementGroup;
        case COLOR_ERASE: return 0;
        case SQUARE_ERASE: return 1;
        case BOMB: return 2;
        case LINE_H:
        case LINE_V: return 3;
        default: return -1;
    }
}

static QuestType2 comboOf(VMatch3::VElementGroup a, VMatch3::VElementGroup b) {
    using enum QuestType2;
    static constexpr QuestType2 combos[4][4]{
        {color_erase_color_erase, color_erase_square_erase, color_erase_bomb, color_erase_line_erase},
        {none, square_erase_square_erase, square_erase_bomb, square_erase_line_erase},
        {none, none, bomb_bomb, bomb_line_erase},
        {none, none, none, line_erase_line_erase}};
    const auto [first, second] = std::minmax({rankInPair(a), rankInPair(b)});
    return first < 0 ? none : combos[first][second];
}

// What has come since it was last asked about this play.
QuestCounter VJigsawHelper::CountLevel(VMatch3::VEraseRuntimeData& runtime) {
    QuestCounter counter;
    auto count = [&](QuestType1 kind, QuestType2 what, int amount) {
        if (what != QuestType2::none) counter[{kind, what}] += amount;
    };
    const bool isFirstTry =
        VMatch3::VM3LevelStatisticsData::GetPlayCountByRuntime(runtime) < 2;  // this play counts too
    if (runtime.TakeNew("quest level", 1) > 0)
        count(QuestType1::level_pass, isFirstTry ? QuestType2::level_once : QuestType2::level, 1);
    for (auto& [name, erased] : runtime.EraseStatisticsData._eraseElementsCount) {
        const int more = runtime.TakeNew("quest " + NameOf(name), erased);
        count(QuestType1::element_remove, colorOf(name), more);
        count(QuestType1::booster_use, specialOf(name), more);
    }
    const auto& swaps = runtime.EraseStatisticsData.specialSwapInfo;
    for (int swap = swaps.Count() - runtime.TakeNew("quest swaps", swaps.Count()); swap < swaps.Count(); ++swap)
        count(QuestType1::booster_combo, comboOf(swaps[swap].first, swaps[swap].second), 1);
    return counter;
}
