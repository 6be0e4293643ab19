// JSON on its way into a text. A record is written straight to it: a whole save takes a small part of a frame.
#pragma once
#include <algorithm>
#include <string>
#include <string_view>

class JsonWriter {
public:
    explicit JsonWriter(std::string memory = {}) : text_(std::move(memory)) {}  // of an old text, to be written over
    void Key(std::string_view key) {
        Text(key);
        *room(1) = ':';
        ++size_;
    }
    void Text(std::string_view value);                         // broken UTF-8 is replaced, never an error
    void Plain(std::string_view value) { add(value, false); }  // a number, true, null, or what is JSON already
    void Quoted(std::string_view value) { add(value, true); }  // a text that needs no other change
    void Open(char bracket) { add({&bracket, 1}, false); }
    void Close(char bracket) {
        *room(1) = bracket;
        ++size_;
    }

    size_t Size() const { return size_; }
    void CutBack(size_t size) { size_ = size; }
    std::string Finish() {
        text_.resize(size_);
        return std::move(text_);
    }

private:
    char* room(size_t count) {
        if (size_ + count > text_.size()) text_.resize(2 * text_.size() + count);
        return text_.data() + size_;
    }
    void add(std::string_view value, bool quoted) {
        char* to = room(value.size() + 3);
        if (size_ > 0 && to[-1] != '{' && to[-1] != '[' && to[-1] != ':') *to++ = ',';
        if (quoted) *to++ = '"';
        to = std::copy(value.begin(), value.end(), to);
        if (quoted) *to++ = '"';
        size_ = static_cast<size_t>(to - text_.data());
    }
    std::string text_;  // longer than what is written
    size_t size_ = 0;
};
