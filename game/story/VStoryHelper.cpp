#include "game/story/VStoryHelper.h"

#include "engine/io/Files.h"
#include "engine/view/Pictures.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/VGameConfig.h"
#include "game/tables/VGameTableTools.h"

static std::string cacheFileOf(const std::string& imgPath) {
    return Files::DataFolder() + "/" + Replace(imgPath, "/", "_") + ".wp";
}

static std::string spriteOf(const std::string& imgPath) { return VResourceManagerEx::RUN_TIME_MARK + imgPath; }

static std::string decode(const std::string& imgPath, const std::optional<std::string>& bytes) {
    const std::string sprite = spriteOf(imgPath);
    if (bytes && Pictures::AddFile(sprite, *bytes)) return sprite;
    return VResourceManagerEx::CreateSpriteFromTex(VResourceManagerEx::LoadTexFromTextAsset(bytes, sprite));
}

std::string VStoryHelper::LoadStoryImage(const std::string& imgPath) {
    return decode(imgPath, Files::Read(cacheFileOf(imgPath)));
}

static void loadFromContent(const std::string& imgPath, const Callback<std::string>& callback) {
    std::optional<std::string> bytes = VResourceManager::CreateSync<TextAsset>(imgPath);
    std::string sprite = decode(imgPath, bytes);
    if (sprite.empty()) return callback(VResourceManager::CreateSync<Sprite>(imgPath));  // it may be a painted one
    callback(sprite);
    if (!GameUtils::IsLowMemeryDevice() && VGameTableTools::GetPhotoByResource(imgPath))
        Files::Write(cacheFileOf(imgPath), *bytes);
}

void VStoryHelper::LoadStoryImageAsync(const std::string& imgPath, Callback<std::string> callback, bool fromStory) {
    if (VGameConfig::BuildEnv == "local") return callback(VResourceManagerEx::LoadImageOrRaw(imgPath));
    if (fromStory && Pictures::IsAdded(spriteOf(imgPath))) return callback(spriteOf(imgPath));
    if (std::string kept = LoadStoryImage(imgPath); !kept.empty()) return callback(kept);
    if (fromStory) return loadFromContent(imgPath, callback);
    RoutineExtensions::ExecuteNextFrame(loose([=] { loadFromContent(imgPath, callback); }));
}
