#include "game/match3/model/VEraseRandom.h"
#include "game/runtime/GameUtils/Random.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;
struct Play : Game {};

// A page full of obstacles: each random place gets one of these.
static VEraseMapData crowdedPage() {
    VEraseMapData page = PageOf(9, 9);
    auto layer = [&](const char* name) -> VEraseMapData::LayerData& {
        auto& l = page.layers.emplace_back();
        l.layer = name;
        l.elements.assign(81, "NULL");
        return l;
    };
    for (const char* name : {"SAND", "ICE", "WOOD", "JELLY", "CIRRUS", "SPIDER_NET"}) layer(name);
    constexpr std::pair<size_t, const char*> things[] = {
        {1, "SAND_L2"},      {1, "SPREAD_SAND"},   {2, "ICE_2"},    {3, "WOOD_2"},           {4, "JELLY_L2"},
        {5, "CIRRUS_L2"},    {6, "SPIDER_NET_L1"}, {0, "BALLOON"},  {0, "HANOI_L2"},         {0, "TIRE_L2"},
        {0, "STONE_L1"},     {0, "GIFT_BOX2"},     {0, "JAM_BAG2"}, {0, "SPREAD_SAND_JAR1"}, {0, "STATUE_2"},
        {0, "JEWELRY_BOX2"}, {0, "MATCH_BOMB"},    {0, "PAW"},      {0, "LINE_H"},           {0, "BOMB"},
        {0, "COLOR_ERASE"},  {0, "BULB_2"},        {0, "SHELL3"},   {0, "ENERGYBOMB_A"},     {0, "COIN"},
        {0, "DIAMOND"},      {0, "SQUARE_ERASE"}};
    for (auto& [l, name] : things) {
        auto i = static_cast<size_t>(VEraseRandom::Range(0, 71));
        page.layers[l].elements[i] = name;
    }
    page.targets.clear();
    for (const char* name : {"SAND", "WOOD", "JELLY", "HANOI", "SPREAD_SAND"}) page.targets.emplace_back().name = name;
    return page;
}

TEST_F(Play, SettlesAndCountsWhateverStandsOnThePage) {
    for (int seed = 1; seed <= 40; ++seed) {
        SCOPED_TRACE(seed);
        VEraseRandom::generator.SetSeed(seed);
        Random::Seed(seed);
        VEraseMapData page = crowdedPage();
        page.limit = 30;
        {
            VEraseMap map(page, nullptr, true);
            for (auto& t : page.targets) t.count = map.CountTargetInMapArea(map.Area(), *ParseEnum<VLvTarget>(t.name));
            page.targets.back().count = map.CountCellWithSpreadSandInMapArea(map.Area());
            VEraseRandom::generator.SetSeed(seed);
            Random::Seed(seed);
        }
        Shared<VEraseMapExtraData> settings;
        if (seed % 2) {
            settings = Shared<VEraseMapExtraData>::Make();
            settings->isNewBomb = settings->EnableSmallRockerArea = settings->EnableSlideDrop = seed % 4 == 1;
        }
        Playing play(page, settings);
        for (play.Settle(); !play.ended && !HasFailure();) {
            const auto moves = play.map.GetAllHintMoves();
            play.Make(GameUtils::RandomElement(moves));
            bool hasJar = play.map.CountElementOfGroup(VElementGroup::SPREAD_SAND_JAR, VElementLayer::OBJECT);
            for (auto& t : play.runtime.goal.targets) {
                if (t.target == VLvTarget::SPREAD_SAND && hasJar) continue;  // it hides the sand below it
                EXPECT_EQ(t.totalLeft(), play.map.CountTargetInMapArea(play.map.Area(), t.target))
                    << NameOf(t.target) << "\n"
                    << Drawn(play.map);
            }
        }
        if (HasFailure()) break;
    }
    Logged("shuffleRound");
}
