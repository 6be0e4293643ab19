// Which mails the player has collected and read, and how much energy came with them today.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VUserMailData : public SaveRecord<VUserMailData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;

    void AddConsumeId(const std::string& id) { AddConsumeIds({id}); }
    void AddConsumeIds(const List<std::string>& ids) { Add(_consumedIds, ids); }
    bool IsConsumedId(const std::string& id) const { return _consumedIds.Has(id); }
    void AddReadId(const std::string& id) { AddReadIds({id}); }
    void AddReadIds(const List<std::string>& ids) { Add(_readIds, ids); }
    bool IsReadId(const std::string& id) const { return _readIds.Has(id); }
    void ClearReadIds();
    void UpdateDate();  // a new day

    SAVED_AS("_todayReceivedEnergy", Tracked<int>, TodayReceivedEnergy) { _userData };  // from friends
    SAVED_AS("_todayReceivedBrandEnergy", Tracked<int>, TodayReceivedBrandEnergy) { _userData };
    // Notes that the read ids of older saves were cleared, which happens once.
    SAVED_AS("_clearReadState", Tracked<bool>, ClearReadState) { _userData };

private:
    void Add(Set<std::string>& known, const List<std::string>& ids);
    SAVED(Set<std::string>, _consumedIds);
    SAVED(Set<std::string>, _readIds);
};
