#include "game/ui/VLocalizationManager.h"

#include "game/platform/VPlatformUtils.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameConfig.h"

void VLocalizationManager::Init() {
    Listen(VResourceManagerEx::ResourceUpdateChange, [this](auto task, auto&&) { OnResourceUpdate(*task); });
    for (auto& [tag, code] : VPlatformUtils::LangMap) reverseLangMap[code] = tag;
    UpdateCurrentFont();
    UpdateStringTable();
    ReadLanguages();
    CreateCultures();
    _isInited = true;
}

// A language that was downloaded while the game runs is loaded at once.
void VLocalizationManager::OnResourceUpdate(const VUpdateTask& task) {
    if (task.Status != VTaskStatus::Done || !task.UserData) return;
    const VAssetBundleName& bundle = task.UserData->AssetBundleName;
    if (bundle.Name.starts_with(LOCALIZE_BUNDLE_PFX)) VResourceManagerEx::LoadBundle(bundle);
}

void VLocalizationManager::UpdateStringTable() {
    for (auto row : VTableManager::GetString().entries)
        for (size_t i = VTableString::ID_STATUS; i < row->strCol.size(); ++i)
            row->strCol[i] = Replace(row->strCol[i], "\\n", "\n");
}

// ---- languages ----
void VLocalizationManager::ReadLanguages() {
    auto switches = VTableManager::GetStringByID("TID_LANGUAGE_AVAILABLE");
    for (auto& column : VTableManager::GetString().Columns().members()) {
        auto i = static_cast<size_t>(column.value);
        if (i <= VTableString::ID_STATUS) continue;
        bool isOff = switches && switches->strCol[i] == "0";
        AddLanguage(column.name.substr(std::size("ID_") - 1), static_cast<int>(i), !isOff);
    }
}

void VLocalizationManager::AddLanguage(const std::string& code, int column, bool available) {
    _langCols[code] = column;
    _langValid[code] = available;
    Log::Info("{0}: {1}: {2}", code, column, available);
}

void VLocalizationManager::SetCurrentLang(const std::string& code) {
    _currentLang = IsLanguageSupported(code) ? code : DEFAULT_LANG;
    _currentLangIndex = _langCols.Get(_currentLang, VTableString::ID_CHS);
    VResourceManagerEx::LoadBundle(VAssetBundleName(GetCurrentLanBundleName()));
    UpdateCurrentCulture(_currentLang);
    UpdateCurrentFont();
    LanguangeChangeEvent(_currentLang);
}

// ---- texts ----
std::string VLocalizationManager::Translate(const std::string& id) const {
    auto row = VTableManager::GetStringByID(id);
    if (!row) return id;
    const std::string& text = row->strCol[static_cast<size_t>(_currentLangIndex)];
    return text.empty() ? id : text;
}

std::string VLocalizationManager::Translate(const std::string& id, const List<FormatArg>& args) const {
    std::string text = Translate(id), filled;
    if (!FormatInto(filled, text, args.data(), args.size())) return text;
    return filled.empty() ? id : filled;
}

// ---- fonts and pictures ----
bool VLocalizationManager::IsLangBundleLoaded(const std::string& code) const {
    return Upper(code) == DEFAULT_LANG ||
           IsThere(VResourceManagerEx::CheckAssetState(VAssetBundleName(bundleOf(code))), true);
}

std::string VLocalizationManager::CommonPath(const std::string& name) { return BundlePath("common", name); }

std::string VLocalizationManager::BundlePath(const std::string& code, const std::string& name) {
    return Format("{0}/{1}/{2}", VGameConfig::LOCALIZATION_ROOT_PATH, Lower(code), name);
}

void VLocalizationManager::UpdateCurrentFont() { _currentFont = FindFont(); }

std::string VLocalizationManager::FindFont() const {
    const std::string code = VGameConfig::FontByLanguage.Has(_currentLang) ? _currentLang : DEFAULT_LANG;
    const std::string& name = VGameConfig::FontByLanguage.At(code);
    List<std::string> paths{CommonPath(name)};
    if (IsLangBundleLoaded(code)) paths.insert(paths.end(), {BundlePath(code, name), "Fonts/" + name});
    for (auto& path : paths)
        if (Resources::Has(path)) return path;
    return "Fonts/Arial Black";  // the device's; for a font that is not there, texts take the theme's
}

// ---- numbers ----
void VLocalizationManager::CreateCultures() {
    for (auto& [code, available] : _langValid) {
        if (!available) continue;
        if (auto tag = reverseLangMap.Find(code))
            _specificCultures[code] = ConvertForCulturesCreation(*tag);
        else
            Log::Error("the language {0} has no culture: devices do not know it", code);
    }
    UpdateCurrentCulture(DEFAULT_LANG);
}

bool VLocalizationManager::UpdateCurrentCulture(const std::string& code) {
    bool hasOne = _specificCultures.Has(code);
    _currentCultureInfo = _specificCultures.Get(hasOne ? code : DEFAULT_LANG, _currentCultureInfo);
    return hasOne;
}

std::string VLocalizationManager::FormatInt(int number) const {
    return GameUtils::ToLocalizedString(number, TEXT_INTEGER_FORMAT_SPECIFIER);
}
std::string VLocalizationManager::FormatInt(float number) const {
    return GameUtils::ToLocalizedString(number, TEXT_INTEGER_FORMAT_SPECIFIER);
}
std::string VLocalizationManager::FormatDecimal(float number) const {
    return GameUtils::ToLocalizedString(number, TEXT_DICIMAL_FORMAT_SPECIFIER);
}
