// Texts by id, in the current language. NOT THERE YET: the string table and its languages; an id is its own text.
#pragma once
#include "game/runtime/Singleton.h"

class VLocalizationManager : public Singleton<VLocalizationManager> {
public:
    static constexpr const char* DEFAULT_LANG = "CHS";
    const std::string& CurrentLang() const { return _currentLang; }
    void SetCurrentLang(const std::string& code) { _currentLang = languages.Has(code) ? code : DEFAULT_LANG; }

    std::string Translate(const std::string& id) const { return texts.Get(id, id); }
    // Fills {0}, {1} ...; a text that cannot take them stays as it is.
    template <class... A> std::string Translate(const std::string& id, const A&... a) const {
        std::string text = Translate(id), filled;
        if (!TryFormat(filled, text, a...)) return text;
        return filled.empty() ? id : filled;
    }

    Set<std::string> languages{DEFAULT_LANG};
    Dict<std::string, std::string> texts;

private:
    std::string _currentLang = DEFAULT_LANG;
};
