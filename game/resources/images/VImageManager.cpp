#include "game/resources/images/VImageManager.h"

#include "engine/io/Files.h"
#include "engine/ui/Image.h"
#include "engine/view/Pictures.h"
#include "game/resources/images/FromStrangers.h"

namespace VelSDK {
std::string VImageManager::GetImagePathIfDownloaded(const std::string& url) const {
    const std::string path = GetFilePath(url);
    return !GetCorrectUrl(url).empty() && Files::Exists(path) ? path : "";
}

// A picture bears the name of its file.
bool VImageManager::IsInMemory(const std::string& url) const { return Pictures::IsAdded(GetFilePath(url)); }

bool VImageManager::TakeIntoMemory(const std::string& url, const std::string& content) {
    Shared<Texture> texture = FromStrangers::Picture(content);
    if (texture) Pictures::Add(GetFilePath(url), texture);
    return bool(texture);
}

void VImageManager::GetImage(const Ref<Image>& image, const std::string& url) {
    if (!image) return;
    const Image* key = image.get();
    image->overrideSprite.clear();
    const int request = _newestRequest[key] = ++_requests;
    Fetch(url, own([=, this](bool isHere) {
        if (_newestRequest.Get(key) != request) return;
        _newestRequest.Remove(key);
        if (isHere && image) image->overrideSprite = GetFilePath(url);
    }));
}
}  // namespace VelSDK
