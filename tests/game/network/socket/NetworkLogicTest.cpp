#include "game/network/VGameNetwork.h"
#include "game/network/socket/VNetworkLogic.h"
#include "game/ui/VMainWaitingDialog.h"
#include "tests/game/playerdata/LivePlayer.h"

struct SocketState : LivePlayer {
    Ref<VNetworkLogic> network = Add<VNetworkLogic>();
};

TEST_F(SocketState, APoorConnectionIsMarkedUntilItIsGoodAgain) {
    Hear<GameEvents::NetworkSensitive>([](auto& e) { return std::string(e.isStable ? "good" : "poor"); });
    for (bool stable : {true, false, false, true}) VGameNetwork::handlerDic<NetworkStateSensitive>({stable});
    EXPECT_EQ(Heard(), "poor; poor; good");
}

TEST_F(SocketState, WhoeverWaitsIsShownOnceAndAlsoWhenTheLevelEnds) {
    Send(GameEvents::NetworkSetEnv::Create(VNetworkEnv::IN_GAMING));
    network->Handler().ShowWaiting(true);
    network->Handler().ShowWaiting(true);
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 1);
    Send(GameEvents::NetworkSetEnv::Create(VNetworkEnv::DEFAULT));
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 1);
    network->Handler().ShowWaiting(false);
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
}
