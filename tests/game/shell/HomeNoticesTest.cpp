#include "game/shell/popup/OfferNotice.h"
#include "game/story/VIntroLogic.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "tests/Templates.h"
#include "tests/game/shell/OnHomeScreen.h"

namespace {
struct HomeNotices : OnHomeScreen {
    HomeNotices() {
        Enter(13);
        World::Run(3);
        for (Notice notice : {Notice::Quest, Notice::RoomProgress, Notice::Achievement})
            OfferNotice(home, notice, [this, notice] {
                if (!due.Remove(notice)) return false;
                shown += NameOf(notice) + " ";
                VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
                return true;
            });
    }
    void StartTutorial() {
        AddTemplate("Intro/intro_open_brand", "{node}: [{node: first, class: VIntroBase, bridgeTriggered}]");
        AddLogic<VIntroLogic>()->ForceLoadAllIntros();
        Send(GameEvents::FteTriggerNextOne::Create("intro_open_brand"));
        ASSERT_TRUE(VGameRuntime::IsIntroRunning());
    }
    std::string Shown() { return std::exchange(shown, ""); }
    static void Close() {
        VUIManager::GetTop()->OnClose();
        World::Run(1);
    }
    List<Notice> due;
    std::string shown;
};
}  // namespace

TEST_F(HomeNotices, ComeOneAfterTheOtherByRank) {
    due = {Notice::Quest, Notice::Achievement, Notice::RoomProgress};
    World::Run(1);
    EXPECT_EQ(Shown(), "RoomProgress ");
    Close();
    EXPECT_EQ(Shown(), "Achievement ");
    Close();
    EXPECT_EQ(Shown(), "Quest ");
    Close();
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(HomeNotices, WaitForACalmHomeHoweverLongItTakes) {
    due = {Notice::Quest};
    Hold screen = ProtectScreen(), second = ProtectScreen();
    screen.End();
    World::Run(30);
    EXPECT_EQ(Shown(), "");
    second = {};
    World::Run(0.2);
    EXPECT_EQ(Shown(), "") << "something may follow at once";
    StartTutorial();
    World::Run(30);
    EXPECT_EQ(Shown(), "");
    Send<GameEvents::FteForceFinishAll>();
    World::Run(0.5);
    EXPECT_EQ(Shown(), "Quest ");
}

TEST_F(HomeNotices, WaitForWhatHeHasAskedFor) {
    const Hold waiting = VMainWaitingDialog::Wait();
    due = {Notice::Quest};
    World::Run(5);
    EXPECT_EQ(Shown(), "");
    waiting.End();
    World::Run(0.5);
    EXPECT_EQ(Shown(), "Quest ");
}

TEST_F(HomeNotices, WaitForWhatADialogLeadsTo) {
    auto first = Open("Main_Age_Labeling_Dialog");
    Settle();
    first->closeAnimName = "book_close";  // takes a while
    due = {Notice::Quest};
    first->CloseAndPreserveMask([] { Open("Main_Age_Labeling_Dialog"); });
    World::Run(3);
    EXPECT_EQ(Shown(), "");
    Close();
    EXPECT_EQ(Shown(), "Quest ");
}

TEST_F(HomeNotices, OneThatFailsStopsNoOther) {
    OfferNotice(home, Notice::RoomProgress, []() -> bool { throw Error("no name"); });
    due = {Notice::Quest};
    World::Run(0.2);
    EXPECT_TRUE(Logged("no name"));
    EXPECT_EQ(Shown(), "Quest ");
}
