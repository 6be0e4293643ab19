// Pictures that are decoded from files while the game runs. They are large, so whoever shows one destroys it; a mark in
// their names tells them from those that the loader shares and keeps. A sprite is a name, see Pictures; empty: none.
#pragma once
#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Pointers.h"
#include "engine/view/Pictures.h"

class Image;
class SpriteRenderer;
class Texture;

class VRunTimeImages {
public:
    static constexpr const char* RUN_TIME_MARK = "__vel_dyn";

    // None for what is no picture.
    static Shared<Texture> LoadTexFromBytes(std::string_view bytes, const std::string& name = RUN_TIME_MARK);
    static Shared<Texture> LoadTexFromTextAsset(const std::optional<std::string>& asset, const std::string& name);
    static Shared<Texture> LoadTexOrRaw(const std::string& filePath);
    static std::string CreateSpriteFromTex(const Shared<Texture>& texture, const Borders& borders = {});

    // Users of one path share its picture. It may also be a painted one, which nobody destroys.
    static std::string LoadImageOrRaw(const std::string& filePath, const Borders& borders = {});
    static void LoadImageOrRawAsync(Callback<std::string> callback, const std::string& filePath,
                                    const Borders& borders = {});

    // A photo of the content, decoded when it is seen, under the name of `sprite`; else what is painted by its path.
    static std::string PhotoOrPainted(const std::string& sprite, const std::string& filePath,
                                      const Borders& borders = {});
    static std::string FileOfPhoto(const std::string& filePath);  // with its ending; empty when there is none

    // ---- pictures that stay, by path ----
    static std::string GetImageOrRawSpriteFromCache(const std::string& filePath);
    static void CacheSprite(const std::string& filePath, const std::string& sprite);  // the first one of a path stays
    static std::string GetOrCreateImageOrRawSpriteFromCache(const std::string& filePath);

    // ---- release: leaves alone what is not marked, what is kept, and what somebody else still shows ----
    static void DestroyRawImageTexture(const std::string& sprite);
    static bool DestroyRawImageTexture(const Ref<Image>& image);  // true: it showed such a picture, and does so no more
    static void DestroyRawSpriteTexture(const Ref<SpriteRenderer>& renderer);  // which shows nothing afterwards
};
