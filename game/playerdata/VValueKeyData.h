// Values that need no record of their own, by key.
#pragma once
#include "game/playerdata/PlayerRecord.h"

// Keeps values of different types as text under a string key. SetValue formats a value and reports
// a change only when the text differs, while Note stores text without reporting. GetValue turns it
// back into the type asked for and gives the default for an absent key. The type is not stored, so
// reader and writer must agree on it.
class VValueKeyData : public SaveRecord<VValueKeyData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    struct KeyConst {  // badges of the home screen: whether they show
        static constexpr const char* KeyTriggerNameStory = "TriggerNameStory";
        static constexpr const char* KeyChangeNameSetting = "ChangeNameSetting";
        static constexpr const char* KeyDecorationModel = "DecorationModel";
    };

    bool HasKey(const std::string& key) const { return _valueKeys.Has(key); }
    template <class T> void SetValue(const std::string& key, const T& value) {
        std::string text = Format("{0}", value);
        if (auto old = _valueKeys.Find(key); old && *old == text) return;
        _valueKeys[key] = text;
        NotifyDataChange();
    }
    void Note(const std::string& key, const std::string& text) { _valueKeys[key] = text; }  // goes with the next save
    template <class T> T GetValue(const std::string& key, T defaultValue) const {
        auto text = _valueKeys.Find(key);
        if (!text) return defaultValue;
        // Only the exact text "True" counts as true, so a noted "true" or "1" reads as false.
        if constexpr (std::is_same_v<T, bool>)
            return *text == "True";
        else if constexpr (std::is_same_v<T, std::string>)
            return *text;
        else {
            TryParse(*text, defaultValue);
            return defaultValue;
        }
    }

private:
    SAVED(Dict<std::string, std::string>, _valueKeys);
};
