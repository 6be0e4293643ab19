/*
 * Answers requests for texts out of _texts, which is filled from a shipped file or, through
 * TakeIntoMemory, with content that is handed over by address.
 */
#include "game/resources/images/VTextManager.h"

#include "game/resources/VResourceManager.h"
#include "game/runtime/VPath.h"

namespace VelSDK {
bool VTextManager::TakeIntoMemory(const std::string& url, const std::string& content) {
    _texts[url] = content;
    return true;
}

void VTextManager::GetText(const std::string& url, Callback<const std::optional<std::string>&> callback) {
    const std::string address = GetCorrectUrl(url);
    // The shipped text must be in _texts before Fetch is called, because IsInMemory then already
    // answers yes for this address.
    if (!address.empty() && !_texts.Has(address))
        if (auto shipped = VResourceManager::CreateSync<TextAsset>(VPath::NameOf(address))) _texts[address] = *shipped;
    Fetch(address,
          own([=, this](bool isHere) { callback(isHere ? std::optional(_texts.At(address)) : std::nullopt); }));
}
}  // namespace VelSDK
