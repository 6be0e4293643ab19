#include "game/events/VEventManager.h"

#include <algorithm>

#include "engine/core/Log.h"

std::vector<void (*)()>& VEventObjectPool::clearers() {
    static std::vector<void (*)()> all;
    return all;
}

static std::vector<VEventDispatcher*>& dispatchers() {
    static std::vector<VEventDispatcher*> all;
    return all;
}

VEventDispatcher::VEventDispatcher(const char* (*name)()) : name(name) { dispatchers().push_back(this); }

// Backwards over those that are there now: what is added meanwhile is not called, what is removed is skipped.
template <class F> bool VEventDispatcher::walk(std::vector<Shared<VEventListener>>& list, F&& call) {
    bool any = false;
    ++dispactchingLevel;
    for (size_t i = list.size(); i-- > 0;) {
        if (i >= list.size()) continue;  // a Clear came in between
        Shared<VEventListener> l = list[i];
        if (l->IsDeleted()) continue;
        any = true;
        try {
            call(*l);
        } catch (const std::exception& e) {
            Log::Error("Exception in listener: " + engine::typeName(name()));
            Log::Error(e.what());
        }
    }
    if (--dispactchingLevel == 0) sweep();
    return any;
}

bool VEventDispatcher::dispatch(void* event) {
    return walk(listeners, [=](VEventListener& l) { l.call(event); });
}
void VEventDispatcher::provide(VEventListener* newcomer) {
    walk(providers, [=](VEventListener& l) { l.provide(newcomer); });
}

void VEventDispatcher::sweep() {
    auto deleted = [](auto& l) { return l->IsDeleted(); };
    std::erase_if(listeners, deleted);
    std::erase_if(providers, deleted);
}

void VEventDispatcher::AddListener(Shared<VEventListener> listener) {
    listener->eventType = this;
    (listener->call ? listeners : providers).push_back(std::move(listener));
}

void VEventDispatcher::RemoveListener(VEventListener* listener) {
    listener->MarkDeleted();
    if (dispactchingLevel == 0) sweep();
}

void VEventDispatcher::Clear() {
    for (auto* list : {&listeners, &providers}) {
        for (auto& l : *list) l->MarkDeleted();
        list->clear();
    }
}

Shared<VEventListener> VEventManager::listen(VEventDispatcher& type, Function<void(void*)> call) {
    auto l = Shared<VEventListener>::Make();
    l->call = std::move(call);
    type.AddListener(l);
    type.provide(l.get());
    return l;
}

Shared<VEventListener> VEventManager::observe(VEventDispatcher& type, Function<void(VEventListener*)> provide) {
    auto l = Shared<VEventListener>::Make();
    l->provide = std::move(provide);
    type.AddListener(l);
    engine::guard("provider", [&] { l->provide(nullptr); });
    return l;
}

void VEventManager::RemoveListener(const Shared<VEventListener>& listener) {
    if (listener) listener->eventType->RemoveListener(listener.get());
}

void VEventManager::Reset() {
    for (VEventDispatcher* d : dispatchers()) d->Clear();
}
