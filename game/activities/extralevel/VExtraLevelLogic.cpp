#include "game/activities/extralevel/VExtraLevelLogic.h"

#include "game/activities/VEventHelper.h"
#include "game/activities/extralevel/VMainExtraLevelDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/WaitForTask.h"
#include "game/shell/AddFaceElement.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/PopFlow.h"

LOGIC(VExtraLevelLogic, 920);

using Helper = VExtraLevelHelper;

void VExtraLevelLogic::Init() {
    OfferPopDialog(this, VPopEvent::extra_level_chest_change, [this] { return ShowSettlement(true); });
    OfferPopDialog(this, VPopEvent::extra_level_fail, [this] { return ShowSettlement(false); });
    OfferPopDialog(this, VPopEvent::extra_level_finish, [this] { return OfferLastChests(); });
    Repeat(1, [] { UpdateRecoveryFull(); });
}

// ---- editions ----

// The next one waits until the last one's chests are given, also one that he may be winning now, and its story is told.
bool VExtraLevelLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) {
    if (VBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState)) return true;
    const bool hasBegun = VEventHelper::IsEventStoryPass(Helper::CurrentEventId(), StoryTiming::Start);
    if (!hasBegun || !EventData()->IsRealClose()) return false;
    const int levels = EventData()->LevelIndex() + (Helper::IsInExtraLevel() ? 1 : 0);
    if (!Helper::GetUnclaimedRewardChestIds(levels).empty()) return true;
    return Helper::IsShowFinishStory() || Helper::IsShowCloseStory();
}

std::optional<StoryTimingData> VExtraLevelLogic::GetTriggerStoryTiming(bool) const {
    if (Helper::IsShowFinishStory()) return StoryTimingData{StoryTiming::Finish, Helper::CurrentEventId()};
    if (Helper::IsShowCloseStory()) return StoryTimingData{StoryTiming::End, Helper::CurrentEventId()};
    return std::nullopt;
}

// ---- its screen ----

void VExtraLevelLogic::On(ExtraLevelEvents::EnterExtraLevel& e) { e.onEnter(ShowScreen(e.reason)); }

// After a level it begins as it was before, so that the change can be shown.
bool VExtraLevelLogic::ShowScreen(VExtraLevelPositionReason reason) const {
    if (!Helper::IsOtaBundleReady()) return false;
    auto dialog = Helper::ShowDialog();
    AddFaceElement(FaceElementTypes::Extra_Level_Energy, "Widgets/Extra_Level_Energy");
    const int now = EventData()->LevelIndex();
    if (reason == VExtraLevelPositionReason::LEVEL_FINISH) {
        dialog->Init(_enterGameLevelIndex);
        dialog->UpdateLevelNumUi(now);
    } else {
        dialog->Init(now);
    }
    return true;
}

void VExtraLevelLogic::On(ExtraLevelEvents::CheckStartExtraLevel&) {
    if (!IsEventRunning()) return Helper::ShowTimeOutDialog();
    if (Helper::IsEmptyEnergy()) return Helper::ShowEnergyDialog();
    if (!Helper::IsEventCompleted()) Send(GameEvents::ExtraLevelPrepare::Create(Helper::GetLevelId()));
}

void VExtraLevelLogic::On(ExtraLevelEvents::ExtraLevelBackToMainRoom& e) {
    RefreshEventState();  // the next edition may have waited for a level
    auto isBack = loose([finished = e.finishCallBack](bool ok) {
        finished(ok);
        if (ok) Send(PopDialogEvents::PopCondition::Create(VPopCondition::switch_extra));
    });
    Send(GameEvents::BackToCurRoom::Create(false, true, isBack, {}));
}

void VExtraLevelLogic::On(GameEvents::EraseStartGame& e) {
    if (e.gameMode == VMatch3::VGameMode::EXTRALEVEL) _enterGameLevelIndex = EventData()->LevelIndex();
}

// ---- what the queue shows ----

Ref<VGameDialogBase> VExtraLevelLogic::ShowSettlement(bool checkPassLv) {
    const bool hasPassed = EventData()->LevelIndex() > _enterGameLevelIndex;
    if (!Helper::OpenDialog() || hasPassed != checkPassLv) return nullptr;
    return PopFlow(loose([hasPassed](Callback<> next) {
        auto dialog = Helper::OpenDialog();
        if (!dialog) return;
        const int now = Helper::EventData()->LevelIndex();
        if (hasPassed)
            dialog->PlayLevelPass(now, next);
        else
            dialog->PlayLevelFail(now, next);
    }));
}

// Of an edition that is over, or of a run that is complete.
Ref<VGameDialogBase> VExtraLevelLogic::OfferLastChests() {
    auto record = Helper::EventData();
    const List<int> chests = Helper::GetUnclaimedRewardChestIds(record->LevelIndex());
    const bool isOver = (Helper::IsEventClose() && record->IsRealClose()) || Helper::IsEventCompleted();
    if (chests.empty() || !isOver) return nullptr;
    return PopFlow(own([this, chests](Callback<> next) { StartRoutine(GiveLastChests(chests, next)); }));
}

Routine VExtraLevelLogic::GiveLastChests(List<int> chests, Callback<> next) {
    co_await WaitForTask([&](const Callback<>& closed) { Helper::ShowChestRewardDialog(chests, closed); });
    co_await Seconds(2);  // until they have landed
    next();
    Send(GameEvents::CheckTriggerEventStory::Create(ActivityTag()));
}

// ---- energy ----

// All of it at once, some time after it ran out; and a run without energy begins anew.
void VExtraLevelLogic::UpdateRecoveryFull() {
    if (!VUserData::Current() || !Helper::IsEventRunning() || !Helper::ExtraLevelEntry()) return;
    auto record = Helper::EventData();
    if (!Helper::IsEmptyEnergy() || Helper::IsInExtraLevel()) return;
    if (Helper::GetEnergyRecoveryFullCountDown() < 1) {
        record->CdStart = StableTime(-1);
        record->IncreaseEnergy(Helper::MaxEnergy());
    }
    if (record->LevelIndex() > 0 && !Helper::IsEventCompleted()) record->ResetLevel();
}
