// One page of a story. It shows a row of story_content, is answered once, and tells the VStoryLogic how.
#pragma once
#include "engine/ui/Image.h"
#include "game/story/StoryRows.h"
#include "game/story/tutorials/VManualShape.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/text/VEffectText.h"

class VStoryRole;

class VStoryDialogBase : public VGameDialogBase {
public:
    static constexpr const char* KEY_AUTOPLAYING = "isStoryAutoplaying";

    virtual void Init(StoryRow story, StepRow cfg, const List<Box>& highlightRects, bool newPhotoGot);
    void ReadyBackgroundOf(StepRow next);  // so that it is there when the page is turned
    void SetMask(const List<Box>& rects);  // a shade with these holes; no shade without holes

    CLICK(OnContinue) { Continue(false); }
    CLICK(OnOpt1) { Choose(1); }
    CLICK(OnOpt2) { Choose(2); }
    CLICK(OnOpt3) { Choose(3); }
    CLICK(OnSkip);
    CLICK(OnAutoplayClick);
    void OnClose() override;
    float Disappear(Callback<> callback, bool needDestroy) override;

protected:
    void Removed() override;

private:
    static constexpr double TEXT_INTERRUPT_CD = 0.5;  // a double tap does not turn the page

    // ---- what it shows ----
    bool IsOneOf(std::initializer_list<StoryPage> pages) const;
    void RefreshUI();
    void ShowBackground();
    void ShowOptions();
    void ShowPhone();
    void InitRoleUI();
    void ShowRolesPhone();
    void ShowNewPhotoTip();
    void ReportForTesters() const;

    // ---- coming and going ----
    void PlayEnterAnimation();
    void PlayUIOpenAnm();
    void OpenUI();
    void TakeAnswers() { _stage = std::max(_stage, Stage::Open); }
    void PlayUICloseAnm(Action callback);
    void DoDisappear(Callback<> callback, bool needDestroy);
    float PlayTransition(int number, const char* clipPrefix);
    void PlayFrameClip(int index);
    void CreateAnimatedBackground();
    void AfterOrWhenInactive(float seconds, Action action);

    // ---- the text ----
    void PlayContentAnim();
    template <class Reveal> Routine ShowMsgAnim();
    void SetContentCompleted();

    // ---- the answer ----
    void Continue(bool force);
    void Choose(int option);
    static bool WantsAutoplay() { return Preferences.GetInt(KEY_AUTOPLAYING) == 1; }
    void SetAutoplay(bool on);
    void InitAutoplay();

    PROP(bool, isAlignMiddleUp) = false;  // the text is laid out whole before it is revealed
    NODE(SceneObject, goContent, goSpeech, goTapToContinue, goSkip);
    NODE(VEffectText, txtContent);
    NODE(Image, imgBg, imgMid);
    NODE(SceneObject, goPos1, goPos2, goPos3, newPhotoTip);
    OPTIONAL_NODE(SceneObject, LeftArrow, RighttArrow);
    OPTIONAL_NODE(SceneObject, goAutoplayRoot, goAutoplaying, goNotAutoplaying);
    OPTIONAL_NODE(SceneObject, goOption1, goOption2, goOption3);
    OPTIONAL_NODE(Text, txtOption1, txtOption2, txtOption3);
    OPTIONAL_NODE(Text, txtMobileName, txtMobileTitle);
    OPTIONAL_NODE(Image, imgMobileBg);
    OPTIONAL_NODE(VManualShape, imgMask);
    OPTIONAL_NODE(SceneObject, goAnimationBg, goBgType1, goBgType2, frameAnim);

    StoryRow _story;
    StepRow _cfg;
    Ref<SceneObject> _roleGo, _animationGo;
    Ref<VStoryRole> _storyRole;
    RoutineHandle _autoPlayHandler, _currentAnim;
    std::string _content, _nextBackground;
    enum class Writing { Going, Hurried, Complete } _text = Writing::Going;  // a tap hurries it
    std::optional<double> _textInterruptTime;
    enum class Stage { Opening, Open, Answered } _stage = Stage::Opening;
    bool _isSkipping = false;
};
