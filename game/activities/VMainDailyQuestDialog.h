// The page of the daily and weekly quests. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainDailyQuestDialog : public VGameDialogBase {
public:
    void Init() {}
};
