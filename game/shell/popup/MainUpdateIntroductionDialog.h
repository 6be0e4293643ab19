// Tells what a new version brought. NOT THERE YET: its contents, and the gift.
#pragma once
#include "game/ui/VGameDialogBase.h"

class MainUpdateIntroductionDialog : public VGameDialogBase {
public:
    void Init(Row<VTableVersionUpdate::Entry>) {}
};
