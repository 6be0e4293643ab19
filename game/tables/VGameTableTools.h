// What many features ask of the tables, and the words that the tables use for kinds of things.
#pragma once
#include "game/tables/queries/ActivityQueries.h"
#include "game/tables/queries/FurnitureQueries.h"
#include "game/tables/queries/HouseQueries.h"
#include "game/tables/queries/ItemQueries.h"
#include "game/tables/queries/LevelQueries.h"
#include "game/tables/queries/PalaceQueries.h"
#include "game/tables/queries/PlayerQueries.h"
#include "game/tables/queries/ShopQueries.h"
#include "game/tables/queries/StoryQueries.h"
#include "game/tables/queries/UntriggeredStoryQueries.h"

// Joins the queries by inheritance, so that callers reach them all, and the words below, through
// this one name. The words are the texts of table cells and must match them letter for letter.
// Compare them with a std::string, as ReloadBoosterItemCfg does with an item's Type: == between
// two const char* compares addresses, not texts.
struct VGameTableTools : ActivityQueries,
                         FurnitureQueries,
                         HouseQueries,
                         ItemQueries,
                         LevelQueries,
                         PalaceQueries,
                         PlayerQueries,
                         ShopQueries,
                         StoryQueries,
                         UntriggeredStoryQueries {
    // iap_store: Type
    static constexpr const char* IAP_TYPE_GEM = "gem";
    static constexpr const char* IAP_TYPE_PACKAGE = "package";
    static constexpr const char* IAP_TYPE_BEGINNER = "beginner";
    static constexpr const char* IAP_TYPE_LIMITED = "limited";
    static constexpr const char* IAP_TYPE_LIMIT_REPAYPACK = "limit_repaypack";
    static constexpr const char* IAP_TYPE_PALACE = "palace";
    // The cell says "festival", unlike the name of the constant. The same text also stands for a
    // kind of house, room and album below, so it means something only together with its column.
    static constexpr const char* IAP_TYPE_SALE_PACKAGE = "festival";
    static constexpr const char* IAP_TYPE_MEMBER_CARD = "member_card";
    static constexpr const char* IAP_TYPE_MEMBER_PACK = "member_pack";
    static constexpr const char* IAP_TYPE_BATTLE_PASS = "battle_pass";
    // Begins with the text of IAP_TYPE_BEGINNER, so the two can be told apart only by comparing
    // the whole text.
    static constexpr const char* IAP_TYPE_BEGINNER_PACK_LINE = "beginner_line";
    // event: EventParam
    static constexpr const char* EVENT_TYPE_WEEKLY_CHALLENGE = "weekly_challenge";
    static constexpr const char* EVENT_TYPE_CONSTANT_WIN = "constant_win";
    static constexpr const char* EVENT_TYPE_BANK = "bank";
    static constexpr const char* EVENT_TYPE_TOURNAMENT = "tournament";
    // The text speaks of all_pass where the name speaks of ELITE; search the tables for the text.
    static constexpr const char* EVENT_TYPE_ELITE_TOURNAMENT = "all_pass_tournament";
    static constexpr const char* EVENT_TYPE_BRAND_TOURNAMENT = "brand_tournament";
    static constexpr const char* EVENT_TYPE_BRAND_TREASURE_CHEST = "brand_treasure_chest";
    static constexpr const char* EVENT_TYPE_BEAT_LEVEL = "beat_level";
    static constexpr const char* EVENT_TYPE_MONOPOLY = "monopoly";
    // The same text as IAP_TYPE_BATTLE_PASS, but for another table; changing one does not change
    // the other.
    static constexpr const char* EVENT_TYPE_BATTLE_PASS = "battle_pass";
    static constexpr const char* EVENT_TYPE_COLLECTION_COOKING = "collection_cooking";
    static constexpr const char* EVENT_TYPE_BAKE_CAKE = "bake_cake";
    static constexpr const char* EVENT_TYPE_HOUSE_RETURN = "house_return";
    static constexpr const char* EVENT_TYPE_SNACK_BAR = "snack_bar";
    static constexpr const char* EVENT_TYPE_PALACE_JIGSAW_PUZZLE = "jigsaw_puzzle";
    static constexpr const char* EVENT_TYPE_FIRST_WIN = "first_win";
    static constexpr const char* EVENT_TYPE_PALACE_QUIZ = "palace_quiz";
    // Extends the text of EVENT_TYPE_CONSTANT_WIN, as the next one does that of
    // EVENT_TYPE_BATTLE_PASS: a test for the beginning of the text would mix them up.
    static constexpr const char* EVENT_TYPE_CONSTANT_WIN_PALACE = "constant_win_palace";
    static constexpr const char* EVENT_TYPE_BATTLE_PASS_DOUBLE_POINT = "battle_pass_double_points";
    // house: HouseType
    static constexpr const char* HOUSE_TYPE_MAIN = "main";
    static constexpr const char* HOUSE_TYPE_FESTIVASL = "festival";
    static constexpr const char* HOUSE_TYPE_PET = "pet";
    static constexpr const char* HOUSE_TYPE_PALACE = "palace";
    // room: Type
    static constexpr const char* ROOM_TYPE_MAIN = "main";
    static constexpr const char* ROOM_TYPE_EVENT = "event";
    // Rooms tell "event" and "festival" apart, whereas AlbumTypeEvent is "festival"; a room's type
    // cannot be used as an album's.
    static constexpr const char* ROOM_TYPE_FESTIVAL = "festival";
    static constexpr const char* ROOM_TYPE_PET = "pet";
    static constexpr const char* ROOM_TYPE_PALACE = "palace";
    // album: Type
    static constexpr const char* AlbumTypeMain = "main";
    static constexpr const char* AlbumTypeExtra = "side";
    static constexpr const char* AlbumTypeEvent = "festival";
    static constexpr const char* AlbumTypePalace = "palace";
    // share: Id
    static constexpr const char* ShareIdPalaceQuiz = "palace_quiz_share";
    // furniture_group: PriceType, ShowPriceType
    static constexpr int coinFurniturePriceType = 0;

    // When the player moves from one test group to another, or, with -1 for the old one, when there are new files:
    // reads again what differs, and forgets what the queries remember. Async reads a table a frame.
    static void ReloadTables(const std::string& root, int oldGroup, int newGroup);
    // The callback runs after the caches are reset and the strings updated. Until then the queries
    // may still answer from rows remembered before the reload.
    static void ReloadTablesAsync(const std::string& root, int oldGroup, int newGroup, Callback<> callback);
    // The names of the tables to read. With equal groups that are not negative, only the three
    // settings tables remain; with a negative oldGroup, each row of table_config is named as well.
    static List<std::string> GetReloadTableList(int oldGroup, int newGroup);
    // Drops QueryCaches::fresh, then builds the booster dictionaries and the story configuration
    // again. Call it after the tables are loaded, as both are made anew at once and not at the
    // next query.
    static void Reset();
    // Files the items of type "booster" and "unlimited_booster" by their TypeParam, in two
    // separate dictionaries. Where a TypeParam occurs twice within one type, the earlier item
    // stays.
    static void ReloadBoosterItemCfg();
};
