#include "game/activities/juice/VJuiceActiveLogic.h"

#include "engine/data/Json.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/juice/MainJuiceStationDialog.h"
#include "game/activities/juice/VJuiceActiveDialogHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/story/EventStories.h"
#include "game/story/VStoryTriggerEventData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VJuiceActiveLogic, 770);

using Helper = VJuiceActiveHelper;

static constexpr const char* TIP_SHOWN_KEY = "Juice_Code_Enough";

void VJuiceActiveLogic::registerEvents() {
    VEventHelper::RegisterEventHandle(Ref<VJuiceActiveLogic>(this));
    DefineProperty<JuiceProp::State>([] { return JuiceProp::State::Create(Helper::JuiceActiveData().state()); });
    Listen<GameEvents::UserDataLoaded>([this](auto&) { SerializeJuiceActiveTable(); });
    FollowEvent(this, ActivityTag(), [this](const EventNow& now) { Follow(now); });
    OfferPopDialog(this, VPopEvent::juice_station_fte, [] { return OfferFirstOrder(); });
    OfferPopDialog(this, VPopEvent::juice_station_point_tip, [] { return OfferPointTip(); });
}

void VJuiceActiveLogic::SerializeJuiceActiveTable() {
    auto row = VUserData::Current() ? Helper::JuiceActiveEntry() : nullptr;
    Helper::_menu = row ? JuiceMenu::Of(*row) : JuiceMenu();
}

// ---- the period ----

void VJuiceActiveLogic::Follow(const EventNow& now) {
    const VJuiceActiveData& station = Helper::JuiceActiveData();
    const PeriodStep step = now.StepFrom(station.state() == VJuiceState::Open, station.id());
    if (step == PeriodStep::Close) Close();
    if (step == PeriodStep::OpenNew || step == PeriodStep::Reopen) Open(now, step == PeriodStep::OpenNew);
    SerializeJuiceActiveTable();
    NotifyProperty<JuiceProp::State>();
}

// Its rows take turns, and each period is told anew.
static void forgetItsStories(int eventId) {
    for (StoryRow story : VGameTableTools::GetJuiceRelativeStories())
        if (EventIdOf(story) == eventId) VUserData::Current()->StoryTriggerEventData->ResetStory(story->Id);
}

void VJuiceActiveLogic::Open(const EventNow& now, bool isNew) {
    auto row = VTableManager::GetCollectionCookingByID(GameUtils::TryToConvertStringToInt(now.parameter));
    if (!row || !now.row) return Log::Error("<JuiceActivity> On.ActivityStateUpdated: JuiceEntry is null!");
    VJuiceActiveData& station = Helper::JuiceActiveData();
    Log::Info("<JuiceActivity> Open: {0}, {1}, {2}", now.uniqueId, row->Id, isNew);
    Helper::_needPlayEndStory = false;
    if (isNew) forgetItsStories(now.row->Id);
    if (isNew) Helper::_lastCollectElements.Clear();  // the home had no time to show them
    station.Open(now.uniqueId, row->Id, isNew || row->Id != station.juiceEntryId(), now.row->Id);
    station.RecentEventEnd =
        VActivityHelper::TimeStampOf(GameDate::Now()) + VActivityHelper::GetActivityIdEndCountdown(now.row->Id, true);
    Preferences.SetInt(JuiceStationOrderList::LAST_SELECTED_KEY, 0);
    Preferences.SetInt(TIP_SHOWN_KEY, 0);
}

// Its end is told only to who is there.
void VJuiceActiveLogic::Close() {
    constexpr int atMost = 60;
    VJuiceActiveData& station = Helper::JuiceActiveData();
    station.Close();
    const int sinceEnd = VActivityHelper::TimeStampOf(GameDate::Now()) - station.RecentEventEnd;
    Log::Info("<JuiceActivity> Closed with delta time {0}", sinceEnd);
    if (sinceEnd >= 0 && sinceEnd < atMost) Helper::_needPlayEndStory = true;
}

// ---- fruits and orders ----

void VJuiceActiveLogic::On(JuiceActiveEvent::AddJuiceElement& e) {
    for (auto& [fruit, count] : e.elements) Helper::JuiceActiveData().AddResource(Helper::ResourceTypeOf(fruit), count);
}

void VJuiceActiveLogic::On(JuiceActiveEvent::CollectOrder& e) {
    const JuiceMenu& menu = Helper::Menu();
    auto order = std::ranges::find(menu.orders, e.orderId, &JuiceOrder::id);
    const int scoreBefore = Helper::CurrentScore();
    const bool isMade = order != menu.orders.end() && Helper::JuiceActiveData().CollectOrder(*order, menu);
    if (isMade) PayReached(scoreBefore);
    e.callback(isMade);
    if (!isMade) return;
    Send(VAchievementEvent::AchievementAction::Create(EAchievementType::JuiceCollectOrder));
    Report(*order);
}

void VJuiceActiveLogic::PayReached(int scoreBefore) {
    const int score = Helper::CurrentScore();
    _reached.clear();
    const auto& rewards = Helper::Menu().rewards;
    for (int i = 0; i < rewards.Count(); ++i) {
        const JuiceReward& reward = rewards[i];
        if (reward.chestId < 1 || scoreBefore >= reward.priceNum || score < reward.priceNum) continue;
        for (const VChestRewardItem& item : ChestRewards::Draw({reward.chestId})) _reached.push_back(item);
        Send(BiEvents::VGB_Juice_Receive::Create(std::to_string(CurrentEventId()),
                                                 std::to_string(Helper::JuiceActiveData().juiceEntryId()),
                                                 std::to_string(i + 1)));
    }
    const auto flights = ChestRewards::Grant(_reached, "juice");
    if (auto station = VUIManager::FindDialogByName(MainJuiceStationDialog::TEMPLATE))
        ChestRewards::FlyAfter(station, flights);
}

static std::string countsAsJson(const Function<int(const std::string&)>& countOf) {
    Json counts = Json::object();
    for (const JuiceCollection& juice : Helper::Menu().juices) counts[juice.type] = std::to_string(countOf(juice.type));
    return PrintJson(counts);
}

void VJuiceActiveLogic::Report(const JuiceOrder& order) {
    const auto glasses = Helper::GetJuiceCount(order);
    Send(JuiceActiveEvent::BiCostTarget::Create(
        std::to_string(Helper::JuiceActiveData().RecentEventId()), Helper::ActivityTag,
        countsAsJson([&](auto& color) { return glasses.Get(color); }),
        countsAsJson([](auto& color) { return Helper::JuiceActiveData().ResourceCount(color); }),
        Helper::CurrentScore(), order.rewardCount));
}

// ---- what opens by itself ----

Ref<VGameDialogBase> VJuiceActiveLogic::OfferFirstOrder() {
    const std::string key = "Juice_Fte_Popped" + std::to_string(Helper::JuiceActiveData().id());
    if (Preferences.GetInt(key) != 0 || !Helper::ShouldTriggerJuiceFTE()) return nullptr;
    Preferences.SetInt(key, 1);
    return VJuiceActiveDialogHelper::OpenMainDialog();
}

Ref<VGameDialogBase> VJuiceActiveLogic::OfferPointTip() {
    if (!Helper::IsJuiceOpen() || Helper::IsJuiceActivityFinished() || Preferences.GetInt(TIP_SHOWN_KEY) != 0 ||
        !Helper::NeedCollectElements().empty())
        return nullptr;
    Preferences.SetInt(TIP_SHOWN_KEY, 1);
    return VJuiceActiveDialogHelper::OpenPointTipDialog();
}
