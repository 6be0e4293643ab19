/*
 * Holds the grid that decides how an element group answers an erase message: the group picks the
 * row, the kind of message picks the column, and the text in the cell names the response. Because
 * the grid is read by number, the position of a column settles the response; the typed fields are
 * a named view of the same cells.
 */
#pragma once
#include "game/tables/Table.h"

// What each element group does when it hears an erase message: nothing (empty), "ignore", "default" or a handler's
// name. Rows "_notify_..." say with "true" where a message goes on to. Read by column number from the raw cells.
struct VTableM3Msg : Table {
    // The order here carries meaning: counting ID_ID as 0, ID_THREE is 2 and ID_PUDDING_ERASE is
    // 36. A name inserted in the middle moves all later ones up by one, and a lookup by number
    // would then find the response to a different message.
    COLUMNS("m3_msg", ID_ID, ID_EMPTY, ID_THREE, ID_CROSS_STYLE, ID_L_STYLE, ID_T_STYLE, ID_FOUR_ONE_LINE_V,
            ID_FOUR_ONE_LINE_H, ID_FIVE_ONE_LINE, ID_SQUARE, ID_OTHER_LEVEL_NOTIFY, ID_OBJECT_LEVEL_ERASE,
            ID_NEIGHBOR_NOTIFY, ID_TRIGGER, ID_LINE_ERASE, ID_BOMB_ERASE, ID_SAME_COLOR_ERASE, ID_SQUARE_ERASE,
            ID_ROCKET_ERASE, ID_SPADE_ITEM_NORMAL, ID_DOUBLE_TAP, ID_CREATE_JAM, ID_SPADE_TAP, ID_BONUS_TIME,
            ID_BOOMSET_TAP, ID_ENERGY_BOMB, ID_SQUARE_LINE_H, ID_SQUARE_LINE_V, ID_SQUARE_BOMB, ID_MAGIC_TURN_LINE,
            ID_MAGIC_TURN_BOMB, ID_MAGIC_TURN_SQUARE, ID_CREATE_SPREAD_SAND, ID_PAW_ERASE, ID_BEAR_ERASE,
            ID_BUTTON_CHAIN_TRIGGER, ID_PUDDING_ERASE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        // Text key: an element group in lower case, or a "_notify_..." row, whose cells are
        // switches and not responses.
        std::string Id = cell(ID_ID);
        std::string Empty = cell(ID_EMPTY);
        std::string Three = cell(ID_THREE);
        std::string CrossStyle = cell(ID_CROSS_STYLE);
        std::string LStyle = cell(ID_L_STYLE);
        std::string TStyle = cell(ID_T_STYLE);
        // Vertical precedes horizontal in this pair, columns 6 and 7, whereas SquareLineH and
        // SquareLineV further down run the other way, columns 26 and 27.
        std::string FourOneLineV = cell(ID_FOUR_ONE_LINE_V);
        std::string FourOneLineH = cell(ID_FOUR_ONE_LINE_H);
        std::string FiveOneLine = cell(ID_FIVE_ONE_LINE);
        std::string Square = cell(ID_SQUARE);
        std::string OtherLevelNotify = cell(ID_OTHER_LEVEL_NOTIFY);
        std::string ObjectLevelErase = cell(ID_OBJECT_LEVEL_ERASE);
        std::string NeighborNotify = cell(ID_NEIGHBOR_NOTIFY);
        std::string Trigger = cell(ID_TRIGGER);
        std::string LineErase = cell(ID_LINE_ERASE);
        std::string BombErase = cell(ID_BOMB_ERASE);
        std::string SameColorErase = cell(ID_SAME_COLOR_ERASE);
        std::string SquareErase = cell(ID_SQUARE_ERASE);
        std::string RocketErase = cell(ID_ROCKET_ERASE);
        std::string SpadeItemNormal = cell(ID_SPADE_ITEM_NORMAL);
        std::string DoubleTap = cell(ID_DOUBLE_TAP);
        std::string CreateJam = cell(ID_CREATE_JAM);
        std::string SpadeTap = cell(ID_SPADE_TAP);
        std::string BonusTime = cell(ID_BONUS_TIME);
        std::string BoomsetTap = cell(ID_BOOMSET_TAP);
        std::string EnergyBomb = cell(ID_ENERGY_BOMB);
        std::string SquareLineH = cell(ID_SQUARE_LINE_H);
        std::string SquareLineV = cell(ID_SQUARE_LINE_V);
        std::string SquareBomb = cell(ID_SQUARE_BOMB);
        std::string MagicTurnLine = cell(ID_MAGIC_TURN_LINE);
        std::string MagicTurnBomb = cell(ID_MAGIC_TURN_BOMB);
        std::string MagicTurnSquare = cell(ID_MAGIC_TURN_SQUARE);
        std::string CreateSpreadSand = cell(ID_CREATE_SPREAD_SAND);
        std::string PawErase = cell(ID_PAW_ERASE);
        std::string BearErase = cell(ID_BEAR_ERASE);
        std::string ButtonChainTrigger = cell(ID_BUTTON_CHAIN_TRIGGER);
        std::string PuddingErase = cell(ID_PUDDING_ERASE);
    };
    ROWS(std::string);
};
TABLE(M3Msg);
