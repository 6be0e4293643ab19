// The manage dialog's page of the day's quests, with the bar of their points and its chests.
#pragma once
#include "engine/ui/ListView.h"
#include "game/activities/quests/VDailyTaskChestItem.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/NumberAnim.h"

class QuestPage : public VGameDialogBase {
public:
    void Init();  // whenever its tab is shown

protected:
    virtual void ShowPoints();
    virtual void ShowResetTimes();

private:
    static constexpr float BAR_LENGTH = 604;  // as in Widgets/Quest_Page

    ON(GameEvents::DailyTaskActivityRefreshed);
    ON(GameEvents::DailyTaskListRefreshAll);
    ON(GameEvents::DailyTaskFilter, e);
    void Enabled() override;
    void Frame() override;
    void InitTaskList(bool create);
    Shared<ListRow> OnGetItemByIndex(ListView& listView, int index) const;
    void InitDailyActivity();
    void CountPointsUpTo(int points);

    NODE(ListView, loopListView);
    NODE(Image, imgDailyActivityFg);
    NODE(Text, txtDailyActivity, txtDailyActivityRefreshTime);
    NODE(VDailyTaskChestItem, dailyChestTemplate);
    NODE(SceneObject, FadeBottom);  // while there is more of the list below

    Dict<int, Ref<VDailyTaskChestItem>> dailyChests;
    List<Row<VTableDailyQuest::Entry>> _sortedDailyTasks;
    std::optional<NumberAnim> _dailyActivityAnim;
    RoutineHandle _eachSecond;
    bool _initialized = false;
    bool _hasGone = false;  // a quest leads him away: further taps lead nowhere
};
