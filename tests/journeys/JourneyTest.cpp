// The first hours of somebody who knows nothing of the game's inside.
//   JOURNEY=all TIMES=1 ./test Journey      goes on to the last level and the last room, with a line for each play, and
//                                           keeps what he has on the way in build/saves, for the monkey
//   FRAMES=16 TIMES=1 ./test Journey        is painted as in the window, and tells which frames take more
//                                           milliseconds; tools/frames compares two such runs
#include "engine/io/Files.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/shop/ui/VShopItemBase.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/shop/Customer.h"
#include "tests/journeys/FrameWatch.h"
#include "tests/journeys/Playthrough.h"

namespace {
class Journey : public Playthrough {
protected:
    static void Begin() {
        if (FrameWatch::IsWanted()) FrameWatch::Start(Network());
        LaunchWithTheLogo();
        SkipTheFilm();
        AwaitLogin();
    }

    static int Rooms() { return Player().ownedHouses->OwnedRoomCount(); }

    // ---- one errand each, from the home screen ----
    void ClaimAQuest() {
        ComeToRest();
        const std::string before = Possessions();
        Touch("OnDailyTask");
        for (auto& chest : VUIManager::GetTop()->object->GetBelow<Button>()) {
            if (chest->handler != "OnClick" || LiveLevel::Top() != "Main_Manage_Dialog") continue;
            TapOn(chest->object);
            World::Run(1);
        }
        Shot("journey_quests");
        ASSERT_EQ(LiveLevel::Top(), "Main_Daily_Quest_Reward_Collect_Dialog") << "no quest has brought a chest";
        Touch("OnClaim");
        EXPECT_NE(Possessions(), before);
    }

    void BuyGems() {
        ComeToRest();
        const int64_t before = Player().GetGems();
        Touch("OnGem");
        Shot("journey_shop");
        for (auto& card : VUIManager::GetTop()->object->GetBelow<VShopItemBase>())
            if (card->entry->Id == Customer::fewGems && Newcomer::TapButton(card->object, "OnBuy")) break;
        World::Run(1);
        Touch("OnAlipay");
        TapOn("假装付款");
        World::Run(4);
        EXPECT_GT(Player().GetGems(), before);
    }

    void WatchAVideoForGems() {
        ComeToRest();
        const int64_t before = Player().GetGems();
        TapOn("免费宝石");
        World::Run(1);
        TapOn("看视频");
        EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Video_Reward_Dailog"); })) << LiveLevel::Top();
        World::Run(1);
        Touch("onReceive");
        World::Run(3);
        EXPECT_GT(Player().GetGems(), before);
    }
};
}  // namespace

TEST_F(Journey, FromTheFirstStartToAFinishedRoomAndBackTheNextDay) {
    const std::string notebook = dataFolder + "/left";
    EarlierRun([&] {
        Begin();
        PlayUntil([] { return Rooms() > 1; });
        PlayUntil([] { return Player().GetLevel() >= 15; });
        ClaimAQuest();
        BuyGems();
        WatchAVideoForGems();
        ComeToRest();
        std::printf("%d plays, %.0f minutes, %s\n", plays, Clock::realTime / 60, Possessions().c_str());
        World::Run(1);
        Files::Write(notebook, Possessions());
        FrameWatch::Stop();
    });
    Begin();
    World::Run(5);  // until the home's music is there
    EXPECT_EQ(Possessions(), Files::Read(notebook));
    FrameWatch::Stop();
}

TEST_F(Journey, ToTheLastLevelAndTheLastRoom) {
    if (!std::getenv("JOURNEY")) GTEST_SKIP();
    Begin();
    const int levels = VTableManager::GetM3Level().entries.Count();
    for (int level = 4; level <= levels && !HasFailure(); level += 4) {
        PlayUntil([=] { return Player().GetLevel() >= level; });
        KeepCopy(Format("build/saves/level-{0:D2}", level));
    }
    PlayUntil([=] {  // the palace has rooms too, which he does not need
        return Player().GetFinishedLevel() >= levels && Player().ownedHouses->MainNewRoomData()->decorated();
    });
    KeepCopy("build/saves/the-end");
    TellOfIncome();
    std::printf("%d plays, %.0f minutes, %s\n", plays, Clock::realTime / 60, Possessions().c_str());
    FrameWatch::Stop();
}
