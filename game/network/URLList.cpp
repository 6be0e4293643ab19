#include "game/network/URLList.h"

URLList::URLList(std::string key, List<std::string> urls, Callback<std::string> onChanged)
    : key(std::move(key)), urls(std::move(urls)), onChanged(std::move(onChanged)) {
    Reload();
}

void URLList::Load() {
    std::string last = Preferences.GetString(key);
    if (last.empty()) return;
    url = last;
    Reload();
}

void URLList::Reload() {
    if (!urls.empty() && !urls.Contains(url)) url = urls[0];
}

void URLList::Save() const {
    if (!url.empty()) Preferences.SetString(key, url);
}

bool URLList::Next() {
    int now = urls.IndexOf(url);
    if (now < 0 || urls.Count() == 1) return false;
    url = urls[(now + 1) % urls.Count()];
    onChanged(url);
    return true;
}
