#include "engine/host/Input.h"
#include "game/activities/pet/VPetData.h"
#include "game/activities/quests/PageRewards.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameSettings.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "game/shell/profile/VMainNameChangeDialog.h"
#include "game/shell/profile/VMainRaceChangeNameDialog.h"
#include "game/shell/settings/VMainAndroidDeviceIDDialog.h"
#include "game/shell/settings/VMainFaqsDialog.h"
#include "standin/device/Device.h"
#include "tests/game/shell/OnHomeScreen.h"

namespace {
using enum VDecoratorType;

struct SettingsDialog : OnHomeScreen {
    SettingsDialog() {
        VGameRuntime::SetLoggedIn(true);
        Enter();
    }
};

struct ProfileDialog : SettingsDialog {
    ProfileDialog() { AddItems({{"901", "head_sculpture", "6"}, {"902", "head_frame", "2"}}); }
    static void OpenProfile() {
        Tap("OnSetting");
        Tap("OnChangeName");
    }
    static Ref<SceneObject> Cell(int id) {
        for (auto& cell : VUIManager::GetTop()->object->GetBelow<VHeadDecoratorItem>())
            if (cell->Id() == id) return cell->object;
        return nullptr;
    }
    static void Type(const std::string& text) {
        auto field = VUIManager::GetTop().as<VMainNameChangeDialog>()->input;
        field->Set("");
        TapOn(field->object);
        Input::Type(text);
        World::Frame();
    }
};
}  // namespace

TEST_F(SettingsDialog, SwitchesLastOverARestart) {
    Tap("OnSetting");
    LookAt("settings");
    for (auto name : {"musicSwitchRoot", "notificationSwitchRoot"}) Tap(Node(name));
    EXPECT_TRUE(Node("musicSwitchRoot")->FindBelow("off")->Active());
    EXPECT_TRUE(Node("soundSwitchRoot")->FindBelow("on")->Active());
    Back();
    Preferences.Save();  // as the app does when it ends
    Preferences.Reload();
    VGameSettings::Instance()->Init();
    EXPECT_FALSE(VGameSettings::Instance()->musicEnabled());
    EXPECT_TRUE(VGameSettings::Instance()->soundEnabled());
    EXPECT_FALSE(VGameSettings::Instance()->notificationEnabled());
    Tap("OnSetting");
    EXPECT_TRUE(Node("notificationSwitchRoot")->FindBelow("off")->Active());
}

TEST_F(SettingsDialog, EveryEntryOpensItsDialogWhichLeadsBack) {
    user->PetData->HasClaimed = true;
    user->PetData->SetPetName("团子");
    Tap("OnSetting");
    LookAt("settings_with_pet");
    const Dict<std::string, std::string> opens{{"OnLanguage", "Main_Language_Dialog"},
                                               {"OnClickRedeem", "Main_Gift_Code_Dialog"},
                                               {"OnPrivacy", "Main_Privacy_Dialog"},
                                               {"OnChangeName", "Main_Race_Change_Name_Dialog"},
                                               {"OnChangePetName", "Main_Name_Change_Dialog"},
                                               {"OnCommuity", "Main_Community_Dialog"},
                                               {"OnFAQ", "Main_Faqs_Dialog"},
                                               {"OnClickAge", "Main_Age_Labeling_Dialog"}};
    for (auto& [button, dialog] : opens) {
        Tap(button);
        ASSERT_EQ(Top(), dialog);
        LookAt(dialog);
        Back();
        ASSERT_EQ(Top(), "Main_Settings_Dialog") << dialog;
        Tap(button);
        Tap(CloseButton());
        ASSERT_EQ(Top(), "Main_Settings_Dialog") << dialog;
    }
    EXPECT_FALSE(Node("petRedPoint")->Active());
    EXPECT_FALSE(Node("goChangeNameRedPoint")->Active());
}

TEST_F(SettingsDialog, WhatIsNotOpenOnlySaysSo) {
    VGameRuntime::server.AreKnown = false;
    user->SetLevel(9);
    user->SetUserName("");
    HearTips();
    Tap("OnSetting");
    EXPECT_EQ(user->GetUserName(), "小主人");
    EXPECT_THROW(ButtonOf("OnClickAccount"), Error);
    Tap("OnClickRedeem");
    Tap("OnLanguage");
    Tap(Node("chs"));
    Tap(Node("en"));
    EXPECT_EQ(Heard(), "兑换码将在第10关开放; 该语言即将开放");
    EXPECT_EQ(Top(), "Main_Language_Dialog");
}

TEST_F(SettingsDialog, SomeEntriesAskTheDevice) {
    Device().keepsCalls = true;
    HearTips();
    Tap("OnSetting");
    Hear<GameEvents::ShareNormal>([](auto& e) { return "share " + e.id; });
    for (auto entry : {"OnContactUs", "OnJoinQQ", "OnCopyUserId", "OnShare"}) Tap(entry);
    Settle();
    const std::string asked = Device().Called();
    EXPECT_NE(asked.find("1.0.663 112 10086"), std::string::npos) << asked;
    EXPECT_NE(asked.find("joinQQGroup("), std::string::npos) << asked;
    EXPECT_EQ(Device().clipboard, "10086");
    EXPECT_EQ(Heard(), "编号已复制; share settings");
}

TEST_F(SettingsDialog, EachChannelHasItsEntries) {
    struct Case {
        const char* channel;
        bool loggedIn;
        const char* entries;
    };
    for (auto [channel, loggedIn, entries] :
         {Case{"Official", true, "OnClickAccount OnContactUs OnJoinQQ "}, Case{"Game4399", false, "OnContactUs "},
          Case{"Oppo", false, "OnClickAccount OnJoinQQ "}, Case{"XiaoMi", true, "OnContactUs OnJoinQQ "}}) {
        Device().channel = channel;
        VGameRuntime::server.AreKnown = loggedIn;
        Tap("OnSetting");
        std::string shown;
        for (std::string entry : {"OnClickAccount", "OnContactUs", "OnJoinQQ"})
            for (auto& button : VUIManager::GetTop()->object->GetBelow<Button>())
                if (button->handler == entry) shown += entry + " ";
        EXPECT_EQ(shown, entries) << channel;
        EXPECT_TRUE(IsShown("玩家编号：10086")) << channel;
        if (channel == std::string("XiaoMi")) LookAt("settings_of_a_channel");
        Back();
    }
}

TEST_F(SettingsDialog, QuestionsStandUnderTheLastTitleBeforeThem) {
    auto line = [](const char* id, const char* group, const char* type, const char* festival = "0") {
        return Cells{{"ID_ID", id},
                     {"ID_FAQ_GROUP", group},
                     {"ID_TYPE", type},
                     {"ID_TEXT", type + std::string(id)},
                     {"ID_FESTIVAL_FAQ", festival}};
    };
    Fill(VTableManager::GetFaqs(),
         {line("1", "3", "Q"), line("2", "3", "A"), line("3", "1", "T"), line("4", "2", "T", "5"), line("5", "4", "Q"),
          line("6", "5", "T"), line("7", "5", "T")});
    auto dialog = Open<VMainFaqsDialog>("Main_Faqs_Dialog");
    dialog->Init();
    List<std::string> texts;
    for (auto& label : Node("rtfContent")->GetBelow<Text>()) texts.push_back(label->text);
    EXPECT_EQ(Join(texts, " "), "T3 Q1 A2 T6");
    EXPECT_TRUE(Logged("Invalid FAQ Group 4!"));
    EXPECT_TRUE(Logged("In FAQ Group 5, There Exist Multiple T-Type"));
}

TEST_F(SettingsDialog, ThePictureOfTheIdStaysInTheDataFolder) {
    VEventManager::Instance()->Listen<GameEvents::VGTP_RequestGalleryPermission>([](auto& e) { e.callBack(true); });
    Hear<GameEvents::CaptureScreen>(
        [](auto& e) { return Format("{0} {1}", e.fileName.substr(0, 6), e.fileName.size()); });
    Open("Main_Android_Device_ID_Dialog");
    LookAt("device_id");
    Tap("OnClickSave");
    user->SetUserId("../../x");
    Tap("OnClickSave");
    EXPECT_EQ(Heard(), "10086_ 22");
    Send(SDKManagerEvents::SaveImageToGalleryDone::Create(true));
    EXPECT_EQ(Preferences.GetInt(VMainAndroidDeviceIDDialog::SaveKey), 1);
    Back();

    Hear<GameEvents::StopNetworkAccessibity>("stop");
    Open("Main_Request_Dialog");
    LookAt("request");
    Tap("OnClickOpenSetting");
    EXPECT_EQ(Heard(), "stop");
}

TEST_F(ProfileDialog, OnlyWhatIsOwnedCanBeWorn) {
    user->SetPlayerHeadIconId(77);
    OpenProfile();
    EXPECT_EQ(user->PlayerHeadIconId(), 1);
    Tap(Cell(2731));
    LookAt("profile_locked");
    Tap("OnSubmit");
    EXPECT_EQ(Top(), "Main_Race_Change_Name_Dialog");
    Tap(Cell(3));
    TapOn("头像框");
    LookAt("profile_frames");
    EXPECT_FALSE(Cell(10001)) << "that of a club";
    Tap(Cell(2));
    Tap("OnSubmit");
    EXPECT_EQ(Top(), "Main_Settings_Dialog");
    EXPECT_EQ(user->PlayerHeadIconId(), 3);
    EXPECT_EQ(user->PlayerHeadFrameId(), 2);
    EXPECT_EQ(Node("imgHeadPic")->Get<Image>()->sprite, "head_dog");
    Back();
    EXPECT_EQ(Node("head")->Get<Image>()->sprite, "head_dog");
}

TEST_F(ProfileDialog, HisCardTakesThePlaceOfWhatHeMayChoose) {
    OpenProfile();
    for (bool byKey : {true, false}) {
        Tap("OnClickInfo");
        EXPECT_EQ(Top(), "Main_Race_Change_Name_Dialog");
        EXPECT_FALSE(IsShown("头像框"));
        EXPECT_TRUE(IsShown("名片"));
        LookAt("profile_card");
        byKey ? Back() : Tap("OnClickChange");
        EXPECT_TRUE(IsShown("头像框"));
        EXPECT_FALSE(IsShown("名片"));
    }
    Back();
    EXPECT_EQ(Top(), "Main_Settings_Dialog");
}

TEST_F(ProfileDialog, AFrameThatIsNotListedStays) {
    user->SetPlayerHeadFrameId(10001);
    OpenProfile();
    Tap(Cell(2));
    Tap("OnSubmit");
    EXPECT_EQ(user->PlayerHeadIconId(), 2);
    EXPECT_EQ(user->PlayerHeadFrameId(), 10001);
}

TEST_F(ProfileDialog, ANewPictureComesFirstAndIsNewUntilItIsSelected) {
    auto& heads = *user->headIconManagerData;
    heads.Add(HeadSculpture, 2731);
    heads.Add(HeadSculpture, 2731);
    JsonWriter json;
    heads.ToJson(json);
    EXPECT_EQ(
        json.Finish(),
        R"("_dataMap":{"1":{"_ownIconList":["2731"],"_newIconList":["2731"]},"2":{"_ownIconList":[],"_newIconList":[]}})");
    user->SetPlayerHeadIconId(1);
    OpenProfile();
    EXPECT_EQ(Cell(2731)->SiblingIndex(), 0);
    EXPECT_TRUE(Node("headRedDot")->Active());
    Tap(Cell(2731));
    EXPECT_FALSE(Node("headRedDot")->Active());
    Back();
    EXPECT_FALSE(heads.HasNewDecorator());
    EXPECT_EQ(user->PlayerHeadIconId(), 1);

    heads.FromJson(ParseJson(R"({"_dataMap":{"1":{"_ownIconList":["5"]}}})"));
    EXPECT_TRUE(heads.IsCollected(HeadSculpture, 5));
    heads.Add(HeadFrame, 2);
    EXPECT_TRUE(Logged("<VHeadIconManagerData.Add> Cannot find selected DecoratorType: HeadFrame"));
}

TEST_F(ProfileDialog, NamesAreCleanedOrRefused) {
    OpenProfile();
    HearTips();
    const Dict<std::string, std::string> becomes{{"小 明😀\u3000", "小明"},
                                                 {"abcdefghijklmnopq", "abcdefghijklmno"},
                                                 {"一二三四五六七八九", "一二三四五六七八"},
                                                 {"a.b", "a.b"},
                                                 {"ab.", "名字中有不能使用的字符"},
                                                 {"a<b", "名字中有不能使用的字符"},
                                                 {" ", "请输入名字"}};
    for (auto& [typed, outcome] : becomes) {
        if (Top() != "Main_Name_Change_Dialog") Tap("OnClickChangeName");
        Type(typed);
        const std::string seen = VUIManager::GetTop().as<VMainNameChangeDialog>()->input->text;
        EXPECT_EQ(GameUtils::LimitStringLen(seen, VMainNameChangeDialog::MAX_LENGTH), seen) << "some of it gets lost";
        Tap("OnSubmit");
        EXPECT_EQ(Top() == "Main_Name_Change_Dialog" ? Heard() : user->GetUserName(), outcome);
    }
    EXPECT_EQ(user->nameChangedTimes, 4);
    Back();
    EXPECT_TRUE(IsShown("a.b"));
}

TEST_F(ProfileDialog, ANameThatWasTypedAndTakenAwayIsMissed) {
    OpenProfile();
    HearTips();
    Tap("OnClickChangeName");
    Type("小雪\n");
    Type("");
    Tap("OnSubmit");
    EXPECT_EQ(Heard(), "请输入名字");
    EXPECT_EQ(Top(), "Main_Name_Change_Dialog");
}

TEST_F(ProfileDialog, TheStoryInsistsOnAName) {
    Open("Main_Name_Change_Dialog")->InitForFTE("story");
    LookAt("first_name");
    Back();
    Tap("OnSubmit");
    ASSERT_EQ(Top(), "Main_Name_Change_Dialog");
    Type("小 雪");
    Input::composing = "hua";
    World::Frame();
    EXPECT_TRUE(IsShown("小 雪hua|")) << "what the input method has not settled yet";
    Input::composing = "";
    Tap("OnSubmit");
    EXPECT_EQ(user->GetUserName(), "小雪");
    EXPECT_EQ(user->nameChangedTimes, 0);
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(ProfileDialog, TheManageDialogHandsOutItsRewardsWhenItCloses) {
    Put(VTableManager::GetNewFeature(), {{{"ID_ID", "daily_quest"}, {"ID_UNLOCK_LEVEL", "9999"}},
                                         {{"ID_ID", "achievement"}, {"ID_UNLOCK_LEVEL", "9999"}}});
    HearTips();
    Tap("OnManage");
    LookAt("manage");
    EXPECT_TRUE(IsShown("信箱里还没有邮件"));
    TapOn("成就");
    TapOn("任务");  // too soon
    EXPECT_EQ(Heard(), "成就将在第9999关开放");

    Hear<GameEvents::FlyUserResourceAnim>([](auto& e) { return Format("fly {0} x{1}", e.itemId, e.count); });
    for (int item : {1, 901, 1, 902}) GrantOnPage(item, 5, "test");
    Settle();
    Back();
    EXPECT_TRUE(Heard().starts_with("fly 1 x10"));
    EXPECT_EQ(Top(), "Main_Dialog");
    Settle();
    ASSERT_EQ(Top(), "Main_Change_New_Frame_Dialog");
    LookAt("new_frame");
    Tap("OnChangeAvatar");
    ASSERT_EQ(Top(), "Main_Race_Change_Name_Dialog");
    EXPECT_TRUE(Node("frameRoot")->Active());
    Back();
    ASSERT_EQ(Top(), "Main_Change_New_Avatar_Dialog");
    LookAt("new_avatar");
    Back();
    EXPECT_EQ(Top(), "Main_Dialog");
}

// As the button of a quest does, which leads into a level.
TEST_F(ProfileDialog, WhoHasGoneOnSeesHisNewPictureWhenHeIsBack) {
    Tap("OnManage");
    GrantOnPage(901, 1, "test");
    Settle();
    Send(GameEvents::CloseManageDialog::Create([] { Open("Main_Age_Labeling_Dialog"); }, true));
    World::Run(4);
    EXPECT_EQ(Top(), "Main_Age_Labeling_Dialog");
    Back();
    EXPECT_EQ(Top(), "Main_Change_New_Avatar_Dialog");
}
