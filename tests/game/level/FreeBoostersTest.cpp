#include "game/level/modes/VEraseGameLogic.h"

#include "game/playerdata/VM3UserData.h"
#include "tests/game/playerdata/Player.h"

struct FreeBoosters : Player {
    FreeBoosters() { SceneObject::Make("VEraseGameLogic")->Add<VMatch3::VEraseGameLogic>(); }
};

TEST_F(FreeBoosters, ABoosterIsFreeInTheLevelThatBringsIt) {
    Fill(VTableManager::GetBooster(), {{{"ID_ID", "a"}, {"ID_UNLOCK_LEVEL", "8"}, {"ID_UNLIMITED_INTRO", "1"}},
                                       {{"ID_ID", "b"}, {"ID_UNLOCK_LEVEL", "8"}, {"ID_UNLIMITED_INTRO", "0"}},
                                       {{"ID_ID", "c"}, {"ID_UNLOCK_LEVEL", "9"}, {"ID_UNLIMITED_INTRO", "1"}}});
    auto free = [&](int level) {
        Send(UserDataProps::Level::Create(level));
        std::string all;
        for (const char* booster : {"a", "b", "c"})
            if (user->m3UserData->IfBoosterUnlimitedInCurrentLevel(booster)) all += booster;
        return all;
    };
    EXPECT_EQ(free(8), "a");
    EXPECT_EQ(free(9), "c");
    EXPECT_EQ(free(10), "");
}
