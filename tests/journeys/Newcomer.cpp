#include "tests/journeys/Newcomer.h"

#include "engine/ui/Button.h"
#include "engine/view/Screen.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "game/story/dialogs/VStoryDialogBase.h"
#include "game/story/tutorials/VIntroMask.h"
#include "tests/Finger.h"
#include "tests/game/level/LiveLevel.h"

void Newcomer::DoWhatTheScreenAsks() {
    if (VGameRuntime::IsIntroRunning())
        FollowTheHand();
    else if (VUIManager::GetTop().as<VStoryDialogBase>())
        ReadThePage();
    else if (LiveLevel::IsPlayable())
        movesAPiece();
    else if (LiveLevel::Top().starts_with("Main_Dialog"))
        LookAroundAtHome();
    else
        CloseWhatIsInFront();
}

// What is about to come gets its time.
void Newcomer::LookAroundAtHome() {
    const Ref<VGameDialogBase> home = VUIManager::GetTop();
    auto isBusy = [=] {
        return VUIManager::GetTop() != home || VStoryLogic::IsRunningOrDue() || VGameRuntime::IsIntroRunning();
    };
    if (!LiveLevel::RunUntil(isBusy, 1.5)) whenAtHome();
}

void Newcomer::FollowTheHand() {
    const std::string step = VGameRuntime::GetIntroRunningStepName();
    World::Run(0.7);  // until its message is written
    if (VGameRuntime::GetIntroRunningStepName() != step) return;
    const Ref<SceneObject> layer = VUIManager::CreateIntroMaskLayer();
    if (!layer->Active() || !layer->Get<Image>()->IsEnabled()) return;
    Shot("opening_" + step);
    const Ref<SceneObject> hand = layer->FindBelow("handRoot");
    if (!hand->Active() || layer->FindBelow("tapContinue")->Active()) return Finger::Tap({});
    const Vector2 at = hand->WorldPosition();
    const VIntroMask& mask = *layer->Get<VIntroMask>();
    EXPECT_FALSE(mask.IsRaycastLocationValid(Screen::FromWorld(at)))
        << step << " points at what it does not let through";
    EXPECT_TRUE(mask.IsRaycastLocationValid({5, 5})) << step;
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
    if (!TapButton(page, "OnOpt2")) Finger::Tap({0, -400});
}

void Newcomer::CloseWhatIsInFront() {
    const Ref<VGameDialogBase> dialog = VUIManager::GetTop();
    if (LiveLevel::RunUntil([=] { return VUIManager::GetTop() != dialog || VGameRuntime::IsIntroRunning(); }, 1))
        return;
    if (LiveLevel::Top() == "Game_Dialog") return;  // pieces fall
    Shot("opening_" + LiveLevel::Top());
    for (const char* handler : {"Play", "OnPlay", "OnConfirm", "OnContinue", "OnClickX1", "onGoRoomList", "OnClose",
                                "OnClickClose", "ClaimPet"})
        if (dialog && TapButton(dialog->object, handler)) return;
    Finger::Tap({0, -400});
}

bool Newcomer::TapButton(const Ref<SceneObject>& below, const std::string& handler) {
    for (auto& button : below->GetBelow<Button>()) {
        if (button->handler != handler || !button->interactable) continue;
        TapOn(button->object);
        return true;
    }
    return false;
}
