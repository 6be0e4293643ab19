#include "engine/io/Files.h"
#include "game/home/photo/VTakePhotoLogic.h"
#include "game/resources/VResourceManager.h"
#include "game/room/dialogs/VBeautyValueComp.h"
#include "game/room/dialogs/VMainAllCompleteDialog.h"
#include "game/room/dialogs/VMainFurnitureGuideDialog.h"
#include "game/room/dialogs/VMainNewRoomDialog.h"
#include "game/room/dialogs/VMainRoomModelDialog.h"
#include "game/room/dialogs/VMainRoomPhotoDialog.h"
#include "game/room/dialogs/VMainRoomShowNameDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"
#include "tests/Templates.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/resources/Bundles.h"
#include "tests/game/room/InARoom.h"

struct RoomDialogs : InARoom {
    template <class Dialog> static Ref<Dialog> Push(const char* name) { return VUIManager::PushDialog<Dialog>(name); }
    void EnterWithSecondRoom() {
        ReachLevel(9);
        EnterWith(99);
        VUIManager::ClearDialogsTillLevel(1);
    }
    static Ref<VMainFurnitureGuideDialog> Guide() {
        return Push<VMainFurnitureGuideDialog>("Main_Furniture_Guide_Dialog");
    }
};

TEST_F(RoomDialogs, TheSecondRoomIsFoundThroughTheListAndOthersAreEntered) {
    EnterWithSecondRoom();
    Push<VMainNewRoomDialog>("Main_New_Room_Dialog")->Initialize(2);
    World::Run(0.6);
    LookAtTop("new_room");
    Touch(VUIManager::GetTop()->object->FindBelow("buttonForRoom2Go"), 1);
    ASSERT_EQ(Top(), "Main_Dialog") << "a tutorial shows the way from here";
    TouchButton("OnHome", 1);
    EXPECT_EQ(Top(), "Main_New_Room_Chapter_Dialog");
    TouchButton("OnClickEnter", 4);
    ASSERT_EQ(ShownRoomId(), 2);

    Push<VMainNewRoomDialog>("Main_New_Room_Dialog")->Initialize(1);
    World::Run(0.6);
    LookAtTop("new_room_enter");
    Touch(VUIManager::GetTop()->object->FindBelow("enterRoomObj"), 4);
    EXPECT_EQ(ShownRoomId(), 1);
    EXPECT_FALSE(World::Find<VMainNewRoomDialog>());
}

TEST_F(RoomDialogs, TheNameGoesByItself) {
    EnterWith(0);
    Push<VMainRoomShowNameDialog>("Main_Room_Show_Name_Dialog")->Init();
    World::Run(1.9);
    LookAtTop("room_name");
    EXPECT_TRUE(IsShown("客厅"));
    World::Run(0.5);
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(RoomDialogs, NewRoomsAreToldOnlyWhenTheyAreDownloaded) {
    EnterWithSecondRoom();
    Preferences.SetInt("PRE_LATEST_ROOM", 2);
    Bundles::Set("character_common", VResourceStatus::DownloadWait);
    EXPECT_FALSE(VMainAllCompleteDialog::ShowForRoomAllFinishAndGo());
    Bundles::Set("character_common", VResourceStatus::None);
    ASSERT_TRUE(VMainAllCompleteDialog::ShowForRoomAllFinishAndGo());
    World::Run(0.5);
    TouchButton("OnClose", 4);
    EXPECT_EQ(ShownRoomId(), 2);
}

TEST_F(RoomDialogs, TheGuideLeadsToTheFurnitureWhenItsRoomIsOpen) {
    EnterWith(1);
    HearTips();
    Guide()->Init(2091, {{2, 30}, {5, 7200}}, loose([this] { heard += "; closed"; }));
    World::Run(0.5);
    LookAtTop("guide");
    EXPECT_TRUE(IsShown("x30") && IsShown(GameUtils::Localization("TID_CODE_HOUR", 2)));
    TouchButton("OnConfirm");
    EXPECT_EQ(Heard(), GameUtils::Localization("TID_CODE_HOUSE_LOCKED_DESC") + "; closed");

    Guide()->InitCountDownGetFurniture(1013);
    World::Run(0.5);
    TouchButton("OnConfirm", 1);
    ASSERT_TRUE(Looks());
    EXPECT_EQ(Looks()->CurrentSelectShowId(), 3);

    Guide()->Init(1, {});
    World::Run(0.5);
    TouchButton("OnConfirm");
    EXPECT_TRUE(Logged("Type Error for Item Id 1!"));
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(RoomDialogs, StylePointsFollowTheRoom) {
    EnterWith(3);
    auto counter = World::Find<VBeautyValueComp>();
    EXPECT_TRUE(IsShown("3 / 12"));
    Furnish(Room(), 1);
    World::Run(0.1);
    Shot("style_counter");
    EXPECT_TRUE(IsShown("4 / 12"));
    Touch(counter->object);
    LookAtTop("style_points");
    EXPECT_TRUE(IsShown("4/12"));
    TouchButton("OnHelp");
    LookAtTop("style_help");
}

TEST_F(RoomDialogs, AnEmptyRoomThatLeadsNowhereHasAnEmptyBar) {
    EnterWith(0);
    Put(VTableManager::GetRoom(), {{{"ID_ID", "1"}, {"ID_TYPE", "pet"}, {"ID_NEXT_ROOM", "0"}}});
    auto counter = Instantiate<VBeautyValueComp>("Widgets/Beauty_Counter", VUIManager::GetTop()->object);
    World::Run(0.1);
    EXPECT_EQ(counter->object->FindBelow<Image>("progressBar")->fill, 0);
    Furnish(Room(), 1);
    World::Run(0.1);
    EXPECT_EQ(counter->object->FindBelow<Image>("progressBar")->fill, 1);
}

TEST_F(RoomDialogs, TheGlowOfAFestivalRoomRestsADayAfterATap) {
    EnterWith(0);
    Put(VTableManager::GetRoom(), {{{"ID_ID", "1"}, {"ID_TYPE", "festival"}}});
    Fill(VTableManager::GetFestival(),
         {{{"ID_ID", "1"}, {"ID_PLATFORM_ID", "moon"}, {"ID_PLATFORM", "ALL"}, {"ID_FESTIVAL_HOUSE_ID", "1"}}});
    VEventManager::Instance()->Listen<GameEvents::FestivalInGetCurRoomData>(
        [this](auto& e) { e.callBack(Room().get()); });
    RunFestival("spring", 49 * 3600);  // this room is of another, and not his to keep
    auto counter = Instantiate<VBeautyValueComp>("Widgets/Beauty_Counter", VUIManager::GetTop()->object);
    auto glows = [&] {
        World::Run(1.1);
        return counter->object->FindBelow("festivalReserveFx")->ActiveItself();
    };
    EXPECT_FALSE(glows());
    RunFestival("spring", 47 * 3600);
    EXPECT_TRUE(glows());
    counter->OnClicked();
    EXPECT_FALSE(glows());
    Clock::SetUtc(Clock::Utc().AddDays(1));
    EXPECT_TRUE(glows());
}

struct RoomPhoto : RoomDialogs {
    RoomPhoto() {
        EnterWith(0);
        Destroy(VGameRuntime::GetLogic<VTakePhotoLogic>()->object);
        VEventManager::Instance()->Listen<GameEvents::VGTP_RequestGalleryPermission>(
            [this](auto& e) { e.callBack(permitted); });
        VEventManager::Instance()->Listen<GameEvents::ShareCaptureImage>([this](auto& e) {
            if (isDiskFull) return e.onSaveDone("");
            Files::Write(dataFolder + "/photos/" + e.fileName, "a photo");
            e.onSaveDone(dataFolder + "/photos/" + e.fileName);
        });
    }
    std::vector<std::string> Photos() const { return Files::List(dataFolder + "/photos"); }
    bool permitted = true, isDiskFull = false;
};

TEST_F(RoomPhoto, OnlyASaveThatWorkedSaysSo) {
    auto dialog = Push<VMainRoomPhotoDialog>("Main_Room_Photo_Dialog");
    dialog->Init(true, {}, false);
    World::Run(1.5);
    for (bool worked : {false, true}) {
        dialog->onSave();
        dialog->onSave();
        EXPECT_EQ(Photos().size(), 2u);
        Send(SDKManagerEvents::SaveImageToGalleryDone::Create(worked));
        EXPECT_EQ(dialog->object->FindBelow("tipText")->Active(), worked);
        EXPECT_EQ(dialog->object->FindBelow("saveBtn")->Active(), !worked);
    }
    ASSERT_EQ(Photos().size(), 1u);
    EXPECT_TRUE(Photos()[0].ends_with("_2.jpg"));
    TouchButton("OnClose");
    EXPECT_TRUE(Photos().empty());
}

TEST_F(RoomPhoto, OneThatIsClosedWhileTheGallerySavesItLeavesNoFile) {
    auto dialog = Push<VMainRoomPhotoDialog>("Main_Room_Photo_Dialog");
    dialog->Init(false, {}, false);
    World::Run(1.5);
    dialog->onSave();
    Destroy(dialog->object);  // as a login does
    EXPECT_EQ(Photos().size(), 1u) << "the gallery may still read it";
    Send(SDKManagerEvents::SaveImageToGalleryDone::Create(true));
    EXPECT_TRUE(Photos().empty());
}

TEST_F(RoomPhoto, WithoutThePermissionThePlayerIsShownWhereToGiveIt) {
    permitted = false;
    Push<VMainRoomPhotoDialog>("Main_Room_Photo_Dialog")->Init(false, {}, false);
    World::Run(1.5);
    TouchButton("onSave");
    EXPECT_EQ(Top(), "Main_Room_Photo_Request_Dialog");
    LookAtTop("photo_request");
}

TEST_F(RoomPhoto, OneThatTheDiskDidNotTakeSaysSo) {
    isDiskFull = true;
    int tips = 0;
    VEventManager::Instance()->Listen<GameEvents::PromptShowTip>([&](auto&) { ++tips; });
    for (const bool savesItself : {true, false}) {
        Push<VMainRoomPhotoDialog>("Main_Room_Photo_Dialog")->Init(false, {}, savesItself);
        World::Run(1.5);
        if (!savesItself) TouchButton("onSave");
        EXPECT_EQ(std::exchange(tips, 0), 1);
        TouchButton("OnClose");
    }
}

TEST_F(RoomDialogs, PhotoModeHidesTheMarksAndBringsThemBack) {
    EnterWith(3);
    VEventManager::Instance()->Listen<GameEvents::VGTP_RequestGalleryPermission>(
        [](auto& e) { std::exchange(e.callBack, nullptr)(true); });
    TouchButton("OnEnterDecortaionModel", 1.5);
    TouchButton("OnEnterPhotoMode", 1.5);
    EXPECT_EQ(Top(), "Main_Room_Photo_Dialog");
    EXPECT_FALSE(IconOf(Sofa)->Active());
    TouchButton("OnClose", 1.5);
    Shot("after_photo_mode");
    EXPECT_TRUE(IconOf(Sofa)->Active());
    TouchButton("OnEnterPhotoMode", 1.5);
    EXPECT_EQ(Top(), "Main_Room_Photo_Dialog");

    Enter();  // another save has come
    const int waiting = Room()->iconShowingFurnitureGroups().front()->id();
    EXPECT_TRUE(IconOf(waiting)->Active());
    Send(GameEvents::HideAllRoomUis::Create(true));
    EXPECT_FALSE(IconOf(waiting)->Active());
}

TEST_F(RoomDialogs, TheRoomsProgressStandsBesideTheBarOnWhichItsGiftsStand) {
    EnterWith(3);
    TouchButton("OnEnterDecortaionModel", 1.5);
    const auto dialog = World::Find<VMainRoomModelDialog>();
    ASSERT_TRUE(dialog);
    auto areaOf = [&](const char* node) { return dialog->object->FindBelow(node)->Get<Rect>()->WorldArea(); };
    EXPECT_LT(areaOf("txtProgressNum").Center().x, areaOf("imgFill").x);
}

TEST_F(RoomDialogs, TheWayBackIsOfferedInRoomsOfOtherKinds) {
    AddTemplate("Shortcuts", R"(
{row, class: [VMainRoomButtonGroup, VMainEventShortcutUI]}:
- {Tile: btnMainRoom, sprite: house}
- {Tile: btnFestivalRoom, sprite: lantern}
- {Tile: btnHouseReturn, sprite: castle}
- {Tile: eventBackGo, tap: OnEventRoomToMainRoom, sprite: door, hidden})");
    EnterWith(0);
    const std::pair<const char*, const char*> cases[] = {
        {"main", ""}, {"festival", "btnMainRoom"}, {"pet", "btnMainRoom"}, {"event", "eventBackGo"}, {"palace", ""}};
    for (auto [type, wanted] : cases) {
        Put(VTableManager::GetRoom(), {{{"ID_ID", "1"}, {"ID_TYPE", type}}});
        auto shortcuts = VResourceManager::CreateSync<SceneObject>("Shortcuts");
        World::Frame();
        std::string shown;
        for (auto& button : shortcuts->Children())
            if (button->Active()) shown += button->name;
        EXPECT_EQ(shown, wanted) << type;
        Destroy(shortcuts);
    }
}

TEST_F(RoomDialogs, TheLastLevelsCelebrationEndsByItselfAndTellsSo) {
    EnterWith(0);
    Hear<GameEvents::AllClearAnimationFinished>("landed");
    Push<VGameDialogBase>("Main_All_Clear_Celebrate_Dialog");
    World::Run(2.8);
    EXPECT_EQ(Heard(), "");
    World::Run(3);
    EXPECT_EQ(Heard(), "landed");
    EXPECT_EQ(Top(), "Main_Dialog");
}
