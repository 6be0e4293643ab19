#include "game/activities/pet/VPetData.h"

#include "game/runtime/GameUtils/Text.h"

std::string VPetData::PetName() const {
    return _changeName ? _petName.value_or("") : GameUtils::Localization("TID_STORY_NAME_CORGI");
}

void VPetData::SetPetName(const std::string& name) {
    _petName = name;
    _changeName = true;
    PetNameChangeEvent();
    NotifyDataChange();
}
