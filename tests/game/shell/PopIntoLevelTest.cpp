#include "engine/data/Json.h"
#include "game/events/Ask.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/shell/start/VVersionLogic.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/shell/ComingHome.h"

namespace {
// A dialog of the queue whose button starts the next level, in the whole game.
struct PopIntoLevel : ComingHome {
    Ref<VGameDialogBase> shown;  // the queue's first dialog
    int logins = 0;              // how often the login's dialogs have come
    int questions = 0;

    void CountLogins() {
        VEventManager::Instance()->Listen<PopDialogEvents::TryPopDialog>([this](auto& e) {
            if (e.eventType == VPopEvent::under_age_tips) ++logins;
        });
    }

    // Each row that is asked from now on, which none is when the queue has ended.
    void CountQuestions() {
        VEventManager::Instance()->Listen<PopDialogEvents::TryPopDialog>([this](auto&) { ++questions; });
    }

    void BeginTheQueue() {
        OfferPopDialog(VGameRuntime::GetLogic<VPopDialogLogic>().get(), VPopEvent::brand_pk_end,
                       [this] { return shown = VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog"); });
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass));
        World::Run(2);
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
    BeginTheQueue();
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
    BeginTheQueue();
    ASSERT_TRUE(shown);
    CountQuestions();
    Send(GameEvents::ChallengePrepare::Create(1, 0));
    World::Run(1);
    ASSERT_EQ(Screen::Top(), "Game_Start_Dialog");
    VUIManager::ClearDialogsTillLevel(1);
    World::Run(2);
    EXPECT_EQ(questions, 0);
}

TEST_F(PopIntoLevel, TheLoginsDialogsComeAfterThatOfTheHome) {
    PlayUntil(1);
    ComeHome();
    CountLogins();
    BeginTheQueue();
    Send<GameEvents::LoginFinished>();
    World::Run(5);
    EXPECT_EQ(logins, 0);
    Screen::Back();
    World::Run(3);
    EXPECT_EQ(logins, 1);
}

// A slow server, or a session that has run out, lets the login end while he has long been doing something.
TEST_F(PopIntoLevel, TheLoginsDialogsComeAfterWhatHeHasOpened) {
    PlayUntil(12);
    ComeHome();
    CountLogins();
    VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
    Send<GameEvents::LoginFinished>();
    World::Run(3);
    EXPECT_EQ(logins, 0);
    Screen::Back();
    World::Run(3);
    EXPECT_EQ(logins, 1);
}

TEST_F(PopIntoLevel, TheLoginsDialogsDoNotComeWhileHeDecorates) {
    PlayUntil(12);
    ComeHome();
    CountLogins();
    const Ref<VMainDialog> home = VUIManager::FindDialogByName("Main_Dialog").as<VMainDialog>();
    home->OnEnterDecortaionModel();
    World::Run(1);
    Send<GameEvents::LoginFinished>();
    World::Run(3);
    EXPECT_EQ(logins, 0);
    Screen::Back();
    World::Run(3);
    EXPECT_EQ(logins, 1);
}

TEST_F(PopIntoLevel, TheDialogsOfALoginDuringALevelComeAfterIt) {
    PlayUntil(12);
    ComeHome();
    CountLogins();
    Send(GameEvents::EraseDirectlyStart::Create(12));
    ASSERT_TRUE(RunUntil([] { return Ask<GameEvents::IsInGame>(); }));
    Send<GameEvents::LoginFinished>();
    World::Run(3);
    EXPECT_EQ(logins, 0);
    Send<GameEvents::EraseEndGame>();
    Send<GameEvents::GameToHome>();
    World::Run(8);
    EXPECT_EQ(logins, 1);
}

// He is no beginner who would be left in peace: this version can no longer be played.
TEST_F(PopIntoLevel, ANeededUpdateIsToldWhenHeComesOutOfALevel) {
    PlayUntil(4);
    ComeHome();
    Send(GameEvents::EraseDirectlyStart::Create(4));
    ASSERT_TRUE(RunUntil([] { return Ask<GameEvents::IsInGame>(); }));
    VVersionLogic::RecodeVersionUpdateInfo(ParseJson(R"({"update_type":"MUST_UPDATE"})"));
    World::Run(3);
    EXPECT_FALSE(IsOpen("Main_Compel_Update_Dialog"));
    Send<GameEvents::EraseEndGame>();
    Send<GameEvents::GameToHome>();
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Compel_Update_Dialog"); }));
}

TEST_F(PopIntoLevel, ANeededUpdateIsToldAgainWhenTheHomeWasLoadedAnew) {
    PlayUntil(12);
    ComeHome();
    for (int times = 2; times > 0; --times) {
        VVersionLogic::RecodeVersionUpdateInfo(ParseJson(R"({"update_type":"MUST_UPDATE"})"));
        EXPECT_EQ(VUIManager::DumpUIStack(), "Main_Compel_Update_Dialog\nMain_Dialog\n");
    }
    Send<GameEvents::BackToMainRoom>();
    ASSERT_TRUE(RunUntil([] { return !IsOpen("Main_Compel_Update_Dialog"); }));
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Compel_Update_Dialog"); }));
}

TEST_F(PopIntoLevel, TheLoginsDialogsComeAfterAnEventsStory) {
    PlayUntil(12);
    ComeHome();
    CountLogins();
    Send(GameEvents::DebugTriggerStory::Create("juice_2621_start"));
    World::Run(2);
    Send<GameEvents::LoginFinished>();
    World::Run(3);
    EXPECT_EQ(logins, 0);
    TapOn("跳过");
    World::Run(5);
    EXPECT_EQ(logins, 1);
}
