// What the event shows, as the look of its run's type has it.
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelDialog.h"
#include "game/activities/beatlevel/VBeatLevelFlowerNode.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/beatlevel/VGameBeatLevelFlowerRewardDialog.h"
#include "game/activities/beatlevel/VGameBeatLevelRewardDialog.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/ui/VUIManager.h"

using Helper = VBeatLevelHelper;

namespace {
std::string bundleOf(const BeatLevelLook& look) { return look.isOfBundle ? Helper::FlowerReskinBundleName() : ""; }

Ref<SceneObject> placed(const std::string& path, const Ref<SceneObject>& root) {
    if (!HasTemplate(path)) return nullptr;
    Ref<SceneObject> node = Instantiate(path, root);
    node->position = {};
    node->scale = {1, 1, 1};
    return node;
}

std::string templateOf(const BeatLevelLook& look, const std::string& name) {
    return look.isOfBundle ? Helper::FlowerReskinBundlePath() + "/Templates/" + name : "BeatLevel/" + name;
}

Ref<VGameDialogBase> explain(const std::string& type, Callback<> closed, bool needPlayLevel) {
    auto look = BeatLevelLook::Of(type);
    if (!look || !VUIManager::HasDialog(look->dialog, bundleOf(*look))) {  // its bundle may still be on its way
        closed();
        return nullptr;
    }
    auto dialog = VUIManager::PushDialog<VBeatLevelDialog>(look->dialog, {.bundleName = bundleOf(*look)});
    dialog->Init(needPlayLevel, std::move(closed));
    return dialog;
}

std::string typeOfRow(int beatLevelId) {
    auto row = VTableManager::GetBeatLevelByID(beatLevelId);
    return row ? row->Type : "";
}
}  // namespace

Ref<VBeatLevelChestNode> Helper::ShowBeatLevelNode(const Ref<SceneObject>& root, bool canClick) {
    auto look = Look();
    Ref<SceneObject> object = look ? placed(templateOf(*look, look->node), root) : nullptr;
    if (!object) return nullptr;
    auto node = object->Get<VBeatLevelChestNode>();
    node->Init(canClick);
    return node;
}

Ref<SceneObject> Helper::ShowBeatLevelTipNode(const Ref<SceneObject>& root) {
    return IsOnetimeIce() ? placed(templateOf(*Look(), "Onetime_Ice_Level_Tip"), root) : nullptr;
}

Ref<VGameDialogBase> Helper::ShowBeatLevelOpenDialog(int beatLevelId, Callback<> closed, bool needOpenGameStart) {
    return explain(typeOfRow(beatLevelId), std::move(closed), needOpenGameStart);
}

// Whatever state the event is in: the road of a new player's first days asks for it. The other looks never stand there.
Ref<VGameDialogBase> Helper::ForceShowBeatLevelOpenDialog(int beatLevelId) {
    const std::string type = typeOfRow(beatLevelId);
    auto look = BeatLevelLook::Of(type);
    if (!look || look->isOfBundle || type == BEATLEVEL_FLOWER_FIVE) return nullptr;
    const bool leadsIntoLevel = look->isFlower;
    return explain(type, {}, leadsIntoLevel);
}

Ref<VGameDialogBase> Helper::ShowFlowerHelpDialog() {
    auto look = Look();
    return look ? VUIManager::PushDialog<VGameDialogBase>(look->help, {.bundleName = bundleOf(*look)}) : nullptr;
}

void Helper::ShowBeatLevelReward(const Ref<VBeatLevelChestNode>& node, const Callback<>& next) {
    auto look = Look();
    if (!look) return next();
    node->HideStuff();
    const VBeatLevelData::Win& win = BeatLevelData().LastWin();
    if (!look->reward) {
        auto dialog = VChestRewardDialog::Push();
        dialog->Init(win.items, {.chestPosition = node->object->WorldPosition(), .isGranted = true});
        dialog->ClosedEvent += next;
        return;
    }
    const DialogOptions options{.bundleName = bundleOf(*look)};
    if (look->isFlower)
        VUIManager::PushDialog<VGameBeatLevelFlowerRewardDialog>(look->reward, options)->Init(win, next);
    else
        VUIManager::PushDialog<VGameBeatLevelRewardDialog>(look->reward, options)->Init(win.items, next);
}
