#include "tests/game/activities/Periods.h"

#include "engine/data/Json.h"
#include "game/activities/VActivityLogic.h"
#include "game/activities/VCalenderEvent.h"
#include "game/activities/VCalenderLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "tests/Fixture.h"

void SetPeriod(int eventId, GameDate start, GameDate end) {
    VCalenderData& calendar = *VUserData::Current()->calenderData;
    calendar.DebugEndEvent(eventId);
    VCalenderEvent definition;
    definition.eventId = eventId;
    definition.dateStart = start;
    definition.dateEnd = end;
    calendar.RunEvent(definition);
    calendar.GetRunningEvent(eventId)->dateStartTime = start;
    calendar.GetRunningEvent(eventId)->dateEndTime = end;
}

void RunOnly(int eventId) {
    const GameDate now = GameDate::Now();
    VUserData::Current()->calenderData->DebugClean();
    SetPeriod(eventId, now, now.AddDays(3));
    VActivityLogic::InitActivityData();
}

void LogInToEmptyCalendar() {
    VGameRuntime::SetLoggedIn(true);
    auto calendar = SceneObject::Make("calendar")->Add<VCalenderLogic>();
    Send(GameEvents::DyncTableGot::Create(
        ParseJson(R"({"calendar_client": [{"event": 1, "start": 20200101, "end": 20200102}]})")));
    EXPECT_TRUE(VCalenderLogic::Initialized());
    Destroy(calendar->object);  // the test's periods begin and end by hand
}
