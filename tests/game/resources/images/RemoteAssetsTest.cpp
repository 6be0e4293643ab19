#include "engine/view/Photo.h"
#include "engine/view/PictureHead.h"
#include "engine/view/Pictures.h"
#include "game/resources/images/FromStrangers.h"
#include "game/resources/images/VImageManager.h"
#include "game/resources/images/VTextManager.h"
#include "tests/ScriptedTransport.h"
#include "tests/game/resources/images/PhotoFiles.h"

namespace {
struct RemoteAssets : Game {
    RemoteAssets() {
        WebTransport::Use(Own<WebTransport>(&transport));
        transport.When("web/", &AnswerWithPhoto);
    }
    static void AnswerWithPhoto(WebRequest& request) {
        request.status = 200;
        request.answer = AnyPhoto();
    }
    ScriptedTransport& transport = *new ScriptedTransport;
    VelSDK::VImageManager& images = *VelSDK::VImageManager::Instance();

    std::string Requests() {
        List<std::string> files;
        for (auto& request : std::exchange(transport.requests, {}))
            files.push_back(request->url.substr(request->url.rfind('/') + 1));
        return Join(files, " ");
    }
};
}  // namespace

TEST_F(RemoteAssets, AnImageShowsThePictureItAskedForLast) {
    const Ref<Image> image = Add<Image>();
    images.GetImage(image, "https://web/a");
    images.GetImage(image, " https://web/b ");
    World::Run(1);
    EXPECT_EQ(image->overrideSprite, images.GetFilePath("https://web/b"));
    EXPECT_TRUE(Pictures::IsAdded(image->overrideSprite));
    EXPECT_EQ(Requests(), "a b");
    EXPECT_NE(images.GetImagePathIfDownloaded("https://web/a"), "");

    images.GetImage(image, " ");
    EXPECT_EQ(image->overrideSprite, "");
    images.GetImage(image, "https://web/a");
    EXPECT_EQ(image->overrideSprite, images.GetFilePath("https://web/a"));
    EXPECT_EQ(Requests(), "");
}

TEST_F(RemoteAssets, WhoAsksLastIsServedFirst) {
    for (const char* name : {"a", "b", "c", "d", "b"}) images.DownloadImage(std::string("https://web/") + name, {});
    World::Run(1);
    EXPECT_EQ(Requests(), "a b d c");
}

TEST_F(RemoteAssets, OnlyPicturesAreKeptAndADamagedOneIsFetchedAgain) {
    List<bool> answers;
    auto ask = [&] {
        images.DownloadImage("https://web/a", loose([&answers](bool isThere) { answers.push_back(isThere); }));
        World::Run(1);
    };
    transport.When("web/a", "<html>Log in to the hotel's network</html>");
    ask();
    EXPECT_FALSE(Files::Exists(images.GetFilePath("https://web/a")));

    Files::Write(images.GetFilePath("https://web/a"), "half a pict");
    transport.When("web/a", &AnswerWithPhoto);
    ask();
    EXPECT_EQ(answers, (List<bool>{false, true}));
    EXPECT_EQ(Files::Read(images.GetFilePath("https://web/a")), AnyPhoto());
}

TEST_F(RemoteAssets, ATextThatShipsWithTheGameIsNotFetched) {
    Files::Write(dataFolder + "/content/notes.txt", "shipped");
    Resources::SetFolder(dataFolder + "/content");
    transport.When("web/other", "fetched");
    List<std::string> texts;
    for (const char* address : {"https://web/notes.txt", "https://web/other.txt", "", "https://nowhere/x"})
        VelSDK::VTextManager::Instance()->GetText(
            address, loose([&texts](const auto& text) { texts.push_back(text.value_or("none")); }));
    World::Run(1);
    EXPECT_EQ(texts, (List<std::string>{"shipped", "none", "fetched", "none"}));
    EXPECT_EQ(Requests(), "other.txt x");
}

// A few kilobytes may unpack to all that a phone has.
TEST_F(RemoteAssets, AFacesPictureTakesNoMoreRoomThanAFace) {
    auto pictureOf = [](int width, int height) { return Photo::Jpeg(Texture(width, height)); };
    EXPECT_FALSE(FromStrangers::Picture(pictureOf(2500, 20)));
    EXPECT_FALSE(FromStrangers::Picture("GIF89a"));
    EXPECT_EQ(FromStrangers::Picture(pictureOf(1500, 1000))->Size(), Vector2(256, 256));
    EXPECT_EQ(FromStrangers::Picture(pictureOf(90, 120))->Size(), Vector2(90, 120));
}

TEST_F(RemoteAssets, AFacesPictureHasFewScans) {
    const std::string photo = Photo::Jpeg(Texture(90, 120));
    std::string manyScans = photo;
    for (int i = 0; i < 50; ++i) manyScans += "\xFF\xDA";
    EXPECT_TRUE(FromStrangers::Picture(photo));
    EXPECT_FALSE(FromStrangers::Picture(manyScans));
}

// A restart mark has no length: who takes the next segment's mark for one lands within that segment.
TEST_F(RemoteAssets, NoPictureHidesItsMeasuresBehindOthers) {
    constexpr size_t segmentSize = 2 + 0xFFFF, takenForLength = 0xFFE0;
    const std::string photo = Photo::Jpeg(Texture(300, 20));
    const std::string smallFrame("\xFF\xC0\0\x0B\x08\0\x01\0\x01", 9);
    std::string note = "\xFF\xE0\xFF\xFF";
    note.resize(segmentSize, ' ');
    note.replace(takenForLength, smallFrame.size(), smallFrame);
    EXPECT_EQ(engine::sizeOfPicture(photo.substr(0, 2) + note + photo.substr(2)), Vector2(300, 20));
    for (const char* mark : {"\xFF\xD0", "\xFF\xD7", "\xFF\x01"})
        EXPECT_FALSE(engine::sizeOfPicture(photo.substr(0, 2) + mark + note + photo.substr(2)));
}

TEST_F(RemoteAssets, PicturesTellTheirMeasuresAtTheirHead) {
    const std::string png("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\x10\x01\0\0\0\x02", 24);
    EXPECT_EQ(engine::sizeOfPicture(png), Vector2(4097, 2));
    EXPECT_EQ(engine::sizeOfPicture(Photo::Jpeg(Texture(300, 20))), Vector2(300, 20));
    EXPECT_EQ(engine::sizeOfPicture(AnyPhoto()), Texture::Decode(AnyPhoto())->Size());

    std::string huge = png;
    huge[21] = '\x40';  // 4097 x 4194306
    for (const std::string& file :
         {huge, png.substr(0, 20), Photo::Jpeg(Texture(300, 20)).substr(0, 100), std::string()})
        EXPECT_FALSE(engine::sizeOfPicture(file));
}
