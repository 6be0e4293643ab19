// Used segments, animation records and messages, kept by type for their next use.
#pragma once
#include <memory>
#include <vector>

namespace VMatch3 {
class IEraseReusableItem {
public:
    virtual ~IEraseReusableItem() = default;
    virtual void Reuse() = 0;  // back to the state of a new one

private:
    friend class VErasePool;
    std::vector<std::unique_ptr<IEraseReusableItem>>* home_ = nullptr;
};

class VErasePool {
public:
    static constexpr size_t MAX_CATCH = 200;  // of one type

    // Whoever gets an item owns it until Put.
    template <class T> static T* Get() {
        auto& stack = stackOf<T>();
        if (stack.empty()) {
            T* made = new T;
            made->home_ = &stack;
            return made;
        }
        T* item = static_cast<T*>(stack.back().release());
        stack.pop_back();
        item->Reuse();
        return item;
    }
    static void Put(IEraseReusableItem* item) {
        std::unique_ptr<IEraseReusableItem> back(item);
        if (item->home_ && item->home_->size() < MAX_CATCH) item->home_->push_back(std::move(back));
    }
    static void Clear() {
        for (auto* stack : stacks_) stack->clear();
    }

private:
    using Stack = std::vector<std::unique_ptr<IEraseReusableItem>>;
    template <class T> static Stack& stackOf() {
        static Stack& stack = *stacks_.emplace_back(new Stack);
        return stack;
    }
    static inline std::vector<Stack*> stacks_;
};

// Memory for std::allocate_shared: whatever is let go serves the next one. A blast sends a hundred messages at once,
// and the system keeps only few pieces at hand.
template <class T> class VEraseMemory {
public:
    using value_type = T;
    VEraseMemory() = default;
    template <class U> VEraseMemory(const VEraseMemory<U>&) {}
    bool operator==(const VEraseMemory&) const { return true; }

    T* allocate(size_t) {
        if (unused().empty()) return static_cast<T*>(::operator new(sizeof(T)));
        T* piece = unused().back();
        unused().pop_back();
        return piece;
    }
    void deallocate(T* piece, size_t) { unused().push_back(piece); }

private:
    static std::vector<T*>& unused() {
        static std::vector<T*>& all = *new std::vector<T*>;  // until the last board has gone, whenever that is
        return all;
    }
};
}  // namespace VMatch3
