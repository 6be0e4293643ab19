// The palace's lucky draw, from its free first one to the next chapter's jackpot.
#include "engine/data/Json.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/luckydraw/LuckyDrawDialogs.h"
#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/activities/luckydraw/VLuckyDrawLogic.h"
#include "game/activities/luckydraw/VMainPalaceLuckyDrawDialog.h"
#include "game/activities/luckydraw/VPalaceLuckyDrawButton.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/dialogs/VMainPalaceGetTicketDialog.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/palace/InASideGame.h"
#include "tests/game/shell/Pop.h"

namespace {
using Draw = VLuckyDrawHelper;

struct LuckyDraw : InASideGame {
    explicit LuckyDraw(int pause = 0) : InASideGame("lucky_draw", {2731, 2732}, 14, pause, 55) {}
    static VLuckyDrawData& Record() { return Draw::EventData(); }
    static VPalaceTicketData& Tickets() { return SavedPalace::PalaceData().TicketData; }
    static Ref<VMainPalaceLuckyDrawDialog> OpenDraw() {
        auto dialog = VMainPalaceLuckyDrawDialog::Show();
        World::Run(1);
        return dialog;
    }
    static void TakeRewards(double atMost = 15) {
        EXPECT_TRUE(RunUntil([] { return bool(VUIManager::GetTop().as<VChestRewardDialog>()); }, atMost));
        World::Run(1.5);
        VUIManager::OnBackKey();
        World::Run(1.5);
    }
};

struct LuckyDrawWithPauses : LuckyDraw {
    LuckyDrawWithPauses() : LuckyDraw(3) {}
};
}  // namespace

TEST_F(LuckyDraw, TenThousandDrawsAreAsTheTableSays) {
    Enter();
    constexpr int draws = 10000;
    Dict<int, int> times;
    int specials = 0;
    for (int i = 1; i <= draws; ++i) {
        const auto drawn = Draw::SpinOnce();
        ASSERT_EQ(drawn.Count(), 1);
        ++times[drawn[0]->Id];
        specials += drawn[0]->IsSpecial;
        if (i % 5 == 0) EXPECT_GE(specials, std::min(i / 5, 4)) << i;
    }
    EXPECT_EQ(specials, 4) << "each comes once";
    EXPECT_TRUE(Draw::HasObtainedAllSpecialRewards(Record().JackpotId));
    int weights = 0;
    for (auto reward : Draw::GetCurrentJackpot())
        if (reward->IsSpecial != 1) weights += reward->RewardWeight;
    for (auto reward : Draw::GetCurrentJackpot())
        if (reward->IsSpecial != 1)
            EXPECT_NEAR(times[reward->Id], draws * reward->RewardWeight / weights, 150) << reward->Name;
}

// The special reward that every fifth draw brings for sure is a part of the chances.
TEST_F(LuckyDraw, RewardsComeAsOftenAsTheHelpSays) {
    Enter();
    for (int i = 0; i < 5; ++i) Draw::SpinOnce();  // early draws have fewer rewards than all later ones
    const Json moment = ToJson(Record());
    const Dict<int, double> chances = Draw::Chances();
    Dict<int, int> times;
    constexpr int rounds = 4000, draws = 5;
    for (int round = 0; round < rounds; ++round) {
        Record().FromJson(moment);
        for (int i = 0; i < draws; ++i) ++times[Draw::SpinOnce()[0]->Id];
    }
    for (auto reward : Draw::GetCurrentJackpot())
        EXPECT_NEAR(times.Get(reward->Id) / double{rounds * draws}, chances.Get(reward->Id), 0.01) << reward->Name;
    Record().FromJson(moment);
    VMainPalaceLuckyDrawHelpDialog::Show();
    World::Run(1);
    Shot("draw_chances");
    ExpectUsable(VUIManager::GetTop());
}

TEST_F(LuckyDraw, IsFreeOnceAndNothingIsPaidForTwice) {
    EarlierRun([] {
        Enter();
        auto dialog = OpenDraw();
        Shot("draw_free");
        ExpectUsable(dialog);
        TapOn("免费");
        dialog->OnBtnDrawOnce();
        EXPECT_EQ(Record().HistorySpinTimesNow(), 1) << "a second tap does nothing";
        World::Run(0.1);  // killed while the light runs
    });
    Enter();
    EXPECT_EQ(Record().HistorySpinTimesNow(), 1);
    Tickets().IncreaseTicket(12);
    auto dialog = OpenDraw();
    dialog->OnBtnDrawFive();
    World::Run(1);
    EXPECT_TRUE(IsOpen("Main_Palace_Get_Ticket_Dialog"));
    EXPECT_TRUE(IsShown("x40")) << "33 are missing, and they come in tens";
    Shot("draw_tickets");
    ExpectUsable(VUIManager::GetTop());
    VUIManager::OnBackKey();
    World::Run(1);
    dialog->OnBtnDrawOnce();
    EXPECT_EQ(Tickets().TicketNum(), 2);
    World::Run(2.2);
    Shot("draw_light");
    VUIManager::OnBackKey();
    EXPECT_TRUE(dialog) << "not while the light runs";
    TakeRewards();
    Shot("draw_after");
    ExpectUsable(dialog);
    EXPECT_EQ(Record().SpinTimes(), 2);
    dialog->OnBtnDrawOnce();
    EXPECT_EQ(Record().SpinTimes(), 2) << "no tickets, no draw";
}

TEST_F(LuckyDraw, WhoHasAllThatIsSpecialGoesOnToTheNextChapter) {
    Enter();
    Tickets().IncreaseTicket(1000);
    auto dialog = OpenDraw();
    const int first = Record().JackpotId;
    dialog->OnBtnDrawFive();
    World::Run(4);
    Shot("draw_five");
    TakeRewards(30);
    EXPECT_EQ(Record().SpinTimes(), 5);
    EXPECT_EQ(Record().ObtainedSpecialRewards().At(first).Count(), 1) << "every fifth is special";
    for (int i = 0; i < 3; ++i) {
        dialog->OnBtnDrawFive();
        TakeRewards(30);
    }
    EXPECT_TRUE(IsOpen("Main_Palace_Lucky_Draw_Get_All_Dialog"));
    Shot("draw_all_won");
    World::Run(5);
    EXPECT_NE(Record().JackpotId, first);
    Shot("draw_next_jackpot");
    EXPECT_EQ(Record().SpinTimes(), 0);
    VMainPalaceLuckyDrawHelpDialog::Show();
    World::Run(1);
    Shot("draw_help");
    ExpectUsable(VUIManager::GetTop());
    CloseAll();
}

TEST_F(LuckyDraw, ThatItIsAllWonIsToldOfTheNextPeriodsJackpotToo) {
    Enter();
    VLuckyDrawLogic::SetAllWonShown();  // of another chapter's, as the last period ended
    PassDays(14);
    ASSERT_TRUE(Draw::IsEventRunning());
    EXPECT_FALSE(VLuckyDrawLogic::IsAllWonShown());
}

TEST_F(LuckyDraw, OpensWithAnAwaitedChapterAlsoWhenAllOfTheLastIsWon) {
    Enter();
    const int last = Record().JackpotId;
    for (auto reward : Draw::GetCurrentJackpot())
        if (reward->IsSpecial == 1) Record().AddObtainedSpecialRewards(last, reward->Id);
    VLuckyDrawLogic::SetAllWonShown();
    Record().SetState(EventState::Close);
    Send(PalaceEvents::PalaceChapterStart::Create(last == 1 ? 2 : 1));
    EXPECT_NE(Record().JackpotId, last);
    EXPECT_TRUE(Draw::IsEventRunning());
}

// The next chapter begins while a draw is shown.
TEST_F(LuckyDraw, AnotherJackpotWaitsUntilTheLightHasStopped) {
    Enter();
    auto dialog = OpenDraw();
    dialog->OnBtnDrawOnce();
    World::Run(1);
    VLuckyDrawLogic::RefreshJackpot(Record().JackpotId == 1 ? 2 : 1);
    World::Run(1.5);
    VUIManager::OnBackKey();
    World::Run(1);
    ASSERT_TRUE(dialog) << "the light still runs";
    TakeRewards();
    EXPECT_EQ(Record().GuaranteedTimes(), 0);
    EXPECT_FALSE(dialog->object->FindBelow("progressObj[0]")->ActiveItself()) << "it counts anew";
}

TEST_F(LuckyDraw, FurnitureThatWasWonLeadsToItsRoom) {
    Enter();
    Tickets().IncreaseTicket(1000);
    auto isTold = [] { return IsOpen("Main_Palace_Furniture_Goto_Dialog"); };
    for (int special = 0; special < 4 && !isTold(); ++special) {  // every fifth draw wins one of the four
        CloseAll();
        auto dialog = OpenDraw();
        dialog->OnBtnDrawFive();
        TakeRewards(30);
        for (int i = 0; i < 5 && dialog; ++i) {  // the news of all specials may lie on it
            VUIManager::OnBackKey();
            World::Run(1);
        }
        World::Run(3);
    }
    EXPECT_TRUE(isTold());
    Shot("draw_furniture");
    ExpectUsable(VUIManager::GetTop());
}

TEST_F(LuckyDraw, OpensByItselfInThePalaceAndEndsWithItsPeriod) {
    Enter();
    auto offer = [](VPopEvent event) { Pop(event, VPopCondition::enter_palace); };
    offer(VPopEvent::palace_lucky_draw_start);
    EXPECT_TRUE(IsOpen("Main_Palace_Lucky_Draw_Start_Dialog"));
    World::Run(1);
    Shot("draw_start");
    ExpectUsable(VUIManager::GetTop());
    CloseAll();
    offer(VPopEvent::palace_lucky_draw_start);
    offer(VPopEvent::palace_lucky_draw_enough);
    EXPECT_FALSE(IsOpen("Main_Palace_Lucky_Draw_Start_Dialog"));
    EXPECT_FALSE(IsOpen("Main_Palace_Lucky_Draw_Dialog")) << "he cannot pay";
    Tickets().IncreaseTicket(10);
    Preferences.SetInt("lucky_draw_auto_pop_count", 20990101);  // a phone's date was wrong
    offer(VPopEvent::palace_lucky_draw_enough);
    EXPECT_TRUE(IsOpen("Main_Palace_Lucky_Draw_Dialog"));
    CloseAll();
    Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, 2));
    World::Run(6);
    while (VUIManager::GetTop()->dialogName != "Main_Palace_Dialog") {
        VUIManager::OnBackKey();
        World::Run(1.5);
    }
    Shot("draw_on_the_map");
    ExpectUsable(VUIManager::GetTop());
    TapOn(World::Find<VPalaceLuckyDrawButton>()->object);
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Palace_Lucky_Draw_Dialog"); }, 2));
    Record().AddSpinTimes(3);
    PassDays(14);
    EXPECT_TRUE(Draw::IsEventRunning()) << "the next one follows at once";
    EXPECT_EQ(Record().SpinTimes(), 0);
    EXPECT_EQ(Record().HistorySpinTimesNow(), 3) << "it is not free again";
}

TEST_F(LuckyDrawWithPauses, EndAlsoWhileTheLightRuns) {
    Enter();
    OpenDraw()->OnBtnDrawOnce();
    Skip(Draw::GetEndCountdown() + 10);
    TakeRewards();
    World::Run(0.5);
    EXPECT_FALSE(Draw::IsEventRunning());
    EXPECT_TRUE(IsShown("2天")) << "until the next one";
}

TEST_F(LuckyDrawWithPauses, TellWhenTheNextOneOpens) {
    Enter();
    OpenDraw();
    Skip(Draw::GetEndCountdown() + 10);
    World::Run(4);
    Shot("draw_closed");
    EXPECT_FALSE(Draw::IsEventRunning());
    EXPECT_TRUE(IsShown("2天")) << "and some hours";
    EXPECT_FALSE(IsShown("0秒"));
    EXPECT_FALSE(IsShown("?")) << "there are no chances to read about";
    Skip(Draw::GetStartCountdown() + 10);
    World::Run(4);
    EXPECT_TRUE(Draw::IsEventRunning());
    EXPECT_TRUE(IsShown("13天"));
    EXPECT_TRUE(IsShown("?"));
}
