// Shows its button only while the player still has to be certified.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainRealNameButton : public VComponentBase {
    void Start() override;
    ON(GameEvents::CertificateSetRealNameSuccess) { object->SetActive(false); }
};
