#include "game/home/housereturn/HouseReturnCurrency.h"

#include "engine/scene/Application.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

using Helper = VHouseReturnHelper;
using Tools = VGameTableTools;
namespace Tables = VTableManager;

int HouseReturnCurrency::CurrentFestivalCurrencyId() {
    auto festival = Helper::GetCurFestivalEntry();
    return festival ? festival->CurrencyId : 0;
}

std::string HouseReturnCurrency::CurrentFestivalCurrencyIcon() {
    auto item = Tables::GetItemByID(CurrentFestivalCurrencyId());
    return item ? item->Icon : "";
}

bool HouseReturnCurrency::IsCurrencyEnough(const std::string& festivalId) {
    auto data = Helper::HouseReturnData();
    return data && data->IsCurrencyEnough(festivalId);
}

bool HouseReturnCurrency::CheckFestivalCurrencyEnough() {
    auto festival = Helper::GetCurFestivalEntry();
    if (!festival) return false;
    const int total = VFestivalHelper::GetAllRoomConsumeCurrencyTotalNum(festival->PlatformId);
    const int spent = VFestivalHelper::GetUnlockRoomConsumeCurrencyTotalNum(festival->PlatformId);
    Send(GameEvents::DebugSetValue::Create("houseReturn CurrencyEnough", Format("total:{0} use:{1}", total, spent)));
    return VUserData::Current()->GetFestivalCurrencys(festival->PlatformId) >= total - spent;
}

bool HouseReturnCurrency::CheckConvertFestivalCurrencyUseDiamond(int roomId) {
    auto room = Helper::OwnRoom(roomId);
    std::string festivalId = VFestivalHelper::GetFestivalIdForRoomId(roomId);
    if (!room || !room->IsRoomReturn() || festivalId.empty() || !room->IsFestivalRoomReserve()) return false;
    return Helper::GetCurState() == HouseReturn::HouseReturnState::OutOfTime ||
           Helper::GetCurFestivalId() != festivalId;
}

Helper::Product HouseReturnCurrency::GetCurCoinPackageIapEntry() {
    auto period = Helper::GetCurHouseReturnEntry();
    return period ? Tables::GetIapStoreByID(period->CurrencyPckIapId) : nullptr;
}

// In the game's zone: a flight changes nothing.
int64_t HouseReturnCurrency::LocalSeconds() {
    return static_cast<int64_t>(GameDate::Of(PhoneTime::Now()) - GameDate());
}

bool HouseReturnCurrency::CanOpenCoinPackageDialog(bool isCheckShowSec) {
    if (!Application::hasNetwork || !Helper::IsEventPlay() || !Helper::IsResourceForOpenReady()) return false;
    auto festival = Helper::GetCurFestivalEntry();
    if (!festival) {
        Log::Error("cant find house return festival entry");
        return false;
    }
    if (IsCurrencyEnough(festival->PlatformId) || CheckFestivalCurrencyEnough() || !Helper::IsInHouseReturnFestival())
        return false;
    if (auto pack = GetCurCoinPackageIapEntry(); !pack || Tools::IsSoldOut(pack)) return false;
    const int64_t lastOffer = Helper::HouseReturnData()->LastAutoShowCoinPackageSec;
    const int pause = Tables::GetGameConfigByID(1)->ReturnCoinCd;
    return !isCheckShowSec || Clocks::LeftOf(pause, static_cast<double>(lastOffer + pause - LocalSeconds())) == 0;
}
