#include "game/activities/review/VReviewHelper.h"

#include "game/playerdata/VUserData.h"

VReviewData& VReviewHelper::EventData() { return *VUserData::Current()->ReviewData; }

Row<VTableEvent::Entry> VReviewHelper::CurrentEventCfg() { return VTableManager::GetEventByID(EventData().EventId()); }

std::string VReviewHelper::BundleName() {
    auto event = CurrentEventCfg();
    return event ? event->OtaBundle : "";
}
