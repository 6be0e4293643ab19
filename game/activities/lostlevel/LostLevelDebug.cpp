#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/debug/DebugCommands.h"
#include "game/runtime/GameUtils/Text.h"

using LostLevels = VLostLevelHelp;

static void recordAnew() {
    if (auto record = LostLevels::LostLevelData()) {
        record->IsRecordEnd = false;
        record->Clear();
    }
}

static void printRecord() {
    auto record = LostLevels::LostLevelData();
    if (!record) return;
    Log::Info("lostLevel IsCanReceiveReward:{0}  IsCanRegisterNotification:{1} countDown:{2} data:{3}",
              record->IsCanReceiveReward(), record->IsCanRegisterNotification(),
              GameUtils::DurationToHMSOrDayUnified(LostLevels::GetRewardCountDown()), record->ToJsonString());
}

static const DebugCommands lostLevelCommands(381, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("重置LostData", &recordAnew, ItemGroup::None);
    dialog.AddButton("重置lost奖励", [] {
        if (auto record = LostLevels::LostLevelData()) record->ClearRewards();
    }, ItemGroup::None);
    dialog.AddButton("print LostData", &printRecord, ItemGroup::None);
});
