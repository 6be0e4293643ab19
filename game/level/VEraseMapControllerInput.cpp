// What the player does on the board, and the hints for one who does nothing.
#include "game/board/VEraseMapBoard.h"
#include "game/board/anim/VAnimationPlayer.h"
#include "game/board/anim/VPredefinedAnim.h"
#include "game/level/VEraseMapController.h"
#include "game/match3/engine/VStableUtil.h"
#include "game/runtime/VGameRuntime.h"

namespace VMatch3 {
// Turns taps, drags and aimed boosters into calls on _eraseFlow, and shows hints on the board. A
// gesture has to pass canOperate before it reaches the flow, and one that the flow accepts goes on
// to OnOperate, which clears the hints and reports it. _lastTapCoordinate carries the selection
// from one tap to the next, while _boosterButtonPressed keeps ordinary taps and drags out as long
// as a booster is aimed. CheckBoosterHint remembers a suggested booster and its cell, which
// OnBooster points at when that booster is picked.
constexpr int IDLE_SEGMENTS = 1;  // the one that lets pieces fall never ends

bool VEraseMapController::canOperate() const {
    const int segments = _eraseFlow->timeline().AllSegmentCount();
    // A block alone does not stop him: with only the idle segment left nothing else is running,
    // and the block is passed over.
    if (_eraseFlow->operationBlockCount() > 0 && segments > IDLE_SEGMENTS) {
        Log::Info("Operation check {0}", segments);
        return false;
    }
    const VEraseGoal& goal = _eraseRuntime->goal;
    // On a big map one area may be done before the whole goal is; moves are refused then as well.
    if (eraseMap()->isBigMap() && goal.IsTargetAreaFinished() && VStableUtil::StablizeIsAreaFinish(*eraseMap(), goal))
        return false;
    return !goal.IsTargetFinished() && _eraseFlow->isRunning() && !_appearAnimPlaying && !_eraseMapBoard->isMoving() &&
           !_eraseRuntime->IsLevelEnded();
}

void VEraseMapController::OnOperate(bool isBooster) {
    _noOperationTime = 0;
    HideHintEffect();
    HideBoosterHint();
    // The reference reaches the state that is kept for after the pause, so INIT turns into RUNNING
    // there and the pause itself goes on.
    State& playing = _state == State::PAUSED ? _stateBeforePause : _state;  // a booster is aimed in a pause
    if (playing == State::INIT) playing = State::RUNNING;
    Send(GameEvents::EraseLevelOperated::Create(_eraseRuntime, isBooster));
}

// ---- drags ----
bool VEraseMapController::DragElement(VCoordinate co, VDirection direction) {
    HideTapEffect();
    if (!canOperate() || _boosterButtonPressed) return false;
    if (eraseMap()->CanSwap(co, co + direction)) return Swap(co, co + direction);
    const VEraseCell* cell = eraseMap()->GetCell(co);
    // A drag that cannot swap gets only an animation. It does not reach OnOperate, so it is not
    // reported as a move. A cell already in a swap is left alone.
    if (cell && !cell->IsSwapping) _predefinedAnim->AddAnim(_predefinedAnim->InValidMove(co, direction));
    return false;
}

bool VEraseMapController::Swap(VCoordinate from, VCoordinate to) {
    HideHintEffect();  // it would pull at pieces that are on their way, and back
    // The flow may still refuse. Then the idle time runs on, and nothing is reported.
    if (!_eraseFlow->Swap(from, to)) return false;
    OnOperate(false);
    return true;
}

// ---- taps ----
bool VEraseMapController::SingleTapElement(VCoordinate co) {
    if (canOperate() && !_boosterButtonPressed) return SingleTap(co);
    HideTapEffect();
    return false;
}

static bool IsAtRest(const VEraseCell& cell) {
    if (cell.IsBlocked()) return false;
    const VEraseElement* top = cell.GetTopElementExceptBubble(VElementLayer::BEAR);
    // A cell without such a piece counts as at rest; a falling or matching one does not, so a tap
    // cannot select something that is about to change.
    return !top ||
           (top->GetCommonValue(VEraseElement::FALLING) != 1 && top->GetCommonValue(VEraseElement::MATCHING) != 1);
}

// A tap means one of three things, tried in this order: a swap with the selected neighbour, a
// double tap on the selected cell, or a new selection. After a tap on A, a tap on a neighbour B
// swaps them if CanSwap allows it, and another tap on A fires it.
bool VEraseMapController::SingleTap(VCoordinate co) {
    if (!eraseMap()->IsInArea(co)) return false;
    const VEraseCell* cell = eraseMap()->GetCell(co);
    if (!cell || !IsAtRest(*cell)) {
        HideTapEffect();
        return false;
    }
    if (const VCoordinate selected = _lastTapCoordinate; co.IsConnect(selected) && eraseMap()->CanSwap(selected, co)) {
        HideTapEffect();
        return Swap(selected, co);
    }
    const bool oneTapFires = _eraseRuntime->extraMapData && _eraseRuntime->extraMapData->EnableSingleClickUseBooster;
    // Where one tap fires, a second tap on the same cell is handled as a fresh first tap.
    if (!oneTapFires && co == _lastTapCoordinate) return DoubleTap(co);

    // A cell that cannot be swapped is not remembered, so tapping it again does not become a
    // double tap here.
    _lastTapCoordinate = cell->canSwap ? co : VCoordinate::invalid;
    _predefinedAnim->ShowTapEffect(co, cell->canSwap);
    _selectTime.reset();
    // Only a cell that answers a double tap gets a select time, and only that makes
    // UpdateTapEffect end the selection after a while. Other selections stay until something else
    // clears them.
    if (!cell->MsgTarget(MSG_DOUBLE_TAP)) return false;
    _selectTime = Clock::realTime;
    return oneTapFires && DoubleTap(co);
}

bool VEraseMapController::DoubleTapElement(VCoordinate co) {
    HideTapEffect();
    return canOperate() && !_boosterButtonPressed && DoubleTap(co);
}

bool VEraseMapController::DoubleTap(VCoordinate co) {
    if (!_eraseFlow->isRunning() || !_eraseFlow->DoubleTap(co)) return false;
    HideTapEffect();  // or what falls into the cell would be selected
    OnOperate(false);
    return true;
}

void VEraseMapController::HideTapEffect() {
    _selectTime.reset();
    _lastTapCoordinate = VCoordinate::invalid;
    _predefinedAnim->HideTapEffect();
}

void VEraseMapController::UpdateTapEffect() {
    if (_selectTime && Clock::realTime - *_selectTime > _selectDuration) HideTapEffect();
}

// ---- boosters ----
bool VEraseMapController::CanUserBooster() const {
    // Stricter than canOperate, which lets other segments run as long as nothing blocks: here the
    // animations must be over and only the idle segment may be left.
    return canOperate() && !_animPlayer->isRunning() && isWaitingForInput() &&
           _eraseFlow->timeline().AllSegmentCount() <= IDLE_SEGMENTS;
}

void VEraseMapController::OnBooster(const std::string& boosterId) {
    HideTapEffect();
    HideHintEffect();
    _boosterId = boosterId;
    _boosterButtonPressed = true;
    if (boosterId == _hintBoosterId) _predefinedAnim->SpecialUseHint(_boosterHintCoordinate);
}

void VEraseMapController::OnEndBooster() {
    HideTapEffect();
    HideBoosterHint();
    _boosterButtonPressed = false;
    _boosterId.clear();
}

bool VEraseMapController::BoosterTapElement(VCoordinate co, std::string& boosterId) {
    boosterId = _boosterId;
    if (!canOperate() || !eraseMap()->IsInArea(co) || !_boosterButtonPressed) return false;
    // The aim is used up before the booster fires. If it does nothing on this cell, he has to pick
    // it again, and neither OnOperate nor UserBooster is reached.
    _boosterButtonPressed = false;
    if (!FireBooster(co)) return false;
    OnOperate(true);
    _eraseRuntime->UserBooster(boosterId);
    return true;
}

bool VEraseMapController::FireBooster(VCoordinate co) {
    if (_boosterId == VEraseDefine::BOOSTER_IN_ONE_ERASE) return _eraseFlow->Spade(co);
    if (_boosterId == VEraseDefine::BOOSTER_IN_BOMB_SET) return _eraseFlow->BoomSet(co);
    if (_boosterId == VEraseDefine::BOOSTER_IN_SHUFFLE) return _eraseFlow->Shuffle(co);
    if (_boosterId == VEraseDefine::BOOSTER_IN_LINE_ERASE) return _eraseFlow->CrossErase(co);
    // An unknown id counts as a booster that did not fire, so it is not reported as used.
    return false;
}

// ---- hints ----
void VEraseMapController::HintErase() {
    VEraseMap& map = *eraseMap();
    const auto move = _quickHintMode ? map.GetFirstIntroHint(VElementName::NORMAL_E) : map.GetHintMove(&*_eraseRuntime);
    if (!move || move->cos.empty()) return;
    // The number of cells picks the picture: one is a double tap, three a normal match, four or
    // more a merge. Two are shown only if at least one of them holds something on the OBJECT
    // layer.
    switch (move->cos.Count()) {
        case 1: _predefinedAnim->HintDoubleTap(move->cos[0]); break;
        case 2:
            if (std::ranges::any_of(move->cos,
                                    [&](VCoordinate co) { return map.GetElement(co, VElementLayer::OBJECT); }))
                _predefinedAnim->HintSpecial(move->cos, move->from, move->to);
            break;
        case 3: _predefinedAnim->HintNormal(move->cos, move->from, move->to, false, true); break;
        default: _predefinedAnim->HintMerge(move->cos, move->from, move->to);
    }
    // The picture may come again within a round, but the sound plays once.
    if (_eraseFlow->hintPlayedThisRound()) return;
    _eraseFlow->SetHintPlayedThisRound();
    Send(GameEvents::PlaySound::Create("m_combo_automatic", false));
}

void VEraseMapController::EnterQuickHintMode() {
    _quickHintMode = true;
    _hintTime = 1;
    _noOperationTime = 100000;  // long enough for the first hint to come at once
}

void VEraseMapController::HideHintEffect() { _predefinedAnim->HideHint(); }
void VEraseMapController::HideBoosterHint() { _predefinedAnim->HideSpecialBoosterUseHint(); }

void VEraseMapController::CheckBoosterHint() {
    // The old suggestion goes first, or OnBooster could still point at a cell chosen for an
    // earlier board.
    _hintBoosterId.clear();
    _boosterHintCoordinate = VCoordinate::invalid;
    // With a RemindBoosterMovesLeft of 5, six moves left give no hint and five do. The editor and
    // ifBoosterHintStepUnlimit lift this limit.
    const bool hasManyMoves = _eraseRuntime->moveLeft > VGameRuntime::GameConfig()->RemindBoosterMovesLeft;
    if (hasManyMoves && !isEditor() && !ifBoosterHintStepUnlimit) return;
    for (const char* booster : {VEraseDefine::BOOSTER_IN_ONE_ERASE, VEraseDefine::BOOSTER_IN_LINE_ERASE}) {
        _boosterHintCoordinate = eraseMap()->GetOneBoosterPassPoint(booster, _eraseRuntime->goal);
        // The order of the list is the order of preference: the line booster is looked at only
        // when the first one finds no cell.
        if (_boosterHintCoordinate == VCoordinate::invalid) continue;
        _hintBoosterId = booster;
        Send(GameEvents::ShowRuntimeBoosterHint::Create(booster, _boosterHintCoordinate));
        Send(BiEvents::VGB_BoosterTips::Create(booster, _eraseRuntime->moveLeft, _eraseRuntime->UUID));
        return;
    }
}
}  // namespace VMatch3
