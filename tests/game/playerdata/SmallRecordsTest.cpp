#include "game/playerdata/VActiveDaysData.h"
#include "game/playerdata/VMainCheckFileDialog.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/tables/defs/VTablePlayerName.h"
#include "game/ui/VLocalizationManager.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/playerdata/Player.h"

TEST_F(Player, KeepsValuesByKey) {
    auto& values = *user->ValueKeyData;
    EXPECT_FALSE(values.GetValue("DecorationModel", false));
    values.SetValue("DecorationModel", true);
    EXPECT_TRUE(Changed());
    values.SetValue("DecorationModel", true);
    EXPECT_FALSE(Changed());
    EXPECT_TRUE(values.GetValue("DecorationModel", false));
    EXPECT_EQ(values.GetValue<std::string>("DecorationModel", ""), "True");
    values.SetValue("n", 5);
    EXPECT_EQ(values.GetValue("n", 0.5f), 5);
}

TEST_F(Player, KeepsTheLastDaysOfPlay) {
    auto& days = *user->ActiveDaysData;
    for (int day : {20260301, 20260305, 20260303, 20260310, 20260305}) days.AddPayActiveDayList(day);
    EXPECT_EQ(days.GetSelectActiveDayList(3), (List<int>{20260303, 20260305, 20260310}));
    EXPECT_EQ(days.GetSelectActiveDayList(10).size(), 4);
    for (int day = 1; day <= 177; ++day) days.AddPayActiveDayList(day);
    EXPECT_EQ(days.GetSelectActiveDayList(999).size(), 180);
    EXPECT_TRUE(days.ToString().starts_with("activeDaysData: 20260305,"));
    EXPECT_TRUE(days.ToString().ends_with("lastDayInt:177 count:180 totalActiveDays:181"));
}

TEST_F(Player, ItemsHaveAKind) {
    struct {
        const char* type;
        VItemType kind;
    } cases[] = {
        {"coin", VItemType::COIN}, {"Palace_Debris", VItemType::PALACE_DEBRIS},
        {"2", VItemType::GEM},     {"99", VItemType::INVALID},
        {"", VItemType::INVALID},  {"house", VItemType::INVALID},
    };
    for (auto& c : cases) {
        Fill(VTableManager::GetItem(), {{{"ID_ID", "1"}, {"ID_TYPE", c.type}}});
        EXPECT_EQ(VUserDataUtils::GetSubType(VTableManager::GetItemByID(1)), c.kind) << c.type;
    }
}

TEST_F(Player, SeveralRewardsBeginToFlyInARing) {
    Vector3 first = VUserDataUtils::GetAddItemPosOffset(1), fourth = VUserDataUtils::GetAddItemPosOffset(4);
    EXPECT_LT((first - Vector3(0, -200)).Length(), 0.1);
    EXPECT_LT((fourth - Vector3(173.2f, 100)).Length(), 0.1);
    for (int none : {-1, 0, 7}) EXPECT_EQ(VUserDataUtils::GetAddItemPosOffset(none), Vector3());
}

TEST_F(Player, GetsARandomName) {
    EXPECT_EQ(VUserDataUtils::GetRandomName(), "");
    Fill(VTableManager::GetPlayerName(), {{{"ID_ID", "1"}, {"ID_CHS_NAME", "小猫"}}});
    EXPECT_EQ(VUserDataUtils::GetRandomName(), "小猫");
    EXPECT_EQ(VUserDataUtils::GetIndexInPlayerName("FR"), VTablePlayerName::ID_CHS_NAME) << "no names of its own";
}

namespace {
struct LoginListener : VComponentBase {
    ON(GameEvents::ShowMobileLoginDialog) { ++asked; }
    int asked = 0;
};
}  // namespace
TEST_F(Player, IsSentToTheLoginByTheFileCheck) {
    VTableManager::AddLoadTableTasks("Tables", 0, {});
    VLocalizationManager::Instance()->Init();
    auto listener = Add<LoginListener>();
    auto dialog = VUIManager::PushDialog<VMainCheckFileDialog>("Main_Check_File_Dialog");
    World::Run(1);
    Shot("check_file");
    ExpectUsable(dialog);
    Press(dialog->object, "OnClickMobileLogin");
    World::Run(1);
    EXPECT_EQ(listener->asked, 1);
    EXPECT_FALSE(dialog);
}
