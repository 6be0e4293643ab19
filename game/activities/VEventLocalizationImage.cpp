#include "game/activities/VEventLocalizationImage.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/ui/VLocalizationManager.h"

TYPE_NAME(VEventLocalizationImage, "VEventLocalizationImage");

void VEventLocalizationImage::Start() {
    auto languages = VLocalizationManager::Instance();
    Listen(languages->LanguangeChangeEvent, [this](std::string lang) { OnLanguageChange(lang); });
    OnLanguageChange(languages->CurrentLang());
}

void VEventLocalizationImage::Removed() { VResourceManagerEx::DestroyRawImageTexture(object->Get<Image>()); }

void VEventLocalizationImage::OnLanguageChange(const std::string& lang) {
    auto image = object->Get<Image>();
    if (!image) return;
    const size_t separator = imageName.find('_');
    const std::string suffix = separator == std::string::npos ? imageName : imageName.substr(separator + 1);
    VResourceManagerEx::DestroyRawImageTexture(image);
    std::string sprite = VResourceManagerEx::LoadImageOrRaw(GetEventImagePath(lang, suffix));
    if (sprite.empty()) sprite = VResourceManagerEx::LoadImageOrRaw(GetEventImagePath("CHS", suffix));
    if (sprite.empty()) return;
    image->overrideSprite = sprite;
    image->SetNativeSize();
}

std::string VEventLocalizationImage::GetEventImagePath(const std::string& lang, const std::string& sprNameSfx) const {
    return Format("Event/{0}/Localize/{1}/{1}_{2}", folderName, Lower(lang), sprNameSfx);
}
