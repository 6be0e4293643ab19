// Windows inside a season of the battle pass in which won levels pay more.
#pragma once
#include "game/activities/PeriodOfPlayer.h"
#include "game/activities/pass/VBattlePassDoublePointData.h"
#include "game/tables/defs/VTableBattlePassDoublePoints.h"

class VMainBattlePassDoublePointsDialog;

class VBattlePassDoublePointHelper : public PeriodOfPlayer<VBattlePassDoublePointHelper> {
public:
    using Config = Row<VTableBattlePassDoublePoints::Entry>;
    static constexpr const char* ActivityTag = "battle_pass_double_points";

    static Ptr<VBattlePassDoublePointData> EventData();
    static bool IsActivityOpen();  // whether levels pay more now
    static std::optional<float> RunningRatio();
    static int ActivityCountDown();  // seconds; negative after the window

    static Config DoublePointCfg() { return GetDoublePointCfgByEventId(CurrentEventId()); }
    static Config GetDoublePointCfgByEventId(int eventId);
    static bool IsOtaBundleReady() { return IsOtaBundleReady(CurrentEventId()); }
    static bool IsOtaBundleReady(int eventId) { return VActivityHelper::IsActivityResourceLatestAndLoaded(eventId); }

    static std::string NodeTemplatePath();                                             // for a level's dialog
    static Ref<VMainBattlePassDoublePointsDialog> ShowMainDialog(bool needPlayLevel);  // none when it is open
};
