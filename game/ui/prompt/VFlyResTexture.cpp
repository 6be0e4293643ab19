#include "game/ui/prompt/VFlyResTexture.h"

#include "engine/data/Json.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/resources/VResourceManager.h"

TYPE_NAME(VFlyResTexture, "VFlyResTexture");

static Vector2 tilesOf(const std::string& textureName) {
    auto counts = Split(Split(textureName, '_').back(), 'x');
    if (counts.size() < 2) throw Error("'" + textureName + "' names no tiles");
    return {static_cast<float>(ParseInt(counts[0])), static_cast<float>(ParseInt(counts[1]))};
}

bool VFlyResTexture::Init(Row<VTableItem::Entry> item, int) {
    if (VUserDataUtils::GetSubType(item) == VItemType::FESTIVAL_CURRENCY) Init(item->TypeParam);
    return true;
}

void VFlyResTexture::Init(const std::string& TypeParam) {
    const std::string path = "Match3/Effects/Materials/Pack_" + TypeParam + "Candy_ani";
    ResTexture->material = VResourceManager::CreateSync<Material>(path);
    try {
        std::string texture =
            TextOf(ParseJson(VResourceManager::CreateSync<TextAsset>(path).value_or("")), "mainTexture");
        Log::Info("------------------" + texture);
        if (!texture.empty()) ResTexture->sprite = texture;
        ResTexture->tiles = tilesOf(texture);
    } catch (const std::exception& e) {
        Log::Error("{0}: the texture of a currency animation must be named with the suffix _nxm. {1}", path, e.what());
    }
}
