// The home screen's button of the juice station. After a level it shows the fruits that came.
#include "game/activities/VActivityHelper.h"
#include "game/activities/buttons/VEventButton.h"
#include "game/activities/juice/VJuiceActiveDialogHelper.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/activities/juice/VJuiceCollectNode.h"
#include "game/resources/VResourceManager.h"
#include "game/shell/maindialog/HomeButton.h"

using Helper = VJuiceActiveHelper;

class VJuiceStationIcon : public VEventButton {
public:
    CLICK(OnButton);

private:
    std::string ActivityTag() const override { return Helper::ActivityTag; }
    bool ShouldShowButton() const override { return Helper::IsJuiceOpen() && !Helper::IsJuiceActivityFinished(); }
    void Start() override;
    void UpdateOtherUI() override;
    void CheckOrders();

    // ---- what the last level has brought ----
    bool ShouldAddScore() const override { return Helper::IsJuiceOpen() && Helper::HasLastCollectElements(); }
    float OnPlayAnimation() override;
    void OnAnimationFinished() override;

    NODE(Image, icon);
    NODE(SceneObject, CanCollectToken);
    NODES(VJuiceFruitItem, rewards);
};

TYPE_NAME(VJuiceStationIcon, "VJuiceStationIcon");
static const HomeButton juiceStationIcon("Button-juice", HomeColumn::Right, 130, "collection_cooking");

void VJuiceStationIcon::Start() {
    VEventButton::Start();
    Listen<JuiceProp::State>([this](auto&) { UpdateUI(); });
    Listen<GameEvents::CloseJuiceStationDialog>([this](auto&) { UpdateUI(); });  // it goes with the last order
}

void VJuiceStationIcon::UpdateOtherUI() {
    const int id = Helper::JuiceActiveData().juiceEntryId();
    const std::string path = VActivityHelper::GetActivityIcon(ActivityTag(), std::to_string(id));
    if (const std::string sprite = VResourceManager::CreateSync<Sprite>(path); !sprite.empty())
        icon->sprite = sprite;
    else
        Log::Error("<JuiceActivity> Cannot find icon for event: {0}, path: {1}", id, path);
    CheckOrders();
}

void VJuiceStationIcon::CheckOrders() {
    CanCollectToken->SetActive(std::ranges::any_of(Helper::NextOrders(), &Helper::CheckCanCollect));
}

void VJuiceStationIcon::OnButton() {
    Send<GameEvents::CheckMainDialogMenu>();
    if (Helper::IsJuiceOpen()) VJuiceActiveDialogHelper::OpenMainDialog();
}

float VJuiceStationIcon::OnPlayAnimation() {
    constexpr float between = 0.75f, ofTheLast = 1.25f;
    const auto counts = Helper::CopyLastCollectedElementCount();
    int shown = 0;
    for (auto& slot : rewards) slot->object->SetActive(false);
    AfterLevelAnimationObject->SetActive(true);
    for (auto& [fruit, count] : counts) {
        if (shown == rewards.Count()) {
            Log::Error("AddScoreAnim elements Count large award Length");
            break;
        }
        rewards[shown]->object->SetActive(true);
        rewards[shown]->Init(fruit, "+" + std::to_string(count));
        Delay(between * static_cast<float>(shown++),
              [] { Send(GameEvents::PlaySound::Create("juice_station_collect")); });
    }
    const float seconds = between * static_cast<float>(std::max(shown - 1, 0)) + ofTheLast;
    PlayObjectAnimation(AfterLevelAnimationObject, "main_dialog_activity_tournament_juice");
    return seconds;
}

void VJuiceStationIcon::OnAnimationFinished() {
    AfterLevelAnimationObject->SetActive(false);
    VEventButton::OnAnimationFinished();
    CheckOrders();
}
