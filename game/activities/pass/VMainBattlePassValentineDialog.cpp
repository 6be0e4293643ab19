#include "game/activities/pass/VMainBattlePassValentineDialog.h"

#include "engine/io/Store.h"
#include "engine/motion/Tween.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/ShopCells.h"

TYPE_NAME(VMainBattlePassValentineDialog, "VMainBattlePassValentineDialog");

using Helper = VBattlePassHelper;
using Dialog = VMainBattlePassValentineDialog;

static constexpr int LEVELS_BEFORE = 2;  // that stay in view

void Dialog::Init() {
    progressLight->SetActive(false);
    _itemWidth = loopListView->SizeOfRow(loopListView->FindTemplate("RewardItem1")->object).x;
    const float middleOfLevel0 = RewardItemSpace + _itemWidth / 2;
    for (auto& bar : {progressBarBg, progressBar}) bar->object->position.x = middleOfLevel0;
    progressBarBg->SetSize({_itemWidth * static_cast<float>(MaxLevel()), progressBarBg->Size().y});
    Listen(loopListView->onValueChanged, [this](Vector2) { OnScroll(); });
    PassDialogs::ShowFreeMoves(extraRewardObj, moreStepImg);

    const Visit now{Level(), Helper::EventData()->score};
    const Visit last = LastVisit(now);
    Preferences.SetInt(LOCAL_BATTLE_PASS_LAST_OPEN_LEVEL, now.level);
    Preferences.SetInt(LOCAL_BATTLE_PASS_LAST_OPEN_SCORE, now.score);
    const bool isTutorial = VGameRuntime::IsIntroRunning();  // of the first gifts: they have to be in view
    const bool hasNewLevel = !isTutorial && last.level < now.level;
    const bool hasNewScore = last.score < now.score && now.level < MaxLevel();
    const int shownLevel = hasNewLevel ? last.level : now.level;
    ShowRewardList(shownLevel);
    ShowScore(now.level, now.score);
    MoveTo(isTutorial ? 0 : shownLevel);
    whiteMask->SetActive(hasNewLevel || hasNewScore);
    if (hasNewLevel)
        StartRoutine(UnlockLevels(last, now));
    else if (hasNewScore)
        StartRoutine(ShowNewScore(last, now));
}

// What is above the present level or score is of an earlier season.
Dialog::Visit Dialog::LastVisit(const Visit& now) {
    const int level = Preferences.GetInt(LOCAL_BATTLE_PASS_LAST_OPEN_LEVEL);
    const int score = Preferences.GetInt(LOCAL_BATTLE_PASS_LAST_OPEN_SCORE);
    return {level > now.level ? 0 : std::max(0, level), score > now.score ? 0 : std::max(0, score)};
}

// ---- the strip ----

Shared<ListRow> Dialog::OnGetItemByIndex(ListView& list, int index) {
    const char* kind = "RewardItem1";
    if (index == ROW_OF_LEVEL_0)
        kind = "RewardItem2";
    else if (index == 0)
        kind = "Empty1";
    else if (index == list.Count() - 1)
        kind = "Empty2";
    auto row = list.NewRow(kind);
    if (auto item = row->object->Get<VBattlePassItem>()) item->Init(_currentRewardIndex, index - ROW_OF_LEVEL_0);
    return row;
}

void Dialog::ShowRewardList(int level) {
    SetRail(static_cast<float>(level));
    ShowRows(level, RowCount());
}

void Dialog::ShowScore(int level, int score) {
    levelLabel->text = std::to_string(std::min(level + 1, MaxLevel()));
    if (level == MaxLevel())
        ShowCompletion();
    else
        ShowProgress(ProgressTo(level + 1, score));
}

void Dialog::MoveTo(int level, float seconds) {
    constexpr float betweenRewards = 4;  // so that none is cut off
    const int first = std::max(level - LEVELS_BEFORE, 0);
    loopListView->MoveTo(first + ROW_OF_LEVEL_0, first == 0 ? RewardItemSpace : betweenRewards, seconds);
}

void Dialog::SetRail(float levels) {
    progressBar->SetSize({_itemWidth * levels, progressBar->Size().y});
    progressLight->position.x = progressBar->object->position.x + _itemWidth * levels;
}

void Dialog::OnScroll() {
    const float x = loopListView->content->object->position.x;
    const float view = loopListView->ViewRect()->Size().x;
    rail->position.x = x;
    const int lastInView = static_cast<int>(std::floor((view - x - RewardItemSpace) / _itemWidth)) - 1;
    const int special = Helper::GetNextLevelWithSpecialReward(lastInView);
    if (std::exchange(_currentSpecialLevel, special) != special) specialReward->Init(special);
    ShowScrollMask(leftScrollMask, _isLeftMaskShown, x < -1);
    ShowScrollMask(rightScrollMask, _isRightMaskShown, x > view - loopListView->content->Size().x + 1);
}

void Dialog::ShowScrollMask(const Ref<SceneObject>& mask, bool& isShown, bool shall) {
    if (!mask || std::exchange(isShown, shall) == shall) return;
    mask->SetActive(true);
    StopObjectAnimation(mask);
    if (shall)
        PlayObjectAnimation(mask, "main_battle_pass_dialog_mask_appear");
    else
        PlayObjectAnimation(mask, "main_battle_pass_dialog_mask_disappear", [mask] { mask->SetActive(false); });
}

void Dialog::On(GameEvents::ClaimBattlePassReward&) {
    constexpr double untilBooked = 0.1;  // the logic hears of the claim after this dialog
    Delay(untilBooked, [this] { specialReward->Init(_currentSpecialLevel); });
}

void Dialog::OnLoseTop() {
    _onLoseTopCalled = true;
    loopListView->draggable = false;
    VMainBaseBattlePassDialog::OnLoseTop();
}

void Dialog::OnBecomeTop(bool push) {
    if (_onLoseTopCalled) loopListView->draggable = true;
    VMainBaseBattlePassDialog::OnBecomeTop(push);
}

// ---- what has happened since the last visit ----

Routine Dialog::ShowNewScore(Visit last, Visit now) {
    const int next = now.level + 1;
    co_await ReprogressScore(next, ProgressTo(next, last.score), ProgressTo(next, now.score), 1);
    whiteMask->SetActive(false);
}

Routine Dialog::UnlockLevels(Visit last, Visit now) {
    const Progress full = ProgressTo(now.level, now.score);
    if (last.score < now.score) co_await ReprogressScore(now.level, ProgressTo(now.level, last.score), full, 1);
    co_await PlayUnlockAnimation(last.level, now.level - last.level);
}

Routine Dialog::ReprogressScore(int level, Progress from, Progress to, double delay) {
    levelLabel->text = std::to_string(level);
    ShowProgress(from);
    co_await Moment(delay);
    const float barsASecond = 1;
    for (float part = from.Part(); part < to.Part() && !_isShowSkipped;
         part += barsASecond * static_cast<float>(Clock::delta)) {
        ShowProgress({static_cast<int>(part * static_cast<float>(to.need)), to.need});
        ShowBar(part);
        co_await NextFrame();
    }
    ShowProgress(to);
}

Routine Dialog::PlayUnlockAnimation(int index, int count) {
    const int level = index + count;
    const int row = level + ROW_OF_LEVEL_0;
    tuowei->SetActive(false);
    progressLight->SetActive(true);
    if (count >= 2) MoveTo(level, 0.5f);
    ShowRewardList(level);
    Tween::Value(this, static_cast<float>(index), static_cast<float>(level), 0.5f, [this](float levels) {
        SetRail(levels);
    }).Ease(Ease::Linear);
    PlaySound("ui_battle_pass_reward_unlock_3");
    unlocked->SetActive(true);
    if (level == MaxLevel()) {
        ShowScore(level, 0);
    } else {
        ShopCells::Show(scoreProgressFX, true);
        const Progress next = ProgressTo(level + 1, Helper::EventData()->score);
        StartRoutine(ReprogressScore(level + 1, {0, next.need}, next, 0.25));
    }
    PlaySound("ui_battle_pass_reward_unlock_5");

    co_await Moment(0.5);
    progressLight->SetActive(false);
    Sweep(row);
    if (auto item = ItemAt(row)) {
        item->Unlock();
        for (auto& reward : item->object->GetBelow<VBattlePassItemChild>()) reward->ShowClaimBtn();
        PlaySound("ui_battle_pass_reward_unlock_4");
    }
    co_await Moment(0.5);
    EndUnlocking();
}
