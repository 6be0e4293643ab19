#pragma once

// Where the lines of a text begin. One may end beside any wide letter and at blanks, but not before a closing mark, nor
// at the blank between a number and what it counts: "30 分钟".
class LineBreaks {
public:
    // Of letters side by side; `to` is the first that does not count.
    using WidthOf = std::function<float(size_t from, size_t to)>;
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
