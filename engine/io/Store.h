// Values by key that outlive the app: Preferences for settings, Secrets for tokens and personal data (readable by the
// player's account only). Changes reach the disk with Save, and when the app pauses or quits.
#pragma once
#include <string>

#include "engine/core/Dict.h"

class Store {
public:
    Store(const char* file, int mode) : file_(file), mode_(mode) {}
    int GetInt(const std::string& key, int otherwise = 0);
    float GetFloat(const std::string& key, float otherwise = 0);
    std::string GetString(const std::string& key, std::string otherwise = {});
    void SetInt(const std::string& key, int value);
    void SetFloat(const std::string& key, float value);
    void SetString(const std::string& key, std::string value);
    bool Has(const std::string& key);
    void Delete(const std::string& key);
    void DeleteAll();
    void Save();         // does nothing when nothing changed
    bool SaveForGood();  // waits for the disk; false when it failed
    void Reload();       // forgets what is in memory

private:
    Dict<std::string, std::string>& values();
    void set(const std::string& key, std::string value);
    const char* file_;
    int mode_;
    Dict<std::string, std::string> values_;
    bool loaded_ = false, changed_ = false;
    bool untouchable_ = false;  // there is a file that could be neither read nor moved
};

inline Store Preferences{"preferences.json", 0644};
inline Store Secrets{"secrets.json", 0600};
