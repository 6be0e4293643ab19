#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/ui/VUIManager.h"
#include "tests/game/shell/ComingHome.h"

namespace {
// A dialog of the queue whose button starts the next level, in the whole game.
struct PopIntoLevel : ComingHome {
    int questions = 0;

    // Counts what the queue asks from now on: nothing, when it has ended.
    void CountQuestions() {
        VEventManager::Instance()->Listen<PopDialogEvents::TryPopDialog>([this](auto&) { ++questions; });
    }
};
}  // namespace

TEST_F(PopIntoLevel, NothingOpensOverTheLevelAndTheNoticesComeWhenHeIsBack) {
    PlayUntil(12);
    ComeHome();
    std::string heard;
    VEventManager::Instance()->Listen<PopDialogEvents::PopDialogsFinish>([&](auto&) { heard += "finish "; });
    bool isDue = true;
    OfferNotice(VGameRuntime::GetLogic<VPopDialogLogic>(), Notice::Quest, [&] {
        heard += std::exchange(isDue, false) ? "notice " : "";
        return false;
    });
    const Ref<VGameDialogBase> shown = BeginTheQueue();
    ASSERT_TRUE(shown);
    CountQuestions();
    shown->CloseAndPreserveMask([] { Send(GameEvents::ErasePrepare::Create(12)); });
    World::Run(3);
    EXPECT_EQ(Screen::Top(), "Game_Start_Dialog");
    EXPECT_EQ(heard, "finish ");
    EXPECT_FALSE(VPopDialogLogic::ShowingPopDialog());
    VUIManager::GetTop()->OnClose();
    World::Run(2);
    EXPECT_EQ(heard, "finish notice ");
    EXPECT_EQ(questions, 0);
}

// The level closes all dialogs behind its curtain: what opened then lay over the board, and nothing could be touched.
TEST_F(PopIntoLevel, NothingOpensWhenALevelOfTheWeekClosesTheQueuesDialog) {
    PlayUntil(12);
    ComeHome();
    const Ref<VGameDialogBase> shown = BeginTheQueue();
    ASSERT_TRUE(shown);
    CountQuestions();
    Send(GameEvents::ChallengePrepare::Create(1, 0));
    World::Run(1);
    ASSERT_EQ(Screen::Top(), "Game_Start_Dialog");
    VUIManager::ClearDialogsTillLevel(1);
    World::Run(2);
    EXPECT_EQ(questions, 0);
}
