// What the player's record remembers of a season of the palace, or of one of its chapters.
#pragma once
#include "game/palace/PalacePeriod.h"
#include "game/palace/VPalaceTimeState.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/playerdata/SavedByName.h"
#include "game/runtime/Clocks.h"

inline bool IsRunningState(VPalaceTimeState state) {
    return state == VPalaceTimeState::Running || state == VPalaceTimeState::LocalRunning;
}
inline bool IsPreNoticeState(VPalaceTimeState state) {
    return state == VPalaceTimeState::PreNotice || state == VPalaceTimeState::LocalPreNotice;
}
// The state without "Local", as it is called after the login.
VPalaceTimeState OnlineState(VPalaceTimeState state);

class VBasePalaceTimeData : public SaveRecord<VBasePalaceTimeData> {
public:
    virtual ~VBasePalaceTimeData() = default;

    virtual bool IsInit() const = 0;  // it holds a season or chapter
    bool IsLoginInitStable() const;   // the stable times are known, from a login
    VPalaceTimeState State() const { return _state; }
    bool IsRunning() const { return IsRunningState(_state); }
    bool IsPreNotice() const { return IsPreNoticeState(_state); }

    // The period on the stable clock, for the time before the next login.
    StableTime StableEndTime() const { return _stableEndTime; }
    StableTime StableStartTime() const { return _stableStartTime; }
    StableTime StablePreNoticeEndTime() const { return _stablePreNoticeEndTime; }
    StableTime StablePreNoticeStartTime() const { return _stablePreNoticeStartTime; }
    void UpdateStableOpenTime(StableTime startTime, StableTime endTime);
    void UpdateStablePreNoticeTime(StableTime startTime, StableTime endTime);

    // Each period opens and expires once. Its id is its start: 20240305.
    int UniqueId() const { return _uniqueId; }
    int CloseUniqueId() const { return _closeUniqueId; }
    virtual void NewOpen(int uniqueId) { _uniqueId = uniqueId; }
    bool IsCorrectExpired() const { return _uniqueId < 1 || _uniqueId == _closeUniqueId; }  // nothing left to close
    bool SetExpired();  // false when it was closed before
    virtual void Reset();

    virtual std::string ToDebugStrId() const = 0;
    std::string PrintLogStr(const std::string& logName, const PalacePeriod& period) const;

protected:
    void SetState(VPalaceTimeState state) { _state = state; }

private:
    SAVED(StableTime, _stableEndTime);
    SAVED(StableTime, _stableStartTime);
    SAVED(StableTime, _stablePreNoticeEndTime);
    SAVED(StableTime, _stablePreNoticeStartTime);
    SAVED(int, _uniqueId) = 0;
    SAVED(int, _closeUniqueId) = 0;
    SAVED_BY_NAME(VPalaceTimeState::NotYetCome, _state) = VPalaceTimeState::NotYetCome;
};

// Of the present season.
class VPalaceTimeData : public SaveRecord<VPalaceTimeData, VBasePalaceTimeData> {
public:
    int PalaceId() const { return _palaceId; }
    bool IsInit() const override { return _palaceId > 0; }
    bool UpdateData(int palaceId, VPalaceTimeState state);  // true when that is new
    void Reset() override;
    std::string ToDebugStrId() const override { return std::to_string(_palaceId); }

private:
    SAVED(int, _palaceId) = 0;
};

// Of a chapter that has been announced or has opened.
class VPalaceChapterTimeData : public SaveRecord<VPalaceChapterTimeData, VBasePalaceTimeData> {
public:
    int OpenPalaceId() const { return _openPalaceId; }
    int PalaceChapterId() const { return _palaceChapterId; }
    bool IsInit() const override { return _openPalaceId > 0 && _palaceChapterId > 0; }
    bool UpdateData(int palaceId, int palaceChapterId, VPalaceTimeState state);
    void NewOpen(int uniqueId) override;
    bool IsNew() const { return (_status & New) != 0; }  // open, and not seen yet
    void SetOld() { _status &= ~New; }
    void Reset() override;  // but for IsNew
    std::string ToDebugStrId() const override;

private:
    static constexpr int New = 1;
    SAVED(int, _openPalaceId) = 0;
    SAVED(int, _palaceChapterId) = 0;
    SAVED(int, _status) = 0;
};
