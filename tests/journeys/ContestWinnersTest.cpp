// Who has won a contest gets its prize once: whenever he comes back, with the decisive points won in its last minutes,
// and also when those were lost on their way.
#include "engine/data/Json.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/social/mail/VMailLogic.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/VUIManager.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/brand/InAClub.h"

namespace {
struct Contest {
    std::string name, tag;
    List<int> rows;
    int days, pause;
    List<std::string> ranks;
    std::string prize;  // its source in the save, or the text of its letter
    Function<void(int)> score;
    int pointsAtFirst, pointsInLastMinutes;
    GameDate end = GameDate::Of(2026, 3, 4).AddDays(days);  // InAClub begins on that day

    int64_t LettersDue() const { return prize.starts_with("TID_") ? 1 : 0; }
    bool IsOfClubs() const { return tag.starts_with("brand_"); }
};

void score(int points) { Send(GameEvents::AddTournamentScore::Create(true, points, 0)); }
void scoreInElite(int points) { Send(VEliteTourEvent::AddRankScore::Create(points, "play")); }
void scoreForClub(int points) { Send(VBrandTourEvent::AddBrandTourScore::Create(points, "play", false)); }
void scoreForTreasure(int points) { Send(BrandTreasureEvent::AddBrandTreasureScore::Create(points)); }
void challenge(int nodes) {
    for (; nodes > 0; --nodes) Send<GameEvents::ChallengDebugNextPosition>();
    Send<GameEvents::UpdateChallengeRank>();
}
void draw(int packets) {
    if (packets > 0) Send(GameEvents::CommitALottery::Create({}));
}

const List<std::string> ofLevels{"square_1", "square_2", "square_3", "race_1"}, ofClubs{"club_rank", "club_pk"};
const GameDate monday = GameDate::Of(2026, 3, 9, 13);  // the leaderboards pay, and the next challenge runs already
const Contest contests[] = {
    {"Tournament", "tournament", {305, 304}, 3, 1, ofLevels, "common_rank", &score, 1, 3000},
    {"Race", "tournament", {304, 305}, 3, 1, ofLevels, "tournament_race", &score, 1, 3000},
    {"Elite", "all_pass_tournament", {3011, 3012}, 4, 3, {"elite_1"}, "master_tournament", &scoreInElite, 1, 300},
    {"Clubs", "brand_tournament", {2901, 2902}, 4, 3, ofClubs, "guild_tournament", &scoreForClub, 1, 300},
    {"Duel", "brand_tournament", {2902, 2901}, 4, 3, ofClubs, "brand_pk", &scoreForClub, 1, 60},
    {"Treasure", "brand_treasure_chest", {2911, 2912}, 3, 4, {"club_treasure"}, "treasure", &scoreForTreasure, 1, 100},
    {"Challenge", "weekly_challenge", {2531, 2532}, 3, 0, {}, "TID_MAIL_RANK_CHALLENGE", &challenge, 99, 0, monday},
    {"Lottery", "gift_money", {2721}, 3, 4, {}, "TID_MAIL_LOTTERY_TEXT", &draw, 1, 0},
};

enum class PointsCome { AtOnce, AtHome, TooLate };  // to the server: those of his last minutes
struct Return {
    const char* when;
    int daysAfterItsEnd;  // 0: he sees it end, and plays on
    PointsCome points = PointsCome::AtOnce;
};
constexpr Return returns[] = {
    {"he sees it end", 0},
    {"the next day", 1},
    {"while the next one runs", 6},
    {"the next day, and his last points were lost until he came home", 1, PointsCome::AtHome},
    {"the next day, and his last points were lost", 1, PointsCome::TooLate},
    {"while the next one runs, and his last points were lost", 6, PointsCome::TooLate},
};

struct ContestWinner : InAClub, testing::WithParamInterface<Contest> {
    static constexpr const char* account = "10000001";  // the first that the server gives

    void BeginContest() {
        const Contest& contest = GetParam();
        *Server().settings.calendar = Json::object();
        OnTheCalendar::PutOnCalendar(contest.tag, contest.rows, contest.days, contest.pause);
        (*Server().settings.calendar)[contest.tag]["ranks"] = contest.ranks;
        (*Server().settings.lottery)["winner"] = account;
        EarlierRun([] {
            Start();
            EXPECT_EQ(Player().GetUserId(), account);
            const int levels = VTableManager::GetM3Level().entries.Count();  // the elite have won all
            Player().SetFinishedLevel(levels);
            Player().SetLevel(levels);
            HearOfFeatures();
            World::Run(2);
        });
        Visit([] {
            JoinClub("7002");
            GetParam().score(GetParam().pointsAtFirst);
            World::Run(3);
        });
    }

    void Visit(const Action& play, bool isKilledWhenPaid = false) {
        EarlierRun([&] {
            VEventManager::Instance()->Listen<GameEvents::UserAddItem>([](const GameEvents::UserAddItem& e) {
                if (e.slot == GetParam().prize) Note("prize", Noted("prize") + e.count);
            });
            if (isKilledWhenPaid)
                World::Every(World::Render, [before = Noted("prize")] {
                    if (Noted("prize") > before && !Player().ShouldNotifyDataChange()) KillNow();  // it is saved
                });
            ComeHome();
            play();
        });
    }
    static void TakeAll() {
        if (RunUntil([] { return IsOpen("Main_Brand_Chest_Reward_Dialog"); }, 3))
            Press(VUIManager::FindDialogByName("Main_Brand_Chest_Reward_Dialog")->object, "OnClickReward");
        CloseAll();
    }
    static int64_t Letters() {
        return std::ranges::count(VGameRuntime::GetLogic<VMailLogic>()->Mails(), GetParam().prize,
                                  [](auto& mail) { return mail.content.message_id; });
    }

    void WinInTheLastMinutes(const Return& back) {
        constexpr int lastMinutes = 600;
        OnTheCalendar::Skip(GetParam().end - GameDate::Now() - lastMinutes);
        Visit([&] {
            TakeAll();
            SwitchServer(back.points == PointsCome::AtOnce);
            GetParam().score(GetParam().pointsInLastMinutes);
            World::Run(0.5);
            SwitchServer(back.points != PointsCome::TooLate);
            Send<GameEvents::GameToHome>();
            World::Run(3);
            if (back.daysAfterItsEnd > 0) return;
            OnTheCalendar::Skip(GetParam().end - GameDate::Now());
            World::Run(5);
            TakeAll();
            OnTheCalendar::PassDays(1);
            TakeAll();
        });
        SwitchServer(true);
    }
    std::string PrizeAfter(const Return& back) {
        WinInTheLastMinutes(back);
        OnTheCalendar::Skip(back.daysAfterItsEnd * VTimeUtils::One_Day_Second + VTimeUtils::One_Hour_Second);
        Visit(&TakeAll, true);
        Visit([] {
            TakeAll();
            EXPECT_EQ(Letters(), GetParam().LettersDue());
        });
        const int prize = Noted("prize");
        Visit(&TakeAll);
        EXPECT_EQ(Noted("prize"), prize) << "a second time";
        return std::to_string(prize);
    }
};
}  // namespace

TEST_P(ContestWinner, HasItsPrizeOnceWheneverHeComesBack) {
    BeginContest();
    std::string prize;
    for (const Return& back : returns) {
        // A club's place is the same for all its members: what the server hears later comes too late for it.
        if (back.points == PointsCome::TooLate && GetParam().IsOfClubs()) continue;
        const std::string paid = InACopy([&] { return PrizeAfter(back); }, true);
        if (prize.empty()) prize = paid;
        EXPECT_EQ(paid, prize) << back.when;
    }
    EXPECT_EQ(prize == "0", GetParam().LettersDue() > 0) << "either it is paid to him, or it lies in a letter";
}
INSTANTIATE_TEST_SUITE_P(Of, ContestWinner, testing::ValuesIn(contests),
                         [](const auto& one) { return one.param.name; });
