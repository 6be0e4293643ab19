// From the first picture of a page to its first move: the board, its goals, the boosters that were brought along.
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VGameConstantWinBaseDialog.h"
#include "game/board/VEraseDropDriver.h"
#include "game/board/VEraseInputBoard.h"
#include "game/board/VEraseMapBoard.h"
#include "game/board/anim/VAnimationPlayer.h"
#include "game/board/anim/VPredefinedAnim.h"
#include "game/festival/VFestivalHelper.h"
#include "game/level/BoosterRules.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/dialogs/VM3GameTargetDisplayDialog.h"
#include "game/level/hud/EnergyMeter.h"
#include "game/level/hud/VEraseGameDialog.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

namespace VMatch3 {
// Builds the pages of a level and leads each one up to its first move. Start runs Init and, after
// a delay, StartGame, which shows the map, then the goals, and then lets DoStartGame start the
// rules; NextPage joins the same path at StartGame once the board has moved. The steps are chained
// by callbacks, so one that is not called leaves the page waiting. On a main page the tutorial,
// the boosters brought along and the streak reward come in before play. GameStartAnimationAllDone
// opens the board by clearing _appearAnimPlaying, which canOperate checks.
static bool IsReplacement(const VEraseRuntimeData& play) {
    return play.extraMapData && play.extraMapData->isReplaceLevel;
}

void VEraseMapController::Init() {
    const VEraseRuntimeData::Pages& pages = _eraseRuntime->mapDatas;
    List<VEraseMap*> maps;
    for (int page = 0; page < pages.Count(); ++page) {
        // The last argument marks the last page: of three pages, only the one with index 2 gets
        // true.
        _eraseMaps.push_back(
            Own<VEraseMap>::Make(*pages[page], _eraseRuntime->extraMapData, page + 1 == pages.Count()));
        // The list holds plain pointers; _eraseMaps owns the maps and has to outlive their use on
        // the board.
        maps.push_back(_eraseMaps.back().get());
    }
    _eraseRuntime->LoadPage(0, *eraseMap());

    _eraseMapBoard = VEraseManager::LoadMapBoard<VEraseMapBoard>();
    _eraseMapBoard->InitMap(maps);
    _eraseMapBoard->FullFillMap(maps);
    _eraseMapBoard->FixBoardIntoRect(_gameUI->mapArea);
    using Gesture = VGestureRecognizer2d::GestureType;
    _eraseMapBoard->input()->RegisterGesture({Gesture::TAP, Gesture::DRAG}, false);
    // Both come from the board, so it has to be loaded first, and the flow below takes a reference
    // to _predefinedAnim, so it has to be made after this.
    _animPlayer = _eraseMapBoard->animPlayer();
    _predefinedAnim = _eraseMapBoard->prefinedAnim();
    _predefinedAnim->Init(_gameUI, _eraseRuntime);
    _eraseMapBoard->dropDriver()->Init(*eraseMap(), _eraseMapBoard);

    _eraseFlow = Own<VEraseFlow>::Make(*_eraseRuntime, *_predefinedAnim, this);
    _eraseFlow->Configure({.isEditor = isEditor()});
    _gameUI->Init(this);

    // A pass of its own, after the board, the flow and the game dialog have been set up with all
    // the maps.
    for (int page = 0; page < pages.Count(); ++page) maps[page]->PostInit(*pages[page]);
    _eraseMapBoard->PostInit(maps);
}

void VEraseMapController::Start() {
    Init();
    for (const ReplaceBooster& booster : _eraseRuntime->usedItems)
        if (!isEditor() && BoosterRules::IsUnlimited(booster.boosterName)) _freeBoosters.push_back(booster.boosterName);
    const bool toursPages = _eraseMaps.Count() > 1;
    // The game dialog stays hidden while the board tours its pages; StartGame gets the same flag
    // and shows it again.
    if (toursPages) _gameUI->SetHide(true);
    _animPlayer->DelayCall(VEraseManager::InGameTime(1.5f), step([=, this] { StartGame(toursPages); }));
}

void VEraseMapController::NextPage() {
    // After the last page this does nothing. Otherwise the index moves on before the runtime, the
    // listeners and the board are told of the page.
    if (!_eraseMaps.Has(_currentPage + 1)) return;
    ++_currentPage;
    _eraseRuntime->NextPage(*eraseMap());
    Send(GameEvents::EraseGamePageChanged::Create(_eraseRuntime));
    _gameUI->SetHide(true);
    _eraseMapBoard->MoveToPage(_currentPage, step([this] {
        // The drop driver gets the new map only when the board has arrived, and before the page
        // starts.
        _eraseMapBoard->dropDriver()->Init(*eraseMap(), _eraseMapBoard);
        StartGame(true);
    }));
}

void VEraseMapController::StartGame(bool needShowUI) {
    // The page stays in INIT until the first accepted operation, when OnOperate makes it RUNNING.
    _state = State::INIT;
    _eraseRuntime->Start();
    _gameUI->UpdateNewLevel();
    _predefinedAnim->SetCurrentMap(*eraseMap());
    // Keeps canOperate false until GameStartAnimationAllDone, so that he cannot move pieces behind
    // the displays.
    _appearAnimPlaying = true;
    HideTapEffect();

    // The chain is built from its end: the map is displayed first, then the goals, then the game
    // dialog if it was hidden, and DoStartGame comes last.
    Callback<> begin = step([this] { DoStartGame(); });
    Callback<> showUI = step([this, begin] {
        _gameUI->SetHide(false);
        _gameUI->Appear(begin);
    });
    _eraseMapBoard->DisplayMap(step([this, then = needShowUI ? showUI : begin] { DisplayLevelTarget(then); }));
}

// ---- the goals ----
static bool FestivalShowsTargets() {
    // All three must hold: the festival asks for its own display, it has art for this player, and
    // that art is loaded. Otherwise the common display is used.
    return Preferences.GetInt(VFestivalHelper::CURRENT_FESTIVAL_IS_SPECIAL_TARGET) == 1 &&
           !VFestivalHelper::FestivalArtForPlayer().empty() && VFestivalHelper::IsResourceLoaded();
}

// None when the level has no display of its own, or its template is missing.
static Ref<VM3GameTargetDisplayDialog> PushSpecialTargetDisplay(const VEraseRuntimeData& play) {
    using Display = VM3GameTargetDisplayDialog;
    auto fromBundle = [](const std::string& name, const std::string& bundle) -> Ref<Display> {
        // The template is looked for before it is pushed; the null tells DisplayLevelTarget to
        // take the common display.
        if (!VUIManager::HasDialog(name, bundle)) return nullptr;
        return VUIManager::PushDialog<Display>(name, {.bundleName = bundle});
    };
    if (play.gameMode == VGameMode::EXTRALEVEL)
        return fromBundle("Game_Extra_Target_Display_Dialog", VExtraLevelHelper::BundleName());
    if (play.gameMode == VGameMode::PALACE) {
        const auto& node = play.extraMapData->extraInfo;
        // Chapter 3 gives "Game_Palace_Target_Display_3_Dialog"; without extra info, chapter 1 is
        // taken.
        const std::string name = Format("Game_Palace_Target_Display_{0}_Dialog", node ? node->palaceChapterId : 1);
        return VPalaceDialogHelper::HasPalaceDialog(name) ? VPalaceDialogHelper::PushPalaceDialog<Display>(name)
                                                          : nullptr;
    }
    // Extra and palace levels have returned by now, so a festival does not change their display
    // even when their own is missing.
    if (!FestivalShowsTargets()) return nullptr;
    return fromBundle("Game_Festival_Target_Display_Dialog", VFestivalHelper::FestivalArtResId());
}

void VEraseMapController::DisplayLevelTarget(Callback<> then) {
    Ref<VM3GameTargetDisplayDialog> display = isEditor() ? nullptr : PushSpecialTargetDisplay(*_eraseRuntime);
    if (!display) display = VUIManager::PushDialog<VM3GameTargetDisplayDialog>("Game_Target_Display_Dialog");
    display->Init(_eraseRuntime, isEditor(), std::move(then));
}

// ---- the rules begin ----
void VEraseMapController::DoStartGame() {
    if (!VUIManager::IsDialogShow(_gameUI)) return;  // the goals were cleared away, and the level with them
    const bool isMainPage = eraseMap()->IsMainPage;
    // The level must be above the configured one, not equal to it: with a limit of 10, level 10
    // has no bonus mode and level 11 has one.
    const bool hasBonusMode = !isEditor() && isMainPage &&
                              VUserData::Current()->GetLevel() > VGameRuntime::GameConfig()->M3AnimationShowLevel;
    _gameUI->Energy()->CheckUnlockEnergy(false);
    _eraseFlow->Start(*eraseMap(), hasBonusMode);
    // The tutorial, the boosters brought along and the streak reward belong to the main page;
    // other pages open the board at once.
    if (!isMainPage) return GameStartAnimationAllDone();

    Send(GameEvents::CouldTriggerLevelFte::Create(step([this](bool hasTutorial) {
        if (!hasTutorial || IsReplacement(*_eraseRuntime)) {
            Log::Info("+++++ProcessConstantWinPreAction direct");
            // False means that no streak display was asked for which would finish the start, so it
            // is finished here.
            if (!ProcessConstantWinPreAction(false)) GameStartAnimationAllDone();
            return;
        }
        _tutorialEnd = VEventManager::Instance()->Listen<GameEvents::FteEnd>([this](auto&) {
            Log::Info("+++++ProcessConstantWinPreAction from callback");
            // The listener goes before the boosters are placed, so a later FteEnd cannot place
            // them a second time.
            VEventManager::Instance()->RemoveListener(std::exchange(_tutorialEnd, nullptr));
            ProcessConstantWinPreAction(true);
        });
        _tutorialEnd->EndsWith(Ref<Object>(this));
        // With a tutorial the board opens first and the boosters follow on FteEnd. The true passed
        // there keeps the streak display from finishing the start again.
        GameStartAnimationAllDone();
    })));
}

void VEraseMapController::ReportPlacedBooster(const ReplaceBooster& booster) const {
    if (_eraseRuntime->levelId <= LAST_CLOSELY_TRACKED_LEVEL)
        Send(BiEvents::VGB_SendPlayBeforehand::Create(_eraseRuntime->UUID, booster.boosterName, 1));
}

// Those that find no room are not charged.
void VEraseMapController::PlacePreLevelBoosters() {
    // A copy, because the call below sorts the list; the order after sorting tells which boosters
    // found room.
    List<ReplaceBooster> boosters = _eraseRuntime->usedItems;
    int placed = _eraseFlow->ReplaceBoosterItems(true, boosters, false);  // sorts them as they are placed
    for (const ReplaceBooster& booster : boosters) {
        if (placed <= 0) break;
        // Elements are counted, not boosters. With 3 placed, a first booster worth 2 leaves 1 and
        // a second worth 1 leaves 0, so a third is neither charged nor reported.
        placed -= VEraseDefine::BoosterToElements(booster.boosterName).Count();
        const int cost = _freeBoosters.Contains(booster.boosterName) ? 0 : -1;  // -1: what it costs now
        if (!isEditor()) Send(GameEvents::UseBoosterItemDone::Create(true, booster.boosterName, false, cost));
        ReportPlacedBooster(booster);
    }
}

// Places the boosters first, then the streak reward. True means that a display was asked for and
// its close callback finishes the start, unless a tutorial has already done so. False leaves that
// to the caller.
bool VEraseMapController::ProcessConstantWinPreAction(bool introTriggered) {
    PlacePreLevelBoosters();
    auto streak = _eraseRuntime->extraMapData ? _eraseRuntime->extraMapData->constantWinEntry : nullptr;
    if (!streak) return false;
    const bool replaces = VConstantWinHelper::GetConstantWinType(streak->Type) != VConstantWinType::PRECLEAR;
    const auto reward = _eraseFlow->GetConstantWinAffectZCoordinate(streak, replaces);
    for (const ReplaceBooster& booster : reward.boosters) ReportPlacedBooster(booster);
    // No cells to fill and no extra steps: there is nothing to show.
    if (reward.cells.Empty() && reward.addSteps < 1) return false;

    Callback<> replace = step([=, this] { _eraseFlow->ConstantWinBoosterAction(reward.cells, replaces); });
    Callback<> close = step([=, this] {
        if (!introTriggered) GameStartAnimationAllDone();
    });
    Send<GameEvents::BreakSetEraseTimeScale>();
    auto opened = [=](Ref<VGameConstantWinBaseDialog> dialog) {
        if (dialog) return dialog->Init(reward.cells, replace, close, reward.addSteps);
        // Without a dialog the reward is still placed and the start still finished; otherwise the
        // board would stay locked.
        replace();
        close();
    };
    Send(GameEvents::ShowInGameConstantWin::Create(_eraseRuntime->gameMode, loose(opened)));
    return true;
}

void VEraseMapController::GameStartAnimationAllDone() {
    const bool mayTeach = !IsReplacement(*_eraseRuntime);
    Send<GameEvents::GameTargetDisplayDialogClosed>();
    if (mayTeach) {  // tutorials wait for the display, which has kept quiet until now
        Send(VUIEvents::DialogPush::Create(VEraseGameDialog::NAME, nullptr, false));
        Send(VUIEvents::DialogPushFinish::Create(VEraseGameDialog::NAME));
    }
    if (IsMainLine(_eraseRuntime->gameMode)) {
        if (mayTeach)
            Send(GameEvents::GameLevelPageStarted::Create(Format("{0}_{1}", _eraseRuntime->levelId, _currentPage)));
        AnnounceBoosterUnlock();
    }
    // From here on canOperate no longer refuses because of the opening show.
    _appearAnimPlaying = false;
    PlayQiLang();
}

// Tutorials wait until a new booster, or the energy meter, has lost its lock.
void VEraseMapController::AnnounceBoosterUnlock() {
    std::string seenKey;
    for (auto booster : VTableManager::GetBooster().entries)
        if (booster->UnlockLevel == _eraseRuntime->levelId)
            seenKey = BoosterRules::SeenUnlockedKey(isEditor() ? "" : VUserData::Current()->GetUserId(), booster->Id);
    const bool unlocksBooster = !seenKey.empty();
    const bool unlocksEnergy = VUserData::Current()->GetLevel() == VGameRuntime::GameConfig()->M3EnergyOpenLevel;
    // The event is sent in this case too, at once, because tutorials wait for it.
    if (!unlocksBooster && !unlocksEnergy) return Send<GameEvents::VGH_GameBoosterUnlockFinished>();

    float wait = unlocksBooster && VGameRuntime::Feature()->IsFreeBoosterOpen == 1 ? 1 : 2;
    // A booster whose unlocking has been seen needs no wait, even if the energy meter opens at
    // this level. Otherwise the wait is 1 for a new booster while IsFreeBoosterOpen is 1, and 2 in
    // the other cases.
    if (unlocksBooster && Preferences.GetInt(seenKey) != 0) wait = 0;
    _animPlayer->DelayCall(wait, [] { Send<GameEvents::VGH_GameBoosterUnlockFinished>(); });
}
}  // namespace VMatch3
