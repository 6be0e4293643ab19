// A step from the moment it was chosen until its end.
#include "game/story/tutorials/VIntroBase.h"

#include "engine/data/Codec.h"
#include "engine/ui/Image.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/story/ClearStage.h"
#include "game/story/VIntroManager.h"
#include "game/story/tutorials/VIntroDialog.h"
#include "game/story/tutorials/VIntroHighlight.h"
#include "game/story/tutorials/VIntroMask.h"
#include "game/story/tutorials/VIntroTargetButton.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VIntroBase, "VIntroBase");

using VMatch3::VCoordinate, VMatch3::VDirection, VMatch3::VEraseActionType;

// ---- how templates write its settings ----
template <> const engine::Codec& engine::codec<VIntroChallengState>() { return byName<VIntroChallengState>(); }
template <> const engine::Codec& engine::codec<VParamEqualType>() { return byName<VParamEqualType>(); }
template <> const engine::Codec& engine::codec<VIntroSpecialEvent>() { return byName<VIntroSpecialEvent>(); }
template <> const engine::Codec& engine::codec<VIntroTrigger>() { return byName<VIntroTrigger>(); }

static bool writeAreas(const void* value, JsonWriter& to, JsonStyle style) {
    const CellAreas& areas = *static_cast<const CellAreas*>(value);
    if (!areas) return false;
    List<List<float>> numbers;
    for (const Box& area : *areas) numbers.push_back({area.x, area.y, area.w, area.h});
    return engine::write(numbers, to, style);
}

static void readAreas(void* value, const Json& from, JsonStyle style) {
    List<List<float>> numbers;
    engine::read(numbers, from, style);
    List<Box>& areas = static_cast<CellAreas*>(value)->emplace();
    for (const List<float>& area : numbers) areas.push_back({area[0], area[1], area[2], area[3]});
}

template <> const engine::Codec& engine::codec<CellAreas>() {
    static constexpr Codec areas{writeAreas, readAreas};
    return areas;
}

void VIntroBase::JoinGroup(VIntroGroup group, std::string templateName, bool isFirst) {
    Group = group;
    _templateName = std::move(templateName);
    isFirstStep = isFirst;
    isLevelIntro = group == VIntroGroup::IntroInM3LevelIntro || group == VIntroGroup::IntroPreM3LevelIntro;
    isExtraLevelIntro = group == VIntroGroup::IntroExtraLevelIntro;
    isPalaceLevelIntro = VIntroManager::IsPalaceLevelFte(group);
}

// ---- what it waits for ----
static void allowOnTheBoard(VEraseActionType actions) { Send(GameEvents::EraseSetActionAllowed::Create(actions)); }

template <class E> void VIntroBase::WhileShowing(Function<void(E&)> action) {
    Listen<E>([this, action](E& event) {
        if (IsShowing()) action(event);
    });
}

template <class E> void VIntroBase::FinishOn(const bool& flag) {
    Listen<E>([this, &flag](E&) {
        if (flag) Finish(false);
    });
}

void VIntroBase::Wake() {
    using namespace GameEvents;
    if (stepName.empty()) stepName = object->name;
    ListenForTargets();
    ListenForTheBoard();
    Listen<IntroReverseStep>([this](auto&) { ResetExecuted(); });
    FinishOn<RoomPanelEnterAnimShown>(roomListAnimDone);
    FinishOn<BattlePassMainDlgDisappeared>(battlePassDlgClosed);
    FinishOn<BattlePassRewardAnimPlayed>(battlePassRewardAnimPlayed);
    FinishOn<VUIEvents::BoosterUnlockAniPlayed>(prelevelBoosterAnimPlayed);
    FinishOn<PhotoCloseButtonShowUp>(photoButtonHasShown);
    FinishOn<VGH_AllMainDialogUiElementAnimationCompleted>(homeAnimHasCompleted);
    FinishOn<ForcePushHomeAnimCompletedFte>(homeAnimHasCompleted);
    FinishOn<MainDecorationSelectOpened>(mainDecorationAnimDone);
    FinishOn<MainDecorationSelectOpened>(furnitureSelectPushedEnd);
    FinishOn<MainDecorationBuyOpened>(mainDecorationBuyAnimDone);
    FinishOn<MainDecorationBuyWillOpen>(mainDecorationBuyAnimBegin);
    FinishOn<PriceBecameFree>(priceBecameFree);
    FinishOn<UserResSyncAnim>(propFlyAnimDone);
    Listen<VUIEvents::DialogPushFinish>([this](auto& event) {
        if (dialogPushed && (dialogPushedPara.empty() || dialogPushedPara == event.dialogName)) Finish(false);
    });
    Listen<VUIEvents::DialogPush>([this](auto& event) {
        if (dialogPushBegan && (dialogPushBeganPara.empty() || dialogPushBeganPara == event.dialogName)) Finish(false);
    });
}

void VIntroBase::ListenForTargets() {
    using namespace GameEvents;
    WhileShowing<IntroClickTarget>([this](auto& event) {
        if (!_ElementOfThisStep(event.intros)) return;
        if (!event.isMask)
            OnClickTarget();
        else if (CheckException())
            OnClickMask();
    });
    Listen<IntroUpdateHighlight>([this](IntroUpdateHighlight& event) {
        if (!_ElementOfThisStep(event.intros) || IsFinished()) return;
        _savedMaskArea = event.area ? event.area->Get<Rect>() : nullptr;
        if (IsShowing() && _mask) IntroMask()->SetMaskArea(OnSetMask(_savedMaskArea));
    });
    Listen<IntroUpdateTouchable>([this](IntroUpdateTouchable& event) {
        if (!_ElementOfThisStep(event.intros) || IsFinished()) return;
        _savedTouchableArea = event.area ? event.area->Get<Rect>() : nullptr;
        if (IsShowing() && _mask) IntroMask()->SetTouchableArea(_savedTouchableArea);
    });
}

void VIntroBase::ListenForTheBoard() {
    using namespace GameEvents;
    FinishOn<BlockOperationDone>(blockAnimFinish);
    FinishOn<VGH_GameBoosterUnlockFinished>(inGameBoosterAnimCompleted);
    FinishOn<UseBoosterItemDone>(inGameBoosterItemUseDone);
    WhileShowing<SwapFinish>([this](auto&) {
        if (blockEraseAfterMatch) allowOnTheBoard(VEraseActionType::NONE);
        if (swapFinish) Finish(false);
    });
    WhileShowing<DoubleTapFinish>([this](auto&) {
        if (blockEraseAfterMatch) allowOnTheBoard(VEraseActionType::NONE);
    });
    WhileShowing<GameMatchAnimDone>([this](auto&) {
        if (matchedAnimDone) return Finish(false);  // the mask may be the next step's by then
        if (enterWaitForInputStateAfterOneMatch) _matchedOnce = true;
        if (matchedAnimDoneToClearHL && _mask) IntroMask()->SetMaskVisible(false);
    });
    WhileShowing<GameMatchWaitForInput>([this](auto&) {
        if (enterWaitForInputState || (enterWaitForInputStateAfterOneMatch && _matchedOnce)) Finish(false);
    });
}

// ---- its life ----
Ref<VIntroMask> VIntroBase::IntroMask() const { return _mask->Get<VIntroMask>(); }
Ref<VIntroDialog> VIntroBase::Guide() const { return _mask->Get<VIntroDialog>(); }

void VIntroBase::Prepare() {
    _mask = VUIManager::CreateIntroMaskLayer();
    if (_mask) {
        _mask->SetActive(false);
        _mask->Get<Image>()->color.a = 0;
        IntroMask()->Reset();
        IntroMask()->SetMaskVisible(true);
        Guide()->ResetAvatar();
    }
    auto when = [](bool allowed, VEraseActionType action) { return allowed ? action : VEraseActionType::NONE; };
    allowOnTheBoard(when(allowDrag, VEraseActionType::DRAG) | when(allowTap, VEraseActionType::TAP) |
                    when(allowDoubleTap, VEraseActionType::DOUBLE_TAP) | when(allowSlide, VEraseActionType::SLIDE));
}

void VIntroBase::Execute() {
    auto manager = VIntroManager::Instance();
    manager->BeginStep(stepName, Group, autoChooseFurniture);
    manager->SetNextPanelIntro(nextPanelSetIntro);
    _executed = true;
    _finished = _matchedOnce = false;

    if (isFirstStep) {
        Send(GameEvents::FteStart::Create(VIntroManager::IntroTemplateByGroup(Group), Group, _templateName));
        if (closeAllDialogWhenIsFirst)
            ClearStageExcept({"Game_Dialog", "Main_Real_Name_Verify_Dialog", "Main_Real_Name_Result_Dialog"});
    }
    if (!IsShowing()) return;  // what that set off has ended it
    UpdateMask();
    _watch.Stop();
    _watch = StartRoutine(WatchOver());
    if (hintedRoom != 0) Send(GameEvents::VGH_UnlockANewRoom::Create(hintedRoom));
    if (eventWhenTrigger != SpecialEvent::NONE) Send(GameEvents::IntroSpecialEvent::Create(eventWhenTrigger));
    if (nextFteName.empty() && !finishImmediately) return;
    Delay(0, [this] {
        Finish(false);
        if (!nextFteName.empty()) Send(GameEvents::FteTriggerNextOne::Create(nextFteName));
    });
}

void VIntroBase::Finish(bool isForceFinish) {
    if (!IsShowing()) return;
    _finished = true;
    Send(GameEvents::FteStepFinishBi::Create(stepName));
    Log::Info("finish: " + stepName);
    VIntroManager::Instance()->SetNextPanelIntro(!isForceFinish && nextPanelSetIntro);
    allowOnTheBoard(VEraseActionType::ALL);
    Log::Info("intro: finish 001 " + stepName);

    if (_mask) {
        IntroMask()->Linger();
        IntroMask()->Reset();
        IntroMask()->ClearMask();
        _mask->SetActive(false);
        Guide()->SetGuideVisibility(false);
        Guide()->ResetAvatar();
        Guide()->SetHandVisibility(false);
    }
    if (!isForceFinish) Send(Trigger::StepFinished(stepName, Group));
}

void VIntroBase::Pause() {
    if (_mask) _mask->SetActive(false);
}

void VIntroBase::Resume() {
    if (!IsShowing()) return;  // nothing would take its mask away again
    UpdateMask();
    Log::Info("intro resume step" + Type().name);
}

// ---- what it shows ----
Ref<SceneObject> VIntroBase::UpdateMask() {
    if (!_mask) return nullptr;
    Guide()->LoadAvatarSceneObj(avatarLoadPath);
    _mask->SetActive(true);
    _mask->Get<Image>()->color = maskColor;

    Ref<VIntroMask> mask = IntroMask();
    Ref<Rect> highlight = _FindHighlight();
    mask->SetMaskArea(highlight ? OnSetMask(highlight) : nullptr);
    if (mask->maskDecoSprite) mask->maskDecoSprite->color = Color().WithAlpha(maskColor.a != 0 ? 1 : 0);
    mask->SetCoordAreas(coords.value_or(List<Box>()));
    mask->SetInclickableCoordAreas(inclickableCoords.value_or(List<Box>()));
    mask->IsBlockTouch = blockTouch;
    mask->SetTouchableArea(touchableEqualToHighlight ? mask->MaskArea() : _FindButton());
    if (touchableEqualToHighlight) mask->LetTouchesThroughCoords();
    mask->SetMask();

    ShowGuide();
    UpdateHand();
    Guide()->BindTo(stepName);
    return _mask;
}

void VIntroBase::ShowGuide() {
    Ref<VIntroDialog> guide = Guide();
    guide->SetGuideTheme(theme);
    guide->SetGuideVisibility(theme != GuideTheme::NONE);
    if (theme == GuideTheme::NONE) return;
    guide->SetMsg(MsgTID(), tapToContinue, this);
    guide->SetGuideSideAndPovit(guideSide, guidePivot);
    guide->SetGuideOffset(guidePosition);
    guide->SetArrowOffset(arrowOffsetX);
    guide->UpdateArrow(showArrow);
}

void VIntroBase::UpdateHand() {
    Guide()->UpdateHand(showHand, handRotation, isCellCoordinate, handPosition, GetCellCoordinate(), handAnim);
}

bool VIntroBase::_ElementOfThisStep(const List<std::string>& names) const {
    return std::ranges::any_of(names,
                               [this](const std::string& name) { return GameUtils::StringEqual(name, stepName); });
}

Ref<Rect> VIntroBase::_FindHighlight() const {
    for (const auto& marker : VUIManager::Instance()->object->GetBelow<VIntroHighlight>(_findHighlightIncludeInActive))
        if (_ElementOfThisStep(marker->bindIntroSteps)) return marker->object->Get<Rect>();
    return _savedMaskArea;
}

Ref<Rect> VIntroBase::_FindButton() const {
    for (const auto& marker : VUIManager::Instance()->object->GetBelow<VIntroTargetButton>())
        if (_ElementOfThisStep(marker->bindIntroSteps)) return marker->object->Get<Rect>();
    return _savedTouchableArea;
}

bool VIntroBase::IsWithoutButton() const { return needIntroButton && !touchableEqualToHighlight && !_FindButton(); }

Vector2 VIntroBase::GetCellCoordinate() const {
    if (handCellCoordinate.x >= 0 || handCellCoordinate.y >= 0 || !coords) return handCellCoordinate;
    List<VCoordinate> cells;
    for (const Box& area : *coords)
        for (int column = 0; static_cast<float>(column) < area.w; ++column)
            for (int row = 0; static_cast<float>(row) < area.h; ++row)
                cells.push_back({ToInt(area.x) + column, ToInt(area.y) + row});
    if (cells.empty()) return handCellCoordinate;
    return PickCoordinate(cells, handAnim == HandAnim::MoveLeft ? VDirection::RIGHT : VDirection::LEFT,
                          handAnim == HandAnim::MoveUp ? VDirection::BOTTOM : VDirection::TOP);
}

Vector2 VIntroBase::PickCoordinate(const List<VCoordinate>& cells, VDirection leftOrRight, VDirection upOrDown) {
    if (cells.empty()) return {};
    VCoordinate outermost = std::ranges::min(cells, {}, [&](VCoordinate cell) {
        return std::pair(leftOrRight == VDirection::LEFT ? cell.x : -cell.x,
                         upOrDown == VDirection::BOTTOM ? cell.y : -cell.y);
    });
    return {static_cast<float>(outermost.x), static_cast<float>(outermost.y)};
}

// ---- taps on the mask ----
void VIntroBase::OnClickMask() {
    if (tapToContinue && !Guide()->TryFinishMsgAnim()) Finish(false);
}
