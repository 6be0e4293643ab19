#include "game/match3/game/PlayTypes.h"

#include "game/match3/model/VEraseDefine.h"

namespace VMatch3 {
int ReplaceBooster::ReplaceBoosterSortOrder() const {
    static const Dict<VElementName, int> BoosterSortDic{{VElementName::COLOR_ERASE, 5},
                                                        {VElementName::BOMB, 4},
                                                        {VElementName::LINE_H, 3},
                                                        {VElementName::LINE_V, 3},
                                                        {VElementName::SQUARE_ERASE, 1}};
    auto made = VEraseDefine::BoosterToElements(boosterName);
    return static_cast<int>(GetType) + (made.empty() ? 0 : BoosterSortDic.Get(made[0]));
}
}  // namespace VMatch3
