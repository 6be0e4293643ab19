#include "game/resources/images/VTextManager.h"

#include "game/resources/VResourceManager.h"

namespace VelSDK {
static std::string fileNameWithoutExtension(const std::string& url) {
    const std::string file = url.substr(url.rfind('/') + 1);
    return file.substr(0, file.rfind('.'));
}

bool VTextManager::TakeIntoMemory(const std::string& url, const std::string& content) {
    _texts[url] = content;
    return true;
}

void VTextManager::GetText(const std::string& url, Callback<const std::optional<std::string>&> callback) {
    const std::string address = GetCorrectUrl(url);
    if (!address.empty() && !_texts.Has(address))
        if (auto shipped = VResourceManager::CreateSync<TextAsset>(fileNameWithoutExtension(address)))
            _texts[address] = *shipped;
    Fetch(address,
          own([=, this](bool isHere) { callback(isHere ? std::optional(_texts.At(address)) : std::nullopt); }));
}
}  // namespace VelSDK
