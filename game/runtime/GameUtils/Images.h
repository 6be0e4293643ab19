// What images show: avatars and their frames, and pictures from paths and from the web.
#pragma once
#include "engine/ui/Image.h"
#include "game/activities/chests/VChestRewardItem.h"

namespace GameUtils {
// ---- avatars and frames: plain pictures, or templates that move and stand in for the image ----
// For an image without an avatar so far. A template switches the image off, and a later picture leaves it so. False
// when there is no such avatar.
bool ShowAvatar(const std::string& avatarPath, const Ref<Image>& icon);
// For an image that may have shown a template before, as in a list.
bool ChangeAvatar(const std::string& avatarPath, const Ref<Image>& icon);
// Without a prefix it deletes the templates of avatars, and leaves those of frames.
void DeleteAvatarTemplate(const Ref<SceneObject>& root, const std::string& prefix = {});
void ShowBrandLogoFrame(const Ref<Image>& frameImage, int frameId);

// The avatars and frames among the items that a chest has given. With an id the chest is drawn now, only to look.
using ItemRows = List<Row<VTableItem::Entry>>;
ItemRows ChestHasAvatar(int chestId);
ItemRows ChestHasAvatar(const List<VChestRewardItem>& chestItems);
ItemRows ChestHasFrame(int chestId);
ItemRows ChestHasFrame(const List<VChestRewardItem>& chestItems);
ItemRows ChestHasAvatarOrFrame(int chestId);
ItemRows ChestHasAvatarOrFrame(const List<VChestRewardItem>& chestItems);
bool IsCollectedHeadSculptureByItemEntry(Row<VTableItem::Entry> itemEntry);
bool IsCollectedHeadFrameByItemEntry(Row<VTableItem::Entry> itemEntry);

// ---- pictures ----
void CoverFrame(const Ref<Image>& img, Vector2 frame);  // in the picture's own shape, just large enough
void AssignRawImage(const Ref<Image>& img, const std::string& path);
// From the game's own pictures, else from the web while the owner is running. Of all requests for one image only the
// newest counts; one that fails leaves the image as it is.
void OverrideSpriteByURL(const Ref<Component>& owner, const Ref<Image>& img, const std::string& url,
                         bool withCache = false);
void ClearImageMap(const Ref<Component>& comp);  // a picture that is still on its way to this image is not shown
std::string GetRoomRawImgPathByOriginalPath(std::string_view originalPath, bool ignoreSfx = false);
}  // namespace GameUtils
