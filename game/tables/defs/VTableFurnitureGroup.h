#pragma once
#include "game/tables/Table.h"

// One row per place for furniture in a room, with the looks to choose from. Look n is at index n - 1.
struct VTableFurnitureGroup : Table {
    COLUMNS("furniture_group", ID_ID, ID_NAME, ID_TITLE, ID_ROOM_ID, ID_IS_BASE_BUNDLE, ID_IS_USE_DEFAULT, ID_ORDER,
            ID_ANI_COMP_ORDER, ID_TYPE, ID_PRE_FURN_GROUP_1, ID_PRE_FURN_GROUP_2, ID_PRE_FURN_GROUP_3, ID_PRICE_TYPE,
            ID_SPECIAL_GET_TYPE, ID_SPECIAL_GET_TYPE_PARAM, ID_PRICE_CUR, ID_PRICE_NUM, ID_SHOW_TYPE,
            ID_PRICE_TYPE_DESC, ID_POSITION_PARAM, ID_DEFAULT_SHOW, ID_SELECT_SHOW_1, ID_SHOW_PRICE_TYPE_1,
            ID_SHOW_PRICE_CUR_1, ID_SHOW_PRICE_NUM_1, ID_SHOW_PRICE_DESC_1, ID_SHOW_VIDEO_GET_1, ID_SELECT_SHOW_2,
            ID_SHOW_PRICE_TYPE_2, ID_SHOW_PRICE_CUR_2, ID_SHOW_PRICE_NUM_2, ID_SHOW_PRICE_DESC_2, ID_SHOW_VIDEO_GET_2,
            ID_SELECT_SHOW_3, ID_SHOW_PRICE_TYPE_3, ID_SHOW_PRICE_CUR_3, ID_SHOW_PRICE_NUM_3, ID_SHOW_PRICE_DESC_3,
            ID_SHOW_VIDEO_GET_3, ID_SELECT_SHOW_4, ID_SHOW_PRICE_TYPE_4, ID_SHOW_PRICE_CUR_4, ID_SHOW_PRICE_NUM_4,
            ID_SHOW_PRICE_DESC_4, ID_SHOW_VIDEO_GET_4, ID_SHOW_PREVIEW_PIC, ID_FESTIVAL_GIFT, ID_SHOW_WHEEL_GET_1,
            ID_SHOW_WHEEL_GET_2, ID_SHOW_WHEEL_GET_3, ID_SHOW_WHEEL_GET_4, ID_SELECT_SHOW_REPLACE_1);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Title = cell(ID_TITLE);  // text id
        int RoomId = cell(ID_ROOM_ID);
        int IsBaseBundle = cell(ID_IS_BASE_BUNDLE);  // unused
        // 1: shows the default look until its art is downloaded, else nothing
        int IsUseDefault = cell(ID_IS_USE_DEFAULT);
        int Order = cell(ID_ORDER);
        int AniCompOrder = cell(ID_ANI_COMP_ORDER);                  // turn in the animation of a completed room
        int Type = cell(ID_TYPE);                                    // furniture_type
        COLUMN_GROUP(int, PreFurnGroup, 3, ID_PRE_FURN_GROUP_1, 1);  // groups to decorate before; 0: none
        // 0 coins, 1 gems, 2 a special way, 3 tickets, 4 the item PriceCur, 5 pet coins
        int PriceType = cell(ID_PRICE_TYPE);
        std::string SpecialGetType = cell(ID_SPECIAL_GET_TYPE);
        int SpecialGetTypeParam = cell(ID_SPECIAL_GET_TYPE_PARAM);
        int PriceCur = cell(ID_PRICE_CUR);  // item that pays for price type 4
        int PriceNum = cell(ID_PRICE_NUM);
        int ShowType = cell(ID_SHOW_TYPE);  // 0: always; 1: once it or a look of it is owned; else hidden
        std::string PriceTypeDesc = cell(ID_PRICE_TYPE_DESC);          // text id
        std::string PositionParam = cell(ID_POSITION_PARAM);           // node in the room's scene
        int DefaultShow = cell(ID_DEFAULT_SHOW);                       // furniture shown before a look is chosen
        COLUMN_GROUP(int, SelectShow, 4, ID_SELECT_SHOW_1, 6);         // furniture
        COLUMN_GROUP(int, ShowPriceType, 4, ID_SHOW_PRICE_TYPE_1, 6);  // as PriceType, but 7 for pet coins
        COLUMN_GROUP(int, ShowPriceCur, 4, ID_SHOW_PRICE_CUR_1, 6);
        COLUMN_GROUP(int, ShowPriceNum, 4, ID_SHOW_PRICE_NUM_1, 6);
        COLUMN_GROUP(std::string, ShowPriceDesc, 4, ID_SHOW_PRICE_DESC_1, 6);  // text id
        COLUMN_GROUP(int, ShowVideoGet, 4, ID_SHOW_VIDEO_GET_1, 6);            // above 0: a video earns it
        std::string ShowPreviewPic = cell(ID_SHOW_PREVIEW_PIC);
        int FestivalGift = cell(ID_FESTIVAL_GIFT);                   // 1: can be a festival gift
        COLUMN_GROUP(int, ShowWheelGet, 4, ID_SHOW_WHEEL_GET_1, 1);  // lucky_wheel; below 1: none
        // furniture that stands in for a look in palace rooms, look 10001; 0: none
        int SelectShowReplace1 = cell(ID_SELECT_SHOW_REPLACE_1);
    };
    ROWS(int);
};
TABLE(FurnitureGroup);
