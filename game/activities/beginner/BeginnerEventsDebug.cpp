#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/beginner/VNewBeginnerEventHelper.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/debug/DebugCommands.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"

static void skipAllOfThem() {
    for (auto row : VTableManager::GetBeginnerEvent().entries)
        VBeginnerEventHelper::BeginnerEventData().SkipBeginnerEvent(row->Id);
}
static void openBeginnerEvent(int eventId) {
    if (eventId < 0) return skipAllOfThem();
    auto row = VTableManager::GetBeginnerEventByID(eventId);
    if (!row) return;
    Send(BeginnerEvent::CloseBeginnerEventUntil::Create(row->PreEvent));
    Send(BeginnerEvent::ManuallyOpenCurrentBeginnerEvent::Create(row->Id));
}

// Events of the calendar wait for some time after those of the first days that have the same tag.
static std::string describeWaits() {
    using Old = VBeginnerEventHelper;
    using New = VNewBeginnerEventHelper;
    const int wait = VGameRuntime::GameConfig()->EventNewerCommonCd;
    std::string text = Format("老组新手是否开启: {0}, 新组新手是否开启: {1}\n当前位于CD中的活动类型:\n",
                              Old::SupportBeginnerEvent(), New::IsFeatureEnabled());
    auto add = [&text](const std::string& tag, int seconds) {
        text += Format("* {0} - {1}\n", tag, GameUtils::DurationToHMS(seconds));
    };
    if (Old::SupportBeginnerEvent()) {
        for (auto& [tag, end] : Old::BeginnerEventData().EndTimeMap())
            if (Old::IsInBeginnerEventCd(tag)) add(tag, end + wait - StableTime::Now());
    } else if (New::IsFeatureEnabled()) {
        for (const char* tag : {VBeatLevelHelper::activityTag, VConstantWinHelper::activityTag})
            if (New::IsCooldown(tag)) add(tag, wait + New::EndCountdown());
    }
    return text;
}
static const DebugCommands beginnerWaitCommands(336, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("新手CD倒计时", [&dialog] { dialog.SetLine("newer_common_cd", describeWaits()); },
                     ItemGroup::None);
});

static const DebugCommands beginnerEventCommands(247, [](VCommonDebugDialog& dialog) {
    constexpr auto events = ItemGroup::Group6;
    int& eventId = dialog.Keep(0);
    dialog.AddInputField("开启新手活动", Typed(eventId), events, {.placeholder = "活动Id"});
    dialog.AddButton("开启新手活动", [&eventId] { openBeginnerEvent(eventId); }, events);
    dialog.AddButton("清空新手活动数据", [] { VBeginnerEventHelper::BeginnerEventData().ResetStatus(); }, events);
    dialog.AddButton("跳过新手活动", [] {
        skipAllOfThem();
        VNewBeginnerEventHelper::DebugCloseEvent();
    }, events);
});
