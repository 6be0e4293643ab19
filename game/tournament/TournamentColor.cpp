#include "game/tournament/TournamentColor.h"

#include "game/match3/model/VEraseDefine.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/tournament/VTournamentHelper.h"

namespace VMatch3 {
static std::optional<VElementName> ColorNamed(const std::string& text) {
    const VElementName piece = VEraseDefine::PieceNamed(text);
    return VEraseDefine::IsNormalElement(piece) ? std::optional(piece) : std::nullopt;
}

static List<VElementName> FallingColors(const VEraseMapData& page) {
    List<VElementName> colors;
    for (auto& position : page.genPositions)
        for (auto& weight : page.creators[position.creator].elements)
            if (auto color = ColorNamed(weight.k); color && weight.v > 0 && !colors.Contains(*color))
                colors.push_back(*color);
    return colors;
}

std::optional<TournamentColor> TournamentColor::For(const VEraseMapData& page, int levelId) {
    if (!VTournamentHelper::IsOpen() || !VTournamentHelper::IsCommon()) return {};
    const auto wanted = ColorNamed(VTournamentHelper::TournamentTarget());
    const List<VElementName> colors = FallingColors(page);
    if (!wanted || colors.empty() || colors.Contains(*wanted)) return {};
    Random::Seeded byLevel(levelId);
    return TournamentColor{GameUtils::RandomElement(colors), *wanted};
}

int TournamentColor::NumberOf(VElementName color) {
    return static_cast<int>(color) - static_cast<int>(VElementName::NORMAL_A) + 1;
}

void TournamentColor::RenameGoal(VEraseMapData& page) const {
    auto goal = std::ranges::find(page.targets, NameOf(replaced), &VEraseMapData::Target::name);
    if (goal != page.targets.end()) goal->name = NameOf(shown);
}
}  // namespace VMatch3
