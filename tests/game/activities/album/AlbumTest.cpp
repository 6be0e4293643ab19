// The album: the pictures of the stories that a player has seen, and its chests.
#include "game/activities/album/VAlbumData.h"
#include "game/activities/album/VMainAlbumDialog.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/activities/OnTheCalendar.h"

namespace {
struct Album : OnTheCalendar {
    static VAlbumData& Record() { return *Player().albumData; }
    static void Open() {
        VUIManager::PushDialog<VMainManageDialog>("Main_Manage_Dialog")->Init(VManageTab::Album);
        World::Run(3);
    }
    static void Press(const char* handler) {
        for (auto& button : World::FindAll<Button>())
            if (button->handler == handler && button->object->Active()) return TapOn(button->object);
        ADD_FAILURE() << "no button calls " << handler;
    }
};
}  // namespace

TEST_F(Album, ShowsTheStoriesPicturesAndPaysForAFullOneOnce) {
    Device().hasAdverts = false;
    Start();
    PassTheOpening();
    Player().SetFinishedLevel(24);
    Player().SetLevel(25);
    Record().ClearPhoto();
    for (auto photo : {"arrival", "sapling", "letters", "map", "prize", "lake", "puppy"}) Record().AddPhoto(photo);
    World::Run(5);
    for (int i = 0; i < 14 && VUIManager::GetTop()->dialogName != "Main_Dialog"; ++i) {
        VUIManager::OnBackKey();
        World::Run(1.5);
    }
    Open();
    Shot("album_1");
    ExpectUsable(VUIManager::GetTop());
    const auto coins = Player().GetCoins();
    TapOn(World::Find<VAlbumProgressRewardNode>()->object->FindBelow("goChest"));
    World::Run(2);
    Shot("album_chest");
    EXPECT_GT(Player().GetCoins(), coins);
    EXPECT_EQ(Record().AlbumClaimState(1), VAlbumData::AlbumClaimed);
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
}
