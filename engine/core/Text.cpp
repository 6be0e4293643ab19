/*
 * Cuts, joins and converts text byte by byte, apart from Characters and Utf8, which go between
 * UTF-8 and whole characters. Results are new strings, except that Trim returns a view into its
 * input, which must outlive it. Characters walks the bytes through next, which moves on by at
 * least one byte, so the walk ends on broken input too.
 */
#include "engine/core/Text.h"

List<std::string> Split(std::string_view text, char at) {
    List<std::string> pieces;
    pieces.reserve(static_cast<size_t>(std::ranges::count(text, at)) + 1);
    for (size_t from = 0;;) {
        // A text that ends with `at` gets one more empty piece: "a," gives "a" and "".
        size_t end = std::min(text.find(at, from), text.size());
        pieces.emplace_back(text.substr(from, end - from));
        if (end == text.size()) return pieces;
        from = end + 1;
    }
}

std::string Join(const List<std::string>& pieces, std::string_view between) {
    std::string all;
    for (size_t i = 0; i < pieces.size(); ++i) all.append(i ? between : "").append(pieces[i]);
    return all;
}

std::string_view Trim(std::string_view text) {
    constexpr const char* blanks = " \t\r\n\v\f";
    size_t first = text.find_first_not_of(blanks);
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::string Lower(std::string_view text) {
    std::string out(text);
    for (char& c : out)
        c = static_cast<char>(c + (c >= 'A' && c <= 'Z' ? 32 : 0));  // without a branch: many in one step
    return out;
}
std::string Upper(std::string_view text) {
    std::string out(text);
    for (char& c : out) c = static_cast<char>(c - (c >= 'a' && c <= 'z' ? 32 : 0));
    return out;
}

std::string Replace(std::string_view text, std::string_view old, std::string_view by) {
    std::string out;
    for (size_t from = 0;;) {
        // An empty `old` would match without moving on, so the text is returned as it is. Inserted
        // text isn't searched again.
        size_t at = old.empty() ? text.npos : text.find(old, from);
        out.append(text.substr(from, at == text.npos ? at : at - from));
        if (at == text.npos) return out;
        out.append(by);
        from = at + old.size();
    }
}

// The character that begins at `at`, which moves behind it.
static char32_t next(std::string_view t, size_t& at) {
    auto first = static_cast<unsigned char>(t[at++]);
    if (first < 0x80) return first;
    int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    char32_t c = first & (0x3F >> more);
    // `at` moves past the following bytes only on success; after a broken character, reading
    // resumes right behind its first byte.
    size_t end = at;
    for (int i = 0; i < more; ++i) {
        if (end == t.size() || (t[end] & 0xC0) != 0x80) return 0xFFFD;
        c = c << 6 | (t[end++] & 0x3F);
    }
    constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};
    // Refuses longer forms than needed, such as C0 80 for 0, and also surrogates and numbers above
    // 10FFFF.
    if (first < 0xC0 || first >= 0xF8 || c < least[more] || c > 0x10FFFF || (c >= 0xD800 && c < 0xE000)) return 0xFFFD;
    at = end;
    return c;
}

std::u32string Characters(std::string_view utf8) {
    std::u32string all;
    for (size_t at = 0; at < utf8.size();) all += next(utf8, at);
    return all;
}

std::string Utf8(std::u32string_view characters) {
    std::string out;
    for (char32_t c : characters) {
        int more = c < 0x80 ? 0 : c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
        constexpr int lead[] = {0, 0xC0, 0xE0, 0xF0};
        // U+20AC has more = 2 and gives E2 here, then 82 and AC.
        out += static_cast<char>(lead[more] | static_cast<int>(c >> 6 * more));
        while (more-- > 0) out += static_cast<char>(0x80 | static_cast<int>(c >> 6 * more & 0x3F));
    }
    return out;
}
