#include "game/ui/VLocalizationManager.h"

#include "engine/core/Text.h"

void VLocalizationManager::Init() {
    UpdateStringTable();
    auto available = VTableManager::GetStringByID("TID_LANGUAGE_AVAILABLE");
    for (auto& column : VTableManager::GetString().Columns().members()) {
        auto i = static_cast<size_t>(column.value);
        if (i <= VTableString::ID_STATUS || (available && available->strCol[i] == "0")) continue;
        languages[column.name.substr(3)] = static_cast<int>(i);  // after "ID_"
    }
}

void VLocalizationManager::UpdateStringTable() {
    for (auto row : VTableManager::GetString().entries)
        for (size_t i = VTableString::ID_STATUS; i < row->strCol.size(); ++i)
            row->strCol[i] = Replace(row->strCol[i], "\\n", "\n");
}

void VLocalizationManager::SetCurrentLang(const std::string& code) {
    _currentLang = IsLanguageSupported(code) ? code : DEFAULT_LANG;
    LanguangeChangeEvent(_currentLang);
}

std::string VLocalizationManager::Translate(const std::string& id) const {
    auto row = VTableManager::GetStringByID(id);
    if (!row) return id;
    int column = languages.Get(_currentLang, VTableString::ID_CHS);
    const std::string& text = row->strCol[static_cast<size_t>(column)];
    return text.empty() ? id : text;
}

std::string VLocalizationManager::Translate(const std::string& id, const List<FormatArg>& args) const {
    std::string text = Translate(id), filled;
    if (!FormatInto(filled, text, args.data(), args.size())) return text;
    return filled.empty() ? id : filled;
}
