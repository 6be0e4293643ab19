// Tells for a moment of new achievements. A tap opens their page.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAchievementNotificationDialog : public VGameDialogBase {
public:
    VMainAchievementNotificationDialog() { isPassBackButtonEvent = true; }
    void Init(const List<Row<VTableAchievement::Entry>>& entries);
    CLICK(OnCloseTip);

private:
    NODE(Text, tipText);
};
