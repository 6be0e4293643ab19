#include "game/activities/review/VReviewData.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"

static const DebugCommands reviewCommands(358, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("[周年]关键词", [&dialog] {
        dialog.SetLine("周年", VUserData::Current()->ReviewData->DumpKeywords());
    }, ItemGroup::None);
});
