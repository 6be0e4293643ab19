// Of its children, whose names begin with the codes of languages, shows that of the current one. No screen has one yet.
#pragma once
#include "game/runtime/VComponentBase.h"

class VLocalizationImageRoot : public VComponentBase {
    void Start() override;
    void OnLanguageChange(const std::string& code);
};
