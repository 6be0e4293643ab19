// Memory for pictures and for the sheets on which they are painted, apart from the heap: they are large, come and go,
// and left holes of 60 MB there. Any thread may use it.
#pragma once
#include <cstddef>

struct PixelMemory {
    static void* Take(size_t bytes);
    static void Return(void* block, size_t bytes);
    static void GiveBack();  // to the system: what is kept for the next ones
};

// For a vector.
template <class T> struct OnPixelMemory {
    using value_type = T;
    OnPixelMemory() = default;
    template <class U> OnPixelMemory(const OnPixelMemory<U>&) {}
    T* allocate(size_t count) { return static_cast<T*>(PixelMemory::Take(count * sizeof(T))); }
    void deallocate(T* block, size_t count) { PixelMemory::Return(block, count * sizeof(T)); }
    bool operator==(const OnPixelMemory&) const { return true; }
};
