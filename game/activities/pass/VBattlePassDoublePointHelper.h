// Windows inside a season of the battle pass in which won levels pay more.
#pragma once
#include "game/activities/pass/VBattlePassDoublePointData.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableBattlePassDoublePoints.h"

class VMainBattlePassDoublePointsDialog;

class VBattlePassDoublePointHelper {
public:
    using Config = Row<VTableBattlePassDoublePoints::Entry>;
    static constexpr const char* ActivityTag = "battle_pass_double_points";

    static Ptr<VBattlePassDoublePointData> EventData();
    static bool IsActivityOpen();  // whether levels pay more now
    static bool IsEventRunning() { return EventData()->State() == EventState::Open; }
    static bool IsEventClose() { return EventData()->State() == EventState::Close; }
    static std::optional<float> RunningRatio();
    static int ActivityCountDown();  // seconds; negative after the window

    static int CurrentEventId() { return EventData()->EventId(); }
    static Row<VTableEvent::Entry> CurrentEventCfg() { return VTableManager::GetEventByID(CurrentEventId()); }
    static Config DoublePointCfg() { return GetDoublePointCfgByEventId(CurrentEventId()); }
    static Config GetDoublePointCfgByEventId(int eventId);
    static std::string BundleName();
    static bool IsOtaBundleReady() { return IsOtaBundleReady(CurrentEventId()); }
    static bool IsOtaBundleReady(int eventId);

    static std::string NodeTemplatePath();                                             // for a level's dialog
    static Ref<VMainBattlePassDoublePointsDialog> ShowMainDialog(bool needPlayLevel);  // none when it is open
};
