#include "game/activities/bakecake/VMainBakeCakeDialog.h"

#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBakeCakeDialog, VMainBakeCakeDialog::TEMPLATE);

using Helper = VBakeCakeHelper;

std::string VMainBakeCakeDialog::ActivityTag() const { return Helper::ActivityTag; }

void VMainBakeCakeDialog::Start() {
    for (auto recipe : Helper::GetBakeCakeEntries()) {
        _items.push_back(Clone(ItemTemplate));
        _items.back()->Init(recipe, [this](auto tapped, auto chest) { OnTips(tapped, chest); });
    }
    ItemTemplate->object->SetActive(false);
    TxtTime->Init(&Helper::GetCountDown, {}, 1);
    TxtTime->object->SetActive(Helper::GetCountDown() > 0);
    UpdateChestCount();
    Mask->SetActive(true);
}

void VMainBakeCakeDialog::UpdateChestCount() {
    VLocalizeLabel::SetText(TxtRewardTakeCount, "TID_CODE_BAKE_CAKE_NUM", Helper::EventData()->ChestCount());
}

void VMainBakeCakeDialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    StartRoutine(PlayAnimations());
}

Routine VMainBakeCakeDialog::PlayAnimations() {
    Log::Info("[VMainBakeCakeDialog] PlayAnimations");
    float seconds = 0;
    for (auto& item : _items) seconds = std::max(seconds, item->PlayNewGetAnimation());
    Log::Info("[VMainBakeCakeDialog] PlayNewGetAnimation delay:{0}", seconds);
    co_await Seconds(seconds);
    Ref<SceneObject> chest;
    float untilCombined = 0;
    for (auto& item : _items)
        if (const float combines = item->PlayCombineAnimation(FlyTarget); combines > 0) {
            untilCombined = std::max(untilCombined, combines);
            chest = item->GetChestTransform();
        }
    Log::Info("[VMainBakeCakeDialog] PlayCombineAnimation delay:{0}", untilCombined);
    co_await Seconds(untilCombined);
    Send(BakeCakeEvents::TakeAllBakeCakeReward::Create(chest, own([this](const List<int>& chests) {
        if (!gone()) OnRewardTaken(!chests.empty());
    })));
    Log::Info("[VMainBakeCakeDialog] CheckNewCake");
    Helper::EventData()->CheckNewCake();
    UpdateChestCount();
    Mask->SetActive(false);
}

void VMainBakeCakeDialog::OnRewardTaken(bool hasChests) {
    Log::Info("[VMainBakeCakeDialog] reward dialog close!");
    _hasTakenChests = hasChests;
    for (auto& item : _items) item->RestChestAnimation();
}

void VMainBakeCakeDialog::OnTips(VBakeCakeItem::Recipe recipe, const Ref<SceneObject>& chest) {
    RewardBubble->ShowChest(recipe->Id, recipe->Chest, chest->WorldPosition());
}

void VMainBakeCakeDialog::OnHelp() { Helper::PushOnce("Main_Bake_Cake_Help_Dialog"); }

// ---- leaving ----

// Full groups become chests first: at the period's end all that is left turns into energy.
void VMainBakeCakeDialog::ShowNewPeriod() {
    TxtTime->object->SetActive(false);
    if (!Mask->Active()) VEventDialog::ShowNewPeriod();
}

void VMainBakeCakeDialog::OnBackKey() {
    if (!Mask->Active()) VGameDialogBase::OnBackKey();
}

void VMainBakeCakeDialog::OnPlay() {
    _goToMatch3 = true;
    ChestRewards::LandAtOnce(this);
    VGameStartButton::CloseAndPrepareNextLevel(this);
}

// The event's story may follow once the rewards have landed. Nothing else comes before it, but a level that he plays.
void VMainBakeCakeDialog::Removed() {
    if (!VUIManager::Instance() || _goToMatch3) return;
    auto tellClosed = [calm = ProtectScreen()] {
        calm.End();
        Send<BakeCakeEvents::CloseBakeCakeDialog>();
    };
    RoutineExtensions::DoDelay(loose(tellClosed), _hasTakenChests ? 2.5 : 0.8);
}
