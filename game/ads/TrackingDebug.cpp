#include "game/ads/VAdIdfaHelp.h"
#include "game/debug/DebugCommands.h"
#include "game/platform/VelCoreWrapper.h"
#include "game/platform/VelTrackingWrapper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/purchase/VUserIAPData.h"

using VelTracking::VelTrackingWrapper;

static void requestTracking() {
    VelTrackingWrapper::RequestTrackingAuthorizationWithCompletionHandler(
        [](auto status) { Log::Info("VAdIdfaLogic Request Tracking Authorization with result: {0}", status); });
}

static void logTrackingStatus() {
    Log::Info("VAdIdfaLogic GetTrackingAuthorizationStatus: {0}", VelTrackingWrapper::GetTrackingAuthorizationStatus());
}

static void sayNotSupported() { Log::Info("[VAdIdfaLogic] not support"); }

// What the adverts know of the player's purchases.
static void logSpendingClass() {
    const VUserIAPData& purchases = *VUserData::Current()->iapData;
    if (!purchases.IsPaidUserForRv()) return Log::Info("idfaLogic ad paidLog status: free IsPaidUserForRv= false");
    const bool isSpecial = purchases.OnlyPaidSpeicalForRv();
    const float paid = purchases.GetTotalPaidExceptSpecialPaidForRv();
    const auto petty = VGameRuntime::GameConfig()->PettyPaid;
    const char* spender = isSpecial ? "PaidSpecial" : paid < petty ? "PaidLess" : "PaidMore";
    Log::Info("idfaLogic ad paidLog status:{0} isSpecial:{1} specialPaidCount:{2} configPettyPaid:{3}", spender,
              isSpecial, paid, petty);
}

static const DebugCommands trackingCommands(300, [](VCommonDebugDialog& dialog) {
    constexpr auto permission = ItemGroup::Group5, others = ItemGroup::None;
    dialog.AddButton("检查是否有IDFA权限", [] {
        Log::Info("VAdIdfaLogic HasIDFAAccess: {0}", VelTrackingWrapper::HasIDFAAccess());
    }, permission);
    dialog.AddButton("请求IDFA访问权限", &requestTracking, permission);
    dialog.AddButton("去设置页(获取IDFA)", &VelSDK::VelCoreWrapper::OpenAppSetting, permission);
    dialog.AddButton("idfa状态", &logTrackingStatus, permission);

    dialog.AddButton("[idfa]重置权限状态", [] { Preferences.Delete(VAdIdfaHelp::KEY_IDFA_PERMISSION_STATE); }, others);
    dialog.AddButton("[idfa]重置rvcd", [] { Preferences.Delete(VAdIdfaHelp::KEY_RV_LAST_SHOW_TIME); }, others);
    dialog.AddButton("[idfa]重置权限请求", &sayNotSupported, others);
    dialog.AddButton("[idfa]模拟总开关关闭状态", &sayNotSupported, others);
    int& version = dialog.Keep(0);
    dialog.AddInputField("[idfa]修改检查ios版本号", Typed(version, {.empty = Unread::Fails}), others,
                         {.placeholder = "idfa系统版本号", .type = InputType::Decimal});
    dialog.AddButton("[idfa]修改检查ios版本号", [&version] { VAdIdfaHelp::CHECK_MAX_VERSION = version; }, others);
    dialog.AddButton("打印ad广告付费状态", &logSpendingClass, others);
});
