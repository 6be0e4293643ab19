// What counts for a quest of the palace.
#pragma once
#include "game/palace/sidegames/PalaceQuestPackage.h"

namespace Jigsaw {
struct PalaceQuestKind {
    QuestType1 T1{};
    QuestType2 T2{};

    static PalaceQuestKind Gen(const PalaceQuestPackage& quest) { return {quest.T1, quest.T2}; }
    bool operator==(const PalaceQuestKind&) const = default;
    size_t Hash() const { return engine::mix(static_cast<uint64_t>(T1) << 10 | static_cast<uint64_t>(T2)); }

    // What counts for it too, though it is something else: a level won at once is a level won.
    std::optional<PalaceQuestKind> ExtraType() const {
        if (*this != PalaceQuestKind{QuestType1::level_pass, QuestType2::level}) return {};
        return PalaceQuestKind{QuestType1::level_pass, QuestType2::level_once};
    }
};

using QuestCounter = Dict<PalaceQuestKind, int>;  // what a level has brought
}  // namespace Jigsaw
