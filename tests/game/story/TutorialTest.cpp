#include "engine/io/Resources.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Button.h"
#include "engine/view/Screen.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/events/Ask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VIntroManager.h"
#include "game/story/tutorials/VGuideHand.h"
#include "game/story/tutorials/VIntroBase.h"
#include "game/story/tutorials/VIntroMask.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VCommonMessageImageDialog.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/Templates.h"
#include "tests/game/ads/LayAdvertOver.h"
#include "tests/game/home/Homes.h"
#include "tests/game/story/ShadeOver.h"
#include "tests/game/story/Telling.h"

using enum VIntroGroup;

namespace {
struct Tutorial : Telling {
    Tutorial() {
        AddTemplate("Targets", R"(
{Screen, sprite: "@garden"}:
- {Button: target, tap, text: TID_UI_OK, position: [-400, 0], class: [VIntroHighlight, VIntroTargetButton], bindIntroSteps: [First]}
- {Button: other, tap, text: TID_UI_CANCEL, position: [400, 0]})");
        screen = VUIManager::LoadTemplateToFront("Targets");
        for (const char* name : {"target", "other"})
            screen->FindBelow<Button>(name)->onClick += loose([this, name] { pressed += name; });
        World::Frame(0.02);
    }
    // A line for each step: its name and its settings.
    void Define(const std::string& name, const List<std::string>& steps) {
        std::string yaml = "{node}:\n";
        for (const std::string& step : steps) yaml += "- {node: " + step + ", class: VIntroBase}\n";
        AddTemplate("Intro/" + name, yaml);
        intro->ForceLoadAllIntros();
    }
    void DefineForASlowDialog() {  // "Slow", which takes its time to appear
        AddTemplate("Dialogs/Slow",
                    "{Screen, openAnimName: form_tips_open, closeAnimName: form_tips_close, unseen: [OnClose]}");
        Define("intro_open_brand", {"first, dialogPush, param: Slow, msgTID: 点这里, tapToContinue"});
    }
    static void Bridge(const std::string& name) { Send(GameEvents::FteTriggerNextOne::Create(name)); }
    std::string Step() { return VGameRuntime::IsIntroRunning() ? intro->GetRunningStepName() : ""; }
    static bool IsMaskUp() { return VUIManager::CreateIntroMaskLayer()->Active(); }

    Ref<SceneObject> screen;
    std::string pressed;
};
}  // namespace

TEST_F(Tutorial, OfADialogWaitsForTheNextTimeWhenThatWasClosedWhileItOpened) {
    DefineForASlowDialog();
    for (bool isQuick : {true, false}) {
        auto dialog = VUIManager::PushDialog<VGameDialogBase>("Slow");
        World::Run(0.1);
        if (isQuick) VUIManager::PopDialog(dialog);
        World::Run(2);
        EXPECT_EQ(Step(), isQuick ? "" : "first");
    }
}

TEST_F(Tutorial, LeavesTheDialogOpenThatItIsAbout) {
    const Set<std::string> stages{"Main_Dialog", "Main_Palace_Dialog", "Main_Palace_Room_Dialog", "Game_Dialog"};
    int found = 0;
    for (const std::string& file : Resources::Below("Intro")) {
        const auto steps = Instantiate(file.substr(0, file.find('.')))->GetBelow<VIntroBase>(true);
        if (steps.empty() || !steps[0]->dialogPush || stages.Has(steps[0]->Param())) continue;
        EXPECT_FALSE(steps[0]->closeAllDialogWhenIsFirst) << file;
        ++found;
    }
    EXPECT_GE(found, 4);
}

TEST_F(Tutorial, LetsOnlyItsTargetBeTouchedAndIsPassedAfterItsLastStep) {
    Define("intro_open_brand",
           {"first, bridgeTriggered, msgTID: 点这里, guidePosition: [0.1, 0.25]",
            "second, stepFinish, param: FIRST, tapToContinue, showHand: false, msgTID: 再点一下就结束了"});
    Hear<GameEvents::FteEnd>([](auto& event) { return event.fteId; });
    Bridge("intro_open_brand");
    World::Run(0.5);
    Shot("tutorial_target");
    Finger::Tap({400, 0});
    EXPECT_EQ(Step(), "first");
    Finger::Tap({-400, 0});
    EXPECT_EQ(pressed, "target");
    ASSERT_EQ(Step(), "second");

    Finger::Tap({});
    EXPECT_TRUE(IsShown("再点一下就结束了"));
    World::Run(0.5);
    Shot("tutorial_message");
    Finger::Tap({});
    EXPECT_EQ(Heard(), "intro_open_brand");
    EXPECT_FALSE(IsMaskUp() || intro->IsIntroRunning());
    Bridge("intro_open_brand");
    EXPECT_EQ(Step(), "");
}

TEST_F(Tutorial, TipsMeanwhileOnlyEndTheOneBefore) {
    VUIManager::LoadTemplateToFront("Dialogs/Common_Prompt_Layer");
    Define("intro_open_brand", {"first, bridgeTriggered"});
    GameUtils::Prompt("before");
    EXPECT_TRUE(IsShown("before"));
    Bridge("intro_open_brand");
    GameUtils::Prompt("during");
    EXPECT_FALSE(IsShown("before") || IsShown("during"));
}

TEST_F(Tutorial, TheHoleFollowsItsButton) {
    Define("intro_open_brand", {"first, bridgeTriggered"});
    Bridge("intro_open_brand");
    const Ref<Rect> target = screen->FindBelow<Rect>("target");
    const Vector2 placeBefore = target->WorldArea().Center();
    for (float height : {2000.f, Screen::height / 2, 300.f}) {  // it comes from beyond the screen
        target->object->position = {0, height};
        World::Frame(0.02);
    }
    const VManualShape& shade = *VUIManager::CreateIntroMaskLayer()->Get<VManualShape>();
    EXPECT_EQ(ShadeOver(target->WorldArea().Center(), shade), 0);
    EXPECT_EQ(ShadeOver(placeBefore, shade), 1);
}

TEST_F(Tutorial, StartsOnlyWhenItsConditionsHold) {
    user->SetStoryPassed("told", 2, true);
    const std::pair<const char*, bool> cases[] = {
        {"progressLevel: 10", true},
        {"progressLevel: 9", false},
        {"reachedLevel: 9", true},
        {"reachedLevel: 11", false},
        {"passedStory: told, passedStoryOption: 2", true},
        {"passedStory: told, passedStoryOption: 1", false},
        {"notPassedStory: told", false},
        {"ftePassedOr: [intro_palace_lucky_draw_first, intro_second_floor]", true},
        {"ftePassedOr: [intro_palace_lucky_draw_first]", false},
        {"fteNotPassed: [intro_palace_lucky_draw_first, intro_second_floor]", false},
        {"inRoom: 1", true},
        {"notInRoom: 1", false},
        {"roomUnlocked: 2", false},
        {"furnGroupNotDecorated: 101", true},
        {"furnGroupUnlockedAndDecorated: 101", false},
        {"furnitureOwnedCountValue: 1", false},
        {"abTestGroups: [5]", false},
        {"topDialogName: Main_Dialog", false},
        {"conditionStepFinish: unseen", false},
        {"inChallengeM3", false},
        {"inNormalMasterEliteM3", false},
        {"challengeState: CLOSE", true},
        {"challengeState: OPEN", false},
        {"palaceTotalMainPassLvNum: 5, palaceTotalEqualType: LEqual", true},
        {"palaceTotalMainPassLvNum: 5", false},
        {"groupFinished, param: \"other,LAST\"", true},
        {"groupFinished, param: other", false},
        {"roomDialogLoaded", false},
        {"StartTrigger: GroupFinished", true},
        {"StartTrigger: RoomLoaded", false},
    };
    VUserData::Current()->challengeData->state = VPeriodState::CLOSE;
    for (int number = 0; auto [settings, starts] : cases) {
        std::string name = Format("Step{0}", ++number);
        AddTemplate(name, std::string("{node, ") + settings + "}");
        EXPECT_EQ(Instantiate<VIntroBase>(name)->ShouldExec(*GameEvents::IntroTrigger::GroupFinished("last")), starts)
            << settings;
    }
}

TEST_F(Tutorial, OfThePurchaseComesTooLateForAGroupThatIsBought) {
    Define("intro_open_brand", {"first, mainDecorationBuyOpened, param: '101'"});
    for (bool isBought : {true, false}) {
        GiveRooms({{1, {{101, isBought}}}});
        Send(GameEvents::MainDecorationBuyOpened::Create(101));
        EXPECT_EQ(Step(), isBought ? "" : "first");
    }
}

TEST_F(Tutorial, WaitsUntilItsDialogHasAppeared) {
    Define("intro_open_brand",
           {"first, dialogPush, param: Common_Message_Image_Dialog, closeAllDialogWhenIsFirst: false"});
    VCommonMessageImageDialog::Show();
    EXPECT_EQ(Step(), "");
    World::Run(0.5);
    EXPECT_EQ(Step(), "first");
    EXPECT_EQ(VUIManager::GetDialogDepth(), 1);
}

// Whoever taps while the dialog appears may have left the page with the button.
TEST_F(Tutorial, ComesTheNextTimeWhenItsButtonIsNotThere) {
    Define("intro_open_brand", {"first, dialogPush, param: Common_Message_Image_Dialog, needIntroButton, "
                                "closeAllDialogWhenIsFirst: false"});
    for (bool isThere : {false, true}) {
        VCommonMessageImageDialog::Show();
        screen->FindBelow("target")->SetActive(isThere);
        World::Run(0.5);
        EXPECT_EQ(Step(), isThere ? "first" : "");
        VUIManager::ClearDialogsTillLevel(0);
        World::Run(0.5);
    }
}

TEST_F(Tutorial, GivesWayToAStoryAndToAnotherTutorial) {
    Define("intro_open_brand", {"first, bridgeTriggered"});
    Define("intro_palace_lucky_draw_first", {"pet, bridgeTriggered"});
    Stories("id\ntold");
    Tell("told");
    Bridge("intro_open_brand");
    Send(GameEvents::StoryForceFinishAll::Create(false));
    EXPECT_EQ(Step(), "");
    Bridge("intro_open_brand");
    Bridge("intro_palace_lucky_draw_first");
    EXPECT_EQ(Step(), "first");
}

TEST_F(Tutorial, IsOverWhenAStoryThatBeganMeanwhileHasEnded) {
    Define("intro_open_brand", {"first, bridgeTriggered"});
    Stories("id\ntold");
    Bridge("intro_open_brand");
    Tell("told");
    Send(GameEvents::IntroClickTarget::Create({"first"}, false));
    Send(GameEvents::StoryForceFinishAll::Create(false));
    World::Run(0.1);
    EXPECT_EQ(Step(), "");
    EXPECT_TRUE(user->IsFTEPassed(IntroOpenBrand));
}

TEST_F(Tutorial, IsNotSeenDuringAStoryThatBeganMeanwhile) {
    Define("intro_open_brand", {"first, bridgeTriggered"});
    Stories("id | next_event_type_1 | next_event_param_1\ntold | 1 | next\nnext | |");
    Bridge("intro_open_brand");
    Tell("told");
    for (const char* page : {"told", "next"}) {
        World::Run(0.5);
        EXPECT_EQ(Running(), page);
        EXPECT_FALSE(IsMaskUp()) << page;
        Send<GameEvents::StoryNextStep>();
    }
    World::Run(0.1);
    EXPECT_TRUE(IsMaskUp());
    Finger::Tap({-400, 0});
    EXPECT_TRUE(user->IsFTEPassed(IntroOpenBrand));
}

TEST_F(Tutorial, StoriesThatNobodyTappedForWaitForItsEnd) {
    Define("intro_open_brand", {"first, bridgeTriggered"});
    Stories("id | trigger | trigger_para | trigger_2para\nsofa | 4 | 1 | 1\nroom | 13 | 1 |");
    GiveRooms({{1, {{101, Bought, 1}}}});
    const std::pair<const char*, Action> occasions[] = {
        {"sofa", [] { Send<UserDataProps::Beauty>(); }},
        {"room", [] { Send(GameEvents::AllDecorationAnimFinished::Create(1)); }},
    };
    for (const auto& [waiting, happen] : occasions) {
        user->SetFTENotPassed(IntroOpenBrand);
        intro->ForceLoadAllIntros();
        Bridge("intro_open_brand");
        happen();
        World::Run(2);
        EXPECT_EQ(Running(), "");
        EXPECT_EQ(Step(), "first");
        Finger::Tap({-400, 0});
        World::Run(1);
        EXPECT_EQ(Running(), waiting);
        Send(GameEvents::StoryForceFinishAll::Create(false));
    }
}

TEST_F(Tutorial, OfADialogLeavesAStoryThatBeganWhileItOpened) {
    DefineForASlowDialog();
    Stories("id | trigger\nweekly | 11");
    VUIManager::PushDialog<VGameDialogBase>("Slow");
    World::Run(0.1);
    Tell("weekly");
    World::Run(2);
    EXPECT_EQ(Step(), "");
    EXPECT_EQ(Running(), "weekly");
}

TEST_F(Tutorial, OneThatLeadsIntoAnotherIsPassedWithIt) {
    Define("intro_open_brand", {"first, bridgeTriggered"});
    Define("intro_open_brand_trigger",
           {"lead, roomDialogLoaded, nextFteName: intro_open_brand, fteNotPassed: [intro_open_brand]"});
    EnterHome();
    World::Run(0.1);
    EXPECT_EQ(Step(), "first");
    Finger::Tap({-400, 0});
    EXPECT_TRUE(user->IsFTEPassed(IntroOpenBrandTrigger));
    EnterHome();
    EXPECT_EQ(Step(), "");
}

TEST_F(Tutorial, AStepThatSavesKeepsTheRestFromComingAgain) {
    Define("intro_open_brand", {"first, bridgeTriggered, saveStep", "second, stepFinish, param: first"});
    user->SetFTEPassed(IntroPalaceFirstWin);
    Bridge("intro_open_brand");
    Finger::Tap({-400, 0});
    EXPECT_EQ(Step(), "second");
    EXPECT_TRUE(user->IsFTEPassed(IntroOpenBrand));
    EXPECT_TRUE(VIntroManager::IsGroupFinished(IntroPalaceFirstWin)) << "whatever becomes of this one";
}

TEST_F(Tutorial, AnotherPlayerHasSeenWhatHisOwnRecordSays) {
    Define("intro_open_brand", {"first, bridgeTriggered, saveStep", "second, stepFinish, param: first"});
    Bridge("intro_open_brand");
    Finger::Tap({-400, 0});
    EXPECT_FALSE(VIntroManager::IsGroupFinished(IntroOpenBrand)) << "it still goes on";
    EndsWithPlayer::BeginAnew();
    EXPECT_TRUE(VIntroManager::IsGroupFinished(IntroOpenBrand));
}

TEST_F(Tutorial, ARepeatableStepEndsEachTimeAndOnlyWhileItShows) {
    Define("intro_open_brand", {"first, bridgeTriggered, canRepeat, swapFinish"});
    Define("intro_palace_lucky_draw_first", {"pet, bridgeTriggered"});
    for (int time = 0; time < 2; ++time) {
        Bridge("intro_open_brand");
        EXPECT_TRUE(IsMaskUp());
        Send<GameEvents::SwapFinish>();
        EXPECT_FALSE(IsMaskUp());
    }
    Bridge("intro_palace_lucky_draw_first");
    Send<GameEvents::SwapFinish>();
    EXPECT_TRUE(IsMaskUp());
}

TEST_F(Tutorial, TheMaskGoesWithATutorialThatIsUnloaded) {
    Define("intro_open_brand", {"first, bridgeTriggered, allowDrag: false"});
    Hear<GameEvents::EraseSetActionAllowed>([](auto& event) { return std::to_string(static_cast<int>(event.mask)); });
    Bridge("intro_open_brand");
    Send<GameEvents::EraseStartGame>();
    EXPECT_FALSE(IsMaskUp() || VGameRuntime::IsIntroRunning() || user->IsFTEPassed(IntroOpenBrand));
    EXPECT_EQ(Heard(), "14; 15") << "all but drags, then everything";
}

TEST_F(Tutorial, TheFourthTapLetsThePlayerOutOfAStepWithoutItsTarget) {
    Define("intro_open_brand", {"lost, bridgeTriggered, needIntroButton"});
    Bridge("intro_open_brand");
    for (int tap = 0; tap < 3; ++tap) Finger::Tap({});
    EXPECT_TRUE(IsMaskUp());
    Finger::Tap({});
    EXPECT_FALSE(IsMaskUp() || VGameRuntime::IsIntroRunning());
    EXPECT_TRUE(user->IsFTEPassed(IntroOpenBrand));
}

// The button of an event goes with its period.
TEST_F(Tutorial, TheFourthTapLetsThePlayerOutAlsoWhereItsTargetWas) {
    Define("intro_open_brand", {"first, bridgeTriggered, needIntroButton"});
    Bridge("intro_open_brand");
    screen->FindBelow("target")->SetActive(false);
    for (int tap = 0; tap < 4; ++tap) Finger::Tap({-400, 0});
    EXPECT_FALSE(IsMaskUp() || VGameRuntime::IsIntroRunning());
}

TEST_F(Tutorial, ATapLetsThePlayerOutOnceItsTargetIsCovered) {
    Define("intro_open_brand", {"first, bridgeTriggered"});
    Bridge("intro_open_brand");
    for (int tap = 0; tap < 5; ++tap) Finger::Tap({400, 0});
    EXPECT_TRUE(IsMaskUp());
    VUIManager::LoadTemplateToFront("Targets");
    Finger::Tap({400, 0});
    EXPECT_FALSE(IsMaskUp() || VGameRuntime::IsIntroRunning());
}

TEST_F(Tutorial, WhoseTargetAnswersNoTouchLetsThePlayerGoAfterSomeSeconds) {
    Define("intro_open_brand", {"first, bridgeTriggered, needIntroButton", "second, stepFinish, param: first"});
    Bridge("intro_open_brand");
    World::Run(10);
    ASSERT_EQ(Step(), "first") << "he may take his time";
    screen->FindBelow<Button>("target")->interactable = false;
    World::Run(6);
    EXPECT_EQ(Step(), "");
    EXPECT_TRUE(user->IsFTEPassed(IntroOpenBrand));
}

TEST_F(Tutorial, WaitsForATargetThatIsOnlySlow) {
    Define("intro_open_brand", {"first, bridgeTriggered, needIntroButton"});
    Bridge("intro_open_brand");
    screen->FindBelow<Button>("target")->interactable = false;
    auto staysDuring = [this](const char* what, Hold lasting) {
        World::Run(10);
        EXPECT_EQ(Step(), "first") << what;
        lasting.End();
    };
    staysDuring("an answer of the server", VMainWaitingDialog::Wait());
    staysDuring("what the home shows", ProtectScreen());
    LayAdvertOver(Device(), 10);
    staysDuring("an advert", {});
    World::Frame(3600);
    for (int i = 0; i < 40; ++i) World::Frame(0.5);
    EXPECT_EQ(Step(), "first") << "a phone that has slept, and has two frames a second";
    World::Run(6);
    EXPECT_EQ(Step(), "");
}

TEST_F(Tutorial, LetsThePlayerGoWhenAllThatItLightsIsGone) {
    Define("intro_open_brand", {"first, bridgeTriggered, touchableEqualToHighlight"});
    Bridge("intro_open_brand");
    screen->FindBelow("target")->SetActive(false);
    World::Run(6);
    EXPECT_FALSE(IsMaskUp() || VGameRuntime::IsIntroRunning());
}

TEST_F(Tutorial, WhatTheTopLayerAsksIsAnsweredDuringIt) {
    Define("intro_open_brand", {"first, bridgeTriggered"});
    Bridge("intro_open_brand");
    screen->SetActive(false);  // it would lie over all dialogs
    AddTemplate("Dialogs/Form", "{Dialog, text: TID_UI_TIPS, close: OnClose}");
    auto form = VUIManager::PushDialog<VGameDialogBase>("Form", {.isTop = true});
    World::Run(1);
    Shot("tutorial_form");
    ExpectUsable(form);
    VUIManager::PopDialog(form);
    World::Run(1);
    EXPECT_EQ(Step(), "first");
}

TEST_F(Tutorial, AllowsMovesOnlyInItsCells) {
    Define("intro_open_brand", {"first, bridgeTriggered, coords: [[2, 3, 2, 1]]"});
    auto allows = [](List<VMatch3::VCoordinate> cells) { return Ask<GameEvents::IsCoordsValidInFTE>(cells); };
    EXPECT_TRUE(allows({{0, 0}}));
    Bridge("intro_open_brand");
    EXPECT_TRUE(Logged("Not in game, invalid coords"));
    EXPECT_TRUE(allows({{2, 3}, {3, 3}}));
    EXPECT_FALSE(allows({{3, 3}, {4, 3}}));
    EXPECT_FALSE(allows({{2, 4}}));
}

TEST_F(Tutorial, TheHandStandsWhereItsMoveBegins) {
    auto step = Add<VIntroBase>();
    step->coords = List<Box>{{2, 3, 2, 2}};
    for (auto [anim, cell] :
         {std::pair(VHandAnim::MoveLeft, Vector2{3, 4}), {VHandAnim::MoveUp, {2, 3}}, {VHandAnim::Point, {2, 4}}}) {
        step->handAnim = anim;
        EXPECT_EQ(step->GetCellCoordinate(), cell) << NameOf(anim);
    }
}

TEST_F(Tutorial, TheBoosterOfALessonFollowsThePlayersLevel) {
    Fill(VTableManager::GetLevelIntro(), {{{"ID_ID", "hammer"}, {"ID_GROUP_0", "11"}}});
    Define("hammer", {"first, dialogPush, param: Game_Dialog, boosterOwned: in_one_erase"});
    auto booster = [] { return Ask<GameEvents::QueryBoosterForFte, std::string>(0); };
    EXPECT_EQ(booster(), "");
    user->SetLevel(11);
    EXPECT_EQ(booster(), "in_one_erase");
    EXPECT_FALSE(Ask<GameEvents::CouldTriggerLevelFte>());  // no level runs
    user->SetLevel(12);
    EXPECT_EQ(booster(), "");
}

TEST_F(Tutorial, GroupsAreKnownByTheirTemplates) {
    EXPECT_EQ(VIntroManager::TemplateNameToType("intro_tenth_furniture_preview"), IntroTenthGemFurPreView);
    EXPECT_EQ(VIntroManager::TemplateNameToType("intro_level_3"), IntroLevel3);
    EXPECT_EQ(VIntroManager::TemplateNameToType(""), None);
    EXPECT_EQ(VIntroManager::TemplateNameToType("INTRO_LEVEL_3"), None);
    EXPECT_TRUE(Logged("cannot resolve"));
}

TEST_F(Tutorial, OneThatMakesAnotherUnnecessaryEndsIt) {
    Define("intro_take_photo_before_fifth", {"before, roomDialogLoaded"});
    Define("intro_take_photo_next_unnecessary", {"first, bridgeTriggered"});
    Bridge("intro_take_photo_next_unnecessary");
    Finger::Tap({-400, 0});
    EnterHome();
    EXPECT_EQ(Step(), "");
}

TEST_F(Tutorial, AHandOfItsOwnComesHalfASecondAfterEachShowingAndKeepsPointing) {
    AddTemplate("Hand", "{node, show}:\n- {image: content, sprite: guide_hand, size: 170}");
    auto hand = Instantiate<VGuideHand>("Hand", screen);
    for (bool show : {true, true, false}) {
        hand->object->SetActive(false);
        hand->show = show;
        hand->object->SetActive(true);
        World::Run(0.4);
        EXPECT_FALSE(hand->content->Active());
        World::Run(3);
        ASSERT_EQ(hand->content->Active(), show);
        if (!show) continue;
        EXPECT_EQ(hand->content->Get<Animation>()->Playing(), "hand");
    }
}
