// A picture of an event that has words in it, and so a file for each language.
#pragma once
#include "game/runtime/VComponentBase.h"

class VEventLocalizationImage : public VComponentBase {
public:
    void OnLanguageChange(const std::string& lang);
    std::string GetEventImagePath(const std::string& lang, const std::string& sprNameSfx) const;

    PROP(std::string, folderName);
    PROP(std::string, imageName);  // of any language: "chs_title"

private:
    void Start() override;
    void Removed() override;
};
