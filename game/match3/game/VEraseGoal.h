// The targets of the page that is played, and the progress toward them.
#pragma once
#include "engine/core/List.h"
#include "game/match3/model/BoardEnumsFwd.h"

namespace VMatch3 {
class VEraseMap;
struct VEraseMapData;
struct VMapArea;

struct VLevelTargetData {
    VLvTarget target{};
    int current = 0;
    int areaNeed = 0, totalNeed = 0;  // by the end of the sub-area, of the page
    int totalLeft() const { return totalNeed - current; }
    bool isFinished() const;  // coins are never enough
    bool isAreaFinished() const;
    // What players see, also while there are more things to collect than at the start.
    int displayCurrent() const { return std::max(current, 0); }
    int displayTotalNeed() const { return totalNeed - std::min(current, 0); }
    std::string abstractDesc() const;  // "BALLOON:5"
};

class VEraseGoal {
public:
    List<VLevelTargetData> targets;  // each once, in the order of the level file
    bool IsCoinGoal = false;
    List<VLvTarget> swapSepcialTarget;  // two specials that shall be swapped with each other
    int subAreaIndex = 0;

    void Load(const VEraseMapData& page, const VEraseMap& map);  // the page outlives its play
    bool NextArea(const VEraseMap& map);  // false when there is none; the index goes on all the same

    static int CountIn(const VEraseMap& map, const VMapArea& area, VLvTarget target);  // of what is there to be met

    void CollectElement(VElementName name, const VEraseMap& map);
    void CollectElement(VElementName name);  // for its own target only: forecasts
    void SwapElement(VElementName from, VElementName to);
    void GenerateElement(VElementName name, const VEraseMap& map);
    void IncreaseTarget(VLvTarget target, int count);  // up to what the sub-area needs
    void IncreaseTargetNeed(VLvTarget target, int count);
    void DecreaseTargetNeed(VLvTarget target, int count) { IncreaseTargetNeed(target, -count); }
    void DebugFinshGoal();

    bool HasTarget(VLvTarget target) const { return find(target); }
    bool IsTargetSwap(VElementName a, VElementName b) const;
    bool IsTargetFinished() const { return std::ranges::all_of(targets, &VLevelTargetData::isFinished); }
    bool IsTargetAreaFinished() const { return std::ranges::all_of(targets, &VLevelTargetData::isAreaFinished); }
    bool IsTargetFinished(VLvTarget target) const;  // also when there is no such target
    bool IsTargetAreaFinished(VLvTarget target) const;
    bool IsUnFinishedTargetElement(VElementName name) const;
    int GetTargetRemainCount(VLvTarget target) const;
    int totalLeftTargetsCount() const;

    // The progress, which forecasts put back.
    List<VLevelTargetData> SaveTarget() const { return targets; }
    void LoadTarget(const List<VLevelTargetData>& saved) { std::ranges::copy(saved, targets.begin()); }

    std::string GetTargetLeftBiMsg() const;  // percentages for the statistics: "NORMAL_A_60,JAM_0"
    std::string resultAbstract() const;      // "NORMAL_A:12,JAM:0,"

private:
    const VLevelTargetData* find(VLvTarget target) const;
    VLevelTargetData* find(VLvTarget target) {
        return const_cast<VLevelTargetData*>(std::as_const(*this).find(target));
    }
    void InitAreaNeed(const VEraseMap& map);
    void SyncSpreadSandCount(const VEraseMap& map);

    const VEraseMapData* mapData_ = nullptr;
    bool debugFinished_ = false;
};
}  // namespace VMatch3
