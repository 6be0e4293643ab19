// What tells of the jigsaw: its start, its end, and quests that are done.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainPalacePuzzleStartDialog : public VGameDialogBase {
public:
    CLICK(OnClickGo);

private:
    void Start() override;
    NODE(VCountdownLabel, txtTime);
};

class VMainPalacePuzzleEndDialog : public VGameDialogBase {
    void Start() override;
    NODE(Text, txtTitle, txtDesc);
};

// Goes by itself; a tap leads to the quests.
class VMainPalaceQuestNotificationDialog : public VGameDialogBase {
public:
    static constexpr const char* Template = "Main_Palace_Quest_Notification_Dialog";
    static Ref<VMainPalaceQuestNotificationDialog> Show();
    CLICK(OnClick);

private:
    void Init();
    NODE(Image, imgQuestIcon);
};
