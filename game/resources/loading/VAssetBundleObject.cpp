#include "game/resources/loading/VAssetBundleObject.h"

#include "engine/view/Pictures.h"
#include "game/resources/VResourceManagerEx.h"

static std::string pictureOf(const std::string& file) { return file.substr(0, file.rfind('.')); }

// Whoever shows a picture of an older version sees the new one.
static void renewPictures(const ZipFile& files) {
    for (const std::string& file : files.Names()) {
        if (!Pictures::IsAdded(pictureOf(file))) continue;
        if (auto texture = Texture::Decode(files.Read(file).value_or(""))) Pictures::Add(pictureOf(file), texture);
    }
}

VAssetBundleObject::VAssetBundleObject(std::string name, Shared<ZipFile> target)
    : Name(std::move(name)), Target(std::move(target)) {
    Resources::Cover(Target);
    renewPictures(*Target);
}

void VAssetBundleObject::Release(bool unloadAllLoadedObjects) {
    const auto files = std::exchange(Target, nullptr);
    if (!files) return;
    Resources::Uncover(files);
    if (!unloadAllLoadedObjects) return;
    for (const std::string& file : files->Names()) VResourceManagerEx::DestroyRawImageTexture(pictureOf(file));
}
