#include "game/festival/VFestivalHelper.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"

static DateTime onScale(DateTime time, bool isRefreshScale) {
    return isRefreshScale ? time : VTimeUtils::ConvertNormalUtcKind(time);
}

DateTime VFestivalHelper::GetFestivalStartTime(const std::string& id, bool refreshScale) {
    return onScale(starts.Get(id, start), refreshScale);
}

DateTime VFestivalHelper::GetFestivalEndTime(const std::string& /*id*/, bool refreshScale) {
    return onScale(end, refreshScale);
}

VFestivalState VFestivalHelper::GetFestivalState(const std::string& id) {
    if (id.empty()) return VFestivalState::NotYetCome;
    if (IsFestivalExpired(id)) return VFestivalState::Overtime;
    return id == running ? VFestivalState::Running : VFestivalState::PreNotice;
}

std::string VFestivalHelper::GetFestivalIdForRoomId(int roomId) {
    auto festival = HouseQueries::GetFestivalForRoom(VTableManager::GetRoomByID(roomId));
    return festival ? festival->PlatformId : "";
}

int VFestivalHelper::GetFestivalFirstRoomId(const std::string& id) {
    auto house = HouseQueries::GetFestivalHouse(id);
    return house ? house->Room[0] : -1;
}

int VFestivalHelper::CurrentFestivalFirstRoom2() {
    auto house = HouseQueries::GetFestivalHouse(running);
    return house ? house->Room[1] : -2;
}

bool VFestivalHelper::IsNotOtaResource(const std::string& id) {
    auto festival = HouseQueries::GetFestivalByFestivalId(id);
    return festival && festival->ResBundle == 1;
}

int VFestivalHelper::GetFestivalCurrencyCountForId(const std::string& id) {
    return VUserData::Current()->GetFestivalCurrencys(id);
}
