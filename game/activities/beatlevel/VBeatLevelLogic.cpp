#include "game/activities/beatlevel/VBeatLevelLogic.h"

#include "game/activities/VEventHelper.h"
#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VMainBeatLevelFlowerDialog.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/beginner/VNewBeginnerEventHelper.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/level/VEraseManager.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/PopFlow.h"
#include "game/tables/VGameTableTools.h"

LOGIC(VBeatLevelLogic, 580);

using Helper = VBeatLevelHelper;

namespace {
constexpr int TIMELINE = 2;  // on the calendar

VBeatLevelData& record() { return Helper::BeatLevelData(); }

bool isForNewcomers(Helper::Entry row) {
    return row && Helper::IsBeatLevelTypeEqual(row->Type, Helper::BEATLEVEL_NEWER);
}

bool isLimitedRunOn() {
    const bool isOver = Clocks::AreCertain() && ServerTime::Now() >= record().endTime();
    return record().isLimitTime() && !isOver;
}
}  // namespace

void VBeatLevelLogic::registerEvents() {
    VEventHelper::RegisterEventHandle(Ref<VBeatLevelLogic>(this));
    DefineProperty<BeatLevelProp::State>([] { return BeatLevelProp::State::Create(record().state()); });
    FollowEvent(this, ActivityTag(), [this](const EventNow& now) { Follow(now); });
    Repeat(0.5, [this] { EndLimitedRun(); });
    OfferPopDialog(this, VPopEvent::beat_level, [] { return OfferFirstDialog(); });
    OfferPopDialog(this, VPopEvent::beat_level_reward, [this] { return FlyRewards(); });
    OfferPopDialog(this, VPopEvent::five_flower_complete_three, [] { return OfferFiveFlowers(); });
    ShowPointsInDebugDialog();
}

int VBeatLevelLogic::CurrentEventId() const {
    auto event = Helper::EventOf(record().beatLevelId());
    return event ? event->Id : -1;
}

// ---- runs ----

// The limited run of somebody who came back, and a newcomer's first one, end by themselves.
void VBeatLevelLogic::Follow(const EventNow& event) {
    if (isLimitedRunOn()) return;
    EventNow now = event;
    auto row = VTableManager::GetBeatLevelByID(GameUtils::TryToConvertStringToInt(now.parameter));
    if (!row) now.runs = false;
    const bool wasForNewcomers = isForNewcomers(Helper::GetCurBeatLevelEntry());
    if (now.runs && isForNewcomers(row) && wasForNewcomers) {
        if (!IsEventRunning()) LeaveNewcomersEvent();
        return;
    }
    switch (now.StepFrom(IsEventRunning(), record().id())) {
        case PeriodStep::None: return;
        case PeriodStep::OpenNew: return Open(now.uniqueId, row->Id, true);
        case PeriodStep::Reopen: return Open(now.uniqueId, row->Id, row->Id != record().beatLevelId());
        case PeriodStep::Close:
            if (!wasForNewcomers) Close();
    }
}

void VBeatLevelLogic::Open(int uniqueId, int beatLevelId, bool isNew) {
    record().Open(uniqueId, beatLevelId, isNew);
    NotifyProperty<BeatLevelProp::State>();
    Send(GameEvents::EventOpen::Create(ActivityTag()));
}

void VBeatLevelLogic::Close() {
    record().Close();
    NotifyProperty<BeatLevelProp::State>();
}

// He has had its chest, so what comes after it may begin.
void VBeatLevelLogic::LeaveNewcomersEvent() {
    const int current = VBeginnerEventHelper::CurrentEventId();
    Send(BeginnerEvent::CloseBeginnerEventUntil::Create(current));
    if (auto next = VGameTableTools::FindAfterBeginnerEvent(current))
        Send(BeginnerEvent::ManuallyOpenCurrentBeginnerEvent::Create(next->Id));
}

void VBeatLevelLogic::EndLimitedRun() {
    if (!record().isLimitTime() || !IsEventRunning() || isLimitedRunOn()) return;
    Close();
    Follow(EventNow::Of(ActivityTag()));
}

void VBeatLevelLogic::On(GameEvents::TryOpenRegressEvent& e) {
    const bool isTaken = IsEventRunning() && record().isLimitTime();
    const bool isPastBeginners =
        VBeginnerEventHelper::BeginnerEventsFinished() && VNewBeginnerEventHelper::IsFinished();
    if (!VTableManager::GetBeatLevelByID(e.beatLevelId) || isTaken || !isPastBeginners) return e.callback(false);
    const int duration = VGameRuntime::GameConfig()->PlayerBackEventTime;
    if (const int sameOnCalendar = Helper::GetRegressCalenderEventId(); sameOnCalendar > 0)
        Send(GameEvents::CalenderSilentEvent::Create(sameOnCalendar, true));
    Send(GameEvents::CalenderSilentType::Create(TIMELINE, (ServerTime::Now() + duration).Stamp()));
    record().OpenLimitTime(VTimeUtils::TimeToDateInt(GameDate::Now()), e.beatLevelId, duration);
    NotifyProperty<BeatLevelProp::State>();
    Send(GameEvents::EventOpen::Create(ActivityTag()));
    e.callback(true);
}

// The calendar has gone on to another row of the timeline: what returning players had may come again after it.
void VBeatLevelLogic::On(GameEvents::CalenderTriggerEvent& e) {
    const int sameOnCalendar = Helper::GetRegressCalenderEventId();
    if (!IsEventRunning() && e.type == TIMELINE && sameOnCalendar > 0 && sameOnCalendar != e.eventId)
        Send(GameEvents::CalenderSilentEvent::Create(sameOnCalendar, false));
}

// ---- wins ----

void VBeatLevelLogic::On(GameEvents::BeatLevel& e) {
    if (!Helper::IsActivetyOpenAndSame(e.uniqueId)) return;
    record().PassLevel(e.playCount);
    ShowPointsInDebugDialog();
    auto row = Helper::GetCurBeatLevelEntry();
    if (!row) return;
    if (const int chest = NextChest(); chest >= 0 && Helper::ReachRewardCount(chest)) GrantChest(chest);
    int reached = 0;
    while (reached < row->LevelPointNumCount && row->LevelPointNum[reached] > 0 && Helper::ReachRewardCount(reached))
        ++reached;
    Send(BiEvents::VGB_SendBeatLevelBi::Create(row->Type, record().passNum(), std::to_string(row->Id), reached,
                                               record().LastWin().added));
}

int VBeatLevelLogic::NextChest() {
    auto row = Helper::GetCurBeatLevelEntry();
    for (int chest = 0; chest < row->LevelPointNumCount; ++chest)
        if (row->LevelPointNum[chest] != 0 && !record().IsChestGranted(chest)) return chest;
    return -1;
}

void VBeatLevelLogic::GrantChest(int chest) {
    const auto items = VChestUtils::GenerateChestItems(Helper::GetBeatLevelChestId(chest));
    record().MarkChestGranted(chest, items);
    for (const FlyingReward& reward : ChestRewards::Grant(items, Helper::IsFlower() ? "flower_level" : "beat_level"))
        _toFly.push_back(reward);
    if ((Helper::IsFlower() || Helper::IsFlowerFive()) && Helper::IsFinished())
        Send(VAchievementEvent::AchievementAction::Create(EAchievementType::CompleteWaterFlower));
    if (!Helper::Is(Helper::BEATLEVEL_NEWER)) return;
    record().lastRewardTime = ServerTime::Now();
    Close();
    Send<BeginnerEvent::ManuallyCloseCurrentBeginnerEvent>();
}

void VBeatLevelLogic::ShowPointsInDebugDialog() {
    Send(GameEvents::DebugSetValue::Create("BeatLevel:",
                                           Format("{0} / {1}", record().passNum(), Helper::GetBeatLevelTotalCount())));
}

// ---- what opens by itself ----

Ref<VGameDialogBase> VBeatLevelLogic::OfferFirstDialog() {
    if (VMatch3::VEraseManager::IsInM3() || !Helper::IsActivityFirstOpen()) return nullptr;
    record().poped = true;
    return Helper::ShowBeatLevelOpenDialog(record().beatLevelId(), {}, true);
}

Ref<VGameDialogBase> VBeatLevelLogic::OfferFiveFlowers() {
    const bool isDue = Helper::IsFlowerFive() && Helper::ReachRewardCount(VMainBeatLevelFlowerDialog::LATE_FLOWER) &&
                       Preferences.GetInt(VMainBeatLevelFlowerDialog::SHOWN_RUN_KEY) != record().id();
    return isDue ? Helper::ShowBeatLevelOpenDialog(record().beatLevelId(), {}, true) : nullptr;
}

// The queue has not come to it: then the counters show at once what he has.
void VBeatLevelLogic::On(PopDialogEvents::PopDialogsFinish& e) {
    if (e.condition == VPopCondition::m3_pass) _toFly.clear();
}

// The chest that a win has granted flies to his things when he is home again.
Ref<VGameDialogBase> VBeatLevelLogic::FlyRewards() {
    constexpr double between = 0.1;
    const auto rewards = std::exchange(_toFly, {});
    if (rewards.empty()) return nullptr;
    ChestRewards::FlyOneByOne(rewards, 0);
    const bool isLast = IsEventRunning() && Helper::IsOnetimeIce() && Helper::IsFinished();
    const double toLand = isLast ? 1.5 : 0.5;
    return PopFlow(own([=, this](Callback<> next) {
        Delay(between * rewards.Count() + toLand, [=] {
            if (!isLast) return next();
            Helper::ShowBeatLevelOpenDialog(record().beatLevelId(), next, false);
        });
    }));
}
