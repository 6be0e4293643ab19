#include "game/activities/beginner/VNewBeginnerEventHelper.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"

using NewEvents = VNewBeginnerEventHelper;

bool NewEvents::IsFeatureEnabled() {
    auto feature = VGameRuntime::Feature();
    return feature && feature->BeginnerEventOpen == 1 && VUserData::Current();
}
int NewEvents::OpenLevel(int eventId) {
    auto row = VTableManager::GetEventByID(eventId);
    return row ? row->Level : -1;
}
bool NewEvents::IsRunning() { return VUserData::Current()->calenderData->IsEventRunning(BeatLevelId, true); }
bool NewEvents::IsFinished() {
    if (!IsFeatureEnabled()) return true;
    return VUserData::Current()->NewBeginnerEventEndTime > 0 && GameDate::Now() >= EndTime();
}
bool NewEvents::IsCooldown(const std::string& eventParam) {
    if (!IsFeatureEnabled() || !IsFinished()) return false;
    const double since = std::round(GameDate::Now() - EndTime());
    for (int id : {BeatLevelId, ConstantWinId})
        if (auto row = VTableManager::GetEventByID(id); row && VActivityHelper::TagOf(row) == eventParam)
            return since <= VGameRuntime::GameConfig()->EventNewerCommonCd;
    return since < 1;  // other tags do not wait longer than these events
}

GameDate NewEvents::EndTime() { return GameDate::FromStamp(VUserData::Current()->NewBeginnerEventEndTime); }
int NewEvents::EndCountdown() { return static_cast<int>(EndTime() - GameDate::Now()); }
GameDate NewEvents::CalculateEndTime() {
    constexpr int days = 3;
    const GameDate end = GameDate::Now().AddDays(days).Date();
    VUserData::Current()->NewBeginnerEventEndTime = end.Stamp();
    Log::Info("<NewBeginner> VNewBeginnerEventHelper.CalculateEndTime: Ends at {0}", end.Text());
    return end;
}
void NewEvents::ReportEnd() {
    Send(BiEvents::VGB_NewerOver::Create(ServerTime::Now().Utc().Text("yyyy-MM-dd HH:mm:ss") + " UTC"));
}
void NewEvents::DebugCloseEvent() {
    constexpr int longAgo = 1;
    VCalenderData& calendar = *VUserData::Current()->calenderData;
    for (int id : {BeatLevelId, ConstantWinId})
        if (calendar.IsEventRunning(id, false)) calendar.DebugEndEvent(id);
    VUserData::Current()->NewBeginnerEventEndTime = longAgo;
    Log::Info("<NewBeginner> VNewBeginnerEventHelper.DebugCloseEvent: Success!");
}
