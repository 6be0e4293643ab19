// A list that is made once and stays as it is. Up to N entries lie in it: most lists are so short, and need no memory
// of their own.
#pragma once
#include <array>
#include <initializer_list>
#include <span>

#include "engine/core/List.h"

template <class T, size_t N> class ShortList {
public:
    ShortList() = default;
    ShortList(std::initializer_list<T> entries) : ShortList(std::span(entries.begin(), entries.size())) {}
    ShortList(const List<T>& entries) : ShortList(std::span(entries.data(), entries.size())) {}

    const T* begin() const { return size_ <= N ? few_.data() : many_.data(); }
    const T* end() const { return begin() + size_; }
    size_t size() const { return size_; }
    bool empty() const { return size_ == 0; }
    const T& operator[](size_t i) const {
        if (i >= size_) [[unlikely]]
            engine::throwIndex(i, size_);
        return begin()[i];
    }
    const T& back() const { return (*this)[size_ - 1]; }
    int Count() const { return static_cast<int>(size_); }
    int IndexOf(const T& value) const {
        const T* at = std::find(begin(), end(), value);
        return at == end() ? -1 : static_cast<int>(at - begin());
    }
    bool Contains(const T& value) const { return IndexOf(value) >= 0; }
    friend bool operator==(const ShortList& a, const ShortList& b) { return std::ranges::equal(a, b); }

private:
    explicit ShortList(std::span<const T> entries) : size_(entries.size()) {
        if (size_ <= N)
            std::ranges::copy(entries, few_.begin());
        else
            many_.assign(entries.begin(), entries.end());
    }
    size_t size_ = 0;
    std::array<T, N> few_{};
    std::vector<T> many_;
};
