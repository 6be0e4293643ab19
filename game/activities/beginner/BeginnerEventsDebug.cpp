#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/beginner/VNewBeginnerEventHelper.h"
#include "game/debug/DebugCommands.h"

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

static const DebugCommands beginnerEventCommands(247, [](VCommonDebugDialog& dialog) {
    constexpr auto events = ItemGroup::Group6;
    int& eventId = dialog.Keep(0);
    dialog.AddInputField("开启新手活动", Typed(eventId), events, {.placeholder = "活动Id"});
    dialog.AddButton("开启新手活动", [&eventId] { openBeginnerEvent(eventId); }, events);
    dialog.AddButton("清空新手活动数据", [] { VBeginnerEventHelper::BeginnerEventData().ResetStatus(); }, events);
    dialog.AddButton(
        "跳过新手活动",
        [] {
            skipAllOfThem();
            VNewBeginnerEventHelper::DebugCloseEvent();
        },
        events);
});
