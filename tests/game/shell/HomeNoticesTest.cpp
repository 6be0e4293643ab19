#include "game/shell/popup/OfferNotice.h"
#include "game/story/VIntroManager.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"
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
                VUIManager::PushDialog<VGameDialogBase>("Not_Built");
                return true;
            });
    }
    static std::string NameOf(Notice notice) {
        return notice == Notice::Quest ? "quest" : notice == Notice::Achievement ? "achievement" : "room";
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
    EXPECT_EQ(Shown(), "room ");
    Close();
    EXPECT_EQ(Shown(), "achievement ");
    Close();
    EXPECT_EQ(Shown(), "quest ");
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
    VIntroManager::Instance()->IsIntroRunning = true;
    World::Run(30);
    EXPECT_EQ(Shown(), "");
    VIntroManager::Instance()->IsIntroRunning = false;
    World::Run(0.5);
    EXPECT_EQ(Shown(), "quest ");
}

TEST_F(HomeNotices, OneThatFailsStopsNoOther) {
    OfferNotice(home, Notice::RoomProgress, []() -> bool { throw Error("no name"); });
    due = {Notice::Quest};
    World::Run(0.2);
    EXPECT_TRUE(Logged("no name"));
    EXPECT_EQ(Shown(), "quest ");
}
