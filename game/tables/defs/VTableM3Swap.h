#pragma once
#include "game/tables/Table.h"

// What happens when an element of the row's group is moved onto one of the column's group; empty is "Default".
// Read by column number from the raw cells.
struct VTableM3Swap : Table {
    COLUMNS("m3_swap", ID_ID, ID_EMPTY, ID_NORMAL, ID_LINE_H, ID_LINE_V, ID_BOMB, ID_COLOR_ERASE, ID_SQUARE_ERASE,
            ID_COIN, ID_TIRE, ID_HANOI, ID_COLLECTION, ID_ENERGY_BOMB, ID_MATCH_BOMB, ID_BALL, ID_SPREAD_SAND_JAR,
            ID_PAW, ID_JAM_BAG, ID_STATUE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);
        std::string Empty = cell(ID_EMPTY);
        std::string Normal = cell(ID_NORMAL);
        std::string LineH = cell(ID_LINE_H);
        std::string LineV = cell(ID_LINE_V);
        std::string Bomb = cell(ID_BOMB);
        std::string ColorErase = cell(ID_COLOR_ERASE);
        std::string SquareErase = cell(ID_SQUARE_ERASE);
        std::string Coin = cell(ID_COIN);
        std::string Tire = cell(ID_TIRE);
        std::string Hanoi = cell(ID_HANOI);
        std::string Collection = cell(ID_COLLECTION);
        std::string EnergyBomb = cell(ID_ENERGY_BOMB);
        std::string MatchBomb = cell(ID_MATCH_BOMB);
        std::string Ball = cell(ID_BALL);
        std::string SpreadSandJar = cell(ID_SPREAD_SAND_JAR);
        std::string Paw = cell(ID_PAW);
        std::string JamBag = cell(ID_JAM_BAG);
        std::string Statue = cell(ID_STATUE);
    };
    ROWS(std::string);
};
TABLE(M3Swap);
