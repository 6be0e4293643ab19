#include "game/resources/VAssetBundleDesc.h"

static constexpr std::string_view ASSET_ROOT = "assets/resources/";

const List<VAssetBundleDesc> VAssetBundleDesc::descs{
    {"Music", "music", true},
    {"RoomIcon", "room_icon", true},
    {"Sound", "sound"},
    {"Pet/ota", "pet"},
    {"Brand", "brand", true},
    {"MatchBackgroud", "m3background", true},
    {"Rooms/Common", "rooms_common"},
    {"Tables", "table"},
    {"RawImage", "raw_image"},
    {"Icon/room", "inpack_room_icon"},
    {"Icon/help", "inpack_help_icon"},
    {"Icon/event_icon", "inpack_event_icon"},
    {"Icon/notification", "inpack_notification_icon"},
    {"Icon/house", "inpack_house_icon"},
    {"Icon/video", "inpack_video_icon"},
    {"Pet/base", "pet_base"},
    {"Icon/story_mail", "storymail"},
};

const List<VAssetBundleDesc> VAssetBundleDesc::resourceBundles{
    {"Sound", "sound", false, "assets/resources/sound/"},
    {"Rooms/Common", "rooms_common", false, "assets/resources/rooms/common/", true},
    {"Tables", "table", false, "assets/resources/tables/"},
    {"RawImage", "raw_image", false, "assets/resources/rawimage/"},
    {"Icon/room", "inpack_room_icon", false, "assets/resources/icon/room/"},
    {"Icon/help", "inpack_help_icon", false, "assets/resources/icon/help/"},
    {"Icon/event_icon", "inpack_event_icon", false, "assets/resources/icon/event_icon/"},
    {"Icon/notification", "inpack_notification_icon", false, "assets/resources/icon/notification/"},
    {"Icon/house", "inpack_house_icon", false, "assets/resources/icon/house/"},
    {"Icon/video", "inpack_video_icon", false, "assets/resources/icon/video/"},
    {"Pet/base", "pet_base", false, "assets/resources/pet/base/"},
    {"Icon/story_mail", "storymail", false, "assets/resources/icon/story_mail/"},
    {"Localize/common", "localize_common", false, "assets/resources/localize/common/"},
    {"Localize/chs", "localize_chs", false, "assets/resources/localize/chs/"},
    {"Rooms/room1", "room1", false, "assets/resources/rooms/room1/"},
    {"Rooms/room2", "room2", false, "assets/resources/rooms/room2/"},
    {"Rooms/room3", "room3", false, "assets/resources/rooms/room3/"},
    {"Story/house1", "house_1", false, "assets/resources/story/house1/"},
    {"Story/common", "house_common", false, "assets/resources/story/common/"},
    {"Share", "share", false, "assets/resources/share/base/"},
};

std::string VAssetBundleDesc::GetShortPattern() const { return pattern.substr(ASSET_ROOT.size()); }

static bool hasRow(auto fits) {
    return std::any_of(VAssetBundleDesc::resourceBundles.begin(), VAssetBundleDesc::resourceBundles.end(), fits);
}

bool VAssetBundleDesc::IsBundleInResourcesAsSperateFiles(const std::string& bundleName) {
    return hasRow([&](auto& row) { return row.bundle == bundleName; });
}

bool VAssetBundleDesc::RoomIsInResource(int roomId) {
    return IsBundleInResourcesAsSperateFiles(Format("room{0}", roomId));
}

bool VAssetBundleDesc::ShouldUseResource(const std::string& bundleName) {
    return hasRow([&](auto& row) { return row.bundle == bundleName && !row.forceUseBundle; });
}

bool VAssetBundleDesc::ShouldUseResourceByAssetName(const std::string& assetName) {
    const std::string name = Lower(assetName);
    return hasRow([&](auto& row) { return !row.forceUseBundle && name.find(row.GetShortPattern()) != name.npos; });
}

// The second question is no repetition: a name that begins with "room" may still contain "house_".
bool VAssetBundleDesc::LegalRoomBundles(const List<VAssetBundle>& infos) {
    auto any = [&](auto fits) {
        return std::any_of(infos.begin(), infos.end(), [&](auto& info) { return fits(info->AssetBundleName.Name); });
    };
    return any([](const std::string& name) { return name.starts_with("room"); }) && any([](const std::string& name) {
        return name.find("house_") == name.npos && name.find("character_common") == name.npos;
    });
}
