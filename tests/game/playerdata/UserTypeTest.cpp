/*
 * Checks how purchases turn into tags, tags into user types, and types into the rule that applies.
 * The fixture fills four tables with a small set of each and reloads the user, and the tests then
 * feed purchases through TryTriggerPara and read the types as one string. A type may depend on
 * another type, so a single purchase can add several.
 */
#include "game/playerdata/VUserTypeData.h"

#include "tests/game/playerdata/Player.h"

namespace {
struct UserTypes : Player {
    // Taken once and used after later loads, so it relies on Load filling the same VUserTypeData.
    // A test that replaced user would leave it dangling.
    VUserTypeData& types = *user->UserTypeData;
    UserTypes() {
        Fill(VTableManager::GetTag(), {{{"ID_ID", "payer"}, {"ID_GROUP", "g"}, {"ID_ORDER", "1"}},
                                       {{"ID_ID", "looker"}, {"ID_GROUP", "g"}, {"ID_ORDER", "2"}}});
        // Conditions in one row must all be met, while several rows for one tag are alternatives.
        // Thus payer needs 1 and 2 together, or just 3.
        auto set = [](const char* id, const char* tag, const char* first, const char* second = "") {
            return Cells{{"ID_ID", id},
                         {"ID_TAG_ID", tag},
                         {"ID_CONDITION_TYPE_1", "buy"},
                         {"ID_CONDITION_PARAM_1", first},
                         {"ID_CONDITION_TYPE_2", *second ? "buy" : "_null"},
                         {"ID_CONDITION_PARAM_2", second}};
        };
        Fill(VTableManager::GetTagCondition(),
             {set("1", "payer", "1", "2"), set("2", "payer", "3"), set("3", "looker", "4")});
        // A type without conditions depends on its relation alone: everybody with "2" fits any
        // player here, and nobody with "3" fits none. The type whale asks for friend, which in
        // turn asks for the tag payer.
        auto type = [](const char* id, const char* order, const char* relation, const char* kind = "",
                       const char* of = "") {
            return Cells{{"ID_ID", id},
                         {"ID_ORDER", order},
                         {"ID_CONDITION_RELATION", relation},
                         {"ID_CONDITION_TYPE_1", kind},
                         {"ID_CONDITION_PARAM_1", of}};
        };
        Fill(VTableManager::GetUserType(),
             {type("whale", "1", "1", "user_type", "friend"), type("friend", "3", "2", "tag", "payer"),
              type("everybody", "5", "2"), type("nobody", "0", "3")});
        auto rule = [](const char* id, const char* type, const char* line) {
            return Cells{{"ID_ID", id}, {"ID_USER_TYPE", type}, {"ID_BEGINNER_PACK_LINE", line}};
        };
        Fill(VTableManager::GetUserTypeRulesConfig(),
             {rule("1", "everybody", "4"), rule("2", "whale", "6"), rule("3", "friend", "0")});
        // The tables were filled after the user was made. Loading its own save works out the types
        // from them, so everybody is there before any purchase.
        user->Load(ToJson(*user));
    }
};
}  // namespace

TEST_F(UserTypes, FollowFromWhatThePlayerDid) {
    EXPECT_FALSE(Changed());  // loading is no change
    EXPECT_EQ(types.UserTypeString(), "everybody-");
    EXPECT_EQ(types.GetRule("beginner_pack_line")->BeginnerPackLine, 4);
    // Buying 1 twice does not stand in for the missing 2, and 4 gives only looker, which no type
    // asks for.
    for (const char* bought : {"1", "1", "4"}) types.TryTriggerPara("buy", bought);
    EXPECT_EQ(types.UserTypeString(), "everybody-");
    types.TryTriggerPara("buy", "2");
    EXPECT_EQ(types.UserTypeString(), "friend-everybody-whale-");
    // Three types match now, and the rule comes from whale, whose order 1 is lower than the 3 of
    // friend and the 5 of everybody.
    EXPECT_EQ(types.GetRule("beginner_pack_line")->BeginnerPackLine, 6);
    EXPECT_FALSE(types.GetRule("another"));
    EXPECT_TRUE(Changed());

    Json save = ToJson(*user);
    // Both tags of group g are kept: payer does not push out looker, although they share the
    // group.
    EXPECT_EQ(save["_userTypeData"]["_tags"]["g"]["_matchedTags"].dump(), R"(["looker","payer"])");
    user->Load(save);
    EXPECT_EQ(types.UserTypeString(), "friend-everybody-whale-");
}

TEST_F(UserTypes, ATagHasSeveralWays) {
    types.TryTriggerPara("buy", "3");
    EXPECT_EQ(types.UserTypeString(), "friend-everybody-whale-");
}
