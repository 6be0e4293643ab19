// Commands that belong to no feature.
#include "engine/scene/Application.h"
#include "game/debug/DebugCommands.h"
#include "game/platform/VPlatformUtils.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/shop/purchase/PurchaseMessage.h"

static const DebugCommands firstCommands(1, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清除", [&dialog] { dialog.ClearLines(); }, ItemGroup::Default);
    dialog.AddButton("清理本地缓存", [] {
        Preferences.DeleteAll();
        Preferences.Save();
    }, ItemGroup::None);
});

static void showMessageOnTop() { ShowPurchaseMessage("TID_UI_PURCHASE_FAILED", "TID_CODE_PURCHASE_FAILED_DESC"); }

static void logFreeStorage() {
    VPlatformUtils& platform = VPlatformUtils::Instance();
    const auto kilobytes = static_cast<float>(platform.GetFileSystemFreeSize());
    Log::Info("osVer:{0} 剩余空间:{1} M", platform.GetPlatformVersion(), kilobytes / 1024);
}

static const DebugCommands diagnosticCommands(89, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("测试TopUI", &showMessageOnTop, ItemGroup::None);
    dialog.AddButton("获取剩余存储空间大小", &logFreeStorage, ItemGroup::None);
    dialog.AddButton("关闭日志", [] { Log::echo = false; }, ItemGroup::None);
});

static const DebugCommands engineCommands(236, [](VCommonDebugDialog& dialog) {
    const auto group = ItemGroup::Default | ItemGroup::M3;
    float& speed = dialog.Keep(1.f);
    int& frameRate = dialog.Keep(0);
    dialog.AddInputFieldAndButton("游戏速度", Typed(speed, {.empty = Unread::Fails}), [&] { Clock::scale = speed; },
                                  group, {.placeholder = "1", .type = InputType::Decimal});
    dialog.AddInputFieldAndButton("游戏帧率", Typed(frameRate, {.empty = Unread::Fails}), [&] {
        Application::targetFrameRate = frameRate;
    }, group, {.placeholder = "60", .type = InputType::Decimal});
});

// "5,42": five lines of five backgrounds each, all drawn with the seed 42.
static void testBackgrounds(const std::string& typed) {
    const List<std::string> parts = Split(typed, ',');
    int count = 0, seed = -1;
    if (!TryParse(parts[0], count) || (parts.Count() > 1 && !TryParse(parts[1], seed))) return;
    constexpr int kinds = 3, noneBefore = kinds;
    std::string text = "random bg:";
    for (int i = 0; i < count; ++i) {
        text += Format("{0} ->", i);
        const int seedOfLine = seed == -1 ? PhoneTime::Now().Stamp() + i : seed;
        for (int background : GameUtils::RandomListWithDiffNeighbor(kinds, count, noneBefore, seedOfLine))
            text += std::to_string(background) + " ";
        text += "\n";
    }
    Log::Info(text);
}

static const DebugCommands utilityCommands(312, [](VCommonDebugDialog& dialog) {
    std::string& text = dialog.Keep(std::string());
    dialog.AddInputField("UnitTest", Typed(text), ItemGroup::None);
    dialog.AddButton("UnitTest", [&text] { Log::Info("unit tests run with ./test {0}", text); }, ItemGroup::None);
    std::string& backgrounds = dialog.Keep(std::string());
    dialog.AddInputField("随机背景测试", Typed(backgrounds), ItemGroup::None,
                         {.placeholder = "随机背景测试(次数,种子(-1))"});
    dialog.AddButton("随机背景测试", [&backgrounds] { testBackgrounds(backgrounds); }, ItemGroup::None);
});
