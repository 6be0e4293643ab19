// Keeps the image beside it, a picture with words in it, in the current language. No screen has one yet.
#pragma once
#include "game/runtime/VComponentBase.h"

class VLocalizationImage : public VComponentBase {
public:
    PROP(std::string, imageName);  // "img_title" is "chs_title" in Chinese and "en_title" in English

private:
    void Start() override;
    void OnLanguageChange(const std::string& code);
    std::string FindSprite(const std::string& code) const;

    Ref<Image> _image;
};
