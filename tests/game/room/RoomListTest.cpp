#include "game/festival/VFestivalGiftData.h"
#include "game/home/chapters/VRoomChapterLogic.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/list/VMainRoomListDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "tests/Finger.h"
#include "tests/Templates.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/palace/Season.h"
#include "tests/game/room/InARoom.h"

struct RoomList : InARoom {
    static void Open(int roomId) {
        Send(GameEvents::VGH_EnterMainRoomChapterDialog::Create(roomId));
        World::Run(1);
    }
    static Ref<VMainRoomListRoomIcon> Icon(int roomId) {
        for (auto& icon : World::FindAll<VMainRoomListRoomIcon>())
            if (icon->roomEntry() && icon->roomEntry()->Id == roomId) return icon;
        return nullptr;
    }
    static RoomListPlace& Place() { return World::Find<VMainRoomListDialog>()->Place(); }
    static int Focused() { return Place().CurrentRoomEntry->Id; }
    static std::string Tip(const char* id) { return GameUtils::Localization(id); }
};

TEST_F(RoomList, LeadsToTheNextRoomAndBack) {
    ReachLevel(9);
    EnterWith(99);
    VUIManager::ClearDialogsTillLevel(1);
    Send(GameEvents::VGH_TryClearNewRoomHintWhenEnterRoom::Create(2));  // else the list opens on it
    for (int roomId : {2, 1}) {
        TouchButton("OnHome", 1);
        Touch(Icon(roomId)->object, 1);
        EXPECT_EQ(Focused(), roomId);
        EXPECT_NE(ShownRoomId(), roomId) << "the first tap only brings it to the middle";
        Shot(Format("list_at_{0}", roomId));
        TouchButton("OnClickEnter", 0.4);
        Shot("list_entering");
        World::Run(4);
        EXPECT_EQ(ShownRoomId(), roomId);
        EXPECT_FALSE(VUIManager::FindDialogByName(VMainRoomListDialog::TemplateName));
        VUIManager::ClearDialogsTillLevel(1);
    }
    Ref<VRoomView> shown = View();
    TouchButton("OnHome", 1);
    TouchButton("OnClickEnter", 1);
    EXPECT_EQ(View(), shown) << "he is there already";
    EXPECT_FALSE(VUIManager::FindDialogByName(VMainRoomListDialog::TemplateName));
}

TEST_F(RoomList, EachRoomHasAPictureOfItsOwn) {
    EnterWith(2);
    const std::string anyDoor = VResourceManagerEx::LoadImageOrRaw("Icon/room/room0_0");
    for (auto room : VTableManager::GetRoom().entries) {
        const std::string picture = VMainRoomListRoomIcon::GetRoomIcon(Houses(), room);
        EXPECT_FALSE(picture.empty() || picture == anyDoor) << room->Id;
    }
}

TEST_F(RoomList, WhatIsLockedOrAnnouncedSaysSo) {
    EnterWith(2);
    HearTips();
    Open(1);
    EXPECT_TRUE(IsShown("2/12"));
    Finger({300, 100}).Slide({-400, 0}, 40).Slide({}, 10).Lift();
    World::Run(1.5);
    EXPECT_EQ(Focused(), 2);
    Shot("list_locked");
    EXPECT_FALSE(IsShown(Tip("TID_UI_ENTER")));
    Touch(Icon(2)->object);
    EXPECT_EQ(Heard(), Tip("TID_CODE_ROOM_LOCKED"));
    World::Run(3);
    TapOn(Tip("TID_HOUSE_3"));
    World::Run(1);
    EXPECT_TRUE(IsShown(Tip("TID_HOUSE_3_DESC")));
    LookAtTop("list_announced");
    TouchButton("OnClose");
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(RoomList, ARoomThatOnlyLacksLevelsTellsHowMany) {
    EnterWith(99);
    Hear<GameEvents::ShowLockLevelTip>("play on");
    Open(2);
    EXPECT_TRUE(IsShown(GameUtils::Localization("TID_CODE_NEXT_ROOM_LEVEL", 7)));
    Shot("list_level");
    Touch(Icon(2)->object);
    EXPECT_EQ(Heard(), "play on");
}

TEST_F(RoomList, ALockedHouseShowsItsRooms) {
    EnterWith(0);
    HearTips();
    Open(4);
    LookAtTop("list_locked_house");
    EXPECT_EQ(World::FindAll<VMainRoomListSimpleIcon>().Count(), 2);
    TouchButton("OnClickLockedHouseIcon");
    EXPECT_EQ(Heard(), Tip("TID_CODE_ROOMLIST_HOUSE_UNLOCK"));
}

TEST_F(RoomList, ARoomWithoutATabOpensTheMainHouses) {
    EnterWith(0);
    Put(VTableManager::GetRoom(), {{{"ID_ID", "77"}, {"ID_TYPE", "main"}}, {{"ID_ID", "2"}, {"ID_TYPE", "event"}}});
    for (int roomId : {77, 2}) {
        Open(roomId);
        EXPECT_EQ(Focused(), 1);
        EXPECT_EQ(Place().CurrentRoomType, VRoomChapterCurrentRoomType::Normal);
        VUIManager::ClearDialogsTillLevel(1);
    }
}

TEST_F(RoomList, ADownloadIsAskedForOnceInEachFocus) {
    VResourceManagerEx::diffInited = false;
    EnterWith(0);
    Open(1);
    auto report = [](VResourceStatus status, bool failed) {
        Send(GameEvents::RefreshRoomDownloadState::Create(1, status, 0.4f, 1, failed));
        World::Run(0.1);
    };
    int requests = 0;
    Destroy(VGameRuntime::GetLogic<VRoomChapterLogic>()->object);
    VEventManager::Instance()->Listen<GameEvents::DownloadRoom>([&](auto&) { ++requests; });
    report(VResourceStatus::DownloadWait, false);
    EXPECT_TRUE(IsShown(Tip("TID_CODE_JUMP_QUEUE")));
    TouchButton("OnClickEnter");
    TouchButton("OnClickEnter");
    EXPECT_EQ(requests, 1);
    report(VResourceStatus::DownloadWait, true);
    EXPECT_TRUE(IsShown(Tip("TID_CODE_DOWNLOAD_FAILD_BUTTON")));
    Touch(Icon(2)->object, 1);
    Touch(Icon(1)->object, 1);
    TouchButton("OnClickEnter", 3);
    EXPECT_EQ(requests, 2);

    VResourceManagerEx::diffInited = true;
    report(VResourceStatus::Downloading, false);
    Shot("list_downloading");
    EXPECT_TRUE(Icon(1)->IsDownloadingOrTopPriority());
    report(VResourceStatus::BundleUnuse, false);
    TouchButton("OnClickEnter", 1);
    EXPECT_FALSE(VUIManager::FindDialogByName(VMainRoomListDialog::TemplateName));
}

TEST_F(RoomList, AFestivalHasATabAndWaitsForItsStart) {
    EnterWith(0);
    Put(VTableManager::GetHouse(), {{{"ID_ID", "7"},
                                     {"ID_HOUSE_TYPE", "festival"},
                                     {"ID_ROOM_1", "71"},
                                     {"ID_TITLE", "TID_HOUSE_2"},
                                     {"ID_DESC", "TID_HOUSE_2_DESC"},
                                     {"ID_AVATAR", "castle"},
                                     {"ID_HOUSE_BACKGROUND", "@garden"},
                                     {"ID_HOUSE_LOCKED_ICON", "castle"},
                                     {"ID_HOUSE_TITLE_RESOURCE", "lantern"}}});
    Put(VTableManager::GetRoom(), {{{"ID_ID", "71"},
                                    {"ID_TYPE", "festival"},
                                    {"ID_TITLE", "TID_ROOM_3"},
                                    {"ID_DESC", "TID_ROOM_3_DESC"},
                                    {"ID_ICON_UNLOCK", "blossom"}}});
    Fill(VTableManager::GetFestival(), {{{"ID_ID", "1"},
                                         {"ID_PLATFORM_ID", "moon"},
                                         {"ID_PLATFORM", "ALL"},
                                         {"ID_FESTIVAL_HOUSE_ID", "7"},
                                         {"ID_LEVEL", "20"}}});
    AnnounceFestival("moon");
    Open(1);
    TouchButton("OnClickFestivalHouse", 1);
    LookAtTop("list_festival_soon");
    EXPECT_TRUE(World::Find<VMainRoomListLockPage>());

    RunFestival("moon");
    World::Run(2.5);
    ASSERT_TRUE(Icon(71)) << "the house opens without a tap";
    EXPECT_TRUE(IsShown(GameUtils::Localization("TID_CODE_FESTIVAL_LEVEL", 20)));
    TouchButton("OnClickMainHouse");
    EXPECT_EQ(Focused(), 1);
}

TEST_F(RoomList, AHouseWhoseStartOnlyTheServerKnowsShowsNoClock) {
    EnterWith(0);
    auto house = First(VTableManager::GetHouse().entries, [](auto one) { return one->HouseType == "palace"; });
    Season season(VPalaceTimeState::LocalPreNotice, {}, {{"ID_HOUSE_ID", std::to_string(house->Id)}});
    Open(1);
    TouchButton("OnClickPalaceHouse", 1);
    auto page = World::Find<VMainRoomListLockPage>();
    ASSERT_TRUE(page);
    LookAtTop("list_palace_waits");
    EXPECT_FALSE(page->object->FindBelow("goFestivalCountdown")->Active());
}

TEST_F(RoomList, AnIconThatTheListLendsToAnotherHouseLeavesThePresentBehind) {
    EnterWith(0);
    VFestivalGiftData& gifts = *user->festivalGiftData;
    VFestivalGiftData::GiftInfo present;
    present.roomId = 1;
    gifts.Refresh(1, {present});
    gifts.SetOpend(true);
    Open(1);
    Send(FestivalGiftPorp::FestivalGiftInfo::Create(&gifts));
    auto showsPresent = [](int houseId) {
        for (auto& icon : World::FindAll<VMainRoomListHouseIcon>())
            if (icon->HouseEntry->Id == houseId) return icon->object->FindBelow("tfGiftParent")->Active();
        return false;
    };
    EXPECT_TRUE(showsPresent(1));
    Shot("list_present");
    World::Find<VMainRoomListHouseIcon>()->Init(VTableManager::GetHouseByID(2), {});
    EXPECT_FALSE(showsPresent(1) || showsPresent(2));
}

TEST_F(RoomList, TheLastRoomOfAHouseLeadsToTheNextHouse) {
    ReachLevel(30);
    for (int roomId : {1, 2}) {
        Furnish(Room());
        Houses().setCurrentRoom(VTableManager::GetRoomByID(roomId + 1));
    }
    EnterWith(13);
    Hear<GameEvents::NewHouseUnlocked>([](auto& e) { return Format("house {0}", e.houseData->id()); });

    Buy(Room()->iconShowingFurnitureGroups().front()->id());
    EXPECT_EQ(Heard(), "");
    TouchButton("onConfirm");
    EXPECT_EQ(Heard(), "house 2");
    ASSERT_TRUE(WaitFor("Main_Room_Complete_Reward_Dialog"));
    World::Run(1.6);
    TouchButton("OnReward");
    ASSERT_TRUE(WaitFor("Main_Room_Photo_Dialog", 20));
    World::Run(1);
    TouchButton("OnClose", 3);
    ASSERT_EQ(Top(), "Main_Dialog") << "it was not the last room of all";

    TouchButton("OnHome", 1);
    TapOn(Tip("TID_HOUSE_2"));
    World::Run(1);
    LookAtTop("list_next_house");
    EXPECT_EQ(Focused(), 4);
    TouchButton("OnClickEnter", 4);
    ASSERT_EQ(ShownRoomId(), 4);
    VUIManager::ClearDialogsTillLevel(1);
    const int stove = Room()->iconShowingFurnitureGroups().front()->id();
    Buy(stove);
    Restart();
    EXPECT_EQ(ShownRoomId(), 4);
    EXPECT_EQ(Houses().currentHouse()->id(), 2);
    EXPECT_TRUE(Group(stove)->decorated());
}
