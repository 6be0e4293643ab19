#include "game/debug/DebugCommands.h"
#include "game/notifications/VNotificationLogic.h"
#include "game/runtime/VGameRuntime.h"

static const DebugCommands permissionCommands(234, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清除通知权限", &VNotificationLogic::ClearNotificationAuthData, ItemGroup::None);
    dialog.AddButton("通知权限数据", [] { VGameRuntime::GetLogic<VNotificationLogic>()->PrintNotificationAuthData(); },
                     ItemGroup::None);
});

static const DebugCommands scheduleCommands(255, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("测试推送", [] { Send<GameEvents::DebugScheduleNotifications>(); }, ItemGroup::None);
});
