/*
 * Keeps the looks of the seasons in one table and finds a row by its type or by its bundle. A row
 * fills the fields of PassTheme in their order; the last two texts, for the button that sells the
 * pass, are given by kecheng and Plane and stay empty in the others.
 */
#include "game/activities/pass/PassTheme.h"

using enum VBattlePassType;

// Built at the first call and kept until the program ends, so the references that Of and OfBundle
// return stay valid.
static const List<PassTheme>& all() {
    // None has to remain the first row, because OfBundle falls back to the front of the list.
    static const List<PassTheme> themes{
        {None, "", "", "TID_UI_BATTLE_PASS_GO"},
        {kecheng, "battle_pass", "TID_CODE_BATTLE_PASS_TIPS_1", "TID_UI_BATTLE_PASS_GO", "TID_CODE_BATTLE_PASS_OPEN",
         "TID_CODE_BATTLE_PASS_ON"},
        {Plane, "battle_pass_plane", "TID_CODE_PLANE_BATTLE_PASS_TIPS_1", "TID_UI_PLANE_BATTLE_PASS_GO",
         "TID_CODE_PLANE_BATTLE_PASS_OPEN", "TID_CODE_PLANE_BATTLE_PASS_ON"},
        {Christmas, "battle_pass_christmas", "TID_CODE_CHRISTMAS_BATTLE_PASS_TIPS_1",
         "TID_UI_CHRISTMAS_BATTLE_PASS_GO"},
        {Valentine2021, "battle_pass_valentine_2021", "TID_CODE_BATTLE_PASS_VALENTINE_2021_TIPS_1",
         "TID_UI_BATTLE_PASS_VALENTINE_2021_GO"},
        {VR, "battle_pass_vr", "TID_CODE_BATTLE_PASS_VR_TIPS_1", "TID_UI_BATTLE_PASS_VR_GO"},
        {Music, "battle_pass_music", "TID_CODE_BATTLE_PASS_MUSIC_TIPS_1", "TID_UI_BATTLE_PASS_MUSIC_GO"},
        {Magic, "battle_pass_magic", "TID_CODE_BATTLE_PASS_MAGIC_TIPS_1", "TID_UI_BATTLE_PASS_MAGIC_GO"},
        {Shallow, "battle_pass_shallow", "TID_CODE_BATTLE_PASS_SHALLOW_TIPS_1", "TID_UI_BATTLE_PASS_SHALLOW_GO"},
        {Forest, "battle_pass_forest", "TID_CODE_BATTLE_PASS_FOREST_TIPS_1", "TID_UI_BATTLE_PASS_FOREST_GO"},
        {Movie, "battle_pass_movie", "TID_CODE_BATTLE_PASS_MOVIE_TIPS_1", "TID_UI_BATTLE_PASS_MOVIE_GO"},
        {Westward, "battle_pass_westward", "TID_CODE_BATTLE_PASS_WESTWARD_TIPS_1", "TID_UI_BATTLE_PASS_WESTWARD_GO"},
        {Skiing, "battle_pass_skiing", "TID_CODE_BATTLE_PASS_SKIING_TIPS_1", "TID_UI_BATTLE_PASS_SKIING_GO"},
        {Technology, "battle_pass_technology", "TID_CODE_BATTLE_PASS_TECHNOLOGY_TIPS_1",
         "TID_UI_BATTLE_PASS_TECHNOLOGY_GO"},
    };
    return themes;
}

// The result is used without a check, so a new type needs its row here as well as its name in the
// enum.
const PassTheme& PassTheme::Of(VBattlePassType type) { return *std::ranges::find(all(), type, &PassTheme::type); }

const PassTheme& PassTheme::OfBundle(const std::string& bundle) {
    auto theme = std::ranges::find(all(), bundle, &PassTheme::bundle);
    // battle_pass_vr gives the row of VR; a bundle that no row names gives None, whose goText is
    // still filled.
    return theme == all().end() ? all().front() : *theme;
}
