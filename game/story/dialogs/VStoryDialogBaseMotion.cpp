// How a page comes and goes. A clip that is missing takes no time.
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/story/dialogs/VStoryDialogBase.h"
#include "game/story/dialogs/VStoryRole.h"

using GameUtils::IsConfigStringNull;

static constexpr int backgroundIndex = 2;  // among the page's children: behind the roles
static constexpr int runningTransition = 4;

static bool isClipOfThePage(int number) { return number >= 1 && number <= 3; }
static bool isTransition(int number) { return number >= 1 && number <= runningTransition; }

// Answers how many seconds the clip takes.
static float playClip(const Ref<SceneObject>& node, const std::string& clip) {
    Ref<Animation> animation = node ? Animation::For(node, clip) : nullptr;
    if (!animation) return 0;
    animation->Play(clip);
    return animation->Length(clip);
}

static std::string GetFrameClipNameByIdx(int index) {
    static const List<std::string> clips = {
        "Ani_story_frame_thin_appear",  "Ani_story_frame_thin_disappear",  "Ani_story_frame_thin_to_thick",
        "Ani_story_frame_thick_appear", "Ani_story_frame_thick_disappear", "Ani_story_frame_thick_to_thin",
        "Ani_story_frame_thick_idle",   "Ani_story_frame_thin_idle",
    };
    return clips.Has(index) ? clips[index] : "";
}

void VStoryDialogBase::PlayFrameClip(int index) {
    if (std::string clip = GetFrameClipNameByIdx(index); !clip.empty()) playClip(frameAnim, clip);
}

void VStoryDialogBase::CreateAnimatedBackground() {
    if (!_animationGo) _animationGo = VResourceManager::CreateSync<SceneObject>(_cfg->UiBgRes, object);
    if (_animationGo) _animationGo->SetSiblingIndex(backgroundIndex);
}

float VStoryDialogBase::PlayTransition(int number, const char* clipPrefix) {
    if (!goAnimationBg) return 0;
    goAnimationBg->SetActive(true);
    if (goBgType1) goBgType1->SetActive(number == 1);
    if (goBgType2) goBgType2->SetActive(number == 2);
    if (number == runningTransition && !IsConfigStringNull(_cfg->UiBgRes)) {
        CreateAnimatedBackground();
        Ref<SceneObject> runner = goAnimationBg->FindBelow("story_run_node");
        if (_animationGo && runner) _animationGo->SetParent(runner);
    }
    return playClip(goAnimationBg, clipPrefix + std::to_string(number));
}

// ---- coming ----
void VStoryDialogBase::PlayEnterAnimation() {
    auto open = [this] {
        if (_animationGo) _animationGo->SetParent(object, backgroundIndex);
        if (goAnimationBg) goAnimationBg->SetActive(false);
        PlayUIOpenAnm();
    };
    if (!isTransition(_cfg->BgAniEnter)) return open();
    Delay(PlayTransition(_cfg->BgAniEnter, "Ani_story_bg_enter_") + 0.2, open);
}

void VStoryDialogBase::PlayUIOpenAnm() {
    PlayContentAnim();
    if (!IsConfigStringNull(_cfg->EffectRes)) PlaySound(_cfg->EffectRes);
    goContent->SetActive(true);
    if (!isClipOfThePage(_cfg->UiAniOpen))
        TakeAnswers();
    else if (IsOneOf({StoryPage::Choice}))  // a tap that was meant for the page before chooses nothing
        Delay(1.2, [this] { OpenUI(); });
    else
        OpenUI();
    PlayFrameClip(_cfg->EdgeAniOpen);

    if (!_roleGo) return;
    if (_cfg->RoleAniOpen >= 1) {
        _roleGo->SetActive(true);
        playClip(_roleGo, Format("Ani_story_role_open_{0}", _cfg->RoleAniOpen));
    }
    if (_storyRole && !IsConfigStringNull(_cfg->RoleAnimation)) _storyRole->UseRoleSkin(_cfg->RoleAnimation);
}

void VStoryDialogBase::OpenUI() {
    constexpr float lastStretch = 0.5f;  // of the clip, in which taps count already
    float wait = playClip(object, Format("Ani_story_ui_open_{0}", _cfg->UiAniOpen)) - lastStretch;
    if (wait <= 0)
        TakeAnswers();
    else
        Delay(wait, [this] { TakeAnswers(); });
}

// ---- going ----
// The stack blocks all touches until the page is gone, and the story waits for that too: so the action comes also when
// the page is hidden meanwhile.
void VStoryDialogBase::AfterOrWhenInactive(float seconds, Action action) {
    Delay(seconds, [due = Owed<>(own([action] { action(); }))]() mutable { due(); });
}

float VStoryDialogBase::Disappear(Callback<> callback, bool needDestroy) {
    if (_isSkipping || !_cfg)
        VGameDialogBase::Disappear(callback, needDestroy);
    else
        PlayUICloseAnm([=, this] { DoDisappear(callback, needDestroy); });
    return 0;
}

void VStoryDialogBase::PlayUICloseAnm(Action callback) {
    PlayFrameClip(_cfg->EdgeAniClose);
    if (_roleGo && _cfg->RoleAniClose >= 1)
        Delay(playClip(_roleGo, Format("Ani_story_role_close_{0}", _cfg->RoleAniClose)),
              [this] { _roleGo->SetActive(false); });
    const float seconds =
        isClipOfThePage(_cfg->UiAniClose) ? playClip(object, Format("Ani_story_ui_close_{0}", _cfg->UiAniClose)) : 0;
    if (seconds > 0)
        AfterOrWhenInactive(seconds, callback);
    else
        callback();
}

void VStoryDialogBase::DoDisappear(Callback<> callback, bool needDestroy) {
    auto leave = [=, this] {
        if (!gone()) {
            VGameDialogBase::Disappear(callback, needDestroy);
            return;
        }
        callback();
        CallCloseEvent();
    };
    if (gone() || !object->Active() || !isTransition(_cfg->BgAniLeave)) return leave();
    AfterOrWhenInactive(PlayTransition(_cfg->BgAniLeave, "Ani_story_bg_leave_"), leave);
}
