// Whatever can be pressed answers. In each run of the tests that is the home; all others go on from there, press after
// press, at several stages of the game and in each situation. They take minutes:
//   PRESSES=40 FOUND=folder ./test EveryPress      FOUND gets a list of what each has found, and what is there
//                                                  already comes last; MINUTES=10 ends each of them then
#include "engine/io/Files.h"
#include "game/ui/VUIManager.h"
#include "tests/Pass.h"
#include "tests/journeys/Explorer.h"
#include "tests/journeys/LongRun.h"
#include "tests/journeys/Monkey.h"
#include "tests/journeys/Visitor.h"

namespace {
void runEverything(standin::Device&, standin::Transport& network) { network.server.settings.runsEverything = true; }

const List<Situation>& starts() {
    static const List<Situation> all = [] {
        List<Situation> some{
            {.name = "at level 20", .level = 20, .arrange = &runEverything},
            {.name = "at level 10", .level = 10, .arrange = &runEverything},
            {.name = "at level 40", .level = 40, .arrange = &runEverything},
            {.name = "after the last level", .level = std::numeric_limits<int>::max(), .arrange = &runEverything}};
        for (const Situation& one : Situations()) some.push_back(one);
        return some;
    }();
    return all;
}

struct EveryPress : Explorer, testing::WithParamInterface<int> {
    static int Presses() { return Setting("PRESSES", 1); }

    bool NoticesADeadButton() {
        VUIManager::GetTop()->object->FindBelow<Button>("settingButton")->handler = "";
        Explore(1);
        return Silent().Count() == 1 && Silent()[0].starts_with("Main_Dialog.settingButton.");
    }

    void HearOfOthers() {
        const char* folder = std::getenv("FOUND");
        for (const std::string& file : folder ? Files::List(folder) : std::vector<std::string>())
            KnowFrom(Split(Files::Read(Format("{0}/{1}", folder, file)).value_or(""), '\n'));
    }
    void TellOthers(const std::string& name) const {
        const char* folder = std::getenv("FOUND");
        if (folder) Files::Write(Format("{0}/{1}.txt", folder, name), Join(Findings(), "\n"));
    }
};
}  // namespace

TEST_P(EveryPress, IsAnswered) {
    if (Presses() == 1 && GetParam() > 0) GTEST_SKIP();
    const Situation& situation = starts()[GetParam()];
    BeginIn(situation);
    Start();
    Monkey wishes(1);
    situation.be(wishes);
    goesFromHome = wishes.visits;
    Pass(5);
    if (Presses() == 1) Visitor().ComeHome();
    HearOfOthers();
    if (const int minutes = Setting("MINUTES", 0); minutes > 0) endsAt = std::time(nullptr) + 60 * minutes;
    Explore(Presses());
    TellOthers(situation.name);
    std::printf("%s: %d presses, %d templates\n", situation.name, Pressed().Count(), Made().Count());
    if (GetParam() == 0) EXPECT_GT(Pressed().Count(), 15);
    EXPECT_EQ(Join(Silent(), "\n"), "");
    EXPECT_EQ(Join(Faults(), "\n"), "");
    if (Presses() == 1) EXPECT_TRUE(NoticesADeadButton());
}
INSTANTIATE_TEST_SUITE_P(From, EveryPress, testing::Range(0, starts().Count()));
