/*
 * Sends single messages to one piece of wood and counts the changes in the response. The response
 * is never played, so the wood keeps its level and can be hit as often as a test likes. A message
 * may come to nothing because its group or its chain has hit the element before, or because the
 * table gives no action for it.
 */
#include "game/match3/engine/VMsgUtil.h"
#include "game/tables/defs/VTableM3Msg.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;
struct Message : Game {
    static int Changes(Playing& play, VEraseElement& e, VMsgName msg, uint32_t group, uint32_t origin) {
        VEraseMsgResponse response;
        VMsgUtil::SendMsg(e, {.msg = msg, .group_id = group, .origin_group_id = origin}, play.flow, response);
        return response.modifes.Count();
    }
};

TEST_F(Message, HitsAnElementOnceForEachGroup) {
    Playing play("Aw4 A - A B");
    auto& wood = play.drawn->At(0, 0, VElementLayer::WOOD);
    auto hit = [&](uint32_t group) { return Changes(play, wood, MSG_LINE_ERASE, group, 0); };
    EXPECT_EQ(hit(5), 1);
    EXPECT_EQ(hit(5), 0);
    EXPECT_EQ(hit(0) + hit(0), 2) << "without a group, always";
    // Twenty other groups push group 5 out of the element's memory, which is limited, so that it
    // counts as new again.
    for (uint32_t other = 6; other < 26; ++other) hit(other);
    EXPECT_EQ(hit(5), 1) << "forgotten";
    EXPECT_EQ(Changes(play, wood, MSG_THREE, 30, 0), 0) << "not for it";
}

TEST_F(Message, HitsAnElementOfOneChainOnceInAWhile) {
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->EnableMultiEraseCD = true;
    Playing play("Aw4 A - A B", false, settings);
    auto& wood = play.drawn->At(0, 0, VElementLayer::WOOD);
    uint32_t group = 0;
    // A new group for each hit, so that a refusal can come from the origin alone.
    auto hit = [&](uint32_t origin) { return Changes(play, wood, MSG_LINE_ERASE, ++group, origin); };
    auto wait = [&](int ticks) {
        while (ticks--) play.flow.timeline().Tick();
    };
    EXPECT_EQ(hit(7), 1);
    wait(40);
    EXPECT_EQ(hit(7), 0);
    EXPECT_EQ(hit(8), 1) << "another chain";
    EXPECT_EQ(hit(0) + hit(0), 2);

    play.flow.BeginForecast();
    EXPECT_EQ(hit(9), 1);
    play.flow.EndForecast();
    EXPECT_EQ(hit(9), 1) << "a forecast is forgotten";
    wait(1);
    // Refused after 40 ticks and taken after 41. The refused hit in between did not start the wait
    // afresh, nor did the forecast.
    EXPECT_EQ(hit(7), 1);
    play.flow.Configure({.isEditor = true, .IsAiRun = true});
    // In an AI run of the editor there is no wait: the same chain hits twice within one tick.
    EXPECT_EQ(hit(7), 1);
}

TEST_F(Message, IsRefusedWhenTheTableNamesNoAction) {
    Playing play("Aw A - A B");
    Fill(const_cast<VTableM3Msg&>(VTableManager::GetM3Msg()),
         {{{"ID_ID", "wood"}, {"ID_LINE_ERASE", "fly"}, {"ID_BOMB_ERASE", "ignore"}, {"ID_EMPTY", "hold"}},
          {{"ID_ID", "flap"}, {"ID_LINE_ERASE", "default"}}});
    VMsgUtil::LoadTable();
    auto& wood = play.drawn->At(0, 0, VElementLayer::WOOD);
    // Shows which action has an effect: neither the ignored message nor the one with an unknown
    // action may use up the preset target, while hold takes it.
    play.map.presetPlaneTargets = {{0, 0}};
    Changes(play, wood, MSG_BOMB_ERASE, 1, 0);
    Changes(play, wood, MSG_LINE_ERASE, 2, 0);
    EXPECT_TRUE(Logged("No msg action: fly, group: WOOD"));
    EXPECT_EQ(play.map.presetPlaneTargets.Count(), 1);
    Changes(play, wood, MSG_EMPTY, 1, 0);
    EXPECT_TRUE(play.map.presetPlaneTargets.empty()) << "held: taken without effect";
}
