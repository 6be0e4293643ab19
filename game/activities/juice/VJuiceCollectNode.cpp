#include "game/activities/juice/VJuiceCollectNode.h"

#include "game/activities/juice/VJuiceActiveHelper.h"

TYPE_NAME(VJuiceFruitItem, "VJuiceFruitItem");
TYPE_NAME(VJuiceCollectNode, "VJuiceCollectNode");

void VJuiceFruitItem::Init(VMatch3::VElementName fruit, const std::string& count) {
    icon->sprite = VJuiceActiveHelper::GetJuiceResourceIconPath(fruit);
    number->text = count;
}

void VJuiceCollectNode::Init(Ref<VGameDialogBase>, Shared<VMatch3::VEraseRuntimeData> runtime) {
    const auto& collected = runtime->EraseStatisticsData.juiceElements;
    for (auto& [fruit, count] : VJuiceActiveHelper::SortJuiceElements(collected))
        Clone(itemTemplate)->Init(fruit, std::to_string(count));
    itemTemplate->object->SetActive(false);
}
