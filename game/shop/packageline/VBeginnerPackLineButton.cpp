#include "game/shop/packageline/VBeginnerPackLineButton.h"

#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/RepeatAlsoHidden.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/shop/ShopCells.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VBeginnerPackLineButton, "Button-beginner-pack-line");
static const HomeButton beginnerPackLineButton("Button-beginner-pack-line", HomeColumn::Left, 30, HomeButton::Always);

void VBeginnerPackLineButton::Start() {
    if (BeginnerPackageLineHelper::CurrentPackageProcessor())
        InitButton();
    else
        object->SetActive(false);
}

void VBeginnerPackLineButton::InitButton() {
    InitEntry();
    Listen<GameEvents::LoginFinished>([this](auto&) { InitEntry(); });
    Listen<UserDataProps::Level>([this](auto&) { InitEntry(); });
    Listen<GameEvents::IAP_PurchaseSuccessFinal>([this](auto&) { delayUpdate = true; });
    Listen<GameEvents::BeginnerPackageTrrigered>([this](auto&) { InitEntry(); });
    Listen<GameEvents::UserDataLoaded>([this](auto&) { InitEntry(); });
    RepeatAlsoHidden(this, 1, [this] {
        if (std::exchange(delayUpdate, false)) InitEntry();
        CheckButton();
    });
}

void VBeginnerPackLineButton::InitEntry() {
    _beginnerEntry = BeginnerPackageLineHelper::CurrentPackage();
    object->SetActive(bool(_beginnerEntry));
    if (!_beginnerEntry) return;
    const int look = GameUtils::TryToConvertStringToInt(Split(_beginnerEntry->Template, '_').back());
    for (int i = 0; i < animRotateList.Count(); ++i) animRotateList[i]->SetActive(i == look);
    if (animRotateList.Has(look)) _curAnimRotate = animRotateList[look];
    ShopCells::Show(IconObj, VGameRuntime::Feature()->BeginnerPackShowIcon == 1 &&
                                 _beginnerEntry->Type == VGameTableTools::IAP_TYPE_BEGINNER);
    CheckButton();
    _idle.Stop();
    if (object->Active()) _idle = StartRoutine(Idle());
}

void VBeginnerPackLineButton::CheckButton() {
    if (!_beginnerEntry) return;
    const int left = VGameTableTools::GetPackLeftTime(_beginnerEntry);
    if (std::exchange(_lastRemainTime, left) == left) return;
    leftTimeLabel->text = GameUtils::DurationToHMSOrDayUnified(left);
    FxObj->SetActive(left < GameUtils::ONE_DAY);
    ExpireObj->SetActive(VGameTableTools::IsPackageNeedToShowExpireReminder(left, _beginnerEntry->LimitedTimeNotice));
    if (left >= 1) return;
    object->SetActive(false);
    _beginnerEntry = nullptr;
}

// By the clock, not by the clips: one that is missing is over at once, and one that loops never.
Routine VBeginnerPackLineButton::Idle() {
    constexpr double idleSeconds = 1.8;
    constexpr int idlesBetweenRotations = 3;
    for (int idleCount = 1;; ++idleCount) {
        PlayObjectAnimation(animRoot, AnimIdle);
        co_await Seconds(idleSeconds);
        if (idleCount < idlesBetweenRotations || !FxObj->ActiveItself() || !_curAnimRotate) continue;
        idleCount = 0;
        PlayObjectAnimation(_curAnimRotate, AnimRotate);
    }
}
