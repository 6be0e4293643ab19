#pragma once

// Where the lines of a text begin. One may end between any two wide letters and at blanks, but not before a closing
// mark, and a number stays with the word that it counts: "30 分钟".
class LineBreaks {
public:
    using WidthOf = std::function<float(size_t from, size_t to)>;  // of these letters side by side, without the last
    LineBreaks(std::u32string text, WidthOf widthOf) : text_(std::move(text)), widthOf_(std::move(widthOf)) {}

    std::vector<size_t> Find(float width, int letterSize) const;  // 0: lines break only where the text says so

private:
    std::vector<size_t> fillLines(float width) const;
    std::optional<size_t> balanceTwoLines(float width, int letterSize) const;
    bool mayBreak(size_t before) const;
    bool isInLongWord(size_t letter) const;
    std::optional<int> lettersLost(size_t before) const;

    std::u32string text_;
    WidthOf widthOf_;
};
