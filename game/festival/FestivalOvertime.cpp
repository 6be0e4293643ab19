// The days after a festival: first its pass is for sale, then who has it keeps the festival.
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/ShopQueries.h"

int VFestivalHelper::FestivalOverTimePackCountdown() {
    const DateTime end = LatestFestivalEndTime();
    auto festival = VTableManager::GetFestivalByID(_latestFestivalId);
    const int hours = festival ? festival->OvertimeIapHours : Preferences.GetInt("ot_hrs");
    const double sinceEnd = Now() - end;
    if (sinceEnd < 0) return -1;
    const double left = hours * 3600.0 - std::trunc(sinceEnd);
    return left < 1 ? -1 : static_cast<int>(left);
}

int VFestivalHelper::FestivalOvertimeCountdown() {
    return static_cast<int>(VUserData::Current()->festivalData->OvertimePackExpireTimeDt() - Now());
}

bool VFestivalHelper::IsDuringFestivalOvertime() {
    auto player = VUserData::Current();
    return player && player->festivalData->OvertimePackExpireTime() != 0 && FestivalOvertimeCountdown() > 0 &&
           Now() >= LatestFestivalEndTime();
}

bool VFestivalHelper::ShouldDisplayOvertimeSalePack(bool needLogin) {
    if (needLogin && !VGameRuntime::HasLoggedIn) return false;
    if (FestivalOverTimePackCountdown() <= 0) return false;  // mostly so, and quickly told
    if (VHouseReturnHelper::IsEventOpenOrPlay() || !CurrentRunningFestival().empty() || IsDuringFestivalOvertime())
        return false;
    auto festival = VTableManager::GetFestivalByID(LatestFestivalId());
    if (!festival) return true;
    auto pass = VTableManager::GetIapStoreByID(festival->OvertimeIapId);
    auto player = VUserData::Current();
    return pass && !ShopQueries::IsSoldOut(pass) && !IsFestivalAllRoomsDecorated(festival->Id) && player &&
           player->ownedHouses->isHouseUnlocked(VTableManager::GetHouseByID(festival->FestivalHouseId));
}

bool VFestivalHelper::IsDuringFestivalOTGenerally() {
    return ShouldDisplayOvertimeSalePack(false) || IsDuringFestivalOvertime();
}

bool VFestivalHelper::IsDuringFestivalOTGenerally(const std::string& id) {
    return !id.empty() && id == LatestFestival() && IsDuringFestivalOTGenerally();
}

bool VFestivalHelper::IsFestivalOvertimeButNotPurchased(const std::string& id) {
    return !id.empty() && id == LatestFestival() && ShouldDisplayOvertimeSalePack(true);
}

bool VFestivalHelper::IsFestivalOvertimeAndPurchased(const std::string& id) {
    return !id.empty() && IsDuringFestivalOvertime() && id == LatestFestival();
}

bool VFestivalHelper::IsFestivalRoomOvertimeButNotPurchased(int roomId) {
    return IsFestivalOvertimeButNotPurchased(GetFestivalIdForRoomId(roomId));
}

bool VFestivalHelper::IsFestivalRoomOvertimeAndPurchased(int roomId) {
    return IsFestivalOvertimeAndPurchased(GetFestivalIdForRoomId(roomId));
}
