#include "game/story/tutorials/VIntroDialog.h"

#include "engine/view/Screen.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/level/VEraseManager.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/story/TextReveal.h"
#include "game/story/tutorials/RunningLevel.h"
#include "game/story/tutorials/VIntroBase.h"
#include "game/story/tutorials/VIntroMask.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VIntroDialog, "VIntroDialog");

void VIntroDialog::Start() { object->GetOrAdd<Rect>()->Fill(-1); }

void VIntroDialog::OnClick() { Send(GameEvents::IntroClickTarget::Create({BindIntro}, true)); }

void VIntroDialog::SetAllVisible(bool visible) {
    for (const auto& node : {handRoot, hand, guideNode}) node->SetActive(visible);
}

// ---- the guide ----
void VIntroDialog::SetGuideTheme(VGuideTheme theme) {
    for (int i = 0; i < themeUIs.Count(); ++i) {
        themeUIs[i].root->SetActive(themeUIs[i].theme == theme);
        if (themeUIs[i].theme == theme) activeThemeIndex = i;
    }
}

void VIntroDialog::SetGuideVisibility(bool visible) {
    guideNode->SetActive(visible);
    if (visible) InitAnimation();
}

void VIntroDialog::InitAnimation() {
    if (guidAnimation) guidAnimation->Play("Guide_appear", 1 / timeScale);
    if (tapAnimation) tapAnimation->Play("left_to_right", 1 / timeScale);
    if (tapTipAnimation) tapTipAnimation->Play("button_Tips", 1 / timeScale);
}

// The bubble is mirrored for the right side, and what is read in it mirrored back.
void VIntroDialog::SetGuideSideAndPovit(VGuideSide side, Vector2 pivot) {
    bool isRight = side == VGuideSide::RIGHT;
    for (const auto& node : {guideContent, ActiveTheme().msg->object, ActiveTheme().tapContinue})
        if (node) node->scale = isRight ? FlipX : FlipNormal;
    guideContent->GetOrAdd<Rect>()->pivot = {isRight ? 1 - pivot.x : pivot.x, pivot.y};
}

void VIntroDialog::SetGuideOffset(Vector2 pos) {
    guideNode->position = {pos.x * Screen::width, pos.y * Screen::height};
}

void VIntroDialog::SetArrowOffset(float value) {
    if (auto arrow = ActiveTheme().arrow) arrow->position.x = value;
}

void VIntroDialog::UpdateArrow(bool show) {
    if (auto arrow = ActiveTheme().arrow) arrow->SetActive(show);
}

void VIntroDialog::ResetAvatar() {
    if (avatarDefaultRoot) avatarDefaultRoot->SetActive(true);
    if (avatarLoadRoot) avatarLoadRoot->SetActive(false);
    GameUtils::RemoveAllChildrenImmediate(avatarLoadRoot);
}

void VIntroDialog::LoadAvatarSceneObj(const std::string& avatarPath) {
    ResetAvatar();
    if (!avatarLoadRoot || avatarPath.empty()) return;
    auto avatar = VResourceManager::CreateSync<SceneObject>(avatarPath, avatarLoadRoot);
    if (!avatar) return;
    avatar->name = "load_avatar";
    if (avatarDefaultRoot) avatarDefaultRoot->SetActive(false);
    avatarLoadRoot->SetActive(true);
}

// ---- what it says ----
void VIntroDialog::SetTitle(const std::string& tid) {
    if (auto title = ActiveTheme().title) VLocalizeLabel::SetText(title, tid);
}

static std::string parameterOf(const Ref<VIntroBase>& step) {
    if (step && step->replaceBattleNameToMsg) {
        auto pass = VBattlePassHelper::GetBattlePassEntry();
        return pass ? GameUtils::Localization(pass->PassName) : "";
    }
    auto period = step && step->replaceBattleTitleToMsg ? VBattlePassHelper::GetBattlePassEvtEntry() : nullptr;
    return period ? GameUtils::Localization(period->Title) : "";
}

void VIntroDialog::SetMsg(const std::string& tid, bool tapToContinue, const Ref<VIntroBase>& introCfg) {
    _currentAnim.Stop();
    _msgString = GameUtils::LocalizationForStory(std::string(Trim(tid)), parameterOf(introCfg));
    _tapToContinue = tapToContinue;
    SetTapToContinueVisibility(false);
    _currentAnim = StartRoutine(WriteMsg());
}

Routine VIntroDialog::WriteMsg() {
    const float wait = timeScale * 0.015f;
    const Ref<Text> label = ActiveTheme().msg;
    FitFont(*label, _msgString);
    for (PlainReveal reveal(_msgString); !reveal.IsComplete();) {
        label->text = reveal.Next();
        co_await Seconds(wait);
    }
    SetTapToContinueVisibility(_tapToContinue);
}

bool VIntroDialog::TryFinishMsgAnim() {
    if (!_currentAnim.Running()) return false;
    _currentAnim.Stop();
    ActiveTheme().msg->text = _msgString;
    SetTapToContinueVisibility(_tapToContinue);
    return true;
}

void VIntroDialog::SetTapToContinueVisibility(bool visible) {
    if (auto sign = ActiveTheme().tapContinue) sign->SetActive(visible);
}

// ---- the hand ----
static std::string clipOf(VHandAnim anim) {
    switch (anim) {
        case VHandAnim::Point:
        case VHandAnim::MoveUpDown: return "hand_move";
        case VHandAnim::MoveLeft: return "hand_move_L";
        case VHandAnim::MoveRight: return "hand_move_R";
        case VHandAnim::MoveUp: return "hand_move_up";
        case VHandAnim::MoveDown: return "hand_move_down";
        case VHandAnim::DoubleTap: return "hand_double_tap";
    }
    return {};
}

void VIntroDialog::UpdateHand(bool show, float rotation, bool isCellCoordinate, Vector2 pos, Vector2 cellCoordinate,
                              VHandAnim anim) {
    // Each step brings the hand up to date, and with it the guide appears anew.
    if (anmAvatar) VMatch3::VEraseManager::PlayAnimationIgnoreTimeScale(anmAvatar, "form_slow_appear");
    handRoot->SetActive(show);
    if (!show) return;
    _handCell = isCellCoordinate ? std::optional(cellCoordinate) : std::nullopt;
    _handOffset = pos;
    handRoot->rotation.z = isCellCoordinate ? 0 : rotation;
    PlaceHand();
    PlayHandClip("hand_move_default");
    SafeDelay(0, [this, anim] { PlayHandClip(clipOf(anim)); });
}

void VIntroDialog::PlaceHand() {
    if (!handRoot->ActiveItself()) return;
    if (!_handCell)
        handRoot->SetWorldPosition(object->Get<VIntroMask>()->GetCanvasRect().Center() + _handOffset);
    else if (RunningLevel::HasBoard())
        handRoot->SetWorldPosition(RunningLevel::MiddleOfCell(*_handCell));
}

void VIntroDialog::PlayHandClip(const std::string& clip) {
    if (auto animation = Animation::For(hand, clip)) animation->Play(clip, 1 / timeScale);
}
