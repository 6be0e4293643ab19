// One run of the event that pays points for won levels: how far the player is, and which of its chests he has had. A
// closed run keeps all of it, so that the same one can open again.
#pragma once
#include "game/activities/VPeriodState.h"
#include "game/activities/chests/VChestRewardItem.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/playerdata/SavedByName.h"
#include "game/runtime/Clocks.h"

class VBeatLevelData : public SaveRecord<VBeatLevelData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    using State = VPeriodState;
    void FromJson(const Json& from);

    void Open(int id, int beatLevelId, bool isNew);
    void OpenLimitTime(int id, int beatLevelId, int duration);  // seconds; it ends by itself
    void Close();
    void DebugClose();
    void DebugTakePoint();  // takes back one point; the chest that he is then on the way to can be won again

    void PassLevel(int playCount);  // the winning try included
    void ResetLastAdd() { _lastAddNum = 0; }
    void MarkChestGranted(int chest, const List<VChestRewardItem>& items);

    // What the last win has brought, for those that show it.
    struct Win {
        int before = 0, added = 0;       // points
        List<VChestRewardItem> items{};  // of the chest that it reached
        bool isChestShown = false;       // at the end of its level
        bool HasChest() const { return !items.empty(); }
    };
    const Win& LastWin() const { return _lastWin; }
    bool IsChestToBeShown() const { return _lastWin.HasChest() && !_lastWin.isChestShown; }
    void MarkChestShown() { _lastWin.isChestShown = true; }

    int id() const { return _id; }                    // its period
    int beatLevelId() const { return _beatLevelId; }  // row of beat_level
    State state() const { return _state; }
    int passNum() const { return _passNum; }         // points
    int lastAddNum() const { return _lastAddNum; }   // points of the last win, until a display has shown them
    ServerTime endTime() const { return _endTime; }  // 0: it ends with its event
    bool isLimitTime() const { return _endTime > 0; }
    bool neverOpend() const { return _neverOpend; }
    bool IsChestGranted(int chest) const { return _gotRewardDic.Get(chest); }

    SAVED_AS("_poped", Tracked<bool>, poped) { _userData };  // its dialog has opened by itself
    // When a newcomer's run has paid. Nobody reads it yet.
    SAVED_AS("_lastRewardTime", Tracked<ServerTime>, lastRewardTime) { _userData };

private:
    void Begin(int id, int beatLevelId, ServerTime endTime);
    void ReadOldForm(const Json& from);

    SAVED(int, _id) = 0;
    SAVED(int, _beatLevelId) = 0;
    SAVED_BY_NAME(State::CLOSE, _state) = State::CLOSE;
    SAVED(int, _passNum) = 0;
    NOT_SAVED(int, _lastAddNum) = 0;
    SAVED(bool, _neverOpend) = true;
    SAVED(Dict<int, bool>, _gotRewardDic);  // by the chest's number, from 0
    SAVED(ServerTime, _endTime);
    NOT_SAVED(Win, _lastWin);
};
