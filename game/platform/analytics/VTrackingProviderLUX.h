// The analytics of the publisher, who compares games. NOT THERE YET: the native layer; a call is a line of the log.
#pragma once
#include "game/platform/analytics/VTrackingArgs.h"

class VTrackingProviderLUX {
public:
    static void CustomEvent(const VTrackingArgs& event);
    static void PurchaseEventWithContentType(const std::string& contentType, const std::string& contentName,
                                             const std::string& contentId, int contentNumber,
                                             const std::string& paymentChannel, const std::string& currency, int amount,
                                             bool success);
    static void UpdateLevelEventWithLevel(int level);
};
