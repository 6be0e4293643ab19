/*
 * Keeps the booster counts of a play as text in a table by source and booster, turns them into a
 * flat list, and copies the rule switches into the data of a play.
 */
#include "game/editor/VEditorPlaySettings.h"

#include "game/match3/model/VEraseDefine.h"

namespace VMatch3Editor {
namespace {
struct Source {
    const char* label;
    ReplaceBoosterGetType type;
};
constexpr Source sources[] = {{VEraseDefine::BOUGHT_BOOSTER, ReplaceBoosterGetType::Buy},
                              {VEraseDefine::FESTIVAL_BOOSTER, ReplaceBoosterGetType::FESTIVAL},
                              {VEraseDefine::RV_BOOSTER, ReplaceBoosterGetType::RV}};
// The label is the key in the table and the text in the menu; the name is what the game receives.
struct Booster {
    const char* label;
    const char* name;
};
constexpr Booster boosters[] = {{"同色消", VEraseDefine::BOOSTER_PRE_COLOR_ERASE},
                                {"横消", VEraseDefine::BOOSTER_PRE_HORIZONTAL_ERASE},
                                {"竖消", VEraseDefine::BOOSTER_PRE_VERTICAL_ERASE},
                                {"炸弹", VEraseDefine::BOOSTER_PRE_BOMB},
                                {"田字消", VEraseDefine::BOOSTER_RV_SQUARE_ERASE}};
}  // namespace

void VEditorPlaySettings::InitBooster() {
    // Every pair of source and booster gets an entry, which GetUsedItems relies on when it looks
    // them up with At.
    levelItemsMap = {};
    for (const Source& source : sources)
        for (const Booster& booster : boosters) levelItemsMap[source.label][booster.label] = "0";
}

List<ReplaceBooster> VEditorPlaySettings::GetUsedItems() const {
    List<ReplaceBooster> used;
    for (const Source& source : sources)
        for (const Booster& booster : boosters) {
            const int count = ParseInt(levelItemsMap.At(source.label).At(booster.label));
            // One entry for each piece: a count of 2 adds the same booster twice, 0 or less adds
            // nothing.
            for (int i = 0; i < count; ++i) used.push_back({source.type, booster.name});
        }
    return used;
}

void VEditorPlaySettings::ABTestLogic(VEraseMapExtraData& extraData) const {
    extraData.EnableSingleClickUseBooster = singleClick;
    extraData.EnableSlideDrop = slideDrop;
    extraData.EnableSmallRockerArea = rocketSmallerArea;
    extraData.shuffleWithOutColorErase = shuffleWithOutColorErase;
    extraData.isNewBomb = isNewBomb;
    // Takes a number, unlike the switches around it.
    extraData.isNewPlane = planeKind;
    extraData.StatueExchangeable = statueExchangeable;
    extraData.isNewShuffleBooster = isNewShuffleBooster;
}
}  // namespace VMatch3Editor
