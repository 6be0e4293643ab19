#include "game/activities/weekly/VM3WeeklySuccessDialog.h"

#include "game/board/VEraseMapBoard.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/tables/defs/VTableM3StageWeekly.h"

TYPE_NAME(VM3WeeklySuccessDialog, "Game_Weekly_Success_Dialog");

using namespace VMatch3;

void VM3WeeklySuccessDialog::Init(Ref<VEraseMapController> mapController, Callback<> bonusCallBack) {
    _mapController = mapController;
    _runtime = mapController->eraseRuntime();
    _bonusCallBack = std::move(bonusCallBack);
    auto stage = VTableManager::GetM3StageWeeklyByID(_runtime->stageId);
    _baseTicket = stage ? stage->RewardTicket : 0;
    SyncTickets();
    ticketFly->SetActive(false);
    const bool isFestive = _runtime->hasFestivalActivity();
    festivalRoot->SetActive(isFestive);
    festivalFly->object->SetActive(false);
    PlaySound(isFestive ? "ui_festival_cat_success" : "ui_weekly_success");
    if (!isFestive) {
        Delay(3.5, [this] { BeginBonus(); });
        return;
    }
    festivalIcon->sprite = festivalFly->sprite = _runtime->extraMapData->currencyIcon;
    festivalLabel->text = "0";
    StartRoutine(IntroduceFestival());
}

Routine VM3WeeklySuccessDialog::IntroduceFestival() {
    co_await Seconds(3);
    _baseFestivalCurrency = _runtime->festivalCurrencyCount;
    FlyFestivalCurrency(_mapController->FestivalCurrencyPosition());
    Send<GameEvents::EraseHideFestivalCurrency>();
    co_await Seconds(1);
    BeginBonus();
}

void VM3WeeklySuccessDialog::BeginBonus() {
    if (!_flights.areSkipped()) std::exchange(_bonusCallBack, nullptr)();
}

void VM3WeeklySuccessDialog::OnTapContinue() {
    if (_flights.areSkipped()) return;
    if (!_mapController->IsInBonusTime()) return BeginBonus();  // there is none, only the end
    _flights.Skip();
    VEraseManager::Instance()->StartRoutine(_mapController->SkipBonusMode());
}

// ---- what the bonus brings ----

void VM3WeeklySuccessDialog::On(GameEvents::EraseMagicExplore& e) {
    if (!_runtime) return;
    const int count = VEraseDefine::MagicToTicket(_exploreCount++);
    if (count > 0)
        FlyTicket(_mapController->eraseMapBoard()->Coordinate2WordPos(e.element->coordinate), _exploreTicket, count);
}

void VM3WeeklySuccessDialog::On(GameEvents::EnergyItemExplore& e) {
    if (_runtime && e.isBonusMode)
        FlyTicket(_mapController->eraseMapBoard()->Coordinate2WordPos(e.coordinate), _exploreTicket,
                  VEraseDefine::EnergyToTicket());
}

void VM3WeeklySuccessDialog::On(GameEvents::EraseSyncFestivalCurrency& e) {
    if (_runtime) FlyFestivalCurrency(_mapController->eraseMapBoard()->Coordinate2WordPos(e.element->coordinate));
}

void VM3WeeklySuccessDialog::FlyFestivalCurrency(Vector3 from) {
    _flights.Fly(festivalFly->object, from, festivalIcon->object->WorldPosition(), 1, [this](const Node& icon) {
        ++_exploreFestivalCurrency;
        festivalLabel->text = std::to_string(_baseFestivalCurrency + _exploreFestivalCurrency);
        LevelDialogs::Replay(collectFestivalCurrencyEffect);
        PlaySound("m_collect_candy");
        Destroy(icon);
    });
}

void VM3WeeklySuccessDialog::FlyTicket(Vector3 from, int& counted, int count) {
    _flights.Fly(ticketFly, from, ticketFlyTarget->WorldPosition(), 1, [=, this, &counted](const Node& icon) {
        counted += count;
        SyncTickets();
        LevelDialogs::Replay(collectCoinEffect);
        PlaySound("ui_ticket");
        Destroy(icon);
    });
}

// ---- the end ----

// A ticket for each of the recommended moves that he did not need.
void VM3WeeklySuccessDialog::Finish(Callback<> callback) {
    const int saved = _runtime->recommendMoveLeft;
    _runtime->CountSavedMoves();
    StartRoutine(FlyStepTickets(_flights.areSkipped() ? 0 : saved, Hold(callback)));
}

Vector3 VM3WeeklySuccessDialog::StepCounterPosition() const {
    auto question = GameEvents::GetChallengeRecomendUI::Create();
    Send(question);
    return (question->component ? question->component : ticketFlyFrom)->WorldPosition();
}

Routine VM3WeeklySuccessDialog::FlyStepTickets(int count, Hold isOver) {
    for (int i = 0; i < count; ++i) {
        FlyTicket(StepCounterPosition(), _stepTicket, 1);
        co_await Seconds(0.1);
    }
    const double toLand = count > 0 ? 1 : 0;
    co_await Seconds(toLand + 0.8);
    VUIManager::PopDialog(this, loose([isOver] { isOver.End(); }));
}
