#include "tests/game/ads/LayAdvertOver.h"

#include "game/ads/VAdLogic.h"
#include "game/platform/VelSDK_Connector.h"
#include "game/runtime/VGameRuntime.h"
#include "standin/device/Device.h"
#include "tests/Fixture.h"

void LayAdvertOver(standin::Device& device, double seconds) {
    const_cast<int&>(VGameRuntime::GameConfig()->ShowAdLevel) = 1;
    device.advertSeconds = seconds;
    game::controller::VelSDK_Connector::OnBeforeSceneLoadRuntimeMethod();
    SceneObject::Make("adverts")->Add<VAdLogic>();
    Send(GameEvents::VGA_ShowInterstitial::Create(VAdLogic::INTERSTITIAL_SLOT_TEST, {}));
    ASSERT_TRUE(VAdLogic::ShowingAd());
}
