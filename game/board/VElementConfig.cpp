#include "game/board/VElementConfig.h"

#include "engine/data/Codec.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/model/BoardEnums.h"

namespace VMatch3 {
const VElementConfig& VEraseConfig::elementConfig() {
    static const VElementConfig config = [] {
        VElementConfig read;
        read.FromJsonString(Resources::Text("Match3/ElementConfig").value_or(""));
        read.Sync();
        return read;
    }();
    return config;
}

VElementConfig::VElementConfig() = default;

// Of an element's entries the first counts. A second one is logged as if its element had been removed.
void VElementConfig::Sync() {
    _mapCfg.Clear();
    for (size_t i = 0; i < elementConfigs.size(); ++i) {
        const std::optional<VElementName> name = ParseEnum<VElementName>(elementConfigs[i].eleName);
        if (name && !_mapCfg.Has(*name))
            _mapCfg[*name] = i;
        else
            Log::Error("元素已废弃，但仍存在于elementConfigs中:" + elementConfigs[i].eleName);
    }
}

const VElementCfgItem& VElementConfig::GetConfig(VElementName name) const {
    auto index = _mapCfg.Find(name);
    return index ? elementConfigs[*index] : _empty;
}
}  // namespace VMatch3
