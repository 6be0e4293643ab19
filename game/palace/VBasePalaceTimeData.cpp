#include "game/palace/VBasePalaceTimeData.h"

#include "game/runtime/Clocks.h"

VPalaceTimeState OnlineState(VPalaceTimeState state) {
    if (IsRunningState(state)) return VPalaceTimeState::Running;
    if (IsPreNoticeState(state)) return VPalaceTimeState::PreNotice;
    return state;
}

// ---- what seasons and chapters share ----
bool VBasePalaceTimeData::IsLoginInitStable() const {
    return _stableEndTime > 0 && _stableStartTime > 0 && _stablePreNoticeEndTime > 0 && _stablePreNoticeStartTime > 0;
}

void VBasePalaceTimeData::UpdateStableOpenTime(StableTime startTime, StableTime endTime) {
    _stableStartTime = startTime;
    _stableEndTime = endTime;
}

void VBasePalaceTimeData::UpdateStablePreNoticeTime(StableTime startTime, StableTime endTime) {
    _stablePreNoticeStartTime = startTime;
    _stablePreNoticeEndTime = endTime;
}

bool VBasePalaceTimeData::SetExpired() { return std::exchange(_closeUniqueId, _uniqueId) != _uniqueId; }

void VBasePalaceTimeData::Reset() {
    UpdateStableOpenTime(0, 0);
    UpdateStablePreNoticeTime(0, 0);
    _uniqueId = _closeUniqueId = 0;
    _state = VPalaceTimeState::NotYetCome;
}

static std::string StableText(StableTime stableTime) {
    if (stableTime <= 0) return std::to_string(stableTime.Number());
    return LocalDate::Of(stableTime).Text("yyyy-MM-dd HH:mm:ss");
}

std::string VBasePalaceTimeData::PrintLogStr(const std::string& logName, const PalacePeriod& period) const {
    auto line = [](const char* name, GameDate from, GameDate to, StableTime stableFrom, StableTime stableTo) {
        return Format("     {0}: {1} -> {2} stable: {3}->{4}", name, from.Text("yyyy-MM-dd HH:mm:ss"),
                      to.Text("yyyy-MM-dd HH:mm:ss"), StableText(stableFrom), StableText(stableTo));
    };
    return Format("{0} <{1}> <{2}> uId<{3}> cuId<{4}>\n", logName, ToDebugStrId(), NameOf(_state), _uniqueId,
                  _closeUniqueId) +
           line("end", period.start, period.end, _stableStartTime, _stableEndTime) + "\n" +
           line("pre", period.notice, period.start, _stablePreNoticeStartTime, _stablePreNoticeEndTime);
}

// ---- of a season ----
bool VPalaceTimeData::UpdateData(int palaceId, VPalaceTimeState state) {
    const bool isNew = _palaceId != palaceId || State() != state;
    _palaceId = palaceId;
    SetState(state);
    return isNew;
}

void VPalaceTimeData::Reset() {
    VBasePalaceTimeData::Reset();
    _palaceId = 0;
}

// ---- of a chapter ----
bool VPalaceChapterTimeData::UpdateData(int palaceId, int palaceChapterId, VPalaceTimeState state) {
    const bool isNew = _openPalaceId != palaceId || _palaceChapterId != palaceChapterId || State() != state;
    _openPalaceId = palaceId;
    _palaceChapterId = palaceChapterId;
    SetState(state);
    return isNew;
}

void VPalaceChapterTimeData::NewOpen(int uniqueId) {
    VBasePalaceTimeData::NewOpen(uniqueId);
    _status |= New;
}

void VPalaceChapterTimeData::Reset() {
    VBasePalaceTimeData::Reset();
    _openPalaceId = _palaceChapterId = 0;
}

std::string VPalaceChapterTimeData::ToDebugStrId() const { return Format("{0}-{1}", _openPalaceId, _palaceChapterId); }
