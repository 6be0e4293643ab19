// A group of cakes, and the chest that one of each is worth.
#pragma once
#include "game/activities/bakecake/VCakeItem.h"

class VBakeCakeItem : public VComponentBase {
public:
    using Recipe = VBakeCakeEventData::Recipe;
    void Init(Recipe recipe, Function<void(Recipe, Ref<SceneObject>)> tip);
    int CanCombineChest() const;  // how many chests he could make now

    // ---- animations, which answer how many seconds they take ----
    float PlayNewGetAnimation();
    float PlayCombineAnimation(const Ref<SceneObject>& flyTarget);  // 0 when the group is not complete

    void RestChestAnimation();  // a chest that has flown away stands here again
    Ref<SceneObject> GetChestTransform() const { return ChestGo; }
    CLICK(OnTip) { _tip(_recipe, ChestGo); }

private:
    void FlyChest(const Ref<SceneObject>& flyTarget);

    NODE(VCakeItem, CakeGo);
    NODE(SceneObject, ChestGo, AddGo);
    NODE(Image, chestIcon);

    Recipe _recipe;
    Function<void(Recipe, Ref<SceneObject>)> _tip;
    List<Ref<VCakeItem>> _cakes;
};
