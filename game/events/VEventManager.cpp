#include "game/events/VEventManager.h"

static std::vector<VEventDispatcher*>& dispatchers() {
    static std::vector<VEventDispatcher*> all;
    return all;
}

VEventDispatcher::VEventDispatcher(const char* (*name)()) : name(name) { dispatchers().push_back(this); }

// Backwards over those that are there now: what is added meanwhile is not called, what is removed is skipped. Until the
// outermost walk is over the lists only grow.
template <class Call> bool VEventDispatcher::walk(Listeners& list, Call call) {
    bool any = false;
    ++dispactchingLevel;
    for (size_t i = list.size(); i-- > 0;) {
        VEventListener& l = *list[i];
        if (l.over()) {
            l._isDeleted = anyDeleted = true;  // its owner may have gone without a word
            continue;
        }
        any |= guarded([&] { call(l); });
    }
    --dispactchingLevel;
    sweep();
    return any;
}

template <class Call> bool VEventDispatcher::guarded(Call call) {
    try {
        call();
        return true;
    } catch (...) {
        engine::caught(("Exception in listener: " + engine::typeName(name())).c_str());
        return false;
    }
}

bool VEventDispatcher::dispatch(void* event) {
    return walk(listeners, [=](VEventListener& l) { l.call(event); });
}
void VEventDispatcher::notify() {
    walk(providers, [](VEventListener& l) { l.provide(nullptr); });
}

void VEventDispatcher::sweep() {
    if (dispactchingLevel > 0 || !std::exchange(anyDeleted, false)) return;
    Listeners gone;  // what they hold ends when both lists are whole again, as that may send events
    auto leaves = [&gone](const Shared<VEventListener>& l) {
        if (l->_isDeleted) gone.push_back(l);
        return l->_isDeleted;
    };
    std::erase_if(listeners, leaves);
    std::erase_if(providers, leaves);
}

Shared<VEventListener> VEventDispatcher::Listen(Function<void(void*)> call) {
    auto newcomer = Shared<VEventListener>::Make();
    newcomer->eventType = this;
    newcomer->call = std::move(call);
    listeners.push_back(newcomer);
    walk(providers, [&](VEventListener& l) { l.provide(newcomer.get()); });
    return newcomer;
}

Shared<VEventListener> VEventDispatcher::ObserveListen(Function<void(VEventListener*)> provide) {
    auto provider = Shared<VEventListener>::Make();
    provider->eventType = this;
    provider->provide = std::move(provide);
    providers.push_back(provider);
    guarded([&] { provider->provide(nullptr); });
    return provider;
}

// Dialogs come last and go first: from the end theirs are found at once, and a home has hundreds.
void VEventDispatcher::RemoveListener(VEventListener& listener) {
    listener._isDeleted = true;
    if (dispactchingLevel > 0) {
        anyDeleted = true;
        return;
    }
    auto isIt = [&](const Shared<VEventListener>& l) { return l.get() == &listener; };
    for (auto* list : {&listeners, &providers})
        if (auto found = std::find_if(list->rbegin(), list->rend(), isIt); found != list->rend()) {
            list->erase(std::next(found).base());
            return;
        }
}

void VEventDispatcher::Clear() {
    for (auto* list : {&listeners, &providers})
        for (auto& l : *list) l->_isDeleted = anyDeleted = true;
    sweep();
}

void VEventManager::RemoveListener(const Shared<VEventListener>& listener) {
    if (listener) listener->eventType->RemoveListener(*listener);
}

void VEventManager::Reset() {
    for (VEventDispatcher* d : dispatchers()) d->Clear();
}
