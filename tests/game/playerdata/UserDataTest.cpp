/*
 * Checks the player's save as a whole: what a new one writes, what survives a load and a write
 * back, and what a load or a reset leaves in the object. The tests turn the fixture's user into
 * Json, load that or a hand-written save, and compare the result key by key. Two of them register
 * records of their own with PLAYER_RECORD, and so make a new VUserData before they look at the
 * effect.
 */
#include "tests/game/playerdata/Player.h"

TEST_F(Player, ANewOneIsWrittenInTheOrderOfTheFile) {
    Json save = ToJson(*user);
    EXPECT_EQ(save.begin().key(), "_completeBegin");
    EXPECT_EQ(std::prev(save.end()).key(), "_completeEnd");
    int ofTheTable = 0;
    // Keys of feature records are left out of the count, so a feature can add its record without
    // changing the 123.
    for (auto& [key, value] : save.items()) ofTheTable += !FeatureRecords::HasKey(key);
    EXPECT_EQ(ofTheTable, 123) << "older versions look for each of them";
    std::pair<const char*, const char*> texts[] = {
        {"_completeBegin", "1"},
        {"_userId", ""},
        {"_level", "1"},
        {"_finishedLevel", "0"},
        {"_coins", "1000"},
        {"_gems", "20"},
        {"_currentLevelChestId", "-1"},
        {"_dataCreateVersion", "112"},
        {"_removeAds", "False"},
    };
    for (auto& [key, text] : texts) EXPECT_EQ(save[key], text) << key;
    for (auto* key : {"_userAvatarUrl", "_currentRunningStory", "_facebookId", "_facebookName"})
        EXPECT_FALSE(save.contains(key)) << key;
    EXPECT_FALSE(user->ShouldNotifyDataChange());
}

TEST_F(Player, WhatThisVersionDoesNotKnowIsKept) {
    Json save = ToJson(*user);
    save["_ofTomorrow"] = {{"a", {1, 2.5, nullptr}}};
    save["_passedStoriesExtraRecords"] = {{"s1", {{"deep", true}}}};
    user->Load(save);
    Json again = ToJson(*user);
    // Unknown keys are written ahead of the known ones, so _ofTomorrow comes before _completeBegin
    // here. The equal size means that no key was added on the way.
    EXPECT_EQ(again.begin().key(), "_ofTomorrow");
    for (auto& [key, value] : save.items()) EXPECT_EQ(again[key], value) << key;
    EXPECT_EQ(again.size(), save.size());
}

namespace {
struct PicnicRecord : SaveRecord<PicnicRecord, OfPlayer> {
    using SaveRecord::SaveRecord;
    SAVED_AS("_baskets", Tracked<int>, baskets) { _userData };
};
struct ForgottenRecord : SaveRecord<ForgottenRecord, OfPlayer> {};
struct SecondPetRecord : SaveRecord<SecondPetRecord, OfPlayer> {
    using SaveRecord::SaveRecord;
};
}  // namespace

TEST_F(Player, AFeatureAddsARecordThatNobodyElseKnows) {
    user->Load({{"_recordOfThisTest", {{"_baskets", "3"}}}});  // by a version without it
    const Json save = ToJson(*user);
    // Registration comes before the new VUserData, because the object made earlier holds this key
    // only as unknown data. The save which that object wrote must then load into the record.
    PLAYER_RECORD("_recordOfThisTest", PicnicRecord);
    user = Own<VUserData>::Make();
    EXPECT_EQ(user->Get<PicnicRecord>()->baskets, 0);
    user->Load(save);
    EXPECT_EQ(user->Get<PicnicRecord>()->baskets, 3);
    user->Get<PicnicRecord>()->baskets = 4;
    EXPECT_TRUE(Changed());
    const Json again = ToJson(*user);
    // The size stays the same because the key, kept as unknown before, is now written by its
    // record alone. As an unknown key it would precede _completeBegin, like _ofTomorrow in the
    // test above.
    EXPECT_EQ(again.size(), save.size());
    EXPECT_EQ(again["_recordOfThisTest"], (Json{{"_baskets", "4"}}));
    EXPECT_EQ(again.begin().key(), "_completeBegin");
    EXPECT_EQ(std::prev(again.end()).key(), "_completeEnd") << "which tells that nothing was cut off";
    // ForgottenRecord was not registered, and asking for it raises an Error instead of returning
    // null.
    EXPECT_THROW(user->Get<ForgottenRecord>(), Error);
}

TEST_F(Player, TwoRecordsWithOneKeyAreReported) {
    // The key is already taken by another record. The clash is logged when the next VUserData is
    // made, and making it does not throw.
    PLAYER_RECORD("_petData", SecondPetRecord);
    user = Own<VUserData>::Make();
    EXPECT_TRUE(Logged("_petData is the key of two records"));
}

TEST_F(Player, LoadingTellsTheNextStartWhereThePlayerIs) {
    int loaded = 0, changes = 0;
    user->LoadedEvent += loose([&] { ++loaded; });
    user->DataChangedEvent += loose([&] { ++changes; });
    // Keys that a save lacks do not all end alike: _coins keeps the 1000 of a new player, while
    // _dataCreateVersion becomes 0 although a new player writes 112.
    user->Load({{"_level", "57"}, {"_abTestGroup", 3}});
    EXPECT_EQ(user->GetLevel(), 57);
    EXPECT_EQ(user->GetCoins(), 1000);
    EXPECT_EQ(user->dataCreateVersion(), 0);  // older than that key
    EXPECT_EQ(Preferences.GetInt("LevelPrefKey"), 57);
    EXPECT_EQ(Preferences.GetInt("ABTestPrefKey"), 3);
    EXPECT_EQ(loaded, 1);
    EXPECT_FALSE(Changed());

    auto other = Own<VUserData>::Make();
    {
        // While look lives, a load leaves the preferences alone: level 9 and group 4 go into
        // other, and 57 and 3 stay stored. The braces limit it to this one load.
        VUserData::OnlyLook look;
        other->Load({{"_level", "9"}, {"_abTestGroup", 4}});
    }
    EXPECT_EQ(Preferences.GetInt("LevelPrefKey"), 57);
    EXPECT_EQ(Preferences.GetInt("ABTestPrefKey"), 3);
}

TEST_F(Player, ASaveThatCannotBeReadChangesNothing) {
    std::string before = user->ToJsonString();
    // The first two saves hold a good value beside the bad one. If Load applied values as it read
    // them, _coins would be left at 5, or group 2 would already be in the preferences when the
    // error comes.
    for (Json damaged :
         {Json{{"_coins", "5"}, {"_level", "many"}}, Json{{"_abTestGroup", 2}, {"_passedFTEs", "x"}}, Json(5)}) {
        EXPECT_THROW(user->Load(damaged), Error);
        EXPECT_EQ(user->ToJsonString(), before);
        EXPECT_FALSE(user->IsInLoading());
        EXPECT_FALSE(Preferences.Has("ABTestPrefKey"));
        EXPECT_FALSE(Changed());
    }
}

TEST_F(Player, AResetKeepsTheAccountAndItsVersions) {
    // Level and coins fall back to 1 and 1000, while the user id, the test group, the account and
    // the version map are carried over to the new object.
    user->Load(
        {{"_level", "57"}, {"_coins", "3"}, {"_userId", "u"}, {"_abTestGroup", 3}, {"_versionMap", {{"device", 8}}}});
    user->account.uid = "a";
    auto fresh = user->CloneNewPlayerData();
    EXPECT_EQ(fresh->GetLevel(), 1);
    EXPECT_EQ(fresh->GetCoins(), 1000);
    EXPECT_EQ(fresh->GetUserId(), "u");
    EXPECT_EQ(fresh->abTestGroup, 3);
    EXPECT_EQ(fresh->account.uid, "a");
    EXPECT_EQ(ToJson(*fresh)["_versionMap"], ToJson(*user)["_versionMap"]);
}
