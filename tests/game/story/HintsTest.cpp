// Tutorials of what opens later on, each at the moment when a player meets what it explains.
#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/juice/VJuiceActiveDialogHelper.h"
#include "game/debug/SamplePlayer.h"
#include "game/palace/map/PalaceMapNode.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VRedDotManager.h"
#include "game/story/VIntroGroup.h"
#include "standin/device/PhoneScreen.h"
#include "tests/Finger.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/activities/pet/GivePet.h"
#include "tests/game/festival/Festivalgoer.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Newcomer.h"

namespace {
using enum VIntroGroup;

struct Hints : Festivalgoer {
    Hints() {
        newcomer.skipsStories = true;
        newcomer.movesAPiece = &LiveLevel::ReachGoal;
    }
    // He has not seen the tutorials `untold`, though he is long past them.
    void BeAt(int level, const List<VIntroGroup>& untold) {
        EarlierRun([&] {
            Start();
            SamplePlayer::BecomeOneAt(level);
            World::Run(5);
            for (VIntroGroup group : untold) Player().SetFTENotPassed(group);
            OnTheCalendar::HadTodaysGift();
            World::Run(1);
        });
        Start();
    }
    void PlayUntilTold(VIntroGroup group) {
        PlayUntil([=] { return Player().IsFTEPassed(group); });
    }
    void PlayUntil(const Function<bool()>& isReached) {
        for (double end = Clock::realTime + 200; !isReached() && !HasFailure(); World::Run(0.3)) {
            ASSERT_LT(Clock::realTime, end)
                << "at " << VGameRuntime::GetIntroRunningStepName() << " over " << VUIManager::DumpUIStack();
            newcomer.DoWhatTheScreenAsks();
        }
    }
    static void Touch(const char* handler) { Newcomer::TapButton(VUIManager::GetTop()->object, handler); }

    Newcomer newcomer;
};
}  // namespace

TEST_F(Hints, LeadThroughThePalace) {
    BeAt(40, {IntroPalaceLevelFirstChallenge, IntroPalaceRoomFirstSet, IntroPalaceExtraLineUnlock});
    newcomer.whenAtHome = [] {
        Newcomer::TapButton(VUIManager::GetTop()->object->FindBelow("Button-palace"), "OnClickIcon");
        World::Run(1);
    };
    newcomer.whenInThePalace = [] {};
    PlayUntilTold(IntroPalaceLevelFirstChallenge);
    PlayUntilTold(IntroPalaceRoomFirstSet);
    newcomer.whenInThePalace = [] {
        if (LiveLevel::Top() == "Main_Palace_Room_Dialog") return Touch("OnBtnGoBackToPalaceMap");
        for (auto& node : World::FindAll<Palace::PalaceMapNode>())
            if (node->VisibleStatus() == Palace::EPalaceNodeVisibleStatus::Activated)
                return Finger::Tap(node->object->WorldPosition());
    };
    PlayUntilTold(IntroPalaceExtraLineUnlock);
}

TEST_F(Hints, ServeTheFirstGlassOfJuice) {
    BeAt(40, {IntroJuiceHowToGet});
    newcomer.whenAtHome = [] { VJuiceActiveDialogHelper::OpenMainDialog(); };
    PlayUntilTold(IntroJuiceHowToGet);
}

TEST_F(Hints, TellOfTheFasterBoardInALevelThatTeachesNothing) {
    BeAt(29, {Intro_M3_Speed});
    newcomer.whenAtHome = [] { Touch("OnMatch3"); };
    PlayUntilTold(Intro_M3_Speed);
}

TEST_F(Hints, ShowWhatARoomsProgressBrings) {
    BeAt(20, {IntroRoomModelAndBlueprint});
    newcomer.whenAtHome = [] { Touch("OnEnterDecortaionModel"); };
    PlayUntilTold(IntroRoomModelAndBlueprint);
}

TEST_F(Hints, FindTheAlbumThatWasJustAnnounced) {
    BeAt(20, {IntroOpenStoryPhotoAlbum});
    newcomer.whenAtHome = [] { Touch("OnMatch3"); };
    PlayUntil([] { return VGameRuntime::GetIntroRunningGroup() == static_cast<int>(IntroOpenStoryPhotoAlbum); });
    Send(VAchievementEvent::AchievementAction::Create(EAchievementType::CreatLevelPron, 10, 0, false));
    World::Run(1);
    ASSERT_TRUE(VRedDotManager::ShouldNotifyAchievement()) << "whose page would else come first";
    Touch("OnManage");
    World::Run(1);
    EXPECT_TRUE(Player().IsFTEPassed(IntroOpenStoryPhotoAlbum));
    const Ref<VGameDialogBase> journal = VUIManager::FindDialogByName("Main_Manage_Dialog");
    ASSERT_TRUE(journal) << VUIManager::DumpUIStack();
    EXPECT_TRUE(journal->object->FindBelow("AlbumRoot")->Active());
}

TEST_F(Hints, LeadToThePetsRoomAndItsCoins) {
    BeAt(20, {IntroOpenPetRoom, IntroPetRoomFirstFloorSet});
    newcomer.whenAtHome = [] { VUIManager::PushDialog<VGameDialogBase>("Main_Pet_Room_Unlock_Dialog"); };
    PlayUntilTold(IntroOpenPetRoom);
    newcomer.whenAtHome = &VPetHelper::GotoPetRoom;
    PlayUntilTold(IntroPetRoomFirstFloorSet);
}

TEST_F(Hints, SayWhereTheBallIs) {
    BeAt(20, {IntroPetInteractWithToy});
    Player().ModifyPetCoins(2000, true);
    newcomer.whenAtHome = [] {
        if (Player().ownedHouses->currentRoom()->id() != PetRoomId) return VPetHelper::GotoPetRoom();
        Newcomer::BuyFurniture();
    };
    PlayUntilTold(IntroPetInteractWithToy);
}

// On a long phone, where the festival's clock stands over its room.
TEST_F(Hints, SayWhatTheFirstCoinsOfAFestivalAreFor) {
    static constexpr int firstRoom = 2801;
    standin::PhoneScreen::Read("2340,1080")->PutInto(Device());
    ComeOnDay(0);
    Player().ResetStory("winter_begin");
    Player().SetFTENotPassed(IntroFestivalInitialCurHelp);
    newcomer.whenAtHome = [] {
        ASSERT_NE(Player().ownedHouses->currentRoom()->id(), firstRoom) << "nothing leads him";
        Touch("OnMainRoomToFesivalRoom");
    };
    PlayUntil([] { return VGameRuntime::GetIntroRunningStepName() == "intro_festival_initial_cur_help_1"; });
    World::Run(3);
    Finger::Tap(VUIManager::CreateIntroMaskLayer()->FindBelow("handRoot")->WorldPosition());
    World::Run(1);
    EXPECT_TRUE(Player().IsFTEPassed(IntroFestivalInitialCurHelp));
}
