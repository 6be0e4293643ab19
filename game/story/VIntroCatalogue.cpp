// Which tutorials there are, but for those of levels: the level_intro table names these.
#include "game/story/VIntroManager.h"

namespace catalogue {
using enum VIntroGroup;

// One row ties a group to the name of its template. The table of rows serves three lookups:
// SortedGroups takes the order from it, IntroTemplateByGroup goes from group to name, and
// TemplateNameToType goes back by trying the groups one after another. A new tutorial that belongs
// to no level therefore needs just one row here, and the place of that row decides its turn.
struct Tutorial {
    VIntroGroup group;
    // A view, not a copy: the rows point at string literals, which live as long as the program. A
    // name built at run time must not be put here.
    std::string_view name;  // of its template
};

// They are loaded in this order, and so asked whether they may start.
constexpr Tutorial tutorials[] = {
    {IntroFirstSofaBuy, "intro_first_sofa_buy"},
    {IntroFirstWallBuy, "intro_first_wall_buy"},
    {IntroFirstSofaSet, "intro_first_sofa_set"},
    {IntroFirstWallSet, "intro_first_wall_set"},
    {IntroFirstSofaSetUnnecessary, "intro_first_sofa_set_unnecessary"},
    {IntroFirstWallSetUnnecessary, "intro_first_wall_set_unnecessary"},
    {IntroSecondFloor, "intro_second_floor"},
    {IntroFourthRematch, "intro_fourth_rematch"},
    {IntroTakePhotoBeforeFifth, "intro_take_photo_before_fifth"},
    {IntroTakePhotoNextUnnecessary, "intro_take_photo_next_unnecessary"},
    {IntroSixthChangeRoom, "intro_sixth_change_room"},
    {IntroSixthChangeRoomBefore, "intro_sixth_change_room_before"},
    {IntroTenthGemFurPreView, "intro_tenth_furniture_preview"},
    {IntroTenthFurniturePreviewNext, "intro_tenth_furniture_preview_next"},
    {IntroRoomModelAndBlueprint, "intro_room_model_and_blueprint"},
    {IntroWeeeklyAfterOpenRoomlist, "intro_weekly_after_open_roomlist"},
    {IntroOpenStoryPhotoAlbum, "intro_open_story_photo_album"},
    {IntroOpenStoryPhotoAlbumEarly, "intro_open_story_photo_album_early"},
    {IntroFestivalInitialCurHelpPandaday20, "intro_festival_initial_cur_help_pandaday20"},
    {IntroFestivalInitialCurHelp, "intro_festival_initial_cur_help"},
    {IntroBattlepassBasicHelp, "intro_battlepass_basic_help"},
    {IntroBattlepassHowToGetPass, "intro_battlepass_how_to_get_pass"},
    {IntroOpenPetRoom, "intro_open_pet_room"},
    {IntroPetRoomFirstFloorSet, "intro_pet_room_first_floor_set"},
    {IntroPetRoomFirstBowlsSet, "intro_pet_room_first_bowls_set"},
    {IntroPetInteractWithToy, "intro_pet_interact_with_toy"},
    {IntroJuiceHowToGet, "intro_juice_how_to_get"},
    {IntroOpenBrand, "intro_open_brand"},
    {IntroPalaceLevelFirstChallenge, "intro_palace_level_first_challenge"},
    {IntroPalaceExtraLineUnlock, "intro_palace_extra_line_unlock"},
    {IntroPalaceExtraLineUnlock2, "intro_palace_extra_line_unlock2"},
    {IntroPalaceRoomFirstSet, "intro_palace_room_first_set"},
    {IntroPalaceLuckyDrawFirst, "intro_palace_lucky_draw_first"},
    {IntroPalaceLuckyDrawEnter, "intro_palace_lucky_draw_enter"},
    {IntroPalaceFirstWin, "intro_palace_first_win"},
    {IntroFirstSofaBuyTrigger, "intro_first_sofa_buy_trigger"},
    {IntroFirstWallBuyTrigger, "intro_first_wall_buy_trigger"},
    {IntroFirstSofaSetTrigger, "intro_first_sofa_set_trigger"},
    {IntroFirstWallSetTrigger, "intro_first_wall_set_trigger"},
    {IntroFirstSofaSetPreTrigger, "intro_first_sofa_set_pre_trigger"},
    {IntroFirstWallSetPreTrigger, "intro_first_wall_set_pre_trigger"},
    {IntroSecondFloorTrigger, "intro_second_floor_trigger"},
    {IntroTakePhotoNextTrigger, "intro_take_photo_next_trigger"},
    {IntroTakePhotoBreakTrigger, "intro_take_photo_break_trigger"},
    {IntroTenthFurniturePreviewNextTrigger, "intro_tenth_furniture_preview_next_trigger"},
    {IntroTenthFurniturePreviewAfterTrigger, "intro_tenth_furniture_preview_after_trigger"},
    {IntroBattlepassBasicHelpTrigger, "intro_battlepass_basic_help_trigger"},
    {IntroBattlepassBasicHelpPreTrigger, "intro_battlepass_basic_help_pre_trigger"},
    {IntroOpenPetRoomTrigger, "intro_open_pet_room_trigger"},
    {IntroOpenPetRoomPreTrigger, "intro_open_pet_room_pre_trigger"},
    {IntroPetRoomFirstFloorSetTrigger, "intro_pet_room_first_floor_set_trigger"},
    {IntroPetRoomFirstFloorSetPreTrigger, "intro_pet_room_first_floor_set_pre_trigger"},
    {IntroPetRoomFirstBowlsSetTrigger, "intro_pet_room_first_bowls_set_trigger"},
    {IntroPetRoomFirstBowlsSetPreTrigger, "intro_pet_room_first_bowls_set_pre_trigger"},
    {IntroPetInteractWithToyTrigger, "intro_pet_interact_with_toy_trigger"},
    {IntroPetInteractWithToyPreTrigger, "intro_pet_interact_with_toy_pre_trigger"},
    {IntroOpenBrandTrigger, "intro_open_brand_trigger"},
    {IntroPalaceLevelFirstChallengeTrigger, "intro_palace_level_first_challenge_trigger"},
    {IntroPalaceExtraLineUnlockTrigger, "intro_palace_extra_line_unlock_trigger"},
    {IntroPalaceExtraLineUnlockPreTrigger, "intro_palace_extra_line_unlock_pre_trigger"},
    {IntroPalaceRoomFirstSetTrigger, "intro_palace_room_first_set_trigger"},
    {IntroPalaceRoomFirstSetPreTrigger, "intro_palace_room_first_set_pre_trigger"},
    {IntroPalaceLuckyDrawEnterTrigger, "intro_palace_lucky_draw_enter_trigger"},
    {IntroPalaceLuckyDrawEnterPreTrigger, "intro_palace_lucky_draw_enter_pre_trigger"},
    {IntroSeventhWeeklyChBegin, "intro_seventh_weekly_ch_begin"},
    {IntroEighthWeeklyChChangeRoom, "intro_eighth_weekly_ch_change_room"},
    {IntroNinthFestivalRoomDesc, "intro_ninth_festival_room_desc"},
    {IntroNinthFestivalRoomDescTrigger, "intro_ninth_festival_room_desc_trigger"},
    {Intro_M3_Speed, "intro_m3_speed"},
    {INTRO_PALACE_COLLECTION_FURNITURE_GET, "intro_palace_collection_furniture_get"},
    {INTRO_PALACE_COLLECTION_FURNITURE_SET_LOCKED, "intro_palace_collection_furniture_set_locked"},
    {INTRO_PALACE_COLLECTION_FURNITURE_SET_UNLOCKED, "intro_palace_collection_furniture_set_unlocked"},
    {INTRO_PALACE_CONSTANT_WIN, "intro_palace_constant_win"},
    {INTRO_PALACE_LUCKY_DRAW_REFRESH, "intro_palace_lucky_draw_refresh"},
    {INTRO_PALACE_LUCKY_DRAW_REFRESH_TRIGGER1, "intro_palace_lucky_draw_refresh_trigger1"},
    {INTRO_PALACE_LUCKY_DRAW_REFRESH_TRIGGER2, "intro_palace_lucky_draw_refresh_trigger2"},
};
// Its name can still be asked for, but it is not loaded any more.
constexpr Tutorial retired{IntroFestivalInitialCurHelpBirthday20, "intro_festival_initial_cur_help_birthday20"};
}  // namespace catalogue

// Looks in three places in turn: the range of the levels' groups, the retired row, and the table.
// For levels the name is made from the enumerator itself, so IntroLevel12 becomes "intro_level_12"
// and no row is needed. The range is tested by enum value, so a level group declared after
// IntroLevel170 falls outside it until the upper bound is moved. A group found in none of the
// three gives an empty string.
std::string VIntroManager::IntroTemplateByGroup(Group group) {
    using enum VIntroGroup;
    // The last of the levels' groups is the newest, not that of the highest level.
    if (group >= IntroLevel1 && group <= IntroLevel170) return Replace(NameOf(group), "IntroLevel", "intro_level_");
    // Needs its own test because the retired row stands outside the table. That keeps it out of
    // SortedGroups while its name and group can still be turned into each other.
    if (group == catalogue::retired.group) return std::string(catalogue::retired.name);
    // A linear search that compares just the group member of each row. If a group stood in the
    // table twice, the first row would give the name.
    auto known = std::ranges::find(catalogue::tutorials, group, &catalogue::Tutorial::group);
    return known == std::end(catalogue::tutorials) ? "" : std::string(known->name);
}

// The reverse of IntroTemplateByGroup, done by building the name of each group until one is equal.
// This way the level names and the retired one are covered without a second table, at the cost of
// a string per group tried. Pass a name that is not empty: groups without a template answer with
// an empty string and would match it.
VIntroGroup VIntroManager::TemplateNameToType(const std::string& name) {
    for (Group group : AllOf<Group>())
        if (IntroTemplateByGroup(group) == name) return group;
    // Not fatal: the caller gets None, which is also the mark of a free slot in VIntroLogic, so it
    // has to be checked before it is used as a group.
    Log::Error("intro: cannot resolve the template name " + name);
    return Group::None;
}

// Copies the groups in table order and leaves out both the levels' groups and the retired one.
// Nothing is filtered by progress here, so finished tutorials are in the list too.
List<VIntroGroup> VIntroManager::SortedGroups() {
    List<VIntroGroup> groups;
    for (const auto& tutorial : catalogue::tutorials) groups.push_back(tutorial.group);
    return groups;
}

// Fills the table of groups that end together. VIntroLogic calls this before it registers its
// listeners, and EndGroup later finishes whatever CoGroups gives for the group that ended, without
// saving those. The assignment replaces the former content, so a second call adds no duplicates.
void VIntroManager::InitCoGroup() {
    using enum VIntroGroup;
    // In each entry the second list also holds the groups of the first. A group can thus meet
    // itself again among its co-groups, which FinishGroup has to bear.
    _coGroups = {
        {{IntroFirstSofaBuy, IntroFirstWallBuy},
         {IntroFirstSofaBuy, IntroFirstWallBuy, IntroFirstSofaBuyTrigger, IntroFirstWallBuyTrigger}},
        {{IntroFirstSofaSetUnnecessary, IntroFirstWallSetUnnecessary},
         {IntroFirstSofaSet, IntroFirstWallSet, IntroFirstSofaSetTrigger, IntroFirstWallSetTrigger,
          IntroFirstSofaSetPreTrigger, IntroFirstWallSetPreTrigger, IntroFirstSofaSetUnnecessary,
          IntroFirstWallSetUnnecessary}},
        {{IntroSecondFloor}, {IntroSecondFloor, IntroSecondFloorTrigger}},
        {{IntroFourthRematch}, {IntroFourthRematch}},
        {{IntroTakePhotoNextUnnecessary},
         {IntroTakePhotoBeforeFifth, IntroTakePhotoBreakTrigger, IntroTakePhotoNextTrigger,
          IntroTakePhotoNextUnnecessary}},
        {{IntroSixthChangeRoom}, {IntroSixthChangeRoom, IntroSixthChangeRoomBefore}},
        {{IntroTenthFurniturePreviewNext},
         {IntroTenthGemFurPreView, IntroTenthFurniturePreviewNext, IntroTenthFurniturePreviewNextTrigger,
          IntroTenthFurniturePreviewAfterTrigger}},
    };
}
