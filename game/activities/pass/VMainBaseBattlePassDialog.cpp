#include "game/activities/pass/VMainBaseBattlePassDialog.h"

#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/ShopCells.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

using Helper = VBattlePassHelper;
using Base = VMainBaseBattlePassDialog;

std::string Base::ActivityTag() const { return Helper::ActivityTag; }

void Base::Start() {
    ShowTexts();
    ShowCredit();
    countdownLabel->Init(Helper::ActivityCountDown);
    Init();
    Listen<BattlePassProp::State>([this](auto&) {
        if (!Helper::IsActivityOpen()) OnClose();
    });
    Listen<DoublePointEvents::UpdateState>([this](auto&) { ShowTexts(); });
    Listen(AppearEvent, [this] { OnAppeared(); });
    // Also who leaves during the show of new levels, or has come without one, has seen them open.
    Listen(ClosedBeginEvent, [] { Send<GameEvents::BattlePassUnlockAnimationDone>(); });
    Listen(DisappearEvent, [] { Send<GameEvents::BattlePassMainDlgDisappeared>(); });
}

void Base::ShowTexts() {
    const bool isDouble = VBattlePassDoublePointHelper::IsActivityOpen();
    if (scoreIcon && doubleScoreIcon) {
        scoreIcon->SetActive(!isDouble);
        doubleScoreIcon->SetActive(isDouble);
    }
    if (auto event = Helper::GetBattlePassEvtEntry()) ShopCells::SetText(battlePassNameLabel, event->Title);
    auto pass = Helper::GetBattlePassEntry();
    if (!pass) return;
    const std::string& buyText = PassTheme::Of(Helper::GetBattlePassType(pass->Id)).buyText;
    if (!buyText.empty()) VLocalizeLabel::SetText(buyBtnLabel, buyText);
    ShopCells::SetText(battlePassTitle, pass->PassName);
    ShopCells::SetText(cardName, pass->PassName);
    ShopCells::SetText(battlePassFreeTitle, pass->PassFreeName);
}

void Base::ShowCredit() {
    creditActiveFlag->SetActive(Helper::EventData()->isBoughtCredit);
    creditNotActiveFlag->SetActive(!Helper::EventData()->isBoughtCredit);
}

void Base::On(GameEvents::BattlePassBuy&) {
    constexpr double untilBooked = 0.5;  // the logic hears of the purchase after this dialog
    Delay(untilBooked, [this] {
        ShowCredit();
        UpdateUI();
    });
}

void Base::OnDetail() {
    HideBubbles();
    OnCredit();
}

// ---- tutorials keep the strip where it is ----

void Base::OnAppeared() {
    loopListView->draggable = !VGameRuntime::IsIntroRunning();
    if (!loopListView->draggable) Repeat(1, [this] { return CheckIntroRunning(); });
}

bool Base::CheckIntroRunning() {
    if (VGameRuntime::IsIntroRunning()) return false;
    if (VUIManager::GetTop() == Ref<VGameDialogBase>(this)) loopListView->draggable = true;
    return true;
}

// ---- level and score ----

int Base::Level() const { return Helper::GetLevelByScore(Helper::EventData()->score); }
int Base::MaxLevel() const { return Helper::GetBattlePassMaxLevel(); }

Base::Progress Base::ProgressTo(int level, int score) {
    const int need = Helper::GetScoreOnThisLevel(level);
    return {std::clamp(score - Helper::GetScoreByLevel(level - 1), 0, need), need};
}

void Base::ShowProgress(const Progress& progress) {
    VLocalizeLabel::SetPlainText(scoreLabel, Format("{0}/{1}", progress.have, progress.need));
    ShowBar(progress.Part());
}

void Base::ShowCompletion() {
    VLocalizeLabel::SetText(scoreLabel, "TID_UI_FESTIVAL_COMPLETE");
    ShowBar(1);
}

// ---- the strip ----

void Base::ShowRows(int level, int count) {
    _currentRewardIndex = level;
    if (std::exchange(_isListCreated, true))
        loopListView->SetItemCount(count, false);
    else
        loopListView->Init(count, [this](ListView& list, int index) { return OnGetItemByIndex(list, index); });
}

// While it closes the pass may have ended, or another player's record may have come.
void Base::UpdateUI() {
    if (!isClosing) loopListView->RefreshAllShown();
}

Ref<VBattlePassItem> Base::ItemAt(int row) const {
    auto shown = loopListView->RowAt(row);
    return shown ? shown->object->Get<VBattlePassItem>() : nullptr;
}

void Base::Sweep(int row) {
    auto item = ItemAt(row);
    if (!item) return;
    saoguang->SetActive(true);
    saoguang->SetWorldPosition(item->object->WorldPosition());
    PlayObjectAnimation(saoguang, "pass_sweep");
}

Routine Base::Moment(double seconds) {
    const double end = Clock::time + seconds;
    while (!_isShowSkipped && Clock::time < end) co_await NextFrame();
}

void Base::EndUnlocking() {
    whiteMask->SetActive(false);
    saoguang->SetActive(false);
    unlocked->SetActive(false);
    Send<GameEvents::BattlePassUnlockAnimationDone>();
}

// ---- bubbles ----

void Base::On(GameEvents::ShowBattlePassBubble& e) {
    if (e.trans == _bubbleOwner && e.recordChestId == _bubbleIndex) return;
    HideBubbles();
    _bubbleOwner = e.trans;
    _bubbleIndex = e.recordChestId;
    const bool isChest = e.chestId >= 1;
    auto& bubble = isChest ? bubbleReward1 : bubble1;
    VLocalizeLabel::SetPlainText(bubble->Description, e.desc);
    if (isChest)
        bubble->Init(e.trans->WorldPosition(), e.chestId);
    else
        bubble->Init(e.trans->WorldPosition(), e.showDetail);
    bubble->KeepWithin(Rect::AreaOf(nullptr));
    bubble->Show({}, own([this] { _bubbleIndex = -1; }));
}

void Base::HideBubbles() {
    for (auto& bubble : {bubble1, bubbleReward1}) bubble->object->SetActive(false);
    _bubbleIndex = -1;
}
