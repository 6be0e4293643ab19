#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/pass/VBattlePassItemChild.h"
#include "game/playerdata/EnergyData.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/shop/Customer.h"

namespace {
using Pass = VBattlePassHelper;

struct BattlePass : Customer {
    BattlePass() { OnTheCalendar::SetGameTime(DateTime::Of(2026, 3, 4, 12)); }
    static VBattlePassData& Season() { return *Player().battlePassData; }
    static void Close() {
        VUIManager::OnBackKey();
        World::Run(1.5);
    }

    // At home, with nothing in front.
    static void ComeHome() {
        Arrive();
        World::Run(3);
        for (int closed = 0; Top() != "Main_Dialog" && closed < 8; ++closed) Close();
        ASSERT_EQ(Top(), "Main_Dialog");
    }
    static void OpenPass() {
        Send<GameEvents::ClickBattlePassIcon>();
        World::Run(2);
        ASSERT_EQ(Top(), "Main_Battle_Pass_Dialog");
    }
};
}  // namespace

TEST_F(BattlePass, ANewPlayerOfItFindsItAndClaims) {
    ArriveAt(12);
    EXPECT_EQ(Season().state(), VPeriodState::OPEN);
    Shot("pass_home");
    OpenPass();
    Shot("pass_first");
}
