// What the palace offers: its news, its energy, and events for newcomers.
#include "game/activities/VCalenderData.h"
#include "game/palace/PalaceRules.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceEnergyHelper.h"
#include "game/palace/logic/VCheckDataLogic.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "tests/Templates.h"
#include "tests/game/home/AtHome.h"
#include "tests/game/palace/Season.h"
#include "tests/game/shell/Pop.h"

using State = VPalaceTimeState;

namespace {
// Prepares a season with two chapters and a logged-in player, then asks for one pop-up at a time.
// Shown() raises an event and returns the name of the dialog that came, so the tests compare names
// and the empty text means that nothing came. What has been announced, bought or opened is kept in
// the season's record, which the tests also change directly.
struct PalaceOffers : AtHome {
    PalaceOffers() {
        AddTemplate("Dialogs/Season_News", "{Dialog, unseen: [OnClose]}");
        const Cells ofChapter{{"ID_CHAPTER_PREVIEW_DIALOG", "Main_Palace_Chapter_Preview_Dialog"},
                              {"ID_CHAPTER_START_DIALOG", "Main_Palace_Chapter_Start_Dialog"}};
        // The three levels form the steps that the first test walks through: at 10 a running
        // season is announced, at 11 also one that has not begun, and from 12 on he can play it
        // and needs no announcement.
        Season::FillTables({{"ID_PREVIEW_DIALOG", "Season_News"},
                            {"ID_PREVIEW_LEVEL", "10"},
                            {"ID_UNLOCK_LEVEL", "12"},
                            {"ID_PREVIEW_POP_LEVEL", "11"},
                            {"ID_FINISH_COUNT_DOWN", "86400"}},
                           ofChapter, ofChapter);
        VGameRuntime::SetLoggedIn(true);
        AddLogic<VPalaceLogic>();
    }
    std::string Shown(VPopEvent event) {
        auto dialog = Pop(event);
        if (!dialog) return "";
        // Copied before the dialogs are cleared, since the name belongs to the dialog. Clearing
        // them lets the next call begin with an empty screen.
        const std::string name = dialog->dialogName;
        VUIManager::ClearDialogs();
        World::Run(1);
        return name;
    }
    VPalaceData& record = Season::Record();
};
}  // namespace

TEST_F(PalaceOffers, ASeasonIsAnnouncedToThoseWhoCannotPlayItYet) {
    // Each limit is tried from both sides: 10 and 11 before the season, 9 and 10 while it runs,
    // and 12, where it is unlocked. An expired season is not announced even at a level that would
    // fit.
    struct {
        State state;
        int level;
        bool isShown;
    } cases[] = {{State::PreNotice, 10, false}, {State::PreNotice, 11, true}, {State::Running, 9, false},
                 {State::Running, 10, true},    {State::Running, 12, false},  {State::Expired, 11, false}};
    for (auto& c : cases) {
        Season::Is(c.state);
        ReachLevel(c.level);
        EXPECT_EQ(!Shown(VPopEvent::palace_main_preview).empty(), c.isShown) << NameOf(c.state) << " " << c.level;
    }
    Season::Is(State::PreNotice);
    // The dialog here is a bare template that records nothing, which is why the cases above can
    // show it more than once. With the record written by hand it stays away, until ForgetPreview()
    // takes that back.
    record.RecordTriggerPreview(Season::Id);  // as the dialog does
    EXPECT_EQ(Shown(VPopEvent::palace_main_preview), "");
    record.ForgetPreview(Season::Id);
    EXPECT_NE(Shown(VPopEvent::palace_main_preview), "");
}

TEST_F(PalaceOffers, EachChapterIsAnnouncedAndOpenedOnceToThoseWhoKnowTheMap) {
    ReachLevel(12);
    Season::Is(State::Running);
    // Now one chapter is running and the later one is still to come, so there is one to open and
    // one to preview.
    record.ChangePalaceChapter(Season::Id, Season::Later, State::PreNotice);
    // Joined, the two names are empty just when neither dialog came: he has not been on the map
    // yet.
    EXPECT_EQ(Shown(VPopEvent::palace_chapter_preview) + Shown(VPopEvent::palace_chapter_start), "");
    record.IsEnterPalaceMain = true;
    EXPECT_EQ(Shown(VPopEvent::palace_chapter_preview), "Main_Palace_Chapter_Preview_Dialog");
    EXPECT_EQ(Shown(VPopEvent::palace_chapter_preview), "");
    EXPECT_EQ(Shown(VPopEvent::palace_chapter_start), "Main_Palace_Chapter_Start_Dialog");
    EXPECT_EQ(Shown(VPopEvent::palace_chapter_start), "");
    // The later chapter begins too, which makes it news a second time, now as a start.
    record.ChangePalaceChapter(Season::Id, Season::Later, State::Running).NewOpen(20260201);
    EXPECT_EQ(Shown(VPopEvent::palace_chapter_start), "Main_Palace_Chapter_Start_Dialog");
}

TEST_F(PalaceOffers, AChaptersPackComesOnceADayAlsoAfterAWrongDate) {
    constexpr int daysAhead = 20;
    EXPECT_TRUE(record.PackageData.TryPopChapterIapPackageDialog());
    EXPECT_FALSE(record.PackageData.TryPopChapterIapPackageDialog());
    Clock::SetUtc(Clock::Utc().AddDays(daysAhead));
    EXPECT_TRUE(record.PackageData.TryPopChapterIapPackageDialog());
    // The day on record now lies 20 days in the future. The pack has to come all the same, so any
    // other day counts as a new one; asking for a later day would keep it away until the clock had
    // caught up.
    Clock::SetUtc(Clock::Utc().AddDays(-daysAhead));
    EXPECT_TRUE(record.PackageData.TryPopChapterIapPackageDialog());
}

TEST_F(PalaceOffers, EnergyIsBoughtWithGems) {
    auto& energy = VPalaceEnergyHelper::EnergyData();
    std::string answers;
    // Writes the answers down in the order in which they come, so that one text checks the six
    // requests together.
    auto note = loose([&](bool isDone) { answers += isDone ? "yes " : "no "; });
    auto buy = [&] { Send(PalaceEvents::BuyPalaceEnergy::Create(false, note)); };
    // Brings the gems to exactly 15 whatever he started with. That pays for one purchase at 10
    // gems and leaves 5, too few for another.
    user->ModifyGems(static_cast<int>(15 - user->GetGems()), false);
    Send(PalaceEvents::CheckBuyPalaceEnergyGemEnough::Create(note));
    buy();
    buy();
    Send(PalaceEvents::CheckBuyPalaceEnergyGemEnough::Create(note));
    EXPECT_EQ(user->GetGems(), 5);
    EXPECT_EQ(energy.EnergyNum(), 5);
    Send(PalaceEvents::CostPalaceEnergy::Create(5, note));
    Send(PalaceEvents::CostPalaceEnergy::Create(1, note));
    EXPECT_EQ(energy.EnergyNum(), 0);
    // In order: enough gems, bought, not bought, not enough gems, 5 energy spent, and 1 more
    // refused because none is left.
    EXPECT_EQ(answers, "yes yes no no yes no ");
}

TEST_F(PalaceOffers, NewcomersEarnEventsThatEndWithTheirFirstDays) {
    Fill(
        VTableManager::GetEvent(),
        {{{"ID_ID", "7"}, {"ID_EVENT_PARAM", "gift"}, {"ID_EVENT_TYPE", "6"}, {"ID_IS_WORK", "1"}, {"ID_LEVEL", "1"}}});
    ReachLevel(12);
    Season::Is(State::Running);
    Send<PalaceEvents::PalaceMainInitialized>();
    // Kept to move the clock later. The length is checked as a range between 40 and 72 hours and
    // not as an exact number.
    const int left = record.NewPlayerData.GetNewPlayerEndCountDown();
    EXPECT_TRUE(left > 40 * 3600 && left < 72 * 3600) << left;
    EXPECT_FALSE(PalaceRules::CheckEventCanOpen(VTableManager::GetEventByID(7))) << "only by winning levels";
    EXPECT_FALSE(user->calenderData->IsEventRunning("gift"));
    // Only the record of the win together with the message after it starts the event; until then
    // the season alone has not opened it.
    record.ProgressData.PassedMainLevel(Season::Chapter);
    Send<PalaceEvents::PalaceLevelFinished>();
    EXPECT_TRUE(user->calenderData->IsEventRunning("gift"));
    EXPECT_FALSE(record.NewPlayerData.InitNewPlayerTime()) << "once a season";

    AddLogic<VCheckDataLogic>();
    World::Run(2);
    EXPECT_EQ(record.NewPlayerData.GetNewPlayerEndCoolingCountDown(), 0);
    // Moves the clock by just the time that was left, so the first days are over. The logic gets
    // two seconds to notice, and then the pause before the next such event begins to count.
    Clock::SetUtc(Clock::Utc().AddSeconds(left));
    World::Run(2);
    EXPECT_GT(record.NewPlayerData.GetNewPlayerEndCoolingCountDown(), 3600) << "then others wait a while";
}
