// The event with levels of its own. NOT THERE YET: none runs, unless a test says so.
#pragma once
#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"

class VExtraLevelHelper {
public:
    static void ShowExpiredTips() { GameUtils::Prompt("TID_UI_EXTRA_LEVEL_EXPIRED_TIPS"); }
    static inline int runningEventId = 0;
    static bool IsEventRunning() { return runningEventId > 0; }
    static int CurrentEventId() { return runningEventId; }
    static bool IsOtaBundleReady() { return true; }
    static inline Row<VTableExtraLevel::Entry> entry;
    static Row<VTableExtraLevel::Entry> ExtraLevelEntry() { return entry; }
    static Ptr<VExtraLevelData> EventData() { return VUserData::Current()->ExtraLevelData.get(); }
    static int GetIndexByLevelId(int levelId) { return entry ? levelId : -1; }  // in the event, from 1
    static std::string BundleName() { return {}; }
    template <class T> static Ref<T> PushDialog(const std::string& name) {
        return VUIManager::PushDialog<T>(name, {.bundleName = BundleName()});
    }
    static int GetLevelId() { return -1; }
};
