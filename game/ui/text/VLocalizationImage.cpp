/*
 * Picks the picture for the current language at Start and again at each language change.
 * FindSprite tries several places in turn; when none has the picture, the image stays as it is.
 */
#include "game/ui/text/VLocalizationImage.h"

#include "engine/view/Pictures.h"
#include "game/resources/VResourceManager.h"
#include "game/ui/VLocalizationManager.h"

TYPE_NAME(VLocalizationImage, "VLocalizationImage");

void VLocalizationImage::Start() {
    _image = object->Get<Image>();
    auto manager = VLocalizationManager::Instance();
    Listen(manager->LanguangeChangeEvent, [this](const std::string& code) { OnLanguageChange(code); });
    OnLanguageChange(manager->CurrentLang());
}

void VLocalizationImage::OnLanguageChange(const std::string& code) {
    std::string sprite = _image ? FindSprite(code) : "";
    if (sprite.empty()) return;
    _image->overrideSprite = sprite;
    // The pictures of two languages may differ in size.
    _image->SetNativeSize();
}

std::string VLocalizationImage::FindSprite(const std::string& code) const {
    using Manager = VLocalizationManager;
    // For "img_title" find gives 3, so the name starts at 4: "title". Without "_" the npos + 1
    // wraps to 0.
    const std::string name = imageName.substr(imageName.find('_') + 1);  // all of it when there is no "_"
    auto fileIn = [&](const std::string& language) { return Lower(language) + "_" + name; };

    // The order decides, as the first path with a picture wins: common files, then the language's
    // own bundle if loaded, then the default language.
    List<std::string> paths{Manager::CommonPath(fileIn(code))};
    if (Manager::Instance()->IsLangBundleLoaded(code)) paths.push_back(Manager::BundlePath(code, fileIn(code)));
    paths.push_back(Manager::BundlePath(Manager::DEFAULT_LANG, fileIn(Manager::DEFAULT_LANG)));
    for (auto& path : paths) {
        std::string sprite = VResourceManager::CreateSync<Sprite>(path);
        if (Pictures::Has(sprite)) return sprite;
    }
    return {};
}
