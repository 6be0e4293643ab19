// Tips and fades; the flies have a file of their own.
#include "game/ui/prompt/VCommonPromptLayer.h"

#include "engine/data/Codec.h"
#include "engine/view/Arrivals.h"
#include "game/level/VEraseManager.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Rects.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/VSceneChangeBase.h"

TYPE_NAME(VCommonPromptLayer, "Common_Prompt_Layer");

template <> const engine::Codec& engine::codec<VScreenFadeType>() { return byName<VScreenFadeType>(); }

// Keeps the tip's height before a clip can move it, since ShowTip puts the tip back there. The fly
// icons are hidden because they are templates: makeFlyIcon clones them and shows the clone.
// ScreenFadeState is made from _hasScreenFade when it is asked for.
void VCommonPromptLayer::Wake() {
    tip->SetActive(false);
    tipHeight = tip->position.y;
    for (auto& icon : {coinFlyTemplate, gemFlyTemplate, itemFlyTemplate, beatyFlyTemplate, ticketFlyTemplate,
                       festivalCurrencyFlyTemplate})
        icon->object->SetActive(false);
    DefineProperty<GameEvents::ScreenFadeState>([this] { return GameEvents::ScreenFadeState::Create(_hasScreenFade); });
}

// ---- texts ----
constexpr auto tipTweenId = "ShowTip";

void VCommonPromptLayer::On(GameEvents::PromptShowTip& e) {
    // Otherwise the last step of the earlier tip would hide this one: of tips at 0 and 2 s the
    // second would vanish at 2.5 s.
    Tween::KillId(tipTweenId, true);
    ShowTip(e.text);
}

void VCommonPromptLayer::On(GameEvents::CloseTip&) {
    Tween::KillId(tipTweenId);
    tip->SetActive(false);
}

// No tip comes during a tutorial. So IntroPause holds none up, and a tip that is closed early owes no IntroResume.
void VCommonPromptLayer::ShowTip(const std::string& text) {
    Log::Info("ShowTip({0})", text);
    if (VGameRuntime::IsIntroRunning()) return;
    Send(GameEvents::PlaySound::Create("ui_tips"));
    Send(GameEvents::IntroPause::Create(false));
    VLocalizeLabel::SetText(promptTipLabel, text);
    // An earlier tip may have been broken off in the middle of a clip, so the pose is set afresh.
    tip->rotation = {};
    tip->scale = {1, 1, 1};
    tip->position = {0, tipHeight};
    tip->SetActive(true);
    PlayObjectAnimation(tip, "form_tips_open");
    auto close = [this] {
        PlayObjectAnimation(tip, "form_tips_close");
        Send<GameEvents::IntroResume>();
    };
    // The closing clip and IntroResume come at 1.5 s; one second more lets the clip run before the
    // tip is hidden at 2.5 s.
    Sequence().Wait(1.5f).Call(this, close).Wait(1).Id(tipTweenId).Then(this, [this] { tip->SetActive(false); });
}

void VCommonPromptLayer::ShowText(const PromptUnit& promptUnit) {
    VLocalizeLabel::SetText(promptLabel, promptUnit.text);
    Ref<SceneObject> label = promptLabel->object;
    label->rotation = {};
    label->scale = {0.5f, 0.5f, 0.5f};
    label->SetActive(true);
    // Holds its own copy of promptUnit, as it runs 2 s later: 0.3 s of growing, 0.1 s of settling
    // and 1.6 s of rest.
    auto end = [label, promptUnit] {
        label->SetActive(false);
        promptUnit.callback(promptUnit.text);
    };
    Sequence().Append(Tween::Scale(label, 1.2f, 0.3f)).Append(Tween::Scale(label, 1, 0.1f)).Wait(1.6f).Then(label, end);
}

// ---- fades ----
void VCommonPromptLayer::On(GameEvents::ScreenFade& e) {
    ScreenFade(e.fadeType, e.onFadeInFinish, e.onFadeOutFinish, e.assignFadeOutAnimName, e.assignTemplatePath);
}

// The first match counts when a type is listed twice. The list must hold at least one entry, and
// the result refers into it.
const VCommonPromptLayer::ScreenFadeConfig& VCommonPromptLayer::GetScreenFadeCfg(ScreenFadeType type) const {
    for (const ScreenFadeConfig& cfg : screenFadeCfgs)
        if (cfg.type == type) return cfg;
    return screenFadeCfgs[0];
}

// Covers and uncovers in a chain of callbacks: begin plays the clip that covers, onFadeInFinish
// gets proceed and calls it when the change behind is done, uncover waits, and uncovered removes
// the screen. Without an onFadeInFinish the chain goes on by itself.
void VCommonPromptLayer::ScreenFade(ScreenFadeType type, Callback<Callback<>> onFadeInFinish,
                                    Callback<> onFadeOutFinish, const std::string& assignFadeOutAnimName,
                                    const std::string& assignTemplatePath) {
    const ScreenFadeConfig& cfg = GetScreenFadeCfg(type);
    const std::string fadeOutAnim = assignFadeOutAnimName.empty() ? cfg.fadeOutAnim : assignFadeOutAnimName;
    Ref<SceneObject> screen = makeFadeScreen(type, assignTemplatePath);

    auto play = [this, screen, sound = cfg.sound](const std::string& clip, Action then) {
        if (!sound.empty()) Send(GameEvents::PlaySound::Create(sound));
        PlayObjectAnimation(screen, clip, std::move(then));
    };
    // While onFadeOutFinish runs, HasScreenFade is still true; listeners hear of the end after it
    // has returned.
    auto uncovered = [this, screen, onFadeOutFinish] {
        Destroy(screen);
        onFadeOutFinish();
        setHasScreenFade(false);
    };
    Callback<> proceed = own([=, this] {
        if (gone() || !object->Active()) return;  // the game ends behind the curtain
        StartRoutine(uncover([=] { play(fadeOutAnim, uncovered); }));
    });
    setHasScreenFade(true);
    auto begin = [=, clip = cfg.fadeInAnim] {
        play(clip, [=] { onFadeInFinish ? onFadeInFinish(proceed) : proceed(); });
    };
    if (!IsStillComing(*screen)) return begin();
    StartRoutine(whenSeen(screen, begin));
}

// Through a cover that is still being painted one would see the change itself.
Routine VCommonPromptLayer::whenSeen(Ref<SceneObject> cover, Action then) {
    // A cover that is destroyed ends the wait too; without that test it would be dereferenced.
    co_await Until([cover] { return !cover || !IsStillComing(*cover); });
    then();
}

Routine VCommonPromptLayer::uncover(Action then) {
    // The cover stays for at least half a second after proceed, and longer while AllHasCome waits.
    co_await Seconds(0.5);
    co_await AllHasCome();
    then();
}

static void showLevelBackground(const Ref<SceneObject>& screen) {
    Ref<SceneObject> bg = screen->Find("bg");
    Ref<Image> image = bg ? bg->Get<Image>() : nullptr;
    if (!image) return;
    std::string sprite = VMatch3::VEraseManager::BackgroundSprite();
    // Without a name the template keeps its own picture.
    if (!sprite.empty()) image->sprite = sprite;
}

Ref<SceneObject> VCommonPromptLayer::makeFadeScreen(ScreenFadeType type, const std::string& assignTemplatePath) {
    Ref<SceneObject> screen;
    if (!assignTemplatePath.empty()) {
        screen = VResourceManager::CreateSync<SceneObject>(assignTemplatePath, object);
        if (!screen) Log::Error("<VCommonPromptLayer.ScreenFade> no screen {0}", assignTemplatePath);
    }
    // Reached without an assigned path, and also when that template could not be made, so a wrong
    // path falls back to the type's own screen.
    if (!screen) {
        screen = VResourceManager::CreateSync<SceneObject>(GetScreenFadeCfg(type).dialog, object);
        GameUtils::AntimatchIPX(screen->GetOrAdd<Rect>());  // the layer keeps clear of a notch, and a cover must not
    }
    screen->name = NameOf(type);
    if (auto picture = screen->Get<VSceneChangeBase>()) picture->Init(type);
    if (type == ScreenFadeType::M3_BG) showLevelBackground(screen);
    return screen;
}

void VCommonPromptLayer::setHasScreenFade(bool has) {
    // Stored first, because the function that Wake gave to the property reads this field.
    _hasScreenFade = has;
    NotifyProperty<GameEvents::ScreenFadeState>();
}
