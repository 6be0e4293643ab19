// Gives a figure with words in its pictures those of the current language, whenever it appears. No screen has one yet.
#pragma once
#include "engine/view/Material.h"
#include "game/runtime/VComponentBase.h"

class Skeleton;

class VLocalizationGraphicsSkeleton : public VComponentBase {
public:
    PROP(std::string, texName);

    void PlaySkeletonAnim(const std::string& animation, bool loop);  // also whenever it appears again

    void AssiginImg(const std::string& code);  // in lower case
    void DestoryTextures();                    // the materials get those of the template back
    static Shared<Texture> LoadTexture(const std::string& code, const std::string& name);  // or none

private:
    void Wake() override;
    void Enabled() override;
    void Removed() override { DestoryTextures(); }

    std::string _currentLang;  // whose textures it wears
    Ref<Skeleton> _skeleton;
    List<Shared<Material>> _skeletonMaterials;  // of all its parts
    List<Shared<Texture>> _originTextures;
};
