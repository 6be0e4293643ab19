#include "game/ui/VGameDialogBase.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/view/Arrivals.h"
#include "engine/view/Screen.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VBackButton.h"
#include "game/ui/VDialogTransitionLogic.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VGameDialogBase, "VGameDialogBase");

void VGameDialogBase::CloseDialog() {
    ClosedBeginEvent();
    Log::Info("[backkey] close {0}", dialogName);
    VUIManager::PopDialog(this);
}

// What was to follow may come late: after an answer of the server, or behind a fade. Or never: there is no network, or
// nothing is left to open.
static Routine takeMaskBackUnlessSomethingComes() {
    co_await NextFrame();
    co_await Until([] { return !IsScreenCovered() && !IsScreenProtected(); });
    VUIManager::ResetOrder();
    Send<VUIEvents::NoDialogFollows>();
}

// Something follows at once: the home is not calm in between, however long the closing takes.
void VGameDialogBase::CloseAndPreserveMask(Callback<> callback, bool nextPopup) {
    PreserveMask = nextPopup;
    ClosedBeginEvent();
    auto goOn = loose([callback = std::move(callback), nextPopup, screen = ProtectScreen()]() mutable {
        screen.End();
        callback();
        if (nextPopup) RoutineExtensions::Execute(takeMaskBackUnlessSomethingComes());
    });
    VUIManager::PopDialog(this, std::move(goOn));
}

void VGameDialogBase::SetIgnoreMask(bool ignore) {
    if (std::exchange(isIgnoreMask, ignore) != ignore) VUIManager::ResetOrder();
}

// ---- opening ----
float VGameDialogBase::OnPush(Callback<> callback) {
    if (openSound != ButtonSound::None) Send(GameEvents::PlaySound::Create(openSound));
    Callback<> appeared = own([this, callback] {
        callback();
        if (!gone()) TryShowBanner();
    });
    float length = PushTime();
    if (PushDelayTime <= 0) {
        Appear(appeared);
        return length;
    }
    isDelayed = true;
    object->SetActive(false);
    auto appear = [this, appeared] {
        if (gone()) return appeared();
        isDelayed = false;
        VUIManager::ResetOrder();
        Appear(appeared);
    };
    RoutineExtensions::DoDelay(own(appear), PushDelayTime);
    return length;
}

float VGameDialogBase::Appear(Callback<> callback) {
    if (isClosing) {
        callback();
        return 0;
    }
    Log::Info("[backkey] Appear {0}", dialogName);
    SetVisible(true);
    OnAppearStart();
    auto finish = [this, appeared = Shared<Owed<>>::Make(std::move(callback))] {
        (*appeared)();
        if (!gone()) OnAppearFinished();
    };
    // At the end of the opening a full-screen dialog has all below it switched off: not before it is seen itself.
    auto finishWhenSeen = [this, finish] {
        if (!IsStillComing(*object)) return finish();
        auto isSeen = loose([dialog = object] { return !dialog || !IsStillComing(*dialog); });
        RoutineExtensions::DoUntil(own(finish), isSeen);
    };
    return PlayAnimation(openAnimName, finishWhenSeen, !applyTimescale);
}

void VGameDialogBase::SetVisible(bool visible) {
    object->SetActive(visible);
    OnVisible(visible);
}

void VGameDialogBase::SetFlyFx(Ref<SceneObject> fx) {
    std::erase_if(flyFx, [](auto& earlier) { return !earlier; });
    flyFx.push_back(fx);
}

void VGameDialogBase::ForceDestroyFlyFx() {
    for (auto& fx : std::exchange(flyFx, {})) Destroy(fx);
}

// ---- closing ----
float VGameDialogBase::OnPop(Callback<> callback) {
    if (hideFlyFx) ForceDestroyFlyFx();
    if (closeSound != ButtonSound::None) Send(GameEvents::PlaySound::Create(closeSound));
    TryHideBanner();
    return Disappear(std::move(callback));
}

float VGameDialogBase::Disappear(Callback<> callback, bool needDestroy) {
    bool animated = object->Active() && PopTime() > 0;
    isClosing = animated && needDestroy;
    if (isClosing) object->GetOrAdd<CanvasGroup>()->blocksRaycasts = false;  // it may lie in front of what opens now
    Callback<> finish = own([=, this] {
        isClosing = false;
        if (animated) engine::guard("OnDisappearFinished", [this] { OnDisappearFinished(); }, &Type().name);
        if (needDestroy) Destroy(object);
        callback();
        CallCloseEvent();
    });
    if (!animated) {
        finish();
        return 0;
    }
    return PlayAnimation(closeAnimName, [finished = Owed(finish)]() mutable { finished(); }, !applyTimescale);
}

float VGameDialogBase::LengthOf(const std::string& clip) const {
    Ref<Animation> animation = Animation::For(object, clip);
    return animation ? animation->Length(clip) : 0;
}

// ---- the rest ----
void VGameDialogBase::OnBecomeTop(bool) { TryShowBanner(); }

// A dialog that takes no touches is showing something or leads on by itself, so the back key waits as well.
static bool takesTouches(const SceneObject& dialog) {
    const auto group = dialog.Get<CanvasGroup>();
    return !group || (group->interactable && group->blocksRaycasts);
}

void VGameDialogBase::OnBackKey() {
    if (VGameRuntime::IsIntroRunning() || !takesTouches(*object)) return;
    if (auto marked = object->GetBelow<VBackButton>(true); !marked.empty()) {
        if (marked[0]->IsValid()) marked[0]->object->Get<Button>()->Click();
        return;
    }
    for (auto& button : object->GetBelow<Button>())
        if (button->handler == "OnClose") {
            button->Press();
            return;
        }
}

void VGameDialogBase::PlaySound(const std::string& name) { Send(GameEvents::PlaySound::Create(name)); }

void VGameDialogBase::AdjustBottomIfIsIPhoneX(float pixels) {
    if (Screen::safeArea == Screen::world) return;
    auto rect = object->GetOrAdd<Rect>();
    rect->SetOffsets({rect->OffsetMin().x, pixels}, rect->OffsetMax());
}

void VGameDialogBase::TryShowBanner() {
    Log::Info("[VGameDialogBase.TryShowBanner] is called");
    Send(GameEvents::VGA_TryShowBanner::Create(dialogName, own([this] { m_bannerShowing = true; })));
}

void VGameDialogBase::TryHideBanner() {
    Log::Info("[VGameDialogBase.TryHideBanner] is called. m_bannerShowing is {0}.", m_bannerShowing ? "true" : "false");
    if (std::exchange(m_bannerShowing, false)) Send<GameEvents::VGA_HideBanner>();
}
