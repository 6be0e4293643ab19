// A board with its views, played without a level around it:
//
//   OnScreen play(R"(
//       A B A
//       B A B )");
//   play.Swap({1, 0}, {1, 1});
//   play.Settle();                                // until the rules wait and the effects are over
//   EXPECT_EQ(Misplaced(*play.board), "");
#pragma once
#include "game/board/VEraseMapBoard.h"
#include "game/board/anim/VPredefinedAnim.h"
#include "game/match3/engine/VEraseFlow.h"
#include "tests/game/match3/BoardText.h"

namespace VMatch3 {
struct OnScreen : IEraseFlowListener {
    static constexpr Box mapArea{-580, -470, 1160, 940};

    explicit OnScreen(std::string_view drawn, bool refills = true);  // already started, and at rest
    explicit OnScreen(const VEraseMapData& page);                    // waits for Start
    ~OnScreen() override;

    Own<TextBoard> drawn;
    Own<VEraseMap> made;
    VEraseMap& map;
    Shared<VEraseRuntimeData> runtime;
    Ref<VEraseMapBoard> board = Instantiate<VEraseMapBoard>("Dialogs/Game_Map_Board");
    VPredefinedAnim& anims = *board->prefinedAnim();
    VEraseFlow flow{*runtime, anims, this};
    bool hasEnded = false, isPanning = false;
    List<std::string> sounds;

    void Start(bool hasBonus = false);
    void Run(double seconds, double frameSeconds = 0.02);
    void Settle(double frameSeconds = 0.06);
    bool Swap(VCoordinate from, VCoordinate to) { return flow.Swap(from, to); }
    void MoveAtRandom();
    void Film(const std::string& name, int pictures, double secondsApart);  // with SHOTS only; else it just runs
    Ref<VEraseElementView> ViewAt(VCoordinate co, VElementLayer layer = VElementLayer::OBJECT) const;

private:
    void Show();
    void EraseEnd(bool) override { hasEnded = true; }
    void AreaClear(bool) override;
};

// Elements without their view in its place and at rest, and views without their element.
std::string Misplaced(const VEraseMapBoard& board);
List<std::string> EffectsOn(const VEraseMapBoard& board);  // by name

// A page with these elements among random pieces, each on its own layer.
struct Placed {
    VCoordinate co;
    VElementName name;
    std::string param{};
};
VEraseMapData PageWith(int width, int height, const List<Placed>& placed);
List<VEraseMapData> RarePages();  // with what no level of the content has

int Plays();  // how often tests shall play each level: PLAYS=50 ./test BoardViews
}  // namespace VMatch3
