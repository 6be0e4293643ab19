// Somebody who takes part in whatever the home offers, and takes what it gives. Each time that a source has paid for
// the first time in a week, the game is killed in that very moment. What comes into his save is held to the Receipts.
//   DAYS=60 build/game/journeys PaidOnce     two months, and tells what has paid; else it is one short day
#include "engine/io/Files.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/juice/VJuiceActiveData.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/debug/SamplePlayer.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Receipts.h"
#include "tests/journeys/Visitor.h"

namespace {
struct PaidOnce : RealGame {
    // ---- notes of the test, which outlive a killed game ----
    std::string Note(const char* what) const { return dataFolder + "/note-" + what; }
    std::string Read(const char* what) const { return Files::Read(Note(what)).value_or(""); }

    void KillAfterAFirstTime(const std::string& source) {
        const std::string payment = Format("{0} in week {1}\n", source, day / 7);
        const std::string killed = Read("killed");
        if (killed.find(payment) != killed.npos) return;
        Files::Write(Note("killed"), killed + payment);
        KillNow();
    }

    // ---- his day ----
    // Of the road, else of the week's challenge or of the extra levels, as long as those have one for him.
    void WinALevel(Visitor& visitor, int kind) {
        const int wonBefore = won;
        int moves = 0;
        Newcomer manners;
        manners.skipsStories = true;
        manners.movesAPiece = [&] { ++moves > movesALevel ? LiveLevel::BeginLastMove() : LiveLevel::BeginMove(); };
        manners.whenAtHome = [&] {
            if (kind == 2 && VExtraLevelHelper::IsEventRunning() && VExtraLevelHelper::ShowDialog()) return;
            Newcomer::TapButton(VUIManager::GetTop()->object, kind == 1 ? "OnChallenge" : "OnMatch3");
        };
        for (int i = 0; i < 200 && won == wonBefore; ++i, Pass(0.5)) {
            const Ref<VGameDialogBase> top = VUIManager::GetTop();
            if (!top || !Newcomer::TapButton(top->object, "OnClickStartLevel")) manners.DoWhatTheScreenAsks();
        }
        EXPECT_TRUE(won > wonBefore || kind > 0) << VUIManager::DumpUIStack();
        visitor.ComeHome();
    }

    static void CookWhatHeCan() {
        for (const JuiceOrder& order : VJuiceActiveHelper::Menu().orders)
            if (VJuiceActiveHelper::IsJuiceOpen() && !Player().JuiceActiveData->IsCollected(order.id) &&
                VJuiceActiveHelper::CheckCanCollect(order))
                Send(JuiceActiveEvent::CollectOrder::Create(order.id, loose([](bool) {})));
        for (auto recipe : VTableManager::GetSnackRecipe().entries)
            if (VSnackBarHelper::IsShopOpen() && VSnackBarHelper::IsMaterialEnough(recipe))
                Send(SnackBarEvents::CookRecipe::Create(recipe));
        Pass(2);
    }

    void GoOnWithTheDay() {
        Visitor visitor;
        visitor.curiosity = 15;
        Receipts receipts(Note("receipts"));
        receipts.onPaid = [&](const std::string& source) {
            visitor.TouchAgain();
            KillAfterAFirstTime(source);
        };
        VEventManager::Instance()->Listen<GameEvents::EraseGameFinish>([this](auto& e) { won += e.success; });
        Start();
        visitor.ComeHome();
        for (int step = ParseInt("0" + Read("step")); step < wins + visits && !HasFailure(); ++step) {
            Files::Write(Note("step"), std::to_string(step + 1));  // a killed one is not begun again
            if (step < wins) {
                WinALevel(visitor, step % 3);
                CookWhatHeCan();
                continue;
            }
            const auto offers = Visitor::Offers();
            visitor.TryOut(offers[(day * visits + step) % offers.Count()]);
        }
        ExpectReachedChestsPaid(receipts);
        Files::Write(Note("step"), "");
        Files::Write(Note("day"), std::to_string(day + 1));
    }

    // Those of won levels are paid unasked.
    static void ExpectReachedChestsPaid(const Receipts& receipts) {
        const VBeatLevelData& run = *Player().beatLevelData;
        auto row = VBeatLevelHelper::GetCurBeatLevelEntry();
        if (!row || run.state() != VPeriodState::OPEN) return;
        int reached = 0;
        for (int chest = 0; chest < row->LevelPointNumCount; ++chest)
            reached += row->LevelPointNum[chest] > 0 && run.passNum() >= row->LevelPointNum[chest];
        EXPECT_EQ(receipts.Count("beat_level", run.id()) + receipts.Count("flower_level", run.id()), reached);
    }

    int day = 0, wins = 1, visits = 2, movesALevel = 0;  // wins and visits a day
    int won = 0;
};
}  // namespace

TEST_F(PaidOnce, IsWhateverAnEventPromises) {
    const char* days = std::getenv("DAYS");
    if (days) std::tie(wins, visits, movesALevel) = std::tuple(6, 8, 11);
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    EarlierRun([] {
        Start();
        SamplePlayer::BecomeOneAt(std::numeric_limits<int>::max());
        Pass(5);
    });
    for (; day < (days ? ParseInt(days) : 1) && !HasFailure(); ++day) {
        int runs = 0;
        for (; ParseInt("0" + Read("day")) == day && !HasFailure(); ++runs) EarlierRun([&] { GoOnWithTheDay(); });
        if (days) std::printf("day %d: %d runs\n", day, runs);
        std::fflush(stdout);
        Clock::SetUtc(Clock::Utc().AddDays(1));
        Clock::upTime += 86400;
    }
    EXPECT_EQ(Join(Receipts::Complaints(Note("receipts")), "\n"), "");
    if (!days) return;
    for (auto& [source, count] : Receipts::CountBySource(Note("receipts")))
        std::printf("%4d payments from %s\n", count, source.c_str());
}
