#include "game/shell/start/VVersionLogic.h"

#include "engine/data/Json.h"
#include "game/tables/defs/VTableVersionUpdate.h"
#include "game/ui/VUIManager.h"
#include "tests/Hearing.h"
#include "tests/Pass.h"
#include "tests/game/playerdata/Player.h"
#include "tests/game/shell/Pop.h"

// This version of the game is 112.
struct Versions : Player, Hearing {
    Versions() {
        Fill(VTableManager::GetGameConfig(), {{{"ID_ID", "1"},
                                               {"ID_RECOMMEND_UPDATE_LEVEL", "5"},
                                               {"ID_RECOMMEND_UPDATE_GUIDE", "3600"},
                                               {"ID_LAST_VERSION_LEVEL_LIMIT", "50"}}});
        SceneObject::Make("VVersionLogic")->Add<VVersionLogic>();
    }
    static std::string Name(const Ref<VGameDialogBase>& dialog) { return dialog ? dialog->dialogName : ""; }
    static std::string Top() { return Name(VUIManager::GetTop()); }
};

TEST_F(Versions, ARecordMayNeedANewerVersion) {
    Hear<VAchievementEvent::InitAchievement>("init");
    Hear<VAchievementEvent::DiffAchievement>("diff");
    struct {
        int newest, least;
        const char* versions;
        int thenLeast;
        std::string heard, dialog;
    } cases[] = {
        {0, 0, "", 112, "init", ""},
        {41, 0, "112 : 112,113:113", 112, "diff", ""},
        {42, 0, "", 112, "", ""},
        {112, 113, "", 113, "", "Main_Edition_Error_Dialog"},
        {0, 0, "111:1，112:114", 114, "", "Main_Edition_Error_Dialog"},
    };
    for (auto& c : cases) {
        user->MaxPlayerLoginVersion = c.newest;
        user->MinSupportVersion = c.least;
        Send(GameEvents::ReceiveServeVersionMap::Create(c.versions));
        EXPECT_EQ(user->MaxPlayerLoginVersion, 112);
        EXPECT_EQ(user->MinSupportVersion, c.thenLeast);
        EXPECT_EQ(Heard(), c.heard) << c.newest;
        EXPECT_EQ(Top(), c.dialog) << c.newest;
        VUIManager::ClearDialogs();
        World::Run(1);
    }
}

TEST_F(Versions, AnUpdateIsIntroducedOnce) {
    Fill(VTableManager::GetVersionUpdate(), {{{"ID_ID", "2"}, {"ID_SHOW_UPDATE", "1"}},
                                             {{"ID_ID", "1"}, {"ID_SHOW_UPDATE", "1"}},
                                             {{"ID_ID", "3"}, {"ID_SHOW_UPDATE", "0"}}});
    struct {
        int seen, version, level;
        std::string dialog;
        int thenVersion;
    } cases[] = {
        {1, 0, 10, "", 112},   // new players know nothing else
        {1, 100, 9, "", 100},  // too early
        {1, 100, 10, "Main_Version_Update_Dialog", 112},
        {2, 100, 10, "", 100},  // nothing to tell
        {-1, 100, 10, "", 100},
        {1, 112, 10, "", 112},
    };
    for (auto& c : cases) {
        user->UpdateIntroductionEntryId = c.seen;
        user->UpdateIntroductionVer = c.version;
        user->SetLevel(c.level);
        EXPECT_EQ(Name(Pop(VPopEvent::version_update)), c.dialog) << c.seen << " " << c.level;
        EXPECT_EQ(user->UpdateIntroductionVer, c.thenVersion);
        EXPECT_EQ(user->UpdateIntroductionEntryId, 3);
    }
}

TEST_F(Versions, NewVersionsAreOfferedWhereTheyDontDisturb) {
    auto tell = [](const char* answer) { VVersionLogic::RecodeVersionUpdateInfo(ParseJson(answer)); };
    auto pop = [](VPopCondition condition) { return Name(Pop(VPopEvent::recommend_update, condition)); };
    tell(R"({"update_type":"NO_NEED_UPDATE"})");
    EXPECT_EQ(pop(VPopCondition::logged_in), "");
    tell(R"({"update_type":"must_update"})");
    EXPECT_TRUE(Logged("version update fail error: "));

    tell(R"({"update_type":"SUGGEST_UPDATE"})");
    EXPECT_EQ(pop(VPopCondition::logged_in), "");  // too early for this player
    user->SetLevel(5);
    EXPECT_EQ(pop(VPopCondition::enter_home), "Main_Recommend_Update_Dialog");
    EXPECT_EQ(pop(VPopCondition::enter_home), "");
    tell(R"({"update_type":"1"})");
    for (int zone : {8, 16, 0}) {
        Clock::zone = zone * 3600;
        EXPECT_EQ(pop(VPopCondition::enter_home), "") << "not again so soon, nor after a flight";
    }
    Pass(3601);
    EXPECT_EQ(pop(VPopCondition::enter_home), "Main_Recommend_Update_Dialog");
    tell(R"({"update_type":"1"})");
    EXPECT_EQ(pop(VPopCondition::logged_in), "Main_Recommend_Update_Dialog");

    VUIManager::ClearDialogs();
    tell(R"({"update_type":2})");
    EXPECT_EQ(Top(), "");
    VUIManager::PushDialog<VGameDialogBase>("Main_Dialog");
    tell(R"({"update_type":2})");
    EXPECT_EQ(Top(), "Main_Compel_Update_Dialog");
}

TEST_F(Versions, ANeededUpdateWaitsForNoLevelAndNoPause) {
    user->SetLevel(1);
    for (int i = 0; i < 2; ++i) {
        VVersionLogic::RecodeVersionUpdateInfo(ParseJson(R"({"update_type":"MUST_UPDATE"})"));
        EXPECT_EQ(Name(Pop(VPopEvent::recommend_update, VPopCondition::enter_home)), "Main_Compel_Update_Dialog");
        VUIManager::ClearDialogs();
    }
}
