#include "game/activities/chests/VChestRewardDialog.h"

#include "game/activities/chests/VChestUtils.h"
#include "game/board/VEraseTweenExtension.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VChestRewardDialog, "Main_Chest_Reward_Dialog");

namespace {
constexpr double SHOWN_AT_LEAST = 1;
}  // namespace

Ref<VChestRewardDialog> VChestRewardDialog::Push() {
    return VUIManager::PushDialog<VChestRewardDialog>("Main_Chest_Reward_Dialog");
}

Ref<VChestRewardDialog> VChestRewardDialog::PushOver(const Ref<VGameDialogBase>& below,
                                                     const ChestRewards::Items& items, ChestRewardOptions options) {
    if (below) {
        ChestRewards::FlyAfter(below, ChestRewards::Grant(items, options.slot));
        options.isGranted = true;
    }
    Ref<VChestRewardDialog> dialog = Push();
    dialog->Init(items, options);
    return dialog;
}

float VChestRewardDialog::OnPush(Callback<> callback) {
    PushDelayTime = 0;
    return VGameDialogBase::OnPush(std::move(callback));
}

void VChestRewardDialog::Start() {
    Listen(DisappearEvent, [this] {
        if (_options.slot == "battle_pass") Send<GameEvents::BattlePassRewardAnimPlayed>();
    });
}

void VChestRewardDialog::Init(int chestId, const std::string& slot) {
    auto chest = VTableManager::GetChestByID(chestId);
    Init(List<int>{chestId}, {.chestIcon = chest->Animation, .slot = slot, .title = chest->Title, .desc = chest->Desc});
}

void VChestRewardDialog::Init(const List<int>& chestIDList, const ChestRewardOptions& options) {
    Init(ChestRewards::Draw(chestIDList), options);
}

void VChestRewardDialog::Init(const ChestRewards::Items& chestItems, const ChestRewardOptions& options) {
    _options = options;
    if (!options.isGranted) _granted = ChestRewards::Grant(chestItems, options.slot);
    _rewardDic = VChestUtils::CountsOf(chestItems);
    ShowRewards();
    ShowChest();
    if (!options.title.empty()) ShowText(titleTxt, options.title);
    descTxt->object->SetActive(!options.desc.empty());
    if (!options.desc.empty()) ShowText(descTxt, options.desc);
    PlaySound(options.sound);
}

void VChestRewardDialog::ShowRewards() {
    for (auto& [itemId, count] : _rewardDic) itemsObjs[itemId] = ShowReward(itemId, count);
}
Ref<SceneObject> VChestRewardDialog::ShowReward(int itemId, int count) {
    const float scale = _rewardDic.Count() > GRID_COUNT ? 0.85f : 1;
    auto cell = VSimpleRewardItemExtension::Create(elementObj, parentTrans);
    cell->object->scale = {scale, scale, scale};
    cell->Init(itemId, count);
    return cell->object;
}

void VChestRewardDialog::ShowChest() {
    const bool namesOne = !GameUtils::IsConfigStringNull(_options.chestIcon);
    if (!namesOne || !VResourceManager::CreateSync<SceneObject>("Dialogs/chest/" + _options.chestIcon, chestRoot)) {
        chestRoot->SetActive(false);
        PlayAnimation(_options.noDelayAnimation ? "Main_Reward_Dialog_appear_no_chest_nodelay"
                                                : "Main_Reward_Dialog_appear_no_chest",
                      [this] { OnAppearFinished(); });
        return;
    }
    const Vector3 end = chestRoot->position;
    chestRoot->SetWorldPosition(_options.chestPosition);
    const Vector3 start = chestRoot->position;
    const Vector3 control{(start.x + end.x) / 2, std::max(start.y, end.y) + 50, end.z};
    VMatch3::VEraseTweenExtension::DoBezier(chestRoot, control, end, 0.5f, VMatch3::Space::Self).Ease(Ease::InOutSine);
    PlaySound("ui_chest_claim");
}

void VChestRewardDialog::ShowText(const Ref<Text>& label, const std::string& text) const {
    if (_options.rawTxt)
        VLocalizeLabel::SetPlainText(label, text);
    else
        VLocalizeLabel::SetText(label, text);
}

void VChestRewardDialog::SetTitle(const std::string& textId) { VLocalizeLabel::SetText(titleTxt, textId); }

void VChestRewardDialog::SetDesc(const std::string& textId) {
    VLocalizeLabel::SetText(descTxt, textId);
    descTxt->object->SetActive(true);
}

void VChestRewardDialog::OnClose() {
    if (isClosing || Clock::time - _openTimeStamp < SHOWN_AT_LEAST) return;
    if (!_options.isGranted) FlyRewards();
    VGameDialogBase::OnClose();
}

void VChestRewardDialog::FlyRewards() {
    for (const FlyingReward& reward : std::exchange(_granted, {}))
        if (auto shown = itemsObjs.Get(reward.itemId)) reward.Fly(shown->WorldPosition());
}
