// The player's record follows the clock and the tables: which season it is, and which of its chapters are open.
//
// Before the login the device's clock tells, and nothing is opened or recorded; after it the server's does.
#include "game/activities/chests/PayUnasked.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"

using State = VPalaceTimeState;
using Palaces = VPalaceHelper;

namespace {
bool isOpenOrAnnounced(State state) { return IsRunningState(state) || IsPreNoticeState(state); }

struct ChapterBefore {
    State state = State::NotYetCome;
    int uniqueId = 0;
};
ChapterBefore stateOf(int chapterId) {
    auto record = Palaces::PalaceData().GetPalaceChapter(chapterId);
    return record ? ChapterBefore{record->State(), record->UniqueId()} : ChapterBefore{};
}

Dict<int, ChapterBefore> chaptersOf(int palaceId) {
    Dict<int, ChapterBefore> chapters;
    for (auto chapter : Palaces::GetPalaceChapterEntries(palaceId)) chapters[chapter->Id] = stateOf(chapter->Id);
    return chapters;
}

void tellSeason(State before) {
    const VPalaceTimeData& season = Palaces::PalaceData().CurPalaceTime();
    Send(PalaceEvents::PalaceStateUpdated::Create(season.PalaceId(), season.State(), before));
}

void showInDebugPanel() { Send(GameEvents::DebugSetValue::Create("palace", Palaces::PalaceData().ToString())); }

// A season that this player has not opened yet. Nobody is led into one just before its end, unless he was told of it.
State openingState(Palaces::PalaceRow palace, int secondsLeft) {
    if (secondsLeft < palace->FinishCountDown && !Palaces::PalaceData().IsRecordPreviewFlag(palace->Id))
        return State::NotYetCome;
    return Palaces::GetPalaceRunningUnlock(palace->Id) ? State::Running : State::PreNotice;
}

State seasonState(Palaces::PalaceRow palace, Ptr<const VPalaceTimeData> record, bool& isRunningNew) {
    if (Palaces::PalaceData().IsPalaceExpired(palace->Id)) return State::Expired;
    return Palaces::CheckTimeGetState(isRunningNew, record, PalacePeriod::OfPalace(palace->Id),
                                      [=](int secondsLeft) { return openingState(palace, secondsLeft); });
}

// The chests that he has reached on the map, and not opened.
List<int> takeChestsOf(int chapterId) {
    VPalaceData& palace = Palaces::PalaceData();
    List<int> chests;
    auto take = [&](const Palace::NodeIndexKey& place) {
        if (palace.ProgressData.OpenChest(chapterId, place.sectionIndex, place.mainIndex))
            chests.push_back(Palace::NodeKey::Gen(chapterId, place).chestId);
    };
    auto chapter = VTableManager::GetPalaceChapterByID(chapterId);
    for (int section = 1; chapter && section <= chapter->SectionCount; ++section) take({section, -1, -1, 1});
    for (auto line : palace.ProgressData.GetAllSubLines(chapterId))
        take({line->sectionIndex(), line->mainLevelIndex(), -1, 1});
    return chests;
}

// Nobody comes onto its map any more, but a level may outlast the season: its chest is reached later.
void closeSeason() {
    VPalaceData& palace = Palaces::PalaceData();
    for (int chapterId : palace.ProgressData.ActivatedChapters())
        PayUnasked(takeChestsOf(chapterId), Format("palace_level_main_{0}", chapterId));
    if (!palace.CurPalaceTime().IsCorrectExpired()) palace.OnExpired();
}
}  // namespace

// ---- when a record was loaded, and after the login ----
void VPalaceLogic::On(GameEvents::LoginFinished&) {
    CheckExpiredPalaces();
    InitPalaceState();
}

void VPalaceLogic::InitPalaceState() {
    if (!VUserData::Current()) return;
    const VPalaceTimeData& season = Palaces::PalaceData().CurPalaceTime();
    const State before = season.State();
    const auto chapters = chaptersOf(season.PalaceId());
    CheckPalaceTime();
    CheckPalaceChapterTime(false);
    if (season.IsInit()) tellSeason(before);
    for (auto& [id, old] : chapters)
        Send(PalaceEvents::PalaceChapterStateUpdated::Create(id, stateOf(id).state, old.state));
    CheckPreloadResource();
    showInDebugPanel();
}

// He has reached a level from which more can be seen.
void VPalaceLogic::On(UserDataProps::Level& e) {
    if (!VUserData::Current()) return;
    const State state = Palaces::CurPalaceTimeState();
    auto palace = VTableManager::GetPalaceByID(Palaces::CurPalaceId());
    if (!palace || !isOpenOrAnnounced(state)) return;
    const int threshold = IsRunningState(state) ? palace->UnlockLevel : palace->PreviewLevel;
    if (threshold > 0 && threshold == e.level) tellSeason(state);
}

// ---- each second ----
void VPalaceLogic::UpdatePerSec() {
    if (!VUserData::Current()) return;
    const bool isOtherSeason = CheckPalaceState(), isOtherChapter = CheckPalaceChapterState();
    if (isOtherSeason || isOtherChapter) showInDebugPanel();
}

bool VPalaceLogic::CheckPalaceState() {
    const VPalaceTimeData& season = Palaces::PalaceData().CurPalaceTime();
    const State before = season.State();
    const int openedBefore = season.UniqueId();
    if (IsPreNoticeState(before) && Palaces::CurrentPalaceStartCountDown() > 0) return false;
    if (IsRunningState(before) && Palaces::CurrentPalaceEndCountdown() > 0) return false;
    if (IsRunningState(before)) {
        EndSeason();
        return true;
    }
    CheckPalaceTime();
    const State now = season.State();
    if (now == before) return false;
    const bool followsAnother = before == State::Expired;  // then only the change of state is told
    if (!followsAnother && IsRunningState(now) && season.UniqueId() != openedBefore)
        Send(PalaceEvents::PalaceStart::Create(season.PalaceId()));
    else if (before == State::NotYetCome && IsPreNoticeState(now))
        Send(PalaceEvents::PalacePreNoticeStart::Create(season.PalaceId()));
    tellSeason(before);
    return now != State::NotYetCome;
}

void VPalaceLogic::EndSeason() {
    VPalaceData& palace = Palaces::PalaceData();
    const VPalaceTimeData& season = palace.CurPalaceTime();
    const State before = season.State();
    palace.ChangePalaceTime(season.PalaceId(), State::Expired);
    CheckExpiredPalaces();
    if (palace.IsPalaceExpired(season.PalaceId())) closeSeason();
    Send(PalaceEvents::PalaceEnd::Create(season.PalaceId()));
    tellSeason(before);
}

static bool isDue(int chapterId, State state) {
    if (IsPreNoticeState(state)) return Palaces::GetPalaceChapterStartCountDown(chapterId) < 1;
    return state == State::NotYetCome;
}

bool VPalaceLogic::CheckPalaceChapterState() {
    if (!Palaces::IsPalaceRunning()) return false;
    const auto chapters = chaptersOf(Palaces::CurPalaceId());
    if (std::ranges::none_of(chapters, [](auto& chapter) { return isDue(chapter.first, chapter.second.state); }))
        return false;
    CheckPalaceChapterTime(true);
    bool hasChanged = false;
    for (auto& [id, before] : chapters) {
        const ChapterBefore now = stateOf(id);
        if (now.state == before.state) continue;
        if (IsRunningState(now.state) && now.uniqueId != before.uniqueId)
            Send(PalaceEvents::PalaceChapterStart::Create(id));
        else if (before.state == State::NotYetCome && IsPreNoticeState(now.state))
            Send(PalaceEvents::PalaceChapterPreNoticeStart::Create(id));
        Send(PalaceEvents::PalaceChapterStateUpdated::Create(id, now.state, before.state));
        hasChanged = true;
    }
    return hasChanged;
}

// ---- the season: his present one as long as it lasts, else the last row whose time has come ----
static std::pair<Palaces::PalaceRow, State> findOtherSeason(Palaces::PalaceRow present, bool& isRunningNew) {
    auto others = Where(Palaces::GetPalaceEntries(), [=](auto row) { return row != present; });
    std::ranges::reverse(others);
    for (auto other : others)
        if (const State state = seasonState(other, nullptr, isRunningNew); isOpenOrAnnounced(state))
            return {other, state};
    return {nullptr, State::NotYetCome};
}

// A season is known by its start. When that is corrected meanwhile, it is still the one in which he has won levels.
static bool goesOnWithAnotherStart(const VPalaceTimeData& season, int palaceId) {
    return season.PalaceId() == palaceId && season.UniqueId() > 0 && StableTime::Now() < season.StableEndTime();
}

void VPalaceLogic::CheckPalaceTime() {
    VPalaceData& palace = Palaces::PalaceData();
    VPalaceTimeData& season = palace.CurPalaceTime();
    auto row = VTableManager::GetPalaceByID(season.PalaceId());
    bool isRunningNew = false;
    State state = row ? seasonState(row, &season, isRunningNew) : State::NotYetCome;
    const bool isOver = state == State::Expired;
    const bool mayFollow = !row || Clocks::AreCertain();  // it would begin anew in the place of this one
    if (!isOpenOrAnnounced(state) && mayFollow) {
        if (const auto [other, ofOther] = findOtherSeason(row, isRunningNew); other) {
            row = other;
            state = ofOther;
        }
    }
    if (isOver && VGameRuntime::HasLoggedIn()) closeSeason();

    const int palaceId = isOpenOrAnnounced(state) ? row->Id : season.PalaceId();
    if (palaceId == season.PalaceId() && state == season.State() && !isRunningNew) return;
    const bool goesOn = goesOnWithAnotherStart(season, palaceId);
    palace.ChangePalaceTime(palaceId, state);
    if (!isOpenOrAnnounced(state)) return;
    palace.UpdatePalaceStateTime(season, PalacePeriod::OfPalace(palaceId));
    if (!isRunningNew) return;
    if (goesOn) return palace.CorrectStart(Palaces::GetPalaceUniqueId(palaceId));
    palace.NewOpenPalace(Palaces::GetPalaceUniqueId(palaceId), true);
    Send(BiEvents::VGB_PalaceStart::Create(true, -1, "start"));
}

// ---- its chapters ----
void VPalaceLogic::CheckPalaceChapterTime(bool isCheckExcludeLastRunning) {
    VPalaceData& palace = Palaces::PalaceData();
    const VPalaceTimeData& season = palace.CurPalaceTime();
    if (!Palaces::IsPalaceRunning()) return;
    const GameDate end = PalacePeriod::OfPalace(season.PalaceId()).AsKnownTo(season).end;
    for (auto row : Palaces::GetPalaceChapterEntries(season.PalaceId())) {
        auto record = palace.GetPalaceChapter(row->Id);
        if (isCheckExcludeLastRunning && record && record->IsRunning()) continue;
        const PalacePeriod period = PalacePeriod::OfChapter(row->Id, end);
        bool isRunningNew = false;
        State state = Palaces::CheckTimeGetState(isRunningNew, record, period, [](int) { return State::Running; });
        if (state == State::NotYetCome) continue;
        if (isRunningNew && season.State() == State::LocalRunning) {  // the season has not met the server yet
            isRunningNew = false;
            state = State::LocalPreNotice;
        }
        VPalaceChapterTimeData& chapter = palace.ChangePalaceChapter(season.PalaceId(), row->Id, state);
        palace.UpdatePalaceStateTime(chapter, period);
        if (!isRunningNew) continue;
        palace.NewOpenPalaceChapter(row->Id, Palaces::GetChapterUniqueId(row->Id));
        Send(BiEvents::VGB_PalaceStart::Create(false, row->Id, "start"));
    }
}

void VPalaceLogic::CheckExpiredPalaces() {
    if (!VGameRuntime::HasLoggedIn()) return;
    for (auto palace : Palaces::GetPalaceEntries())
        Palaces::PalaceData().RecordExpired(palace->Id, Palaces::GetPalaceEndTime(palace->Id) <= PalacePeriod::Now());
    showInDebugPanel();
}
