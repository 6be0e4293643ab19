/*
 * Forwards events to a native class of the publisher, each function calling one method by its
 * name. All calls go through tellPublisher, which turns a failure into a warning, so analytics
 * cannot stop the feature that reported something. Nothing is queued or repeated here.
 */
#include "game/platform/analytics/VTrackingProviderLUX.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/account/VChannelInfo.h"
#include "game/platform/native/NativeLayer.h"
#include "game/runtime/VGameConfig.h"

// Method names and the order and types of the arguments have to fit the native class. The C++
// compiler cannot check them, so a mismatch shows only when the call is made.
template <class... A> static void tellPublisher(const char* method, const A&... arguments) {
    try {
        NativeClass{VTrackingProviderLUX::NativeName}.Call(method, arguments...);
    } catch (const std::exception& error) {
        Log::Warning("the publisher's {0} has failed: {1}", method, std::string(error.what()));
    }
}

// Players of the partner channel are reported under a configured channel name, others under the
// name of their own channel.
void VTrackingProviderLUX::Initialize() {
    const bool isPartner = VChannelInfo::ChannelType() == VChannelType::Kestrova;
    const std::string channel = isPartner ? VGameConfig::LuxPartnerChannel : VChannelInfo::GetChannelName();
    tellPublisher("initialize", NativeLayer::Activity(), VGameConfig::GetLuxAppId(), VGameConfig::GetLuxAppName(),
                  channel, true);
}

// The keys travel as one text, so numbers and booleans lose their type on the way.
void VTrackingProviderLUX::CustomEvent(const VTrackingArgs& event) {
    tellPublisher("customEvent", event.Name, DictionaryToString(event.ToDic()));
}

void VTrackingProviderLUX::PurchaseEventWithContentType(const std::string& contentType, const std::string& contentName,
                                                        const std::string& contentId, int contentNumber,
                                                        const std::string& paymentChannel, const std::string& currency,
                                                        int amount, bool success) {
    tellPublisher("purchaseEventWithContentType", contentType, contentName, contentId, contentNumber, paymentChannel,
                  currency, amount, success);
}

void VTrackingProviderLUX::UpdateLevelEventWithLevel(int level) { tellPublisher("updateLevelEventWithLevel", level); }

void VTrackingProviderLUX::SetCurrentUserUniqueID(const std::string& userId) {
    tellPublisher("setUserUniqueID", userId);
}

// A null value leaves its key with nothing behind the "=", and an object without keys gives an
// empty text.
std::string VTrackingProviderLUX::DictionaryToString(const Json& parameters) {
    List<std::string> pairs;
    for (auto& [key, value] : parameters.items()) pairs.push_back(key + "=" + VTrackingArgs::TextForm(value));
    return Join(pairs, "&");
}
