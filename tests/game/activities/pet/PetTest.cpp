// The pet, from the story that announces it to its own room.
#include "engine/motion/Skeleton.h"
#include "game/activities/album/VAlbumData.h"
#include "game/activities/pet/VMainPetCoinGetDialog.h"
#include "game/activities/pet/VPetIcon.h"
#include "game/activities/pet/VPetTrigger.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/room/VRoomView.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBakeCake.h"
#include "game/tables/defs/VTableBeatLevel.h"
#include "game/tables/defs/VTableCollectionCooking.h"
#include "game/tables/defs/VTableSnackBar.h"
#include "game/tables/queries/Search.h"
#include "game/ui/VUIManager.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/activities/pet/GivePet.h"
#include "tests/game/room/InARoom.h"

using Pet::EPetUnlockState;

namespace {
List<int> chestsOf(Row<VTableEvent::Entry> event) {
    const std::string tag = event->EventParam[0], parameter = event->EventParam[1];
    List<int> chests;
    auto add = [&chests](const auto& more) { chests.insert(chests.end(), std::begin(more), std::end(more)); };
    if (tag == "beat_level") add(VTableManager::GetBeatLevelByID(ParseInt(parameter))->Reward);
    if (tag == "snack_bar") add(VTableManager::GetSnackBarByID(ParseInt(parameter))->CookChest);
    if (tag == "collection_cooking") add(VTableManager::GetCollectionCookingByID(ParseInt(parameter))->Reward);
    for (auto recipe : VTableManager::GetBakeCake().entries)
        if (tag == "bake_cake" && recipe->Type == parameter) chests.push_back(recipe->Chest);
    return chests;
}

struct PetCoins : LivePlayer {};

struct PetAtHome : OnTheCalendar {
    PetAtHome() {
        Device().hasAdverts = false;
        SetGameTime(GameDate::Of(2026, 3, 4, 12));
        EarlierRun([] {
            Start();
            PassTheOpening();
            ReachLevel(11);
            for (auto id : {VPetHelper::PRE_NOTICE_STORY_ID, VPetHelper::GET2_PET_STORY_ID}) Player().ResetStory(id);
            HadTodaysGift();
            World::Run(2);
        });
    }
    // Through stories and whatever else opens, until this dialog is in front.
    static bool ReadOnTo(const std::string& dialog) {
        for (int i = 0; i < 60; ++i) {
            const std::string top = VUIManager::GetTop()->dialogName;
            if (top == dialog) return true;
            if (top.starts_with("Main_Story") || top == "Main_Blueprint_Dialog" || top == "Main_Dialog")
                Finger::Tap({-200, 200});
            else
                VUIManager::OnBackKey();
            World::Run(0.5);
        }
        ADD_FAILURE() << VUIManager::DumpUIStack();
        return false;
    }
    void StartWithThePet() {
        Start();
        PassTheOpening();
        World::Run(5);
        ASSERT_TRUE(ReadOnTo("Main_Dialog"));
        World::Run(1);
        GivePet();
    }
    static EPetUnlockState State() { return VPetHelper::GetCurPetState(); }
    static Ref<VPetIcon> Icon() { return World::Find<VPetIcon>(); }
    static Ref<VPetTrigger> Figure() { return World::Find<VPetTrigger>(); }
    static void Touch(const Ref<VPetTrigger>& figure) {
        const Vector3 foot = figure->object->WorldPosition();
        Finger::Tap({foot.x, foot.y + 90});
    }
    static int ShownRoom() { return Player().ownedHouses->currentRoom()->id(); }
};
}  // namespace

TEST_F(PetCoins, AreInTheChestsOfAllEventsThatAreSaidToPayThem) {
    const int coin = VGameTableTools::GetItemIdOfType(VItemType::PET_COIN);
    for (auto event : VTableManager::GetEvent().entries) {
        if (event->GetPetCoin != 1) continue;
        EXPECT_TRUE(std::ranges::any_of(chestsOf(event), [coin](int id) {
            auto chest = VTableManager::GetChestByID(id);
            return chest && std::ranges::count(chest->ItemId, coin) > 0;
        })) << event->Id;
    }
}

TEST_F(PetAtHome, ComesToWhoWaitsForIt) {
    Start();
    ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Story_Type_0_Dialog"); }));
    ASSERT_TRUE(ReadOnTo("Main_Dialog"));
    World::Run(1);
    ASSERT_EQ(State(), EPetUnlockState::PreViewPet);
    Skip(VTimeUtils::One_Day_Second);
    World::Run(2);
    EXPECT_EQ(State(), EPetUnlockState::PetUnlockAndUnreceive);
    EXPECT_TRUE(World::FindAll<VPetIcon>(true)[0]->object->ActiveItself()) << "it leads to the pet";
}

TEST_F(PetAtHome, BringsItsPhotoAlsoToWhoHasMissedTheAnnouncement) {
    Skip(VTimeUtils::One_Day_Second);
    Start();
    ASSERT_TRUE(ReadOnTo("Main_Login_Pet_Dialog"));
    EXPECT_FALSE(Player().IsStoryPassed(VPetHelper::PRE_NOTICE_STORY_ID));
    EXPECT_TRUE(Player().albumData->IsPhotoCollected("puppy"));
}

TEST_F(PetAtHome, IsAnnouncedComesAndGetsARoomOfItsOwn) {
    EarlierRun([] {
        Start();
        ASSERT_TRUE(RunUntil([] {
            return Player().IsStoryPassed(VPetHelper::PRE_NOTICE_STORY_ID) || IsOpen("Main_Story_Type_0_Dialog");
        }));
        ASSERT_TRUE(ReadOnTo("Main_Dialog"));
        World::Run(3);  // the one window of a start may come only now
        ASSERT_TRUE(ReadOnTo("Main_Dialog"));
        World::Run(1);
        EXPECT_EQ(State(), EPetUnlockState::PreViewPet);
        Shot("pet_icon_announced");
        std::string openedBy;
        VEventManager::Instance()->Listen<BiEvents::VGB_SendPetsStage>(
            [&](auto& e) { openedBy = e.step.value_or(""); });
        TapOn(Icon()->object);
        World::Run(1);
        EXPECT_EQ(openedBy, "show") << "and not \"system\"";
        Shot("pet_announced");
        ExpectUsable(VUIManager::GetTop());
        World::Run(2);
    });
    Skip(VTimeUtils::One_Day_Second);
    Start();
    ASSERT_TRUE(ReadOnTo("Main_Login_Pet_Dialog"));
    World::Run(1);
    Shot("pet_comes");
    ExpectUsable(VUIManager::GetTop());
    TapOn("带它回家");
    World::Run(2);
    EXPECT_EQ(VUIManager::GetTop()->dialogName, "Main_Pet_Room_Unlock_Dialog");
    Shot("pet_has_a_room");
    ExpectUsable(VUIManager::GetTop());
    ASSERT_TRUE(ReadOnTo("Main_Dialog"));
    World::Run(1);
    EXPECT_EQ(State(), EPetUnlockState::UnlockPetRoom);

    auto puppet = Figure()->object->GetBelow<Skeleton>().front();
    EXPECT_EQ(puppet->Playing(), "pet_idle");
    int barks = 0;
    VEventManager::Instance()->Listen<GameEvents::PlaySound>([&](auto& e) { barks += e.audioName == "pet_bark"; });
    Touch(Figure());
    World::Run(0.3);
    Touch(Figure());  // too soon
    EXPECT_EQ(puppet->Playing(), "pet_tap");
    Shot("pet_tapped");
    EXPECT_EQ(barks, 1);
    World::Run(2);
    EXPECT_EQ(puppet->Playing(), "pet_idle");

    TapOn(Icon()->object);
    ASSERT_TRUE(RunUntil([] { return ShownRoom() == PetRoomId && Figure(); }));
    ASSERT_TRUE(RunUntil([] { return VUIManager::GetTop()->dialogName == "Main_Blueprint_Dialog"; }));
    ASSERT_TRUE(ReadOnTo("Main_Dialog"));
    World::Run(2);
    Shot("pet_room_new");

    const int floor = 260102;
    Player().ModifyPetCoins(12, true);
    InARoom::Buy(floor);
    Shot("pet_room_buys_a_floor");
    EXPECT_TRUE(Player().ownedHouses->GetFurGroupDataById(floor)->decorated());
    EXPECT_EQ(Player().GetPetCoins(), 2);
}

TEST_F(PetAtHome, TheNewsOfItsRoomDoesNotComeWhileHeFurnishes) {
    constexpr const char* news = "Main_Pet_Room_Unlock_Dialog";
    ASSERT_NO_FATAL_FAILURE(StartWithThePet());
    Player().PetData->IsPetRoomUnlockShow = false;
    const auto downloadItsBundle = [] {
        Send(GameEvents::ResourceBundleDownloadDone::Create("pet"));
        World::Run(0.5);
    };
    Press(VUIManager::GetTop()->object, "OnEnterDecortaionModel");
    World::Run(1);
    downloadItsBundle();
    EXPECT_FALSE(IsOpen(news));
    VUIManager::OnBackKey();
    World::Run(1);
    downloadItsBundle();
    EXPECT_TRUE(IsOpen(news)) << VUIManager::DumpUIStack();
}

TEST_F(PetAtHome, PlaysWithItsToys) {
    ASSERT_NO_FATAL_FAILURE(StartWithThePet());
    VPetHelper::DecoPetHouse();
    VPetHelper::GotoPetRoom();
    ASSERT_TRUE(RunUntil([] { return ShownRoom() == PetRoomId && Figure(); }));
    World::Run(3);
    ASSERT_TRUE(ReadOnTo("Main_Dialog"));
    World::Run(1);
    for (int look = 1; look <= 3; ++look) {
        for (auto& group : Player().ownedHouses->currentRoom()->furnitureGroups()) {
            group->decorateWith(look, false);
            World::Find<VRoomView>()->UpdateFurnitureGroup(group->id());
        }
        World::Run(1);
        Shot("pet_room_" + std::to_string(look));
    }
    const Ref<SceneObject> play = VUIManager::GetTop()->object->FindBelow("PetToyAnimation");
    Touch(Figure());
    World::Run(1.5);
    Shot("pet_toys");
    EXPECT_FALSE(play->Active());
    Finger::Tap({-80, -410});  // the ball
    World::Run(1);
    Shot("pet_plays");
    EXPECT_TRUE(play->Active());
    World::Run(5);
    Shot("pet_played");
    EXPECT_FALSE(play->Active());
}

TEST_F(PetAtHome, EachListedWayToItsCoinsIsATapAway) {
    constexpr const char* dialog = "Main_Pet_Coin_Get_Dialog";
    ASSERT_NO_FATAL_FAILURE(StartWithThePet());
    ReachLevel(20);
    HearOfFeatures();
    World::Run(3);
    const auto ways = [] {
        VPetHelper::ShowPetCoinGetDialog();
        World::Run(1);
        return Where(VUIManager::GetTop()->object->GetBelow<Button>(),
                     [](auto& button) { return button->handler == "OnClickGo" && button->object->Active(); });
    };
    const int count = ways().Count();
    EXPECT_GT(count, 1);
    Shot("pet_coins_ways");
    VUIManager::OnBackKey();
    World::Run(1);
    for (int way = 0; way < count; ++way) {
        SCOPED_TRACE(way);
        ASSERT_TRUE(ReadOnTo("Main_Dialog"));
        TapOn(ways()[way]->object);
        World::Run(2);
        EXPECT_FALSE(IsOpen(dialog)) << VUIManager::DumpUIStack();
        EXPECT_NE(VUIManager::GetTop()->dialogName, "Main_Dialog");
    }
}

TEST_F(PetAtHome, ExplainsItselfAndWhereItsCoinsComeFrom) {
    ASSERT_NO_FATAL_FAILURE(StartWithThePet());
    VPetHelper::ShowPetCoinGetDialog();
    World::Run(1);
    Shot("pet_coins");
    ExpectUsable(VUIManager::GetTop());
    for (auto event : VTableManager::GetEvent().entries)
        if (event->GetPetCoin == 1) EXPECT_NE(event->Title, "") << event->Id << " is named there";
    VUIManager::PushDialog<VGameDialogBase>("Main_Pet_Coin_Get_2_Dialog");
    World::Run(1);
    Shot("pet_coins_2");
    ExpectUsable(VUIManager::GetTop());
    VUIManager::PushDialog<VGameDialogBase>("Main_Login_Pet_Help_Dialog");
    World::Run(1);
    Shot("pet_help");
    ExpectUsable(VUIManager::GetTop());
}
