#include "game/activities/quests/VDailyTaskData.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"

static VDailyTaskData& testersQuests() { return *VUserData::Current()->dailyTaskData; }

static const DebugCommands questProgressCommands(28, [](VCommonDebugDialog& dialog) {
    std::string& quest = dialog.Keep(std::string());
    dialog.AddInputField("任务进度+1", Typed(quest), ItemGroup::None);
    dialog.AddButton("任务进度+1", [&] {
        Log::Warning("Task " + quest);
        Send(GameEvents::DailyTaskProgressAdded::Create(ParseInt(quest), 1));
    }, ItemGroup::None);
});

static const DebugCommands newDayCommands(57, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清空日常", [] {
        testersQuests().ForgetEarlierDays();
        testersQuests().RefreshDailyTask(true);
        VUserData::Current()->NotifyDataChange();
    }, ItemGroup::Group5);
});

static const DebugCommands questPointCommands(79, [](VCommonDebugDialog& dialog) {
    std::string& points = dialog.Keep(std::string());
    dialog.AddInputField("任务活跃度", Typed(points), ItemGroup::None);
    dialog.AddButton("任务活跃度", [&] {
        testersQuests().AddActivity(ParseInt(points));
        Send<GameEvents::DailyTaskListRefreshAll>();
        Send(GameEvents::DailyTaskActivityRefreshed::Create(false));
    }, ItemGroup::None);
});
