#include "game/match3/model/VEraseRandom.h"
#include "game/runtime/GameUtils/Random.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;
struct Play : Game {};

// A page full of obstacles, each in a random place.
static VEraseMapData crowdedPage() {
    const std::pair<const char*, List<const char*>> thingsByLayer[] = {
        {"SAND", {"SAND_L2", "SPREAD_SAND"}},
        {"ICE", {"ICE_2"}},
        {"WOOD", {"WOOD_2"}},
        {"JELLY", {"JELLY_L2"}},
        {"CIRRUS", {"CIRRUS_L2"}},
        {"SPIDER_NET", {"SPIDER_NET_L1"}},
        {"OBJECT",
         {"BALLOON",  "HANOI_L2",     "TIRE_L2",      "STONE_L1", "GIFT_BOX2", "JAM_BAG2",    "SPREAD_SAND_JAR1",
          "STATUE_2", "JEWELRY_BOX2", "MATCH_BOMB",   "PAW",      "LINE_H",    "BOMB",        "COLOR_ERASE",
          "BULB_2",   "SHELL3",       "ENERGYBOMB_A", "COIN",     "DIAMOND",   "SQUARE_ERASE"}}};
    VEraseMapData page = PageOf(9, 9);
    const int cells = page.width * page.height;
    const int belowGenerators = cells - page.width;  // new pieces come in the uppermost row
    for (auto& [name, things] : thingsByLayer) {
        auto layer = page.GetLayerData(*ParseEnum<VElementLayer>(name));
        if (!layer) {
            layer = &page.layers.emplace_back();
            layer->layer = name;
            layer->elements.assign(static_cast<size_t>(cells), "NULL");
        }
        for (const char* thing : things)
            layer->elements[static_cast<size_t>(VEraseRandom::Range(0, belowGenerators - 1))] = thing;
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
        {  // counts what the same seed puts on the board that is played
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
