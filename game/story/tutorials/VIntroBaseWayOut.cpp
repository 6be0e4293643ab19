// How a player gets out of a step that he cannot do.
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/view/Arrivals.h"
#include "engine/view/Screen.h"
#include "engine/view/Surroundings.h"
#include "game/ads/VAdLogic.h"
#include "game/story/VIntroManager.h"
#include "game/story/tutorials/VIntroBase.h"
#include "game/story/tutorials/VIntroMask.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"

// ---- by tapping the mask again and again ----
bool VIntroBase::CheckException() {
    constexpr int harmlessTaps = 3;
    if (!_executed || ++clickCount <= harmlessTaps || !IsStuck()) return true;
    LetPlayerGo();
    return false;
}

// No other step follows: it may build on what he could not do here.
void VIntroBase::LetPlayerGo() {
    Log::Info("intro: nothing can end " + stepName);
    VIntroManager::Instance()->FinishGroup(Group);
    Send<GameEvents::FteForceFinishAll>();
}

bool VIntroBase::IsStuck() const {
    if (!tapToContinue) {
        Ref<VIntroMask> mask = IntroMask();
        if (needIntroButton && !mask->HasTarget()) return true;
        if (!CheckRectInterSect(mask->TouchableArea(), mask->MaskArea())) return true;
    }
    return !FitsTopDialog() || IsCovered(IntroMask()->TouchableArea());
}

// Something has come in front of the target since.
bool VIntroBase::IsCovered(const Ref<Rect>& target) {
    if (!target) return false;
    const auto hits = Canvas::AllAt(Screen::FromWorld(target->WorldArea().Center()));
    auto isOfTarget = [&](const Ref<Graphic>& hit) {
        return hit->object == target->object || hit->object->IsBelow(target->object);
    };
    return std::ranges::any_of(hits, isOfTarget) && !isOfTarget(hits[0]);
}

bool VIntroBase::CheckRectInterSect(const Ref<Rect>& btn, const Ref<Rect>& highlighted) {
    return !btn || !highlighted || btn->WorldArea().Overlaps(highlighted->WorldArea());
}

// ---- by waiting ----

// Whether a finger there would press the target, or something on it.
static bool isPressedAt(Vector2 place, const Ref<SceneObject>& target, const List<engine::Seen>& seen) {
    const Ref<Graphic> front = Canvas::Front(Screen::FromWorld(place), seen);
    for (const SceneObject* node = front ? front->object.get() : nullptr; node; node = node->Parent().get())
        for (Component* component : node->Components()) {
            if (!component->Running() || !component->As<PressHandler>()) continue;
            const Button* button = component->As<Button>();
            const bool isOn = (!button || button->interactable) && engine::surroundingsOf(*node).interactable;
            return isOn && (node == target.get() || node->IsBelow(target));
        }
    return false;
}

static bool canBePressed(const Rect& target) {
    constexpr int points = 6;  // in each direction
    const Box area = target.WorldArea();
    const List<engine::Seen> seen = engine::everythingSeen();
    for (int i = 0; i < points * points; ++i) {
        const Vector2 part{(static_cast<float>(i % points) + 0.5f) / points,
                           (static_cast<float>(i / points) + 0.5f) / points};
        if (isPressedAt(area.At(part), target.object, seen)) return true;
    }
    return false;
}

// The game keeps his fingers off itself, shows an advert, asks something else, or is not there yet.
static bool hasToWait(const Ref<VGameDialogBase>& top) {
    return IsScreenProtected() || IsScreenCovered() || VAdLogic::ShowingAd() ||
           (top && (top->isTopUI || IsStillComing(*top->object)));
}

// What asks for no certain touch waits for an animation, or for a tap anywhere.
bool VIntroBase::CanBeDone() const {
    const bool asksForATouch = blockTouch && !tapToContinue && (needIntroButton || touchableEqualToHighlight);
    const Ref<VGameDialogBase> top = VUIManager::GetTop();
    if (!asksForATouch || !IsMaskActive() || hasToWait(top)) return true;
    if (const Ref<Rect> target = IntroMask()->TouchableArea()) return canBePressed(*target);
    return !IntroMask()->CoordRects().empty() && top && top->dialogName == "Game_Dialog";
}

// A slow phone needs frames, not seconds, for what still comes: there a second lasts longer.
static Routine aSecondOfAnyPhone() {
    constexpr int frames = 30;
    const int64_t begin = Clock::frame;
    co_await RealSeconds(1);
    co_await Until([=] { return Clock::frame >= begin + frames; });
}

Routine VIntroBase::WatchOver() {
    constexpr int patience = 4;
    for (int secondsStuck = 0; secondsStuck < patience;) {
        co_await aSecondOfAnyPhone();
        if (!IsShowing()) co_return;
        secondsStuck = CanBeDone() ? 0 : secondsStuck + 1;
    }
    LetPlayerGo();
}
