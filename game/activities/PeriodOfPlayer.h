// What a timed event's helper answers about the period in the player's record: its row, its bundle, its stories.
//
//   class VPicnicHelper : public PeriodOfPlayer<VPicnicHelper> {
//   public:
//       static constexpr const char* ActivityTag = "picnic";
//       static Ptr<VPicnicData> EventData();
#pragma once
#include "game/activities/VActivityHelper.h"
#include "game/activities/VBaseEventData.h"
#include "game/activities/VEventHelper.h"
#include "game/ui/VUIManager.h"

template <class Helper> class PeriodOfPlayer {
public:
    static int CurrentEventId() { return Helper::EventData()->EventId(); }
    static Row<VTableEvent::Entry> CurrentEventCfg() { return VTableManager::GetEventByID(CurrentEventId()); }
    static bool IsEventRunning() { return Helper::EventData()->State() == EventState::Open; }
    static bool IsEventClose() { return Helper::EventData()->State() == EventState::Close; }
    static int GetCountDown() { return VActivityHelper::GetActivityEndCountdown(Helper::ActivityTag); }

    static std::string BundleName() {
        auto row = CurrentEventCfg();
        return row ? row->OtaBundle : "";
    }
    // Opens a dialog of the event's bundle; none when one of that name is open.
    template <class Dialog = VGameDialogBase> static Ref<Dialog> PushOnce(const std::string& name) {
        return VUIManager::PushDialogIfNotExist<Dialog>(name, {.bundleName = BundleName()});
    }
    static std::string GetResPath(const std::string& path) { return "Event/" + BundleName() + "/" + path; }

    // The period is over, and of its two stories only the one of the start was told.
    static bool IsEndStoryDue() {
        return IsEventClose() && Helper::EventData()->IsRealClose() &&
               VEventHelper::IsEventStoryPass(CurrentEventId(), StoryTiming::Start) &&
               !VEventHelper::IsEventStoryPass(CurrentEventId(), StoryTiming::End);
    }
};
