// The palace's map under a player's finger.
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/streak/VMainConstantWinPalaceDialog.h"
#include "game/palace/PalaceMapQueries.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/dialogs/PalaceLabels.h"
#include "game/palace/packs/VPalacePackageHelper.h"
#include "game/playerdata/VM3UserData.h"
#include "tests/Touchable.h"
#include "tests/game/activities/chests/ChestOfChance.h"
#include "tests/game/palace/OnTheMap.h"
#include "tests/game/shop/Customer.h"

namespace {
using Place = OnTheMap::Place;
struct PalaceMapScreen : OnTheMap {
    static constexpr Place First{1, 1, -1, -1}, Second{1, 2, -1, -1}, Chest{1, -1, -1, 1}, Next{2, 1, -1, -1};
    static void PassTheMainLine() {
        constexpr int levelsOfSection[] = {5, 3, 5, 5, 4};
        for (int section = 1; section <= 5; ++section) {
            for (int level = 0; level < levelsOfSection[section - 1]; ++level)
                Record().ProgressData.PassedMainLevel(Chapter);
            if (section < 5) Record().ProgressData.OpenChest(Chapter, section, -1);
        }
    }
};
}  // namespace

TEST_F(PalaceMapScreen, ALevelIsPlayedAndLeadsBack) {
    Enter();
    Tap(First);
    ASSERT_EQ(Top(), "Main_Palace_Game_Start_Dialog");
    Shot("palace_start");
    ExpectUsable(VUIManager::GetTop());
    const int energy = Record().EnergyData.EnergyNum();
    TapOn("开始");
    ASSERT_TRUE(RunUntil([this] { return IsPlayable() && !isFading; })) << VUIManager::DumpUIStack();
    EXPECT_EQ(Record().EnergyData.EnergyNum(), energy - 1);
    LiveLevel::Win();
    Leave();
    Settle();
    Shot("palace_won");
    EXPECT_EQ(Shown(First) + Shown(Second), "PassedActivated");

    Tap(Second);
    TapOn("开始");
    ASSERT_TRUE(RunUntil([this] { return IsPlayable() && !isFading; })) << VUIManager::DumpUIStack();
    Lose();
    Shot("palace_again");
    Leave();
    Settle();
    EXPECT_EQ(Shown(First) + Shown(Second), "PassedActivated");
    EXPECT_EQ(Record().EnergyData.EnergyNum(), energy - 2);
}

TEST_F(PalaceMapScreen, ItsLevelsHaveDialogsOfTheirOwnForLeavingAndLosing) {
    Enter();
    Tap(First);
    TapOn("开始");
    ASSERT_TRUE(RunUntil([this] { return IsPlayable() && !isFading; })) << VUIManager::DumpUIStack();
    LiveLevel::Tap("OnSetting");
    World::Run(1);
    LiveLevel::Tap("OnHome");
    World::Run(1);
    Shot("palace_exit");
    ASSERT_EQ(Top(), "Game_Palace_Exit_Dialog");
    ExpectUsable(VUIManager::GetTop());
    VUIManager::OnBackKey();
    World::Run(1);
    RunOutOfMoves();
    ASSERT_TRUE(WaitFor("Game_Palace_Fail_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    Shot("palace_fail");
    ExpectUsable(VUIManager::GetTop());
}

TEST_F(PalaceMapScreen, FromTheFirstLevelToTheNextSection) {
    Enter();
    Shot("palace_map");
    EXPECT_EQ(Map()->ValidateTemplateAndConfig(), List<std::string>());
    EXPECT_EQ(Shown(First) + Shown(Second) + Shown(Chest) + Shown(Next), "ActivatedLockedLockedHide");
    Tap(First);
    EXPECT_EQ(Top(), "Main_Palace_Game_Start_Dialog");
    RemoveTop();

    for (int level = 1; level <= 5; ++level) Win({1, level, -1, -1});
    Shot("palace_map_chest");
    EXPECT_EQ(Shown({1, 5, -1, -1}) + Shown(Chest) + Shown(Next), "PassedWaitOpenHide");
    const int64_t coins = user->GetCoins();
    Tap(Chest);
    ASSERT_TRUE(VUIManager::GetTop().as<VChestRewardDialog>());
    EXPECT_GT(user->GetCoins(), coins) << "in the very call that opens it";
    EXPECT_FALSE(CanTouch());
    World::Run(1);
    VUIManager::GetTop()->OnClose();
    Settle();
    Shot("palace_map_section");
    EXPECT_EQ(Shown(Chest) + Shown(Next), "DoneActivated");
    Tap(Next);
    EXPECT_EQ(Top(), "Main_Palace_Game_Start_Dialog");
}

TEST_F(PalaceMapScreen, NoChestWaitsOnItAnyMoreWhenItsSeasonEndsWhileHeIsThere) {
    for (int level = 1; level <= 5; ++level) Record().ProgressData.PassedMainLevel(Chapter);
    Enter();
    EXPECT_EQ(Shown(Chest), "WaitOpen");
    const int64_t coins = user->GetCoins();
    const int left = VPalaceHelper::CurrentPalaceEndCountdown();
    Clock::SetUtc(Clock::Utc().AddSeconds(left));
    Clock::upTime += left;
    World::Run(2.1);
    EXPECT_GT(user->GetCoins(), coins);
    EXPECT_EQ(Shown(Chest), "Done");
}

TEST_F(PalaceMapScreen, WithoutEnergyItIsSold) {
    Enter();
    auto& energy = Record().EnergyData;
    energy.DecreaseEnergy(energy.EnergyNum());
    user->ModifyGems(static_cast<int>(15 - user->GetGems()), false);
    Tap(First);
    ASSERT_EQ(Top(), "Main_Palace_Get_Energy_Dialog");
    World::Run(1);
    Shot("palace_energy");
    ExpectUsable(VUIManager::GetTop());
    VUIManager::GetTop()->object->Call("OnClickBuy");
    EXPECT_EQ(energy.EnergyNum(), 5);
    EXPECT_EQ(user->GetGems(), 5);
    user->ModifyGems(10, false);
    VUIManager::GetTop()->object->Call("OnClickBuy");
    EXPECT_EQ(user->GetGems(), 15) << "it is full";
    World::Run(1);
    World::Find<VUserPalaceEnergyLabel>()->object->Call("OnClick");
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Palace_Dialog");
    Tap(First);
    EXPECT_EQ(Top(), "Main_Palace_Game_Start_Dialog");
}

// ---- side lines ----
struct PalaceSideLines : PalaceMapScreen {
    static constexpr Place Line{1, 5, 1, -1}, SecondOfLine{1, 5, 2, -1}, End{1, 5, -1, 1};
    PalaceSideLines() {
        for (int level = 1; level <= 5; ++level) Record().ProgressData.PassedMainLevel(Chapter);
    }
};

TEST_F(PalaceSideLines, KeysOpenOneAndItsLevelsLeadToAChest) {
    Enter();
    EXPECT_EQ(Shown(Line) + Shown(SecondOfLine) + Shown(End), "WaitOpenLockedLocked");
    Tap(Line);
    EXPECT_EQ(Top(), "Main_Palace_Extra_Key_Dialog") << "he has no keys";
    World::Run(1);
    Shot("palace_keys");
    ExpectUsable(VUIManager::GetTop());
    VUIManager::GetTop()->OnClose();
    World::Run(1);

    Record().KeyData.IncreaseKeyNumber(7);
    Tap(Line);
    Settle();
    EXPECT_EQ(Record().KeyData.KeyNum(), 2);
    EXPECT_EQ(Shown(Line), "Activated");
    Tap(Line);
    ASSERT_EQ(Top(), "Main_Palace_Game_Start_Dialog") << "the second tap plays";
    RemoveTop();
    Win(Line);
    EXPECT_EQ(Shown(Line) + Shown(SecondOfLine), "PassedActivated");
    Win(SecondOfLine);
    Tap(End);
    World::Run(1);
    VUIManager::GetTop()->OnClose();
    Settle();
    EXPECT_EQ(Shown(End) + Shown(Next), "DoneHide") << "only the section's own chest opens the next one";
}

TEST_F(PalaceMapScreen, AfterAStoryTheEntranceToSideLinesIsThereOnlyWhenItWasBefore) {
    Enter();
    const auto isEntranceThere = [] {
        return std::ranges::count(EverythingTouchable(), Map()->ExtraKeyEntrance()->object, &Touchable::object) > 0;
    };
    EXPECT_FALSE(isEntranceThere());
    for (bool isShown : {false, true}) Send(PalaceEvents::SetAllPalaceDialogUiElementActive::Create(isShown));
    World::Run(1);
    EXPECT_FALSE(isEntranceThere()) << "no side line has come into view yet";
}

// ---- the way out, and on ----
TEST_F(PalaceMapScreen, TheEndOfAChapterLeadsToTheOther) {
    PassTheMainLine();
    Enter(Reason::SUCCESS, Palace::NodeKey::Gen(Chapter, {5, 4, -1, -1}));
    ASSERT_TRUE(RunUntil([] { return Top() == "Main_Palace_Chapter_End_Dialog"; })) << VUIManager::DumpUIStack();
    World::Run(1);
    Shot("palace_end");
    ExpectUsable(VUIManager::GetTop());
    TapOn("前往");
    World::Run(4);
    Settle();
    Shot("palace_winter");
    EXPECT_EQ(Map()->PalaceChapterId(), Other);
    EXPECT_EQ(Shown(First), "Activated");
    EXPECT_TRUE(Record().ProgressData.ChapterEndIsPopped(Chapter));

    PalaceMapQueries::ToChapterNonCheck(Chapter, Map());
    World::Run(4);
    Settle();
    Shot("palace_finished_again");
    EXPECT_TRUE(Map()->LevelNodeInsideScreen({5, 4, -1, -1})) << "not at its first level";
}

TEST_F(PalaceMapScreen, ATouchBesideTheOpenListOfChaptersOnlyClosesIt) {
    Enter();
    const auto map = Top();
    const auto list = Map()->object->FindBelow("chapterListRoot");
    TapOn(Map()->object->FindBelow("mainItem"));
    World::Run(1);
    ASSERT_TRUE(list->ActiveItself());
    Shot("palace_chapters");
    Tap(First);
    EXPECT_FALSE(list->ActiveItself());
    EXPECT_EQ(Top(), map);
}

TEST_F(PalaceMapScreen, BehindItsLastLevelAStreakLeadsBackToTheMap) {
    PassTheMainLine();
    Record().ProgressData.SetChapterEndPopped(Chapter, 1);
    Enter();
    VUIManager::PushDialog<VMainConstantWinPalaceDialog>("Main_Palace_Constant_Dialog");
    World::Run(1);
    LiveLevel::Tap("OnPlay");
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Palace_Dialog");
}

TEST_F(PalaceMapScreen, AStreakLeadsToTheLevelThatTheMapShows) {
    Enter();
    VUIManager::PushDialog<VMainConstantWinPalaceDialog>("Main_Palace_Constant_Dialog");
    World::Run(1);
    LiveLevel::Tap("OnPlay");
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Palace_Game_Start_Dialog");
    EXPECT_TRUE(VUIManager::GetTop()->object->FindBelow<Text>("normalLevelTitle")->text.ends_with("1"));
}

TEST_F(PalaceMapScreen, AnErrorInWhatIsShownGivesTheInputBack) {
    Enter();
    Destroy(Map()->ExtraKeyEntrance());
    Send(PalaceEvents::PalaceEventScreenFadeOut::Create(Reason::HOME, {}));
    Settle();
    EXPECT_TRUE(Logged("VPalaceMapExtraKeyEntrance"));
    Tap(First);
    EXPECT_EQ(Top(), "Main_Palace_Game_Start_Dialog");
}

TEST_F(PalaceMapScreen, MayBeLeftBeforeItIsFilled) {
    for (int frames = 0; frames < 6; ++frames) {
        Send(PalaceEvents::EnterPalaceMain::Create({}, Reason::HOME, Chapter, true, {}, {}));
        ASSERT_TRUE(RunUntil([] { return bool(Map()); }));
        for (int i = 0; i < frames; ++i) World::Frame();
        VUIManager::PopDialog(Map());
        World::Run(2);
        EXPECT_FALSE(Map());
    }
    Enter();
    EXPECT_TRUE(CanTouch());
}

TEST_F(PalaceMapScreen, ItsNewsLeadThere) {
    VUIManager::PushDialog<VGameDialogBase>("Main_Palace_Preview_Dialog");
    World::Run(1);
    Shot("palace_preview");
    ExpectUsable(VUIManager::GetTop());
    RemoveTop();
    VPalaceDialogHelper::ShowChapterPreviewsDialogs(Other, Chapter, nullptr);
    World::Run(1);
    Shot("palace_chapter_preview");
    ExpectUsable(VUIManager::GetTop());
    RemoveTop();
    for (int chapter : {Other, Chapter}) {
        VUIManager::ClearDialogs();
        VPalaceDialogHelper::ShowChapterStartDialogs(chapter);
        World::Run(1);
        Shot(Format("palace_chapter_start_{0}", chapter));
        ExpectUsable(VUIManager::GetTop());
    }
    TapOn("前往");
    World::Run(4);
    Settle();
    EXPECT_EQ(Map()->PalaceChapterId(), Chapter);
}

TEST_F(PalaceMapScreen, APackSellsWhatItShowsThoughItsContentsAreDrawn) {
    constexpr int chest = 2151, booster = 14;
    constexpr const char* price = "20";
    MakeChestOfChance(chest, booster);
    Enter();
    VUserData::Current()->ModifyGems(100, true);
    const int before = VUserData::Current()->m3UserData->GetBoosterCount("in_one_erase");
    Palace::VPalacePackageHelper::ShowPackageDialog(Chapter);
    World::Run(2);
    const auto shown = Customer::AmountsIn(VUIManager::GetTop()->object);
    TapOn(price);
    World::Run(1);
    const int bought = VUserData::Current()->m3UserData->GetBoosterCount("in_one_erase") - before;
    EXPECT_GT(bought, 10);
    EXPECT_TRUE(shown.Contains(std::to_string(bought))) << Join(shown, " ") << ", not " << bought;
}
