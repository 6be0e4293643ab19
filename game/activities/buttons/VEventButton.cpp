#include "game/activities/buttons/VEventButton.h"

#include "game/activities/TurnEvents.h"
#include "game/activities/VActivityHelper.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/RepeatAlsoHidden.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/text/VLocalizeLabel.h"

void VEventButton::Start() {
    Listen<GameEvents::StoryEnd>([this](auto&) { UpdateSoon(); });
    Listen<EventBase::UpdateState>([this](auto& e) {
        if (e.activityTag == ActivityTag()) UpdateUI();
    });
    Listen<GameEvents::ShowNewPeriod>([this](auto& e) {
        if (e.activityTag == ActivityTag()) UpdateUI();
    });
    Listen<GameEvents::ShowNewDay>([this](auto&) { UpdateUI(); });
    Listen<PopDialogEvents::AfterLevelAnimation>([this](auto& e) { OnAfterLevelAnimation(e); });
    UpdateUI();
}

// Not a Delay: that does nothing while the button is hidden.
void VEventButton::UpdateSoon() {
    RepeatAlsoHidden(this, 0.1, [this] {
        UpdateUI();
        return true;
    });
}

void VEventButton::ShowIconOf(Row<VTableEvent::Entry> event, const Ref<Image>& icon) {
    if (event && !GameUtils::IsConfigStringNull(event->Icon)) icon->sprite = event->Icon;
}

void VEventButton::UpdateUI() {
    if (gone()) return;
    const bool isShown = ShouldShowButton();
    object->SetActive(isShown);
    if (!isShown) return StopSchedule();
    UpdateCountDownUI();
    UpdateOtherUI();
    StartSchedule();
    Log::Info("[EventButton] ---UpdateUI--Should ShowButton:{0}", object->name);
}

void VEventButton::StartSchedule() {
    if (_loopedCallback.Running()) return;
    _loopedCallback = RepeatAlsoHidden(this, 1, [this] { UpdateCountDownUI(); });
}

int VEventButton::GetCountDown() const { return VActivityHelper::GetActivityEndCountdown(ActivityTag()); }

void VEventButton::UpdateCountDownUI() {
    const int seconds = GetCountDown();
    if (seconds >= 0) VLocalizeLabel::SetText(TxtTime, GameUtils::DurationToHMSOrDayUnified(seconds));
}

void VEventButton::OnAfterLevelAnimation(PopDialogEvents::AfterLevelAnimation& e) {
    if (!AfterLevelAnimationObject || !Running() || _releaseCallback || !ShouldAddScore()) return;
    e.retain();
    _releaseCallback = e.release;
    RefreshAddScoreUI();
    auto finish = [this] {
        if (!gone()) OnAnimationFinished();
    };
    RoutineExtensions::DoDelay(own(finish), OnPlayAnimation());
}

float VEventButton::OnPlayAnimation() {
    const bool isApart = AfterLevelAnimationObject != object;
    if (isApart) AfterLevelAnimationObject->SetActive(true);
    if (!AddScoreSound().empty()) Send(GameEvents::PlaySound::Create(AddScoreSound()));
    Log::Info("[EventButton] ---OnAfterLevelAnimation:{0}", object->name);
    auto animation = Animation::For(AfterLevelAnimationObject, AddScoreAnimation());
    PlayObjectAnimation(AfterLevelAnimationObject, AddScoreAnimation(), [this, isApart] {
        if (isApart) AfterLevelAnimationObject->SetActive(false);
    });
    return animation ? animation->Length(AddScoreAnimation()) : 0;
}

void VEventButton::OnAnimationFinished() {
    Log::Info("[EventButton] ---OnAnimationFinished:{0}", object->name);
    std::exchange(_releaseCallback, nullptr)();
}

void VEventButton::Disabled() {
    if (!_releaseCallback) return;
    Log::Info("[EventButton] {0} is hidden: released after level animation", object->name);
    std::exchange(_releaseCallback, nullptr)();
}
