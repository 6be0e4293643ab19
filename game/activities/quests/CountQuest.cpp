#include "game/activities/quests/CountQuest.h"

#include "game/activities/quests/VDailyTaskData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/queries/ActivityQueries.h"

void CountQuest(VDailyTaskType type, int count) {
    auto quest = ActivityQueries::GetDailyTaskCfg(static_cast<int>(type));
    if (quest && !VUserData::Current()->dailyTaskData->IsDailyTaskAcommplished(quest->Id))
        Send(GameEvents::DailyTaskProgressAdded::Create(quest->Id, count));
}
