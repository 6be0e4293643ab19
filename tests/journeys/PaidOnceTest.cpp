// Somebody who takes part in whatever the home offers, and takes what it gives. Each time that a source has paid for
// the first time in a week, the game is killed in that very moment. What comes into his save is held to the Receipts.
// What he has earned he takes on every other day, and leaves the rest to the ends of the events: all of it has to reach
// him (Earned.h).
//   DAYS=60 LIMIT=20000 TIMES=1 ./test PaidOnce     two months, and tells what has paid; else it is one short day
//   BAD_NETWORK=1 DAYS=14 ...    every other day answers are lost, late or doubled
//   FROM=112 DAYS=14 ...         begins later: from that day on houses of old festivals come back
//   KEPT=folder DAYS=60 ...      keeps each evening there, and goes on from the last one: after a mend, say
#include "engine/io/Files.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/debug/SamplePlayer.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/BadNetwork.h"
#include "tests/journeys/Earned.h"
#include "tests/journeys/Receipts.h"
#include "tests/journeys/Visitor.h"

namespace {
struct PaidOnce : RealGame {
    // ---- notes of the test, which outlive a killed game ----
    std::string Note(const char* what) const { return dataFolder + "/note-" + what; }
    std::string Read(const char* what) const { return Files::Read(Note(what)).value_or(""); }
    int ReadNumber(const char* what) const {
        int number = 0;
        TryParse(Read(what), number);
        return number;
    }

    void KillAfterAFirstTime(const std::string& source) {
        const std::string payment = Format("{0} in week {1}\n", source, day / 7);
        const std::string killed = Read("killed");
        if (killed.find(payment) != killed.npos) return;
        Files::Write(Note("killed"), killed + payment);
        KillNow();
    }

    // ---- his day ----
    enum class LevelOf { Road, Challenge, ExtraLevels };

    // The challenge and the extra levels don't always have one for him.
    void WinALevel(Visitor& visitor, LevelOf kind) {
        const int wonBefore = won;
        int moves = 0;
        Newcomer manners;
        manners.skipsStories = true;
        manners.movesAPiece = [&] { ++moves > movesALevel ? LiveLevel::BeginLastMove() : LiveLevel::BeginMove(); };
        manners.whenAtHome = [&] {
            if (kind == LevelOf::ExtraLevels && VExtraLevelHelper::IsEventRunning() && VExtraLevelHelper::ShowDialog())
                return;
            Newcomer::TapButton(VUIManager::GetTop()->object, kind == LevelOf::Challenge ? "OnChallenge" : "OnMatch3");
        };
        for (int i = 0; i < 200 && won == wonBefore; ++i, Pass(0.5)) {
            const Ref<VGameDialogBase> top = VUIManager::GetTop();
            if (!top || !Newcomer::TapButton(top->object, "OnClickStartLevel")) manners.DoWhatTheScreenAsks();
        }
        const bool hasNoneForHim = kind != LevelOf::Road && moves == 0;
        EXPECT_TRUE(won > wonBefore || hasNoneForHim) << VUIManager::DumpUIStack();
        visitor.ComeHome();
    }

    static void CookWhatHeCan() {
        Earned::SellJuice();
        for (auto recipe : VTableManager::GetSnackRecipe().entries)
            if (VSnackBarHelper::IsShopOpen() && VSnackBarHelper::IsMaterialEnough(recipe))
                Send(SnackBarEvents::CookRecipe::Create(recipe));
        Pass(2);
    }

    // The pet's, those of the festival, and what has come back of an old one.
    static List<int> RoomsOfTheTime() {
        List<int> rooms = VHouseReturnHelper::GetCurRoomIds();
        const std::string festival = VFestivalHelper::CurrentRunningFestival();
        if (!festival.empty()) rooms.push_back(VFestivalHelper::GetFestivalLastUnlockRoomId(festival));
        if (auto room = VPetHelper::GetPetRoomEntry()) rooms.push_back(room->Id);
        return Where(rooms, [](int id) { return bool(Player().ownedHouses->getUnlockedRoom(id)); });
    }

    // Once all of a room stands there.
    static void BuyTheOtherLooks(VRoomData& room) {
        if (room.FurnitureOwnedCount() < room.furnitureGroups().Count()) return;
        for (auto& group : room.furnitureGroups())
            for (int look = 1; look <= group->entry()->SelectShowCount; ++look)
                if (group->getDecoratedFurnitureEntry(look)) group->addOwnedSelectShowId(look, false);
        Send<GameEvents::FestivalCheckStory>();
        Pass(2);
    }

    static void Furnish(int roomId, Visitor& visitor) {
        const std::string festival = VFestivalHelper::GetFestivalIdForRoomId(roomId);
        if (auto row = HouseQueries::GetFestivalByFestivalId(festival)) {
            const std::string& currency = VTableManager::GetItemByID(row->CurrencyId)->TypeParam;
            if (VFestivalHelper::GetFestivalCurrencyCountForId(festival) < 1000)
                Player().ModifyFestivalCurrencys(currency, 1000);  // from more levels than he plays here
        }
        Send(GameEvents::GoToRoomForId::Create(roomId));
        Pass(3);
        Newcomer manners;
        manners.skipsStories = true;
        manners.wantsHome = true;
        bool isDone = false;
        manners.whenAtHome = [&] { isDone = !Newcomer::BuyFurniture(); };
        for (int i = 0; i < 100 && !isDone; ++i, Pass(0.5)) manners.DoWhatTheScreenAsks();
        BuyTheOtherLooks(*Player().ownedHouses->getUnlockedRoom(roomId));
        visitor.ComeHome();
        Send<GameEvents::BackToMainRoom>();
        visitor.ComeHome();
    }

    void BeginRich() {
        EarlierRun([] {
            Start();
            SamplePlayer::BecomeOneAt(std::numeric_limits<int>::max());
            Player().ModifyGems(5000, true);  // he buys what he is offered
            Pass(5);
        });
        if (const char* from = std::getenv("FROM")) SkipTime(86400.0 * ParseInt(from));
    }

    // Each in its turn, but the lottery every day: one without it may be that of the last draw.
    void TryOutAnOffer(Visitor& visitor, int step) const {
        static const std::string lottery = "Button-gift-money";
        const auto offers = Visitor::Offers();
        const bool isLotterysTurn = step == wins && offers.Contains(lottery);
        visitor.TryOut(isLotterysTurn ? lottery : offers[(day * visits + step) % offers.Count()]);
    }

    static void TakeWhatHeHasEarned(Visitor& visitor, Earned& earned) {
        VAchievementHelper::ShowManageDialog();
        Pass(1);
        earned.TakeAll();
        visitor.ComeHome();
    }

    void GoOnWithTheDay() {
        Visitor visitor;
        visitor.curiosity = 15;
        visitor.isHasty = day % 2 != 0;
        Receipts receipts(Note("receipts"));
        Earned earned(Note("earned"));
        receipts.onPaid = [&](const std::string& source) {
            earned.Look();
            visitor.TouchAgain();
            KillAfterAFirstTime(source);
        };
        auto count = [this](auto& e) { won += e.success; };
        VEventManager::Instance()->Listen<GameEvents::EraseGameFinish>(count);
        VEventManager::Instance()->Listen<GameEvents::EraseChallengeFinish>(count);
        std::optional<BadNetwork> network;
        if (std::getenv("BAD_NETWORK") && day % 2 != 0) network.emplace(Network(), static_cast<unsigned>(day));
        Start();
        visitor.ComeHome();
        for (int step = ReadNumber("step"); step < wins + visits && !HasFailure(); ++step) {
            Files::Write(Note("step"), std::to_string(step + 1));  // a killed one is not begun again
            if (step < wins) {
                WinALevel(visitor, static_cast<LevelOf>(step % 3));
                CookWhatHeCan();
                visitor.ComeHome();  // an achievement may be announced
                continue;
            }
            TryOutAnOffer(visitor, step);
        }
        if (day % 2 == 0)
            TakeWhatHeHasEarned(visitor, earned);
        else
            for (const int room : RoomsOfTheTime()) Furnish(room, visitor);
        earned.Look();
        Files::Write(Note("step"), "");
        Files::Write(Note("day"), std::to_string(day + 1));
    }

    int day = 0;
    int wins = 1, visits = 2;  // a day
    int movesALevel = 0;       // before the one that wins it
    int won = 0;
};
}  // namespace

TEST_F(PaidOnce, IsWhateverAnEventPromises) {
    const char* days = std::getenv("DAYS");
    if (days) std::tie(wins, visits, movesALevel) = std::tuple(6, 8, 11);
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    const char* kept = std::getenv("KEPT");
    if (kept && Files::Exists(kept))
        GoOnFromCopy(kept);
    else
        BeginRich();
    day = ReadNumber("day");
    for (; day < (days ? ParseInt(days) : 1) && !HasFailure(); ++day) {
        int runs = 0;
        for (; ReadNumber("day") == day && !HasFailure(); ++runs) EarlierRun([&] { GoOnWithTheDay(); });
        if (days) std::printf("day %d: %d runs\n", day, runs);
        std::fflush(stdout);
        SkipTime(86400 * (day % 2 == 0 ? 1.5 : 0.5));  // one day in the morning, the next in the evening
        if (kept && !HasFailure()) KeepCopy(kept);
    }
    EXPECT_GT(Receipts::CountBySource(Note("receipts")).size(), 3u) << "so few sources have paid";
    EXPECT_EQ(Join(Receipts::Complaints(Note("receipts")), "\n"), "");
    EXPECT_EQ(Join(Earned(Note("earned")).Missing(), "\n"), "") << "he had earned it, and could not have it";
    if (!days) return;
    for (auto& [source, count] : Receipts::CountBySource(Note("receipts")))
        std::printf("%4d payments from %s\n", count, source.c_str());
    for (const std::string& line : Earned(Note("earned")).Summary()) std::printf("%s\n", line.c_str());
}

// But for what counts the phone's own days: quests, and who comes back to levels that he had left.
TEST_F(PaidOnce, IsNothingMoreForATurnedClock) {
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    EarlierRun([] {
        Start();
        SamplePlayer::BecomeOneAt(std::numeric_limits<int>::max());
        Pass(5);
    });
    std::map<std::string, int> paidOnThisDay;
    for (const int days : {0, 0, 0, 0, 0, 0, 0, 0, 3, -1}) {  // a start opens few windows: by the eighth all have come
        EarlierRun([&] {
            Clock::SetUtc(Clock::Utc().AddDays(days));
            Network().phonesClockIsAhead = days * 86400;
            Receipts receipts(Note("receipts"));
            Visitor visitor;
            Start();
            visitor.ComeHome();
            Earned(Note("earned")).TakeAll();
            visitor.ComeHome();
            Clock::SetUtc(Clock::Utc().AddDays(-days));
        });
        auto paid = Receipts::CountBySource(Note("receipts"));
        for (const char* ofThePhonesDay : {"daily_quest", "daily_activity", "weekly_activity", "lost_recall"})
            paid.erase(ofThePhonesDay);
        if (days == 0) paidOnThisDay = paid;
        ASSERT_EQ(paid, paidOnThisDay) << days;
    }
    EXPECT_GT(paidOnThisDay["monthly"], 0);
}
