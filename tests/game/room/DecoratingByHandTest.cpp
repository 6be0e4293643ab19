// The road through a room, as a player goes it.
#include "engine/host/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/view/Screen.h"
#include "game/activities/pet/VPetTrigger.h"
#include "game/room/VFurniturePalaceKey.h"
#include "game/room/list/VMainRoomListRoomIcon.h"
#include "game/room/panels/VDecorationBuyPanel.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VMainDialogButtonLogic.h"
#include "game/social/sharing/VShareLogic.h"
#include "game/start/VGameLogic.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"
#include "game/ui/prompt/VCommonPromptLayer.h"
#include "tests/Finger.h"
#include "tests/game/activities/pet/GivePet.h"
#include "tests/game/palace/Season.h"
#include "tests/game/room/InARoom.h"
#include "tests/game/story/Telling.h"

struct ByHand : InARoom {
    static constexpr const char* Progress = "Main_Furnitrue_Rate_Reward_Dialog";
    static constexpr const char* Chest = "Main_Room_Complete_Reward_Dialog";

    void FinishTheRoom() {
        EnterWith(11);
        Buy(Cat);
        TouchButton("onConfirm");
    }
    static void HoldSofa() { Finger(IconOf(Sofa)->WorldPosition() + Vector3{0, -60}).Slide({}, 50).Lift(); }
    static void CollectChest() {
        ASSERT_TRUE(WaitFor(Chest));
        World::Run(1.6);
        TouchButton("OnReward");
    }
    static bool IsPetSeen() {
        const auto pet = View()->petRoot->GetBelow<VPetTrigger>(true).front()->object;
        const auto fading = pet->Get<CanvasGroup>();
        return pet->Active() && (!fading || fading->alpha == 1);
    }
    void HearTheShow() {
        Hear<GameEvents::PlayRoomAllFinishAnim>([](auto& e) { return e.animStart ? "show" : "over"; });
        Hear<GameEvents::PauseMusic>([](auto& e) { return e.pause ? "quiet" : "music"; });
        Hear<GameEvents::AllDecorationAnimFinished>("finished");
    }
};

TEST_F(ByHand, ASofaIsBoughtTriedAndChosen) {
    EnterWith(0);
    Shot("room1_shabby");
    const int64_t coins = user->GetCoins();
    Touch(IconOf(Sofa));
    Shot("buy_panel");
    ExpectUsable(World::Find<VDecorationBuyPanel>());
    TouchButton("onCancel");
    EXPECT_FALSE(World::Find<VDecorationBuyPanel>());
    EXPECT_EQ(user->GetCoins(), coins);

    Buy(Sofa);
    EXPECT_EQ(user->GetCoins(), coins - 100);
    for (int look : {1, 3, 2}) {
        TryLook(look);
        EXPECT_EQ(ViewOf(Sofa)->ShownArt(), Format("Rooms/room1/sofa_{0}", look));
    }
    Shot("look_panel");
    Finger::Tap({700, 100});
    World::Run(0.5);
    ASSERT_TRUE(Looks()) << "a first look has to be chosen";

    TouchButton("onConfirm");
    ASSERT_TRUE(WaitFor(Progress));
    World::Run(0.7);
    LookAtTop("progress");
    EXPECT_TRUE(IsShown("1/12"));
    EXPECT_TRUE(WaitFor("Main_Dialog"));
    World::Run(1);
    EXPECT_TRUE(IsShown("1 / 12"));
    Restart();
    World::Run(1);
    EXPECT_EQ(ViewOf(Sofa)->ShownArt(), "Rooms/room1/sofa_2");
    EXPECT_FALSE(IconOf(Sofa)->Active());
    EXPECT_TRUE(IconOf(Wall)->Active() && IconOf(Plant)->Active());
}

TEST_F(ByHand, TheLastChestOpensOnceAfterAnotherScreenHasCoveredTheBar) {
    FinishTheRoom();
    ASSERT_TRUE(WaitFor(Progress));
    World::Run(0.1);
    auto covering = VUIManager::PushDialog<VGameDialogBase>(
        "Main_Age_Labeling_Dialog", {.dialogAwakeCallBack = loose([](auto d) { d->isFullScreen = true; })});
    World::Run(3);
    ASSERT_FALSE(VUIManager::FindDialogByName(Progress)->object->Active());
    covering->CloseDialog();
    CollectChest();
    World::Run(3);
    EXPECT_FALSE(VUIManager::FindDialogByName(Progress));
    EXPECT_FALSE(VUIManager::FindDialogByName(Chest)) << "a second one";
}

TEST_F(ByHand, AnOldLookChangesOnlyWhenItIsConfirmed) {
    EnterWith(3);
    for (bool confirmed : {false, true}) {
        HoldSofa();
        World::Run(0.5);
        ASSERT_TRUE(Looks());
        TryLook(3);
        ExpectUsable(Looks());
        if (confirmed)
            TouchButton("onConfirm");
        else
            Finger::Tap({700, 100});
        World::Run(2);
        EXPECT_FALSE(Looks());
        EXPECT_EQ(Group(Sofa)->selectShowId(), confirmed ? 3 : 1);
        EXPECT_EQ(ViewOf(Sofa)->ShownArt(), confirmed ? "Rooms/room1/sofa_3" : "Rooms/room1/sofa_1");
    }
}

TEST_F(ByHand, NoTutorialPointsIntoALookPanelThatIsClosedAgain) {
    EnterWith(1);
    Hear<GameEvents::MainDecorationSelectOpened>("opened");
    for (double pause : {0.2, 1.}) {
        HoldSofa();
        World::Run(pause);
        TouchButton("onConfirm", 2);
    }
    EXPECT_EQ(Heard(), "opened");
}

struct LongScreen {
    LongScreen() { Screen::TakeShapeOf({2520, 1080}); }
};
struct ByHandOnALongScreen : LongScreen, ByHand {};

TEST_F(ByHandOnALongScreen, WallsAndFloorsTakeTapsUpToItsEnds) {
    EnterWith(11);
    for (const auto& [at, art] : {std::pair<Vector2, const char*>{{1150, 200}, "wall"}, {{-1150, -280}, "floor"}}) {
        Finger::Tap(at);
        World::Run(0.5);
        ASSERT_TRUE(Looks()) << art;
        TryLook(2);
        TouchButton("onConfirm", 1.5);
    }
    EXPECT_EQ(ViewOf(Wall)->ShownArt(), "Rooms/room1/wall_2");
    EXPECT_EQ(ViewOf(Floor)->ShownArt(), "Rooms/room1/floor_2");
}

TEST_F(ByHand, ATouchOpensTheLooksOfWhatIsSeenThere) {
    constexpr int window = 111;
    struct Spot {
        Vector2 at;
        int group;
        const char* what;
    };
    EnterWith(11);
    for (const Spot& spot : {Spot{{-380, -400}, Rug, "the rug in the shade"},
                             {{-150, -400}, Rug, "the rug where the sun shines on it"},
                             {{0, 250}, window, "its glass"},
                             {{-300, 150}, window, "the left curtain"},
                             {{300, 150}, window, "the right curtain"},
                             {{-420, 330}, Wall, "the wall beside it"}}) {
        Finger::Tap(spot.at);
        World::Run(0.5);
        ASSERT_TRUE(Looks()) << spot.what;
        EXPECT_EQ(Looks()->GroupView()->GetData()->id(), spot.group) << spot.what;
        Looks()->onCancel();
        World::Run(1);
    }
}

TEST_F(ByHand, AnOpenPanelGoesWithItsHomeAndOpensInTheNextOne) {
    EnterWith(1);
    for (int home = 0; home < 2; ++home) {
        HoldSofa();
        World::Run(0.5);
        ASSERT_TRUE(Looks());
        Enter();
        EXPECT_FALSE(Looks());
    }
}

TEST_F(ByHand, EveryGroupOfAllRoomsCanBeReachedAndEveryChestIsPaidOnce) {
    constexpr int rooms = 5;
    ReachLevel(VTableManager::GetM3Level().entries.Count());
    Send(GameEvents::UserAddItem::Create(VItemType::COIN, 20000, "test"));
    EnterWith(0);
    Hear<GameEvents::UserAddItem>([](auto& e) { return Format("{0}x{1}", e.itemId, e.count); });
    std::string wanted;  // what the room's chests pay, as item x count
    for (int roomId = 1; roomId <= rooms; ++roomId) {
        ASSERT_EQ(ShownRoomId(), roomId);
        Shot(Format("room{0}_shabby", roomId));
        while (!Room()->decorated()) {
            const int group = Room()->iconShowingFurnitureGroups().front()->id();
            SCOPED_TRACE(group);
            ASSERT_TRUE(WaitFor("Main_Dialog")) << Top();
            ASSERT_NO_FATAL_FAILURE(Buy(group));
            TryLook(1 + group % 2);  // some third ones cost gems
            Shot(Format("look_panel_{0}", group));
            TouchButton("onConfirm");
            ASSERT_TRUE(WaitFor(Progress));
            if (Room()->RoomDecorationProgress() >= 0) CollectChest();
            World::Run(2.5);
        }
        wanted += roomId == 1 ? "1x100; 14x1; 1x100; 14x1; " : "; 1x100; 14x1; 1x200; 14x1; 11x1; ";
        wanted += "1x200; 2x10; 5x1800";
        ASSERT_TRUE(WaitFor("Main_Room_Photo_Dialog", 20));
        World::Run(1);
        Shot(Format("room{0}_done", roomId));
        EXPECT_FALSE(VMainRoomListRoomIcon::GetRoomIcon(Houses(), Room()->entry()).ends_with("_old"));
        TouchButton("OnClose", 2);
        if (roomId == rooms) break;
        VUIManager::ClearDialogsTillLevel(1);
        TouchButton("OnHome", 1);
        auto next = VTableManager::GetRoomByID(roomId + 1);
        if (auto house = VGameTableTools::FindHouseForRoom(next->Id); house->Id != Houses().currentHouse()->id())
            TapOn(GameUtils::Localization(house->Title));
        else
            TapOn(GameUtils::Localization(next->Title));
        World::Run(1);
        TouchButton("OnClickEnter", 3);
        VUIManager::ClearDialogsTillLevel(1);
        World::Run(1);
    }
    EXPECT_EQ(Heard(), wanted);
    EXPECT_EQ(Top(), "Main_All_Complete_Dialog");
    LookAtTop("all_complete");
}

TEST_F(ByHand, TheLastGroupBringsChestShowAndPhoto) {
    AddLogic<VShareLogic>();
    HearTheShow();
    FinishTheRoom();
    ASSERT_TRUE(WaitFor(Progress));
    World::Run(1.1);
    Shot("chest_opens");
    ASSERT_TRUE(WaitFor(Chest));
    const int64_t coins = user->GetCoins();
    World::Run(1);
    Finger::Tap({});
    World::Run(0.6);
    ASSERT_EQ(Top(), Chest) << "a tap that early is not meant for it";
    LookAtTop("chest");
    TouchButton("OnReward");

    ASSERT_TRUE(WaitFor("Scene_change6"));
    World::Run(0.7);
    Shot("fanfare");
    World::Run(2.3);
    Shot("transition");
    EXPECT_EQ(ViewOf(Cat)->ShownArt(), "Rooms/room1/cat_0");
    World::Run(3.5);
    Shot("sweep");
    EXPECT_EQ(ViewOf(Wall)->ShownArt(), "Rooms/room1/wall_1");
    EXPECT_EQ(ViewOf(Cat)->ShownArt(), "Rooms/room1/cat_0");
    Finger::Tap({-400, -250});
    ASSERT_TRUE(WaitFor("Main_Room_Photo_Dialog"));
    EXPECT_FALSE(Looks());
    World::Run(1);
    LookAtTop("photo");
    for (auto& group : View()->GetFurnitureList()) EXPECT_TRUE(group->ShownArt().ends_with("_1")) << group->ShownArt();
    EXPECT_EQ(Heard(), "show; quiet");

    TouchButton("OnClose", 1);
    EXPECT_EQ(Heard(), "over; finished; music");
    EXPECT_FALSE(home->isPlayingRoomFinishAnim());
    EXPECT_EQ(user->GetCoins(), coins + 200);
}

TEST_F(ByHand, TheFinishedRoomIsInFullViewWhileItIsPraised) {
    FinishTheRoom();
    CollectChest();
    ASSERT_TRUE(WaitFor("Scene_change6"));
    const Ref<SceneObject> sheet = VUIManager::FindDialogByName("Scene_change6")->object->FindBelow("sheet");
    int praised = 0;
    bool isCovered = false;
    for (int picture = 0; !isCovered && picture < 20; ++picture) {
        World::Run(0.3);
        Shot(Format("praise_{0}", picture));
        isCovered = std::abs(sheet->position.x) < Screen::width;
        if (!IsShown("装扮完成！")) continue;
        ++praised;
        EXPECT_FALSE(isCovered) << "picture " << picture;
    }
    EXPECT_GE(praised, 5) << "long enough to look at it";
    EXPECT_TRUE(isCovered);
}

struct PetInAFinishedRoom : ByHand, testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(InAndOutOfDecorationMode, PetInAFinishedRoom, testing::Bool());

TEST_P(PetInAFinishedRoom, IsAwayDuringTheShowAndBackAfterIt) {
    const bool inDecorationMode = GetParam();
    GivePet();
    Furnish(Room(), 11);
    Group(Cat)->decorate();  // and the game was closed before he chose a look
    Enter();
    World::Run(1);
    EXPECT_TRUE(IsPetSeen());
    if (inDecorationMode) TouchButton("OnEnterDecortaionModel", 1.5);
    Touch(IconOf(Cat), 1);
    TouchButton("onConfirm");
    CollectChest();
    for (int i = 0; i < 1000 && Top() != "Main_Room_Photo_Dialog"; ++i) {
        EXPECT_FALSE(IsPetSeen()) << Top();
        World::Run(0.02);
    }
    TouchButton("OnClose", 2);
    VUIManager::OnBackKey();  // all rooms are complete, says a notice
    World::Run(1);
    ASSERT_EQ(Top(), "Main_Dialog");
    EXPECT_TRUE(IsPetSeen());
}

TEST_F(ByHand, TheBackKeyWaitsForTheEndOfTheShow) {
    AddLogic<VGameLogic>();
    FinishTheRoom();
    CollectChest();
    ASSERT_TRUE(WaitFor("Scene_change6"));
    Hear<GameEvents::GameAskForQuit>([](auto&) { return "leaves " + Top(); });
    for (int keys = 0; keys < 20 && Top() != "Main_Room_Photo_Dialog"; ++keys) {
        Input::PressBack();
        World::Run(0.7);
    }
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(Top(), "Main_Room_Photo_Dialog");
}

TEST_F(ByHand, AnEmptyChestOrAClearedDialogDoesNotStopTheShow) {
    Put(VTableManager::GetRoom(), {{{"ID_ID", "1"}, {"ID_PROGRESS_CHEST_3", "999"}}});
    FinishTheRoom();
    ASSERT_TRUE(WaitFor(Progress));
    EXPECT_LT(Room()->RoomDecorationProgress(), 0);
    VUIManager::ClearDialogsTillLevel(1);
    EXPECT_TRUE(WaitFor("Main_Room_Photo_Dialog"));
}

// The message that somebody plays on another phone clears the dialogs in this way.
struct ClearedShow : ByHand, testing::WithParamInterface<double> {};
INSTANTIATE_TEST_SUITE_P(AfterSeconds, ClearedShow, testing::Values(1, 5, 10.5, 15));

TEST_P(ClearedShow, LeavesAHomeThatCanBeUsed) {
    FinishTheRoom();
    CollectChest();
    ASSERT_TRUE(WaitFor("Scene_change6"));
    World::Run(GetParam());
    VUIManager::ClearDialogsTillLevel(1);
    World::Run(15);
    VUIManager::ClearDialogsTillLevel(1);
    World::Run(2);
    EXPECT_FALSE(IsScreenProtected());
    EXPECT_FALSE(home->isPlayingRoomFinishAnim());
}

TEST_F(ByHand, AllOfAChestIsHisInTheFrameInWhichItIsNotedAsPaid) {
    FinishTheRoom();
    ASSERT_TRUE(WaitFor(Chest));
    World::Run(1.6);
    Hear<GameEvents::UserAddItem>([](auto& e) { return Format("{0}x{1}", e.itemId, e.count); });
    TouchButton("OnReward", 0);
    for (int frame = 0; frame < 200 && Room()->RoomDecorationProgress() >= 0; ++frame) World::Frame(0.02f);
    EXPECT_EQ(Heard(), "1x200; 2x10; 5x1800") << "a kill would cost him the rest";
    World::Run(3);
}

TEST_F(ByHand, ASaveThatIsLoadedDuringTheShowEndsIt) {
    FinishTheRoom();
    CollectChest();
    ASSERT_TRUE(WaitFor("Scene_change6"));
    World::Run(4);
    HearTheShow();
    Enter();
    World::Run(12);
    EXPECT_EQ(Heard(), "over; music");
    EXPECT_FALSE(home->isPlayingRoomFinishAnim());
    EXPECT_FALSE(VUIManager::FindDialogByName("Main_Room_Photo_Dialog"));
}

struct KeysInPalaceRooms : ByHand, testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(WithAndWithoutTarget, KeysInPalaceRooms, testing::Bool());

TEST_P(KeysInPalaceRooms, TheShowStartsOnceAfterThem) {
    Season season;
    if (GetParam()) AddLogic<VMainDialogButtonLogic>();
    FinishTheRoom();
    VPalaceData& palace = *user->PalaceData;
    for (int group : {Sofa, Plant, Rug}) palace.KeyData.AddFurnitureByID(group);  // the last one is never shown
    palace.KeyData.RefreshRoomTotalKeyNum(3);
    ViewOf(Sofa)->PalaceKey()->GeneratePalaceKey(Sofa);
    ViewOf(Plant)->PalaceKey()->GeneratePalaceKey(Plant);
    Hear<PalaceEvents::CollectPalaceKeyInRoom>("key");
    Hear<GameEvents::HomeEnterViewMode>("show");
    Destroy(World::Find<VCommonPromptLayer>()->object);  // flies land at once
    CollectChest();
    EXPECT_TRUE(WaitFor("Main_Room_Photo_Dialog", 20));
    EXPECT_EQ(Heard(), GetParam() ? "key; key; show" : "show");
    EXPECT_EQ(palace.KeyData.KeyNum(), 2);
}

TEST_F(ByHand, DecorationModeMarksEveryGroupAndShowsWhatIsToCome) {
    EnterWith(5);
    HearTips();
    TouchButton("OnEnterDecortaionModel", 1.5);
    EXPECT_TRUE(IsShown("5/12"));
    EXPECT_TRUE(IconOf(Sofa)->Find("ChangeFurniture")->Active());
    EXPECT_TRUE(IconOf(Cat)->Find("DecorationLock")->Active());
    TouchButton("OnChest0");
    EXPECT_FALSE(IsShown("x100")) << "it is open";
    TouchButton("OnChest1");
    EXPECT_TRUE(IsShown("x100"));
    Shot("decoration_mode");
    Touch(IconOf(Cat));
    EXPECT_NE(Heard(), "");
    EXPECT_FALSE(Looks());

    Touch(IconOf(Sofa));
    TryLook(2);
    TouchButton("onConfirm", 2);
    EXPECT_EQ(Group(Sofa)->selectShowId(), 2);

    TouchButton("OnClickBluePrint", 1);
    Finger::Tap({});
    World::Run(1.2);
    ASSERT_EQ(Top(), "Main_Blueprint_Dialog");
    LookAtTop("blueprint");
    TouchButton("OnClose");

    TouchButton("OnExit", 1.5);
    EXPECT_FALSE(View()->IsDecorationMode());
    EXPECT_FALSE(IconOf(Sofa)->Active());
    auto waiting = IconOf(Room()->iconShowingFurnitureGroups().front()->id());
    EXPECT_TRUE(waiting->Active());
    EXPECT_FLOAT_EQ(waiting->scale.x, 1);
    EXPECT_EQ(waiting->Get<Image>()->color.a, 1);
}

TEST_F(ByHand, DecorationModeOffersNoBlueprintOfARoomWithoutOne) {
    Put(VTableManager::GetRoom(), {{{"ID_ID", "1"}, {"ID_BLUEPRINT", "_null"}}});
    VGameTableTools::Reset();
    EnterWith(5);
    TouchButton("OnEnterDecortaionModel", 1.5);
    EXPECT_TRUE(IsShown("5/12"));
    EXPECT_FALSE(IsShown("设计图"));
}

TEST_F(ByHand, ThePetStaysAwayFromAStoryThatFollowsDecorationMode) {
    const auto talk = Telling::OnlyStory();
    auto story = AddLogic<VStoryLogic>();
    EnterWith(5);
    TouchButton("OnEnterDecortaionModel", 1.5);
    TouchButton("OnExit", 0);
    while (View()->IsDecorationMode()) World::Frame();
    ASSERT_TRUE(story->TryToTriggerStory(talk));
    World::Run(1);
    ASSERT_TRUE(story->HasStoryRunning());
    EXPECT_FALSE(View()->petRoot->Active());
    Telling::TurnPage();
    World::Run(1);
    EXPECT_TRUE(View()->petRoot->Active());
}

TEST_F(ByHand, AChestThatIsReachedDuringAStoryComesAfterIt) {
    const auto talk = Telling::OnlyStory();
    auto story = AddLogic<VStoryLogic>();
    EnterWith(3);
    Buy(Room()->iconShowingFurnitureGroups().front()->id());
    TouchButton("onConfirm", 0.1);
    ASSERT_TRUE(story->TryToTriggerStory(talk));
    World::Run(4);
    ASSERT_TRUE(story->HasStoryRunning());
    EXPECT_GE(Room()->RoomDecorationProgress(), 0) << "a kill would cost him the chest";

    const int64_t coins = user->GetCoins();
    Telling::TurnPage();
    CollectChest();
    World::Run(3);
    EXPECT_EQ(user->GetCoins(), coins + 100);
}

TEST_F(ByHand, WhoMovesOnBeforeTheBarHasComeIsNotPaidTwice) {
    EnterWith(4);  // the first chest was at 4
    Houses().forceUnlockRoom(2, false, false);
    auto left = Houses().getUnlockedRoom(2)->furnitureGroups()[0];
    const int64_t coins = user->GetCoins();
    Send(GameEvents::FurDecoPanelClosed::Create(true, true, left.get()));
    World::Run(3);
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_EQ(user->GetCoins(), coins);
}

TEST_F(ByHand, WhoFinishesTheRoomBeforeTheBarHasComeIsNotPaidTwice) {
    EnterWith(11);
    const Hold screen = ProtectScreen();
    Send(GameEvents::FurDecoPanelClosed::Create(true, true, Group(Sofa).get()));
    Furnish(Room());  // whose last chest its own show has paid
    screen.End();
    const int64_t coins = user->GetCoins();
    World::Run(3);
    EXPECT_FALSE(VUIManager::FindDialogByName(Progress));
    EXPECT_LT(Room()->RoomDecorationProgress(), 0);
    EXPECT_EQ(user->GetCoins(), coins);
}

struct RoomMarks : InARoom {
    static float Strength() { return View()->IconParentTransform()->Get<CanvasGroup>()->alpha; }
};

TEST_F(RoomMarks, FadeOnlyWhenHeCannotBeChoosing) {
    EnterWith(1);
    World::Run(20);
    EXPECT_EQ(Strength(), 1) << "he has coins for all of it";
    user->ModifyCoins(-user->GetCoins(), false);
    World::Run(20);
    EXPECT_LT(Strength(), 0.5f);
}

TEST_F(ByHand, APlaceThatNewTablesBringIsThereWhenHeComesBackToTheRoom) {
    auto moveRugTo = [](const char* room) {
        Put(VTableManager::GetFurnitureGroup(), {{{"ID_ID", "112"}, {"ID_ROOM_ID", room}}});
        Send<GameEvents::GroupTableReloaded>();
    };
    moveRugTo("2");
    EnterWith(11);
    moveRugTo("1");
    Send(GameEvents::UpdateAllRoomUis::Create());
    World::Run(1);
    EXPECT_TRUE(ViewOf(Rug)->GetData());
    EXPECT_TRUE(IconOf(Rug)->Active());
}
