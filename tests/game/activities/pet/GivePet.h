// A pet for the tests of other features: the one place that knows how a player comes to have one.
#pragma once
#include "game/activities/pet/VPetHelper.h"

inline void SetPetState(Pet::EPetUnlockState state) { VPetHelper::state = state; }

// It lives in this room; the demo's second plays the pet's.
inline void GivePet(int roomId = 2) {
    VPetHelper::petRoom = VTableManager::GetRoomByID(roomId);
    SetPetState(Pet::EPetUnlockState::UnlockPetRoom);
}
