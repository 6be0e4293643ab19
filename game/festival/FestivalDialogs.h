#pragma once
#include "game/tables/VTableManager.h"

class VGameDialogBase;

struct FestivalDialogs {
    using Festival = Row<VTableFestival::Entry>;
    static Ref<VGameDialogBase> ShowFestivalUi(Festival festival);
    static Ref<VGameDialogBase> ShowFestivalOvertimePack(bool tipIfFail, const std::string& popSlot);
};
