/*
 * Lays the files of a bundle over the app's resources from construction until release.
 */
#include "game/resources/loading/VAssetBundleObject.h"

#include "engine/io/Resources.h"
#include "engine/view/PictureFiles.h"

VAssetBundleObject::VAssetBundleObject(std::string name, Shared<ZipFile> target)
    : Name(std::move(name)), Target(std::move(target)) {
    Resources::Cover(Target);
}

void VAssetBundleObject::Release(bool unloadAllLoadedObjects) {
    // Emptying Target first makes a second release do nothing, such as the one in the destructor
    // after an explicit call.
    const auto files = std::exchange(Target, nullptr);
    if (!files) return;
    Resources::Uncover(files);
    if (unloadAllLoadedObjects) engine::forgetPicturesOf(files->Names());
}
