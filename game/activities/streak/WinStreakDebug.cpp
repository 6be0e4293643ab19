#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VConstantWinPalaceHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/debug/DebugCommands.h"

static void addWins(int wins) {
    VUserConstantWinData& streak = VConstantWinHelper::Data();
    streak.SetConstantWinCount(streak.constantWinCount() + wins);
}

static const DebugCommands winStreakCommands(345, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("连胜次数加一", [] { addWins(1); }, ItemGroup::Group6);
    dialog.AddButton("连胜次数减一", [] { addWins(-1); }, ItemGroup::Group6);
});

static const DebugCommands palaceStreakCommands(406, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("宫殿连胜+1", [] {
        auto streak = VConstantWinPalaceHelper::EventData();
        streak->SetConstantWinCount(streak->ConstantWinCount() + 1);
    }, ItemGroup::GroupPalace);
});
