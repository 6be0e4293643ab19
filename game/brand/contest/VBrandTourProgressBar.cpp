#include "game/brand/contest/VBrandTourProgressBar.h"

#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VBrandTourChest, "VBrandTourChest");
TYPE_NAME(VBrandTourProgressBar, "VBrandTourProgressBar");

using Helper = VBrandTourHelper;

// ---- a chest ----

void VBrandTourChest::Init(const Ref<VBrandTourProgressBar>& bar, const Row<VTableCumulativeReward::Entry>& row) {
    _bar = bar;
    _entry = row;
    Score->text = std::to_string(row->ActivityNum);
    Refresh();
}

void VBrandTourChest::Refresh() {
    const bool isOpen = Helper::EventData()->IsProcRewardClaimed(_entry->ChestId);
    object->Get<Button>()->interactable = !isOpen;
    OpenIcon->SetActive(isOpen);
    CloseIcon->SetActive(!isOpen);
    const bool isReady =
        !isOpen && _entry->ChestId >= 1 && _entry->ActivityNum <= Helper::EventData()->LastCheckedScore();
    FxFull->SetActive(isReady);
    if (isReady) PlayObjectAnimation(CloseIcon, "chest_full");
}

void VBrandTourChest::OnClick() {
    if (!_bar->ClickInteractive) return;
    if (!Helper::IsChestClaimable(_entry)) return _bar->ShowBubble(Ref(this), _entry->ChestId);
    Send(VBrandTourEvent::ClaimPkReward::Create(_entry->ChestId, Helper::EventData()->RankSubId(), true));
    Refresh();
    PlayAnimation("UI_Daily_quest_chest_click");
}

// ---- the bar ----

void VBrandTourProgressBar::Init() {
    const auto rows = Helper::GetProcRewardList();
    const bool fits = !rows.empty() && rows.Count() == ChestList.Count();
    for (auto& chest : ChestList) chest->object->SetActive(fits);
    if (!fits) return;
    const auto most = static_cast<float>(rows.back()->ActivityNum);
    const float length = ProgressFiller->object->Get<Rect>()->Size().x;
    for (int i = 0; i < rows.Count(); ++i) {
        ChestList[i]->Init(Ref(this), rows[i]);
        ChestList[i]->object->SetActive(rows[i]->ChestId >= 1);
        ChestList[i]->object->position.x = length * (static_cast<float>(rows[i]->ActivityNum) / most - 0.5f);
    }
    ProgressFiller->fill = static_cast<float>(Helper::EventData()->LastCheckedScore()) / most;
    ClickInteractive = true;
    if (Helper::EventData()->LastCheckedScore() != Helper::EventData()->TotalScore())
        PlayAddScoreAnimation(static_cast<float>(Helper::EventData()->TotalScore()) / most);
}

void VBrandTourProgressBar::PlayAddScoreAnimation(float to) {
    ClickInteractive = false;
    Helper::EventData()->CheckScore();
    Tween::Value(this, ProgressFiller->fill, std::min(1.f, to), 1, [this](float fill) { ProgressFiller->fill = fill; });
    Delay(1, [this] { Refresh(); });
}

void VBrandTourProgressBar::Refresh() {
    ClickInteractive = true;
    for (auto& chest : ChestList) chest->Refresh();
}

void VBrandTourProgressBar::ShowBubble(const Ref<VBrandTourChest>& chest, int chestId) {
    RewardBubble->ShowChest(chestId, chestId, chest->object->WorldPosition());
}
