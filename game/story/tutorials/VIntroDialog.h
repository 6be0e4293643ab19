// What stands on the mask of a tutorial: the guide with its bubble, and the pointing hand.
#pragma once
#include "engine/ui/Text.h"
#include "game/runtime/VComponentBase.h"
#include "game/story/tutorials/IntroLooks.h"

class VIntroBase;

class VIntroDialog : public VComponentBase {
public:
    void BindTo(std::string step) { BindIntro = std::move(step); }  // it hears of taps on the mask
    CLICK(OnClick);
    void SetAllVisible(bool visible);

    // ---- the guide ----
    void SetGuideTheme(VGuideTheme theme);
    void SetGuideVisibility(bool visible);
    void SetGuideSideAndPovit(VGuideSide side, Vector2 pivot);
    void SetGuideOffset(Vector2 pos);  // in parts of the screen
    void SetArrowOffset(float value);
    void UpdateArrow(bool show);
    void ResetAvatar();
    void LoadAvatarSceneObj(const std::string& avatarPath);

    // ---- what it says ----
    void SetMsg(const std::string& tid, bool tapToContinue, const Ref<VIntroBase>& introCfg);
    bool TryFinishMsgAnim();  // false when all of it was there already
    void SetTapToContinueVisibility(bool visible);

    // ---- the hand; it follows the hole or the cell ----
    void UpdateHand(bool show, float rotation, bool isCellCoordinate, Vector2 pos, Vector2 cellCoordinate,
                    VHandAnim anim);
    void SetHandVisibility(bool visible) { handRoot->SetActive(visible); }

    // ---- nobody calls these yet ----
    void SetTitle(const std::string& tid);
    void SetMsg(const std::string& tid) { SetMsg(tid, _tapToContinue, nullptr); }

private:
    struct ThemeUI {
        PROP(VGuideTheme, theme) = VGuideTheme::WHITE_AVATAR;
        NODE(SceneObject, root);
        NODE(Text, msg);
        OPTIONAL_NODE(Text, title);
        OPTIONAL_NODE(SceneObject, tapContinue, arrow);
    };
    static inline const Vector3 FlipX{-1, 1, 1}, FlipNormal{1, 1, 1};

    void Start() override;
    void LateFrame() override { PlaceHand(); }
    void InitAnimation();
    void PlaceHand();
    void PlayHandClip(const std::string& clip);
    Routine WriteMsg();
    const ThemeUI& ActiveTheme() const { return themeUIs[activeThemeIndex]; }

    GROUPS(ThemeUI, themeUIs);
    NODE(SceneObject, guideNode, guideContent, handRoot, hand);
    OPTIONAL_NODE(Animation, anmAvatar, guidAnimation, tapAnimation, tapTipAnimation);
    OPTIONAL_NODE(SceneObject, avatarDefaultRoot, avatarLoadRoot);

    std::string BindIntro;
    int activeThemeIndex = 0;
    std::string _msgString;
    RoutineHandle _currentAnim;
    bool _tapToContinue = false;
    std::optional<Vector2> _handCell;
    Vector2 _handOffset;  // from the middle of the hole
};
