// A reward as players see it: its picture and how many. "Widgets/Reward_Item" is a template for it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VExSimpleRewardItem;

class VSimpleRewardItem : public VComponentBase {
public:
    using Item = Row<VTableItem::Entry>;

    // For what lasts a time, itemNum is its seconds.
    virtual void Init(int itemId, int itemNum, bool showPlus = false, bool showX = true, bool setNative = false);
    virtual void Init(const std::string& boosterId, int itemNum, bool showPlus = false, bool showX = true,
                      bool setNative = false);
    virtual void SetText(bool showX);
    virtual void SetIcon(bool setNative);
    virtual void SetPlus(bool showPlus);
    virtual void SetExUi();

    static std::string GetIconPath(Item item) { return item->Icon; }
    static std::string GetIconSpecialPath(Item item);  // as packages show it
    Function<std::string(Item)> onIconPath = &GetIconPath;

    int ItemId = 0, ItemNum = 0;
    Item ItemEntry;
    NODE(Text, TextNumber);
    NODE(Image, ImageIcon);
    NODE(SceneObject, UnlimitedMark, PlusMark);
    Ref<VExSimpleRewardItem> ItemReward;
};

namespace VSimpleRewardItemExtension {
// A shown copy of a cell, at the parent's origin and in its scale.
template <class T> Ref<T> Create(const Ref<T>& template_, const Ref<SceneObject>& parent) {
    Ref<T> cell = Clone(template_, parent);
    cell->object->position = {};
    cell->object->scale = {1, 1, 1};
    cell->object->SetActive(true);
    return cell;
}
}  // namespace VSimpleRewardItemExtension
