#include "game/account/VAccountManager.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserVersionMap.h"
#include "game/runtime/VGameRuntime.h"
#include "tests/AnsweredByHand.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
struct CloudSave : LivePlayer {
    CloudSave() {
        VGameNetwork::LoginByTokenOrDid("");  // the requests that follow have a session
        World::Run(1);
        WebTransport::Use(Own<WebTransport>(new AnsweredByHand(requests)));
        user->SetUserId(VGameNetwork::uid());
        user->SetUserName("Ann");
        Hear<GameEvents::UserDataLoaded>("loaded");
    }
    static void Note(LoginChange change) { VGameNetwork::login.Note(change); }
    static void LogIn() {
        Note(LoginChange::Begin);
        Note(LoginChange::Finish);
        Send<GameEvents::LoginFinished>();
    }
    int SentAfter(double seconds) {
        World::Run(seconds);
        return requests.Count();
    }
    void Answer(bool success) {
        requests.back()->status = 200;
        requests.back()->answer = success ? R"({"err_code":"OK"})" : R"({"err_code":"17"})";
        requests.back()->Finish();
        World::Frame(0);
    }
    Json SentFile() { return ParseJson(requests.back()->body)["files"][0]; }
    Json Sent() { return SentFile()["data"]; }

    // The other device has played on; this one has seen none of it.
    void ServerHas(const Json& versions) {
        VAccountManager::Instance()->ParseServerFile(
            {{"data", {{"_coins", 777}, {"_level", 9}, {"_finishedLevel", 8}, {"_versionMap", versions}}}});
    }
    static bool IsChoosing() {
        bool answer = false;
        Send(GameEvents::IsProcessingConflict::Create(loose([&](bool is) { answer = is; })));
        return answer;
    }
    static void Choose(VRecordMergeResult choice, bool isConflict) {
        Send(GameEvents::UserLoadRemote::Create(choice, isConflict));
    }
    static Json File() {
        auto saved = Own<VUserData>::Make();
        VUserDataLogic::LoadFromLocal(*saved);
        return ToJson(*saved);
    }
    List<Shared<WebRequest>> requests;
};
}  // namespace

TEST_F(CloudSave, GoesASecondAfterTheLoginAndOneAtATime) {
    EXPECT_EQ(SentAfter(5), 0);
    LogIn();
    EXPECT_EQ(SentAfter(0.95), 0);
    ASSERT_EQ(SentAfter(0.1), 1);
    EXPECT_EQ(Sent(), ToJson(*user));
    EXPECT_EQ(SentFile()["ver_map"].dump(), R"({"device":1})");
    EXPECT_EQ(SentAfter(5), 1);
    EXPECT_EQ(user->syncId(), 0);
    Answer(true);
    EXPECT_EQ(user->syncId(), 1);
    EXPECT_EQ(SentAfter(5), 1);
}

TEST_F(CloudSave, WhatChangesWhileItIsOnItsWayFollows) {
    LogIn();
    ASSERT_EQ(SentAfter(1.1), 1);
    user->ModifyCoins(5, true);
    EXPECT_EQ(SentAfter(3), 1);
    Answer(true);
    ASSERT_EQ(SentAfter(1.1), 2);
    EXPECT_EQ(Sent()["_coins"], "205");
    Answer(true);
    EXPECT_EQ(SentAfter(5), 2);
}

TEST_F(CloudSave, WaitsTwiceAsLongAfterEachFailureUpToAMinute) {
    LogIn();
    int sent = 0;
    for (double wait : {1, 2, 4, 8, 16, 32, 60, 60}) {
        EXPECT_EQ(SentAfter(wait - 0.05), sent);
        ASSERT_EQ(SentAfter(0.1), ++sent) << wait;
        Answer(false);
    }
    EXPECT_TRUE(Logged("UserDataSave >> end: False, 17"));
    EXPECT_EQ(user->syncId(), 0);
    ASSERT_EQ(SentAfter(61), ++sent);
    Answer(true);
    EXPECT_EQ(Sent()["_progressId"], std::to_string(sent));
    EXPECT_EQ(user->syncId(), sent);
    user->ModifyCoins(1, true);
    EXPECT_EQ(SentAfter(1.1), ++sent);
}

TEST_F(CloudSave, WaitsWhileItMustNotGo) {
    ServerHas(Json::object());
    const std::pair<Action, Action> cases[] = {
        {[] { Note(LoginChange::Leave); }, LogIn},
        {[&] { user->SetUserId(""); }, [&] { user->SetUserId(VGameNetwork::uid()); }},
        {[&] { user->MinSupportVersion = 113; }, [&] { user->MinSupportVersion = 112; }},
        {[] { Clock::scale = 0; }, [] { Clock::scale = 1; }},
        {[] { Send<GameEvents::ProcessConflict>(); }, LogIn},
    };
    LogIn();
    for (int sent = 0; auto& [stop, goOn] : cases) {
        user->ModifyCoins(1, true);
        World::Run(0.6);
        stop();
        EXPECT_EQ(SentAfter(3), sent);
        goOn();
        ASSERT_EQ(SentAfter(0.5), ++sent);  // the time before counts
        Answer(true);
    }
    EXPECT_EQ(Heard(), "");
}

TEST_F(CloudSave, WhatWasParkedIsNoNewPlayWhenItArrives) {
    for (VItemType kind : {VItemType::GEM, VItemType::TICKET, VItemType::PET_COIN})
        Send(GameEvents::UserAddItem::Create(kind, 5, "chest", true));
    LogIn();
    ASSERT_EQ(SentAfter(1.1), 1);
    Answer(true);
    ServerHas({{"other", 7}});
    user->MergeGemsFromDelay(true);
    user->MergeTicketsFromDelay(true);
    user->MergePetCoinsFromDelay(true);
    EXPECT_FALSE(VUserDataLogic::HasUnsentChanges());
    user->ModifyTickets(1, true);
    EXPECT_TRUE(VUserDataLogic::HasUnsentChanges());
}

TEST_F(CloudSave, TheServersCopyIsTakenAndSentBack) {
    World::Frame();
    ServerHas({{"other", 7}});
    LogIn();
    Send<GameEvents::ProcessConflict>();
    EXPECT_TRUE(IsChoosing());
    Choose(VRecordMergeResult::UseServer, true);
    LogIn();
    EXPECT_FALSE(IsChoosing());
    EXPECT_EQ(Heard(), "loaded");
    EXPECT_EQ(user->GetLevel(), 9);
    EXPECT_EQ(File()["_coins"], "777");  // at once
    EXPECT_EQ(user->GetUserId(), VGameNetwork::uid());
    EXPECT_EQ(user->GetUserName(), "小主人");
    ASSERT_EQ(SentAfter(1.1), 1);
    EXPECT_EQ(SentFile()["ver_map"].dump(), R"({"other":8,"device":9})");
}

TEST_F(CloudSave, TheLocalOneOutranksTheServersWhenItIsChosen) {
    LogIn();
    ASSERT_EQ(SentAfter(1.1), 1);
    Answer(true);
    ServerHas({{"other", 7}});
    Choose(VRecordMergeResult::UseLocal, false);
    EXPECT_EQ(SentAfter(3), 1);
    EXPECT_EQ(Heard(), "");

    Choose(VRecordMergeResult::UseLocal, true);
    EXPECT_EQ(Heard(), "loaded");
    EXPECT_EQ(Preferences.GetInt("LevelPrefKey", 1), 1);  // not that of the copy that was looked at
    EXPECT_EQ(File()["_versionMap"].dump(), R"({"device":8,"other":8})");
    ASSERT_EQ(SentAfter(1.1), 2);
    EXPECT_EQ(Sent()["_coins"], "200");
}

TEST_F(CloudSave, BothCopiesOfASuspectSaveAreReported) {
    Hear<GameEvents::UserProfileExceptionGot>(
        [](auto& e) { return Format("{0} {1}", e.isLocal, IntOf(ParseJson(e.profileSnap), "_coins")); });
    Hear<GameEvents::DebugSetValue>([](auto& e) { return e.value; });
    VGameRuntime::NoteUserDataException();
    ServerHas(Json::object());
    user->AssignProgressID();
    user->AssignSyncID();
    user->AssignProgressID();
    Choose(VRecordMergeResult::UseServer, false);
    EXPECT_EQ(Heard(), "useRemote: UseServer l:2/1 r:0/0; True 200; False 777; loaded");
}
