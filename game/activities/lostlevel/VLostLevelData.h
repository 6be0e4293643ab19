// Warnings before a loss. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VLostLevelData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    void AddPassLevel(int /*delta*/) {}
    void ReceiveUnSafeLvBonus(int /*day*/) {}
    int Id = 0;  // a row of the table lost_level_warning
    bool IsCanRegisterNotification() const { return Id != 0; }
};
