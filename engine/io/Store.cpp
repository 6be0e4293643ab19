/*
 * Holds string values by key in memory and keeps them on disk as one JSON object. Reading and
 * changing both go through values(), which loads the file on first use; numbers are kept as their
 * text. A change only sets a mark, and Save then hands the whole set to the file layer.
 */
#include "engine/io/Store.h"

#include "engine/core/Log.h"
#include "engine/core/Number.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"

Dict<std::string, std::string>& Store::values() {
    if (loaded_) return values_;
    // Set before reading, so a missing or damaged file is not tried again at each access; Reload
    // lifts it.
    loaded_ = true;
    std::string path = Files::DataFolder() + "/" + file_;
    if (Files::IsMissing(path)) return values_;
    auto text = Files::Read(path);
    Json all;
    if (!text || !TryParseJson(*text, all) || !all.is_object()) {
        // When the bad file cannot be moved away, Save does nothing from here on, so that it does
        // not overwrite it.
        untouchable_ = !Files::KeepAside(path);
        Log::Error("{0} {1} and {2}", path, text ? "is damaged" : "cannot be read",
                   untouchable_ ? "is left as it is" : "kept aside");
        return values_;
    }
    for (auto& [key, value] : all.items())
        if (value.is_string()) values_[key] = value.get<std::string>();
    return values_;
}

void Store::Save() {
    if (!changed_ || untouchable_) return;
    JsonWriter all;
    all.Open('{');
    for (auto& [key, value] : values_) {
        all.Key(key);
        all.Text(value);
    }
    all.Close('}');
    // The mark stays when the write is not accepted, so the next Save tries again.
    changed_ = !Files::WriteBehind(Files::DataFolder() + "/" + file_, all.Finish(), mode_);
}
bool Store::SaveForGood() {
    Save();
    // A mark that is still set means that Save wrote nothing, even if the flush went well.
    return Files::Flush() && !changed_;
}
void Store::Reload() {
    // Changes that were not saved are lost here.
    values_.Clear();
    loaded_ = changed_ = untouchable_ = false;
}

void Store::set(const std::string& key, std::string value) {
    std::string& old = values()[key];
    if (old == value && !value.empty()) return;  // an empty value may be that of a new key
    old = std::move(value);
    changed_ = true;
}
void Store::SetInt(const std::string& key, int value) { set(key, std::to_string(value)); }
void Store::SetFloat(const std::string& key, float value) { set(key, Shortest(value)); }
void Store::SetString(const std::string& key, std::string value) { set(key, std::move(value)); }

int Store::GetInt(const std::string& key, int otherwise) {
    if (auto v = values().Find(key)) TryParse(*v, otherwise);
    return otherwise;
}
float Store::GetFloat(const std::string& key, float otherwise) {
    if (auto v = values().Find(key)) TryParse(*v, otherwise);
    return otherwise;
}
std::string Store::GetString(const std::string& key, std::string otherwise) {
    return values().Get(key, std::move(otherwise));
}
bool Store::Has(const std::string& key) { return values().Has(key); }
// With |= a key that was not there leaves an earlier change marked.
void Store::Delete(const std::string& key) { changed_ |= values().Remove(key); }
void Store::DeleteAll() {
    values().Clear();
    changed_ = true;
}
