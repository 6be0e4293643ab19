// The wheel whose main reward is a look of a festival's furniture.
#include "game/activities/wheels/VWheelData.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/VGameRuntime.h"
#include "tests/game/festival/Festivalgoer.h"
#include "tests/game/home/Homes.h"

namespace {
struct FurnitureWheel : Festivalgoer {
    static constexpr int Hall = 2805, Throne = 280505, WheelLook = 4;
    static Ref<VFurnitureGroupData> Group() { return Player().ownedHouses->GetFurGroupDataById(Throne); }
    static VWheelData& Wheel() { return *Group()->GetWheelData(WheelLook); }
    void EnterTheHall() {
        ComeOnDay(57);
        GoToRoom(Hall);
        Furnish(Player().ownedHouses->currentRoom(), 9);
        GoToRoom(1);
        GoToRoom(Hall);
    }
    static void OpenOffer() {
        auto view = VGameRuntime::GetLogic<VGameHomeLogic>()->GetFurnitureGroupViewForId(Throne);
        Send(GameEvents::HomeSelectFurnitureGroup::Create(view, "main"));
        World::Run(1);
        auto panel = World::Find<VDecorationSelectPanel>();
        TapOn(panel->NodeOf(WheelLook)->object);
        World::Run(1);
        Shot("throne_on_trial");
        panel->onConfirm();
        World::Run(1);
        ASSERT_EQ(Top(), "Main_Festival_Get_fur_Dialog");
    }
};
}  // namespace

TEST_F(FurnitureWheel, IsAWayToALookOfAFestival) {
    EnterTheHall();
    OpenOffer();
    LookAt("throne_offer");
    for (int i = 0; i < VWheelUtils::MAIN; ++i) Wheel().ClaimReward(i, false);
    Wheel().SetLeftFreeTimes(1);
    Tap("OnWheel");
    EXPECT_EQ(Top(), "Main_Lucky_Wheel_Dialog");
    LookAt("throne_wheel");
    Tap("OnClickSpin");
    ASSERT_TRUE(RunUntil([] { return Top() == "Main_Lucky_Wheel_Reward_Dialog"; }, 9));
    World::Run(1);
    LookAt("throne_won");
    Tap("OnClose");
    World::Run(3);
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_EQ(Group()->selectShowId(), WheelLook);
    Shot("throne_in_its_room");
}

TEST_F(FurnitureWheel, IsNotTheOnlyWay) {
    EnterTheHall();
    Player().ModifyGems(600, true);
    const int gems = Player().GetGems();
    OpenOffer();
    Tap("OnCostGem");
    World::Run(4);
    EXPECT_EQ(Player().GetGems(), gems - 600);
    EXPECT_EQ(Group()->selectShowId(), WheelLook);
}

TEST_F(FurnitureWheel, OrAPackBringsIt) {
    EnterTheHall();
    OpenOffer();
    Tap("OnIAP");
    Pay();
    World::Run(3);
    EXPECT_FALSE(IsOpen("Main_Festival_Get_fur_Dialog"));
    EXPECT_TRUE(Group()->hasOwnedSelectShowId(WheelLook));
    Shot("throne_bought");
}
