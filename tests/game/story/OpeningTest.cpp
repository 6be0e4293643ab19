// The first ten minutes, in the real game, by a player who cannot read: he follows the hand.
#include "engine/io/Files.h"
#include "game/activities/album/VAlbumData.h"
#include "game/playerdata/EnergyData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/story/VIntroLogic.h"
#include "game/story/VIntroManager.h"
#include "game/story/VStoryLogic.h"
#include "game/story/VStoryMailData.h"
#include "game/tables/VGameTableTools.h"
#include "tests/Finger.h"
#include "tests/Pass.h"
#include "tests/Touchable.h"
#include "tests/game/home/Homes.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Newcomer.h"

namespace {
class Opening : public RealGame {
protected:
    using Goal = Function<bool()>;

    void Begin() {
        Listen<GameEvents::StoryStart>([this](auto& event) { NoteStart(event.storyId); });
        Listen<GameEvents::StoryEnd>([this](auto& event) { Note("over " + event.storyId); });
        Listen<GameEvents::StoryContentFinishBi>(
            [this](auto& event) { Note(Format("page {0}", event.storyContentId)); });
        Listen<GameEvents::FteStart>([this](auto& event) { NoteStart(event.fteId); });
        Listen<GameEvents::FteEnd>([this](auto& event) {
            if (VIntroManager::IsGroupNormalGroup(event.introGroup)) Note("over " + event.fteId);
        });
        Listen<GameEvents::FteStepFinishBi>([this](auto& event) { Note(event.fteStepId); });
        Listen<GameEvents::UserAddItem>([this](auto& gift) {
            if (!gift.slot.starts_with("story")) return;
            NoteStart(gift.slot);
            Note("over " + gift.slot);
        });
        Start();
        // A pet would lead him into its house.
        const_cast<VTableFeature::Entry&>(*VGameRuntime::Feature()).IsLoginPet = 0;
        Player().energyData->IncreaseEnergy(1, true);  // a run that ended in a level has cost one
    }

    // Does what the screen asks for, and at a quiet home what `atHome` does.
    void PlayUntil(const Goal& isReached, const Action& atHome) {
        newcomer.movesAPiece = &LiveLevel::ReachGoal;
        newcomer.whenAtHome = atHome;
        for (double end = Clock::realTime + 240; !isReached() && !HasFailure(); World::Run(0.3)) {
            ASSERT_LT(Clock::realTime, end)
                << "stuck at " << Step() << " over " << VUIManager::DumpUIStack() << Diary().back();
            newcomer.DoWhatTheScreenAsks();
        }
    }

    // Plays until something is done that never was before.
    void PlayOneStepMore(const Goal& isReached, const Action& atHome) {
        PlayUntil([&, known = Diary().Count()] { return Diary().Count() > known || isReached(); }, atHome);
        World::Frame();
    }

    void WithARestartAfterEveryStep(const Goal& isReached, const Action& atHome) {
        const std::string arrived = dataFolder + "/arrived";
        for (int runs = 0; !Files::Exists(arrived) && !HasFailure(); ++runs) {
            ASSERT_LT(runs, 80);
            EarlierRun([&] {
                Begin();
                PlayOneStepMore(isReached, atHome);
                if (isReached()) Files::Write(arrived, "");
            });
        }
        Begin();
    }

    // ---- from the first start to the first letter ----
    static bool HasReadTheLetter() { return Player().StoryMailData->IsClaimed("seaside"); }
    static void PlayALevel() { Newcomer::TapButton(VUIManager::GetTop()->object, "OnMatch3"); }

    void ExpectTheFirstLevelsBehind() {
        EXPECT_EQ(Player().GetLevel(), 4);
        EXPECT_EQ(Player().ownedHouses->FurnitureOwnedCount(), 1);
        for (const char* seen : {"over new_player_2", "over intro_first_sofa_buy", "over intro_first_sofa_set",
                                 "over room1_first_sofa", "over intro_second_floor", "intro_level_1_3",
                                 "intro_fourth_rematch_1", "intro_level_2_2", "intro_level_3_1"})
            EXPECT_TRUE(Diary().Contains(seen)) << seen;
    }

    // ---- from there to the bedroom ----
    void BeNearlyDoneWithTheLivingRoom(int level = 7, int coins = 1000) {
        EarlierRun([=] {
            Start();
            ReachLevel(level);
            for (const char* told :
                 {"new_player_1", "room1_first_sofa", "room1_mouse", "pet_corgi_show", "pet_corgi_get2"})
                Player().SetStoryPassed(told, 0, true);
            Player().StoryMailData->AddClaimedId("seaside");
            Player().ModifyCoins(coins, true);
            auto room = Player().ownedHouses->currentRoom();
            Furnish(room, room->FurnitureNextRoom() - 1);
            World::Frame();
        });
    }
    static bool HasSeenTheBedroom() { return Player().IsStoryPassed("room2_begin"); }

    static void BuyFurniture() {
        const Ref<SceneObject> home = VUIManager::GetTop()->object;
        if (Newcomer::TapButton(home, "onConfirm") || Newcomer::TapButton(home, "onBuy")) return;
        for (auto& view : home->GetBelow<VFurnitureGroupView>())
            if (view->GetData()->iconShowing()) return Finger::Tap(view->GetIconWorldPos());
    }

    void ExpectTheBedroomReached() {
        EXPECT_EQ(Player().ownedHouses->currentRoom()->id(), 2);
        EXPECT_NE(Diary().Contains("over story_room1_photo_kept"), Diary().Contains("over story_room1_photo_sent"));
        for (const char* seen : {"over house1_room1_b_photo", "over room1_unlock_room2", "intro_sixth_change_room_2"})
            EXPECT_TRUE(Diary().Contains(seen)) << seen;
    }

    // What has happened in all runs so far, each thing once.
    List<std::string> Diary() const { return Split(Files::Read(dataFolder + "/diary").value_or(""), '\n'); }

    Newcomer newcomer;

private:
    template <class Event> static void Listen(Function<void(Event&)> listener) {
        VEventManager::Instance()->Listen<Event>(std::move(listener));
    }
    static std::string Step() { return VGameRuntime::GetIntroRunningStepName(); }

    void Note(const std::string& line) {
        if (!Diary().Contains(line)) Files::Write(dataFolder + "/diary", Join(Diary(), "\n") + "\n" + line);
    }
    void NoteStart(const std::string& id) {
        const bool mayReturn = id == "room5_wishes";  // until each wish was made
        EXPECT_TRUE(mayReturn || !Diary().Contains("over " + id)) << id << " comes again";
    }
};
}  // namespace

TEST_F(Opening, LeadsThroughTheSofaAndThreeLevelsToTheFirstLetter) {
    Begin();
    PlayUntil(HasReadTheLetter, PlayALevel);
    ExpectTheFirstLevelsBehind();
}

TEST_F(Opening, LeadsThroughTheSofaAndALevelWhenAllStoriesAreSkipped) {
    newcomer.skipsStories = true;
    Begin();
    PlayUntil([] { return Player().GetLevel() == 2; }, [] { FAIL() << "nothing leads him"; });
    EXPECT_EQ(Player().ownedHouses->FurnitureOwnedCount(), 1);
}

TEST_F(Opening, LeadsFromTheFinishedLivingRoomIntoTheBedroom) {
    BeNearlyDoneWithTheLivingRoom();
    Begin();
    PlayUntil([] { return VGameRuntime::IsIntroRunning(); }, BuyFurniture);
    EXPECT_TRUE(IsShown("12")) << "the style points have not counted the last look";
    PlayUntil(HasSeenTheBedroom, [] { FAIL() << "nothing leads him"; });
    ExpectTheBedroomReached();
    EXPECT_FALSE(Diary().Contains("over room1_key_found"));
    EXPECT_TRUE(Player().IsStoryPassed("room1_key_found")) << "it would come when he is back in the living room";
}

TEST_F(Opening, LeadsIntoTheBedroomWhenItsStoriesAreSkipped) {
    newcomer.skipsStories = true;
    BeNearlyDoneWithTheLivingRoom();
    Begin();
    PlayUntil(HasSeenTheBedroom, BuyFurniture);
    ExpectTheBedroomReached();
}

TEST_F(Opening, ShowsTheWayToTheBedroomAfterARestartToo) {
    newcomer.skipsStories = true;
    BeNearlyDoneWithTheLivingRoom();
    EarlierRun([] {  // killed between the story's end and its dialog
        Start();
        Furnish(Player().ownedHouses->currentRoom(), 1);
        for (const char* story : {"house1_room1_b_photo", "room1_unlock_room2", "room1_key_found"})
            Player().SetStoryPassed(story, 0, true);
        World::Frame();
    });
    Begin();
    PlayUntil(HasSeenTheBedroom, [] { FAIL() << "nothing leads him"; });
}

TEST_F(Opening, ShowsTheWayToABedroomThatALevelHasOpened) {
    newcomer.skipsStories = true;
    BeNearlyDoneWithTheLivingRoom(6);
    Begin();
    PlayUntil([] { return Player().IsStoryPassed("room1_unlock_room2"); }, BuyFurniture);
    newcomer.skipsStories = false;
    PlayUntil([] { return Player().GetLevel() == 7; }, PlayALevel);
    PlayUntil(HasSeenTheBedroom, [] { FAIL() << "nothing leads him"; });
}

TEST_F(Opening, NothingCanBeTouchedWhileTheRoomsOpenForTheHand) {
    newcomer.skipsStories = true;
    BeNearlyDoneWithTheLivingRoom();
    Begin();
    PlayUntil([] { return VGameRuntime::GetIntroRunningStepName() == "intro_sixth_change_room_1"; }, BuyFurniture);
    while (!IsOpen("Main_New_Room_Chapter_Dialog")) newcomer.FollowTheHand();
    const auto isLed = [] { return VGameRuntime::GetIntroRunningStepName() == "intro_sixth_change_room_2"; };
    auto isOpenToHim = [](const Touchable& one) { return one.object->name != "Intro_Mask_Layer" && IsReached(one); };
    while (!isLed() && !HasFailure()) {
        EXPECT_TRUE(std::ranges::none_of(WhatWantsTouches(), isOpenToHim)) << VGameRuntime::GetIntroRunningStepName();
        World::Frame();
    }
    PlayUntil(HasSeenTheBedroom, [] { FAIL() << "nothing leads him"; });
}

// A lesson's hand shows a swap on the board as the level began.
TEST_F(Opening, NoPieceMovesBeforeTheFirstLessons) {
    newcomer.skipsStories = true;
    Begin();
    for (int level : {1, 2}) {
        auto isInIt = [=] { return IsOpen("Game_Dialog") && LiveLevel::Play().levelId == level; };
        PlayUntil(isInIt, PlayALevel);
        EXPECT_TRUE(RunUntil([] { return VGameRuntime::IsIntroRunning() || LiveLevel::IsPlayable(); }));
        EXPECT_TRUE(VGameRuntime::IsIntroRunning()) << level;
    }
}

TEST_F(Opening, ShowsTheHammerWithoutUsingOneUp) {
    EarlierRun([] {
        Start();
        ReachLevel(5);
        World::Frame();
    });
    Begin();
    PlayUntil([this] { return Diary().Contains("intro_level_5_2"); }, PlayALevel);
    EXPECT_TRUE(RunUntil([] { return VGameRuntime::GetIntroRunningStepName() == "intro_level_5_3"; }, 8));
    World::Run(2);
    EXPECT_TRUE(RunUntil(LiveLevel::IsPlayable));
    EXPECT_EQ(Player().m3UserData->GetBoosterCount("in_one_erase"),
              VTableManager::GetBoosterByID("in_one_erase")->UnlockNum);
}

// They open by the clock or by a late login, whatever the player does.
TEST_F(Opening, ALessonGoesOnWhenExtraLevelsOpen) {
    EarlierRun([] {
        Start();
        PassTheOpening();
        ReachLevel(20);
        World::Frame();
    });
    Start();
    Send(GameEvents::EraseDirectlyStart::Create(20));
    ASSERT_TRUE(RunUntil(VGameRuntime::IsIntroRunning));
    Send<GameEvents::ExtraLevelUpdated>();
    World::Run(1);
    EXPECT_EQ(VGameRuntime::GetIntroRunningStepName(), "intro_level_20_1");
}

TEST_F(Opening, NeedsNoServer) {
    newcomer.skipsStories = true;
    SwitchServer(false);
    Begin();
    PlayUntil([] { return Player().IsFTEPassed(VIntroGroup::IntroFirstSofaSet); }, {});
    EXPECT_FALSE(VUIManager::HasLoginUI());
}

TEST_F(Opening, GoesOnAfterARestartWithASofaThatIsPaidAndHasNoLook) {
    newcomer.skipsStories = true;
    EarlierRun([this] {
        Begin();
        PlayUntil([] { return Player().IsFTEPassed(VIntroGroup::IntroFirstSofaBuy); }, {});
    });
    Begin();
    PlayUntil([] { return Player().IsFTEPassed(VIntroGroup::IntroFirstSofaSet); }, {});
    EXPECT_EQ(Player().ownedHouses->FurnitureOwnedCount(), 1);
    EXPECT_EQ(Player().GetCoins(),
              VGameRuntime::GameConfig()->InitCoin - VTableManager::GetFurnitureGroupByID(101)->PriceNum);
}

struct AllRooms : Opening, testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(WithAndWithoutServer, AllRooms, testing::Bool());

TEST_P(AllRooms, OpenOneAfterTheOther) {
    SwitchServer(GetParam());
    BeNearlyDoneWithTheLivingRoom(60, 21000);
    Begin();
    bool isToldThatAllIsDone = false;
    VEventManager::Instance()->Listen<VUIEvents::DialogPush>([&](auto& e) {
        if (e.dialogName != "Main_All_Complete_Dialog") return;
        isToldThatAllIsDone = true;
        EXPECT_FALSE(VStoryLogic::IsRunning()) << "it hides the last story";
    });
    for (const char* story :
         {"room2_begin", "room2_letters", "room2_call", "room3_begin", "room3_box", "room3_friends", "room4_begin",
          "room4_soup", "room4_cake", "room5_begin", "room5_letter", "room5_call", "room5_done"})
        ASSERT_NO_FATAL_FAILURE(PlayUntil([story] { return Player().IsStoryPassed(story); }, BuyFurniture)) << story;
    VOwnedHousesData& houses = *Player().ownedHouses;
    EXPECT_EQ(houses.currentRoom()->id(), 5);
    for (auto& room : houses.GetAllUnlockRoomDatas())
        EXPECT_TRUE(room->decorated() || room->entry()->Type != "main") << room->id();
    PlayUntil([&] { return isToldThatAllIsDone; }, [] {});
    for (auto album : VTableManager::GetAlbum().entries)
        for (const std::string& photo : VGameTableTools::GetPhotosInAlbum(album->Id))
            EXPECT_TRUE(album->Type != "main" || Player().albumData->IsPhotoCollected(photo)) << photo;
}

// The day's first piece finishes a quest, whose notice comes when the story is over: as the chest does.
TEST_F(Opening, WhoFurnishesOnePieceADayGetsEveryChest) {
    BeNearlyDoneWithTheLivingRoom(60, 21000);
    Begin();
    int chests = 0;
    VEventManager::Instance()->Listen<VUIEvents::DialogPush>(
        [&](auto& e) { chests += e.dialogName == "Main_Room_Complete_Reward_Dialog"; });
    int pieces = Player().ownedHouses->FurnitureOwnedCount();
    auto live = [&] {
        if (Player().ownedHouses->FurnitureOwnedCount() == pieces) return BuyFurniture();
        pieces = Player().ownedHouses->FurnitureOwnedCount();
        SkipTime(VTimeUtils::One_Day_Second);
    };
    for (const char* story : {"room2_letters", "room3_begin", "room3_friends", "room4_begin", "room4_cake",
                              "room5_begin", "room5_call", "room5_done"})
        ASSERT_NO_FATAL_FAILURE(PlayUntil([story] { return Player().IsStoryPassed(story); }, live)) << story;
    PlayUntil([end = Clock::realTime + 30] { return Clock::realTime > end; }, [] {});
    EXPECT_EQ(chests, 1 + 4 * 3) << "the last one of the living room, and all of four other rooms";
}

// ---- tests that start the game some forty times: SOAK=1 runs them ----

TEST_F(Opening, SurvivesARestartAfterEveryStepToTheFirstLetter) {
    if (!std::getenv("SOAK")) GTEST_SKIP();
    WithARestartAfterEveryStep(HasReadTheLetter, PlayALevel);
    ExpectTheFirstLevelsBehind();
}

TEST_F(Opening, SurvivesARestartAfterEveryStepToTheBedroom) {
    if (!std::getenv("SOAK")) GTEST_SKIP();
    BeNearlyDoneWithTheLivingRoom();
    WithARestartAfterEveryStep(HasSeenTheBedroom, BuyFurniture);
    ExpectTheBedroomReached();
}
