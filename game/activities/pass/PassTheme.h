// The looks that a season of the battle pass may have. Its bundle brings the templates; here stands what its texts say.
#pragma once
#include "engine/core/NamedEnum.h"

// From Valentine2021 on they are themed: their dialog is the VMainBattlePassValentineDialog.
NAMED_ENUM(VBattlePassType, None, kecheng, Plane, Christmas, Valentine2021, VR, Music, Magic, Shallow, Forest, Movie,
           Westward, Skiing, Technology)

struct PassTheme {
    VBattlePassType type = VBattlePassType::None;
    std::string bundle{};
    std::string tipText{};            // for who has not bought the pass
    std::string goText{};             // leads from the announcement to the pass
    std::string buyText{}, onText{};  // on the button that sells it; empty: as the template has it

    static const PassTheme& Of(VBattlePassType type);
    static const PassTheme& OfBundle(const std::string& bundle);
};
