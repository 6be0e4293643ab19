// Equivalent addresses of one server. The one that worked last is remembered in the preferences and tried first.
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/List.h"

class URLList {
public:
    URLList(std::string key, List<std::string> urls, Callback<std::string> onChanged = {});
    const std::string& Url() const { return url; }
    int RetryCount() const { return std::max(urls.Count(), 1); }
    void Load();    // the remembered one, if the list still has it
    void Reload();  // the first one, unless the present one is in the list
    void Save() const;
    bool Next();  // goes on to the next one; false when there is none

    int RetryRound = 5;          // more rounds after the first
    float RetryRoundDelay = 10;  // seconds

private:
    std::string key, url;
    List<std::string> urls;
    Callback<std::string> onChanged;
};
