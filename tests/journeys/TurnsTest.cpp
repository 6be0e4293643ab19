// Whatever the home offers is open while the day turns, or the period of its event. Then it shows and brings the same
// as if it had been opened afterwards, or it has gone, and the way home is free. So does the home itself, and so it is
// from a level in which a period ends. Each run tries out a few of the events, tiles and moments.
//   TURNS=all LIMIT=3600 ./test Turns            all of them
//   OFFER=Button-juice ./test Turns              only this one
//   TURNS_LEVEL=60 TURNS_SEED=7 ./test Turns     as another player, and others of them
#include <algorithm>

#include "engine/data/Json.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/view/Surroundings.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/debug/SamplePlayer.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/runtime/Clocks.h"
#include "game/story/dialogs/VStoryDialogBase.h"
#include "game/ui/VUIManager.h"
#include "game/ui/counters/VUserResLabel.h"
#include "standin/server/FestivalDates.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Ledger.h"
#include "tests/journeys/LongRun.h"
#include "tests/journeys/Visitor.h"

namespace {
constexpr int DAYS_OF_A_PERIOD = 4;

struct Turns : OnTheCalendar {
    // All events begin on the first day, so that all of them turn in one midnight.
    void Begin(int pause, int day = 0) {
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        Clock::SetUtc(Clock::Utc().AddDays(day));
        for (Json& line : *Server().settings.calendar) {
            line["days"] = DAYS_OF_A_PERIOD;
            line["pause"] = pause;
            line["first"] = 0;
            line.erase("without");
        }
        EarlierRun([] {
            Start();
            SamplePlayer::BecomeOneAt(Setting("TURNS_LEVEL", 45));
            Player().DebugSetAllStoryPassed();  // some events wait until he comes home again and hears theirs
            Pass(5);
            Visitor().ComeHome();
        });
        Random::Seed(Setting("TURNS_SEED", 0));
        Start();
        _visitor.ComeHome();
    }

    // ---- the clock ----
    static double UntilMidnight() {
        const GameDate now = GameDate::Now();
        return now.Date().AddDays(1) - now;
    }
    static void GoToTheEvening() { Skip(UntilMidnight() - SECONDS_BEFORE); }
    static void PassUntil(DateTime moment) { Pass(std::max(0.0, moment - Clock::Utc())); }

    // ---- what he sees ----
    static std::string LookOf(const Ref<VGameDialogBase>& dialog) {
        List<std::string> lines;
        for (auto& seen : engine::everythingSeen()) {
            auto* renderer = dynamic_cast<Component*>(seen.renderer);
            if (!renderer || !renderer->object->IsBelow(dialog->object) || seen.in.clip.w <= 0) continue;
            if (renderer->object->GetAbove<VUserResLabel>()) continue;  // what comes at home may have paid him
            auto* text = dynamic_cast<Text*>(seen.renderer);
            if (text && !text->text.empty()) lines.push_back(text->text);
            if (auto* image = dynamic_cast<Image*>(seen.renderer)) lines.push_back(image->Shown());
        }
        std::ranges::sort(lines);  // some shuffle what they show
        return dialog->dialogName + "\n" + Join(lines, "\n");
    }

    static std::string Difference(const std::string& before, const std::string& after) {
        const auto had = Split(before, '\n'), has = Split(after, '\n');
        std::string told;
        for (const std::string& line : had)
            if (!has.Contains(line)) told += "only before: " + line + "\n";
        for (const std::string& line : has)
            if (!had.Contains(line)) told += "only after: " + line + "\n";
        return told;
    }

    static bool IsOpen(const Ref<VGameDialogBase>& dialog) {
        return dialog && !dialog->isClosing && dialog->dialogName != "Main_Dialog";
    }

    // What his next touches bring him: as much as it shows, whenever it was opened.
    static std::string Brings() {
        Random::Seed(1);
        const Ledger::Counts had = Ledger::Possessions();
        const Ref<VGameDialogBase> dialog = VUIManager::GetTop();
        Visitor curious;
        curious.curiosity = 1;
        for (int touches = 0; touches < 4 && IsOpen(dialog); ++touches) curious.Explore();
        std::string told;
        for (auto& [what, count] : Ledger::Possessions())
            if (const auto before = had.find(what); before == had.end() || before->second != count)
                told += Format("\nbrings {0}: {1}", what, count - (before == had.end() ? 0 : before->second));
        return told;
    }

    // A story or some news may come in its place, and only once.
    Ref<VGameDialogBase> DialogOf(const std::string& offer, const std::string& expected) {
        for (int tries = 0; tries < 3; ++tries) {
            _visitor.Open(offer);
            const bool isStory = bool(VUIManager::GetTop().as<VStoryDialogBase>());
            if (expected.empty() ? !isStory : LiveLevel::Top() == expected) return VUIManager::GetTop();
            _visitor.ComeHome();
            if (!Visitor::Offers().Contains(offer) && !Visitor::Tiles().Contains(offer))
                return nullptr;  // he has moved
        }
        return VUIManager::GetTop();
    }

    // What a dialog shows and brings a while after the day has turned over it; nothing when it has gone.
    std::string OpenedBefore(const std::string& offer, DateTime moment) {
        const Ref<VGameDialogBase> opened = DialogOf(offer, "");
        if (!IsOpen(opened)) return "";
        PassUntil(moment);
        Shot("turns_before_" + offer);
        if (IsOpen(opened) && VUIManager::GetTop() == opened) return LookOf(opened) + Brings();
        _visitor.ComeHome();
        return "";
    }
    std::string OpenedAfter(const std::string& offer, DateTime moment, const std::string& expected) {
        if (!Visitor::Offers().Contains(offer) && !Visitor::Tiles().Contains(offer)) return "";
        const Ref<VGameDialogBase> opened = DialogOf(offer, expected);
        PassUntil(moment);
        Shot("turns_after_" + offer);
        return IsOpen(opened) ? LookOf(opened) + Brings() : "";
    }

    // He was at home while the day turned: a home that is loaded anew looks no different.
    void ExpectsTheSameHomeAnew() {
        Send(PopDialogEvents::PopCondition::CreateEnterHome(""));  // some things begin whenever he comes home
        Pass(2);
        _visitor.ComeHome();
        const std::string before = LookOf(VUIManager::GetTop());
        Shot("turns_before_home");
        const int room = Player().ownedHouses->currentRoom()->id();
        Send(GameEvents::GoToRoomForId::Create(room, false, false, {}, {}, {}, {}, true));
        Pass(5);
        _visitor.ComeHome();
        Shot("turns_after_home");
        EXPECT_EQ(Difference(before, LookOf(VUIManager::GetTop())), "");
    }

    static List<std::string> SomeOf(const List<std::string>& offers) {
        constexpr int apart = 9;
        List<std::string> some;
        for (int i = Setting("TURNS_SEED", 0) % apart; i < offers.Count(); i += apart) some.push_back(offers[i]);
        return some;
    }

    void ComparesAll() {
        auto offers = Visitor::Offers();
        EXPECT_GT(offers.Count(), 3);
        for (const std::string& tile : Visitor::Tiles()) offers.push_back(tile);
        if (const char* only = std::getenv("OFFER"))
            offers = {only};
        else if (!std::getenv("TURNS"))
            offers = SomeOf(offers);
        GoToTheEvening();
        const DateTime moment = Clock::Utc().AddSeconds(SECONDS_BEFORE + SECONDS_AFTER);
        std::map<std::string, std::string> before;
        for (const std::string& offer : offers) {
            SCOPED_TRACE(offer);
            before[offer] = InACopy([&] { return OpenedBefore(offer, moment); }, true);
        }
        PassUntil(moment.AddSeconds(-SECONDS_TO_OPEN));
        _visitor.ComeHome();
        const bool isAnyLeft = std::ranges::any_of(before, [](auto& one) { return !one.second.empty(); });
        EXPECT_TRUE(isAnyLeft || std::getenv("OFFER")) << "nothing was compared";
        for (const std::string& offer : offers) {
            if (before[offer].empty()) continue;
            SCOPED_TRACE(offer);
            auto compare = [&]() -> std::string {
                const std::string after = OpenedAfter(offer, moment, Split(before[offer], '\n')[0]);
                if (!after.empty())
                    EXPECT_EQ(Difference(before[offer], after), "");  // else it may show how it has ended
                return "";
            };
            InACopy(compare, true);
        }
        ExpectsTheSameHomeAnew();
    }

    // ---- in a level ----
    struct Way {
        const char* kind;
        Action in;
        Function<bool()> isOpen;  // false when such levels have gone with their event
    };
    static Action Pressing(const char* tile) {
        return [tile] { Newcomer::TapButton(VUIManager::GetTop()->object, tile); };
    }
    static void OpenExtraLevels() {
        if (VExtraLevelHelper::IsEventRunning()) VExtraLevelHelper::ShowDialog();
    }
    static inline const List<Way> ways{
        {"a level of the road", Pressing("OnMatch3"), [] { return true; }},
        {"one of the week's challenge", Pressing("OnChallenge"), [] { return VChallengeHelper::Data().IsOpen(); }},
        {"an extra level", &OpenExtraLevels, [] { return VExtraLevelHelper::IsEventRunning(); }}};

    // The day turns so many seconds after he has decided to play: before the level, on the board, or in what follows
    // it.
    void PlaysALevel(const Way& way, double secondsBefore, bool wins) {
        Skip(UntilMidnight() - secondsBefore);
        bool hasPlayed = false, isOver = false;
        VEventManager::Instance()->Listen<GameEvents::EraseGameFinish>([&](auto&) { isOver = true; });
        VEventManager::Instance()->Listen<GameEvents::EraseChallengeFinish>([&](auto&) { isOver = true; });
        Newcomer player;
        player.skipsStories = true;
        player.whenAtHome = way.in;
        player.movesAPiece = [&] {
            hasPlayed = true;
            if (wins) return LiveLevel::BeginLastMove();
            player.wantsHome = true;  // he declines all that is offered
            LiveLevel::Play().CostMoveOrTime(std::numeric_limits<int>::max());
            LiveLevel::BeginMove();
        };
        for (int steps = 0; steps < 100 && !isOver; ++steps, Pass(0.25)) {
            const Ref<VGameDialogBase> top = VUIManager::GetTop();
            if (!top || !Newcomer::TapButton(top->object, "OnClickStartLevel")) player.DoWhatTheScreenAsks();
        }
        const bool cameTooLate = !hasPlayed && !way.isOpen();
        EXPECT_TRUE(isOver || cameTooLate) << VUIManager::DumpUIStack();
        _visitor.ComeHome();
    }
    void PlaysWhileItTurns() {
        constexpr double longest = 40;
        const double step = std::getenv("TURNS") ? 0.7 : 2.9;
        int turn = 0;
        for (double seconds = 0.5 + Setting("TURNS_SEED", 0) % 3; seconds < longest; seconds += step, ++turn)
            for (const Way& way : ways) {
                if (!std::getenv("TURNS") && &way != &ways[turn % ways.Count()]) continue;
                const bool wins = turn % 2 == 0;
                SCOPED_TRACE(Format("{0}, {1} s before it turns, he {2}", way.kind, seconds, wins ? "wins" : "loses"));
                auto play = [&]() -> std::string {
                    PlaysALevel(way, seconds, wins);
                    return "";
                };
                InACopy(play, true);
            }
    }

    static constexpr double SECONDS_BEFORE = 30, SECONDS_AFTER = 90, SECONDS_TO_OPEN = 30;
    Visitor _visitor;
};
}  // namespace

TEST_F(Turns, OfTheDay) {
    Begin(0);
    ComparesAll();
}
TEST_F(Turns, OfAPeriodThatAnotherFollows) {
    Begin(0);
    Skip((DAYS_OF_A_PERIOD - 1) * 86400);
    _visitor.ComeHome();
    ComparesAll();
}
TEST_F(Turns, OfAPeriodBeforeAPause) {
    Begin(DAYS_OF_A_PERIOD);
    Skip((DAYS_OF_A_PERIOD - 1) * 86400);
    _visitor.ComeHome();
    ComparesAll();
}
TEST_F(Turns, OfAPeriodDuringALevel) {
    constexpr int withoutAFestival = 4 * DAYS_OF_A_PERIOD;  // then more has to do with levels
    Begin(DAYS_OF_A_PERIOD, withoutAFestival);
    Skip((DAYS_OF_A_PERIOD - 1) * 86400);
    _visitor.ComeHome();
    PlaysWhileItTurns();
}
