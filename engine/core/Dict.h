// Maps and sets that keep the order of insertion: in many places that order is behaviour. Small ones are searched from
// the front; from a dozen entries on an index of hashes does it.
#pragma once
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Ptr.h"

namespace engine {
inline size_t mix(uint64_t v) { return static_cast<size_t>((v ^ (v >> 32)) * 0x9E3779B97F4A7C15u >> 20); }
size_t hashText(std::string_view text);

template <class K> size_t hashOf(const K& k) {
    if constexpr (std::is_integral_v<K> || std::is_enum_v<K>)
        return mix(static_cast<uint64_t>(k));
    else if constexpr (std::is_pointer_v<K>)
        return mix(reinterpret_cast<uintptr_t>(k));
    else if constexpr (std::is_convertible_v<const K&, std::string_view>)
        return hashText(k);
    else
        return k.Hash();  // a key type of our own says how
}

// Positions by hash, with open addressing: knows the first `known` entries, and starts again after a removal.
class HashIndex {
public:
    static constexpr size_t Worth = 12;
    size_t known() const { return slots_.empty() ? 0 : known_; }  // a moved one has no slots
    bool full() const { return known_ * 2 >= slots_.size(); }
    void clear() {
        known_ = 0;
        slots_.clear();
    }
    void restart(size_t entries);
    void add(size_t hash);  // of the next entry

    struct Walk {  // the positions that may hold a key, one after the other; -1 ends them
        const std::vector<uint32_t>& slots;
        size_t at;
        int64_t next() { return static_cast<int64_t>(slots[at++ & (slots.size() - 1)]) - 1; }
    };
    Walk walk(size_t hash) const { return {slots_, hash}; }

private:
    std::vector<uint32_t> slots_;  // position + 1; 0 is free
    size_t known_ = 0;
};

template <class Items, class KeyOf, class K>
int64_t position(const Items& items, HashIndex& index, KeyOf key, const K& k) {
    size_t n = items.size();
    if (n < HashIndex::Worth) {
        for (size_t i = 0; i < n; ++i)
            if (key(items[i]) == k) return static_cast<int64_t>(i);
        return -1;
    }
    while (index.known() < n) {
        if (index.full()) index.restart(n);
        index.add(hashOf(key(items[index.known()])));
    }
    auto walk = index.walk(hashOf(k));
    for (;;) {
        int64_t i = walk.next();
        if (i < 0 || key(items[static_cast<size_t>(i)]) == k) return i;
    }
}

// A vector whose elements stay where they are until they are removed: game code holds one entry while it adds others.
template <class T> class Nodes {
    std::vector<std::unique_ptr<T>> all_;
    template <class E> struct Iterator {
        using difference_type = ptrdiff_t;
        using value_type = T;
        const std::unique_ptr<T>* at = nullptr;
        E& operator*() const { return **at; }
        E* operator->() const { return at->get(); }
        Iterator& operator++() {
            ++at;
            return *this;
        }
        Iterator operator++(int) { return {at++}; }
        Iterator operator+(ptrdiff_t n) const { return {at + n}; }
        Iterator operator-(ptrdiff_t n) const { return {at - n}; }
        bool operator==(const Iterator&) const = default;
    };

public:
    Nodes() = default;
    Nodes(const Nodes& o) {
        all_.reserve(o.all_.size());
        for (auto& e : o.all_) all_.push_back(std::make_unique<T>(*e));
    }
    Nodes(Nodes&&) noexcept = default;
    Nodes& operator=(Nodes o) noexcept {
        all_.swap(o.all_);
        return *this;
    }
    size_t size() const { return all_.size(); }
    bool empty() const { return all_.empty(); }
    void clear() { all_.clear(); }
    T& operator[](size_t i) { return *all_[i]; }
    const T& operator[](size_t i) const { return *all_[i]; }
    template <class... A> T& add(A&&... a) { return *all_.emplace_back(std::make_unique<T>(std::forward<A>(a)...)); }
    void removeAt(int64_t i) { all_.erase(all_.begin() + i); }
    template <class F> void removeWhere(F f) {
        std::erase_if(all_, [&](auto& e) { return f(*e); });
    }
    Iterator<T> begin() { return {all_.data()}; }
    Iterator<T> end() { return {all_.data() + all_.size()}; }
    Iterator<const T> begin() const { return {all_.data()}; }
    Iterator<const T> end() const { return {all_.data() + all_.size()}; }
};
}  // namespace engine

template <class K, class V> class Dict {
    using Items = engine::Nodes<std::pair<K, V>>;

public:
    using key_type = K;
    using mapped_type = V;
    Dict() = default;
    Dict(std::initializer_list<std::pair<K, V>> items) {
        for (auto& i : items) (*this)[i.first] = i.second;
    }

    V& operator[](const K& k) {  // makes it when it is not there
        auto i = at(k);
        return i < 0 ? items_.add(k, V{}).second : items_[static_cast<size_t>(i)].second;
    }
    V& At(const K& k) { return const_cast<V&>(std::as_const(*this).At(k)); }
    const V& At(const K& k) const {  // an error when it is not there
        auto i = at(k);
        if (i < 0) engine::throwKey();
        return items_[static_cast<size_t>(i)].second;
    }
    V Get(const K& k, V otherwise = {}) const {
        auto i = at(k);
        return i < 0 ? otherwise : items_[static_cast<size_t>(i)].second;
    }
    Ptr<const V> Find(const K& k) const {
        auto i = at(k);
        return i < 0 ? nullptr : &items_[static_cast<size_t>(i)].second;
    }
    Ptr<V> Find(const K& k) { return const_cast<V*>(std::as_const(*this).Find(k).get()); }
    bool Has(const K& k) const { return at(k) >= 0; }
    bool Remove(const K& k) {
        auto i = at(k);
        if (i >= 0) {
            items_.removeAt(i);
            index_.clear();
        }
        return i >= 0;
    }
    template <class F> void RemoveWhere(F f) {
        items_.removeWhere([&](auto& i) { return f(i.first, i.second); });
        index_.clear();
    }
    void Clear() {
        items_.clear();
        index_.clear();
    }
    int Count() const { return static_cast<int>(items_.size()); }
    bool Empty() const { return items_.empty(); }
    auto begin() { return items_.begin(); }
    auto end() { return items_.end(); }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

private:
    int64_t at(const K& k) const {
        return engine::position(items_, index_, [](auto& item) -> const K& { return item.first; }, k);
    }
    Items items_;
    mutable engine::HashIndex index_;
};

template <class T> class Set {
public:
    using key_type = T;
    Set() = default;
    Set(std::initializer_list<T> items) {
        for (auto& i : items) Add(i);
    }
    bool Add(const T& v) {  // false when it was there
        if (Has(v)) return false;
        items_.push_back(v);
        return true;
    }
    bool Has(const T& v) const { return at(v) >= 0; }
    bool Remove(const T& v) {
        auto i = at(v);
        if (i >= 0) {
            items_.erase(items_.begin() + i);
            index_.clear();
        }
        return i >= 0;
    }
    void Clear() {
        items_.clear();
        index_.clear();
    }
    int Count() const { return static_cast<int>(items_.size()); }
    bool Empty() const { return items_.empty(); }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

private:
    int64_t at(const T& v) const {
        return engine::position(items_, index_, [](const T& item) -> const T& { return item; }, v);
    }
    std::vector<T> items_;
    mutable engine::HashIndex index_;
};
