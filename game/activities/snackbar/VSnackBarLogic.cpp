#include "game/activities/snackbar/VSnackBarLogic.h"

#include "game/activities/IsFestivalTime.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/snackbar/VMainSnackBarDialog.h"
#include "game/activities/snackbar/VMainSnackBarShowDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/story/EventStories.h"

LOGIC(VSnackBarLogic, 950);

using Helper = VSnackBarHelper;

void VSnackBarLogic::Init() {
    DefineProperty<SnackBarEvents::ShopState>([] { return SnackBarEvents::ShopState::Create(Helper::IsShopOpen()); });
    Listen<EventBase::UpdateState>([this](auto& e) {
        if (e.activityTag == ActivityTag()) NotifyProperty<SnackBarEvents::ShopState>();
    });
    OfferPopDialog(this, VPopEvent::snack_bar_reopen, [this] { return IsInvitationDue() ? TryShowDialog() : nullptr; });
    OfferPopDialog(this, VPopEvent::snack_bar_remind,
                   [this] { return IsInvitationDue() ? TryShowRemindDialog() : nullptr; });
}

// ---- the period ----

bool VSnackBarLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) {
    return VBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState) || IsFestivalTime();
}

void VSnackBarLogic::OpenNewEvent(int uniqueId, int eventId) {
    VBaseEventLogic::OpenNewEvent(uniqueId, eventId);
    Report("start");
}

bool VSnackBarLogic::Close() {
    const bool isOver = VBaseEventLogic::Close();
    if (isOver) Report("end");
    return isOver;
}

void VSnackBarLogic::Report(const char* reason) const { EventData()->Report(reason, EventData()->TodayFoodCount()); }

std::optional<StoryTimingData> VSnackBarLogic::GetTriggerStoryTiming(bool isEnterHome) const {
    if (!Helper::IsShowCloseStory(isEnterHome)) return {};
    return StoryTimingData{.Timing = StoryTiming::End, .EventId = CurrentEventId(), .CheckResState = true};
}

bool VSnackBarLogic::CheckStoryTriggerEventPushDialog(const std::string& storyId) const {
    auto story = VTableManager::GetStoryByID(storyId);
    const bool begins = story && TimingOf(story) == StoryTiming::Start;
    if (!begins || !Helper::IsEventClose()) return true;
    Log::Info("[VSnackBarLogic] CheckStoryTriggerEventPushDialog: the event is closed");
    return false;
}

// The end is told after the event, in what its bundle holds.
List<std::string> VSnackBarLogic::GetEventManuallyBundleNames() {
    return GetTriggerStoryTiming(true) ? List<std::string>{Helper::BundleName()} : List<std::string>{};
}

// ---- what opens ----

void VSnackBarLogic::On(SnackBarEvents::OpenDialog&) {
    if (Helper::IsEventRunning()) Helper::PushOnce<VMainSnackBarDialog>(VMainSnackBarDialog::TEMPLATE);
}

bool VSnackBarLogic::IsInvitationDue() const {
    return MayOpenByItself() && (Helper::IsShopOpen() || StaysClosed("shop not open!"));
}

// The day as preferences know it: they have always kept the one before.
static int todayInPreferences() {
    const GameDate now = GameDate::Now().AddDays(-1);
    return now.Year() * 10000 + now.DayOfYear();
}

bool VSnackBarLogic::HasShownToday(const char* key) { return Preferences.GetInt(key) == todayInPreferences(); }
void VSnackBarLogic::MarkShownToday(const char* key) { Preferences.SetInt(key, todayInPreferences()); }

Ref<VGameDialogBase> VSnackBarLogic::TryShowDialog() {
    if (HasShownToday(SnackBarDialogPopKey)) return nullptr;
    MarkShownToday(SnackBarDialogPopKey);
    return Helper::PushOnce("Main_Snack_Bar_Begin_Dialog");
}

Ref<VGameDialogBase> VSnackBarLogic::TryShowRemindDialog() {
    if (VUIManager::FindDialogByName(VMainSnackBarDialog::TEMPLATE) || HasShownToday(RemindDialogPopKey) ||
        !Helper::HaveEnoughMaterialForTarget())
        return nullptr;
    MarkShownToday(RemindDialogPopKey);
    return Helper::PushOnce("Main_Snack_Bar_Remind_Dialog");
}

// ---- cooking ----

// All that is paid flies when the player leaves the bar: until then its counters are covered.
static void grant(const ChestRewards::Items& items, const char* slot) {
    const auto rewards = ChestRewards::Grant(items, slot);
    if (auto bar = VUIManager::FindDialogByName(VMainSnackBarDialog::TEMPLATE)) ChestRewards::FlyAfter(bar, rewards);
}

void VSnackBarLogic::On(SnackBarEvents::CookRecipe& e) {
    _targetReward.clear();
    if (!Helper::IsShopOpen() || !Helper::IsMaterialEnough(e.Recipe))
        return Log::Error("[VSnackBarLogic] material not enough!");
    EventData()->CookRecipe(e.Recipe);
    Send(BiEvents::VGB_SnackBar_Recipe::Create(CurrentEventId(), EventData()->UniqueId(), e.Recipe->Id,
                                               e.Recipe->RewardItemId, e.Recipe->RewardItemNum));
    grant({{.ItemEntry = VTableManager::GetItemByID(e.Recipe->RewardItemId), .Count = e.Recipe->RewardItemNum}},
          "snack_bar_recipe");
    if (Helper::IsReachTheTarget()) PayTarget();
}

void VSnackBarLogic::PayTarget() {
    _targetReward = ChestRewards::Draw({Helper::TargetChest()});
    grant(_targetReward, "snack_bar");
    EventData()->Upgrade();
    Send(BiEvents::VGB_SnackBar_Reward::Create(CurrentEventId(), EventData()->UniqueId(),
                                               Format("reward_day{0}", DayOfPeriod())));
}

int VSnackBarLogic::DayOfPeriod() const {
    const GameDate today = GameDate::Now().Date();
    const GameDate start = VActivityHelper::GetCurrentStartDate(CurrentEventId(), today);
    return 1 + static_cast<int>((today - start) / VTimeUtils::One_Day_Second);
}

void VSnackBarLogic::On(SnackBarEvents::ShowRecipe& e) {
    auto dialog = Helper::PushOnce<VMainSnackBarShowDialog>("Main_Snack_Bar_Show_Dialog");
    if (!dialog) return e.Callback();
    Send<SnackBarEvents::ShopMaterialChanged>();
    dialog->Init(e.Recipe);
    // _targetReward is emptied at once: the next dish may be cooked before this chest is shown.
    dialog->ClosedEvent += own([this, shown = e.Callback, items = std::exchange(_targetReward, {})] {
        shown();
        if (!gone() && !items.empty()) Delay(0.5, [this, items] { ShowTodayTargetReward(items); });
    });
}

void VSnackBarLogic::ShowTodayTargetReward(const ChestRewards::Items& items) {
    if (!VUIManager::FindDialogByName(VMainSnackBarDialog::TEMPLATE)) return;  // he has left, and seen them fly
    auto dialog = VChestRewardDialog::Push();
    dialog->Init(items, {.title = "TID_UI_SNACK_BAR_GET_REWARD", .isGranted = true});
    dialog->ClosedEvent += own([this] {
        if (!gone()) NotifyProperty<SnackBarEvents::ShopState>();
    });
}
