// The player's pet: whether it is his already, and the name that he has given it.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VPetData : public SaveRecord<VPetData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;

    std::string PetName() const;  // in the player's language until he names it
    void SetPetName(const std::string& name);
    NOT_SAVED(Signal<>, PetNameChangeEvent);

    SAVED_AS("_hasClaimed", Tracked<bool>, HasClaimed) { _userData };
    SAVED_AS("_isPetRoomUnlockShow", Tracked<bool>, IsPetRoomUnlockShow) { _userData, true };  // false: a notice is due
    SAVED_AS("_ownerPetFurniture", Tracked<bool>, OwnerPetFurniture) { _userData };

private:
    SAVED(bool, _changeName) = false;  // he has named it
    SAVED(std::optional<std::string>, _petName);
};
