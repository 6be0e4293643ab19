// Counts what other features report with AchievementAction, announces what is accomplished, and pays the claims.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VAchievementLogic : public VLogicBase {
public:
    static void ClaimChest(int chestId, bool isDoubleReward);
    void OnClaimDialogClosed() { isClaimDialogOpen = false; }

private:
    void registerEvents() override;

    // ---- counting ----
    ON(VAchievementEvent::AchievementAction, e) { OnAddAchievement(e); }
    ON(VAchievementEvent::InitAchievement) { InitAchivementData(); }
    ON(GameEvents::UserDataLoaded) { InitAchivementData(); }
    ON(UserDataProps::Level) { InitAchivementData(); }
    ON(VAchievementEvent::DiffAchievement) { DiffAchievementData(); }
    static void OnAddAchievement(const VAchievementEvent::AchievementAction& e);
    static void InitAchivementData();  // what he has done before he could count it, and can do only once
    static void DiffAchievementData();

    // ---- claims ----
    ON(GameEvents::NewFeatureShown, e);
    ON(GameEvents::ClaimAchievement, e);
    ON(GameEvents::AchievementChestSetOpen) { isClaimDialogOpen = true; }
    ON(GameEvents::AchievementChestIsOpen, e) { e.callBack(isClaimDialogOpen); }
    ON(GameEvents::ClaimAchievementChest, e);
    ON(GameEvents::DailyQuestDialogClose) { OnClaimDialogClosed(); }  // perhaps before the chest's dialog has come
    static void PayOnPage(Row<VTableAchievement::Entry> achievement);
    void PayOverHome(Row<VTableAchievement::Entry> achievement);

    static bool ShowAccomplished();  // the notice

    PerPlayer<bool> isClaimDialogOpen = false;
};
