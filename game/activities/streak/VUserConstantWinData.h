// The win streak: how many levels the player has won in a row while one of its periods runs. Closing keeps all of it,
// so that the same period can open again.
#pragma once
#include "game/activities/VPeriodState.h"
#include "game/activities/streak/VConstantWinType.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/playerdata/SavedByName.h"
#include "game/runtime/Clocks.h"

class VUserConstantWinData : public SaveRecord<VUserConstantWinData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    using State = VPeriodState;
    using WinType = VConstantWinType;
    void FromJson(const Json& from);

    // ---- its period ----
    void OpenConstantWin(int id, bool isNewPeriod, WinType type, bool isBeginner);
    void CloseConstantWin();
    void BelongTo(int id);  // another period takes it over as it is
    int id() const { return _id; }
    State state() const { return _state; }
    bool IsOpen() const { return _state == State::OPEN; }
    WinType winType() const { return _winType; }
    bool isBeginner() const { return _isBeginner; }  // it came with the events of new players
    bool neverOpend() const { return _neverOpend; }
    SAVED_AS("_isNew", Tracked<bool>, isNew) { _userData };  // until it has been explained

    // ---- wins in a row ----
    void SetConstantWinCount(int count);
    void ClearComboWin();  // a level was lost
    int constantWinCount() const { return _constantWinCount; }
    int Level() const;                                  // reached by these wins; -1: none
    int loseWinCount() const { return _loseWinCount; }  // the wins before the last loss
    NOT_SAVED(bool, playStayMaxConstantLevel) = false;  // a win beyond the highest level has not been shown yet
    NOT_SAVED(bool, clearWin) = false;                  // a loss has not been shown yet

    // ---- levels of the streak that have been shown to him ----
    void SetAnimationsPlayed(int level);
    bool IsAnimationPlayed(int level) const { return _animationsPlayed.Has(level) && _animationsPlayed[level]; }

    // ---- a level that was begun, and not ended, is lost: also when the app was left in it ----
    void MarkLevelBegun() const;
    void ForgetLevelBegun() const;  // it was won, or did not begin after all
    bool HasLevelBegun() const;

    // ---- saves from before the events of new players ----
    StableTime openTimeForNewUser() const { return _openTimeForNewUser; }
    bool isForNewUser() const { return _isForNewUser; }

private:
    static constexpr int LEVELS = 10;
    std::string BegunKey() const;
    void ForgetAnimations(int fromLevel = 0);

    SAVED(int, _id) = 0;
    SAVED_BY_NAME(State::CLOSE, _state) = State::CLOSE;
    SAVED_BY_NAME(WinType::INVALID, _winType) = WinType::INVALID;
    SAVED(bool, _neverOpend) = true;
    SAVED(bool, _isNewUser) = false;
    SAVED(StableTime, _openTimeForNewUser);
    SAVED(bool, _isForNewUser) = false;
    SAVED(bool, _isBeginner) = false;
    SAVED(List<bool>, _animationsPlayed);
    SAVED(int, _constantWinCount) = 0;
    NOT_SAVED(int, _loseWinCount) = 0;
};
