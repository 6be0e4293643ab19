// Handles that name their target by a number and say who holds them, to find out what still refers to an object.
// Nobody uses them yet.
#pragma once
#include <string>

#include "engine/core/Dict.h"
#include "engine/core/Object.h"
#include "engine/core/Pointers.h"

class MyObject : public Object {};

// `Target` is how the registry holds what is named: a plain object lives as long as a handle names it.
template <class Target> class BasicWeakRef {
public:
    struct Item {
        int count = 0;
        Target obj;
        Dict<std::string, int> owners;  // how many handles each kind of owner has
    };

    BasicWeakRef() = default;
    BasicWeakRef(const BasicWeakRef& other) { Copy(other); }
    BasicWeakRef& operator=(const BasicWeakRef&) = delete;
    ~BasicWeakRef() { Clear(); }

    void SetObject(const std::string& type, const Target& obj);  // `type` names the kind of its owner
    Target GetObject() const;
    template <class T> Ptr<T> GetObject() const { return dynamic_cast<T*>(GetObject().get()); }
    void Clear();
    BasicWeakRef& Copy(const BasicWeakRef& other);  // clears this one first, so a copy of itself is empty
    bool IsAlive() const { return objID != 0; }     // it names something, which may have been released
    bool Equal(const BasicWeakRef& other) const { return objID == other.objID; }
    static bool Equal(const BasicWeakRef& left, const BasicWeakRef& right) { return left.Equal(right); }
    int ObjID() const { return objID; }

    static int GetRefCount(const Target& obj);
    static Ptr<const Item> GetItem(int instID);
    static void ObjectReleased(const Target& obj);  // its handles find nothing from now on
    static void ClearAll();

    // To the log.
    void Print() const;
    static void DebugItemReferents(const Item& item);
    static void DebugObjectReferents();

private:
    static int IdOf(const Target& obj);  // 0 when no handle names it
    void IncRef(const Target& obj);
    void DecRef();

    int objID = 0;
    std::string type;
    static inline Dict<int, Item> referents;
    static inline int lastId = 0;
};

using WeakRef = BasicWeakRef<Shared<MyObject>>;
using WeakRefItem = WeakRef::Item;
using WeakRefEngine = BasicWeakRef<Ref<Object>>;
using WeakRefEngineItem = WeakRefEngine::Item;

template <class T> using WeakHashSet = Set<T>;  // an ordinary set, in spite of its name: it holds what is in it
