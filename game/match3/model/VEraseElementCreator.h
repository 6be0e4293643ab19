// Decides which element comes into being, wherever the board needs a new one.
#pragma once
#include <span>

#include "game/match3/model/VEraseElement.h"
#include "game/match3/model/VEraseMapData.h"

namespace VMatch3 {
class VEraseMap;
class VEraseMapExtraData;

NAMED_ENUM(CreatorType, Default, Special, LimitCount)

class VEraseElementCreator {
public:
    struct CycleRuntime {
        int cycleRunCount = 0, cycleRunIndex = 0;  // finished passes, next entry
    };

    // How many elements of a group may come. Below 1 a number sets no limit.
    struct ElementDropCountInfo {
        VElementGroup elementGroupName{};
        int cfgTotal = 0, max = 0, min = 0;  // in all, at once, and the floor below which the group is forced
        int current = 0, total = 0;          // on the board, and counted in so far
        bool excluded() const { return (cfgTotal >= 1 && total >= cfgTotal) || (max >= 1 && current >= max); }
        // A group that has gone altogether is not brought back.
        bool underFloor() const { return min >= 1 && current >= 1 && current < min; }
    };

    struct Limits {  // what the counts say about the next draw
        std::array<bool, static_cast<size_t>(VElementGroup::COUNT)> excluded{};
        VElementGroup mustDrop = VElementGroup::NULL_;
        VElementName except = VElementName::NULL_;
    };

    class CreatorNormal {
    public:
        static constexpr int WEIGHT_SCALE_BASE = 10000;
        CreatorNormal() = default;  // without elements it gives one of three colours
        CreatorNormal(const VEraseMapData::CreatorData& data, int index, const VEraseMapExtraData* settings);

        VElementName RollName(const Limits& limits, CycleRuntime* cycle, bool& isCycle) const;
        VElementName RollNameInit(const Limits& limits) const { return roll(limits, true); }
        VElementName RollJelly(bool must) const;
        void ClearElementWeight(std::span<const VElementName> names);
        bool DropColor(int color) const;
        List<VElementName> GetElements() const;  // the elements with a weight
        bool Drops(VElementName name) const;     // by its weight; the cycle doesn't count
        bool IsCycleDrop(const CycleRuntime* cycle) const;

        CreatorType creatorType = CreatorType::Default;
        List<VElementName> elements;         // in the order of the file
        List<VElementName> allDropElements;  // also what the cycle brings
        bool hasJelly = false;

    private:
        struct Entry {
            VElementName name;
            VElementGroup group;
            int weight;
            bool init;  // may stand on the board from the start
        };
        VElementName roll(const Limits& limits, bool init) const;
        std::vector<Entry> entries_;
        std::array<int, 3> jellyProbability_{};  // percent, by level
        List<VElementName> cycleDropCfgList_;
        int cycleCfgCount_ = 0;  // passes; below 1 for ever
    };

    // Turns fresh drops into collection items.
    class CreatorCollection {
    public:
        CreatorCollection() = default;
        explicit CreatorCollection(const VEraseMapData::CollectionTarget& target);
        VElementName RollName() const;
        void AddDrops(int n) { droped += n; }
        bool needDrop() const { return isEnable && droped < total; }
        int min = 0, total = 0;  // on the board at once, and in all
        int droped = 0;
        bool isEnable = false;
        List<VElementName> elements;
    };

    VEraseElementCreator(const VEraseMapData& data, const VEraseMapExtraData* settings);

    VElementName InitElement(VCoordinate co, bool onlyNormal);
    VElementName DropElement(VEraseMap& board, VCoordinate position, bool inBonus, CreatorNormal*& creator,
                             bool& isCycle);
    VElementName RollJelly(VCoordinate co);  // over a new normal piece; NULL_ for none
    VElementName GiftBoxDrop();
    VElementName SimpleRoll(VCoordinate co);
    void CountDropElement(VElementName name, bool isCycle, bool sameGroup);  // sameGroup: it replaces one of its group
    void CountEraseElement(VElementName name, bool isCycle);

    void SetupAreaGenPositions(const VMapArea& area);
    bool IsGenPosition(VCoordinate co) const { return areaGenPositions.Has(co); }
    bool IsCollectionGenPosition(VCoordinate co) const { return collectionGenPositions.Contains(co); }
    bool IsFirstGenPosition(VCoordinate co) const;        // the highest one of its column
    bool IsPreplacedCoord(VCoordinate co, bool inBonus);  // its next drop is fixed in advance
    bool HaveCreator(const CreatorNormal& creator) const;
    List<const CreatorNormal*> ActiveCreators() const;
    List<VElementName> GetCreatorItemAllTypes(bool& hasSpecial) const;
    bool IsDropElement(VElementName name) const;
    bool HasJelly() const;
    const CreatorNormal& CreatorOf(VCoordinate position) const;  // of a generation position

    std::vector<CreatorNormal> creators;
    std::optional<CreatorNormal> magicBoxCreator;
    CreatorCollection collectionCreator;
    Dict<VCoordinate, int> genPositions, areaGenPositions;  // creator by position: of the file, and in force
    List<VCoordinate> collectionGenPositions;
    struct PrePlaced {
        VElementName name;
        std::string param;  // which kind a limited random piece is; others have none
    };
    std::vector<std::deque<PrePlaced>> prePlacedElements;  // by column: what its highest position releases first
    int jamBagCountLimit = -1;                             // how many more; -1 for any number
    std::vector<ElementDropCountInfo> dropCountConfigs;
    bool pausesCycles = false;  // one of few colours could match for ever

private:
    CycleRuntime* cycleAt(VCoordinate position) { return pausesCycles ? nullptr : cycleRuntimes_.Find(position).get(); }
    ElementDropCountInfo* countOf(VElementGroup group);
    Limits limits(bool init) const;
    CreatorNormal& creatorAt(int index, bool noSpecial);
    void ClearJamBagWeights();
    VElementName CheckJamBag(VElementName name);
    VElementName GetExceptElement(const VEraseMap& board, VCoordinate position) const;
    Dict<VCoordinate, CycleRuntime> cycleRuntimes_;
};
}  // namespace VMatch3
