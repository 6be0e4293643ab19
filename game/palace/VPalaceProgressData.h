// How far the player has come in the chapters of the palace, and what their maps still have to show of it. One node
// stands for the main line, and one for each side line.
//
// What it hands out is for the length of a call: a load or the next win replaces it.
#pragma once
#include "game/palace/PalaceChapter.h"
#include "game/playerdata/PlayerRecord.h"

class VPalaceProgressData : public SaveRecord<VPalaceProgressData, OfPlayer> {
public:
    using PalaceChapter = Palace::PalaceChapter;
    using PalaceLevelNode = Palace::PalaceLevelNode;
    using EStatus = Palace::EStatus;
    using Node = Ptr<PalaceLevelNode>;

    explicit VPalaceProgressData(Ref<VUserData> userData = nullptr);
    void Reset();

    Node GetActivatedMainLevel(int palaceChapterId);  // where he is; begins the chapter
    Node TryGetActivatedMainLevel(int palaceChapterId);
    Node TryGetActivatedSubLevel(int palaceChapterId, int sectionIndex, int mainLevelIndex);
    Node TryGetChestNode(int palaceChapterId, int sectionIndex, int mainIndex);       // main -1: the section's
    Node TryGetChestNode(int palaceChapterId, const Palace::NodeIndexKey& index);     // by a main level: its section's
    Node TryGetLevelNode(int palaceChapterId, const Palace::NodeIndexKey& indexKey);  // that of its line, or the chest
    List<Node> GetAllSubLines(int palaceChapterId);
    List<int> ActivatedChapters() const;
    int QueryProgressByActivatedMainNode(int palaceChapterId);  // the level that he is on, from 1; 0: none

    void PassedPalaceLevel(const Palace::NodeKey& args);
    void PassedMainLevel(int palaceChapterId);
    void PassedSubLevel(int palaceChapterId, int sectionIndex, int mainLevelIndex);
    // Whether his keys suffice. They are spent only with execOpen.
    bool TryOpenSubLine(int palaceChapterId, int sectionIndex, int mainLevelIndex, bool execOpen);
    bool OpenChest(int palaceChapterId, int sectionIndex, int mainIndex);  // false when there is none to open

    // ---- what the map still has to show, and where it looks ----
    void EraseNewestFlags(int palaceChapterId, const Palace::NodeIndexKey& indexKey);
    bool EraseFlags(Node node, EStatus status);  // false when it lacks one of them
    void RemoveMainLevelHideTag(int palaceChapterId);
    bool GetMapLoactor(int palaceChapterId, Palace::NodeIndexKey& playingIndex);
    void SetMapLocator(int palaceChapterId, const Palace::NodeIndexKey& key);
    bool ChapterEndIsPopped(int palaceChapterId);
    void SetChapterEndPopped(int palaceChapterId, int value);

    // ---- VPalaceProgressDebug.cpp: for testers ----
    void SetLevelRecord(int palaceChapterId, int sectionIndex, int mainIndex, int subIndex, int chestIndex);
    void FakePalaceData();
    void ClearChapterRecord(int palaceChapterId);
    std::string LogLevelRecords() const;

private:
    Ptr<PalaceChapter> GetOrNewChapterDataById(int palaceChapterId, bool autoNew);
    void AddReachedChest(PalaceChapter& chapter, const Palace::NodeIndexKey& key);

    SAVED(List<PalaceChapter>, _levelRecords);
};
