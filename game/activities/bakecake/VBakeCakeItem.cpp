#include "game/activities/bakecake/VBakeCakeItem.h"

#include "engine/motion/Tween.h"
#include "game/activities/bakecake/VBakeCakeHelper.h"

TYPE_NAME(VBakeCakeItem, "VBakeCakeItem");

void VBakeCakeItem::Init(Recipe recipe, Function<void(Recipe, Ref<SceneObject>)> tip) {
    _recipe = recipe;
    _tip = std::move(tip);
    for (int cakeId : VBakeCakeEventData::GroupOf(recipe)) {
        if (!_cakes.empty()) Clone(AddGo)->SetSiblingIndex(-1);
        _cakes.push_back(Clone(CakeGo));
        _cakes.back()->object->SetSiblingIndex(-1);
        _cakes.back()->Init(VTableManager::GetBakeCakeWeightByID(cakeId));
    }
    CakeGo->object->SetActive(false);
    AddGo->SetActive(false);
    chestIcon->sprite = VTableManager::GetChestByID(recipe->Chest)->Icon;
}

int VBakeCakeItem::CanCombineChest() const { return VBakeCakeHelper::EventData()->GetExchangeCount(_recipe); }

float VBakeCakeItem::PlayNewGetAnimation() {
    float longest = 0;
    for (auto& cake : _cakes) longest = std::max(longest, cake->PlayNewGetAnimation());
    return longest;
}

float VBakeCakeItem::PlayCombineAnimation(const Ref<SceneObject>& flyTarget) {
    constexpr float chestFlies = 1;
    const int times = CanCombineChest();
    if (times < 1) return 0;
    Send(GameEvents::PlaySound::Create("juice_station_make_juice_3"));
    float longest = 0;
    for (auto& cake : _cakes) longest = std::max(longest, cake->PlayCombineAnimation(times));
    Delay(longest, [this, flyTarget] {
        PlayObjectAnimation(ChestGo, "result_ready", [this, flyTarget] { FlyChest(flyTarget); });
    });
    return longest + chestFlies;
}

void VBakeCakeItem::FlyChest(const Ref<SceneObject>& flyTarget) {
    auto chest = Clone(ChestGo);
    chest->MoveBelow(flyTarget);
    ChestGo->SetActive(false);
    Tween::Move(chest, {}, 0.5f);
    PlayObjectAnimation(chest, "result_fly", [chest] { Destroy(chest); });
}

void VBakeCakeItem::RestChestAnimation() {
    if (ChestGo->ActiveItself()) return;
    ChestGo->SetActive(true);
    PlayObjectAnimation(ChestGo, "result_ready");
}
