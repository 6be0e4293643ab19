// What the player has in the palace. NOT THERE YET: it keeps what the save holds, and counts in memory only.
#pragma once
#include "game/palace/NodeKey.h"
#include "game/palace/VPalaceTimeState.h"
#include "game/playerdata/PlayerRecord.h"

class VPalaceEnergyData {
public:
    int energyNum = 0;
    Signal<> PalaceEnergyChange;
    void IncreaseEnergy(int delta) {
        energyNum += delta;
        PalaceEnergyChange();
    }
};
class VPalaceTicketData {
public:
    int TicketNum = 0;
    Signal<> PalaceTicketChange;
    void IncreaseTicket(int delta) {
        TicketNum += delta;
        PalaceTicketChange();
    }
    void DecreaseTicket(int delta) { IncreaseTicket(-delta); }
};
class VPalaceStarData {
public:
    int StarNum = 0;
    bool Obtained = false;  // ever
    Signal<> PalaceStarChange;
    void IncreaseStar(int delta) {
        StarNum += delta;
        PalaceStarChange();
    }
    void DecreaseStar(int delta) { IncreaseStar(-delta); }
};
class VPalaceCollectionData {
public:
    Dict<int, List<int>> CollectionIds;  // by chapter
    void AddCollectionItemId(int itemId, const std::string& /*slot*/) { CollectionIds[0].push_back(itemId); }
};
class VBasePalaceTimeData {
public:
    VPalaceTimeState state{};
    int Id = 0;  // of its row
    VPalaceTimeState State() const { return state; }
};

class PalaceM3LevelData {
public:
    int PlayCount = 0, FailedCount = 0;
    bool isPassed = false;
    void PlayLevel() { ++PlayCount; }
    void FailedLevel() { ++FailedCount; }
};

class VPalaceData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    VPalaceEnergyData EnergyData;
    VPalaceTicketData TicketData;
    VPalaceStarData StarData;
    VPalaceCollectionData CollectionData;
    int keyNumber = 0, PalaceDebrisCount = 0;
    void IncreaseKeyNumber(int count) { keyNumber += count; }
    int RoomRemainKeyNum = 0;
    List<int> KeyBindFurnitures;  // the groups that hold them
    int KeyNum() const { return keyNumber; }
    void RefreshRoomRemainKeyNum(int collected) { RoomRemainKeyNum = std::max(0, RoomRemainKeyNum - collected); }
    bool RemoveFurnitureByID(int groupId) { return KeyBindFurnitures.Remove(groupId); }
    int LastEnterNotPalaceRoomId = 0;
    Dict<int, VBasePalaceTimeData> chapters;
    Ptr<const VBasePalaceTimeData> GetPalaceChapter(int chapterId) const { return chapters.Find(chapterId); }
    List<Ptr<const VBasePalaceTimeData>> GetRunningPalaceChapters() const {  // the earliest first
        List<Ptr<const VBasePalaceTimeData>> running;
        for (auto& [id, chapter] : chapters)
            if (chapter.State() == VPalaceTimeState::Running) running.push_back(&chapter);
        return running;
    }
    Ptr<const VBasePalaceTimeData> GetPreNoticePalaceChapter() const {  // the first one
        for (auto& [id, chapter] : chapters)
            if (chapter.State() == VPalaceTimeState::PreNotice || chapter.State() == VPalaceTimeState::LocalPreNotice)
                return &chapter;
        return nullptr;
    }
    Dict<Palace::NodeIndexKey, PalaceM3LevelData> levels;
    Ptr<PalaceM3LevelData> TryGetLevelNode(int /*chapterId*/, const Palace::NodeIndexKey& key) {
        return levels.Find(key);
    }
    void SetMapLocator(int /*chapterId*/, const Palace::NodeIndexKey&) {}
    void PassedPalaceLevel(const Palace::NodeKey& node) { levels[node.indexKey].isPassed = true; }
    int RecentChapterId() const { return -1; }
    int QueryProgressByActivatedMainNode(int /*chapterId*/) const { return 0; }
};
