// What testers may write into the debug dialog's command line, apart from the search.
#include "game/debug/DebugCommands.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/VGameConfig.h"

using Arguments = List<std::string>;

// ---- an update that is recommended; nothing reads it yet ----
static constexpr const char* UPDATE_VERSION_PLATFORM_KEY = "update_version_platform";
static constexpr const char* UPDATE_VERSIOM_GROUP_KEY = "update_version_group";
static constexpr const char* UPDATE_VERSION_NATIVE_VERSION_KEY = "update_version_native_version";
static constexpr const char* UPDATE_VERSION_IS_END_LEVEL_KEY = "update_version_is_end_level";
static constexpr const char* UPDATE_VERSION_IS_LAST_ROOM_KEY = "update_version_is_last_room";
static constexpr const char* UPDATE_VERSION_IS_INFO_SAVED_KEY = "update_version_if_info_saved";

static std::string SetVersionUpdate(const Arguments& typed) {
    if (typed.Count() < 5) return "执行失败， 参数不足5个";
    Preferences.SetString(UPDATE_VERSION_IS_INFO_SAVED_KEY, "true");
    Preferences.SetString(UPDATE_VERSION_PLATFORM_KEY, typed[0]);
    Preferences.SetInt(UPDATE_VERSION_NATIVE_VERSION_KEY, ParseInt(typed[1]));
    Preferences.SetString(UPDATE_VERSIOM_GROUP_KEY, typed[2]);
    Preferences.SetInt(UPDATE_VERSION_IS_END_LEVEL_KEY, ParseInt(typed[3]));
    Preferences.SetInt(UPDATE_VERSION_IS_LAST_ROOM_KEY, ParseInt(typed[4]));
    return Format("已经存储更新信息 platform:{0} nativeVersion: {1} groupID: {2} endLevel: {3} lastRoom: {4}", typed[0],
                  typed[1], typed[2], typed[3], typed[4]);
}

static std::string UnSetVersionUpdate(const Arguments&) {
    Preferences.SetString(UPDATE_VERSION_IS_INFO_SAVED_KEY, "false");
    return "取消成功";
}

// ---- how players would fall into test groups ----
static std::string groupsOf(int players, const List<int>& weights) {
    List<int> counts(weights.size());
    for (int i = 0; i < players; ++i) {
        const std::string device = std::to_string(Random::Range(0, 100000000));
        ++counts[static_cast<size_t>(GameUtils::GroupByStringWithWeights(device, weights))];
    }
    std::string result = "分组结果:";
    for (size_t group = 0; group < counts.size(); ++group)
        if (counts[group] > 0) result += Format("{0}组 {1}人, ", group, counts[group]);
    return result;
}

static std::string TestABTestAlg(const Arguments& typed) {
    List<int> weights;
    for (size_t i = 1; i < typed.size(); ++i) weights.push_back(ParseInt(typed[i]));
    return groupsOf(ParseInt(typed[0]), weights);
}

static std::string TestABTestNow(const Arguments& typed) {
    return groupsOf(ParseInt(typed[0]), VGameConfig::ABTEST_GROUP_WEIGHTS);
}

static const DebugCommands commandLine(0, [](VCommonDebugDialog& dialog) {
    dialog.AddCommand(
        {"预设推荐更新", "平台(IOS/ANDROID),版本,分组,通关关卡(0/1),通关主线房间(0/1)", &SetVersionUpdate});
    dialog.AddCommand({"取消预设推荐更新", "", &UnSetVersionUpdate});
    dialog.AddCommand({"测试分组算法", "人数,分组权重(ex:100,0,100)", &TestABTestAlg});
    dialog.AddCommand({"测试当前分组", "人数", &TestABTestNow});
});
