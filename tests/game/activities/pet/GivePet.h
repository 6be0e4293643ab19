// A pet for the tests of other features: the one place that knows how a player comes to have one.
#pragma once
#include "game/activities/pet/VPetData.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"

constexpr int PetRoomId = 2601;

// It came early, with furniture for it, and has its room.
inline void GivePet() {
    VUserData::Current()->ownedHouses->currentHouse();  // a new player gets his own now
    auto pet = VUserData::Current()->PetData.get();
    pet->OwnerPetFurniture = true;
    pet->HasClaimed = true;
    VPetHelper::TryUnlockPetRoom();
    pet->IsPetRoomUnlockShow = true;
}
