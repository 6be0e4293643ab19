/*
 * Turns image bytes and files into textures and registers them with Pictures under names, which
 * callers then use as sprites. A request by path looks for a picture that is already added, then
 * for a photo file, then for a painted picture. Release depends on the name: a picture goes only
 * if its name contains the mark and neither the cache nor an Image or SpriteRenderer still holds
 * it. The cache stores names alone, yet an entry there is enough to keep its picture.
 */
#include "game/resources/images/VRunTimeImages.h"

#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/view/PictureFiles.h"
#include "engine/view/SpriteRenderer.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/loading/VResourceLoader.h"

// ---- decoding ----
Shared<Texture> VRunTimeImages::LoadTexFromBytes(std::string_view bytes, const std::string& name) {
    Shared<Texture> texture = Texture::Decode(bytes);
    if (texture) texture->name = name;
    return texture;
}

Shared<Texture> VRunTimeImages::LoadTexFromTextAsset(const std::optional<std::string>& asset, const std::string& name) {
    return asset ? LoadTexFromBytes(*asset, name) : nullptr;
}

Shared<Texture> VRunTimeImages::LoadTexOrRaw(const std::string& filePath) {
    Shared<Texture> texture = VResourceManager::CreateSync<Texture>(filePath);
    if (texture) texture->name = RUN_TIME_MARK + filePath;
    return texture;
}

// One photo is another picture with other borders.
static std::string nameOf(const std::string& photo, const Borders& borders) {
    // Plain borders leave the name as it is. A photo "a" with left 1, bottom 2, right 3 and top 4
    // becomes "a 1 2 3 4", so both versions can be registered side by side.
    if (borders == Borders()) return photo;
    return Format("{0} {1} {2} {3} {4}", photo, borders.left, borders.bottom, borders.right, borders.top);
}

std::string VRunTimeImages::CreateSpriteFromTex(const Shared<Texture>& texture, const Borders& borders) {
    static int unnamed = 0;
    if (!texture) return {};
    const std::string sprite =
        texture->name == RUN_TIME_MARK ? Format("{0} {1}", RUN_TIME_MARK, ++unnamed) : nameOf(texture->name, borders);
    Pictures::Add(sprite, texture, borders);
    return sprite;
}

std::string VRunTimeImages::FileOfPhoto(const std::string& filePath) {
    // The path comes without an ending. If several files fit, the order decides, so a .png wins
    // over a .jpg.
    for (const char* ending : {".png", ".jpg", ".webp"})
        if (Resources::Has(filePath + ending)) return filePath + ending;
    return {};
}

std::string VRunTimeImages::PhotoOrPainted(const std::string& sprite, const std::string& filePath,
                                           const Borders& borders) {
    const std::string file = FileOfPhoto(filePath);
    // When the photo cannot be added, the search goes on with the painted picture, just as if
    // there were no file.
    if (!file.empty() && engine::addPictureOfContent(sprite, file, borders)) return sprite;
    const bool isAddress = filePath.find("://") != filePath.npos;  // the words in it would be taken for a picture's
    return !isAddress && Pictures::Has(filePath) ? filePath : "";
}

std::string VRunTimeImages::LoadImageOrRaw(const std::string& filePath, const Borders& borders) {
    const std::string marked = nameOf(RUN_TIME_MARK + filePath, borders);
    // A photo that was added before with the same borders is shared. The next line accepts a
    // picture under the plain path whatever the borders, and only after both is the loader asked.
    if (Pictures::IsAdded(marked)) return marked;
    if (Pictures::IsAdded(filePath)) return filePath;
    const bool isAtHand = !filePath.empty() && VResourceManagerEx::ResourceLoader().IsAtHand(filePath);
    return isAtHand ? PhotoOrPainted(marked, filePath, borders) : "";
}

void VRunTimeImages::LoadImageOrRawAsync(Callback<std::string> callback, const std::string& filePath,
                                         const Borders& borders) {
    // An empty path is answered before this call returns. Other paths are answered after the
    // preload, and the callback gets an empty name if no picture was found.
    if (filePath.empty()) return callback("");
    RoutineExtensions::Execute(VResourceManagerEx::PreloadResourcesForAssetNames({filePath}, {}),
                               loose([=] { callback(LoadImageOrRaw(filePath, borders)); }));
}

// ---- the cache ----
static Dict<std::string, std::string> _rawSpriteCache;

std::string VRunTimeImages::GetImageOrRawSpriteFromCache(const std::string& filePath) {
    return _rawSpriteCache.Get(filePath);
}

void VRunTimeImages::CacheSprite(const std::string& filePath, const std::string& sprite) {
    // An empty name is not stored, so a path that failed once is tried again at the next request.
    if (!sprite.empty() && !_rawSpriteCache.Has(filePath)) _rawSpriteCache[filePath] = sprite;
}

std::string VRunTimeImages::GetOrCreateImageOrRawSpriteFromCache(const std::string& filePath) {
    std::string sprite = GetImageOrRawSpriteFromCache(filePath);
    if (!sprite.empty()) return sprite;
    sprite = LoadImageOrRaw(filePath);
    CacheSprite(filePath, sprite);
    return sprite;
}

// ---- release ----
static bool isMadeAtRunTime(const std::string& sprite) {
    return sprite.find(VRunTimeImages::RUN_TIME_MARK) != sprite.npos;
}

static bool isNeeded(const std::string& sprite) {
    // A cached name counts as a user, which is why cached pictures outlive the last Image that
    // shows them.
    for (const auto& [path, cached] : _rawSpriteCache)
        if (cached == sprite) return true;
    for (const Ref<Image>& image : World::FindAll<Image>(true))
        if (image->sprite == sprite || image->overrideSprite == sprite) return true;
    for (const Ref<SpriteRenderer>& renderer : World::FindAll<SpriteRenderer>(true))
        if (renderer->sprite == sprite) return true;
    return false;
}

void VRunTimeImages::DestroyRawImageTexture(const std::string& sprite) {
    // The search through the images and renderers of the world comes last, so that it runs only
    // for pictures that are marked and really added.
    if (isMadeAtRunTime(sprite) && Pictures::IsAdded(sprite) && !isNeeded(sprite)) Pictures::Remove(sprite);
}

bool VRunTimeImages::DestroyRawImageTexture(const Ref<Image>& image) {
    if (!image) return false;
    // A marked override is taken before the sprite below it. One call clears only one of the two
    // fields.
    std::string& shown = isMadeAtRunTime(image->overrideSprite) ? image->overrideSprite : image->sprite;
    if (!isMadeAtRunTime(shown)) return false;
    // The field is emptied before the release. Otherwise isNeeded would find this very image still
    // showing the picture and would keep it.
    DestroyRawImageTexture(std::exchange(shown, ""));
    return true;
}

void VRunTimeImages::DestroyRawSpriteTexture(const Ref<SpriteRenderer>& renderer) {
    // The sprite is cleared whether marked or not, but only a marked picture can be removed.
    // Clearing it first keeps the renderer from counting as a user.
    if (renderer) DestroyRawImageTexture(std::exchange(renderer->sprite, ""));
}
