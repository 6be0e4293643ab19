/*
 * Moves a player between test groups in two ways. After login a server is asked for a prediction;
 * the answer "pay" can store a target in SwitchToGroupLater, and a later level change or story
 * page carries it out through TryToSwitch, once per player. Separately, a level change puts a
 * player of a finished test into the group that took it over. Both ways end in moveTo, and both
 * wait until the player's group and the runtime's agree. Events that may earn a tag go on to the
 * player's type data.
 */
#include "game/playerdata/VUserTypeLogic.h"

#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "game/network/VHttpClient.h"
#include "game/platform/analytics/VAttribution.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserTypeData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"

LOGIC(VUserTypeLogic, 840);

// Means that no move is scheduled. It cannot be 0, which is a real group: groups 1 to 5 are merged
// into it.
static constexpr int noGroup = -1;

static VUserData& player() { return *VUserData::Current(); }

// Not so between a load and the change of tables that it brings.
static bool hasItsTables() { return player().abTestGroup == VGameRuntime::CurrentABTestGroup(); }

// Both values change together. With only one of them changed, hasItsTables would fail and hold up
// later switches and merges.
static void moveTo(int group) {
    player().abTestGroup = group;
    VGameRuntime::SetCurrentABTestGroup(group);
}

static List<std::string> itemsOf(const std::string& cell) {
    return GameUtils::IsConfigStringNull(cell) ? List<std::string>{} : Split(cell, ';');
}

void VUserTypeLogic::On(GameEvents::TryTriggerTag& e) { player().UserTypeData->TryTriggerPara(e.condType, e.condPara); }

void VUserTypeLogic::On(GameEvents::LoginFinished&) {
    Send(BiEvents::VGB_UserType::Create(player().UserTypeData->UserTypeString()));
    TryToRequestMarketTag();
}

// ---- will the player pay? ----

int VUserTypeLogic::GetWillPayUserABTestGroup() {
    // Two neighbouring groups share each target: 85 and 86 both give 10009. A group not listed,
    // such as 9, gives 10004.
    static const Dict<int, int> byGroup{{83, 10008}, {84, 10008}, {85, 10009}, {86, 10009}, {87, 10010}, {88, 10010}};
    return byGroup.Get(VGameRuntime::CurrentABTestGroup(), 10004);
}

List<int> VUserTypeLogic::CanChangeGroupIds() {
    List<int> groups;
    for (auto& item : itemsOf(VGameRuntime::ChangeGroupConfig()->CanChangeGroupId)) {
        int group = 0;
        if (!TryParse(item, group)) break;  // what follows a mistake in the list counts for nothing
        groups.push_back(group);
    }
    return groups;
}

static void onMarketTag(const std::string& text) {
    const Json reply = ParseJson(UrlDecode(text));
    // A reply without a status gets -1 and so counts as failed below.
    int64_t status = IntOf(reply, "status", -1);
    std::string message = TextOf(reply, "message");
    const Json& data = ChildOf(reply, "data");
    if (!data.is_object() || message.empty()) {
        Send(BiEvents::VGB_PayPredict::Create("error1"));
        return Log::Info("[BRIOVA MARKETING]: ParseError: {0}, {1}", status, message);
    }
    if (status != 0 || message != "success") {
        Send(BiEvents::VGB_PayPredict::Create(text));
        return Log::Info("[BRIOVA MARKETING]: CommunicationFailed: {0}, {1}", status, message);
    }
    std::string prediction = TextOf(data, "bgm");
    Log::Info("[BRIOVA MARKETING]: CommunicationSuccess: {0}, {1}, bgm = {2}", status, message, prediction);
    // The target is worked out now rather than at the request, so it fits the group that is
    // current when the answer comes. If the configured list lacks it, nothing is scheduled.
    int group = VUserTypeLogic::GetWillPayUserABTestGroup();
    if (prediction == "pay" && VUserTypeLogic::CanChangeGroupIds().Contains(group)) player().SwitchToGroupLater = group;
    Send(BiEvents::VGB_PayPredict::Create(prediction));
}

void VUserTypeLogic::TryToRequestMarketTag() {
    if (player().UserTagGroupSwitched || player().SwitchToGroupLater >= 1 || !VGameRuntime::HasLoggedIn()) return;
    VHttpClient::Form form{{"app_id", VGameConfig::GetMarketingAppId()}, {"package", VGameConfig::GetPackageName()}};
    std::string idfa = VAttribution::GetAdvertisingId();
    if (!idfa.empty()) form["idfa"] = idfa;
    // The id is captured by value, because the answer may come after this function has returned.
    auto answered = loose([idfa](int64_t code, const std::string& text) {
        Log::Info("[BRIOVA MARKETING]: Response: {0}, {1}, idfa = {2}", code, text, idfa);
        onMarketTag(text);
    });
    VHttpClient::HttpPostForm(this, VGameConfig::MarketingServer + "/game_sdk/light_game/user/source_ad", form,
                              answered, "application/x-www-form-urlencoded");
}

// ---- the move ----

static std::string nonChangeLevels(int target) {
    auto config = VGameRuntime::ChangeGroupConfig();
    // A new target needs a case here, or its barred levels are never read.
    switch (target) {
        case 10004: return config->For10004NonChangeLevel;
        case 10008: return config->For10008NonChangeLevel;
        case 10009: return config->For10009NonChangeLevel;
        case 10010: return config->For10010NonChangeLevel;
        default: return {};
    }
}

static bool mayMoveAt(int level, int target) {
    // A bad item is logged and passed over, unlike in CanChangeGroupIds: "5;x;9" still bars 5 and
    // 9.
    List<int> barred;
    for (auto& item : itemsOf(nonChangeLevels(target))) {
        if (int one = 0; TryParse(item, one))
            barred.push_back(one);
        else
            Log::Error("Switch >> Illegal non change level: {0}", item);
    }
    return !barred.Contains(level);
}

void VUserTypeLogic::On(UserDataProps::Level&) {
    if (!hasItsTables()) return;
    int target = player().SwitchToGroupLater;
    if (target != noGroup && mayMoveAt(player().GetLevel(), target)) TryToSwitch(false);
    // This comes after the switch. A player just moved to 10008 lies in no merge range and stays
    // there, while one left in 60 goes on to 83.
    TryToMergeGroupSwitch();
}

// In these first pages of the story the player can still start over with the new group's balances.
void VUserTypeLogic::On(GameEvents::StoryContentFinishBi& e) {
    constexpr int firstPage = 9, lastPage = 25;
    // Both end pages count. mayMoveAt is not asked here, so barred levels do not hold this move
    // back.
    if (e.storyContentId >= firstPage && e.storyContentId <= lastPage) TryToSwitch(true);
}

void VUserTypeLogic::TryToSwitch(bool resetUserCoin) {
    int target = player().SwitchToGroupLater;
    if (!hasItsTables() || target == noGroup || player().UserTagGroupSwitched) return;
    Log::Info("Switch >> Apply new group {0}", target);
    moveTo(target);
    player().SwitchToGroupLater = noGroup;
    player().UserTagGroupSwitched = true;
    if (!resetUserCoin) return;

    Log::Info("Switch >> Reset {0}", noGroup);
    // This must follow moveTo, so that the fresh start is made with the new group current.
    player().InitUserData();
    player().ModifyCoins(0, true);  // tells the counters
    player().ModifyGems(0, true);
    player().ModifyPetCoins(0, true);
}

// ---- tests that are over ----

namespace {
// Ranges include both ends, do not overlap and hold none of the targets, so one merge settles a
// group. A new row must keep to that.
struct Merge {
    int first, last;  // these groups
    int target;       // go into this one
};
// clang-format off
constexpr Merge MergeSwitchGroupMap[] = {
    {1, 5, 0},    {7, 8, 0},
    {10, 11, 9},  {14, 14, 9},  {17, 35, 9},
    {37, 40, 36}, {45, 46, 36},
    {55, 56, 83}, {59, 64, 83}, {67, 72, 83},
    {65, 66, 84}, {75, 82, 84},
};
// clang-format on
}  // namespace

void VUserTypeLogic::TryToMergeGroupSwitch() {
    if (!hasItsTables()) return;
    int group = player().abTestGroup;
    auto merge =
        std::ranges::find_if(MergeSwitchGroupMap, [&](auto& m) { return m.first <= group && group <= m.last; });
    if (merge == std::end(MergeSwitchGroupMap)) return;
    Log::Info("Switch >> old Group {0}  new group {1}", group, merge->target);
    Send(GameEvents::DebugSetValue::Create("switchMergeGroup",
                                           Format("old Group {0}  new group {1}", group, merge->target)));
    moveTo(merge->target);
}

// Ranges with the same target share a line, as in "37,38,39,40,45,46,>>> 36".
std::string VUserTypeLogic::DumpMergedGroups() {
    Dict<int, std::string> byTarget;
    for (const Merge& merge : MergeSwitchGroupMap)
        for (int group = merge.first; group <= merge.last; ++group)
            byTarget[merge.target] += std::to_string(group) + ",";
    std::string text;
    for (auto& [target, groups] : byTarget) text += Format("{0}>>> {1}\n", groups, target);
    return text;
}
