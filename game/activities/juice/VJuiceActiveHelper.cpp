#include "game/activities/juice/VJuiceActiveHelper.h"

#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/match3/model/BoardEnums.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/story/EventStories.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/Search.h"

using Helper = VJuiceActiveHelper;

namespace {
struct Fruit {
    const char* color;
    Helper::ElementName name;
};
constexpr Fruit fruits[] = {{"red", Helper::ElementName::NORMAL_E},   {"green", Helper::ElementName::NORMAL_D},
                            {"blue", Helper::ElementName::NORMAL_A},  {"yellow", Helper::ElementName::NORMAL_B},
                            {"white", Helper::ElementName::NORMAL_C}, {"purple", Helper::ElementName::NORMAL_F}};
}  // namespace

VJuiceActiveData& Helper::JuiceActiveData() { return *VUserData::Current()->JuiceActiveData; }
Row<VTableCollectionCooking::Entry> Helper::JuiceActiveEntry() {
    return VTableManager::GetCollectionCookingByID(JuiceActiveData().juiceEntryId());
}

// ---- the period ----

bool Helper::IsJuiceOpen() { return JuiceActiveData().state() == VJuiceState::Open && IsJuiceStoryPassed(); }

bool Helper::IsJuiceActivityFinished() {
    return !Menu().orders.empty() && JuiceActiveData().CollectedCount() == Menu().orders.Count();
}

int Helper::GetEndCountdown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }

bool Helper::IsJuiceStoryPassed() {
    auto event = EventNow::Of(ActivityTag).RunningRow();
    if (!event) return false;
    StoryRow start = First(VGameTableTools::GetJuiceRelativeStories(), [event](StoryRow story) {
        return EventIdOf(story) == event->Id && TimingOf(story) == StoryTiming::Start;
    });
    return start && VUserData::Current()->IsStoryPassed(start);
}

// ---- its bundle ----

std::string Helper::GetJuiceBundleName() {
    auto event = EventNow::Of(ActivityTag).RunningRow();
    if (!event) event = VTableManager::GetEventByID(JuiceActiveData().RecentEventId());
    return event ? event->OtaBundle : "";
}

std::string Helper::GetJuiceBundlePath() {
    const std::string bundle = GetJuiceBundleName();
    if (bundle.empty()) Log::Warning("GetJuiceBunldeName is null");
    return bundle.empty() ? "" : "Event/" + bundle;
}

std::string Helper::GetJuiceResourceIconPath(ElementName fruit) {
    const std::string color = ResourceTypeOf(fruit);
    return color.empty() ? "" : GetJuiceResourceIconPath(color);
}

std::string Helper::GetJuiceResourceIconPath(const std::string& color) {
    return Format("{0}/UI/{1}_juice_station_common", GetJuiceBundlePath(), color);
}

bool Helper::IsResourceReady(const std::string& bundle) { return VEventHelper::IsReadyOrNotNeeded(bundle); }

// ---- orders ----

List<JuiceOrder> Helper::NextOrders() {
    List<JuiceOrder> next;
    for (const JuiceOrder& order : Menu().orders)
        if (next.Count() < orderCount && !JuiceActiveData().IsCollected(order.id)) next.push_back(order);
    return next;
}

int Helper::CurrentScore() {
    int score = 0;
    for (const JuiceOrder& order : Menu().orders)
        if (JuiceActiveData().IsCollected(order.id)) score += order.rewardCount;
    return score;
}

Helper::Colors Helper::GetJuiceCount(const JuiceOrder& order) {
    Colors glasses;
    for (auto& [color, needed] : order.juices) {
        const int each = Menu().Juice(color).resourceCount;
        glasses[color] = each > 0 ? JuiceActiveData().ResourceCount(color) / each : 0;
    }
    return glasses;
}

bool Helper::CheckCanCollect(const JuiceOrder& order) {
    const Colors glasses = GetJuiceCount(order);
    return std::ranges::all_of(order.juices, [&](auto& juice) { return glasses.Get(juice.first) >= juice.second; });
}

bool Helper::HasCanClaimOrder() {
    return std::ranges::any_of(Menu().orders, [](const JuiceOrder& order) {
        return !JuiceActiveData().IsCollected(order.id) && CheckCanCollect(order);
    });
}

bool Helper::HasFinishedOrder() { return JuiceActiveData().CollectedCount() > 0 || HasCanClaimOrder(); }

bool Helper::ShouldTriggerJuiceFTE() {
    return IsJuiceOpen() && !IsJuiceActivityFinished() && HasCanClaimOrder() && CurrentScore() < 1;
}

// ---- fruits ----

std::string Helper::ResourceTypeOf(ElementName name) {
    for (const Fruit& fruit : fruits)
        if (fruit.name == name) return fruit.color;
    Log::Error("Get juice Icon juicesValueKey dont contain Name:{0}", NameOf(name));
    return "";
}

Helper::Colors Helper::GetNeedCollectElementCount() {
    Colors needed, missing;
    for (const JuiceOrder& order : Menu().orders)
        if (!JuiceActiveData().IsCollected(order.id))
            for (auto& [color, glasses] : order.juices) needed[color] += Menu().FruitsFor(order, color);
    for (auto& [color, count] : needed)
        if (const int lacks = count - JuiceActiveData().ResourceCount(color); lacks > 0) missing[color] = lacks;
    return missing;
}

List<Helper::ElementName> Helper::NeedCollectElements() {
    List<ElementName> names;
    for (auto& [color, count] : GetNeedCollectElementCount())
        for (const Fruit& fruit : fruits)
            if (color == fruit.color) names.push_back(fruit.name);
    return names;
}

Helper::Elements Helper::SortJuiceElements(const Elements& counts) {
    Elements sorted;
    for (const Fruit& fruit : fruits)
        if (counts.Has(fruit.name)) sorted[fruit.name] = counts.Get(fruit.name);
    return sorted;
}

Helper::Elements Helper::CopyLastCollectedElementCount() {
    Log::Info("<JuiceStation> On<TryPopDialog>, Play Element Animation.");
    return std::exchange(_lastCollectElements, {});
}
