// What the player has in the palace. Seasons and chapters open and end by the VPalaceLogic; what others ask about them
// is answered by the VPalaceHelper.
//
// What it hands out is for the length of a call: a load or the next win replaces it.
#pragma once
#include "game/palace/VBasePalaceTimeData.h"
#include "game/palace/VPalaceCollectionData.h"
#include "game/palace/VPalaceEnergyData.h"
#include "game/palace/VPalaceKeyData.h"
#include "game/palace/VPalaceNewPlayerData.h"
#include "game/palace/VPalacePackageData.h"
#include "game/palace/VPalaceProgressData.h"
#include "game/palace/VPalaceStarData.h"
#include "game/palace/VPalaceStoryData.h"
#include "game/palace/VPalaceTicketData.h"

class VPalaceData : public SaveRecord<VPalaceData, OfPlayer> {
public:
    using ChapterTime = Ptr<VPalaceChapterTimeData>;

    explicit VPalaceData(Ref<VUserData> userData = nullptr);
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& from);

    SAVED_AS("_energyData", VPalaceEnergyData, EnergyData) { _userData };
    SAVED_AS("_ticketData", VPalaceTicketData, TicketData) { _userData };
    SAVED_AS("_starData", VPalaceStarData, StarData) { _userData };
    SAVED_AS("_storyData", VPalaceStoryData, StoryData) { _userData };
    SAVED_AS("_collectionData", VPalaceCollectionData, CollectionData) { _userData };

    // In a save their keys stand among those of this record.
    NOT_SAVED(VPalaceKeyData, KeyData) { _userData };
    NOT_SAVED(VPalaceNewPlayerData, NewPlayerData) { _userData };
    NOT_SAVED(VPalacePackageData, PackageData) { _userData };
    NOT_SAVED(VPalaceProgressData, ProgressData) { _userData };

    // The unique ids of the chapters whose preview and start he was shown last.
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
    // Lists of chapters begin with the earliest one.
    List<ChapterTime> GetRunningPalaceChapters();
    List<ChapterTime> GetOpenedPalaceChapters();      // also those that are over, or only announced
    List<ChapterTime> GetNewRunningPalaceChapters();  // that he has not seen yet
    void SetOld(VPalaceChapterTimeData& chapter);

    void ChangePalaceTime(int palaceId, VPalaceTimeState state);
    VPalaceChapterTimeData& ChangePalaceChapter(int palaceId, int palaceChapterId, VPalaceTimeState state);
    void UpdatePalaceStateTime(VBasePalaceTimeData& record, const PalacePeriod& period);
    void NewOpenPalace(int uniqueId, bool clearPreviousData);
    void CorrectStart(int uniqueId);  // of the season that runs
    void NewOpenPalaceChapter(int palaceChapterId, int uniqueId);
    void OnExpired();
    const List<int>& ExpiredPalaces() const { return _expiredPalaces; }
    bool IsPalaceExpired(int palaceId) const { return _expiredPalaces.Contains(palaceId); }
    void RecordExpired(int palaceId, bool isExpired = true);

    // ---- what he has been shown: the unique id of that season or chapter ----
    void RecordTriggerPreview(int palaceId);
    bool IsRecordPreviewFlag(int palaceId) const;  // of its present season
    bool IsCurRecordPreviewFlag() const { return IsRecordPreviewFlag(_curPalaceTime.PalaceId()); }
    int GetPalacePreviewFlag(int palaceId) const;  // -1: none
    const Dict<int, int>& ShowMainPreviewFlagList() const { return _showMainPreviewFlagList; }

    int PalaceDebrisCount() const { return _palaceDebrisCount; }  // what the jigsaw's pieces cost
    void SetPalaceDebrisCount(int count);

    // ---- for testers ----
    std::string ToString() const;
    void ClearPalaceStory();
    void ForgetPreview(int palaceId);  // its present season is announced to him again

private:
    void NoteState(bool isOther);
    List<ChapterTime> Chapters(bool (*fits)(const VPalaceChapterTimeData&));

    SAVED(VPalaceTimeData, _curPalaceTime);
    SAVED(List<VPalaceChapterTimeData>, _curPalaceChapterTimes);
    SAVED(List<int>, _expiredPalaces);
    SAVED(Dict<int, int>, _showMainPreviewFlagList);
    SAVED(int, _palaceDebrisCount) = 0;
};
