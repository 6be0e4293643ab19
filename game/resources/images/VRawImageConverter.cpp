#include "game/resources/images/VRawImageConverter.h"

#include "engine/data/Codec.h"
#include "engine/view/Pictures.h"
#include "engine/view/SpriteRenderer.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/VPath.h"

TYPE_NAME(VRawImageConverter, "VRawImageConverter");
TYPE_NAME(VRawImageFestivalTag, "VRawImageFestivalTag");
TYPE_NAME(VRawImageJourneyTag, "VRawImageJourneyTag");
TYPE_NAME(VRawSpriteConverter, "VRawSpriteConverter");

static bool containsAny(const std::string& text, std::initializer_list<const char*> parts) {
    return std::any_of(parts.begin(), parts.end(), [&](const char* part) { return text.find(part) != text.npos; });
}

static std::string loadFestivalSprite(const std::string& festival, const std::string& journey, const std::string& name,
                                      const Borders& borders) {
    List<std::string> folders{"Festival/" + festival + "/UI/", "Event/" + festival + "/UI/", "Pet/base/UI/",
                              "Brand/UI/"};
    if (!journey.empty()) folders.insert(folders.begin(), "Journey/" + journey + "/" + festival + "/UI/");
    for (const std::string& folder : folders)
        if (std::string sprite = VResourceManagerEx::LoadImageOrRaw(folder + name, borders); !sprite.empty())
            return sprite;
    return {};
}

static std::string loadRoomSprite(const std::string& path, const Borders& borders) {
    const std::string raw =
        VResourceManagerEx::LoadImageOrRaw(GameUtils::GetRoomRawImgPathByOriginalPath(path), borders);
    if (!raw.empty()) return raw;
    constexpr std::string_view root = "Assets/Resources/";
    const std::string resource = path.starts_with(root) ? path.substr(root.size()) : path;
    return VResourceManager::CreateSync<Sprite>(VPath::WithoutEnding(resource));
}

std::string VRawImageConverter::LoadSprite() const {
    const std::string name = VPath::NameOf(originalPath);
    const bool isSimple = originalType == SIMPLE;
    const List<float>& edges = originalBorder;
    const Borders borders = isSimple || edges.Count() < 4 ? Borders() : Borders{edges[0], edges[1], edges[2], edges[3]};
    const auto festival = object->Get<VRawImageFestivalTag>();
    const auto journey = object->Get<VRawImageJourneyTag>();
    if (festival && !festival->festivalId.empty())
        return loadFestivalSprite(festival->festivalId, journey ? journey->journeyTag : "", name, borders);

    // Which file a loading picture in a room's folder is, or a logo, depends on the kind of image.
    const bool isOfLoading = containsAny(originalPath, {"loading_bg", "loading_logo_bg", "loading_jindu_"});
    const bool isOfRoom = containsAny(originalPath, {"Assets/Resources/Rooms/room", "Rooms/Common/Textures"});
    if (isOfRoom && (isSimple || !isOfLoading)) return loadRoomSprite(originalPath, borders);
    if (isOfLoading) return VResourceManagerEx::LoadImageOrRaw("LoadingBytes/" + name, borders);
    if (isSimple && containsAny(originalPath, {"logo_"})) return VResourceManagerEx::LoadImageOrRaw("Share/fg/" + name);
    return VResourceManagerEx::LoadImageOrRaw("RawImage/" + name, borders);
}

void VRawImageConverter::ForceAssign() {
    if (originalPath.empty()) return;
    _image = object->Get<Image>();
    if (!_image || !_image->Shown().empty()) return;
    _sprite = useCache ? VResourceManagerEx::GetImageOrRawSpriteFromCache(originalPath) : "";
    if (_sprite.empty()) {
        _sprite = LoadSprite();
        if (useCache) VResourceManagerEx::CacheSprite(originalPath, _sprite);
    }
    _image->sprite = _sprite;
    ImageLoadedEvent();
}

void VRawImageConverter::ReleaseTex() {
    if (useCache) return;
    if (!VResourceManagerEx::DestroyRawImageTexture(_image)) VResourceManagerEx::DestroyRawImageTexture(_sprite);
    _sprite.clear();
}

void VRawSpriteConverter::Assign() {
    _renderer = object->Get<SpriteRenderer>();
    if (!_renderer || !_renderer->sprite.empty()) return;
    _sprite = useCache ? VResourceManagerEx::GetImageOrRawSpriteFromCache(originalPath) : "";
    if (_sprite.empty()) {
        _sprite = VResourceManagerEx::LoadImageOrRaw("RawImage/" + VPath::NameOf(originalPath));
        if (useCache) VResourceManagerEx::CacheSprite(originalPath, _sprite);
    }
    _renderer->sprite = _sprite;
    SpriteLoadedEvent();
}

void VRawSpriteConverter::Removed() {
    if (useCache) return;
    VResourceManagerEx::DestroyRawSpriteTexture(_renderer);
    VResourceManagerEx::DestroyRawImageTexture(_sprite);
}
