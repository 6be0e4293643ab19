/*
 * Checks how pictures reach an Image: avatars and frames shown as a sprite or as a template child,
 * vehicles loaded for a house, and sprites fetched from the web. The avatar tests swap the
 * resource folder for one with a few tiny templates, or fill tables with rows of their own. The
 * web tests use a scripted transport with adjustable delays, which makes late and failing answers
 * repeatable. A shared concern is that a newer request replaces the older one completely, leaving
 * no extra child and no late sprite.
 */
#include "engine/io/Files.h"
#include "engine/motion/Skeleton.h"
#include "engine/view/Pictures.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "tests/Looks.h"
#include "tests/ScriptedTransport.h"
#include "tests/game/home/Homes.h"
#include "tests/game/playerdata/Player.h"

using namespace GameUtils;

namespace {
struct Avatars : Player {
    void UseTemplates(std::initializer_list<std::string> names) {
        for (auto& name : names) Files::Write(dataFolder + "/content/" + name + ".yaml", "{node}");
        // The picture list must be copied before the folder is switched, because Resources reads
        // from the current folder.
        Files::Write(dataFolder + "/content/pictures.json", *Resources::Text("pictures.json"));
        Resources::SetFolder(dataFolder + "/content");
    }
    // Lists the children in order, so a test also sees whether a template was put before or behind
    // the others.
    std::string Children() const {
        std::string names;
        for (auto& child : image->object->Children()) names += child->name + " ";
        return names;
    }
    Ref<Image> image = Add<Image>();
};

struct WebPictures : Game {
    WebPictures() {
        // The transport takes ownership. The raw pointer stays in the fixture to script answers
        // and count requests, and must not be deleted here.
        WebTransport::Use(Own<WebTransport>(web));
        // The rule also serves longer addresses such as /good1 and /good-cached.
        web->When("/good", [](WebRequest& request) {
            request.status = 200;
            request.answer = *Files::Read("node_modules/@lobehub/fluent-emoji-3d/assets/1f34e.webp");
        });
        web->When("/damaged", "{}");
    }
    // The image is passed twice: first as the object that runs the request, then as the target.
    // The last part of the failure test passes a different runner.
    void Ask(const std::string& url, bool withCache = false) { OverrideSpriteByURL(image, image, url, withCache); }
    std::string ShownAtLast() {
        World::Run(1);
        const std::string& sprite = image->overrideSprite;
        EXPECT_TRUE(sprite.empty() || Pictures::Has(sprite));
        // Without a slash rfind gives npos, and npos + 1 wraps to 0, so a plain name comes back
        // whole.
        return sprite.substr(sprite.rfind('/') + 1);
    }
    ScriptedTransport* web = new ScriptedTransport;
    Ref<Image> image = Add<Image>();
};
}  // namespace

TEST_F(Avatars, ATemplateStandsInForThePicture) {
    UseTemplates({"a/b/templates/head_10", "a/b/templates/head_1"});
    image->Rectangle().size = {300, 75};
    SceneObject::Make("badge", image->object);
    EXPECT_TRUE(ShowAvatar("a/b/templates/head_10", image));
    auto shown = image->object->Child(0);
    // Asking for the same template again must not add a second child.
    EXPECT_TRUE(ShowAvatar("a/b/templates/head_10", image));
    EXPECT_EQ(Children(), "avatarTemplatehead_10 badge ");
    // The template is scaled from a size of 150 by 150: 300 / 150 = 2 and 75 / 150 = 0.5.
    EXPECT_EQ(shown->scale, Vector3(2, 0.5f, 1));

    EXPECT_TRUE(ShowAvatar("a/b/templates/head_1", image));  // whose name is a part of the other's
    EXPECT_EQ(Children(), "avatarTemplatehead_1 badge ");
    EXPECT_TRUE(ShowAvatar("head_cat", image));
    EXPECT_EQ(Children(), "badge ");
    EXPECT_EQ(image->sprite, "head_cat");
    // The template had switched the image off, and ShowAvatar does not switch it on again for a
    // plain picture; ChangeAvatar does.
    EXPECT_FALSE(image->IsEnabled());
    EXPECT_TRUE(ChangeAvatar("head_cat", image));
    EXPECT_TRUE(image->IsEnabled());

    EXPECT_FALSE(ShowAvatar("a/b/templates/none", image));
    EXPECT_FALSE(ShowAvatar("none", image));
    // A failed request also clears the sprite that was shown before.
    EXPECT_EQ(image->sprite, "");
}

TEST_F(Avatars, ATemplateStandsInForAFrame) {
    UseTemplates({"a/b/templates/frame_10", "a/b/templates/frame_1"});
    Fill(VTableManager::GetHeadFrame(), {{{"ID_ID", "10"}, {"ID_PIC_RES", "a/b/templates/frame_10"}},
                                         {{"ID_ID", "1"}, {"ID_PIC_RES", "a/b/templates/frame_1"}},
                                         {{"ID_ID", "2"}, {"ID_PIC_RES", "frame"}}});
    image->Rectangle().size = {91, 340};
    // The repeated 1 adds no second child, and 99 has no row, so the frame of 1 stays.
    for (int id : {10, 1, 1, 99}) ShowBrandLogoFrame(image, id);
    EXPECT_EQ(Children(), "frameTemplateframe_1 ");
    // Frames are scaled from 182 by 170: 91 / 182 = 0.5 and 340 / 170 = 2.
    EXPECT_EQ(image->object->Child(0)->scale, Vector3(0.5f, 2, 1));
    EXPECT_FALSE(image->IsEnabled());
    ShowBrandLogoFrame(image, 2);
    EXPECT_EQ(Children(), "");
    EXPECT_EQ(image->sprite, "frame");
    // Unlike ShowAvatar, this function enables the image itself when it shows a plain picture.
    EXPECT_TRUE(image->IsEnabled());
}

TEST_F(Avatars, AllOfTheTablesAndAllVehiclesCanBeShown) {
    VTableManager::AddLoadTableTasks("Tables", 0, {});
    auto frames = VTableManager::GetHeadFrame().entries;
    int count = 0;
    for (auto row : VTableManager::GetHeadSculpture().entries) {
        // The frame's declarator uses head, which works because declarators are initialised from
        // left to right.
        auto head = Add<Image>(), frame = SceneObject::Make("frame", head->object)->Add<Image>();
        head->object->position = {300.f * static_cast<float>(count) - 750, 280};
        head->Rectangle().size = {225, 225};
        frame->Rectangle().size = {250, 234};
        EXPECT_TRUE(ShowAvatar(row->PicRes, head)) << row->PicRes;
        // The remainder reuses frames when there are more heads than frames. The increment has to
        // come after the position above has used count.
        ShowBrandLogoFrame(frame, frames[count++ % frames.Count()]->Id);
        // A frame appears either as a sprite or as exactly one template child.
        EXPECT_TRUE(!frame->sprite.empty() || frame->object->ChildCount() == 1);
    }
    count = 0;
    for (std::string suffix : {"_motor", "_car", "_car2"}) {
        auto vehicle = LoadTemplateSync<Skeleton>("Vehicles/Level_Finish" + suffix, nullptr);
        ASSERT_TRUE(vehicle) << suffix;
        vehicle->object->position = {550.f * static_cast<float>(count++) - 550, -200};
    }
    World::Run(0.3);
    Shot("avatars");
}

TEST_F(Avatars, AreFoundAmongRewards) {
    Fill(VTableManager::GetItem(), {{{"ID_ID", "1"}, {"ID_TYPE", "head_frame"}, {"ID_TYPE_PARAM", "7"}},
                                    {{"ID_ID", "2"}, {"ID_TYPE", "coin"}, {"ID_TYPE_PARAM", "7"}},
                                    {{"ID_ID", "3"}, {"ID_TYPE", "head_sculpture"}, {"ID_TYPE_PARAM", "7"}},
                                    {{"ID_ID", "4"}, {"ID_TYPE", "head_sculpture"}, {"ID_TYPE_PARAM", "x"}}});
    auto item = [](int id) { return VTableManager::GetItemByID(id); };
    const List<VChestRewardItem> rewards{{-1, item(4)}, {-1, item(1)}, {-1, item(2)}, {-1, item(3)}};
    // The order of the rewards is kept, and item 4 is listed although its parameter is not a
    // number.
    EXPECT_EQ(ChestHasAvatar(rewards), (ItemRows{item(4), item(3)}));
    EXPECT_EQ(ChestHasFrame(rewards), ItemRows{item(1)});

    // The user owns picture 0 so that item 4 would count as collected if its parameter x were read
    // as 0.
    for (int id : {0, 7}) user->headIconManagerData->Add(VDecoratorType::HeadSculpture, id);
    for (int id : {1, 2, 3, 4}) EXPECT_EQ(IsCollectedHeadSculptureByItemEntry(item(id)), id == 3) << id;
    // Owning sculpture 7 says nothing about frame 7.
    EXPECT_FALSE(IsCollectedHeadFrameByItemEntry(item(1)));
    user->headIconManagerData->Add(VDecoratorType::HeadFrame, 7);
    EXPECT_TRUE(IsCollectedHeadFrameByItemEntry(item(1)));
}

TEST_F(Avatars, WithoutItsOwnVehicleAHouseHasThatOfTheOneBefore) {
    UseTemplates({"Vehicles/Level_Finish_car"});
    auto house = [](const char* id, const char* vehicle) {
        return Cells{{"ID_ID", id}, {"ID_ORDER", id}, {"ID_HOUSE_TYPE", "main"}, {"ID_LEVEL_COMP_ANI_TYPE", vehicle}};
    };
    Fill(VTableManager::GetHouse(), {house("1", "car"), house("2", "beatles"), house("3", "car")});
    for (auto [newest, expected] : {std::pair{0, "_motor"}, {1, "_motor"}, {2, "_car"}, {3, "_car"}}) {
        GiveRooms({{1}}, newest);
        std::string suffix;
        // Just the car template exists here, so for _motor the suffix is filled in but no skeleton
        // comes back.
        EXPECT_EQ(bool(LoadHouseVehicleSkeleton(suffix)), newest >= 2);
        EXPECT_EQ(suffix, expected) << newest;
    }
}

TEST_F(WebPictures, OnlyTheNewestRequestCounts) {
    // Puts this picture in the cache, so that a later second request can be answered without the
    // web.
    Ask("http://host/good-cached", true);
    EXPECT_EQ(ShownAtLast(), "good-cached");
    const std::pair<std::string, std::string> seconds[] = {
        {"http://host/good2", "good2"}, {"http://host/good-cached", "good-cached"}, {"gem", "gem"}, {"", ""}};
    for (std::string first : {"coin", "http://host/good1"})
        for (int framesBetween : {0, 3})
            for (auto& [second, shown] : seconds) {
                // The first answer is made slower than the second, so it would arrive last and
                // overwrite the newer picture if it were not discarded.
                web->delay = 20;
                Ask(first);
                for (int i = 0; i < framesBetween; ++i) World::Frame();
                // Clears a first picture that was shown at once. An empty second address must
                // leave the sprite empty and still cancel the first request.
                image->overrideSprite = "";
                web->delay = 1;
                Ask(second, second.ends_with("cached"));
                EXPECT_EQ(ShownAtLast(), shown) << first << ", " << framesBetween << " frames, " << second;
            }
}

TEST_F(WebPictures, AreFetchedOnceOnlyWhenTheyMayBeKept) {
    for (bool withCache : {false, false, true, true}) {
        Ask("http://host/good", withCache);
        EXPECT_EQ(ShownAtLast(), "good");
    }
    // Both uncached calls fetch, the first cached call fetches once more, and the second is served
    // from the cache: 2 + 1 = 3.
    EXPECT_EQ(web->requests.Count(), 3);
}

TEST_F(WebPictures, WhatFailsOrIsNoLongerWantedChangesNothing) {
    image->overrideSprite = "coin";
    for (std::string url : {"http://host/damaged", "http://host/unreachable"}) {
        Ask(url);
        EXPECT_EQ(ShownAtLast(), "coin");
    }
    web->delay = 20;
    Ask("http://host/good");
    World::Run(0.1);
    // Drops the pending request, so its answer no longer changes the sprite.
    ClearImageMap(image);
    EXPECT_EQ(ShownAtLast(), "coin");

    image->SetEnabled(false);
    Ask("http://host/good");
    EXPECT_EQ(ShownAtLast(), "coin");
    // The damaged, the unreachable and one good address make three; the disabled image sent no
    // request.
    EXPECT_EQ(web->requests.Count(), 3);

    // Another object runs this request, so it can outlive the image, and an answer for a destroyed
    // target must do no harm.
    OverrideSpriteByURL(Add<Runner>(), image, "http://host/good");
    World::Run(0.1);
    Destroy(image->object);
    World::Run(1);
}

// The resource prefix and the last extension are cut off, and the name of the containing folder is
// appended for certain folders. The folder must match as a whole: icon adds a suffix, reward_icon
// does not. The flag leaves out the suffix for icon.
TEST(RoomPictures, HaveRawTwins) {
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"Assets/Resources/room/art_res/sofa.png", "room/art_res/sofa_art_res"},
        {"room/fur_light_res/icon", "room/fur_light_res/icon_fur_light_res"},
        {"room.1/fur_pic_res/a.b.png", "room.1/fur_pic_res/a.b_fur_pic_res"},
        {"room/icon/sofa.png", "room/icon/sofa_icon"},
        {"room/reward_icon/sofa.png", "room/reward_icon/sofa"}};
    for (auto [path, raw] : cases) EXPECT_EQ(GetRoomRawImgPathByOriginalPath(path), raw);
    EXPECT_EQ(GetRoomRawImgPathByOriginalPath("room/icon/sofa.png", true), "room/icon/sofa");
}
