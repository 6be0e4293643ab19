// The circumstances of one play that are not in the level file. A mode fills it before the level starts.
#pragma once
#include "game/match3/model/VEraseMapData.h"

namespace VMatch3 {
// NOT THERE YET: the fields of timed events, the play count and the level insurance; the board and the rules read
// these.
class VEraseMapExtraData {
public:
    Shared<VEraseMapData::ExtraConfig> difficultyCfg;               // the variant chosen for the play count
    Dict<VElementName, float> defaultDropWeightModify;              // weights in place of the file's, for all creators
    Dict<int, Dict<VElementName, float>> defaultDropWeightModify2;  // by creator; only without the first
    Shared<VEraseMapData> firstShuffleMap;                          // what the first shuffle booster lays out
    int currencyId = 0, currencyPercent = 0;
    bool isBakeCakeOpen = false;
    int BakeCakeId = 0;
    bool shuffleWithOutColorErase = false;
    bool isNewShuffleBooster = false;
    bool isNewBomb = false;
    int isNewPlane = 0;  // the generation of rocket targeting: 0 the first, 1 the second, others the third
    bool isEnergyPlaneCarpet = false;
    bool EnableSlideDrop = false;
    bool EnableSmallRockerArea = false;
    bool StatueExchangeable = false;
    bool EnableMultiEraseCD = false;  // a chain of one origin hits an element once in a while only
};
}  // namespace VMatch3
