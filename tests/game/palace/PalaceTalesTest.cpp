// The stories of the demo's palace: told on the map, kept in the album, and seen again.
#include "game/activities/album/VAlbumData.h"
#include "game/events/Ask.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/story/VStoryLogic.h"
#include "game/story/dialogs/VStoryReviewDialog.h"
#include "tests/Finger.h"
#include "tests/game/palace/OnTheMap.h"

namespace {
struct PalaceTales : OnTheMap {
    PalaceTales() { Add<VStoryLogic>(); }
    static std::string Running() { return Ask<GameEvents::IsThereStoryRunning, std::string>(); }
    static void Read(const char* picture) {
        for (int page = 1; page <= 6 && !Running().empty(); ++page) {
            World::Run(4);
            Shot(Format("{0}_{1}", picture, page));
            Finger::Tap({0, -200});
            World::Run(1);
        }
        EXPECT_EQ(Running(), "");
    }
    void ComeToTheStoryOfTheFirstLevel(const char* picture) {
        Send(PalaceEvents::EnterPalaceMain::Create({}, Reason::HOME, Other, true, {}, {}));
        ASSERT_TRUE(RunUntil([] { return Running() == "palace_winter_begin"; }, 10)) << VUIManager::DumpUIStack();
        Read(picture);
        Settle();
        Tap({1, 1, -1, -1});
        ASSERT_EQ(Running(), "palace_winter_mice");
    }
    bool HasPhoto(const char* id) const { return user->albumData->IsPhotoCollected(id); }
};
}  // namespace

TEST_F(PalaceTales, TellWhoIsNewWhatIsNew) {
    ComeToTheStoryOfTheFirstLevel("palace_first_visit");
    Read("palace_first_level");
    ASSERT_TRUE(WaitFor("Main_Palace_Game_Start_Dialog")) << VUIManager::DumpUIStack();
    Shot("palace_first_start");
    TapOn("开始");
    ASSERT_TRUE(RunUntil(&LiveLevel::IsPlayable)) << VUIManager::DumpUIStack();
    Shot("palace_first_board");
}

TEST_F(PalaceTales, AreToldOnceBecomePhotosAndCanBeSeenAgain) {
    Send(PalaceEvents::EnterPalaceMain::Create({}, Reason::HOME, Chapter, true, {}, {}));
    ASSERT_TRUE(RunUntil([] { return Running() == "palace_spring_begin"; }, 10)) << VUIManager::DumpUIStack();
    Read("palace_tale");
    Settle();
    EXPECT_TRUE(HasPhoto("pavilion"));
    EXPECT_FALSE(HasPhoto("ball"));

    for (int level = 1; level <= 5; ++level) OnTheMap::Record().ProgressData.PassedMainLevel(Chapter);
    Send(PalaceEvents::EnterPalaceMain::Create({}, Reason::SUCCESS, Chapter, true, {},
                                               Palace::NodeKey::Gen(Chapter, {1, 5, -1, -1})));
    ASSERT_TRUE(RunUntil([] { return Running() == "palace_spring_music"; }, 10)) << VUIManager::DumpUIStack();
    Read("palace_tale_music");
    Enter();
    Shot("palace_map_review");
    TapOn("故事回顾");
    World::Run(2);
    ASSERT_EQ(Top(), VStoryReviewDialog::TemplateName);
    Shot("palace_review");
    ExpectUsable(VUIManager::GetTop());
    TapOn("花香里的凉亭");
    ASSERT_TRUE(RunUntil([] { return Running() == "palace_spring_begin_again"; }, 5));
    Read("palace_tale_again");
    ASSERT_TRUE(RunUntil([] { return Top() == VStoryReviewDialog::TemplateName; }, 5)) << "it leads back";
}

TEST_F(PalaceTales, ALevelThatWaitsForOneDoesNotOpenForTheNextPlayer) {
    ComeToTheStoryOfTheFirstLevel("palace_left");
    Hear<GameEvents::ErasePrepareLevel>("level");
    VUserDataLogic::ReplaceRecord(*Own<VUserData>::Make());
    World::Run(1);
    EXPECT_EQ(Running(), "");
    EXPECT_EQ(Heard(), "");
}
