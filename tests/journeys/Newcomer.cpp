#include "tests/journeys/Newcomer.h"

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/view/Screen.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/match3/bots/VBotAI.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "game/story/dialogs/VStoryDialogBase.h"
#include "game/story/tutorials/VIntroMask.h"
#include "game/ui/prompt/VCommonPromptLayer.h"
#include "standin/device/AdvertScreen.h"
#include "tests/Finger.h"
#include "tests/game/level/LiveLevel.h"

static bool isAdvertShown() { return bool(World::Find<standin::AdvertScreen>()); }

bool Newcomer::IsLed() { return VGameRuntime::IsIntroRunning() || VUIManager::GetTop().as<VStoryDialogBase>(); }

// A lesson that is only a word beside the board, and waits for any move.
static bool mayPlayInALesson() {
    if (LiveLevel::Top() != "Game_Dialog" || !LiveLevel::Controller()->isWaitingForInput()) return false;
    const Ref<SceneObject> layer = VUIManager::CreateIntroMaskLayer();
    return layer->Active() && !layer->Get<VIntroMask>()->IsBlockTouch;
}

void Newcomer::DoWhatTheScreenAsks() {
    if (isAdvertShown()) return World::Run(0.5);  // it goes by itself
    if (VGameRuntime::IsIntroRunning() && mayPlayInALesson())
        movesAPiece();
    else if (VGameRuntime::IsIntroRunning())
        FollowTheHand();
    else if (VUIManager::GetTop().as<VStoryDialogBase>())
        ReadThePage();
    else if (LiveLevel::IsPlayable())
        movesAPiece();
    else if (LiveLevel::Top().starts_with("Main_Dialog"))
        LookAround(whenAtHome);
    else if (whenInThePalace &&
             (LiveLevel::Top() == "Main_Palace_Dialog" || LiveLevel::Top() == "Main_Palace_Room_Dialog"))
        LookAround(whenInThePalace);
    else
        CloseWhatIsInFront();
}

// Whatever is about to open gets its time before he does something.
void Newcomer::LookAround(const Action& thenDo) {
    const Ref<VGameDialogBase> place = VUIManager::GetTop();
    auto isBusy = [=] {
        return VUIManager::GetTop() != place || VStoryLogic::IsRunningOrDue() || VGameRuntime::IsIntroRunning() ||
               isAdvertShown();
    };
    if (!LiveLevel::RunUntil(isBusy, 1.5)) thenDo();
}

bool Newcomer::BuyFurniture() {
    const Ref<SceneObject> room = VUIManager::GetTop()->object;
    if (TapButton(room, "onConfirm") || TapButton(room, "onBuy")) return true;
    for (auto& view : room->GetBelow<VFurnitureGroupView>()) {
        if (!view->GetData()->iconShowing() || !view->CheckMoneyEnoughFurnitureGroup()) continue;
        Finger::Tap(view->GetIconWorldPos());
        return true;
    }
    return false;
}

void Newcomer::MoveAsTheBotWould(VMatch3::VBotAI& bot, int strength) {
    bot.SetAiLevel(strength);
    bot.Init(*LiveLevel::Controller()->eraseFlow());
    const auto move = bot.GetMove();
    if (!move) return World::Run(0.5);  // the board shuffles itself
    if (move->type == VMatch3::VBotAI::AIMoveType::SWAP) return LiveLevel::Drag(move->coFrom, move->coTo);
    for (int taps = 0; taps < 2; ++taps) Finger::Tap(LiveLevel::PlaceOf(move->coFrom));  // which sets a special off
}

void Newcomer::FollowTheHand() {
    const std::string step = VGameRuntime::GetIntroRunningStepName();
    World::Run(0.7);  // until its message is written
    const bool isCovered = VUIManager::CommonPromptLayer->HasScreenFade();
    if (VGameRuntime::GetIntroRunningStepName() != step || isCovered) return;
    const Ref<SceneObject> layer = VUIManager::CreateIntroMaskLayer();
    if (!layer->Active() || !layer->Get<Image>()->IsEnabled()) return;
    Shot("opening_" + step);
    const Ref<SceneObject> hand = layer->FindBelow("handRoot");
    if (!hand->Active() || layer->FindBelow("tapContinue")->Active()) return Finger::Tap({});
    const Vector2 at = hand->WorldPosition();
    const VIntroMask& mask = *layer->Get<VIntroMask>();
    EXPECT_FALSE(mask.IsRaycastLocationValid(Screen::FromWorld(at)))
        << step << " points at what it does not let through";
    EXPECT_EQ(mask.IsRaycastLocationValid({5, 5}), mask.IsBlockTouch) << step << " in the corner";
    const Vector2 swipe = mask.CoordRects().empty() ? Vector2() : (mask.CoordRects()[0].Center() - at) * 2;
    if (swipe.Length() < 1) return Finger::Tap(at);
    Finger(at).Slide(swipe, 3).Lift();
}

void Newcomer::ReadThePage() const {
    const Ref<SceneObject> page = VUIManager::GetTop()->object;
    if (skipsStories && TapButton(page, "OnSkip")) return;
    World::Run(1.2);
    if (!page) return;
    Shot(Format("opening_page_{0}", VGameRuntime::GetLogic<VStoryLogic>()->CurrentStepId()));
    for (const char* option : {"OnOpt2", "OnOpt1", "OnOpt3"})
        if (TapButton(page, option)) return;
    Finger::Tap({0, -400});
}

static bool isOfAnother(Vector2 place, const Ref<VGameDialogBase>& dialog) {
    const Ref<Graphic> touched = Canvas::Front(Screen::FromWorld(place));
    return touched && std::ranges::any_of(VUIManager::Dialogs(), [&](const Ref<VGameDialogBase>& other) {
               return other != dialog && touched->object->IsBelow(other->object);
           });
}

void Newcomer::CloseWhatIsInFront() {
    const Ref<VGameDialogBase> dialog = VUIManager::GetTop();
    if (LiveLevel::RunUntil([=] { return VUIManager::GetTop() != dialog || VGameRuntime::IsIntroRunning(); }, 1))
        return;
    if (LiveLevel::Top() == "Game_Dialog") return;  // pieces fall
    Shot("opening_" + LiveLevel::Top());
    if (wantsHome && dialog && (TapButton(dialog->object, "OnClose") || TapButton(dialog->object, "OnClickClose")))
        return;
    const bool isRefused = dialog && dialog == _refusedBy;  // he has no energy, or no moves in the weekly challenge
    for (const char* play : {"Play", "OnPlay"})
        if (dialog && !isRefused && TapButton(dialog->object, play)) {
            _refusedBy = dialog;  // if it is still there later on
            return;
        }
    for (const char* handler : {"OnConfirm", "OnContinue", "OnClickX1", "onGoRoomList", "OnClose", "OnClickClose",
                                "OnClickReward", "ClaimPet"})
        if (dialog && TapButton(dialog->object, handler)) return;
    // Else it goes by itself. So does a notice, which lets touches through to what is below it.
    const Vector2 beside{0, -400};
    if (dialog && !dialog->object->GetBelow<Button>().empty() && !isOfAnother(beside, dialog)) Finger::Tap(beside);
}

bool Newcomer::TapButton(const Ref<SceneObject>& below, const std::string& handler) {
    for (auto& button : below->GetBelow<Button>()) {
        if (button->handler != handler || !button->interactable) continue;
        TapOn(button->object);
        return true;
    }
    return false;
}
