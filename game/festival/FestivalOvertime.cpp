#include "game/festival/FestivalOvertime.h"

#include "game/festival/FestivalHouse.h"
#include "game/festival/FestivalNow.h"
#include "game/festival/FestivalTimes.h"
#include "game/festival/VFestivalData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/queries/ShopQueries.h"

int FestivalOvertime::FestivalOverTimePackCountdown() {
    const GameDate end = FestivalNow::LatestFestivalEndTime();
    auto festival = VTableManager::GetFestivalByID(FestivalNow::LatestFestivalId());
    const int hours = festival ? festival->OvertimeIapHours : Preferences.GetInt(KEY_HOURS);
    const double sinceEnd = FestivalTimes::Now() - end;
    if (sinceEnd < 0) return -1;
    const double left = hours * 3600.0 - std::trunc(sinceEnd);
    return left < 1 ? -1 : static_cast<int>(left);
}

int FestivalOvertime::FestivalOvertimeCountdown() {
    return static_cast<int>(VUserData::Current()->festivalData->OvertimePackExpireTimeDt() - FestivalTimes::Now());
}

bool FestivalOvertime::IsDuringFestivalOvertime() {
    auto player = VUserData::Current();
    return player && player->festivalData->OvertimePackExpireTime() != 0 && FestivalOvertimeCountdown() > 0 &&
           FestivalTimes::Now() >= FestivalNow::LatestFestivalEndTime();
}

bool FestivalOvertime::ShouldDisplayOvertimeSalePack(bool needLogin) {
    if (needLogin && !VGameRuntime::HasLoggedIn()) return false;
    if (FestivalOverTimePackCountdown() <= 0) return false;  // asked first: it is quickly told, and mostly enough
    if (VHouseReturnHelper::IsEventOpenOrPlay() || !FestivalNow::CurrentRunningFestival().empty() ||
        IsDuringFestivalOvertime())
        return false;
    auto festival = VTableManager::GetFestivalByID(FestivalNow::LatestFestivalId());
    if (!festival) return true;  // tables forget festivals: then only the time decides
    auto pass = VTableManager::GetIapStoreByID(festival->OvertimeIapId);
    auto player = VUserData::Current();
    return pass && !ShopQueries::IsSoldOut(pass) && !FestivalHouse::IsFestivalAllRoomsDecorated(festival->Id) &&
           player && player->ownedHouses->isHouseUnlocked(VTableManager::GetHouseByID(festival->FestivalHouseId));
}

bool FestivalOvertime::IsDuringFestivalOTGenerally() {
    return ShouldDisplayOvertimeSalePack(false) || IsDuringFestivalOvertime();
}

bool FestivalOvertime::IsDuringFestivalOTGenerally(const std::string& id) {
    return !id.empty() && id == FestivalNow::LatestFestival() && IsDuringFestivalOTGenerally();
}

bool FestivalOvertime::IsFestivalOvertimeButNotPurchased(const std::string& id) {
    return !id.empty() && id == FestivalNow::LatestFestival() && ShouldDisplayOvertimeSalePack(true);
}

bool FestivalOvertime::IsFestivalOvertimeAndPurchased(const std::string& id) {
    return !id.empty() && id == FestivalNow::LatestFestival() && IsDuringFestivalOvertime();
}

bool FestivalOvertime::IsFestivalRoomOvertimeButNotPurchased(int roomId) {
    return IsFestivalOvertimeButNotPurchased(FestivalHouse::GetFestivalIdForRoomId(roomId));
}

bool FestivalOvertime::IsFestivalRoomOvertimeAndPurchased(int roomId) {
    return IsFestivalOvertimeAndPurchased(FestivalHouse::GetFestivalIdForRoomId(roomId));
}
