#include "engine/data/Json.h"
#include "engine/host/Input.h"
#include "game/home/logic/VEnteringHomeLogic.h"
#include "game/home/logic/VVisitingLogic.h"
#include "game/home/photo/VTakePhotoLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/room/VRoomView.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/shell/VMainFace.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/maindialog/VMainDialogLite.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/social/friends/VSocialFriendInfo.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableAllPassTournament.h"
#include "tests/Finger.h"
#include "tests/ScriptedTransport.h"
#include "tests/Templates.h"
#include "tests/game/activities/pet/GivePet.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/shell/OnHomeScreen.h"
#include "tests/game/tournament/Tournaments.h"

namespace {
using enum FaceElementTypes;

struct HomeScreen : OnHomeScreen {
    static Ref<VMainDialogBase> Home() { return World::FindAll<VMainDialogBase>(true).front(); }
    static Ref<VMainDialog> Full() { return Home().as<VMainDialog>(); }
    static std::string InView() {
        List<std::string> names;
        for (auto name : {"uiHeart", "uiCoin", "uiGem", "uiTicket", "uiHome", "uiMatch3", "uiGoHome"})
            if (auto node = Home()->object->FindBelow(name); node && IsInView(node)) names.push_back(name);
        for (auto& element : World::FindAll<VMainFace>())
            for (auto& bar : element->Currencys())
                if (bar && IsInView(bar->object)) names.push_back("above:" + bar->object->name);
        return Join(names, " ");
    }
    static Ref<VGameDialogBase> Popup(FaceElementTypes faces) {
        auto prepare = loose([faces](Ref<VGameDialogBase> dialog) {
            dialog->DialogType = VDialogType::Popup;
            dialog->FaceElements = faces;
        });
        return VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog", {.dialogAwakeCallBack = prepare});
    }
    static constexpr const char* all = "uiHeart uiCoin uiGem uiHome uiMatch3";
};

struct BothHomeScreens : HomeScreen, testing::WithParamInterface<int> {
    BothHomeScreens() { Enter(GetParam()); }
};
INSTANTIATE_TEST_SUITE_P(AtLevel, BothHomeScreens, testing::Values(1, 12));
}  // namespace

TEST_P(BothHomeScreens, ShowTheRoomAndTheDisplay) {
    EXPECT_EQ(Top(), GetParam() == 1 ? "Main_Dialog_Lite" : "Main_Dialog");
    EXPECT_TRUE(Home()->GetRoomView());
    EXPECT_EQ(InView(), all);
    EXPECT_TRUE(IsShown(Format("第{0}关", GetParam())));
    Shot(Top());
    HearLevels();
    Tap("OnMatch3");
    EXPECT_EQ(Heard(), Format("level {0}", GetParam()));
}

TEST_P(BothHomeScreens, EveryButtonOpensItsDialogWhichLeadsBack) {
    const std::string screen = Top();
    user->energyData->DecreaseEnergy(1);
    VGameRuntime::SetLoggedIn(true);
    VGameRuntime::server.IsIAPEnabled = true;
    Dict<std::string, std::string> opens{{"OnCoin", "Main_Get_Coin_Dialog"},
                                         {"OnGem", "Main_Shop_Dialog"},
                                         {"OnClicked", "Main_Energy_Details_Dailog"},
                                         {"OnSetting", "Main_Settings_Dialog"},
                                         {"OnHome", "Main_New_Room_Chapter_Dialog"}};
    if (GetParam() > 1) opens["OnManage"] = "Main_Manage_Dialog";
    for (auto& [button, dialog] : opens) {
        for (bool byKey : {true, false}) {
            SCOPED_TRACE(button);
            Tap(button);
            ASSERT_EQ(Top(), dialog);
            if (byKey)
                Back();
            else
                Tap(CloseButton());
            ASSERT_EQ(Top(), screen);
            EXPECT_EQ(InView(), all);
        }
    }
    Back();
    EXPECT_EQ(Top(), "Main_Android_Quit_Dialog");
    Back();
    EXPECT_EQ(Top(), screen);
}

TEST_P(BothHomeScreens, TheBackKeyDoesNotReachBehindTheCurtain) {
    Send(GameEvents::ScreenFade::Create(VScreenFadeType::M3_BG, {}, {}, {}));
    Input::PressBack();
    World::Frame();
    World::Frame();
    EXPECT_NE(Top(), "Main_Android_Quit_Dialog");
    World::Run(5);
    Back();
    EXPECT_EQ(Top(), "Main_Android_Quit_Dialog");
}

TEST_P(BothHomeScreens, TheBarsComeBackAfterAnyChainOfPopups) {
    auto first = Popup(Currency_Coin | Currency_Gem | Currency_Ticket);
    Settle();
    EXPECT_EQ(InView(), "above:UiCoin above:UiGem above:UiTicket");
    first->OnClose();
    Settle();
    EXPECT_EQ(InView(), all) << "a main room has no tickets";

    first = Popup(Currency_Coin | Currency_Gem);
    first->ClosedEvent += [] { Popup(Currency_Gem); };  // as the queue does
    Settle();
    first->OnClose();
    Settle();
    EXPECT_EQ(InView(), "above:UiGem");
    Back();
    EXPECT_EQ(InView(), all);

    first = Popup(Currency_Coin);
    Popup(Currency_Energy);
    Settle();
    first->OnClose();
    Settle();
    Back();
    EXPECT_EQ(InView(), all) << "the first closed before the second";

    Popup(Currency_Coin)->CloseAndPreserveMask([] { Popup(Currency_Energy); });
    Settle();
    EXPECT_EQ(InView(), "above:UiEnergy");
    Back();
    EXPECT_EQ(InView(), all);

    Popup(Currency_Coin)->CloseAndPreserveMask();
    Settle();
    EXPECT_EQ(InView(), all) << "nothing has followed";
    EXPECT_FALSE(VUIManager::Instance()->maskLayer->Running());

    AddEmptyDialogs({"Plain"});
    auto below = VUIManager::PushDialog<VGameDialogBase>("Plain");
    Popup(Currency_Coin)->CloseAndPreserveMask();
    Settle();
    below->CloseDialog();
    Settle();
    EXPECT_EQ(InView(), all) << "nor over another dialog";
}

TEST_P(BothHomeScreens, TheyMakeWayForStoriesPanelsAndTheView) {
    using namespace GameEvents;
    Send(SetAllMainDialogUiElementInvisible::Create(nullptr));
    EXPECT_EQ(InView(), "");
    Send(SetAllMainDialogUiElementVisible::Create({}));
    EXPECT_EQ(InView(), all);

    Hear<VGH_AllMainDialogUiElementAnimationCompleted>([](auto& e) { return e.isVisible ? "in" : "out"; });
    Send(AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(true));
    Settle();
    EXPECT_EQ(InView(), "uiHeart uiCoin uiGem");
    Send<HomeEnterViewMode>();
    Settle();
    EXPECT_EQ(InView(), "");
    Send<HomeExitViewMode>();
    Settle();
    EXPECT_EQ(InView(), all);
    EXPECT_EQ(Heard(), "out; out; in");

    HearLevels();
    Send(VGH_ProtectMainDialogFromInterrupting::Create(true));
    Tap("OnMatch3");
    EXPECT_EQ(Heard(), "");
}

// Tutorials begin when the display stands.
TEST_P(BothHomeScreens, TellOfNoSlideThatAnotherScreenHasCovered) {
    Hear<GameEvents::VGH_AllMainDialogUiElementAnimationCompleted>([](auto& e) { return e.isVisible ? "in" : "out"; });
    auto covering = VUIManager::PushDialog<VGameDialogBase>(
        "Main_Age_Labeling_Dialog", {.dialogAwakeCallBack = loose([](auto d) { d->isFullScreen = true; })});
    Settle();
    auto popup = Popup(FaceElementTypes::None);
    Settle();
    popup->CloseDialog();
    Settle();
    covering->CloseDialog();
    Settle();
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(InView(), all);
}

TEST_F(HomeScreen, GemsOfferNoMoreWhileAFirstLookIsChosen) {
    Enter();
    const Ref<SceneObject> plus = Node("uiGem")->FindBelow("plus");
    for (bool isChosen : {true, false}) {
        Send(GameEvents::ShowOrHideImportantElementsMask::Create(isChosen));
        EXPECT_EQ(plus->Active(), !isChosen);
    }
}

TEST_F(HomeScreen, APopupThatOpensBeforeItHasStartedHasRoomToo) {
    Enter();
    VUIManager::ClearDialogs();
    Open<VMainDialog>("Main_Dialog");
    Popup(Currency_Gem);
    Settle();
    EXPECT_EQ(InView(), "above:UiGem");
    Back();
    EXPECT_EQ(InView(), all);
}

TEST_P(BothHomeScreens, AVisitShowsTheFriendsRoomAndLeadsHomeAgain) {
    const std::string screen = Top();
    GivePet();
    const Json own = ToJson(Houses());
    GiveRooms({{1}, {PetRoomId, {{260101, Bought, 2}}}});
    auto server = new ScriptedTransport;
    WebTransport::Use(Own<WebTransport>(server));
    server->When("batch_load_user_files",
                 PrintJson({{"briefs", {{"ann", {{"data", {{"_ownedHouses", ToJson(Houses())}}}}}}}}));
    Houses().FromJson(own);
    auto ann = Shared<VSocialFriendInfo>::Make();
    ann->Uid = "ann";

    Send(GameEvents::EnterFriendPetRoom::Create(ann));
    World::Run(4);
    Shot("friends_home_" + screen);
    EXPECT_EQ(ShownRoomId(), PetRoomId);
    EXPECT_EQ(InView(), GetParam() == 1 ? "uiHome uiGoHome" : "uiGoHome");
    Tap("OnGoHome");
    World::Run(3);
    EXPECT_EQ(Top(), screen);
    EXPECT_EQ(ShownRoomId(), 1);
    EXPECT_EQ(InView(), all);
}

TEST_F(HomeScreen, AFriendsHomeOffersALikeThePetsRoomAndTheWayBack) {
    user->SetLevel(12);
    Destroy(World::Find<VVisitingLogic>()->object);
    Destroy(World::Find<VEnteringHomeLogic>()->object);
    Destroy(home->object);
    Open<VMainDialog>("Main_Dialog");  // nobody says that it is his own
    Settle();
    EXPECT_EQ(InView(), "uiGoHome");
    Hear<GameEvents::GoBackToMySweetHome>("home");
    Hear<GameEvents::GoToMyPetRoom>("pet");
    Hear<GameEvents::SendLikeInRoom>("like");
    for (auto button : {"OnSendLike", "OnGoMyPetRoom", "OnGoHome"}) Tap(button);
    EXPECT_EQ(Heard(), "like; pet; home");
}

TEST_F(HomeScreen, EachKindOfRoomHasItsBars) {
    Enter();
    Ref<VRoomData> room = user->ownedHouses->currentRoom();
    const Dict<std::string, std::string> bars{{"event", "uiTicket uiChallengeStep uiEventMatch3"},
                                              {"festival", "uiFestivalCurrency uiHeart uiMatch3"},
                                              {"pet", "uiPetCoin uiHeart uiMatch3"},
                                              {"palace", "uiHeart uiMatch3"},
                                              {"main", "uiCoin uiHeart uiMatch3"}};
    for (auto& [type, expected] : bars) {
        const_cast<std::string&>(room->entry()->Type) = type;
        Full()->SetRoom(room);
        List<std::string> shown;
        for (auto name : {"uiTicket", "uiCoin", "uiFestivalCurrency", "uiPetCoin", "uiHeart", "uiChallengeStep",
                          "uiMatch3", "uiEventMatch3"})
            if (Node(name)->Active()) shown.push_back(name);
        EXPECT_EQ(Join(shown, " "), expected) << type;
        EXPECT_EQ(Full()->roomParentNode->ChildCount(), 1);
        Settle();
        Shot(type + "_room");
        for (bool isFirstEntry : {false, true}) {
            if (isFirstEntry) RoutineExtensions::Execute(Full()->SetRoomCo(room, {}));
            EXPECT_NE(Node("uiTicket")->Active(), Node("gemVideo")->Active()) << "they share a place";
        }
    }
}

TEST_F(HomeScreen, CoinsDoNotReturnToARoomWithAnotherCurrencyThatCameBelowAPopup) {
    Enter();
    std::string& type = const_cast<std::string&>(Room()->entry()->Type);
    for (const char* other : {"festival", "pet", "palace"}) {
        SCOPED_TRACE(other);
        type = "main";
        Full()->SetRoom(Room());
        Popup(Currency_Coin);
        Settle();
        type = other;
        Full()->SetRoom(Room());
        Back();
        EXPECT_FALSE(Node("uiCoin")->Active());
    }
}

TEST_F(HomeScreen, TheBarsOfOtherRoomsStayInViewAboveAPopupToo) {
    Enter();
    for (auto [faces, above] :
         {std::pair(Currency_Festival, "above:UiFestival"), std::pair(Currency_Pet_Coin, "above:uiPetCoin"),
          std::pair(Event_Room_Challenge_Step, "above:uiRoomChallengeStep")}) {
        Popup(faces);
        Settle();
        EXPECT_EQ(InView(), above);
        Back();
        EXPECT_EQ(InView(), all);
    }
}

TEST_F(HomeScreen, AnEventRoomLeadsToItsChallengeAndBack) {
    Enter();
    const_cast<std::string&>(Room()->entry()->Type) = "event";
    Full()->SetRoom(Room());
    Settle();
    Hear<GameEvents::EnterChallenge>("challenge");
    Hear<GameEvents::BackToMainRoom>("back");
    Tap("OnChallenge");
    Tap("OnEventRoomToMainRoom");
    EXPECT_EQ(Heard(), "challenge; back");
}

TEST_F(HomeScreen, TheStyleCounterOpensItsDetailsWhichLeadBack) {
    Enter();
    for (bool byKey : {true, false}) {
        Tap(Node("uiBottomMenu")->Child(0));
        ASSERT_EQ(Top(), "Main_Beauty_Detail_Dialog");
        LookAt("style_points");
        Tap("OnHelp");
        ASSERT_EQ(Top(), "Main_Beauty_Help_Dialog");
        LookAt("style_points_help");
        Back();
        if (byKey)
            Back();
        else
            Tap(CloseButton());
        ASSERT_EQ(Top(), "Main_Dialog");
        EXPECT_EQ(InView(), all);
    }
}

TEST_F(HomeScreen, TheEntryForTheRealNameStaysUntilItIsGiven) {
    VGameRuntime::server.AreKnown = true;
    VGameRuntime::server.CertificationEnabled = false;
    Enter();
    EXPECT_THROW(ButtonOf("OnClickRealName"), Error);
    VGameRuntime::server.CertificationEnabled = true;
    Enter();
    Shot("real_name_entry");
    Hear<GameEvents::CertificationShowRealNameDialog>([](auto& e) { return e.slot; });
    Tap("OnClickRealName");
    EXPECT_EQ(Heard(), "manual");
    Send<GameEvents::CertificateSetRealNameSuccess>();
    EXPECT_THROW(ButtonOf("OnClickRealName"), Error);
}

TEST_F(HomeScreen, WhatYearsOfPlayHaveBroughtFitsIntoItsCounters) {
    user->ModifyCoins(9876543, true);
    user->ModifyGems(1234567, true);
    Enter();
    LookAt("large_balances");
}

TEST_F(HomeScreen, TheDecorationModeIsLeftByTheBackKey) {
    user->ValueKeyData->SetValue("DecorationModel", true);
    Enter();
    EXPECT_TRUE(Node("redpoint")->Active());
    Tap("OnEnterDecortaionModel");
    EXPECT_TRUE(Home()->GetRoomView()->IsDecorationMode());
    EXPECT_EQ(InView(), "");
    Shot("decoration_mode");
    Back();
    EXPECT_FALSE(Home()->GetRoomView()->IsDecorationMode());
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_EQ(InView(), all);
    EXPECT_FALSE(Node("redpoint")->Active());
}

TEST_F(HomeScreen, AHastyBackKeyLeavesNobodyInPhotoMode) {
    AddLogic<VTakePhotoLogic>();
    VEventManager::Instance()->Listen<GameEvents::VGTP_RequestGalleryPermission>(
        [](auto& e) { std::exchange(e.callBack, nullptr)(true); });
    Enter();
    for (const double after : {0.05, 0.15, 0.3, 0.45}) {
        SCOPED_TRACE(after);
        Tap("OnEnterDecortaionModel");
        TapOn(ButtonOf("OnEnterPhotoMode"));
        World::Run(after);
        Back();
        for (int keys = 0; keys < 2 && Home()->GetRoomView()->IsDecorationMode(); ++keys) Back();
        EXPECT_EQ(Top(), "Main_Dialog");
        EXPECT_FALSE(Home()->IsPhotoMode());
        EXPECT_EQ(InView(), all);
    }
    Tap("OnEnterDecortaionModel");
    const Ref<SceneObject> camera = ButtonOf("OnEnterPhotoMode");
    Input::PressBack();
    World::Run(0.05);
    TapOn(camera);
    Settle();
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_FALSE(Home()->IsPhotoMode());
}

TEST_F(HomeScreen, ThePlayButtonTellsHowHardTheLevelIsAndWhatItBrings) {
    Enter(2);
    const_cast<int&>(VTableManager::GetM3LevelByID(3)->HardLevel) = 2;
    user->SetLevel(3);
    EXPECT_FALSE(Node("match3BtnImgs[0]")->Active());
    EXPECT_TRUE(Node("match3BtnImgs[2]")->Active());

    Fill(VTableManager::GetTournament(), {{{"ID_ID", "1"}, {"ID_TARGET_ICON", "apple"}}});
    RunTournament("purple");
    EXPECT_TRUE(Full()->tourPlayMarkGo->Active());
    Settle();
    Shot("hard_level");
    Fill(VTableManager::GetAllPassTournament(), {{{"ID_ID", "1"}}});
    RunEliteTournament();
    EXPECT_FALSE(Full()->tourPlayMarkGo->Active());
}

TEST_F(HomeScreen, AFestivalRoomThatRunsOutWarnsOnceADay) {
    Enter();
    VEventManager::Instance()->Listen<GameEvents::FestivalInGetCurRoomData>(
        [room = Room()](auto& e) { e.callBack(room.get()); });
    RunFestival("spring", 48 * 3600 + 1);
    EXPECT_FALSE(VMainDialog::CheckShowFestivalTips());
    RunFestival("spring", 48 * 3600 - 1);
    EXPECT_TRUE(VMainDialog::CheckShowFestivalTips());
    EXPECT_FALSE(VMainDialog::CheckShowFestivalTips());
    World::Frame(86401);
    EXPECT_TRUE(VMainDialog::CheckShowFestivalTips());
}

TEST_F(HomeScreen, AFestivalsBarTellsHowToGetMoreWhileItRuns) {
    Enter();
    Fill(VTableManager::GetFestival(),
         {{{"ID_ID", "1"}, {"ID_PLATFORM_ID", "spring"}, {"ID_PLATFORM", "ALL"}, {"ID_FESTIVAL_HOUSE_ID", "1"}}});
    const_cast<std::string&>(Room()->entry()->Type) = "festival";
    VGameTableTools::Reset();
    Full()->SetRoom(Room());
    HearTips();
    Tap("OnFestivalCurrency");
    RunFestival("spring");
    Tap("OnFestivalCurrency");
    EXPECT_EQ(Heard(), "活动还没有开放; 节日资源下载中，请稍候");
    VEventManager::Instance()->Listen<GameEvents::LoadFesivalResAndDo>([](auto& e) { e.callback(true); });
    Tap("OnFestivalCurrency");
    EXPECT_EQ(Top(), "Main_Festival_Get_Coin_Dialog");
}

TEST_F(HomeScreen, TapsOnAToyGoThroughItsAnimations) {
    Enter();
    AddTemplate("Toy", "{node, class: Skeleton}:\n- {node: body}");
    Fill(VTableManager::GetToy(), {{{"ID_ID", "1"},
                                    {"ID_FURNITURE_ID", "7"},
                                    {"ID_ANIMATION_RESOURCE", "Toy"},
                                    {"ID_ANIMATION_PARAM_1", "pop"},
                                    {"ID_AUDIO_ID_1", "1"},
                                    {"ID_ANIMATION_PARAM_2", "shake"},
                                    {"ID_AUDIO_ID_2", "1"},
                                    {"ID_ANIMATION_PARAM_3", " sway "},
                                    {"ID_AUDIO_ID_3", "1"}}});
    const_cast<int&>(VGameRuntime::GameConfig()->AnimationCd) = 30;
    Hear<GameEvents::ReturnToyFurnitures>([](auto& e) { return Format("{0:F2}", e.delay); });
    int timesLent = 0;
    VEventManager::Instance()->Listen<GameEvents::BorrowToyFurnitures>([&timesLent](auto&) { ++timesLent; });
    auto play = [&timesLent] {
        timesLent = 0;
        Send<GameEvents::EnterPetToyMode>();
        Settle();
        EXPECT_EQ(InView(), "");
        for (int taps = 0; taps < 2; ++taps) Send(GameEvents::PlayPetToyAnimation::Create(7, 101));  // one counts
        Send<GameEvents::EnterPetToyMode>();
        EXPECT_EQ(timesLent, 1) << "the pet is playing already";
        Finger::Tap({-900, 300});  // the mask is out of reach meanwhile
        World::Run(2.5);
        EXPECT_EQ(InView(), all);
        EXPECT_FALSE(Full()->PetMask->object->Active());
    };
    for (int i = 0; i < 4; ++i) play();
    World::Frame(30);
    play();
    EXPECT_EQ(Heard(), "0.30; 0.40; 0.75; 0.75; 0.30");

    Send<GameEvents::EnterPetToyMode>();
    Settle();
    Shot("toy_mode");
    Finger::Tap({-900, 300});
    Settle();
    EXPECT_EQ(Heard(), "0.00");
    EXPECT_EQ(InView(), all);
}

TEST_F(HomeScreen, WhilePetsPlayNothingElseComesUntilTheyAreLeft) {
    Enter();
    ASSERT_TRUE(IsHomeCalm());
    const Ref<SceneObject> leavingButton = ButtonOf("OnEnterDecortaionModel");
    Send<GameEvents::EnterPetToyMode>();
    World::Run(0.1);
    Tap(leavingButton);
    EXPECT_FALSE(Home()->GetRoomView()->IsDecorationMode());
    EXPECT_FALSE(IsHomeCalm());
    Popup(FaceElementTypes::None)->OnClose();  // as of a payment that has just come through
    Settle();
    EXPECT_EQ(InView(), "");
    Back();
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_EQ(InView(), all);
    EXPECT_FALSE(Full()->PetMask->object->Active());
    EXPECT_TRUE(IsHomeCalm());
}
