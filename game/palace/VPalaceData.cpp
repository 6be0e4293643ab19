#include "game/palace/VPalaceData.h"

#include "engine/data/Codec.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceSchedule.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

using State = VPalaceTimeState;

VPalaceData::VPalaceData(Ref<VUserData> userData) : SaveRecord(userData) {}

static int normalNow() { return GameDate::Now().Stamp(); }

// ---- the chapters of the season ----
VPalaceData::ChapterTime VPalaceData::GetPalaceChapter(int palaceChapterId) {
    for (VPalaceChapterTimeData& chapter : _curPalaceChapterTimes)
        if (chapter.PalaceChapterId() == palaceChapterId) return &chapter;
    return nullptr;
}

VPalaceData::ChapterTime VPalaceData::GetPreNoticePalaceChapter() {
    for (VPalaceChapterTimeData& chapter : _curPalaceChapterTimes)
        if (chapter.IsPreNotice()) return &chapter;
    return nullptr;
}

List<VPalaceData::ChapterTime> VPalaceData::Chapters(bool (*fits)(const VPalaceChapterTimeData&)) {
    List<ChapterTime> chapters;
    for (VPalaceChapterTimeData& chapter : _curPalaceChapterTimes)
        if (fits(chapter)) chapters.push_back(&chapter);
    std::ranges::stable_sort(chapters, {}, [](ChapterTime chapter) {
        return PalaceSchedule::GetPalaceChapterStartTime(chapter->PalaceChapterId());
    });
    return chapters;
}

List<VPalaceData::ChapterTime> VPalaceData::GetRunningPalaceChapters() {
    return Chapters([](const VPalaceChapterTimeData& chapter) { return chapter.IsRunning(); });
}

List<VPalaceData::ChapterTime> VPalaceData::GetOpenedPalaceChapters() {
    return Chapters([](const VPalaceChapterTimeData& chapter) { return chapter.IsInit(); });
}

List<VPalaceData::ChapterTime> VPalaceData::GetNewRunningPalaceChapters() {
    return Chapters([](const VPalaceChapterTimeData& chapter) { return chapter.IsRunning() && chapter.IsNew(); });
}

void VPalaceData::SetOld(VPalaceChapterTimeData& chapter) {
    if (!chapter.IsNew()) return;
    chapter.SetOld();
    NotifyDataChange();
}

// ---- states and times ----

// Before the login states are worked out anew at each start, from the device's clock: that is nothing to save, and
// would meet the save of another phone.
void VPalaceData::NoteState(bool isOther) {
    if (isOther && VGameRuntime::HasLoggedIn) NotifyDataChange();
}

void VPalaceData::ChangePalaceTime(int palaceId, State state) {
    const State before = _curPalaceTime.State();
    const int idBefore = _curPalaceTime.PalaceId();
    if (state != before && !IsRunningState(state)) {
        const State ofChapters = state == State::Expired ? State::Expired : State::NotYetCome;
        for (VPalaceChapterTimeData& chapter : _curPalaceChapterTimes)
            ChangePalaceChapter(idBefore, chapter.PalaceChapterId(), ofChapters);
    }
    _curPalaceTime.UpdateData(palaceId, state);
    NoteState(palaceId != idBefore || OnlineState(state) != OnlineState(before));
}

VPalaceChapterTimeData& VPalaceData::ChangePalaceChapter(int palaceId, int palaceChapterId, State state) {
    ChapterTime chapter = GetPalaceChapter(palaceChapterId);
    const bool isNew = !chapter;
    if (isNew) chapter = &_curPalaceChapterTimes.emplace_back();
    const bool isOther =
        isNew || chapter->OpenPalaceId() != palaceId || OnlineState(chapter->State()) != OnlineState(state);
    chapter->UpdateData(palaceId, palaceChapterId, state);
    NoteState(isOther);
    return *chapter;
}

// Both clocks are set at each login, and then differ by a second or two from the last time: that is no other period.
static bool isSameTime(StableTime a, StableTime b) { return std::abs(a - b) < 60; }

void VPalaceData::UpdatePalaceStateTime(VBasePalaceTimeData& record, const PalacePeriod& period) {
    if (record.State() != State::PreNotice && record.State() != State::Running) return;
    const GameDate now = GameDate::Now();
    auto stable = [&](GameDate date) { return StableTime::Now() + static_cast<int>(date - now); };
    const StableTime notice = stable(period.notice), start = stable(period.start), end = stable(period.end);
    if (isSameTime(notice, record.StablePreNoticeStartTime()) && isSameTime(start, record.StableStartTime()) &&
        isSameTime(end, record.StableEndTime()))
        return;
    record.UpdateStableOpenTime(start, end);
    record.UpdateStablePreNoticeTime(notice, start);
    NotifyDataChange();
}

// ---- a season opens and ends ----
void VPalaceData::NewOpenPalace(int uniqueId, bool clearPreviousData) {
    if (!_curPalaceTime.IsLoginInitStable() || _curPalaceTime.State() != State::Running) return;
    _curPalaceTime.NewOpen(uniqueId);
    EnergyData.OnNewOpen();
    _curPalaceChapterTimes.clear();
    RecentChapterId = 0;
    IsEnterPalaceMain = false;
    ShowChapterPreviewFlag = 0;
    ShowChapterStartFlag = 0;
    _newPlayerEndTime = _newPlayerInitUniqueId = 0;
    _newPlayerEndStableTime = _newPlayerEndCoolingTime = 0;
    if (clearPreviousData) {
        _levelRecords.clear();
        StoryData.Reset();
    }
    _iapPackagePalaceChapterId = _iapPackageEndTime = 0;
    _iapPackagePopStamp = 0;
    _iapPackageEndStableTime = 0;
    NotifyDataChange();
}

void VPalaceData::NewOpenPalaceChapter(int palaceChapterId, int uniqueId) {
    ChapterTime chapter = GetPalaceChapter(palaceChapterId);
    if (!chapter || !chapter->IsLoginInitStable() || chapter->State() != State::Running ||
        _curPalaceTime.State() != State::Running)
        return;
    chapter->NewOpen(uniqueId);
    auto row = VTableManager::GetPalaceChapterByID(palaceChapterId);
    auto house = row ? VTableManager::GetHouseByID(row->HouseId) : nullptr;
    if (house && house->GetRoomByIndex(0) > 0)
        _userData->ownedHouses->tryUnlockRoom(house->GetRoomByIndex(0), true, true);
    NotifyDataChange();
}

void VPalaceData::OnExpired() {
    if (!_curPalaceTime.IsLoginInitStable() || !_curPalaceTime.SetExpired()) return;
    RecordExpired(_curPalaceTime.PalaceId());
    NotifyDataChange();
}

void VPalaceData::RecordExpired(int palaceId) {
    if (_expiredPalaces.Contains(palaceId)) return;
    _expiredPalaces.push_back(palaceId);
    NotifyDataChange();
}

// ---- what he has been shown ----
void VPalaceData::RecordTriggerPreview(int palaceId) {
    if (!_curPalaceTime.IsInit()) return;
    _showMainPreviewFlagList[palaceId] = PalaceSchedule::GetPalaceUniqueId(palaceId);
    NotifyDataChange();
}

bool VPalaceData::IsRecordPreviewFlag(int palaceId) const {
    return GetPalacePreviewFlag(palaceId) == PalaceSchedule::GetPalaceUniqueId(palaceId);
}

int VPalaceData::GetPalacePreviewFlag(int palaceId) const { return _showMainPreviewFlagList.Get(palaceId, -1); }

// ---- newcomers ----
bool VPalaceData::CheckInitNewPlayer() const {
    return (_newPlayerInitUniqueId > 0 && _newPlayerInitUniqueId == _curPalaceTime.UniqueId()) ||
           (_newPlayerEndTime != 0 && _newPlayerEndStableTime != 0);
}

void VPalaceData::TryCorrectInitNewPlayer() {
    const bool isOpen =
        _curPalaceTime.IsLoginInitStable() && _curPalaceTime.CloseUniqueId() < _curPalaceTime.UniqueId();
    const bool hasPeriod = _newPlayerEndTime != 0 && _newPlayerEndStableTime != 0;
    if (!isOpen || !hasPeriod || _newPlayerInitUniqueId == _curPalaceTime.UniqueId()) return;
    _newPlayerInitUniqueId = _curPalaceTime.UniqueId();
    NotifyDataChange();
}

bool VPalaceData::InitNewPlayerTime() {
    TryCorrectInitNewPlayer();
    if (_curPalaceTime.State() != State::Running || _newPlayerInitUniqueId == _curPalaceTime.UniqueId()) return false;
    if (auto palace = VTableManager::GetPalaceByID(_curPalaceTime.PalaceId())) {
        constexpr int eightHours = 8 * VTimeUtils::One_Hour_Second;
        const GameDate now = GameDate::Now();
        const GameDate last = now.AddSeconds(palace->PalaceNewplayerEventTimes * VTimeUtils::One_Hour_Second);
        const GameDate end = last.Date().AddDays(1).AddSeconds(-eightHours);
        const int checkNewSpan = static_cast<int>(end - now), endSpan = PalaceSchedule::CurrentPalaceEndCountdown();
        Log::Info("[PalaceLogic.NewOpenPalace] endSpan:{0} checkNewSpan:{1}", endSpan, checkNewSpan);
        const bool seasonIsLongEnough =
            endSpan / VTimeUtils::One_Day_Second >= checkNewSpan / VTimeUtils::One_Day_Second;
        _newPlayerEndTime = seasonIsLongEnough ? end.Stamp() : 0;
        _newPlayerEndStableTime = seasonIsLongEnough ? StableTime::Now() + checkNewSpan : StableTime();
        _newPlayerEndCoolingTime = 0;
    }
    _newPlayerInitUniqueId = _curPalaceTime.UniqueId();
    NotifyDataChange();
    return true;
}

void VPalaceData::SetNewPlayerEndCoolingTime() {
    if (_newPlayerEndCoolingTime > 0) return;
    const int hours = VGameRuntime::GameConfig()->PalaceNewplayerEventEndCd;
    _newPlayerEndCoolingTime = StableTime::Now() + hours * VTimeUtils::One_Hour_Second;
    NotifyDataChange();
}

int VPalaceData::GetNewPlayerEndCoolingCountDown() const {
    return std::max(_newPlayerEndCoolingTime - StableTime::Now(), 0);
}

int VPalaceData::CalcCountDown(int stamp, StableTime stableStamp) {
    const int left = VGameRuntime::HasLoggedIn ? stamp - normalNow() : stableStamp - StableTime::Now();
    return std::max(left, 0);
}

void VPalaceData::SetPalaceDebrisCount(int count) {
    _palaceDebrisCount = count;
    NotifyDataChange();
    Send<JigsawEvents::CheckJigsawButtonRedMark>();
}
