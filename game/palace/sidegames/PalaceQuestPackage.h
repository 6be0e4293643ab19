// What a quest of the palace counts.
#pragma once
#include "game/tables/VTableManager.h"

namespace Jigsaw {
NAMED_ENUM(QuestType1, none, level_challenge, level_pass, booster_use, booster_combo, element_remove)
NAMED_ENUM(QuestType2, none, level, level_once, bomb, line_erase, square_erase, color_erase, square_erase_square_erase,
           line_erase_line_erase, bomb_bomb, color_erase_color_erase, color_erase_square_erase, color_erase_line_erase,
           color_erase_bomb, bomb_line_erase, square_erase_line_erase, square_erase_bomb, red, green, blue, yellow,
           white, purple)

struct PalaceQuestPackage {
    QuestType1 T1{};
    QuestType2 T2{};
    Row<VTablePalaceQuest::Entry> Cfg;

    static PalaceQuestPackage Gen(Row<VTablePalaceQuest::Entry> quest) {  // none for names that it doesn't know
        return {ParseEnum<QuestType1>(quest->QuestType).value_or(QuestType1::none),
                ParseEnum<QuestType2>(quest->QuestParam1).value_or(QuestType2::none), quest};
    }
};
}  // namespace Jigsaw
