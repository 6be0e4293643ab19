// The palace's win streak. A new period begins at its highest level, and a lost level takes all of it.
#pragma once
#include "game/activities/VBaseEventData.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableConstantWin.h"

class VConstantWinPalaceData : public SaveRecord<VConstantWinPalaceData, VBaseEventData> {
public:
    using SaveRecord::SaveRecord;
    using Entry = Row<VTableConstantWin::Entry>;
    void NewOpen(const EventDataArgs& args) override;

    int ConstantWinCount() const { return _constantWinCount; }
    void SetConstantWinCount(int count);
    void ClearComboWin() { SetConstantWinCount(0); }
    int LastWinCount() const { return _lastWinCount; }  // that he has seen
    void MarkAnimationPlayed();
    const std::string& WinType() const { return _winType; }
    SAVED_AS("_isNew", Tracked<bool>, IsNew) { _userData };  // until it has been explained

    // A level that was begun, and not ended, is lost.
    void SaveLastFailed() const { Preferences.SetInt(BegunKey(), 1); }
    void ForgetLastFailed() const;  // it was won or lost, or did not begin after all
    bool GetLastFailed() const { return Preferences.GetInt(BegunKey()) > 0; }

    List<Entry> GetConstantWinEntries() const;
    Entry GetConstantWinEntry() const;  // for the next board
    int GetMaxConstantWinCount() const;
    int GetConstantWinLevel() const { return GetConstantWinLevel(_constantWinCount); }
    int GetConstantWinLevel(int wins) const;
    bool IsCurrent(Entry row, int wins) const;  // the highest one for all wins from its own on

private:
    std::string BegunKey() const;

    SAVED(std::string, _winType);
    SAVED(int, _constantWinCount) = 0;
    SAVED(int, _lastWinCount) = 0;
};
