#include "game/activities/VEventHelper.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/extralevel/VMainExtraLevelDialog.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"
#include "game/story/VStoryTriggerEventData.h"

using Extra = VExtraLevelHelper;

static void showPresentLevel() {
    if (auto screen = Extra::OpenDialog()) screen->UpdateDefaultUi(Extra::EventData()->LevelIndex());
}

static void addEnergy() {
    if (!Extra::ExtraLevelEntry()) return;  // before the first edition there is none
    Send(GameEvents::UserAddItemWithAnim::Create(Extra::GetItemEnergyId(), 1, "tool", Vector3()));
}

static void addLevel(VCommonDebugDialog& dialog) {
    if (Extra::IsEmptyEnergy()) addEnergy();
    Extra::EventData()->ChangeLevelIndex(1);
    const List<int> chests = Extra::GetUnclaimedRewardChestIds(Extra::EventData()->LevelIndex());
    if (!Extra::OpenDialog() || chests.empty()) return showPresentLevel();
    dialog.OnShow();  // closes the panel, which is in the way
    Extra::ShowChestRewardDialog(chests, &showPresentLevel);
}

static void beginAnew() {
    Extra::EventData()->ClearProcReward();
    Extra::EventData()->ResetLevel();
    const int eventId = Extra::EventData()->EventId();
    for (StoryTiming timing : {StoryTiming::Finish, StoryTiming::End})
        if (auto story = VEventHelper::StoryOf(eventId, timing);
            story && VEventHelper::IsEventStoryPass(eventId, timing))
            VUserData::Current()->StoryTriggerEventData->ResetStory(story->Id);
    showPresentLevel();
    Send(EventBase::UpdateState::Create(Extra::EventData()->State(), Extra::ActivityTag));
}

static const DebugCommands extraLevelCommands(347, [](VCommonDebugDialog& dialog) {
    constexpr auto events = ItemGroup::Group6;
    dialog.AddButton("[支线] 减能量", [] {
        if (Extra::IsEventRunning()) Extra::EventData()->DecreaseEnergy(1);
    }, events);
    dialog.AddButton("[支线] 加能量", [] {
        if (Extra::IsEventRunning()) addEnergy();
    }, events);
    dialog.AddButton("[支线]加关卡并领奖", [&dialog] { addLevel(dialog); }, events);
    dialog.AddButton("[支线]减关卡", [] {
        Extra::EventData()->ChangeLevelIndex(-1);
        showPresentLevel();
    }, events);
    dialog.AddButton("[支线]清空奖励重置重置关卡", &beginAnew, events);
    dialog.AddButton("[支线]清除帮助弹出标志", [] { Preferences.Delete(Extra::GetShowFirstHelpKey()); },
                     ItemGroup::None);
});
