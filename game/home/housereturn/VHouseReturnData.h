// The player's part in the event that reopens the house of an old festival: which period he knows, which festival came
// back for him, and what is left to do when the period is over. A period is known by the time of its start.
#pragma once
#include "game/home/HomeTypes.h"
#include "game/playerdata/PlayerRecord.h"

class ServerStyleOfPlayer : public OfPlayer, public ServerForm {  // numbers are numbers, but texts inside lists
public:
    using OfPlayer::OfPlayer;
};

class VHouseReturnData : public SaveRecord<VHouseReturnData, ServerStyleOfPlayer> {
public:
    using EventState = VHouseReturnState;
    explicit VHouseReturnData(Ref<VUserData> userData = nullptr);

    int EventId() const { return _eventId; }
    int HouseReturnId() const { return _houseReturnId; }
    std::string FestivalId() const { return _festivalId.value_or(""); }  // empty: none is chosen
    const List<int>& RoomIds() const { return _roomIds; }                // the festival's rooms that are open again
    int CloseUniqueId() const { return _closeUniqueId; }                 // the last period that was closed in order
    int LastEndId() const { return _lastEndId; }                         // the period whose rooms are still to be reset
    // The festival that came back last: none does so twice in a row.
    std::string LastHouseReturnFes() const { return _lastHouseReturnFes.value_or(""); }
    void SetLastHouseReturnFes(std::string festivalId) { _lastHouseReturnFes = std::move(festivalId); }

    void Init(int eventId, int houseReturnId);
    void PreNotice(int eventId, int houseReturnId);
    void Open(EventState state, int eventId, int uniqueId, int houseReturnId);
    bool OpenHouseReturn(const std::string& festivalId, const List<int>& roomIds);  // false: no room could be opened
    bool Close();                                      // false when this period was closed before
    void TryEndClearData();                            // resets his rooms once he has left them
    void ResetRooms();                                 // those that he neither finished nor paid for
    void KeepCurrency(const std::string& festivalId);  // he has paid for some: the festival's return leaves it to him

    // Festivals of which he was told that his currency suffices for the whole house.
    const List<std::string>& CurrencyEnoughIds() const { return _currencyEnoughIds; }
    bool IsCurrencyEnough(const std::string& festivalId) const { return _currencyEnoughIds.Contains(festivalId); }
    void RecordCurrencyEnoughId(const std::string& festivalId);
    void ForgetCurrencyEnoughId(const std::string& festivalId) { _currencyEnoughIds.Remove(festivalId); }  // testers

    NOT_SAVED(Tracked<EventState>, State) { _userData };  // the logic finds it anew after each start
    SAVED_AS("_id", Tracked<int>, Id) { _userData };
    // The period of whose end the player has yet to hear.
    SAVED_AS("_lastEndShowId", Tracked<int>, LastEndShowId) { _userData, -1 };
    // When the currency was last offered unasked: by the device's clock, from the year 1; 0: not since the login.
    SAVED_AS("_LastAutoShowCoinPackageSec", Tracked<int64_t>, LastAutoShowCoinPackageSec) { _userData };
    SAVED_AS("_isShowShortcutUi", Tracked<bool>, IsShowShortcutUi) { _userData };
    SAVED_AS("_restId", Tracked<int>, RestId) { _userData };  // a period since the last house in which none could come

private:
    void reopenRooms();
    void forgetFestival();

    SAVED(int, _closeUniqueId) = 0;
    SAVED(int, _eventId) = 0;
    SAVED(int, _houseReturnId) = 0;
    SAVED(int, _lastEndId) = 0;
    SAVED(std::optional<std::string>, _festivalId);
    SAVED(List<int>, _roomIds);
    SAVED(List<std::string>, _currencyEnoughIds);
    SAVED(std::optional<std::string>, _lastHouseReturnFes);
    SAVED(List<std::string>, _paidCurrencies);  // ids of festivals that are away, and whose currency he has paid for
};
