// What is reported of the player. Names and keys are those that the servers know, misspellings included.
#pragma once
#include "game/events/VGlobalBiEvent.h"
#include "game/platform/analytics/VBiPlayer.h"
#include "game/shop/ShopTypes.h"

namespace BiEvents {
// Defines a small record type for each kind of player event, holding the values that go out with
// it. KEYS gives the reported name and its fields, CREATE gives the order in which callers pass
// the values, and REPORT stands where one order serves both. Where a value must be worked out
// first, the type has its own Create, which computes locals named after the fields and hands them
// to FILL. Some types add a CustomLog, and those opened with EVENT have no reported name.
// Neighbouring arguments often share a type, so a swapped pair compiles without complaint.
std::string JsonOf(const Dict<int, int>& items);  // {"501":"3"}
// Turns a number where zero means none into an optional: 7 stays 7, while 0 and negative numbers
// become nullopt. The two palace level events use it for extraId, so a level without a side line
// carries no id instead of a misleading 0.
inline std::optional<int> AboveZero(int n) { return n > 0 ? std::optional(n) : std::nullopt; }

BI_EVENT(VGB_AchievementGain) {
    // The empty braces start numbers at zero and flags at false. Without them a default-made
    // record would hold indeterminate values, so new fields of built-in types need them too.
    int id{};
    BiText slot;
    int point{};
    BiText result, reason;
    int times{}, process{};
    BiText chestId;
    REPORT("achievement_gain", id, slot, point, result, reason, times, process, chestId);
};
BI_EVENT(VGB_AddFriend) {
    BiQuoted friendId;
    BiText result, slot;
    int afterNum{};
    REPORT("friend_send", friendId, result, slot, afterNum);
};
BI_EVENT(VGB_Ads_Privacy) {
    BiText step, result, slot;
    KEYS("ads_privacy", step, result, slot);
    // Callers say only which step it is and whether tracking was allowed. The type has no bool
    // field, so the answer has to be carried by the text fields, and slot is not the caller's to
    // choose.
    static Event<Self> Create(BiText step, bool allowed);  // VAdIdfaHelp.cpp, which knows the rest
};
BI_EVENT(VGB_AllowFriend) {
    BiQuoted friendId;
    BiText result;
    int afterNum{};
    REPORT("friend_add", friendId, result, afterNum);
};
BI_EVENT(VGB_Battlepass_Point) {
    int process{};
    BiText flag;
    int point{}, reason{};
    BiText slot;
    REPORT("battlepass_point", process, flag, point, reason, slot);
};
BI_EVENT(VGB_BattlePassIntro) {
    BiText stepName;
    REPORT("battlepass_basic_help", stepName);
};
// Reports a claimed battle pass reward. The reason key holds no free text here but a flag made
// from boughtCredit: "1" when it was bought, "0" otherwise.
BI_EVENT(VGB_BattlePassReward) {
    int process{};
    BiText gainType;
    int chestId{};
    BiText reason;
    KEYS("battlepass_reward", process, gainType, chestId, reason);
    // The arguments come in another order than the fields: gainType is last here but second in the
    // record. FILL gets the fields in the order of their declaration, so a new field has to be put
    // in the same place in the struct, in KEYS and in FILL.
    MAKER Create(int process, bool boughtCredit, int chestId, BiText gainType) {
        BiText reason = boughtCredit ? "1" : "0";
        return FILL(process, gainType, chestId, reason);
    }
};
BI_EVENT(VGB_BattlePassState) {
    BiText flag;
    int endTime{};
    BiText slot;
    REPORT("activity_status", flag, endTime, slot);
};
BI_EVENT(VGB_BindCode) {
    BiText flag, slot;
    REPORT("bind_code", flag, slot);
};
BI_EVENT(VGB_BoosterActivate) {
    BiText flag, slot;
    int count{};
    REPORT("booster_activate", flag, slot, count);
};
BI_EVENT(VGB_BoosterFuse) {
    BiText flag, slot;
    int count{};
    REPORT("booster_fuse", flag, slot, count);
};
BI_EVENT(VGB_BoosterTips) {
    BiText slot;
    int steps{};
    BiText flag;
    KEYS("booster_tips", slot, steps, flag);
    MAKER Create(const std::string& booster, int steps, BiText flag) {
        // Drops the first three characters without checking what they are: "in_hammer" becomes
        // "hammer". The min keeps the start within the string, since substr throws out_of_range
        // when it starts past the end; a name of three characters or fewer gives an empty slot.
        BiText slot = booster.substr(std::min<size_t>(booster.size(), 3));  // without "in_"
        return FILL(slot, steps, flag);
    }
};
BI_EVENT(VGB_BoundCode) {
    BiText flag;
    int times{};
    BiText result;
    REPORT("bound_code", flag, times, result);
};
// Callers pass count before pointGain, but the report lists pointGain before count. Both are int,
// so copying the order of KEYS into a call would swap the two values and still compile.
BI_EVENT(VGB_Brand_Chest_Begin) {
    BiText eventId, activityId;
    int pointGain{}, count{};
    BiText action;
    std::string guildId;
    CREATE(eventId, activityId, action, count, pointGain, guildId);
    KEYS("brand_chest_begin", eventId, activityId, pointGain, count, action, guildId);
};
BI_EVENT(VGB_Brand_Chest_End) {
    BiText eventId, activityId;
    int point{}, pointGain{}, ranking{}, count{};
    BiText action, result;
    std::string guildId;
    // action is the third argument here but comes after the four numbers in KEYS. Those numbers,
    // point, pointGain, ranking and count, are all int and keep the same relative order in both
    // lists.
    CREATE(eventId, activityId, action, point, pointGain, ranking, count, result, guildId);
    KEYS("brand_chest_end", eventId, activityId, point, pointGain, ranking, count, action, result, guildId);
};
BI_EVENT(VGB_Brand_Chest_Point) {
    BiText eventId, activityId, flag;
    int addNum{}, afterNum{}, pointGain{};
    std::string guildId;
    REPORT("brand_chest_point", eventId, activityId, flag, addNum, afterNum, pointGain, guildId);
};
// chestId is passed third, ahead of point and ranking, yet is reported after them. Being text, it
// at least cannot trade places with a number as quietly as two numbers can with each other.
BI_EVENT(VGB_Brand_Chest_Reward) {
    BiText eventId, activityId;
    int point{}, ranking{};
    BiText chestId;
    std::string guildId;
    CREATE(eventId, activityId, chestId, point, ranking, guildId);
    KEYS("brand_chest_reward", eventId, activityId, point, ranking, chestId, guildId);
};
BI_EVENT(VGB_Brand_Join) {
    BiText guildId, reason;
    REPORT("guild_join", guildId, reason);
};
BI_EVENT(VGB_CakeCost) {
    int cost{}, afterNum{};
    BiText slot, costType;
    BiQuoted eventId;
    REPORT("cake_cost", cost, afterNum, slot, costType, eventId);
};
BI_EVENT(VGB_CakeGain) {
    int addNum{}, afterAdd{};
    BiText flag, slot;
    BiQuoted eventId;
    REPORT("cake_gain", addNum, afterAdd, flag, slot, eventId);
};
BI_EVENT(VGB_ChooseData) {
    // Fixed texts for callers to pass, so that the spelling stays in one place. Nothing in the
    // type checks that a field holds one of them. Note that the account switch is spelled
    // "change", unlike its constant's name.
    static constexpr const char *BI_CHOOSE_DATA_SERVER = "server", *BI_CHOOSE_DATA_LOCAL = "local",
                                *BI_CHOOSE_DATA_SLOT_SWITCHACCOUNT = "change",
                                *BI_CHOOSE_DATA_SLOT_CONFLICT = "conflict";
    BiText flag;  // the cloud's copy: user id, gems, coins, level
    int gemAfter{}, coinAfter{}, times{};
    BiText target;  // the local copy
    // These follow the same pattern as the cloud's numbers above: gems, coins, level. So gemBefore
    // holds the local gems rather than an earlier balance, and time holds the local level rather
    // than a clock value.
    int gemBefore{}, coin{}, time{};
    BiText result, slot;
    REPORT("choose_record", flag, gemAfter, coinAfter, times, target, gemBefore, coin, time, result, slot);
};
BI_EVENT(VGB_CityActivity) {
    BiText step;
    REPORT("event_ad", step);
};
BI_EVENT(VGB_ConstantWin) {
    int addNum{}, times{};
    BiText slot, flag;
    REPORT("constant_win", addNum, times, slot, flag);
};
BI_EVENT(VGB_DailyTaskRefresh) {
    BiText dailyTaskRefreshDebugInfo;
    REPORT("dailytask_refresh", dailyTaskRefreshDebugInfo);
};
BI_EVENT(VGB_DownloadAssets) {
    bool result{};
    float elapsedSeconds{};
    BiText errorMessage, assetsName;
    uint32_t assetsVersion{};
    int retryTimes{};
    BiText reason;  // the address
    REPORT("download_assets", result, elapsedSeconds, errorMessage, assetsName, assetsVersion, retryTimes, reason);
    // Comes on top of the name and keys that REPORT gives. It is const, so it can read the fields
    // but not adjust them; values must be final when the record is created.
    void CustomLog() const;
};
// Has no reported name and no keys of its own, only a free dictionary of texts. What becomes of
// the entries is decided in CustomLog alone.
BI_EVENT(VGB_Elite_Debug) {
    Dict<std::string, std::string> dic;
    CREATE(dic);
    void CustomLog() const;
};
// The ids are BiQuoted here but BiText in the matching end and point events. The types are part of
// how each event is defined, so the three should not be folded into one shared base without
// checking what the servers take.
BI_EVENT(VGB_Elite_Tournament_Begin) {
    BiQuoted eventId, activityId;
    BiText flag;
    int point{}, time{};
    REPORT("master_tournament_begin", eventId, activityId, flag, point, time);
};
BI_EVENT(VGB_Elite_Tournament_End) {
    BiText eventId, activityId, flag;
    int point{}, ranking{};
    REPORT("master_tournament_end", eventId, activityId, flag, point, ranking);
};
BI_EVENT(VGB_Elite_Tournament_Point) {
    BiText eventId, activityId, flag;
    int addNum{}, afterNum{};
    BiText guildId;
    BiQuoted endTime;
    REPORT("master_tournament_point", eventId, activityId, flag, addNum, afterNum, guildId, endTime);
};
BI_EVENT(VGB_EnterWheel) {
    int spinId{}, spincd{};
    REPORT("spin_popout", spinId, spincd);
};
BI_EVENT(VGB_ExtraLevel) {
    BiQuoted eventId;
    BiText flag;
    int gemAward{};
    // Wider than the neighbouring gemAward: a balance is kept in 64 bits while a single award fits
    // an int. A caller that narrows the balance to int first loses that room.
    int64_t gemBefore{};
    int energyAfter{};
    BiText level_result;
    int levelStartTime{}, playTime{}, afterSteps{};
    REPORT("extra_level", eventId, flag, gemAward, gemBefore, energyAfter, level_result, levelStartTime, playTime,
           afterSteps);
};
BI_EVENT(VGB_FestivalGift) {
    BiText reason, reward;
    KEYS("festival_gift", reason, reward);
    MAKER Create(int itemId, int itemNum, BiText reason) {
        // Packs item and amount into one text, item first: item 501 with amount 3 gives "501,3".
        // This is not the JSON form that other events use for rewards, so JsonOf cannot replace
        // it.
        BiText reward = Format("{0},{1}", itemId, itemNum);
        return FILL(reason, reward);
    }
};
BI_EVENT(VGB_FirstWin) {
    BiQuoted eventId, activityId;
    BiText flag;
    int addNum{}, afterNum{};
    REPORT("palace_first_win", eventId, activityId, flag, addNum, afterNum);
};
BI_EVENT(VGB_FriendEnergy) {
    BiQuoted friendId;
    BiText flag, slot;
    int afterNum{};
    REPORT("friend_energy", friendId, flag, slot, afterNum);
};
BI_EVENT(VGB_GainCurrency) {
    int candyAfter{}, candyAward{};
    BiText gainType;
    REPORT("currency_gain", candyAfter, candyAward, gainType);
};
BI_EVENT(VGB_Guild_Request_Energy) {
    BiText flag;
    int times{}, addNum{};
    BiText action;
    REPORT("request_energy", flag, times, addNum, action);
};
// The caller's order ends with rank, count while the report's ends with count, rank. For rank 3 in
// a guild of 50 the call ends with 3, 50; the other way round compiles and reports a rank of 50.
BI_EVENT(VGB_Guild_Tournament_Begin) {
    BiText eventId, activityId, flag;
    int count{}, rank{};
    CREATE(eventId, activityId, flag, rank, count);
    KEYS("guild_tournament_begin", eventId, activityId, flag, count, rank);
};
BI_EVENT(VGB_Guild_Tournament_End) {
    BiText eventId, activityId, flag;
    int point{}, pointGain{}, ranking{}, rank{}, count{};
    REPORT("guild_tournament_end", eventId, activityId, flag, point, pointGain, ranking, rank, count);
};
BI_EVENT(VGB_GuildAction) {
    BiText guildId, action;
    REPORT("guild", guildId, action);
};
BI_EVENT(VGB_GuildCombatBegin) {
    BiQuoted eventId, activityId;
    BiText flag;
    int count{};
    REPORT("guild_combat_begin", eventId, activityId, flag, count);
};
BI_EVENT(VGB_GuildCombatEnd) {
    BiQuoted eventId, activityId, flag;
    int point{}, pointGain{}, ranking{}, count{};
    BiText result;
    REPORT("guild_combat_end", eventId, activityId, flag, point, pointGain, ranking, count, result);
};
BI_EVENT(VGB_GuildCombatReward) {
    BiQuoted eventId, activityId, flag;
    int point{};
    BiText slot;
    REPORT("guild_combat_reward", eventId, activityId, flag, point, slot);
};
BI_EVENT(VGB_GuildInvite) {
    BiText guildId, flag, action;
    REPORT("guild_invite", guildId, flag, action);
};
BI_EVENT(VGB_GuildPoint) {
    BiQuoted eventId, activityId;
    BiText flag;
    int addNum{}, afterNum{};
    REPORT("guild_point", eventId, activityId, flag, addNum, afterNum);
};
BI_EVENT(VGB_HeadChange) {
    BiText itemId;
    REPORT("head_change", itemId);
};
BI_EVENT(VGB_HouseReturn) {
    BiText slot;
    REPORT("house_return", slot);
};
BI_EVENT(VGB_InivteNewerPoint) {
    int point{};
    BiText slot, flag;
    REPORT("point_code", point, slot, flag);
};
// eventId is a plain int here, while many other events carry it as text. The key has the same name
// but not the same type, so a shared helper for event ids would not fit this one.
BI_EVENT(VGB_InviteTask) {
    int eventId{};
    BiText activityId, questId;
    REPORT("invite_task", eventId, activityId, questId);
};
BI_EVENT(VGB_Juice_Receive) {
    BiText eventId, activityId, step;
    REPORT("receive", eventId, activityId, step);
};
BI_EVENT(VGB_Juice_Target_Gain) {
    BiText flag;
    int afterAdd{}, addNum{};
    BiText gainType;
    REPORT("target_gain", flag, afterAdd, addNum, gainType);
};
BI_EVENT(VGB_Login8Days) {
    int rewardId{}, rewardTime{};
    BiText rewards;
    KEYS("login_8days", rewardId, rewardTime, rewards);
    MAKER Create(int rewardId, int rewardTime, int itemId, int count) {
        // The double braces build a dictionary with a single entry, so item 501 with count 3 is
        // reported as {"501":"3"}. One call can therefore describe one kind of item only.
        BiText rewards = JsonOf({{itemId, count}});
        return FILL(rewardId, rewardTime, rewards);
    }
};
// Without KEYS or REPORT this purchase has no event name in this type; its fields reach the
// outside through CustomLog. A field added here shows up nowhere until CustomLog uses it.
BI_EVENT(VGB_LogPurchase) {
    float dollar{};
    BiText productId, transactionId, slot;
    bool is_sandbox{};
    BiText paymentChannel;
    CREATE(dollar, productId, transactionId, slot, is_sandbox, paymentChannel);
    void CustomLog() const;  // for the publisher only
};
BI_EVENT(VGB_Lost_Recall) {
    int times{};
    BiText flag;
    int count{};
    BiText result;
    KEYS("lost_recall", times, flag, count, result);
    // Neither bool is stored as such. isInit becomes the literal "true" or "false", while success
    // takes whatever spelling Format gives a bool, so the two texts need not follow the same rule
    // if Format changes.
    MAKER Create(int times, int count, bool isInit, bool success) {
        BiText flag = isInit ? "true" : "false", result = Format("{0}", success);
        return FILL(times, flag, count, result);
    }
};
BI_EVENT(VGB_Lost_Recall_Show) {
    BiText result;
    REPORT("lost_recall_show", result);
};
BI_EVENT(VGB_LostPop) {
    BiText reason, step, productId, transactionId, flag;
    // flag comes before transactionId here and after it in KEYS. All five arguments are BiText, so
    // the compiler cannot notice a mix-up.
    CREATE(reason, step, productId, flag, transactionId);
    KEYS("lost_pop", reason, step, productId, transactionId, flag);
};
BI_EVENT(VGB_MemberCardStep) {
    BiText step, reason;
    KEYS("member_card", step, reason);
    // Takes the scenario as an enum rather than as text, which keeps callers from inventing their
    // own reasons. A new scenario needs its text added where this is defined.
    static Event<Self> Create(BiText step, MembershipIntroScenario scenario);
};
BI_EVENT(VGB_NewerOver) {
    BiText flag;
    REPORT("newer_over", flag);
};
BI_EVENT(VGB_Notification) {
    BiText step, slot;
    REPORT("notification_push", step, slot);
};
BI_EVENT(VGB_OpenFriendsDialog) {
    BiText openType;
    REPORT("friends_dialog_open", openType);
};
BI_EVENT(VGB_PackageLinePop) {
    BiText productId, target, packType, slot;
    REPORT("packline_pop", productId, target, packType, slot);
};
BI_EVENT(VGB_PackagePop) {
    BiQuoted productId;
    BiText slot;
    REPORT("package_pop", productId, slot);
};
BI_EVENT(VGB_Palace_Key_Cost) {
    int extraId{}, costNum{}, afterNum{};
    REPORT("palace_key_cost", extraId, costNum, afterNum);
};
BI_EVENT(VGB_Palace_Key_Gain) {
    BiText slot;
    int addNum{}, afterNum{};
    REPORT("palace_key_gain", slot, addNum, afterNum);
};
BI_EVENT(VGB_Palace_Lucky_Draw) {
    BiText eventId, activityId;
    int times{}, cost{}, afterNum{};
    BiText openType;
    // Held as a JSON value rather than as ready text, unlike itemParam in VGB_SendAddItemBi, where
    // the same key is a BiText.
    JsonValue itemParam;
    int chapterId{};
    REPORT("palace_lucky_draw", eventId, activityId, times, cost, afterNum, openType, itemParam, chapterId);
};
BI_EVENT(VGB_Palace_Star_Cost) {
    int cost{}, coinAfter{};
    REPORT("palace_star_cost", cost, coinAfter);
};
// The cost side says coinAfter, while VGB_SendPalaceTicketGain uses candyAward and candyAfter. The
// names are keys, so bringing them into line would change what is reported.
BI_EVENT(VGB_Palace_Ticket_Cost) {
    int cost{}, coinAfter{};
    REPORT("palace_ticket_cost", cost, coinAfter);
};
BI_EVENT(VGB_PalaceCollectionGain) {
    int itemId{}, chapterId{};
    BiText gainType;
    int afterAdd{}, afterNum{};
    REPORT("palace_collection_gain", itemId, chapterId, gainType, afterAdd, afterNum);
};
BI_EVENT(VGB_PalaceJigsawQuest) {
    int questId{};
    BiText step;
    REPORT("palace_puzzle", questId, step);
};
BI_EVENT(VGB_PalacePackage) {
    int chapterId{};
    BiText packType;
    KEYS("palace_pack", chapterId, packType);
    MAKER Create(int chapterId, int packIndex) {
        // The index becomes part of a name: index 2 gives "palace_pack_2". The number is used
        // exactly as passed, so it is up to the caller whether counting starts at 0 or 1.
        BiText packType = Format("palace_pack_{0}", packIndex);
        return FILL(chapterId, packType);
    }
};
BI_EVENT(VGB_PalacePuzzleDebrisCost) {
    BiText eventId, activityId;
    int cost{}, afterNum{};
    BiText puzzleId, itemId, slot;
    int count{};
    REPORT("palace_puzzle_cost", eventId, activityId, cost, afterNum, puzzleId, itemId, slot, count);
};
BI_EVENT(VGB_PalacePuzzleGain) {
    BiText eventId, activityId;
    int addNum{}, afterNum{}, questId{};
    BiText questType;
    int afterActivity{};
    REPORT("palace_puzzle_gain", eventId, activityId, addNum, afterNum, questId, questType, afterActivity);
};
BI_EVENT(VGB_PalaceStart) {
    bool isPalace{};
    int chapterId{};
    BiText action;
    REPORT("palace_start", isPalace, chapterId, action);
};
BI_EVENT(VGB_PayPredict) {
    BiText result;
    REPORT("pay_predict", result);
};
BI_EVENT(VGB_PetCoinCost) {
    int64_t coinAfter{};
    int cost{};
    BiText costType;
    REPORT("pet_coin_cost", coinAfter, cost, costType);
};
BI_EVENT(VGB_PetCoinGain) {
    int64_t coinAfter{};
    int coinAward{};
    BiText gainType;
    REPORT("pet_coin_gain", coinAfter, coinAward, gainType);
};
BI_EVENT(VGB_PetInteract) {
    int furnitureId{};
    REPORT("pet_interact", furnitureId);
};
BI_EVENT(VGB_PiggyBank) {
    int bankId{}, eventId{};
    BiText reason;
    int bankGem{}, addNum{}, afterAdd{}, times{};
    REPORT("bank", bankId, eventId, reason, bankGem, addNum, afterAdd, times);
};
BI_EVENT(VGB_PlayPop) {
    BiQuoted flag, slot, step;
    REPORT("play_pop", flag, slot, step);
};
// Carries two JSON values and leaves their use to CustomLog, as there is no event name or key list
// here.
BI_EVENT(VGB_RankReward) {
    JsonValue extra, selfRank;
    CREATE(extra, selfRank);
    void CustomLog() const;
};
BI_EVENT(VGB_RoomIn) {
    int roomId{};
    REPORT("room_in", roomId);
};
BI_EVENT(VGB_SalePackageBuy) {
    int packId{}, iapPackStatus{};
    REPORT("sale_package_buy", packId, iapPackStatus);
};
BI_EVENT(VGB_SendAddItemBi) {
    int itemId{}, itemCount{}, chestId{};
    BiText itemParam, reason;
    // chestId is the last argument, although the report lists it third, right after itemCount. The
    // first two arguments are both int, so itemId and itemCount must not be swapped.
    CREATE(itemId, itemCount, itemParam, reason, chestId);
    KEYS("add_item", itemId, itemCount, chestId, itemParam, reason);
};
BI_EVENT(VGB_SendAntiAddiction) {
    BiText slot, step;
    REPORT("anti_addiction", slot, step);
};
BI_EVENT(VGB_SendBeatLevelBi) {
    BiText slot;
    int process{};
    BiQuoted flag;
    int times{}, point{};
    REPORT("beat_level", slot, process, flag, times, point);
};
BI_EVENT(VGB_SendBeginnerBi) {
    BiText slot;
    int times{};
    // One counter for the whole program, shared by all calls of Create. It starts at 0 with each
    // run and is never reset here, so times says how often the event was made since the start, not
    // over the player's lifetime.
    static inline int m_showBeginnerTimes = 0;  // in this run
    KEYS("beginner", slot, times);
    MAKER Create(BiText slot) {
        // Increments before reading, so the first record of a run carries 1 and the second 2. The
        // count goes up when a record is made, even if the caller then does not send it; create
        // one only when it is to be reported.
        int times = ++m_showBeginnerTimes;
        return FILL(slot, times);
    }
};
BI_EVENT(VGB_SendBoosterGainBi) {
    BiText gainType, itemType;
    int beforeNum{}, afterNum{}, chestId{};
    BiText stage;
    KEYS("booster_gain", gainType, itemType, beforeNum, afterNum, chestId, stage);
    // Both names arrive as std::string, not as BiText, and sit side by side: gainType first, then
    // itemType. beforeNum and afterNum follow in that order, and chestId is last.
    static Event<Self> Create(std::string gainType, std::string itemType, int beforeNum, int afterNum, int chestId);
};
BI_EVENT(VGB_SendBoosterUseBi) {
    BiText levelType;
    int levelId{};
    BiText flag, itemType;
    int beforeNum{}, afterNum{};
    BiText slot;
    KEYS("booster_use", levelType, levelId, flag, itemType, beforeNum, afterNum, slot);
    // isHint has no field, so it cannot be read back from the finished record. It stands just
    // before slot, which may be left out; a call that forgets isHint but gives a slot is not the
    // same call with a default.
    static Event<Self> Create(BiText levelType, int levelId, BiText flag, std::string itemType, int beforeNum,
                              int afterNum, bool isHint, std::string slot = {});  // empty: how the player has it
    void CustomLog() const;
};
BI_EVENT(VGB_SendChangeName) {
    bool slot{};
    BiText step;
    int id{};
    BiText reason;
    REPORT("change_name", slot, step, id, reason);
};
BI_EVENT(VGB_SendChestOpenBi) {
    BiText chestType;
    int chestId{};
    BiText openType;
    int64_t gemAfter{};
    BiText rewards;
    KEYS("chest_open", chestType, chestId, openType, gemAfter, rewards);
    MAKER Create(BiText chestType, int chestId, BiText openType, int64_t gemAfter, const Dict<int, int>& items) {
        BiText rewards;
        // Leaves rewards as an empty text when nothing was won, so an empty chest is not run
        // through JsonOf. VGB_SendStoryBi differs: it passes its items to JsonOf in any case.
        if (!items.Empty()) rewards = JsonOf(items);
        return FILL(chestType, chestId, openType, gemAfter, rewards);
    }
};
BI_EVENT(VGB_SendClaimCoinBi) {
    int64_t coinAfter{};
    int coinAward{};
    BiText reason;
    int coin{};
    KEYS("coin_gain", coinAfter, coinAward, reason, coin);
    MAKER Create(int64_t coinAfter, int coinAward, BiText reason) {
        // The coin key is the limit, not an amount gained or owned. It is read from the current
        // player while the record is made, so a change of the limit must be applied before Create
        // if the report is to show it.
        int coin = VBiPlayer::Current().coinLimit;
        return FILL(coinAfter, coinAward, reason, coin);
    }
};
BI_EVENT(VGB_SendClaimGemBi) {
    int64_t gemBefore{};
    int gemAward{};
    BiText gainType;
    REPORT("gem_gain", gemBefore, gemAward, gainType);
};
BI_EVENT(VGB_SendConsumeCoinBi) {
    int64_t coinAfter{};
    int cost{};
    BiText costType;
    REPORT("coin_cost", coinAfter, cost, costType);
    void CustomLog() const;
};
BI_EVENT(VGB_SendConsumeCurrencyBi) {
    int64_t currencyBefore{};
    int cost{};
    BiText costType, currencyType, result;
    REPORT("currency_cost", currencyBefore, cost, costType, currencyType, result);
};
BI_EVENT(VGB_SendConsumeGemBi) {
    int64_t gemBefore{};
    int cost{};
    BiText costType;
    REPORT("gem_cost", gemBefore, cost, costType);
    void CustomLog() const;
};
BI_EVENT(VGB_SendCumulativeIap) {
    BiText flag, result;
    KEYS("cumulative_iap", flag, result);
    // The gear comes as an index but has no field under that name; it can reach the report only
    // through flag or result.
    static Event<Self> Create(BiText flag, int gearIndex);  // below 10
};
BI_EVENT(VGB_SendDailyQuestBi) {
    int questId{}, questType{};
    BiText reason;
    int beforeActivity{}, afterActivity{}, rewardGem{}, dailyActivity{}, weeklyActivity{};
    REPORT("daily_quest", questId, questType, reason, beforeActivity, afterActivity, rewardGem, dailyActivity,
           weeklyActivity);
};
// Has no fields at all: the name alone is the message.
BI_EVENT(VGB_SendEnergy) { REPORT("send_energy"); };
// Create takes ten arguments for seven fields. The streaks, days and level of help have no fields
// of their own, so what is reported of them has to be condensed into the others before the record
// exists. Six of the arguments are ints in a row, so their order needs care in every call.
BI_EVENT(VGB_SendEnterLevelBi) {
    BiText flag, playType, levelName;
    int times{};
    BiText constantSlot, step, reason;
    KEYS("enter_level", flag, playType, levelName, times, constantSlot, step, reason);
    // protectLevel: how much easier the level is made. What follows it are the reasons; 0: it is none.
    static Event<Self> Create(BiText levelName, BiText uuid, BiText playType, BiText constantSlot, int constantWin,
                              int protectLevel, int lostInARow, int failDays, int activeDays, int consumed);
    void CustomLog() const;
};
BI_EVENT(VGB_SendEnterPalaceLevelBi) {
    BiText flag, playType, levelName;
    int palaceLevelId{};
    BiText step;
    int chapterId{};
    std::optional<int> extraId;  // of a side line
    int energyAfter{};
    BiText constantSlot;
    int times{};
    KEYS("palace_enter_level", flag, playType, levelName, palaceLevelId, step, chapterId, extraId, energyAfter,
         constantSlot, times);
    // playType is the fifth argument but the second field, and extra arrives as a plain int. FILL
    // restores the order of the fields, so KEYS and FILL have to be changed together.
    MAKER Create(BiText flag, BiText levelName, int palaceLevelId, BiText step, BiText playType, int chapterId,
                 int extra, int energyAfter, BiText constantSlot, int times) {
        auto extraId = AboveZero(extra);
        return FILL(flag, playType, levelName, palaceLevelId, step, chapterId, extraId, energyAfter, constantSlot,
                    times);
    }
};
BI_EVENT(VGB_SendFortuneGiftMoney) {
    BiText flag, result;
    int addNum{};
    REPORT("fortune", flag, result, addNum);
};
BI_EVENT(VGB_SendIapBi) {
    std::string productId;
    BiText slot;
    // A float here, although the same name is an int64_t balance in the gem events. Whole numbers
    // beyond 16777216 are no longer all exact in a float, so this field is no place for large
    // balances.
    float gemBefore{};
    bool is_sandbox{};
    BiText transactionId;
    CREATE(productId, slot, gemBefore, is_sandbox, transactionId);
    void CustomLog() const;
};
BI_EVENT(VGB_SendIapItemBi) {
    BiText reason, slot, step, transactionId;
    KEYS("iap_item", reason, slot, step, transactionId);
    // The transaction comes first here but last in the record. All four arguments are std::string,
    // so a call written in the order of KEYS compiles and puts each text under the wrong key.
    static Event<Self> Create(std::string transactionId, std::string reason, std::string slot, std::string step);
};
BI_EVENT(VGB_SendIapStepBi) {
    BiText step, productId, transactionId;
    std::string paymentMethod;
    KEYS("iap_step", step, productId, transactionId, paymentMethod);
    // paymentMethod may be left out and is then an empty string, which lets steps taken before a
    // method is chosen use the same call. The order of the other three is that of the record.
    static Event<Self> Create(std::string step, std::string productId, std::string transactionId,
                              std::string paymentMethod = {});
};
BI_EVENT(VGB_SendLoginNetwork) {
    std::string url;
    bool result{};
    double elpased_secs{};
    int retry_times{};
    std::string error_msg;
    CREATE(url, result, elpased_secs, retry_times, error_msg);
    void CustomLog() const;
};
BI_EVENT(VGB_SendLoginProgress) {
    // Fixed at compile time for this type, and no other event here sets it. Dropping the line
    // would leave this event with whatever applies to the rest.
    static constexpr VTrackingArgTypes TrackingType = VTrackingArgTypes::Simple;
    float progress{};
    BiText stage;
    int flag{};
    REPORT("loading_progress", progress, stage, flag);
};
BI_EVENT(VGB_SendM3DifficultyBi) {
    int difficulty{}, challengeTimes{};
    float changeAbility{}, afterAbility{};
    REPORT("m3_difficulty", difficulty, challengeTimes, changeAbility, afterAbility);
};
BI_EVENT(VGB_SendMasterCoin) {
    int64_t addNum{};
    REPORT("master_coin", addNum);
};
BI_EVENT(VGB_SendPackageTimeRemainBi) {
    BiText productId, packType;
    int time{};
    BiText slot;
    REPORT("pack_time_remain", productId, packType, time, slot);
};
BI_EVENT(VGB_SendPackPop) {
    BiText packType;
    REPORT("pack_pop", packType);
};
BI_EVENT(VGB_SendPalaceStarGain) {
    int coinAward{}, coinAfter{};
    BiText gainType;
    REPORT("palace_star_gain", coinAward, coinAfter, gainType);
};
BI_EVENT(VGB_SendPalaceTicketGain) {
    int candyAward{}, candyAfter{};
    BiText gainType;
    REPORT("palace_ticket_gain", candyAward, candyAfter, gainType);
};
BI_EVENT(VGB_SendPetsStage) {
    BiText slot, step;
    REPORT("pets", slot, step);
};
BI_EVENT(VGB_SendPlayBeforehand) {
    BiText flag, slot;
    int times{};
    REPORT("play_beforehand", flag, slot, times);
};
BI_EVENT(VGB_SendPlayPalaceLevelBi) {
    BiText flag, playType, levelName;
    int palaceLevelId{}, chapterId{};
    std::optional<int> extraId;  // of a side line
    BiText level_result;
    int energyAfter{}, playTime{}, moveLeft{}, coinAward{}, coinAfter{}, candyAward{}, candyAfter{};
    BiText constantSlot;
    int times{};
    KEYS("palace_play_level", flag, playType, levelName, palaceLevelId, chapterId, extraId, level_result, energyAfter,
         playTime, moveLeft, coinAward, coinAfter, candyAward, candyAfter, constantSlot, times);
    // energyAfter follows playTime and moveLeft in the arguments but precedes them in the record.
    // Nine ints stand in a row from chapterId to extra; for example, a call with 90, 4, 30 in the
    // second to fourth of them means playTime 90, moveLeft 4, energyAfter 30.
    MAKER Create(BiText flag, BiText levelName, int palaceLevelId, BiText playType, BiText level_result, int chapterId,
                 int playTime, int moveLeft, int energyAfter, int coinAward, int coinAfter, int candyAward,
                 int candyAfter, int extra, BiText constantSlot, int times) {
        auto extraId = AboveZero(extra);
        return FILL(flag, playType, levelName, palaceLevelId, chapterId, extraId, level_result, energyAfter, playTime,
                    moveLeft, coinAward, coinAfter, candyAward, candyAfter, constantSlot, times);
    }
};
BI_EVENT(VGB_SendPlayStep) {
    BiText flag, slot;
    int addNum{}, costNum{}, steps{}, times{}, count{}, afterNum{};
    REPORT("play_step", flag, slot, addNum, costNum, steps, times, count, afterNum);
    void CustomLog() const;  // waits for the end of the level
};
BI_EVENT(VGB_SendRealName) {
    BiText slot;
    REPORT("real_name", slot);
};
// The full result of a finished level, with no event name of its own; CustomLog decides what is
// made of it. Amounts come in pairs of what was added and what is owned after, such as coinAward
// and coinAfter.
BI_EVENT(VGB_SendSettleLevelBi) {
    int levelId{};
    bool success{};
    int playTime{}, coinAward{}, gemAward{}, moveLeft{}, moveLeftAward{};
    int64_t energyAfter{}, coinAfter{};
    int candyAward{}, candyAfter{}, levelStartTime{};
    BiText flag;
    int easyMode{};
    BiText remainGoal;
    bool isMaster{};
    int addNum{}, afterAdd{};
    List<int> activityIds;
    int steps{};
    BiText result;
    int costNum{};
    bool isExit{};
    BiText playType, guildId, levelName;
    // This is not the order of the fields: gemAward is declared next to coinAward but passed third
    // from the end, after playType. An int put after coinAward in a call would therefore land in
    // moveLeft.
    CREATE(levelId, success, playTime, coinAward, moveLeft, moveLeftAward, energyAfter, coinAfter, candyAward,
           candyAfter, levelStartTime, flag, easyMode, remainGoal, isMaster, addNum, afterAdd, activityIds, steps,
           result, costNum, isExit, playType, gemAward, guildId, levelName);
    void CustomLog() const;
};
BI_EVENT(VGB_SendShareSendBi) {
    BiText share_type;
    KEYS("share_send", share_type);
    // Takes the id of the place where sharing began, while the record keeps only share_type. The
    // id itself is not stored, so it cannot be recovered from the event.
    static Event<Self> Create(const std::string& shareEntryId);
};
BI_EVENT(VGB_SendSocialFriendStep) {
    BiText step, message;
    REPORT("social_friends_step", step, message);
};
BI_EVENT(VGB_SendStoryBi) {
    static constexpr const char *STEP_START = "start", *STEP_SKIP = "skip", *STEP_END = "end";
    BiText storyId, storyReward, step;
    KEYS("story", storyId, storyReward, step);
    MAKER Create(BiText storyId, BiText step, const Dict<int, int>& items) {
        BiText storyReward = JsonOf(items);
        return FILL(storyId, storyReward, step);
    }
    // Create does not ask this itself, so the caller has to check the story before making and
    // sending the event.
    static bool IsMatchStory(const std::string& storyId);  // only the first stories are reported
};
BI_EVENT(VGB_SendSystemTapBi) {
    BiText sys_type;
    REPORT("sys_tap", sys_type);
};
BI_EVENT(VGB_SendTournamentRaceBi) {
    BiText action, flag;
    int ranking{}, point{};
    BiText target;
    int pointGain{};
    BiQuoted eventId;
    // eventId is passed before pointGain but reported after it. Their types differ, yet a number
    // can also be made into a BiQuoted, as the division is below, so the compiler may not catch a
    // swap.
    CREATE(action, flag, ranking, point, target, eventId, pointGain);
    KEYS("tournament_race", action, flag, ranking, point, target, pointGain, eventId);
};
BI_EVENT(VGB_SendTournamentRankBegin) {
    BiText flag;
    int point{}, time{};
    BiQuoted stage;
    BiText action;
    BiQuoted activityId, eventId;
    KEYS("tournament_begin", flag, point, time, stage, action, activityId, eventId);
    MAKER Create(BiText action, BiText flag, int point, int time, BiQuoted activityId, BiQuoted eventId, int division) {
        // A division of -1 means there is none, and stage is then made from an empty text instead
        // of the number. Division 0 is a real value and is passed on as 0.
        BiQuoted stage = division == -1 ? BiQuoted("") : BiQuoted(division);
        return FILL(flag, point, time, stage, action, activityId, eventId);
    }
};
BI_EVENT(VGB_SendTournamentRankEnd) {
    BiText flag;
    int ranking{}, point{};
    BiQuoted stage;
    BiText action;
    BiQuoted activityId, eventId;
    KEYS("tournament_end", flag, ranking, point, stage, action, activityId, eventId);
    MAKER Create(BiText action, BiText flag, int ranking, int point, BiQuoted activityId, BiQuoted eventId,
                 int division) {
        // Must treat -1 just as VGB_SendTournamentRankBegin does; otherwise the beginning and end
        // of one tournament would show different stages for a player without a division.
        BiQuoted stage = division == -1 ? BiQuoted("") : BiQuoted(division);
        return FILL(flag, ranking, point, stage, action, activityId, eventId);
    }
};
BI_EVENT(VGB_ShowCode) {
    BiText slot, step;
    REPORT("show_code", slot, step);
};
BI_EVENT(VGB_SnackBar) {
    BiQuoted eventId, activityId;
    BiText reason, slot;
    int addNum{};
    REPORT("snack_bar", eventId, activityId, reason, slot, addNum);
};
BI_EVENT(VGB_SnackBar_CookingCost) {
    BiQuoted eventId, activityId;
    // costType is a number here, while the coin, gem and cake events use text for the same key.
    // With three ints in a row, the order is type, amount, then what is left.
    int costType{}, costNum{}, afterNum{};
    REPORT("cooking_cost", eventId, activityId, costType, costNum, afterNum);
};
BI_EVENT(VGB_SnackBar_CookingGain) {
    BiQuoted eventId, activityId;
    BiText flag;
    int gainType{}, addNum{}, afterNum{};
    REPORT("cooking_gain", eventId, activityId, flag, gainType, addNum, afterNum);
};
BI_EVENT(VGB_SnackBar_Recipe) {
    BiQuoted eventId, activityId;
    int recipeId{};
    BiQuoted rewards;
    int addNum{};
    REPORT("snack_recipe", eventId, activityId, recipeId, rewards, addNum);
};
BI_EVENT(VGB_SnackBar_Reward) {
    BiQuoted eventId, activityId;
    BiText slot;
    REPORT("snack_bar_reward", eventId, activityId, slot);
};
BI_EVENT(VGB_UserType) {
    BiText target;
    REPORT("user_type", target);
};
BI_EVENT(VGB_VideoSpin) {
    int spinId{}, times{};
    BiText slot, result;
    REPORT("video_spin", spinId, times, slot, result);
};

// ---- not reported: no server wants to know these ----
EVENT(VGB_MonthlySignInRefresh) {
    BiText monthlyRefreshDebugInfo;
    CREATE(monthlyRefreshDebugInfo);
};
// Holds its values for listeners inside the game only: there is a CREATE but neither a name nor
// keys. To report it, it would have to become a BI_EVENT with its own KEYS or REPORT.
EVENT(VGB_SendClaimCurrencyBi) {
    int64_t currencyBefore{};
    int currencyAward{};
    BiText gainType, currencyType;
    CREATE(currencyBefore, currencyAward, gainType, currencyType);
};
EVENT(VGB_SendConsumeTicketBi) {
    int64_t ticketBefore{};
    int cost{};
    BiText costType;
    CREATE(ticketBefore, cost, costType);
};
EVENT(VGB_SendLevelChestOpenBi) {
    BiText chestType;
    int chestId{};
    // Three bools in a row, in the order free pick, gems, video. They are separate flags, and the
    // type does not stop more than one from being true.
    bool pickedFree{}, usedGem{}, watchedRV{};
    int gemCost{};
    int64_t gemAfter{};
    // Kept as dictionaries, so a listener can read items and counts directly. VGB_SendChestOpenBi,
    // which is reported, turns its items into JSON text instead.
    Dict<int, int> freeRewards, totalRewards;
    CREATE(chestType, chestId, pickedFree, usedGem, watchedRV, gemCost, gemAfter, freeRewards, totalRewards);
};
EVENT(VGB_SendMonthlyBi) {
    DateTime date;
    BiText reward;
    int monthlyActivity{};
    CREATE(date, reward, monthlyActivity);
};
EVENT(VGB_SendMonthlyRewardBi) {
    BiText reward;
    CREATE(reward);
};
// Neither sent nor heard yet.
EVENT(VGB_SendNotificationVisitBi) {
    BiText pushId;
    CREATE(pushId);
};
// From stage on, eight ints follow each other in CREATE, in the order of their declaration. A new
// one belongs at the same place in both lists, and existing calls must be checked by hand.
EVENT(VGB_SendWeeklyChallenge) {
    BiText level_result;
    int playTime{}, levelStartTime{};
    BiText flag;
    int stage{}, useSteps{}, afterSteps{}, buyTimes{}, ticketAward{}, ticketAfter{}, candyAward{}, candyAfter{};
    CREATE(level_result, playTime, levelStartTime, flag, stage, useSteps, afterSteps, buyTimes, ticketAward,
           ticketAfter, candyAward, candyAfter);
};
// An event without values: that it happened is all a listener learns.
EVENT(VGB_SendWeeklyChallengeStepRecoveryBegin){};
}  // namespace BiEvents

namespace VPalaceQuizBiEvent {
using BiEvents::BiText;
// Stands outside BiEvents, so BiText is available only through the using line above. Other helpers
// from there, such as JsonOf, have to be qualified or brought in the same way.
BI_EVENT(VGB_PalaceQuestion) {
    BiText eventId, activityId, questId, result;
    REPORT("palace_question", eventId, activityId, questId, result);
};
BI_EVENT(VGB_PalaceQuiz) {
    BiText eventId, activityId, reason;
    int count{}, point{};
    REPORT("palace_quiz", eventId, activityId, reason, count, point);
};
}  // namespace VPalaceQuizBiEvent
