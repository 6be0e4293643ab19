// A headless host of a flow, for boards drawn as text:
//
//   Playing play(R"(
//       A B A
//       B A B )");
//   EXPECT_TRUE(play.Swap({1, 0}, {1, 1}));       // and ticks until the flow waits again
//   EXPECT_BOARD(play.map, R"(...)");
#pragma once
#include "game/match3/engine/VEraseFlow.h"
#include "tests/game/match3/BoardText.h"

namespace VMatch3 {
struct Playing : IEraseFlowListener {
    explicit Playing(std::string_view drawn, bool refills = false, Shared<VEraseMapExtraData> settings = nullptr);
    explicit Playing(const VEraseMapData& page, Shared<VEraseMapExtraData> settings = nullptr);

    Own<TextBoard> drawn;
    Own<VEraseMap> made;
    VEraseMap& map;
    VEraseRuntimeData runtime;  // of an editor's play
    EraseAnimSink anims;
    struct Flow : VEraseFlow {
        using VEraseFlow::bonusMode_;
        using VEraseFlow::VEraseFlow;
    } flow{runtime, anims, this};
    std::optional<bool> ended;  // and how
    Action onEnd;
    const TextBoard& board() const { return *drawn; }
    int Settle();  // ticks until it waits or ends
    bool Swap(VCoordinate from, VCoordinate to);
    bool Tap(VCoordinate co);
    bool Make(const HintMove& move);

    void EraseEnd(bool success) override {
        ended = success;
        onEnd();
    }
    void AreaClear(bool) override { flow.NextArea(); }

private:
    void begin();
};

bool BeginMove(VEraseFlow& flow, const HintMove& move);  // and no tick
std::string Unbalanced(const VEraseMap& map);            // marks that a settled board must not have
}  // namespace VMatch3
