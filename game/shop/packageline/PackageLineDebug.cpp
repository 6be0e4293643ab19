#include "game/debug/DebugCommands.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/packageline/VBeginnerPackageLineLogic.h"

static constexpr const char* packLineDebugKey = "packline_debug_on";  // nothing else reads it
static bool isPackLineDebugOn() { return Preferences.GetInt(packLineDebugKey) == 1; }

static const DebugCommands packageLineCommands(308, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("关闭服务器时间保护", [] { Preferences.SetInt(VTimeUtils::SERVER_TIME_CHECK_DISABLED_KEY, 1); },
                     ItemGroup::None);
    dialog.AddButton("Dump礼包线", [] { Send<PackageLineEvents::DumpPackageLineInfo>(); }, ItemGroup::Group5);
    dialog.AddButton(std::string("测试礼包线:") + (isPackLineDebugOn() ? "开启" : "关闭"),
                     [] { Preferences.SetInt(packLineDebugKey, !isPackLineDebugOn()); }, ItemGroup::Group5);
});
