#include "game/activities/chests/VChestLogic.h"
#include "game/activities/chests/VMainChestOpenDialog.h"
#include "game/ads/VAdIdfaLogic.h"
#include "game/ads/VAdLogic.h"
#include "game/ads/VGemAdLogic.h"
#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/platform/VelAdWrapper.h"
#include "game/platform/VelSDK_Connector.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/tables/defs/VTableAdsVideoGem.h"
#include "standin/device/AdvertScreen.h"
#include "standin/device/Device.h"
#include "tests/Finger.h"
#include "tests/RealGame.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/room/InARoom.h"
#include "tests/game/shell/OnHomeScreen.h"

namespace {
constexpr int LEVEL_WITH_INTERSTITIALS = 14;
enum class Outcome { Watched, EndedEarly, NotOpened, Silent, NoSdk, NeverClosed, Late };

bool IsAdvertShown() { return bool(World::Find<standin::AdvertScreen>()); }
bool IsVideoAvailable(VRvType type) { return Ask<GameEvents::VGA_CheckRvAvailability>(type); }
int GemsOffered() { return Ask<GameEvents::VGA_GetRvInfo, VRvInfo>(VRvType::gem).rewardCount; }
int ViewsLeft(VRvType type) { return Ask<GameEvents::VGA_GetRvInfo, VRvInfo>(type).remainingCount; }

// As the SDK does; an advert of the stand-in tells both by itself.
void TellOpened(VRvType type) {
    VelAd::VelAdWrapper::OnRewardedVideoAdOpenedWithCustomParams({VAdLogic::GetRvType(type)->Slot(), ""});
}
void TellClosed(VRvType type, bool isWatched) {
    VelAd::VelAdWrapper::OnRewardedVideoAdClosedWithCustomParams({VAdLogic::GetRvType(type)->Slot(), "", isWatched});
}

void TouchNothing() {
    Input::Feed(0, TouchPhase::Began, {2, 2});
    Input::Feed(0, TouchPhase::Ended, {2, 2});
}

template <class Base> struct WithAdverts : Base {
    void StartAdverts(Outcome outcome = Outcome::Watched) {
        standin::Device& device = this->Device();
        device.advertSeconds = 0.3;
        device.advertsOpen = outcome != Outcome::NotOpened;
        if (outcome == Outcome::Silent || outcome == Outcome::NeverClosed || outcome == Outcome::Late)
            for (const char* order : {"showInterstitial", "showRewardedVideo"})
                device.When(standin::Device::Adverts, order, [](auto&) {});
        if (outcome == Outcome::NeverClosed)
            device.When(standin::Device::Adverts, "showInterstitial",
                        [](auto& call) { VelAd::VelAdWrapper::OnInterAdOpenedWithCustomParams({call[0].Text(), ""}); });
        if (outcome == Outcome::NoSdk) device.On("android.os.Build", "DEVICE", "X86");
        game::controller::VelSDK_Connector::OnBeforeSceneLoadRuntimeMethod();
        adverts = this->template Add<VAdLogic>();
        this->template Add<VGemAdLogic>();
        Send<GameEvents::LoginFinished>();
        VEventManager::Instance()->Listen<GameEvents::PauseMusic>([this](auto& e) {
            if (e.where == VWhereSwitchMusic::ad) isMusicOff = e.pause;
        });
    }
    void Watch(VRvType type) {
        Send(GameEvents::VGA_TryShowRv::Create(type, {}));
        World::Run(1);
    }
    static void TapAndWait(const std::string& text, double seconds) {
        TapOn(text);
        World::Run(seconds);
    }
    static void LookAtFront(const std::string& shot) {
        ExpectUsable(VUIManager::GetTop());
        Shot(shot);
    }

    Ref<VAdLogic> adverts;
    bool isMusicOff = false;
};

struct Adverts : WithAdverts<LivePlayer> {
    Adverts() { user->SetLevel(LEVEL_WITH_INTERSTITIALS); }
    void AskForInterstitial(const char* slot) {
        Send(GameEvents::VGA_ShowInterstitial::Create(slot, loose([this, slot] { heard += slot; })));
    }
    void ExpectEveryKindAnswered(Outcome outcome);
    static void OpenAndSayNoMore(VRvType type) {
        TellOpened(type);
        Application::paused(true);
        Application::paused(false);
    }
};

void Adverts::ExpectEveryKindAnswered(Outcome outcome) {
    struct Case {
        VRvType type;
        const char *rewarded, *failed;
    };
    const Case cases[] = {
        {VRvType::levelChest, "pick video", ""},   {VRvType::challengeChest, "pick video", ""},
        {VRvType::energy, "energy 1", "energy 0"}, {VRvType::addSteps, "on 3", "failed"},
        {VRvType::addTime, "on 10", "failed"},     {VRvType::getFurniture, "yes", "no"},
        {VRvType::resetWeeklyCh, "reset", ""},     {VRvType::gameStartAddStep, "steps 2", "no steps"},
        {VRvType::addDailyReward, "daily", ""},    {VRvType::levelBooster, "yes", "no"},
        {VRvType::luckyWheel, "yes", "no"},        {VRvType::weekendReward, "yes", "no"},
        {VRvType::giftMoney, "yes", "no"},         {VRvType::gem, "gems", ""},
    };
    StartAdverts(outcome);
    Hear<GameEvents::DoPickAll>([](auto& e) { return "pick " + e.type; });
    Hear<GameEvents::WatchRvEnergyCallBack>([](auto& e) { return Format("energy {0}", e.rewardNumber); });
    Hear<GameEvents::ResetWeeklyChAfterWatchinRV>("reset");
    Hear<GameEvents::VGA_GameStartRvAddStep>([](auto& e) { return Format("steps {0}", e.step); });
    Hear<GameEvents::VGA_ShowRvFail>("no steps");
    Hear<GameEvents::DailyTaskWatchVideoSuccess>("daily");
    Hear<GameEvents::FinishGemRv>("gems");
    VRvExtra extra;
    extra.rewardNumber = 2;
    extra.rewarded = loose([this](bool yes) { heard += yes ? "yes" : "no"; });
    extra.continued = loose([this](bool, bool failed, int n) { heard += failed ? "failed" : Format("on {0}", n); });

    const bool isWatched = outcome == Outcome::Watched || outcome == Outcome::Late;
    for (const Case& kind : cases) {
        SCOPED_TRACE(NameOf(kind.type));
        Send(GameEvents::VGA_ShowRv::Create(kind.type, extra));
        EXPECT_EQ(isMusicOff, outcome != Outcome::NoSdk);
        World::Run(0.1);
        if (outcome == Outcome::EndedEarly) TapOn("提前关闭");
        if (outcome == Outcome::NeverClosed) {
            OpenAndSayNoMore(kind.type);
            World::Run(3);
        }
        if (outcome == Outcome::Silent) World::Run(8);
        if (outcome == Outcome::Late) {
            World::Run(8);
            EXPECT_EQ(Heard(), kind.failed);
            for (int times = 0; times < 2; ++times) TellClosed(kind.type, true);
        }
        World::Run(1);
        Send(GameEvents::VGA_ClaimRvGemRewards::Create(false));
        Send(VelSDK::Ad::VRewardAdClosed::Create(true, "", ""));  // a close too many pays nothing
        World::Run(0.6);
        EXPECT_EQ(Heard(), isWatched ? kind.rewarded : kind.failed);
        EXPECT_EQ(VAdLogic::GetRvType(kind.type)->GetCurrentCount(), isWatched ? 1 : 0);
        EXPECT_FALSE(isMusicOff || IsAdvertShown() || Input::divertedTo);
    }
}

struct AdvertsInALevel : WithAdverts<LiveLevel> {
    void ExpectLostLevelEnds(Outcome outcome) {
        ReachLevel(LEVEL_WITH_INTERSTITIALS);
        StartAdverts(outcome);
        Enter(LEVEL_WITH_INTERSTITIALS);
        Lose();
        if (outcome == Outcome::NeverClosed) Add<Runner>()->Repeat(1, &TouchNothing);
        Leave();
        EXPECT_EQ(Logged("showing interstitial succeeds"), outcome != Outcome::NoSdk);
        EXPECT_EQ(results, List<bool>{false});
        EXPECT_EQ(homecomings, 1);
        EXPECT_FALSE(VAdLogic::ShowingAd());
    }
};

struct AdvertsAtHome : WithAdverts<OnHomeScreen> {
    AdvertsAtHome() {
        ReachLevel(12);
        StartAdverts();
        Enter();
    }
};

struct AdvertsInARoom : WithAdverts<InARoom> {
    void OpenOfferOfTheCat() {
        constexpr int thirdLook = 1083;
        StartAdverts();
        EnterWith(12);
        ASSERT_TRUE(WaitFor("Common_Message_Image_Dialog"));  // the room is full
        VUIManager::GetTop()->CloseDialog();
        World::Run(1);
        Send(GameEvents::VGH_OpenSelectFurniturePanel::Create(thirdLook));
        World::Run(1.5);
        TouchButton("onConfirm", 1);
        ASSERT_EQ(Top(), "Main_Video_Confirm_Dialog");
    }
};

struct AdvertsAndTracking : AdvertsAtHome {
    using Status = ATTrackingManagerAuthorizationStatus;
    AdvertsAndTracking() {
        Fill(VTableManager::GetFeature(), {{{"ID_ID", "1"}, {"ID_IS_IDFA_REQUEST_OPEN", "1"}}});
        TrackingPlatform& platform = VAdIdfaHelp::platform;
        platform.isAndroid = false;
        platform.asksForPermission = [] { return true; };
        platform.status = [this] { return status; };
        platform.request = [this](const Callback<Status>& answer) { answer(status = Status::Authorized); };
        Add<VAdIdfaLogic>();
    }
    Status status = Status::NotDetermined;
};

struct AdvertsInTheGame : RealGame {
    void HavePlayedToLevel15(const std::string& notYetHeardOf = "") {
        EarlierRun([&] {
            Start();
            PassTheOpening();
            HearOfFeatures(notYetHeardOf);
            ReachLevel(15);
            World::Run(2);
        });
    }
};
}  // namespace

TEST_F(Adverts, EveryVideoWatchedToItsEndPaysOnce) { ExpectEveryKindAnswered(Outcome::Watched); }
TEST_F(Adverts, NoVideoEndedEarlyPays) { ExpectEveryKindAnswered(Outcome::EndedEarly); }
TEST_F(Adverts, WhoAsksHearsOfAVideoThatDoesNotOpen) { ExpectEveryKindAnswered(Outcome::NotOpened); }
TEST_F(Adverts, WhoAsksIsAnsweredThoughTheSdkKeepsSilent) { ExpectEveryKindAnswered(Outcome::Silent); }
TEST_F(Adverts, WhoAsksIsAnsweredThoughAVideoNeverTellsThatItHasClosed) {
    ExpectEveryKindAnswered(Outcome::NeverClosed);
}
TEST_F(Adverts, AVideoThatOpensAfterItWasGivenUpPaysOnceToo) { ExpectEveryKindAnswered(Outcome::Late); }
TEST_F(Adverts, WhoAsksIsAnsweredWithoutTheSdk) { ExpectEveryKindAnswered(Outcome::NoSdk); }

TEST_F(Adverts, WhatTheSaveGetsForAVideoIsThereInTheFrameInWhichItEnds) {
    StartAdverts();
    int64_t ended = 0;
    VEventManager::Instance()->Listen<GameEvents::WatchRvSuccess>([&](auto&) { ended = Clock::frame; });
    auto tell = [&](auto&) { return Format("after {0} frames", Clock::frame - ended); };
    Hear<GameEvents::WatchRvEnergyCallBack>(tell);
    Hear<GameEvents::ResetWeeklyChAfterWatchinRV>(tell);
    Hear<GameEvents::DailyTaskWatchVideoSuccess>(tell);
    for (VRvType type : {VRvType::energy, VRvType::resetWeeklyCh, VRvType::addDailyReward}) {
        Watch(type);
        EXPECT_EQ(Heard(), "after 0 frames") << NameOf(type);
    }
}

TEST_F(Adverts, TheDailyLimitLastsOverARestartAndTurnsWithTheDay) {
    StartAdverts();
    for (int view = 0; view < 3; ++view) Watch(VRvType::energy);
    EXPECT_FALSE(IsVideoAvailable(VRvType::energy));

    Destroy(adverts->object);
    Preferences.Reload();
    adverts = Add<VAdLogic>();
    EXPECT_EQ(ViewsLeft(VRvType::energy), 0);

    World::Frame(VTimeUtils::One_Day_Second);
    Send(GameEvents::VGA_PrepareRvForRvType::Create(VRvType::energy));
    EXPECT_TRUE(IsVideoAvailable(VRvType::energy));
    Watch(VRvType::energy);
    EXPECT_EQ(ViewsLeft(VRvType::energy), 2);
}

TEST_F(Adverts, AFullChainOfGemVideosStartsAnewEvenInTime) {
    StartAdverts();
    for (int gems : {2, 3, 5, 2, 3}) {
        Send<GameEvents::WatchGemRv>();
        EXPECT_EQ(GemsOffered(), gems);
        Send<GameEvents::FinishGemRv>();
        EXPECT_GT(GemsOffered(), 0);  // the gem button asks in between
    }
}

TEST_F(Adverts, AChainThatEndedUnderAWrongDateRestsNoLongerThanOthers) {
    StartAdverts();
    Clock::SetUtc(Clock::Utc().AddDays(20));
    for (int watched = 0; watched < 3; ++watched) {
        Send<GameEvents::WatchGemRv>();
        Send<GameEvents::FinishGemRv>();
    }
    ASSERT_FALSE(Ask<GameEvents::CheckWatchGemRvAvailable>());
    Clock::SetUtc(Clock::Utc().AddDays(-20));
    EXPECT_TRUE(Ask<GameEvents::CheckWatchGemRvAvailable>());
}

TEST_F(Adverts, WithoutAChainGemsRiseToTheLastRung) {
    Fill(VTableManager::GetAdsVideoGem(), {});
    Put(VTableManager::GetAdsVideo(), {{{"ID_ID", "gem"}, {"ID_REWARD_PARAM_2", "10"}, {"ID_REWARD_PARAM_3", "20"}}});
    StartAdverts();
    for (int gems : {2, 10, 20, 20}) {
        EXPECT_EQ(GemsOffered(), gems);
        VAdLogic::GetRvType(VRvType::gem)->IncreaseCount();
    }
}

TEST_F(Adverts, WithoutTheirRowGemVideosOfferNothing) {
    StartAdverts();
    Fill(VTableManager::GetAdsVideo(), {{{"ID_ID", "energy"}}});
    EXPECT_EQ(GemsOffered(), 0);
    EXPECT_FALSE(IsVideoAvailable(VRvType::gem));
    Fill(VTableManager::GetAdsVideoGem(), {});
    EXPECT_EQ(GemsOffered(), 0);
}

TEST_F(Adverts, ASecondInterstitialKeepsWhoWaitsForTheFirst) {
    StartAdverts();
    Device().advertSeconds = 3;
    AskForInterstitial("a");
    AskForInterstitial("soon ");
    EXPECT_TRUE(VAdLogic::ShowingAd()) << "nothing may open below it";
    World::Run(2.5);
    Shot("advert");
    AskForInterstitial("b");
    EXPECT_EQ(Heard(), "soon ");
    World::Run(4);
    EXPECT_EQ(Heard(), "ab");
    EXPECT_FALSE(isMusicOff || IsAdvertShown());
}

TEST_F(Adverts, ASecondVideoLeavesNobodyWithoutAnAnswer) {
    StartAdverts();
    for (const char* asker : {"first", "second"}) {
        VRvExtra extra;
        extra.rewarded = loose([this, asker](bool yes) { heard += Format("{0} {1}, ", asker, yes); });
        Send(GameEvents::VGA_ShowRv::Create(VRvType::luckyWheel, extra));
    }
    World::Run(3);
    EXPECT_EQ(Heard(), "first False, second True, ");
}

// Meanwhile he has asked for another video: each pays its own reward, or none.
TEST_F(Adverts, AVideoThatComesLateTakesNothingFromTheNextOne) {
    Hear<GameEvents::WatchRvEnergyCallBack>([](auto& e) { return Format("energy {0}", e.rewardNumber); });
    StartAdverts(Outcome::Silent);
    for (const bool isLateOneWatched : {true, false}) {
        VRvExtra extra;
        extra.rewarded = loose([this](bool yes) { heard += Format(" wheel {0}", yes); });
        Send(GameEvents::VGA_ShowRv::Create(VRvType::energy, {}));
        World::Run(9);
        EXPECT_EQ(Heard(), "energy 0") << "it has not opened";
        Send(GameEvents::VGA_ShowRv::Create(VRvType::luckyWheel, extra));
        TellClosed(VRvType::energy, isLateOneWatched);
        EXPECT_EQ(Heard(), isLateOneWatched ? "energy 1" : "");
        TellClosed(VRvType::luckyWheel, true);
        EXPECT_EQ(Heard(), " wheel True");
    }
}

TEST_F(Adverts, ADateAheadHoldsUpNoDaysOfPlay) {
    user->LastLoginDate = 20991231;
    const int days = user->LoginDayCount;
    StartAdverts();
    EXPECT_EQ(user->LoginDayCount, days + 1);
}

TEST_F(Adverts, OnlyALongAbsenceWithoutAReasonBringsAnInterstitial) {
    StartAdverts();
    auto bringsAdvert = [](double secondsAway) {
        Application::paused(true);
        World::Frame(secondsAway);
        Application::paused(false);
        const bool isShown = IsAdvertShown();
        World::Run(1);
        return isShown;
    };
    EXPECT_FALSE(bringsAdvert(290));
    EXPECT_TRUE(bringsAdvert(310));
    EXPECT_TRUE(bringsAdvert(310));  // the advert's own pause excuses nothing
    VAdLogic::SetLeavingApplicationReason(VAdLogic::PAUSE_FOR_RATING);
    EXPECT_FALSE(bringsAdvert(310));
}

TEST_F(Adverts, AChangeOfRoomsHasItsOwnRest) {
    StartAdverts();
    AskForInterstitial("switch_room");
    World::Run(1);
    World::Frame(50);
    EXPECT_FALSE(adverts->IsInterstitialEnabled("switch_room"));
    EXPECT_TRUE(adverts->IsInterstitialEnabled("level_failed"));
    World::Frame(15);
    EXPECT_TRUE(adverts->IsInterstitialEnabled("switch_room"));
}

TEST_F(Adverts, TheRestAfterAChangeOfRoomsIsNoLongerUnderAWrongDate) {
    StartAdverts();
    auto turnDate = [](double days) {
        Clock::SetUtc(Clock::Utc().AddDays(days));
        VTimeUtils::ResetLocalStableTime();
    };
    turnDate(20);
    AskForInterstitial("switch_room");
    World::Run(1);
    turnDate(-20);
    EXPECT_TRUE(adverts->IsInterstitialEnabled("switch_room"));
}

TEST_F(Adverts, NoTwoLevelsInARowEndInAnInterstitial) {
    StartAdverts();
    auto endsInAdvert = [this](const char* slot) {
        AskForInterstitial(slot);
        World::Run(0.2);
        const bool isShown = IsAdvertShown();
        World::Run(1);
        EXPECT_EQ(Heard(), slot);
        return isShown;
    };
    EXPECT_TRUE(endsInAdvert("level_failed"));
    World::Frame(60);
    EXPECT_FALSE(endsInAdvert("level_failed"));
    World::Frame(60);
    EXPECT_FALSE(endsInAdvert("level_complete"));
    World::Frame(300);
    EXPECT_TRUE(endsInAdvert("challenge_level_failed"));
    World::Frame(600);
    EXPECT_FALSE(endsInAdvert("level_failed"));
}

TEST_F(Adverts, WithoutANetworkThereAreNone) {
    StartAdverts();
    Application::hasNetwork = false;
    AskForInterstitial("level_failed");
    World::Run(0.2);
    EXPECT_FALSE(IsAdvertShown());
    EXPECT_EQ(Heard(), "level_failed");
    Application::hasNetwork = true;
    World::Frame(10);
    AskForInterstitial("level_failed");
    World::Run(0.2);
    EXPECT_TRUE(IsAdvertShown());
    World::Run(1);
}

TEST_F(AdvertsInALevel, ALostLevelEndsAfterItsInterstitial) { ExpectLostLevelEnds(Outcome::Watched); }
TEST_F(AdvertsInALevel, ALostLevelEndsWhenItsInterstitialDoesNotOpen) { ExpectLostLevelEnds(Outcome::NotOpened); }
TEST_F(AdvertsInALevel, ALostLevelEndsWhenItsInterstitialTellsNothing) { ExpectLostLevelEnds(Outcome::Silent); }
TEST_F(AdvertsInALevel, ALostLevelEndsAtATouchWhenItsInterstitialNeverTellsThatItHasClosed) {
    ExpectLostLevelEnds(Outcome::NeverClosed);
}
TEST_F(AdvertsInALevel, ALostLevelEndsWithoutTheSdk) { ExpectLostLevelEnds(Outcome::NoSdk); }

TEST_F(AdvertsInALevel, AVideoGivesMoreMoves) {
    ReachLevel(7);
    StartAdverts();
    Enter(7);
    RunOutOfMoves();
    ASSERT_TRUE(WaitFor("Game_Continue_Rv_Dialog"));
    Hear<GameEvents::EraseIncreaseMove>("moves");
    World::Run(1);
    TapAndWait("看视频 +3步", 3);
    EXPECT_EQ(Heard(), "moves");
    EXPECT_TRUE(RunUntil(&IsPlayable, 10));
}

// Before the video opens he is asked whether he wants to buy moves. His level goes on all the same.
TEST_F(AdvertsInALevel, AVideoGivesMoreMovesThoughItOpensLate) {
    ReachLevel(LEVEL_WITH_INTERSTITIALS);
    StartAdverts();
    Enter(LEVEL_WITH_INTERSTITIALS);
    RunOutOfMoves();
    ASSERT_TRUE(WaitFor("Game_Continue_Rv_Dialog"));
    World::Run(1);
    Device().When(standin::Device::Adverts, "showRewardedVideo", [](auto&) {});
    TapAndWait("看视频 +3步", 9);
    ASSERT_TRUE(WaitFor("Game_Continue_Rv_Dialog"));
    World::Run(1);
    Hear<GameEvents::EraseIncreaseMove>("moves");
    const int64_t gems = user->GetGems();
    Finger finger(ButtonOf("OnPurchase"));
    TellClosed(VRvType::addSteps, true);
    World::Run(0.6);
    finger.Lift();
    World::Run(2);
    EXPECT_EQ(user->GetGems(), gems) << "he has them already";
    EXPECT_EQ(Heard(), "moves");
    EXPECT_TRUE(RunUntil(&IsPlayable, 10));
    EXPECT_FALSE(VUIManager::FindDialogByName("Game_Continue_Rv_Dialog"));
}

TEST_F(AdvertsAtHome, AVideoGivesEnergy) {
    user->energyData->DecreaseEnergy(5);
    const int before = user->energyData->curValue();
    Send(GameEvents::ShowEnergyDialog::Create({}));
    Settle();
    TapAndWait("看视频", 4);
    EXPECT_EQ(user->energyData->curValue(), before + 1);
}

TEST_F(AdvertsAtHome, AChainOfVideosPaysMoreAndMoreGemsAndThenRests) {
    const int64_t before = user->GetGems();
    Shot("gem_button");
    TapAndWait("免费宝石", 1);
    LookAtFront("gem_offer");
    TapAndWait("看视频", 2);
    LookAtFront("gem_reward");
    TapAndWait("领取并再看一个", 3);
    TapAndWait("领取并再看一个", 3);
    EXPECT_FALSE(IsShown("领取并再看一个"));
    TapAndWait("领取", 3);
    EXPECT_EQ(user->GetGems(), before + 2 + 3 + 5);
    EXPECT_EQ((Ask<GameEvents::QueryRvStatus, VRvStatus>()), VRvStatus::Cooldown);
    Shot("gem_rest");

    World::Frame(1800);
    Settle();
    TapAndWait("免费宝石", 2);  // he has left the tick: no offer comes
    EXPECT_TRUE(IsShown("x2"));
    EXPECT_EQ(Top(), "Main_Video_Reward_Dailog");
}

TEST_F(AdvertsAtHome, WhoWantsAVideoHearsThatThereIsNone) {
    const auto hearsIt = [] { return IsShown("暂时没有视频，请稍后再试"); };
    TapAndWait("免费宝石", 1);
    Device().hasAdverts = false;
    TapAndWait("看视频", 1);
    EXPECT_TRUE(hearsIt());
    Device().hasAdverts = true;
    World::Run(5);
    ASSERT_FALSE(hearsIt());
    TapAndWait("免费宝石", 1);
    TapAndWait("看视频", 2);
    Device().hasAdverts = false;
    TapAndWait("领取并再看一个", 1.8);
    EXPECT_TRUE(hearsIt());
}

TEST_F(AdvertsAtHome, RefusingTheShopsOfferPausesOnlyThatOffer) {
    ASSERT_TRUE(Ask<GameEvents::CheckPushGemRvAvailable>());
    Watch(VRvType::gem);
    ASSERT_EQ(Top(), "Main_Video_Dailog");
    Back();
    EXPECT_FALSE(Ask<GameEvents::CheckPushGemRvAvailable>());
    EXPECT_TRUE(Ask<GameEvents::CheckWatchGemRvAvailable>());
}

TEST_F(AdvertsAtHome, TheGemOfferExplainsTheClosedShopEachTimeAndComesBack) {
    VGameRuntime::server.IsIAPEnabled = false;
    TapAndWait("免费宝石", 1);
    const auto offer = VUIManager::GetTop();
    for (int time = 0; time < 2; ++time) {
        Tap("OnNoIAPTipClick");
        Settle();
        ASSERT_EQ(Top(), "Main_Special_Noshop_Dialog");
        Back();
        Settle();
        EXPECT_TRUE(VUIManager::GetTop() == offer);
    }
}

TEST_F(AdvertsAtHome, ATapBesideItsOpeningEndsNoVideo) {
    Device().advertSeconds = 6;
    user->energyData->DecreaseEnergy(5);
    const int before = user->energyData->curValue();
    Send(GameEvents::VGA_ShowRv::Create(VRvType::energy, {}));
    TellOpened(VRvType::energy);
    TouchNothing();
    World::Run(5);
    EXPECT_TRUE(adverts->IsVideoOnScreen());
    World::Run(3);
    EXPECT_EQ(user->energyData->curValue(), before + 1);
}

TEST_F(AdvertsAtHome, NoTouchOrKeyReachesTheGameDuringAnAdvert) {
    Device().advertSeconds = 3;
    Send<GameEvents::VGA_TestShowRv>();
    Tap("OnHome");
    Back();
    EXPECT_EQ(Top(), "Main_Dialog");
    World::Run(3);
    Tap("OnHome");
    EXPECT_NE(Top(), "Main_Dialog");
}

TEST_F(AdvertsInARoom, ALookComesAfterItsVideoAndTheRoomsWait) {
    OpenOfferOfTheCat();
    LookAtFront("look_offer");
    TapAndWait("看视频", 2);
    EXPECT_FALSE(Group(Cat)->hasOwnedSelectShowId(3));
    World::Frame(301);
    World::Run(2);
    EXPECT_TRUE(Group(Cat)->hasOwnedSelectShowId(3));
}

TEST_F(AdvertsInARoom, WhoWaitsForTheFirstLookCanCloseThePanel) {
    StartAdverts();
    EnterWith(11);
    Buy(Cat);
    TryLook(3);
    TouchButton("onConfirm", 1);
    TapAndWait("看视频", 2);
    ASSERT_TRUE(Looks());
    Shot("look_on_its_way");
    HearTips();
    TouchButton("onCancel", 1);
    EXPECT_EQ(Heard(), "正在送来的路上，很快就到");
    EXPECT_FALSE(Looks());
}

TEST_F(AdvertsInARoom, WhereThereIsNoWaitTheLookComesAtOnce) {
    Put(VTableManager::GetRoom(), {{{"ID_ID", "1"}, {"ID_FURNITURE_VIDEO_WAITING", "0"}}});
    OpenOfferOfTheCat();
    TapAndWait("看视频", 2);
    EXPECT_EQ(Group(Cat)->selectShowId(), 3);
}

TEST_F(AdvertsInARoom, ALookThatComesAtOnceIsSavedThoughTheRoomWasLeftDuringTheVideo) {
    Put(VTableManager::GetRoom(), {{{"ID_ID", "1"}, {"ID_FURNITURE_VIDEO_WAITING", "0"}}});
    OpenOfferOfTheCat();
    TapOn("看视频");
    GoHome();
    World::Run(2);
    Restart();
    EXPECT_TRUE(Group(Cat)->hasOwnedSelectShowId(3));
}

TEST_F(AdvertsInARoom, WithoutAVideoTheLookCanBeBought) {
    Device().hasAdverts = false;
    user->ModifyGems(10, true);
    const int64_t before = user->GetGems();
    OpenOfferOfTheCat();
    LookAtFront("look_price");
    TouchButton("Buy", 2);
    EXPECT_TRUE(Group(Cat)->hasOwnedSelectShowId(3));
    EXPECT_EQ(user->GetGems(), before - 10);
}

TEST_F(AdvertsInARoom, TheLooksPriceShowsItsCurrency) {
    Put(VTableManager::GetFurnitureGroup(), {{{"ID_ID", "108"}, {"ID_SHOW_PRICE_TYPE_3", "3"}}});
    Device().hasAdverts = false;
    OpenOfferOfTheCat();
    LookAtFront("look_ticket_price");
    EXPECT_EQ(VUIManager::GetTop()->object->FindBelow<Image>("priceIcon")->sprite, "ticket");
}

TEST_F(AdvertsAtHome, AVideoTurnsOneMoreCardOfAChest) {
    Put(VTableManager::GetGameConfig(), {{{"ID_ID", "1"}, {"ID_LEVEL_CHEST_UNLOCK_LV", "3"}}});
    Put(VTableManager::GetLevelChest(), {{{"ID_ID", "1"},
                                          {"ID_GET_ALL_NEED_GEM", "8"},
                                          {"ID_ITEM_ID_1", "1"},
                                          {"ID_ITEM_NUM_1", "100"},
                                          {"ID_ITEM_WEIGHT_1", "1"},
                                          {"ID_ITEM_ID_2", "1"},
                                          {"ID_ITEM_NUM_2", "20"},
                                          {"ID_ITEM_ID_3", "1"},
                                          {"ID_ITEM_NUM_3", "3"}}});
    AddLogic<VChestLogic>();
    const int64_t coins = user->GetCoins();
    Open<VMainChestOpenDialog>("Main_Chest_Open_Dialog")->Init(VChestType::LEVEL, 1);
    Settle();
    Tap("PickRandomOne");
    LookAtFront("chest_video");
    Tap("OnClicked");
    World::Run(2);
    EXPECT_EQ(user->GetCoins() - coins, 120);
    Reports();
    for (int taps = 0; taps < 2; ++taps) VUIManager::GetTop()->OnClose();
    const std::string told = Reports();
    EXPECT_EQ(told.find("chest_open"), told.rfind("chest_open")) << "two taps close it once: " << told;
    EXPECT_EQ(ViewsLeft(VRvType::levelChest), 2);
}

TEST_F(AdvertsAndTracking, ConsentAtThePromptShowsTheVideoAndNoSettings) {
    Watch(VRvType::energy);
    LookAtFront("tracking");
    EXPECT_EQ(ViewsLeft(VRvType::energy), 3);
    TapAndWait("继续", 2);
    EXPECT_EQ(ViewsLeft(VRvType::energy), 2);
    EXPECT_FALSE(Logged("TryRvShowIdfaDialog OpenAppSetting"));
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(AdvertsAndTracking, WhoHasRefusedIsLedToTheSettingsAndNotAskedSoonAgain) {
    status = Status::Denied;
    Watch(VRvType::energy);
    LookAtFront("tracking_guide");
    TapAndWait("前往设置", 1);
    EXPECT_EQ(ViewsLeft(VRvType::energy), 3);
    Application::paused(true);
    Application::paused(false);
    World::Run(1);
    Watch(VRvType::energy);
    EXPECT_EQ(ViewsLeft(VRvType::energy), 1);
}

TEST_F(AdvertsAndTracking, ALevelsStartTellsThePermissionAsItStands) {
    status = Status::Denied;
    Add<VAdLogic>();
    Send(GameEvents::EraseStartGame::Create(1, {}, {}, {}, 0, {}));
    EXPECT_EQ(reported.Last("ads_privacy"), R"({"step":"","result":"False","slot":"Denied"})");
}

TEST_F(AdvertsInTheGame, APlayerWhoComesBackFindsTheGemButton) {
    EarlierRun([] {
        Start();
        PassTheOpening();
        ReachLevel(8);
        World::Run(2);
    });
    Start();
    World::Run(2);
    ASSERT_EQ(Player().GetLevel(), 8);
    EXPECT_TRUE(IsVideoAvailable(VRvType::gem));
    CloseAll();
    EXPECT_EQ((Ask<GameEvents::QueryRvStatus, VRvStatus>()), VRvStatus::Ok) << VUIManager::DumpUIStack();
    EXPECT_TRUE(IsShown("免费宝石"));
}

TEST_F(AdvertsInTheGame, TheLoginsAdvertLiesOverNothingThatTheLoginBrings) {
    HavePlayedToLevel15();
    Launch();
    ASSERT_TRUE(RunUntil([] { return VAdLogic::ShowingAd(); }));
    while (VAdLogic::ShowingAd()) {
        ASSERT_FALSE(VPopDialogLogic::ShowingPopDialog()) << VUIManager::DumpUIStack();
        World::Frame();
    }
    EXPECT_TRUE(RunUntil([] { return VPopDialogLogic::ShowingPopDialog(); })) << "now they come";
}

TEST_F(AdvertsInTheGame, WhoseDiskIsFullReadsItAfterTheLoginsAdvert) {
    HavePlayedToLevel15();
    Device().On(standin::Device::Utils, "getFileSystemFreeSize", 1000);
    auto isTold = [] { return IsShown("存储空间不足，请清理后再试"); };
    Launch();
    ASSERT_TRUE(RunUntil([] { return VAdLogic::ShowingAd(); }));
    while (VAdLogic::ShowingAd()) {
        ASSERT_FALSE(isTold());
        World::Frame();
    }
    EXPECT_TRUE(RunUntil(isTold, 3));
}

TEST_F(AdvertsInTheGame, WhoHasClosedAWindowThatCameByItselfIsGreetedByNoAdvert) {
    HavePlayedToLevel15("daily_quest");
    Launch();
    ASSERT_TRUE(RunUntil(&VPopDialogLogic::ShowingPopDialog));
    while (VPopDialogLogic::ShowingPopDialog()) {
        VUIManager::OnBackKey();
        World::Run(1);
    }
    EXPECT_FALSE(RunUntil([] { return VAdLogic::ShowingAd(); }, 5));
}

TEST_F(Adverts, ThePauseAfterAnInterstitialIsHisWhoHasSeenIt) {
    constexpr const char* slot = VAdLogic::INTERSTITIAL_SLOT_LEVEL_COMPLETE;
    user->SetFinishedLevel(LEVEL_WITH_INTERSTITIALS);
    StartAdverts(Outcome::Watched);
    AskForInterstitial(slot);
    EXPECT_TRUE(VAdLogic::ShowingAd());
    World::Run(10);
    AskForInterstitial(slot);
    EXPECT_FALSE(VAdLogic::ShowingAd());
    World::Run(10);
    VUserDataLogic::ReplaceRecord(*user);
    AskForInterstitial(slot);
    EXPECT_TRUE(VAdLogic::ShowingAd());
    World::Run(10);
}
