#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/debug/DebugCommands.h"

using Run = VBeatLevelHelper;

// Wins levels at the first try until the run is complete.
static void finishNewcomersRun() {
    constexpr int atMost = 101;  // or it would not end, should nothing count the wins
    const VBeatLevelData& run = Run::BeatLevelData();
    if (run.state() != VPeriodState::OPEN || !Run::Is(Run::BEATLEVEL_NEWER)) return;
    for (int won = 0; won < atMost && !Run::IsFinished(); ++won) Send(GameEvents::BeatLevel::Create(run.id(), 1));
}

static const DebugCommands newcomersRunCommands(253, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("完成新手闯关活动", &finishNewcomersRun, ItemGroup::None);
});

// The last point is left to a level, which also grants the chest.
static void addWin() {
    if (Run::BeatLevelData().passNum() >= Run::GetBeatLevelTotalCount() - 1) return;
    Run::BeatLevelData().PassLevel(1);
    Run::BeatLevelData().ResetLastAdd();
}

static const DebugCommands beatLevelCommands(276, [](VCommonDebugDialog& dialog) {
    constexpr auto events = ItemGroup::Group6;
    dialog.AddButton("BeatLevel +1次", &addWin, events);
    dialog.AddButton("BeatLevel -1分", [] { Run::BeatLevelData().DebugTakePoint(); }, events);
    dialog.AddButton("重置BeatLevel", [] { Run::BeatLevelData().DebugClose(); }, events);
    dialog.AddButton("重置BeatLevel help", [] {
        for (const char* key : {"beat_level_flower_help", "beat_level_flower_reskin_help"}) Preferences.SetInt(key, 0);
    }, ItemGroup::None);
});
