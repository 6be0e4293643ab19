#include "game/home/housereturn/VHouseReturnData.h"

#include "engine/data/Codec.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

VHouseReturnData::VHouseReturnData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VHouseReturnData::Init(int eventId, int houseReturnId) {
    _eventId = eventId;
    _houseReturnId = houseReturnId;
    LastEndShowId.Untracked() = -1;
    IsShowShortcutUi.Untracked() = false;
    forgetFestival();
}

void VHouseReturnData::forgetFestival() {
    _festivalId.reset();
    _roomIds.clear();
}

void VHouseReturnData::PreNotice(int eventId, int houseReturnId) {
    Log::Info("<VHouseReturnData.PreNotice> PreNotice Event!");
    State = EventState::NOTICE;
    Init(eventId, houseReturnId);
    NotifyDataChange();
}

void VHouseReturnData::Open(EventState state, int eventId, int uniqueId, int houseReturnId) {
    Log::Info("<VHouseReturnData.Open> Open Event!");
    State = state;
    Id = uniqueId;
    Init(eventId, houseReturnId);
    NotifyDataChange();
}

bool VHouseReturnData::Close() {
    Log::Info("<VHouseReturnData.Close> CloseUniqueId = '{0}', UniqueId = '{1}'", _closeUniqueId, *Id);
    State.Untracked() = EventState::CLOSE;
    if (Id == _closeUniqueId) return false;
    Log::Info("<VHouseReturnData.Close> Close Event!");
    _lastEndId = Id;
    _closeUniqueId = Id;
    LastEndShowId = Id;
    NotifyDataChange();
    return true;
}

void VHouseReturnData::RecordCurrencyEnoughId(const std::string& festivalId) {
    if (festivalId.empty() || IsCurrencyEnough(festivalId)) return;
    _currencyEnoughIds.push_back(festivalId);
    NotifyDataChange();
    Send<HouseReturnEvents::UpdateHouseReturnCurrencyEnoughData>();
}

void VHouseReturnData::KeepCurrency(const std::string& festivalId) {
    if (_paidCurrencies.Contains(festivalId)) return;
    _paidCurrencies.push_back(festivalId);
    NotifyDataChange();
}

// ---- the rooms ----

bool VHouseReturnData::OpenHouseReturn(const std::string& festivalId, const List<int>& roomIds) {
    if (festivalId.empty() || roomIds.empty()) return false;
    _festivalId = festivalId;
    _roomIds = roomIds;
    const auto rooms = VGameTableTools::GetFestivalRooms(festivalId);
    if (!rooms.empty()) reopenRooms();
    if (!rooms.empty() && _festivalId) {
        _currencyEnoughIds.Remove(festivalId);
        bool keepsARoom =
            std::ranges::any_of(rooms, [](auto room) { return VHouseReturnHelper::IsRoomKept(room->Id); });
        const bool isPaid = _paidCurrencies.Remove(festivalId);
        if (!keepsARoom && !isPaid)
            _userData->ModifyFestivalCurrencys(festivalId, -_userData->GetFestivalCurrencys(festivalId));
    }
    NotifyDataChange();
    return _festivalId.has_value();
}

// He begins with the first room of the festival that he has not finished. The second follows when the first is done:
// one that he still has from before is only marked as returned.
void VHouseReturnData::reopenRooms() {
    VOwnedHousesData& houses = *_userData->ownedHouses;
    const auto rooms = VGameTableTools::GetFestivalRooms(*_festivalId);
    const bool beginsWithFirst = rooms[0]->Id == _roomIds[0];
    const auto first = houses.getUnlockedRoom(rooms[0]);
    const bool isFirstUnfinished = beginsWithFirst || (first && !first->decorated());
    const int unlockRoomId = beginsWithFirst || (first && first->decorated()) ? _roomIds[0] : -1;
    const int secondRoomId = isFirstUnfinished && rooms.Count() == 2 ? rooms[1]->Id : -1;

    std::string lists = "roomId:";
    for (int id : _roomIds) lists += Format("{0},", id);
    lists += "fesRoomId:";
    for (auto room : rooms) lists += Format("{0},", room->Id);
    Log::Info("OpenHouseReturn fesId:{0} unlockRoomId:{1} checkSecondRoomId:{2} {3}", *_festivalId, unlockRoomId,
              secondRoomId, lists);

    if (auto second = houses.getUnlockedRoom(secondRoomId); second && _roomIds.Contains(secondRoomId))
        second->ChangeRoomReturn(true);
    if (unlockRoomId == -1) {
        if (rooms.Count() == 1) forgetFestival();
        return;
    }
    houses.tryUnlockRoom(unlockRoomId, true, beginsWithFirst);
    if (auto opened = houses.getUnlockedRoom(unlockRoomId))
        opened->ChangeRoomReturn(true);
    else
        forgetFestival();
}

void VHouseReturnData::ResetRooms() {
    VOwnedHousesData& houses = *_userData->ownedHouses;
    for (int roomId : _roomIds) {
        auto room = houses.getUnlockedRoom(roomId);
        if (!room || room->IsFestivalRoomReserve() || VHouseReturnHelper::MayBePaid(roomId)) continue;
        houses.ResetRoomData(room, false)->ChangeRoomReturn(true);
        for (auto story : VHouseReturnHelper::GetFesRoomStorys(roomId)) _userData->ResetStory(story->Id);
    }
}

void VHouseReturnData::TryEndClearData() {
    if (_lastEndId < 1) return;
    if (_lastEndId == Id) {  // else the rooms are those of a later period by now
        VOwnedHousesData& houses = *_userData->ownedHouses;
        auto current = houses.currentRoom();
        if (!current || _roomIds.Contains(current->id())) return;
        ResetRooms();
        _eventId = 0;
        _houseReturnId = 0;
        _lastHouseReturnFes = _festivalId;
        RestId.Untracked() = 0;
    }
    _lastEndId = -1;
    NotifyDataChange();
}
