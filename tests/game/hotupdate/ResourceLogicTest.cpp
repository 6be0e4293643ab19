#include "engine/data/Json.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/hotupdate/VResourceLogic.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VResourceUpdater.h"
#include "tests/game/palace/Season.h"
#include "tests/game/playerdata/LivePlayer.h"
#include "tests/game/resources/Bundles.h"

namespace {
using Period = VResourceLogic::PriorityPeriod;
using Type = VResourceLogic::PriorityType;

struct ResourceLogic : LivePlayer {
    static void SetRoomsToDownload(const List<int>& ids) {
        for (int id : ids)
            Bundles::Set(Format("room{0}", id), VResourceStatus::DownloadWait,
                         {Format("Rooms/room{0}/RoomDialog", id)});
    }
    static std::string Queue() {
        List<std::string> names;
        for (auto& info : VResourceManagerEx::ResourceUpdater()->UpdateWaitingInfo())
            names.push_back(info->AssetBundleName.FullName());
        return Join(names, " ");
    }
    static void Reply(const char* version, const char* native) {
        Send(GameEvents::ResourceOtaConfigGot::Create(
            JsonValue(Json{{"ota_version_android", version}, {"min_native_version_android", native}})));
    }
    VResourceLogic& Logic() {
        if (!_logic) _logic = Add<VResourceLogic>();
        return *_logic;
    }

private:
    Ref<VResourceLogic> _logic;
};
}  // namespace

TEST_F(ResourceLogic, WhatIsSetToTheTopLastComesFirstInItsBand) {
    SetRoomsToDownload({4, 5, 6});
    auto toTop = [&](Period period, Type type, const char* bundle) {
        Logic().SetPriorityToTop(period, type, VAssetBundleName(bundle));
    };
    toTop(Period::OWNED, Type::ROOM, "room4");
    toTop(Period::CURRENT, Type::OTHER, "room5");
    toTop(Period::OWNED, Type::ROOM, "room6");
    VResourceManagerEx::UpdateInfoSort();
    EXPECT_EQ(Queue(), "room5 room6 room4");
}

TEST_F(ResourceLogic, TheRoomThatThePlayerWaitsForComesFirstAndLockedOnesWait) {
    Fill(VTableManager::GetRoom(),
         {{{"ID_ID", "1"}, {"ID_TYPE", "main"}, {"ID_ORDER", "1"}, {"ID_NEXT_ROOM", "4"}},
          {{"ID_ID", "4"}, {"ID_TYPE", "main"}, {"ID_ORDER", "2"}, {"ID_BG_RES", "Rooms/room4"}},
          {{"ID_ID", "5"}, {"ID_TYPE", "main"}, {"ID_ORDER", "3"}, {"ID_BG_RES", "Rooms/room5"}},
          {{"ID_ID", "6"}, {"ID_TYPE", "main"}, {"ID_ORDER", "4"}, {"ID_BG_RES", "Rooms/room6"}}});
    user->ownedHouses->addFirstHouse();
    SetRoomsToDownload({4, 5, 6});
    Logic().SetResourceInitPriority();
    EXPECT_EQ(Queue(), "room4");  // the next to open

    Send(GameEvents::ResourceSetRoomBundlesToTop::Create(6));
    EXPECT_EQ(Queue(), "room6 room4");
}

TEST_F(ResourceLogic, WhatAnotherPlayerWaitedForIsHeldBackUntilThisOneAsks) {
    Fill(VTableManager::GetRoom(),
         {{{"ID_ID", "1"}, {"ID_TYPE", "main"}}, {{"ID_ID", "6"}, {"ID_TYPE", "main"}, {"ID_BG_RES", "Rooms/room6"}}});
    user->ownedHouses->addFirstHouse();
    SetRoomsToDownload({6});
    Logic();
    Send(GameEvents::ResourceSetRoomBundlesToTop::Create(6));
    EndsWithPlayer::BeginAnew();
    Logic().SetResourceInitPriority();
    EXPECT_EQ(Queue(), "");
    Send(GameEvents::ResourceSetRoomBundlesToTop::Create(6));
    EXPECT_EQ(Queue(), "room6");
}

TEST_F(ResourceLogic, RoomsOfEventsComeOnceTheServerKnowsThatThePlayerHasThem) {
    Fill(VTableManager::GetRoom(),
         {{{"ID_ID", "1"}, {"ID_TYPE", "main"}},
          {{"ID_ID", "6"}, {"ID_TYPE", "event"}, {"ID_BG_RES", "Rooms/room6"}, {"ID_NEXT_ROOM", "7"}},
          {{"ID_ID", "7"}, {"ID_TYPE", "event"}, {"ID_BG_RES", "Rooms/room7"}},
          {{"ID_ID", "8"}, {"ID_TYPE", "event"}, {"ID_BG_RES", "Rooms/room8"}}});
    Fill(VTableManager::GetHouse(), {{{"ID_ID", "1"}, {"ID_ROOM_1", "1"}},
                                     {{"ID_ID", "2"}, {"ID_ROOM_1", "6"}, {"ID_ROOM_2", "7"}, {"ID_ROOM_3", "8"}}});
    user->ownedHouses->addFirstHouse();
    SetRoomsToDownload({6, 7, 8});
    Logic().SetResourceInitPriority();
    EXPECT_EQ(Queue(), "");

    user->ownedHouses->addHouse(VTableManager::GetHouseByID(2), 6, false, false);
    for (const char* room : {"room6", "room7", "room8"})
        VResourceManagerEx::MoveFromUpdateToWaitList(VAssetBundleName(room));
    Send(GameEvents::UserDataStableFromServer::Create(true));
    EXPECT_EQ(Queue(), "room6 room7");
}

TEST_F(ResourceLogic, AnAnnouncedChapterOfThePalaceComesBeforeWhatIsNotInUse) {
    Season season(VPalaceTimeState::PreNotice, {}, {{"ID_CHAPTER_OTA_BUNDLE", "chapter5"}});
    for (const char* bundle : {"music", "chapter5"}) Bundles::Set(bundle, VResourceStatus::DownloadWait);
    Logic().SetPriorityToTop(Period::COMMING, Type::OTHER, VAssetBundleName("music"));
    Send(PalaceEvents::PalaceStateUpdated::Create(1, VPalaceTimeState::PreNotice, VPalaceTimeState::NotYetCome));
    EXPECT_EQ(Queue(), "chapter5 music");
}

TEST_F(ResourceLogic, TheServersVersionCountsForAppsThatCanReadIt) {
    struct Case {  // the app's own version is 112, and that of the content in it 430
        int level;
        const char *version, *native;
        int used;
    };
    VResourceManagerEx::diffInited = false;  // so nothing is fetched yet
    Logic();
    for (const Case& c : {Case{15, "433", "112", 430}, Case{16, "433", "112", 433}, Case{16, "435", "113", 433},
                          Case{16, "17", "112", 430}}) {
        user->SetLevel(c.level);
        Reply(c.version, c.native);
        EXPECT_EQ(VOTAConfig::CurrentOTAVersion, c.used) << c.level << " " << c.version;
    }
    Reply("soon", "112");
    EXPECT_TRUE(Logged("no version of the content"));
}

TEST_F(ResourceLogic, KnowsWhatARoomNeeds) {
    Fill(VTableManager::GetFurniture(), {{{"ID_ID", "1"}, {"ID_ART_RES", "old"}},
                                         {{"ID_ID", "2"}, {"ID_ART_RES", "red"}},
                                         {{"ID_ID", "3"}, {"ID_ART_RES", "green"}}});
    Fill(
        VTableManager::GetFurnitureGroup(),
        {{{"ID_ID", "10"}, {"ID_ROOM_ID", "4"}, {"ID_ORDER", "2"}, {"ID_DEFAULT_SHOW", "1"}, {"ID_SELECT_SHOW_1", "2"}},
         {{"ID_ID", "11"}, {"ID_ROOM_ID", "4"}, {"ID_ORDER", "1"}, {"ID_SELECT_SHOW_1", "3"}},
         {{"ID_ID", "12"}, {"ID_ROOM_ID", "5"}, {"ID_DEFAULT_SHOW", "1"}}});
    Fill(VTableManager::GetRoom(), {{{"ID_ID", "4"}, {"ID_BG_RES", "bg"}}});
    EXPECT_EQ(Join(VResourceLogic::GetRoomRelatedAssetNames(4, false), " "),
              "bg/RoomAnchor bg/RoomDialog green old red");
    EXPECT_EQ(Join(VResourceLogic::GetRoomRelatedAssetNames(4, true), " "), "bg/RoomAnchor bg/RoomDialog");
    EXPECT_EQ(Join(VResourceLogic::GetRoomRelatedAssetNames(2, false), " "), "room2");
    EXPECT_TRUE(VResourceLogic::GetRoomRelatedAssetNames(77, false).empty());
}
