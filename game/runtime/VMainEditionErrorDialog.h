// The player's record needs a newer version than this one. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainEditionErrorDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Edition_Error_Dialog";
    void OnBackKey() override {}  // there is no way around it
};
