#pragma once
#include "game/tables/Table.h"

// One row per step of a story.
struct VTableStoryContent : Table {
    COLUMNS("story_content", ID_ID, ID_NAME, ID_TYPE, ID_UI_ANI_OPEN, ID_UI_ANI_CLOSE, ID_UI_BG_TYPE, ID_EDGE_ANI_OPEN,
            ID_EDGE_ANI_CLOSE, ID_UI_BG_RES, ID_BG_ANI_ENTER, ID_BG_ANI_LEAVE, ID_UI_MID_IMAGE, ID_ROLE_POSITION,
            ID_ROLE_TEMPLATE, ID_ROLE_ANIMATION, ID_ROLE_NAME, ID_ROLE_ANI_OPEN, ID_ROLE_ANI_CLOSE, ID_MOBILE_NAME,
            ID_MOBILE_TITLE, ID_MOBILE_TARGET, ID_MOBILE_BG, ID_AUTO_PLAY_TIME, ID_EFFECT_RES, ID_CONTENT, ID_OPTION_1,
            ID_OPTION_TYPE_1, ID_OPTION_PARAM_1, ID_OPTION_2, ID_OPTION_TYPE_2, ID_OPTION_PARAM_2, ID_OPTION_3,
            ID_OPTION_TYPE_3, ID_OPTION_PARAM_3, ID_AUTO_OPTION);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Type = cell(ID_TYPE);  // a StoryPage, and the number in its template Main_Story_Type_{0}_Dialog
        int UiAniOpen = cell(ID_UI_ANI_OPEN);
        int UiAniClose = cell(ID_UI_ANI_CLOSE);
        std::string UiBgType = cell(ID_UI_BG_TYPE);  // what UiBgRes names: "common" a picture, "animation" a template
        int EdgeAniOpen = cell(ID_EDGE_ANI_OPEN);
        int EdgeAniClose = cell(ID_EDGE_ANI_CLOSE);
        std::string UiBgRes = cell(ID_UI_BG_RES);  // "_null": none
        int BgAniEnter = cell(ID_BG_ANI_ENTER);
        int BgAniLeave = cell(ID_BG_ANI_LEAVE);
        std::string UiMidImage = cell(ID_UI_MID_IMAGE);     // "_null": none
        int RolePosition = cell(ID_ROLE_POSITION);          // 1, 2 or 3
        std::string RoleTemplate = cell(ID_ROLE_TEMPLATE);  // "_null": nobody
        std::string RoleAnimation = cell(ID_ROLE_ANIMATION);
        std::string RoleName = cell(ID_ROLE_NAME);  // text id
        int RoleAniOpen = cell(ID_ROLE_ANI_OPEN);
        int RoleAniClose = cell(ID_ROLE_ANI_CLOSE);
        std::string MobileName = cell(ID_MOBILE_NAME);
        std::string MobileTitle = cell(ID_MOBILE_TITLE);
        std::string MobileTarget = cell(ID_MOBILE_TARGET);
        std::string MobileBg = cell(ID_MOBILE_BG);
        float AutoPlayTime = cell(ID_AUTO_PLAY_TIME);  // seconds; 0: waits for the player
        std::string EffectRes = cell(ID_EFFECT_RES);
        std::string Content = cell(ID_CONTENT);                 // text id
        COLUMN_GROUP(std::string, Option, 3, ID_OPTION_1, 3);   // text ids; "_null": none
        COLUMN_GROUP(int, OptionType, 3, ID_OPTION_TYPE_1, 3);  // a StoryEffect::Kind
        // what the effect is about: a story, an item ...
        COLUMN_GROUP(std::string, OptionParam, 3, ID_OPTION_PARAM_1, 3);
        int AutoOption = cell(ID_AUTO_OPTION);  // taken when the story is skipped
    };
    ROWS(int);
};
TABLE(StoryContent);
