// Counts what other features report with AchievementAction, announces what is accomplished, and pays the claims.
#pragma once
#include "game/activities/chests/OpensOneChest.h"

class VAchievementLogic
    : public OpensOneChest<GameEvents::AchievementChestSetOpen, GameEvents::AchievementChestIsOpen> {
public:
    static void ClaimChest(int chestId, bool isDoubleReward);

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
    ON(GameEvents::ClaimAchievementChest, e);
    ON(GameEvents::DailyQuestDialogClose) { OnClaimDialogClosed(); }  // perhaps before the chest's dialog has come
    static void PayOnPage(Row<VTableAchievement::Entry> achievement);
    void PayOverHome(Row<VTableAchievement::Entry> achievement);

    static bool ShowAccomplished();  // the notice
};
