// The page of the daily quests alone. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainDailyQuestNoWeeklyDialog : public VGameDialogBase {
public:
    void Init() {}
};
