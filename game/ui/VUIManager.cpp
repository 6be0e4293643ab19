#include "game/ui/VUIManager.h"

#include <ranges>

#include "engine/motion/Tween.h"
#include "engine/scene/Suspend.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/view/Arrivals.h"
#include "engine/view/Painters.h"
#include "engine/view/Screen.h"
#include "engine/view/Theme.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/ProtectScreen.h"

using Dialog = Ref<VGameDialogBase>;

static constexpr float _maskColorAlpha = 191 / 255.f;

// A dialog that fails in a hook must not stop the others.
template <class Hook> static void tell(const Dialog& dialog, const char* name, Hook hook) {
    if (dialog) engine::guard(name, hook, &dialog->Type().name);
}
static void loseTop(const Dialog& dialog) {
    tell(dialog, "OnLoseTop", [&] { dialog->OnLoseTop(); });
}
static void becomeTop(const Dialog& dialog, bool fromPush = false) {
    tell(dialog, "OnBecomeTop", [&] { dialog->OnBecomeTop(fromPush); });
}

// ---- the stack ----
const List<Dialog>& VUIManager::Dialogs() {
    std::erase_if(_dialogs, [](const Dialog& dialog) { return !dialog; });  // destroyed without having been closed
    return _dialogs;
}

Dialog VUIManager::FindDialogByName(const std::string& name) {
    for (auto& dialog : Dialogs())
        if (dialog->dialogName == name) return dialog;
    return nullptr;
}

Dialog VUIManager::GetTopWithOut(const std::string& name) {
    auto& all = Dialogs();
    auto other =
        std::find_if(all.rbegin(), all.rend(), [&](const Dialog& dialog) { return dialog->dialogName != name; });
    return other == all.rend() ? nullptr : *other;
}

Dialog VUIManager::FindLoadingUI() {
    Dialog login = FindDialogByName("Main_Login_Dialog");
    return login ? login : FindDialogByName("Main_Festival_Login_Dialog");
}

bool VUIManager::exists(const std::string& name) {
    if (!FindDialogByName(name)) return false;
    Log::Warning("The dialog: {0} has existed!", name);
    return true;
}

std::string VUIManager::DumpUIStack() {
    std::string names;
    for (auto& dialog : Dialogs()) names = dialog->dialogName + "\n" + names;
    return names;
}

void VUIManager::Dump() {
    for (auto& dialog : Dialogs())
        Log::Info("dialog name : {0}, siblingIndex : {1}", dialog->dialogName, dialog->object->SiblingIndex());
}

// ---- opening ----
std::string VUIManager::beginPush(std::string name) {
    if (name == "Main_Dialog" && VGameRuntime::IsNewPlayer()) name = "Main_Dialog_Lite";
    lastTimePushDialogName = name;
    Log::Info("Push: " + name);
    return name;
}

Dialog VUIManager::push(const std::string& name, const DialogOptions& options, const DialogKind& kind, bool async) {
    Dialog dialog = LoadDialog(name, options, kind, async);
    show(dialog, options, async);
    return dialog;
}

Dialog VUIManager::pushWithFullName(const std::string& path, const DialogOptions& options, const DialogKind& kind) {
    lastTimePushDialogName = path.substr(path.rfind('/') + 1);
    Log::Info("Push: " + path);
    Dialog dialog = LoadDialogWithFullName(path, options.isTop, kind);
    show(dialog, options, false);
    return dialog;
}

// An asynchronous dialog comes late: its mask fades in faster, it takes over none, and ends nothing that flies.
void VUIManager::show(const Dialog& dialog, const DialogOptions& options, bool async) {
    const std::string name = dialog->dialogName;
    bool preserve = !async && std::exchange(_preserveMask, false);
    if (dialog->sendPushEvent) Send(VUIEvents::DialogPushBefore::Create(name, dialog));
    if (!async) dialog->object->SetSiblingIndex(0);  // an only dialog stays there, behind all else in its layer
    options.dialogAwakeCallBack(dialog);
    Dialog old = GetTop();
    loseTop(old);
    _dialogs.push_back(dialog);
    becomeTop(dialog, true);
    if (dialog->sendPushEvent) Send(VUIEvents::DialogPush::Create(name, dialog, preserve));
    float length = 0;
    tell(dialog, "OnPush", [&] { length = dialog->OnPush(whenOpened(dialog, options.callback)); });
    if (!preserve && length > 0 && GetDialogDepth() == 2)
        Instance()->FadeMask(0, _maskColorAlpha, async ? std::min(0.2f, length) : 0.3f);
    ResetOrder();
    if (!async && old && dialog->hideFlyFx) old->ForceDestroyFlyFx();
    Send(DebugEvents::DebugUIInfo::Create(DebugEvents::UIINFO_MODE::pushDlg, name));
}

Callback<> VUIManager::whenOpened(const Dialog& dialog, const Callback<>& callback) {
    return loose([=] {
        if (dialog && dialog->sendPushEvent) Send(VUIEvents::DialogPushFinish::Create(dialog->dialogName));
        callback();
        OptimizeFullScreenDialog();
    });
}

// An inserted dialog is always announced, also one that wants no events when it is pushed.
Dialog VUIManager::insertBelow(const Dialog& below, const std::string& name, const DialogKind& kind) {
    if (!IsDialogShow(below)) throw Error(name + " cannot open below a dialog that is not open");
    Log::Info("Insert: " + name);
    Dialog dialog = LoadDialog(name, {}, kind);
    _dialogs.Remove(below);
    Send(VUIEvents::DialogPushBefore::Create(name, dialog));
    loseTop(GetTop());  // the next one below: the new dialog comes over it
    _dialogs.push_back(dialog);
    _dialogs.push_back(below);
    becomeTop(below);
    Send(VUIEvents::DialogPush::Create(name, nullptr, false));
    auto opened = loose([=] {
        if (dialog) Send(VUIEvents::DialogPushFinish::Create(name));
        OptimizeFullScreenDialog();
    });
    tell(dialog, "OnPush", [&] { dialog->OnPush(opened); });
    ResetOrder();
    return dialog;
}

// ---- closing ----
static Callback<> whenClosed(const Dialog& dialog, const Callback<>& callback) {
    const std::string name = dialog->dialogName;
    return loose([=, preserve = dialog->PreserveMask, closing = KeepTouchesOff(name)] {
        if (!VUIManager::Instance()) return callback();
        becomeTop(VUIManager::GetTop());
        closing.End();
        if (!preserve) VUIManager::ResetOrder();
        callback();
        Send(VUIEvents::DialogPopFinish::Create(name));
    });
}

// The dialogs below may have to be painted anew: until then the closing one stays.
static void closeWhenAllHasCome(const Dialog& dialog, const Callback<>& closed) {
    const Callback<> close = loose([=] {
        if (!dialog) return closed();
        tell(dialog, "OnPop", [&] { dialog->OnPop(closed); });
    });
    RoutineExtensions::Execute(AllHasCome(), close);
}

// A covered dialog that leaves the stack is never uncovered: what rests in it, as its closing would, never goes on.
static void endWhatRests(const Dialog& dialog) {
    if (dialog->isCovered) dialog->object->SetActive(false);
}

bool VUIManager::PopDialog(const std::string& name, const Callback<>& callback) {
    Dialog dialog = FindDialogByName(name);
    return dialog && PopDialog(dialog, callback);
}

bool VUIManager::PopDialog(const Dialog& dialog, const Callback<>& callback) {
    if (!IsDialogShow(dialog)) {
        callback();
        return false;
    }
    const std::string name = dialog->dialogName;
    _preserveMask = dialog->PreserveMask;
    const bool fades = !_preserveMask && !dialog->IsIgnorePopMaskFade && !dialog->isIgnoreMask;
    if (dialog == GetTop()) loseTop(dialog);
    _dialogs.Remove(dialog);
    endWhatRests(dialog);
    const Callback<> closed = whenClosed(dialog, callback);
    if (dialog->isFullScreen) OptimizeFullScreenDialog();
    Send(VUIEvents::DialogPop::Create(name, dialog));
    Send(DebugEvents::DebugUIInfo::Create(DebugEvents::UIINFO_MODE::popDlg, name));

    if (dialog->isFullScreen && Painters::AreStarted()) {
        closeWhenAllHasCome(dialog, closed);
        return true;
    }
    float length = 0;
    tell(dialog, "OnPop", [&] { length = dialog->OnPop(closed); });
    if (fades && length > 0 && GetDialogDepth() == 1) Instance()->FadeMask(_maskColorAlpha, 0, length);
    return true;
}

// Without masks, fades and waiting: only the dialogs' own clips play.
void VUIManager::remove(const List<Dialog>& dialogs) {
    for (auto& dialog : dialogs) {
        if (!IsDialogShow(dialog)) continue;  // it went with one of the others
        const std::string name = dialog->dialogName;
        _dialogs.Remove(dialog);
        endWhatRests(dialog);
        Send(VUIEvents::DialogPop::Create(name, dialog));
        tell(dialog, "OnPop", [&] { dialog->OnPop({}); });
        Send(VUIEvents::DialogPopFinish::Create(name));
    }
    becomeTop(GetTop());
    ResetOrder();
    OptimizeFullScreenDialog();
}

void VUIManager::ClearDialogsTillLevel(int level) {
    auto& all = Dialogs();
    remove({all.rbegin(), all.rend() - std::clamp(level, 0, all.Count())});
}

void VUIManager::ClearDialogsExcept(const List<std::string>& names) {
    List<Dialog> others;
    for (auto& dialog : Dialogs())
        if (!names.Contains(dialog->dialogName)) others.insert(others.begin(), dialog);
    remove(others);
}

// ---- order ----
void VUIManager::ForceDialogTop(const std::string& name) {
    Dialog dialog = FindDialogByName(name);
    if (!dialog) return;
    _dialogs.Remove(dialog);
    _dialogs.push_back(dialog);
    ResetOrder();
    OptimizeFullScreenDialog();
}

// The mask of tutorials lies over everything but what a dialog of the top layer asks.
void VUIManager::OrderIntroMask() {
    constexpr int inFrontOfAll = 100, behindTheTopLayer = 0;
    const Ref<SceneObject>& layer = Instance()->introMaskLayer;
    const bool isAsked = std::ranges::any_of(Dialogs(), [](const Dialog& dialog) { return dialog->isTopUI; });
    if (layer) layer->Get<Canvas>()->order = isAsked ? behindTheTopLayer : inFrontOfAll;
}

void VUIManager::ResetOrder() {
    auto ui = Instance();
    _preserveMask = false;  // from here on it lies where it belongs
    OrderIntroMask();
    auto mask = ui->maskLayer->object;
    if (GetDialogDepth() < 2) return mask->SetActive(false);  // the lowest dialog has none
    List<Ref<SceneObject>> content, top;
    ptrdiff_t masked = 0;  // the topmost that wants the mask
    for (auto& dialog : Dialogs()) {
        if (!dialog->isTopUI && !dialog->isIgnoreMask && !dialog->isDelayed) masked = std::ssize(content);
        (dialog->isTopUI ? top : content).push_back(dialog->object);
    }
    content.insert(content.begin() + masked, mask);
    content.push_back(ui->transMaskLayer->object);
    for (auto* layer : {&content, &top})
        for (int i = 0; i < layer->Count(); ++i) (*layer)[static_cast<size_t>(i)]->SetSiblingIndex(i);
    mask->SetActive(masked > 0);
}

// One that still waits for its pictures is not seen yet.
static bool coversScreen(const Dialog& dialog) { return dialog->isFullScreen && !IsStillComing(*dialog->object); }

// What lies below a full-screen dialog is switched off until nothing covers it any more, and then goes on.
void VUIManager::OptimizeFullScreenDialog() {
    auto& all = Dialogs();
    auto highest = std::find_if(all.rbegin(), all.rend(), coversScreen);
    auto covered = all.rend() - highest - 1;
    for (const Dialog& dialog : List<Dialog>(all)) {
        bool covers = covered-- > 0;
        if (!dialog) continue;  // who is switched off or on may close others
        if (covers ? !dialog->object->ActiveItself() : !dialog->isCovered) continue;
        dialog->isCovered = covers;
        if (covers)
            Suspend(dialog->object);
        else
            dialog->object->SetActive(true);
    }
}

void VUIManager::OnBackKey() {
    auto all = Dialogs();
    for (const Dialog& dialog : std::ranges::reverse_view(all)) {
        const bool passes = dialog->isPassBackButtonEvent;
        tell(dialog, "OnBackKey", [&] { dialog->OnBackKey(); });
        if (!passes) return;
    }
}

// ---- the layers ----
static Ref<Image> fullScreen(const char* name, const Ref<SceneObject>& parent) {
    auto image = SceneObject::Make(name, parent)->Add<Image>();
    image->object->SetActive(false);
    return image;
}

void VUIManager::Wake() {
    object->name = "Canvas";  // who asks whether a finger is on the interface finds it by that
    object->GetOrAdd<Canvas>();
    object->SetSiblingIndex(0);  // the splash screen stands in front of it
    object->GetOrAdd<Rect>()->Fill();
    contentTrans = SceneObject::Make("content", object);
    topUITrans = SceneObject::Make("top", object);
    transMaskLayer = fullScreen("transMask", contentTrans);
    maskLayer = fullScreen("mask", contentTrans);
    MakeMask(*maskLayer);
    AdjustSafeArea();

    constexpr float longestTablet = 1.5f;
    if (_uiResoutions.empty()) _uiResoutions.push_back({UIResolutionType::SQUARE, 0, longestTablet, "_Square"});
    const float aspect = Screen::width / Screen::height;
    for (auto& resolution : _uiResoutions)
        if (!currentUIResolution && resolution.minAspectRatio <= aspect && aspect <= resolution.maxAspectRatio)
            currentUIResolution = &resolution;
    Log::Info("[UIManager] use resolution {0}",
              NameOf(currentUIResolution ? currentUIResolution->type : UIResolutionType::DEFAULT));
}

void VUIManager::AdjustSafeArea() {
    const Box& all = Screen::world;
    const Box& safe = Screen::safeArea;
    safeArea = {safe.x - all.x, all.Max().y - safe.Max().y, safe.w, safe.h};
    auto place = [](const Ref<SceneObject>& layer, const Box& area) {
        auto rect = layer->GetOrAdd<Rect>();
        rect->SetInset(Rect::Left, area.x, area.w);
        rect->SetInset(Rect::Top, area.y, area.h);
    };
    for (auto& layer : {contentTrans, topUITrans}) place(layer, safeArea);
    // Seen from within the safe area, and a pixel larger on each side.
    Box wholeScreen{-1 - safeArea.x, -1 - safeArea.y, all.w + 2, all.h + 2};
    for (auto& mask : {maskLayer, transMaskLayer}) place(mask->object, wholeScreen);
}

void VUIManager::MakeMask(Image& image) {
    image.texture = Shared<Texture>::Make(1, 1, Texture::Pixels{0xFFFFFFFF});
    image.color = Theme::Colors("mask").top.WithAlpha(_maskColorAlpha);
}

void VUIManager::FadeMask(float from, float to, float seconds) {
    Tween::KillOn(maskLayer);
    maskLayer->color.a = from;
    Tween::Alpha(maskLayer, to, seconds);
    SafeDelay(seconds, [this] {
        Tween::KillOn(maskLayer);
        maskLayer->color.a = _maskColorAlpha;
    });
}
