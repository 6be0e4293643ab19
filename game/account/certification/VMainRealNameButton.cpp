#include "game/account/certification/VMainRealNameButton.h"

#include "game/account/certification/VCertificationHelper.h"

TYPE_NAME(VMainRealNameButton, "VMainRealNameButton");

void VMainRealNameButton::Start() {
    object->SetActive(VCertificationHelper::IsCertificationOpen() &&
                      !VCertificationHelper::CertificationData().Certificated());
}
