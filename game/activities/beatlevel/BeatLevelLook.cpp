#include "game/activities/beatlevel/BeatLevelLook.h"

#include "game/activities/beatlevel/VBeatLevelHelper.h"

namespace {
constexpr const char* FLOWER_HELP = "Main_Beat_Level_Flower_Help_Dialog";
constexpr const char* RESKIN_HELP = "Main_Beat_Level_Flower_Reskin_Help_Dialog";

constexpr BeatLevelLook LOOKS[] = {
    {.type = VBeatLevelHelper::BEATLEVEL_COMMON,
     .node = "Chest_Node",
     .dialog = "Main_Beat_Level_Open_Dialog",
     .help = RESKIN_HELP},
    {.type = VBeatLevelHelper::BEATLEVEL_NEWER,
     .node = "Chest_Node",
     .dialog = "Main_Beat_Level_Open_Dialog",
     .help = RESKIN_HELP},
    {.type = VBeatLevelHelper::BEATLEVEL_FLOWER,
     .isFlower = true,
     .hasIcon = true,
     .showsAnyWin = true,
     .node = "Flower_Node",
     .dialog = "Main_Beat_Level_Flower_Dialog",
     .help = FLOWER_HELP,
     .reward = "M3_Beat_Level_Flower_Reward_Dialog"},
    {.type = VBeatLevelHelper::BEATLEVEL_NEWER_FLOWER,
     .isFlower = true,
     .hasIcon = true,
     .showsAnyWin = true,
     .node = "Flower_Node",
     .dialog = "Main_Beat_Level_Flower_Dialog",
     .help = FLOWER_HELP,
     .reward = "M3_Beat_Level_Flower_Reward_Dialog"},
    {.type = VBeatLevelHelper::BEATLEVEL_FLOWER_FIVE,
     .isFlower = true,
     .node = "Flower_Five_Node",
     .dialog = "Main_Beat_Level_Flower_New_Dialog",
     .help = FLOWER_HELP,
     .reward = "M3_Beat_Level_Flower_Reward_New_Dialog"},
    {.type = VBeatLevelHelper::BEATLEVEL_FLOWER_RESKIN,
     .isOfBundle = true,
     .isFlower = true,
     .hasIcon = true,
     .showsAnyWin = true,
     .node = "Flower_Reskin_Node",
     .dialog = "Main_Beat_Level_Flower_Reskin_Dialog",
     .help = RESKIN_HELP,
     .reward = "M3_Beat_Level_Flower_Reskin_Reward_Dialog"},
    {.type = VBeatLevelHelper::BEATLEVEL_COMMON_RESKIN,
     .isOfBundle = true,
     .node = "Common_Reskin_Node",
     .dialog = "Main_Beat_Level_Common_Reskin_Dialog",
     .help = RESKIN_HELP,
     .reward = "M3_Beat_Level_Common_Reskin_Reward_Dialog"},
    {.type = VBeatLevelHelper::BEATLEVEL_ONETIME_ICE,
     .isOfBundle = true,
     .isFlower = true,
     .hasIcon = true,
     .node = "Onetime_Ice_Node",
     .dialog = "Main_Beat_Level_Onetime_Ice_Dialog",
     .help = "Main_Beat_Level_Onetime_Ice_Help_Dialog",
     .reward = "M3_Beat_Level_Onetime_Ice_Reward_Dialog"},
};
}  // namespace

Ptr<const BeatLevelLook> BeatLevelLook::Of(const std::string& type) {
    auto look = std::ranges::find_if(
        LOOKS, [&](const BeatLevelLook& one) { return VBeatLevelHelper::IsBeatLevelTypeEqual(one.type, type); });
    return look == std::end(LOOKS) ? nullptr : &*look;
}
