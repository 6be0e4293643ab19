#include "game/shell/popup/VMainGiftDialog.h"

#include "game/playerdata/VUserDataUtils.h"

TYPE_NAME(VMainGiftDialog, "Main_Gift_Dialog");

static bool isCurrency(Row<VTableItem::Entry> item) {
    using enum VItemType;
    const VItemType type = VUserDataUtils::GetSubType(item);
    return type == COIN || type == GEM || type == TICKET || type == FESTIVAL_CURRENCY;
}

void VMainGiftDialog::Init(List<VRewardData> rewards) {
    _rewardDatas = std::move(rewards);
    std::ranges::stable_sort(_rewardDatas, {},
                             [](const VRewardData& line) { return std::pair(!isCurrency(line.Item), line.Item->Id); });
    for (auto& line : _rewardDatas)
        VSimpleRewardItemExtension::Create(itemTempObj, itemTempObj->object->Parent())->Init(line.Item->Id, line.Count);
    itemTempObj->object->SetActive(false);
    btnObj->interactable = false;
    Listen(AppearEvent, [this] { btnObj->interactable = true; });
}
