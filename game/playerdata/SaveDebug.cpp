#include "engine/io/Files.h"
#include "game/activities/VCalenderData.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VActiveDaysData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VUserTypeLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

static const DebugCommands copyCommands(65, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("Save", [] { Send<GameEvents::DebugSaveData>(); }, ItemGroup::None);
    dialog.AddButton("Load", [] { Send<GameEvents::DebugLoadData>(); }, ItemGroup::None);
});

static void joinTestGroup(const std::string& typed) {
    const int group = ParseInt(typed);
    VUserData::Current()->abTestGroup = group;
    VGameRuntime::SetCurrentABTestGroup(group);
}

// The player in memory stays, and is saved again with the next change.
static void deleteLocalSave() { Files::Delete(VUserDataLogic::localFilePath() + VUserData::Current()->GetClientId()); }

static const DebugCommands groupCommands(81, [](VCommonDebugDialog& dialog) {
    std::string& group = dialog.Keep(std::string());
    dialog.AddInputField("ABTest", Typed(group), ItemGroup::Default);
    dialog.AddButton("ABTest", [&] { joinTestGroup(group); }, ItemGroup::Default);
    dialog.AddButton("删除本地数据", &deleteLocalSave, ItemGroup::None);
});

static const DebugCommands mergedGroupCommands(324, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("打印统一组号列表", [&dialog] {
        dialog.SetLine("switchMergeGroupMap", VUserTypeLogic::DumpMergedGroups());
    }, ItemGroup::None);
});

// ---- what the player has used up ----
static void logRedeemCodes() {
    const auto& codes = VUserData::Current()->RedeemGroupCodeIds();
    if (codes.Empty()) Log::Info("Redeem is null");
    for (auto& [group, code] : codes) Log::Info("Redeem groupid:{0} code:{1}", group, code);
}

static const DebugCommands redeemCodeCommands(238, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清除兑换码", [] { VUserData::Current()->DebugClearRedeemCodeIds(); }, ItemGroup::None);
    dialog.AddButton("打印兑换码", &logRedeemCodes, ItemGroup::None);
});

static const DebugCommands serverCommandCommands(383, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清除cmd命令", [] { VUserData::Current()->DebugClearPassCommandIds(); }, ItemGroup::None);
});

// ---- days on which he played; offers look at what he paid on the last of them ----
static VActiveDaysData& activeDays() { return *VUserData::Current()->ActiveDaysData; }
static void logActiveDays() { Log::Info("ActiveDays: {0}", activeDays().ToString()); }

// The device's clock goes along.
static void addActiveDays(int typed) {
    const int days = std::abs(typed);
    for (int day = 1; day <= days; ++day)
        activeDays().AddPayActiveDayList(VTimeUtils::TimeToDateInt(LocalDate::Now().AddDays(day)));
    const char* key = VTimeUtils::KEY_LOCAL_TIME_OFFSET_DAY;
    Preferences.SetInt(key, Preferences.GetInt(key) + days);
    Send<GameEvents::DebugNormalTimeUpdated>();
    VUserData::Current()->calenderData->ShowInDebugDialog();
    logActiveDays();
}

static void logLastActiveDays(int count) {
    std::string days;
    for (int day : activeDays().GetSelectActiveDayList(count)) days += std::to_string(day) + ",";
    Log::Info("FestivalCurrency ActiveDays: {0}", days);
}

static const DebugCommands activeDayCommands(371, [](VCommonDebugDialog& dialog) {
    constexpr auto events = ItemGroup::Group6;
    int& count = dialog.Keep(0);
    dialog.AddInputField("活跃天数输入", Typed(count, {.otherwise = 0}), events,
                         {.placeholder = "天数", .type = InputType::Decimal});
    dialog.AddButton("活跃天数添加N天", [&] { addActiveDays(count); }, events);
    dialog.AddButton("活跃天数打印", &logActiveDays, events);
    dialog.AddButton("活跃天数选择打印", [&] { logLastActiveDays(count); }, events);
    dialog.AddButton("活跃天数记录清空", [] { activeDays().ClearData(); }, events);
});
