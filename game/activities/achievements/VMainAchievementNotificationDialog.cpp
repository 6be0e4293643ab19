#include "game/activities/achievements/VMainAchievementNotificationDialog.h"

#include "game/activities/achievements/VAchievementHelper.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainAchievementNotificationDialog, "Main_Achievement_Notification_Dialog");

void VMainAchievementNotificationDialog::Init(const List<Row<VTableAchievement::Entry>>& entries) {
    VLocalizeLabel::SetText(
        tipText, entries.Count() > 1 ? "TID_CODE_MANY_NEW_ACHIEVEMENT_GET_TIPS" : "TID_CODE_NEW_ACHIEVEMENT_GET_TIPS");
    // Not a Delay: below a full-screen dialog that would rest.
    auto close = [dialog = Ref(this)] {
        if (dialog && !dialog->isClosing) dialog->OnClose();
    };
    RoutineExtensions::DoDelay(loose(close), VGameRuntime::GameConfig()->DailyQuestUiDisplay);
}

void VMainAchievementNotificationDialog::OnCloseTip() {
    if (isClosing) return;
    OnClose();
    VAchievementHelper::ShowManageDialog();
}
