#include "game/level/hud/BoosterBar.h"

#include "engine/ui/Canvas.h"
#include "game/board/VEraseMapBoard.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/dialogs/VM3BoosterGuidPage.h"
#include "game/level/hud/VM3BoosterBtn.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/story/tutorials/VIntroHighlight.h"
#include "game/story/tutorials/VIntroMask.h"
#include "game/story/tutorials/VIntroTargetButton.h"
#include "game/tables/queries/Search.h"

TYPE_NAME(VMatch3::BoosterBar, "BoosterBar");

namespace VMatch3 {
void BoosterBar::Init(Ref<VEraseMapController> controller) {
    _controller = controller;
    boosterTemplate->SetActive(false);
    guidPage->SetActive(false);
}

void BoosterBar::InitBooster() {
    auto boosters = Where(VTableManager::GetBooster().entries, [](auto row) { return row->Id.starts_with("in"); });
    std::ranges::stable_sort(boosters, {}, [](auto row) { return row->Order; });
    for (auto booster : boosters) {
        Ref<VM3BoosterBtn> button = Clone(boosterTemplate, boosterGrid)->Get<VM3BoosterBtn>();
        button->object->SetActive(true);
        boosterBtnList.push_back(button);
        BindTutorials(button, booster->Id);
        button->Init(this, booster, _controller->isEditor());
    }
}

void BoosterBar::BindTutorials(const Ref<VM3BoosterBtn>& button, const std::string& id) {
    for (const BoosterHightlightCfg& highlight : introHighlights) {
        if (highlight.boosterName != id) continue;
        Ref<SceneObject> target =
            highlight.type == 0 ? button->Face() : button->GetSubBooster(highlight.type == 1 ? 0 : 1);
        target->GetOrAdd<VIntroHighlight>()->bindIntroSteps = highlight.introSteps;
        target->GetOrAdd<VIntroTargetButton>()->bindIntroSteps = highlight.introSteps;
    }
}

Ref<VM3BoosterBtn> BoosterBar::GetBoosterBtnById(const std::string& id) const {
    for (auto& button : boosterBtnList)
        if (button->boosterId == id) return button;
    return nullptr;
}

void BoosterBar::HighLightBooster(const std::string& id, bool enable) {
    if (auto button = GetBoosterBtnById(id)) button->HighLight(enable);
}

void BoosterBar::StopAnimationOfNotHightBooster(const std::string& id) {
    for (auto& button : boosterBtnList)
        if (button->boosterId != id) button->StopHintAnimation();
}

void BoosterBar::CleanBoostersHint() {
    for (auto& button : boosterBtnList) button->ClearBoosterHint();
}

// ---- aiming ----
void BoosterBar::BeginAiming(Row<VTableBooster::Entry> booster) {
    _boosterId = booster->Id;
    SetBoosterGuidPage(booster, true);
    SetBoosterMask();
    HighLightBooster(booster->Id, true);
    StopAnimationOfNotHightBooster(booster->Id);
}

void BoosterBar::EndAiming(Row<VTableBooster::Entry> booster) {
    _boosterId.clear();
    SetMaskDisable();
    HighLightBooster(booster->Id, false);
    SetBoosterGuidPage(booster, false);
    CleanBoostersHint();
}

static const char* IncorrectUseTip(const std::string& id) {
    using namespace VEraseDefine;
    if (id == BOOSTER_IN_ONE_ERASE || id == BOOSTER_IN_LINE_ERASE) return "TID_CODE_ONE_INCORRECT_USE";
    if (id == BOOSTER_IN_BOMB_SET) return "TID_CODE_BOMB_INCORRECT_USE";
    return id == BOOSTER_IN_SHUFFLE ? "TID_CODE_WINDMILL_INCORRECT_USE" : "";
}

void BoosterBar::FinishBooster(const std::string& id, bool success) {
    if (auto button = GetBoosterBtnById(id)) button->FinishBooster();
    for (auto& button : boosterBtnList) button->PlayHintAnimation();
    if (success) return;
    Send(GameEvents::PromptShowTip::Create(GameUtils::Localization(IncorrectUseTip(id))));
    _controller->CheckBoosterHint();
}

void BoosterBar::OnMask() {
    if (!_controller) return;
    const std::string aimed = _boosterId;  // which the end of the aiming clears
    if (!aimed.empty()) FinishBooster(aimed, true);
    _controller->CheckBoosterHint();
}

// ---- the mask ----
void BoosterBar::SetBoosterMask() {
    object->GetOrAdd<Canvas>()->sortingLayer = SortingLayer::Default;  // the board stays bright in front of it
    const auto corners = _controller->eraseMapBoard()->GetMapBoardRect();
    const Box board = Box::Between(corners[0], corners[2]);
    maskArea->object->SetWorldPosition(board.Center());
    maskArea->SetSize(board.Size());
    mask->Get<VIntroMask>()->SetTouchableArea(maskArea);
    mask->SetActive(true);
}

void BoosterBar::SetMaskDisable() {
    object->GetOrAdd<Canvas>()->sortingLayer = SortingLayer::GameUI;
    mask->SetActive(false);
}

void BoosterBar::SetExpandMask() {
    mask->Get<VIntroMask>()->SetTouchableArea(nullptr);
    mask->SetActive(true);
}

void BoosterBar::SetBoosterGuidPage(Row<VTableBooster::Entry> entry, bool enable) {
    constexpr const char* disappear = "UI_game_booster_guide_disappear";
    auto clips = guidPage->GetOrAdd<Animation>();
    _hideGuidPage.Stop();
    if (enable) {
        guidPage->SetActive(true);
        guidPage->Get<VM3BoosterGuidPage>()->Init(entry);
        return VEraseManager::PlayAnimationIgnoreTimeScale(clips, "UI_game_booster_guide_appear");
    }
    VEraseManager::PlayAnimationIgnoreTimeScale(clips, disappear);
    _hideGuidPage = Delay(VEraseManager::InGameTime(clips->Length(disappear)), [this] { guidPage->SetActive(false); });
}
}  // namespace VMatch3
