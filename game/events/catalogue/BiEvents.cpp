#include "game/events/catalogue/BiEvents.h"

#include "engine/data/Json.h"
#include "game/level/PlayRules.h"
#include "game/platform/analytics/VBiDef.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/playerdata/AnotherPlayer.h"

// The publisher's records all begin with the player's level.
static VTrackingArgs forPublisher(const char* name) {
    VTrackingArgs args(name);
    args.Add("lev", VBiPlayer::Current().level);
    return args;
}

static void currencySpent(const char* kind, const std::optional<std::string>& method, int count, int64_t left) {
    VTrackingProviderLUX::CustomEvent(forPublisher("gt_cost_coins")
                                          .Add("coin_type", kind)
                                          .Add("method", method)
                                          .Add("coin_num", count)
                                          .Add("coin_left", left));
}

static Row<VTableIapStore::Entry> productOf(const std::string& identifier) {
    for (auto row : VTableManager::GetIapStore().entries)
        if (row->ProductIdentifierAndroid == identifier) return row;
    return nullptr;
}

namespace BiEvents {
std::string JsonOf(const Dict<int, int>& items) {
    Json json = Json::object();
    for (auto& [item, count] : items) json[std::to_string(item)] = std::to_string(count);
    return PrintJson(json);
}

void VGB_DownloadAssets::CustomLog() const {
    auto args = Args();
    VTrackingManager::LogEvent(args);
    args.Name = result ? VBiDef::EVENT_TYPE_DOWNLOAD_ASSET_SUCCESS : VBiDef::EVENT_TYPE_DOWNLOAD_ASSET_FAIL;
    VTrackingManager::LogEventToProviders(args, {VTrackingManager::Attribution});
}

void VGB_Elite_Debug::CustomLog() const {
    VTrackingArgs args("master_tournament_debug", VTrackingArgTypes::Basic);
    for (auto& [key, value] : dic) args.AddCustom(key, value);
    VTrackingManager::LogEvent(args);
}

void VGB_LogPurchase::CustomLog() const {
    const int amount = static_cast<int>(dollar);  // yuan, as in the table's PurchaseDollar
    const std::string id = productId.value_or(""), channel = paymentChannel.value_or("");
    auto product = productOf(id);
    if (!product)  // the shop may have dropped it since
        return VTrackingProviderLUX::PurchaseEventWithContentType("", "", id, 0, channel, "rmb", amount, true);
    VTrackingProviderLUX::PurchaseEventWithContentType(product->Type, product->Name, id, product->Id,
                                                       channel.empty() ? "android" : channel, "rmb", amount, true);
    auto args = forPublisher("gt_shoptrade");
    args.Add("shop_type", slot).Add("coin_type", "gem").Add("coin_num", product->GemNum);
    if (product->Type != "gem") args.Add("item_type", "package").Add("item_name", product->Name).Add("item_num", 1);
    args.Add("cash", product->PurchaseDollar * 100).Add("addtype", product->Name);
    VTrackingProviderLUX::CustomEvent(args);
    args.Name = "gt_addcash";
    VTrackingProviderLUX::CustomEvent(args);
}

Event<VGB_MemberCardStep> VGB_MemberCardStep::Create(BiText step, MembershipIntroScenario scenario) {
    // In the order of MembershipIntroScenario.
    static constexpr std::array names{"energy", "shop", "level", "popup", "popup_shop"};
    auto i = static_cast<size_t>(scenario);
    BiText reason = i < names.size() ? names[i] : "";
    return FILL(step, reason);
}

// The player's rank on a leaderboard, when the server's mail says it plainly.
void VGB_RankReward::CustomLog() const {
    const std::string board = TextOf(*extra, "slot");
    const Json& ranks = ChildOf(*selfRank, "p");
    int rank;
    if ((board != "ch_stage" && board != "luxury" && board != "level") || !ranks.is_array() || ranks.size() != 1 ||
        !TryParse(PrintJson(ranks[0]), rank))
        return;
    VTrackingManager::LogEvent(
        VTrackingArgs("rank_reward", VTrackingArgTypes::Basic).Add("rankType", board + "_rankings").Add("rank", rank));
}

Event<VGB_SendBoosterGainBi> VGB_SendBoosterGainBi::Create(std::string gainType, std::string itemType, int beforeNum,
                                                           int afterNum, int chestId) {
    if (gainType == "luxury" || gainType == "level" || gainType == "ch_stage") gainType += "_rankings";
    BiText stage = VBiPlayer::Current().unlimitedBoosters.Has(itemType) ? "unlimited" : "none";
    return FILL(gainType, itemType, beforeNum, afterNum, chestId, stage);
}

Event<VGB_SendBoosterUseBi> VGB_SendBoosterUseBi::Create(BiText levelType, int levelId, BiText flag,
                                                         std::string itemType, int beforeNum, int afterNum, bool isHint,
                                                         std::string slot) {
    const VBiPlayer& player = VBiPlayer::Current();
    if (slot.empty())
        slot = player.unlimitedInThisLevel.Has(itemType) ? "newer"
               : isHint                                  ? "active"
               : player.unlimitedBoosters.Has(itemType)  ? "unlimited"
                                                         : "none";
    return FILL(levelType, levelId, flag, itemType, beforeNum, afterNum, slot);
}
void VGB_SendBoosterUseBi::CustomLog() const {
    VTrackingManager::LogEvent(Args());
    VTrackingProviderLUX::CustomEvent(forPublisher("gt_cost_item")
                                          .Add("item_type", "booster")
                                          .Add("item_name", itemType)
                                          .Add("method", "none")
                                          .Add("item_num", afterNum - beforeNum));  // negative: what was used
}

void VGB_SendConsumeCoinBi::CustomLog() const {
    VTrackingManager::LogEvent(Args());
    currencySpent("coin", costType, cost, VBiPlayer::Current().coins);
}
void VGB_SendConsumeGemBi::CustomLog() const {
    VTrackingManager::LogEvent(Args());
    currencySpent("gem", costType, cost, VBiPlayer::Current().gems);
}

Event<VGB_SendCumulativeIap> VGB_SendCumulativeIap::Create(BiText flag, int gearIndex) {
    static const List<const char*> stallString{"first", "second",  "third",  "fourth", "fifth",
                                               "sixth", "seventh", "eighth", "ninth",  "tenth"};
    BiText result = std::string(stallString[static_cast<size_t>(gearIndex)]) + " stalls";
    return FILL(flag, result);
}

Event<VGB_SendEnterLevelBi> VGB_SendEnterLevelBi::Create(BiText levelName, BiText flag, BiText playType,
                                                         BiText constantSlot, int times, int protectLevel,
                                                         int lostInARow, int failDays, int activeDays, int consumed) {
    auto graded = [](const char* what, int grade) {
        return grade >= 1 && grade <= 3 ? what + std::to_string(grade) : "";
    };
    List<std::string> met{graded("constant_fail_nums_", lostInARow), failDays > 0 ? "valid_fail_days" : "",
                          activeDays > 0 ? "active_fail_days" : "", consumed > 0 ? "consume_score" : ""};
    std::erase(met, "");
    BiText step = graded("m3_guaranteed_", protectLevel), reason = Join(met, ",");
    return FILL(flag, playType, levelName, times, constantSlot, step, reason);
}
void VGB_SendEnterLevelBi::CustomLog() const {
    VTrackingManager::LogEvent(Args());
    VTrackingProviderLUX::CustomEvent(
        forPublisher("gt_start_play").Add("ectype_type", "main").Add("ectype_id", VBiPlayer::Current().level));
}

void VGB_SendIapBi::CustomLog() const {
    auto product = productOf(productId);
    if (!product) return;
    VTrackingManager::LogEvent(VTrackingArgs("iap", VTrackingArgTypes::Basic)
                                   .Add("slot", slot)
                                   .Add("productId", productId)
                                   .Add("price", product->PurchaseDollar)
                                   .Add("gem", product->GemNum)
                                   .Add("gemBefore", gemBefore)
                                   .Add("is_sandbox", is_sandbox)
                                   .Add("transactionId", transactionId));
}

Event<VGB_SendIapItemBi> VGB_SendIapItemBi::Create(std::string transactionId, std::string reason, std::string slot,
                                                   std::string step) {
    Log::Info("IAP >> iap_item {0}, {1}, {2}, {3}", transactionId, reason, slot, step);
    return FILL(reason, slot, step, transactionId);
}
Event<VGB_SendIapStepBi> VGB_SendIapStepBi::Create(std::string step, std::string productId, std::string transactionId,
                                                   std::string paymentMethod) {
    Log::Info("IAP >> step {0}, {1}, {2}", step, productId, transactionId);
    return FILL(step, productId, transactionId, paymentMethod);
}

void VGB_SendLoginNetwork::CustomLog() const {
    Json answer;
    std::string error;
    if (TryParseJson(error_msg, answer)) error = TextOf(answer, "err_code");
    if (error.empty()) error = Replace(error_msg, "\"", "\\\"");
    VTrackingManager::LogEvent(VTrackingArgs("login", VTrackingArgTypes::Basic)
                                   .AddCustom("url", url)
                                   .AddCustom("elpased_secs", Shortest(elpased_secs))
                                   .Add("result", result)
                                   .Add("retryTimes", retry_times)
                                   .Add("errorMessage", error));
}

// The steps of a play are reported once it is over.
static PerPlayer<List<VGB_SendPlayStep>> playSteps;
void VGB_SendPlayStep::CustomLog() const { playSteps.push_back(*this); }

void VGB_SendSettleLevelBi::CustomLog() const {
    const VBiPlayer& player = VBiPlayer::Current();
    List<int> activities = activityIds;
    if (player.beginnerEvent) activities.push_back(*player.beginnerEvent);
    std::sort(activities.begin(), activities.end());
    List<std::string> ids;
    for (int id : activities) ids.push_back(std::to_string(id));

    VTrackingArgs args("play_level", VTrackingArgTypes::Basic);
    args.Add("level_result", success ? "success" : isExit ? "exit" : "fail").Add("playType", playType);
    args.Add("playTime", playTime).Add("coinAward", coinAward).Add("gemAward", gemAward);
    args.Add("moveLeft", moveLeft).Add("moveLeftAward", moveLeftAward);
    args.Add("energyAfter", energyAfter).Add("coinAfter", coinAfter);
    args.Add("candyAward", candyAward).Add("candyAfter", candyAfter).AddCustom("levelStartTime", levelStartTime);
    args.Add("flag", flag).Add("easyMode", easyMode).Add("remainGoal", remainGoal).Add("isMaster", isMaster);
    args.Add("masterNum", player.masterLevelsPassed).Add("masterTournamentNum", player.eliteLevelsPassed);
    args.Add("times", player.streakLevel).Add("addNum", addNum).Add("afterAdd", afterAdd);
    args.Add("slot", player.beginnerEvent ? "beginner_event" : activities.empty() ? "" : "common_event");
    args.Add("activityIds", BiQuoted(Join(ids, ","))).Add("steps", steps).Add("result", result);
    args.Add("costNum", costNum).Add("guildId", guildId).Add("levelName", levelName);
    VTrackingManager::LogEvent(args);

    // A won level has raised the player's level. Who stands at the last one there is always reports a failure.
    const bool passed = success && player.level != VTableManager::GetM3Level().entries.Count();
    VTrackingProviderLUX::UpdateLevelEventWithLevel(player.level);
    VTrackingProviderLUX::CustomEvent(forPublisher("gt_end_play")
                                          .Add("ectype_type", "main")
                                          .Add("ectype_id", player.level - passed)
                                          .Add("result", passed ? "success" : "fail")
                                          .Add("duration", playTime)
                                          .Add("passed", "no"));
    if (levelId > VMatch3::LAST_CLOSELY_TRACKED_LEVEL) return;  // later ones have no steps
    for (auto& step : std::exchange<List<VGB_SendPlayStep>>(playSteps, {})) VTrackingManager::LogEvent(step.Args());
}

Event<VGB_SendShareSendBi> VGB_SendShareSendBi::Create(const std::string& shareEntryId) {
    BiText share_type = VBiDef::ShareTypeOf(shareEntryId);
    return FILL(share_type);
}

bool VGB_SendStoryBi::IsMatchStory(const std::string& storyId) {
    static const Set<std::string> MatchStoryConvertContentToStepList{
        "new_player_1",        "house1_room1_b_photo", "room1_floorlamp_b_1", "room1_floorlamp_b_2",
        "room1_floorlamp_b_3", "room1_floorlamp_c_1",  "room1_floorlamp_c_2", "room1_floorlamp_c_3",
        "room1_unlock_room2",  "room2_begin",          "room2_designer",      "room2_plante",
        "room2_unlock_room3",  "room3_begin"};
    return MatchStoryConvertContentToStepList.Has(storyId);
}
}  // namespace BiEvents
