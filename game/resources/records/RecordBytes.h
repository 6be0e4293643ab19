// Little-endian numbers and texts in a row. What is read may be damaged: nothing is taken that is not there.
#pragma once
#include <cstring>
#include <string>

#include "engine/core/Error.h"

class RecordBytes {
public:
    RecordBytes() = default;
    explicit RecordBytes(std::string bytes) : bytes_(std::move(bytes)) {}
    bool IsEmpty() const { return bytes_.empty(); }
    std::string Take() { return std::move(bytes_); }  // megabytes: no copy

    template <class N> N Number() {
        N number;
        std::memcpy(&number, take(sizeof number), sizeof number);
        return number;
    }
    int Count() {  // of things that take a byte each, at least
        const auto count = Number<int32_t>();
        if (count < 0 || static_cast<size_t>(count) > bytes_.size() - at_) throw Error("the data is damaged");
        return count;
    }
    std::string Text(int length) { return {take(static_cast<size_t>(length)), static_cast<size_t>(length)}; }

    void Reserve(size_t length) { bytes_.reserve(length); }
    template <class N> void Add(N number) { bytes_.append(reinterpret_cast<const char*>(&number), sizeof number); }
    void AddText(const std::string& text) { bytes_ += text; }

private:
    const char* take(size_t length) {
        if (length > bytes_.size() - at_) throw Error("the data is too short");
        return bytes_.data() + std::exchange(at_, at_ + length);
    }
    std::string bytes_;
    size_t at_ = 0;
};
