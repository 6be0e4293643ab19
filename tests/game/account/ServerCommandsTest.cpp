#include "game/account/login/VServerCommandLogic.h"

#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "tests/Hearing.h"
#include "tests/game/playerdata/Player.h"

struct ServerCommands : Player, Hearing {
    ServerCommands() { SceneObject::Make("VServerCommandLogic")->Add<VServerCommandLogic>(); }
};

TEST_F(ServerCommands, RunOnce) {
    Hear<GameEvents::OperationRoomInDebug>("rooms");
    auto order = [] {
        Send(GameEvents::ServerDebugCommand::Create({"a,test", "b", ",test", "c,later", "d,test,more"}));
    };
    order();
    World::Run(5);
    Send(GameEvents::ClearRoomCache::Create(1));
    World::Run(5);
    EXPECT_EQ(Heard(), "");  // it is not settled which save counts
    Send(GameEvents::UserLoadRemote::Create(VRecordMergeResult::UseLocal, false));
    Send<GameEvents::LoginFinished>();
    World::Run(1.4);
    EXPECT_EQ(Heard(), "");
    World::Run(0.2);
    EXPECT_EQ(Heard(), "rooms");
    World::Run(3);
    EXPECT_EQ(Heard(), "rooms");
    EXPECT_EQ(Join(user->PassCommandIds(), " "), "a d");

    order();
    Send(GameEvents::UserLoadRemote::Create(VRecordMergeResult::UseServer, false));
    Send(GameEvents::ClearRoomCache::Create(1));
    World::Run(5);
    EXPECT_EQ(Heard(), "");
}

// The commands are for an account that has been left: before it was settled which save counts, or after.
TEST_F(ServerCommands, ReachNobodyElse) {
    user->SetLevel(30);
    auto settle = [] {
        Send(GameEvents::UserLoadRemote::Create(VRecordMergeResult::UseServer, false));
        Send(GameEvents::ClearRoomCache::Create(1));
    };
    VGameNetwork::LoginByTokenOrDid("");
    World::Run(1);
    for (const std::string& present : {std::string("another"), VGameNetwork::uid()}) {
        Send(GameEvents::ServerDebugCommand::Create({"x,clearUserData"}));
        user->SetUserId(present);
        settle();
        VUserDataLogic::ReplaceRecord(*user);
        World::Run(2);
        EXPECT_EQ(user->GetLevel(), 30) << present;
    }
}

TEST_F(ServerCommands, CanStartAPlayerAnew) {
    user->SetLevel(30);
    user->SetPassCommandId("before");
    user->currentRunningStory = "interrupted";
    Send(GameEvents::ServerDebugCommand::Create({"x,clearUserData"}));
    Send(GameEvents::UserLoadRemote::Create(VRecordMergeResult::UseServer, false));
    Send(GameEvents::ClearRoomCache::Create(1));
    World::Run(2);
    EXPECT_EQ(user->GetLevel(), 1);
    EXPECT_EQ(user->currentRunningStory->value_or(""), "");
    EXPECT_EQ(Join(user->PassCommandIds(), " "), "before x");
}
