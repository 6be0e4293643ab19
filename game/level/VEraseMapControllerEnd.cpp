// The end of a page: the next page, the offer to go on, the bonus time, and the event that the modes wait for.
#include "engine/motion/Tween.h"
#include "engine/view/CalmFrame.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/weekly/VM3WeeklySuccessDialog.h"
#include "game/board/VEraseDropDriver.h"
#include "game/board/VEraseMapBoard.h"
#include "game/board/anim/VAnimationPlayer.h"
#include "game/board/anim/VPredefinedAnim.h"
#include "game/board/views/VEraseElementView.h"
#include "game/level/LevelWon.h"
#include "game/level/VEraseMapController.h"
#include "game/level/dialogs/VGameExtraSuccessDialog.h"
#include "game/level/dialogs/VGamePalaceSuccessDialog.h"
#include "game/level/dialogs/VM3GameSuccessDialog.h"
#include "game/level/dialogs/VM3NextPageDialog.h"
#include "game/level/hud/GoalsDisplay.h"
#include "game/level/hud/VEraseGameDialog.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/shop/purchase/VIAP.h"
#include "game/ui/VUIManager.h"

namespace VMatch3 {
// Takes a page from the end of its play to the finish event: on to a next page, into the offer to
// go on, or through a celebration and off the board. The usual path is EraseEnd, End, Finish,
// ExitMap and SendFinish, with dialogs and delayed callbacks between the steps. A win can also be
// cut short, by SkipBonusMode spread over frames or by SettleAtOnce within one call. These paths
// share _win, _isLeaving, _state and _skip, which a late callback consults before it acts, because
// the game may have ended another way in the meantime.
constexpr const char* SUCCESS_DIALOG = "Game_Success_Dialog";
constexpr const char* WEEKLY_SUCCESS_DIALOG = "Game_Weekly_Success_Dialog";

void VEraseMapController::EraseEnd(bool success) {
    success |= _win.isBooked;  // sand may have grown again
    HideHintEffect();
    Send<GameEvents::GameMatchWaitForInput>();
    if (success && _eraseRuntime->HasNextPage()) {
        auto notice = VUIManager::PushDialog<VM3NextPageDialog>("Game_image_Next_Page_Dialog");
        notice->ClosedEvent += step([this] {
            // The notice may also close because the dialogs were cleared away; without the game
            // dialog there is no level left to go on with.
            if (VUIManager::IsDialogShow(_gameUI)) NextPage();
        });
        return;
    }
    // While a bonus is skipped or settled at once, only the result is noted here. CheckSkipEnd or
    // SettleAtOnce sends it, so neither an offer nor a celebration may start.
    if (_skip) {
        _state = State::ENDED;
        _win.isDecided = success;
        return;
    }
    // A coin goal gets the offer even after a success, but not in bonus time, because
    // WaitForEnterBonusMode has asked already. When he declines, End receives the success value
    // from here unchanged.
    const bool mayGoOn = !success || (_eraseRuntime->goal.IsCoinGoal && !IsInBonusTime());
    if (mayGoOn) return TryContinueGame(step([=, this] { End(success); }));
    End(success);
}

void VEraseMapController::End(bool success) {
    if (_win.isSent) return;
    _win.isDecided = success;
    // A success outside bonus time has not been celebrated yet, so the dialog comes first and
    // Finish waits for its callback. After a bonus the celebration is already open, since
    // BeginBonusTime shows it before the bonus starts.
    if (success && !IsInBonusTime())
        ShowSuccess(step([this] { Finish(true); }));
    else
        Finish(success);
    _state = State::ENDED;
}

// Pieces go on falling while he is asked: they may have won the level, or ended it.
void VEraseMapController::EndGame(VEraseExitOption option) {
    // A certain win is not given up: the wish to leave is dropped and the win goes on to its own
    // end.
    if (IsWinCertain()) return Send(VUIEvents::SetGameEndCoverBg::Create(false));
    if (_win.isBooked) return SettleAtOnce();  // he had bought seconds to go on with
    // The flag is set before ForceEndGame, so that an EraseEnd that follows from it cannot open an
    // offer or leave a second time: OfferToContinue and Finish both turn back on it.
    if (std::exchange(_isLeaving, true)) return;
    _eraseFlow->ForceEndGame();
    ExitMap(false, option);
}

// ---- the offer to go on ----
void VEraseMapController::TryContinueGame(Callback<> whenDeclined) {
    // Goal pieces still in flight get one second to arrive. He may leave within that second, which
    // is why OfferToContinue looks at _isLeaving again.
    if (!_gameUI->Goals()->HaveFlyTarget()) return OfferToContinue(whenDeclined);
    _animPlayer->DelayCall(1, step([=, this] { OfferToContinue(whenDeclined); }));
}

void VEraseMapController::OfferToContinue(Callback<> whenDeclined) {
    if (_isLeaving) return;
    _isOfferOpen = true;
    // A yes brings the board back through CloseOffer. A no leaves it aside, so a whenDeclined that
    // still needs the board must bring it back itself, as the one in WaitForEnterBonusMode does.
    Callback<bool> answer = step([=, this](bool goesOn) {
        if (goesOn) return CloseOffer();
        _isOfferOpen = false;
        if (!_win.isSent) whenDeclined();  // else he has left the game at once, and it is settled
    });
    PutBoardAside(step([=, this] {
        // Hiding the game dialog takes time, and he may have left before it is done.
        if (!_isLeaving) Send(GameEvents::EraseTryContinueGame::Create(_eraseRuntime, answer));
    }));
}

void VEraseMapController::CloseOffer() {
    // The flag is swapped, so a second yes, or a call without an open offer, does not play the
    // board's return again.
    if (std::exchange(_isOfferOpen, false)) BringBoardBack();
}

void VEraseMapController::PutBoardAside(Callback<> then) {
    _eraseMapBoard->object->GetOrAdd<Animation>()->Play("map_scale");
    // The dialog is what runs the callback; without a game dialog only the board's animation plays
    // and the callback is not called.
    if (_gameUI) _gameUI->HideAnimation(std::move(then));
}

void VEraseMapController::BringBoardBack() {
    _eraseMapBoard->object->GetOrAdd<Animation>()->Play("map_scale_01");
    if (_gameUI) _gameUI->ShowAnimation({});
}

// ---- won ----
bool VEraseMapController::WaitForEnterBonusMode() {
    HideHintEffect();
    // True means that the way into the bonus is arranged here and EnterBonusMode comes later. In a
    // skip nothing is shown, so there is nothing to wait for.
    if (_skip) return false;
    if (!_eraseRuntime->goal.IsCoinGoal) {
        BeginBonusTime();
        return true;
    }
    // On a coin level he is asked first, and the bonus begins only when he declines. A yes just
    // returns him to the board.
    TryContinueGame(step([this] {
        BringBoardBack();  // the bonus is played on it
        BeginBonusTime();
    }));
    return true;
}

void VEraseMapController::BeginBonusTime() {
    _state = State::BONUS_TIME;
    const VGameMode mode = _eraseRuntime->gameMode;
    if (!IsMainLine(mode) && mode != VGameMode::CHALLENGE)  // the others have no bonus
        return Log::Error("WaitForEnterBonusMode: Unknow game mode!");
    // To win was enough for this frame.
    RoutineExtensions::Execute(FrameOfItsOwn(), step([this] {
        // A frame has passed, in which the bonus may have been skipped or the win sent; a
        // celebration must not open then. The bonus itself waits for the callback handed to the
        // dialog.
        if (!_skip && !_win.isSent) ShowSuccess(step([this] { _eraseFlow->EnterBonusMode(); }));
    }));
}

// Picks the celebration by mode and hands the callback on to it. The dialog type must stay the
// same as the one Finish looks for in that mode, or FinishCelebration would pass it by and leave
// the board with the dialog still open.
void VEraseMapController::ShowSuccess(Callback<> then) {
    for (auto& target : _eraseRuntime->goal.targets)
        _gameUI->Goals()->SyncTargetDisplay(target.target);  // some may still fly
    VUIManager::ClearDialogsTillLevel(1);
    switch (_eraseRuntime->gameMode) {
        case VGameMode::CHALLENGE:
            return VUIManager::PushDialog<VM3WeeklySuccessDialog>(WEEKLY_SUCCESS_DIALOG)->Init(this, then);
        case VGameMode::EXTRALEVEL:
            return VExtraLevelHelper::PushDialog<VGameExtraSuccessDialog>("Game_Extra_Success_Dialog")->Init(then);
        case VGameMode::PALACE:
            return VPalaceDialogHelper::PushPalaceDialog<VGamePalaceSuccessDialog>("Game_Palace_Success_Dialog")
                ->Init(then);
        default: return VUIManager::PushDialog<VM3GameSuccessDialog>(SUCCESS_DIALOG)->Init(this, then);
    }
}

// ---- leaving the board ----
// A message may have come in front of it.
template <class SuccessDialog> static void FinishCelebration(const Callback<>& then) {
    for (auto& dialog : VUIManager::Dialogs())
        if (auto success = dialog.as<SuccessDialog>()) return success->Finish(then);
    // No celebration is open, as after a failed level, so there is nothing to wait for.
    then();
}

void VEraseMapController::Finish(bool success) {
    // The first caller takes the exit. EndGame sets the same flag, so a celebration that calls
    // back after he has left changes nothing.
    if (std::exchange(_isLeaving, true)) return;
    Callback<> exit = step([=, this] { ExitMap(success, RegularExitOption()); });
    switch (_eraseRuntime->gameMode) {
        case VGameMode::CHALLENGE: return FinishCelebration<VM3WeeklySuccessDialog>(exit);
        case VGameMode::EXTRALEVEL: return FinishCelebration<VGameExtraSuccessDialog>(exit);
        case VGameMode::PALACE: return FinishCelebration<VGamePalaceSuccessDialog>(exit);
        default: return FinishCelebration<VM3GameSuccessDialog>(exit);
    }
}

VEraseExitOption VEraseMapController::RegularExitOption() const {
    return _eraseRuntime->gameMode == VGameMode::CHALLENGE ? VEraseExitOption::CHALLENGE_REDUCE_MOVE
                                                           : VEraseExitOption::NULL_;
}

// A failure is sent at once, with the option given. A win first lets the board fade and then goes
// through SendWin, which uses RegularExitOption and not the option passed in.
void VEraseMapController::ExitMap(bool success, VEraseExitOption option) {
    if (!success) {
        VUIManager::ClearDialogsTillLevel(1);  // the question whether to leave, or an offer to go on
        return SendFinish(false, option);
    }
    VUIManager::PopDialog(_gameUI);
    MapDisappear(step([this] { SendWin(); }));
}

void VEraseMapController::SendWin() {
    // The fade in ExitMap and CheckSkipEnd both lead here, perhaps after SettleAtOnce has already
    // sent the win; the swap lets only the first through.
    if (!std::exchange(_win.isSent, true)) SendFinish(true, RegularExitOption());
}

void VEraseMapController::SendFinish(bool success, VEraseExitOption option) {
    // Booking comes before the finish event, so listeners hear of the win first. If it was booked
    // earlier, this does nothing. The saved moves are counted next because the event carries the
    // runtime data.
    if (success) BookWin();
    if (success) _eraseRuntime->CountSavedMoves();
    if (_eraseRuntime->gameMode == VGameMode::CHALLENGE)
        Send(GameEvents::EraseChallengeFinish::Create(_eraseRuntime, success, option));
    else
        Send(GameEvents::EraseGameFinish::Create(_eraseRuntime, success, option));
}

// Ground and pieces fade over the same 0.8 seconds while the effects go at once. The delayed call
// then switches the pieces off before it runs the callback.
void VEraseMapController::MapDisappear(Callback<> callback) {
    constexpr float seconds = 0.8f;
    Ref<VEraseMapGrid> grid = _eraseMapBoard->currentMapGrid();
    Tween::Value(grid, 1.f, 0.f, seconds, [grid](float alpha) { grid->SetGroundViewAlpha(alpha); });
    _animPlayer->DelayCall(seconds, step([grid, callback] {  // the reward hangs on it, and tweens may be killed
        grid->elementRoot()->SetActive(false);
        callback();
    }));
    grid->effectRoot()->SetActive(false);
    for (auto& view : grid->elementRoot()->GetBelow<VEraseElementView>())
        _predefinedAnim->AddAnim(_predefinedAnim->Disappear(view, seconds));
}

// The pieces come in from the bottom up. A level that tours its pages or areas has a show already.
void VEraseMapController::MapAppear(Callback<> callback) {
    constexpr float seconds = 1.1f, secondsPerRow = 0.04f;
    // Here the callback runs at once and nothing is animated.
    if (_eraseMaps.Count() > 1 || eraseMap()->isBigMap()) return callback();
    Ref<VEraseMapGrid> grid = _eraseMapBoard->currentMapGrid();
    Tween::Value(grid, 0.f, 1.f, seconds, [grid](float alpha) { grid->SetGroundViewAlpha(alpha); });
    _animPlayer->DelayCall(seconds, callback);
    for (VCoordinate co : eraseMap()->Area().Rows()) {
        // A row at y = 0 starts at once and one at y = 5 after 5 * 0.04 = 0.2 seconds. The
        // callback above comes at 1.1 seconds whatever the number of rows.
        const float delay = secondsPerRow * static_cast<float>(co.y);
        bool isHidden = false;
        for (int layer = 0; layer < VEraseCell::LAYERS; ++layer) {
            VEraseElement* element = eraseMap()->GetElement(co, static_cast<VElementLayer>(layer));
            // A piece that lies over several cells can be met in each of them; it is animated only
            // at its own coordinate.
            if (!element || element->coordinate != co) continue;
            _predefinedAnim->AddAnim(isHidden ? _predefinedAnim->AppearanceForHide(*element, delay)
                                              : _predefinedAnim->Appearance(*element, delay));
            // From here on the higher layer numbers of this cell get the hidden kind of
            // appearance.
            isHidden |= element->hideLowerLayerAppear;
        }
    }
}

// ---- what is left of a win, unseen ----
constexpr int mostTicks = 7000;

// Pieces may still fall, or a bonus go on: nothing of that can take the win away.
bool VEraseMapController::IsWinCertain() const {
    if (_win.isDecided || IsInBonusTime()) return true;
    // Finished goals on a page with a successor win only that page, not the level.
    if (_isLeaving || _eraseRuntime->HasNextPage()) return false;
    const VEraseGoal& goal = _eraseRuntime->goal;
    if (!goal.IsCoinGoal || _eraseRuntime->mode() != VMapMode::TIME) return goal.IsTargetFinished();
    // Against the clock, a coin level is certain only when the limit is reached and no more time
    // is coming. A purchase still under way counts as time coming, or the game would be settled
    // while he pays.
    const bool buysSeconds = _eraseRuntime->hasPaidToGoOn || VIAP::Instance()->IsPurchasing();
    return _eraseRuntime->IsLimitReached() && !buysSeconds;
}

// The game may end in the next frame.
void VEraseMapController::BookWin() {
    // Once booked, EraseEnd counts any later result as a success. The editor books nothing and
    // sends no event.
    if (!isEditor() && !std::exchange(_win.isBooked, true)) Send(GameEvents::EraseLevelWon::Create(_eraseRuntime));
}

bool VEraseMapController::SettleWin() {
    // False means that nothing was done: the win is already sent, or it is not certain yet.
    if (_win.isSent || !IsWinCertain()) return false;
    SettleAtOnce();
    return true;
}

void VEraseMapController::SettleAtOnce() {
    if (!_eraseRuntime->hasEnded()) PlayOutAtOnce();
    // Playing out runs the rules and their events, which may take this controller away, so no
    // member may be touched before this check.
    if (gone()) return;
    _win.isSent = _win.isDecided = _isLeaving = true;  // before any dialog closes: each would go on with its own end
    _state = State::ENDED;
    VUIManager::ClearDialogs();
    MapDisappear({});
    SendFinish(true, RegularExitOption());
}

void VEraseMapController::PlayOutAtOnce() {
    // With _skip set, EraseEnd only notes the result and WaitForEnterBonusMode does not wait, so
    // no dialog can hold up the ticks below. A skip already under way keeps its flags.
    if (!_skip) _skip.emplace();
    _eraseMapBoard->dropDriver()->ClearAllDrop();
    _predefinedAnim->isEmptyAnim = true;
    _eraseFlow->EnterBonusMode();
    for (int ticks = 0; !gone() && !_eraseRuntime->hasEnded() && ticks < mostTicks; ++ticks)
        _eraseFlow->timeline().Tick();
    if (!gone() && !_eraseRuntime->hasEnded()) _eraseFlow->ForceEndGame();  // it would have gone on for ever
}

// Plays the rest of the bonus unseen while DoSkipBonusMode closes the screen. Both halves report
// to CheckSkipEnd, and the win is sent when the second is done. A second call finds _skip set and
// returns.
Routine VEraseMapController::SkipBonusMode() {
    constexpr int ticksPerFrame = 20;
    if (gone()) co_return;
    HideHintEffect();
    if (!IsInBonusTime() || _skip) co_return;

    _skip.emplace();
    Owed<> simulated(step([this] {
        if (IsInBonusTime()) _eraseFlow->ForceEndGame();  // it would have gone on for ever
        _skip->isPlayedOut = true;
        CheckSkipEnd();
    }));
    _eraseMapBoard->dropDriver()->ClearAllDrop();
    // This must follow the emplace of _skip: without an open celebration, closed runs at once and
    // writes to it.
    DoSkipBonusMode();
    _predefinedAnim->isEmptyAnim = true;
    _eraseFlow->EnterBonusMode();
    for (int ticks = 1; !gone() && IsInBonusTime() && ticks <= mostTicks; ++ticks) {
        _eraseFlow->timeline().Tick();
        // Twenty ticks run between two waits, so the limit of 7000 ticks is spread over at most
        // 350 of them.
        if (ticks % ticksPerFrame != 0) continue;
        if (_skip->isScreenClosed)
            co_await FrameOfItsOwn();
        else
            co_await NextFrame();
    }
    co_await FrameOfItsOwn();  // a won level brings much
    simulated();
}

void VEraseMapController::DoSkipBonusMode() {
    VUIManager::PopDialog(_gameUI);
    MapDisappear({});
    Callback<> closed = step([this] {
        _skip->isScreenClosed = true;
        CheckSkipEnd();
    });
    if (auto success = VUIManager::FindDialogByName(SUCCESS_DIALOG).as<VM3GameSuccessDialog>())
        return success->CloseWithSkip(closed);
    if (auto success = VUIManager::FindDialogByName(WEEKLY_SUCCESS_DIALOG).as<VM3WeeklySuccessDialog>())
        return success->Finish(closed);
    // No celebration was found, so the screen counts as closed at once; otherwise CheckSkipEnd
    // would wait for ever.
    closed();
}

void VEraseMapController::CheckSkipEnd() {
    // The halves may finish in either order; the first finds the other flag still unset and sends
    // nothing.
    if (_skip->isPlayedOut && _skip->isScreenClosed) SendWin();
}
}  // namespace VMatch3
