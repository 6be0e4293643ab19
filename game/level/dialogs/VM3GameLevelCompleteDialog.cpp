#include "game/level/dialogs/VM3GameLevelCompleteDialog.h"

#include "game/festival/FestivalNow.h"
#include "game/festival/VUserFestivalCurrencyLabel.h"
#include "game/level/modes/LevelResults.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/counters/CurrencyLabels.h"

TYPE_NAME(VMatch3::VM3GameLevelCompleteDialog, "Game_Level_Complete_Dialog");

namespace VMatch3 {
using namespace LevelDialogs;

// ---- the opening ----
void VM3GameLevelCompleteDialog::Init(Shared<VEraseRuntimeData> runtime, int coin, int failedCount,
                                      Callback<> callback) {
    _runtime = runtime;
    _failedCount = failedCount;
    _callback = std::move(callback);
    const std::string suffix = LoadVehicle();
    object->SetSiblingIndex(-1);
    hasFestivalCurrency = runtime->festivalCurrencyCount > 0;

    const bool isFestive = runtime->hasFestivalActivity();
    festivalResTrans->SetActive(isFestive);
    festivalLabelTrans->SetActive(isFestive);
    if (isFestive) InitializedFestival();
    SetFestivalDecor();
    ShowCoins(coin);
    ShowGems();
    winShareRoot->SetActive(false);
    Translate(winCountLabel, "TID_CODE_SHARE_CONSTANT", VUserData::Current()->m3UserData->GetWinCount());
    ShowGuests();
    ShowElitePoints();

    PlayAnimation((isFestive ? "game_level_complete_open_festival" : "game_level_complete_open") + suffix,
                  [this] { OnEnterFinish(); });
    PlaySound(isFestive ? "ui_festival_car_complete" : "m_pass_reward");
    PlayGirlEnter();
}

void VM3GameLevelCompleteDialog::ShowCoins(int coin) {
    GameUtils::FindChildTypeRecursive<VUserCoinLabel>(object)->SetInitValue(VUserData::Current()->GetCoins() - coin);
    Write(coinLabel, coin);
    for (const Node& part : {coinResource, coinImage, coinCount, coinRoot}) ShowIf(part, _runtime->paysCoins());
    ShowIf(masterRoot, !_runtime->paysCoins());
}

void VM3GameLevelCompleteDialog::ShowGems() {
    const int gems = _runtime->gemsPaid;
    hasGem = gems > 0;
    Write(gemLabel, gems);
    GameUtils::FindChildTypeRecursive<VUserGemLabel>(object)->SetInitValue(VUserData::Current()->GetGems() - gems);
    gemTrans->SetActive(hasGem);
    gemLabelTrans->SetActive(hasGem);
}

void VM3GameLevelCompleteDialog::InitializedFestival() {
    const VEraseMapExtraData& settings = *_runtime->extraMapData;
    const int amount = _runtime->festivalCurrencyPaid;
    Write(festivalLabel, amount);
    auto currency = VTableManager::GetItemByID(settings.currencyId);
    auto counter = GameUtils::FindChildTypeRecursive<VUserFestivalCurrencyLabel>(festivalResTrans);
    if (!currency || !counter) return;
    counter->currencyType = currency->TypeParam;
    counter->SetInitValue(std::max(VUserData::Current()->GetFestivalCurrencys(currency->TypeParam) - amount, 0));
    festivalCurrencyIcon->sprite = festivalCurrencyResIcon->sprite = settings.currencyIcon;
}

void VM3GameLevelCompleteDialog::SetFestivalDecor() {
    const std::string festival = FestivalNow::CurrentRunningFestival();
    if (festival.empty()) return;
    Place("Festival/" + festival + "/Templates/Level_Complete_Decor", festivalRoot);
    Place("Festival/" + festival + "/Templates/Level_Complete_Decor_2", festivalRoot2);
}

void VM3GameLevelCompleteDialog::ShowGuests() {
    _guests = VEraseStepHelper::TryLoadEraseStepComps(_runtime->gameMode, VEraseStep::GameComplete, this, _runtime);
    VEraseStepHelper::Tell(_guests, &IEraseStepComponent::PlayAppearAnimation);
    _waitAutoFinish = VEraseStepHelper::GoOnByThemselves(_guests);
    ShowIf(tapToContinue, !_waitAutoFinish);
}

void VM3GameLevelCompleteDialog::ShowElitePoints() {
    const auto& level = VEliteTournamentHelper::EventData()->CurrentLevelData;
    const bool scores = _runtime->gameMode == VGameMode::ELITE && VEliteTournamentHelper::IsEventRunning();
    eliteTournamentRoot->SetActive(scores);
    if (!scores) return;
    imgEliteTournamentPointIcon->sprite =
        VResourceManagerEx::LoadImageOrRaw(VEliteTournamentHelper::EliteTourEntry()->ScoreIcon);
    Write(txtEliteTournamentPointIcon, level.GetLevelScore());
}

void VM3GameLevelCompleteDialog::PlayGirlEnter() {
    if (_runtime->hasFestivalActivity())
        WearFestivalSkin(_runtime->extraMapData->festivalId);
    else
        WearPlainSkin();
    if (_runtime->paysCoins())
        DriveIn("open_in_all", "open_stand");
    else
        DriveIn("close_in", "close_stand");
}

void VM3GameLevelCompleteDialog::OnEnterFinish() {
    _stage = std::max(_stage, Stage::Open);
    if (_waitAutoFinish || VEraseStepHelper::GoOnByThemselves(_guests))
        Delay(0.15, [this] { DoScheduledActionWhenContinue(); });
    else
        Send(GameEvents::ShareTryM3Win::Create(_runtime, _failedCount));
}

// ---- going on ----
void VM3GameLevelCompleteDialog::On(GameEvents::FinishM3&) {
    _stage = std::max(_stage, Stage::Open);
    OnContinue();
}

void VM3GameLevelCompleteDialog::OnContinue() {
    if (VUIManager::GetTop().get() != this || _waitAutoFinish || _stage != Stage::Open) return;
    _stage = Stage::GoingOn;
    Callback<> goOn = own([this] {
        if (!gone()) DoScheduledActionWhenContinue();
    });
    Send(GameEvents::TryRateIt::Create(goOn, loose([goOn] {
        if (!VNewFeatureUtils::GetEntryOpenByLevel(VUserData::Current()->GetLevel())) ShowAdvertSoon();
        goOn();
    })));
}

static void ScheduledPalaceKeyAction(const Callback<>& next) {
    constexpr const char* name = "Main_Level_Palace_Key_Get_Dialog";
    const bool keyWaits = VPalaceHelper::IsPalaceRunning() && VPalaceHelper::IsGetMainLevelKey() &&
                          VPalaceHelper::IsCurPalaceResourceDownloadedOrReady(true);
    if (!keyWaits || !VPalaceDialogHelper::HasPalaceDialog(name)) return next();
    VPalaceDialogHelper::PushPalaceDialog<VGameDialogBase>(name)->ClosedEvent += next;
}

// All is paid already: a count of 0 only lets the icons fly.
void VM3GameLevelCompleteDialog::DoScheduledActionWhenContinue() {
    using Flight = GameEvents::UserAddItemWithAnim;
    if (std::exchange(_stage, Stage::Leaving) == Stage::Leaving) return;
    if (_runtime->paysCoins()) {
        PlayAnimation("game_level_complete_open_A");
        Send(Flight::Create(VItemType::COIN, 0, "", coinImg->WorldPosition()));
    }
    if (hasGem) Send(Flight::Create(VItemType::GEM, 0, "", gemImageTrans->WorldPosition()));
    if (hasFestivalCurrency)
        Send(Flight::Create(_runtime->extraMapData->currencyId, 0, "", festivalImg->WorldPosition()));
    DriveOut(_runtime->paysCoins() ? "open_out_nocoin" : "close_out");  // its coins have just flown off
    PlaySound("m_coin_pass_4");
    auto next = loose([leave = std::exchange(_callback, nullptr)] { ScheduledPalaceKeyAction(leave); });
    StartRoutine(LeaveAfterFlights(next));
}

Routine VM3GameLevelCompleteDialog::LeaveAfterFlights(Callback<> next) {
    double flightSeconds = _runtime->paysCoins() || hasFestivalCurrency || hasGem ? 1.5 : 0.2;
    List<Routine> rewards = VEraseStepHelper::TakeRewards(_guests, flightSeconds);
    co_await Seconds(flightSeconds);
    if (rewards.empty()) {
        VEraseStepHelper::Tell(_guests, &IEraseStepComponent::PlayDisappearAnimation);
        VUIManager::PopDialog(this, next);
    } else {
        VUIManager::PopDialog(this);
        VEraseStepHelper::ShowInTurn(std::move(rewards), next);
    }
}
}  // namespace VMatch3
