// Texts by id, in the current language, from the table "string".
// NOT THERE YET: fonts, cultures, and the downloaded bundles of other languages.
#pragma once
#include "game/runtime/Singleton.h"

class VLocalizationManager : public Singleton<VLocalizationManager> {
public:
    static constexpr const char* DEFAULT_LANG = "CHS";
    void Init();               // after the tables are loaded
    void UpdateStringTable();  // after each load: gives the texts their line breaks

    bool IsLanguageSupported(const std::string& code) const { return languages.Has(code); }
    const std::string& CurrentLang() const { return _currentLang; }
    void SetCurrentLang(const std::string& code);  // DEFAULT_LANG when it is not supported
    Signal<std::string> LanguangeChangeEvent;

    // The id itself when it has no text.
    std::string Translate(const std::string& id) const;
    // Fills {0}, {1} ...; a text that cannot take them stays as it is.
    std::string Translate(const std::string& id, const List<FormatArg>& args) const;
    template <class... A> std::string Translate(const std::string& id, const A&... a) const {
        return Translate(id, List<FormatArg>{FormatArg(a)...});
    }

    Dict<std::string, int> languages;  // those that can be chosen, with their columns

private:
    std::string _currentLang = DEFAULT_LANG;
};
