#include "game/activities/bakecake/VBakeCakeLogic.h"

#include "game/activities/IsFestivalTime.h"
#include "game/activities/bakecake/VBakeCakePoolHelper.h"
#include "game/activities/bakecake/VMainBakeCakeDialog.h"
#include "game/activities/chests/PayUnasked.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/VUserData.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/story/EventStories.h"
#include "game/story/VStoryTriggerEventData.h"

LOGIC(VBakeCakeLogic, 900);

using Helper = VBakeCakeHelper;
using Pool = VBakeCakePoolHelper;

static Ref<VGameDialogBase> showDialog() {
    return Helper::PushOnce<VMainBakeCakeDialog>(VMainBakeCakeDialog::TEMPLATE);
}

void VBakeCakeLogic::Init() {
    OfferPopDialog(this, VPopEvent::bake_cake_finish, [] {
        const bool isDue = Helper::CheckCanSettlement() && Helper::HaveChestToTake() && Helper::IsOtaBundleReady();
        return isDue ? showDialog() : nullptr;
    });
    OfferPopDialog(this, VPopEvent::bake_cake_normal, [this] { return IsDialogDue() ? showDialog() : nullptr; });
}

bool VBakeCakeLogic::IsDialogDue() const {
    if (!MayOpenByItself()) return false;
    return Helper::HaveChestToTake() || EventData()->HaveBrandNew() || StaysClosed("not have new cake!");
}

void VBakeCakeLogic::On(BakeCakeEvents::OpenBakeCakeDialog&) {
    if (IsEventRunning()) showDialog();
}

// ---- the period ----

bool VBakeCakeLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) {
    return VBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState) || IsFestivalTime() ||
           IsLastPeriodUnsettled();
}

// Not when last year's row, or the dialog in its bundle, is no longer published. A bundle may still be on its way.
static bool canEndBeTold() {
    if (!Helper::CurrentEventCfg() || !Helper::EndStory()) return false;
    return !Helper::IsOtaBundleReady() || VUIManager::HasDialog("Main_Bake_Cake_Finish_Dialog", Helper::BundleName());
}

// The end of who has never been told the beginning is of no interest.
bool VBakeCakeLogic::IsLastPeriodUnsettled() const {
    const int last = CurrentEventId();
    if (last == Helper::DiscardEventId || !VEventHelper::IsEventStoryPass(last, StoryTiming::Start) ||
        !EventData()->IsRealClose() || !canEndBeTold())
        return false;
    if (!VEventHelper::IsEventStoryPass(last, StoryTiming::End)) {
        Log::Info("[VBakeCakeLogic VBaseEventLogic] CheckBlockedOpenEvent Story End no passed");
        return true;
    }
    if (EventData()->TotalCakeNum() < 1) return false;
    Log::Info("[VBakeCakeLogic VBaseEventLogic] CheckBlockedOpenEvent TotalCakeNum > 0");
    return true;
}

void VBakeCakeLogic::OpenNewEvent(int uniqueId, int eventId) {
    NotAsPlay([this] {  // of a period whose end could not be told
        PayUnasked(ExchangeFullGroups(), "bake_cake");
        OnConvertCakeIntoEnergy();
    });
    VBaseEventLogic::OpenNewEvent(uniqueId, eventId);
    Pool::InitPool();
}

List<std::string> VBakeCakeLogic::GetEventManuallyBundleNames() {
    const bool isNeeded =
        Helper::IsShowCloseStory(true) || EventData()->TotalCakeNum() > 0 || Helper::HaveChestToTake();
    return isNeeded ? List<std::string>{Helper::BundleName()} : List<std::string>{};
}

// ---- its stories ----

std::optional<StoryTimingData> VBakeCakeLogic::GetTriggerStoryTiming(bool isEnterHome) const {
    if (!Helper::IsShowCloseStory(isEnterHome)) return {};
    return StoryTimingData{.Timing = StoryTiming::End, .EventId = CurrentEventId(), .CheckResState = true};
}

// The story of the end comes again while cakes are left, as its dialog turns them into energy.
List<StoryTimingData> VBakeCakeLogic::GetCorrectStoryTimings() const {
    auto moments = VBaseEventLogic::GetCorrectStoryTimings();
    if (Helper::IsEventClose() && EventData()->IsRealClose() && EventData()->TotalCakeNum() > 0 &&
        VEventHelper::IsEventStoryPass(CurrentEventId(), StoryTiming::End))
        moments.push_back({.Timing = StoryTiming::End,
                           .EventId = CurrentEventId(),
                           .CheckResState = true,
                           .IsForceResetStory = true});
    return moments;
}

bool VBakeCakeLogic::CheckStoryTriggerEventPushDialog(const std::string& storyId) const {
    auto story = VTableManager::GetStoryByID(storyId);
    const StoryTiming timing = story ? TimingOf(story) : StoryTiming::Invalid;
    if (timing == StoryTiming::End && EventData()->TotalCakeNum() < 1) {
        Log::Info("<VBakeCakeLogic> CheckStoryTriggerEventPushDialog Story show end TotalCakeNum  = 0");
        return false;
    }
    if (timing == StoryTiming::Start && Helper::IsEventClose()) {
        Log::Info("<VBakeCakeLogic> CheckStoryTriggerEventPushDialog Story show start  event close");
        return false;
    }
    return true;
}

void VBakeCakeLogic::On(BakeCakeEvents::CloseBakeCakeDialog&) {
    if (CurrentEventId() == Helper::DiscardEventId)
        Send<GameEvents::CheckTriggerBakeCakeStory>();
    else
        Send(GameEvents::CheckTriggerEventStory::Create(ActivityTag()));
}

// The story that ends the retired event comes again while cakes are left.
void VBakeCakeLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    if (!IsTimeToTellAnew(e) || !VUserData::Current()) return;
    if (!Helper::IsDiscardEventSettlement() || EventData()->TotalCakeNum() < 1) return;
    auto story = Helper::EndStory();
    if (story && VUserData::Current()->IsStoryPassed(story))
        VUserData::Current()->StoryTriggerEventData->ResetStory(story->Id);
}

// The last dialog asks for the settlement. Without cakes there is no such dialog.
void VBakeCakeLogic::On(GameEvents::StoryEnd& e) {
    auto end = Helper::EndStory();
    if (end && end->Id == e.storyId && !CheckStoryTriggerEventPushDialog(e.storyId)) SettlementBakeCake(e.storyId);
}

void VBakeCakeLogic::SettlementBakeCake(const std::string& storyId) {
    auto story = Helper::EndStory();
    if (!story || story->Id != storyId) return;
    if (!Helper::IsDiscardEventSettlement() && !EventData()->IsRealClose()) return;
    OnConvertCakeIntoEnergy();
    EventData()->CompletedSettlement();
    RefreshEventState();
}

void VBakeCakeLogic::OnConvertCakeIntoEnergy() {
    if (EventData()->TotalCakeNum() < 1) return;
    const auto energy = FlyingReward::Grant(VItemType::UNLIMITED_ENERGY, Helper::EnergyForCakes(), "bake_cake");
    EventData()->ClearCakeList();
    if (auto dialog = VUIManager::FindDialogByName("Main_Bake_Cake_Finish_Dialog"))
        ChestRewards::FlyAfter(dialog, {energy});
}

// ---- cakes ----

// Takes a cake also from a level that was begun before the end.
void VBakeCakeLogic::On(BakeCakeEvents::CollectCake& e) {
    VBakeCakeEventData& data = *EventData();
    data.PassLevel();
    Pool::UpdateCakePool(false);
    Log::Info("<BakeCake> Collect Cake: `{0}'.", e.CakeId);
    data.ReceiveCake(e.CakeId, 1);
    Send(BiEvents::VGB_CakeGain::Create(1, data.GetCakeCount(e.CakeId), e.UUID, std::to_string(e.CakeId),
                                        std::to_string(data.EventId())));
    Pool::TakeCake(e.CakeId);
    if (!Pool::IsPoolEmpty()) return;
    Log::Info("<BakeCake> CakePool Empty! Refresh...");
    Pool::FillAnew();
}

// Groups that share a cake: it goes to the earlier one.
List<int> VBakeCakeLogic::ExchangeFullGroups() {
    List<int> chests;
    const std::string event = std::to_string(CurrentEventId());
    for (Helper::Recipe recipe : Helper::GetBakeCakeEntries()) {
        const int times = EventData()->GetExchangeCount(recipe);
        if (times < 1) continue;
        EventData()->ExchangeCakeForChest(recipe, times, loose([=](int cakeId, int left) {
            Send(
                BiEvents::VGB_CakeCost::Create(times, left, std::to_string(cakeId), std::to_string(recipe->Id), event));
        }));
        for (int i = 0; i < times; ++i) chests.push_back(recipe->Chest);
    }
    return chests;
}

void VBakeCakeLogic::On(BakeCakeEvents::TakeAllBakeCakeReward& e) {
    const List<int> chests = ExchangeFullGroups();
    if (chests.empty()) {
        Log::Info("[VBakeCakeLogic] OnTakeRewardAll not have chest to take!");
        return e.Callback({});
    }
    Send(EventBase::UpdateState::Create(EventData()->State(), ActivityTag()));  // its button promised a chest
    std::string claimed;
    for (int chest : chests) claimed += (claimed.empty() ? "" : ",") + std::to_string(chest);
    Log::Info("<BakeCake> Claim Chest: {0}!", claimed);
    auto dialog = VChestRewardDialog::PushOver(
        VUIManager::FindDialogByName(VMainBakeCakeDialog::TEMPLATE), ChestRewards::Draw(chests),
        {.chestPosition = e.ChestTransform ? e.ChestTransform->WorldPosition() : Vector3{},
         .slot = "bake_cake",
         .noDelayAnimation = true});
    dialog->ClosedEvent += loose([chests, taken = e.Callback] { taken(chests); });
}
