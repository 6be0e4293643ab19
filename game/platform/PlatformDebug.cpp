#include "engine/core/Digest.h"
#include "game/debug/DebugCommands.h"
#include "game/platform/PayCN.h"
#include "game/platform/native/VPlatformUtilsAndroid.h"
#include "game/resources/VResourceManagerEx.h"

static constexpr const char* generatedIdKey = VPlatformUtilsAndroid::ANDROID_GENERATE_UUID;
static constexpr const char* debugClientIdKey = "debug.cid";  // of a tester's login; this edition stores none

static const DebugCommands downloadCommands(265, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("downloadAck", &VelSDK::PayCN::MiniDownloadAck, ItemGroup::None);
});

static void logBackScheme() {
    const std::string scheme = VPlatformUtils::Instance().GetBackScheme();
    Log::Info(scheme.empty() ? "backScheme is null" : "backScheme:" + scheme);
}

static const DebugCommands returnCommands(310, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("获取BackScheme", &logBackScheme, ItemGroup::None);
    dialog.AddButton("返回跳转app", [] { VPlatformUtils::Instance().BackToJumpApp(); }, ItemGroup::None);
});

static void generateId() {
    if (Preferences.Has(generatedIdKey)) return;
    Preferences.SetString(generatedIdKey, RandomId());
    Preferences.Save();
}

static const DebugCommands deviceIdCommands(320, [](VCommonDebugDialog& dialog) {
    constexpr auto group = ItemGroup::None;
    dialog.AddButton("安卓清除生成UUID记录", [] {
        for (const char* key : {generatedIdKey, debugClientIdKey}) Preferences.Delete(key);
    }, group);
    std::string& id = dialog.Keep(std::string());
    dialog.AddInputField("安卓检查Uuid", Typed(id), group, {.placeholder = "uuid"});
    dialog.AddButton("安卓检查Uuid", [&id] {
        Log::Info("checkAndroid gen uuid:{0} isError:{1}", id, VPlatformUtilsAndroid::IsErrorAndroidId(id));
    }, group);
    dialog.AddButton("安卓id是否有生成", [] {
        const std::string known = Preferences.GetString(generatedIdKey);
        Log::Info(known.empty() ? "checkAndroid gen uuid  is null" : "checkAndroid gen uuid:" + known);
    }, group);
    dialog.AddButton("安卓id测试生成", &generateId, group);
    dialog.AddButton("打印OTA空间信息",
                     [&dialog] { dialog.SetLine("OTA空间信息", VResourceManagerEx::DumpSizeInfo()); }, group);
});
