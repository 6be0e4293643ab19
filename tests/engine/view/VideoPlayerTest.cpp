#include "engine/view/VideoPlayer.h"

#include "engine/io/Files.h"
#include "tests/engine/view/Drawing.h"

namespace {
struct Film : Drawing {
    Film() {
        player->Rectangle().SetSize({960, 1080});
        player->over += loose([&] { ++ends; });
    }
    static bool IsReaderLoaded() { return Files::Read("/proc/self/maps")->find("libavcodec") != std::string::npos; }
    Ref<VideoPlayer> player = Add<VideoPlayer>();
    int ends = 0;
};
}  // namespace

TEST_F(Film, TheGamesOwnIsShownAndEnds) {
    player->Play("loading.mp4", 100);
    World::Run(1);
    const Shared<Texture> first = Drawn();
    const float upperEdge = 480 * Screen::height / Screen::width;  // of a film in the screen's proportions
    const Vector2 sky{0, 0.75f * upperEdge};
    EXPECT_GT(At(first, sky), 0x202020u);
    EXPECT_EQ(At(first, {0, upperEdge + 20}), 0u) << "above it: its proportions stay";
    EXPECT_EQ(At(first, {500, 0}), 0u) << "beside it";

    player->Pause();
    World::Run(60);
    EXPECT_EQ(At(Drawn(), sky), At(first, sky));
    player->UnPause();
    World::Run(7);
    EXPECT_EQ(ends, 0);
    EXPECT_NE(At(Drawn(), sky), At(first, sky));
    World::Run(4);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(At(Drawn(), sky), 0u);
}

TEST_F(Film, FillsTheSquarestScreen) {
    Screen::TakeShapeOf({1920, 1440});
    Host::OpenMemory();
    player->Rectangle().SetSize(Screen::world.Size());
    player->Play("loading.mp4", 100);
    World::Run(1);
    const Shared<Texture> first = Drawn();
    for (Vector2 corner : {Vector2{-950, 710}, {950, -710}}) EXPECT_GT(At(first, corner), 0x202020u);
}

TEST_F(Film, IsReadByLibrariesThatWaitForTheFirstOneAndCanEndAtAnyTime) {
    EXPECT_FALSE(IsReaderLoaded());
    player->Play("loading.mp4");
    World::Run(0.1);
    Drawn();
    EXPECT_TRUE(IsReaderLoaded());
    Destroy(player->object);  // its thread still waits to hand over pictures
    World::Frame();
}

TEST_F(Film, WhatCannotBeShownIsOverAtOnce) {
    constexpr int pictures = 412;  // of the game's own film
    const std::string whole = *Files::Read("content/loading.mp4"), folder = dataFolder + "/content/";
    Files::Write(folder + "half.mp4", whole.substr(0, whole.size() / 2));
    Files::Write(folder + "text.mp4", "no film at all");
    Files::Write(folder + "short.mp4", whole);
    Resources::SetFolder(folder);
    for (auto [file, why] : {std::pair{"none.mp4", "none.mp4 cannot be shown: it cannot be opened"},
                             {"half.mp4", "half.mp4 cannot be shown: it cannot be opened"},
                             {"text.mp4", "text.mp4 cannot be shown: it cannot be opened"},
                             {"short.mp4", "short.mp4 cannot be shown: it has only 412 pictures"}}) {
        ends = 0;
        player->Play(file, pictures);
        World::Run(0.1);
        EXPECT_EQ(ends, 1) << file;
        EXPECT_TRUE(Logged(why)) << Log::lines.back();
    }
}
