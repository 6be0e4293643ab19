#include "game/events/VGameEvent.h"

void VEventObjectPool::Free(void* e, bool reuse) {
    if (!reuse || spare_) return end_(e);
    if (!std::exchange(known_, true)) next_ = std::exchange(all, this);
    spare_ = e;
}

void VEventObjectPool::Clear() {
    for (auto* pool = all; pool; pool = pool->next_)
        if (pool->spare_) pool->end_(std::exchange(pool->spare_, nullptr));
}
