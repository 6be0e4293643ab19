#include "game/level/hud/M3Target.h"

#include "game/level/VEraseManager.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/tables/defs/VTableM3Goal.h"

namespace VMatch3 {
M3Target::M3Target(const Ref<SceneObject>& root)
    : root(root),
      iconTemplateRoot(root->Find("content/TemplateIcon")),
      reach(root->Find("content/duigou")),
      icon(root->Find("content/icon")->Get<Image>()),
      num(root->Find("content/Text")->Get<Text>()) {}

void M3Target::ShowIcon(VLvTarget target, const List<VLvTarget>& specialPair) {
    root->SetActive(true);
    GameUtils::RemoveAllChildren(iconTemplateRoot);
    baseScale = 1;
    if (target == VLvTarget::SPECIAL_SWAP) {
        icon->object->SetActive(false);
        return VEraseManager::SetTargetResource(specialPair, iconTemplateRoot);
    }
    auto row = VTableManager::GetM3GoalByID(target);
    if (!row || row->Resource.empty()) return;
    baseScale = row->Scale;
    icon->object->SetActive(true);
    icon->sprite = VEraseManager::GetTargetResource(target);
    icon->object->scale = {baseScale, baseScale, baseScale};
    icon->object->rotation = {0, 0, row->Rotate};
}

void M3Target::ShowMissing(int count) {
    displayNum = count;
    num->text = count > 0 ? std::to_string(count) : "";
    reach->SetActive(false);
}

void M3Target::ShowReached() {
    ShowMissing(0);
    reach->SetActive(true);
}
}  // namespace VMatch3
