#include "engine/data/Json.h"
#include "game/events/Ask.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/popup/VPopEvent.h"
#include "game/shell/start/VVersionLogic.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/shell/ComingHome.h"

namespace {
// What a login brings, its dialogs and a needed update, waits until he is at home and does nothing else.
struct LoginDialogs : ComingHome {
    int logins = 0;  // how often its dialogs have come

    void CountLogins() {
        VEventManager::Instance()->Listen<PopDialogEvents::TryPopDialog>([this](auto& e) {
            if (e.eventType == VPopEvent::under_age_tips) ++logins;
        });
    }
    void ExpectThemOnlyAfterHeGoesBack() {
        Send<GameEvents::LoginFinished>();
        World::Run(5);
        EXPECT_EQ(logins, 0);
        Screen::Back();
        World::Run(3);
        EXPECT_EQ(logins, 1);
    }
};
}  // namespace

TEST_F(LoginDialogs, TheLoginsDialogsComeAfterThatOfTheHome) {
    PlayUntil(1);
    ComeHome();
    CountLogins();
    BeginTheQueue();
    ExpectThemOnlyAfterHeGoesBack();
}

// A slow server, or a session that has run out, lets the login end while he has long been doing something.
TEST_F(LoginDialogs, TheLoginsDialogsComeAfterWhatHeHasOpened) {
    PlayUntil(12);
    ComeHome();
    CountLogins();
    VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
    ExpectThemOnlyAfterHeGoesBack();
}

TEST_F(LoginDialogs, TheLoginsDialogsDoNotComeWhileHeDecorates) {
    PlayUntil(12);
    ComeHome();
    CountLogins();
    const Ref<VMainDialog> home = VUIManager::FindDialogByName("Main_Dialog").as<VMainDialog>();
    home->OnEnterDecortaionModel();
    World::Run(1);
    ExpectThemOnlyAfterHeGoesBack();
}

TEST_F(LoginDialogs, TheDialogsOfALoginDuringALevelComeAfterIt) {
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

// Beginners are left in peace otherwise, but this version can no longer be played.
TEST_F(LoginDialogs, ANeededUpdateIsToldWhenHeComesOutOfALevel) {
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

TEST_F(LoginDialogs, ANeededUpdateIsToldAgainWhenTheHomeWasLoadedAnew) {
    PlayUntil(12);
    ComeHome();
    for (int times = 0; times < 2; ++times) {
        VVersionLogic::RecodeVersionUpdateInfo(ParseJson(R"({"update_type":"MUST_UPDATE"})"));
        EXPECT_EQ(VUIManager::DumpUIStack(), "Main_Compel_Update_Dialog\nMain_Dialog\n");
    }
    Send<GameEvents::BackToMainRoom>();
    ASSERT_TRUE(RunUntil([] { return !IsOpen("Main_Compel_Update_Dialog"); }));
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Compel_Update_Dialog"); }));
}

TEST_F(LoginDialogs, TheLoginsDialogsComeAfterAnEventsStory) {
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
