// Which painted pictures are kept, and for how long.
#include "engine/view/Pictures.h"

#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/io/ZipFile.h"
#include "engine/scene/Template.h"
#include "engine/view/PicturesKept.h"
#include "tests/Templates.h"

struct PaintedPictures : Game {
    // Its id: a picture that is painted anew has another one.
    static int64_t Show(const char* skin, Vector2 size) { return Pictures::Get(skin, size).texture->Id(); }

    // Each is half a screen large, and a pixel wider than the one before, so that it is painted.
    static void ShowOthers(int count) {
        // Static, so the width goes on growing from call to call and no call meets a size that an
        // earlier one has left behind.
        static float width = 1000;
        for (int i = 0; i < count; ++i) {
            Show("@fill.mint", {++width, 1000});
            engine::makeRoomForPictures();  // as the end of a frame does
            World::Run(1.1);
        }
    }
};

TEST_F(PaintedPictures, OfTheRoomAreStillThereAfterALevel) {
    // Together they cover one screen, 1920 x 1080 x 4 bytes or 8.3 MB. Six others of 4 MB bring
    // that to about 32 MB, so neither the amount nor the long time unseen may drop them.
    const int64_t wall = Show("@fill.paper", {1920, 742}), floor = Show("@fill.wood", {1920, 338});
    World::Run(600);
    ShowOthers(6);
    World::Run(600);
    EXPECT_EQ(Show("@fill.paper", {1920, 742}), wall);
    EXPECT_EQ(Show("@fill.wood", {1920, 338}), floor);
}

TEST_F(PaintedPictures, ThatNobodyHasSeenForLongestMakeRoomForOthers) {
    const int64_t old = Show("@fill.paper", {1920, 1080});
    World::Frame();
    const int64_t recent = Show("@fill.paper", {1920, 742});
    for (int i = 0; i < 5; ++i) {
        // Six others take 24 MB and the recent picture 5.7 MB, which fits between two looks at it.
        // Over five rounds the others add up to 120 MB, so the old one, not asked for again, has
        // to go.
        ShowOthers(6);
        EXPECT_EQ(Show("@fill.paper", {1920, 742}), recent) << "it is seen all the time";
    }
    EXPECT_NE(Show("@fill.paper", {1920, 1080}), old);
}

TEST_F(PaintedPictures, InViewStayHoweverManyTheyAre) {
    List<int64_t> first, second;
    for (List<int64_t>* ids : {&first, &second}) {
        // 40 pictures of at least 4 MB are over 160 MB, far more than is kept out of view. Equal
        // ids in the second round show that none was painted anew.
        for (int i = 0; i < 40; ++i) ids->push_back(Show("@fill.mint", {1000, 1000.f + static_cast<float>(i)}));
        engine::makeRoomForPictures();
        World::Frame();
    }
    EXPECT_EQ(first, second);
}

// ---- drawings ----
struct Drawings : Game {
    static constexpr const char* DISC = "Rooms/event/wheel_disc";
    static int WidthAt(float pixels) { return Pictures::Get(DISC, {pixels, pixels}).texture->width; }
};

TEST_F(Drawings, AreAsLargeAsTheyWereDrawnAndOnlyEverReduced) {
    EXPECT_EQ(Pictures::SizeOf(DISC), Vector2(600, 600));
    EXPECT_EQ(WidthAt(600), 600);
    // Asking for more than the drawn 600 still gives 600; enlarging is left to whoever draws the
    // texture.
    EXPECT_EQ(WidthAt(1800), 600);
    EXPECT_EQ(WidthAt(200), 200);
    EXPECT_FALSE(Pictures::Has("Rooms/event/nothing"));
}

TEST_F(Drawings, GiveTheirSizeToAnImageThatHasNone) {
    AddTemplate("Discs", R"(
{area}:
- {image: own, sprite: Rooms/event/wheel_disc, position: [0, 0]}
- {image: said, sprite: Rooms/event/wheel_disc, size: 90, position: [0, 0]})");
    const Ref<SceneObject> discs = Instantiate("Discs");
    EXPECT_EQ(discs->Find("own")->Get<Rect>()->Size(), Vector2(600, 600));
    // A single number in the template stands for both sides.
    EXPECT_EQ(discs->Find("said")->Get<Rect>()->Size(), Vector2(90, 90));
}

TEST_F(Drawings, ComeWithABundleToo) {
    const std::string other = *Files::Read("content/Rooms/event/wheel_pin.png");
    const auto bundle = ZipFile::FromBytes(ZipFile::Pack({{DISC + std::string(".png"), other}}));
    // Has the drawing painted from its file first, so that the checks below would notice if this
    // older picture were still handed out under the bundle.
    WidthAt(600);
    Resources::Cover(bundle);
    EXPECT_EQ(Pictures::SizeOf(DISC), Vector2(120, 150));
    // The pin is 120 wide and is not enlarged to the 600 asked for.
    EXPECT_EQ(WidthAt(600), 120);
    Resources::Uncover(bundle);
    EXPECT_EQ(WidthAt(600), 600);
}

TEST_F(Drawings, AskedForBeforeTheirBundleCameAreSeenOnceItHas) {
    constexpr const char* late = "Rooms/event/comes_late";
    auto seen = [&] { return Pictures::Get(late, {600, 600}).texture; };
    const auto standIn = seen();
    const std::string drawing = *Files::Read("content/Rooms/event/wheel_pin.png");
    const auto bundle = ZipFile::FromBytes(ZipFile::Pack({{late + std::string(".png"), drawing}}));
    Resources::Cover(bundle);
    ASSERT_NE(seen(), standIn);
    EXPECT_EQ(seen()->width, 120);
    Resources::Uncover(bundle);
}

TEST_F(Drawings, ChangeWhatIsMadeOfThemWithTheirBundle) {
    auto seen = [] { return Pictures::Get("copy", {100, 100}).texture->Id(); };
    auto cover = [](const std::string& name, const std::string& data) {
        Resources::Cover(ZipFile::FromBytes(ZipFile::Pack({{name, data}})));
    };
    // The chain has two steps, copy to plain and plain to the drawing. Next the file at its end
    // changes, then the name in its middle; both must give copy a new id.
    cover("Pictures/more.json", R"({"copy": {"of": "plain"}, "plain": "Rooms/event/wheel_disc"})");
    const int64_t first = seen();
    cover("Rooms/event/wheel_disc.png", *Files::Read("content/Rooms/event/wheel_pin.png"));
    const int64_t second = seen();
    EXPECT_NE(second, first);
    cover("Pictures/more.json", R"({"copy": {"of": "plain"}, "plain": "apple"})");
    const int64_t third = seen();
    EXPECT_NE(third, second);
    // Adds a name that copy does not depend on, so its picture must be kept rather than painted
    // anew.
    cover("Pictures/other.json", R"({"another": "apple"})");
    EXPECT_EQ(seen(), third);
    cover("pictures.json", R"({"common": "1f34e"})");
    EXPECT_TRUE(Pictures::Has("common"));
}
