#include "engine/core/Text.h"

List<std::string> Split(std::string_view text, char at) {
    List<std::string> pieces;
    for (size_t from = 0;;) {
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
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c + 32);
    return out;
}
std::string Upper(std::string_view text) {
    std::string out(text);
    for (char& c : out)
        if (c >= 'a' && c <= 'z') c = static_cast<char>(c - 32);
    return out;
}

std::string Replace(std::string_view text, std::string_view old, std::string_view by) {
    std::string out;
    for (size_t from = 0;;) {
        size_t at = old.empty() ? text.npos : text.find(old, from);
        out.append(text.substr(from, at == text.npos ? at : at - from));
        if (at == text.npos) return out;
        out.append(by);
        from = at + old.size();
    }
}
