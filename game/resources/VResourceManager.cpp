#include "game/resources/VResourceManager.h"

#include "engine/view/Pictures.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/palace/PalaceResources.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/loading/VResourceLoader.h"
#include "game/tables/VGameTableTools.h"

// ---- assets ----
bool VResourceManager::isTemplateFile(const std::string& pathName) { return HasTemplate(pathName); }

Ref<SceneObject> VResourceManager::instantiate(const std::string& pathName, const Ref<SceneObject>& parent) {
    return engine::instantiate(pathName, parent, [](SceneObject&) -> Component* { return nullptr; });
}

std::string VResourceManager::load(std::type_identity<Sprite>, const std::string& pathName) {
    return Pictures::HasOwnSize(pathName) ? pathName : VResourceManagerEx::PhotoOrPainted(pathName, pathName);
}

std::optional<std::string> VResourceManager::load(std::type_identity<TextAsset>, const std::string& pathName) {
    return Resources::Text(pathName);
}

Shared<Texture> VResourceManager::load(std::type_identity<Texture>, const std::string& pathName) {
    auto data = Resources::Text(VResourceManagerEx::FileOfPhoto(pathName));
    return data ? Texture::Decode(*data) : nullptr;
}

// Materials have no files: each name has one.
Shared<Material> VResourceManager::load(std::type_identity<Material>, const std::string& pathName) {
    return pathName.empty() ? nullptr : Material::Named(pathName);
}

Shared<AudioClip> VResourceManager::load(std::type_identity<AudioClip>, const std::string& pathName) {
    const bool isThere = Resources::Has(pathName + ".wav") || Resources::Has(pathName + ".ogg");
    return isThere ? AudioClip::Load(pathName) : nullptr;
}

bool VResourceManager::isAtHand(const std::string& pathName) {
    return !pathName.empty() && VResourceManagerEx::ResourceLoader().IsAtHand(pathName);
}

void VResourceManager::loadAsset(const std::string& pathName, Function<bool()> fetch, Callback<> done) {
    const double since = Clock::realTime;
    auto succeed = loose([=] {
        Log::Info("LoadAsset success assetName:{0} duration:{1}", pathName,
                  static_cast<float>(Clock::realTime - since));
        done();
    });
    auto fail = loose([=](VLoadResourceStatus status, const std::string& message) {
        done();
        Log::Warning("LoadAsset fail assetName:{0} status:{1} errorMessage:{2}", pathName, NameOf(status), message);
    });
    VResourceManagerEx::ResourceLoader().LoadAsset(pathName, std::move(fetch), {succeed, fail});
}

// ---- bundles ----
static VResourceStatus statusOf(const VAssetBundle& info, bool isLatest) {
    return isLatest ? VResourceManagerEx::CheckAssetLatestStatus(info->AssetBundleName)
                    : VResourceManagerEx::CheckAssetState(info->AssetBundleName);
}

bool VResourceManager::IsAssetDownloaded(const VAssetBundle& info, bool isLatest) {
    if (!info) {
        Log::Error("info is null------");
        return false;
    }
    VResourceStatus status = statusOf(info, isLatest);
    return status != VResourceStatus::DownloadWait && status != VResourceStatus::Downloading;
}

bool VResourceManager::IsAssetNotReady(const VAssetBundle& info, bool isLatest) {
    return !IsAssetDownloaded(info, isLatest) || statusOf(info, isLatest) == VResourceStatus::ResourceDiscard;
}

std::string VResourceManager::GetRoomHouseABName(Row<VTableRoom::Entry> entry) {
    auto house = VGameTableTools::FindHouseForRoom(entry->Id);
    return house ? Format("house_{0}", house->Id) : "";
}

List<VAssetBundle> VResourceManager::GetRoomRelatedAssetNamesWithoutFurniture(int roomId) {
    List<VAssetBundle> all;
    auto room = VTableManager::GetRoomByID(roomId);
    if (!room) return all;
    auto add = [&](const std::string& name) {
        if (VAssetBundle known =
                name.empty() ? nullptr : VResourceManagerEx::GetABInfoForBundleName(VAssetBundleName(name)))
            all.push_back(known);
    };
    VAssetBundle background = VResourceManagerEx::GetResourceInfoForAssetName(room->BgRes + "/RoomAnchor");
    if (!background) background = VResourceManagerEx::GetResourceInfoForAssetName(room->BgRes + "/RoomDialog");
    if (background) all.push_back(background);
    add(GetRoomHouseABName(room));
    if (!VGameTableTools::RoomStoryCharacterInPakcage(roomId)) add("character_common");
    if (auto petRoom = VPetHelper::GetPetRoomEntry(); petRoom && petRoom->Id == roomId) add("pet");
    if (room->Type == "palace" && !VPalaceRoomHelper::IsEventExpired(roomId)) {
        if (PalaceResources::CurrentPlaceBundleName().empty()) throw Error("Resource name is invalid.");
        add(PalaceResources::CurrentPlaceBundleName());
        add(PalaceResources::CollectionBundleName());
    }
    return all;
}
