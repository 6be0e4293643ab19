// The smallest first. Holds things that somebody else owns, ordered by their `int Compare(const T& other) const`.
// Equal ones come in the order that exactly these steps give them, so that a replay has the same. Nobody uses it yet.
#pragma once
#include <utility>
#include <vector>

template <class T> class VMinHeap {
public:
    void Push(T* t) {
        _list.push_back(t);
        HeapifyUp(_list.size() - 1);
    }
    T* Pop() {  // null when empty
        if (_list.empty()) return nullptr;
        T* min = std::exchange(_list[0], _list.back());
        _list.pop_back();
        HeapifyDown(0);
        return min;
    }
    T* GetMin() const { return _list.empty() ? nullptr : _list[0]; }
    int Count() const { return static_cast<int>(_list.size()); }
    // In no order. The action may change all of them alike, but neither add nor remove any.
    template <class F> void Traverse(F action) const {
        for (T* t : _list) action(*t);
    }

private:
    bool less(size_t a, size_t b) const { return _list[a]->Compare(*_list[b]) < 0; }
    void HeapifyUp(size_t i) {
        for (size_t parent; i > 0 && less(i, parent = (i - 1) / 2); i = parent) std::swap(_list[i], _list[parent]);
    }
    void HeapifyDown(size_t i) {
        for (size_t smallest = i;; i = smallest) {
            for (size_t child : {2 * i + 1, 2 * i + 2})
                if (child < _list.size() && less(child, smallest)) smallest = child;
            if (smallest == i) return;
            std::swap(_list[i], _list[smallest]);
        }
    }
    std::vector<T*> _list;
};
