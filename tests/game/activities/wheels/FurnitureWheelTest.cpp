// The wheel whose main reward is a look of a festival's furniture.
#include "game/activities/wheels/VWheelData.h"
#include "game/ads/VRvType.h"
#include "game/festival/FestivalNow.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/VTimeUtils.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/festival/Festivalgoer.h"
#include "tests/game/home/Homes.h"

namespace {
struct FurnitureWheel : Festivalgoer {
    static constexpr int Hall = 2805, Throne = 280505, WheelLook = 4;
    static Ref<VFurnitureGroupData> Group() { return Player().ownedHouses->GetFurGroupDataById(Throne); }
    static VWheelData& Wheel() { return *Group()->GetWheelData(WheelLook); }
    void EnterTheHall() {
        constexpr int halloween = 57;
        ComeOnDay(halloween);
        GoToRoom(Hall);
        Furnish(Player().ownedHouses->currentRoom(), 9);
        GoToRoom(1);
        GoToRoom(Hall);
    }
    static void LeaveOnlyTheMainReward() {
        for (int i = 0; i < VWheelUtils::MAIN; ++i) Wheel().ClaimReward(i, false);
    }
    static void OpenOffer() {
        ConfirmLook(Throne, WheelLook);
        ASSERT_EQ(Top(), "Main_Festival_Get_fur_Dialog");
    }
};
}  // namespace

TEST_F(FurnitureWheel, IsAWayToALookOfAFestival) {
    EnterTheHall();
    OpenOffer();
    LookAt("throne_offer");
    LeaveOnlyTheMainReward();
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
    ExpectHomeHasItsButtons();
}

TEST_F(FurnitureWheel, GivesALookThatGemsBuyToo) {
    EnterTheHall();
    Player().ModifyGems(600, true);
    const int gems = Player().GetGems();
    OpenOffer();
    Tap("OnCostGem");
    World::Run(4);
    EXPECT_EQ(Player().GetGems(), gems - 600);
    EXPECT_EQ(Group()->selectShowId(), WheelLook);
}

TEST_F(FurnitureWheel, GivesALookThatAPackBringsToo) {
    EnterTheHall();
    OpenOffer();
    Tap("OnIAP");
    Pay();
    World::Run(3);
    EXPECT_FALSE(IsOpen("Main_Festival_Get_fur_Dialog"));
    EXPECT_TRUE(Group()->hasOwnedSelectShowId(WheelLook));
    Shot("throne_bought");
    BackHome();
    ExpectHomeHasItsButtons();
}

TEST_F(FurnitureWheel, AVideoOverMidnightLeavesTheNewDaysFreeSpin) {
    EnterTheHall();
    Device().hasAdverts = true;
    Wheel().SetLeftFreeTimes(0);
    OpenOffer();
    Tap("OnWheel");
    ASSERT_TRUE(RunUntil([] { return GameUtils::CheckRvAvailable(VRvType::luckyWheel); }));
    const GameDate now = GameDate::Now();
    OnTheCalendar::Skip(now.Date().AddDays(1) - now - 2);  // `now` is a whole second
    EXPECT_EQ(Wheel().LeftFreeTimes(), 0);
    Tap("OnClickSpin");
    ASSERT_TRUE(RunUntil([] { return Wheel().TotalSpinCount() == 1; }, 10));
    EXPECT_EQ(Wheel().LeftFreeTimes(), 1);
    EXPECT_GT(Wheel().CDLeftSecs(), 0);
}

TEST_F(FurnitureWheel, EndsWithItsFestival) {
    EnterTheHall();
    Wheel().SetLeftFreeTimes(1);
    OpenOffer();
    Tap("OnWheel");
    PassDays(FestivalNow::CurrentRunningFestivalLeftSecs() / VTimeUtils::One_Day_Second);
    EXPECT_FALSE(IsOpen("Main_Lucky_Wheel_Dialog"));
    World::Find<VDecorationSelectPanel>()->onCancel();
    World::Run(2);
    ExpectHomeHasItsButtons();
}

TEST_F(FurnitureWheel, LeadsBackToTheLooksWhenItWasLeftBeforeItStopped) {
    EnterTheHall();
    LeaveOnlyTheMainReward();
    Wheel().SetLeftFreeTimes(1);
    OpenOffer();
    Tap("OnWheel");
    Tap("OnClickSpin");
    VUIManager::OnBackKey();
    World::Run(3);
    EXPECT_FALSE(IsOpen("Main_Festival_Get_fur_Dialog")) << "the look is his";
    World::Find<VDecorationSelectPanel>()->onConfirm();
    World::Run(4);
    EXPECT_EQ(Group()->selectShowId(), WheelLook);
    ExpectHomeHasItsButtons();
}
