#include "game/activities/pet/VPetData.h"
#include "game/runtime/VGameSettings.h"
#include "game/shell/settings/VMainAndroidDeviceIDDialog.h"
#include "game/shell/settings/VMainFaqsDialog.h"
#include "standin/device/Device.h"
#include "tests/game/shell/OnHomeScreen.h"

namespace {
struct SettingsDialog : OnHomeScreen {
    SettingsDialog() {
        VGameRuntime::SetLoggedIn(true);
        Enter();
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
}

TEST_F(SettingsDialog, TheRequestForTheNetworkClosesWhenItLeadsToTheDevicesSettings) {
    Hear<GameEvents::StopNetworkAccessibity>("stop");
    Open("Main_Request_Dialog");
    LookAt("request");
    Tap("OnClickOpenSetting");
    EXPECT_EQ(Heard(), "stop");
    EXPECT_EQ(Top(), "Main_Dialog");
}
