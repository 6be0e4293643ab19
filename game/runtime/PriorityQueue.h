// Queues that give what ranks first. Nobody has one yet.
#pragma once
#include <mutex>
#include <queue>
#include <set>

#include "engine/core/Error.h"
#include "engine/core/List.h"

// The highest first.
template <class T, class Less = std::less<T>> class PriorityQueue {
public:
    explicit PriorityQueue(Less comparer = {}) : heap(std::move(comparer)) {}
    void Push(T v) { heap.push(std::move(v)); }
    const T& Top() const {
        if (heap.empty()) throw Error("优先队列为空");
        return heap.top();
    }
    T Pop() {
        T top = Top();
        heap.pop();
        return top;
    }
    int Count() const { return static_cast<int>(heap.size()); }

private:
    std::priority_queue<T, std::vector<T>, Less> heap;
};

// The lowest first; for several threads. `forEach` may call the others.
template <class T, class Less = std::less<T>> class VPriorityQueue {
public:
    explicit VPriorityQueue(Less comparer = {}) : m_data(std::move(comparer)) {}
    void push(T t) {
        locked([&] { m_data.insert(std::move(t)); });
    }
    std::optional<T> top() const {
        return locked([&] { return m_data.empty() ? std::nullopt : std::optional<T>(*m_data.begin()); });
    }
    std::optional<T> pop() {
        return locked(
            [&] { return m_data.empty() ? std::nullopt : std::optional<T>(m_data.extract(m_data.begin()).value()); });
    }
    bool remove(const T& t) {
        return locked([&] {
            auto i = m_data.find(t);
            if (i == m_data.end()) return false;
            m_data.erase(i);
            return true;
        });
    }
    bool isExist(const T& t) const {
        return locked([&] { return m_data.contains(t); });
    }
    void clear() {
        locked([&] { m_data.clear(); });
    }
    int size() const {
        return locked([&] { return static_cast<int>(m_data.size()); });
    }
    List<T> toArray() const {
        return locked([&] { return List<T>(m_data.begin(), m_data.end()); });
    }
    template <class F> void forEach(F action) const {
        for (const T& t : toArray()) action(t);
    }

private:
    template <class F> auto locked(F f) const {
        std::lock_guard guard(lock);
        return f();
    }
    std::multiset<T, Less> m_data;
    mutable std::mutex lock;
};
