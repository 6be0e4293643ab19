// The canvas on screens of other shapes, and what fills it there.
#include "engine/view/Screen.h"

#include "engine/view/Pictures.h"

struct OtherScreens : Game {};

TEST_F(OtherScreens, GiveTheCanvasMoreWidthOrHeight) {
    constexpr struct {
        Vector2 device, canvas;
    } all[] = {{{1280, 720}, {1920, 1080}},  {{1366, 768}, {1920, 1080}},   // a part of a pixel is no other shape
               {{2340, 1080}, {2340, 1080}}, {{1080, 2340}, {2340, 1080}},  // still upright
               {{2048, 1536}, {1920, 1440}}, {{3840, 1080}, {2520, 1080}},  // between bars
               {{1000, 1000}, {1920, 1440}}, {{2560, 1440}, {1920, 1080}}};
    for (const auto& one : all) {
        Screen::TakeShapeOf(one.device);
        EXPECT_EQ(Screen::world.Size(), one.canvas) << one.device.x << " x " << one.device.y;
    }
}

TEST_F(OtherScreens, KeepWhatIsTouchedFromTheirNotch) {
    Screen::TakeShapeOf({1170, 540});
    Screen::TakeSafeArea({50, 0, 1120, 530});  // a notch on the left, a bar to swipe on below
    EXPECT_EQ(Screen::safeArea, Box::Between({-1070, -520}, {1170, 540}));
}

TEST_F(OtherScreens, ShowMoreOfWallsAndFloors) {
    Screen::TakeShapeOf({1920, 1440});
    const auto reach = [](const char* name, float height) {  // above and below
        const Painted& picture = Pictures::Get(name, {1920, height});
        EXPECT_EQ(picture.texture->height, height + 2 * picture.overhang.y) << name;
        return std::pair(picture.overhang.y + picture.raised, picture.overhang.y - picture.raised);
    };
    for (const char* wall : {"@wallStripes", "Rooms/winter/wall_1"}) EXPECT_EQ(reach(wall, 742), std::pair(180.f, 0.f));
    for (const char* floor : {"@floorTiles", "Rooms/winter/floor_1"})
        EXPECT_EQ(reach(floor, 338), std::pair(0.f, 180.f));
    Screen::TakeShapeOf({2520, 1080});
    EXPECT_EQ(Pictures::Get("Rooms/summer/wall_1", {1920, 742}).texture->Size(), Vector2(2520, 742));
    EXPECT_EQ(Pictures::Get("Rooms/summer/wall_1", {960, 371}).texture->Size(), Vector2(1260, 371));
}
