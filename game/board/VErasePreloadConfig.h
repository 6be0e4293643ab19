// What is made before a level starts: content/Match3/PreloadConfig.json, through VEraseConfig::preloadConfig.
#pragma once
#include "engine/data/Record.h"

namespace VMatch3 {
struct VEraseMapData;

struct VErasePreloadItem : PlainRecord<VErasePreloadItem> {
    SAVED(std::string, desc);  // for readers
    SAVED(std::string, resName);
    SAVED(uint32_t, preloadNum) = 0;
};

struct VErasePreloadConfig : PlainRecord<VErasePreloadConfig> {
    struct Picture : PlainRecord<Picture> {
        SAVED(std::string, name);
        SAVED(Vector2, size);
    };
    VErasePreloadConfig();
    SAVED(List<Picture>, pictures);
    SAVED(List<VErasePreloadItem>, fxConfigs);
    SAVED(List<VErasePreloadItem>, elementConfigs);

    // A list has a name once for each copy that shall be made.
    List<std::string> GetPreloadElements() const;                           // templates of views
    List<std::string> GetPreloadLists(const VEraseMapData& mapData) const;  // effects

    static void PaintAhead(const VEraseMapData& mapData);  // the pictures that the first frames show
};
}  // namespace VMatch3
