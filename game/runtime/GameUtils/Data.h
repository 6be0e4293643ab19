// Lists, names of enumerations, the ids and empty cells that tables write, and key-value texts.
#pragma once

namespace GameUtils {
// ---- lists ----
template <class T, class Block> Set<T>& AddRange(Set<T>& set, const Block& block) {
    for (const T& one : block) set.Add(one);
    return set;
}
template <class K, class V> std::string ToPrettyString(const Dict<K, V>& dict) {
    std::string text = "{";
    for (auto& [key, value] : dict) text += Format(" {0}={1} ", key, value);
    return text + "}";
}

// ---- names of enumerations ----
template <class T>
T ParseEnum(std::string_view k, bool ignoreCase = false) {  // raises Error; a number is the value itself
    if (auto value = ::ParseEnum<T>(k, ignoreCase)) return *value;
    throw Error("no " + engine::typeName(engine::typeText<T>()) + ": " + std::string(k));
}
template <class T> bool TryParse(std::string_view valueToParse, T& returnValue) {  // only the exact name
    auto& members = enumNames(T{}).members();
    auto member = std::find_if(members.begin(), members.end(), [&](auto& m) { return m.name == valueToParse; });
    returnValue = member == members.end() ? T{} : static_cast<T>(member->value);
    return member != members.end();
}
template <class T> T TryParseEnum(std::string_view k, T defaultEnum) {
    T value;
    return TryParse(k, value) ? value : defaultEnum;
}

// ---- what tables write ----
bool IsConfigStringNull(std::string_view str);                     // an empty cell: "", " ", "_null"
int TryToConvertStringToInt(std::string_view str);                 // 0 for what is no number
List<int> SplitStringToIds(std::string_view str, char sep = ',');  // leaves out what is no number
// Groups of ids, as "(1,2),(3)".
List<List<int>> SplitStringToIdArrays(const std::string& str, char sepBase, char sepLeft, char sepRight);
std::string JoinIdsToString(const List<int>& ids, char sep);

// ---- texts ----
std::string CarveEndNum(const std::string& str);  // "level12" without its number
bool IsStringRepeatAnyCha(std::string_view str);  // whether a character stands in it twice
inline bool StringEqual(std::string_view type1, std::string_view type2) { return Lower(type1) == Lower(type2); }
// Whether one of the two texts begins or ends with the other, whichever is the longer one.
inline bool StartsWithOptimize(std::string_view a, std::string_view b) { return a.starts_with(b) || b.starts_with(a); }
inline bool EndsWithOptimize(std::string_view a, std::string_view b) { return a.ends_with(b) || b.ends_with(a); }
inline bool StartsWithOptimize(std::string_view a, char ch) { return a.starts_with(ch); }
inline bool EndsWithOptimize(std::string_view a, char ch) { return a.ends_with(ch); }
std::pair<std::string, int> ParseHost(std::string_view host);  // "address:port"

// Bad words hide behind look-alikes: 0 for o, 1 for i or l.
List<int> KMPSearch(std::string_view text, std::string_view pattern);  // where it begins, in characters

// ---- key-value texts ----
using Texts = Dict<std::string, std::string>;
std::string DictionaryToString(const Texts& maps);  // "a=1&b=2", nothing escaped
Texts StringToDictionary(std::string_view param);   // leaves out a pair with two "="; a key given twice is an error
std::string DictionaryToJsonStr(const Texts& maps);
Texts JsonStrToDictionary(std::string_view param);  // other values than texts as their JSON
inline std::string ToJsonFormatString(const std::string& origin) { return '"' + origin + '"'; }

// ---- bytes ----
std::string CompressToArray(std::string_view data);  // raw DEFLATE and a 0 behind it
std::string DecompressToArray(std::string_view data);

// ---- nobody calls these yet ----
template <class C> auto CollectionToArray(const C& col) {
    return List<std::decay_t<decltype(*col.begin())>>(col.begin(), col.end());
}
template <class C, class F> void ForEachIndex(const C& enumerable, F handler) {
    int index = 0;
    for (auto& one : enumerable) handler(one, index++);
}
template <class T> void TakeRefHandleAndClearSrc(T& src, T& dest) { dest = std::exchange(src, T{}); }
inline int Bool2Int(bool b) { return b; }
inline bool Int2Bool(int i) { return i != 0; }
bool SameCharForBadWord(char32_t a, char32_t b);
}  // namespace GameUtils
