// Offers a newer version. NOT THERE YET: its contents.
#pragma once
#include "game/runtime/VersionUpdateContent.h"
#include "game/ui/VGameDialogBase.h"

class VMainVersionUpdateDialog : public VGameDialogBase {
public:
    void SetShowInfo(const VJson::VersionUpdateContent&) {}
};
