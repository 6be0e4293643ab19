// The wheels: what they give, what a spin costs, and where they stop.
#include "engine/data/Json.h"
#include "game/activities/wheels/VGiftWheelButton.h"
#include "game/activities/wheels/VGiftWheelData.h"
#include "game/activities/wheels/VGiftWheelHelper.h"
#include "game/activities/wheels/VLuckyWheelHelper.h"
#include "game/activities/wheels/VLuckyWheelIcon.h"
#include "game/activities/wheels/VMainEventLuckyWheelDialog.h"
#include "game/activities/wheels/VMainGiftLuckyWheelDialog.h"
#include "game/activities/wheels/VMainGiftWheelRewardDialog.h"
#include "game/activities/wheels/VMainLuckyWheelDialog.h"
#include "game/activities/wheels/VUserLuckyWheelData.h"
#include "game/activities/wheels/WheelAngles.h"
#include "game/ads/VRvType.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/GameUtils/Text.h"
#include "tests/Templates.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/festival/Festivalgoer.h"
#include "tests/game/playerdata/Player.h"
#include "tests/game/shop/Customer.h"

namespace {
constexpr int EVENT_WHEEL = 1, GIFT_WHEEL = 7, MAIN = VWheelUtils::MAIN;
constexpr int PACK_FOR_6_YUAN = 1, PACK_FOR_30_YUAN = 2;
constexpr const char* GIFT_REWARD = "Main_Gift_Wheel_Reward_Dialog";

struct WheelRecord : Player {
    WheelRecord() { LoadTexts(); }
    static int WeightOfOthers(const VWheelData& wheel) {  // than the main reward
        int sum = 0;
        for (int i = 0; i < MAIN; ++i) sum += wheel.WheelCfg()->GetRewardWeightByIndex(i);
        return sum;
    }
};

struct Wheels : Customer {
    Wheels() {
        OnTheCalendar::SetGameTime(GameDate::Of(2026, 3, 4, 12));
        OnTheCalendar::PutOnCalendar("lucky_wheel", {2701, 2702}, 7);
        OnTheCalendar::PutOnCalendar("gift_wheel", {2711, 2712}, 4, 3);
        EarlierRun([] {
            Start();
            ReachLevel(40);
            PassTheOpening();
            World::Run(2);
        });
    }
    static VUserLuckyWheelData& Lucky() { return VLuckyWheelHelper::LuckyWheelData(); }
    static VGiftWheelData& Gift() { return VGiftWheelHelper::GiftWheelData(); }
    static void OpenLuckyWheel() {
        VLuckyWheelHelper::OpenLuckyWheelDialog();
        World::Run(1);
    }
    static void OpenGiftWheel() {
        VGiftWheelHelper::ShowWheelDialog(VGiftWheelOpenScene::FromDefault);
        World::Run(1);
    }
    // All that he may win, as one text.
    static std::string Possessions() {
        auto& user = Player();
        return Format("{0} {1} {2} {3}", user.GetCoins(), user.GetGems(), user.energyData->UnlimitedTimeStamp(),
                      ToJson(*user.m3UserData)["_booster"].dump() +
                          ToJson(*user.m3UserData)["_boosterUnlimitedTimeStamp"].dump());
    }
    static void WaitOut() { OnTheCalendar::Skip(VLuckyWheelHelper::GetNextFreeCountdown() + 1); }
};

struct WheelOfAFestival : Festivalgoer {};
}  // namespace

TEST_F(WheelRecord, GivesByWeightAndItsMainRewardInTime) {
    constexpr int wheels = 10000;
    VWheelData turned(user.get(), EVENT_WHEEL);
    auto row = turned.WheelCfg();
    int firsts[VWheelUtils::SLOTS] = {};
    for (int n = 0; n < wheels; ++n) {
        VWheelData wheel(user.get(), EVENT_WHEEL);
        for (int spin = 0; spin < VWheelUtils::SLOTS; ++spin) {
            const auto draw = wheel.RandomReward();
            ASSERT_TRUE(draw);
            ASSERT_EQ(wheel.GetWheelData()[draw->rewardIdx], 0) << "taken before";
            if (spin == 0) ++firsts[draw->rewardIdx];
            if (draw->rewardIdx == MAIN) ASSERT_TRUE(spin >= row->MainRewardMin && spin < row->MainRewardMax);
            wheel.ClaimReward(draw->rewardIdx, false);
        }
        ASSERT_FALSE(wheel.RandomReward());
        ASSERT_EQ(wheel.LeftFreeTimes(), 0);
    }
    const int weights = WeightOfOthers(turned);
    for (int i = 0; i < MAIN; ++i) EXPECT_NEAR(firsts[i], wheels * row->GetRewardWeightByIndex(i) / weights, 200) << i;
}

TEST_F(WheelRecord, ThatKeepsItsRewardsCountsUpToTheMainOne) {
    constexpr int spins = 10000;
    VWheelData wheel(user.get(), GIFT_WHEEL);
    auto row = wheel.WheelCfg();
    int given[VWheelUtils::SLOTS] = {}, since = 0;
    for (int turn = 0; turn < spins / 10; ++turn) {
        List<int> drawn;
        for (int i = 0; i < 10; ++i) {
            const int index = wheel.RandomReward(drawn)->rewardIdx;
            ASSERT_LT(since, row->MainRewardMax);
            if (index == MAIN) ASSERT_GE(since, row->MainRewardMin);
            since = index == MAIN ? 0 : since + 1;
            ++given[index];
            drawn.push_back(index);
        }
        wheel.ClaimMultipleReward(drawn);
        ASSERT_EQ(wheel.TotalSpinCount(), since);
    }
    const int others = spins - given[MAIN], weights = WeightOfOthers(wheel);
    for (int i = 0; i < MAIN; ++i) EXPECT_NEAR(given[i], others * row->GetRewardWeightByIndex(i) / weights, 200) << i;
}

TEST_F(WheelRecord, HasItsSpinsOnceADay) {
    Fill(VTableManager::GetLuckyWheel(), {{{"ID_ID", "9"}, {"ID_FREE_TIMES", "2"}, {"ID_FREE_TIMES_RESET", "1"}},
                                          {{"ID_ID", "8"}, {"ID_FREE_TIMES", "2"}, {"ID_FREE_TIMES_TYPE", "1"}}});
    Clock::SetUtc(GameDate::Of(2026, 2, 1, 12).Utc());
    VWheelData wheel(user.get(), 9);
    for (int day = 0; day < 40; ++day) {
        EXPECT_EQ(wheel.LeftFreeTimes(), 2) << day;
        wheel.ClaimReward(0, false);
        wheel.ClaimReward(0, false);
        EXPECT_EQ(wheel.LeftFreeTimes(), 0) << day;
        Clock::SetUtc(Clock::Utc().AddDays(1));
    }
    VWheelData one(user.get(), 8), other(user.get(), 8);
    one.ClaimReward(0, false);
    EXPECT_EQ(other.LeftFreeTimes(), 1) << "counted by wheel";
    VWheelData gone(user.get(), 777);
    EXPECT_FALSE(gone.RandomReward());
    EXPECT_EQ(gone.LeftFreeTimes(), 0);
}

TEST_F(WheelRecord, IsNotShutByWhatWasNotedUnderAWrongDate) {
    Fill(VTableManager::GetLuckyWheel(),
         {{{"ID_ID", "9"}, {"ID_FREE_TIMES", "1"}, {"ID_FREE_TIMES_RESET", "1"}, {"ID_RV_ADS_CD_COMMON", "600"}}});
    VWheelData wheel(user.get(), 9);
    Clock::SetUtc(Clock::Utc().AddDays(20));
    wheel.ClaimReward(0, false);
    wheel.ClaimReward(0, false);
    EXPECT_EQ(wheel.LeftFreeTimes(), 0);
    EXPECT_EQ(wheel.CDLeftSecs(), 600);
    Clock::SetUtc(Clock::Utc().AddDays(-20));
    EXPECT_EQ(wheel.LeftFreeTimes(), 1);
    EXPECT_EQ(wheel.CDLeftSecs(), 0);
}

TEST_F(Wheels, StopWhereTheDrawFell) {
    ComeHome();
    Gift().WheelData().SetLeftFreeTimes(100);
    for (int n = 0; n < 12; ++n) {
        OpenGiftWheel();
        const std::string before = Possessions();
        Tap("OnClickSpin");
        EXPECT_NE(Possessions(), before) << "his before the wheel stops";
        if (n == 0) Shot("gift_wheel_turning");
        ASSERT_TRUE(RunUntil([] { return Top() == GIFT_REWARD; }, 9));
        auto wheel = VUIManager::FindDialogByName("Main_Gift_Wheel_Dialog");
        // The sector that is nearest to the pointer is the one that shines.
        Ref<VMainLuckyWheelItemReward> highest;
        for (const auto& slot : wheel->object->GetBelow<VMainLuckyWheelItemReward>())
            if (!highest || slot->flyStart().y > highest->flyStart().y) highest = slot;
        World::Run(0.7);
        auto shown = VUIManager::GetTop()->object->GetBelow<VSimpleRewardItem>();
        ASSERT_FALSE(shown.empty());
        EXPECT_EQ(highest->WheelRewardItem().ItemEntry->Id, shown[0]->ItemId);
        EXPECT_EQ(highest->WheelRewardItem().Count, shown[0]->ItemNum);
        if (n == 0) LookAt("gift_wheel_reward");
        Tap("OnClose");
        VUIManager::OnBackKey();
        World::Run(1);
    }
    EXPECT_EQ(Gift().WheelData().LeftFreeTimes(), 88);
}

TEST_F(Wheels, TakeASpinAndGiveItsRewardWhateverIsKilled) {
    EarlierRun([] {
        ComeHome();
        Gift().WheelData().SetLeftFreeTimes(15);
        World::Run(2);
    });
    for (int left : {15, 14}) {
        EarlierRun([left] {
            ComeHome();
            EXPECT_EQ(Gift().WheelData().LeftFreeTimes(), left);
            if (left < 15) EXPECT_EQ(Possessions(), Preferences.GetString("had"));
            OpenGiftWheel();
            Send<GameEvents::CheckMainDialogMenu>();  // the home below it looks at its buttons anew at any time
            TapOn(ButtonOf(VUIManager::GetTop()->object, "OnClickSpin"));
            World::Frame();
            World::Frame();
            Preferences.SetString("had", Possessions());
            Preferences.Save();
        });
    }
    ComeHome();
    OpenGiftWheel();
    LookAt("gift_wheel");
    Tap("OnClickMultipleSpin");
    EXPECT_EQ(Gift().WheelData().LeftFreeTimes(), 3);
    LookAt("gift_wheel_ten");
    Tap("OnClickSkipAnim");
    ASSERT_TRUE(RunUntil([] { return Top() == GIFT_REWARD; }, 9));
    VUIManager::OnBackKey();
    EXPECT_EQ(Top(), GIFT_REWARD) << "not all of it is there";
    World::Run(5);
    LookAt("gift_wheel_ten_rewards");
    Tap("OnClose");
    EXPECT_EQ(Top(), "Main_Gift_Wheel_Dialog");
    VUIManager::OnBackKey();
    World::Run(3);
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(Wheels, OpenFromTheHomeAndTheGiftWheelLeadsToTheShopWhenItHasNoSpin) {
    ComeHome();
    const auto home = VUIManager::GetTop()->object;
    home->GetBelow<VLuckyWheelIcon>(true)[0]->OnButton();  // with so many events it may be folded away
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Event_Lucky_Wheel_Dialog");
    VUIManager::OnBackKey();
    World::Run(1);
    home->GetBelow<VGiftWheelButton>(true)[0]->OnButton();
    World::Run(1);
    ASSERT_EQ(Top(), "Main_Gift_Wheel_Dialog");
    ASSERT_EQ(Gift().WheelData().LeftFreeTimes(), 0);
    Tap("OnClickSpin");
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Shop_Dialog") << "a purchase earns spins";
}

TEST_F(Wheels, ShowNothingMoreOnceTheyAreLeft) {
    const auto begin = [] {
        Random::Seed(1);  // each turn takes as long
        OpenGiftWheel();
        VUIManager::GetTop()->object->Call("OnClickSpin");
    };
    ComeHome();
    Gift().WheelData().SetLeftFreeTimes(3);
    begin();
    const double begun = Clock::time;
    ASSERT_TRUE(RunUntil([] { return Top() == GIFT_REWARD; }, 9));
    const double turn = Clock::time - begun;
    CloseAll();
    begin();
    World::Run(turn - 0.1);
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(WheelOfAFestival, LeadsBackToItOnceThoughItIsLeftAsItCloses) {
    constexpr double untilItCloses = 1.3;  // by itself, when the reward has gone
    Server().settings.calendar->erase("gift_wheel");
    ComeOnDay(2);
    VGiftWheelData& gift = VGiftWheelHelper::GiftWheelData();
    gift.Open(5, 2711, GIFT_WHEEL);
    gift.Close();
    gift.WheelData().SetLeftFreeTimes(1);
    VGiftWheelHelper::ShowWheelDialog(VGiftWheelOpenScene::FromFestivalDetail);
    World::Run(1);
    Tap("OnClickSpin");
    ASSERT_TRUE(RunUntil([] { return Top() == GIFT_REWARD; }, 9));
    World::Run(2);
    int opened = 0;
    VEventManager::Instance()->Listen<VUIEvents::DialogPush>(
        [&](auto& e) { opened += e.dialogName == "Main_Festival_Detail_Dialog"; });
    VUIManager::OnBackKey();
    ASSERT_TRUE(RunUntil([] { return Top() == "Main_Gift_Wheel_Dialog"; }, 2));
    World::Run(untilItCloses - 0.15);
    VUIManager::OnBackKey();
    World::Run(2);
    EXPECT_EQ(opened, 1);
}

TEST_F(Wheels, TheMainRewardShines) {
    ComeHome();
    const auto reward = FlyingReward::Grant(VItemType::COIN, 300, "test");
    auto dialog = VUIManager::PushDialog<VMainGiftWheelRewardDialog>(GIFT_REWARD);
    dialog->Init({reward, reward}, {0, MAIN});
    World::Run(3);
    LookAt("gift_wheel_main_reward");
    std::string shining;
    for (const auto& image : VUIManager::GetTop()->object->GetBelow<Image>(true))
        if (image->object->name == "mainMark" && image->object->Parent()->Active())
            shining += image->object->Active() ? "1" : "0";
    EXPECT_EQ(shining, "01");
}

TEST_F(Wheels, OfTheEventFollowEachOtherUntilAllAreEmpty) {
    ComeHome();
    ASSERT_TRUE(Lucky().IsOpen());
    LookAt("wheels_home");
    OpenLuckyWheel();
    LookAt("lucky_wheel");
    int spins = 0, mains = 0;
    while (Lucky().IsOpen() && spins < 30) {
        WaitOut();
        World::Run(2);
        Tap("OnClickSpin");
        ++spins;
        EXPECT_GT(VLuckyWheelHelper::GetNextFreeCountdown(), 0);
        if (spins == 2) Shot("lucky_wheel_turning");
        ASSERT_TRUE(RunUntil(
            [] {
                return !IsOpen("Main_Event_Lucky_Wheel_Dialog") || Top() != "Main_Event_Lucky_Wheel_Dialog" ||
                       !VUIManager::GetTop()->object->FindBelow("goClickBlocker")->Active();
            },
            9));
        if (Top() == "Main_Lucky_Wheel_Reward_Dialog") {
            World::Run(1);
            if (mains++ == 0) LookAt("lucky_wheel_main");
            Tap("OnClose");
        }
        World::Run(2);
        if (spins == 3) LookAt("lucky_wheel_waiting");
        if (spins == 6) LookAt("lucky_wheel_second");
    }
    EXPECT_EQ(spins, 18);
    EXPECT_EQ(mains, 3);
    EXPECT_EQ(Top(), "Main_Dialog") << "it closes with the last one";
    OnTheCalendar::PassDays(1);
    EXPECT_FALSE(Lucky().IsOpen()) << "not again in this period";
    OnTheCalendar::PassDays(6);
    EXPECT_TRUE(Lucky().IsOpen());
    EXPECT_EQ(Lucky().wheelNo(), 0);
}

TEST_F(Wheels, PurchasesEarnSpinsThatOutliveThePeriod) {
    ComeHome();
    ASSERT_TRUE(Gift().IsOpen());
    Buy(PACK_FOR_6_YUAN);
    World::Run(5);
    EXPECT_EQ(Gift().WheelData().LeftFreeTimes(), 0);
    EXPECT_EQ(Gift().YuanTowardsNext(), 6);
    Buy(PACK_FOR_30_YUAN);
    EXPECT_EQ(Gift().WheelData().LeftFreeTimes(), 3);
    EXPECT_EQ(Gift().YuanTowardsNext(), 6);
    while (Top() == "Main_Purchase_Success_2_Dialog") {
        VUIManager::OnBackKey();
        World::Run(1);
    }
    ASSERT_TRUE(RunUntil([] { return Top() == "Main_Gift_Wheel_Dialog"; }, 15)) << VUIManager::DumpUIStack();
    World::Run(1);
    VUIManager::OnBackKey();
    World::Run(1);

    OnTheCalendar::PassDays(4);
    EXPECT_FALSE(Gift().IsOpen());
    EXPECT_TRUE(VGiftWheelHelper::CanBeTurned());
    OpenGiftWheel();
    LookAt("gift_wheel_after_its_end");
    for (int left = 3; left > 0; --left) {
        Tap("OnClickSpin");
        ASSERT_TRUE(RunUntil([] { return Top() == GIFT_REWARD; }, 9));
        VUIManager::GetTop()->OnClose();
        World::Run(0.8);
        EXPECT_EQ(Top(), "Main_Gift_Wheel_Dialog") << "what he has won still flies";
        World::Run(1.2);
    }
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_FALSE(VGiftWheelHelper::CanBeTurned());
}

TEST_F(Wheels, WhatWasOrderedBeforeTheEndEarnsItsSpinsThoughTheStoreAnswersAfterIt) {
    ComeHome();
    const std::string order = Order(PACK_FOR_30_YUAN);
    OnTheCalendar::PassDays(4);
    ASSERT_FALSE(Gift().IsOpen());
    MarkPaid(order);
    Report(VPayResult::PAY_VERIFY, order);
    World::Run(2);
    EXPECT_EQ(Gift().WheelData().LeftFreeTimes(), 3);
    Buy(PACK_FOR_30_YUAN);
    EXPECT_EQ(Gift().WheelData().LeftFreeTimes(), 3) << "it was over when he ordered";
}

TEST_F(Wheels, AnOrderEarnsItsSpinsThoughTheSameWasBoughtAgainBeforeItWasPaid) {
    constexpr const char* UNPAID = "unpaid";
    EarlierRun([] {
        ComeHome();
        Preferences.SetString(UNPAID, Order(PACK_FOR_30_YUAN));
        Preferences.Save();
        World::Run(0.1);
    });
    OnTheCalendar::Skip(4 * 86400);
    ComeHome();
    Buy(PACK_FOR_30_YUAN);
    EXPECT_EQ(Gift().WheelData().LeftFreeTimes(), 0) << "it was over when he ordered";
    const std::string order = Preferences.GetString(UNPAID);
    MarkPaid(order);
    Report(VPayResult::PAY_VERIFY, order);
    World::Run(2);
    EXPECT_EQ(Gift().WheelData().LeftFreeTimes(), 3);
}

TEST_F(Wheels, BoughtSpinsAreThereUntilTheyAreTurned) {
    EarlierRun([] {
        ComeHome();
        Buy(PACK_FOR_30_YUAN);
        EXPECT_EQ(Gift().WheelData().LeftFreeTimes(), 3);
        World::Run(0.1);
    });
    OnTheCalendar::Skip(4 * 86400);
    for (int start = 0; start < 2; ++start) {
        EarlierRun([] {
            ComeHome();
            EXPECT_FALSE(Gift().IsOpen());
            EXPECT_TRUE(VGiftWheelHelper::CanBeTurned());
        });
    }
    OnTheCalendar::Skip(3 * 86400);
    ComeHome();
    EXPECT_TRUE(Gift().IsOpen()) << "the next one";
    EXPECT_EQ(Gift().WheelData().LeftFreeTimes(), 3);
}

TEST_F(Wheels, OfAPieceOfFurnitureTurnForVideosToo) {
    ComeHome();
    Device().hasAdverts = true;
    Player().GetSharedWheelData(EVENT_WHEEL).SetLeftFreeTimes(1);
    auto findWheel = [] { return Ptr<VWheelData>(&Player().GetSharedWheelData(EVENT_WHEEL)); };
    int closed = 0;
    auto open = [&] {
        auto dialog = VUIManager::PushDialog<VMainLuckyWheelDialog>("Main_Lucky_Wheel_Dialog");
        dialog->Init(findWheel, loose([&closed] { ++closed; }));
        World::Run(1);
    };
    auto spins = [&] { return findWheel()->TotalSpinCount(); };
    open();
    LookAt("furniture_wheel");
    Tap("OnClickSpin");
    EXPECT_EQ(spins(), 1);
    VUIManager::OnBackKey();  // while it turns
    World::Run(2);
    EXPECT_EQ(closed, 1);

    ASSERT_TRUE(RunUntil([] { return GameUtils::CheckRvAvailable(VRvType::luckyWheel); }));
    open();
    LookAt("furniture_wheel_video");
    Tap("OnClickSpin");
    EXPECT_EQ(spins(), 1) << "he is still watching";
    VUIManager::ClearDialogsTillLevel(1);  // a login, behind the video
    ASSERT_TRUE(RunUntil([&] { return spins() == 2; }, 10)) << "what he watched for is his";
    EXPECT_GT(findWheel()->CDLeftSecs(), 0);
    open();
    LookAt("furniture_wheel_waiting");
}

TEST_F(Wheels, OfferAVideoWhenTheFreeSpinIsGone) {
    ComeHome();
    Device().hasAdverts = true;
    auto findWheel = [] { return Ptr<VWheelData>(&Player().GetSharedWheelData(EVENT_WHEEL)); };
    findWheel()->ClaimReward(MAIN, true);
    findWheel()->SetLeftFreeTimes(1);
    VUIManager::PushDialog<VMainLuckyWheelDialog>("Main_Lucky_Wheel_Dialog")->Init(findWheel, {});
    World::Run(1);
    Tap("OnClickSpin");
    const auto blocker = VUIManager::GetTop()->object->FindBelow("goClickBlocker");
    ASSERT_TRUE(RunUntil([&] { return !blocker->Active(); }, 9));
    World::Run(0.1);
    Shot("furniture_wheel_button_changes");
    World::Run(1);
    EXPECT_TRUE(IsShown(GameUtils::Localization("TID_UI_WATCH_SPIN")));
    LookAt("furniture_wheel_after_free_spin");
}

TEST_F(Wheels, StopAtTheDrawnSectorWhateverTurnsAndWhereverThePointerIs) {
    for (const char* pointer :
         {"_SelectorDirection: right", "_RotateSelector: true", "_RotateSelector: true, _SelectorDirection: left",
          "_RotateSelector: true, _AnchorSelectorToCenter: true",
          "_RotateSelector: true, _AnchorSelectorToCenter: true, _SelectorDirection: bottom"}) {
        SCOPED_TRACE(pointer);
        AddTemplate("Widgets/Test_Wheel", std::string("{area, class: VPrizeWheel, size: 600, ") + pointer + R"(}:
- {area: _Wheel, size: 600}:
  - {area: RewardTransforms, size: 600}:
    - {area: sector, count: 6, class: VPrizeWheelReward, size: 10}:
      - {area: _Content, size: 10, position: [0, 194]}
  - {area: SeparatorTransform, size: 600}
  - {area: KnotTransform, size: 600}:
    - {area: pin, count: 6, size: 22, position: [0, 276]}
- {area: _Selector, size: [12, 76], pivot: [0.5, 1], position: [0, 343]}
)");
        auto wheel = Instantiate<VPrizeWheel>("Widgets/Test_Wheel", VUIManager::Instance()->topUITrans);
        int stopped = -1;
        wheel->OnFinishSpinning = [&](int index) { stopped = index; };
        wheel->ApplyLayout();
        wheel->StartSpinning(4);
        ASSERT_TRUE(RunUntil([&] { return stopped == 4; }, 9));
        World::Run(2);
        const bool isHand = wheel->_Selector->position.x == 0 && wheel->_Selector->position.y == 0;
        const float shown = isHand ? wheel->_Selector->rotation.z + 180 : WheelAngles::Of(wheel->_Selector->position);
        const auto sector = wheel->object->GetBelow<VPrizeWheelReward>()[4]->object->FindBelow("_Content");
        const Vector2 place = sector->WorldPosition() - wheel->object->WorldPosition();
        EXPECT_LT(std::fabs(WheelAngles::Between(shown, WheelAngles::Of(place))), 30);
        Destroy(wheel->object);
    }
}

TEST_F(Wheels, GatherSpeedRunPastTheirPinsAndComeToRest) {
    ComeHome();
    Gift().WheelData().SetLeftFreeTimes(1);
    OpenGiftWheel();
    auto wheel = VUIManager::GetTop()->object->GetBelow<VPrizeWheel>()[0];
    int pinsHeard = 0;
    VEventManager::Instance()->Listen<GameEvents::PlaySound>(
        [&](auto& e) { pinsHeard += e.audioName == "ui_wheel_tick"; });
    VUIManager::GetTop()->object->Call("OnClickSpin");
    List<float> speeds;
    for (float last = 0; wheel->IsPlaying() && speeds.Count() < 70; last = wheel->_Wheel->rotation.z) {
        World::Run(0.1);
        speeds.push_back(wheel->_Wheel->rotation.z - last);
    }
    const auto fastest = std::ranges::max_element(speeds);
    EXPECT_TRUE(std::is_sorted(speeds.begin(), fastest));
    EXPECT_TRUE(std::is_sorted(fastest, speeds.end() - 10, std::greater()));  // then the pointer presses it back
    EXPECT_GE(fastest - speeds.begin(), 4);
    EXPECT_GT(pinsHeard, 20);
    World::Run(1);
    EXPECT_NEAR(wheel->_Selector->rotation.z, 0, 1);
}
