#include "game/activities/luckydraw/VLuckyDrawHelper.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderEvent.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/events/Ask.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"

using Draw = VLuckyDrawHelper;

VLuckyDrawData& Draw::EventData() { return *VUserData::Current()->LuckyDrawData; }
Row<VTableEvent::Entry> Draw::CurrentEventCfg() {
    auto user = VUserData::Current();
    return user ? VTableManager::GetEventByID(user->LuckyDrawData->EventId()) : nullptr;
}
Row<VTableLuckyDraw::Entry> Draw::DrawOf(Row<VTableEvent::Entry> event) {
    return event ? VTableManager::GetLuckyDrawByID(GameUtils::TryToConvertStringToInt(event->EventParam[1])) : nullptr;
}
bool Draw::IsEventRunning() { return EventData().State() == EventState::Open; }
bool Draw::IsBundleReady() { return VEventHelper::IsOtaDownloadedOrReady(BundleName, true); }
bool Draw::CanLottery() {
    auto draw = LuckyDrawCfg();
    return IsEventRunning() && draw && VPalaceHelper::PalaceData().TicketData.TicketNum() >= draw->DrawCostNum;
}

// ---- when ----
int Draw::GetEndCountdown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }

// Who has had the palace's offers for newcomers has to wait for a while after them.
static std::optional<int> secondsUntil(const VCalenderEvent& period, GameDate now, int leastSeconds) {
    const VPalaceData& palace = VPalaceHelper::PalaceData();
    const double left = period.dateEnd - now;
    if (now < period.dateStart) return static_cast<int>(period.dateStart - now);
    if (left <= 0) return {};
    if (VPalaceHelper::CheckEventCanOpen(VTableManager::GetEventByID(period.eventId)))
        return left >= leastSeconds ? std::optional(0) : std::nullopt;
    const int cooling = palace.NewPlayerData.GetNewPlayerEndCoolingCountDown();
    const bool isCooling = palace.NewPlayerData.GetNewPlayerEndCountDown() < 1 && cooling > 0;
    return isCooling && left >= leastSeconds + cooling ? std::optional(cooling) : std::nullopt;
}
int Draw::GetStartCountdown() {
    const GameDate now = GameDate::Now();
    auto current = CurrentEventCfg();  // says how much of a period must be left, also for those of other rows
    for (auto& period : Ask<GameEvents::CalenderEventsQuery, List<Shared<VCalenderEvent>>>()) {
        auto row = VTableManager::GetEventByID(period->eventId);
        if (!row || VActivityHelper::TagOf(row) != ActivityTag) continue;
        if (auto seconds = secondsUntil(*period, now, current ? current->EventMinTime : row->EventMinTime))
            return *seconds;
    }
    return NoStart;
}
