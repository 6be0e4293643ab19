#include "game/activities/VCalenderEvent.h"

#include "engine/data/Json.h"
#include "game/account/VPrivilegeManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"

static bool isFirstBattlePass(int eventId) {
    auto firstPass = VGameTableTools::GetFirstBattlePassEvent();
    return firstPass && firstPass->Id == eventId;
}

bool VCalenderEvent::LoadFromJSON(const Json& json) {
    eventId = static_cast<int>(IntOf(json, "event"));
    type = static_cast<int>(IntOf(json, "type"));
    start = static_cast<int>(IntOf(json, "start"));
    end = static_cast<int>(IntOf(json, "end"));
    if (eventId == 0 || start == 0 || end == 0) return false;
    SetWindow(GameDate(GameUtils::ConvertStampToDateTime(start, 0)),
              GameDate(GameUtils::ConvertStampToDateTime(end, 0)));

    // Who tests the battle pass has it from today on, for as long as it takes.
    if (isFirstBattlePass(eventId) && VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenBattlePass)) {
        const GameDate today = GameDate::Now().Date();
        SetWindow(today, today.AddSeconds(dateEnd - dateStart));
    }
    return true;
}

void VCalenderEvent::InitTour(int id, int timeline, ServerTime from, ServerTime to, std::string label) {
    eventId = id;
    type = timeline;
    period = std::move(label);
    SetWindow(GameDate::Of(from), GameDate::Of(to));
}

void VCalenderEvent::Sync(const VCalenderData::Event& runningEvent) {
    Log::Info("[EliteLog] Before Sync event: id:{0},start:{1},end{2}", eventId, dateStart, dateEnd);
    SetWindow(runningEvent.dateStartTime, runningEvent.dateEndTime);
    period = runningEvent.period;
    Log::Info("[EliteLog] After Sync event: id:{0},start:{1},end{2}", eventId, dateStart, dateEnd);
}

void VCalenderEvent::SetWindow(GameDate from, GameDate to) {
    dateStart = from;
    dateEnd = to;
    start = VTimeUtils::TimeToDateInt(from);
    end = VTimeUtils::TimeToDateInt(to);
    startHour = from.Hour();
    endHour = to.Hour();
}
