/*
 * Works out what a level needs ahead of its start: names of view templates and effects to make,
 * and pictures to paint. The table is the same for all levels, while the map data adds the effects
 * and pictures of its own elements. Callers get plain lists of names and do the making themselves.
 */
#include "game/board/VErasePreloadConfig.h"

#include "engine/data/Codec.h"
#include "engine/view/Pictures.h"
#include "game/board/VElementConfig.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/match3/model/VEraseMapData.h"
#include "game/tables/defs/VTableM3Element.h"

namespace VMatch3 {
const VErasePreloadConfig& VEraseConfig::preloadConfig() {
    // Read at the first call and kept from then on, so later changes of the text are not seen.
    static const VErasePreloadConfig config = [] {
        VErasePreloadConfig read;
        read.FromJsonString(Resources::Text("Match3/PreloadConfig").value_or(""));
        return read;
    }();
    return config;
}

VErasePreloadConfig::VErasePreloadConfig() = default;

static List<std::string> CopiesOf(const List<VErasePreloadItem>& items) {
    List<std::string> names;
    // A preloadNum of 3 adds the name three times, 0 leaves it out.
    for (auto& item : items) names.insert(names.end(), item.preloadNum, item.resName);
    return names;
}

List<std::string> VErasePreloadConfig::GetPreloadElements() const { return CopiesOf(elementConfigs); }

List<std::string> VErasePreloadConfig::GetPreloadLists(const VEraseMapData& mapData) const {
    constexpr size_t burstsAtOnce = 3;
    List<std::string> names = CopiesOf(fxConfigs);
    for (VElementName element : mapData.SampleElements()) {
        // Copies add up: two sampled elements with the same effect ask for six, on top of those
        // from the table.
        const std::string& fx = VEraseConfig::elementConfig().GetConfig(element).erase_fx;
        if (!fx.empty()) names.insert(names.end(), burstsAtOnce, fx);
    }
    return names;
}

// For elements any size will do: a picture is stretched until the right one is there.
void VErasePreloadConfig::PaintAhead(const VEraseMapData& mapData) {
    List<VElementName> names = mapData.SampleElements();
    // Normal and special elements are added even if the sample lacks them.
    for (VElementName name : AllOf<VElementName>())
        if (VEraseDefine::IsNormalElement(name) || VEraseDefine::IsSpecialElement(name)) names.push_back(name);
    for (VElementName name : names)
        if (auto row = VTableManager::GetM3ElementByID(name); row && !row->Resource.empty())
            Pictures::PaintAhead(row->Resource, {CELL_SIZE, CELL_SIZE});
    for (auto& picture : VEraseConfig::preloadConfig().pictures) Pictures::PaintAhead(picture.name, picture.size);
}
}  // namespace VMatch3
