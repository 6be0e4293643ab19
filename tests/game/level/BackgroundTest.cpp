// What is seen behind the board.
#include "game/playerdata/VUserDataLogic.h"
#include "tests/game/level/LiveLevel.h"

using namespace VMatch3;

struct LevelBackground : LiveLevel {
    LevelBackground() { const_cast<VTableHouse::Entry&>(*VTableManager::GetHouseByID(1)).LevelBg = "sea;snow;desert"; }
    std::string Of(int level, VGameMode mode = VGameMode::NORMAL) const {
        VEraseManager::SetMatchBackground(*page, level, mode, false);
        return VEraseManager::CurrentMatchBackground;
    }
    const Shared<VEraseMapData> page = PagesOf(1).back();
};

TEST_F(LevelBackground, StaysForAGroupOfLevelsAndThenIsAnother) {
    EXPECT_EQ(Of(10), "MatchBackgroud/garden");
    EXPECT_EQ(VEraseManager::BackgroundSprite(), "@garden");
    std::string before = Of(10);
    for (int first = 11; first < 100; first += 10) {
        const std::string now = Of(first);
        EXPECT_NE(now, before);
        EXPECT_EQ(Of(first + 9), now);
        EXPECT_EQ(Of(first), now);
        before = now;
    }
    page->backgroundPath = "own";
    EXPECT_EQ(Of(5), "own");
    EXPECT_EQ(Of(5, VGameMode::PALACE), "MatchBackgroud/background_palace");
}

TEST_F(LevelBackground, IsHisOwnForTheNextPlayer) {
    const std::string his = Of(15);
    const Own<VUserData> he = Own<VUserData>::Make();
    he->FromJson(ToJson(*user));
    for (int first = 21; first < 60; first += 10) {
        Of(first);  // somebody else is further
        VUserDataLogic::ReplaceRecord(*he);
        EXPECT_EQ(Of(15), his) << first;
    }
}
