#include "game/debug/DebugCommands.h"
#include "game/shop/membership/VMemberShipLogic.h"
#include "game/shop/purchase/VIAP.h"

static const DebugCommands timeOutCommands(213, [](VCommonDebugDialog& dialog) {
    int& seconds = dialog.Keep(0);
    dialog.AddInputField("Iap超时时间", Typed(seconds), ItemGroup::None, {.placeholder = "超时时间"});
    // Changes nothing with the present store.
    dialog.AddButton("Iap超时时间", [&] { VIAP::Instance()->ChangeTimeOut(seconds); }, ItemGroup::None);
});

static const DebugCommands subscriptionCommands(25, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("刷新订阅", [] { Send<GameEvents::IAP_UpdateSubscriptionStatus>(); }, ItemGroup::None);

    // A membership that no store has sold, for so many seconds.
    int& seconds = dialog.Keep(3600);
    dialog.AddInputField("模拟订阅", Typed(seconds), ItemGroup::None, {.placeholder = "秒"});
    dialog.AddButton("模拟订阅", [&] {
        Send(GameEvents::IAP_DebugSubscription::Create(VMemberShipLogic::Terms()->IapId, seconds));
    }, ItemGroup::None);
});
