// The album: the pictures of the stories that a player has seen, and its chests.
#include "game/activities/album/VAlbumData.h"
#include "game/activities/album/VAlbumImageNodePalaceCollection.h"
#include "game/activities/album/VAlbumPalaceTabContent.h"
#include "game/activities/album/VMainAlbumDialog.h"
#include "game/activities/album/VMainAlbumRewardDialog.h"
#include "game/festival/FestivalNow.h"
#include "game/palace/VPalaceCollectionData.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/collection/VMainPalaceCollectionDialog.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "tests/game/activities/chests/ChestOfChance.h"
#include "tests/game/festival/Festivalgoer.h"
#include "tests/game/home/Homes.h"

namespace {
struct Album : Festivalgoer {
    static VAlbumData& Record() { return *Player().albumData; }
    void ArriveWith(std::initializer_list<const char*> photos, int level = 25) {
        ComeOnDay(0, level);
        Record().ClearPhoto();
        for (auto photo : photos) Record().AddPhoto(photo);
    }
    static void Open() {
        VUIManager::PushDialog<VMainManageDialog>("Main_Manage_Dialog")->Init(VManageTab::Album);
        World::Run(3);
    }
    static void Press(const char* handler) {
        for (auto& button : World::FindAll<Button>())
            if (button->handler == handler && button->object->Active()) return TapOn(button->object);
        ADD_FAILURE() << "no button calls " << handler;
    }
    static void TurnTo(const char* tab) {
        World::Run(1.2);  // taps that follow too soon do not count
        TapOn(tab);
        World::Run(1.5);
    }
    // Of the open pages: o a photo, x a lock, ? one of a festival to come.
    static std::string Places() {
        std::string places;
        for (auto& node : World::FindAll<VAlbumImageNode>())
            if (node->object->Active()) places += !node->PhotoEntry() ? '?' : node->IsCollected() ? 'o' : 'x';
        return places;
    }
};
}  // namespace

TEST_F(Album, ShowsTheStoriesPicturesAndPaysForAFullOneOnce) {
    ArriveWith({"arrival", "sapling", "letters", "map", "prize", "lake", "puppy"});
    Open();
    Shot("album_1");
    ExpectUsable(VUIManager::GetTop());
    const auto coins = Player().GetCoins();
    const auto chest = World::Find<VAlbumProgressRewardNode>()->object->FindBelow("goChest");
    TapOn(chest);
    World::Run(2);
    Shot("album_chest");
    EXPECT_GT(Player().GetCoins(), coins);
    EXPECT_EQ(Record().AlbumClaimState(1), VAlbumData::AlbumClaimed);
    EXPECT_FALSE(chest->ActiveItself()) << "nobody can tap it again";
    VUIManager::OnBackKey();
    World::Run(2);

    Press("OnClickNextPage");
    World::Run(2);
    Shot("album_2");
    ExpectUsable(VUIManager::GetTop());
    Press("OnClickNextPage");
    World::Run(2);
    Shot("album_3");
    EXPECT_FALSE(Record().IsNewPhoto("lake"));
    EXPECT_TRUE(Record().IsNewPhoto("puppy"));
    TapOn("朋友");
    World::Run(2);
    Shot("album_friends");
    EXPECT_FALSE(Record().IsNewPhoto("puppy"));
    for (auto& node : World::FindAll<VAlbumImageNode>())
        if (node->object->Active()) TapOn(node->object);
    World::Run(1);
    EXPECT_EQ(VUIManager::GetTop()->dialogName, "Main_Album_Picture_Detail_Dialog");
    Shot("album_detail");
    ExpectUsable(VUIManager::GetTop());
    VUIManager::OnBackKey();

    TurnTo("邮件");
    EXPECT_FALSE(World::Find<VAlbumProgressRewardNode>()) << "it belongs to the photos";
}

TEST_F(Album, ShowsWhatEachChestHasPaidThoughThatIsDrawn) {
    ArriveWith({"arrival", "sapling", "letters", "map", "prize", "lake", "reunion", "meteors"});
    for (int chest : {1, 5}) MakeChestOfChance(chest);
    Open();
    for (int album = 1; album <= 3; ++album) {
        const auto coins = Player().GetCoins();
        TapOn(World::Find<VAlbumProgressRewardNode>()->object->FindBelow("goChest"));
        World::Run(2);
        ASSERT_EQ(Record().AlbumClaimState(album), VAlbumData::AlbumClaimed);
        EXPECT_TRUE(IsShown(Format("x{0}", Player().GetCoins() - coins))) << album;
        VUIManager::OnBackKey();
        World::Run(2);
        if (album < 3) Press("OnClickNextPage");
        World::Run(2);
    }
}

TEST_F(Album, ShowsWhatTheRunningFestivalHasToGiveAndThePalacesPicturesWithTheirChest) {
    ArriveWith({"sapling", "snowhut", "frozengate", "thaw"}, 42);
    ASSERT_EQ(FestivalNow::CurrentRunningFestival(), "winter_joy");
    Open();
    EXPECT_TRUE(IsShown("雪中花园")) << "a chest waits in the palace's";
    EXPECT_EQ(Places(), "oo");
    Shot("album_palace");
    ExpectUsable(VUIManager::GetTop());
    const auto coins = Player().GetCoins();
    TapOn(World::Find<VAlbumProgressRewardNode>()->object->FindBelow("goChest"));
    World::Run(2);
    EXPECT_GT(Player().GetCoins(), coins);
    EXPECT_EQ(Record().AlbumClaimState(7), VAlbumData::AlbumClaimed);
    VUIManager::OnBackKey();

    TurnTo("节日");
    EXPECT_EQ(Places(), "ox??");
    Shot("album_festival");
    ExpectUsable(VUIManager::GetTop());
    EXPECT_FALSE(Record().IsNewPhoto("snowhut"));
}

TEST_F(Album, KeepsThePhotosOfAFestivalThatIsToComeAgain) {
    ArriveWith({"sapling", "seahut"});
    Open();
    TurnTo("节日");
    EXPECT_EQ(Places(), "xxo?") << "two of the winter's, which runs, and that of last summer";
    EXPECT_FALSE(Record().IsNewPhoto("seahut"));
}

TEST_F(Album, AChestThatIsLookedAtIsTakenOnceAndNotByHaste) {
    ArriveWith({"arrival"});
    auto chest = VUIManager::PushDialog<VMainAlbumRewardDialog>("Main_Album_Reward_Dialog");
    chest->Init(1);
    World::Run(2);
    Shot("album_reward");
    ExpectUsable(chest);
    const auto coins = Player().GetCoins();
    TapOn("收下");
    World::Run(1.5);
    EXPECT_EQ(Player().GetCoins(), coins);
    TapOn("收下");
    if (chest) chest->OnClose();
    World::Run(1);
    EXPECT_EQ(Player().GetCoins(), coins + 100);
}

TEST_F(Album, OfAPalaceThatIsOverLeadsToWhatHasBeenCollectedThere) {
    ArriveWith({"sapling", "frozengate"}, 42);
    VPalaceCollectionData::Current().DebugAddCollection(1);
    VAlbumPalaceTabContent::SetPalaceEventIsexpiredDebugValue(true);
    Open();
    TurnTo("宫殿");
    EXPECT_EQ(Places(), "ox");
    Shot("album_palace_over");
    ExpectUsable(VUIManager::GetTop());
    BackHome();

    Record().ClearPalaceAlbum();
    Open();
    TurnTo("宫殿");
    Shot("album_palace_collection");
    ExpectUsable(VUIManager::GetTop());
    TapOn(World::Find<VAlbumImageNodePalaceCollection>()->object);
    ASSERT_TRUE(RunUntil([] { return Top() == VMainPalaceCollectionDialog::TemplateName; }))
        << VUIManager::DumpUIStack();
    EXPECT_FALSE(IsOpen("Main_Manage_Dialog"));
}

TEST_F(Album, OfAPalaceThatIsOverCanBeSeenAsWhileItRan) {
    ArriveWith({"sapling", "frozengate"}, 42);
    VPalaceCollectionData::Current().DebugAddCollection(1);
    VPalaceHelper::PalaceData().RecordExpired(VPalaceHelper::PalaceId);
    Open();
    TurnTo("宫殿");
    EXPECT_TRUE(World::Find<VAlbumImageNodePalaceCollection>());
    BackHome();
    VAlbumPalaceTabContent::SetPalaceEventIsexpiredDebugValue(false);
    Open();
    TurnTo("宫殿");
    EXPECT_EQ(Places(), "ox");
    EXPECT_FALSE(World::Find<VAlbumImageNodePalaceCollection>());
}
