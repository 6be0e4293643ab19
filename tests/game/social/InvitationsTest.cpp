#include "engine/io/Files.h"
#include "engine/ui/InputField.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VTimeUtils.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/invitations/VInviteNewerHelper.h"
#include "game/social/invitations/VMainInviteBindDialog.h"
#include "game/social/invitations/VMainInviteNewerDialog.h"
#include "game/social/invitations/VMainInvitePlayerNewDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"
#include "tests/AnswerWith.h"
#include "tests/Looks.h"
#include "tests/Notes.h"
#include "tests/Reported.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/activities/chests/ChestOfChance.h"
#include "tests/game/shell/Pop.h"
#include "tests/game/shop/Customer.h"
#include "tests/game/ui/SecondTap.h"

struct Invitations : OnTheCalendar {
    using Helper = VInviteNewerHelper;
    static constexpr int pointsRow = 3101, tasksRow = 3102;  // of the table event: periods with a bar, and with tasks
    static void Arrive(int row) {
        PutOnCalendar(Helper::activityTag, {row, row == pointsRow ? tasksRow : pointsRow}, 5, 2);
        Start();
        PassTheOpening();
        ReachLevel(26);
        HearOfFeatures();
        World::Run(2);
        Send<GameEvents::GameToHome>();
        World::Run(3);
        VUIManager::ClearDialogsTillLevel(1);
    }
    static VInviteNewerData& Record() { return *Helper::InviteNewerData(); }
    static void Look(const std::string& name) {
        World::Run(1.5);
        Shot("invite_" + name);
        ExpectUsable(VUIManager::GetTop());
    }
    static void Tap(const std::string& text) {
        TapOn(text);
        World::Run(1.5);
    }
    static std::string Top() { return VUIManager::GetTop()->dialogName; }
};

TEST_F(Invitations, FriendsWhoComeFillTheBarAndItsChestsArePaidOnce) {
    Arrive(pointsRow);
    ASSERT_TRUE(Helper::IsOpen());
    EXPECT_EQ(*Record().InviteNewerCode, Player().GetUserId());
    EXPECT_EQ(Record().InvitedUserIds->Count(), 1);
    EXPECT_EQ(Record().InvitedScores, 15);
    ASSERT_TRUE(Helper::ShowInviteNewerDialog());
    Look("score");
    Tap("?");
    Look("help");
    Tap("好的");
    const int64_t coins = Player().GetCoins();
    const auto chest = World::Find<VInviteNewerChestItem>();
    chest->OnChest();
    chest->OnChest();
    World::Run(2);
    EXPECT_EQ(Top(), "Main_Chest_Reward_Dialog");
    EXPECT_EQ(Player().GetCoins(), coins + 100);
    VUIManager::GetTop()->OnClose();
    Look("score_paid");
    EXPECT_FALSE(Helper::HasNewReward());

    Tap("填写邀请码");
    Look("code");
    const int64_t gems = Player().GetGems();
    auto input = World::Find<VMainInviteBindDialog>()->object->GetBelow<InputField>()[0];
    for (auto [code, isRight] : {std::pair{"77", false}, {"2003", true}}) {
        input->Set(code);
        Tap("绑定");
        EXPECT_EQ(Record().InviteCodeInput, isRight) << code;
    }
    EXPECT_EQ(Player().GetGems(), gems + 10);
}

// The server answers when he has gone on to something else.
struct LateGift : Invitations {
    bool isHeld = true;
    int64_t coins = 0;  // before the gift
    void Receive() {
        Arrive(pointsRow);
        Helper::ShowInviteNewerDialog();
        World::Run(1);
        Network().holds = [&](const WebRequest& request) {
            return isHeld && request.url.ends_with("/get_invite_reward");
        };
        World::FindAll<VInviteNewerChestItem>().front()->OnChest();
        VUIManager::GetTop()->OnClose();
        World::Run(1);
        VUIManager::PushDialog<VGameDialogBase>("Main_Get_Coin_Dialog");
        World::Run(1);
        coins = Player().GetCoins();
        isHeld = false;
        World::Run(2);
    }
};

TEST_F(LateGift, IsHisAtOnceAndShownWhenTheQueueComesToIt) {
    Receive();
    EXPECT_EQ(Player().GetCoins(), coins + 100);
    EXPECT_EQ(Top(), "Main_Get_Coin_Dialog");
    VUIManager::GetTop()->OnClose();
    World::Run(1);
    EXPECT_TRUE(Pop(VPopEvent::invite_newer_end));
    EXPECT_EQ(Top(), "Main_Chest_Reward_Dialog");
    EXPECT_FALSE(Pop(VPopEvent::invite_newer_end));
}

TEST_F(LateGift, IsNotShownToAnotherAccount) {
    Receive();
    VUserDataLogic::ReplaceRecord(Player());
    World::Run(3);
    EXPECT_FALSE(Pop(VPopEvent::invite_newer_end));
}

TEST_F(Invitations, ACodeWhoseAnswerWasLostIsTakenWhenHeTriesAgain) {
    Arrive(pointsRow);
    List<std::string> taken;
    for (const char* code : {"2003", "2003", "2004"})
        VGameNetwork::UseInviteCode(Record().InviteId(), code,
                                    loose([&taken, code](bool ok) { taken.push_back(ok ? code : "refused"); }));
    World::Run(1);
    EXPECT_EQ(taken, (List<std::string>{"2003", "2003", "refused"}));
}

TEST_F(Invitations, ATasksChestTellsWhatIsInItAndIsPaid) {
    Arrive(tasksRow);
    ASSERT_TRUE(Helper::IsTaskMode());
    ASSERT_TRUE(Helper::ShowInviteNewerDialog());
    Look("tasks");
    VUIManager::GetTop()->object->Call("OnBind");
    Look("bind");
    VUIManager::GetTop()->OnClose();
    World::Run(1);
    auto list = World::FindAll<ListView>()[0];
    list->MoveTo(list->Count() - 1);
    World::Run(0.1);
    Tap("新手任务");
    Look("own_tasks");
    EXPECT_TRUE(list->RowAt(0)) << "its first task, which he can be paid for";
    EXPECT_FALSE(World::Find<VSimpleRewardBubble>());
    for (auto& row : World::FindAll<VMainInviteTaskItem>()) {
        if (!row->object->Active()) continue;
        row->OnClickBubble();
        break;
    }
    Look("what_is_in_it");
    EXPECT_TRUE(World::Find<VSimpleRewardBubble>());
    const int64_t coins = Player().GetCoins();
    Tap("领取奖励");
    EXPECT_EQ(Player().GetCoins(), coins + 100);
    VUIManager::GetTop()->OnClose();
    World::Run(0.3);
    Shot("invite_finished");
}

TEST_F(Invitations, ASecondTapOnATasksChestHidesWhatIsInIt) {
    Arrive(tasksRow);
    ASSERT_TRUE(Helper::ShowInviteNewerDialog());
    World::Run(1.5);
    const auto row = VUIManager::GetTop()->object->GetBelow<ListView>(false)[0]->RowAt(0);
    ExpectASecondTapHides("bubble", row->object->FindBelow("reward"));
}

TEST_F(Invitations, ATaskDoesNotPromiseWhatItsChestMayBring) {
    Arrive(tasksRow);
    const Row<VTableInviteTask::Entry> first = Helper::GetPlayerTypeTasks(Helper::PlayerType::INVITE)[0];
    MakeChestOfChance(first->Reward);
    ASSERT_TRUE(Helper::ShowInviteNewerDialog());
    Look("chance");
    const auto row = VUIManager::GetTop()->object->GetBelow<ListView>(false)[0]->RowAt(0);
    EXPECT_EQ(row->object->FindBelow<Text>("TextNumber")->text, "");
}

// Also the tasks of a player who has come back, though his own days end with the period.
TEST_F(Invitations, WhatIsLeftIsPaidWhenThePeriodIsOver) {
    Arrive(tasksRow);
    Record().SetPlayerType(VInviteNewerData::PlayerTypeEnum::VETERAN);
    Record().ReturnToTheGame();
    Record().QuestData.ResetProgress();  // of the newcomer that he was until now
    for (auto [task, count] : {std::pair{"level", 5}, {"share", 1}})
        Send(GameEvents::AddNewInviteTaskProgress::Create(task, count));
    const int64_t coins = Player().GetCoins();
    Reported& reported = Reported::From(Device());
    PassDays(5);
    World::Run(5);
    EXPECT_FALSE(Helper::IsOpen());
    EXPECT_FALSE(Helper::HasAnyReward());
    EXPECT_EQ(Player().GetCoins(), coins + 200 + 100);
    const std::string told = reported.Take();
    for (const char* itsCoins : {R"({"1":"200",)", R"({"1":"100",)"})
        EXPECT_NE(told.find(itsCoins), std::string::npos) << "each chest tells of its own: " << told;
    Shot("invite_end");
}

// He was away at the turn: the next period runs when he comes back.
TEST_F(Invitations, ANewPeriodFirstPaysWhatTheLastOneOwes) {
    EarlierRun([&] {
        Arrive(pointsRow);
        EXPECT_TRUE(Helper::HasNewReward());
        Note("coins", Player().GetCoins());
    });
    Skip(7 * VTimeUtils::One_Day_Second);
    PutOnCalendar(Helper::activityTag, {pointsRow, tasksRow}, 5, 2);
    Start();
    World::Run(10);
    EXPECT_TRUE(Helper::IsOpen());
    EXPECT_TRUE(Helper::IsTaskMode());
    EXPECT_EQ(Player().GetCoins(), Noted("coins") + 100);
}

// The period is over, and its chests are asked for.
struct ChestsAtTheTurn : Invitations {
    int64_t coins = 0;
    int period = 0;
    void GoOnWhen(const std::string& reply) {  // empty: it is lost
        Arrive(pointsRow);
        ASSERT_TRUE(Helper::HasNewReward());
        coins = Player().GetCoins();
        period = Record().UniqueId();
        AnswerWith(reply);
        PassDays(7);
        World::Run(5);
    }
    static void AnswerWith(const std::string& reply) { ::AnswerWith(Network(), "_invite_reward", reply); }
    static void ComeHome() {
        Send<GameEvents::GameToHome>();
        World::Run(5);
    }
};

TEST_F(ChestsAtTheTurn, WaitUntilTheServerHasDecided) {
    GoOnWhen("");
    AnswerWith(R"({"err_code":"TryAgain"})");
    ComeHome();
    EXPECT_EQ(Player().GetCoins(), coins);
    EXPECT_EQ(Record().UniqueId(), period);
    Network().tamper = {};
    ComeHome();
    EXPECT_EQ(Player().GetCoins(), coins + 100);
    EXPECT_GT(Record().UniqueId(), period);
}

TEST_F(ChestsAtTheTurn, KeepNobodyFromTheNextPeriodWhenTheyAreRefused) {
    for (const char* refusal : {"RewardedInviteNotAllow", "ARefusalOfANewerServer"}) {
        SCOPED_TRACE(refusal);
        EarlierRun([&] {
            GoOnWhen(Replace(R"({"err_code":"?"})", "?", refusal));
            EXPECT_EQ(Player().GetCoins(), coins);
            EXPECT_GT(Record().UniqueId(), period);
        });
        std::filesystem::remove_all(dataFolder);
    }
}

TEST_F(ChestsAtTheTurn, ArePaidOnceWhenTheServerHadNotedThemAndItsAnswerWasLost) {
    GoOnWhen("");
    AnswerWith(R"({"err_code":"TryAgain"})");
    ComeHome();
    EXPECT_EQ(Player().GetCoins(), coins);
    AnswerWith(R"({"err_code":"RewardedInviteAlreadyRewarded"})");
    ComeHome();
    EXPECT_EQ(Player().GetCoins(), coins + 100);
    EXPECT_GT(Record().UniqueId(), period);
    ComeHome();
    EXPECT_EQ(Player().GetCoins(), coins + 100);
}

TEST_F(Invitations, AFriendCountsAlsoWhenHeComesBeforeTheInviterHasLooked) {
    const std::string inviter = dataFolder + "/inviter", newcomer = dataFolder + "/newcomer";
    auto playOn = [this](const char* phone, const Action& play) {
        UseDevice(phone);
        EarlierRun([&] {
            Arrive(pointsRow);
            play();
        });
    };
    playOn("one", [&] { Files::Write(inviter, Player().GetUserId()); });
    Skip(14 * VTimeUtils::One_Day_Second);  // the same activity comes again
    playOn("two", [&] {
        Files::Write(newcomer, Player().GetUserId());
        VGameNetwork::UseInviteCode(Record().InviteId(), *Files::Read(inviter), {});
        World::Run(1);
    });
    playOn("one", [&] { EXPECT_TRUE(Record().InvitedUserIds->Contains(*Files::Read(newcomer))); });
}

// A level lasts over the turn, and the answer about the last period comes in the next one.
TEST_F(Invitations, FriendsOfTheLastPeriodDontCountInTheNext) {
    Arrive(pointsRow);
    EXPECT_GT(Record().InvitedScores, 0);
    bool isHeld = true;
    Network().holds = [&](const WebRequest& request) {
        return isHeld && request.url.ends_with("/batch_load_user_files");
    };
    Helper::LoadInviteInfo();
    World::Run(1);
    Record().Open(tasksRow, "1", Record().UniqueId() + 1, true);
    isHeld = false;
    World::Run(2);
    EXPECT_EQ(Record().InvitedScores, 0);
}

TEST_F(Invitations, WhatANewcomerHasDoneIsHisWhenHisDaysAreOver) {
    Arrive(tasksRow);
    Record().SetPlayerType(VInviteNewerData::PlayerTypeEnum::BEGINNER);
    Record().QuestData.Init();
    Send(GameEvents::AddNewInviteTaskProgress::Create("pay", 1));
    Skip(Record().QuestData.ActivityEndTime() - ServerTime::Now());
    EXPECT_TRUE(Helper::DontShowNewerOrReturnQuest());
    EXPECT_TRUE(Helper::HasOwnPage());
    EXPECT_TRUE(Helper::HasAnyReward());
    Send(GameEvents::AddNewInviteTaskProgress::Create("booster", 1));
    EXPECT_EQ(Record().QuestData.GetChestIdsAllCanClaim().Count(), 1) << "nothing is added any more";
}

TEST_F(Invitations, ATaskThatWasDoneYesterdayCanStillBeCollected) {
    constexpr int share = 1, level = 13;
    Arrive(tasksRow);
    Record().SetPlayerType(VInviteNewerData::PlayerTypeEnum::BEGINNER);
    Record().QuestData.Init();
    Send(GameEvents::AddNewInviteTaskProgress::Create("share", 1));
    Send(GameEvents::AddNewInviteTaskProgress::Create("level", 3));
    PassDays(1);
    EXPECT_TRUE(Record().QuestData.CanClaimReward(VTableManager::GetInviteTaskByID(share)));
    EXPECT_EQ(Record().QuestData.GetTaskProgress(VTableManager::GetInviteTaskByID(level)), 0);
}

TEST_F(Invitations, DiligentFriendsPayNoMoreThanAPeriodAllows) {
    Arrive(tasksRow);
    Send(GameEvents::AddNewInviteTaskProgress::Create("invite_task", 900));
    const int64_t coins = Player().GetCoins();
    PassDays(5);
    World::Run(5);
    EXPECT_FALSE(Helper::HasAnyReward());
    EXPECT_LE(Player().GetCoins(), coins + 10 * 200 + 100) << "ten times, and the first day's login";
    EXPECT_GE(Player().GetCoins(), coins + 10 * 200);
}
