// Packages of a festival. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

namespace game::model {
class VPackageGroupData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool IsUnlocked(int /*groupId*/, int /*index*/) const { return false; }  // and not bought yet
};
}  // namespace game::model
