#include "game/room/RoomPictures.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Images.h"

std::string LoadRoomPicture(const std::string& path) {
    std::string sprite = VResourceManager::CreateSync<Sprite>(path);
    return sprite.empty() ? VResourceManagerEx::LoadImageOrRaw(GameUtils::GetRoomRawImgPathByOriginalPath(path))
                          : sprite;
}

// What is not at hand mostly lies raw in a bundle, so that is tried first.
void LoadRoomPicture(const std::string& path, Callback<std::string> show) {
    if (std::string atHand = LoadRoomPicture(path); !atHand.empty()) return show(atHand);
    VResourceManager::CreateAsync<Sprite>(GameUtils::GetRoomRawImgPathByOriginalPath(path), loose([=](std::string raw) {
        if (!raw.empty()) return show(raw);
        VResourceManager::CreateAsync<Sprite>(path, loose([show](std::string sprite) {
            if (!sprite.empty()) show(sprite);
        }));
    }));
}

bool HasBlueprint(Row<VTableRoom::Entry> room) { return !GameUtils::IsConfigStringNull(room->Blueprint); }

std::string LoadBlueprintPicture(Row<VTableRoom::Entry> room, int index) {
    if (!HasBlueprint(room)) return {};
    return VResourceManagerEx::LoadImageOrRaw(
        Format("Rooms/room{0}/blueprint/{1}_{2}", room->Id, room->Blueprint, index));
}
