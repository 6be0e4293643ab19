#include "game/activities/juice/VJuiceCollectNode.h"

#include "game/activities/juice/VJuiceActiveHelper.h"

TYPE_NAME(VJuiceFruitItem, "VJuiceFruitItem");
TYPE_NAME(VJuiceCollectNode, "VJuiceCollectNode");

void VJuiceFruitItem::Init(VMatch3::VElementName fruit, const std::string& count) {
    icon->sprite = VJuiceActiveHelper::GetJuiceResourceIconPath(fruit);
    number->text = count;
}

void VJuiceCollectNode::Init(const Dict<VMatch3::VElementName, int>& counts) {
    for (auto& [fruit, count] : VJuiceActiveHelper::SortJuiceElements(counts))
        Clone(itemTemplate)->Init(fruit, std::to_string(count));
    itemTemplate->object->SetActive(false);
}
