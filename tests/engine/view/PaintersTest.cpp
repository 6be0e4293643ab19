// Painting beside the game.
#include "engine/view/Painters.h"

#include <filesystem>
#include <latch>
#include <thread>

#include "engine/io/Files.h"
#include "engine/io/ZipFile.h"
#include "engine/view/Arrivals.h"
#include "engine/view/CalmFrame.h"
#include "engine/view/PictureFiles.h"
#include "engine/view/Pictures.h"
#include "engine/view/PicturesKept.h"
#include "engine/view/paint/Picture.h"
#include "engine/view/paint/Skins.h"
#include "tests/engine/view/Drawing.h"

namespace {
struct Mail : Runner {
    Routine Arrive() {
        // Either goes straight on or suspends until a later frame; whoever looks at isRead right
        // after starting the routine can tell which.
        co_await CalmFrame();
        isRead = true;
    }
    bool isRead = false;
};
}  // namespace

struct PaintingAhead : Drawing {
    // Keeps both painters of pictures busy for as long as it lives.
    struct Jam {
        // The jobs count begun down, one each, and then stand at over. Both latches are declared
        // before jobs, so they outlive the list.
        std::latch begun{2}, over{1};
        List<Shared<Painting<int>>> jobs;
        Jam() {
            for (int i = 0; i < 2; ++i)
                jobs.push_back(Painting<int>::Order(Painters::OfPictures, [this] {
                    begun.count_down();
                    over.wait();
                    return 0;
                }));
            // Without this wait a job might still be queued, and a free painter could paint what
            // the test expects to be missing.
            begun.wait();
        }
        ~Jam() {
            // Released first, as Finish would otherwise wait for the held jobs for ever. Finish
            // also waits for whatever was ordered in the meantime: once the scope of a Jam ends,
            // the pictures asked for inside it are painted and the next frame can show them.
            over.count_down();
            Finish();
        }
    };
    static void Finish() {
        while (Painters::AreBusy()) std::this_thread::yield();
    }
    static std::string FileOf(const char* photo) {
        return Files::Read(Format("content/Rooms/album/{0}.png", photo)).value();
    }
    // More components than a calm frame has.
    void ComeLarge() {
        for (int i = 0; i < 600; ++i) Add<Rect>();
    }
    static bool IsSeenSoon() {  // within ten seconds, as a busy machine may need them
        for (int i = 0; i < 1000 && IsEmpty(Drawn()); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return !IsEmpty(Drawn());
    }
    Ref<Image> Picture(const char* sprite, float size) {
        auto image = Add<Image>();
        image->sprite = sprite;
        image->Rectangle().size = {size, size};
        return image;
    }
    // Black counts as empty whatever its alpha; one pixel of another colour is enough to be seen.
    static bool IsEmpty(const Shared<Texture>& canvas) {
        return std::all_of(canvas->Read().begin(), canvas->Read().end(),
                           [](uint32_t p) { return (p & 0xFFFFFF) == 0; });
    }
};

TEST_F(PaintingAhead, AFrameGoesOnWithoutWhatIsNotDone) {
    Painters::Start();
    auto apple = Picture("apple", 200);
    {
        Jam jam;
        // Neither painter can take the apple that this frame needs. A frame that waited for it
        // would hang here, since the jam ends later.
        EXPECT_TRUE(IsEmpty(Drawn()));
    }
    Shared<Texture> small = Drawn();
    // The apple is 200 wide around the centre and reaches x = 100, so 150 lies outside; at 400
    // wide it reaches 200 and covers 150.
    EXPECT_NE(At(small, {}), 0u);
    EXPECT_EQ(At(small, {150, 0}), 0u);

    apple->Rectangle().size = {400, 400};
    Shared<Texture> stretched;
    {
        Jam jam;
        stretched = Drawn();
        EXPECT_NE(At(stretched, {150, 0}), 0u) << "the other size stands in";
    }
    EXPECT_FALSE(Drawn()->Read() == stretched->Read());

    apple->Rectangle().size = {100, 100};
    auto orange = Picture("orange", 100);
    Drawn();
    Finish();
    Drawn();
    // With the apple gone, colour in the last frame could come from the orange alone, whose 100
    // would have to be stretched ninefold to 900.
    Destroy(apple);
    orange->Rectangle().size = {900, 900};
    Jam jam;
    EXPECT_TRUE(IsEmpty(Drawn())) << "a thumbnail does not stand in";
}

TEST_F(PaintingAhead, WhatAppearsTogetherIsSeenTogether) {
    Painters::Start();
    // Makes the apple ready at the size the body will have, so that under the jam the orange is
    // the one part missing.
    Pictures::PaintAhead("apple", {200, 200});
    Picture("@fill.night", 1000);
    Drawn();
    Finish();
    const uint32_t night = At(Drawn(), {});
    auto dog = SceneObject::Make("dog");
    auto addPart = [&](const Ref<SceneObject>& parent, const char* sprite, float x) {
        auto part = SceneObject::Make(sprite, parent)->Add<Image>();
        part->sprite = sprite;
        part->Rectangle().size = {200, 200};
        // Relative to the parent: the head at 600 below a body at -300 stands at 300 in the world,
        // which is atHead.
        part->object->position = {x, 0};
        return part;
    };
    const auto body = addPart(dog, "apple", -300);
    const auto head = addPart(body->object, "orange", 600);
    constexpr Vector2 atBody{-300, 0}, atHead{300, 0};
    {
        Jam jam;
        addPart({}, "apple", 0);
        const Shared<Texture> canvas = Drawn();
        EXPECT_EQ(At(canvas, atBody), night) << "without its head";
        EXPECT_NE(At(canvas, {}), night) << "somebody else does not wait for it";
        EXPECT_TRUE(IsStillComing(*dog));
    }
    EXPECT_NE(At(Drawn(), atBody), night);
    EXPECT_NE(At(Drawn(), atHead), night);
    EXPECT_FALSE(IsStillComing(*dog));

    const Shared<Texture> before = Drawn();
    {
        Jam jam;
        head->sprite = "watermelon";
        EXPECT_TRUE(Drawn()->Read() == before->Read()) << "the former one stays until the new one is painted";
        // Off and on again makes the whole dog a newcomer. The apple of its body is painted, yet
        // it waits for the watermelon, so the background shows in its place.
        dog->SetActive(false);
        dog->SetActive(true);
        EXPECT_EQ(At(Drawn(), atBody), night) << "who comes anew has no former one";
    }
    EXPECT_FALSE(Drawn()->Read() == before->Read());
}

TEST_F(PaintingAhead, WhatIsSwitchedOffIsNotWaitedFor) {
    Painters::Start();
    const auto cover = Picture("apple", 200);
    cover->SetEnabled(false);
    Drawn();
    EXPECT_FALSE(IsStillComing(*cover->object));
}

TEST_F(PaintingAhead, AScreenStaysUntilTheNextOneIsWhole) {
    Painters::Start();
    auto lake = Picture("@fill.ocean", 1000);
    Drawn();
    Finish();
    const Shared<Texture> before = Drawn();
    Destroy(lake);
    {
        Jam jam;
        Picture("@garden", 1000);
        // The lake is destroyed and the garden cannot be painted yet, but the frame must repeat
        // the last whole screen pixel for pixel instead of going black.
        EXPECT_TRUE(Drawn()->Read() == before->Read());
    }
    EXPECT_FALSE(Drawn()->Read() == before->Read());
}

TEST_F(PaintingAhead, AHomeIsNotSeenBeforeItsRoom) {
    Painters::Start();
    auto home = SceneObject::Make("home");
    // The texture is given directly and needs no painter, so what keeps the home unseen is the
    // hold alone.
    auto addPicture = [&] { SceneObject::Make("", home)->Add<Image>()->texture = Quarters(); };
    addPicture();
    const Hold room = MoreIsComing(home);
    EXPECT_TRUE(IsEmpty(Drawn()));
    addPicture();
    room.End();
    EXPECT_FALSE(IsEmpty(Drawn()));
}

TEST_F(PaintingAhead, ATextStaysUntilTheNextOneIsPainted) {
    Painters::Start();
    auto text = Add<Text>();
    text->text = "水果";
    while (IsEmpty(Drawn())) std::this_thread::yield();
    const Shared<Texture> fruit = Drawn();
    // A jam for letters, built by hand. Waiting for begun ensures that the job is running before
    // the text changes, and over must be released before Finish, which waits for this job too.
    std::latch begun{1}, over{1};
    const auto letter = Painting<int>::Order(Painters::OfLetters, [&] {
        begun.count_down();
        over.wait();
        return 0;
    });
    begun.wait();
    text->text = "水果小屋";
    EXPECT_TRUE(Drawn()->Read() == fruit->Read());
    over.count_down();
    Finish();
    EXPECT_FALSE(Drawn()->Read() == fruit->Read());
}

TEST_F(PaintingAhead, LettersDoNotWaitBehindPictures) {
    Painters::Start();
    Add<Text>()->text = "水果";
    // Holds both painters of pictures until the test ends, so the text can be seen only if letters
    // are painted elsewhere.
    Jam jam;
    EXPECT_TRUE(IsSeenSoon());
}

TEST_F(PaintingAhead, WhatWasPaintedAheadIsInItsFirstFrame) {
    Painters::Start();
    Pictures::PaintAhead("apple", {200, 200});
    Finish();
    Jam jam;
    Picture("apple", 200);
    EXPECT_FALSE(IsEmpty(Drawn()));
}

TEST_F(PaintingAhead, WhatNobodyWaitsForComesAfterALargeScreen) {
    auto isReadAtOnce = [&] {
        const Ref<Mail> mail = Add<Mail>();
        mail->StartRoutine(mail->Arrive());
        // Read before a frame runs: true means that the routine did not suspend at all.
        const bool atOnce = mail->isRead;
        World::Frame();  // the screen starts
        World::Frame();
        EXPECT_TRUE(mail->isRead);
        return atOnce;
    };
    ComeLarge();
    EXPECT_TRUE(isReadAtOnce()) << "without a window nobody sees frames";
    Painters::Start();
    // The 600 components from before no longer count, as frames have passed since, and the new
    // Mail alone does not make a large screen.
    EXPECT_TRUE(isReadAtOnce());
    ComeLarge();
    EXPECT_FALSE(isReadAtOnce());
}

TEST_F(PaintingAhead, ALargeScreenIsSeenWhenItStands) {
    Painters::Start();
    EXPECT_TRUE(IsEmpty(Drawn()));
    Add<Image>()->texture = Quarters();
    ComeLarge();
    EXPECT_TRUE(IsEmpty(Drawn())) << "without being asked to";
    World::Frame();  // it starts
    World::Frame();
    EXPECT_FALSE(IsEmpty(Drawn()));
}

TEST_F(PaintingAhead, AFileIsDecodedBesideTheGame) {
    Painters::Start();
    const std::string castle = FileOf("castle");
    EXPECT_FALSE(Pictures::AddFile("letter", "no picture"));
    // A file cut in half is refused by AddFile itself rather than failing later at a painter.
    EXPECT_FALSE(Pictures::AddFile("half", castle.substr(0, castle.size() / 2)));
    {
        Jam jam;
        ASSERT_TRUE(Pictures::AddFile("photo", castle));
        EXPECT_EQ(Pictures::SizeOf("photo"), Vector2(1280, 720));
        Picture("photo", 200);
        EXPECT_TRUE(IsEmpty(Drawn()));
    }
    EXPECT_FALSE(IsEmpty(Drawn()));
    Pictures::Remove("photo");
}

TEST_F(PaintingAhead, WhatWasDecodedAndNeverSeenIsFreedToo) {
    Painters::Start();
    ASSERT_TRUE(Pictures::AddFile("photo", FileOf("castle")));
    Finish();
    World::Run(2);
    // The photo was decoded but never drawn. After two seconds its pixels go while its name stays
    // known: the jammed frame below is empty, and the one after it has the photo decoded again.
    Pictures::ForgetUnseen();
    Picture("photo", 200);
    {
        Jam jam;
        EXPECT_TRUE(IsEmpty(Drawn()));
    }
    EXPECT_FALSE(IsEmpty(Drawn()));
    Pictures::Remove("photo");
}

TEST_F(PaintingAhead, APictureOfTheContentIsReadAnewAlsoWhenItsBundleHasGone) {
    Painters::Start();
    const Shared<ZipFile> bundle = ZipFile::FromBytes(ZipFile::Pack({{"photo.png", FileOf("castle")}}));
    Resources::Cover(bundle);
    ASSERT_TRUE(engine::addPictureOfContent("photo", "photo.png", {}));
    // Comes before Finish, so the painters may still be at work on a file whose bundle is no
    // longer there.
    Resources::Uncover(bundle);
    Finish();
    const auto photo = Picture("photo", 200);
    EXPECT_FALSE(IsEmpty(Drawn()));
    photo->object->SetActive(false);
    World::Run(2);
    Pictures::ForgetUnseen();
    EXPECT_FALSE(engine::isPainted("photo"));
    photo->object->SetActive(true);
    Drawn();
    Finish();
    EXPECT_FALSE(IsEmpty(Drawn()));
    Pictures::Remove("photo");
}

TEST_F(PaintingAhead, APictureStaysAsItWasUntilTheNewerOneIsThere) {
    Painters::Start();
    auto cover = [](const char* drawing) {
        const Shared<ZipFile> bundle = ZipFile::FromBytes(ZipFile::Pack({{"photo.png", FileOf(drawing)}}));
        Resources::Cover(bundle);
        return bundle;
    };
    auto drawn = [] { return Texture::Pixels(Drawn()->Read()); };
    const Shared<ZipFile> older = cover("castle");
    ASSERT_TRUE(engine::addPictureOfContent("photo", "photo.png", {}));
    Finish();
    Picture("photo", 200);
    const Texture::Pixels castle = drawn();
    // The same file name now leads to another drawing. Nothing is added again: covering alone must
    // have the picture renewed.
    const Shared<ZipFile> newer = cover("ball");
    {
        Jam jam;
        EXPECT_TRUE(drawn() == castle);
    }
    EXPECT_FALSE(drawn() == castle);
    for (const Shared<ZipFile>& bundle : {newer, older}) Resources::Uncover(bundle);
    Pictures::Remove("photo");
}

TEST_F(PaintingAhead, MemoryIsFreedHoweverMuchThereIsToPaint) {
    Painters::Start();
    constexpr int all = 100;
    std::atomic<int> painted = 0;
    std::vector<Shared<Painting<int>>> landscapes;
    for (int i = 0; i < all; ++i)
        landscapes.push_back(Painting<int>::Order(Painters::OfPictures, [&painted] {
            // 100 jobs of 5 ms are half a second of work for one painter. If freeing queued behind
            // them, painted would be near 100 by the time it happened.
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            return ++painted;
        }));
    auto unwanted = Shared<int>::Make(1);
    const std::weak_ptr<int> left = unwanted;
    // Moved, not copied: a reference kept here would prevent left from expiring. The loop below
    // ends even then, once all are painted, so the check fails instead of the test hanging.
    Painters::Free(std::move(unwanted));
    while (!left.expired() && painted < all) std::this_thread::yield();
    EXPECT_LT(painted, all / 2);
    landscapes.clear();
    // The jobs write to painted, so none may run on after the test returns.
    Finish();
}

TEST_F(PaintingAhead, PicturesOfOneFrameAreCountedTogether) {
    Painters::Start();
    const List<std::string> names{"@fill.oak",   "@fill.mint",  "@fill.peach", "@fill.lilac", "@fill.sky",
                                  "@fill.dust",  "@fill.moss",  "@fill.night", "@fill.plum",  "@fill.honey",
                                  "@fill.grass", "@fill.straw", "@fill.brick", "@fill.cloud", "@fill.ocean"};
    List<Ref<Image>> screens;
    for (const std::string& name : names) screens.push_back(Picture(name.c_str(), 1000));  // 4 MB each
    Drawn();
    Finish();
    Drawn();
    for (const Ref<Image>& screen : screens) screen->object->SetActive(false);
    World::Run(2);
    Drawn();
    // 15 pictures of 1000 x 1000 x 4 bytes are 60 MB; 8 of them take 32 MB and a ninth would make
    // it 36.
    EXPECT_EQ(std::ranges::count_if(names, &engine::isPainted), 8) << "as many as 34 MB hold";
}

TEST_F(PaintingAhead, TheColourBehindARoomStaysWhileItsWallsGo) {
    Painters::Start();
    const List<std::string> names{"@fill.white", "@fill.oak"};  // the first has one plain colour
    List<Ref<Image>> walls;
    for (const std::string& name : names) walls.push_back(Picture(name.c_str(), 1000));
    Drawn();
    Finish();
    Drawn();
    for (const Ref<Image>& wall : walls) wall->object->SetActive(false);
    World::Run(2);
    // Both walls have been out of view equally long, so what stays is decided by the first having
    // one plain colour.
    Pictures::ForgetUnseen();
    EXPECT_TRUE(engine::isPainted(names[0])) << "it is seen before the painters have made new walls";
    EXPECT_FALSE(engine::isPainted(names[1]));
}

TEST_F(PaintingAhead, WhatShowsDoesNotWaitBehindWhatWill) {
    Painters::Start();
    std::latch over{1};
    auto landscape = Painting<int>::Order(Painters::OfPicturesAhead, [&] {
        over.wait();
        return 0;
    });
    // Ordered ahead first, so the apple already queues behind the landscape. Showing it at the
    // same size must get it painted while the landscape still blocks.
    Pictures::PaintAhead("apple", {200, 200});
    Picture("apple", 200);
    EXPECT_TRUE(IsSeenSoon());
    over.count_down();
    Finish();
}

TEST_F(PaintingAhead, SceneryIsKeptForTheNextCover) {
    Painters::Start();
    Pictures::ReadyScenery("@garden", {900, 900});
    Finish();
    // Longer than the two seconds after which the unseen photo above is dropped, so the garden
    // stays because it was readied as scenery.
    World::Run(5);
    Pictures::ForgetUnseen();
    Jam jam;
    Picture("@garden", 900);
    EXPECT_FALSE(IsEmpty(Drawn()));
}

TEST_F(PaintingAhead, TouchesAndShotsGetAllAtOnce) {
    Painters::Start();
    auto apple = Picture("apple", 200);
    apple->hitAlpha = 0.5f;
    {
        Jam jam;
        // No frame has drawn the apple and the painters are held, yet its pixels are needed now to
        // compare their alpha with hitAlpha.
        EXPECT_TRUE(apple->Hit({0, 0}));
        // Inside the rectangle, which reaches 100 to each side, but in a corner where the apple is
        // too transparent to be hit.
        EXPECT_FALSE(apple->Hit({98, -98}));
    }
    Picture("@garden", 900);
    std::filesystem::create_directories(dataFolder);
    // No frame has drawn the garden yet, so the shot itself must see to its being painted. The
    // point 400, 400 lies within its half side of 450.
    EXPECT_TRUE(Host::Shot(dataFolder + "/shot.png"));
    EXPECT_NE(At(Device::Read(), {400, 400}), 0u);
    EXPECT_TRUE(Painters::AreStarted());
}

TEST_F(PaintingAhead, PaintersSideBySidePaintWhatOneAloneDoes) {
    Painters::Start();
    List<std::string> names{"@logo", "apple", "apple_v", "@panel", "@button.buy", "heart_time", "nobody"};
    for (auto& name : names) Pictures::PaintAhead(name, {300, 120});
    Add<Text>()->text = "水果小屋 123";  // the logo needs the fonts too
    Drawn();
    Finish();
    for (auto& name : names) {
        // Names with @ are skins, painted here at the full 300 x 120; the others are pictures,
        // painted by the smaller side, 120. The pixels must match exactly, as painters that
        // disturbed each other would leave small differences.
        auto alone = name[0] == '@' ? paint::PaintSkin(name.substr(1), 300, 120)
                                    : paint::Skin{paint::PaintWithShadow(name, 120).first};
        EXPECT_TRUE(Pictures::Get(name, {300, 120}).texture->Read() == alone.ToTexture()->Read()) << name;
    }
}

TEST_F(PaintingAhead, SeveralDrawTheFrameThatOneAloneDoes) {
    auto scenery = Picture("@garden", 900);
    for (int i = 0; i < 40; ++i) {
        auto apple = Picture("apple", 200);
        // Arithmetic instead of chance gives every run the same scene: i = 1 lands at -363, -259.
        // The apples overlap, so a wrong order of drawing would be visible.
        apple->object->position = {static_cast<float>(i * 37 % 800 - 400), static_cast<float>(i * 91 % 700 - 350)};
        apple->object->rotation.z = static_cast<float>(i % 3 * 20);
        apple->object->scale = {1 + static_cast<float>(i) / 50, 1, 1};
    }
    for (int i = 0; i < 5; ++i) Drawn();  // until all stands at its final size
    // Taken before Start, so it shows what drawing without painters gives.
    Shared<Texture> alone = Drawn();
    Painters::Start();
    for (int play = 0; play < 20; ++play) {
        // Moves away and back, so that the compared frame follows a different one; twenty rounds
        // give an error of timing more chances to appear.
        scenery->object->position.x = 1;
        Drawn();
        scenery->object->position.x = 0;
        ASSERT_TRUE(Drawn()->Read() == alone->Read());
    }
}

TEST_F(PaintingAhead, APaintersErrorIsThatOfWhoeverDraws) {
    Painters::Start();
    Picture("@nonsense", 100);
    Drawn();
    Finish();
    // The first frame ordered the picture and its painting failed beside the game; by the end of
    // this frame the error must be in the log.
    Drawn();
    EXPECT_TRUE(Logged("the theme has no piece nonsense"));
}
