// The player's juice station: the fruits that levels have brought, by colour, and the orders that he has made of them.
#pragma once
#include "game/activities/juice/JuiceMenu.h"
#include "game/activities/juice/VJuiceState.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/playerdata/SavedByName.h"

class VJuiceActiveData : public SaveRecord<VJuiceActiveData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    using State = VJuiceState;

    // A new period begins with some red fruits and without orders.
    void Open(int id, int juiceEntryId, bool isNew, int eventId);
    void Close();
    State state() const { return _state; }
    int id() const { return _id; }                      // the period's
    int juiceEntryId() const { return _juiceEntryId; }  // row of collection_cooking
    int RecentEventId() const { return _recentEventId; }

    int ResourceCount(const std::string& color) const { return _juiceResourceCount.Get(color); }
    void AddResource(const std::string& color, int count);

    // False, and nothing is taken, when it was made before or fruits are missing.
    bool CollectOrder(const JuiceOrder& order, const JuiceMenu& menu);
    bool IsCollected(int orderId) const { return _collecOrders.Contains(orderId); }
    int CollectedCount() const { return _collecOrders.Count(); }

    SAVED_AS("_recentEventEnd", Tracked<int>, RecentEventEnd) { _userData };  // seconds since 1970
    SAVED_AS("_poped", Tracked<bool>, Poped) { _userData };                   // the station was opened in this period

private:
    SAVED(Dict<std::string, int>, _juiceResourceCount);
    SAVED(int, _recentEventId) = 0;
    SAVED(List<int>, _collecOrders);
    SAVED_BY_NAME(State::Close, _state) = State::Close;
    SAVED(int, _id) = 0;
    SAVED(int, _juiceEntryId) = 0;
};
