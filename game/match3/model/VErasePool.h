// Used segments and animation records, kept by type for their next use.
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
}  // namespace VMatch3
