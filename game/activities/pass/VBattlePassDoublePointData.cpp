#include "game/activities/pass/VBattlePassDoublePointData.h"

#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/runtime/VTimeUtils.h"

void VBattlePassDoublePointData::Open(EventState state, bool isNew, const EventDataArgs& args) {
    VBaseEventData::Open(state, isNew, args);
    Send<DoublePointEvents::UpdateState>();
}

void VBattlePassDoublePointData::NewOpen(const EventDataArgs& args) {
    VBaseEventData::NewOpen(args);
    _roundStartTime = ServerTime::Now();
    _roundEndTime = _roundStartTime + VBattlePassDoublePointHelper::GetDoublePointCfgByEventId(args.EventId)->LastTime;
    _lastOpenDay = VTimeUtils::TimeToDateInt(GameDate::Now());
    Poped = false;
}

bool VBattlePassDoublePointData::Close() {
    const bool isFirst = VBaseEventData::Close();
    Send<DoublePointEvents::UpdateState>();
    return isFirst;
}
