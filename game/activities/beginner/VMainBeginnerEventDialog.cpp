#include "game/activities/beginner/VMainBeginnerEventDialog.h"

#include "engine/motion/Tween.h"
#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/tables/queries/Search.h"

TYPE_NAME(VMainBeginnerEventDialog, "Main_Beginner_Event_Dialog");

using Dialog = VMainBeginnerEventDialog;
using Events = VBeginnerEventHelper;

// The first event needs no explanation, and what is switched off has no place on the road.
static List<Events::Entry> eventsOfTheRoad() {
    auto events = Where(VTableManager::GetBeginnerEvent().entries, [](Events::Entry row) { return row->IsWork != 0; });
    if (!events.empty()) events.erase(events.begin());
    return events;
}

void Dialog::Init(bool fromPopup) {
    const List<Events::Entry> events = eventsOfTheRoad();
    _fromPopup = fromPopup;
    _canClick = !fromPopup;
    _started = static_cast<int>(std::ranges::count_if(events, [](Events::Entry event) {
        return Events::GetBeginnerEventState(event->Id) != VActivityState::NotYetCome;
    }));
    for (int i = 0; i < compItems.Count(); ++i) {
        compItems[i]->object->SetActive(events.Has(i));
        if (events.Has(i)) compItems[i]->Init(events[i]);
    }
    PlaceMarker(_started - (fromPopup ? 1 : 0));
    cpBubble->InitReward(VGameRuntime::GameConfig()->BeginnerEventReward);
    if (Events::CanClaimReward()) ClaimReward();
    const bool isTaken = Events::IsRewardClaimed() && _reward.empty();
    goChest->SetActive(!isTaken);
    goOpenChestIcon->SetActive(isTaken);
}

void Dialog::PlaceMarker(int started) {
    goPlayer->position.x = goStopArray[std::clamp(started, 0, goStopArray.Count() - 1)]->position.x;
}

void Dialog::ClaimReward() {
    const int chest = VGameRuntime::GameConfig()->BeginnerEventReward;
    _reward = ChestRewards::Draw({chest});
    Events::BeginnerEventData().ClaimReward(chest);
    ChestRewards::GrantAndFlyAfter(this, _reward, "beginner_event");
}

void Dialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    StartRoutine(ShowNews());
}

Routine Dialog::ShowNews() {
    constexpr float step = 1;
    if (_fromPopup) {
        const int stop = std::min(_started, goStopArray.Count() - 1);
        Tween::Value(this, goPlayer->position.x, goStopArray[stop]->position.x, step,
                     [this](float x) { goPlayer->position.x = x; });
        co_await Seconds(step);
        if (compItems.Has(_started - 1)) PlayObjectAnimation(compItems[_started - 1]->object, "A_box_open");
    }
    if (!_reward.empty()) {
        PlayObjectAnimation(goChest, "A_box_open");
        co_await Seconds(step);
        auto chest = VChestRewardDialog::Push();
        chest->Init(_reward, {.slot = "beginner_event", .isGranted = true});
        goChest->SetActive(false);
        goOpenChestIcon->SetActive(true);
    }
    _canClick = true;
}

// ---- where he goes from here ----
void Dialog::Leave(Callback<> callback) {
    if (!std::exchange(_canClick, false)) return;
    CloseAndPreserveMask(std::move(callback));
}
void Dialog::OnClickStartGame() { Leave(loose(&VGameStartButton::PrepareNextLevel)); }
void Dialog::OnClickReward() {
    constexpr float above = 60;
    if (!_canClick) return;
    cpBubble->SetWorldPos(goChest->WorldPosition() + Vector3{0, above});
    cpBubble->Show();
}
void Dialog::OnClose() {
    if (_canClick) VGameDialogBase::OnClose();
}
