// Shows pictures from the web, such as the players' own.
#pragma once
#include "game/resources/images/VAssetManagerBase.h"
#include "game/runtime/Singleton.h"

class Image;

namespace VelSDK {
class VImageManager : public Singleton<VImageManager, VAssetManagerBase> {
public:
    // The image shows its own sprite until the picture is there, and for an empty address.
    void GetImage(const Ref<Image>& image, const std::string& url);

    // ---- nobody calls these yet ----
    void DownloadImage(const std::string& url, Callback<bool> callback) { Fetch(url, std::move(callback)); }
    std::string GetImagePathIfDownloaded(const std::string& url) const;  // else empty

private:
    std::string GetAssetDirectory() const override { return "image_manager"; }
    bool IsInMemory(const std::string& url) const override;
    bool TakeIntoMemory(const std::string& url, const std::string& content) override;

    int _requests = 0;
    // Of each image that waits. The numbers tell a new image from a destroyed one whose address it has got.
    Dict<const Image*, int> _newestRequest;
};
}  // namespace VelSDK
