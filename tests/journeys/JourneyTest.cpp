// The first hours of somebody who knows nothing of the game's inside: he touches what he sees, and a bot chooses his
// moves. Nothing is set, given or skipped for him.
//   JOURNEY=all ./test Journey      goes on to the last level and the last room, with a line for each level won, and
//                                   keeps what he has on the way in build/saves, for the monkey
//   FRAMES=16 ./test Journey        is painted as in the window, and fails for a frame of more milliseconds:
//   tools/frames
#include "engine/io/Files.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/match3/bots/VBotAI.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/ui/VShopItemBase.h"
#include "game/story/VStoryLogic.h"
#include "tests/Finger.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/FrameWatch.h"
#include "tests/journeys/Newcomer.h"

namespace {
class Journey : public RealGame {
protected:
    Journey() {
        VEventManager::Instance()->Listen<GameEvents::EraseGameFinish>([this](auto& e) { losses += !e.success; });
    }

    static void Begin() {
        if (FrameWatch::IsWanted()) {
            Network().answersOnAThread = true;
            FrameWatch::Start();
        }
        LaunchWithTheLogo();
        SkipTheFilm();
        AwaitLogin();
    }

    void PlayUntil(const Function<bool()>& isReached) {
        newcomer.movesAPiece = [this] { MoveAsTheBotWould(); };
        newcomer.whenAtHome = [this] { FurnishOrPlay(); };
        std::string had;
        for (double gaveUpAt = 0; !isReached() && !HasFailure(); World::Run(0.2)) {
            if (std::exchange(had, Possessions()) != had) gaveUpAt = Clock::realTime + 3600;
            if (std::getenv("JOURNEY") && std::exchange(toldLevel, Player().GetLevel()) != toldLevel) TellLevel();
            if (Clock::realTime > gaveUpAt) Shot("journey_stuck");
            ASSERT_LE(Clock::realTime, gaveUpAt)
                << "nothing new for an hour: " << had << ", over " << VUIManager::DumpUIStack();
            newcomer.DoWhatTheScreenAsks();
        }
    }

    // As soon as he is offered to. The next day there is none.
    static void SkipTheFilm() {
        if (!VGameRuntime::ShouldPlayMovie()) return;
        ASSERT_TRUE(RunUntil([] { return IsShown("跳过"); }));
        TapOn("跳过");
        EXPECT_FALSE(VGameRuntime::ShouldPlayMovie());
    }

    // Dialogs may open by themselves one after the other.
    void ComeToRest() {
        do PlayUntil(IsHomeQuiet);
        while (!HasFailure() && RunUntil([] { return !IsHomeQuiet(); }, 4));
    }

    static bool IsHomeQuiet() {
        return LiveLevel::Top() == "Main_Dialog" && !VStoryLogic::IsRunningOrDue() && !VGameRuntime::IsIntroRunning();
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
            if (card->entry->Id == 1 && Newcomer::TapButton(card->object, "OnBuy")) break;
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

    static std::string Possessions() {
        const VOwnedHousesData& home = *Player().ownedHouses;
        return Format("{0} coins, {1} gems, level {2}, {3} pieces of furniture in {4} rooms", Player().GetCoins(),
                      Player().GetGems(), Player().GetLevel(), home.FurnitureOwnedCount(), home.OwnedRoomCount());
    }

    void TellLevel() {
        std::printf("%4.0f min, %d levels lost: %s, %d hearts\n", Clock::realTime / 60, losses, Possessions().c_str(),
                    Player().energyData->curValue());
        std::fflush(stdout);
    }

    Newcomer newcomer;
    int plays = 0, losses = 0, toldLevel = 1;

private:
    static void Touch(const std::string& handler) {
        EXPECT_TRUE(Newcomer::TapButton(VUIManager::GetTop()->object, handler))
            << handler << " in " << LiveLevel::Top();
        World::Run(1);
    }

    void MoveAsTheBotWould() {
        bot.SetAiLevel(5);
        bot.Init(*LiveLevel::Controller()->eraseFlow());
        const auto move = bot.GetMove();
        if (!move) return World::Run(0.5);  // the board shuffles itself
        if (move->type == VMatch3::VBotAI::AIMoveType::SWAP) return LiveLevel::Drag(move->coFrom, move->coTo);
        Finger::Tap(LiveLevel::PlaceOf(move->coFrom));
        Finger::Tap(LiveLevel::PlaceOf(move->coFrom));
    }

    void FurnishOrPlay() {
        const Ref<SceneObject> home = VUIManager::GetTop()->object;
        if (Newcomer::TapButton(home, "onConfirm") || Newcomer::TapButton(home, "onBuy")) return;
        for (auto& view : home->GetBelow<VFurnitureGroupView>()) {
            if (!view->GetData()->iconShowing() || view->groupEntry()->PriceNum > Player().GetCoins()) continue;
            return Finger::Tap(view->GetIconWorldPos());
        }
        ++plays;
        Newcomer::TapButton(home, "OnMatch3");
    }

    VMatch3::VBotAI bot{true};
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
    std::printf("%d plays, %.0f minutes, %s\n", plays, Clock::realTime / 60, Possessions().c_str());
    FrameWatch::Stop();
}
