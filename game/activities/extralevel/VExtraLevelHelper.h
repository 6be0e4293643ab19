// The event with eight levels of its own, played one after the other on an energy of its own. Each edition is a row of
// the table event, and names one of extra_level.
#pragma once
#include "game/activities/PeriodOfPlayer.h"
#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/tables/defs/VTableExtraLevel.h"

class VMainExtraLevelDialog;

class VExtraLevelHelper : public PeriodOfPlayer<VExtraLevelHelper> {
public:
    static constexpr const char* ActivityTag = "extra_level";

    // ---- the edition ----
    static Ptr<VExtraLevelData> EventData();
    static Row<VTableEvent::Entry> EventEntry() { return CurrentEventCfg(); }
    static Row<VTableExtraLevel::Entry> ExtraLevelEntry();
    static std::string BundleName();  // empty: the app has its templates
    static bool IsOtaBundleReady() { return VActivityHelper::IsActivityResourceLatestAndLoaded(CurrentEventId()); }

    // ---- its levels ----
    static int MaxLevelNum();
    static int GetLevelId();                    // the next one; -1: none is left
    static int GetIndexByLevelId(int levelId);  // from 1; -1: it is none of them
    static bool IsEventCompleted() { return EventData()->LevelIndex() >= MaxLevelNum(); }
    static bool IsInExtraLevel();

    // ---- energy ----
    static int MaxEnergy();
    static int GetItemEnergyId();
    static bool IsEmptyEnergy() { return EventData()->energy() < 1; }
    static bool IsEnergyFull() { return EventData()->energy() >= MaxEnergy(); }
    static int GetEnergyRecoveryFullCountDown();  // below 1: it is due

    // ---- chests, by how many levels were won ----
    static List<int> GetReachRewardChestIds(int levelIndex);
    static List<int> GetUnclaimedRewardChestIds(int levelIndex);
    static void ShowChestRewardDialog(const List<int>& chestIds, const Callback<>& closed);  // gives them

    // ---- stories that end an edition ----
    static bool IsShowCloseStory();
    static bool IsShowFinishStory();

    // ---- dialogs and tips ----
    static Ref<VMainExtraLevelDialog> ShowDialog();
    static Ref<VMainExtraLevelDialog> OpenDialog();  // none while it is not open
    static void ShowEnergyDialog() { PushDialog<VGameDialogBase>("Main_Extra_Level_Energy_Dialog"); }
    static void ShowHelpDialog() { PushDialog<VGameDialogBase>("Main_Extra_Level_Help_Dialog"); }
    static void ShowTimeOutDialog() { PushDialog<VGameDialogBase>("Main_Extra_Level_Time_Out_Dialog"); }
    static void ShowExpiredTips();
    static void ShowEnergyFullTips();
    static std::string ThemeSuffix();  // in texts: "NEW_" ...
    static std::string GetShowFirstHelpKey();
    template <class T> static Ref<T> PushDialog(const std::string& name) {
        return VUIManager::PushDialog<T>(name, {.bundleName = BundleName()});
    }
};
