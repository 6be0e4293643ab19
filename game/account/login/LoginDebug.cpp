#include "game/account/social/VSocialLogic.h"
#include "game/debug/DebugCommands.h"
#include "game/runtime/VGameRuntime.h"

static constexpr auto anywhere = ItemGroup::None;
using SDKManagerEvents::VelNetworkAccessibleState;

static void logNicknames() {
    Log::Info("NicknameEditEnabled recordValue:{0} curValue:{1}",
              Preferences.GetInt(VGameRuntime::KEY_NICKNAME_EDIT_ENABLE, 1), VGameRuntime::NicknameEditEnabled());
}

static void switchNicknames() {
    const bool before = VGameRuntime::NicknameEditEnabled();
    VGameRuntime::SetNicknameEditEnabled(!before);
    Log::Info("NicknameEditEnabled lastValue:{0} curValue:{1}", before, VGameRuntime::NicknameEditEnabled());
}

static void pretendNetwork(VelNetworkAccessibleState state) {
    Send(SDKManagerEvents::ChangeNetworkAccessibleState::Create(state));
}

static const DebugCommands nicknameAndNetworkCommands(302, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("打印昵称屏蔽", &logNicknames, anywhere);
    dialog.AddButton("昵称屏蔽开关", &switchNicknames, anywhere);
    dialog.AddButton("清除昵称屏蔽记录", [] { Preferences.Delete(VGameRuntime::KEY_NICKNAME_EDIT_ENABLE); }, anywhere);
    dialog.AddButton("测试网络权限Off", [] { pretendNetwork(VelNetworkAccessibleState::VYNetworkRestricted); },
                     anywhere);
    dialog.AddButton("测试网络权限On", [] { pretendNetwork(VelNetworkAccessibleState::VYNetworkAccessible); },
                     anywhere);
    dialog.AddButton("检查网络", [] { Send(GameEvents::CheckNetworkAccessibleState::Create({})); }, anywhere);
});

static const DebugCommands reviewCommands(304, [](VCommonDebugDialog& dialog) {
    // Shows only while the app has the version that the server has named for reviews.
    dialog.AddButton("审核安卓", [] { VGameRuntime::server.AndroidAudit = !VGameRuntime::AndroidAudit(); }, anywhere);
    dialog.AddButton("审核IOS", [] { Log::Info("only Android has a switch for reviews"); }, anywhere);
});

static const DebugCommands lastLoginCommands(306, [](VCommonDebugDialog& dialog) {
    int& flag = dialog.Keep(0);
    dialog.AddInputField("最后登录输入", Typed(flag, {.otherwise = 0}), anywhere, {.placeholder = "0未登录1登录"});
    auto add = [&](const char* name, const char* key) {
        dialog.AddButton(name, [&flag, key] { Preferences.SetInt(key, flag); }, anywhere);
    };
    add("最后登录渠道", VSocialLogic::KEY_IS_LAST_LOGIN_CHANNEL);
    add("最后登录apple", VSocialLogic::KEY_IS_LAST_LOGIN_APPLE);
    add("最后登录mobile", VSocialLogic::KEY_IS_LAST_LOGIN_MOBILE);
});
