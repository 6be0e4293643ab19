// The current language: its texts by id, from the table "string", its font and its way to write numbers.
// Languages go by codes in upper case, "CHS"; in paths and in the names of bundles they are in lower case.
#pragma once
#include "game/runtime/Singleton.h"
#include "game/tables/defs/VTableString.h"

class VUpdateTask;

class VLocalizationManager : public Singleton<VLocalizationManager> {
public:
    static constexpr const char* DEFAULT_LANG = "CHS";
    static constexpr const char* LOCALIZE_BUNDLE_PFX = "localize_";

    void Init();  // after the tables are loaded
    static bool IsInited() { return _isInited; }
    void UpdateStringTable();  // after each load: gives the texts their line breaks

    // ---- languages ----
    void AddLanguage(const std::string& code, int column, bool available = true);  // Init does, for each column
    bool IsLanguageSupported(const std::string& code) const { return _langValid.Get(code, false); }
    const std::string& CurrentLang() const { return _currentLang; }
    void SetCurrentLang(const std::string& code);  // DEFAULT_LANG when it is not supported
    Signal<std::string> LanguangeChangeEvent;      // after each SetCurrentLang, also for the same language

    // ---- texts: the id itself when it has none ----
    std::string Translate(const std::string& id) const;
    // Fills {0}, {1} ...; a text that cannot take them stays as it is.
    std::string Translate(const std::string& id, const List<FormatArg>& args) const;
    template <class... A> std::string Translate(const std::string& id, const A&... a) const {
        return Translate(id, List<FormatArg>{FormatArg(a)...});
    }

    // ---- fonts and pictures ----
    const std::string& CurrentFont() const { return _currentFont; }  // for Text::font
    void UpdateCurrentFont();
    std::string GetCurrentLanBundleName() const { return bundleOf(_currentLang); }
    bool IsLangBundleLoaded(const std::string& code) const;
    static std::string CommonPath(const std::string& name);                           // of what all languages have
    static std::string BundlePath(const std::string& code, const std::string& name);  // of what is in one's bundle

    // ---- numbers; a culture is its name, and the two that there are write them alike ----
    const std::string& CurrentCulture() const { return _currentCultureInfo; }
    bool UpdateCurrentCulture(const std::string& code);  // false: it has none, and gets that of DEFAULT_LANG
    static std::string ConvertForCulturesCreation(const std::string& tag) { return tag == "zhs" ? "zh-CN" : "en"; }
    static constexpr const char* TEXT_INTEGER_FORMAT_SPECIFIER = "F0";
    static constexpr const char* TEXT_DICIMAL_FORMAT_SPECIFIER = "F2";
    std::string FormatInt(int number) const;
    std::string FormatInt(float number) const;
    std::string FormatDecimal(float number) const;

private:
    static std::string bundleOf(const std::string& code) { return LOCALIZE_BUNDLE_PFX + Lower(code); }
    void OnResourceUpdate(const VUpdateTask& task);
    void ReadLanguages();
    void CreateCultures();
    std::string FindFont() const;

    static inline bool _isInited = false;
    std::string _currentLang = DEFAULT_LANG;
    int _currentLangIndex = VTableString::ID_CHS;  // its column
    std::string _currentCultureInfo;               // none: the device's
    std::string _currentFont;
    // By code:
    Dict<std::string, int> _langCols;
    Dict<std::string, bool> _langValid;
    Dict<std::string, std::string> reverseLangMap;  // the tag that devices know it by
    Dict<std::string, std::string> _specificCultures;
};
