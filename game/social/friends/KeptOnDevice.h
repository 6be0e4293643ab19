// Keeps a record about friends in the Preferences, as JSON. One that is not kept is always empty here.
#pragma once
#include <string>

class KeptOnDevice {
public:
    KeptOnDevice(std::string key, bool isKept) : _key(isKept ? std::move(key) : "") {}
    std::string Load() const { return _key.empty() ? "" : Preferences.GetString(_key); }
    void Save(const std::string& json) const {
        if (!_key.empty()) Preferences.SetString(_key, json);
    }
    void Delete() const {
        if (!_key.empty()) Preferences.Delete(_key);
    }

private:
    std::string _key;
};
