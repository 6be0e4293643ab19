#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "game/activities/EventNow.h"
#include "game/brand/chat/VBrandChatItem.h"
#include "game/brand/club/VMainBrandMemberListPage.h"
#include "game/brand/find/VMainBrandLogoDialog.h"
#include "game/playerdata/FlyingReward.h"
#include "game/ui/VUIManager.h"
#include "game/ui/widgets/VInputField.h"
#include "standin/server/ClubLife.h"
#include "tests/AnswerWith.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/game/brand/InAClub.h"

namespace {
std::string top() { return VUIManager::GetTop()->dialogName; }

void look(const char* name) {
    World::Run(3);
    ExpectUsable(VUIManager::GetTop());
    Shot(name);
}

void enterClubs() {
    Send(BrandEvents::TryOpenBrandDialog::Open());
    World::Run(2);
}

void enterHisClub() {
    enterClubs();
    VUIManager::OnBackKey();  // the gift for joining his first one
    World::Run(1);
}

Ref<SceneObject> openPageForANewClub() {
    enterClubs();
    TapOn("创建");
    World::Run(1);
    return VUIManager::GetTop()->object->FindBelow("pages[2]");
}

void openDetails() {
    enterHisClub();
    TapOn("成员");
    World::Run(1);
    TapOn("俱乐部信息");
    World::Run(1);
}
}  // namespace

TEST_F(InAClub, ANewcomerFindsOneJoinsItAndTalksThere) {
    StartAtLevel(35);
    enterClubs();
    ASSERT_EQ(top(), "Main_Brand_Dialog");
    look("club-find");
    TapOn("排行");
    look("club-ranks-of-others");
    TapOn("创建");
    look("club-found");
    TapOn("选择徽章");
    look("club-badges");
    TapOn("确定");
    World::Run(1);
    TapOn("找一找");
    World::Run(2);
    TapOn("看看");
    look("club-card");
    TapOn("加入");
    World::Run(3);
    EXPECT_TRUE(VBrandHelper::IsInBrand());
    look("club-first-gift");
    VUIManager::OnBackKey();
    ASSERT_EQ(top(), "Main_Brand_System_Dialog");
    look("club-chat");
    TapOn("成员");
    look("club-members");
    const std::string members = std::to_string(VBrandHelper::DetailData()->CurrentMemberCount());
    EXPECT_TRUE(VUIManager::GetTop()->object->FindBelow<Text>("txtOnline")->text.ends_with("/" + members));
    TapOn("俱乐部信息");
    look("club-details");
    TapOn("离开俱乐部");
    look("club-leave");
}

TEST_F(InAClub, TheEnterKeySearchesOnceAndATouchElsewhereDoesNot) {
    StartAtLevel(35);
    enterClubs();
    TapOn("搜索俱乐部");
    World::Run(1);
    int searches = 0;
    VEventManager::Instance()->Listen<BrandEvents::SearchBrandInfo>([&](auto&) { ++searches; });
    const auto input = VUIManager::GetTop()->object->GetBelow<VInputField>(false).front();
    TapOn(input->object);
    Input::Type("7003\n");
    World::Run(1);
    EXPECT_EQ(searches, 1);
    EXPECT_TRUE(IsShown("周末种花"));
    look("club-search");
    TapOn(input->object);
    TapOn("找一找");
    World::Run(1);
    EXPECT_EQ(searches, 2);
    TapOn(input->object);
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_EQ(searches, 2);
}

// Letters count alike in all scripts.
TEST_F(InAClub, ALongNameFitsWhereverTheClubIsSeen) {
    StartAtLevel(35);
    Player().ModifyGems(100, true);
    const Ref<SceneObject> page = openPageForANewClub();
    page->FindBelow<VInputField>("TxtBrandName")->Set("春天花园里的猫咪俱乐部");
    page->FindBelow<VInputField>("TxtBrandDesc")->Set("每天一起闯关，互相送体力，欢迎喜欢布置房间的朋友来这里玩耍");
    look("club-long-name-found");
    Press(page, "OnSubmit");
    World::Run(2);
    VUIManager::OnBackKey();  // the first gift
    World::Run(1);
    ASSERT_EQ(VBrandHelper::DetailData()->Name(), "春天花园里的猫咪");
    EXPECT_EQ(std::ssize(Characters(VBrandHelper::DetailData()->Desc())), 28);
    look("club-long-name");
    const auto nameAbove = VUIManager::GetTop()->object->FindBelow("club")->FindBelow("clubName");
    EXPECT_TRUE(nameAbove->Active());
    TapOn("排行");
    look("club-long-name-ranks");
    EXPECT_FALSE(nameAbove->Active()) << "the list names it";
    TapOn("成员");
    World::Run(1);
    EXPECT_TRUE(nameAbove->Active());
    TapOn("俱乐部信息");
    look("club-long-name-details");
}

TEST_F(InAClub, BlanksBeforeANameDoNotMakeItLonger) {
    StartAtLevel(35);
    Player().ModifyGems(100, true);
    const Ref<SceneObject> page = openPageForANewClub();
    page->FindBelow<VInputField>("TxtBrandName")->Set("  猫");
    Press(page, "OnSubmit");
    World::Run(2);
    EXPECT_FALSE(VBrandHelper::IsInBrand());
}

// A call for energy, a gift, words of his own, and what can be done about those of others.
TEST_F(InAClub, EachKindOfMessageHasItsRow) {
    StartAtLevel(35);
    JoinClub("7001");
    const std::string written = "大家好，我今天终于把客厅布置完了！明天开始弄厨房，有没有人愿意一起比一比谁更快？";
    PutMessage("7001", {{"user_id", "700101"}, {"msg_type", standin::ClubLife::Text}, {"content", UrlEncode(written)}});
    Send<BrandEvents::RequestHelp>();
    Send(BrandEvents::SendChatMsg::Create("来了来了"));
    World::Run(2);
    enterHisClub();
    look("chat-kinds");
    EXPECT_TRUE(IsShown("来了来了")) << "the newest one is in view";
    const auto call = VUIManager::GetTop()->object->GetBelow<VBrandChatItemSupport>(false).front()->object;
    TapOn(call->FindBelow("asked"));
    World::Run(0.5);
    EXPECT_TRUE(call->FindBelow("tips")->Active());
    look("chat-tip");
    TapOn("来了来了");
    World::Run(0.5);
    EXPECT_FALSE(call->FindBelow("tips")->Active());
    TapOn(written);
    World::Run(0.5);
    EXPECT_TRUE(IsShown("举报"));
    look("chat-hide");
    TapOn("发送");
    World::Run(0.5);
    EXPECT_FALSE(IsShown("举报"));
}

TEST_F(InAClub, APlayerIsToldWhenNobodyHasHeardHim) {
    StartAtLevel(35);
    JoinClub("7001");
    enterHisClub();
    Network().isDown = true;
    World::Find<InputField>()->Set("在吗？");
    for (const char* button : {"发送", "请求体力"}) {
        TapOn(button);
        World::Run(0.5);
        EXPECT_TRUE(IsShown("网络未连接，请检查网络后再试")) << button;
        World::Run(4);
    }
    EXPECT_TRUE(IsShown("在吗？")) << "he need not write it again";
}

TEST_F(InAClub, ASecondTapForEnergyIsNotToldToWaitNoTime) {
    StartAtLevel(35);
    JoinClub("7001");
    enterHisClub();
    Network().holds = [](const WebRequest& request) { return request.url.ends_with("/create_support"); };
    for (int tap = 0; tap < 2; ++tap) {
        TapOn("请求体力");
        World::Run(0.5);
    }
    EXPECT_FALSE(IsShown("0分钟后可以再次请求"));
}

struct AMembersGift : InAClub {
    void Find() {
        StartAtLevel(35);
        JoinClub("7001");
        const int pass = EventNow::Of("battle_pass").row->Id;
        PutMessage("7001", {{"user_id", "700101"},
                            {"msg_type", standin::ClubLife::Gift},
                            {"takers", Json::array()},
                            {"battle_pass_gift", {{"battle_pass_id", pass}, {"max_award_times", 5}}}});
        enterHisClub();
    }
};

TEST_F(AMembersGift, IsSeenToArrive) {
    Find();
    const int gems = Player().GetGems();
    Network().tamper = [](WebRequest& request) {
        if (request.url.ends_with("/receive_chat_gift")) request.status = 0;
    };
    TapOn("领取");
    World::Run(0.5);
    EXPECT_EQ(Player().GetGems(), gems);
    Network().tamper = nullptr;
    TapOn("领取");
    World::Run(0.5);
    const int taken = Player().GetGems() - gems;
    EXPECT_GT(taken, 0);
    EXPECT_TRUE(IsShown(Format("+{0}", taken)));
    Shot("club-gift");
    World::Run(2);
    EXPECT_FALSE(IsShown(Format("+{0}", taken)));
    EXPECT_FALSE(IsShown("领取"));
}

TEST_F(AMembersGift, IsCountedAtHomeWhenHeHasGoneThereMeanwhile) {
    Find();
    const int gems = Player().GetGems();
    bool isOnItsWay = true;
    Network().holds = [&](const WebRequest& request) { return isOnItsWay && request.url.ends_with("_chat_gift"); };
    TapOn("领取");
    VUIManager::ClearDialogsTillLevel(1);
    World::Run(2);
    isOnItsWay = false;
    World::Run(5);
    EXPECT_GT(Player().GetGems(), gems);
    EXPECT_EQ(FlyingReward::AmountOnTheWay(VItemType::GEM), 0);
}

TEST_F(InAClub, WhatMembersWriteIsShownLetterForLetter) {
    StartAtLevel(35);
    JoinClub("7001");
    const std::string written = "<size=300>大家好</size> <color=#FF0000>1<2</color>";
    Send(BrandEvents::SendChatMsg::Create(written));
    World::Run(1);
    enterHisClub();
    const auto texts = VUIManager::GetTop()->object->GetBelow<Text>(false);
    const auto shown =
        std::ranges::find_if(texts, [](const auto& t) { return t->text.find("大家好") != std::string::npos; });
    ASSERT_NE(shown, texts.end());
    EXPECT_EQ((*shown)->Letters(), std::ssize(Characters(written)));
}

TEST_F(InAClub, OnlyItsLeaderChangesTheBadge) {
    auto badge = [] { return VUIManager::GetTop()->object->FindBelow("btnLogo"); };
    StartAtLevel(35);
    JoinClub("7001");
    enterHisClub();
    EXPECT_FALSE(badge()->Active());
    LeaveClub();

    FoundClub();
    const int badgeBefore = VBrandHelper::DetailData()->LogoId();
    enterClubs();
    look("club-of-mine");
    TapOn(badge());
    World::Run(1);
    VUIManager::GetTop()->object->GetBelow<VBrandLogoItem>(false)[5]->OnClick();
    TapOn("确定");
    World::Run(2);
    const auto brand = VBrandHelper::DetailData();
    EXPECT_NE(brand->LogoId(), badgeBefore);
    EXPECT_EQ(Server().accounts.State("clubs")["all"][brand->GuildId()]["badge"], brand->LogoId());
    EXPECT_EQ(brand->Desc(), "欢迎");
}

TEST_F(InAClub, ItsLeaderChangesWhatOthersReadOfIt) {
    StartAtLevel(60);
    FoundClub();
    enterHisClub();
    TapOn("成员");
    World::Run(1);
    TapOn("俱乐部信息");
    look("club-details-of-mine");
    TapOn("修改资料");
    look("club-settings");
    const auto input = VUIManager::GetTop()->object->FindBelow<VInputField>("input");
    TapOn(input->object);
    Input::Type("，周末种花");
    World::Run(0.5);
    TapOn(VUIManager::GetTop()->object->FindBelow("NumJoinLevel")->FindBelow("AddButton"));
    TapOn("确定");
    World::Run(1);
    EXPECT_EQ(top(), "Main_Brand_Details_Dialog");
    EXPECT_TRUE(IsShown("欢迎，周末种花"));
    const auto asTheServerTells = VBrandHelper::DetailData();
    EXPECT_EQ(asTheServerTells->Desc(), "欢迎，周末种花");
    EXPECT_GT(asTheServerTells->MinJoinLevel(), 30);
}

TEST_F(InAClub, WhoHasMovedToItOnAnotherPhoneReadsOfItWhenTheServerHasTold) {
    StartAtLevel(60);
    FoundClub();
    enterHisClub();
    TapOn("成员");
    World::Run(1);
    VBrandHelper::SetDetailData(nullptr);
    for (const char* opened : {"Main_Brand_System_Dialog", "Main_Brand_Details_Dialog"}) {
        TapOn("俱乐部信息");
        World::Run(1);
        EXPECT_EQ(top(), opened);
    }
}

struct ClubOfAnotherPhone : InAClub {
    static void MoveThere() {
        Json& clubs = Server().accounts.State("clubs")["all"];
        Json& left = clubs[VBrandHelper::BrandData()->GuildId()]["members"];
        clubs["7001"]["members"].push_back(left[0]);
        left.erase(0);
    }
    static void ExpectToBeThere() {
        const Json& members = Server().accounts.State("clubs")["all"]["7001"]["members"];
        EXPECT_TRUE(std::ranges::any_of(members, [](const Json& one) { return one["id"] == Player().GetUserId(); }));
        EXPECT_EQ(VBrandHelper::BrandData()->GuildId(), "7001");
    }
};

TEST_F(ClubOfAnotherPhone, ClosesWhateverWouldChangeTheOneBefore) {
    StartAtLevel(60);
    FoundClub();
    openDetails();
    TapOn("修改资料");
    World::Run(1);
    TapOn("选择徽章");
    World::Run(1);
    ASSERT_EQ(top(), "Main_Brand_Logo_Dialog");
    MoveThere();
    Send<BrandEvents::CheckBrand>();  // as each login does
    World::Run(3);
    ExpectToBeThere();
    EXPECT_EQ(top(), "Main_Brand_System_Dialog") << VUIManager::DumpUIStack();
}

TEST_F(ClubOfAnotherPhone, IsNotLeftInPlaceOfTheOneOnTheScreen) {
    StartAtLevel(60);
    FoundClub();
    openDetails();
    TapOn("离开俱乐部");
    World::Run(1);
    MoveThere();
    TapOn("确定");
    World::Run(1);
    Shot("club-left-on-another-phone");
    World::Run(4);
    ExpectToBeThere();
    Shot("club-of-another-phone");
}

TEST_F(InAClub, ItsLeaderAsksFriendsIn) {
    StartAtLevel(35);
    FoundClub();
    Send(FriendEvent::ShowFriendDialog::Create(VFriendTabType::Friend));
    World::Run(2);
    look("club-friends");
    auto buttons = World::FindAll<Button>();
    TapOn((*std::ranges::find(buttons, "OnClickBrandInvite", [](auto& button) { return button->handler; }))->object);
    World::Run(1);
    EXPECT_EQ(top(), "Main_Brand_Invite_Confirm_Dialog");
    look("club-invitation");
    VUIManager::OnBackKey();
}

TEST_F(InAClub, ItsLeaderIsToldWhyNobodyWasRemoved) {
    StartAtLevel(35);
    FoundClub();
    Json& clubs = Server().accounts.State("clubs")["all"];
    for (int i = 0; i < 3; ++i)
        clubs[VBrandHelper::BrandData()->GuildId()]["members"].push_back(clubs["7003"]["members"][i]);
    enterHisClub();
    TapOn("成员");
    World::Run(2);
    const auto members = VBrandHelper::DetailData()->MemberInfo();
    TapOn(members[1].NickName());
    World::Run(0.5);
    TapOn("移出俱乐部");
    World::Run(1);
    look("club-sends-away");

    const std::pair<const char*, const char*> cases[] = {{"", "网络未连接，请检查网络后再试"},
                                                         {"PermissionsInsufficient", "出了点小问题，请稍后再试"},
                                                         {"CannotKickoutRankMember", "现在不能移出这名成员"}};
    for (auto [refusal, told] : cases) {
        AnswerWith(Network(), "/leave", Format(R"({{"err_code": "{0}"}})", refusal));
        if (!*refusal) LoseAnswersOf({"/leave"});
        Press(VUIManager::GetTop()->object, "OnComfirm");
        World::Run(0.5);
        EXPECT_TRUE(IsShown(told)) << refusal;
        World::Run(4);
    }
}

TEST_F(InAClub, WhoIsTooYoungForOneIsToldWhenTheyOpen) {
    StartAtLevel(20);
    Send<BrandEvents::TryOpenBrandPreviewDialog>();
    look("club-preview");
    EXPECT_EQ(top(), "Main_Brand_Preview_Dialog");
}

TEST_F(InAClub, ALeaderWhoIsRemovedWhileHeEditsCannotSaveThat) {
    StartAtLevel(35);
    FoundClub();
    VUIManager::PushDialogWithFullName<VGameDialogBase>("Brand/Dialogs/Main_Brand_Setting_Dialog");
    World::Run(1);
    Send<BrandEvents::BrandKickedOut>();
    World::Run(2);
    EXPECT_FALSE(VUIManager::FindDialogByName("Main_Brand_Setting_Dialog"));
}
