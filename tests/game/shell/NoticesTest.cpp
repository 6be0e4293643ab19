#include "engine/data/Json.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/level/modes/VEraseGameLogic.h"
#include "game/shell/VMainFace.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/shell/popup/MainUpdateIntroductionDialog.h"
#include "game/shell/popup/VMainGetCoinDialog.h"
#include "game/shell/popup/VMainGiftDialog.h"
#include "game/shell/popup/VMainNewFeatureDialog.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/shell/popup/VRatingLogic.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VMainTournamentStartRewardDialog.h"
#include "tests/Finger.h"
#include "tests/game/shell/OnHomeScreen.h"
#include "tests/game/shell/Pop.h"

namespace {
struct Notices : OnHomeScreen {
    Notices() { Enter(); }
    static Cells Feature(const char* id, const char* level, Cells more = {}) {
        Cells cells{{"ID_ID", id},
                    {"ID_UNLOCK_LEVEL", level},
                    {"ID_IS_SHOWED_UI", "1"},
                    {"ID_FEATURE_ICON", "crown"},
                    {"ID_FEATURE_TITLE", "TID_FEATURE_RANK"},
                    {"ID_FEATURE_DESC", "TID_FEATURE_RANK_DESC"}};
        cells.insert(cells.end(), more.begin(), more.end());
        return cells;
    }
    static void AskTheQueue() { Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_fail)); }
    static void ShowUpdate(const std::string& text) {
        Fill(VTableManager::GetVersionUpdate(), {{{"ID_ID", "1"},
                                                  {"ID_SHOW_UPDATE", "1"},
                                                  {"ID_UPDATE_RES", "_null"},
                                                  {"ID_UPDATE_TITLE", "_null"},
                                                  {"ID_UPDATE_DESC", text},
                                                  {"ID_GIVEAWAY_ID", "1"},
                                                  {"ID_GIVEAWAY_NUM", "300"}}});
        Open<MainUpdateIntroductionDialog>("Main_Version_Update_Dialog")->Init(VTableManager::GetVersionUpdateByID(1));
    }
};
}  // namespace

TEST_F(Notices, FeaturesAreAnnouncedOnceTheEarliestFirst) {
    Fill(VTableManager::GetNewFeature(),
         {Feature("rank", "10"), Feature("quiet", "8", {{"ID_IS_SHOWED_UI", "0"}}), Feature("later", "13"),
          Feature("roomy", "1", {{"ID_REQUEST_ROOM_ID", "2"}}), Feature("missed", "11", {{"ID_EQUAL_LEVEL", "1"}}),
          Feature("constant_win", "2"), Feature("seven_days_login", "9")});
    user->FromJson({{"_dataCreateVersion", user->dataCreateVersion()},
                    {"_popedFeature", Json::array()}});  // the demo's own were told on the way home
    Hear<GameEvents::PopNewFeature>([](auto& e) { return e.newFeatureId; });
    for (int i = 0; i < 3; ++i) AskTheQueue();
    EXPECT_EQ(Heard(), "rank");
    EXPECT_EQ(ToJson(*user)["_popedFeature"].dump(), R"(["quiet","seven_days_login","rank"])");
    VUIManager::GetTop()->OnClose();  // too early
    LookAt("new_feature");
    ASSERT_EQ(Top(), "Main_New_System_Open_Dialog");
    Finger::Tap({0, 0});
    Settle();
    EXPECT_TRUE(VMenuButtonManager::Instance().GetState(VMenuButtonId::RANK).newFeature);
    AskTheQueue();
    EXPECT_EQ(Top(), "Main_Dialog");
    for (auto id : {"later", "roomy", "unknown"}) EXPECT_FALSE(VNewFeatureUtils::IsFeatureUnlocked(id)) << id;
    EXPECT_TRUE(VNewFeatureUtils::IsFeatureUnlocked("missed"));
}

TEST_F(Notices, AnUpdatesGiftIsGrantedAtOnceAndCountedWhenItLands) {
    const int64_t coins = user->GetCoins();
    std::string text;
    for (int i = 0; i < 14; ++i) text += "新的房间和关卡来了，还修复了一些问题。";
    ShowUpdate(text);
    EXPECT_EQ(user->GetCoins(), coins + 300);
    LookAt("update");
    EXPECT_TRUE(IsShown("新版本"));
    EXPECT_TRUE(Node("arrow")->Active());
    Finger::Pull({200, 0}, {200, 400});
    Settle();
    EXPECT_FALSE(Node("arrow")->Active());
    EXPECT_FALSE(Node("bottomMask")->Active());
    Tap("OnClickReward");
    World::Run(3);
    EXPECT_TRUE(IsShown(std::to_string(coins + 300)));

    ShowUpdate("短");
    EXPECT_FALSE(Node("arrow")->Active());
    VUIManager::GetTop()->object->SetActive(false);  // covered: it has no closing clip
    VUIManager::GetTop()->OnClose();
    World::Run(4);
    EXPECT_TRUE(IsShown(std::to_string(coins + 600)));
}

TEST_F(Notices, AGiftShowsCurrenciesFirst) {
    List<VRewardData> rewards;
    const int ticket = VGameTableTools::GetItemIdOfType(VItemType::TICKET);
    for (int item : {18, 3, ticket, 1}) rewards.push_back({VTableManager::GetItemByID(item), 5});
    Open<VMainGiftDialog>("Main_Gift_Dialog")->Init(rewards);
    EXPECT_FALSE(Press(VUIManager::GetTop()->object, "OnClickReward"));
    LookAt("gift");
    List<int> shown;
    for (auto& cell : VUIManager::GetTop()->object->GetBelow<VSimpleRewardItem>()) shown.push_back(cell->ItemId);
    EXPECT_EQ(shown, (List<int>{1, ticket, 3, 18}));
    Tap("OnClickReward");
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(Notices, CoinsLeadToALevelAndTicketsOnlyToAnOpenChallenge) {
    HearLevels();
    user->challengeData->CloseChallenge();
    VMainGetCoinDialog::ShowForTickets();
    LookAt("get_tickets");
    Ref<SceneObject> above = World::FindAll<VMainFace>().front()->object;
    EXPECT_TRUE(IsInView(above->FindBelow("UiTicket")));
    EXPECT_FALSE(IsInView(above->FindBelow("UiCoin")));
    Tap("OnConfirm");
    EXPECT_EQ(Heard(), "");
    Tap("OnCoin");
    LookAt("get_coins");
    Tap("OnConfirm");
    EXPECT_EQ(Heard(), "level 12");
}

// Those that buttons open are tried with their buttons.
TEST_F(Notices, EachLeadsBackByItsButtonAndByTheBackKey) {
    Fill(VTableManager::GetNewFeature(), {Feature("rank", "99")});
    const auto coins = VTableManager::GetItemByID(1);
    Dict<std::string, Function<void()>> openers;
    for (auto name : {"Main_Rate_A_Dialog", "Main_Rate_B_Dialog", "Main_Android_Device_ID_Dialog",
                      "Main_Android_Quit_Dialog", "Main_Request_Dialog", "Main_Energy_Unlimited_Dialog"})
        openers[name] = [name] { Open(name); };
    for (int item : {31, 32})  // a picture and a frame
        openers[Format("new look {0}", item)] = [item] { VMainChangeNewAvatarDialog::ShowNewOf({item}, 0); };
    openers["update"] = [] { ShowUpdate("短"); };
    openers["gift"] = [coins] { Open<VMainGiftDialog>("Main_Gift_Dialog")->Init({{coins, 5}}); };
    openers["gift for joining"] = [coins] {
        Open<VMainTournamentStartRewardDialog>("Main_Tournament_Start_Reward_Dialog")->Init({{-1, coins, 5}});
    };
    openers["tickets"] = [] { VMainGetCoinDialog::ShowForTickets(); };
    openers["full"] = [] { Send(GameEvents::ShowEnergyDialog::Create(nullptr)); };
    openers["feature"] = [] {
        Open<VMainNewFeatureDialog>("Main_New_System_Open_Dialog")->Init(VTableManager::GetNewFeatureByID("rank"));
    };
    HearLevels();
    for (auto& [name, open] : openers) {
        for (bool byKey : {true, false}) {
            SCOPED_TRACE(name + (byKey ? " by the key" : " by its button"));
            open();
            Settle();
            ASSERT_NE(Top(), "Main_Dialog");
            if (byKey) {
                LookAt(name);
                Back();
            } else {
                Tap(name == "feature" ? Node("fullScreenBtn") : CloseButton());
            }
            ASSERT_EQ(VUIManager::DumpUIStack(), "Main_Dialog\n");
            EXPECT_TRUE(IsInView(Node("uiCoin")) && IsInView(Node("uiHeart")) && IsInView(Node("uiMatch3")));
            EXPECT_EQ(Heard(), "") << "leaving starts no level";
        }
    }
    Tap("OnSetting");
    EXPECT_EQ(Top(), "Main_Settings_Dialog") << "no mask has stayed";
}

TEST_F(Notices, NobodyIsAskedToRateThoughTheRulesAreKept) {
    Preferences.SetString("vrl.owned.versions", R"(["600"])");
    auto rating = Add<VRatingLogic>();
    EXPECT_EQ(Preferences.GetString("vrl.owned.versions"), "[600,663]");
    rating->SetNotNewPlayer();
    EXPECT_TRUE(rating->shouldRateForNewVersion());
    rating->SetDontRateItTimestamp();
    Destroy(rating->object);
    rating = Add<VRatingLogic>();
    EXPECT_FALSE(rating->shouldRateForNewVersion());
    World::Frame(VGameRuntime::GameConfig()->RateUsCd + 1);
    EXPECT_TRUE(rating->shouldRateForNewVersion());

    Callback<> closed = loose([this] { heard += "closed"; });
    Send(GameEvents::TryRateIt::Create(nullptr, closed));
    EXPECT_EQ(Heard(), "closed");
    rating->ShowRate(closed);
    LookAt("rate_a");
    Tap("OnLoveIt");
    EXPECT_EQ(Heard(), "");
    rating->ShowRate(closed);
    Settle();
    Back();
    EXPECT_EQ(Heard(), "closed");
    Hear<GameEvents::RateIt>("rate");
    Open("Main_Rate_B_Dialog");
    LookAt("rate_b");
    Tap("OnRate");
    EXPECT_EQ(Heard(), "rate");
}

TEST_F(Notices, WhoHasWonAllLevelsIsCongratulatedAndLaterHasEnoughCoinsForAllFurniture) {
    AddLogic<VMatch3::VEraseGameLogic>();
    const int last = VTableManager::GetM3Level().entries.Count();
    user->SetLevel(last);
    user->SetFinishedLevel(last);
    EXPECT_FALSE(Pop(VPopEvent::coin_complete));
    for (VPopEvent event : {VPopEvent::m3_clear, VPopEvent::coin_complete}) {
        ASSERT_TRUE(Pop(event));
        LookAt(NameOf(event).c_str());
        Tap("OnDone");
        if (event == VPopEvent::m3_clear) {
            EXPECT_EQ(Top(), "Main_All_Clear_Celebrate_Dialog");
            LookAt("all_clear_celebrate");
            World::Run(4);
        }
        EXPECT_EQ(Top(), "Main_Dialog");
        EXPECT_FALSE(Pop(event));
        Send(GameEvents::UserAddItem::Create(VItemType::COIN, 100000, "test"));
    }
}
