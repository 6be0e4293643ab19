// Who signs in to another account leaves what he was about: nothing of it reaches the other, and what he has paid for
// waits for him.
#include "game/events/Ask.h"
#include "game/network/VGameNetwork.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "tests/game/shop/Customer.h"
#include "tests/journeys/Branches.h"

namespace {
constexpr const char* OTHERS = standin::Server::ReadyMobile;
constexpr int OWN_LEVEL = 4, LEVEL_OF_THE_OTHER = 6;

struct Switching : Branches {
    Switching() { SkipOpening(); }
    static void StartAsOneself() {
        StartSettled();
        PlayTo(OWN_LEVEL);
        SignIn(Number);
        Settle();
    }
};
}  // namespace

TEST_F(Switching, AboveALevelInAPaymentAndInADownload) {
    constexpr int gems = 1;
    auto bought = [] { return Player().iapData->GetProductBuyCount(gems); };
    StartAsOneself();
    bool isLoaded = false, hasGoneOn = false;
    Send(GameEvents::ShowDownloadingDetail::Create([&] { return isLoaded; }, loose([&] { hasGoneOn = true; })));
    const std::string order = Customer::Order(gems);
    Send(GameEvents::EraseDirectlyStart::Create(OWN_LEVEL));
    ASSERT_TRUE(RunUntil([] { return Ask<GameEvents::IsInGame>(); }));
    Settle();

    SwitchTo(OTHERS);
    EXPECT_FALSE(Ask<GameEvents::IsInGame>());
    EXPECT_TRUE(IsOpen("Main_Dialog"));
    isLoaded = true;
    Customer::MarkPaid(order);
    Customer::Report(VPayResult::PAY_VERIFY, order);
    World::Run(3);
    EXPECT_FALSE(hasGoneOn);
    EXPECT_EQ(Player().GetLevel(), LEVEL_OF_THE_OTHER);
    EXPECT_EQ(bought(), 0);

    SwitchTo(Number);
    World::Run(3);
    EXPECT_EQ(Player().GetLevel(), OWN_LEVEL);
    EXPECT_EQ(bought(), 1);
}

TEST_F(Switching, IsDoneOrNotAfterAKillInBetween) {
    constexpr const char* hint = "some_hint_was_shown";
    EarlierRun([] {
        StartAsOneself();
        Preferences.SetInt(hint, 1);
        Preferences.Save();
    });
    BranchHere();
    for (const int frames : {0, 1, 3, 12}) {
        SCOPED_TRACE(frames);
        Branch([&] {
            EarlierRun([&] {
                StartSettled();
                SignIn(OTHERS);
                Press("Main_Data_Confirm_Dialog", "OnConfirm");
                for (int i = 0; i < frames; ++i) World::Frame();
                KillNow();
            });
            EarlierRun([] {
                StartSettled();
                const bool isDone = Player().GetLevel() != OWN_LEVEL;
                EXPECT_EQ(Player().GetLevel(), isDone ? LEVEL_OF_THE_OTHER : OWN_LEVEL);
                EXPECT_EQ(Preferences.GetInt(hint), isDone ? 0 : 1);
            });
        });
    }
}

TEST_F(Switching, TheAnswerToTheLastOnesSaveChangesNothingOfTheNext) {
    auto hold = [](const List<std::string>& paths) {
        Network().holds = [paths](const WebRequest& request) {
            return std::ranges::any_of(paths, [&](auto& path) { return request.url.ends_with(path); });
        };
    };
    StartAsOneself();
    hold({"/save_file"});
    Player().ModifyCoins(5, true);
    World::Run(2);
    hold({"/save_file", "/login"});
    LogOut();
    EXPECT_NE(Player().GetLevel(), OWN_LEVEL);
    Player().AssignProgressID();
    const auto synced = Player().syncId();
    hold({"/login"});
    World::Run(2);
    EXPECT_EQ(Player().syncId(), synced);
}

TEST_F(Switching, LeadsToTheAccountOfTheQuestionThoughHisOwnSessionIsRenewedMeanwhile) {
    StartSettled();
    PlayTo(OWN_LEVEL);
    SignIn(OTHERS);
    ASSERT_TRUE(IsOpen("Main_Data_Confirm_Dialog"));
    Server().accounts.Unlink("token:" + Secrets.GetString("social.sessionToken"));
    Player().ModifyCoins(5, true);
    World::Run(5);
    ASSERT_TRUE(VGameNetwork::login.IsOnline());
    Network().holds = [](const WebRequest& request) { return request.url.ends_with("/login"); };
    Press("Main_Data_Confirm_Dialog", "OnConfirm");
    World::Run(1);
    EXPECT_EQ(Player().GetLevel(), LEVEL_OF_THE_OTHER);
    Network().holds = {};
    Settle();
    EXPECT_EQ(Player().GetLevel(), LEVEL_OF_THE_OTHER);
}
