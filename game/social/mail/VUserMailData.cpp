#include "game/social/mail/VUserMailData.h"

#include "engine/data/Codec.h"

void VUserMailData::Add(Set<std::string>& known, const List<std::string>& ids) {
    const int before = known.Count();
    for (const std::string& id : ids) known.Add(id);
    if (known.Count() > before) NotifyDataChange();
}

void VUserMailData::ClearReadIds() {
    _readIds.Clear();
    NotifyDataChange();
}

void VUserMailData::UpdateDate() {
    TodayReceivedEnergy = 0;
    TodayReceivedBrandEnergy = 0;
}
