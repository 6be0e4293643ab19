#include "game/shell/start/VMainEditionErrorDialog.h"

#include "game/platform/VPlatformUtils.h"
#include "game/shell/start/StorePage.h"

TYPE_NAME(VMainEditionErrorDialog, VMainEditionErrorDialog::TemplateName);

void VMainEditionErrorDialog::Wake() {
    bool apple = VPlatformUtils::Instance().GetPlatform() == "iOS";
    iOSRoot->SetActive(apple);
    AndroidRoot->SetActive(!apple);
}

void VMainEditionErrorDialog::ClickUpdate() { OpenStorePage(); }
