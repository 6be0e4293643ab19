// A place on the map of a chapter that the player has come to: the level that is next on the main line or on a side
// line, or a chest.
#pragma once
#include "game/palace/NodeKey.h"
#include "game/palace/PalaceM3LevelData.h"

class VPalaceProgressData;

namespace Palace {
NAMED_ENUM(EStatus, None = 0, IsNewChapter = 1,
           HidedMain = 4,           // the next section: it comes out when the chest before it is open
           IsVisibleSub = 8,        // a side line that can be seen, but needs keys
           SubOpened = 24,          // it is open; it can be seen as well
           TheNewestNode = 32,      // the map has not shown the change yet
           PlaySubUnlockAnim = 64,  // the map has not shown yet that the side line is open
           RewardAvailable = 1024,  // a chest that he has reached
           RewardDone = 2048)       // a chest that he has opened
FLAGS(EStatus)

class PalaceLevelNode : public SaveRecord<PalaceLevelNode> {
public:
    PalaceLevelNode() = default;
    explicit PalaceLevelNode(const NodeIndexKey& key, EStatus status = EStatus::None);
    static PalaceLevelNode FromNodeIndexKey(const NodeIndexKey& key) { return PalaceLevelNode(key); }
    SAVED_AS("_levelData", PalaceM3LevelData, LevelData);  // of the level that is next

    NodeIndexKey ToNodeIndexKey() const { return {_sectionIndex, _mainLevelIndex, _subLevelIndex, _chestIndex}; }

    int sectionIndex() const { return _sectionIndex; }
    int mainLevelIndex() const { return _mainLevelIndex; }
    int subLevelIndex() const { return _subLevelIndex; }
    int chestIndex() const { return _chestIndex; }
    EStatus statusFlags() const { return static_cast<EStatus>(_statusFlags); }
    bool Has(EStatus all) const { return (statusFlags() & all) == all; }

    bool IsMain() const { return _subLevelIndex < 1; }  // chests as well
    bool IsSub() const { return _subLevelIndex > 0; }
    bool IsChest() const { return _chestIndex > 0; }
    bool IsNewest() const { return Has(EStatus::TheNewestNode); }
    bool IsHidedMainNode() const { return IsMain() && Has(EStatus::HidedMain); }
    bool IsVisibleSubNode() const { return IsSub() && Has(EStatus::IsVisibleSub); }
    bool IsOpenSubNode() const { return IsSub() && Has(EStatus::SubOpened); }
    bool ChestRewardAvailable() const { return IsChest() && Has(EStatus::RewardAvailable); }
    bool ChestIsRewardDone() const { return ChestRewardAvailable() && Has(EStatus::RewardDone); }
    std::string ToString() const;

private:
    friend class ::VPalaceProgressData;
    void Add(EStatus flags) { _statusFlags |= static_cast<int>(flags); }
    void Remove(EStatus flags) { _statusFlags &= ~static_cast<int>(flags); }
    void MoveTo(int section, int mainLevel);

    SAVED(int, _statusFlags) = 0;
    SAVED(int, _sectionIndex) = 0;
    SAVED(int, _mainLevelIndex) = 0;
    SAVED(int, _subLevelIndex) = 0;
    SAVED(int, _chestIndex) = 0;
};
}  // namespace Palace
