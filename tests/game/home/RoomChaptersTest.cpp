#include "engine/ui/layout/LayoutGroup.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/chapters/VRoomModelRewardBubble.h"
#include "tests/Templates.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/home/AtHome.h"
#include "tests/game/palace/Season.h"
#include "tests/game/resources/Bundles.h"

using namespace GameEvents;
namespace Tables = VTableManager;
using Chapters = VRoomChapterHelper;
using Tab = VRoomChapterCurrentRoomType;

namespace {
struct RoomChapters : AtHome {
    RoomChapters() {
        UseSmallWorld();
        Houses().addFirstHouse();
    }
    static List<int> Ids(const auto& rows) {
        List<int> ids;
        for (auto row : rows) ids.push_back(row->Id);
        return ids;
    }
    static List<int> Listed(Tab tab) { return Ids(Chapters::FilterHouseEntries(tab)); }
    Ref<VRoomData> Give(int roomId) {
        Houses().forceUnlockRoom(roomId, false, false);
        return Houses().getUnlockedRoom(roomId);
    }
};

struct RoomDownloads : RoomChapters {
    RoomDownloads() {
        for (const char* id : {"2", "3"}) {
            Put(Tables::GetRoom(), {{{"ID_ID", id}, {"ID_BG_RES", id}}});
            Bundles::Set(Format("room_{0}", id), VResourceStatus::DownloadWait, {Format("{0}/RoomAnchor", id)});
        }
        Bundles::Set("house_2", VResourceStatus::BundleUnuse);
        Send<ResourceManagerExInitResourceReady>();
    }
    template <class Question> static std::string Answer(int roomId) {
        std::string answer;
        auto answered = loose([&](VResourceStatus status, float progress, float, bool hasFailed) {
            answer = Format("{0} {1:F2}{2}", NameOf(status), progress, hasFailed ? " failed" : "");
        });
        Send(Question::Create(roomId, answered));
        return answer;
    }
};
}  // namespace

TEST_F(RoomChapters, EachTabListsItsHousesAndOpensOnTheNewest) {
    EXPECT_EQ(Listed(Tab::Normal), (List<int>{1, 2}));
    EXPECT_EQ(Listed(Tab::Event), List<int>{2});
    for (Tab empty : {Tab::Pet, Tab::Festival, Tab::Palace, Tab::Invalid})
        EXPECT_TRUE(Listed(empty).empty()) << NameOf(empty);
    Give(1002);
    EXPECT_TRUE(Chapters::IsAnyEventRoomUnlocked());
    EXPECT_EQ(Chapters::GetNewestUnlockRoom(Tab::Normal)->Id, 1);
    Give(3);
    Give(81);
    EXPECT_EQ(Chapters::GetNewestUnlockRoom(Tab::Normal)->Id, 3);
    EXPECT_EQ(Chapters::GetNewestUnlockRoom(Tab::Pet)->Id, 81);

    auto rooms = Chapters::GetFilterRoomEntries(Tables::GetHouseByID(2), Tab::Normal);
    EXPECT_EQ(Ids(Chapters::DeduplicateForeshowRoomEntries(rooms, Tables::GetHouseByID(2))), (List<int>{3, 4}));
    EXPECT_EQ(Ids(Chapters::DeduplicateForeshowRoomEntries(rooms, Tables::GetHouseByID(1))), List<int>{3});

    EXPECT_FALSE(Chapters::IsHouseFullyDecorated(Tables::GetHouseByID(2), Tab::Normal));
    Furnish(Houses().getUnlockedRoom(3));
    EXPECT_TRUE(Chapters::IsHouseFullyDecorated(Tables::GetHouseByID(2), Tab::Normal));
}

TEST_F(RoomChapters, AFestivalsRoomStaysForWhoTookPart) {
    AnnounceFestival("moon");
    EXPECT_EQ(Listed(Tab::Festival), List<int>{7});
    Bundles::Set("moon", VResourceStatus::DownloadWait, {""});  // its pictures
    EXPECT_TRUE(Listed(Tab::Festival).empty());
    EndFestival();

    const Function<void(Ref<VRoomData>)> parts[] = {[](auto room) { room->MarkBlueprintDisplayed(); },
                                                    [](auto room) { Furnish(room, 1); },
                                                    [&](auto) { user->ModifyFestivalCurrencys("moon", 1); }};
    user->ModifyFestivalCurrencys("moon", 50);  // what he began with
    for (auto& takePart : parts) {
        GiveRooms({{1}});
        auto room = Give(71);
        EXPECT_TRUE(Listed(Tab::Festival).empty());
        takePart(room);
        EXPECT_EQ(Chapters::GetNewestUnlockRoom(Tab::Festival)->Id, 71);
    }
    EXPECT_EQ(Ids(Chapters::GetFilterRoomEntries(Tables::GetHouseByID(7), Tab::Festival)), List<int>{71});
}

TEST_F(RoomChapters, APalacesHouseIsListedFromItsAnnouncementAndStaysForWhoTookPart) {
    Season season(VPalaceTimeState::NotYetCome, {}, {{"ID_HOUSE_ID", "9"}});
    struct {
        VPalaceTimeState state;
        int stars;
        bool isListed;
    } cases[] = {{VPalaceTimeState::NotYetCome, 0, false}, {VPalaceTimeState::LocalPreNotice, 0, true},
                 {VPalaceTimeState::Running, 0, true},     {VPalaceTimeState::Expired, 0, false},
                 {VPalaceTimeState::Expired, 1, true},     {VPalaceTimeState::NotYetCome, 0, false}};
    Give(91);
    for (auto& c : cases) {
        Season::Is(c.state);
        user->PalaceData->StarData.IncreaseStar(c.stars);
        EXPECT_EQ(!Listed(Tab::Palace).empty(), c.isListed) << NameOf(c.state);
    }
}

TEST_F(RoomDownloads, OnlyTheRoomAskedForLastSeemsToDownload) {
    Hear<RefreshRoomDownloadState>([](auto& e) { return Format("{0} waits", e.roomId); });
    EXPECT_EQ(Answer<CheckRoomDownloadState>(1), "BundleUnuse 0.00");
    EXPECT_EQ(Answer<CheckRoomDownloadState>(555), "");
    EXPECT_EQ(Answer<DownloadRoom>(2), "Downloading 0.00");
    EXPECT_EQ(Answer<DownloadRoom>(3), "Downloading 0.00");
    EXPECT_EQ(Heard(), "2 waits");
    EXPECT_EQ(Answer<CheckRoomDownloadState>(2), "DownloadWait 0.00");
    EXPECT_EQ(Answer<CheckRoomDownloadState>(3), "Downloading 0.00");
}

TEST_F(RoomDownloads, TheBarGoesOnFromWhereADownloadFailed) {
    Put(Tables::GetRoom(), {{{"ID_ID", "3"}, {"ID_MIN_NATIVE_VER", "100"}}});
    Bundles::Set("room_3", VResourceStatus::Downloading);
    Bundles::Report("room_3", VTaskStatus::Doing, 0.4f);
    Bundles::Report("house_2", VTaskStatus::Doing, 0.9f);
    Bundles::Report("room_3", VTaskStatus::Error);
    EXPECT_EQ(Answer<CheckRoomDownloadState>(3), "Downloading 0.40 failed");
    Bundles::Report("room_3", VTaskStatus::Doing, 0.5f);
    EXPECT_EQ(Answer<CheckRoomDownloadState>(3), "Downloading 0.70");

    Bundles::Set("room_3", VResourceStatus::BundleUnuse);
    Bundles::Set("house_2", VResourceStatus::DownloadWait);
    Bundles::Report("room_3", VTaskStatus::Done);
    EXPECT_EQ(Answer<CheckRoomDownloadState>(3), "Downloading 1.00");
    Bundles::Set("house_2", VResourceStatus::BundleUnuse);
    EXPECT_EQ(Answer<CheckRoomDownloadState>(3), "BundleUnuse 1.00");  // it is new enough from now on
}

TEST_F(RoomDownloads, AHousesBundleGoesOnlyWhenTheHouseIsLeft) {
    Hear<ResourceUnloadRoomBundles>([](auto& e) { return Format("{0} of {1}", e.roomId, e.houseId); });
    for (int roomId : {1, 1, 2, 3}) Send(ClearRoomCache::Create(roomId));
    EXPECT_EQ(Heard(), "1 of -1; 2 of 1");
}

TEST_F(RoomChapters, AChestsBubbleHasACellForPortraitsAndFitsItsRewards) {
    AddTemplate("Bubble", R"({area, class: VRoomModelRewardBubble}:
- {column: RewardLayout}:
  - {row: RewardItemRoot}
- {Reward: RewardItemTemplate, skin: well}
- {Reward: AvatarTemplate, skin: pill}
)");
    Put(Tables::GetItem(),
        {{{"ID_ID", "502"}, {"ID_TYPE", "head_sculpture"}, {"ID_TYPE_PARAM", "1"}, {"ID_ICON", "cat"}}});
    auto bubble = Instantiate<VRoomModelRewardBubble>("Bubble");
    List<VChestRewardItem> rewards;
    for (auto [itemId, padding] : {std::pair{1, 110}, {502, 60}, {2, 20}}) {
        rewards.push_back({.ItemEntry = Tables::GetItemByID(itemId), .Count = 1});
        bubble->InitReward(rewards);
        bubble->ResizeLayout();
        EXPECT_EQ(bubble->RewardLayout->Get<LayoutGroup>()->padding.x, padding);
    }
    List<std::string> cells;
    for (auto& cell : bubble->object->GetBelow<VSimpleRewardItem>()) cells.push_back(cell->object->name);
    EXPECT_EQ(cells.Count(), 3);
    EXPECT_TRUE(cells[1].starts_with("AvatarTemplate") && cells[2].starts_with("RewardItemTemplate"));
}
