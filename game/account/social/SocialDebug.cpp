#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "game/account/social/IdentityCache.h"
#include "game/account/social/VSocialManagerApple.h"
#include "game/account/social/VSocialManagerChannel.h"
#include "game/account/social/VSocialManagerSMS.h"
#include "game/debug/DebugCommands.h"
#include "game/network/VHttpClient.h"
#include "game/platform/PayCN.h"
#include "game/platform/VelSocialWrapper.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameConfig.h"

static void logInWithApple() {
    VSocialManagerApple::Instance()->LogIn([](VSocial::ActionResult result, const JsonValue& reply) {
        Log::Info("login callback");
        Json account = *reply;
        if (!account.is_object()) return Log::Info("res = {0}", result);
        account.erase("identityToken");  // whoever has it can sign in
        Log::Info("res = {0}, jsonObj = {1}", result, account.dump());
    });
}

// Who sent this player, as the publisher knows it.
static void askForAttribution(VCommonDebugDialog& dialog) {
    const auto& values = VGameConfig::ForTests;
    const VHttpClient::Form form{{"app_id", values.app_id}, {"package", values.package}, {"idfa", values.idfa}};
    auto show = [](int64_t code, const std::string& text) {
        Log::Info("Code = {0}", code);
        Log::Info("Text = {0}", text);
        Log::Info("Decoded = {0}", UrlDecode(text));
    };
    VHttpClient::HttpPostForm(&dialog, VGameConfig::MarketingServer + "/game_sdk/light_game/user/source_ad", form, show,
                              "application/x-www-form-urlencoded");
}

static const DebugCommands signInCommands(3, [](VCommonDebugDialog& dialog) {
    std::string& code = dialog.Keep(std::string());
    dialog.AddButton("登录Apple", &logInWithApple, ItemGroup::None);
    dialog.AddButton("Test", [&dialog] { askForAttribution(dialog); }, ItemGroup::None);
    dialog.AddButton("Test1", [] { Log::Info("IsLogin = {0}", VSocialManagerSMS::IsLoggedIn()); }, ItemGroup::None);
    dialog.AddInputField("验证码", Typed(code), ItemGroup::None);
    dialog.AddButton("验证码", [&code] {
        Send(GameEvents::SocialManualVerifyCodeSMS::Create(VGameConfig::ForTests.mobile, code));
    }, ItemGroup::None);
});

// ---- the channel's own account ----
using Fields = Dict<std::string, std::string>;

static std::string withoutToken(Fields fields) {
    fields.Remove("channelToken");
    return GameUtils::DictionaryToJsonStr(fields);
}

static void logChannelState() { Log::Info("login channel isLogin:{0}", VelSDK::PayCN::IsLogin()); }

static void keepChannelAccount(const Fields& account) {
    Preferences.SetString(IdentityCache::ChannelUid, account.Get("channelUserId"));
    Secrets.SetString(IdentityCache::ChannelToken, account.Get("channelToken"));
}

static void tryChannelLogin() {
    auto channel = VSocialManagerChannel::Instance();
    channel->LogIn([](VSocial::ActionResult result, const Fields& account) {
        Log::Info("login callback");
        auto channel = VSocialManagerChannel::Instance();
        if (account.Empty()) {
            Log::Info("login res = {0}", result);
        } else {
            Log::Info("login res = {0}, dict = {1}", result, withoutToken(account));
            keepChannelAccount(account);
            channel->GetUserInfo([](VSocial::ActionResult infoResult, const Fields& info) {
                Log::Info("login GetUserInfo callback");
                Log::Info("login GetUserInfo infoRes = {0}, infoDict = {1}", infoResult, withoutToken(info));
            });
        }
        logChannelState();
        channel->LogOut();
        logChannelState();
    });
}

static const DebugCommands socialViewCommands(226, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("SocialDebugView", &VelSocial::VelSocialWrapper::ShowDebugView, ItemGroup::None);
});
static const DebugCommands channelCommands(256, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("登录渠道", &tryChannelLogin, ItemGroup::None);
});
