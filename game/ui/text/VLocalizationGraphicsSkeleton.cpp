/*
 * Swaps the main texture of a figure's materials for one with words in the current language. Wake
 * collects materials and original textures, Enabled loads the picture and starts the animation,
 * and DestoryTextures puts the originals back.
 */
#include "game/ui/text/VLocalizationGraphicsSkeleton.h"

#include "engine/motion/Skeleton.h"
#include "game/resources/VResourceManager.h"
#include "game/ui/VLocalizationManager.h"

TYPE_NAME(VLocalizationGraphicsSkeleton, "VLocalizationGraphicsSkeleton");

static constexpr const char* mainTexture = "_MainTex";

void VLocalizationGraphicsSkeleton::Wake() {
    _skeleton = object->GetOrAdd<Skeleton>();
    for (auto& part : object->GetBelow<Renderer>(true)) {
        if (!part->material) continue;
        part->OwnMaterial();  // other figures that share it keep their words when this one goes
        _skeletonMaterials.push_back(part->material);
        // Pushed together with its material, because DestoryTextures pairs the two lists by index.
        // A part without a material is in neither.
        _originTextures.push_back(part->material->Get<Shared<Texture>>(mainTexture));
    }
}

void VLocalizationGraphicsSkeleton::Enabled() {
    // The language is read here and not listened for, so a change shows at the next appearance.
    AssiginImg(Lower(VLocalizationManager::Instance()->CurrentLang()));
    _skeleton->Play(_skeleton->animation, _skeleton->loop);
}

void VLocalizationGraphicsSkeleton::PlaySkeletonAnim(const std::string& animation, bool loop) {
    // Looked up anew, as _skeleton is not set before Wake.
    auto skeleton = object->GetOrAdd<Skeleton>();
    skeleton->animation = animation;
    skeleton->loop = loop;
    skeleton->Play(animation, loop);
}

void VLocalizationGraphicsSkeleton::AssiginImg(const std::string& code) {
    if (code == _currentLang) return;
    Shared<Texture> words = LoadTexture(code, texName);
    for (auto& material : _skeletonMaterials) material->Set(mainTexture, words);
    _currentLang = code;
}

void VLocalizationGraphicsSkeleton::DestoryTextures() {
    for (size_t i = 0; i < _skeletonMaterials.size(); ++i) _skeletonMaterials[i]->Set(mainTexture, _originTextures[i]);
    // With no language noted, the next AssiginImg loads its texture even when the code is the same
    // as before.
    _currentLang.clear();
}

Shared<Texture> VLocalizationGraphicsSkeleton::LoadTexture(const std::string& code, const std::string& name) {
    auto pathIn = [&](const std::string& language) {
        return VLocalizationManager::BundlePath(language, Lower(language) + "_" + name);
    };
    // The default language steps in when the bundle of this one is not loaded or lacks the file:
    // for "en" and "title" that file is "en_title".
    bool hasOwn = VLocalizationManager::Instance()->IsLangBundleLoaded(code) && Resources::Has(pathIn(code));
    auto file = VResourceManager::CreateSync<TextAsset>(pathIn(hasOwn ? code : VLocalizationManager::DEFAULT_LANG));
    Shared<Texture> texture = file ? Texture::Decode(*file) : nullptr;
    if (texture) texture->name = "__skeleton_word_" + name;
    return texture;
}
