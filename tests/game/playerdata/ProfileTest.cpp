#include "tests/game/playerdata/Player.h"

TEST_F(Player, OnlyRealChangesOfAProfileCount) {
    int names = 0;
    user->NameChangedEvent += loose([&] { ++names; });
    user->SetUserName("Ann");
    EXPECT_TRUE(Changed());
    user->SetUserName("Ann");
    user->SetFacebookId("");
    user->abTestGroup = 0;
    EXPECT_FALSE(Changed());
    user->UserChangedName("Ann");  // the player's choice counts all the same
    EXPECT_EQ(names, 2);
    EXPECT_EQ(user->nameChangedTimes, 1);
    EXPECT_TRUE(Changed());
    user->SetFacebookId("f");
    user->SetFacebookId("");
    EXPECT_EQ(user->FacebookId(), "f");
}

TEST_F(Player, GetsAPictureOnce) {
    Fill(VTableManager::GetHeadSculpture(),
         {{{"ID_ID", "4"}, {"ID_IS_DEFAULT", "1"}}, {{"ID_ID", "5"}, {"ID_IS_DEFAULT", "1"}}});
    int icon = user->PlayerHeadIconId();
    EXPECT_TRUE(icon == 4 || icon == 5) << icon;
    EXPECT_TRUE(Changed());
    World::Run(5);
    EXPECT_EQ(user->PlayerHeadIconId(), icon);
    EXPECT_FALSE(Changed());
}

TEST_F(Player, KeepsSmallLists) {
    struct {
        const char* what;
        std::function<void()> act;
        bool changes;
    } steps[] = {
        {"feature", [&] { user->AddPopedFeature("a"); }, true},
        {"feature again", [&] { user->AddPopedFeature("a"); }, false},
        {"command", [&] { user->SetPassCommandId("c"); }, true},
        {"command again", [&] { user->SetPassCommandId("c"); }, false},
        {"redeem", [&] { user->AddRedeemCodeId("g", "code"); }, true},
        {"redeem in the same group", [&] { user->AddRedeemCodeId("g", "other"); }, false},
        {"redeem the same code", [&] { user->AddRedeemCodeId("h", "code"); }, false},
        {"no furniture", [&] { EXPECT_EQ(user->PopCountDownFinishFurniture(), -1); }, false},
        {"furniture",
         [&] {
             user->AddCountDownFinishFurniture(8);
             user->AddCountDownFinishFurniture(9);
         },
         true},
        {"the first furniture", [&] { EXPECT_EQ(user->PopCountDownFinishFurniture(), 8); }, true},
        {"no such furniture", [&] { user->RemoveCountDownFinishFurniture(8); }, false},
        {"a wheel", [&] { user->GetSharedWheelData(3); }, false},
    };
    for (auto& s : steps) {
        s.act();
        EXPECT_EQ(Changed(), s.changes) << s.what;
    }
    EXPECT_TRUE(user->IsFeaturePoped("a") && user->IsPassCommandId("c") && user->HasRedeemCodeId("code"));
    EXPECT_EQ(ToJson(*user)["_sharedWheelDatas"]["3"]["_wheelId"], "3");
}

TEST_F(Player, AgesByTheDevicesClock) {
    Clock::SetUtc(Clock::Utc().AddDays(3));
    EXPECT_EQ(user->UserLifetime(), 3 * 86400);
    EXPECT_NEAR(user->UserLocalLifeTimeDays(), 3 + Clock::Local().Hour() / 24.0, 0.01);
    Clock::SetUtc(Clock::Utc().AddDays(-30));
    EXPECT_EQ(user->UserLocalLifeTimeDays(), 0);
}
