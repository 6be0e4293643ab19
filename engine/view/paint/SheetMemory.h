// Memory for sheets, apart from the heap: they are large and soon gone, and among the pictures that stay they left
// holes of 60 MB. Any thread may use it.
#pragma once
#include <cstddef>

namespace paint {
struct SheetMemory {
    static void* Take(size_t bytes);
    static void Return(void* block, size_t bytes);
    static void GiveBack();  // to the system: what is kept for the next sheets
};

// For a vector.
template <class T> struct OnSheetMemory {
    using value_type = T;
    OnSheetMemory() = default;
    template <class U> OnSheetMemory(const OnSheetMemory<U>&) {}
    T* allocate(size_t count) { return static_cast<T*>(SheetMemory::Take(count * sizeof(T))); }
    void deallocate(T* block, size_t count) { SheetMemory::Return(block, count * sizeof(T)); }
    bool operator==(const OnSheetMemory&) const { return true; }
};
}  // namespace paint
