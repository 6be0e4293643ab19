// The level while it is played: its clocks, its pauses, and what the rules report.
#include "game/level/VEraseMapController.h"

#include "game/activities/achievements/VAchievementStaticConfig.h"
#include "game/board/VEraseInputBoard.h"
#include "game/board/VEraseMapBoard.h"
#include "game/board/anim/VAnimationPlayer.h"
#include "game/board/anim/VPredefinedAnim.h"
#include "game/level/hud/VEraseGameDialog.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/defs/VTableM3Praise.h"

namespace VMatch3 {
VEraseMapController::VEraseMapController(Shared<VEraseRuntimeData> runtime, Ref<VEraseGameDialog> gameUI)
    : _eraseRuntime(std::move(runtime)), _gameUI(gameUI), _qiLangTime(VEraseConfig::segConfig().QILANG_IME_STEP) {}

void VEraseMapController::Release() {
    if (_eraseFlow) _eraseFlow->timeline().StopTimeline();  // one of its ticks may be what closes the level
    if (_tutorialEnd) VEventManager::Instance()->RemoveListener(std::exchange(_tutorialEnd, nullptr));
    if (_eraseMapBoard) Destroy(_eraseMapBoard->object);
}

Ptr<VEraseMap> VEraseMapController::eraseMap() const {
    return _eraseMaps.Has(_currentPage) ? _eraseMaps[_currentPage].get() : nullptr;
}

Vector3 VEraseMapController::FestivalCurrencyPosition() const {
    return _gameUI ? _gameUI->FestivalCurrencyPosition() : Vector3{};
}

bool VEraseMapController::FestivalFlyCompleted() { return !_gameUI || _gameUI->FestivalFlyCompleted(); }

List<std::string> VEraseMapController::GetMapAllGroup() const {
    const VEraseMap& map = *eraseMap();
    Set<std::string> groups;
    if (map.hasWormHole()) groups.Add("WORM_HOLE");
    bool dropsSpecials = false;
    List<VElementName> names = map.creator.GetCreatorItemAllTypes(dropsSpecials);
    if (dropsSpecials) groups.Add("SPECIAL_DROP");
    for (auto& view : _eraseMapBoard->currentMapGrid()->elementRoot()->Children())
        if (auto name = ParseEnum<VElementName>(view->name)) names.push_back(*name);
    for (VElementName name : names)
        if (auto row = VTableManager::GetM3ElementByID(name)) groups.Add(NameOf(row->Group));
    return {groups.begin(), groups.end()};
}

// ---- clocks ----
void VEraseMapController::FixedStepUpdate() {
    if (_state != State::ENDED && !_skip) _eraseFlow->timeline().Tick();
}

void VEraseMapController::FrameUpdate() {
    if (IsWinCertain()) BookWin();
    if (gone() || _state == State::ENDED || _skip) return;
    if (_eraseRuntime->mode() == VMapMode::TIME && _state == State::RUNNING && !_boosterButtonPressed)
        _eraseFlow->DecreaseTime(Clock::delta);
    if (gone()) return;

    if (_state != State::BONUS_TIME && !_appearAnimPlaying) _noQiLangTime += Clock::delta;
    if (IsInHintState() && isWaitingForInput()) _noOperationTime += Clock::delta;
    if (!_boosterButtonPressed && IsInHintState() && _noOperationTime > _hintTime) {
        _noOperationTime = 0;
        HintErase();
    }
    if (isWaitingForInput() && IsCanPlayQiLang() && _noQiLangTime >= _qiLangTime) PlayQiLang();
    UpdateTapEffect();
}

bool VEraseMapController::IsBoardAtRest() const { return !_eraseMapBoard->isMoving() && !_animPlayer->isRunning(); }

bool VEraseMapController::IsInHintState() const {
    return (_state == State::INIT || _state == State::RUNNING) && IsBoardAtRest() && !VGameRuntime::IsIntroRunning();
}

bool VEraseMapController::IsCanPlayQiLang() const {
    return _state != State::BONUS_TIME && _state != State::ENDED && IsBoardAtRest();
}

void VEraseMapController::PlayQiLang() {
    _noQiLangTime = 0;
    if (eraseMap()->haveQiLang) _predefinedAnim->QiLangAnimation(*eraseMap());
}

// ---- pauses ----
void VEraseMapController::Pause(bool disableInput) {
    if (disableInput) _eraseMapBoard->input()->SetEnabled(false);
    if (_state == State::PAUSED || _state == State::BONUS_TIME) return;
    _stateBeforePause = std::exchange(_state, State::PAUSED);
    HideHintEffect();
}

void VEraseMapController::Resume() {
    _eraseMapBoard->input()->SetEnabled(true);
    if (_state == State::PAUSED) _state = _stateBeforePause;
}

void VEraseMapController::Continue(List<ReplaceBooster> boosters, bool boosterBeside) {
    _state = State::INIT;
    _eraseRuntime->Continue();
    _eraseFlow->Continue();
    _eraseFlow->ReplaceBoosterItems(false, boosters, boosterBeside);
    CloseOffer();  // not every dialog that sells moves answers it
}

// ---- what the rules report ----
void VEraseMapController::WaitForInput() {
    Send<GameEvents::GameMatchWaitForInput>();
    TriggerPraise();
    CheckBoosterHint();
    Send<GameEvents::EraseWaitForInput>();
    // A wave that became due during the move leaves the player another second.
    if (_noQiLangTime >= _qiLangTime && _state != State::INIT) _noQiLangTime = _qiLangTime - 1;
}

static Row<VTableM3Praise::Entry> PraiseFor(int cascades) {
    Row<VTableM3Praise::Entry> best;
    for (auto praise : VTableManager::GetM3Praise().entries)
        if (praise->MatchRound <= cascades && praise->MatchRound > (best ? best->MatchRound : 0)) best = praise;
    return best;
}

bool VEraseMapController::TriggerPraise() {
    using VAchievement::VAchievementStaticConfig;
    auto praise = PraiseFor(_eraseFlow->autoEraseRound());
    if (!praise || praise->AniRes.empty()) return false;
    Send(GameEvents::PromptShowImage::Create(praise->AniRes));
    Send(GameEvents::PlaySound::Create("word_" + praise->AniRes));
    if (praise->Id == VAchievementStaticConfig::GreatAudioId) _eraseRuntime->IncreaseGreatTime();
    if (praise->Id == VAchievementStaticConfig::PrefectAudioId) _eraseRuntime->IncreasePrefectTime();
    _eraseRuntime->IncreaseEncourageTime();
    return true;
}

void VEraseMapController::AreaClear(bool changed) {
    if (eraseMap()->isLastArea()) return Log::Info("Map is in last area!");
    float wait = changed ? 1.5f : 0.5f;
    if (TriggerPraise()) {
        _eraseFlow->ResetAutoEraseRound();
        wait += 1;
    }
    _appearAnimPlaying = true;
    _animPlayer->DelayCall(wait, step([this] { MoveToNextArea(); }));
}

void VEraseMapController::MoveToNextArea() {
    _eraseMapBoard->MoveToArea(eraseMap()->currentSubArea(), eraseMap()->nextSubArea(), step([this] {
        _eraseFlow->NextArea();
        _gameUI->ShowPart();
        _appearAnimPlaying = false;
    }));
}

bool VEraseMapController::IsTutorialRunning() { return VGameRuntime::IsIntroRunning(); }
void VEraseMapController::SwapFinish() { Send<GameEvents::SwapFinish>(); }
void VEraseMapController::DoubleTapFinish() { Send<GameEvents::DoubleTapFinish>(); }
void VEraseMapController::BlockOperationDone() { Send<GameEvents::BlockOperationDone>(); }
void VEraseMapController::MatchAnimDone() { Send<GameEvents::GameMatchAnimDone>(); }
void VEraseMapController::AddFestivalCurrency() { Send<GameEvents::EraseAddFestivalCurrency>(); }
void VEraseMapController::AddBakeCakeFork() { Send<BakeCakeEvents::EraseAddBakeCakeFork>(); }

void VEraseMapController::MagicExplore(VEraseElement& special) {
    Send(GameEvents::EraseMagicExplore::Create(&special));
}

void VEraseMapController::EnergyItemExplore(bool inBonus, VCoordinate at) {
    Send(GameEvents::EnergyItemExplore::Create(inBonus, at));
}

void VEraseMapController::SyncFestivalCurrency(VEraseElement& element) {
    Send(GameEvents::EraseSyncFestivalCurrency::Create(&element));
}
}  // namespace VMatch3
