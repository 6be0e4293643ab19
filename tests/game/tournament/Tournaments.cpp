#include "tests/game/tournament/Tournaments.h"

#include "game/activities/VActivityLogic.h"
#include "game/activities/VBaseEventLogic.h"
#include "game/activities/VCalenderData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/tournament/VTournamentLogic.h"
#include "tests/Fixture.h"
#include "tests/game/activities/Periods.h"
#include "tests/game/home/Homes.h"

// The logic opens or ends the tournament and goes again: its scores and lists are no business of other features.
static void LetTheLogicSee() {
    VGameRuntime::SetLoggedIn(true);
    auto logic = SceneObject::Make("tournament")->Add<VTournamentLogic>();
    VActivityLogic::InitActivityData();
    Destroy(logic->object);
}

void RunTournament(const std::string& target) {
    if (!VTableManager::GetTournamentByID(1)) Fill(VTableManager::GetTournament(), {{{"ID_ID", "1"}}});
    auto row = VTableManager::GetTournamentByID(1);
    const_cast<std::string&>(row->Type) = "common";
    const_cast<std::string&>(row->Target) = target;
    Put(VTableManager::GetEvent(), {{{"ID_ID", "3001"},
                                     {"ID_EVENT_PARAM", "tournament"},
                                     {"ID_EVENT_PARAM2", "1"},
                                     {"ID_IS_WORK", "1"},
                                     {"ID_BEGINNER_COEXIST", "1"}}});
    OpenTournament(3001);
}

void OpenTournament(int eventId) {
    SetPeriod(eventId, GameDate::Now(), GameDate::Now().AddDays(1));
    LetTheLogicSee();
    ASSERT_TRUE(VTournamentHelper::IsOpen());
}

void EndTournament() {
    VUserData::Current()->calenderData->DebugEndEvent(VTournamentHelper::GetTournamentTableEventId());
    LetTheLogicSee();
    ASSERT_FALSE(VTournamentHelper::IsOpen());
}

void RunEliteTournament() {
    Fill(VTableManager::GetEvent(),
         {{{"ID_ID", "3011"}, {"ID_EVENT_PARAM", "all_pass_tournament"}, {"ID_EVENT_PARAM2", "1"}}});
    const_cast<int&>(VTableManager::GetAllPassTournamentByID(1)->EliteLineId) = 1;
    VEliteTournamentHelper::EventData()->Open(EventState::Open, true, {.UniqueId = 1, .EventId = 3011});
    Send(EventBase::UpdateState::Create(EventState::Open, VEliteTournamentHelper::ActivityTag));
}
