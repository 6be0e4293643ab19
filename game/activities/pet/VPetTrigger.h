// The pet in a room, which answers taps. NOT THERE YET: it does not.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPetTrigger : public VComponentBase {
public:
    void Init(const std::string& /*idle*/, const std::string& /*tapped*/, const std::string& /*tapAudio*/) {}
};
