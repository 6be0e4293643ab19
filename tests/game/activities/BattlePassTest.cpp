#include "engine/io/Store.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pass/VBattlePassBubble.h"
#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/pass/VBattlePassItemChild.h"
#include "game/activities/pass/VBattlePassSpeicalRewardItem.h"
#include "game/activities/pass/VMainBattlePassDialog.h"
#include "game/activities/pass/VMainBattlePassValentineDialog.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/playerdata/EnergyData.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/story/VIntroGroup.h"
#include "game/story/tutorials/VIntroMask.h"
#include "tests/Finger.h"
#include "tests/game/activities/AtItsOpening.h"
#include "tests/game/activities/InOneEvent.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/home/Homes.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/resources/Bundles.h"
#include "tests/game/shell/Pop.h"

namespace {
using Pass = VBattlePassHelper;
constexpr int SEASON_DAYS = 28, PLAIN_SEASON = 1011, FOREST_SEASON = 1012;

struct BattlePass : AtItsOpening {
    static constexpr int COIN = 1, HEAD_PICTURE = 7;  // of the paid reward of the first level
    BattlePass() { OnTheCalendar::SetGameTime(GameDate::Of(2026, 3, 4, 12)); }
    static void BeginWithTheForest() {
        OnTheCalendar::PutOnCalendar("battle_pass", {FOREST_SEASON, PLAIN_SEASON}, SEASON_DAYS);
    }
    // A player whose levels have just opened the pass.
    void MeetPass(bool withTutorial = false) {
        PlayUntil(10, [withTutorial] {
            if (withTutorial) Player().SetFTENotPassed(VIntroGroup::IntroBattlepassBasicHelp);
        });
    }
    static std::string ComeFromALevel() {  // which tells of a new season, as his start may have been about other things
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass));
        return GoOn();
    }
    static void HearOfTheSeason() {  // and no further: its dialog is in front
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass));
        ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Battle_Pass_Start_Dialog"); })) << VUIManager::DumpUIStack();
        World::Run(1);
    }
    static VBattlePassData& Season() { return *Player().battlePassData; }

    static void OpenPass() {
        Send<GameEvents::ClickBattlePassIcon>();
        World::Run(2);
        ASSERT_EQ(Top(), "Main_Battle_Pass_Dialog");
    }
    // The dialog remembers more levels than he has reached, as after another season, and so shows none open.
    static void CelebrateNothing() { Preferences.SetInt(VMainBattlePassDialog::LAST_OPEN_LEVEL, 9); }
    // The index counts along the strip: the reward of level 0, then the paid and the free one of each level.
    static Ref<SceneObject> Reward(int index) {
        return VUIManager::GetTop()->object->GetBelow<VBattlePassItemChild>()[index]->object;
    }
    static void TapReward(int index) {
        TapOn(Reward(index));
        World::Run(1);
    }
    static void TapLastClaim() {  // the others may lie beyond the edge of the strip
        Ref<SceneObject> last;
        for (const auto& button : VUIManager::GetTop()->object->GetBelow<Button>())
            if (button->handler == "OnClaim" && (!last || button->object->WorldPosition().x > last->WorldPosition().x))
                last = button->object;
        TapOn(last);
        World::Run(1);
    }
    static void Score(int score) { Send(GameEvents::BattlePassAddScore::Create(score)); }
    static void ReachTheLastLevel() { Score(Pass::GetScoreByLevel(Pass::GetBattlePassMaxLevel()) - Season().score); }
    static bool Claim(int level, bool isFree) {
        auto answer = std::make_shared<bool>();
        Send(GameEvents::ClaimBattlePassReward::Create(level, isFree, false,
                                                       loose([answer](bool success, int) { *answer = success; })));
        return *answer;
    }
    static void BeginLevel() {
        Send(GameEvents::EraseDirectlyStart::Create(11));
        ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable)) << VUIManager::DumpUIStack();
    }
    static void LoseLevel() {
        BeginLevel();
        LiveLevel::Play().CostMoveOrTime(999);
        LiveLevel::BeginMove();
        auto isHome = [] { return !LiveLevel::Controller() && IsOpen("Main_Dialog"); };
        for (int closed = 0; closed < 12 && !RunUntil(isHome, 2); ++closed)
            if (LiveLevel::Top() != VMatch3::VEraseGameDialog::NAME) VUIManager::GetTop()->OnClose();
        ASSERT_TRUE(isHome()) << VUIManager::DumpUIStack();
    }
    static void WinLevel() {
        BeginLevel();
        LiveLevel::ReachGoal();
        ASSERT_TRUE(LiveLevel::WaitFor("Game_Level_Complete_Dialog")) << VUIManager::DumpUIStack();
        World::Run(1);
        LiveLevel::Tap("OnContinue");
        ASSERT_TRUE(RunUntil([] { return !LiveLevel::Controller() && IsOpen("Main_Dialog"); }));
    }
    static void LookAtCalendar() {
        Send(GameEvents::ActivityStateUpdated::Create(Pass::ActivityTag, VActivityState::Running, PLAIN_SEASON, -1));
    }
    static bool OffersDialog() { return bool(Pop(VPopEvent::battlepass_detail, VPopCondition::m3_pass)); }
    static bool IsOn(const char* node) {
        return GameUtils::FindChildRecursive(VUIManager::GetTop()->object, node)->Active();
    }
    // Everything that the first levels of the season pay.
    static int64_t SumOf(int kindOfItem, int levels, bool withPaid) {
        int64_t sum = 0;
        for (int level = 0; level <= levels; ++level) {
            auto row = Pass::GetBattlePassLevelEntry(Season().battlePassId(), level);
            sum += VChestUtils::GetRewards(row->ChestFreeId).Get(kindOfItem);
            if (withPaid && level > 0) sum += VChestUtils::GetRewards(row->ChestPaidId).Get(kindOfItem);
        }
        return sum;
    }
};
}  // namespace

TEST_F(BattlePass, AWholeSeasonPaysEachRewardOnceWhateverIsKilled) {
    constexpr int REACHED = 9;
    constexpr const char* COINS_BEFORE = "coins_before";
    MeetPass();
    EarlierRun([] {
        ComeHome();
        EXPECT_NE(ComeFromALevel().find("Main_Battle_Pass_Start_Dialog"), std::string::npos);
        WinLevel();
        EXPECT_TRUE(InOneEvent::RunUntilOpen("Main_Battle_Pass_Dialog")) << "he has reached a new level of it";
        GoOn();
        EXPECT_EQ(Season().score, 6) << "of a first try, in an hour of double points";
        Preferences.SetInt(COINS_BEFORE, static_cast<int>(Player().GetCoins()));
        Preferences.Save();
        OpenPass();
        EXPECT_EQ(Pass::GetRewardsNotClaimed(), List<int>({0, 1, 2}));
        Tap("OnClaim");
        EXPECT_EQ(Pass::GetRewardsNotClaimed(), List<int>({0, 2}));
    });
    EarlierRun([] {
        ComeHome();
        EXPECT_FALSE(Claim(1, true));
        EXPECT_TRUE(Claim(0, true));
        EXPECT_FALSE(Claim(2, false)) << "without the pass";
        Score(Pass::GetScoreByLevel(4));
        OpenPass();
        World::Run(8);
        Tap("OnCredit");
        Tap("OnBuy");
        Pay();
        EXPECT_TRUE(Season().isBoughtCredit);
        EXPECT_TRUE(Season().NeedSendBrandGiftMsg) << "for the club that he may join";
        EXPECT_TRUE(Claim(4, false));
        World::Frame();
    });
    EarlierRun([] {
        ComeHome();
        EXPECT_TRUE(Season().isBoughtCredit);
        EXPECT_FALSE(Claim(4, false));
        EXPECT_TRUE(Claim(4, true));
        Score(Pass::GetScoreByLevel(REACHED) - Season().score);
        World::Run(1);
    });
    OnTheCalendar::Skip(SEASON_DAYS * VTimeUtils::One_Day_Second);
    Arrive();
    const int64_t due = Preferences.GetInt(COINS_BEFORE) + SumOf(COIN, REACHED, true);
    const std::string met = GoOn();
    EXPECT_NE(met.find("Main_Chest_Reward_Dialog Main_Change_New_Avatar_Dialog Main_Battle_Pass_Finish_Dialog "),
              std::string::npos)
        << met;
    EXPECT_EQ(Player().GetCoins(), due);

    EXPECT_EQ(Season().battlePassId(), 2);
    Send<GameEvents::OpenBattlePassStartDialog>();
    EXPECT_EQ(GoOn(), "Main_Battle_Pass_Start_Dialog ");
    EXPECT_EQ(Season().score, 0);
    EXPECT_FALSE(Season().isBoughtCredit);
    EXPECT_EQ(Player().GetCoins(), due);
}

TEST_F(BattlePass, IsAtStakeInALevelOnlyForWhoHasMetIt) {
    MeetPass();
    ComeHome();
    ComeFromALevel();
    BeginLevel();
    auto isAtStake = [] {
        return VMatch3::VEraseStepHelper::AtStake(Pass::ActivityTag, LiveLevel::Play()).has_value();
    };
    EXPECT_TRUE(isAtStake());
    Season().alreadyShowStartDialog = Season().Poped = false;
    EXPECT_FALSE(isAtStake());
}

TEST_F(BattlePass, TheNextSeasonWaitsForNoWindow) {
    constexpr int REACHED = 4;
    MeetPass();
    EarlierRun([] {
        ComeHome();
        Score(Pass::GetScoreByLevel(REACHED));
        Preferences.SetInt("coins_due", static_cast<int>(Player().GetCoins() + SumOf(COIN, REACHED, false)));
        OnTheCalendar::PassDays(SEASON_DAYS);
        EXPECT_FALSE(Pass::IsActivityOpen());
        World::Run(1);
    });
    Network().holds = [](const WebRequest& request) { return request.url.ends_with("/get_dyn_tables"); };
    Arrive();
    VPopDialogLogic::CountWindow();  // no further one opens by itself
    GoOn();
    EXPECT_EQ(Player().GetCoins(), Preferences.GetInt("coins_due")) << "also when the calendar comes late";
    EXPECT_EQ(Season().battlePassId(), 2);
}

TEST_F(BattlePass, ASeasonBeginsAsSoonAsCalendarAndBundleHaveCome) {
    MeetPass();
    EarlierRun([] {
        ComeHome();
        Claim(0, true);
        World::Run(1);
    });
    OnTheCalendar::Skip(SEASON_DAYS * VTimeUtils::One_Day_Second);
    bool isOnItsWay = true;
    Network().holds = [&](const WebRequest& request) { return isOnItsWay && request.url.ends_with("/get_dyn_tables"); };
    Arrive();
    GoOn();
    EXPECT_FALSE(Pass::IsActivityOpen());
    Bundles::Set("battle_pass_forest", VResourceStatus::BundleUnuse);
    isOnItsWay = false;
    World::Run(5);
    EXPECT_EQ(Season().battlePassId(), 2);
}

TEST_F(BattlePass, WhatHeHasSeenOpenIsKnownHoweverHeLeft) {
    MeetPass();
    ComeHome();
    CelebrateNothing();
    Score(Pass::GetScoreByLevel(2));
    OpenPass();
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_EQ(Season().unlockRewardLevel, 2);
    Score(Pass::GetScoreByLevel(4) - Season().score);
    OpenPass();
    ASSERT_TRUE(IsOn("whiteMask"));
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_EQ(Season().unlockRewardLevel, 4);
}

TEST_F(BattlePass, ASeasonThatIsBegunByHandPaysTheLastOneFirst) {
    constexpr int REACHED = 4;
    MeetPass();
    ComeHome();
    Score(Pass::GetScoreByLevel(REACHED));
    const int64_t due = Player().GetCoins() + SumOf(COIN, REACHED, false);
    const auto end = Shared<int>::Make(0);
    VEventManager::Instance()->Listen<BiEvents::VGB_BattlePassState>([end](auto& e) { *end = e.endTime; });
    OnTheCalendar::PassDays(SEASON_DAYS);
    Send<GameEvents::OpenBattlePassStartDialog>();
    const std::string met = GoOn();
    EXPECT_LT(met.find("Main_Battle_Pass_Finish_Dialog"), met.find("Main_Battle_Pass_Start_Dialog")) << met;
    EXPECT_EQ(Season().battlePassId(), 2);
    EXPECT_EQ(Player().GetCoins(), due);
    EXPECT_EQ(*end, Player().calenderData->GetRunningEvent(Season().eventId())->endTime()) << "a day, as 20240309";
}

TEST_F(BattlePass, APassThatIsPaidInTheNextSeasonPaysForTheLevelsOfItsOwn) {
    constexpr int REACHED = 9;
    MeetPass();
    ComeHome();
    Score(Pass::GetScoreByLevel(REACHED));
    const int64_t paid = SumOf(COIN, REACHED, true) - SumOf(COIN, REACHED, false);
    ASSERT_GT(paid, 0);
    const std::string order = Order(Pass::GetBattlePassIapEntry()->Id);
    OnTheCalendar::PassDays(SEASON_DAYS);
    GoOn();
    Send<GameEvents::OpenBattlePassStartDialog>();
    GoOn();
    ASSERT_EQ(Season().battlePassId(), 2);
    const int64_t before = Player().GetCoins();
    for (int times = 0; times < 2; ++times) {
        MarkPaid(order);
        Report(VPayResult::PAY_VERIFY, order);
        GoOn();
        EXPECT_EQ(Player().GetCoins(), before + paid) << times;
    }
    EXPECT_FALSE(Season().isBoughtCredit);
}

TEST_F(BattlePass, ALatePassPaysSomethingElseForALookThatHeHas) {
    MeetPass();
    ComeHome();
    Player().headIconManagerData->Add(VDecoratorType::HeadSculpture, HEAD_PICTURE);
    Score(Pass::GetScoreByLevel(1));
    const std::string order = Order(Pass::GetBattlePassIapEntry()->Id);
    OnTheCalendar::PassDays(SEASON_DAYS);
    GoOn();
    Send<GameEvents::OpenBattlePassStartDialog>();
    GoOn();
    List<int> got;
    VEventManager::Instance()->Listen<GameEvents::UserAddItem>([&got](auto& e) { got.push_back(e.itemId); });
    MarkPaid(order);
    Report(VPayResult::PAY_VERIFY, order);
    GoOn();
    constexpr int booster = 11;
    EXPECT_EQ(got, List<int>{booster});
}

TEST_F(BattlePass, APassThatCameTooLateForAnythingIsTheNextSeasons) {
    MeetPass();
    ComeHome();
    const std::string order = Order(Pass::GetBattlePassIapEntry()->Id);
    OnTheCalendar::PassDays(SEASON_DAYS);
    GoOn();
    MarkPaid(order);
    Report(VPayResult::PAY_VERIFY, order);
    World::Run(1.5);
    EXPECT_TRUE(IsShown("这一季已经结束，通行证会在下一季自动生效"));
    GoOn();
    Send<GameEvents::OpenBattlePassStartDialog>();
    GoOn();
    EXPECT_EQ(Season().battlePassId(), 2);
    EXPECT_TRUE(Season().isBoughtCredit);
}

// He has gone on once before, for gems.
TEST_F(BattlePass, WhoBuysItOutOfMovesPlaysOnWithTheMovesThatItPromises) {
    MeetPass();
    ComeHome();
    Player().ModifyGems(200, true);
    BeginLevel();
    const auto runOutOfMoves = [] {
        LiveLevel::Play().moveLeft = 1;
        LiveLevel::BeginMove();
        ASSERT_TRUE(LiveLevel::WaitFor("Game_Continue_Dialog")) << VUIManager::DumpUIStack();
        World::Run(1);
    };
    runOutOfMoves();
    LiveLevel::Tap("OnPurchase");
    ASSERT_TRUE(LiveLevel::Settle());
    runOutOfMoves();
    EXPECT_TRUE(IsShown("解锁通行证，立即增加5步"));
    Tap("OnClick");
    Tap("OnBuy");
    Pay();
    for (int card = 0; Top() == "Main_Battle_Pass_Get_Dialog" && card < 4; ++card) Tap("OnClick");
    World::Run(1);
    Tap("OnClose");  // its gift
    World::Run(3);
    Shot("pass_out_of_moves_bought");
    const int64_t gems = Player().GetGems();
    LiveLevel::Tap("OnPurchase");
    ASSERT_TRUE(LiveLevel::Settle());
    EXPECT_EQ(LiveLevel::Play().moveLeft, 5);
    EXPECT_EQ(Player().GetGems(), gems);
}

TEST_F(BattlePass, ItsScreensInAllTheirStates) {
    MeetPass();
    ComeHome();
    OpenPass();
    LookAt("pass_first");
    TapReward(3);
    LookAt("pass_tip");
    TapReward(7);
    LookAt("pass_contents");
    TapReward(0);
    LookAt("pass_claimed");
    World::Run(1);
    Tap("OnClose");
    Tap("OnHelp");
    LookAt("pass_help");
    VUIManager::OnBackKey();
    World::Run(1);
    Tap("OnClickScore");
    LookAt("pass_level_help");
    VUIManager::OnBackKey();
    World::Run(1);
    Tap("OnClick");
    LookAt("pass_buy");
    Tap("OnHelp");
    LookAt("pass_buy_help");
    VUIManager::OnBackKey();
    World::Run(1);
    Tap("OnBuy");
    Pay();
    LookAt("pass_card_1");
    Tap("OnClick");
    LookAt("pass_card_2");
    Tap("OnClick");
    LookAt("pass_card_3");
    Tap("OnClick");
    World::Run(1);
    LookAt("pass_extra");
    Tap("OnClose");
    World::Run(1);
    LookAt("pass_just_bought");
    Tap("OnClose");
    Score(10);
    Send<GameEvents::ClickBattlePassIcon>();
    for (const char* moment : {"pass_trail", "pass_lock", "pass_opened", "pass_counting"}) {
        World::Run(1.3);
        Shot(moment);
    }
    World::Run(4);
    LookAt("pass_bought");
}

TEST_F(BattlePass, OneNewLevelSlidesPastItsLockAndItsRewardCanBeTaken) {
    MeetPass();
    ComeHome();
    Claim(0, true);
    OpenPass();
    Tap("OnClose");
    Score(Pass::GetScoreByLevel(1));
    OpenPass();
    ASSERT_TRUE(IsOn("whiteMask"));
    for (int moment = 0; moment < 6; ++moment) {
        Shot(Format("pass_one_level_{0}", moment));
        World::Run(0.7);
    }
    ASSERT_TRUE(RunUntil([] { return !IsOn("whiteMask"); }, 10));
    World::Run(1);
    LookAt("pass_one_level");
    EXPECT_EQ(Pass::GetRewardsNotClaimed(), List<int>({1}));
    Tap("OnClaim");
    EXPECT_FALSE(Pass::HasRewardNotClaimed());
}

TEST_F(BattlePass, AHeadPictureThatIsTakenShowsItself) {
    MeetPass();
    ComeHome();
    Season().isBoughtCredit = true;
    Score(Pass::GetScoreByLevel(1));
    CelebrateNothing();
    OpenPass();
    TapReward(1);
    EXPECT_EQ(Top(), "Main_Change_New_Avatar_Dialog");
    LookAt("pass_head_picture");
    EXPECT_TRUE(Season().IsRewardClaimed(1, false));
}

TEST_F(BattlePass, PaysSomethingElseToWhoHasItsHeadPictureFromAnEarlierSeason) {
    MeetPass();
    ComeHome();
    Player().headIconManagerData->Add(VDecoratorType::HeadSculpture, HEAD_PICTURE);
    Season().isBoughtCredit = true;
    Score(Pass::GetScoreByLevel(1));
    CelebrateNothing();
    OpenPass();
    TapReward(1);
    EXPECT_EQ(Top(), "Main_Chest_Reward_Dialog");
    LookAt("pass_in_place_of_a_picture");
    CloseAll();
    OpenPass();
    EXPECT_TRUE(Reward(1)->FindBelow("check")->Active());
    EXPECT_FALSE(Reward(1)->FindBelow("avatarRoot")->Active()) << "what was paid, not the picture";
    LookAt("pass_paid_in_place_of_a_picture");
}

TEST_F(BattlePass, SaysThatItsLastLevelIsReached) {
    MeetPass();
    ComeHome();
    ReachTheLastLevel();
    OpenPass();
    World::Run(10);
    LookAt("pass_complete");
    EXPECT_TRUE(IsShown(GameUtils::Localization("TID_UI_FESTIVAL_COMPLETE")));
}

TEST_F(BattlePass, AnHourOfDoublePointsIsAnnouncedOnceAndLeadsIntoTheLevel) {
    const auto announced = [] { return Pop(VPopEvent::battle_pass_double_points, VPopCondition::logged_in); };
    MeetPass();
    ComeHome();
    VBattlePassDoublePointHelper::EventData()->Poped = false;
    ASSERT_TRUE(announced());
    World::Run(1);
    LookAt("double_points_announced");
    Tap("OnPlay");
    World::Run(1);
    EXPECT_EQ(Top(), "Game_Start_Dialog") << VUIManager::DumpUIStack();
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_FALSE(announced());
}

TEST_F(BattlePass, RewardsWithTheSameChestEachHaveTheirBubble) {
    MeetPass();
    ComeHome();
    auto level = Pass::GetBattlePassLevelEntry(Season().battlePassId(), 2);
    const_cast<int&>(level->ChestPaidId) = level->ChestFreeId;
    OpenPass();
    List<std::string> tips;
    for (int reward : {3, 4}) {
        TapReward(reward);
        for (auto& bubble : VUIManager::GetTop()->object->GetBelow<VBattlePassBubble>())
            if (bubble->object->Active()) tips.push_back(bubble->Description->text);
    }
    ASSERT_EQ(tips.Count(), 2);
    EXPECT_NE(tips[0], tips[1]) << "one takes the pass, the other more levels";
}

TEST_F(BattlePass, ATipStaysOnTheScreenAndPointsAtItsReward) {
    MeetPass();
    ComeHome();
    OpenPass();
    const Box screen = Rect::AreaOf(nullptr);
    const auto view = VUIManager::GetTop()->object;
    const Ref<SceneObject> reward = view->GetBelow<VBattlePassItemChild>()[3]->object;
    for (float x : {screen.Min().x + 60, 0.f, screen.Max().x - 60}) {
        SCOPED_TRACE(x);
        reward->position.x += x - reward->WorldPosition().x;
        Send(GameEvents::ShowBattlePassBubble::Create(reward, true, "a tip of many words for one line", -1, int(x)));
        const auto tips = view->GetBelow<VBattlePassBubble>();
        ASSERT_EQ(tips.Count(), 1);
        const Box area = tips[0]->object->FindBelow<Rect>("bubble")->WorldArea();
        EXPECT_GE(area.Min().x, screen.Min().x);
        EXPECT_LE(area.Max().x, screen.Max().x);
        EXPECT_NEAR(tips[0]->object->FindBelow("arrowImg")->WorldPosition().x, x, 1);
    }
}

TEST_F(BattlePass, TheThemedLookCatchesUpWithWhatWasWon) {
    BeginWithTheForest();
    MeetPass();
    ComeHome();
    Score(14);
    Season().unlockRewardLevel = 3;
    OpenPass();
    Shot("forest_catching_up");
    World::Run(0.6);
    Shot("forest_unlocking");
    World::Run(4);
    LookAt("forest");
    TapLastClaim();
    LookAt("forest_claim_without_pass");
    World::Run(1);
    Tap("OnBuyPassport");
    EXPECT_EQ(Top(), "Main_Battle_Pass_Buy_Dialog");
    VUIManager::OnBackKey();
    World::Run(1);
    Tap("OnReward");
    LookAt("forest_preview");
    auto preview = VUIManager::GetTop()->object->GetBelow<VBattlePassSpeicalRewardItem>()[0]->object;
    EXPECT_FALSE(GameUtils::FindChildRecursive(preview, "avatarRoot")->ActiveItself()) << "it has shown a frame before";
    Tap("OnCredit");
    LookAt("forest_buy");
    const auto paid = Pass::GetBattlePassTotalItemNum(Season().battlePassId(), true);
    EXPECT_TRUE(IsShown(Format("X{0}", paid.Get(VItemType::GEM))));
    Tap("OnClickExtraHelp");
    LookAt("forest_steps_help");
    VUIManager::OnBackKey();
    World::Run(1);
    VUIManager::OnBackKey();
    World::Run(1);
    Tap("OnClose");
    EXPECT_EQ(Top(), "Main_Dialog");
    VUIManager::PushDialog<VGameDialogBase>("Main_Shop_Dialog");
    World::Run(1);
    LookAt("pass_in_shop");
    EXPECT_TRUE(IsShown("森林通行证"));
    Tap("OnClose");
    Pass::SetLastScore(6);
    Send(PopDialogEvents::PopCondition::Create(VPopCondition::enter_home, {}));
    World::Run(0.6);
    Shot("pass_home_score");
    EXPECT_TRUE(IsShown("+6"));
    World::Run(3);
    Send(GameEvents::ErasePrepare::Create(11));
    World::Run(2);
    LookAt("level_start_double");
    VUIManager::OnBackKey();
    World::Run(2);

    ReachTheLastLevel();
    OpenPass();
    World::Run(6);
    LookAt("forest_complete");
    EXPECT_TRUE(IsShown("30级奖励")) << "the next special one";
    EXPECT_TRUE(IsShown(GameUtils::Localization("TID_UI_FESTIVAL_COMPLETE")));
    Tap("OnClose");
    VUIManager::PushDialog<VGameDialogBase>("Main_Battle_Pass_Finish_Dialog", {.bundleName = "battle_pass_forest"});
    World::Run(1);
    LookAt("forest_finish");
    Tap("OnClose");
    VBattlePassDoublePointHelper::ShowMainDialog(true);
    World::Run(1);
    LookAt("double_points");
}

TEST_F(BattlePass, OnlyABoughtPassTakesEnergyWithItAndItBringsThatBack) {
    MeetPass();
    ComeHome();
    EnergyData& energy = *Player().energyData;
    energy.IncreaseEnergy(3, false);
    for (int times = 0; times < 2; ++times) Send<GameEvents::BattlePassEnd>();
    EXPECT_EQ(energy.curValue(), 8) << "a gift";

    LookAtCalendar();
    Send<GameEvents::BattlePassBuy>();
    EXPECT_EQ(energy.curValue(), 13);
    energy.DecreaseEnergy(4);
    for (int times = 0; times < 2; ++times) Send<GameEvents::BattlePassEnd>();
    EXPECT_EQ(energy.curValue(), 5);
    for (int times = 0; times < 2; ++times) LookAtCalendar();
    EXPECT_EQ(energy.curValue(), 9);
    EXPECT_EQ(Season().LastEnergy, 0);

    energy.IncreaseEnergy(11, false);
    Send<GameEvents::BattlePassEnd>();
    EXPECT_EQ(energy.curValue(), 15) << "what friends sent stays";
    LookAtCalendar();
    EXPECT_EQ(energy.curValue(), 20);
}

TEST_F(BattlePass, EnergyThatASeasonTookAtItsEndComesBackWithTheNext) {
    MeetPass();
    ComeHome();
    Send<GameEvents::BattlePassBuy>();
    EnergyData& energy = *Player().energyData;
    energy.IncreaseEnergy(20 - energy.curValue(), false);
    OnTheCalendar::PassDays(SEASON_DAYS);
    GoOn();
    EXPECT_EQ(energy.curValue(), 15);
    Send<GameEvents::OpenBattlePassStartDialog>();
    GoOn();
    ASSERT_EQ(Season().battlePassId(), 2);
    EXPECT_EQ(energy.curValue(), 20);
}

TEST_F(BattlePass, EachFurtherAttemptScoresLess) {
    MeetPass();
    ComeHome();
    LoseLevel();
    GoOn();
    EXPECT_EQ(Season().score, 0);
    WinLevel();
    EXPECT_EQ(Season().score, 4);
}

TEST_F(BattlePass, ASeasonPaysWhatIsLeftAlsoWithoutItsBundle) {
    MeetPass();
    ComeHome();
    Score(3);
    const int64_t due = Player().GetCoins() + SumOf(COIN, 1, false);
    OnTheCalendar::PassDays(SEASON_DAYS);
    Bundles::Set("battle_pass", VResourceStatus::DownloadWait);
    Send(PopDialogEvents::PopCondition::Create(VPopCondition::logged_in, {}));
    World::Run(3);
    LookAt("pass_missed");
    EXPECT_EQ(Player().GetCoins(), due);
    EXPECT_TRUE(GoOn().starts_with("Main_Chest_Reward_Dialog "));
}

TEST_F(BattlePass, ASeasonPaysWhatIsLeftAlsoWhenItsRowsAreGone) {
    MeetPass();
    ComeHome();
    Score(Pass::GetScoreByLevel(4));
    Season().isBoughtCredit = true;
    const int64_t due = Player().GetCoins() + SumOf(COIN, 4, true);
    ASSERT_GT(SumOf(COIN, 4, true), SumOf(COIN, 4, false));
    auto& passes = VTableManager::GetBattlePass();
    passes.LoadTable(Join(VTableManager::GetBattlePassByID(2)->strCol, "\t"));
    Put(VTableManager::GetEvent(),
        {{{"ID_ID", std::to_string(Season().eventId())}, {"ID_EVENT_PARAM", "tidied away"}}});
    OnTheCalendar::PassDays(SEASON_DAYS);
    ComeFromALevel();
    EXPECT_EQ(Season().battlePassId(), 2);
    EXPECT_EQ(Player().GetCoins(), due);
}

TEST_F(BattlePass, WhatWasBoughtInASeasonWhoseRowsAreTakenBackIsStillHis) {
    MeetPass();
    ComeHome();
    Score(Pass::GetScoreByLevel(2));
    Season().isBoughtCredit = true;
    const int due = Pass::GetRewardsNotClaimed().Count();
    Season().GoOnWith(3, 1013);  // which only newer tables had
    LookAtCalendar();
    EXPECT_EQ(Season().battlePassId(), 1);
    EXPECT_EQ(Pass::GetRewardsNotClaimed().Count(), due);
    OpenPass();
    LookAt("pass_taken_back");
}

TEST_F(BattlePass, ASeasonThatWaitsForItsBundleIsNotOver) {
    MeetPass();
    ComeHome();
    Score(6);
    Bundles::Set("battle_pass", VResourceStatus::DownloadWait);
    EXPECT_FALSE(OffersDialog());
    EXPECT_EQ(Season().state(), VPeriodState::CLOSE);
    EXPECT_FALSE(Season().isFinished);
    EXPECT_EQ(Pass::GetRewardsNotClaimed().Count(), 3);
    Bundles::Set("battle_pass", VResourceStatus::BundleReady);
    EXPECT_TRUE(OffersDialog()) << "the new levels";
    EXPECT_EQ(Season().score, 6);
}

TEST_F(BattlePass, ItEndsAtTheGamesMidnightInEveryZoneAndDoublePointsRunAnHourADay) {
    Clock::zone = 0;
    MeetPass();
    ComeHome();
    EXPECT_EQ(Pass::GetEndTime(), ServerTime::Of(GameDate::Of(2026, 4, 1)));

    auto comeHome = [] { Send(PopDialogEvents::PopCondition::Create(VPopCondition::enter_home, {})); };
    OnTheCalendar::PassDays(1);
    comeHome();
    comeHome();
    EXPECT_TRUE(VBattlePassDoublePointHelper::IsActivityOpen()) << "in its first second too";
    EXPECT_EQ(Pass::CalcAddScore(11, VMatch3::VGameMode::NORMAL, false), 6);
    OnTheCalendar::Skip(3600);
    World::Run(1.1);
    comeHome();
    EXPECT_FALSE(VBattlePassDoublePointHelper::IsActivityOpen());
    EXPECT_EQ(Pass::CalcAddScore(25, VMatch3::VGameMode::NORMAL, false), 6) << "a hard one";
    EXPECT_EQ(Pass::CalcAddScore(10, VMatch3::VGameMode::MASTER, false), 3);
    OnTheCalendar::Skip(3 * 3600);
    comeHome();
    EXPECT_FALSE(VBattlePassDoublePointHelper::IsActivityOpen());
}

TEST_F(BattlePass, TheDialogBeforeALevelPromisesDoublePointsOnlyWhileTheyRun) {
    MeetPass();
    ComeHome();
    Send(GameEvents::ErasePrepare::Create(Player().GetLevel()));
    World::Run(2);
    EXPECT_TRUE(IsOn("extraRewardPanel"));
    OnTheCalendar::Skip(3600);
    World::Run(3);
    EXPECT_FALSE(IsOn("extraRewardPanel"));
}

TEST_F(BattlePass, NothingIsSavedWhileThePlayerOnlyLooksAtAnHourOfDoublePoints) {
    constexpr const char* saved = "save user data!";
    MeetPass();
    ComeHome();
    World::Run(10);
    Log::lines.clear();
    World::Run(10);
    EXPECT_TRUE(VBattlePassDoublePointHelper::IsActivityOpen());
    EXPECT_FALSE(Log::Has(saved));
    Player().ModifyCoins(1, true);
    World::Run(1);
    EXPECT_TRUE(Log::Has(saved)) << "as soon as something changes";
}

TEST_F(BattlePass, ALevelWithoutANewScoreUnlocksAtOnce) {
    BeginWithTheForest();
    MeetPass();
    ComeHome();
    Score(14);
    Preferences.SetInt(VMainBattlePassValentineDialog::LOCAL_BATTLE_PASS_LAST_OPEN_LEVEL, 2);
    Preferences.SetInt(VMainBattlePassValentineDialog::LOCAL_BATTLE_PASS_LAST_OPEN_SCORE, 14);
    OpenPass();
    EXPECT_FALSE(IsOn("whiteMask"));
    EXPECT_EQ(Season().unlockRewardLevel, 4);
}

TEST_F(BattlePass, ATapEndsTheShowOfNewLevels) {
    MeetPass();
    ComeHome();
    Score(Pass::GetScoreByLevel(4));
    OpenPass();
    ASSERT_TRUE(IsOn("whiteMask"));
    TapOn(VUIManager::GetTop()->object->FindBelow("whiteMask"));
    World::Run(0.5);
    EXPECT_FALSE(IsOn("whiteMask"));
    World::Run(1);
    LookAt("pass_show_skipped");
}

TEST_F(BattlePass, IsNotAnnouncedToWhoHasOpenedOrBoughtIt) {
    MeetPass();
    ComeHome();
    for (const std::string already : {"neither", "opened", "bought"}) {
        SCOPED_TRACE(already);
        if (already == "bought") Send<GameEvents::BattlePassBuy>();
        Season().alreadyShowStartDialog = false;  // other windows came first
        Season().Poped = already == "opened";
        Send<GameEvents::OpenBattlePassStartDialog>();
        World::Run(2);
        EXPECT_EQ(IsOpen("Main_Battle_Pass_Start_Dialog"), already == "neither");
        GoOn();
    }
}

TEST_F(BattlePass, ATutorialLeadsToTheFirstReward) {
    MeetPass(true);
    Start();
    GoOn();
    ASSERT_NO_FATAL_FAILURE(HearOfTheSeason());
    LookAt("pass_start");
    Tap("OnOpen");
    World::Run(2);
    Shot("pass_tutorial_1");
    TapOn(VUIManager::GetTop()->object->FindBelow("Button-battle-pass"));
    World::Run(1);
    Shot("pass_tutorial_2");
    EXPECT_EQ(Top(), "Main_Battle_Pass_Dialog");
    Tap("OnClaim");
    World::Run(1);
    Tap("OnClose");
    World::Run(1);
    Shot("pass_tutorial_3");
    EXPECT_FALSE(Pass::HasRewardNotClaimed());
}

// After won levels the strip of rewards begins further on, and the gift comes in another window.
TEST_F(BattlePass, ItsTutorialLeadsToTheFirstRewardAlsoWhenLevelsWereWonBefore) {
    BeginWithTheForest();
    MeetPass(true);
    Start();
    GoOn();
    Score(Pass::GetScoreByLevel(3));
    ASSERT_NO_FATAL_FAILURE(HearOfTheSeason());
    Tap("OnOpen");
    World::Run(2);
    TapOn(VUIManager::GetTop()->object->FindBelow("Button-battle-pass"));
    World::Run(2);
    Shot("forest_tutorial");
    Finger::Tap(VUIManager::CreateIntroMaskLayer()->Get<VIntroMask>()->TouchableArea()->WorldArea().Center());
    World::Run(1);
    EXPECT_TRUE(Season().IsRewardClaimed(0, true));
    GoOn();
    VChestRewardDialog::Push()->Init(List<int>{VTableManager::GetChest().entries[0]->Id}, {.slot = "tournament"});
    World::Run(3);
    VUIManager::OnBackKey();
    World::Run(3);
    EXPECT_FALSE(VGameRuntime::IsIntroRunning()) << "its last word is not about other chests";
}

// Another season's announcement may find him without the tutorial, but with the gift.
TEST_F(BattlePass, NoTutorialOffersAGiftThatHeHasTaken) {
    MeetPass(true);
    Start();
    GoOn();
    ASSERT_NO_FATAL_FAILURE(HearOfTheSeason());
    Season().ClaimReward(0, true, 0);
    Tap("OnOpen");
    World::Run(2);
    TapOn(VUIManager::GetTop()->object->FindBelow("Button-battle-pass"));
    World::Run(1);
    ASSERT_EQ(Top(), "Main_Battle_Pass_Dialog");
    EXPECT_FALSE(VGameRuntime::IsIntroRunning());
    Tap("OnClose");
    EXPECT_NE(Top(), "Main_Battle_Pass_Dialog");
}
