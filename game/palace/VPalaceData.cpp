#include "game/palace/VPalaceData.h"

#include "engine/data/Codec.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceSchedule.h"
#include "game/palace/VPalaceStoryHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"

using State = VPalaceTimeState;

VPalaceData::VPalaceData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VPalaceData::ToJson(JsonWriter& to) const {
    SaveRecord::ToJson(to);
    KeyData.ToJson(to);
    NewPlayerData.ToJson(to);
    PackageData.ToJson(to);
    ProgressData.ToJson(to);
}

void VPalaceData::FromJson(const Json& from) {
    SaveRecord::FromJson(from);
    KeyData.FromJson(from);
    NewPlayerData.FromJson(from);
    PackageData.FromJson(from);
    ProgressData.FromJson(from);
}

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
    if (isOther && VGameRuntime::HasLoggedIn()) NotifyDataChange();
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
    NewPlayerData.OnNewOpen();
    PackageData.OnNewOpen();
    if (clearPreviousData) {
        ProgressData.Reset();
        StoryData.Reset();
    }
    NotifyDataChange();
}

void VPalaceData::CorrectStart(int uniqueId) {
    _curPalaceTime.NewOpen(uniqueId);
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

void VPalaceData::RecordExpired(int palaceId, bool isExpired) {
    if (_expiredPalaces.Contains(palaceId) == isExpired) return;
    if (isExpired)
        _expiredPalaces.push_back(palaceId);
    else
        _expiredPalaces.Remove(palaceId);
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

void VPalaceData::SetPalaceDebrisCount(int count) {
    _palaceDebrisCount = count;
    NotifyDataChange();
    Send<JigsawEvents::CheckJigsawButtonRedMark>();
}

// ---- for testers ----
void VPalaceData::ClearPalaceStory() {
    StoryData.Reset();
    for (StoryRow story : VPalaceStoryHelper::AllStoryCfgs()) _userData->ResetStory(story->Id);
}

void VPalaceData::ForgetPreview(int palaceId) {
    if (!IsRecordPreviewFlag(palaceId)) return;
    _showMainPreviewFlagList.Remove(palaceId);
    NotifyDataChange();
}

std::string VPalaceData::ToString() const {
    std::string text = "(\n";
    if (_curPalaceTime.IsInit()) {
        const PalacePeriod season = PalacePeriod::OfPalace(_curPalaceTime.PalaceId());
        text += _curPalaceTime.PrintLogStr("palace", season) + "\n";
        for (const VPalaceChapterTimeData& chapter : _curPalaceChapterTimes)
            text +=
                chapter.PrintLogStr("chapter", PalacePeriod::OfChapter(chapter.PalaceChapterId(), season.end)) + "\n";
    }
    return text + ")";
}
