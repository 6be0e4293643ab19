#include "game/activities/quests/VMainDailyQuestNoWeeklyDialog.h"

TYPE_NAME(VMainDailyQuestNoWeeklyDialog, "VMainDailyQuestNoWeeklyDialog");
