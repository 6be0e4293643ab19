/*
 * Plays the game through a state machine that moves on in Frame, in delayed actions and in event
 * handlers. While it is on, a frame closes a dialog that may not stay, tries a move on the board
 * and then acts on the state. Slow steps go through Soon, which parks the state at
 * WaitingForSignal so that later frames do not begin the same step twice; the delayed action or an
 * event then sets the next state. If neither does, the age of _lastProgress exceeds LongestWait
 * and EndStandstill steps in.
 */
#include "game/debug/VAutoRunLogic.h"

#include "game/debug/DebugCommands.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/home/records/VHouseData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/dialogs/VGameGoldLevelAddTimeDialog.h"
#include "game/level/dialogs/VM3GameTargetDisplayDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/room/list/VMainRoomListDialog.h"
#include "game/room/panels/VDecorationBuyPanel.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shell/maindialog/VMainDialogBase.h"
#include "game/shell/popup/VMainRateDialogs.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

using VMatch3::VEraseManager;

static Ref<VMainDialogBase> homeScreen() {
    for (const char* name : {"Main_Dialog", "Main_Dialog_Lite"})
        if (auto dialog = VUIManager::FindDialogByName(name)) return dialog.as<VMainDialogBase>();
    return nullptr;
}

static Ref<VMainRoomListDialog> roomList() {
    return VUIManager::FindDialogByName(VMainRoomListDialog::TemplateName).as<VMainRoomListDialog>();
}

template <class Panel> static Ref<Panel> panelAtHome() {
    auto home = homeScreen();
    // Without a home screen the list is empty, so callers get null both for that and for a panel
    // that is not there.
    auto open = home ? home->object->GetBelow<Panel>() : List<Ref<Panel>>();
    return open.empty() ? nullptr : open[0];
}

// ---- on and off ----
void VAutoRunLogic::On(GameEvents::ToggleAutoRun& e) {
    Log::Info("auto run");
    // Has to be read before GoTo, which changes what IsOn answers. A toggle while it runs sends
    // false for the story block and stops here, so the type in the event counts only when a run
    // begins.
    const bool begins = !IsOn();
    Send(GameEvents::SetBlockStory::Create(begins));
    if (!begins) return GoTo(VAutoRunState::NotActive);
    autoRunType = e.autoRunType;
    GoTo(VEraseManager::IsInM3() ? VAutoRunState::InM3Idle : VAutoRunState::InRoomIdle);
    Send(GameEvents::UserAddItemWithAnim::Create(VItemType::GEM, 10000, "tool"));
}

void VAutoRunLogic::GoTo(VAutoRunState state) {
    // Going to a state counts as progress, even if it is the state it already has, and so the wait
    // starts again from 0.
    _state = state;
    _lastProgress = Clock::time;
}

void VAutoRunLogic::Soon(Action action) {
    // Set at once and not after the second, or Frame would find the old state and begin the step
    // again. The action must set the next state itself or cause an event that does.
    GoTo(VAutoRunState::WaitingForSignal);
    Delay(1, [this, action] {
        // A tester may have switched the run off during the second.
        if (IsOn()) action();
    });
}

void VAutoRunLogic::Frame() {
    if (!IsOn()) return;
    CloseOthers();
    MakeMove();
    // Outside a level this leaves the state at InRoomIdle, so the lines below go on from there in
    // the same frame.
    if (Clock::time - _lastProgress > LongestWait) EndStandstill();
    if (_state == VAutoRunState::InM3Idle) return GoTo(VAutoRunState::InM3Playing);
    // In a level this does nothing, as Decorate has no case for InM3Playing; the moves come from
    // MakeMove above, whatever the state.
    if (autoRunType == Complete) return Decorate();
    if (autoRunType != LevelsOnly) return Log::Warning("unknow auto run type {0}", autoRunType);
    if (_state == VAutoRunState::InRoomIdle) PlayLevel();
}

// ---- dialogs ----
bool VAutoRunLogic::MayStay(const VGameDialogBase& dialog) {
    static const Set<std::string> diag_whitelist{
        "Main_Dialog",         "Main_Dialog_Lite",           "Game_Dialog",
        "Game_Start_Dialog",   "Main_Get_Coin_Dialog",       "Game_Target_Display_Dialog",
        "Game_Success_Dialog", "Game_Level_Complete_Dialog", "Main_New_Room_Chapter_Dialog"};
    // Who closes an offer to go on gives the level up.
    return diag_whitelist.Has(dialog.dialogName) || dynamic_cast<const VM3ContinueBaseDialog*>(&dialog);
}

void VAutoRunLogic::CloseOthers() {
    // One dialog goes per frame; those below it are looked at once they are on top.
    auto top = VUIManager::GetTop();
    if (top && !MayStay(*top)) top->OnClose();
}

void VAutoRunLogic::On(VUIEvents::DialogPush& e) {
    if (!IsOn()) return;
    Delay(1, [this, dialog = e.dialog] {
        if (dialog) Answer(dialog);
    });
}

void VAutoRunLogic::Answer(const Ref<VGameDialogBase>& dialog) {
    // This test stands first because a dialog that is also a VM3ContinueBaseDialog would otherwise
    // be bought by the next one.
    if (dialog.as<VGameGoldLevelAddTimeDialog>() || dialog.as<VMainRateADialog>()) return dialog->OnClose();
    if (auto offer = dialog.as<VM3ContinueBaseDialog>()) {
        // The bot gets stronger before it goes on, so the moves it buys are played better than
        // those that failed.
        PlayBetter();
        return offer->OnPurchase();
    }
    if (auto goals = dialog.as<VMatch3::VM3GameTargetDisplayDialog>()) goals->OnClickX1();
}

// Without energy or gems, or when a panel did not open, nothing would ever tell that it is over.
void VAutoRunLogic::EndStandstill() {
    // The level branch below returns without GoTo. Without this line it would run again in each
    // following frame instead of after another LongestWait.
    _lastProgress = Clock::time;
    auto top = VUIManager::GetTop();
    if (VEraseManager::IsInM3()) {
        // An offer that is still open after so long was not paid for, and closing it ends the
        // level. With no offer on top it just waits on.
        if (top.as<VM3ContinueBaseDialog>()) top->OnClose();
        return;
    }
    if (top && top != homeScreen()) top->OnClose();
    GoTo(VAutoRunState::InRoomIdle);
}

// ---- levels ----
void VAutoRunLogic::PlayLevel() {
    VGameStartButton::PrepareNextLevel();
    // The state changes before the level is there. If the level does not start, the standstill
    // brings the state back to InRoomIdle, from where it is tried again or furniture is looked
    // for.
    GoTo(VAutoRunState::InM3Playing);
}

void VAutoRunLogic::On(GameEvents::ErasePrepare&) {
    if (IsOn()) Delay(1, [] { Send<GameEvents::BeginPlayM3>(); });
}

void VAutoRunLogic::MakeMove() {
    auto level = VEraseManager::eraseController;
    // This runs in each frame, also in rooms, where there is no controller, and while the board is
    // not ready for input.
    if (!level || !level->isWaitingForInput()) return;
    // The bot is set up from the board as it is now, since the last move has changed it.
    _ai.Init(*level->eraseFlow());
    const auto move = _ai.GetMove();
    if (!move) return;
    // A tap needs just its cell; a drag needs the direction from coFrom to coTo. A refused move
    // does not count as progress, so a board that refuses them all ends in a standstill.
    const bool isMade =
        move->type == VMatch3::VBotAI::AIMoveType::TAP
            ? level->DoubleTapElement(move->coFrom)
            : level->DragElement(move->coFrom, VMatch3::VCoordinate::MakeDirection(move->coFrom, move->coTo));
    if (isMade) _lastProgress = Clock::time;
}

// As careless as a tester at first, but some levels are never won that way.
void VAutoRunLogic::PlayBetter() { _ai.SetAiLevel(++_strength); }

void VAutoRunLogic::On(GameEvents::EraseGameFinish& e) {
    // A win leads to strength 1, as PlayBetter adds one to this 0. A loss at strength 3 leads to 4
    // for the next try.
    if (e.success) _strength = 0;
    PlayBetter();
    // The state stays WaitingForSignal after the event is sent, until BackToRoom makes it
    // InRoomIdle.
    if (IsOn()) Soon([] { Send<GameEvents::FinishM3>(); });
}

void VAutoRunLogic::On(GameEvents::BackToRoom&) {
    if (IsOn()) GoTo(VAutoRunState::InRoomIdle);
}

// ---- rooms ----
void VAutoRunLogic::Decorate() {
    // One piece of furniture takes four passes: looks 3, 2 and 1, then the confirmation, each
    // after a second. Look 1 is tried last and is therefore the one on show when onConfirm runs.
    // States without a case wait for an event.
    switch (_state) {
        case VAutoRunState::InRoomIdle: return LookForFurniture();
        case VAutoRunState::StartSelectFurniture: return TryOn(3, VAutoRunState::SelectFurniture1);
        case VAutoRunState::SelectFurniture1: return TryOn(2, VAutoRunState::SelectFurniture2);
        case VAutoRunState::SelectFurniture2: return TryOn(1, VAutoRunState::SelectFurniture3);
        case VAutoRunState::SelectFurniture3:
            return Soon([this] {
                if (auto panel = panelAtHome<VDecorationSelectPanel>()) panel->onConfirm();
                GoTo(VAutoRunState::InRoomIdle);
            });
        case VAutoRunState::InRoomSelection: return Soon([this] { EnterRoom(); });
        default: return;
    }
}

// The first group that waits for the player.
void VAutoRunLogic::LookForFurniture() {
    auto home = homeScreen();
    auto room = home ? home->GetRoomView() : nullptr;
    // The state stays InRoomIdle, so the next frame asks again.
    if (!room) return;
    for (const Ref<VFurnitureGroupView>& view : room->GetFurnitureList()) {
        auto group = view->GetData();
        if (!group || !group->iconShowing()) continue;
        // Here no purchase follows: one item with the id of the group is handed out, and the click
        // comes a second later.
        if (group->unlocked() && VGameTableTools::IsSpecialPriceType(group->entry())) {
            Send(GameEvents::UserAddItem::Create(group->id(), 1, "tool"));
            return Soon([this, view] {
                view->OnClickButton();
                GoTo(VAutoRunState::StartSelectFurniture);
            });
        }
        view->OnClickButton();
        // A decorated group needs no purchase and goes straight on to its looks.
        if (group->decorated()) return GoTo(VAutoRunState::StartSelectFurniture);
        // No state is set in here. The answer to onBuy arrives as TryBuyFurnitureResult, which
        // leads to the looks or to a level; without a panel the standstill ends the wait.
        return Soon([] {
            auto panel = panelAtHome<VDecorationBuyPanel>();
            if (!panel) return;
            panel->forceClose();  // despite its name: its buttons do nothing while it still hides from the last group
            panel->onBuy();
        });
    }
    GoToNextRoom();
}

// Whoever cannot pay plays the next level, which pays something.
void VAutoRunLogic::On(GameEvents::TryBuyFurnitureResult& e) {
    if (!IsOn()) return;
    if (e.result) return GoTo(VAutoRunState::StartSelectFurniture);
    PlayLevel();
}

void VAutoRunLogic::TryOn(int look, VAutoRunState next) {
    Soon([this, look, next] {
        if (auto panel = panelAtHome<VDecorationSelectPanel>()) panel->selectFurniture(look);
        // It goes on even without a panel, so a missing one cannot hold up the sequence.
        GoTo(next);
    });
}

// By the list of rooms, as a player does. While the next room is locked only levels lead on.
void VAutoRunLogic::GoToNextRoom() {
    VOwnedHousesData& houses = *VUserData::Current()->ownedHouses;
    auto next = houses.MainNewRoomData();
    if (!next || next == houses.currentRoom() || next->AllDecoratedAndSelectId()) return PlayLevel();
    // The home screen is not checked for null: LookForFurniture, the only caller, has just got the
    // room from it.
    homeScreen()->OnHome();
    Soon([this, next] {
        if (!next) return;
        // A room of the current house is reached by the event, one of another house through the
        // list. Both ways end in InRoomSelection, which leads to EnterRoom a second later.
        if (next->houseData() == VUserData::Current()->ownedHouses->currentHouse())
            Send(RoomListEvent::NotifySwitchRoom::Create(next->id()));
        else if (auto list = roomList())
            list->OnSwitchHouse(next->houseData()->id(), next->id());
        GoTo(VAutoRunState::InRoomSelection);
    });
}

void VAutoRunLogic::EnterRoom() {
    if (auto list = roomList())
        for (auto& rooms : list->object->GetBelow<VMainRoomListRoomPanel>()) rooms->OnClickEnter();
    Delay(5, [this] {
        // Soon has called EnterRoom, so the state is WaitingForSignal unless something has moved
        // it on in the meantime. This check comes about 1 + 5 = 6 seconds after the last change of
        // state, before the 10 seconds of a standstill are over.
        if (_state != VAutoRunState::WaitingForSignal) return;
        auto list = roomList();
        if (!list) return GoTo(VAutoRunState::InRoomIdle);
        list->OnClose();  // that room could not be entered
        PlayLevel();
    });
}

static const DebugCommands autoRunCommands(211, [](VCommonDebugDialog& dialog) {
    // The dialog owns the number, so both controls can refer to it after this function has
    // returned. It starts as Complete, and an empty input leaves it as it is.
    int& type = dialog.Keep(VAutoRunLogic::Complete);
    dialog.AddInputField("自动战斗", Typed(type), ItemGroup::None,
                         {.placeholder = "autorun type", .type = InputType::Integer});
    dialog.AddButton("自动战斗", [&] {
        Send(GameEvents::ToggleAutoRun::Create(type));
        // OnShow toggles the panel, so here it closes it and the run has the screen to itself.
        dialog.OnShow();
    }, ItemGroup::None);
});
