#include "game/activities/achievements/VAchievementHelper.h"
#include "game/activities/achievements/VAchievementStaticConfig.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"

static void addAchievement(int id, int count) {
    auto row = VTableManager::GetAchievementByID(id);
    if (!row) return;
    const auto kind = static_cast<EAchievementType>(row->Type);
    Send(VAchievementEvent::AchievementAction::Create(kind, count, row->TypeParam));
    Send<GameEvents::AchievementScoreRefresh>();
}

static void addAchievementScore(int score) {
    if (score < 1) return;
    VAchievementHelper::AchievementData().AddAchievementScore(score);
    Send<GameEvents::AchievementScoreRefresh>();
}

// The player is then as one whose save is from a version without achievements.
static void forgetAchievements() {
    constexpr int levelWithoutFeature = 19;  // so that a feature of his level is announced again
    VUserData::Current()->MaxPlayerLoginVersion = VAchievement::VAchievementStaticConfig::AchievementVersion - 1;
    VUserData::Current()->shownFeatureLevel = levelWithoutFeature;
    VAchievementHelper::AchievementData().Reset();
}

static const DebugCommands achievementCommands(385, [](VCommonDebugDialog& dialog) {
    constexpr auto features = ItemGroup::Group5;
    int &id = dialog.Keep(0), &count = dialog.Keep(0), &score = dialog.Keep(0);
    dialog.AddInputField("成就Id", Typed(id), features);
    dialog.AddInputField("成就数量", Typed(count), features);
    dialog.AddButton("添加成就", [&] { addAchievement(id, count); }, features);
    dialog.AddInputField("成就分", Typed(score), features);
    dialog.AddButton("加成就分", [&] { addAchievementScore(score); }, features);
    dialog.AddButton("清空成就", &forgetAchievements, features);
    dialog.AddButton("打印成就进度", [] { VAchievementHelper::AchievementData().DebugPrintProgress(); }, features);
});
