#include "game/activities/gifts/VPlayerBackLogic.h"

#include "game/network/VGameNetwork.h"
#include "game/tables/defs/VTableFeature.h"
#include "game/ui/VGameDialogBase.h"
#include "tests/Hearing.h"
#include "tests/game/playerdata/Player.h"
#include "tests/game/shell/Pop.h"

struct PlayerBack : Player, Hearing {
    PlayerBack() {
        Fill(VTableManager::GetFeature(), {{{"ID_ID", "1"}, {"ID_IS_PLAYER_BACK", "1"}}});
        Fill(VTableManager::GetGameConfig(), {{{"ID_ID", "1"},
                                               {"ID_PLAYER_BACK_TIME", "7"},
                                               {"ID_PLAYER_BACK_LEVEL", "5"},
                                               {"ID_PLAYER_BACK_CHEST", "3"}}});
        SceneObject::Make("VPlayerBackLogic")->Add<VPlayerBackLogic>();
    }
};

TEST_F(PlayerBack, WhoWasAwayForAWeekIsWelcomedWithAGift) {
    Fill(VTableManager::GetItem(), {{{"ID_ID", "501"}, {"ID_TYPE", "coin"}, {"ID_ICON", "coin"}}});
    Fill(VTableManager::GetChest(), {{{"ID_ID", "3"},
                                      {"ID_ITEM_ID_1", "501"},
                                      {"ID_NUM_1", "2"},
                                      {"ID_ITEM_ID_3", "502"},
                                      {"ID_NUM_3", "1"},
                                      {"ID_ITEM_ID_4", "503"}}});
    Hear<GameEvents::UserAddItemWithAnim>(
        [](auto& e) { return Format("{0}x{1}@{2}", e.itemId, e.count, e.startPos.x); });
    user->SetLevel(5);
    constexpr int week = 7 * 86400;
    auto away = [&](int seconds) {
        user->SetLastOnlineTime(ServerTime::Now() - seconds);
        Send<GameEvents::LoginFinished>();
        const auto dialog = Pop(VPopEvent::regress_reward);
        return dialog ? dialog->dialogName : "";
    };
    EXPECT_EQ(away(week - 1), "");
    EXPECT_EQ(away(week), "Main_Player_Back_Dialog");
    EXPECT_EQ(away(60), "Main_Player_Back_Dialog") << "he was killed before he took it";
    for (int i = 0; i < 2; ++i) Send(GameEvents::GetRegressReward::Create({{7, 0, 0}}));
    EXPECT_EQ(Heard(), "501x2@7; 502x1@0");
    EXPECT_EQ(away(60), "");
    user->SetLevel(4);
    EXPECT_EQ(away(week), "");
}

// He is on a slow network: the repeat of an earlier login goes on meanwhile.
TEST_F(PlayerBack, OnlyWhoIsOnlineIsNotedAsOnline) {
    auto isNoted = [this] {
        user->SetLastOnlineTime(ServerTime(5));
        World::Run(31);
        return user->lastOnlineTime() != ServerTime(5);
    };
    Send<GameEvents::LoginFinished>();
    EXPECT_FALSE(isNoted());
    VGameNetwork::login.Note(LoginChange::Begin);
    VGameNetwork::login.Note(LoginChange::Finish);
    EXPECT_TRUE(isNoted());
}
