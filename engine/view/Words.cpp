#include "engine/view/Words.h"

#include <map>

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/io/Resources.h"

static bool isUpper(char c) { return c >= 'A' && c <= 'Z'; }
static bool isDigit(char c) { return c >= '0' && c <= '9'; }
static bool isLetter(char c) { return isUpper(c) || (c >= 'a' && c <= 'z'); }

List<std::string> Words::Split(std::string_view name) {
    List<std::string> words;
    bool open = false;  // the last word goes on
    for (size_t i = 0; i < name.size(); ++i) {
        char c = name[i], before = i > 0 ? name[i - 1] : '\0', after = i + 1 < name.size() ? name[i + 1] : '\0';
        if (!isLetter(c) && !isDigit(c)) {
            open = false;
            continue;
        }
        bool hump = isUpper(c) && (!isUpper(before) || (isLetter(after) && !isUpper(after)));
        if (!open || hump || isDigit(c) != isDigit(before)) words.emplace_back();
        open = true;
        words.back() += Lower(std::string_view(&c, 1));
    }
    for (auto& w : words)  // plurals count as one
        if (w.size() > 3 && w.ends_with("s") && !w.ends_with("ss") && !w.ends_with("us") && !w.ends_with("is"))
            w.pop_back();
    return words;
}

struct Known {
    std::map<std::string, std::string> meant, pictures;
    Known() {
        Json j = ParseJson(Resources::Text("theme-words").value_or(""));
        for (auto& [word, others] : ChildOf(j, "same").items())
            for (const Json& other : others) meant[other] = word;
        for (auto& [picture, words] : ChildOf(j, "pictures").items())
            for (const Json& word : words) pictures[word] = picture;
    }
};
static const Known& known() {
    static const Known k;
    return k;
}

List<std::string> Words::Of(std::string_view name) {
    const auto& meant = known().meant;
    List<std::string> split = Split(name), words;
    for (size_t i = 0; i < split.size(); ++i) {
        auto same = i + 1 < split.size() ? meant.find(split[i] + " " + split[i + 1]) : meant.end();
        if (same != meant.end())
            ++i;
        else
            same = meant.find(split[i]);
        words.push_back(same != meant.end() ? same->second : split[i]);
    }
    return words;
}

std::string Words::PictureOf(const List<std::string>& words) {
    for (size_t i = words.size(); i-- > 0;)
        if (auto p = known().pictures.find(words[i]); p != known().pictures.end()) return p->second;
    return {};
}
