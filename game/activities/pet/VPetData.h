// The pet. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VPetData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    Signal<> PetNameChangeEvent;
    bool claimed = false;
    std::string name;
    bool HasClaimed() const { return claimed; }
    std::string PetName() const { return name; }
    void SetPetName(std::string chosen) {
        name = std::move(chosen);
        PetNameChangeEvent();
    }
    bool OwnerPetFurniture = false;
    bool IsPetRoomUnlockShow = false;
};
