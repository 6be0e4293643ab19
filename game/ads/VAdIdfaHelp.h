// Whether adverts may follow the player. NOT THERE YET: he is never asked.
#pragma once
#include "game/platform/analytics/VBiPlayer.h"

class VAdIdfaHelp {
public:
    static ATTrackingManagerAuthorizationStatus GetTrackingAuthorizationStatus() {
        return VBiPlayer::Current().tracking;
    }
};
