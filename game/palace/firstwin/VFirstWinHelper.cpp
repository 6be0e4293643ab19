#include "game/palace/firstwin/VFirstWinHelper.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/palace/firstwin/VFirstWinData.h"
#include "game/playerdata/VUserData.h"

using Helper = VFirstWinHelper;

VFirstWinData& Helper::EventData() { return *VUserData::Current()->FirstWinData; }
bool Helper::IsEventRunning() { return EventData().State() == EventState::Open; }
Row<VTableEvent::Entry> Helper::EventCfg() { return VTableManager::GetEventByID(EventData().EventId()); }
Row<VTableFirstWin::Entry> Helper::FirstWinCfg() {
    int id = 0;
    auto event = EventCfg();
    return event && TryParse(event->EventParam[1], id) ? VTableManager::GetFirstWinByID(id) : nullptr;
}

std::string Helper::BundleName() { return EventCfg() ? EventCfg()->OtaBundle : ""; }

Helper::Prize Helper::FirstItem() {
    auto chest = FirstWinCfg() ? VTableManager::GetChestByID(FirstWinCfg()->FirstWinChest) : nullptr;
    auto item = chest ? VTableManager::GetItemByID(chest->ItemId[0]) : nullptr;
    return item ? Prize{item->Icon, chest->Num[0]} : Prize();
}

List<FlyingReward> Helper::TakeChestReward() {
    if (!FirstWinCfg()) return {};
    return ChestRewards::Grant(ChestRewards::Draw({FirstWinCfg()->FirstWinChest}), "palace_first_win");
}
