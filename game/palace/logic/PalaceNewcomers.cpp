// In the first days after his first visit to a season's map the player is offered events, which levels won there open.
#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderData.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/playerdata/VUserData.h"

using Palaces = VPalaceHelper;
using EventRow = VActivityHelper::EventRow;

static bool isSeasonOpen() { return Palaces::CurLogicPalaceTimeState() == VPalaceTimeState::Running; }

void VPalaceLogic::On(PalaceEvents::PalaceStateUpdated&) {
    CheckPreloadResource();
    Palaces::PalaceData().NewPlayerData.TryCorrectInitNewPlayer();
    CheckNewBeginnerEvent();
}

void VPalaceLogic::On(PalaceEvents::PalaceMainInitialized&) {
    if (!isSeasonOpen() || !Palaces::PalaceData().NewPlayerData.InitNewPlayerTime()) return;
    const VPalaceTimeState state = Palaces::CurPalaceTimeState();
    Send(PalaceEvents::PalaceStateUpdated::Create(Palaces::CurPalaceId(), state, state));
}

static bool isRunning(const std::string& tag) {
    return !tag.empty() && VUserData::Current()->calenderData->IsEventRunning(tag);
}

static void openWhenEarned(EventRow row, int passedLevels, const char* what) {
    const VPalaceData& palace = Palaces::PalaceData();
    if (passedLevels >= row->Level)
        VUserData::Current()->calenderData->RunPalaceBeginnerEvent(
            row->Id, GameDate::FromStamp(palace.NewPlayerData.NewPlayerEndTime()),
            palace.NewPlayerData.NewPlayerEndStableTime());
    else
        Log::Info("[PalaceLogic.State] {0}:{1}-not reach pass level count:{2}/{3}", what, row->Id, passedLevels,
                  row->Level);
}

// An event that names a replacement never opens itself: when it is earned, the replacement does.
void VPalaceLogic::CheckNewBeginnerEvent() {
    if (!isSeasonOpen() || Palaces::PalaceData().NewPlayerData.GetNewPlayerEndCountDown() <= 0) return;
    const int passed = Palaces::CalcPassedLevelCountAllChapter(std::numeric_limits<int>::max(), true);
    const List<EventRow> offers = VActivityHelper::GetEventsByActivityType(VActivityType::PalaceBeginner, true);
    for (EventRow row : offers) {
        const std::string& replacement = row->CheckReplaceEventParam;
        if (isRunning(VActivityHelper::TagOf(row)) || isRunning(row->ConflictEventParam) || isRunning(replacement))
            continue;
        if (replacement.empty() || passed < row->Level) {
            openWhenEarned(row, passed, "palaceEvent");
            continue;
        }
        for (EventRow other : offers)
            if (VActivityHelper::TagOf(other) == replacement) openWhenEarned(other, passed, "palaceEvent replaceEvent");
    }
}
