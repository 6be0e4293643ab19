/*
 * Fills images with avatars, frames and pictures, and looks up avatars and frames among chest
 * items. An avatar path leads either to a plain sprite or to a template object that is placed
 * under the image and replaces it on screen. Pictures by address are tried as a resource first and
 * then downloaded. Such a request is entered in _imageMap under its image, and each later step
 * checks that entry, so that a late answer cannot replace a newer one.
 */
#include "game/runtime/GameUtils/Images.h"

#include "engine/io/WebRequest.h"
#include "engine/view/Pictures.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/images/FromStrangers.h"
#include "game/runtime/VPath.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/tables/VGameTableTools.h"

namespace GameUtils {
// ---- avatars and frames ----
namespace {
struct TemplateKind {
    const char* prefix;  // of the children's names
    Vector2 drawnFor;    // an image of this size
};
constexpr TemplateKind avatar{"avatarTemplate", {150, 150}}, frame{"frameTemplate", {182, 170}};

// None when it is missing.
Ref<SceneObject> showTemplate(const TemplateKind& kind, const std::string& path, const std::string& fileName,
                              const Ref<Image>& image) {
    const std::string name = kind.prefix + fileName;
    // A template of the same name is reused, without a new size or position.
    if (auto shown = image->object->Find(name)) return shown;
    // Only templates of the same kind go, so an avatar and a frame can stand under one image.
    DeleteAvatarTemplate(image->object, kind.prefix);
    auto made = VResourceManager::CreateSync<SceneObject>(path, image->object);
    if (!made) return nullptr;
    // Switched off only once the template exists; a failed load leaves the image's own state
    // alone.
    image->SetEnabled(false);
    const Vector2 size = image->Rectangle().Size();
    made->name = name;
    // Each axis is scaled separately: an avatar on an image of 75 by 150 gets the scale 0.5 by 1.
    made->scale = {size.x / kind.drawnFor.x, size.y / kind.drawnFor.y, 1};
    made->position = {};
    // The kinds are told apart by address, so callers must pass the constants themselves and not
    // copies.
    if (&kind == &avatar) {
        made->SetSiblingIndex(0);  // behind a frame
        made->rotation = {};
    }
    return made;
}
}  // namespace

bool ShowAvatar(const std::string& avatarPath, const Ref<Image>& icon) {
    if (!icon) return false;
    std::string fileName;
    if (VGameTableTools::IsAvatarTemplate(avatarPath, fileName))
        return bool(showTemplate(avatar, avatarPath, fileName, icon));
    DeleteAvatarTemplate(icon->object);
    icon->sprite = VResourceManager::CreateSync<Sprite>(avatarPath);
    return !icon->sprite.empty();
}

bool ChangeAvatar(const std::string& avatarPath, const Ref<Image>& icon) {
    // Both steps undo what an earlier template left behind. They must come before ShowAvatar,
    // which may switch the image off again for a new template.
    DeleteAvatarTemplate(icon->object);
    icon->SetEnabled(true);
    return ShowAvatar(avatarPath, icon);
}

void DeleteAvatarTemplate(const Ref<SceneObject>& root, const std::string& prefix) {
    for (const Ref<SceneObject>& child : root->Children())
        if (child->name.starts_with(prefix.empty() ? avatar.prefix : prefix)) Destroy(child);
}

void ShowBrandLogoFrame(const Ref<Image>& frameImage, int frameId) {
    auto row = VTableManager::GetHeadFrameByID(frameId);
    if (!row || !frameImage) return;
    std::string fileName;
    if (VGameTableTools::IsAvatarTemplate(row->PicRes, fileName)) {
        showTemplate(frame, row->PicRes, fileName, frameImage);
        return;
    }
    DeleteAvatarTemplate(frameImage->object, frame.prefix);
    frameImage->sprite = VResourceManager::CreateSync<Sprite>(row->PicRes);
    // An earlier frame template may have switched the image off, so a plain frame switches it on
    // again.
    frameImage->SetEnabled(true);
}

// ---- as rewards ----
static ItemRows rowsOf(const List<VItemType>& kinds, const List<VChestRewardItem>& chestItems) {
    ItemRows rows;
    for (const VChestRewardItem& item : chestItems)
        if (item.ItemEntry && kinds.Contains(VUserDataUtils::GetSubType(item.ItemEntry)))
            rows.push_back(item.ItemEntry);
    return rows;
}

// A caller that already holds the items should pass them, because an id generates a list anew.
static List<VChestRewardItem> itemsOf(int chestId) { return VChestUtils::GenerateChestItems(chestId); }

ItemRows ChestHasAvatar(int chestId) { return ChestHasAvatar(itemsOf(chestId)); }
ItemRows ChestHasAvatar(const List<VChestRewardItem>& chestItems) {
    return rowsOf({VItemType::HEAD_SCULPTURE}, chestItems);
}
ItemRows ChestHasFrame(int chestId) { return ChestHasFrame(itemsOf(chestId)); }
ItemRows ChestHasFrame(const List<VChestRewardItem>& chestItems) { return rowsOf({VItemType::HEAD_FRAME}, chestItems); }
ItemRows ChestHasAvatarOrFrame(int chestId) { return ChestHasAvatarOrFrame(itemsOf(chestId)); }
ItemRows ChestHasAvatarOrFrame(const List<VChestRewardItem>& chestItems) {
    return rowsOf({VItemType::HEAD_SCULPTURE, VItemType::HEAD_FRAME}, chestItems);
}

static bool isCollected(Row<VTableItem::Entry> item, VItemType kind, VDecoratorType type) {
    int id = 0;
    // TypeParam carries the id of the avatar or frame as text. A row of another kind, or a text
    // that is no number, counts as not collected, and so does a missing player.
    if (!item || VUserDataUtils::GetSubType(item) != kind || !::TryParse(item->TypeParam, id)) return false;
    auto player = VUserData::Current();
    return player && player->headIconManagerData->IsCollected(type, id);
}

bool IsCollectedHeadSculptureByItemEntry(Row<VTableItem::Entry> itemEntry) {
    return isCollected(itemEntry, VItemType::HEAD_SCULPTURE, VDecoratorType::HeadSculpture);
}
bool IsCollectedHeadFrameByItemEntry(Row<VTableItem::Entry> itemEntry) {
    return isCollected(itemEntry, VItemType::HEAD_FRAME, VDecoratorType::HeadFrame);
}

// ---- pictures ----
void CoverFrame(const Ref<Image>& img, Vector2 frame) {
    // The native size comes first, so that the measured size is the picture's and not that of an
    // earlier stretch.
    img->SetNativeSize();
    const Vector2 picture = img->Rectangle().Size();
    // The larger ratio covers both sides: a picture of 200 by 100 in a frame of 300 by 300 grows
    // by 3 to 600 by 300.
    img->Rectangle().SetSize(picture * std::max(frame.x / picture.x, frame.y / picture.y));
}

void AssignRawImage(const Ref<Image>& img, const std::string& path) {
    // This call gets only the image, so it has to run before the new sprite takes the place of the
    // old one.
    VResourceManagerEx::DestroyRawImageTexture(img);
    img->sprite = VResourceManagerEx::LoadImageOrRaw(path);
}

namespace {
// Counted up before use, so the first request gets 1.
int spriteId = 0;
Dict<const Component*, int> _imageMap;         // the newest request of each image that waits for one
Dict<std::string, std::string> _wwwSpriteMap;  // by address

struct Request {
    Ref<Image> image;
    const Component* key;  // also when the image is gone
    int id;

    bool IsNewest() const { return _imageMap.Get(key) == id; }
    // Does nothing for a request that has been replaced or cleared. Otherwise the entry goes
    // first, and the image changes only if it still exists and there is a sprite to show.
    void End(const std::string& sprite = {}) const {
        if (!IsNewest()) return;
        _imageMap.Remove(key);
        if (image && !sprite.empty()) image->overrideSprite = sprite;
    }
};

// Beside the owner, so that downloads end with its object.
class Downloads : public Component {
public:
    void Begin(const Request& request, const std::string& url, bool withCache) {
        StartRoutine(_setAvatar(request, url, withCache));
    }

private:
    // The parameters are copies because the routine goes on after Begin has returned.
    Routine _setAvatar(Request request, std::string url, bool withCache) {
        Owed<std::string> done(loose([request](const std::string& sprite) { request.End(sprite); }), "");
        auto download = FromStrangers::Get(url);
        download->Send();
        co_await Finished(download);
        // While the download ran, a newer request may have come, the entry may have been cleared
        // or the image may be gone, so all of this is checked again.
        if (!request.IsNewest() || !request.image || download->status != 200) co_return;
        Shared<Texture> texture = FromStrangers::Picture(download->answer);
        if (!texture) co_return;
        const std::string sprite = "downloaded " + url;
        // The picture is registered before its name is handed to the image or to the cache, since
        // both hold only the name.
        Pictures::Add(sprite, texture);
        // Reached only with a usable picture, so a failed download is not remembered and the next
        // request tries again.
        if (withCache) _wwwSpriteMap[url] = sprite;
        done(sprite);
    }
};
}  // namespace

void OverrideSpriteByURL(const Ref<Component>& owner, const Ref<Image>& img, const std::string& url, bool withCache) {
    if (!img) return;
    const Request request{img, img.get(), ++spriteId};
    // From here on, earlier requests for this image are outdated, including those whose download
    // is still running.
    _imageMap[request.key] = request.id;
    // An empty address thus cancels what was on its way and keeps the present picture.
    if (url.empty()) return request.End();
    if (withCache && _wwwSpriteMap.Has(url)) return request.End(_wwwSpriteMap[url]);
    VResourceManager::CreateAsync<Sprite>(url, loose([=](const std::string& sprite) {
        // The owner is looked at only now, as it may have stopped or vanished during the loading.
        // An outdated request starts no download.
        if (sprite.empty() && request.IsNewest() && owner && owner->Running())
            owner->object->GetOrAdd<Downloads>()->Begin(request, url, withCache);
        else
            request.End(sprite);
    }));
}

// The entries are keyed by image, so the image itself must be passed, not the owner given to
// OverrideSpriteByURL.
void ClearImageMap(const Ref<Component>& comp) { _imageMap.Remove(comp.get()); }

static std::string suffixOf(std::string_view path) {
    auto has = [path](std::string_view part) { return path.find(part) != path.npos; };
    // The first match wins and comes before the icon test: a path with both "art_res" and "icon"
    // gets "_art_res".
    for (std::string kind : {"art_res", "fur_light_res", "fur_pic_res"})
        if (has(kind)) return "_" + kind;
    return has("icon") && !has("reward_icon") ? "_icon" : "";
}

std::string GetRoomRawImgPathByOriginalPath(std::string_view originalPath, bool ignoreSfx) {
    if (originalPath.empty()) return {};
    constexpr std::string_view root = "Assets/Resources/";
    // "Assets/Resources/icon/a.png" becomes "icon/a.png"; the suffix, here "_icon", is added after
    // the ending is removed.
    const std::string path(originalPath.substr(originalPath.starts_with(root) ? root.size() : 0));
    return VPath::WithoutEnding(path) + (ignoreSfx ? "" : suffixOf(originalPath));
}
}  // namespace GameUtils
