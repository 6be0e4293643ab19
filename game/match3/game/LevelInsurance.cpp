// Who keeps failing a level gets an easier file, or more helpful colours.
#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/playerdata/VM3LevelStatisticsData.h"
#include "game/tables/defs/VTablePalaceLevel.h"

namespace VMatch3 {
using Settings = VEraseMapExtraData;
using Level = VTableM3Level::Entry;

// ---- an easier file ----
void Settings::replaceFile(const std::string& name, std::string& file) {
    auto text = Resources::Text("Levels/" + name);
    auto page = text ? VEraseMapData::Read(*text, name) : nullptr;
    if (!page) return;
    mapData = page;
    file = name;
    Send(GameEvents::DebugSetValue::Create("RealLevelName", name));
}

// ---- other colours ----
struct Settings::Insurance {
    Settings& settings;
    const Level& row;
    VTableGameConfig::Entry const& config = *VTableManager::GetGameConfigByID(1);

    // The file for this stage, or that of an earlier one. False when this stage has none of its own.
    bool UseFile(int stage, std::string& file) const {
        for (int i = stage - 1; i >= 0; --i)
            if (const std::string& name = row.LevelInsurance[static_cast<size_t>(i)]; !name.empty()) {
                settings.replaceFile(name, file);
                break;
            }
        return !row.LevelInsurance[static_cast<size_t>(stage - 1)].empty();
    }

    struct Weight {
        VElementName name;
        float weight;
    };
    static List<Weight> WeightsOf(const VEraseMapData::CreatorData& creator) {
        List<Weight> weights;
        for (auto& e : creator.elements)
            if (e.v >= 1) weights.push_back({*ParseEnum<VElementName>(e.k), static_cast<float>(e.v)});
        return weights;
    }
    static List<Weight> ColorsOf(List<Weight> weights) {  // the rarest first
        std::erase_if(weights, [](auto& w) { return !VEraseDefine::IsNormalElement(w.name); });
        std::ranges::stable_sort(weights, {}, &Weight::weight);
        return weights;
    }
    int MostToChange(const List<Weight>& colors) const {
        return colors.size() == 6   ? config.M36ElementsChange
               : colors.size() == 5 ? config.M35ElementsChange
                                    : config.M34ElementsChange;
    }
    bool IsTarget(VElementName color) const {
        const std::string target = NameOf(VTargetHelper::GetTarget(color));
        return std::ranges::any_of(settings.mapData->targets, [&](auto& t) { return t.name == target; });
    }

    // The older rules: more of the rare colours, first of those that are asked for.
    void ChangeColors(int stage) const {
        float ratio = config.M3DropWeightRatio[static_cast<size_t>(stage - 1)];
        if (ratio <= -1 || settings.mapData->creators.empty()) return;
        List<Weight> colors = ColorsOf(WeightsOf(settings.mapData->creators[0]));
        std::ranges::stable_partition(colors, [&](auto& c) { return IsTarget(c.name); });
        for (int i = 0; i < std::min(MostToChange(colors), colors.Count()); ++i) {
            auto& [name, weight] = colors[static_cast<size_t>(i)];
            settings.defaultDropWeightModify[name] = (ratio + 1) * weight;
        }
    }

    // Fewer of the rare colours that nobody needs.
    void ConfigProtect(int stage) const {
        List<float> ratios;
        for (auto& text : Split(config.M3DropWeightRatioGroup[static_cast<size_t>(stage - 1)], ';')) {
            int percent = 0;
            if (!TryParse(text, percent)) return;
            ratios.push_back(static_cast<float>(percent) / 100);
        }
        const VEraseMapData& page = *settings.mapData;
        auto change = [&](int index, const VEraseMapData::CreatorData& creator) {
            if (settings.defaultDropWeightModify2.Has(index)) return;
            if (auto weights = Reduced(creator, ratios)) settings.defaultDropWeightModify2[index] = *weights;
        };
        for (auto& position : page.genPositions)
            if (page.creators.Has(position.creator))
                change(position.creator, page.creators[static_cast<size_t>(position.creator)]);
        if (page.magicBoxCreator) change(MagicBoxIndex, *page.magicBoxCreator);
    }

    // In percent of all. None for a creator of few colours.
    std::optional<Dict<VElementName, float>> Reduced(const VEraseMapData::CreatorData& creator,
                                                     const List<float>& ratios) const {
        const List<Weight> all = WeightsOf(creator);
        List<Weight> colors = ColorsOf(all);
        if (colors.size() < 4) return std::nullopt;
        std::ranges::stable_sort(colors, {}, [](auto& c) { return std::pair(c.weight, GetElementOrder(c.name)); });
        const int most = std::min(MostToChange(colors), ratios.Count());
        if (most <= 0) return Dict<VElementName, float>();  // the file's weights stay
        float total = 0, changed = 0;
        for (auto& w : all) total += w.weight;
        float kept = total;
        Dict<VElementName, float> reduced;
        for (auto& c : colors) {
            if (reduced.Count() == most) break;
            if (IsTarget(c.name)) continue;
            float less = ratios[static_cast<size_t>(reduced.Count())] * c.weight;
            reduced[c.name] = less;
            changed += less;
            kept -= c.weight;
        }
        Dict<VElementName, float> percents;
        for (auto& w : all)
            percents[w.name] =
                100 * (reduced.Has(w.name) ? reduced[w.name] / total : (1 - changed / total) * (w.weight / kept));
        return percents;
    }

    // ---- when it opens ----
    int StageFor(int failures) const {
        for (int i = Level::ConstantFailNumsCount - 1; i >= 0; --i) {
            // A level that replaces the player's next one is eased after a single failure.
            const bool needsOneFailure = i == 0 && settings.isReplaceLevel;
            const int least = needsOneFailure ? 1 : row.ConstantFailNums[static_cast<size_t>(i)];
            if (least != -1 && failures >= least) return i + 1;
        }
        return 0;
    }
    int TopStage() const {
        int i = Level::ConstantFailNumsCount;
        while (i > 0 && row.ConstantFailNums[static_cast<size_t>(i - 1)] == -1) --i;
        return i;
    }
    std::array<int, 4> Conditions(const VM3LevelPlayInfo& info) const {
        auto& failures = info.lastFewDayFailedCount;
        auto onDays = [&](int days, auto counts) {  // the latest day is not counted
            if (days < 0 || failures.empty()) return 0;
            int counted = 0;
            for (size_t day = 0; day + 1 < failures.size(); ++day) counted += counts(day);
            return counted >= days ? TopStage() : 0;
        };
        int hard = row.ActiveFailNums;
        // -1 switches the others off, but not ConsumeScore: that is reached at once then.
        return {StageFor(info.GetFailedCount()),
                onDays(row.ValidFailDays, [&](size_t day) { return failures[day] > 0; }),
                onDays(hard < 0 ? -1 : row.ActiveFailDays,
                       [&](size_t day) { return failures[day] >= hard && info.lastFewDayEnergyRunOut[day] > 0; }),
                info.consumeScore >= std::max(0, row.ConsumeScore) ? TopStage() : 0};
    }
};

Settings::Protection Settings::OpenProtect(int levelId, int failCount) {
    Protection opened;
    if (auto row = VTableManager::GetM3LevelByID(levelId)) {
        Insurance insurance{*this, *row};
        opened.level = insurance.StageFor(failCount);
        if (opened.level && !insurance.UseFile(opened.level, opened.file)) insurance.ChangeColors(opened.level);
    }
    protectLevel = opened.level;
    return opened;
}

Settings::Protection Settings::OpenProtectNew(VGameMode mode, int levelId) {
    Protection opened;
    auto row = VTableManager::GetM3LevelByID(levelId);
    auto statistics = VM3LevelStatisticsData::Current();
    auto info = statistics ? statistics->GetLevelPlayInfo(mode) : nullptr;
    if (!row || !info) return opened;
    Insurance insurance{*this, *row};
    opened.conditions = insurance.Conditions(*info);
    opened.level = *std::ranges::max_element(opened.conditions);
    if (opened.level && !insurance.UseFile(opened.level, opened.file)) insurance.ConfigProtect(opened.level);
    return opened;
}

Settings::Protection Settings::OpenProtectForPalace(int levelId, int failCount) {
    Protection opened;
    auto row = VTableManager::GetPalaceLevelByID(levelId);
    opened.level = row && failCount >= row->ConstantFailNums;
    if (opened.level && !row->LevelInsurance.empty()) replaceFile(row->LevelInsurance, opened.file);
    protectLevel = opened.level;
    return opened;
}
}  // namespace VMatch3
