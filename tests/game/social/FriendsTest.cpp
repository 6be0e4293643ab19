#include "engine/io/Files.h"
#include "engine/scene/Suspend.h"
#include "engine/ui/InputField.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/EnergyData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/social/friends/VFriendLogic.h"
#include "game/social/friends/VMainFriendDialog.h"
#include "game/social/friends/VMainFriendMessageDetailDialog.h"
#include "game/social/friends/VTabRecommendContent.h"
#include "game/social/friends/VUserFriendData.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/PlayersText.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/RealGame.h"
#include "tests/game/activities/pet/GivePet.h"
#include "tests/game/home/AtHome.h"
#include "tests/journeys/Newcomer.h"

struct Friends : RealGame {
    static constexpr const char *neighbour = "2006", *neighboursName = "许一鹿";
    static constexpr int untilSheAccepts = 70;  // a neighbour accepts a request after a minute
    static void Arrive() {
        Start();
        PassTheOpening();
        World::Run(5);
        VUIManager::ClearDialogsTillLevel(1);
    }
    static void Open(VFriendTabType tab) {
        Send(FriendEvent::ShowFriendDialog::Create(tab));
        World::Run(2);
    }
    static void Close() {
        VUIManager::GetTop()->OnClose();
        World::Run(2);
    }
    static void Tap(const std::string& text) {
        TapOn(text);
        World::Run(1.5);
    }
    static void TapFirst(const char* handler) {
        EXPECT_TRUE(Newcomer::TapButton(VUIManager::GetTop()->object, handler));
    }
    static void Look(const std::string& name) {
        Shot("friends_" + name);
        ExpectUsable(VUIManager::GetTop());
    }
    static int64_t GreyHearts() {
        return std::ranges::count_if(World::FindAll<Button>(), [](const auto& button) {
            const auto picture = button->object->template Get<Image>();
            return button->handler == "OnClickSendEnergy" && picture->material->template Get<float>("_grayScale") > 0;
        });
    }
    static int FriendCount() { return VFriendHelper::FriendList().Count(); }
    static void SearchFor(const std::string& id) {
        Open(VFriendTabType::Recommend);
        Tap("查找玩家");
        World::Find<VMainFriendUidSearchDialog>()->object->GetBelow<InputField>()[0]->Set(id);
        TapOn("加好友");
        World::Run(0.6);
    }
    static std::string NumberInTheLetter() {
        auto notebook = VUIManager::PushDialog<VMainManageDialog>("Main_Manage_Dialog");
        World::Run(1);
        notebook->OnClickChangeTab("Inbox");
        World::Run(1);
        Tap("有位邻居想认识你");
        const std::string before = "编号";
        for (const auto& label : VUIManager::GetTop()->object->GetBelow<Text>())
            if (const size_t at = label->text.find(before); at != label->text.npos)
                return std::to_string(std::atoi(label->text.c_str() + at + before.size()));
        throw Error("the letter names nobody");
    }
};

TEST_F(Friends, SomebodyIsFoundAskedAcceptedGivenEnergyAndRemoved) {
    Arrive();
    Open(VFriendTabType::Recommend);
    Look("recommended");
    Tap("查找玩家");
    Look("search");
    World::Find<VMainFriendUidSearchDialog>()->object->GetBelow<InputField>()[0]->Set(neighbour);
    Tap("加好友");
    EXPECT_EQ(VUIManager::GetTop()->dialogName, "Main_Friend_Dialog");
    Close();
    World::Run(untilSheAccepts);

    Open(VFriendTabType::Friend);
    EXPECT_EQ(FriendCount(), 3);
    Look("list");
    EXPECT_TRUE(IsShown("我")) << "his own row";
    for (const char* answer : {"已送出体力", "今天已经送过了"}) {
        TapFirst("OnClickSendEnergy");
        World::Run(0.6);
        EXPECT_TRUE(IsShown(answer)) << answer;
        World::Run(3);
    }
    Look("given");
    EXPECT_EQ(GreyHearts(), 1) << "for the friend who has had energy today";
    SkipTime(VTimeUtils::One_Day_Second);
    World::Run(2);
    EXPECT_EQ(GreyHearts(), 0) << "he may give again";
    Tap(neighboursName);
    Look("card");
    Close();
    Tap("删除");
    Look("removing");
    TapFirst("OnClickSelect");
    World::Run(0.5);
    Tap("删除");
    Look("question");
    Tap("好的");
    EXPECT_EQ(FriendCount(), 2);
}

TEST_F(Friends, WhoHasWrittenToHimIsFoundByTheNumberInTheLetter) {
    EarlierRun([] {
        Arrive();
        SearchFor(NumberInTheLetter());
        EXPECT_TRUE(IsShown("好友申请已发送"));
        World::Run(2);
    });
    SkipTime(untilSheAccepts);
    Arrive();
    Open(VFriendTabType::Friend);
    EXPECT_EQ(FriendCount(), 3);
}

TEST_F(Friends, WhoIsAskedAnswersOneRequestAndAfterARefusalOrAWeekTheNext) {
    const std::string note = dataFolder + "/id";
    auto ask = [&](const std::string& tip) {
        UseDevice("two");
        EarlierRun([&] {
            Arrive();
            SearchFor(*Files::Read(note));
            EXPECT_TRUE(IsShown(tip)) << tip;
            World::Run(2);
        });
    };
    auto beAsked = [&](const List<std::string>& answer) {
        UseDevice("one");
        EarlierRun([&] {
            Arrive();
            Files::Write(note, Player().GetUserId());
            Open(VFriendTabType::Notify);
            for (const std::string& text : answer) Tap(text);
            World::Run(2);
        });
    };
    constexpr const char *sent = "好友申请已发送", *waits = "已经申请过了，等对方回复吧";
    beAsked({});
    ask(sent);
    ask(waits);
    beAsked({"全部拒绝", "好的"});
    ask(sent);
    ask(waits);
    SkipTime(8 * VTimeUtils::One_Day_Second);
    ask(sent);
    beAsked({"全部接受"});
    ask("你们已经是好友了");
}

TEST_F(Friends, WhatTheySendIsCollectedAndAnswered) {
    Arrive();
    Player().energyData->DecreaseEnergy(3);
    const int energy = Player().energyData->curValue();
    Open(VFriendTabType::Notify);
    Look("requests");
    TapFirst("OnClickDetail");
    World::Run(1.5);
    EXPECT_EQ(VUIManager::GetTop()->dialogName, "Main_Friend_Request_Detail_Dialog");
    Look("request");
    Close();
    Tap("全部接受");
    EXPECT_EQ(FriendCount(), 2);
    Look("no_requests");
    Tap("体力");
    Look("energy");
    Tap("全部领取");
    EXPECT_EQ(Player().energyData->curValue(), energy + 2);
    EXPECT_EQ(Player().FriendData->TodayReceivedEnergy(), 2);
    Close();
    Open(VFriendTabType::Friend);
    EXPECT_EQ(FriendCount(), 4);
}

TEST_F(Friends, TheirEnergyIsHisAlsoWhenTheGameHasSignedInAgainBelowTheList) {
    Arrive();
    Player().energyData->DecreaseEnergy(3);
    const int energy = Player().energyData->curValue();
    Open(VFriendTabType::Notify);
    Tap("体力");
    Send<GameEvents::LoginFinished>();
    World::Run(2);
    Tap("全部领取");
    EXPECT_EQ(Player().energyData->curValue(), energy + 2);
    VUIManager::GetTop().as<VMainFriendDialog>()->Init(VFriendTabType::Friend);
    World::Run(2);
    EXPECT_EQ(FriendCount(), 2);
    Send<GameEvents::LoginFinished>();
    World::Run(2);
    EXPECT_EQ(FriendCount(), 2) << "its tab does not ask again";
}

TEST_F(Friends, EnergyThatCannotBeTakenTodayWaits) {
    Arrive();
    Player().energyData->DecreaseEnergy(3);
    const int energy = Player().energyData->curValue();
    List<std::string> earlier;
    for (int left = VFriendHelper::EnergyLeftToday(); left > 0; --left) earlier.push_back(Format("gift{0}", left));
    Player().FriendData->AddConsumeIds(earlier);
    Open(VFriendTabType::Notify);
    EXPECT_FALSE(IsShown("体力"));
    Close();
    Player().FriendData->UpdateDate(ServerTime::Now());
    Open(VFriendTabType::Notify);
    Tap("体力");
    Tap("全部领取");
    EXPECT_EQ(Player().energyData->curValue(), energy + 2);
}

TEST_F(Friends, EnergyThatHeHasTakenIsNoNewsThoughTheServerStillListsIt) {
    Arrive();
    Open(VFriendTabType::Notify);
    Close();
    List<std::string> taken;
    for (const auto& info : VFriendHelper::NotifyList())
        if (info->NotifyType == VFriendNotifyType::ENERGY_SEND) taken.push_back(info->NotifyId);
    ASSERT_FALSE(taken.empty());
    Player().FriendData->AddConsumeIds(taken);
    Send<GameEvents::GameToHome>();
    World::Run(2);
    Send<FriendEvent::ResetNotifyRedPointRedPoint>();  // he has looked
    Send<GameEvents::GameToHome>();
    World::Run(2);
    EXPECT_FALSE(VFriendLogic::IsShowNotifyRedPoint());
}

TEST_F(Friends, WhatHeHasNoRoomForWaitsAndHeIsToldSo) {
    Arrive();
    Player().energyData->DecreaseEnergy(1);
    Open(VFriendTabType::Notify);
    Tap("体力");
    TapOn("全部领取");
    World::Run(0.6);
    Look("energy_left");
    EXPECT_FALSE(IsShown("已全部领取"));
    EXPECT_TRUE(IsShown("体力已满，剩下的先替你留着"));
}

TEST_F(Friends, APetIsVisitedAndLiked) {
    Arrive();
    ReachLevel(30);
    World::Run(30);  // its bundles come
    VUIManager::ClearDialogsTillLevel(1);
    GivePet();
    Open(VFriendTabType::Friend);
    Send(FriendEvent::FriendRequestSendNotify::Create(VFriendNotifyType::FRIEND_APPLY, neighbour, {}, {}, {}));
    World::Run(untilSheAccepts);
    Close();
    Open(VFriendTabType::Friend);
    Tap(neighboursName);
    auto likes = [] {
        auto& friends = VFriendHelper::FriendList();
        return (*std::ranges::find(friends, neighbour, [](auto& one) { return one->Uid; }))->LikeNum;
    };
    const int before = likes();
    Tap("拜访");
    World::Run(8);
    EXPECT_FALSE(VRoomChapterHelper::IsInMySweetHome());
    for (int i = 0; i < 5 && VUIManager::GetTop()->dialogName != "Main_Dialog"; ++i) Close();
    Shot("friends_visit");
    Tap("点赞");
    EXPECT_EQ(likes(), before + 1);
    Shot("friends_liked");
    Tap("回家");
    World::Run(8);
    EXPECT_TRUE(VRoomChapterHelper::IsInMySweetHome());
}

TEST_F(Friends, WithoutANetworkThereIsNothingToShow) {
    Arrive();
    Network().isDown = true;
    Open(VFriendTabType::Friend);
    World::Run(12);
    Look("offline");
    EXPECT_TRUE(IsShown("网络未连接，请稍后再试"));
}

TEST_F(Friends, AnAnswerThatNeverComesLeavesTheTabAloneThatHeHasGoneTo) {
    Arrive();
    Network().holds = [](const WebRequest& request) { return request.url.ends_with("/notify_list"); };
    Open(VFriendTabType::Notify);
    VUIManager::GetTop().as<VMainFriendDialog>()->Init(VFriendTabType::Recommend);
    World::Run(12);
    Look("without_a_late_answer");
    EXPECT_FALSE(IsShown("网络未连接，请稍后再试"));
    EXPECT_TRUE(IsShown("查找玩家"));
}

TEST_F(Friends, WhatOthersCallThemselvesIsShownAsItIsWritten) {
    Arrive();
    auto info = Shared<VSocialFriendInfo>::Make();
    info->Uid = "77";
    info->UserName = "<size=90>小明";
    info->PetName = "<b>旺财</b>";
    info->GuildId = "1";
    info->GuildName = "<i>俱乐部";
    info->HasClaimPet = 1;
    VUIManager::PushDialog<VMainFriendMessageDetailDialog>("Main_Friend_Message_Detail_Dialog")->Init(info);
    World::Run(1);
    Look("marked_up");
    for (const std::string& name : {info->UserName, info->PetName}) EXPECT_TRUE(IsShown(PlayersText(name))) << name;
}

TEST_F(Friends, ALevelIsReadInWhateverFormItComes) {
    Arrive();
    for (auto [sent, level] : {std::pair{"\"12\"", 12}, {"12", 12}, {"null", 0}, {"true", -1}}) {
        Network().tamper = [sent](WebRequest& request) {
            if (!request.url.ends_with("/batch_load_user_files")) return;
            request.answerHeaders = {{VGameNetwork::QA_TEST_FLAG, "1"}};
            request.answer = Replace(R"({"briefs":{"77":{"data":{"_userId":"77","_level":?}}}})", "?", sent);
        };
        Send(FriendEvent::FriendRequestSocialList::Create(VFriendTabType::Recommend, {}));
        World::Run(1);
        ASSERT_EQ(VFriendHelper::RecommendList().Count(), 1);
        EXPECT_EQ(VFriendHelper::RecommendList()[0]->Level, level) << sent;
    }
}

TEST_F(Friends, AListMayStayOnTheDevice) {
    VSocialFriendListInfo kept("kept", true);
    for (const char* uid : {"1", "2", "1"}) {
        auto info = Shared<VSocialFriendInfo>::Make();
        info->Uid = uid;
        info->NotifyType = VFriendNotifyType::LIKE;
        kept.AddFriendInfo(info);
    }
    kept.Save();
    VSocialFriendListInfo read("kept", true);
    read.Load();
    ASSERT_EQ(read.DataList().Count(), 2);
    EXPECT_EQ(read.GetFriendInfoByUid("2")->NotifyType, VFriendNotifyType::LIKE);
    read.ClearCache();
    kept.Load();
    EXPECT_TRUE(kept.DataList().empty());
}

TEST_F(Friends, ALastLoginIsToldInRoundNumbers) {
    Start();
    const DateTime now = ServerTime::Now().Utc();
    auto said = [&](double hours) {
        VSocialFriendInfo info;
        info.UpdatedAtTime = ServerTime(now.AddSeconds(-hours * 3600).Unix());
        return VFriendHelper::LoginTimeText(info);
    };
    for (auto [hours, text] : {std::pair(-5., "上次登录：今天"),
                               {23., "上次登录：今天"},
                               {36., "上次登录：2天前"},
                               {60., "上次登录：2天前"},
                               {24. * 50, "上次登录：2个月前"},
                               {24. * 400, "上次登录：一年前"}})
        EXPECT_EQ(said(hours), text) << hours;
}

static FriendInfos requestsOf(VFriendNotifyType type, std::initializer_list<const char*> names) {
    FriendInfos requests;
    for (const char* name : names) {
        auto info = Shared<VSocialFriendInfo>::Make();
        info->Uid = info->UserName = info->NotifyId = name;
        info->NotifyType = type;
        requests.push_back(info);
    }
    return requests;
}

// These requests stay in the list, since nobody asks the server for its own.
static void showRequests(const FriendInfos& requests) {
    static const FriendInfos none;
    VGameRuntime::SetLoggedIn(true);
    VFriendHelper::InitReadOnlyDataList(none, none, requests);
    VEventManager::Instance()->Listen<FriendEvent::FriendRequestSocialList>([](auto& e) { e.callBack(true); });
}

// Two friends ask for energy. The stand-in server lists no such requests.
struct AskedForEnergy : AtHome {
    AskedForEnergy() {
        showRequests(requests);
        auto& events = *VEventManager::Instance();
        events.Listen<FriendEvent::FriendRequestAllHandleNotify>([](auto& e) {
            VGameNetwork::Codes codes;
            for (const std::string& id : e.notifyIds) codes[id] = ServerErrCode::OK;
            e.callBack(true, codes);
        });
        events.Listen<FriendEvent::SendEnergySuccess>([this](auto& e) { given += e.Count; });
        Enter();
        VUIManager::PushDialog<VMainFriendDialog>("Main_Friend_Dialog")->Init(VFriendTabType::Notify);
        World::Run(1);
        TapOn("求体力");
        World::Run(1);
    }
    const FriendInfos requests = requestsOf(VFriendNotifyType::ENERGY_ASK, {"小明", "小红"});
    int given = 0;
};

TEST_F(AskedForEnergy, ThePlayerHelpsAllOfThemOrNone) {
    Shot("friends_asked_for_energy");
    ExpectUsable(VUIManager::GetTop());
    TapOn("全部拒绝");
    World::Run(1);
    EXPECT_TRUE(IsShown("确定要忽略所有体力请求吗？"));
    TapOn("取消");
    World::Run(1);
    EXPECT_EQ(given, 0);
    TapOn("全部接受");
    EXPECT_EQ(given, 2);
}

TEST_F(AtHome, ARequestThatRunsOutBelowAnotherScreenIsGoneAfterwards) {
    FriendInfos requests = requestsOf(VFriendNotifyType::FRIEND_APPLY, {"小明", "小红"});
    showRequests(requests);
    Enter();
    auto dialog = VUIManager::PushDialog<VMainFriendDialog>("Main_Friend_Dialog");
    dialog->Init(VFriendTabType::Notify);
    World::Run(1);
    EXPECT_TRUE(IsShown("小明") && IsShown("小红"));
    Suspend(dialog->object);
    const FriendInfos gone{requests[0]};
    requests.RemoveAt(0);
    Send(FriendEvent::NotifyFriendInfoChange::Create(VFriendNotifyType::FRIEND_APPLY, gone));
    dialog->object->SetActive(true);
    World::Run(1);
    EXPECT_FALSE(IsShown("小明"));
    EXPECT_TRUE(IsShown("小红"));
}

// The server answers some of the requests that were listed; the others still wait.
TEST_F(AtHome, OnlyRequestsThatWereAnsweredAreReportedAsAccepted) {
    const FriendInfos requests = requestsOf(VFriendNotifyType::FRIEND_APPLY, {"answered", "full", "waiting"});
    showRequests(requests);
    auto& events = *VEventManager::Instance();
    events.Listen<FriendEvent::FriendRequestAllHandleNotify>([](auto& e) {
        e.callBack(true, {{"answered", ServerErrCode::OK}, {"full", ServerErrCode::OtherFriendNumMax}});
    });
    List<std::string> reported;
    events.Listen<BiEvents::VGB_AllowFriend>(
        [&](auto& e) { reported.push_back(Format("{0} {1}", *e.friendId, *e.result)); });
    Enter();
    VUIManager::PushDialog<VMainFriendDialog>("Main_Friend_Dialog")->Init(VFriendTabType::Notify);
    World::Run(1);
    TapOn("全部接受");
    EXPECT_EQ(reported, (List<std::string>{R"("answered" success)", R"("full" other_max)"}));
}
