#include "game/activities/weekly/VUserChallengeData.h"
#include "game/debug/DebugCommands.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/modes/VEraseGameLogic.h"
#include "game/match3/engine/VStableUtil.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

using VMatch3::VEraseManager;

static constexpr auto basic = ItemGroup::Default, inLevels = ItemGroup::M3, rare = ItemGroup::None;
static VMatch3::VM3UserData& playersBoosters() { return *VUserData::Current()->m3UserData; }

// ---- boosters ----
// The panel has two buttons for this, under different names.
static void clearBoosters() { playersBoosters().ClearBoosters(); }

static const DebugCommands noBoosterCommands(8, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("去除所有booster", &clearBoosters, rare);
});
static const DebugCommands fullEnergyCommands(11, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("能量道具加满",
                     [] { VMatch3::VStableUtil::debugEnergyItem = !VMatch3::VStableUtil::debugEnergyItem; }, rare);
});
static const DebugCommands moreStepCommands(22, [](VCommonDebugDialog& dialog) {
    static constexpr auto moreSteps = VMatch3::VEraseDefine::BOOSTER_MORE_STEP;
    dialog.AddButton("清空三消道具", &clearBoosters, rare);
    dialog.AddButton("更多步数道具+1", [] { playersBoosters().AddBoosterCount(moreSteps, 1); }, basic);
    dialog.AddButton("更多步数道具清空", [] {
        const int owned = playersBoosters().GetBoosterCount(moreSteps);
        if (owned > 0) playersBoosters().CostBooster(moreSteps, owned);
    }, basic);
});

// ---- the next level ----
// The help for who is stuck begins anew.
static void countAsWon() { playersBoosters().statisticsInfo.LevelSuccess(VMatch3::VGameMode::NORMAL); }

static void changeLevel(int delta) {
    Send(GameEvents::ChangeUserLevel::Create(delta, "tool"));
    countAsWon();
}

// While the map of the weekly challenge is open, the number is a place on that map.
static void setLevel(int level) {
    if (VUIManager::FindDialogByName("Main_Weekly_Challenge_Dialog"))
        return VUserData::Current()->challengeData->SetPosition(level);
    VUserData& player = *VUserData::Current();
    const int last = std::min(level, VGameTableTools::GetMaxLevel());
    for (int next = player.GetLevel() + 1; next < last; ++next) player.SetLevel(next);  // events open on the way
    player.SetLevel(level);
    player.SetFinishedLevel(level - 1);
    countAsWon();
}

static const DebugCommands stepLevelCommands(18, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("加等级", [] { changeLevel(1); }, basic);
    dialog.AddButton("减等级", [] { changeLevel(-1); }, basic);
});
static const DebugCommands setLevelCommands(30, [](VCommonDebugDialog& dialog) {
    std::string& level = dialog.Keep(std::string());
    dialog.AddInputField("设置当前等级", Typed(level), basic);
    dialog.AddButton("设置当前等级", [&] { setLevel(ParseInt(level)); }, basic);
});
static const DebugCommands allWonCommands(107, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("全通关状态清除",
                     [] { Preferences.SetInt(VMatch3::VEraseGameLogic::KEY_OPEN_ALL_LEVEL_CLEAR_DIALOG, 0); }, rare);
});

// ---- the running level ----
static void winLevel() {
    auto level = VEraseManager::eraseController;
    if (!level || !level->eraseFlow()->isRunning()) return;
    level->eraseRuntime()->DebugFinish();
    level->eraseFlow()->ChainOver(false);
}

static const DebugCommands runningLevelCommands(70, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("一键过关", &winLevel, inLevels);
    dialog.AddButton("道具提示不限制步数", [] {
        if (auto level = VEraseManager::eraseController) level->LiftBoosterHintLimit();
    }, inLevels);
    dialog.AddButton("减步数", [] {
        if (auto play = VEraseManager::CurrentPlay()) play->CostMoveOrTime(10);
    }, inLevels);
});

// ---- how the player gets on ----
static const DebugCommands addFailureCommands(292, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("failCount", [] { playersBoosters().DebugAddFailCount(); }, rare);
});
static const DebugCommands noFailureCommands(380, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("重置failCount", [] { playersBoosters().DebugCleanFailCount(); }, rare);
});
static const DebugCommands replacedLevelCommands(346, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("替换关卡清空", [] { playersBoosters().DebugClearReplaceGroup(); }, ItemGroup::Group6);
});

// Once all levels are won, the master level that was lost last comes again.
static void loseMasterLevel(int level) {
    if (!VUserData::IsM3Finished()) return Log::Info("MasterLv not clear");
    const std::string& group = VGameRuntime::GameConfig()->MasterLvGroup;
    Log::Info("MasterLv Group:{0}", group);
    if (level < 1 || !Split(group, ';').Contains(std::to_string(level))) return Log::Info("MasterLv input not match");
    playersBoosters().SetMasterFailedLevel(level);
}
static const DebugCommands masterLevelCommands(344, [](VCommonDebugDialog& dialog) {
    int& level = dialog.Keep(0);
    dialog.AddInputFieldAndButton("master指定关卡", Typed(level, {.empty = Unread::Fails, .otherwise = 0}),
                                  [&] { loseMasterLevel(level); }, rare, {.placeholder = "master level"});
});
