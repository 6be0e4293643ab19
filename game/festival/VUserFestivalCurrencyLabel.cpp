#include "game/festival/VUserFestivalCurrencyLabel.h"

#include "game/festival/VFestivalHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"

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
    if (auto count = balance()) Sync(label, *count);
}

std::optional<int64_t> VUserFestivalCurrencyLabel::balance() const {
    if (currencyType.empty()) return {};
    return VUserData::Current()->GetFestivalCurrencys(currencyType);
}

std::optional<int64_t> VUserFestivalRoomCurrencyLabel::balance() const {
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    std::string festivalId = room ? VFestivalHelper::GetFestivalIdForRoomId(room->id()) : "";
    if (festivalId.empty()) festivalId = VFestivalHelper::CurrentRunningFestival();
    if (festivalId.empty()) return {};
    return VFestivalHelper::GetFestivalCurrencyCountForId(festivalId);
}
