#include "game/runtime/GameUtils/Data.h"

#include <zlib.h>

#include "engine/data/Json.h"

namespace GameUtils {
bool IsConfigStringNull(std::string_view str) {
    str = Trim(str);
    return str.empty() || str == "_null";
}

int TryToConvertStringToInt(std::string_view str) {
    try {
        return str.empty() ? 0 : ParseInt(str);
    } catch (const Error& e) {
        Log::Warning(e.what());
        return 0;
    }
}

List<int> SplitStringToIds(std::string_view str, char sep) {
    List<int> ids;
    for (int id; auto& part : Split(str, sep))
        if (::TryParse(part, id)) ids.push_back(id);
    return ids;
}

List<List<int>> SplitStringToIdArrays(const std::string& str, char sepBase, char sepLeft, char sepRight) {
    List<List<int>> groups;
    std::string plain = str;
    std::replace(plain.begin(), plain.end(), sepRight, sepBase);
    for (auto& part : Split(plain, sepLeft)) {
        List<int> ids = SplitStringToIds(part, sepBase);
        if (!ids.empty()) groups.push_back(std::move(ids));
    }
    return groups;
}

std::string JoinIdsToString(const List<int>& ids, char sep) {
    List<std::string> parts;
    for (int id : ids) parts.push_back(std::to_string(id));
    return Join(parts, std::string_view(&sep, 1));
}

std::string CarveEndNum(const std::string& str) {
    static constexpr char32_t numbers[][2] = {
        {'0', '9'},       {0xB2, 0xB3},     {0xB9, 0xB9},     {0xBC, 0xBE},     {0x2070, 0x2089}, {0x2150, 0x2189},
        {0x2460, 0x249B}, {0x24EA, 0x24FF}, {0x2776, 0x2793}, {0x3007, 0x3007}, {0x3021, 0x3029}, {0xFF10, 0xFF19},
    };
    auto isNumber = [](char32_t c) {
        return std::any_of(std::begin(numbers), std::end(numbers), [&](auto& r) { return c >= r[0] && c <= r[1]; });
    };
    std::u32string all = Characters(str);
    while (!all.empty() && isNumber(all.back())) all.pop_back();
    return Utf8(all);
}

bool IsStringRepeatAnyCha(std::string_view str) {
    std::u32string all = Characters(str);
    std::sort(all.begin(), all.end());
    return std::adjacent_find(all.begin(), all.end()) != all.end();
}

std::pair<std::string, int> ParseHost(std::string_view host) {
    List<std::string> parts = Split(host, ':');
    return {parts[0], ParseInt(parts[1])};
}

// ---- look-alikes ----

static char32_t plainLook(char32_t c) {
    if (c >= 'A' && c <= 'Z') c += 32;
    return c == 'o' ? '0' : c == 'i' || c == 'l' ? '1' : c;
}
static std::u32string plainLook(std::string_view text) {
    std::u32string all = Characters(text);
    for (char32_t& c : all) c = plainLook(c);
    return all;
}

bool SameCharForBadWord(char32_t a, char32_t b) { return plainLook(a) == plainLook(b); }

List<int> KMPSearch(std::string_view text, std::string_view pattern) {
    if (pattern.empty()) return text.empty() ? List<int>{0} : List<int>{};  // found in an empty text only
    std::u32string in = plainLook(text), wanted = plainLook(pattern);
    List<int> found;
    for (size_t at = in.find(wanted); at != in.npos; at = in.find(wanted, at + 1))
        found.push_back(static_cast<int>(at));
    return found;
}

// ---- key-value texts ----

std::string DictionaryToString(const Texts& maps) {
    List<std::string> pairs;
    for (auto& [key, value] : maps) pairs.push_back(key + "=" + value);
    return Join(pairs, "&");
}

Texts StringToDictionary(std::string_view param) {
    Texts maps;
    for (auto& part : Split(param, '&')) {
        List<std::string> pieces = Split(part, '=');
        if (pieces.size() > 2) continue;
        if (maps.Has(pieces[0])) throw Error("key given twice: " + pieces[0]);
        maps[pieces[0]] = pieces.size() == 2 ? pieces[1] : "";
    }
    return maps;
}

std::string DictionaryToJsonStr(const Texts& maps) {
    Json all = Json::object();
    for (auto& [key, value] : maps) Append(all, key, value);
    return PrintJson(all);
}

Texts JsonStrToDictionary(std::string_view param) {
    Texts maps;
    Json all = ParseJson(param);
    if (!all.is_object()) return maps;
    for (auto& [key, value] : all.items()) maps[key] = value.is_string() ? value.get<std::string>() : PrintJson(value);
    return maps;
}

// ---- bytes ----

static constexpr int rawDeflate = -MAX_WBITS;

static z_stream reading(std::string_view data) {
    z_stream s{};
    s.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(data.data()));
    s.avail_in = static_cast<uInt>(data.size());
    return s;
}

std::string CompressToArray(std::string_view data) {
    z_stream s = reading(data);
    deflateInit2(&s, Z_DEFAULT_COMPRESSION, Z_DEFLATED, rawDeflate, MAX_MEM_LEVEL, Z_DEFAULT_STRATEGY);
    std::string out(deflateBound(&s, s.avail_in) + 1, '\0');
    s.next_out = reinterpret_cast<Bytef*>(out.data());
    s.avail_out = static_cast<uInt>(out.size());
    deflate(&s, Z_FINISH);
    out.resize(s.total_out + 1);
    deflateEnd(&s);
    return out;
}

std::string DecompressToArray(std::string_view data) {
    z_stream s = reading(data);
    inflateInit2(&s, rawDeflate);
    std::string out;
    int result = Z_OK;
    while (result == Z_OK) {
        char part[16384];
        s.next_out = reinterpret_cast<Bytef*>(part);
        s.avail_out = sizeof part;
        result = inflate(&s, Z_NO_FLUSH);
        out.append(part, sizeof part - s.avail_out);
    }
    inflateEnd(&s);
    if (result != Z_STREAM_END) throw Error("no DEFLATE stream");
    return out;
}
}  // namespace GameUtils
