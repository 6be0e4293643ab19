// Objects that are used again instead of made anew. Nobody has such a pool yet.
#pragma once
#include <deque>

#include "engine/core/Callback.h"
#include "engine/core/List.h"
#include "engine/core/Pointers.h"

// The last one back is the first out. T has a Reset of its own.
template <class T> class VObjPool {
public:
    explicit VObjPool(Callback<T&> resetAction = {}, Callback<T&> initAction = {})
        : resetAction(std::move(resetAction)), initAction(std::move(initAction)) {}
    void Init(int preCreateCount) {
        for (; preCreateCount > 0; --preCreateCount) Store(Create());
    }
    Own<T> New() {
        if (objects.empty()) return Create();
        Own<T> object = objects.Take(objects.size() - 1);
        resetAction(*object);
        return object;
    }
    void Store(Own<T> object) {
        object->Reset();
        objects.push_back(std::move(object));
    }
    void Clear() { objects.clear(); }

private:
    Own<T> Create() {
        auto object = Own<T>::Make();
        initAction(*object);
        return object;
    }
    List<Own<T>> objects;
    Callback<T&> resetAction, initAction;
};

// Keeps what it hands out, and hands out the same again, in the same order, after each ResetAll.
template <class T> class ObjPoolUniform {
public:
    explicit ObjPoolUniform(Callback<T&> resetAction = {}, Callback<T&> initAction = {})
        : resetAction(std::move(resetAction)), initAction(std::move(initAction)) {}
    T& New() {
        bool isNew = nextIndex == objects.size();
        T& object = isNew ? objects.emplace_back() : objects[nextIndex];
        ++nextIndex;
        (isNew ? initAction : resetAction)(object);
        return object;
    }
    void ResetAll() { nextIndex = 0; }

private:
    std::deque<T> objects;
    size_t nextIndex = 0;
    Callback<T&> resetAction, initAction;
};

// The first one back is the first out. Keeps no more than its size; 0 keeps all.
template <class T> class EasyPool {
public:
    EasyPool(size_t poolSize, Function<T()> creator, Callback<T&> cleaner = {}, Callback<T&> destroyer = {})
        : m_size(poolSize),
          m_creator(std::move(creator)),
          m_cleaner(std::move(cleaner)),
          m_destroyer(std::move(destroyer)) {}
    T Pop() { return m_pool.empty() ? m_creator() : m_pool.Take(0); }
    void Push(T inst) {
        m_cleaner(inst);
        if (m_size == 0 || m_pool.size() < m_size)
            m_pool.push_back(std::move(inst));
        else
            m_destroyer(inst);
    }

private:
    List<T> m_pool;
    size_t m_size;
    Function<T()> m_creator;
    Callback<T&> m_cleaner, m_destroyer;
};
