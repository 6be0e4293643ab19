// Tells for a moment that quests are done; then their points fly to the quest button. A tap opens the page instead.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/counters/VUserResourceTarget.h"

class VDailyQuestNotificationTarget : public VUserResourceTarget {};

class VMainDailyQestNotificationDialog : public VGameDialogBase {
public:
    VMainDailyQestNotificationDialog() { isPassBackButtonEvent = true; }
    static constexpr const char* TemplateName = "Main_Daily_Quest_Notification_Dialog";

    void Init(const List<Row<VTableDailyQuest::Entry>>& cfgs, float delay);
    CLICK(OpenTask);
    void Pop();
    static void PopDialog();  // the one that shows, if any
    void OnDisappearFinished() override;

private:
    MEMBER_ENUM(Stage, Made, Shown, Over, LeadsToPage)

    void Frame() override;
    void Leave(Stage how);
    static void FlyPoints(Vector3 from);

    NODE(Text, title, DESC, num, coinNum);
    NODE(SceneObject, coinPrize);
    NODE(Image, icon);
    Stage _stage = Stage::Made;
    float _secondsToShow = 0, _secondsShown = 0;
};
