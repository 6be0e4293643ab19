#include "tests/game/match3/engine/Playing.h"

#include "game/match3/game/VEraseMapExtraData.h"

namespace VMatch3 {
Playing::Playing(std::string_view drawn, bool refills, Shared<VEraseMapExtraData> settings)
    : drawn(Own<TextBoard>::Make(drawn, refills, settings)),
      map(this->drawn->map),
      runtime(Shared<VEraseMapData>::Make(PageOf(1, 1)), settings) {
    begin();
}
Playing::Playing(const VEraseMapData& page, Shared<VEraseMapExtraData> settings)
    : made(Own<VEraseMap>::Make(page, settings, true)),
      map(*made),
      runtime(Shared<VEraseMapData>::Make(page), settings) {
    begin();
}
void Playing::begin() {
    runtime.LoadPage(0, map);
    flow.Configure({.IsAiRun = true});
    flow.Start(map, false);
}

// What the rules take at a glance, against what the cells hold.
static std::string WrongInSummary(const VEraseMap& map) {
    std::string text;
    std::map<VElementGroup, int> groups;
    for (VCoordinate co : map.Area().Columns()) {
        const VEraseCell* cell = map.GetCell(co, false);
        const VEraseElement* object = cell ? cell->Get(VElementLayer::OBJECT) : nullptr;
        int key = object && !cell->isFrozen ? VEraseCell::MatchKey(*object) : 0;
        if (map.summary.matchKeys.At(co) != key) text += co.ToString() + " match key, ";
        bool isVacant = cell && cell->canDrop && !cell->GetDropControlElement();
        if ((map.summary.VacantIn(co.y).set >> co.x & 1) != isVacant) text += co.ToString() + " vacancy, ";
        for (int shape = 0; cell && shape < static_cast<int>(VCellShape::COUNT); ++shape)
            for (int layer = 0; layer < VEraseCell::LAYERS; ++layer)
                if (auto* e = cell->Get(static_cast<VElementLayer>(layer), static_cast<VCellShape>(shape)))
                    ++groups[e->group];
    }
    for (int i = 0; i < static_cast<int>(VElementGroup::COUNT); ++i) {
        const auto group = static_cast<VElementGroup>(i);
        if (map.summary.Count(group) != groups[group]) text += "number of " + NameOf(group) + ", ";
    }
    return text;
}

int Playing::Settle() {
    constexpr int most = 5000;
    for (int ticks = 0; ticks < most; ++ticks) {
        if (flow.isWaitingForInput() || ended) {
            EXPECT_EQ(Unbalanced(map) + WrongInSummary(map), "") << Drawn(map);
            return ticks;
        }
        flow.timeline().Tick();
    }
    ADD_FAILURE() << "never settles:\n" << Drawn(map);
    return most;
}
bool Playing::Swap(VCoordinate from, VCoordinate to) {
    Settle();
    bool isValid = flow.Swap(from, to);
    for (int i = 0; i < 12; ++i) flow.timeline().Tick();  // also a refused one takes its time
    Settle();
    return isValid;
}
bool Playing::Tap(VCoordinate co) {
    Settle();
    bool isTaken = flow.DoubleTap(co);
    Settle();
    return isTaken;
}

static bool isTap(const HintMove& move) { return move.from == move.to; }

bool Playing::Make(const HintMove& move) { return isTap(move) ? Tap(move.cos[0]) : Swap(move.from, move.to); }

bool BeginMove(VEraseFlow& flow, const HintMove& move) {
    return isTap(move) ? flow.DoubleTap(move.cos[0]) : flow.Swap(move.from, move.to);
}

std::string Unbalanced(const VEraseMap& map) {
    constexpr std::pair<const char*, VEraseElement::CommonIntKey> marks[] = {
        {"OPERATED", VEraseElement::OPERATED},
        {"MATCHING", VEraseElement::MATCHING},
        {"FALLING", VEraseElement::FALLING},
        {"COUNT", VEraseElement::ERASE_COUNT},
        {"ROCKET_ERASED", VEraseElement::ROCKET_ERASED},
    };
    std::string text;
    for (VCoordinate co : map.Area().Columns()) {
        const VEraseCell* cell = map.GetCell(co);
        if (!cell) continue;
        auto note = [&](const char* mark, int value) {
            if (value) text += Format("{0} {1} {2}, ", co.ToString(), mark, value);
        };
        note("BlockCount", cell->BlockCount);
        note("preEraseCount", cell->preEraseCount);
        note("rocketTarget", cell->rocketTarget);
        note("IsSwapping", cell->IsSwapping);
        for (int l = 0; l < VEraseCell::LAYERS; ++l)
            for (auto [mark, key] : marks)
                note(mark, cell->GetOrEmpty(static_cast<VElementLayer>(l))->GetCommonValue(key));
    }
    return text;
}
}  // namespace VMatch3
