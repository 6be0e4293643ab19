/*
 * Counts lives and frees objects once nobody pins their memory. Life draws a numbered slot from a
 * shared table, and ending it raises the slot's number, so older handles no longer match. Retire
 * ends the life, then deletes the object or parks it in pinned until Pin::release; RetireLater
 * queues it for RetireEnded.
 */
#include "engine/core/Object.h"

#include <algorithm>
#include <typeinfo>

#include <cxxabi.h>

namespace engine {
namespace {
struct Slots {
    std::vector<uint32_t> born{0};  // slot 0 stands for no object
    std::vector<uint32_t> free;
};
Slots& slots() {
    static auto* s = new Slots;  // outlives every static object
    return *s;
}
std::vector<const Object*>& pinned() {                  // retired, but some function still holds their memory
    static auto* all = new std::vector<const Object*>;  // outlives every static object
    return *all;
}
}  // namespace

Life::Life() {
    Slots& s = slots();
    if (s.free.empty()) {
        s.free.push_back(static_cast<uint32_t>(s.born.size()));
        s.born.push_back(1);
        // push_back may have moved the array, so the pointer that handles read is set anew.
        lives = s.born.data();
    }
    slot = s.free.back();
    s.free.pop_back();
    born = lives[slot];
}

Life::~Life() {
    end();
    slots().free.push_back(slot);
}

void Life::end() {
    // Retire ends the life and the destructor asks again; the second call changes nothing.
    if (!over()) ++lives[slot];
}
}  // namespace engine

void Object::Retire(Object* o) {
    if (!o || o->retired_) return;
    o->life_.end();
    o->retired_ = true;
    if (o->pins_ == 0)
        delete o;
    else
        engine::pinned().push_back(o);
}

static std::vector<Object*>& ended() {
    static auto* all = new std::vector<Object*>;  // outlives every static object
    return *all;
}
void Object::RetireLater(Object* o) {
    o->life_.end();
    ended().push_back(o);
}
void Object::RetireEnded() {
    // Destructors may queue more objects, so the list is taken out before the walk, and the loop
    // runs until nothing new arrives.
    while (!ended().empty())
        for (Object* o : std::exchange(ended(), {})) Retire(o);
}

void Pin::release() {
    std::erase(engine::pinned(), o_);
    delete o_;
}

std::string Object::ClassName() const {
    char* name = abi::__cxa_demangle(typeid(*this).name(), nullptr, nullptr, nullptr);
    std::string text = name ? name : typeid(*this).name();
    std::free(name);
    return text;
}

std::vector<std::string> Object::StillPinned() {
    std::vector<std::string> names;
    for (const Object* o : engine::pinned()) names.push_back(o->ClassName());
    return names;
}
