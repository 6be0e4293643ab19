#include "engine/view/LineBreaks.h"

namespace {
bool isWide(char32_t c) { return c >= 0x2E80; }
bool isDigit(char32_t c) { return c >= '0' && c <= '9'; }
bool isClosing(char32_t c) {
    return std::u32string_view(U"，。！？、；：）》”’%…,.!?;:)】」").find(c) != std::u32string_view::npos;
}

// Lines of Chinese text read well when they end after a mark, and better than elsewhere around one of these little
// words.
bool endsPhrase(char32_t c) { return std::u32string_view(U"的了吗吧呢").find(c) != std::u32string_view::npos; }
bool beginsPhrase(char32_t c) {
    return std::u32string_view(U"即就和或在把让请也还都").find(c) != std::u32string_view::npos;
}
}  // namespace

std::vector<size_t> LineBreaks::Find(float width, int letterSize) const {
    std::vector<size_t> starts = fillLines(width);
    const bool wasBrokenOnce = starts.size() == 2 && text_[starts[1] - 1] != '\n';
    if (wasBrokenOnce) starts[1] = balanceTwoLines(width, letterSize).value_or(starts[1]);
    return starts;
}

std::vector<size_t> LineBreaks::fillLines(float width) const {
    std::vector<size_t> starts{0};
    size_t lastPossible = 0;
    for (size_t i = 0; i < text_.size(); ++i) {
        if (mayBreak(i)) lastPossible = i;
        if (text_[i] == '\n') {
            starts.push_back(i + 1);
            lastPossible = i + 1;
        } else if (width > 0 && text_[i] != ' ' && i > starts.back() && widthOf_(starts.back(), i + 1) > width) {
            if (lastPossible == starts.back() && isInLongWord(i)) lastPossible = i;
            if (lastPossible > starts.back()) starts.push_back(lastPossible);
        }
    }
    return starts;
}

// About equal, but rather after a mark. None when each way to part them is too wide.
std::optional<size_t> LineBreaks::balanceTwoLines(float width, int letterSize) const {
    std::optional<size_t> best;
    float least = 1e9f;
    for (size_t i = 1; i < text_.size(); ++i) {
        const float first = widthOf_(0, i), second = widthOf_(i, text_.size());
        const auto lost = first > width || second > width ? std::nullopt : lettersLost(i);
        if (!lost) continue;
        const float cost = std::fabs(first - second) + static_cast<float>(*lost * letterSize);
        if (cost >= least) continue;
        least = cost;
        best = i;
    }
    return best;
}

bool LineBreaks::mayBreak(size_t before) const {
    if (before == 0 || before >= text_.size() || isClosing(text_[before])) return false;
    const char32_t last = text_[before - 1], next = text_[before];
    if (last == ' ') return !(before > 1 && isDigit(text_[before - 2]) && isWide(next));
    return next != ' ' && (isWide(next) || isWide(last));
}

// Only players make up such words, for names: they are broken anywhere.
bool LineBreaks::isInLongWord(size_t letter) const {
    constexpr size_t longestWord = 10;
    size_t begin = letter, end = letter;
    auto isLong = [&] { return end - begin > longestWord; };
    while (!isLong() && begin > 0 && text_[begin - 1] != '\n' && !mayBreak(begin)) --begin;
    while (!isLong() && end < text_.size() && text_[end] != '\n' && !mayBreak(end)) ++end;
    return isLong();
}

// What a line that ends there loses against a better one, as if it were so much shorter. None: it cannot end there.
std::optional<int> LineBreaks::lettersLost(size_t before) const {
    if (!mayBreak(before)) return isInLongWord(before) ? std::optional(20) : std::nullopt;
    if (isClosing(text_[before - 1])) return 0;
    return endsPhrase(text_[before - 1]) || beginsPhrase(text_[before]) ? 7 : 10;
}
