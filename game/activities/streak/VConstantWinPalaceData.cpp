#include "game/activities/streak/VConstantWinPalaceData.h"

#include "game/activities/streak/VConstantWinHelper.h"
#include "game/playerdata/VUserData.h"

void VConstantWinPalaceData::NewOpen(const EventDataArgs& args) {
    VBaseEventData::NewOpen(args);
    auto event = VTableManager::GetEventByID(args.EventId);
    _winType = event ? event->EventParam[1] : "";
    _constantWinCount = _lastWinCount = GetMaxConstantWinCount();
    IsNew = true;
}

void VConstantWinPalaceData::SetConstantWinCount(int count) {
    _lastWinCount = std::exchange(_constantWinCount, count);
    ForgetLastFailed();
    NotifyDataChange();
}

void VConstantWinPalaceData::MarkAnimationPlayed() {
    _lastWinCount = _constantWinCount;
    NotifyDataChange();
}

void VConstantWinPalaceData::ForgetLastFailed() const {
    Preferences.Delete(BegunKey());
    Preferences.Save();  // at once: or the next start would take a won level for one that was left
}

// The map's streak has another key: both may have begun on the same day.
std::string VConstantWinPalaceData::BegunKey() const {
    return Format("constantWinPalace{0}_{1}", VUserData::Current()->GetUserId(), UniqueId());
}

List<VConstantWinPalaceData::Entry> VConstantWinPalaceData::GetConstantWinEntries() const {
    return VConstantWinHelper::GetConstantWinEntries(_winType);
}

VConstantWinPalaceData::Entry VConstantWinPalaceData::GetConstantWinEntry() const {
    const int level = GetConstantWinLevel();
    return level < 0 ? nullptr : GetConstantWinEntries()[level];
}

int VConstantWinPalaceData::GetMaxConstantWinCount() const {
    return VConstantWinHelper::MostWins(GetConstantWinEntries());
}

int VConstantWinPalaceData::GetConstantWinLevel(int wins) const {
    return VConstantWinHelper::LevelOf(GetConstantWinEntries(), wins);
}

bool VConstantWinPalaceData::IsCurrent(Entry row, int wins) const {
    const int most = GetMaxConstantWinCount();
    return row->ConstantWinLevel == most ? wins >= most : wins == row->ConstantWinLevel;
}
