/*
 * Checks two things around story photos: that loading a picture keeps a copy of it if the photo
 * table lists it, and that the album button follows the state of the user's album. The first test
 * writes real image files into a folder and then points Resources elsewhere, while the second
 * changes the album and sends the events on which the button looks again.
 */
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/motion/Animation.h"
#include "engine/view/Pictures.h"
#include "game/activities/album/VAlbumData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryHelper.h"
#include "game/story/dialogs/VStoryAlbumButton.h"
#include "tests/Templates.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
struct StoryPictures : LivePlayer {
    // A callback that has not run by the time the load call returns leaves "unanswered", which the
    // tests would see as a failure. The shared pointer keeps the string alive for a later
    // callback.
    static std::string Loaded(const std::string& path) {
        auto sprite = std::make_shared<std::string>("unanswered");
        VStoryHelper::LoadStoryImageAsync(path, loose([sprite](std::string name) { *sprite = name; }), true);
        return *sprite;
    }
};
}  // namespace

TEST_F(StoryPictures, OnlyPhotosAreKeptAndSeenWithoutTheirBundle) {
    const std::string picture = *Files::Read("node_modules/@lobehub/fluent-emoji-3d/assets/1f34e.webp");
    // This row is the only difference between the two pictures: the background has none, so it
    // counts as no photo.
    Fill(VTableManager::GetPhoto(), {{{"ID_ID", "tree"}, {"ID_RESOURCE", "Story/house1/photo"}}});
    Files::Write(dataFolder + "/bundle/Story/house1/photo.webp", picture);
    Files::Write(dataFolder + "/bundle/Story/house1/background.webp", picture);
    Resources::SetFolder(dataFolder + "/bundle");
    EXPECT_TRUE(Pictures::IsAdded(Loaded("Story/house1/photo")));
    EXPECT_TRUE(Pictures::IsAdded(Loaded("Story/house1/background")));
    EXPECT_EQ(Files::Read(dataFolder + "/Story_house1_photo.wp"), picture);

    // The folder with both pictures is out of reach from here on. The photo can still come from
    // its copy, whose file name has underscores for the slashes of the path.
    Resources::SetFolder("content");
    EXPECT_TRUE(Pictures::IsAdded(Loaded("Story/house1/photo")));
    EXPECT_EQ(VStoryHelper::LoadStoryImage("Story/house1/background"), "");
}

TEST_F(StoryPictures, TheAlbumsButtonComesWithTheFirstPhotoAndShowsAGiftBeforeNews) {
    AddTemplate("Album", "{node}:\n- {node: goNewIcon}\n- {node: goGiftIcon}");
    Fill(VTableManager::GetAlbum(), {{{"ID_ID", "1"}, {"ID_PHOTO_ID_1", "tree"}, {"ID_REWARD_CHEST_ID", "1"}}});
    const Ref<SceneObject> button = Instantiate<VStoryAlbumButton>("Album")->object;
    const Ref<SceneObject> news = button->Find("goNewIcon"), gift = button->Find("goGiftIcon");
    World::Frame(0.02);
    EXPECT_FALSE(button->Active());

    VAlbumData& album = *user->albumData;
    // The button stays hidden until the player has both the level and a photo.
    user->SetLevel(VGameRuntime::GameConfig()->AlbumIconShowLevel);
    album.AddPhoto("tree");
    Send<GameEvents::CollectPhoto>();
    World::Run(2);
    // The album's only photo is found, so its reward can be claimed, and the gift icon takes
    // precedence over the news icon.
    ASSERT_TRUE(gift->Active() && !news->Active());
    EXPECT_TRUE(gift->Get<Animation>()->IsPlaying());

    album.ClaimAlbum(1);
    Send<GameEvents::CloseAlbumDialog>();
    EXPECT_TRUE(news->Active() && !gift->Active());
}
