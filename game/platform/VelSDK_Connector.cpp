#include "game/platform/VelSDK_Connector.h"

#include "engine/core/Text.h"
#include "game/account/VChannelInfo.h"
#include "game/platform/VelAdWrapper.h"
#include "game/platform/VelSocialWrapper.h"

void game::controller::VelSDK_Connector::OnBeforeSceneLoadRuntimeMethod() {
    std::string name = Lower(VChannelInfo::GetChannelName());
    Log::Info("Initialize VelSDK for channel: {0}", name);
    if (VChannelInfo::HaveAds()) VelAd::VelAdWrapper::Init(true, name);
    if (VChannelInfo::ChannelType() == VChannelType::AppStore || VChannelInfo::IsOfficial())
        VelSocial::VelSocialWrapper::Init(true);
}
