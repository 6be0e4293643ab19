#include "game/ads/VAdLogic.h"
#include "game/ads/VMainVideoConfirmDialog.h"
#include "game/debug/DebugCommands.h"
#include "game/platform/VelAdWrapper.h"
#include "game/platform/VelSocialWrapper.h"
#include "game/shop/ui/VMainRemoveAdDialog.h"
#include "game/ui/VUIManager.h"

static constexpr auto unsorted = ItemGroup::None;

static const DebugCommands removeAdCommands(26, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("Test RemoveAd",
                     [] { VUIManager::PushDialog<VMainRemoveAdDialog>("Main_Remove_Ad_Dialog")->Init(); }, unsorted);
});

static const DebugCommands nativeViewCommands(62, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("Ad-调试面板", &VelAd::VelAdWrapper::ShowDebugView, unsorted);
    dialog.AddButton("Social-调试面板", &VelSocial::VelSocialWrapper::ShowDebugView, unsorted);
    dialog.AddButton("只允许模板渲染广告ID", [] { Send<GameEvents::VGA_SwitchDisableNonTemplateRenderIds>(); },
                     unsorted);
});

static const DebugCommands advertCommands(86, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("测试插屏广告", [] {
        Send(GameEvents::VGA_ShowInterstitial::Create(VAdLogic::INTERSTITIAL_SLOT_TEST, {}));
    }, unsorted);
    dialog.AddButton("测试RV广告", [] { Send<GameEvents::VGA_TestShowRv>(); }, unsorted);
});

static const DebugCommands freeRewardCommands(105, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("RvDebug", [] { VMainVideoConfirmDialog::IsRvDebug = !VMainVideoConfirmDialog::IsRvDebug; },
                     unsorted);
});
