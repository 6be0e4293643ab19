// A vector whose wrong indices are errors that the caller's boundary catches.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/core/Error.h"

// Adds bounds checks to a vector: indexing, front, back, RemoveAt and Take go through check, which
// throws an Error naming the index and the size. The base's other members, such as iterators and
// at, stay as the vector has them. Since the base is public and its operators are not virtual,
// access through a reference to std::vector goes unchecked.
template <class T> class List : public std::vector<T> {
    using Base = std::vector<T>;

public:
    using Base::Base;
    decltype(auto) operator[](size_t i) {
        check(i);
        return Base::operator[](i);
    }
    decltype(auto) operator[](size_t i) const {
        check(i);
        return Base::operator[](i);
    }
    decltype(auto) front() { return (*this)[0]; }
    decltype(auto) front() const { return (*this)[0]; }
    // On an empty list size() - 1 wraps to the largest size_t, which check refuses as index -1 of
    // 0.
    decltype(auto) back() { return (*this)[this->size() - 1]; }
    decltype(auto) back() const { return (*this)[this->size() - 1]; }

    int Count() const { return static_cast<int>(this->size()); }
    bool Has(int i) const { return i >= 0 && i < Count(); }
    int IndexOf(const T& value) const {
        auto i = std::find(this->begin(), this->end(), value);
        return i == this->end() ? -1 : static_cast<int>(i - this->begin());
    }
    bool Contains(const T& value) const { return IndexOf(value) >= 0; }
    bool Remove(const T& value) {  // the first one
        int i = IndexOf(value);
        if (i >= 0) this->erase(this->begin() + i);
        return i >= 0;
    }
    void RemoveAt(size_t i) {
        check(i);
        this->erase(this->begin() + static_cast<ptrdiff_t>(i));
    }
    T Take(size_t i) {  // removes it and gives it
        // Moves the element out before RemoveAt erases its emptied place; a wrong index throws
        // before anything has changed.
        T value = std::move((*this)[i]);
        RemoveAt(i);
        return value;
    }

private:
    void check(size_t i) const {
        if (i >= this->size()) [[unlikely]]
            engine::throwIndex(i, this->size());
    }
};
