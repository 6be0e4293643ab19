// Texts that are written out letter by letter. Their tags are whole at every moment.
#pragma once

class Text;

// Makes the label's font smaller, for good, when the whole text would be too high for it. Leaves the label empty.
void FitFont(Text& label, const std::string& whole);

// Shows a beginning of the text, which grows.
class PlainReveal {
public:
    explicit PlainReveal(const std::string& whole) : _whole(Characters(whole)) {}
    bool IsComplete() const { return _position == _whole.size(); }
    const std::string& Next();  // with one more letter

private:
    std::u32string _whole;
    size_t _position = 0;
    std::string _shown;
};

// Shows the whole text from the start, so that no line jumps; what has not come yet is transparent.
class LaidOutReveal {
public:
    explicit LaidOutReveal(const std::string& whole) : _content(Characters(whole)) { ReplaceColor(); }
    bool IsComplete() const { return _position >= _content.size(); }
    std::string Next();  // with one more letter

private:
    void ReplaceColor();
    void CompleteRichText();
    bool Open(const std::string& tag);
    void Close(const std::string& tag);

    std::u32string _content;    // with all colours hidden
    List<std::string> _colors;  // their tags as they were written
    size_t _position = 0;
    std::string _revealed;
    std::string _closing, _reopening;  // of the tags that are open at _position
};
