// What the player has in the palace. Seasons and chapters open and end by the VPalaceLogic; what others ask about them
// is answered by the VPalaceHelper.
//
// What it hands out is for the length of a call: a load or the next win replaces it.
#pragma once
#include "game/palace/PalaceChapter.h"
#include "game/palace/VBasePalaceTimeData.h"
#include "game/palace/VPalaceCollectionData.h"
#include "game/palace/VPalaceEnergyData.h"
#include "game/palace/VPalaceStarData.h"
#include "game/palace/VPalaceStoryData.h"
#include "game/palace/VPalaceTicketData.h"
#include "game/runtime/Clocks.h"

class VPalaceData : public SaveRecord<VPalaceData, OfPlayer> {
public:
    using PalaceChapter = Palace::PalaceChapter;
    using PalaceLevelNode = Palace::PalaceLevelNode;
    using EStatus = Palace::EStatus;
    using Node = Ptr<PalaceLevelNode>;
    using ChapterTime = Ptr<VPalaceChapterTimeData>;

    explicit VPalaceData(Ref<VUserData> userData = nullptr);
    std::string ToString() const;

    SAVED_AS("_energyData", VPalaceEnergyData, EnergyData) { _userData };
    SAVED_AS("_ticketData", VPalaceTicketData, TicketData) { _userData };
    SAVED_AS("_starData", VPalaceStarData, StarData) { _userData };
    SAVED_AS("_storyData", VPalaceStoryData, StoryData) { _userData };
    SAVED_AS("_collectionData", VPalaceCollectionData, CollectionData) { _userData };
    SAVED_AS("_showChapterPreviewFlag", Tracked<int>, ShowChapterPreviewFlag) { _userData };
    SAVED_AS("_showChapterStartFlag", Tracked<int>, ShowChapterStartFlag) { _userData };
    SAVED_AS("_isEnterPalaceMain", Tracked<bool>, IsEnterPalaceMain) { _userData };  // he has been on the map
    SAVED_AS("_recentChapterId", Tracked<int>, RecentChapterId) { _userData };
    SAVED_AS("_lastEnterNotPalaceRoomId", Tracked<int>, LastEnterNotPalaceRoomId) { _userData };  // the way back

    // ---- the season and its chapters ----
    VPalaceTimeData& CurPalaceTime() { return _curPalaceTime; }
    const VPalaceTimeData& CurPalaceTime() const { return _curPalaceTime; }
    ChapterTime GetPalaceChapter(int palaceChapterId);  // none before it was announced
    ChapterTime GetPreNoticePalaceChapter();            // the first one
    List<ChapterTime> GetRunningPalaceChapters();       // these three: the earliest first
    List<ChapterTime> GetOpenedPalaceChapters();        // also those that are over, or only announced
    List<ChapterTime> GetNewRunningPalaceChapters();    // that he has not seen yet
    void SetOld(VPalaceChapterTimeData& chapter);

    void ChangePalaceTime(int palaceId, VPalaceTimeState state);
    VPalaceChapterTimeData& ChangePalaceChapter(int palaceId, int palaceChapterId, VPalaceTimeState state);
    void UpdatePalaceStateTime(VBasePalaceTimeData& record, const PalacePeriod& period);
    void NewOpenPalace(int uniqueId, bool clearPreviousData);
    void NewOpenPalaceChapter(int palaceChapterId, int uniqueId);
    void OnExpired();
    const List<int>& ExpiredPalaces() const { return _expiredPalaces; }
    bool IsPalaceExpired(int palaceId) const { return _expiredPalaces.Contains(palaceId); }
    void RecordExpired(int palaceId);

    // ---- what he has been shown: the unique id of that season or chapter ----
    void RecordTriggerPreview(int palaceId);
    bool IsRecordPreviewFlag(int palaceId) const;  // of its present season
    bool IsCurRecordPreviewFlag() const { return IsRecordPreviewFlag(_curPalaceTime.PalaceId()); }
    int GetPalacePreviewFlag(int palaceId) const;  // -1: none
    const Dict<int, int>& ShowMainPreviewFlagList() const { return _showMainPreviewFlagList; }

    // ---- the days after his first visit, when the season has offers for newcomers ----
    bool CheckInitNewPlayer() const;
    void TryCorrectInitNewPlayer();
    bool InitNewPlayerTime();  // once a season
    int NewPlayerEndTime() const { return _newPlayerEndTime; }
    StableTime NewPlayerEndStableTime() const { return _newPlayerEndStableTime; }
    StableTime NewPlayerEndCoolingTime() const { return _newPlayerEndCoolingTime; }
    int NewPlayerInitUniqueId() const { return _newPlayerInitUniqueId; }
    int GetNewPlayerEndCountDown() const { return CalcCountDown(_newPlayerEndTime, _newPlayerEndStableTime); }
    void SetNewPlayerEndCoolingTime();
    int GetNewPlayerEndCoolingCountDown() const;
    static int CalcCountDown(int stamp, StableTime stableStamp);  // on the clock that is known now

    // ---- VPalaceDataLevels.cpp: how far he has come. One node stands for the main line, and one for each side line
    // ----
    Ptr<PalaceChapter> GetOrNewChapterDataById(int palaceChapterId, bool autoNew);
    Node GetActivatedMainLevel(int palaceChapterId);  // where he is; begins the chapter
    Node TryGetActivatedMainLevel(int palaceChapterId);
    Node TryGetActivatedSubLevel(int palaceChapterId, int sectionIndex, int mainLevelIndex);
    Node TryGetChestNode(int palaceChapterId, int sectionIndex, int mainIndex);  // main -1: the section's
    Node TryGetChestNode(int palaceChapterId, const Palace::NodeIndexKey& index);
    Node TryGetLevelNode(int palaceChapterId, const Palace::NodeIndexKey& indexKey);  // that of its line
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

    // ---- VPalaceDataKeys.cpp: keys for side lines. Some lie on the furniture of his newest room ----
    int KeyNum() const { return _keyNum; }
    void IncreaseKeyNumber(int count);
    bool DecreaseKey(int count);
    int RoomTotalKeyNum() const { return _roomTotalKeyNum; }
    int RoomRemainKeyNum() const { return _roomRemainKeyNum; }
    int RoomKeyRefreshRemainingTime() const;  // seconds; below 1: new ones may lie there
    void RefreshRoomTotalKeyNum(int count);
    void RefreshRoomRemainKeyNum(int delta);  // he has taken so many
    void SetRoomKeyRefreshCD();
    const List<int>& KeyBindFurnitures() const { return _keyBindFurnitures; }  // the groups that hold them
    bool AddFurnitureByID(int groupId);
    bool RemoveFurnitureByID(int groupId);
    bool ClearBindFurnitures();

    // ---- the pack of a chapter ----
    int IapPackagePalaceChapterId() const { return _iapPackagePalaceChapterId; }
    void ActivateNewChapterPackage(int chapterId, int endTime, int remain);
    bool GetChapterPackageActiveCountDown(int& cd) const;
    bool TryPopChapterIapPackageDialog();  // once a day
    bool IsSoldOut(int chestId) const { return _soldOutChestId.Contains(chestId); }
    bool SoldOutChest(int chestId);
    std::string LogPackage() const;

    // ---- VPalaceDataDebug.cpp: for testers ----
    void SetLevelRecord(int palaceChapterId, int sectionIndex, int mainIndex, int subIndex, int chestIndex);
    void FakePalaceData();
    void ClearChapterRecord(int palaceChapterId);
    std::string LogLevelRecords() const;
    void ClearPalaceStory();
    void ActivateNewChapterPackageDebug(int chapterId);
    void ResetChapterIapPackage();
    void ClearSoldOutChestId();

    int PalaceDebrisCount() const { return _palaceDebrisCount; }  // pieces for the jigsaw
    void SetPalaceDebrisCount(int count);

private:
    void NoteState(bool isOther);
    List<ChapterTime> Chapters(bool (*fits)(const VPalaceChapterTimeData&));
    void AddReachedChest(PalaceChapter& chapter, const Palace::NodeIndexKey& key);

    SAVED(VPalaceTimeData, _curPalaceTime);
    SAVED(List<VPalaceChapterTimeData>, _curPalaceChapterTimes);
    SAVED(List<int>, _expiredPalaces);
    SAVED(Dict<int, int>, _showMainPreviewFlagList);
    SAVED(int, _keyNum) = 0;
    SAVED(StableTime, _roomKeyRefreshTimeStamp);
    SAVED(List<int>, _keyBindFurnitures);
    SAVED(int, _roomTotalKeyNum) = 0;
    SAVED(int, _roomRemainKeyNum) = 0;
    SAVED(int, _newPlayerEndTime) = 0;  // on the game's clock, and on the stable one
    SAVED(StableTime, _newPlayerEndStableTime);
    SAVED(StableTime, _newPlayerEndCoolingTime);
    SAVED(int, _newPlayerInitUniqueId) = 0;
    SAVED(int, _palaceDebrisCount) = 0;
    SAVED(int, _iapPackageEndTime) = 0;
    SAVED(StableTime, _iapPackageEndStableTime);
    SAVED(int, _iapPackagePalaceChapterId) = 0;
    SAVED(PhoneTime, _iapPackagePopStamp);
    SAVED(List<int>, _soldOutChestId);
    SAVED(List<PalaceChapter>, _levelRecords);
};
