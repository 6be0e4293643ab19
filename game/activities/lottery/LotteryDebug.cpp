#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/debug/DebugCommands.h"

static const DebugCommands lotteryCommands(271, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("CommitALottery", [] { Send(GameEvents::CommitALottery::Create({})); }, ItemGroup::None);
    dialog.AddButton("ClearLottery", [] { VLotteryHelper::LotteryData().Clear(); }, ItemGroup::None);
});
