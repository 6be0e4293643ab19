#include "engine/io/ZipFile.h"
#include "engine/motion/Skeleton.h"
#include "engine/view/Pictures.h"
#include "engine/view/SpriteRenderer.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/images/VRawImageConverter.h"
#include "game/resources/images/VRawSkeletonConverter.h"
#include "tests/Templates.h"
#include "tests/game/resources/images/PhotoFiles.h"

namespace {
using Manager = VResourceManagerEx;
struct RunTimeImages : Game {
    void Photos(const List<std::string>& names) { UseContentWithPhotos(dataFolder + "/content", names); }
    Ref<Image> ImageOf(const std::string& sprite) {
        Ref<Image> image = Add<Image>();
        image->sprite = sprite;
        return image;
    }
};
}  // namespace

TEST_F(RunTimeImages, APhotoIsFreedWithTheLastOfItsImages) {
    Photos({"Story/garden"});
    const std::string sprite = Manager::LoadImageOrRaw("Story/garden");
    ASSERT_TRUE(Pictures::IsAdded(sprite));
    const Ref<Image> first = ImageOf(sprite), second = ImageOf(Manager::LoadImageOrRaw("Story/garden"));
    EXPECT_TRUE(Manager::DestroyRawImageTexture(first));
    EXPECT_EQ(first->sprite, "");
    EXPECT_TRUE(Pictures::IsAdded(second->sprite));
    EXPECT_TRUE(Manager::DestroyRawImageTexture(second));
    EXPECT_FALSE(Pictures::IsAdded(sprite));
    EXPECT_FALSE(Manager::DestroyRawImageTexture(second));
}

TEST_F(RunTimeImages, PaintedAndCachedPicturesAreNeverFreed) {
    const Ref<Image> painted = ImageOf(Manager::LoadImageOrRaw("coin"));
    EXPECT_EQ(painted->sprite, "coin");
    EXPECT_FALSE(Manager::DestroyRawImageTexture(painted));
    EXPECT_EQ(painted->sprite, "coin");

    Photos({"Story/garden"});
    const Ref<SpriteRenderer> cached = Add<SpriteRenderer>();
    cached->sprite = Manager::GetOrCreateImageOrRawSpriteFromCache("Story/garden");
    Manager::DestroyRawSpriteTexture(cached);
    EXPECT_EQ(cached->sprite, "");
    EXPECT_TRUE(Pictures::IsAdded(Manager::GetImageOrRawSpriteFromCache("Story/garden")));
}

TEST_F(RunTimeImages, APhotoThatComesLaterIsFreedToo) {
    Files::Write(dataFolder + "/content/Story/broken.png", "no picture");
    Photos({"Story/garden"});
    List<std::string> sprites;
    for (const char* path : {"", "Story/broken", "Story/garden"})
        Manager::LoadImageOrRawAsync(loose([&](const std::string& sprite) { sprites.push_back(sprite); }), path);
    World::Run(1);
    EXPECT_EQ(sprites, (List<std::string>{"", "", Manager::RUN_TIME_MARK + std::string("Story/garden")}));
    EXPECT_TRUE(Manager::DestroyRawImageTexture(ImageOf(sprites.back())));
    EXPECT_FALSE(Pictures::IsAdded(sprites.back()));
}

TEST_F(RunTimeImages, WhatIsNoPictureGivesNone) {
    Files::Write(dataFolder + "/content/Story/broken.png", "no picture");
    Photos({});
    EXPECT_EQ(Manager::LoadImageOrRaw("Story/broken"), "");
    EXPECT_EQ(Manager::GetOrCreateImageOrRawSpriteFromCache("Story/broken"), "");
    Photos({"Story/late"});
    EXPECT_NE(Manager::GetOrCreateImageOrRawSpriteFromCache("Story/late"), "");
}

TEST_F(RunTimeImages, ANewerBundleBringsNewPictures) {
    const Borders borders{1, 2, 3, 4};
    auto sizes = [&] {
        return List<Vector2>{Pictures::SizeOf(Manager::LoadImageOrRaw("Story/garden")),
                             Pictures::SizeOf(Manager::LoadImageOrRaw("Story/garden", borders))};
    };
    auto cover = [](const std::string& drawing) {
        const std::string png = Files::Read("content/" + drawing + ".png").value();
        const auto bundle = ZipFile::FromBytes(ZipFile::Pack({{"Story/garden.png", png}}));
        Resources::Cover(bundle);
        return bundle;
    };
    const auto older = cover("Rooms/event/wheel_pin");
    const Vector2 pin(120, 150), disc(600, 600);
    EXPECT_EQ(sizes(), (List<Vector2>{pin, pin}));
    Resources::Uncover(older);
    EXPECT_EQ(sizes(), (List<Vector2>{pin, pin})) << "whoever shows them still does";
    Resources::Uncover(cover("Rooms/event/wheel_disc"));
    EXPECT_EQ(sizes(), (List<Vector2>{pin, pin})) << "it came and went while nobody looked";
    const auto newer = cover("Rooms/event/wheel_disc");
    EXPECT_EQ(sizes(), (List<Vector2>{disc, disc}));
    EXPECT_EQ(Pictures::Get(Manager::LoadImageOrRaw("Story/garden"), disc).texture->Size(), disc);
    Resources::Uncover(newer);
}

// ---- converters ----
TEST_F(RunTimeImages, AConverterFindsTheFileOfItsKindOfPicture) {
    Photos({"LoadingBytes/loading_logo_bg", "Share/fg/logo_x", "RawImage/logo_x", "RawImage/sofa", "Event/moon/UI/moon",
            "Pet/base/UI/dog", "Journey/sea/moon/UI/wave", "Festival/moon/UI/wave", "Rooms/room4/art_res/bed_art_res"});
    constexpr int simple = VRawImageConverter::SIMPLE, stretched = simple + 1;
    struct Case {
        const char *original, *found;
        int type = simple;
        const char *festival = "", *journey = "";
    };
    for (const Case& c : {Case{"Assets/Textures/loading_logo_bg.png", "LoadingBytes/loading_logo_bg"},
                          Case{"Assets/Textures/loading_logo_bg.png", "LoadingBytes/loading_logo_bg", stretched},
                          Case{"Assets/Textures/logo_x.png", "Share/fg/logo_x"},
                          Case{"Assets/Textures/logo_x.png", "RawImage/logo_x", stretched},
                          Case{"Assets/Textures/webp/sofa.png", "RawImage/sofa"},
                          Case{"Assets/Resources/Rooms/room4/art_res/bed.png", "Rooms/room4/art_res/bed_art_res"},
                          Case{"Art/moon.png", "Event/moon/UI/moon", simple, "moon"},
                          Case{"Art/dog.png", "Pet/base/UI/dog", simple, "moon"},
                          Case{"Art/wave.png", "Festival/moon/UI/wave", simple, "moon"},
                          Case{"Art/wave.png", "Journey/sea/moon/UI/wave", simple, "moon", "sea"}}) {
        const Ref<Image> image = Add<Image>();
        image->object->Add<VRawImageFestivalTag>()->festivalId = c.festival;
        image->object->Add<VRawImageJourneyTag>()->journeyTag = c.journey;
        const auto converter = image->object->Add<VRawImageConverter>();
        converter->originalPath = c.original;
        converter->originalType = c.type;
        World::Frame();
        EXPECT_EQ(image->sprite, std::string(Manager::RUN_TIME_MARK) + c.found) << c.original;
    }
}

TEST_F(RunTimeImages, AConverterFreesItsPictureWithItsObject) {
    Photos({"RawImage/sofa"});
    const Ref<Image> image = Add<Image>();
    const auto converter = image->object->Add<VRawImageConverter>();
    converter->originalPath = "sofa.png";
    int loads = 0;
    converter->ImageLoadedEvent += loose([&loads] { ++loads; });
    World::Frame();
    converter->ForceAssign();
    EXPECT_EQ(loads, 1);
    const std::string sprite = image->sprite;
    ASSERT_TRUE(Pictures::IsAdded(sprite));
    Destroy(image->object);
    World::Frame();
    EXPECT_FALSE(Pictures::IsAdded(sprite));
}

TEST_F(RunTimeImages, AFigureWithTooFewPicturesIsNotSeen) {
    Photos({"head", "tail"});
    auto figure = [&](const List<std::string>& textures) {
        const Ref<SceneObject> object = SceneObject::Make("figure");
        object->SetActive(false);
        const Ref<SceneObject> body = SceneObject::Make("body", object);
        for (const char* part : {"head", "tail"}) SceneObject::Make(part, body)->Add<Image>();
        object->Add<Skeleton>();
        object->Add<VRawSkeletonConverter>()->RawTextures = textures;
        object->SetActive(true);
        return body;
    };
    const Ref<SceneObject> complete = figure({"head", "tail"});
    EXPECT_TRUE(complete->Active());
    EXPECT_TRUE(complete->Find("tail")->Get<Image>()->texture);
    EXPECT_FALSE(figure({"head"})->Active());
    EXPECT_TRUE(Logged("does not match the material count 2"));
}
