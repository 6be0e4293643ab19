#include "game/level/dialogs/VM3GameSuccessDialog.h"

#include "game/board/VEraseMapBoard.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/modes/LevelResults.h"
#include "game/match3/game/M3LevelTableEntryExtension.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/prompt/VFlyResTexture.h"

TYPE_NAME(VMatch3::VM3GameSuccessDialog, "Game_Success_Dialog");

namespace VMatch3 {
using namespace LevelDialogs;

// ---- the opening ----
void VM3GameSuccessDialog::Wake() {
    flyIcon->SetActive(false);
    festivalCurrencyLabel->text = "0";
}

void VM3GameSuccessDialog::Init(Ref<VEraseMapController> mapController, Callback<> beginBonus) {
    _mapController = mapController;
    _play = mapController->eraseRuntime();
    _beginBonus = std::move(beginBonus);
    const std::string suffix = LoadVehicle();
    if (_play->hasFestivalActivity()) {
        InitializeFestival();
        StartRoutine(IntroduceFestival());
    } else {
        ShowIf(fxGameSuccessBig, false);
        Delay(3 * timeScale, [this] { BeginBonus(); });
    }

    const bool paysCoins = _play->paysCoins();
    for (const Node& part : {coinRoot, coinFx, fxGameSuccess}) ShowIf(part, paysCoins);
    if (!paysCoins) PlayAnimation("game_success_open_dashi" + suffix, {}, true);
    if (!VEraseManager::isEditor) {
        _hardLevelCoinMult = GetCoinMult();
        _hardLevelFestivalCurrencyMult = GetFestivalCoinMult();
    }
    _baseCoin = _play->RewardBasicCoin();
    ChooseLook(suffix);
    SyncCoin();
    _canSkip = MaySkipCelebration();
    tapNode->SetActive(_canSkip);
    if (paysCoins)
        DriveIn("open_in", "open_stand");
    else
        DriveIn("close_in", "close_stand");
}

void VM3GameSuccessDialog::ChooseLook(const std::string& suffix) {
    const bool isFestive = !MultipliesCoins() && _play->hasFestivalActivity();
    festivalAttachmentObj->SetActive(isFestive);
    festivalAttachmentFxObj->SetActive(false);
    if (isFestive)
        WearFestivalSkin(_play->extraMapData->festivalId);
    else
        WearPlainSkin();
    _flyTarget = MultipliesCoins() ? coinObjBig : coinObj;
    if (MultipliesCoins()) return PlaySound("m_coin_pass_1");
    PlayAnimation("game_success_open" + suffix, {}, true);
    PlaySound(isFestive ? "ui_festival_car_success" : "m_pass");
}

// What a hard level of the elite tournament pays more shows only in the result.
int VM3GameSuccessDialog::GetCoinMult() const {
    auto level = VTableManager::GetM3LevelByID(_play->levelId);
    return level && _play->gameMode != VGameMode::ELITE ? M3LevelTableEntryExtension::GetLevelCoinMult(*level) : 1;
}

int VM3GameSuccessDialog::GetFestivalCoinMult() const { return LevelResults::FestivalMultiplier(*_play); }

// ---- coins ----
void VM3GameSuccessDialog::On(GameEvents::EraseIncreaseTargetDisplay& e) {
    if (e.target == VLvTarget::COIN && CountsCoins()) SyncCoin();
}

void VM3GameSuccessDialog::On(GameEvents::EraseMagicExplore& e) {
    const float coins = CountsCoins() ? VEraseDefine::MagicToCoin(e.element->name, _play->levelId, _baseCoin) : 0;
    if (coins <= 0) return;
    _exploreCoin += coins;
    FlyCoinAndSync(e.element->coordinate);
}

void VM3GameSuccessDialog::On(GameEvents::EnergyItemExplore& e) {
    if (!e.isBonusMode || !CountsCoins()) return;
    _exploreCoin += VEraseDefine::EnergyToCoin(_play->levelId, _baseCoin);
    FlyCoinAndSync(e.coordinate);
}

void VM3GameSuccessDialog::On(GameEvents::EraseCoinExplore& e) {
    if (CountsCoins()) FlyCoinAndSync(e.element->coordinate);
}

void VM3GameSuccessDialog::SyncCoin() {
    int coins = _baseCoin + ToInt(std::floor(_exploreCoin));  // rounded as the mode does, before it is multiplied
    for (const VLevelTargetData& target : _play->goal.targets)
        if (target.target == VLvTarget::COIN)
            coins += target.current * VGameRuntime::GameConfig()->M3CoinLevelCoinValue;
    _totalCoin = coins * _hardLevelCoinMult;
    coinLabel->text = std::to_string(_totalCoin);
}

void VM3GameSuccessDialog::FlyCoinAndSync(VCoordinate from) {
    const Vector3 start = _mapController->eraseMapBoard()->Coordinate2WordPos(from);
    _flights.Fly(flyIcon, start, _flyTarget->WorldPosition(), timeScale, [this](const Node& icon) {
        SyncCoin();
        collectCoinEffect->SetWorldPosition(_flyTarget->WorldPosition());
        Replay(collectCoinEffect);
        PlaySound("ui_coin");
        Destroy(icon);
    });
}

// ---- a festival's currency ----
auto VM3GameSuccessDialog::LoadFestivalEffect(const std::string& name) -> Node {
    Node effect = Place("Match3/Effects/FX/" + name, flyIcon->Parent());
    if (auto picture = effect ? effect->Get<Image>() : nullptr) picture->sprite = _play->extraMapData->currencyIcon;
    if (auto texture = effect ? effect->Get<VFlyResTexture>() : nullptr) texture->Init(_play->extraMapData->festivalId);
    ShowIf(effect, false);
    return effect;
}

void VM3GameSuccessDialog::InitializeFestival() {
    flyFestivalCurrencyIcon = LoadFestivalEffect("festival_coin_Fly");
    baseFlyFestivalCurrencyIcon = LoadFestivalEffect("festival_base_coin_Fly");
    festivalMultIconImg->sprite = _play->extraMapData->currencyIcon;
}

Routine VM3GameSuccessDialog::IntroduceFestival() {
    co_await Seconds(0.5 * timeScale);
    _baseFestivalCurrency = _play->festivalCurrencyCount;
    const Vector3 counter = _mapController->FestivalCurrencyPosition();
    Node collected = LoadFestivalEffect("festival_base_coin_Fly_success");
    if (collected) {
        collected->SetWorldPosition(counter);
        collected->scale = {3, 3, 1};
        collected->SetActive(true);
    }
    co_await Seconds(timeScale);
    Destroy(collected);
    FlyFestivalCurrencyAndSync(baseFlyFestivalCurrencyIcon, counter, 0.9f, timeScale);
    co_await Seconds(0.9 * timeScale);
    Send<GameEvents::EraseHideFestivalCurrency>();
    BeginBonus();
}

void VM3GameSuccessDialog::On(GameEvents::EraseSyncFestivalCurrency& e) {
    if (!_mapController) return SyncFestivalCurrency();
    const Vector3 cell = _mapController->eraseMapBoard()->Coordinate2WordPos(e.element->coordinate);
    FlyFestivalCurrencyAndSync(flyFestivalCurrencyIcon, cell, 0, 1);
}

void VM3GameSuccessDialog::FlyFestivalCurrencyAndSync(const Node& source, Vector3 from, float destroyTime,
                                                      float seconds) {
    if (_flights.areSkipped()) return;
    if (!source) return SyncFestivalCurrency();
    _flights.Fly(source, from, flyCurrencyTrans->WorldPosition(), seconds, [this, destroyTime](const Node& icon) {
        SyncFestivalCurrency();
        Replay(collectFestivalCurrencyEffect);
        PlaySound("m_collect_candy");
        Delay(destroyTime, [icon] { Destroy(icon); });
    });
}

void VM3GameSuccessDialog::SyncFestivalCurrency() {
    ++_exploreFestivalCurrency;
    Write(festivalCurrencyLabel, _baseFestivalCurrency + _exploreFestivalCurrency);
}

// ---- the end ----
void VM3GameSuccessDialog::OnTapContinue() {
    if (!_canSkip || _flights.areSkipped()) return;
    if (!_mapController->IsInBonusTime()) return BeginBonus();
    _flights.Skip();
    for (const Node& part : {tapNode, coinFx, fxGameSuccess, fxGameSuccessBig}) ShowIf(part, false);
    for (const Node& words : wordsFx) words->SetActive(false);
    VEraseManager::Instance()->StartRoutine(_mapController->SkipBonusMode());
}

void VM3GameSuccessDialog::CloseWithSkip(Callback<> callback) {
    Callback<> once = loose([waiting = Shared<Callback<>>::Make(callback)] { std::exchange(*waiting, nullptr)(); });
    PlayCloseSpin();
    VUIManager::PopDialog(this, once);
    RoutineExtensions::DoDelay(once, 0.9 * timeScale);
}

void VM3GameSuccessDialog::Finish(Callback<> callback) {
    _callback = std::move(callback);
    if (MultipliesCoins())
        StartRoutine(IncreaseGold());
    else if (!_play->goal.IsCoinGoal && _hardLevelFestivalCurrencyMult > 1)
        StartRoutine(IncreaseFestival(_hardLevelFestivalCurrencyMult));  // unseen when there is no festival
    else if (_flights.areUnderWay())
        Delay(0.8 * timeScale, [this] { CloseAndCallback(); });
    else
        CloseAndCallback();
}

Routine VM3GameSuccessDialog::IncreaseGold() {
    co_await Seconds(0.8 * timeScale);
    PlaySound("m_coin_pass_2");
    fxMul2->SetActive(_play->glodMultiply == 2);
    fxMul3->SetActive(_play->glodMultiply == 3);
    co_await Seconds(1);
    co_await CountUpAndClose(coinLabel, _totalCoin, _totalCoin * _play->glodMultiply);
}

Routine VM3GameSuccessDialog::IncreaseFestival(int multiplier) {
    co_await Seconds(0.2);
    Write(txtFesMul, Times(multiplier));
    festivalFxMul->SetActive(true);
    co_await Seconds(1);
    const int collected = _play->festivalCurrencyCount;
    co_await CountUpAndClose(festivalCurrencyLabel, collected, collected * multiplier);
}

Routine VM3GameSuccessDialog::CountUpAndClose(Ref<Text> label, int from, int to) {
    Tween::Value(label, from, to, timeScale, [label](int shown) { Write(label, shown); }).Ease(Ease::InSine);
    co_await Seconds(timeScale + 0.5);  // tweens may be killed, and the level's end hangs on this
    Write(label, to);
    CloseAndCallback();
}

void VM3GameSuccessDialog::CloseAndCallback() {
    RoutineExtensions::DoDelay(std::exchange(_callback, nullptr), 0.5 * timeScale);
    PlayCloseSpin();
    VUIManager::PopDialog(this);
}
}  // namespace VMatch3
