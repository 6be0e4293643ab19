#include "game/activities/streak/VUserConstantWinData.h"

#include "game/activities/streak/VConstantWinHelper.h"
#include "game/playerdata/VUserData.h"

using Helper = VConstantWinHelper;

// ---- its period ----

void VUserConstantWinData::OpenConstantWin(int id, bool isNewPeriod, WinType type, bool isBeginner) {
    _id = id;
    _state = State::OPEN;
    _winType = type;
    _isBeginner = isBeginner;
    if (isNewPeriod) {
        _constantWinCount = _loseWinCount = 0;
        isNew = true;
        _neverOpend = _isNewUser = false;
        ForgetAnimations();
        playStayMaxConstantLevel = clearWin = false;
    }
    NotifyDataChange();
}

void VUserConstantWinData::CloseConstantWin() {
    _state = State::CLOSE;
    NotifyDataChange();
}

void VUserConstantWinData::BelongTo(int id) {
    _id = id;
    NotifyDataChange();
}

// ---- wins in a row ----

void VUserConstantWinData::SetConstantWinCount(int count) {
    _constantWinCount = count;
    ForgetLevelBegun();
    if (count > Helper::GetMaxConstantWincount()) playStayMaxConstantLevel = true;
    NotifyDataChange();
}

int VUserConstantWinData::Level() const { return Helper::GetConstantWinLevel(_constantWinCount); }

// Most lose all; the reducing ones fall back by a level, and will be shown again what they win back. Each of their
// levels gives one booster more, so the number that is left is also that of the first level to win back.
void VUserConstantWinData::ClearComboWin() {
    const int before = _constantWinCount, levelBefore = Level();
    const int rewardsBefore = Helper::GetConstantEntryItemCount(before);
    const bool isReduced = Helper::IsReducing(_winType) && rewardsBefore > 0;
    _loseWinCount = before;
    SetConstantWinCount(isReduced ? Helper::GetConstantWinEntries()[levelBefore]->ReduceLevel : 0);
    playStayMaxConstantLevel = false;
    clearWin = true;
    ForgetAnimations(isReduced ? Helper::GetConstantEntryItemCount(_constantWinCount) : 0);
    NotifyDataChange();
}

// ---- levels that have been shown ----

void VUserConstantWinData::SetAnimationsPlayed(int level) {
    if (!_animationsPlayed.Has(level) || _animationsPlayed[level]) return;
    _animationsPlayed[level] = true;
    NotifyDataChange();
}

void VUserConstantWinData::ForgetAnimations(int fromLevel) {
    _animationsPlayed.resize(LEVELS);
    for (int level = fromLevel; level < LEVELS; ++level) _animationsPlayed[level] = false;
}

// ---- a level that was begun ----

std::string VUserConstantWinData::BegunKey() const {
    return Format("constantWin{0}{1}", VUserData::Current()->GetUserId(), _id);
}
void VUserConstantWinData::MarkLevelBegun() const { Preferences.SetInt(BegunKey(), 1); }
void VUserConstantWinData::ForgetLevelBegun() const {
    Preferences.Delete(BegunKey());
    Preferences.Save();  // at once: or the next start would take a won level for one that was left
}
bool VUserConstantWinData::HasLevelBegun() const { return Preferences.GetInt(BegunKey()) > 0; }

// ---- its saved form ----

void VUserConstantWinData::FromJson(const Json& from) {
    SaveRecord::FromJson(from);
    _loseWinCount = 0;
    playStayMaxConstantLevel = clearWin = false;
}
