#include "game/activities/VCalenderEvent.h"

#include "engine/data/Json.h"
#include "game/account/VPrivilegeManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"

static bool isFirstBattlePass(int eventId) {
    auto firstPass = VGameTableTools::GetFirstBattlePassEvent();
    return firstPass && firstPass->Id == eventId;
}

bool VCalenderEvent::LoadFromJSON(const Json& json) {
    eventId = static_cast<int>(IntOf(json, "event"));
    type = static_cast<int>(IntOf(json, "type"));
    const int firstDay = static_cast<int>(IntOf(json, "start"));
    const int dayAfter = static_cast<int>(IntOf(json, "end"));
    if (eventId == 0 || firstDay == 0 || dayAfter == 0) return false;
    dateStart = GameDate(GameUtils::ConvertStampToDateTime(firstDay, 0));
    dateEnd = GameDate(GameUtils::ConvertStampToDateTime(dayAfter, 0));

    // Who tests the battle pass has it from today on, for as long as it takes.
    if (isFirstBattlePass(eventId) && VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenBattlePass)) {
        const double lasting = dateEnd - dateStart;
        dateStart = GameDate::Now().Date();
        dateEnd = dateStart.AddSeconds(lasting);
    }
    return true;
}

void VCalenderEvent::InitTour(int id, int timeline, ServerTime from, ServerTime to, std::string label) {
    eventId = id;
    type = timeline;
    period = std::move(label);
    dateStart = GameDate::Of(from);
    dateEnd = GameDate::Of(to);
}

void VCalenderEvent::Sync(const VCalenderData::Event& runningEvent) {
    Log::Info("[EliteLog] Before Sync event: id:{0},start:{1},end{2}", eventId, dateStart, dateEnd);
    dateStart = runningEvent.dateStartTime;
    dateEnd = runningEvent.dateEndTime;
    period = runningEvent.period;
    Log::Info("[EliteLog] After Sync event: id:{0},start:{1},end{2}", eventId, dateStart, dateEnd);
}
