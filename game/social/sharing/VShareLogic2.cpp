#include "game/social/sharing/VShareLogic2.h"

#include "game/platform/VelSocialWrapper.h"

LOGIC(VShareLogic2, 350);

void VShareLogic2::On(GameEvents::Test::ShareToPlatform& e) {
    auto tell = [platform = e.PlatformType](const char* how) {
        return loose([platform, how] { Log::Info("Share to {0} {1}!", platform, how); });
    };
    VelSocial::VelSocialWrapper::ShareToPlatform(e.PlatformType, e.Text, e.ImagePath, tell("success"), tell("failed"));
}
