#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/debug/DebugCommands.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VUIManager.h"

using Helper = VSnackBarHelper;

static bool hasEvent() { return bool(Helper::CurrentEventCfg()); }

static void gainMaterial() {
    if (!hasEvent()) return;
    const Helper::RandomResult drop = Helper::GenerateRecipeMaterial();
    Helper::CollectRecipeMaterial(drop.Id, drop.Count, "");
}

static void showBeginDialog() {
    auto dialog = hasEvent() ? Helper::PushOnce("Main_Snack_Bar_Begin_Dialog") : nullptr;
    auto story = VEventHelper::StoryOf(Helper::CurrentEventId(), StoryTiming::Start);
    if (dialog && story) dialog->InitForFTE(story->Id);
}

static void playAfterLevelAnimation() {
    if (VUIManager::FindDialogByName("Main_Dialog"))
        Send(SnackBarEvents::PlayButtonAnimation::Create(  // nobody hears it yet
            VUIManager::PushDialog<VGameDialogBase>("Common_Empty_Dialog")));
    RoutineExtensions::DoDelay(
        loose([] { Send(EventBase::UpdateState::Create(EventState::Open, Helper::ActivityTag)); }), 0.3);
}

static const DebugCommands snackBarCommands(353, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("[快餐店]获得材料", &gainMaterial, ItemGroup::None);
    dialog.AddButton("[快餐店]制作+1", [] { Helper::EventData()->CountFood(); }, ItemGroup::None);
    dialog.AddButton("[快餐店]活动开启面板", &showBeginDialog, ItemGroup::None);
    dialog.AddButton("[快餐店]测试关后动画", &playAfterLevelAnimation, ItemGroup::None);
});
