#include "game/activities/juice/JuiceStationProgressBar.h"

#include "engine/motion/Tween.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/juice/VJuiceActiveLogic.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(JuiceStationRewardBox, "JuiceStationRewardBox");
TYPE_NAME(JuiceStationProgressBar, "JuiceStationProgressBar");

using Helper = VJuiceActiveHelper;

// ---- a box ----

void JuiceStationRewardBox::Init(const JuiceReward& newReward, const Ref<JuiceStationProgressBar>& bar) {
    reward = newReward;
    _bar = bar;
    Score->text = std::to_string(reward.priceNum);
    const std::string icon = VTableManager::GetChestByID(reward.chestId)->Icon;
    CloseStatus->sprite = icon;
    OpenStatus->sprite = icon + "_open";
    Show(Helper::CurrentScore() >= reward.priceNum);
}

void JuiceStationRewardBox::Show(bool isOpen) {
    _isOpen = isOpen;
    OpenStatus->object->SetActive(isOpen);
    CloseStatus->object->SetActive(!isOpen);
    if (auto button = object->Get<Button>()) button->interactable = !isOpen;
}

bool JuiceStationRewardBox::TryOpenReward() {
    if (_isOpen || Helper::CurrentScore() < reward.priceNum) return false;
    Show(true);
    PlayAnimation("result_ready");
    return true;
}

void JuiceStationRewardBox::OnClick() { _bar->OnClickRewardBox(this); }

// ---- the bar ----

float JuiceStationProgressBar::Fraction() const {
    return static_cast<float>(Helper::CurrentScore()) / static_cast<float>(std::max(Helper::Menu().TotalScore(), 1));
}

static float placeOn(const Ref<Image>& bar, float fraction) { return bar->Rectangle().size.x * (fraction - 0.5f); }

void JuiceStationProgressBar::Init() {
    const int total = std::max(Helper::Menu().TotalScore(), 1);
    for (const JuiceReward& reward : Helper::Menu().rewards) {
        if (reward.chestId < 1) continue;
        auto box = Clone(RewardBoxTemplate);
        box->object->SetActive(true);
        box->Init(reward, this);
        box->object->position.x =
            placeOn(ProgressFiller, static_cast<float>(reward.priceNum) / static_cast<float>(total));
        _boxes.push_back(box);
    }
    RewardBoxTemplate->object->SetActive(false);
    MyCollectionScore->text = std::to_string(Helper::CurrentScore());
    ProgressFiller->fill = Fraction();
    PlaceHead(Fraction());
    HeadLight->SetActive(Fraction() > 0);  // an empty bar has no head
}

void JuiceStationProgressBar::PlaceHead(float fraction) { HeadLight->position.x = placeOn(ProgressFiller, fraction); }

void JuiceStationProgressBar::OnMakeJuiceFinish(Action finished) {
    constexpr float seconds = 1;
    Send(GameEvents::PlaySound::Create("juice_station_progress_up"));
    MyCollectionScore->text = std::to_string(Helper::CurrentScore());
    Tween::Value(this, ProgressFiller->fill, Fraction(), seconds, [this](float fraction) {
        ProgressFiller->fill = fraction;
        PlaceHead(fraction);
    });
    HeadLight->SetActive(true);
    PlayObjectAnimation(HeadLight, "juice_jindutiao");
    Delay(seconds, [this, finished = std::move(finished)] { ShowReached(finished); });
}

void JuiceStationProgressBar::ShowReached(const Action& finished) {
    bool hasReachedOne = false;
    for (auto& box : _boxes) hasReachedOne = box->TryOpenReward() || hasReachedOne;
    const auto items = VGameRuntime::GetLogic<VJuiceActiveLogic>()->TakeReachedRewards();
    if (!hasReachedOne || items.empty()) return finished();
    auto dialog = VChestRewardDialog::Push();
    dialog->Init(items, {.title = "TID_JUICE_REWARD", .isGranted = true});
    dialog->ClosedEvent += own([this, finished] {
        if (!gone()) finished();
    });
}

void JuiceStationProgressBar::OnClickRewardBox(const Ref<JuiceStationRewardBox>& box) {
    if (!box->IsCollected())
        RewardBubble->ShowChest(_boxes.IndexOf(box), box->reward.chestId, box->object->WorldPosition());
}
