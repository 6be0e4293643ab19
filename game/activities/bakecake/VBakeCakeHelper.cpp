#include "game/activities/bakecake/VBakeCakeHelper.h"

#include "game/activities/EventNow.h"
#include "game/activities/bakecake/VMainBakeCakeGetDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/EventStories.h"
#include "game/story/VStoryTriggerType.h"
#include "game/tables/queries/Search.h"

Ptr<VBakeCakeEventData> VBakeCakeHelper::EventData() { return VUserData::Current()->BakeCakeData.get(); }

// ---- chests ----

List<VBakeCakeHelper::Recipe> VBakeCakeHelper::GetBakeCakeEntries() {
    auto event = CurrentEventCfg();
    if (!event) return {};
    return Where(VTableManager::GetBakeCake().entries,
                 [type = event->GetEventParamByIndex(1)](auto recipe) { return recipe->Type == type; });
}

bool VBakeCakeHelper::HaveChestToTake() {
    return std::ranges::any_of(GetBakeCakeEntries(), [](Recipe recipe) { return IsChestCanTake(recipe->Id); });
}

bool VBakeCakeHelper::IsChestCanTake(int recipeId) {
    return EventData()->GetExchangeCount(VTableManager::GetBakeCakeByID(recipeId)) > 0;
}

void VBakeCakeHelper::ShowBakeCakeReward(int cakeId, const Callback<>& next) {
    constexpr const char* name = "Main_Bake_Cake_Get_Dialog";
    auto dialog = VUIManager::HasDialog(name, BundleName()) ? PushOnce<VMainBakeCakeGetDialog>(name) : nullptr;
    if (!dialog) return next();
    dialog->Init(cakeId);
    dialog->ClosedEvent += next;
}

// ---- the end ----

int VBakeCakeHelper::EnergyForCakes() {
    return EventData()->TotalCakeNum() * VGameRuntime::GameConfig()->BakeCakeFinishRewardTimes;
}

bool VBakeCakeHelper::CheckCanSettlement() {
    return CurrentEventId() == DiscardEventId ? CanSettleDiscardedEvent() : IsEndStoryDue();
}

bool VBakeCakeHelper::IsShowCloseStory(bool isEnterHome) {
    return CheckCanSettlement() && !(isEnterHome && HaveChestToTake());
}

StoryRow VBakeCakeHelper::EndStory() {
    const int id = CurrentEventId();
    return id == DiscardEventId ? GetDiscardBakeCakeStory(id, StoryTiming::End)
                                : VEventHelper::StoryOf(id, StoryTiming::End);
}

// ---- the retired event ----

bool VBakeCakeHelper::IsDiscardEventSettlement() {
    return IsEventClose() && CurrentEventId() == DiscardEventId && EventData()->LastEndId() > 0;
}

bool VBakeCakeHelper::CanSettleDiscardedEvent() {
    return VEventHelper::IsActivityAndCalenderInit() && IsDiscardEventSettlement() &&
           IsDiscardStoryPassed(DiscardEventId, StoryTiming::Start) &&
           !IsDiscardStoryPassed(DiscardEventId, StoryTiming::End) && !EventNow::Of(ActivityTag).runs;
}

List<StoryRow> VBakeCakeHelper::GetDiscardBakeCakeStoryEntries(int eventId) {
    if (!VTableManager::GetEventByID(eventId)) return {};
    return Where(VTableManager::GetStory().entries, [eventId](StoryRow story) {
        return KindOf(story) == VStoryTriggerType::BakeCakeEvent && EventIdOf(story) == eventId;
    });
}

StoryRow VBakeCakeHelper::GetDiscardBakeCakeStory(int eventId, StoryTiming timing) {
    return First(GetDiscardBakeCakeStoryEntries(eventId),
                 [timing](StoryRow story) { return TimingOf(story) == timing; });
}

bool VBakeCakeHelper::IsDiscardStoryPassed(int eventId, StoryTiming timing) {
    auto story = GetDiscardBakeCakeStory(eventId, timing);
    return !story || VUserData::Current()->IsStoryPassed(story);
}

std::string VBakeCakeHelper::DumpBakeData() {
    const VBakeCakeEventData& data = *EventData();
    return Format(
        "bake unique Id:{0}\nbake evet Id:{1}\nbake state:{2}\nbake LastCakeId:{3}\nbake ChestCount:{4}\n"
        "bake HaveBrandNew:{5}\n",
        data.UniqueId(), data.EventId(), NameOf(data.State()), data.LastCakeId(), data.ChestCount(),
        data.HaveBrandNew());
}
