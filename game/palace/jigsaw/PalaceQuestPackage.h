// What a quest of the palace counts.
#pragma once
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTablePalaceQuest.h"

namespace Jigsaw {
NAMED_ENUM(QuestType1, none, level_challenge, level_pass, booster_use, booster_combo, element_remove)
NAMED_ENUM(QuestType2, none, level, level_once, bomb, line_erase, square_erase, color_erase, square_erase_square_erase,
           line_erase_line_erase, bomb_bomb, color_erase_color_erase, color_erase_square_erase, color_erase_line_erase,
           color_erase_bomb, bomb_line_erase, square_erase_line_erase, square_erase_bomb, red, green, blue, yellow,
           white, purple)

struct PalaceQuestPackage {
    QuestType1 T1{};
    QuestType2 T2{};
    Row<VTablePalaceQuest::Entry> Cfg{};  // none for what a level has brought

    static PalaceQuestPackage Gen(Row<VTablePalaceQuest::Entry> quest) {  // none for names that it doesn't know
        return {ParseEnum<QuestType1>(quest->QuestType).value_or(QuestType1::none),
                ParseEnum<QuestType2>(quest->QuestParam1).value_or(QuestType2::none), quest};
    }

    // Quests that count the same are the same, whatever their rows.
    bool operator==(const PalaceQuestPackage& other) const { return T1 == other.T1 && T2 == other.T2; }
    size_t Hash() const { return engine::mix(static_cast<uint64_t>(T1) << 10 | static_cast<uint64_t>(T2)); }

    // What counts for it too, though it is something else: a level won at once is a level won.
    std::optional<PalaceQuestPackage> ExtraType() const {
        if (*this != PalaceQuestPackage{QuestType1::level_pass, QuestType2::level}) return {};
        return PalaceQuestPackage{QuestType1::level_pass, QuestType2::level_once};
    }
};

using QuestCounter = Dict<PalaceQuestPackage, int>;  // what a level has brought
}  // namespace Jigsaw
