// The quest page while the tables have no weekly chests.
#pragma once
#include "game/activities/quests/QuestPage.h"

class VMainDailyQuestNoWeeklyDialog : public QuestPage {};
