#include "game/match3/game/VEraseMapExtraData.h"

#include "game/match3/model/BoardEnums.h"
#include "game/tables/defs/VTableFeature.h"

namespace VMatch3 {

VEraseMapExtraData::VEraseMapExtraData(Shared<VEraseMapData> page) : mapData(std::move(page)) {
    auto feature = VTableManager::GetFeatureByID(1);
    EnableMultiEraseCD = feature && feature->M3EliminateNoRepeat == 1;
}

void VEraseMapExtraData::SetPlayCount(int count) {
    playCount = count;
    difficultyCfg = nullptr;
    auto& variants = mapData->difficultyConfig;  // the first one is the level as written
    for (size_t i = 1; i < variants.size(); ++i)
        if (count >= variants[i].playCount && (i + 1 == variants.size() || count < variants[i + 1].playCount))
            difficultyCfg = Shared<VEraseMapData::ExtraConfig>::Make(variants[i]);
}

int VEraseMapExtraData::GetElementOrder(VElementName color) {
    constexpr std::array order{VElementName::NORMAL_F, VElementName::NORMAL_C, VElementName::NORMAL_B,
                               VElementName::NORMAL_A, VElementName::NORMAL_D, VElementName::NORMAL_E};
    auto i = std::ranges::find(order, color);
    return i == order.end() ? 1000 : static_cast<int>(i - order.begin()) + 1;
}
}  // namespace VMatch3
