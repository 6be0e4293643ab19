// Whatever the home offers is open while the day turns, or the period of its event. Then it shows the same as if it had
// been opened afterwards, or it has gone, and the way home is free. Each run tries out a few of the events.
//   TURNS=all LIMIT=3600 ./test Turns            all of them
//   OFFER=Button-juice ./test Turns              only this one
//   TURNS_LEVEL=60 TURNS_SEED=7 ./test Turns     as another player, and others of them
#include <algorithm>

#include "engine/core/Random.h"
#include "engine/data/Json.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/view/Surroundings.h"
#include "game/debug/SamplePlayer.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/VUIManager.h"
#include "game/ui/counters/VUserResLabel.h"
#include "standin/server/FestivalDates.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/journeys/Visitor.h"

namespace {
constexpr int DAYS_OF_A_PERIOD = 4;

struct Turns : OnTheCalendar {
    static int Setting(const char* name, int usual) {
        const char* value = std::getenv(name);
        return value ? ParseInt(value) : usual;
    }

    // All events begin on the first day, so that all of them turn in one midnight.
    void Begin(int pause) {
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        Server().settings.runsEverything = pause == 0;
        for (Json& line : *Server().settings.calendar) {
            line["days"] = DAYS_OF_A_PERIOD;
            line["pause"] = pause;
            line["first"] = 0;
            line.erase("without");
        }
        EarlierRun([] {
            Start();
            SamplePlayer::BecomeOneAt(Setting("TURNS_LEVEL", 45));
            Pass(5);
            Visitor().ComeHome();
        });
        Random::Seed(Setting("TURNS_SEED", 1));
        Start();
        _visitor.ComeHome();
    }

    // ---- the clock ----
    static double UntilMidnight() {
        const DateTime now = VTimeUtils::GetNormalRefreshTime();
        return now.Date().AddDays(1) - now;
    }
    static void GoToTheEvening() { Skip(UntilMidnight() - SECONDS_BEFORE); }
    static void PassUntil(DateTime moment) { Pass(std::max(0.0, moment - Clock::Utc())); }

    // ---- what he sees ----
    static std::string LookOf(const Ref<SceneObject>& screen) {
        List<std::string> lines;
        for (auto& seen : engine::everythingSeen()) {
            auto* renderer = dynamic_cast<Component*>(seen.renderer);
            if (!renderer || !renderer->object->IsBelow(screen) || seen.in.clip.w <= 0) continue;
            if (renderer->object->GetAbove<VUserResLabel>()) continue;  // what comes at home may have paid him
            auto* text = dynamic_cast<Text*>(seen.renderer);
            if (text && !text->Shown().empty()) lines.push_back(text->Shown());
            if (auto* image = dynamic_cast<Image*>(seen.renderer)) lines.push_back(image->Shown());
        }
        std::ranges::sort(lines);  // some shuffle what they show
        return Join(lines, "\n");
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

    // It is open when the day turns, and what is left of it a while later. Empty: it has gone.
    std::string OpenedBefore(const std::string& offer, DateTime moment) {
        _visitor.Open(offer);
        const Ref<VGameDialogBase> opened = VUIManager::GetTop();
        PassUntil(moment);
        const std::string look = opened && !opened->isClosing ? LookOf(opened->object) : "";
        Shot("turns_before_" + offer);
        _visitor.ComeHome();
        return look;
    }
    std::string OpenedAfter(const std::string& offer, DateTime moment) {
        PassUntil(moment.AddSeconds(-SECONDS_AFTER / 2));
        _visitor.ComeHome();
        if (!Visitor::Offers().Contains(offer)) return "";
        _visitor.Open(offer);
        PassUntil(moment);
        Shot("turns_after_" + offer);
        return LookOf(VUIManager::GetTop()->object);
    }
    static List<std::string> SomeOf(const List<std::string>& offers) {
        constexpr int apart = 14;
        List<std::string> some;
        for (int i = Setting("TURNS_SEED", 1) % apart; i < offers.Count(); i += apart) some.push_back(offers[i]);
        return some;
    }

    void ComparesAll() {
        auto offers = Visitor::Offers();
        EXPECT_GT(offers.Count(), 3);
        if (const char* only = std::getenv("OFFER"))
            offers = {only};
        else if (!std::getenv("TURNS"))
            offers = SomeOf(offers);
        GoToTheEvening();
        const DateTime moment = Clock::Utc().AddSeconds(SECONDS_BEFORE + SECONDS_AFTER);
        for (const std::string& offer : offers) {
            if (HasFailure()) return;
            SCOPED_TRACE(offer);
            const std::string before = InACopy([&] { return OpenedBefore(offer, moment); });
            if (before.empty()) continue;
            const std::string after = InACopy([&] { return OpenedAfter(offer, moment); });
            if (!after.empty()) EXPECT_EQ(Difference(before, after), "");  // else it may show how it has ended
        }
    }

    static constexpr double SECONDS_BEFORE = 30, SECONDS_AFTER = 240;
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
