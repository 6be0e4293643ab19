// What images show: avatars and their frames, and pictures from paths and from the web.
#pragma once
#include "engine/ui/Image.h"
#include "game/activities/chests/VChestRewardItem.h"

namespace GameUtils {
// ---- avatars and frames: plain pictures, or templates that move and stand in for the image ----
// Whether it is shown. A template switches the image off, and a later picture leaves it so.
bool ShowAvatar(const std::string& avatarPath, const Ref<Image>& icon);
bool ChangeAvatar(const std::string& avatarPath,
                  const Ref<Image>& icon);  // where a template may have stood, as in a list
void DeleteAvatarTemplate(const Ref<SceneObject>& root, const std::string& prefix = {});  // none: those of avatars
void ShowBrandLogoFrame(const Ref<Image>& frameImage, int frameId);

// Those among what a chest has given, or among what it would give when it is drawn now.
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
void CoverFrame(const Ref<Image>& img, Vector2 frame);  // as small as it can be to fill it, in its own shape
void AssignRawImage(const Ref<Image>& img, const std::string& path);
// From the game's own pictures, else from the web while the owner is running. Of all requests for one image only the
// newest counts; one that fails leaves the image as it is.
void OverrideSpriteByURL(const Ref<Component>& owner, const Ref<Image>& img, const std::string& url,
                         bool withCache = false);
void ClearImageMap(const Ref<Component>& comp);  // what is still on its way to it is not shown
std::string GetRoomRawImgPathByOriginalPath(std::string_view originalPath, bool ignoreSfx = false);
}  // namespace GameUtils
