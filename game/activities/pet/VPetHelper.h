// The pet. NOT THERE YET: locked, unless a test says otherwise.
#pragma once
#include "engine/core/NamedEnum.h"
#include "game/tables/defs/VTableRoom.h"

namespace Pet {
NAMED_ENUM(EPetUnlockState, None, Lock, PreViewPet, PetUnlockAndUnreceive, UnlockPetLockRoom, UnlockPetRoom)
}

class VPetHelper {
public:
    static inline auto state = Pet::EPetUnlockState::Lock;
    static Pet::EPetUnlockState GetCurPetState() { return state; }
    static inline int coinOffers = 0;
    static void ShowPetCoinGetDialog() { ++coinOffers; }
    static inline Row<VTableRoom::Entry> petRoom;
    static Row<VTableRoom::Entry> GetPetRoomEntry() { return petRoom; }
    static constexpr const char* PET_ENTER_STORY_ID = "pet_corgi_enter";
    static bool ResourcesAllDownloaded() { return true; }
    static bool IsPetEnabled() { return state > Pet::EPetUnlockState::Lock; }
    static bool IsPetToyFurnitureGroup(int /*groupId*/) { return false; }
    static constexpr const char* OPEN_CHANGE_PET_NAME_ID = "open_change_pet_name";
};
