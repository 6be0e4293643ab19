// A Ref that says who holds it, to find out what still refers to an object.
#pragma once
#include <memory>
#include <string>

#include "engine/core/Object.h"

class WeakRef : public Ref<Object> {
public:
    WeakRef() = default;
    WeakRef(const std::string& type, const Ref<Object>& object);  // the kind of its holder
    static int GetRefCount(const Ref<Object>& object);
    static void DebugObjectReferents();  // logs who holds what is still there

private:
    struct Owner {
        Ref<Object> object;
        std::string type;
    };
    std::shared_ptr<const Owner> _owner;  // of all that are alike: its count is theirs
    static inline std::vector<std::weak_ptr<const Owner>> referents;
};
