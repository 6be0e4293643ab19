#include "game/ui/rewards/VSimpleRewardBubble.h"

#include "engine/ui/Rect.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/touch/TouchedElsewhere.h"

TYPE_NAME(VSimpleRewardBubble, "VSimpleRewardBubble");

void VSimpleRewardBubble::Start() {
    Listen<GameEvents::ChangeManageTab>([this](auto&) { Vanish(); });
    Listen<GameEvents::NotifyClearRewardBubble>([this](auto&) { Vanish(); });
    _originalLocalPos = engine::anchor(*object) + object->position;
    _originalWorldPos = object->WorldPosition();
    checked(ShowAnimationName);
    checked(HideAnimationName);
    BubbleIndex = -1;  // also when it is shown already: the next tap on that chest shows it anew
    if (_phase != Phase::Shown) Vanish();
}

const std::string& VSimpleRewardBubble::checked(const std::string& clip) {
    if (clip.empty()) Log::Error("<RewardBubble> Cannot Init with Empty Clip!");
    return clip;
}

void VSimpleRewardBubble::SetLocalPos(Vector3 pos) { object->position = pos - engine::anchor(*object); }

// ---- what it says ----
void VSimpleRewardBubble::InitReward(int chestId) {
    auto chest = VTableManager::GetChestByID(chestId);
    InitReward(VChestUtils::AllThatMayCome(chest));
    using Random = VChestUtils::RandomType;
    const auto kind = chest ? static_cast<Random>(chest->RandomType) : Random::None;
    if (kind != Random::None)
        SetDescription(kind == Random::Total ? "TID_CODE_CHEST_ONE_OF_THESE" : "TID_CODE_CHEST_SOME_OF_THESE");
    else if (Description)
        VLocalizeLabel::SetPlainText(Description, "");
}

void VSimpleRewardBubble::InitReward(const List<VChestRewardItem>& rewards) {
    RewardItemList.clear();
    GameUtils::RemoveAllChildren(RewardItemRoot);
    for (const VChestRewardItem& reward : rewards) {
        RewardItemList.push_back(VSimpleRewardItemExtension::Create(RewardItemTemplate, RewardItemRoot));
        RewardItemList.back()->Init(reward.ItemEntry->Id, reward.Count);
    }
    RewardItemTemplate->object->SetActive(false);
}

void VSimpleRewardBubble::SetDescription(const std::string& textId) {
    if (Description) VLocalizeLabel::SetText(Description, textId);
}

// ---- coming and going ----
void VSimpleRewardBubble::Show(Callback<> showCallback, Callback<> hideCallback) {
    _phase = Phase::Shown;
    _hideCallback = std::move(hideCallback);
    stop();
    object->SetActive(true);
    Delay(ShowDuration, [this] { Hide(); });
    PlayAnimation(ShowAnimationName, std::move(showCallback));
    Send(GameEvents::PlaySound::Create("ui_bubble_open"));
}

void VSimpleRewardBubble::ShowChest(int index, int chestId, Vector3 worldPosition) {
    if (IsShownFor(index)) return;
    InitReward(chestId);
    AssignIndex(index);
    SetWorldPos(worldPosition);
    Show();
}

void VSimpleRewardBubble::Hide(Callback<> hideCallback) {
    _phase = Phase::Going;
    if (hideCallback) _hideCallback = std::move(hideCallback);
    stop();
    PlayAnimation(HideAnimationName, [this] { EndHiding(); });
    Send(GameEvents::PlaySound::Create("ui_bubble_close"));
}

void VSimpleRewardBubble::EndHiding() {
    _phase = Phase::Hidden;
    BubbleIndex = -1;
    _hideCallback();
    if (!gone() && _phase == Phase::Hidden) object->SetActive(false);
}

// The tap that closed it may have opened a screen over its dialog, which cut the clip short.
void VSimpleRewardBubble::Enabled() {
    if (_phase == Phase::Going) EndHiding();
}

void VSimpleRewardBubble::stop() {
    StopAllAnimation();
    StopRoutines();
}

void VSimpleRewardBubble::Clear() {
    BubbleIndex = -1;
    ResetPos();
    RewardItemList.clear();
    GameUtils::RemoveAllChildren(RewardItemRoot);
    Vanish();
}

void VSimpleRewardBubble::Vanish() {
    _phase = Phase::Hidden;
    object->SetActive(false);
}

void VSimpleRewardBubble::Frame() {
    if (_phase == Phase::Shown && TouchedElsewhere(object)) Hide();
}
