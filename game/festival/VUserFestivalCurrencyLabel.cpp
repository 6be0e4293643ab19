#include "game/festival/VUserFestivalCurrencyLabel.h"

#include "game/festival/VFestivalHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/FlyingReward.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/queries/HouseQueries.h"

FLY_TARGET(VUserFestivalCurrencyLabel);
FLY_TARGET(VUserFestivalRoomCurrencyLabel);
FLY_TARGET(VFestivalCurrencyTarget);

void VFestivalCurrencyLabel::Start() {
    label = object->Get<Text>();
    if (!label) return;
    Init();
    Listen<UserDataProps::FestivalCurrency>([this](auto&) { show(); });
    Listen<GameEvents::FestivalStateUpdated>([this](auto&) { show(); });
    if (_initValue)
        Sync(label, *_initValue);
    else
        show();
}

void VFestivalCurrencyLabel::show() {
    if (const std::string name = currency(); !name.empty())
        Sync(label, VUserData::Current()->GetFestivalCurrencys(name));
}

int64_t VFestivalCurrencyLabel::AmountOnTheWay() const {
    return FlyingReward::AmountOnTheWay(VItemType::FESTIVAL_CURRENCY, currency());
}

std::string VUserFestivalRoomCurrencyLabel::currency() const {
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    std::string festivalId = room ? VFestivalHelper::GetFestivalIdForRoomId(room->id()) : "";
    if (festivalId.empty()) festivalId = VFestivalHelper::CurrentRunningFestival();
    auto festival = HouseQueries::GetFestivalByFestivalId(festivalId);
    auto item = festival ? VTableManager::GetItemByID(festival->CurrencyId) : nullptr;
    return item ? item->TypeParam : "";
}
