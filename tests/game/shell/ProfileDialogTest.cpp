#include "engine/host/Input.h"
#include "game/activities/quests/PageRewards.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "game/shell/profile/VMainNameChangeDialog.h"
#include "game/shell/profile/VMainRaceChangeNameDialog.h"
#include "tests/game/shell/OnHomeScreen.h"

namespace {
using enum VDecoratorType;

struct ProfileDialog : OnHomeScreen {
    ProfileDialog() {
        VGameRuntime::SetLoggedIn(true);
        Enter();
        AddItems({{"901", "head_sculpture", "6"}, {"902", "head_frame", "2"}});
    }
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
