#include "game/activities/pass/VMainBattlePassDialog.h"

#include "engine/io/Store.h"
#include "engine/motion/Tween.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/board/VEraseTweenExtension.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMainBattlePassDialog, "VMainBattlePassDialog");

using Helper = VBattlePassHelper;

void VMainBattlePassDialog::Init() {
    _scoreProgressWidth = scoreProgress->Rectangle().Size().x;
    const int level = Level();
    const int last = Preferences.GetInt(LAST_OPEN_LEVEL);
    Preferences.SetInt(LAST_OPEN_LEVEL, level);
    const bool isTutorial = VGameRuntime::IsIntroRunning();
    const bool unlocks = !isTutorial && last >= 0 && last < MaxLevel() && last < level;
    ShowRewardList(unlocks ? last : level, Helper::EventData()->score, true);
    if (!isTutorial) MovePanel(unlocks ? last : level);
    whiteMask->SetActive(unlocks);
    if (unlocks) StartRoutine(PlayUnlockAnimation(last, level - last));
}

Shared<ListRow> VMainBattlePassDialog::OnGetItemByIndex(ListView& list, int index) {
    const int lockRow = _currentRewardIndex + ROW_OF_LEVEL_0 + 1;
    const char* kind = "RewardItem1";
    if (index == ROW_OF_LEVEL_0)
        kind = "RewardItem2";
    else if (index == 0)
        kind = "Title";
    else if (index == lockRow)
        kind = "Line";
    else if (index == list.Count() - 1)
        kind = "Empty";
    auto row = list.NewRow(kind);
    if (auto body = BodyOf(row)) body->position = {};
    if (auto item = row->object->Get<VBattlePassItem>())
        item->Init(_currentRewardIndex, index < lockRow ? index - ROW_OF_LEVEL_0 : index - ROW_OF_LEVEL_0 - 1);
    return row;
}

Ref<SceneObject> VMainBattlePassDialog::BodyOf(const Shared<ListRow>& row) {
    return row ? GameUtils::FindChildTransform(row->object, "body") : nullptr;
}

void VMainBattlePassDialog::ShowRewardList(int level, int score, bool showScore) {
    const int maxLevel = MaxLevel();
    const bool isComplete = level == maxLevel;
    if (showScore) {
        levelLabel->text = std::to_string(std::min(level + 1, maxLevel));
        if (isComplete)
            ShowCompletion();
        else
            ShowProgress(ProgressTo(level + 1, score));
    }
    ShowRows(level, isComplete ? RowCount() : RowCount() + 1);  // a complete strip ends with the lock
}

void VMainBattlePassDialog::ShowBar(float part) {
    Rect& bar = scoreProgress->Rectangle();
    bar.SetSize({_scoreProgressWidth * part, bar.Size().y});
}

// The level before stays partly in view.
void VMainBattlePassDialog::MovePanel(int level, float seconds) {
    constexpr float ofLevelBefore = 115;
    if (level == 0) return loopListView->MoveTo(0, 0, seconds);
    loopListView->MoveTo(level + ROW_OF_LEVEL_0, ofLevelBefore, seconds);
}

// ---- levels that he has reached since the last time ----

static constexpr const char* SLIDE = "battle_pass_slide";

Routine VMainBattlePassDialog::PlayUnlockAnimation(int index, int count) {
    const int level = index + count;
    const int lockRow = index + ROW_OF_LEVEL_0 + 1;
    co_await OpenLock(lockRow);
    if (count >= 2)
        co_await MoveOnTo(level);
    else
        co_await SlidePastLock(lockRow);
    unlocked->SetActive(true);
    co_await Moment(1.5);
    unlocked->SetActive(false);
    if (level < MaxLevel()) {
        if (count >= 2) PlaySound("ui_battle_pass_reward_unlock_2");
        co_await CloseLock(count >= 2 ? level + ROW_OF_LEVEL_0 + 1 : lockRow);
    }

    StartRoutine(CountDownScore());
    Tween::KillId(SLIDE);  // the rows are used anew
    ShowRewardList(level, 0, false);
    Sweep(level + ROW_OF_LEVEL_0);
    PlaySound("ui_battle_pass_reward_unlock_3");
    co_await Moment(2);
    EndUnlocking();
}

Routine VMainBattlePassDialog::OpenLock(int lockRow) {
    co_await Moment(0.8);
    if (auto lock = loopListView->RowAt(lockRow)) FlyTrailTo(lock->object);
    co_await Moment(1);
    tuowei->SetActive(false);
    if (auto lock = loopListView->RowAt(lockRow)) PlayObjectAnimation(lock->object, "lock_line_1");
    co_await Moment(1.22);
}

Routine VMainBattlePassDialog::MoveOnTo(int level) {
    MovePanel(level, 0.5f);
    co_await Moment(0.5);
    ShowRewardList(level, 0, false);
}

// The lock and the level behind it change places.
Routine VMainBattlePassDialog::SlidePastLock(int lockRow) {
    constexpr float lockWidth = 65;
    auto next = BodyOf(loopListView->RowAt(lockRow + 1));
    if (!next) co_return;
    Tween::Move(next, {-lockWidth, 0}, 0.5f).Id(SLIDE);
    if (auto item = ItemAt(lockRow + 1)) item->HideLine();
    if (auto lock = BodyOf(loopListView->RowAt(lockRow)))
        Tween::Move(lock, {loopListView->SizeOf(lockRow + 1), 0}, 0.5f).Id(SLIDE);
    co_await Moment(0.5);
}

Routine VMainBattlePassDialog::CloseLock(int lockRow) {
    if (auto lock = loopListView->RowAt(lockRow)) PlayObjectAnimation(lock->object, "lock_line_2");
    co_await Moment(1);
}

void VMainBattlePassDialog::FlyTrailTo(const Ref<SceneObject>& lockLine) {
    const Vector3 start = levelLabel->object->WorldPosition();
    const Vector3 end = lockLine->WorldPosition();
    const Vector3 way = start - end;
    tuowei->SetActive(true);
    tuowei->SetWorldPosition(start);
    VMatch3::VEraseTweenExtension::DoBezier(tuowei, end + way * 0.5f - Vector3{way.y, way.x, way.z} * 0.3f, end, 0.75f,
                                            VMatch3::Space::World);
    PlaySound("ui_battle_pass_reward_unlock_1");
}

// From a full bar down to what he has towards the next level.
Routine VMainBattlePassDialog::CountDownScore() {
    const int level = Level();
    levelLabel->text = std::to_string(std::min(MaxLevel(), level + 1));
    if (level == MaxLevel()) {
        ShowCompletion();
        co_return;
    }
    const Progress target = ProgressTo(level + 1, Helper::EventData()->score);
    Tween::Value(this, target.need, target.have, 0.5f, [this, need = target.need](int have) {
        ShowProgress({have, need});
    }).Ease(Ease::Linear);
}
