// The jigsaw of the palace: the pictures and pieces that he has laid, and the quests of the day, whose chests bring the
// debris that pieces cost. Days are those of the device. A quest without a row counts nothing and cannot be claimed.
#pragma once
#include "game/palace/jigsaw/PalaceQuestPackage.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VJigsawData : public SaveRecord<VJigsawData, OfPlayer> {
public:
    explicit VJigsawData(Ref<VUserData> userData = nullptr);

    struct Quest : SaveRecord<Quest> {
        Quest() = default;
        explicit Quest(int id) : _quest(id) {}
        SAVED(int, _quest) = 0;
        SAVED(int, _condition) = 0;  // how far he is
        SAVED(int, _status) = 0;     // bits: QuestStatus...
        bool RewardAvailable() const { return (_status & QuestStatusAvailable) != 0; }
        bool RewardDone() const { return (_status & QuestStatusDone) != 0; }
        bool RewardAvailableAndPromptable() const {
            return (_status & QuestStatusAvailablePrompted) == QuestStatusAvailable;
        }
    };
    static constexpr int QuestStatusAvailable = 2, QuestStatusDone = 4;
    static constexpr int QuestStatusAvailablePrompted = 10;  // available, and he was told so

    // ---- the period ----
    void Open(int uniqueId, int eventId, int jigsawId, bool isNew);
    void Close() { _isOpen = false; }
    bool IsOpen() const { return _isOpen; }
    int ID() const { return _id; }  // 20240309, its first day
    int EventId() const { return _eventId; }
    int JigsawId() const { return _jigsawId; }
    SAVED_AS("_poped", Tracked<bool>, Poped) { _userData };                // its start was announced
    SAVED_AS("_isShowEnd", Tracked<bool>, IsShowEnd) { _userData, true };  // its end was announced, or there is none

    // ---- pictures and their pieces, both from 0 ----
    int CurPuzzleIndex() const;  // -1: none is left
    bool IsPuzzleClaimed(int puzzleIndex) const { return _puzzleList.Contains(puzzleIndex); }
    bool IsPuzzleDebrisClaimed(int index) const;  // of the current picture
    bool CanActivePuzzleDebris() const;           // he can pay for one
    void AddPuzzleDebris(int index);              // its price was paid
    int CurrentPuzzleIdFinishDebris(int puzzleIndex) const;

    // ---- quests, for each jigsaw ----
    List<Quest> Quests(int jigsawId) const;
    Ptr<const Quest> QuestOf(int jigsawId, int questId) const;  // none: its day is over
    bool NeedRefreshQuest(int jigsawId) const;
    bool TryRefreshQuest(int jigsawId);  // true on another day: what the last one left is paid then
    void ResetQuest(int jigsawId, LocalDate date);
    void AddQuestProgress(int jigsawId, const Jigsaw::QuestCounter& counter);
    bool SetQuestDone(int jigsawId, int questId);  // whether its reward was due
    bool RewardIsAvailable(int jigsawId) const;
    std::optional<Quest> RewardIsAvailableAndPromptable(int jigsawId) const;  // the first
    void SetRewardPrompted(int jigsawId);
    void EraseAvailable(int jigsawId);  // he has seen them

    // ---- for testers ----
    std::string LogQuest(int jigsawId) const;
    void ClearQuestDebug(int jigsawId);  // the next look draws anew
    void AddQuestDebug(int jigsawId, int questId, int initCondition);
    void ModifyQuestDebug(int jigsawId, int questId, int condition);
    void SetQuestRefreshCounter(int jigsawId, int counter);

private:
    struct JigsawQuest : SaveRecord<JigsawQuest> {
        JigsawQuest();
        LocalDate Day() const;
        SAVED(int, _jigsawPuzzleId) = 0;       // always 0: only the testers' text tells it
        SAVED(PhoneTime, _questRefreshStamp);  // the midnight that began the day of the last draw
        SAVED(int, _questRefreshTimes) = 0;
        SAVED(Dict<int, Quest>, _quests);
        SAVED(List<std::string>, _earlierDays);  // days that a turned clock may bring again
    };
    const JigsawQuest& QuestsOf(int jigsawId) const;
    bool IsPictureDone() const;
    bool HasPiece(int puzzleIndex, int index) const;
    void SetQuestCond(Quest& quest, int condition, Row<VTablePalaceQuest::Entry> row);
    void PayReachedQuests(int jigsawId);

    SAVED(int, _id) = 0;
    SAVED(int, _eventId) = 0;
    SAVED(int, _jigsawId) = 0;
    SAVED(int, _curPuzzleIndex) = 0;  // -1: there was none
    SAVED(std::string, _puzzleType);  // of the pictures in the two lists below
    SAVED(List<int>, _puzzleList);
    SAVED(Dict<int, List<int>>, _puzzleDebris);  // the pieces that lie, by picture
    SAVED(Dict<int, JigsawQuest>, _jigsawQuests);
    NOT_SAVED(bool, _isOpen) = false;  // until the VJigsawLogic has looked
};
